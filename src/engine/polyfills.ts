// Functions that the game uses but Chrome 85, the oldest supported browser, lacks.

/** Adds a missing function. Like a built-in one it is not enumerable, so `for…in` loops do not meet it. */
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
