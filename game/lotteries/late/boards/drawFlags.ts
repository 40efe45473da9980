import { Ins } from '#core';
import {
    ATTR,
    ENABLE_HAISHENBAOKU,
    EVT_ACTIVITY_INFO,
    EVT_DRAW_ACTIVITY,
    EVT_SERVER_DAY,
    EVT_SHOP_BOUGHT,
    EVT_SHOP_GOODS,
    EVT_SHOPS,
    EVT_WHEEL_FREE_DRAWS,
    FLAG,
    FlagBase,
    GOAL,
    GOAL_CATEGORY,
    ITEM,
    LOTTERY_BOX_FREE_COUNT,
    MainCommon,
    offersShow,
    s_achieve,
    s_sys_open_limit,
    SYSTEM,
    VQComAttrMgr,
    VQLotteryInfoMgr,
    VQShopMgr,
    type FlagTriggers,
    SHOP,
} from '#game';
import { UnseenFlag } from '#late';

/** A draw event is open and its ticket held, until its board has been seen. */
abstract class DrawFlag extends UnseenFlag {
    protected abstract readonly ticket: number;
    protected override get isOfUse(): boolean {
        return VQComAttrMgr.Ins.QueryAmount(this.ticket) > 0;
    }

    protected override triggers(): FlagTriggers {
        return { attrs: [this.ticket], events: [EVT_DRAW_ACTIVITY] };
    }
}

export class EggFlag extends DrawFlag {
    static get Ins(): EggFlag {
        return Ins(EggFlag);
    }
    override flagID = FLAG.egg;
    protected readonly ticket = ITEM.eggHammer;
    protected get isOffered(): boolean {
        return VQLotteryInfoMgr.Ins.OpenEgg;
    }
}

export class RouletteFlag extends DrawFlag {
    static get Ins(): RouletteFlag {
        return Ins(RouletteFlag);
    }
    override flagID = FLAG.roulette;
    protected readonly ticket = ITEM.luckyWheelTicket;
    protected get isOffered(): boolean {
        return VQLotteryInfoMgr.Ins.OpenRing;
    }
}

/** Key 1: a goal of the boxes can be claimed. Key 2: the points of the boxes buy something. Key 3: a box can be opened for free. */
export class LotteryBoxFlag extends FlagBase {
    static get Ins(): LotteryBoxFlag {
        return Ins(LotteryBoxFlag);
    }
    override flagID = FLAG.lotteryBox;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ITEM.lotteryBoxPoints, ATTR.level],
            events: [EVT_SHOPS, EVT_SHOP_GOODS, EVT_SHOP_BOUGHT],
            achievements: [GOAL.lotteryBoxes],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        const canBuy = VQShopMgr.Ins.GetShopArr(SHOP.treasureBox).some(
            good =>
                !good.isSoldOut && good.getValidBuyCost().every(({ costItem, costNum }) => MainCommon.CheckItemNumEx(costItem, costNum)),
        );
        this.Set(
            s_achieve.Ins.QuerySubList(GOAL_CATEGORY.lotteryBoxes).some(goal => goal.CanGet()),
            1,
        );
        this.Set(canBuy, 2);
        this.Set(offersShow() && VQLotteryInfoMgr.Ins.GetLotteryInfo().u8Times < LOTTERY_BOX_FREE_COUNT, 3);
    }
}

/** The treasure wheel: by how many draws are free or paid by tickets. */
export class LotTreasureActFlag extends FlagBase {
    static get Ins(): LotTreasureActFlag {
        return Ins(LotTreasureActFlag);
    }
    override flagID = FLAG.lotTreasureAct;

    protected override triggers(): FlagTriggers {
        return { attrs: [ITEM.treasureWheelTicket], events: [EVT_WHEEL_FREE_DRAWS, EVT_SERVER_DAY, EVT_ACTIVITY_INFO] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!ENABLE_HAISHENBAOKU || !s_sys_open_limit.Ins.checkOpen(SYSTEM.petPark)) return;
        const tickets = VQComAttrMgr.Ins.QueryAmount(ITEM.treasureWheelTicket);
        this.Set(VQLotteryInfoMgr.Ins.FreeTime > 0 || tickets >= 1, 1);
        for (const draws of [10, 50]) this.Set(tickets >= draws, draws);
    }
}
