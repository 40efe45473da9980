import { Ins } from '#core';
import { CFlyWndMgrBase, VQComStr } from '#game';

export const SUCCESS_COLOR = 0x4bff1b;
const ERROR_COLOR = 0xffea00;

/** Short floating messages. */
export class UIFlyWndMgr extends CFlyWndMgrBase {
    static get Ins(): UIFlyWndMgr {
        return Ins(UIFlyWndMgr);
    }

    openErrorTipWindow(text: string): void {
        this.openTextWindow(text, ERROR_COLOR, false, 0xea0000);
    }

    openSuccessTipWindow(text: string): void {
        this.openTextWindow(text, SUCCESS_COLOR, false, 0x0b2c00);
    }

    /** By the id of the text, with "{0}", "{1}" ... filled. */
    openErrorTipWindow2(id: number, ...args: unknown[]): void {
        this.openErrorTipWindow(VQComStr.Ins.Format2(id, args));
    }

    openSuccessTipWindow2(id: number, ...args: unknown[]): void {
        this.openSuccessTipWindow(VQComStr.Ins.Format2(id, args));
    }
}
