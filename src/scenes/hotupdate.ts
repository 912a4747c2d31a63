import { Initor } from '../account/initServices';
import { LaunchScene } from '../account/updates/launchScene';
import { binders } from '../binders';
import { CanvasRoot, Label, part, prefab, ref, use } from '../engine';
import { LoadingBG } from './firstScreen';
import { CanvasTips } from './globalOverlays';
import { Loading } from './loadingProgress';
import { raised } from './responsive';
import { white } from './textStyles';
import { HotUpAlert } from './updateOffer';

/** The first scene: initialises the game and checks for updates. */
export const hotupdate = prefab({
  children: [
    // This node comes first, because all other components need the services that `Initor` sets up.
    { name: 'Initor', with: [part(Initor, { binders })] },
    {
      name: 'Canvas',
      with: [
        part(CanvasRoot),
        part(LaunchScene, { info: ref('Canvas/info', Label), alertView: ref('Canvas/alertView') }),
      ],
      children: [
        LoadingBG,
        { name: 'info', pos: [0, raised(200)], with: [part(Label, { fontSize: 34, color: white })] },
        use(Loading, { active: false }),
        use(HotUpAlert, { name: 'alertView', active: false }),
      ],
    },
    CanvasTips,
  ],
});
