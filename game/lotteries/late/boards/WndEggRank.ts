import { classNameOf } from '#engine';
import { Ins, Observer } from '#core';
import {
    CLIMB,
    DEPTH,
    DRAW_ACTIVITY,
    DXT_RANK_DAILY_LIMIT,
    DXT_RANK_WEEK_LIMIT,
    DxtMgr,
    EVENT_RANK,
    EVT_ACHIEVE_PROGRESS,
    EVT_DRAW_ACTIVITY,
    EVT_VIE_SCORES,
    FSB_RANK_DAILY_LIMIT,
    GeneralLotteryMgr,
    SSJS_BP_LIMIT,
    SSJS_RANK_MONTHCARD_AWARD,
    MainCommon,
    partN,
    RANK_TYPE,
    s_gift,
    ui,
    VQLotteryInfoMgr,
    WND,
    type ClimbRun,
} from '#game';
import {
    DicMgr,
    MsgVX2,
    Pager,
    RankAwardTbl,
    RankDataMgr,
    s_pk_daypos_award,
    s_toptenz_pos_auction,
    VieBattleMgr,
    WndLotteryEx,
    WndRankAwardBase,
    XlqyDataMgr,
    s_pk_daypos_award_item,
} from '#late';
import type { EggRankSkin } from '#types';
import { TEXT } from '#texts';

/** An event whose ranking the window shows. The numbers are ids of texts. */
interface RankAct {
    ranking: number;
    title: number;
    /** The value of a place. */
    value: number;
    /** The player's own score, and what it takes to be rewarded. */
    own: number;
    score: () => number;
    least: number;
    limit?: number;
    /** What a place needs, where that isn't points. */
    needs?: number;
    /** One more line: when its awards are paid, or the score of the day. */
    more?: readonly [label: number, text: number, value?: number];
    /** Asks for what comes with the ranking. */
    ask?: () => unknown;
    /** Of `DRAW_ACTIVITY`: the ranking ends with it. */
    activity?: number;
}

const dice = (board: number): RankAct => ({
    activity: board === 1 ? DRAW_ACTIVITY.dice : DRAW_ACTIVITY.secondDice,
    ranking: board === 1 ? RANK_TYPE.dice : RANK_TYPE.secondDice,
    title: TEXT.diceRanking,
    value: TEXT.diceSteps,
    own: TEXT.ownDiceSteps,
    score: () => DicMgr.Ins.GetTotalStep(board),
    least: TEXT.diceRankNeedsSteps,
    needs: TEXT.placeNeedsSteps,
});
const TREASURE_WHEEL_RANKING = 140;
const climb = (ranking: number, least: number, value: number, more: readonly [label: number, time: number], run?: ClimbRun): RankAct => ({
    ranking,
    title: TEXT.climbRanking,
    value,
    own: TEXT.ownClimbScore,
    score: () => RankDataMgr.Ins.getRankByType(ranking)?.GetUserValue() ?? 0,
    least: TEXT.rankAwardsNeedScore,
    limit: least,
    more,
    ask: () => run && MsgVX2.AskRankBestPlayer(run).send(),
});
const ACTS: Record<number, RankAct> = {
    [EVENT_RANK.eggs]: {
        activity: DRAW_ACTIVITY.eggs,
        ranking: RANK_TYPE.goldenEggs,
        title: TEXT.goldenEggRanking,
        value: TEXT.eggRankScore,
        own: TEXT.ownEggScore,
        score: () => VQLotteryInfoMgr.Ins.EggPoint,
        least: TEXT.eggRankNeedsScore,
    },
    [EVENT_RANK.dice]: dice(1),
    [EVENT_RANK.secondDice]: dice(2),
    [EVENT_RANK.treasureDraw]: {
        // The ranking of the treasure draw that runs.
        get ranking() {
            return XlqyDataMgr.Ins.GetXlqyTreasureRank(XlqyDataMgr.Ins.GetCurLotteryType());
        },
        title: TEXT.treasureDrawRanking,
        value: TEXT.vaultRankDraws,
        own: TEXT.ownDraws,
        score: () => GeneralLotteryMgr.Ins.GetTotalNum(XlqyDataMgr.Ins.GetCurLotteryType()),
        least: TEXT.drawRankNeedsFiftyDraws,
        needs: TEXT.placeNeedsDraws,
    },
    [EVENT_RANK.treasureWheel]: {
        ranking: TREASURE_WHEEL_RANKING,
        title: TEXT.seaGodVault,
        value: TEXT.vaultRankDraws,
        own: TEXT.ownDraws,
        score: () => WndLotteryEx.Ins.getLoTimes(),
        least: TEXT.drawRankNeedsFiftyDraws,
        needs: TEXT.placeNeedsDraws,
    },
    [EVENT_RANK.climb]: climb(
        RANK_TYPE.climb,
        DXT_RANK_DAILY_LIMIT,
        TEXT.climbRankScore,
        [TEXT.climbAwardTimeTitle, TEXT.climbAwardsPaidDaily],
        CLIMB.first,
    ),
    [EVENT_RANK.altar]: {
        ranking: RANK_TYPE.vieBattle,
        title: TEXT.altarScoreRanking,
        value: TEXT.altarRankScore,
        own: TEXT.altarScoreOfWeek,
        score: () => VieBattleMgr.Ins.WeekScore,
        least: TEXT.altarAwardsNeedScore,
        get more() {
            const vie = VieBattleMgr.Ins;
            return vie.getIsShowJiFen() ? ([TEXT.altarScoreToday, TEXT.altarScore, vie.PersonScore] as const) : undefined;
        },
        ask: () => MsgVX2.VieBattleRankScore().send(),
    },
    [EVENT_RANK.altarGuilds]: {
        ranking: RANK_TYPE.vieGuilds,
        title: TEXT.altarGuildRanking,
        value: TEXT.guildAltarScore,
        own: TEXT.ownClimbScore,
        score: () => VieBattleMgr.Ins.GuildScore,
        least: TEXT.rankAwardsNeedScore,
        limit: SSJS_BP_LIMIT,
        ask: () => MsgVX2.VieBattleRankScore().send(),
    },
    [EVENT_RANK.climbWeek]: climb(RANK_TYPE.climbWeek, DXT_RANK_WEEK_LIMIT, TEXT.climbRankScore, [
        TEXT.climbAwardTimeTitle,
        TEXT.climbAwardsPaidOnSunday,
    ]),
    [EVENT_RANK.secondClimb]: climb(
        RANK_TYPE.secondClimb,
        FSB_RANK_DAILY_LIMIT,
        TEXT.ownRankScore,
        [TEXT.ordinationAwardTimeTitle, TEXT.climbAwardsPaidAfterRound],
        CLIMB.second,
    ),
};
const PLACES = 5;
const TAB_AWARDS = 2;
const AWARD_SLOTS = 5;
/** Text ids of the second and third tab, where they are not those of the skin. */
const TABS = {
    awards: TEXT.showAltarAwards,
    auction: TEXT.openGuildAuction,
    members: TEXT.altarMemberAwards,
    week: TEXT.showClimbRankingOfWeek,
};

