import { type Color, type NodeData, part, picture, ref, Sprite, WebView } from '../engine';
import { StateView } from '../toolkit';
import { white } from './textStyles';

interface Image extends NodeData {
  color?: Color;
  grey?: boolean;
}

/** A node that shows an image in its original size, or stretched if it has `size` or `fill`. */
export function image(
  path: string,
  { color = white, grey = false, with: parts = [], ...more }: Image = {},
): NodeData {
  const stretch = more.size !== undefined || more.fill === true;
  return { ...more, with: [part(Sprite, { picture: picture(path), stretch, color, grey }), ...parts] };
}

/** A web page. It counts as failed if it has not loaded after this many seconds. */
export const webPage = part(WebView, { timeout: 15 });

/** Shows one of several nodes, by the number of the state, which starts at 0. */
export const stateView = (paths: Readonly<Record<number, string>>) =>
  part(StateView, { states: Object.values(paths).map(path => ref(path)) });

/** An empty progress bar with the node `Fill`. */
export function bar({ size, children = [], ...more }: NodeData): NodeData {
  const Fill = {
    name: 'Fill',
    size,
    with: [part(Sprite, { picture: picture('ui/bar/fill'), stretch: true, filled: 0 })],
  };
  return image('ui/bar/track', { size, ...more, children: [Fill, ...children] });
}
