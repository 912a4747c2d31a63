import { display } from './app';
import type { SceneNode } from './node';

/** The element over the canvas that holds elements of the page; there is none without a browser. */
export const layer: { element?: HTMLElement /** Pixels of the page for each design unit. */; zoom: number } =
  {
    zoom: 1,
  };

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
  const { zoom } = layer;
  const { width, height, anchor, worldMatrix: m } = node;
  const corner = node.toWorld({ x: -anchor.x * width, y: (1 - anchor.y) * height });
  const shift = [corner.x * zoom, (display.visible.height - corner.y) * zoom];
  element.style.width = `${width * zoom}px`;
  element.style.height = `${height * zoom}px`;
  element.style.transform = `matrix(${[m.a, -m.b, -m.c, m.d, ...shift].join()})`;
}
