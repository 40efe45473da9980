import { Ins } from '#core';
import {
    AchieveMgr,
    ATTR,
    BsnsSerInfoMgr,
    bus_list_ser,
    Config,
    EVT_ACTIVITY_INFO,
    EVT_FREE_VIP,
    FLAG,
    FlagBase,
    FreeVipMgr,
    GetMonthCardLeftT,
    GOAL,
    ownAttr,
    RECHARGE_PAGE_GROUPS,
    type FlagTriggers,
    EVT_ACTIVITY_LIST,
    EVT_TOWER_PROGRESS,
} from '#game';
import { canShow4AddRmb, RECHARGE_TAB } from '#late';

/** The gifts of the day on the recharge window's pages. */
const PAGE_GIFTS = { [RECHARGE_TAB.daily]: GOAL.dailyRechargePageGift, [RECHARGE_TAB.monthly]: GOAL.monthlyRechargePageGift } as Record<
    number,
    number | undefined
>;

/** What waits on each page of the recharge window; its keys are `RECHARGE_TAB`. */
export class CycleChargeFlag extends FlagBase {
    static get Ins(): CycleChargeFlag {
        return Ins(CycleChargeFlag);
    }

    override flagID = FLAG.cycleCharge;

    protected override triggers(): FlagTriggers {
        return {
            events: [EVT_ACTIVITY_INFO, EVT_ACTIVITY_LIST, EVT_TOWER_PROGRESS],
            attrs: [ATTR.isFirstRechargeFlag, ATTR.level],
            achievements: Object.values(PAGE_GIFTS) as number[],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        for (const [name, group] of Object.entries(RECHARGE_PAGE_GROUPS)) {
            const tab = RECHARGE_TAB[name as keyof typeof RECHARGE_PAGE_GROUPS],
                gift = PAGE_GIFTS[tab];
            if (!canShow4AddRmb(tab)) continue;
            const waits = bus_list_ser.Ins.QueryAll(group).some(row => BsnsSerInfoMgr.Ins.IsCanGet(row.id));
            this.Set(waits || (!!gift && AchieveMgr.Ins.CanGetByAchType(gift)), tab);
        }
    }
}

/** A gift of the free VIP levels waits, of a level or of the day. */
export class FreeVipFlag extends FlagBase {
    static get Ins(): FreeVipFlag {
        return Ins(FreeVipFlag);
    }

    override flagID = FLAG.freeVip;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_FREE_VIP] };
    }

    override UpdateOp(): void {
        const free = FreeVipMgr.Ins,
            level = free.GetLevel();
        this.Set(level > 0 && (level > (free.GetGiftInfo()?.u8GetLevel ?? 0) || !free.GetIsGotFlag(level)));
    }
}

/** Gifts of the day: those of cards that the player holds, and the free ones beside them. */
abstract class DailyGiftsFlag extends FlagBase {
    protected abstract readonly gifts: readonly number[];

    protected override triggers(): FlagTriggers {
        return { achievements: this.gifts };
    }

    override UpdateOp(): void {
        this.Reset();
        if (Config.NOT_SHOW_PAY) return;
        for (const gift of this.gifts) this.Set(AchieveMgr.Ins.CanGetByAchType(gift), gift);
    }
}

/** The cards that are earned by recharging. */
export class PrivilegeFlag extends DailyGiftsFlag {
    static get Ins(): PrivilegeFlag {
        return Ins(PrivilegeFlag);
    }

    override flagID = FLAG.privilege;
    protected readonly gifts = [GOAL.weekPrivilegeGift, GOAL.monthPrivilegeGift, GOAL.earnedCardsGift];
}

export class NewWeekCardFlag extends DailyGiftsFlag {
    static get Ins(): NewWeekCardFlag {
        return Ins(NewWeekCardFlag);
    }

    override flagID = FLAG.newWeekCard;
    protected readonly gifts = [GOAL.explorerGift, GOAL.collectorGift, GOAL.conquerorGift, GOAL.weekPrivilegesGift];
}

export class PetWeekCardFlag extends DailyGiftsFlag {
    static get Ins(): PetWeekCardFlag {
        return Ins(PetWeekCardFlag);
    }

    override flagID = FLAG.petWeekCard;
    protected readonly gifts = [GOAL.navigatorGift, GOAL.guardianGift, GOAL.petWeekPrivilegesGift];
}

/** The month card runs, and today's gift is not taken. */
export class MonthCardFlag extends FlagBase {
    static get Ins(): MonthCardFlag {
        return Ins(MonthCardFlag);
    }

    override flagID = FLAG.monthCard;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.monthCardEnd, ATTR.monthCardTaken] };
    }

    override UpdateOp(): void {
        this.Set(!Config.NOT_SHOW_PAY && GetMonthCardLeftT() > 0 && ownAttr(ATTR.monthCardTaken) !== 1);
    }
}
