import {
    clearTimeoutsOf,
    DisplayObjectContainer,
    frameLoop,
    Group,
    guard,
    kitHooks,
    player,
    reportFault,
    SEEN_MS,
    Tween,
    type DisplayObject,
    type Event,
} from '#engine';
import {
    forgetIns,
    FrmPlixPath,
    GetTime,
    ilog,
    Ins,
    MAX_WND_ID,
    RhythmMgr,
    TapMeaning,
    UIDebugOverlay,
    UISkinBase,
    VQScrObserver,
    WND_CLOSEALL_ESC,
    WND_INFO,
    WND_RL,
    UIBase,
    type IUpdate,
    type WND_INFO_DATA,
} from '#core';

/** Events of windows: one has come to show, is about to open, has closed. The event's data is the window id. */
export enum WND_EVT {
    shown,
    opening,
    closed,
}

const CHECK_DT = 60000;
const KEEP_DT = 30 * 60000;
const ANI_MS = 100;
const POP_SCALE = 0.618;
/** Until then, a player who taps again still waits for the window. */
const PATIENCE_MS = 2000;

const rising = (ids: Iterable<number>) => [...ids].sort((a, b) => a - b);

/** Opens and closes windows by their id, and holds them on the screen. A closed window's skin is kept for half an hour. */
export class UIMgr extends DisplayObjectContainer implements IUpdate {
    static get Ins(): UIMgr {
        return Ins(UIMgr);
    }

    /** Every window with a skin: open, loading, or closed and not yet destroyed. */
    private readonly WndBuffer = new Map<number, UISkinBase>();
    /** When the closed ones closed. */
    private readonly delWndTimerLog = new Map<number, number>();
    /** Windows that hide each other, the oldest first. */
    private readonly retOpCache: number[] = [];
    private readonly ani_closing = new Set<number>();
    /** The window above the mask; 0 for none. */
    private idBlackRelatedWnd = 0;
    private IsBlackAutoNotClose = false;
    /** The player returns to the login. */
    private isLeaving = false;
    private isUnasked = false;
    /** Windows that wait for a skin, by its name. */
    private readonly asyncLsn = new Map<string, Set<number>>();
    private mWndsBackUp: number[] = [];
    private lastTime = 0;
    private overlay: UIDebugOverlay | null = null;
    /** Called when a window is asked for that nobody has registered. */
    onUnknownWindow?: (id: number) => void;
    /** Called when a window stays shut because its skin could not be had. */
    onSkinFailed?: () => void;

    Init(parent: DisplayObjectContainer): boolean {
        parent.addChild(this);
        // What changes on the map leaves the drawing list of the windows alone. One for each window costs more than it saves.
        this.isRenderGroup = true;
        VQScrObserver.addEventListener(VQScrObserver.SIZE_CHG, this.OnSizeChg, this);
        kitHooks.skinFailed = name => this.OnResLoadError(name);
        player.touch.layerOf = object => this.windowOf(object);
        player.touch.watch = TapMeaning.Ins;
        return RhythmMgr.Ins.Register(this, 0);
    }

    // Opening

    /** What opens meanwhile comes by itself, and answers no tap at first. */
    openUnasked(open: () => unknown): void {
        this.isUnasked = true;
        try {
            open();
        } finally {
            this.isUnasked = false;
        }
    }

