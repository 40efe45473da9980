import { askToPay, FML_BATTLE_BUY_COST_ITEM, GetFmlBattleBuyCost, MainCommon, s_item_type, UIFlyWndMgr, VQComStr } from '#game';
import { FmlBattleMgr, MsgGuild } from '#late';
import { TEXT } from '#texts';

/** Offers one more fight in the guild battle. */
export function buyGuildFight(): void {
    const battle = FmlBattleMgr.Ins,
        item = FML_BATTLE_BUY_COST_ITEM,
        price = () => GetFmlBattleBuyCost(battle.HaveBuy);
    if (!battle.CanBuy) return UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.purchasesOfDayUsed);
    askToPay(
        () => (battle.CanBuy ? VQComStr.Ins.Format(TEXT.askBuyGuildBattleFight, price(), s_item_type.Ins.QueryName(item)) : ''),
        () => {
            if (MainCommon.CheckItemNumEx(item, price())) MsgGuild.AskBuyBattleTime().send();
            else MainCommon.ItemUnEnoughTips(item, price());
        },
    );
}
