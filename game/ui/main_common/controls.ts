import type { Button, Component, DisplayObject, EditableText, Image, Label, TextInput } from '#engine';
import { BsnsSerInfoMgr, CheckClickDT, ui, type BsnsSerInfoItem } from '#game';
import { TEXT } from '#texts';
import { CheckOpen } from './checks';
import type { Slot } from './parts';

/** The button that claims a reward: taken, to be taken, or not yet. */
export function SetBtnState(button: Button | null | undefined, isDone: boolean, canGet: boolean): void {
    ui.SetBtnText(button, ui.text(isDone ? TEXT.claimed : TEXT.claim));
    ui.toggleAbleShow(button, canGet && !isDone);
}

/** Claims a step of an activity once for a tap. */
export function CheckActGet(button: Button | null | undefined, step: BsnsSerInfoItem | null | undefined, _activityType = 0): boolean {
    if (!button || !step?.canGet || !CheckClickDT(button, 500)) return false;
    BsnsSerInfoMgr.Ins.AskGetAward(step);
    return true;
}

interface AchStateParts {
    button: Button;
    button_word: Label;
    recevied: Image;
    condition: Label;
}
type AchState = 'button' | 'recevied' | 'condition' | 'condition2' | 'condition_last' | 'SweepAway';

/** Puts the button of a challenge into a state. @param text what stands there then; the name of a picture for "recevied" */
export function SetAchState(group: Slot<AchStateParts>, state: AchState, text = ''): void {
    if (!group) return;
    ui.SetCurState(group as Component, state);
    if (!text || state === 'condition2') return;
    const canPress = state === 'button' || state === 'SweepAway';
    if (canPress) ui.SetText(group.button_word, text);
    else if (state === 'recevied') ui.SetImg(group.recevied, text);
    else ui.SetText(group.condition, text);
    ui.SetEnable(group.button, canPress);
}

type Arrow = DisplayObject | null | undefined;

/** Arrows to the pages before and after. */
export function SimpleLeftRightCtrl(left: Arrow, right: Arrow, first: number, last: number, current: number): void {
    ui.ShowCtrl(left, current > first);
    ui.ShowCtrl(right, current < last);
}

/**
 * The same where not all pages are open yet.
 * @param alt stands in place of the right arrow on the special page @param reach the last page that is open
 */
export function ShowLeftRightCtrl(
    left: Arrow,
    right: Component | null | undefined,
    alt: Component | null | undefined,
    first: number,
    last: number,
    current: number,
    reach: number,
    special = 0,
    useSpecial = false,
): void {
    const isSpecial = useSpecial && current === special,
        isLast = current >= last;
    ui.ShowCtrl(left, current > first);
    ui.ShowCtrl(right, !isSpecial && !isLast);
    ui.ShowCtrl(alt, isSpecial && !isLast);
    if (isSpecial) ui.SetCurState(alt, 'up');
    ui.SetCurState(right, current >= reach ? 'disabled' : 'up');
}

// Locks

interface LockParts {
    iconDisplay: Image;
    lock: DisplayObject;
    lock_txt: Label;
}

/** A feature that isn't open yet; its button can still be tapped and then says more. */
export function SetLockButton(button: Slot<LockParts>, locked: boolean, text = ''): void {
    ui.ShowCtrl(button?.lock, locked);
    ui.ShowCtrl(button?.lock_txt, locked && !!text);
    ui.SetText(button?.lock_txt, text);
    ui.SetImgByFlag2(button?.iconDisplay, !locked);
}

/** Locks a button until the player's level and the server's day are reached. @param forceLock locks it whatever they are */
export function SetLockLevButton(button: Slot<LockParts>, level = 0, day = 0, forceLock = false, textWhenForced = false): void {
    let text = '';
    if (forceLock && !textWhenForced) text = ui.text(TEXT.notOpenYet);
    else if (!CheckOpen(1, day)) text = ui.text(TEXT.opensOnDay, day);
    else if (!CheckOpen(level, 1)) text = ui.text(TEXT.opensAtLevel, level);
    SetLockButton(button, forceLock || !CheckOpen(level, day), text);
}

/** What the player types into a chat stays on one line. */
export function OnInputChg(input: TextInput | EditableText | null | undefined): void {
    if (input && /[\r\n]/.test(input.text)) input.text = input.text.replace(/[\r\n]+/g, ' ');
}