    /**
     * Opens a window, or refreshes it when it shows already.
     * @param parent where it is placed; without one, the table of relations may name a window
     * @param force begins it anew even if it shows
     * @returns false for a window that nobody has registered
     */
    OpenWindow(id: number, parent: DisplayObjectContainer | null = null, relation = 0, force = false): boolean {
        const info = WND_INFO[id];
        if (!info) {
            this.onUnknownWindow?.(id);
            return false;
        }
        if (this.isLeaving) return false;
        this.delWndTimerLog.delete(id);
        const control = info.cls.Ins;
        const host = parent ? null : this.WndBuffer.get(WND_RL[relation * MAX_WND_ID + id]);
        const group = host && (host as { subWndG?: Group }).subWndG;
        const waits = !!host && !host.isLoaded && !group;
        const place = parent ?? group ?? (waits ? host : this);
        if (id !== WND_INFO.BlackID) this.tell(WND_EVT.opening, id);

        const known = this.WndBuffer.get(id),
            showed = control.IsSkinShow();
        const skin = known ?? new UISkinBase(id, info.zVal, control, info.adapter);
        control.setCurSkin(skin);
        if (!showed) skin.comesUnasked = this.isUnasked;
        if (!showed && known?.skin) skin.askedAt = GetTime();
        if (known && !this.retOpCache.includes(id)) skin.visible = true;
        this.WndBuffer.set(id, skin);
        if (waits) host!.subWndObj = skin;
        place.addChild(skin);
        if (known && info.ani && !showed) this.endAni(known);
        skin.fitStage();
        if (!known) {
            skin.addEventListener('complete', control.OnCreateComplete, control);
            const name = FrmPlixPath(info.skin);
            if (typeof name === 'string') this.AddAsyncLsn(name, id);
            skin.skinName = name;
            // A skin that can't be had has closed its window already.
            if (this.WndBuffer.get(id) !== skin) return true;
            control.setCurState('open');
        } else if (skin.isLoaded) {
            control.setCurState('open');
            control.ForShowWindow(force);
            this.OnShowWindow(id, info);
            if (!showed) this.begin(skin, info);
        }

        const black = WND_INFO.BlackID;
        if (black && id !== black && info.need_black !== undefined && (!this.idBlackRelatedWnd || !this.IsWndVisible(black)))
            return this.OpenWindow(black);
        this.UpdWndZIndex();
        return true;
    }

    /** Refreshes a window that shows, else opens it. */
    CheckOpen(id: number, parent: DisplayObjectContainer | null = null): boolean | undefined {
        if (!this.IsWndVisible(id)) return this.OpenWindow(id, parent);
        WND_INFO[id]!.cls.Ins.OnUpdateUI();
        return undefined;
    }

    /** The controller's window is made. */
    OnCreateComplete(id: number): void {
        const info = WND_INFO[id];
        if (!info) return;
        this.OnShowWindow(id, info);
        const skin = this.WndBuffer.get(id);
        if (skin && this.IsWndVisible(id)) this.begin(skin, info);
    }

    /** The window before it in the return stack makes room. */
    OnShowWindow(id: number, info: WND_INFO_DATA): void {
        if (!this.IsWndVisible(id)) return;
        const stack = this.retOpCache;
        if (info.AddToRetOp && !stack.includes(id)) {
            const before = stack.at(-1);
            if (before !== undefined) {
                const skin = this.WndBuffer.get(before);
                if (skin) skin.visible = false;
                if (WND_INFO[before]?.need_black && this.IsWndVisible(WND_INFO.BlackID!)) this.FreshBlackWnd();
            }
            stack.push(id);
        }
        this.hideCovered();
        if (id !== WND_INFO.BlackID) this.tell(WND_EVT.shown, id);
    }

    // Closing

    /** @returns false for a window that has a skin but is no longer registered */
    CloseWindow(id: number): boolean {
        const skin = this.WndBuffer.get(id);
        if (!skin || this.delWndTimerLog.has(id)) return true;
        const info = WND_INFO[id];
        if (!info) return false;
        const control = info.cls.Ins,
            wasShown = control.IsSkinShow();
        if (wasShown) {
            this.delWndTimerLog.set(id, GetTime());
            this.OnHideWindow(id, info);
            control.ForHideWindow();
            control.setCurState('close', false);
            // A window that failed while it was made begins anew next time.
            if (!skin.isLoaded) this.destroyWnd(id);
        } else {
            skin.removeEventListener('complete', control.OnCreateComplete, control);
            control.setCurSkin(null);
            this.WndBuffer.delete(id);
        }
        if (skin.isLoaded && this.moves(skin, info)) this.aniOnPreCloseWnd(skin);
        else if (!info.selfRmv || !skin.isLoaded) skin._parent?.removeChild(skin);
        if (!this.isLeaving) guard(() => (wasShown ? control.OnClosed() : control.OnUnseen()));
        if (this.idBlackRelatedWnd) this.FreshBlackWnd();
        this.hideCovered();
        if (id !== WND_INFO.BlackID && !this.IsWndOpn(id)) this.tell(WND_EVT.closed, id);
        return true;
    }

