import { Ins } from '#core';
import {
    FB_HP_RE_SAT_BEG1_T,
    FB_HP_RE_SAT_BEG2_T,
    FB_HP_RE_SAT_END1_T,
    FB_HP_RE_SAT_END2_T,
    FB_HP_RE_SUN_BEG1_T,
    FB_HP_RE_SUN_BEG2_T,
    FB_HP_RE_SUN_END1_T,
    FB_HP_RE_SUN_END2_T,
    FB_HP_RE_WEEKDAY_BEG_T,
    FB_HP_RE_WEEKDAY_END_T,
    SerTimeMgr,
} from '#game';

/** From one time of day to the other, as HHMMSS, both included. */
type Hours = [from: number, to: number];

const morning: Hours = [0, FB_HP_RE_WEEKDAY_END_T],
    weekday: Hours[] = [morning, [FB_HP_RE_WEEKDAY_BEG_T, 235959]];
/** When the guild's beasts can be healed and raised, by the weekday from Sunday. */
const HOURS: Hours[][] = [
    [
        [FB_HP_RE_SUN_BEG1_T, FB_HP_RE_SUN_END1_T],
        [FB_HP_RE_SUN_BEG2_T, FB_HP_RE_SUN_END2_T],
    ],
    weekday,
    weekday,
    weekday,
    weekday,
    [morning],
    [
        [FB_HP_RE_SAT_BEG1_T, FB_HP_RE_SAT_END1_T],
        [FB_HP_RE_SAT_BEG2_T, FB_HP_RE_SAT_END2_T],
    ],
];

/** Whether the guild's beasts can be healed and raised then. @param weekday 0 for Sunday @param time as HHMMSS */
export const isRecoveryTime = (weekday: number, time: number): boolean => HOURS[weekday].some(([from, to]) => time >= from && time <= to);

/** The health of the guild's beasts. */
export class FBHPInfoMgr {
    static get Ins(): FBHPInfoMgr {
        return Ins(FBHPInfoMgr);
    }

    /** The beasts can be healed and raised now. */
    CanRecovery(): boolean {
        const date = SerTimeMgr.Ins.ServerDate;
        return isRecoveryTime(date.getDay(), date.HHMMSS);
    }
}
