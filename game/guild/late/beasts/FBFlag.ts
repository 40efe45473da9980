import { Ins } from '#core';
import {
    AchieveMgr,
    EVT_ACHIEVE_GOT,
    EVT_ACHIEVE_PROGRESS,
    EVT_GUILD_BEAST_LEVELS,
    EVT_GUILD_BEASTS,
    EVT_GUILD_GOD_POWER,
    EVT_GUILD_INFO,
    EVT_GUILD_LEFT,
    EVT_SERVER_TICK,
    FB_MAX_PRAY_COUNT,
    FB_PRAY_OPEN_LEV,
    FLAG,
    FlagBase,
    GOAL,
    ITEM,
    VQComAttrMgr,
    VQGuildMgr,
    type FlagTriggers,
} from '#game';
import { FamilyBeastMgr, FBHPInfoMgr } from '#late';

export const FB_DOT = { prayer: 1, level: 2, box: 3 } as const;

/** The player can pray, raise a beast, or take the box for his prayers. */
export class FBFlag extends FlagBase {
    static get Ins(): FBFlag {
        return Ins(FBFlag);
    }

    override flagID = FLAG.fb;
    /** Achievement types of the prayers and of their box. */
    readonly achType = GOAL.prayers;
    readonly mFinishAchType = GOAL.prayerBox;
    readonly mFinishAchGoalVal = 1;

    protected override triggers(): FlagTriggers {
        return {
            events: [
                ...[EVT_GUILD_BEASTS, EVT_GUILD_BEAST_LEVELS, EVT_GUILD_GOD_POWER, EVT_GUILD_INFO, EVT_GUILD_LEFT],
                ...[EVT_ACHIEVE_GOT, EVT_ACHIEVE_PROGRESS, EVT_SERVER_TICK],
            ],
            attrs: [ITEM.prayerItem],
        };
    }

    get CanGetBox(): boolean {
        return AchieveMgr.Ins.CanGet(this.mFinishAchType, this.mFinishAchGoalVal);
    }

    get HasGotBox(): boolean {
        return AchieveMgr.Ins.IsDone(this.mFinishAchType, this.mFinishAchGoalVal);
    }

    override UpdateOp(): void {
        this.Reset();
        const guild = VQGuildMgr.Ins.GetMyGuildInfo(),
            beasts = FamilyBeastMgr.Ins;
        if (!guild) return;
        const prays = guild.lev >= FB_PRAY_OPEN_LEV && AchieveMgr.Ins.GetCurVal(this.achType) < FB_MAX_PRAY_COUNT;
        this.Set(prays && VQComAttrMgr.Ins.HasItem(ITEM.prayerItem), FB_DOT.prayer);
        this.Set(FBHPInfoMgr.Ins.CanRecovery() && [...beasts.GetFBInfoDic().keys()].some(type => beasts.CanLevUp(type)), FB_DOT.level);
        this.Set(this.CanGetBox, FB_DOT.box);
    }
}
