import { Ins } from '#core';
import {
    AchieveMgr,
    ACTIVITY,
    ATTR,
    Config,
    DAILY_CATEGORY,
    EVT_ACHIEVE_PROGRESS,
    EVT_ITEMS,
    EVT_LIMITED_PACKAGES,
    EVT_SERVER_TICK,
    EVT_SURPRISE_GIFT8_BOUGHT,
    EVT_SURPRISE_GIFT8_OPEN,
    FIRST_CHARGE_ACTIVITIES,
    FLAG,
    FlagBase,
    FOUR_TIMES_ACTIVITIES,
    FourTimesRechargeMgr,
    GetWeekCardLeftT,
    GOAL,
    MainCommon,
    MINUTE_MS,
    ownAttr,
    RechargeFirstMgr,
    s_achieve,
    s_item_type,
    s_sys_open_limit,
    SYSTEM,
    VQComAttrMgr,
    WND,
    type FlagTriggers,
} from '#game';
import { ActivityMgr, AwardsFlag, LIFELONG_GIFTS, lifelongLevel, SurpriseGiftMgr, RECHARGE_TOTALS, UnseenFlag } from '#late';

/** By the window: gifts of the first recharge, and of the sums recharged in all. */
export class RechargeFirstFlag extends AwardsFlag {
    static get Ins(): RechargeFirstFlag {
        return Ins(RechargeFirstFlag);
    }
    override flagID = FLAG.rechargeFirst;
    protected readonly awards = { [WND.firstRecharge]: { activities: FIRST_CHARGE_ACTIVITIES } };

    protected override triggers(): FlagTriggers {
        return { ...super.triggers(), achievements: [GOAL.recharged] };
    }

    override UpdateOp(): void {
        super.UpdateOp();
        this.Set(
            RECHARGE_TOTALS.some(sum => s_achieve.Ins.QueryForTask(GOAL.recharged, sum)?.CanGet()),
            WND.rechargeTiers,
        );
    }
}

/** Recharging on three and on seven days running, by the activity. */
export class ActContinuousPayThreeFlag extends AwardsFlag {
    static get Ins(): ActContinuousPayThreeFlag {
        return Ins(ActContinuousPayThreeFlag);
    }
    override flagID = FLAG.actContinuousPayThree;
    protected readonly awards = {
        [ACTIVITY.threeDayRecharge]: { activities: [ACTIVITY.threeDayRecharge], goals: [GOAL.threeDaysGift] },
        [ACTIVITY.sevenDayRecharge]: { activities: [ACTIVITY.sevenDayRecharge], goals: [GOAL.sevenDaysGift] },
    };
}

export class SevenFlag extends AwardsFlag {
    static get Ins(): SevenFlag {
        return Ins(SevenFlag);
    }
    override flagID = FLAG.seven;
    protected readonly awards = { 1: { activities: [ACTIVITY.sevenDayRecharge], goals: [GOAL.sevenDaysGift] } };
}

export class ActThreeFlag extends AwardsFlag {
    static get Ins(): ActThreeFlag {
        return Ins(ActThreeFlag);
    }
    override flagID = FLAG.actThree;
    protected readonly awards = { 1: { goals: [GOAL.threePackagesGift] } };
}

/** The three packages with a bonus. */
export class ActAddFlag extends AwardsFlag {
    static get Ins(): ActAddFlag {
        return Ins(ActAddFlag);
    }
    override flagID = FLAG.actAdd;
    protected readonly awards = {
        1: { activities: [ACTIVITY.adventureBonus, ACTIVITY.trainingBonus, ACTIVITY.godBonus], goals: [GOAL.bonusPackagesGift] },
    };
}

export class DailyRechargeFlag extends AwardsFlag {
    static get Ins(): DailyRechargeFlag {
        return Ins(DailyRechargeFlag);
    }
    override flagID = FLAG.dailyRecharge;
    protected readonly awards = { [ACTIVITY.dailyRechargeSteps]: { activities: [ACTIVITY.dailyRechargeSteps] } };
}

const DAYS = { category: DAILY_CATEGORY.loops, type: GOAL.rechargeDays };

/** Goals for the number of days on which the player has recharged. */
export class ComDailyRecFlag extends FlagBase {
    static get Ins(): ComDailyRecFlag {
        return Ins(ComDailyRecFlag);
    }
    override flagID = FLAG.comDailyRec;

    protected override triggers(): FlagTriggers {
        return { achievements: [DAYS.type], events: [EVT_ACHIEVE_PROGRESS] };
    }
    override UpdateOp(): void {
        this.Reset();
        this.Set(!Config.NOT_SHOW_PAY && s_achieve.Ins.QuerySubList(DAYS.category, DAYS.type).some(goal => goal.CanGet()));
    }
}

