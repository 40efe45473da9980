import { ATTR, ownAttr, s_team, s_user_rank, TASK_TYPE, TaskMgr } from '#game';

export const roleRank = (): number => ownAttr(ATTR.roleRank) || 1;
/** The level at which the role's rank holds him back. */
export const levelCap = (): number => s_user_rank.Ins.Query(roleRank())?.lev_limit ?? 0;
export const isTopRank = (): boolean => roleRank() >= s_user_rank.Ins.GetMaxRank();

/** The level stands still until the player takes the next rank. */
export const isHeldByRank = (): boolean => ownAttr(ATTR.level) >= levelCap() && !isTopRank() && ownAttr(ATTR.level) < s_team.Ins.maxLev;

/** He has met all conditions of the next rank. */
export const canRankUp = (): boolean => isHeldByRank() && !!TaskMgr.Ins.GetTaskData(TASK_TYPE.roleRank)?.IsAllDone();