    /** The window before it in the return stack comes back. */
    OnHideWindow(id: number, info: WND_INFO_DATA): void {
        const stack = this.retOpCache,
            at = stack.indexOf(id);
        if (!info.AddToRetOp || at < 0) return;
        const before = at === stack.length - 1 ? stack[at - 1] : undefined;
        if (before !== undefined) {
            const skin = this.WndBuffer.get(before),
                black = WND_INFO.BlackID;
            if (skin) skin.visible = true;
            if (black && WND_INFO[before]?.need_black) {
                if (this.IsWndVisible(black)) this.UpdateBlackWnd(black);
                else this.OpenWindow(black);
            }
        }
        stack.splice(stack.indexOf(id), 1);
    }

    /**
     * @param spareEscaped leaves those open that always stay
     * @param destroyNow drops the skins of all closed windows too
     */
    CloseAllWindow(spareEscaped = true, destroyNow = false): void {
        for (const id of rising(this.WndBuffer.keys())) {
            if (!this.delWndTimerLog.has(id) && !(spareEscaped && WND_CLOSEALL_ESC[id])) this.CloseWindow(id);
        }
        if (destroyNow) for (const id of rising(this.delWndTimerLog.keys())) this.destroyWnd(id);
    }

    /**
     * The player returns to the login. That is nobody's wish to go on to what follows a window, so nothing opens meanwhile.
     * Skins and controllers are made anew for the next one: he must not find a tab, a tick, a text or a late show of this one.
     */
    closeForLogin(): void {
        this.isLeaving = true;
        this.CloseAllWindow(false, true);
        this.isLeaving = false;
        const isOver = (it: unknown) => it instanceof UIBase && !it.outlivesLogin;
        clearTimeoutsOf(isOver);
        forgetIns(isOver);
    }

    // Questions

    IsWndVisible(id: number): boolean {
        return this.IsWndOpn(id) && !!WND_INFO[id]?.cls.Ins.IsSkinShow();
    }

    /** Also while its skin is on its way. */
    IsWndOpn(id: number): boolean {
        return this.WndBuffer.has(id) && !this.delWndTimerLog.has(id);
    }

    /** An open window that was asked for in that time has no skin yet. */
    awaitsSkin(since = 0, until = Infinity): boolean {
        for (const [id, { skin, askedAt }] of this.WndBuffer)
            if (!skin && askedAt >= since && askedAt < until && !this.delWndTimerLog.has(id)) return true;
        return false;
    }

    /** The window's skin, open or closed. */
    QuerySkin(id: number): UISkinBase | undefined {
        return this.WndBuffer.get(id);
    }

    QuerySkinBuffer(): ReadonlyMap<number, UISkinBase> {
        return this.WndBuffer;
    }

    AddListener(type: WND_EVT, handler: (e: Event) => void, thisObj?: unknown): void {
        this.addEventListener(String(type), handler, thisObj);
    }

    RemoveListener(type: WND_EVT, handler: (e: Event) => void, thisObj?: unknown): void {
        this.removeEventListener(String(type), handler, thisObj);
    }

    private tell(type: WND_EVT, id: number): void {
        this.dispatchEventWith(String(type), false, id);
    }

    /** The window that an object is a part of. The mask belongs to the pop-up before it. */
    private windowOf(object: DisplayObject | null): UISkinBase | null {
        while (object && !(object instanceof UISkinBase)) object = object._parent;
        return (object?.ID === WND_INFO.BlackID && this.WndBuffer.get(this.idBlackRelatedWnd)) || object;
    }

    // Order and mask

    /** Puts the windows in their drawing order; of equal ones the last added is in front. */
    UpdWndZIndex(): void {
        const depth = (c: unknown) => (c instanceof UISkinBase ? c.zID : 999);
        this._children
            .slice()
            .sort((a, b) => depth(b) - depth(a))
            .forEach((c, i) => {
                if (this._children[i] !== c) this.setChildIndex(c, i);
            });
        this.hideCovered();
        this.FreshBlackWnd();
    }

