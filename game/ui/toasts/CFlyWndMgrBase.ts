import { DisplayObjectContainer, Ease, frameLoop, Timer, Tween } from '#engine';
import { getScreenHeight, getScreenWidth, GetTime } from '#core';
import {
    FLY_WND,
    s_item_type,
    WndFlyGetHeroCard,
    WndFlyGetItemImg,
    WndFlyGetItemInfo,
    WndFlyInfo,
    WndFlyInfoBig,
    WndFlyInfoS,
    type DFlyWndTipData,
    type FlyWndBase,
    type FlyWndData,
    type FlyWndDatas,
} from '#game';

type Toast = FlyWndBase<any, any>;

/** A toast on the screen, and when it was placed or last pushed up. */
interface FlyWndSkinData {
    wndSkin: Toast;
    showTimeLog: number;
}

const POP_DT = 100,
    CHECK_DT = 50;
const STAY_MS = 800,
    FADE_MS = 150,
    PUSH_MS = 110,
    POP_MS = 300;
const GAP = 2;
/** How far toasts rise above the middle: the banner of a new level and the titles of windows stay in sight. */
const STACK_HEIGHT = 290;
/** Kinds of which no text shows twice at a time. */
const UNIQUE: readonly FLY_WND[] = [FLY_WND.textBig, FLY_WND.text];

function makeToast(data: FlyWndData<any>): Toast {
    switch (data.wndType as FLY_WND) {
        case FLY_WND.textBig:
            return new WndFlyInfoBig(data);
        case FLY_WND.text:
            return new WndFlyInfo(data);
        case FLY_WND.card:
            return new WndFlyGetHeroCard(data);
        case FLY_WND.item:
            return new WndFlyGetItemInfo(data);
        case FLY_WND.itemImg:
            return new WndFlyGetItemImg(data);
        case FLY_WND.textSmall:
            return new WndFlyInfoS(data);
    }
}

/** Toasts appear one after the other in the middle of the screen, push the earlier ones up, and go together. */
export class CFlyWndMgrBase extends DisplayObjectContainer {
    private WndBuffer_: FlyWndData[] = [];
    /** On the screen, the oldest first. */
    private showWndBuffer_: FlyWndSkinData[] = [];
    /** Texts that wait or show, by their kind. */
    private readonly typeDataMap = new Map<FLY_WND, Set<string>>(UNIQUE.map(kind => [kind, new Set()]));
    private readonly popWindowTimer_ = new Timer(POP_DT);
    private readonly showWindowTimer_ = new Timer(CHECK_DT);

    constructor() {
        super();
        this.touchChildren = false;
        this.popWindowTimer_.addEventListener(Timer.TICK, this.showBufferWindow, this);
        this.showWindowTimer_.addEventListener(Timer.TICK, this.preCloseWindow, this);
    }

    Init(layer: DisplayObjectContainer): boolean {
        layer.addChild(this);
        return true;
    }

    openTextWindow(text: string, textColor = 0xff0000, small = false, strokeColor = 0xffea00): void {
        this.openWindow(small ? FLY_WND.textSmall : FLY_WND.text, { text, textColor, strokeColor });
    }

    openTextWindowBig(text: string): void {
        this.openWindow(FLY_WND.textBig, { text });
    }

    openGetCardWindow(idCard: number, count = 1): void {
        this.openWindow(FLY_WND.card, { idCard, count });
    }

    openGetItemWindow(idItem: number, count = 1): void {
        if (s_item_type.Ins.Query(idItem)) this.openWindow(FLY_WND.item, { idItem, count });
    }

    openGetItemImgWindow(idItem: number, count: number): void {
        this.openWindow(FLY_WND.itemImg, { idItem, count });
    }

    openWindow<K extends FLY_WND>(wndType: K, wndData: FlyWndDatas[K]): void {
        this.addWndData({ wndType, wndData } as FlyWndData);
    }

    /** False for a text that waits or shows already. */
    addWndData(data: FlyWndData): boolean {
        const texts = this.typeDataMap.get(data.wndType);
        if (texts) {
            const { text } = data.wndData as DFlyWndTipData;
            if (texts.has(text)) return false;
            texts.add(text);
        }
        this.WndBuffer_.push(data);
        this.popWindowTimer_.start();
        return true;
    }

