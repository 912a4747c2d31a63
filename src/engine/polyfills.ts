// Adds functions that the game uses but that are missing in Chrome 85, the oldest supported browser.

/** Adds a function if it is missing. The function is not enumerable, so that `for…in` loops skip it. */
function add<T extends object, K extends keyof T>(owner: T, name: K, value: T[K]): void {
  if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true });
}

add(Array.prototype, 'at', function (this: unknown[], index) {
  const whole = Math.trunc(index) || 0;
  return this[whole < 0 ? this.length + whole : whole];
});

add(Object, 'hasOwn', (object, key) => Object.getOwnPropertyDescriptor(object, key) !== undefined);

add(AbortSignal, 'timeout', ms => {
  const controller = new AbortController();
  setTimeout(() => controller.abort(), ms);
  return controller.signal;
});

if (typeof document !== 'undefined') {
  add(Element.prototype, 'replaceChildren', function (this: Element, ...nodes) {
    this.textContent = '';
    this.append(...nodes);
  });
}