/** The privilege of artifacts, and its gift of the day. */
export class ArtifactPrivilegeFlag extends AwardsFlag {
    static get Ins(): ArtifactPrivilegeFlag {
        return Ins(ArtifactPrivilegeFlag);
    }
    override flagID = FLAG.artifactPrivilege;
    protected readonly awards = {
        [GOAL.artifactPrivilege]: { goals: [GOAL.artifactPrivilege] },
        [GOAL.artifactDailyGift]: { goals: [GOAL.artifactDailyGift] },
    };

    protected override triggers(): FlagTriggers {
        return { ...super.triggers(), attrs: [ATTR.level, ATTR.isFirstRechargeFlag] };
    }
    protected override isOpen(): boolean {
        return s_sys_open_limit.Ins.checkOpen(SYSTEM.artifactPrivilege) && RechargeFirstMgr.Ins.isRechargeFirstGot();
    }
}

// Gifts of the day for the VIP levels that bring a card for life

abstract class LifelongFlag extends AwardsFlag {
    protected override triggers(): FlagTriggers {
        return { ...super.triggers(), attrs: [ATTR.vipLevel] };
    }
    protected override isOpen(level: number): boolean {
        return level === lifelongLevel() && MainCommon.CheckVipLev(level);
    }
}

const [LOWER, HIGHER] = [0, 1];
const lifelongAwards = (which: number) => {
    const [level, gift] = Object.entries(LIFELONG_GIFTS)[which];
    return { [level]: { goals: [gift] } };
};

export class VipLifelongFlag extends LifelongFlag {
    static get Ins(): VipLifelongFlag {
        return Ins(VipLifelongFlag);
    }
    override flagID = FLAG.vipLifelong;
    protected readonly awards = lifelongAwards(LOWER);
}

export class SVipLifelongFlag extends LifelongFlag {
    static get Ins(): SVipLifelongFlag {
        return Ins(SVipLifelongFlag);
    }
    override flagID = FLAG.sVipLifelong;
    protected readonly awards = lifelongAwards(HIGHER);
}

/** The week card runs, and today's gift is not taken. */
export class WeekCardFlag extends FlagBase {
    static get Ins(): WeekCardFlag {
        return Ins(WeekCardFlag);
    }
    override flagID = FLAG.weekCard;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.weekCardEnd, ATTR.weekCardTaken], events: [EVT_SERVER_TICK] };
    }
    override UpdateOp(): void {
        this.Set(!Config.NOT_SHOW_PAY && GetWeekCardLeftT() > 0 && ownAttr(ATTR.weekCardTaken) !== 1);
    }
}

// Offers

export class RechargeFourTimesFlag extends UnseenFlag {
    static get Ins(): RechargeFourTimesFlag {
        return Ins(RechargeFourTimesFlag);
    }
    override flagID = FLAG.rechargeFourTimes;

    protected override triggers(): FlagTriggers {
        return { activities: FOUR_TIMES_ACTIVITIES };
    }
    protected get isOffered(): boolean {
        return FourTimesRechargeMgr.Ins.isShowFlag();
    }
}

export class LimitActFlag extends UnseenFlag {
    static get Ins(): LimitActFlag {
        return Ins(LimitActFlag);
    }
    override flagID = FLAG.limitAct;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_LIMITED_PACKAGES], achievements: [GOAL.limitedPackagesGift], every: MINUTE_MS };
    }
    protected get isOffered(): boolean {
        return ActivityMgr.Ins.GetlimitTypeArr().length > 0;
    }
    override UpdateOp(): void {
        super.UpdateOp();
        if (AchieveMgr.Ins.CanGetByAchType(GOAL.limitedPackagesGift)) this.Set(true);
    }
}

/** The package for beginners that the player holds can be opened. */
export class BeginnerPkgFlag extends FlagBase {
    static get Ins(): BeginnerPkgFlag {
        return Ins(BeginnerPkgFlag);
    }
    override flagID = FLAG.beginnerPkg;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_ITEMS] };
    }
    override UpdateOp(): void {
        const held = s_item_type.Ins.Query(VQComAttrMgr.Ins.queryBeginnerPkg());
        this.Set(!!held && held.use_lev <= ownAttr(ATTR.level));
    }
}

/** By pet type: a surprising offer for it is unseen. */
export class SurpriseGiftFlag8 extends FlagBase {
    static get Ins(): SurpriseGiftFlag8 {
        return Ins(SurpriseGiftFlag8);
    }
    override flagID = FLAG.surpriseGift8;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_SURPRISE_GIFT8_OPEN, EVT_SURPRISE_GIFT8_BOUGHT] };
    }
    override UpdateOp(): void {
        this.Reset();
        for (const type of SurpriseGiftMgr.Ins.cardsOf(8)) if (SurpriseGiftMgr.Ins.isLit(8, type)) this.Set(true, type);
    }
}
