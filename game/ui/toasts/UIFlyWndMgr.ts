import { Ins, Observer, UIMgr } from '#core';
import {
    AttrFlyWndMgr,
    CardPointChgMgr,
    CFlyWndMgrBase,
    DynFlag,
    EVT_RELOGIN,
    FLY_WND,
    isMapCovered,
    isMapSeen,
    IsRateDisplayed,
    PowerShowMgr,
    s_effect,
    SpAttrShowMgr,
    VQComStr,
    WND,
} from '#game';

export const SUCCESS_COLOR = 0x4bff1b;
const ERROR_COLOR = 0xffea00;

const tellAttrGain = (effect: number, gain: number) =>
    AttrFlyWndMgr.Ins.openAttrUpWindow(s_effect.Ins.QueryDesc(effect), gain, IsRateDisplayed(effect));

/** Short floating messages. */
export class UIFlyWndMgr extends CFlyWndMgrBase {
    static get Ins(): UIFlyWndMgr {
        return Ins(UIFlyWndMgr);
    }

    /** Open windows that toasts of gains must not cover, and the amounts that wait for them by item type. */
    private readonly holders = new Set<number>();
    private readonly held = new Map<number, number>();
    /** What the team has gained behind an open tab. The player's own gains show there at once. */
    private readonly behind = new Map<number, number>();
    private isBehind = false;
    /** A level was gained behind an open tab: the changes of attributes that follow are told after it, once the map is seen. */
    isLevelBehind = false;
    private readonly attrsBehind = new Map<number, number>();

    /** A show that waits as the toasts do; a newer one takes its place. */
    private heldShow: (() => void) | null = null;

    constructor() {
        super();
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.behind.clear();
            this.attrsBehind.clear();
            this.isLevelBehind = false;
            this.heldShow = null;
            // Texts stay, since one may tell why the game is left. Gains belong to the last player.
            this.takeBack(FLY_WND.item);
            AttrFlyWndMgr.Ins.ClearAllWindow();
        });
    }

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

    /** Shows something at once, or when no window holds gains. @param isOfFight it also waits until the map is seen */
    showWhenFree(show: () => void, isOfFight = false): void {
        const waits = this.holdsGains || (isOfFight && !isMapSeen());
        this.heldShow = waits ? () => this.showWhenFree(show, isOfFight) : null;
        if (!waits) show();
    }

    /** The toasts of a fight on the map wait until the map is seen. */
    toastFight(toast: () => void): void {
        this.isBehind = isMapCovered();
        toast();
        this.isBehind = false;
        // After a battle that was left, or never came, no window closes and releases the gains.
        this.releaseGains(WND.bottomBar);
    }

    releaseGains(wnd: number): void {
        this.holders.delete(wnd);
        if (this.holdsGains) return;
        const isSeen = isMapSeen(),
            show = this.heldShow,
            gains = isSeen ? [this.held, this.behind] : [this.held];
        this.heldShow = null;
        if (DynFlag.IsLoginEnd) show?.();
        for (const amounts of gains) {
            if (DynFlag.IsLoginEnd) for (const [idItem, count] of amounts) this.openGetItemWindow(idItem, count);
            amounts.clear();
        }
        if (!isSeen) return;
        for (const [effect, gain] of this.attrsBehind) tellAttrGain(effect, gain);
        this.attrsBehind.clear();
    }

    /** What an attribute of the hero has gained. */
    openAttrGain(effect: number, gain: number): void {
        if (this.isLevelBehind) this.attrsBehind.set(effect, (this.attrsBehind.get(effect) ?? 0) + gain);
        else tellAttrGain(effect, gain);
    }

    override openGetItemWindow(idItem: number, count = 1): void {
        const waiting = this.isBehind ? this.behind : this.holdsGains ? this.held : null;
        if (waiting) waiting.set(idItem, (waiting.get(idItem) ?? 0) + count);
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
