import { MainCommon, s_sys_open_limit } from '#game';

/** The newcomer's guide is over. */
export const guidePassed = (): boolean => MainCommon.checkNewUserGuidePassed(false);

/** The player's level and the server's day are those that a system asks for. */
export const hasLevelAndDayOf = (system: number): boolean =>
    MainCommon.CheckOpen(s_sys_open_limit.Ins.getLev(system), s_sys_open_limit.Ins.getDay(system));
