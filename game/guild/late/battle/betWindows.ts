import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    EVT_GUILD_BATTLE_RIVAL,
    EVT_GUILD_BETS,
    EVT_GUILD_BRACKET,
    FLAG,
    FML_BET_RATE,
    GetBet,
    GetWFmlGift,
    ITEM,
    MainCommon,
    ownAttr,
    PAPER_COLOR,
    partN,
    s_gift,
    s_item_type,
    s_vip_2,
    SerTimeMgr,
    ui,
    VIP_RIGHT,
    VQComAttrMgr,
    WND,
    WndBase,
} from '#game';
import { BET_STAGE, FmlBattleMgr, GuildFlag, MsgGuild, type BGuessLog, type BRankItem } from '#late';
import type {
    FamilyBattleWeekGuessTbl,
    GuessBetSkin,
    GuessInfoSkin,
    GuessLogSkin,
    GuessLogTblSkin,
    GuessMatchSkin,
    GuessSkin,
    GuildSlotSkin,
} from '#types';
import { TEXT } from '#texts';

const TICK_MS = 500;
const FRIDAY = 5;
const SIDES = [1, 2] as const;
const STAGES = [1, 2, 3, 4, 5] as const;
const MULTIPLIERS = [1, 2, 3, 4, 5] as const;
/** The guild battle's windows. They close when the day's battle is over. */
const BATTLE_WINDOWS = [
    ...[WND.guildBattle, WND.guildBattleDoor, WND.guildBattlePveDoors, WND.guildBattlePvpDoors, WND.guildBattleOwnDoors],
    ...[WND.guildBattleRewards, WND.guildBattleRank, WND.guildBattleRooms, WND.guildBattleRoom],
];

const isFriday = () => SerTimeMgr.Ins.ServerDate.getDay() === FRIDAY;

/** The weekend's battle of the best guilds of all servers: this stage's pairs, on which players bet, and at its end the champion. */
export class WndGuess extends WndBase<GuessSkin> {
    static get Ins(): WndGuess {
        return Ins(WndGuess);
    }
    static wnd = { id: WND.guildBattleBetting, skin: 'GuessSkin', zVal: WND.guildBattle + 1, need_black: true };

    /** The stage whose pairs have been asked for. */
    private stage = 0;
    /** The phase of betting on show, one of `BET_PHASE`. */
    private phase = -1;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.betRulesTitle, TEXT.betRules));
        this.AddEvt('schedule', () => ui.openFor(WND.guildBattleBracket));
        this.AddEvt('record', () => ui.openFor(WND.guildBattleBetLog));
        this.AddEvt('fight', this.onFight);
        ui.InitList(this.curSkin?.list, [], FmlTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_GUILD_BRACKET, EVT_GUILD_BETS, EVT_GUILD_BATTLE_RIVAL]) this.listen(Observer, event, this.showStage);
        this.bindDot(this.curSkin?.fight_flag, FLAG.fbhpInfo);
        this.every(TICK_MS, this.onTick);
        this.askStage();
        GuildFlag.Ins.Notify();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showStage();
        this.showTime();
    }

    private askStage(): void {
        this.stage = FmlBattleMgr.Ins.NowWFmlType;
        FmlBattleMgr.Ins.askBets();
        MsgGuild.CheckBattleJoin().send();
        MsgGuild.AskkBattleInfo().send();
    }

    private onTick(): void {
        this.showTime();
        if (this.stage !== FmlBattleMgr.Ins.NowWFmlType) this.askStage();
        // The next stage may have no opponent for the guild, or leave it out.
        if (!FmlBattleMgr.Ins.HasArmy || FmlBattleMgr.Ins.IfTodayOver()) for (const id of BATTLE_WINDOWS) UIMgr.Ins.CloseWindow(id);
    }

    private showTime(): void {
        const { WFmlTimeStr: text, WFmlTimeType: phase } = FmlBattleMgr.Ins;
        ui.SetText(this.curSkin?.time_dec, text);
        ui.toggleAbleShow(this.curSkin?.fight, !this.obstacle);
        if (phase !== this.phase) ui.RefreshList(this.curSkin?.list);
        this.phase = phase;
    }

    private showStage(): void {
        const skin = this.curSkin,
            { NowWFmlType: stage, NowWFmlInfo: pairs, TopThree: top } = FmlBattleMgr.Ins,
            isOver = stage === BET_STAGE.champion && !!top[1] && !!top[2] && !!top[3];
        if (!skin) return;
        const picture = ['', 'wld_wd39_png', 'wld_wd39_1_png', 'wld_wd39_2_png', 'wld_wd39_3_png', 'wld_wd39_png'][stage];
        ui.SetImg(skin.Subtitle, stage === BET_STAGE.champion ? '' : (picture ?? ''));
        ui.SetListData(skin.list, pairs);
        ui.ShowCtrl(skin.championG, isOver);
        ui.ShowCtrl(skin.normalG, !isOver && stage > 0 && pairs.length > 0);
        this.showNone(skin.over_page, (!isOver && !stage) || !pairs.length);
        for (const place of [1, 2, 3] as const) ui.SetText(skin[`family${place}`], isOver ? top[place]!.GuildName : '');
        ui.SetStr(
            skin.start_time,
            isFriday() ? TEXT.weekendBattleOnSaturday : stage ? TEXT.firstRoundSchedule + stage - 1 : TEXT.weekendBattleNotBegun,
        );
    }

    /** Why the player can't go to the battle now, as the id of a text; 0 if he can. */
    private get obstacle(): number {
        const battle = FmlBattleMgr.Ins;
        if (isFriday()) return TEXT.weekendBattleOnSaturday;
        if (battle.NowWFmlType === BET_STAGE.champion) return TEXT.guildBattleOverToday;
        if (!battle.HasArmy) return battle.whyNoOpponent();
        return battle.IfTodayOver() ? TEXT.weekendRoundOver : 0;
    }

    private onFight(): void {
        const { obstacle } = this;
        if (obstacle) ui.refuse(obstacle);
        else ui.openFor(WND.guildBattle);
    }
}

