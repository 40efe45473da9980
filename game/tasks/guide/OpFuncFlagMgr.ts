import { Ins } from '#core';
import {
    ARENA_OPEN_LEV,
    ATTR,
    BattleMgr,
    ENABLE_NEW_USER_GUIDE_CHAPTERS,
    FLAG,
    FlagBase,
    hasLevelAndDayOf,
    JUMP,
    MainCommon,
    MapMonsMgr,
    ownAttr,
    s_achieve_item,
    s_sys_open_limit,
    SYSTEM,
    WndBattleChatEx,
    type FlagTriggers,
} from '#game';

/** Functions that a prompt may lead to, beside those of `SYSTEM_FUNCTIONS`. */
export const PROMPT_FUNCTION = { stageBoss: 4, arena: 10, expMonster: 15, wing: 26 } as const;
/** The system behind a function; these open by level and day. */
const SYSTEM_FUNCTIONS = {
    [JUMP.mount]: SYSTEM.mount,
    [JUMP.talisman]: SYSTEM.talisman,
    [JUMP.godWeapon]: SYSTEM.godWeapon,
    [JUMP.beast]: SYSTEM.beast,
    [JUMP.lineage]: SYSTEM.lineage,
};
/** The goal of this type is a level, below which there is no prompt. */
const LEVEL_GOAL = 120053;

/** Draws no dot: it tells a new player's prompts whether the function that they lead to is ready. */
export class OpFuncFlagMgr extends FlagBase {
    static get Ins(): OpFuncFlagMgr {
        return Ins(OpFuncFlagMgr);
    }

    override flagID = FLAG.opFunc;

    private readonly cacheFlag = new Map<number, boolean>();

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level, ATTR.winsTowardBoss] };
    }

    override UpdateOp(): void {
        const ready = this.cacheFlag;
        ready.set(PROMPT_FUNCTION.stageBoss, BattleMgr.Ins.bossFightFlag && !WndBattleChatEx.Ins.autoBoss);
        ready.set(PROMPT_FUNCTION.expMonster, !!MapMonsMgr.Ins.GetFstMons());
        ready.set(PROMPT_FUNCTION.arena, MainCommon.CheckOpen(ARENA_OPEN_LEV));
        ready.set(PROMPT_FUNCTION.wing, MainCommon.CheckOpen(s_sys_open_limit.Ins.getLev(SYSTEM.wing)));
        for (const [id, system] of Object.entries(SYSTEM_FUNCTIONS)) ready.set(Number(id), hasLevelAndDayOf(system));
    }

    /** Prompts show only on the guide's maps. */
    CanAchShow(): boolean {
        return ENABLE_NEW_USER_GUIDE_CHAPTERS.includes(ownAttr(ATTR.mainMap));
    }

    /** An unknown function counts as ready. */
    CheckOK(functionId: number, goal?: s_achieve_item): boolean {
        if (!this.CanAchShow() || (goal?.AchieveType === LEVEL_GOAL && !MainCommon.CheckTeamLev(goal.GoalVal))) return false;
        return this.cacheFlag.get(functionId) ?? true;
    }
}
