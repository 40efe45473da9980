import type { ProgressBar } from '#engine';

// Each takes a part that the skin may lack, and then does nothing.

/** @param withLayout a hidden part gives up its room as well */
export function ShowCtrl(part: any, visible: boolean, withLayout = false): void {
    if (!part) return;
    part.visible = visible;
    if (withLayout) part.includeInLayout = visible;
}

export function SetText(part: any, text: string | number): void {
    if (part) part.text = String(text);
}

/** The text on a progress bar. */
export function SetPrgText(bar: any, text: string | number): void {
    SetText(bar?.vqPrgVal, text);
}

export function SetPrgVal(bar: ProgressBar | null | undefined, value: number): void {
    if (bar) bar.value = value;
}

export function GetPrgMinVal(bar: ProgressBar | null | undefined): number {
    return bar?.minimum ?? 0;
}

export function GetPrgMaxVal(bar: ProgressBar | null | undefined): number {
    return bar?.maximum ?? 0;
}

export function GetPrgSlideDuration(bar: ProgressBar | null | undefined): number {
    return bar?.slideDuration ?? 0;
}

export function SetPrgSlideDuration(bar: ProgressBar | null | undefined, ms: number): void {
    if (bar) bar.slideDuration = ms;
}
