import { Ins, UIMgr } from '#core';
import { AttrFlyWndMgr, CardPointChgMgr, CFlyWndMgrBase, DynFlag, FLY_WND, PowerShowMgr, SpAttrShowMgr, VQComStr, WND } from '#game';

export const SUCCESS_COLOR = 0x4bff1b;
const ERROR_COLOR = 0xffea00;

/** Short floating messages. */
export class UIFlyWndMgr extends CFlyWndMgrBase {
    static get Ins(): UIFlyWndMgr {
        return Ins(UIFlyWndMgr);
    }

    /** Open windows that toasts of gains must not cover, and the amounts that wait for them by item type. */
    private readonly holders = new Set<number>();
    private readonly held = new Map<number, number>();

    /** A show that waits as the toasts do; a newer one takes its place. */
    private heldShow: (() => void) | null = null;

    get holdsGains(): boolean {
        return this.holders.size > 0;
    }

    /** Toasts of gains wait until that window releases them: the team fights on behind it. The other shows of gains end. */
    holdGains(wnd: number): void {
        this.holders.add(wnd);
        AttrFlyWndMgr.Ins.clearShown();
        for (const { Ins } of [PowerShowMgr, CardPointChgMgr, SpAttrShowMgr]) Ins.Interrupt();
        UIMgr.Ins.CloseWindow(WND.levelUp);
        for (const { idItem, count } of this.takeBack(FLY_WND.item)) this.openGetItemWindow(idItem, count);
    }

    /** Shows something at once, or when the last window that holds gains has closed. */
    showWhenFree(show: () => void): void {
        if (this.holdsGains) this.heldShow = show;
        else show();
    }

    releaseGains(wnd: number): void {
        this.holders.delete(wnd);
        if (this.holdsGains) return;
        const show = this.heldShow;
        this.heldShow = null;
        if (DynFlag.IsLoginEnd) show?.();
        if (DynFlag.IsLoginEnd) for (const [idItem, count] of this.held) this.openGetItemWindow(idItem, count);
        this.held.clear();
    }

    override openGetItemWindow(idItem: number, count = 1): void {
        if (this.holdsGains) this.held.set(idItem, (this.held.get(idItem) ?? 0) + count);
        else super.openGetItemWindow(idItem, count);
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
