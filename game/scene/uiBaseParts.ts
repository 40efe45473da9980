/** Told of every part that a skin gives its window or row. */
export function onUIBasePartAdded(_controller: unknown, _part: unknown): void {}

export function onUIBasePartRemoved(_controller: unknown, _part: unknown): void {}
