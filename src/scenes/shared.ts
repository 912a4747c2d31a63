import { type Color, type NodeData, part, picture, ref, Sprite, WebView } from '../engine';
import { StateView } from '../toolkit';
import { white } from './textStyles';

interface Image extends NodeData {
  color?: Color;
  grey?: boolean;
}

/** A node that shows a picture: as large as that is, or stretched to a size of its own. */
export function image(
  path: string,
  { color = white, grey = false, with: parts = [], ...more }: Image = {},
): NodeData {
  const stretch = more.size !== undefined || more.fill === true;
  return { ...more, with: [part(Sprite, { picture: picture(path), stretch, color, grey }), ...parts] };
}

/** A page from the network. It has failed if it is not there after so many seconds. */
export const webPage = part(WebView, { timeout: 15 });

/** Shows one node at a time, each in the state under which it stands. States count from 0. */
export const stateView = (paths: Readonly<Record<number, string>>) =>
  part(StateView, { states: Object.values(paths).map(path => ref(path)) });

/** An empty progress bar, `Fill` in a track. */
export function bar({ size, children = [], ...more }: NodeData): NodeData {
  const Fill = {
    name: 'Fill',
    size,
    with: [part(Sprite, { picture: picture('ui/bar/fill'), stretch: true, filled: 0 })],
  };
  return image('ui/bar/track', { size, ...more, children: [Fill, ...children] });
}
