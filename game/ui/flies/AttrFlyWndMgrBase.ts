import { DisplayObjectContainer, setTimeout, Timer, Tween } from '#engine';
import { CacheDelete, CacheNew, getScreenHeight, getScreenWidth, GetTime } from '#core';
import {
    ATTR_FLY,
    ATTR_FLY_WND_CFG as CFG,
    AttrFlyWndBase,
    BATTLE_STEP,
    BattleMgr,
    E_ACT_STATE,
    ui,
    UIFlyWndMgr,
    WndCardAttrUpInfo,
    type AttrFlyWndData,
    type AttrTipData,
} from '#game';
import type { FlyGetInfoSkin } from '#types';

type Fly = AttrFlyWndBase<any, any>;

/** A window that has less of its life left stays where it is. */
const MOVE_MS = 800;
const WINDOW_WIDTH = 720;

class TextFly extends AttrFlyWndBase<FlyGetInfoSkin, AttrTipData> {
    override wndSkinName = 'FlyGetInfoSkin';

    protected override fill(parts: FlyGetInfoSkin, { text, textColor }: AttrTipData): void {
        ui.SetAllTextAttr(parts.text, text, textColor);
    }
}

/** Small windows fly up from below into a column, stay for a moment and leave to the left. */
export class AttrFlyWndMgrBase extends DisplayObjectContainer {
    private wndDatas: AttrFlyWndData[] = [];
    /** Slots from the top; empty ones take no room. */
    private readonly showWnds: (Fly | null)[] = new Array<null>(CFG.NUM_MAX_SHOW).fill(null);
    /** Taken from the queue and still alive. */
    private num_showed = 0;
    private readonly popTimer = new Timer(CFG.POP_INTERVAL);

    constructor() {
        super();
        this.touchChildren = false;
        this.popTimer.addEventListener(Timer.TICK, this.popWnd, this);
    }

    Init(layer: DisplayObjectContainer): boolean {
        layer.addChild(this);
        return true;
    }

    /** Gains of an attribute that still waits for its turn add up: else a run of upgrades would be told for minutes. */
    openAttrUpWindow(desc: string, value: number, isRate = false): void {
        if (!(value > 0)) return;
        const waiting = this.wndDatas.map(it => it.raw_data).find(it => 'desc' in it && it.desc === desc);
        if (waiting && 'value' in waiting) waiting.value += value;
        else this.openWindow(ATTR_FLY.attr, { desc, value, isRate });
    }

    openTextWindow(text: string, textColor = 0xff0000, strokeColor = 0xffea00): void {
        this.openWindow(ATTR_FLY.text, { text, textColor, strokeColor });
    }

    openWindow(wndType: ATTR_FLY, raw_data: AttrFlyWndData['raw_data']): void {
        this.wndDatas.push({ wndType, raw_data });
        this.popTimer.start();
    }

    isPlaying(): boolean {
        return this.num_showed > 0 || this.wndDatas.length > 0;
    }

    ClearAllWindow(): void {
        this.popTimer.stop();
        this.wndDatas = [];
        this.clearShown();
    }

    /** Windows that wait keep their turn. */
    clearShown(): void {
        this.num_showed = 0;
        this.showWnds.fill(null);
        for (const wnd of this.children.slice()) {
            Tween.removeAll(wnd);
            CacheDelete(wnd);
        }
    }

    private popWnd(): void {
        if (!this.wndDatas.length || this.num_showed >= CFG.NUM_MAX_SHOW) return;
        // The small windows would cover the award in a battle's result, or what somebody says.
        if (BattleMgr.Ins.CheckBattleStep(BATTLE_STEP.result) || UIFlyWndMgr.Ins.holdsGains) return;
        const data = this.wndDatas.shift()!,
            wnd: Fly = data.wndType === ATTR_FLY.attr ? CacheNew(WndCardAttrUpInfo) : CacheNew(TextFly);
        if (!this.wndDatas.length) this.popTimer.stop();
        wnd.act_state = E_ACT_STATE.READY;
        this.num_showed++;
        this.addChild(wnd);
        wnd.setWndData(data);
    }

    /** A window has its skin and its size. */
    createSkinComplete(wnd: Fly): void {
        const slot = this.showWnds.indexOf(null);
        if (slot < 0 || this.showWnds.includes(wnd)) return;
        this.showWnds[slot] = wnd;
        this.playWndFly(wnd);
    }

    private getWndAfterY(wnd: Fly): number {
        let y = getScreenHeight() * CFG.FLY_END_Y;
        for (const above of this.showWnds) {
            if (above === wnd) break;
            if (above) y += above.height;
        }
        return y;
    }

    private playWndFly(wnd: Fly): void {
        wnd.act_state = E_ACT_STATE.FLY;
        wnd.anchorOffsetX = wnd.width * CFG.ITEM_ANCHOR_X;
        wnd.anchorOffsetY = wnd.height * CFG.ITEM_ANCHOR_Y;
        // On a wide stage they rise beside the window, not at the far edge.
        wnd.x = getScreenWidth() * CFG.FLY_BEG_X + Math.max(0, (getScreenWidth() - WINDOW_WIDTH) / 2 - wnd.width);
        wnd.y = getScreenHeight() * CFG.FLY_BEG_Y;
        wnd.alpha = CFG.FADE_IN_ALPHA_BEG;
        Tween.get(wnd, { override: true })
            .to({ y: this.getWndAfterY(wnd) }, CFG.FLY_IN_TIME, 'sineOut')
            .call(() => {
                wnd.act_state = E_ACT_STATE.FIXED;
                wnd.fix_time = GetTime();
                // Other windows may have left on the way.
                this.playWndAdust(wnd);
                wnd.life = setTimeout(this.playWndDie, this, CFG.LIFE_TIME, wnd);
            });
        Tween.get(wnd).wait(CFG.FADE_IN_DELAY).to({ alpha: CFG.FADE_IN_ALPHA_END }, CFG.FADE_IN_TIME);
    }

    private playWndAdust(wnd: Fly): void {
        if (wnd.act_state !== E_ACT_STATE.FIXED || CFG.LIFE_TIME + wnd.fix_time - GetTime() < MOVE_MS) return;
        wnd.act_state = E_ACT_STATE.ADJUST;
        Tween.get(wnd, { override: true })
            .to({ y: this.getWndAfterY(wnd) }, CFG.ADJUST_TIME)
            .call(() => {
                wnd.act_state = E_ACT_STATE.FIXED;
            });
    }

    private playWndDie(wnd: Fly): void {
        const slot = this.showWnds.indexOf(wnd);
        if (slot < 0) return;
        wnd.act_state = E_ACT_STATE.DIE;
        this.showWnds[slot] = null;
        this.num_showed--;
        wnd.alpha = CFG.FADE_OUT_ALPHA_BEG;
        Tween.get(wnd, { override: true })
            .to({ x: wnd.x - wnd.width }, CFG.DIE_TIME)
            .call(() => CacheDelete(wnd));
        Tween.get(wnd).wait(CFG.FADE_OUT_DELAY).to({ alpha: CFG.FADE_OUT_ALPHA_END }, CFG.FADE_OUT_TIME);
        for (const other of this.showWnds) if (other) this.playWndAdust(other);
    }
}
