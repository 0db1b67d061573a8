/** Phones have no `shopTest`: see `testEvents.web.ts`. */
export function connectState(_read: () => unknown): void {}