    private hideCovered(): void {
        let covered = false;
        for (const skin of this._children.slice().reverse()) {
            if (!(skin instanceof UISkinBase)) continue;
            skin.isCovered = covered;
            covered ||= !!WND_INFO[skin.ID]?.covers && skin.visible && this.IsWndVisible(skin.ID);
        }
    }

    FreshBlackWnd(): void {
        if (WND_INFO.BlackID) this.UpdateBlackWnd(WND_INFO.BlackID);
    }

    /** Puts the mask right below the window that needs it most, and takes it away when none does. */
    UpdateBlackWnd(blackId: number): boolean {
        const all = this._children;
        let mask = -1,
            chosen = -1,
            cover = -1,
            least = Infinity;
        for (let i = all.length - 1; i >= 0; i--) {
            const skin = all[i];
            if (!(skin instanceof UISkinBase) || this.ani_closing.has(skin.ID)) continue;
            const info = WND_INFO[skin.ID];
            if (!info) continue;
            if (info.masksPopUps && skin.visible && this.IsWndOpn(skin.ID)) cover = Math.max(cover, i);
            if (skin.ID === blackId) mask = i;
            else if (
                skin.visible &&
                info.need_black !== undefined &&
                info.need_black < least &&
                !(info.selfRmv && this.delWndTimerLog.has(skin.ID))
            ) {
                least = info.need_black;
                chosen = i;
            }
        }
        if (chosen >= 0) chosen = Math.max(chosen, cover);
        // The mask still knows whose it was when it goes; its closing ends up here again.
        if (chosen < 0 && mask >= 0 && this.IsWndOpn(blackId)) return this.CloseWindow(blackId);
        const id = chosen < 0 ? 0 : (all[chosen] as UISkinBase).ID;
        this.idBlackRelatedWnd = id;
        this.IsBlackAutoNotClose = !!WND_INFO[id]?.not_close;
        if (!id) return true;
        if (mask < 0) this.OpenWindow(blackId);
        else this.setChildIndex(all[mask]!, mask > chosen ? chosen : chosen - 1);
        return true;
    }

    /** The pop-up right above the mask, 0 for none. */
    get frontPopUp(): number {
        return this.idBlackRelatedWnd;
    }

    /** The window that a tap on the mask closes; 0 for none. */
    BlackWndNeedCloseID(): number {
        const skin = this.WndBuffer.get(this.idBlackRelatedWnd);
        // There is no other way to leave one whose skin doesn't come.
        if (skin && !skin.skin) return GetTime() - skin.askedAt < PATIENCE_MS ? 0 : skin.ID;
        // The second tap of a double tap that opens the window falls beside it, all the more while it pops in.
        const isNew = !!skin && (TapMeaning.Ins.isUnread(skin) || skin.scaleX < 1);
        return this.IsBlackAutoNotClose || isNew ? 0 : this.idBlackRelatedWnd;
    }

    // All windows at once

    /** Resources have come: every open window is drawn again. */
    UpdateAllWnd(): void {
        try {
            for (const id of rising(this.WndBuffer.keys())) if (this.IsWndOpn(id)) WND_INFO[id]?.cls.Ins.OnUpdateAtRcLoad();
        } catch (e) {
            ilog.Print('UpdateAllWnd crash');
            reportFault(e);
        }
    }

    BackUpAllCurWnds(): void {
        this.mWndsBackUp = rising(this.WndBuffer.keys()).filter(id => this.IsWndOpn(id));
    }

    ClearBackUpWnds(): void {
        this.mWndsBackUp = [];
    }

    RecoverAllWnds(): void {
        for (const id of this.mWndsBackUp) this.OpenWindow(id);
        this.ClearBackUpWnds();
    }

    private OnSizeChg(): void {
        for (const [id, skin] of this.WndBuffer) if (!this.delWndTimerLog.has(id)) skin.fitStage();
    }

    // Skins on their way

