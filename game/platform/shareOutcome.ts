/** A share has ended; type -1 for the one that was started last. @stub platform */
export function OnSharedCB(_type: number, _done: boolean): void {}