/** A pair of guilds, of which the player may bet on one. */
class FmlTbl extends BaseItemRenderer<FamilyBattleWeekGuessTbl, BRankItem[]> {
    static skin = 'family_battle_week_guess_tbl';

    private at(side: number): BRankItem | undefined {
        return this.data.find(it => it.gpos === side);
    }

    override OnCreateTbl(): void {
        for (const side of SIDES) this.AddEvt(`state2_${side}`, () => this.onBet(side));
    }

    override OnDataChg(): void {
        const { parts } = this,
            bet = SIDES.find(side => this.at(side)?.GuessInfo),
            isPair = SIDES.every(side => this.at(side));
        ui.ShowCtrl(parts.state1G, !isPair);
        ui.ShowCtrl(parts.state2G, isPair && !bet);
        ui.ShowCtrl(parts.state3G, isPair && !!bet);
        for (const side of SIDES) {
            const guild = this.at(side),
                stake = guild?.GuessInfo;
            ui.SetText(parts[`family_name${side}`], guild?.GuildName ?? ui.text(TEXT.betMatchBye));
            ui.ShowCtrl(parts[`state1_${side}`], !!guild);
            ui.toggleAbleShow(parts[`state2_${side}`], !FmlBattleMgr.Ins.betRefusal(guild?.rpos ?? 0));
            ui.ShowCtrl(parts[`sign_price_${side}`], !!stake);
            ui.SetImg(parts[`sign${side}`], stake ? 'wld_bgp89_png' : 'wld_bgp89_1_png');
            if (stake)
                ui.SetStr(parts[`sign_price_${side}`], TEXT.betPlacedStake, s_item_type.Ins.QueryName(stake.itemtype), stake.item_data);
        }
    }

    private onBet(side: number): void {
        const refusal = FmlBattleMgr.Ins.betRefusal(this.at(side)?.rpos ?? 0);
        if (refusal) ui.refuse(refusal);
        else ui.openFor(WND.guildBattleBet, this.at(3 - side)?.GuildName ?? '', this.at(side));
    }
}

/** Places a bet on a guild. */
export class WndGuessBet extends WndBase<GuessBetSkin> {
    static get Ins(): WndGuessBet {
        return Ins(WndGuessBet);
    }
    static wnd = { id: WND.guildBattleBet, skin: 'GuessBetSkin', need_black: true };

    private rival = '';
    private entry?: BRankItem;
    private multiplier = 1;

    OpenFor(rival: string, entry: BRankItem | undefined): void {
        if (!entry) return;
        this.rival = rival;
        this.entry = entry;
        UIMgr.Ins.OpenWindow(WND.guildBattleBet);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        for (const it of [skin.emoney_1, skin.emoney_2]) ui.SetRbtGroup(it, 'WndGuessBet.currency');
        for (const it of MULTIPLIERS) ui.SetRbtGroup(skin[`times_${it}`], 'WndGuessBet.multiplier');
        this.AddRbtEvt('emoney_1', this.showStake);
        this.AddRbtEvt('times_1', this.onMultiplier);
        this.AddClickCTEvt('sure', this.onSure);
    }

