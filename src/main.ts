// Start-up, step 1: settings, the newest version that is there, the page; then the scene "hotupdate".
// Next: account/startUp.ts.

import './engine/olderBrowsers';
import './registration';
import { IClinetLocalData } from './account/interfaces';
import { loginToken } from './account/loginToken';
import { openUpdate } from './account/updates/openUpdate';
import { loadSettings, settings } from './connection';
import { app, assets, isLineFault, picture, stage } from './engine';
import { openPage } from './engine/browserWindow';
import { objectMgr } from './framework';
import { scenes } from './scenes';
import { showNotice } from './scenes/errorPage';
import { firstViews } from './scenes/firstPictures';
import { olderPictures, resources } from './scenes/resources';

async function start(home: HTMLElement): Promise<void> {
  assets.mount(resources);
  // Those of the first screen tell whether the browser can read them.
  const pictures = ['ui/start', 'ui/panel'].map(path =>
    picture(path)
      .load()
      .catch(error => {
        if (error instanceof DOMException) assets.mount(olderPictures);
      }),
  );
  try {
    await loadSettings();
  } catch (error) {
    console.error(error);
    showNotice(isLineFault(error) ? 'noLine' : 'noSettings', String(error));
    return;
  }
  if (new URLSearchParams(location.search).get('host') === 'fake') {
    const { FakeHost } = await import('./host/fakeHost');
    new FakeHost();
  }
  if (await openUpdate()) return;
  // A new player reads the terms first.
  const letters = hasAgreed() ? ['fonts/start'] : ['fonts/start', 'fonts/login'];
  openPage(home);
  // Without them, the phone's own have to do.
  const fonts = letters.map(folder => assets.loadFolder(folder).catch(console.error));
  await Promise.all([...fonts, ...pictures, loginToken.open()]);
  app.onEnd(() => showNotice(hasAgreed() ? 'goodbye' : 'notAgreed'));
  if (settings.drive) Object.assign(window, { engineDrive: await import('./engine/drive') });
  stage.scenes(scenes, firstViews);
  stage.load('hotupdate', uncover);
  // The hall comes while the player looks at the first screen. A new one has to agree to the terms before.
  if (hasAgreed()) stage.preload('main');
}

const hasAgreed = () => objectMgr.Single(IClinetLocalData).getAgreePrivaty();

/** Until now the page has shown the name of the game. */
function uncover(): void {
  const cover = document.getElementById('welcome');
  const fading = cover?.animate({ opacity: 0 }, 250);
  if (fading) fading.onfinish = () => cover?.remove();
}

start(document.getElementById('game')!).catch(error => {
  console.error(error);
  showNotice('noStart', String(error));
});
// For noStart.js, which comes next.
document.body.className = 'started';
