/** A share has ended; type -1 for the one that was started last. */
export function OnSharedCB(_type: number, _done: boolean): void {}