    override OnInit(): void {
        super.OnInit();
        this.multiplier = 1;
        ui.SetSelectionVal(this.curSkin?.emoney_1, ITEM.giftMoney);
        ui.SetSelectionVal(this.curSkin?.times_1, 1);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { entry, rival, curSkin: skin } = this;
        if (!entry || !skin) return;
        const names = [entry.GuildName, rival];
        if (entry.gpos === 2) names.reverse();
        ui.SetStr(skin.desc1, TEXT.betMatch, names[0], names[1], FmlBattleMgr.Ins.GetRankPosStr(entry.rpos));
        ui.SetStr(skin.desc2, TEXT.betFavourite, entry.GuildName);
        this.showStake();
    }

    private get currency(): number {
        return ui.GetSelectionVal(this.curSkin?.emoney_1);
    }
    private stakeIn(currency: number): number {
        return GetBet(currency, this.entry?.rpos ?? 0) * this.multiplier;
    }

    private showStake(): void {
        const skin = this.curSkin,
            stake = this.stakeIn(this.currency),
            id = this.currency === ITEM.giftMoney ? TEXT.betBoundPremiumStake : TEXT.betPremiumStake;
        ui.SetStr(skin?.guess_num, id, stake, stake * FML_BET_RATE);
        ui.SetBtnText(skin?.emoney_1, `x${this.stakeIn(ITEM.giftMoney)}`);
        ui.SetBtnText(skin?.emoney_2, `x${this.stakeIn(ITEM.premiumMoney)}`);
    }

    private onMultiplier(): void {
        const wanted = ui.GetSelectionVal(this.curSkin?.times_1),
            vip = ownAttr(ATTR.vipLevel),
            most = s_vip_2.Ins.Query(VIP_RIGHT.betMultiplier, vip);
        if (wanted <= most) this.multiplier = wanted;
        else {
            ui.refuse(TEXT.betLimitOfVip, vip, most);
            ui.SetSelectionVal(this.curSkin?.times_1, this.multiplier);
        }
        this.showStake();
    }

    private onSure(): void {
        const { entry, currency } = this,
            stake = this.stakeIn(currency),
            refusal = FmlBattleMgr.Ins.betRefusal(entry?.rpos ?? 0);
        if (refusal) return void ui.refuse(refusal);
        if (!entry || !currency || !MULTIPLIERS.some(it => it === this.multiplier)) return void ui.refuse(TEXT.chooseBetStakeFirst);
        if (VQComAttrMgr.Ins.QueryAmount(currency) < stake) return MainCommon.ItemUnEnoughTips(currency, stake);
        if (MsgGuild.AskGuess(entry.rpos, entry.group, entry.gpos, currency, stake).send()) this.SimpleClose();
    }
}

const BRACKET_COLOR = { outline: 0x935a22, in: 0xfffb59, out: 0x3d4046 };
const TAB = { bracket: 1, awards: 2 };

/** The whole bracket, and what each stage pays. */
export class WndGuessInfo extends WndBase<GuessInfoSkin> {
    static get Ins(): WndGuessInfo {
        return Ins(WndGuessInfo);
    }
    static wnd = { id: WND.guildBattleBracket, skin: 'GuessInfoSkin', need_black: true };

