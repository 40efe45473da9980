import type { ProgressBar } from '#engine';
import { SetPrgSlideDuration, SetPrgText, SetPrgVal } from './basics';
import type { Part } from './places';

type Bar = Part<ProgressBar>;

export function GetPrgVal(bar: Bar): number {
    return bar?.value ?? 0;
}

export function SetPrgMinVal(bar: Bar, value: number): void {
    if (bar) bar.minimum = value;
}

export function SetPrgMaxVal(bar: Bar, value: number): void {
    if (bar) bar.maximum = value;
}

/**
 * Value and range at once, with "value/maximum" written on the bar.
 * @param slide off jumps to the value @param slideDuration time in ms of this and later changes @param withText off leaves the text as it is
 */
export function SetPrgInfo(
    bar: Bar,
    value: number,
    maximum: number,
    minimum = 0,
    slide = true,
    slideDuration?: number,
    withText = true,
): void {
    if (!bar) return;
    if (!slide) SetPrgSlideDuration(bar, 0);
    else if (slideDuration !== undefined) SetPrgSlideDuration(bar, slideDuration);
    SetPrgMinVal(bar, minimum);
    SetPrgMaxVal(bar, maximum);
    SetPrgVal(bar, value);
    if (withText) SetPrgText(bar, `${value}/${maximum}`);
}

/** Jumps to the value, and leaves the text on the bar as it is. */
export function fillBar(bar: Bar, value: number, maximum: number): void {
    SetPrgInfo(bar, value, maximum, 0, false, 0, false);
}

/** Jumps to the value, with "value/maximum" written on the bar. */
export function fillBarWithCount(bar: Bar, value: number, maximum: number): void {
    SetPrgInfo(bar, value, maximum, 0, false);
}

/** With a text of its own. */
export function SetPrgCustomText(bar: Bar, value: number, maximum: number, text: string | number): void {
    SetPrgInfo(bar, value, maximum, 0, true, undefined, false);
    SetPrgText(bar, text);
}
