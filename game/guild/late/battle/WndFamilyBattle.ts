import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    EVT_GUILD_BATTLE_JOINED,
    EVT_GUILD_BATTLE_LOG,
    EVT_GUILD_BATTLE_OWN,
    EVT_GUILD_BATTLE_PROGRESS,
    EVT_GUILD_BATTLE_RIVAL,
    EVT_SERVER_DAY,
    FLAG,
    GOAL_CATEGORY,
    MainCommon,
    partN,
    SECOND_MS,
    ui,
    VQAchCateObserver,
    VQGuildMgr,
    WND,
    WndBase,
} from '#game';
import { battleField, buyGuildFight, DOOR_MAP, DOORS, FmlBattleMgr, GUILD_CHECK_MS, GUILD_SIDE, MsgGuild } from '#late';
import type { FamilyBattleDefenseBroad, FamilyBattleSkin } from '#types';
import { TEXT } from '#texts';

/** The guild battle: its two maps of doors, the guild's own doors, and what it pays. */
export class WndFamilyBattle extends WndBase<FamilyBattleSkin> {
    static get Ins(): WndFamilyBattle {
        return Ins(WndFamilyBattle);
    }
    static wnd = { id: WND.guildBattle, skin: 'FamilyBattleSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('city1', this.onPvp);
        this.AddEvt('city2', this.onPve);
        this.AddEvt('city3', () => ui.openFor(WND.guildBattleOwnDoors));
        this.AddEvt('rank', () => ui.openFor(WND.guildBattleRank));
        this.AddEvt('reward', () =>
            FmlBattleMgr.Ins.CanGetReward ? ui.openFor(WND.guildBattleRewards) : ui.refuse(TEXT.guildBattleNotOpen),
        );
        this.AddEvt('add', this.onAdd);
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.guildBattleRulesTitle, TEXT.guildBattleRules));
        ui.InitList(this.curSkin?.broad_list, [], LogTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_GUILD_BATTLE_PROGRESS, this.showTimes);
        for (const event of [EVT_GUILD_BATTLE_RIVAL, EVT_GUILD_BATTLE_OWN]) this.listen(Observer, event, this.showState);
        this.every(SECOND_MS, this.showGate);
        // The doors that the guild has lost stand in the log.
        for (const event of [EVT_GUILD_BATTLE_LOG, EVT_GUILD_BATTLE_OWN]) this.listen(Observer, event, this.showLog);
        this.listen(Observer, EVT_GUILD_BATTLE_JOINED, () => {
            this.showDot();
            this.showState();
            if (FmlBattleMgr.Ins.HasArmy > 0) askSides(side => !FmlBattleMgr.Ins.HasInfo(side));
        });
        this.listen(Observer, EVT_SERVER_DAY, () => {
            askSides();
            this.showDot();
        });
        this.listen(VQAchCateObserver, GOAL_CATEGORY.guildBattles, this.showDot);
        this.bindDot(this.curSkin?.hp_flag, FLAG.fbhpInfo);
        MsgGuild.CheckBattleJoin().send();
        this.ask();
        this.every(GUILD_CHECK_MS, this.ask);
    }

    /** Asks again and again, since other members fight, too. */
    private ask(): void {
        MsgGuild.AskkBattleInfo().send();
        MsgGuild.AskBattleLog(VQGuildMgr.Ins.GetMyGuildId(), FmlBattleMgr.Ins.LogKey).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showState();
        this.showTimes();
        this.showLog();
        this.showDot();
    }

    private showState(): void {
        const skin = this.curSkin,
            battle = FmlBattleMgr.Ins,
            { CanBet } = battle,
            // A guild that isn't in the stage has no doors to count.
            hasScores = CanBet && battle.HasArmy > 0;
        if (!skin) return;
        ui.SetImg(skin.field, battleField());
        this.showGate();
        ui.ShowCtrl(skin.city1_state, battle.IsDone(DOOR_MAP.players));
        ui.ShowCtrl(skin.city2_state, battle.IsDone(DOOR_MAP.monsters));
        ui.ShowCtrl(skin.city2G, !CanBet);
        ui.ShowCtrl(skin.detailG, hasScores);
        ui.SetText(skin.guild_name, battle.isAwaited(GUILD_SIDE.rival) ? '' : battle.GuildName || ui.text(TEXT.noRivalGuild));
        ui.ShowCtrl(skin.update_time, hasScores);
        if (!hasScores) return;
        ui.SetStr(skin.my_point, TEXT.ownGuildBattleScore, battle.MyFScore);
        ui.SetStr(skin.enemy_point, TEXT.rivalGuildBattleScore, battle.ArmyScore);
        ui.SetStr(skin.my_powerpoint, TEXT.guildBattlePower, MainCommon.MoneyFormate(battle.GetBp(true)));
        ui.SetStr(skin.enemy_powerpoint, TEXT.guildBattlePower, MainCommon.MoneyFormate(battle.GetBp(false)));
        ui.SetText(skin.update_time, battle.LastUpdTstr);
        for (const door of DOORS) {
            showDefence(partN(skin, 'my_door', door), door, false);
            showDefence(partN(skin, 'enemy_door', door), door, true);
        }
    }

    private showGate(): void {
        const obstacle = pvpObstacle();
        ui.toggleAbleShow(this.curSkin?.city1, !obstacle, obstacle);
    }

    private showTimes(): void {
        ui.SetStr(this.curSkin?.left_times, TEXT.guildBattleFightsLeft, FmlBattleMgr.Ins.FightTimes);
    }

    private showLog(): void {
        const lines = FmlBattleMgr.Ins.BrokeLogAdv;
        ui.SetListData(this.curSkin?.broad_list, lines);
        this.showNone(this.curSkin?.none, !lines.length);
    }

    private showDot(): void {
        ui.ShowCtrl(this.curSkin?.flag, FmlBattleMgr.Ins.canClaim);
        ui.toggleAbleShow(this.curSkin?.reward, FmlBattleMgr.Ins.CanGetReward);
    }

    /** Opens the map on which the members of the other guild hold the doors. */
    private onPvp(): void {
        if (FmlBattleMgr.Ins.HasArmy) ui.openFor(WND.guildBattlePvpDoors);
        else UIMgr.Ins.OpenWindow(WND.guildBattleNoOpponent);
    }

    private onPve(): void {
        if (FmlBattleMgr.Ins.CanBet) ui.refuse(TEXT.guildBattleNotOpen);
        else ui.openFor(WND.guildBattlePveDoors);
    }

    private onAdd(): void {
        if (!FmlBattleMgr.Ins.HasArmy) UIMgr.Ins.OpenWindow(WND.guildBattleNoOpponent);
        buyGuildFight();
    }
}

