import { Event, frameLoop, TouchEvent, type DisplayObject, type EventDispatcher, type RadioButton, type TweenGroup } from '#engine';
import { Message, Observer, UIBase, UIMgr, UISkinBase, VQScrObserver, type ObserverEvent, type WND_REG } from '#core';
import { ATTR, Flag, forgetCheck, ReconnetMgr, ui, UIFlyWndMgr, VQAttrObserver, VQTimerMgr } from '#game';

/** The name of a part that the skin of the window has. */
export type PartName<S> = keyof S & string;

/** Most parts are listened to for taps. */
export type PartListener = (event: TouchEvent) => unknown;

/** Anything that dispatches events: a manager, an event bus, a part. */
export interface Listenable {
    addEventListener(type: any, listener: any, context?: unknown): void;
    removeEventListener(type: any, listener: any, context?: unknown): void;
}

/** What `listen` calls: an event of `Observer` has its data. */
type ListenerOf<S, K> = S extends typeof Observer ? (event: ObserverEvent<K>) => unknown : PartListener;

/**
 * Base of the game's windows. `static wnd` in the subclass gives its id, skin and options.
 * @typeParam S parts of its skin, from `#types`
 */
export class WndBase<S> extends UIBase<S> {
    /** Looping tweens that this window has started. */
    private loopTweens: TweenGroup[] = [];
    /** Callbacks that remove the listeners and timers of `listen`, `listenFlag` and `every`. */
    private ends: (() => void)[] = [];
    /** What `askOnce` has asked in this opening. */
    private readonly asked = new Set<string | number>();
    /** What is known to be answered in this opening. */
    private answered = new Set<string | number>();

    /** False where nothing depends on the VIP level: what the player has chosen there then stays when it rises. */
    protected readonly followsVip: boolean = true;

    /** Its id, from the `static wnd` of its class. */
    protected get wndId(): number {
        return (this.constructor as unknown as { wnd: WND_REG }).wnd.id;
    }

    /** Listens to a part of the skin; nothing happens without that part. */
    AddEvt(partName: PartName<S>, handler: PartListener, thisObj: unknown = this, eventType: string = TouchEvent.TAP): void {
        this.AddEvtObj(this.partOf(partName), handler, thisObj, eventType);
    }

    /** As `AddEvt`, throttled: taps within the interval count once. */
    AddClickCTEvt(partName: PartName<S>, handler: PartListener, thisObj: unknown = this, intervalMs?: number): void {
        ui.AddClickCTEvt(this.partOf(partName), handler, thisObj, intervalMs);
    }

    /** Listens to the whole group of a radio button. */
    AddRbtEvt(button: PartName<S> | RadioButton, handler: PartListener, thisObj: unknown = this, eventType: string = Event.CHANGE): void {
        const group = (typeof button === 'string' ? (this.partOf(button) as RadioButton | undefined) : button)?.group;
        // A tap on another page only asks for what that page shows, as the opening does.
        group?.addEventListener(eventType, (e: Event) => Message.query(() => handler.call(thisObj, e as never)));
    }

    AddEvtObj(
        object: EventDispatcher | null | undefined,
        handler: PartListener,
        thisObj: unknown = this,
        eventType: string = TouchEvent.TAP,
    ): void {
        object?.addEventListener(eventType, handler, thisObj);
    }

    override OnInit(): void {
        super.OnInit();
        // A payment changes what any window allows.
        if (this.followsVip) this.listen(VQAttrObserver, ATTR.vipLevel, this.OnUpdateUI);
    }

    // For `OnInit`; each is removed when the window closes.

    /** Listens to an event. */
    protected listen<S extends Listenable, K extends string | number>(source: S, type: K, handler: ListenerOf<S, K>): void {
        source.addEventListener(type, handler, this);
        this.ends.push(() => source.removeEventListener(type, handler, this));
    }

    /** Listens to the changes of a red dot. */
    protected listenFlag(id: number, handler: () => void): void {
        Flag.RegToListnen(id, handler, this);
        this.ends.push(() => Flag.UnRegAllListeners(this));
    }

