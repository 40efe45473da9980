import { Ins } from '#core';
import {
    activeCategories,
    ActiveSysMgr,
    ActSignMgr,
    ATTR,
    canPlayRing,
    DAILY_CATEGORY,
    dailyChests,
    dailyTasksOf,
    EVT_ACHIEVE_PROGRESS,
    EVT_GUILD_INFO,
    EVT_GUILD_LEFT,
    EVT_LOOP_ACHIEVES,
    EVT_SERVER_TICK,
    EVT_WINDOWS_ADDED,
    FLAG,
    FlagBase,
    GOAL_CATEGORY,
    GUILD_OPEN_LEV,
    LIVENESS,
    LIVENESS_DOT,
    LOOP_KIND,
    LoopAchieveMgr,
    MainCommon,
    RECOMMEND_ACH_ARR_ID,
    RING,
    RING_SYSTEMS,
    s_achieve,
    s_active_equip,
    s_loop_achieve,
    s_sys_open_limit,
    SHEN_OPN_LEV,
    SIGN_IN_SLOTS,
    SOUL_OPN_LEV,
    VQGuildMgr,
    type FlagTriggers,
} from '#game';

/** The key of `AchActFlag` for the chests. */
export const CHEST_DOT = 0;
const RINGS = [RING.teamCopies, RING.monsters];

/** By category and achievement type: a daily task can be claimed, or a ring is still to be done. */
export class AchActFlag extends FlagBase {
    static get Ins(): AchActFlag {
        return Ins(AchActFlag);
    }

    override flagID = FLAG.achAct;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ATTR.level],
            events: [EVT_WINDOWS_ADDED],
            achievementCategories: [...RECOMMEND_ACH_ARR_ID, DAILY_CATEGORY.chests, ...RINGS],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        this.Set(
            dailyChests().some(chest => chest.CanGet()),
            CHEST_DOT,
        );
        for (const category of RECOMMEND_ACH_ARR_ID)
            for (const task of dailyTasksOf(category)) this.Set(task.CanGet(), category, task.AchieveType);
        for (const ring of RINGS) {
            if (!s_sys_open_limit.Ins.checkOpen(RING_SYSTEMS[ring]!)) continue;
            // If the window of the teams can't open, their ring has a dot only for its claim.
            const canPlay = canPlayRing(ring);
            for (const task of dailyTasksOf(ring)) this.Set(canPlay ? !task.IsDone() : task.CanGet(), ring, task.AchieveType);
        }
    }
}

/** By liveness track and `LIVENESS_DOT`. */
export class ActiveSysFlag extends FlagBase {
    static get Ins(): ActiveSysFlag {
        return Ins(ActiveSysFlag);
    }

    override flagID = FLAG.activeSys;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_ACHIEVE_PROGRESS, EVT_GUILD_INFO, EVT_GUILD_LEFT] };
    }

    override UpdateOp(): void {
        this.Reset();
        const openLevels = [
                [LIVENESS.daily, SOUL_OPN_LEV],
                [LIVENESS.god, SHEN_OPN_LEV],
                [LIVENESS.guild, GUILD_OPEN_LEV],
            ],
            levels = s_active_equip.Ins;
        for (const [track, openLevel] of openLevels) {
            if (!MainCommon.CheckOpen(openLevel)) continue;
            // A player who has left his guild can't get there.
            if (track === LIVENESS.guild && !VQGuildMgr.Ins.GetMyGuildId()) continue;
            const own = ActiveSysMgr.Ins.GetEquip(track),
                level = levels.GetCurItem(track);
            if (own && level) this.Set(own.activeValue >= level.expReq && !levels.CheckMaxLev(track, own.lev), track, LIVENESS_DOT.levelUp);
            if (track === LIVENESS.guild) this.Set(s_achieve.Ins.CanGet(GOAL_CATEGORY.guildRewards), LIVENESS_DOT.guildRewards, 1);
            else
                this.Set(
                    !activeCategories(track).every(it => s_achieve.Ins.isFinishLast(it, levels.SpAchId)),
                    track,
                    LIVENESS_DOT.tasksLeft,
                );
        }
    }
}

/** By kind, group and order of a running activity: one of its goals can be claimed. */
export class LoopAchieveFlag extends FlagBase {
    static get Ins(): LoopAchieveFlag {
        return Ins(LoopAchieveFlag);
    }

    override flagID = FLAG.loopAchieve;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_LOOP_ACHIEVES, EVT_SERVER_TICK], achievementCategories: [DAILY_CATEGORY.loops] };
    }

    override UpdateOp(): void {
        this.Reset();
        for (const kind of [LOOP_KIND.goals, LOOP_KIND.packages]) {
            const running = LoopAchieveMgr.Ins.getValidInfo(kind),
                type = running && s_loop_achieve.Ins.queryItem(kind, running.group, running.order)?.achieveType;
            if (type) this.Set(!!s_achieve.Ins.FirstCanGetEx(DAILY_CATEGORY.loops, type), kind, running.group, running.order);
        }
    }
}

/** One of today's sign-ins can be taken, or the reward for all days together. */
export class ActSignFlag extends FlagBase {
    static get Ins(): ActSignFlag {
        return Ins(ActSignFlag);
    }

    override flagID = FLAG.actSign;

    protected override triggers(): FlagTriggers {
        return { achievementCategories: [DAILY_CATEGORY.signInDays] };
    }

    override UpdateOp(): void {
        this.Set(SIGN_IN_SLOTS.some(slot => ActSignMgr.Ins.CanGet(slot)) || s_achieve.Ins.CanGet(DAILY_CATEGORY.signInDays));
    }
}
