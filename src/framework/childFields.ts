import { type Class, Component, type SceneNode } from '../engine';

/** The name of a decorated field, and the arguments of its decorator `refChild`. */
export interface propertyinfo {
  propertyName: string;
  childName: string;
  cmpType?: Class<unknown>;
}

/** The decorated fields of one class. Subclasses do not inherit the decoration. */
export interface info {
  proto: object;
  propertyinfo: propertyinfo[];
}

export class PropertyHelper {
  private static readonly _infos: info[] = [];

  static regist(proto: object, propertyName: string, childName: string, cmpType?: Class<unknown>): void {
    const property = { propertyName, childName, cmpType };
    const known = PropertyHelper.getInfo(proto);
    if (known) known.propertyinfo.push(property);
    else PropertyHelper._infos.push({ proto, propertyinfo: [property] });
  }

  static getInfo(proto: object): info | undefined {
    return PropertyHelper._infos.find(info => info.proto === proto);
  }

  static getObjectInfo(object: object): info | undefined {
    return PropertyHelper.getInfo(Object.getPrototypeOf(object));
  }

  static inject(cmp: Component): void {
    for (const { propertyName, childName, cmpType } of PropertyHelper.getObjectInfo(cmp)?.propertyinfo ??
      []) {
      const child = getChild(cmp.node, childName);
      Reflect.set(cmp, propertyName, cmpType ? child?.get(cmpType) : child);
    }
  }
}

/**
 * Field decorator: when the component loads, the field receives the descendant node named `childName`. If
 * `cmpType` is given, the field receives the component of that type on the descendant node.
 */
export function refChild(childName: string, cmpType?: Class<unknown>) {
  return (proto: PropertyComponent, field: string): void =>
    PropertyHelper.regist(proto, field, childName, cmpType);
}

export abstract class PropertyComponent extends Component {
  onLoad(): void {
    PropertyHelper.inject(this);
  }
}

/** Finds a descendant by name, preferably a direct child. */
function getChild(node: SceneNode, name: string): SceneNode | undefined {
  let found: SceneNode | undefined;
  for (const child of node.children) {
    if (child.name === name) return child;
    found = getChild(child, name) ?? found;
  }
  return found;
}
