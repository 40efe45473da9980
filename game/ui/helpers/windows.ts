/** Opens a window with what it shows. */
export function openFor(_id: number, ..._args: unknown[]): void {
}

/** Opens a window with a list. */
export function openForArr(_id: number, _list: unknown[]): void {
}
