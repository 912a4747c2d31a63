import type { SceneNode } from './node';

export interface Size {
  width: number;
  height: number;
}

export interface TextLook {
  text: string;
  fontSize: number;
  lineHeight: number;
  /** Width at which lines wrap; 0 = never. */
  wrap: number;
  font: string;
  bold: boolean;
}

/**
 * What draws the tree. Nodes and drawables only say that they changed; the painter reads what it needs
 * from them when it draws, so that an idle scene costs nothing.
 */
export interface Painter {
  /** Place, size, opacity, look, own flag or order of children of a node in the scene changed. */
  changed(node: SceneNode): void;
  /** The node left the scene, for now or for good: what was made for it and its subtree is freed. */
  dropped(node: SceneNode): void;
  draw(roots: readonly SceneNode[]): void;
  measure(look: TextLook): Size;
}