    AddAsyncLsn(key: string, id: number): void {
        const waiting = this.asyncLsn.get(key);
        if (waiting) waiting.add(id);
        else this.asyncLsn.set(key, new Set([id]));
    }

    OnResLoadSuc(key: unknown): void {
        this.asyncLsn.delete(key as string);
    }

    /** The skin can't be had. */
    OnResLoadError(key: string): void {
        const waiting = this.asyncLsn.get(key);
        this.asyncLsn.delete(key);
        for (const id of waiting ?? []) {
            // Every window would ask for the mask again.
            if (id === WND_INFO.BlackID) WND_INFO.BlackID = 0;
            this.CloseWindow(id);
        }
        if (waiting?.size) this.onSkinFailed?.();
    }

    // Time

    OnUpdate(dt: number): void {
        this.overlay?.draw();
        this.lastTime += dt;
        if (this.lastTime < CHECK_DT) return;
        this.lastTime = 0;
        const now = GetTime();
        for (const [id, closed] of [...this.delWndTimerLog]) if (now - closed >= KEEP_DT) this.destroyWnd(id);
    }

    private destroyWnd(id: number): void {
        const control = WND_INFO[id]?.cls.Ins,
            skin = this.WndBuffer.get(id);
        this.WndBuffer.delete(id);
        this.delWndTimerLog.delete(id);
        // It was fading out, perhaps.
        this.ani_closing.delete(id);
        if (!control || !skin) return;
        Tween.removeAll(skin);
        skin._parent?.removeChild(skin);
        // Several windows may have one controller, which shows another of them now.
        if ([...this.WndBuffer.values()].some(it => it.mControl === control)) {
            skin.ReleaseRes();
            skin.skinName = null;
            return;
        }
        try {
            control.OnDestroy();
        } catch (e) {
            reportFault(e);
        }
        control.setCurSkin(null);
    }

    // Popping in and fading out

    private moves(skin: UISkinBase, info: WND_INFO_DATA): boolean {
        // A page inside a window stands still.
        return !!info.ani && !(skin._parent instanceof Group);
    }

    private begin(skin: UISkinBase, info: WND_INFO_DATA): void {
        if (this.moves(skin, info)) this.aniOnOpenWnd(skin);
        skin.hearsFrom = Infinity;
        frameLoop.callOnceDrawn(() => (skin.hearsFrom = GetTime() + (skin.comesUnasked ? SEEN_MS : 0)));
    }

    /** Comes last when a window opens, so that its own code finds the parts where they will be. */
    private aniOnOpenWnd(skin: UISkinBase): void {
        // Its middle stays where it is.
        const x = skin.width / 2,
            y = skin.height / 2;
        skin.x += x;
        skin.y += y;
        skin.scaleX = POP_SCALE;
        skin.scaleY = POP_SCALE;
        skin.anchorOffsetX = x;
        skin.anchorOffsetY = y;
        Tween.get(skin)
            .to({ scaleX: 1, scaleY: 1 }, ANI_MS)
            .call(() => this.endAni(skin));
    }

    /** A window that was popping in or fading out stands as if it never had. */
    private endAni(skin: UISkinBase): void {
        Tween.removeAll(skin);
        this.ani_closing.delete(skin.ID);
        skin.x -= skin.anchorOffsetX;
        skin.y -= skin.anchorOffsetY;
        skin.alpha = 1;
        skin.scaleX = 1;
        skin.scaleY = 1;
        skin.anchorOffsetX = 0;
        skin.anchorOffsetY = 0;
    }

    private aniOnPreCloseWnd(skin: UISkinBase): void {
        Tween.removeAll(skin);
        this.ani_closing.add(skin.ID);
        skin.alpha = 1;
        Tween.get(skin).to({ alpha: 0 }, ANI_MS).call(this.aniCloseCB, this, [skin]);
    }

    private aniCloseCB(skin: UISkinBase): void {
        skin._parent?.removeChild(skin);
        this.ani_closing.delete(skin.ID);
    }

    /** Lists the windows on the screen. */
    SetUIDebug(on: boolean): void {
        this.overlay?.clear();
        this.overlay = on ? (this.overlay ?? new UIDebugOverlay()) : null;
    }
}
