// Functions that the game uses but Chrome 85, the oldest supported browser, lacks.

Array.prototype.at ??= function (index) {
  return this[index < 0 ? this.length + index : index];
};

Object.hasOwn ??= (object, key) => Object.getOwnPropertyDescriptor(object, key) !== undefined;

AbortSignal.timeout ??= ms => {
  const controller = new AbortController();
  setTimeout(() => controller.abort(), ms);
  return controller.signal;
};

if (typeof document !== 'undefined') {
  Element.prototype.replaceChildren ??= function (...nodes) {
    this.textContent = '';
    this.append(...nodes);
  };
}