/** Why a guild with an opponent can't go to its doors. */
function pvpObstacle(): number {
    const { HasArmy, InFightTime, CanBet } = FmlBattleMgr.Ins;
    if (HasArmy < 0) return TEXT.guildCannotFightToday;
    if (!HasArmy || InFightTime) return 0;
    return CanBet ? TEXT.notGuildBattleTime : TEXT.guildBattleNotOpen;
}

function askSides(isWanted: (side: number) => boolean = () => true): void {
    for (const side of Object.values(GUILD_SIDE)) if (isWanted(side)) MsgGuild.AskkBattleDetail(side).send();
}

function showDefence(label: FamilyBattleSkin['my_door1'] | undefined, door: number, opposing: boolean): void {
    const points = FmlBattleMgr.Ins.GetDefPoint(door, opposing);
    if (FmlBattleMgr.Ins.isAwaited(opposing ? GUILD_SIDE.rival : GUILD_SIDE.own)) ui.SetText(label, '');
    else if (points > 0) ui.SetStr(label, TEXT.firstGateScore + door - 1, points);
    else ui.SetStr(label, TEXT.firstGateFallen + door - 1);
}

/** A line of the battle's log. */
class LogTbl extends BaseItemRenderer<FamilyBattleDefenseBroad, string> {
    static skin = 'family_battle_defense_broad';

    override OnDataChg(): void {
        ui.SetTextFlow(this.parts.txt_id, this.data);
    }
}
