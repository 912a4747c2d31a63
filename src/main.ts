// Start-up: loads the settings, opens the latest downloaded version, and loads the scene "hotupdate".
// Next: account/initServices.ts.

import './engine/polyfills';
import './registration';
import { IClinetLocalData } from './account/interfaces';
import { loginToken } from './account/loginToken';
import { openUpdate } from './account/updates/openUpdate';
import { loadSettings, settings } from './connection';
import { app, assets, isNetworkError, stage } from './engine';
import { mountStage } from './engine/mountStage';
import { objectMgr } from './framework';
import { ISdkLogin } from './host';
import { scenes } from './scenes';
import { loadFirst, windowFonts } from './scenes/loadFirst';
import { showNotice } from './scenes/notice';
import { resources, webpResources } from './scenes/resources';

async function start(home: HTMLElement): Promise<void> {
  assets.mount(resources, webpResources);
  const pictures = ['ui/start', 'ui/panel'].map(path => assets.load(path));
  try {
    await loadSettings();
  } catch (error) {
    console.error(error);
    showNotice(isNetworkError(error) ? 'noConnection' : 'noSettings', String(error));
    return;
  }
  if (new URLSearchParams(location.search).get('host') === 'fake') {
    const { FakeHost } = await import('./host/fakeHost');
    new FakeHost();
  }
  if (await openUpdate()) return;
  // The host application may hide the web view until this call, and browsers draw no frames for a hidden page.
  // Therefore nothing before this line may wait for a frame.
  objectMgr.Single(ISdkLogin).HideLoading();
  // New players first see the terms, which need an additional font.
  const fontFolders = hasAgreed() ? ['fonts/start'] : ['fonts/start', 'fonts/login'];
  let hideNotice = () => {};
  mountStage(home, isOut => {
    hideNotice();
    if (isOut) hideNotice = showNotice('noPicture');
  });
  // If a font fails to load, the browser uses a system font.
  const fonts = fontFolders.map(folder => assets.loadFolder(folder).catch(console.error));
  await Promise.all([...fonts, ...pictures, loginToken.load()]);
  app.onEnd(reason => showNotice(reason === 'notAgreed' ? 'notAgreed' : 'goodbye'));
  if (settings.drive) Object.assign(window, { engineDrive: await import('./engine/drive') });
  stage.scenes(scenes, loadFirst, windowFonts);
  stage.load('hotupdate', uncover);
  // Loads the hall in the background. For new players, the panel with the terms has to appear first.
  if (hasAgreed()) stage.preload('main');
}

const hasAgreed = () => objectMgr.Single(IClinetLocalData).getAgreePrivaty();

/** Fades out the title screen, which covers the page while the game loads. */
function uncover(): void {
  const cover = document.getElementById('welcome');
  const fadeOut = cover?.animate({ opacity: 0 }, 250);
  if (fadeOut) fadeOut.onfinish = () => cover?.remove();
}

start(document.getElementById('game')!).catch(error => {
  console.error(error);
  showNotice('noStart', String(error));
});
// Tells noStart.js that this script has run without an error.
document.body.className = 'started';
