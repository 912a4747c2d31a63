// Shows a notice if the game's script fails to load, throws an error or needs a newer browser. This file only
// uses syntax that every browser understands.
var notice = document.querySelector('.notice');

// Handles the links of all notices, because the game's script shows copies of this one.
document.addEventListener('click', followLink);

// `DOMContentLoaded` follows when the game's script has run, or has failed to load. If this file arrives too late for
// that event, `load` still follows.
document.addEventListener('DOMContentLoaded', checkStart);
window.addEventListener('load', checkStart);

// After a connection has broken without an error, browsers may wait for the script for minutes. If the script
// arrives after all, `checkStart` hides the notice.
setTimeout(checkStart, 20000);

function followLink(event) {
  if (event.target.tagName !== 'A') return;
  event.preventDefault();
  var installed = location.pathname.replace(/myapp-remote-asset\/[^/]+\//, '');
  // If a downloaded update fails to start, the link opens the installed game instead. Otherwise it reloads the page,
  // because a link to the same address may open an old copy from the browser's cache.
  if (installed !== location.pathname) location.href = installed + location.search;
  else location.reload();
}

function checkStart() {
  var isTooOld = !('replaceAll' in String.prototype);
  if (isTooOld) {
    notice.querySelector('h1').textContent = '游戏无法启动';
    notice.querySelector('p').textContent =
      '这个浏览器版本太旧，无法运行青禾斗地主。请更新浏览器（安卓手机请更新 Chrome 或 Android System WebView），然后重新进入。';
  }
  if (isTooOld || document.body.className !== 'started') showNotice();
  else notice.hidden = true;
}

function showNotice() {
  if (notice.hidden && window.androidHost) uncover();
  notice.hidden = false;
}

// Makes the Android application remove its loading screen, which covers the page until the game has started.
function uncover() {
  var request = new XMLHttpRequest();
  request.open('GET', 'settings.json');
  request.timeout = 5000;
  request.onloadend = function () {
    var settings = {};
    try {
      settings = JSON.parse(this.responseText);
    } catch (error) {
      console.error(error);
    }
    window.androidHost.callStatic(settings.hostClass || 'app/host/Bridge', 'hideLoading', '()V');
  };
  request.send();
}
