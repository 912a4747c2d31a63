import type { SceneNode } from './node';
import { display } from './screenSize';

interface Layer {
  /** Lies over the canvas and holds elements of the page; there is none without a browser. */
  element?: HTMLElement;
  /** Pixels of the page for each design unit. */
  scale: number;
}

export const layer: Layer = { scale: 1 };

/** A new element in the layer, if there is one. */
export function addElement<K extends 'input' | 'iframe'>(tag: K): HTMLElementTagNameMap[K] | undefined {
  if (!layer.element) return undefined;
  const element = document.createElement(tag);
  element.style.cssText = `position: absolute; top: 0; left: 0; box-sizing: border-box; transform-origin: 0 0;
    border: 0; outline: 0; pointer-events: auto`;
  layer.element.append(element);
  return element;
}

/** Keeps an element of the layer on the rectangle of a node; its content stays in pixels of the page. */
export function placeOver(element: HTMLElement, node: SceneNode): void {
  const { scale } = layer;
  const { width, height, anchor, worldMatrix: m } = node;
  const corner = node.toWorld({ x: -anchor.x * width, y: (1 - anchor.y) * height });
  const shift = [corner.x * scale, (display.visible.height - corner.y) * scale];
  element.style.width = `${width * scale}px`;
  element.style.height = `${height * scale}px`;
  element.style.transform = `matrix(${[m.a, -m.b, -m.c, m.d, ...shift].join()})`;
}
