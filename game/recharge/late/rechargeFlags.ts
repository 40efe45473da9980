import { Ins } from '#core';
import {
    AchieveMgr,
    ATTR,
    BsnsSerInfoMgr,
    bus_list_ser,
    EVT_ACTIVITY_INFO,
    EVT_FREE_VIP,
    FLAG,
    FlagBase,
    FreeVipMgr,
    RECHARGE_PAGE_GROUPS,
    type FlagTriggers,
} from '#game';
import { canShow4AddRmb, RECHARGE_TAB } from '#late';

/** The gifts of the day on the recharge window's pages. */
const PAGE_GIFTS = { [RECHARGE_TAB.daily]: 115016, [RECHARGE_TAB.monthly]: 115021 } as Record<number, number | undefined>;

/** What waits on each page of the recharge window; its keys are `RECHARGE_TAB`. */
export class CycleChargeFlag extends FlagBase {
    static get Ins(): CycleChargeFlag {
        return Ins(CycleChargeFlag);
    }

    override flagID = FLAG.cycleCharge;

    protected override triggers(): FlagTriggers {
        return {
            events: [EVT_ACTIVITY_INFO],
            attrs: [ATTR.isFirstRechargeFlag],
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
