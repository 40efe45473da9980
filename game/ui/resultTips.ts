import { ConfirmCmd, UIFlyWndMgr, VQComStr, WEEK_SER_WAR_MAX_POS, WndConfirm } from '#game';

// What the server's result codes say to the player. Codes without a text say nothing.

const MODULE: Record<number, number> = { 30: 30000011, 31: 30000014, 170: 34200026, 171: 34200027, 174: 10100195 };
const TRIAL: Record<number, number> = { 1: 38300215, 200: 38300216, 201: 38300217, 202: 38300218, 203: 38300219 };
const CROSS_SERVER: Record<number, number> = {
    20: 10200035,
    21: 10200036,
    22: 10200037,
    75: 10200040,
    111: 10100246,
    112: 10100247,
    113: 10100248,
    114: 10100249,
    115: 10200042,
    120: 10200044,
    121: 10200045,
    122: 10200046,
    123: 10200047,
};
/** Of the weekly war alone. */
const WEEKLY_WAR: Record<number, number> = { 111: 40007905, 113: 10300103, 300: 40007908, 120003: 40007903 };
const STR_TEAM_LOCKED = 10100170,
    STR_APPLY_CLOSED = 10200043,
    STR_OTHER = 10200038;

function tip(stringId: number | undefined): void {
    if (stringId) UIFlyWndMgr.Ins.openErrorTipWindow2(stringId);
}

function notice(stringId: number): void {
    WndConfirm.Ins.OpenWindow(new ConfirmCmd(VQComStr.Ins.Get(stringId)));
}

/** Of fights that could not begin. */
export function ShowMoudelError(code: number): void {
    if (code === 110) notice(STR_TEAM_LOCKED);
    else tip(MODULE[code]);
}

/** Of the god trial. */
export function ShowSendaiMoudelError(code: number): void {
    tip(TRIAL[code]);
}

/** Of the battles between servers; unknown codes are named. */
export function ShowComModuleErr(code: number): void {
    if ([0, 23, 25].includes(code)) return;
    if (code === 120001) notice(STR_APPLY_CLOSED);
    else if (CROSS_SERVER[code]) tip(CROSS_SERVER[code]);
    else UIFlyWndMgr.Ins.openErrorTipWindow2(STR_OTHER, code);
}

/** Of a fight in the weekly war; the other codes are those of all battles between servers. */
export function ShowWeekCSComModuleErr(code: number): void {
    if (WEEKLY_WAR[code]) UIFlyWndMgr.Ins.openErrorTipWindow2(WEEKLY_WAR[code], WEEK_SER_WAR_MAX_POS);
    else ShowComModuleErr(code);
}
