import { askToPay, FML_BATTLE_BUY_COST_ITEM, GetFmlBattleBuyCost, MainCommon, s_item_type, ui } from '#game';
import { BET_PHASE, DOOR_MAP, FmlBattleMgr, MsgGuild } from '#late';
import { TEXT } from '#texts';

/** Why one more fight would be of no use today, or isn't sold, as the id of a text; 0 if it can be bought. */
function refusal(): number {
    const battle = FmlBattleMgr.Ins;
    if (battle.HasArmy <= 0) return battle.HasArmy ? TEXT.guildCannotFightToday : TEXT.guildHasNoOpponentToday;
    if (battle.CanBet && battle.WFmlTimeType === BET_PHASE.over) return TEXT.weekendRoundOver;
    if (battle.IfTodayOver()) return TEXT.guildBattleOverToday;
    // At the weekend nobody fights the monsters.
    if (battle.IsDone(DOOR_MAP.players) && (battle.CanBet || battle.IsDone(DOOR_MAP.monsters))) return TEXT.battleLogAllGatesBroken;
    return battle.CanBuy ? 0 : TEXT.purchasesOfDayUsed;
}

/** Offers one more fight in the guild battle. */
export function buyGuildFight(): void {
    const item = FML_BATTLE_BUY_COST_ITEM,
        price = () => GetFmlBattleBuyCost(FmlBattleMgr.Ins.HaveBuy),
        whyNot = refusal();
    if (whyNot) return void ui.refuse(whyNot);
    askToPay(
        () => (!refusal() ? ui.text(TEXT.askBuyGuildBattleFight, price(), s_item_type.Ins.QueryName(item)) : ''),
        () => {
            if (MainCommon.CheckItemNumEx(item, price())) MsgGuild.AskBuyBattleTime().send();
            else MainCommon.ItemUnEnoughTips(item, price());
        },
    );
}
