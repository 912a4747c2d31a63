// Tells a player whose browser cannot run the game. It does not even read the game's script: this one is for all.
var notice = document.createElement('p');
notice.textContent =
  '这个浏览器版本太旧，无法运行青禾斗地主。请更新浏览器（安卓手机请更新 Chrome 或 Android System WebView），然后重新进入。';
notice.style.cssText = 'margin: 30% 10%; text-align: center; font: 18px/2 sans-serif; color: #fff3dc';
if (!('replaceAll' in String.prototype)) {
  document.body.textContent = '';
  document.body.appendChild(notice);
}