    /** Shows a part while a red dot is lit: any of the ids, or as `isLit` decides whenever one of them changes. */
    protected bindDot(part: DisplayObject | null | undefined, ids: number | readonly number[], isLit?: () => unknown): void {
        const flags = [ids].flat();
        const show = () => ui.ShowCtrl(part, !!(isLit ? isLit() : Flag.GetAll(...flags)));
        for (const id of flags) this.listenFlag(id, show);
        show();
    }

    /** A repeating timer; the first call comes after the interval. What adds up the time that passes takes each frame: 0. */
    protected every(ms: 0, handler: (passedMs: number) => void): void;
    protected every(ms: number, handler: () => void): void;
    protected every(ms: number, handler: (passedMs: number) => void): void {
        VQTimerMgr.Ins.Register(handler, this, ms);
        this.ends.push(() => VQTimerMgr.Ins.UnRegister(handler, this));
    }

    /** Fits something to the room that the layout leaves it: in this opening, and whenever the screen changes its shape. */
    protected fitToRoom(fit: () => void): void {
        const fitAnew = () => frameLoop.callAfterLayout(() => this.curSkin && fit.call(this));
        this.listen(VQScrObserver, VQScrObserver.SIZE_CHG, fitAnew);
        fitAnew();
    }

    /** Keeps the toasts and shows of gains off the window. */
    protected holdGains(): void {
        const { ID } = this.curSkin!;
        UIFlyWndMgr.Ins.holdGains(ID);
        this.untilHidden(() => UIFlyWndMgr.Ins.releaseGains(ID));
    }

    /**
     * Asks the server for what is missing, once in an opening. An answer without it (an empty shop, a player who doesn't exist)
     * redraws the window, which would ask again without end.
     * @param about what is asked for, where a window asks for several things
     */
    protected askOnce(ask: () => unknown, about: string | number = ''): void {
        if (this.asked.has(about)) return;
        this.asked.add(about);
        Message.query(ask);
    }

    /**
     * Whether the server has answered what this opening has asked for. If not, the window is redrawn when it has.
     * @param about as in `askOnce`
     */
    protected isAnswered(about: string | number = ''): boolean {
        const { answered } = this;
        const onAnswer = () => {
            answered.add(about);
            if (answered === this.answered) this.OnUpdateUI();
        };
        this.askOnce(() => ReconnetMgr.Ins.whenAnswered(onAnswer), `answer ${about}`);
        return answered.has(about);
    }

    /** Shows the part that says there is nothing, but not before that is known. */
    protected showNone(part: DisplayObject | null | undefined, isEmpty: boolean, about: string | number = ''): void {
        ui.ShowCtrl(part, isEmpty && this.isAnswered(about));
    }

    /** Has a function called when the window closes, which ends something that the window has begun. */
    protected untilHidden(end: () => void): void {
        this.ends.push(end);
    }

    stopListening(): void {
        for (const end of this.ends.splice(0)) end();
        this.asked.clear();
        this.answered = new Set();
        forgetCheck(this);
    }

    override ForShowWindow(force: boolean): void {
        // `OnInit` runs again, and adds the listeners anew.
        if (force) this.stopListening();
        super.ForShowWindow(force);
    }

    override ForHideWindow(): void {
        super.ForHideWindow();
        this.stopListening();
    }

    /** Closes the windows inside this one. */
    closeAllSubWnds(): void {
        const inner = (this.curSkin as { subWndG?: { children: readonly unknown[] } } | null)?.subWndG?.children ?? [];
        for (const skin of inner.slice().reverse()) if (skin instanceof UISkinBase) UIMgr.Ins.CloseWindow(skin.ID);
    }

    override OnDestroy(): void {
        super.OnDestroy();
        for (const group of this.loopTweens.reverse()) group.stop();
        this.loopTweens = [];
    }

    playTween(group: TweenGroup, position = 0): void {
        group.play(position);
        if (group.items.some(item => item.props?.loop) && !this.loopTweens.includes(group)) this.loopTweens.push(group);
    }

    stopTween(group: TweenGroup): void {
        group.stop();
        this.loopTweens = this.loopTweens.filter(g => g !== group);
    }
}
