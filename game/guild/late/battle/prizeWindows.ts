import { Ins, Observer, type WND_REG } from '#core';
import { EVT_GUILD_BATTLE_JOINED, EVT_GUILD_BATTLE_RIVAL, GOAL_CATEGORY, MainCommon, RANK_TYPE, ui, VQServerIpMgr, WND } from '#game';
import { FmlBattleMgr, GoalListBase, GoalTbl, GUILD_SIDE, WndRankAwardBase, type RankDataInfo } from '#late';
import type { RankRowSkin } from '#types';
import { TEXT } from '#texts';

/** The guilds by their points in the battle, and what the places pay. */
export class WndFamilyBattleRank extends WndRankAwardBase {
    static get Ins(): WndFamilyBattleRank {
        return Ins(WndFamilyBattleRank);
    }
    static wnd: WND_REG = { id: WND.guildBattleRank, skin: 'RankAwardSkin', need_black: true };

    protected override readonly title = TEXT.guildBattleRankTitle;
    protected override readonly ruleTexts = [TEXT.guildBattleRankTitle, TEXT.guildBattleRankRules] as const;

    protected get rankType(): number {
        return RANK_TYPE.guildBattle;
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_GUILD_BATTLE_RIVAL, this.UpdateMyPosInfo);
    }

    /** The place is the guild's, the points are the player's. */
    protected override UpdateMyPosInfo(): void {
        super.UpdateMyPosInfo();
        ui.SetStr(this.curSkin?.own_txt, TEXT.ownGuildPlace);
        const { MyScore, MyDefScore } = FmlBattleMgr.Ins;
        ui.SetText(this.curSkin?.myscore, `${ui.text(TEXT.attackScore, MyScore)}  ${ui.text(TEXT.defenceScore, MyDefScore)}`);
    }

    override showEntry(parts: Partial<RankRowSkin>, entry: RankDataInfo): void {
        super.showEntry(parts, entry);
        const server = VQServerIpMgr.Ins.Get_s_serverip(entry.u32GsId)?.region_D ?? `S.${entry.u32GsId}`;
        ui.SetText(parts.user_name, server + entry.name);
        ui.SetText(parts.user_battle_power, MainCommon.MoneyFormate(entry.val2));
    }
}

/** What a player's wins in the battle pay, while his guild has an opponent. */
export class WndFamilyBattleReward extends GoalListBase {
    static get Ins(): WndFamilyBattleReward {
        return Ins(WndFamilyBattleReward);
    }
    static wnd = { id: WND.guildBattleRewards, skin: 'GoalListSkin', need_black: true };

    protected readonly title = TEXT.guildBattleAwards;
    protected readonly category = GOAL_CATEGORY.guildBattles;
    protected override readonly rowClass = WelfareLotteryTbl;

    override OnInit(): void {
        super.OnInit();
        // The server tells on each new day whether the guild has an opponent.
        for (const event of [EVT_GUILD_BATTLE_JOINED, EVT_GUILD_BATTLE_RIVAL])
            this.listen(Observer, event, () => {
                const battle = FmlBattleMgr.Ins;
                if (!battle.CanGetReward && !battle.isAwaited(GUILD_SIDE.rival)) this.SimpleClose();
            });
    }
}

class WelfareLotteryTbl extends GoalTbl {
    override OnDataChg(): void {
        super.OnDataChg();
        if (FmlBattleMgr.Ins.CanGetReward) return;
        ui.ShowCtrl(this.parts.flag, false);
        ui.SetEnable(this.parts.get, true);
    }

    protected override onGet(): void {
        if (FmlBattleMgr.Ins.CanGetReward) super.onGet();
        else ui.refuse(TEXT.guildBattleNotOpen);
    }
}
