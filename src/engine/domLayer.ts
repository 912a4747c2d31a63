import { display } from './display';
import type { SceneNode } from './node';

interface Layer {
  /** The parent of all HTML elements on top of the canvas. Undefined outside a browser. */
  element?: HTMLElement;
  /** CSS pixels per design unit. */
  scale: number;
}

export const layer: Layer = { scale: 1 };

/** Adds an element to the layer. Returns undefined outside a browser. */
export function addElement<K extends 'input' | 'iframe'>(tag: K): HTMLElementTagNameMap[K] | undefined {
  if (!layer.element) return undefined;
  const element = document.createElement(tag);
  element.style.cssText = `position: absolute; top: 0; left: 0; box-sizing: border-box; transform-origin: 0 0;
    border: 0; outline: 0; pointer-events: auto`;
  layer.element.append(element);
  return element;
}

/** Places an element of the layer exactly over a node. The content of the element is not scaled. */
export function placeOver(element: HTMLElement, node: SceneNode): void {
  const { scale } = layer;
  const { width, height, anchor, worldMatrix: m } = node;
  const corner = node.toWorld({ x: -anchor.x * width, y: (1 - anchor.y) * height });
  const shift = [corner.x * scale, (display.visible.height - corner.y) * scale];
  element.style.width = `${width * scale}px`;
  element.style.height = `${height * scale}px`;
  element.style.transform = `matrix(${[m.a, -m.b, -m.c, m.d, ...shift].join()})`;
}
