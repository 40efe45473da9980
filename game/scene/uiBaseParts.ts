/** Told of every part that a skin gives its window or row. */
export function onUIBasePartAdded(_name: string, _part: unknown): void {}

export function onUIBasePartRemoved(_name: string, _part: unknown): void {}
