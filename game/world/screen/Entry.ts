import type { DisplayObject } from '#engine';
import { ACT_TYPE, anyDotLit, MainCommon, s_sys_open_limit, SendaiMgr, type Dot, ui } from '#game';
import { TEXT } from '#texts';

/** What a player must have reached to use an entry. */
export interface Opening {
    /** A refusal may say what it takes. */
    check(showTip: boolean): boolean;
    /** The same in a few words, for the lock. */
    hint(): string;
}

/** The events on which an entry is refreshed. Level, day, map, the end of the guide and, each 20 seconds, the clock refresh all of them. */
export interface News {
    events?: readonly number[];
    /** Attributes and item types. */
    attrs?: readonly number[];
    achievements?: readonly number[];
    /** Task types. */
    tasks?: readonly number[];
    activities?: readonly number[];
    /** Besides those of `dots`. */
    flags?: readonly number[];
}

/** The rules of one icon, building or mark of the main screen. */
export interface Entry<P = DisplayObject> {
    /** The window it leads to. While that isn't registered an icon is hidden and a building locked. */
    wnd?: number;
    /** It stays in sight, and keeps its colours when locked. */
    building?: boolean;
    /** It shows something about the player, so it is drawn while `wnd` isn't registered too; a tap then says that it isn't open. */
    tells?: boolean;
    shows?: () => boolean;
    /** Until then it wears a lock. */
    opens?: Opening;
    /** Without one a tap opens `wnd`. */
    tap?: () => unknown;
    /** Its part `flag` shows while one of these is lit, or `lit` holds. */
    dots?: readonly Dot[];
    lit?: () => boolean;
    /** Seconds for its part `left_time`, or the text itself. It is renewed each second while it shows. */
    left?: () => number | string;
    /** Whether its part `ani` calls for attention. */
    pulse?: boolean | (() => boolean);
    /** Draws what else it has, each time it is renewed and shows. */
    draw?: (part: P) => void;
    on?: News;
}

/** Entries by the name of their part in the skin. */
export type EntryRows<S> = { [K in keyof S]?: Entry<S[K]> };

/** Whether an entry is there and has its red dot. */
export function isEntryLit({ shows, dots = [], lit }: Entry<any>): boolean {
    return (shows?.() ?? true) && (anyDotLit(dots) || !!lit?.());
}

function levelHint(level: number, day: number): string {
    return MainCommon.CheckOpen(1, day) ? ui.text(TEXT.opensAtLevel, level) : ui.text(TEXT.opensOnDay, day);
}

export function opensAtLevel(level: number, day = 1): Opening {
    return { check: showTip => MainCommon.CheckOpen(level, day, showTip), hint: () => levelHint(level, day) };
}

export function opensWithSystem(system: number): Opening {
    return {
        check: showTip => s_sys_open_limit.Ins.checkOpen(system, showTip),
        hint: () => levelHint(s_sys_open_limit.Ins.getLev(system), s_sys_open_limit.Ins.getDay(system)),
    };
}

/** Opens at a level of the hero, once the newcomer's guide has ended. */
export function opensAfterGuide(level = 1): Opening {
    return {
        check: showTip => MainCommon.checkNewUserGuidePassed(showTip) && MainCommon.CheckTeamLev(level, showTip),
        hint: () => (MainCommon.CheckTeamLev(level) ? '' : levelHint(level, 1)),
    };
}

/** Opens beyond a floor of the god trial. */
export function opensAboveFloor(floor: number): Opening {
    return {
        check(showTip) {
            return SendaiMgr.Ins.GetCurFloor(ACT_TYPE.godTrial) > floor || (showTip && ui.refuse(TEXT.opensAtTrialFloor, floor));
        },
        hint: () => ui.text(TEXT.trialFloorShort, floor),
    };
}
