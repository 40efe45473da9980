import type { SIZE_RULE, UIBase } from '#core';

/** Multiplier of the relation in the keys of `WND_RL`. */
export const MAX_WND_ID = 10000;

/** How a window is shown. */
export interface WND_INFO_DATA {
    /** Class of its controller. */
    cls: { readonly Ins: UIBase<any> };
    skin: string;
    /** Place in the drawing order, the smaller the further in front; without one the id counts. */
    zVal?: number;
    /** The window wants the black mask below it; of several the one with the smallest value gets it. */
    need_black?: number;
    /** Wants it only while it lies over a pop-up. */
    masksPopUps?: boolean;
    /** A tap on the mask doesn't close the window. */
    not_close?: boolean;
    /** The window pops in and fades out, as the game's masked windows do unless this is false. */
    ani?: boolean;
    /** The window takes its skin off the screen itself when it closes. */
    selfRmv?: boolean;
    adapter?: SIZE_RULE;
    /** It fills the whole stage: windows behind it are not drawn. */
    covers?: boolean;
    /** Hides the window of this kind that was open before, until it closes. */
    AddToRetOp?: boolean;
    /** No tap leads here: it waits for a feature that opens it. */
    noEntrance?: boolean;
}

/** What `static wnd` of a window class says. */
export interface WND_REG extends Omit<WND_INFO_DATA, 'cls' | 'need_black'> {
    id: number;
    /** The window wants the black mask right below it. */
    need_black?: boolean;
    /** Stays when all windows are closed. */
    stays?: boolean;
}

/** Every window that can be opened, by its id; `BlackID` is the black mask's. */
export const WND_INFO: (WND_INFO_DATA | null | undefined)[] & { BlackID?: number } = [];

/** Windows that stay when all others are closed. */
export const WND_CLOSEALL_ESC: boolean[] = [];

/** The window inside which another one opens, by relation × `MAX_WND_ID` + id of the inner one. */
export const WND_RL: Record<number, number> = {};
