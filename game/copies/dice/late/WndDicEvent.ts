import { Ins, UIMgr } from '#core';
import { VQTimerMgr, WND, WndBase } from '#game';
import { DicMgr, openDiceBoard, WndDice, WndDicex } from '#late';
import type { DiceEventSkin } from '#types';

/** Where the pointer stands for each segment. */
const ANGLES = [338, 24, 70, 112, 159, 204, 251, 292];
const SEGMENTS = ANGLES.length;
/** From this step on the wheel may stop. */
const LAST_TURN = 56;
const CLOSE_MS = 1000,
    TICK_MS = 1000 / 60;
/** The gifts of the pool, on each board. */
export const DICE_POOL_GIFTS = [461200, 461300];
const NOTHING = [0, 4];

/** Ticks before each step: the pointer speeds up, turns three times and slows down. */
function ticksBefore(step: number): number {
    if (step <= 15) return 17 - step;
    if (step < 40) return 2;
    return step < LAST_TURN ? step - 38 : step - 45;
}

/** The segment of an event. */
export function segmentOf(kind: number, param: number, board: number): number {
    if (kind === 1) return 7;
    if (kind === 2) return { 1: 1, 3: 3 }[param] ?? 6;
    if (kind === 3) return param === DICE_POOL_GIFTS[board === 1 ? 0 : 1] ? 2 : 5;
    return kind === 4 ? NOTHING[Math.floor(Math.random() * NOTHING.length)] : 0;
}

/** The wheel that shows what a square brings. */
export class WndDicEvent extends WndBase<DiceEventSkin> {
    static get Ins(): WndDicEvent {
        return Ins(WndDicEvent);
    }
    static wnd = { id: WND.diceEvent, skin: 'DiceEventSkin', need_black: true };

    private kind = 0;
    private param = 0;
    private target = 0;
    private step = 1;
    private ticks = 0;

    OpenFor(kind: number, param: number): void {
        this.kind = kind;
        this.param = param;
        UIMgr.Ins.OpenWindow(WND.diceEvent);
    }

    override OnInit(): void {
        super.OnInit();
        this.target = segmentOf(this.kind, this.param, openDiceBoard());
        this.step = 1;
        this.ticks = ticksBefore(1);
        this.turnTo(0);
        this.every(0, this.tick);
    }

    private turnTo(segment: number): void {
        if (this.curSkin) this.curSkin.guide.rotation = ANGLES[segment];
    }

    private tick(ms: number): void {
        if (this.step >= LAST_TURN && (this.step - 1) % SEGMENTS === this.target) {
            VQTimerMgr.Ins.UnRegister(this.tick, this);
            return VQTimerMgr.Ins.setTimeOut('diceEvent', CLOSE_MS, () => UIMgr.Ins.CloseWindow(WND.diceEvent), this);
        }
        if ((this.ticks -= ms / TICK_MS) > 0) return;
        this.turnTo(this.step % SEGMENTS);
        this.ticks = ticksBefore(++this.step);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        VQTimerMgr.Ins.delTimeOut('diceEvent');
    }

    /** The piece goes on, but not after a return to the login. */
    override OnClosed(): void {
        super.OnClosed();
        DicMgr.Ins.showGains('GInfo');
        for (const board of [WndDice.Ins, WndDicex.Ins]) board.OpenShow();
    }

    override OnUnseen(): void {
        this.OnClosed();
    }
}
