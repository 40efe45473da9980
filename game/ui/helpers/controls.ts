import { Component, Pressable, RadioButton, TextInput, ToggleButton, type Button, type EditableText } from '#engine';
import { errorTip, refuse } from './events';
import { SetImgByFlag2 } from './images';
import type { Part } from './places';

type Input = TextInput | EditableText;

export function SetBtnText(button: Part<Button>, text: string | number): void {
    if (button) button.label = String(text);
}

/**
 * A disabled control takes no touches and shows its disabled look.
 * @param grey draws it grey as well, for skins without such a look
 */
export function SetEnable(part: Part, enabled: boolean, grey = false): void {
    if (!part) return;
    if (part instanceof Component) part.enabled = enabled;
    else part.touchEnabled = enabled;
    if (grey) SetImgByFlag2(part, enabled);
}

/**
 * Shows a button as one that can be used, or not. One that can't still takes the tap, to tell why: `why` is the reason, its
 * text id or a function that tells it. Without `why` the button's own listener must.
 */
export function toggleAbleShow(button: Part, able: boolean, why?: string | number | (() => unknown)): void {
    if (!(button instanceof Pressable)) return SetEnable(button, able);
    const tell = () => {
        if (typeof why === 'function') why();
        else if (typeof why === 'number') refuse(why);
        else errorTip(why!);
    };
    button.refusal = !able && (why === undefined || tell);
}

export function SetSelected(control: Part<ToggleButton>, selected: boolean): void {
    if (control) control.selected = selected;
}

export function IsSelected(control: Part<ToggleButton>): boolean {
    return control?.selected ?? false;
}

// Radio buttons: each operation takes any button of the group

export function SetSelection(button: Part<RadioButton>, chosen: Part<RadioButton>): void {
    if (button?.group) button.group.selection = chosen ?? null;
}

/** No button takes the selection back. */
export const SetRBGSelection = SetSelection;

export function SetSelectionVal(button: Part<RadioButton>, value: string | number): void {
    if (button?.group) button.group.selectedValue = value;
}

/** The value of the selected button as a number; 0 while none is selected. */
export function GetSelectionVal(button: Part<RadioButton>): number {
    return Number(button?.group?.selectedValue ?? 0);
}

/** The buttons of a name are a group in each window. */
export function SetRbtGroup(button: Part<RadioButton>, groupName: string): void {
    if (button) button.groupName = groupName;
}

/** The value that a radio button stands for, or what is typed into a field. */
export function SetVal(part: Part<RadioButton | Input>, value: string | number): void {
    if (part instanceof RadioButton) part.value = value;
    else if (part) part.text = String(value);
}

export function GetVal<N extends string | number = ''>(part: Part<RadioButton | Input>, none: N = '' as N): any {
    return (part instanceof RadioButton ? part.value : part?.text) ?? none;
}

/** Whether the player is typing in the field. */
export function IsFocused(input: Part<Input>): boolean {
    return (input instanceof TextInput ? input.isFocused : input?.focused) ?? false;
}