/** The best five of an event, and what its places earn. */
export class WndEggRank extends WndRankAwardBase<EggRankSkin> {
    static get Ins(): WndEggRank {
        return Ins(WndEggRank);
    }
    static wnd = { id: WND.eventRank, skin: 'EggRankSkin', zVal: DEPTH.eventRank, need_black: true };

    protected override readonly isAcrossServers = true;
    protected override readonly ruleTexts = [TEXT.vaultRankingRulesTitle, TEXT.vaultRankingRules] as const;
    private act = ACTS[EVENT_RANK.eggs];
    /** The open tab. */
    private tab = 1;
    protected override readonly pager = new Pager({
        rows: PLACES,
        total: () => Math.min(PLACES, this.GetRankData()?.GetTotalNum() ?? 0),
        ask: (first, last) => this.SendUserInfoMsg(first, last - first + 1),
    });

    protected get rankType(): number {
        return this.act.ranking;
    }

    get countText(): number | undefined {
        return this.act.needs;
    }

    /** @param act one of `EVENT_RANK` */
    override OpenFor(act: number = EVENT_RANK.eggs): void {
        this.act = ACTS[act] ?? ACTS[EVENT_RANK.eggs];
        this.tab = 1;
        super.OpenFor();
    }

    private get isWeek(): boolean {
        return this.act === ACTS[EVENT_RANK.climbWeek];
    }

    protected override get selectedTab(): number {
        return this.tab;
    }

    private get isOfGuilds(): boolean {
        return this.act === ACTS[EVENT_RANK.altarGuilds];
    }

    /** The first climb has two tabs for the day and two for the week, the guilds two for awards. */
    override InitData(tab: number, page = 0): void {
        const { act } = this;
        this.tab = tab;
        if (this.isOfGuilds) return super.InitData(Math.min(tab, TAB_AWARDS), page);
        if (tab > TAB_AWARDS) this.act = ACTS[EVENT_RANK.climbWeek];
        else if (this.isWeek) this.act = ACTS[EVENT_RANK.climb];
        super.InitData(tab > TAB_AWARDS ? tab - TAB_AWARDS : tab, page);
        // The awards name the player's place in the other ranking, too.
        if (act !== this.act && this.GetPType() === TAB_AWARDS) this.pager.ask();
    }

