import { FML_BATTLE_BUY_COST_ITEM, GetFmlBattleBuyCost, MainCommon, s_item_type, UIFlyWndMgr, VQComStr, WndConfirm } from '#game';
import { FmlBattleMgr, MsgGuild } from '#late';

/** Offers one more fight in the guild battle. */
export function buyGuildFight(): void {
    const { CanBuy, HaveBuy } = FmlBattleMgr.Ins,
        item = FML_BATTLE_BUY_COST_ITEM,
        price = GetFmlBattleBuyCost(HaveBuy);
    if (!CanBuy) return UIFlyWndMgr.Ins.openErrorTipWindow2(30000061);
    WndConfirm.Ins.openForFilter(VQComStr.Ins.Format(34000693, price, s_item_type.Ins.QueryName(item)), 1, null, () => {
        if (MainCommon.CheckItemNumEx(item, price)) MsgGuild.AskBuyBattleTime().send();
        else MainCommon.ItemUnEnoughTips(item, price);
    });
}