    protected override readonly followsVip = false;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        for (const tab of [skin.rank, skin.rank_award]) ui.SetRbtGroup(tab, 'WndGuessInfo');
        this.AddRbtEvt('rank', () => this.showTab(ui.GetSelectionVal(skin.rank)));
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.betMatchesRulesTitle, TEXT.betMatchesRules));
        for (const stage of STAGES) {
            for (const match of matchesOf(stage))
                this.AddEvtObj(ui.getCtrl(skin, `check${stage}_${match}`), () => this.onMatch(stage, match));
            MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(GetWFmlGift(stage)), skin, `item${stage}_` as 'item1_');
        }
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_GUILD_BRACKET, this.OnUpdateUI);
        FmlBattleMgr.Ins.AskWeekInfo();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetSelectionVal(this.curSkin?.rank, TAB.bracket);
        this.showTab(TAB.bracket);
        for (const stage of STAGES) {
            for (let slot = 1; slot <= slotsOf(stage); slot++) this.showSlot(stage, slot);
            for (const match of matchesOf(stage)) this.showMatch(stage, match);
        }
    }

    private showTab(tab: number): void {
        ui.ShowCtrl(this.curSkin?.rankG, tab === TAB.bracket);
        ui.ShowCtrl(this.curSkin?.rank_awardG, tab === TAB.awards);
    }

    private showSlot(stage: number, slot: number): void {
        const part: GuildSlotSkin = ui.getCtrl(this.curSkin, `name${stage}_${slot}`),
            isLost = FmlBattleMgr.Ins.GetIfLost(stage, slot);
        ui.SetText(part.family_name, FmlBattleMgr.Ins.GetWFmlItem(stage, slot)?.GuildName ?? '???');
        ui.SetImg(part.bg, isLost ? 'wld_bgp97_1_png' : 'wld_bgp97_png');
        ui.SetTxtColor(part.family_name, isLost ? BRACKET_COLOR.out : BRACKET_COLOR.in);
        ui.SetTxtStrokeSize(part.family_name, isLost ? 0 : 2);
        ui.SetTxtStrokeColor(part.family_name, BRACKET_COLOR.outline);
    }

    private showMatch(stage: number, match: number): void {
        const winner = FmlBattleMgr.Ins.GetWinPos(stage, match);
        ui.SetImg(ui.getCtrl(this.curSkin, `result${stage}_${match}`), `wld_bgp${91 + stage}${winner ? `_${winner}` : ''}_png`);
        ui.ShowCtrl(ui.getCtrl(this.curSkin, `check${stage}_${match}`), winner > 0 && !FmlBattleMgr.Ins.GetIfJumpUp(stage, match));
    }

    private onMatch(stage: number, match: number): void {
        if (!FmlBattleMgr.Ins.GetIfJumpUp(stage, match)) ui.openFor(WND.guildBattleMatch, stage, match);
    }
}

const slotsOf = (stage: number) => 2 ** (BET_STAGE.champion - stage);
/** The champion's stage has no matches. */
const matchesOf = (stage: number) => Array.from({ length: Math.floor(slotsOf(stage) / 2) }, (_, i) => i + 1);

/** How a match of the bracket ended. */
export class WndGuessMatch extends WndBase<GuessMatchSkin> {
    static get Ins(): WndGuessMatch {
        return Ins(WndGuessMatch);
    }
    static wnd = { id: WND.guildBattleMatch, skin: 'GuessMatchSkin', need_black: true };

    private stage = 1;
    private match = 1;

    openFor(stage: number, match: number): void {
        this.stage = stage;
        this.match = match;
        UIMgr.Ins.OpenWindow(WND.guildBattleMatch);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const winner = FmlBattleMgr.Ins.GetWinPos(this.stage, this.match);
        for (const side of SIDES) {
            const part = partN(this.curSkin, 'side', side),
                guild = FmlBattleMgr.Ins.GetWFmlItemEx(this.stage, this.match, side);
            ui.SetText(part?.family_name, guild?.GuildName ?? '');
            ui.SetImg(part?.result, winner === side ? 'win_png' : 'lose_png');
            ui.SetStr(part?.point, TEXT.betGuildScore, guild?.tpoint ?? 0);
            ui.SetStr(part?.power, TEXT.guildBattlePower, MainCommon.MoneyFormate(guild?.bp ?? 0));
        }
    }
}

/** The player's bets. */
export class WndGuessLog extends WndBase<GuessLogSkin> {
    static get Ins(): WndGuessLog {
        return Ins(WndGuessLog);
    }
    static wnd = { id: WND.guildBattleBetLog, skin: 'GuessLogSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], BetTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_GUILD_BRACKET, EVT_GUILD_BETS]) this.listen(Observer, event, this.OnUpdateUI);
        MsgGuild.AskGuessLog().send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const bets = FmlBattleMgr.Ins.bets;
        ui.SetListData(this.curSkin?.list, [...bets]);
        ui.ShowCtrl(this.curSkin?.none, !bets.length);
    }
}

const BET_STATES = [
    [TEXT.betUndecided, PAPER_COLOR.label],
    [TEXT.betWon, PAPER_COLOR.green],
    [TEXT.betLost, PAPER_COLOR.red],
];

class BetTbl extends BaseItemRenderer<GuessLogTblSkin, BGuessLog> {
    static skin = 'GuessLogTblSkin';

    override OnDataChg(): void {
        const [text, color] = BET_STATES[this.data.state] ?? BET_STATES[0];
        ui.SetText(this.parts.text, this.data.LogStr);
        ui.SetStr(this.parts.state, text);
        ui.SetTxtColor(this.parts.state, color);
    }
}
