// Shows a notice if the game's script fails to load, throws an error or needs a newer browser. This file only
// uses syntax that every browser understands.
var notice = document.querySelector('.notice');

// If a downloaded update fails to start, this link opens the installed game instead. It has to be set before
// the game's script runs, because that script shows copies of the notice.
notice.querySelector('a').href =
  location.pathname.replace(/myapp-remote-asset\/[^/]+\//, '') + location.search;

// The browser fires this event after the game's script has run, or has failed to load.
document.addEventListener('DOMContentLoaded', checkStart);

// After a connection has broken without an error, browsers may wait for the script for minutes. If the script
// arrives after all, `checkStart` hides the notice.
var timer = setTimeout(showNotice, 20000);

function checkStart() {
  clearTimeout(timer);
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
  notice.hidden = false;
  if (window.androidHost) uncover();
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
