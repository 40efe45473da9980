import { Ins } from '#core';

/** Asks the player, or tells something that must be read. */
export class WndConfirm {
    static get Ins(): WndConfirm { return Ins(WndConfirm); }

    /** @param style 1 two buttons, else one */
    openFor(_text: string, _style = 1, _context: unknown = null, _onOk?: (arg?: unknown) => unknown, _onCancel?: (arg?: unknown) => unknown): void {}
    /** Not while the same text waits. */
    openForFilter(_text: string, _style = 1, _context: unknown = null, _onOk?: (arg?: unknown) => unknown, _onCancel?: (arg?: unknown) => unknown): void {}
}
