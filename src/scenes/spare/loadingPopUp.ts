// Unused: shows the progress bar from loadingProgress.ts in a pop-up.

import { LoadingPopUp } from '../../account/spare/loadingPopUp';
import { part, use } from '../../engine';
import { Loading } from '../loadingProgress';
import { fadePopUp } from '../windows';

export const LoadingWindow = fadePopUp('LoadingPopUp', {
  with: [part(LoadingPopUp)],
  node: { children: [use(Loading, { pos: [0, 0] })] },
  close: { active: false },
});
