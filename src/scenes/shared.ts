import { type Color, hex, type NodeData, part, picture, ref, Sprite, WebView } from '../engine';
import { StateView } from '../toolkit';
import { white } from './textStyles';

interface Image extends NodeData {
  color?: Color;
  grey?: boolean;
}

/** A node that shows an image at its original size. If `size` or `fill` is set, the image is stretched. */
export function image(
  path: string,
  { color = white, grey = false, with: parts = [], ...more }: Image = {},
): NodeData {
  const stretch = more.size !== undefined || more.fill === true;
  return { ...more, with: [part(Sprite, { picture: picture(path), stretch, color, grey }), ...parts] };
}

/** An embedded web page. `timeout` is the maximum loading time in seconds. */
export const webPage = part(WebView, { timeout: 15 });

/** Shows the node of the current state. `paths` has one path for each state. */
export const stateView = (paths: Readonly<Record<number, string>>) =>
  part(StateView, { states: Object.values(paths).map(path => ref(path)) });

/** An empty progress bar. The sprite on the child node `Fill` displays the progress. */
export function bar({ size, children = [], ...more }: Image, track = 'ui/bar/track'): NodeData {
  const Fill = {
    name: 'Fill',
    size,
    with: [part(Sprite, { picture: picture('ui/bar/fill'), stretch: true, filled: 0 })],
  };
  return image(track, { size, ...more, children: [Fill, ...children] });
}

/** A progress bar for light panels, where the dark track of `bar` would look like a full bar. */
export const paleBar = (data: NodeData) => bar({ ...data, color: hex('#f5ebe0') }, 'ui/panel/inner');
