import { getTimer, TouchEvent, type DisplayObject } from '#engine';
import { NEED_UP_COMBOS_FOR_TIP, ui, VQTimerMgr, WndOneKeyRankBase } from '#game';

const BUTTONS = [1, 2, 3, 4];
/** A hold repeats after so long, and then at this pace. */
const HOLD_DELAY_MS = 400,
    REPEAT_MS = 120;
/** After each so many steps of a hold, one step does more; up to the greatest multiple. */
const STEPS_PER_SPEED = 4,
    TOP_SPEED = 10;
/** Taps further apart are not in a row. */
const COMBO_MS = 1500;

/**
 * A rank page with the level-up buttons `g1` to `g4`, which repeat while they are held. A player who taps again and again sees the hint
 * `tsj_g1` ...
 */
export class WndHoldUpBase<S> extends WndOneKeyRankBase<S> {
    /** A step waits for its answer. */
    isLving = false;
    /** The multiple of one step that the next one makes. */
    upSpd = 1;
    protected continuousUpTimes = 0;
    protected click_combo = 0;
    protected need_combos_for_tip = NEED_UP_COMBOS_FOR_TIP;
    /** The release of a hold is no tap. */
    private willIgnoreTap = false;
    private heldButton = 0;
    private heldSince = 0;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const n of BUTTONS) {
            const button: DisplayObject | undefined = ui.getCtrl(this.curSkin, `g${n}`);
            this.AddEvtObj(button, () => this.onUpTap(n));
            this.AddEvtObj(button, () => this.onUpBegin(n), this, TouchEvent.BEGIN);
            this.AddEvtObj(button, this.onUpEnd, this, TouchEvent.END);
            for (const type of [TouchEvent.CANCEL, TouchEvent.RELEASE_OUTSIDE]) this.AddEvtObj(button, this.onUpCancel, this, type);
        }
    }

    override OnInit(): void {
        super.OnInit();
        this.clearClickCombo();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.doUpFails();
        this.clearClickCombo();
    }

    /** One step by a button: sends its request and sets `isLving` and `lstLevTime`, or says why it can't. */
    onUp(_button: number): void {}

    /** Ends a hold. */
    doUpFails(): void {
        VQTimerMgr.Ins.UnRegister(this.repeat, this);
        this.isLving = false;
        this.upSpd = 1;
        this.continuousUpTimes = 0;
    }

    override doFails(): void {
        this.doUpFails();
        super.doFails();
    }

    override onRankRet(critical: boolean): void {
        super.onRankRet(critical);
        this.isLving = this.isLeving = false;
    }

    clearClickCombo(): void {
        VQTimerMgr.Ins.UnRegister(this.clearClickCombo, this);
        this.click_combo = 0;
        this.showHint(0);
    }

    protected onUpTap(button: number): void {
        // When the finger slips off the edge as it lifts, the button gets a tap, but no END event.
        this.doUpFails();
        if (this.willIgnoreTap) return;
        this.onUp(button);
        VQTimerMgr.Ins.Register(this.clearClickCombo, this, COMBO_MS);
        if (++this.click_combo >= this.need_combos_for_tip) this.showHint(button);
    }

    protected onUpBegin(button: number): void {
        this.willIgnoreTap = false;
        this.heldButton = button;
        this.heldSince = getTimer();
        VQTimerMgr.Ins.Register(this.repeat, this, REPEAT_MS);
    }

    protected onUpEnd(): void {
        this.doUpFails();
    }

    protected onUpCancel(): void {
        this.doUpFails();
    }

    private repeat(): void {
        if (this.isLving || getTimer() - this.heldSince < HOLD_DELAY_MS) return;
        this.willIgnoreTap = true;
        this.clearClickCombo();
        this.upSpd = Math.min(TOP_SPEED, 1 + Math.floor(this.continuousUpTimes++ / STEPS_PER_SPEED));
        this.onUp(this.heldButton);
        // A step that sent nothing has said why; once is enough.
        if (!this.isLving) this.doUpFails();
    }

    private showHint(button: number): void {
        for (const n of BUTTONS) ui.ShowCtrl(ui.getCtrl(this.curSkin, `tsj_g${n}`), n === button);
    }
}
