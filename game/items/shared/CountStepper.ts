import { TouchEvent, type DisplayObject, type Label } from '#engine';
import { ui, UIFlyWndMgr } from '#game';

/** The parts of `CountStepperSkin`; a window may have only some of them. */
export type StepperParts = Partial<Record<`${'sub' | 'add'}${1 | 10 | 100}` | 'add_max' | 'add_max0', DisplayObject> & { num: Label }>;

export interface StepperRules {
    /** The highest count. It is asked for at every step, and counts as 1 at least. */
    most: () => number;
    onChange?: (count: number) => void;
    /** What `sub10` and `add10` step by. */
    bigStep?: () => number;
    /** Text ids of the toasts: a step went too far, the count was there already, or not even one is possible. */
    toasts?: Partial<Record<'belowLeast' | 'aboveMost' | 'alreadyMost' | 'alreadyLeast' | 'stepFromLeast' | 'mostIsNone', number>>;
}

/** Lets the player choose a count from 1 up. A window keeps one, attaches it in `OnCreateWindow` and sets it in `OnInit`. */
export class CountStepper {
    count = 1;
    private parts: StepperParts = {};

    constructor(private readonly rules: StepperRules) {}

    attach(parts: StepperParts | null | undefined): void {
        if (!parts) return;
        const { toasts, bigStep = () => 10 } = this.rules,
            on = (part: DisplayObject | undefined, handler: () => void) => ui.AddEvt(part, TouchEvent.TAP, handler, this);
        this.parts = parts;
        on(parts.sub100, () => this.step(-100));
        on(parts.add100, () => this.step(100));
        on(parts.sub10, () => this.step(-bigStep()));
        on(parts.sub1, () => this.step(-1));
        on(parts.add1, () => this.step(1));
        on(parts.add10, () => this.step(bigStep()));
        on(parts.add_max, () => this.jump(this.most, (this.rules.most() < 1 && toasts?.mostIsNone) || toasts?.alreadyMost));
        on(parts.add_max0, () => this.jump(1, toasts?.alreadyLeast));
    }

    /** Sets the count without a toast; `Infinity` chooses the most. */
    set(count: number): void {
        this.count = Math.max(1, Math.min(count, this.most));
        ui.SetText(this.parts.num, this.count);
        this.showSteps();
        this.rules.onChange?.(this.count);
    }

    /** Buttons that can't change the count look so. Call it when the most may have changed. */
    showSteps(): void {
        const { sub100, sub10, sub1, add_max0, add1, add10, add100, add_max } = this.parts;
        for (const part of [sub100, sub10, sub1, add_max0]) ui.toggleAbleShow(part, this.count > 1);
        for (const part of [add1, add10, add100, add_max]) ui.toggleAbleShow(part, this.count < this.most);
    }

    private get most(): number {
        return Math.max(1, Math.floor(this.rules.most()));
    }

    private step(by: number): void {
        const { count, most, rules } = this,
            wanted = count + by;
        if (wanted < 1) toast((count === 1 && rules.toasts?.stepFromLeast) || rules.toasts?.belowLeast, count > 1);
        else if (wanted > most) toast(rules.toasts?.aboveMost, count < most);
        this.set(wanted);
    }

    private jump(to: number, textWhenThere?: number): void {
        if (to === this.count) toast(textWhenThere);
        this.set(to);
    }
}

/** @param hasMoved the step was only shorter than asked for */
function toast(textId?: number, hasMoved = false): void {
    if (!textId) return;
    if (hasMoved) UIFlyWndMgr.Ins.openSuccessTipWindow2(textId);
    else ui.refuse(textId);
}
