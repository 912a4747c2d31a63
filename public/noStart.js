// Runs right after the game's script, and tells the player if that did not come, failed at once or needs a newer
// browser. It is written for all browsers.
function tell(title, text) {
  var notice = document.createElement('div');
  function add(tag, words) {
    var part = document.createElement(tag);
    part.textContent = words;
    notice.appendChild(part);
    return part;
  }
  notice.className = 'notice';
  add('h1', title);
  add('p', text);
  add('button', '重新进入').onclick = enter;
  document.body.textContent = '';
  document.body.appendChild(notice);
}

/** Always through the installed game: it gives up an update that does not start. */
function enter() {
  location.replace(location.pathname.replace(/myapp-remote-asset\/[^/]+\//, '') + location.search);
}

if (!('replaceAll' in String.prototype))
  tell(
    '游戏无法启动',
    '这个浏览器版本太旧，无法运行青禾斗地主。请更新浏览器（安卓手机请更新 Chrome 或 Android System WebView），然后重新进入。',
  );
else if (document.body.className !== 'started') tell('游戏暂时无法进入', '请检查网络，或稍后再试。');
