import { AsscesLoadingView } from '../account/loadingProgress';
import { Label, part, prefab, ref, Sprite } from '../engine';
import { raised } from './responsive';
import { bar } from './shared';
import { caption } from './textStyles';

/** The progress bar that is visible while the hall is loading. */
export const Loading = prefab({
  name: 'Loading',
  pos: [0, raised(250)],
  with: [part(AsscesLoadingView, { bar: ref('ProgressBar/Fill', Sprite), text: ref('progressNum', Label) })],
  children: [
    bar({ name: 'ProgressBar', size: [760, 36] }),
    { name: 'Caption', pos: [-50, 54], with: [caption('即将加载完成', 36)] },
    { name: 'progressNum', pos: [110, 54], with: [part(Label, { fontSize: 34, bold: true })] },
  ],
});
