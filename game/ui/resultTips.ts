import { ConfirmCmd, WEEK_SER_WAR_MAX_POS, WndConfirm, ui } from '#game';
import { TEXT } from '#texts';

// What the server's result codes say to the player. Codes without a text say nothing.

const MODULE: Record<number, number> = {
    30: TEXT.nameTaken,
    31: TEXT.nameForbidden,
    170: TEXT.targetInBattle,
    171: TEXT.targetBeaten,
    174: TEXT.fightCoolingDown,
};
const TRIAL: Record<number, number> = {
    1: TEXT.godTrialNotOpen,
    200: TEXT.godTrialTriesUsed,
    201: TEXT.godTrialFloorFirst,
    202: TEXT.godTrialTeamWrong,
    203: TEXT.godTrialOver,
};
const CROSS_SERVER: Record<number, number> = {
    20: TEXT.signUpNotOpen,
    21: TEXT.alreadySignedUp,
    22: TEXT.signUpLevelTooLow,
    75: TEXT.crossServerConnecting,
    111: TEXT.fightsOfDayUsed,
    112: TEXT.opponentInBattle,
    113: TEXT.opponentPlaceChanged,
    114: TEXT.notInContestTime,
    115: TEXT.signUpFull,
    120: TEXT.rankTooLowToJoin,
    121: TEXT.serverNotQualified,
    122: TEXT.setContestTeamFirst,
    123: TEXT.contestWeekOver,
};
/** Results of the weekly war alone. */
const WEEKLY_WAR: Record<number, number> = {
    111: TEXT.noPeakWarFightsLeft,
    113: TEXT.troopOpponentChanged,
    300: TEXT.peakWarHours,
    120003: TEXT.peakWarForBestOnly,
};

function tip(stringId: number | undefined): void {
    if (stringId) ui.refuse(stringId);
}

function notice(stringId: number): void {
    WndConfirm.Ins.OpenWindow(new ConfirmCmd(ui.text(stringId)));
}

/** Tells why a fight could not begin. @param isAwaited the player has asked for it: he is told in any case */
export function ShowMoudelError(code: number, isAwaited = false): void {
    if (code === 110) notice(TEXT.teamLockedInBattle);
    else tip(MODULE[code] ?? (isAwaited ? TEXT.stateChanged : 0));
}

/** Shows a result of the god trial. */
export function ShowSendaiMoudelError(code: number): void {
    tip(TRIAL[code]);
}

/** Shows a result of the battles between servers; unknown codes are named. */
export function ShowComModuleErr(code: number): void {
    if ([0, 23, 25].includes(code)) return;
    if (code === 120001) notice(TEXT.signUpClosed);
    else if (CROSS_SERVER[code]) tip(CROSS_SERVER[code]);
    else ui.refuse(TEXT.actionFailedWithCode, code);
}

/** Shows a result of a fight in the weekly war; the other codes are those of all battles between servers. */
export function ShowWeekCSComModuleErr(code: number): void {
    if (WEEKLY_WAR[code]) ui.refuse(WEEKLY_WAR[code], WEEK_SER_WAR_MAX_POS);
    else ShowComModuleErr(code);
}
