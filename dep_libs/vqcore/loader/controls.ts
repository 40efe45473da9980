import type { ProgressBar, UIElement } from '#engine';

type Part<T> = T | null | undefined;

// Each takes a part that the skin may lack, and then does nothing.

/** A hidden part keeps its room in the layout. @param withLayout as `showInLayout` */
export function ShowCtrl(part: Part<object>, visible: boolean, withLayout = false): void {
    const it = part as Part<UIElement>;
    if (!it) return;
    it.visible = visible;
    if (withLayout) it.includeInLayout = visible;
}

/** A hidden part gives up its room in the layout. */
export function showInLayout(part: Part<object>, visible: boolean): void {
    ShowCtrl(part, visible, true);
}

export function SetText(part: Part<{ text: string }>, text: string | number): void {
    if (part) part.text = String(text);
}

/** The text on a progress bar. */
export function SetPrgText(bar: Part<ProgressBar & { vqPrgVal?: { text: string } }>, text: string | number): void {
    SetText(bar?.vqPrgVal, text);
}

export function SetPrgVal(bar: Part<ProgressBar>, value: number): void {
    if (bar) bar.value = value;
}

export function GetPrgMinVal(bar: Part<ProgressBar>): number {
    return bar?.minimum ?? 0;
}

export function GetPrgMaxVal(bar: Part<ProgressBar>): number {
    return bar?.maximum ?? 0;
}

export function GetPrgSlideDuration(bar: Part<ProgressBar>): number {
    return bar?.slideDuration ?? 0;
}

export function SetPrgSlideDuration(bar: Part<ProgressBar>, ms: number): void {
    if (bar) bar.slideDuration = ms;
}