    private showBufferWindow(): void {
        const data = this.WndBuffer_.shift();
        if (!this.WndBuffer_.length) this.popWindowTimer_.stop();
        if (data) this.addChild(makeToast(data));
    }

    /** A toast has its skin and its size. */
    createSkinComplete(toast: Toast, animate: boolean): void {
        toast.anchorOffsetX = toast.width / 2;
        toast.anchorOffsetY = toast.height / 2;
        toast.x = getScreenWidth() / 2;
        toast.y = getScreenHeight() / 2;
        this.resetWindowPos(toast.y - toast.height / 2);
        const shown = { wndSkin: toast, showTimeLog: GetTime() };
        this.showWndBuffer_.push(shown);
        // The first frame may take longer than a toast stays, so the time begins once the toast is drawn.
        frameLoop.callOnceDrawn(() => (shown.showTimeLog = GetTime()));
        if (animate) {
            toast.scaleX = 0.6;
            toast.scaleY = 0.6;
            toast.alpha = 0.8;
            Tween.get(toast).to({ scaleX: 1, scaleY: 1, alpha: 1 }, POP_MS, Ease.backOut(5));
        }
        this.showWindowTimer_.start();
        // Older toasts stay with the new one.
        Tween.removeAll(this);
        this.alpha = 1;
    }

    /** Pushes all up, to stand on the line given. Those that would rise too far go. */
    private resetWindowPos(line: number): void {
        for (const it of this.showWndBuffer_.slice().reverse()) {
            const toast = it.wndSkin,
                y = line - GAP - toast.height / 2;
            line -= toast.height + GAP;
            if (y < getScreenHeight() / 2 - STACK_HEIGHT) {
                this.drop(it);
                continue;
            }
            it.showTimeLog = GetTime();
            Tween.removeAll(toast);
            toast.scaleX = toast.scaleY = toast.alpha = 1;
            Tween.get(toast).to({ y }, PUSH_MS);
        }
    }

    private drop(it: FlyWndSkinData): void {
        const { wndType, wndData } = it.wndSkin.getWndData();
        Tween.removeAll(it.wndSkin);
        this.removeChild(it.wndSkin);
        this.showWndBuffer_.splice(this.showWndBuffer_.indexOf(it), 1);
        this.typeDataMap.get(wndType)?.delete((wndData as DFlyWndTipData).text);
    }

    private preCloseWindow(): void {
        const newest = this.showWndBuffer_.at(-1);
        if (newest && GetTime() - newest.showTimeLog < STAY_MS) return;
        this.showWindowTimer_.stop();
        if (newest) this.readyForClose();
    }

    private readyForClose(): void {
        Tween.get<DisplayObjectContainer>(this, { override: true })
            .to({ alpha: 0 }, FADE_MS)
            .call(() => {
                this.clearShown();
                this.alpha = 1;
            });
    }

    private clearShown(): void {
        for (const it of this.showWndBuffer_.slice()) this.drop(it);
    }

    /** Removes all at once, with those that still wait. */
    ClearAllWindow(): void {
        this.popWindowTimer_.stop();
        this.showWindowTimer_.stop();
        this.WndBuffer_ = [];
        this.clearShown();
        for (const texts of this.typeDataMap.values()) texts.clear();
    }

    /** Removes the toasts of one kind that show, and hands back those that still wait. */
    protected takeBack<K extends FLY_WND>(kind: K): FlyWndDatas[K][] {
        const waiting = this.WndBuffer_.filter(it => it.wndType === kind);
        this.WndBuffer_ = this.WndBuffer_.filter(it => it.wndType !== kind);
        for (const it of this.showWndBuffer_.slice()) if (it.wndSkin.getWndData().wndType === kind) this.drop(it);
        // The toasts that are left wait for their skin.
        const loading = (this.children as Toast[]).filter(it => it.getWndData().wndType === kind);
        for (const toast of loading) this.removeChild(toast);
        return [...loading.map(it => it.getWndData()), ...waiting].map(it => it.wndData as FlyWndDatas[K]);
    }

    /** Fades the oldest one out. */
    closeAni(): void {
        const oldest = this.showWndBuffer_[0];
        if (oldest)
            Tween.get(oldest.wndSkin)
                .to({ alpha: 0 }, FADE_MS)
                .call(() => this.drop(oldest));
    }
}
