import { Button, type NodeData, part, prefab, ref, type Use, use } from '../engine';
import { AdButtonView, AdEventKey } from '../hall/rewards/videoButton';
import { button } from './buttons';
import { image } from './shared';

interface VideoButton extends NodeData {
  text: string;
  /** Identifies the button in analytics reports. */
  key: string;
  /** Replaces `AdButtonView`, for a button with additional conditions or effects. */
  view?: new () => AdButtonView;
}

/**
 * A button that plays a rewarded video. After the video, the components passed as `with` claim the reward.
 */
export function videoButton(
  name: string,
  { text, key, view = AdButtonView, with: parts = [], ...more }: VideoButton,
): Use {
  const plain = button(name, 'orange', text, {
    ...more,
    with: [part(Button), part(view, { icon: ref('Video') }), part(AdEventKey, { key }), ...parts],
    children: [
      image('ui/video', { name: 'Video', pos: [-30 * text.length - 8, 6] }),
      ...(more.children ?? []),
    ],
  });
  return use(prefab(plain), { at: { Caption: { pos: [44, 4] } } });
}
