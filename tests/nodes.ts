import { type Component, prefab, SceneNode, stage } from '../src/engine';
import { boot } from '../src/engine/drive';

// Helpers for tests of single components in an otherwise empty scene.

export const emptyScene = () => boot({ scene: prefab({ children: [{ name: 'Root' }] }) }, 'scene');

export function child(name: string, parent = stage.find('Root')!): SceneNode {
  const node = new SceneNode(name);
  parent.addChild(node);
  return node;
}

export const add = <T extends Component>(node: SceneNode, kind: new () => T, fields: Partial<T> = {}): T =>
  Object.assign(node.add(kind), fields);
