import { TextParser, type Label, type TextField, type TextRun } from '#engine';
import {
    GetColorByQua,
    GetEquipColorByQua,
    GetItemColorByQua,
    GetStrokeColorByQua,
    isPaleQualityColor,
    onNight,
    paleOnPaper,
    PAPER_COLOR,
    VQComStr,
    VQTypeWriterMgr,
    NIGHT_COLOR,
} from '#game';
import type { Part } from './places';

/** Whatever shows a text: labels, input fields, labels in picture letters. */
type Texted = Part<Part & { text: string }>;
type Text = string | number;

/** Good and bad on paper. */
const ENOUGH = PAPER_COLOR.green,
    MISSING = PAPER_COLOR.softRed;
const OUTLINE = 0x1b1230;

/** @param typewriter writes the text letter by letter */
export function SetText(label: Texted, text: Text, typewriter?: false): void;
export function SetText(
    label: Part<TextField>,
    text: Text,
    typewriter: boolean,
    msPerChar?: number,
    onEnd?: (label: TextField, text: string) => void,
    onEndThis?: unknown,
): void;
export function SetText(
    label: Texted,
    text: Text,
    typewriter = false,
    msPerChar?: number,
    onEnd?: (label: TextField, text: string) => void,
    onEndThis?: unknown,
): void {
    if (!label) return;
    if (typewriter) VQTypeWriterMgr.Ins.Register(label as TextField, String(text), msPerChar, onEnd, onEndThis);
    else label.text = String(text);
}

/** A text of the string table; with values, "{0}", "{1}" ... are filled. */
export function text(id: number, ...values: unknown[]): string {
    return values.length ? VQComStr.Ins.Format(id, ...values) : VQComStr.Ins.Get(id);
}

export function GetText(label: Texted): string {
    return label?.text ?? '';
}

/** Shows a text of the string table, with its values. */
export function SetStr(label: Texted, id: number, ...values: (Text | undefined)[]): void {
    SetText(label, text(id, ...values));
}

/** Shows a marked-up text; returns its runs. */
export function SetTextFlow(label: Part<TextField>, markup: Text): TextRun[] | undefined {
    if (label) return (label.textFlow = TextParser.Ins.parse(String(markup)));
    return undefined;
}

export function SetRichText(label: Part<TextField>, runs: TextRun[]): void {
    if (label) label.textFlow = runs;
}

export function AppendText(label: Part<TextField>, text: Text, textColor: number): void {
    label?.appendElement({ text: String(text), style: { textColor } });
}

/** Labels that have an outline only while their colour is pale. */
const outlinedWhilePale = new WeakSet<TextField>();
/** Whether a label stands on paper: its skin gave it a dark colour. */
const onPaper = new WeakMap<TextField, boolean>();

function isOnPaper(label: TextField): boolean {
    const color = Number(label.textColor),
        isDark = 3 * (color >> 16) + 6 * ((color >> 8) & 255) + (color & 255) < 1280;
    if (!onPaper.has(label)) onPaper.set(label, isDark);
    return onPaper.get(label)!;
}

/**
 * A name in a pale quality colour gets a darker one on paper, else an outline; in a label with a dark outline of its own, a dark colour is
 * lightened.
 */
export function SetAllTextAttr(label: Part<TextField>, text: Text, color: number): void {
    if (!label) return;
    SetText(label, text);
    if (isOnPaper(label) && !label.stroke) color = paleOnPaper(color);
    const isOnNight = label.stroke > 0 && label.strokeColor === OUTLINE && !outlinedWhilePale.has(label);
    SetTxtColor(label, isOnNight ? onNight(color) : color);
    if (!isPaleQualityColor(color)) {
        if (outlinedWhilePale.delete(label)) SetTxtStrokeSize(label, 0);
    } else if (!label.stroke) {
        outlinedWhilePale.add(label);
        SetTextBorderColor(label);
    }
}

export function getPlainText(markup: string): string {
    return TextParser.Ins.plainText(markup);
}

/** Size of the letters. */
export function getTextSize(label: Part<TextField>, none = 0): number {
    return label?.size ?? none;
}

/** Room of all lines after the first, which has that of `SetMaxWidth`. */
export function SetNextLineVal(label: Part<TextField>, width: number): void {
    if (label) label.nextLineWidth = width;
}

export function SetTextBorderColor(label: Part<TextField>): void {
    SetTxtStrokeColor(label, OUTLINE);
    SetTxtStrokeSize(label, 2);
}

export function SetTxtColor(label: Part<TextField>, color: number): void {
    if (label) label.textColor = color;
}

export function SetTxtStrokeColor(label: Part<TextField>, color: number): void {
    if (label) label.strokeColor = color;
}

/** 0 draws no outline. */
export function SetTxtStrokeSize(label: Part<TextField>, size: number): void {
    if (label) label.stroke = size;
}

// By quality

export function SetTextByQua(label: Part<TextField>, text: Text, quality: number): void {
    SetAllTextAttr(label, text, GetColorByQua(quality));
}

export function SetTextByItemQua(label: Part<TextField>, text: Text, quality: number): void {
    SetAllTextAttr(label, text, GetItemColorByQua(quality));
}

export function SetTextByEquipQua(label: Part<TextField>, text: Text, quality: number): void {
    SetAllTextAttr(label, text, GetEquipColorByQua(quality));
}

/** With the outline of the quality too. */
export function SetSkinTextByQua(label: Part<TextField>, text: Text, quality: number): void {
    SetTextByQua(label, text, quality);
    SetTxtStrokeColor(label, GetStrokeColorByQua(quality));
    SetTxtStrokeSize(label, 2);
}

export const SetTextFontByQua = SetSkinTextByQua;

// By a condition, such as what the player has against what is needed

export function SetTextByFlag(label: Part<TextField>, text: Text, flag: boolean, colorTrue = ENOUGH, colorFalse = MISSING): void {
    SetAllTextAttr(label, text, flag ? colorTrue : colorFalse);
}

export const SetTextByFlag2 = SetTextByFlag;

/** For the count on an item's picture. */
export function SetItemSkinTextByFlag(
    label: Part<TextField>,
    text: Text,
    flag: boolean,
    colorTrue = 0xffffff,
    colorFalse = NIGHT_COLOR.red,
): void {
    SetTextByFlag(label, text, flag, colorTrue, colorFalse);
}

export function SetTextColorByFlag(label: Part<TextField>, flag: boolean, colorTrue = ENOUGH, colorFalse = MISSING): void {
    SetTxtColor(label, flag ? colorTrue : colorFalse);
}

export function SetTextColorByAvailable(label: Part<TextField>, available: boolean): void {
    SetTextColorByFlag(label, available);
}

/** The label inside a button. */
export function GetBtnLabel(button: Part): Label | null {
    return (button as { labelDisplay?: Label } | null | undefined)?.labelDisplay ?? null;
}

export const GetLable = GetBtnLabel;
