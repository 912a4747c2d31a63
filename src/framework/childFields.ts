import { Component, type Kind, type SceneNode } from '../engine';

interface Reference {
  field: string;
  childName: string;
  cmpType?: Kind<unknown>;
}

/** By the prototype of the class that declares them: a derived class declares its own. */
const references = new Map<object, Reference[]>();

/** Marks a field that takes the node `childName` below the component's own, or a component of it, at load. */
export function refChild(childName: string, cmpType?: Kind<unknown>) {
  return (proto: PropertyComponent, field: string): void => {
    const own = references.get(proto) ?? [];
    references.set(proto, [...own, { field, childName, cmpType }]);
  };
}

export abstract class PropertyComponent extends Component {
  onLoad(): void {
    for (const { field, childName, cmpType } of references.get(Object.getPrototypeOf(this)) ?? []) {
      const child = getChild(this.node, childName);
      Reflect.set(this, field, cmpType ? child?.get(cmpType) : child);
    }
  }
}

/** The first child of that name; else what the last branch that has one gives. */
function getChild(node: SceneNode, name: string): SceneNode | undefined {
  let found: SceneNode | undefined;
  for (const child of node.children) {
    if (child.name === name) return child;
    found = getChild(child, name) ?? found;
  }
  return found;
}
