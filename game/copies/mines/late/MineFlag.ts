import { Ins } from '#core';
import {
    AchieveMgr,
    ATTR,
    Config,
    EVT_OWN_MINE,
    EVT_SERVER_DAY,
    EVT_SHOP_GOODS,
    EVT_SHOPS,
    FLAG,
    FlagBase,
    GOAL,
    hasUseOfReset,
    MINE_DOT,
    PRICE_LIST,
    s_sacrifice_price,
    SHOP,
    shopResetsLeft,
    VQShopMgr,
    type FlagTriggers,
} from '#game';
import { MineMgr } from '#late';

/** The mines, by `MINE_DOT`. */
export class MineFlag extends FlagBase {
    static get Ins(): MineFlag {
        return Ins(MineFlag);
    }

    override flagID = FLAG.mine;

    protected override triggers(): FlagTriggers {
        return {
            events: [EVT_SERVER_DAY, EVT_OWN_MINE, EVT_SHOPS, EVT_SHOP_GOODS],
            attrs: [ATTR.isFirstRechargeFlag, ATTR.vipLevel],
            achievements: [GOAL.mineGift, GOAL.minePrivilege],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        const mines = MineMgr.Ins;
        if (!mines.isMineOpen()) return;
        this.Set(
            !Config.NOT_SHOW_PAY &&
                mines.isMinePriOpen() &&
                [GOAL.mineGift, GOAL.minePrivilege].some(goal => AchieveMgr.Ins.CanGetByAchType(goal)),
            MINE_DOT.privilege,
        );
        this.Set(!s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.mineHour, mines.getBuyTimes()) || mines.canMine(), MINE_DOT.canGet);
        this.Set(!!VQShopMgr.Ins.GetShopByType(SHOP.mine) && shopResetsLeft(SHOP.mine) > 0 && hasUseOfReset(SHOP.mine), MINE_DOT.shop);
    }
}