    protected override AddList(): void {
        super.AddList();
        if (!this.isOfGuilds || this.tab < TAB_AWARDS) return;
        const isAuction = this.tab === TAB_AWARDS,
            { rankType } = this,
            brackets = isAuction
                ? s_toptenz_pos_auction.Ins.QueryByType(rankType).map(row => new s_pk_daypos_award_item([...row.slice(0, 4), 0, 0, 0, 0]))
                : s_pk_daypos_award.Ins.getYearRankDic(rankType);
        ui.InitList(this.curSkin?.rank_list, brackets, isAuction ? GuildAwardTbl : MemberAwardTbl);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const tab of [this.curSkin?.bt3, this.curSkin?.bt4]) ui.SetRbtGroup(tab, classNameOf(this));
        for (const arrow of ['button_left', 'button_right'] as const) this.AddEvt(arrow, () => this.pager.ask());
    }

    override OnInit(): void {
        super.OnInit();
        const hasWeek = this.isWeek || this.act === ACTS[EVENT_RANK.climb];
        ui.showInLayout(this.curSkin?.bt3, hasWeek || this.isOfGuilds);
        ui.showInLayout(this.curSkin?.bt4, hasWeek);
        ui.SetBtnText(this.curSkin?.bt2, ui.text(this.isOfGuilds ? TABS.auction : TABS.awards));
        ui.SetBtnText(this.curSkin?.bt3, ui.text(this.isOfGuilds ? TABS.members : TABS.week));
        ui.ShowCtrl(this.curSkin?.rule, this.act === ACTS[EVENT_RANK.treasureWheel]);
        this.listen(Observer, EVT_VIE_SCORES, this.UpdateMyPosInfo);
        this.listen(Observer, EVT_DRAW_ACTIVITY, this.onActivity);
        // A climber goes on by himself under the window.
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, () => DxtMgr.Ins.curmapId && this.pager.ask());
        if (this.curSkin) this.curSkin.frame.title = ui.text(this.act.title);
    }

    protected override SendUserInfoMsg(first: number, count?: number): void {
        this.act.ask?.();
        super.SendUserInfoMsg(first, count);
    }

    private onActivity(): void {
        const { activity } = this.act;
        if (!activity || activity === VQLotteryInfoMgr.Ins.OpenLottery) return;
        ui.refuse(TEXT.lotteryEventOver);
        this.SimpleClose();
    }

    protected override scoreText(value: number): string {
        return ui.text(this.act.value, value);
    }

    protected override UpdateMyPosInfo(): void {
        super.UpdateMyPosInfo();
        const { curSkin: skin, act } = this,
            isAwards = this.GetPType() === TAB_AWARDS,
            [label, text, value] = act.more ?? [],
            gift = this.ownGift;
        ui.SetStr(skin?.myscore, act.own, act.score());
        ui.SetStr(skin?.min_request, act.least, act.limit);
        ui.ShowCtrl(skin?.sy_num_g, !isAwards && !!label);
        ui.SetStr(skin?.sy_num_txt, label ?? 0);
        ui.SetStr(skin?.sy_num, text ?? 0, value);
        for (const part of [skin?.myscore, skin?.min_request]) ui.ShowCtrl(part, !isAwards);
        ui.ShowCtrl(skin?.own_award, isAwards && !!gift);
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(gift), skin, 'item');
    }

    private get ownGift(): number {
        const own = this.GetRankData();
        return own ? s_pk_daypos_award.Ins.getEarnedGift(this.rankType, own.GetUserTop(), own.GetUserValue()) : 0;
    }
}

/** What a place brings to the guild's auction. */
class GuildAwardTbl extends RankAwardTbl {
    protected override awards(): MainCommon.GiftEntry[] {
        const pairs = s_toptenz_pos_auction.Ins.QueryAwardIdNum(RANK_TYPE.vieGuilds, this.data.high_pos);
        return [0, 2, 4, 6, 8].flatMap(i => {
            const it = s_gift.Ins.QueryImmFirst(pairs[i] ?? 0);
            return it ? [{ itemtype: it.itemtype, item_data: pairs[i + 1] || it.item_data }] : [];
        });
    }
}

/** What each member gets, and behind it what the holders of a month card get on top. */
class MemberAwardTbl extends RankAwardTbl {
    override OnDataChg(): void {
        super.OnDataChg();
        const { length } = super.awards();
        for (let n = length + 1; n <= AWARD_SLOTS; n++) ui.SetStr(partN(this.parts, 'item', n)?.str, TEXT.awardNeedsMonthCard);
    }

    protected override awards(): MainCommon.GiftEntry[] {
        return [...super.awards(), ...s_gift.Ins.QueryImm(SSJS_RANK_MONTHCARD_AWARD[this.data.high_pos] ?? 0)];
    }
}
