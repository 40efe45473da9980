import { Ins, Observer, UIMgr, type WND_REG } from '#core';
import {
    EVT_CROSS_USER_DETAILS,
    EVT_RANK,
    EVT_SERVER_DAY,
    EVT_WEEKEND_WAR_RANK,
    MainCommon,
    RANK_TYPE,
    SER_WAR_NEED_LEV,
    SerTimeMgr,
    ui,
    WAR_RANKINGS,
    WND,
    WndBase,
} from '#game';
import {
    KFBattleMgr,
    RankAwardTbl,
    RankDataMgr,
    s_pk_daypos_award,
    ServerWarDataMgr,
    showOwnPlace,
    WeekKFBattleRankMgr,
    WndRankBase,
    type RankDataInfo,
    type RankParts,
} from '#late';
import type { Label, RadioButton } from '#engine';
import type { WarRankSkin, WarRewardSkin } from '#types';
import { TEXT } from '#texts';

const STR_RULES = [TEXT.peakRankingRulesTitle, TEXT.peakRankingRules] as const;

/** The groups of a war, by the values of their tabs: 0 for a group that takes no part. */
const WEEKLY = [0, RANK_TYPE.weekWar2, RANK_TYPE.weekWar3];
type Rankings = readonly number[];

interface Tabs {
    junior: RadioButton;
    middle: RadioButton;
    senior: RadioButton;
}

const isWeekly = (rankType: number) => WEEKLY.includes(rankType);
/** The ranking of the player's own group, in the same war. */
const ownRanking = (rankType: number) =>
    isWeekly(rankType) ? WeekKFBattleRankMgr.Ins.GetMyRankType() : ServerWarDataMgr.Ins.GetMyRankType();

/** The player's place, 0 for none, undefined until it is known. That of the weekly war is known without its list. */
function ownPlaceIn(rankType: number): number | undefined {
    if (!isWeekly(rankType)) return RankDataMgr.Ins.getUserTop(rankType);
    return rankType === ownRanking(rankType) ? WeekKFBattleRankMgr.Ins.knownPlace : 0;
}

function showTabs({ junior, middle, senior }: Tabs, rankings: Rankings, rankType: number): void {
    [junior, middle, senior].forEach((tab, i) => {
        ui.showInLayout(tab, !!rankings[i]);
        ui.SetSelected(tab, rankings[i] === rankType);
    });
}

/** The player's place in a ranking; in that of another group the name of his own. */
function showOwnStanding(label: Label, rankType: number): boolean {
    const place = ownPlaceIn(rankType),
        isOwn = !!place || rankType === ownRanking(rankType),
        group = ServerWarDataMgr.Ins.GetGroupDesc();
    if (isOwn) showOwnPlace(label, place);
    else if (group) ui.SetStr(label, TEXT.ownWarGroup, group);
    else ui.SetStr(label, TEXT.warGroupMissing);
    return isOwn;
}

// Places

/** The groups of the server war by their stars. */
export class WndServerWarRank extends WndRankBase<WarRankSkin> {
    static get Ins(): WndServerWarRank {
        return Ins(WndServerWarRank);
    }
    static wnd: WND_REG = { id: WND.serverWarRank, skin: 'WarRankSkin', need_black: true };

    protected readonly rankings: Rankings = WAR_RANKINGS;
    protected readonly rewards: number = WND.serverWarRewards;
    /** The player whose figure stands there. */
    private shownFirst?: object;

    OpenFor(rankType: number): void {
        this.topType = rankType || this.rankings.at(-1)!;
        UIMgr.Ins.OpenWindow((this.constructor as typeof WndServerWarRank).wnd.id);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin;
        [skin?.junior, skin?.middle, skin?.senior].forEach((tab, i) => {
            this.AddEvtObj(tab, () => this.rankings[i] !== this.topType && this.showGroup(this.rankings[i]));
        });
        this.AddEvt('reward', () => ui.openFor(this.rewards, ownRanking(this.topType)));
        this.AddEvt('rule', () => ui.openFor(WND.rules, ...STR_RULES));
    }

    private showGroup(rankType: number): void {
        this.showRanking(rankType);
        this.OnUpdateUI();
    }

    override OnInit(): void {
        super.OnInit();
        this.shownFirst = undefined;
        this.listen(Observer, EVT_SERVER_DAY, this.OnUpdateUI);
        this.listen(Observer, EVT_CROSS_USER_DETAILS, this.updTopOneShow);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        showTabs(skin, this.rankings, this.topType);
        ui.SetStr(skin.g_lev, TEXT.warGroupLevels, SER_WAR_NEED_LEV[this.rankings.indexOf(this.topType)]);
        ui.ShowCtrl(skin.rule, isWeekly(this.topType));
    }

    protected override addList(): void {
        super.addList();
        ui.ShowCtrl(this.curSkin?.over_page, RankDataMgr.Ins.getRankByType(this.topType)?.GetTotalNum() === 0);
    }

    override getMyPos(): number {
        return ownPlaceIn(this.topType) ?? 0;
    }

    protected override updMyPos(): void {
        const skin = this.curSkin;
        if (!skin) return;
        const isOwn = showOwnStanding(skin.page.myrank, this.topType),
            { ServerDate: now } = SerTimeMgr.Ins,
            time = [now.getHours(), now.getMinutes()].map(it => String(it).padStart(2, '0')).join(':');
        ui.SetText(skin.refresh_time, isOwn ? ui.text(TEXT.warRankingUpdated, time) : '');
    }

    /** The first player may be on another server. */
    protected override updTopOneShow(): void {
        const first = this.getLocalInfo(0),
            known = first && KFBattleMgr.Ins.checkUserDetailInfo(first.id);
        ui.ShowCtrl(this.page?.body, !!known);
        // The war's window behind this one asks for places every 5 s: the figure goes on moving.
        if (known !== this.shownFirst) MainCommon.ShowUserInfo(this.page?.body, known, 3, false);
        this.shownFirst = known;
    }

    override showEntry(parts: RankParts, entry: RankDataInfo): void {
        const level = ui.text(TEXT.rankLevel, entry.lev),
            stars = entry.val ? ui.text(TEXT.warStars, entry.val) : '';
        MainCommon.ShowRankTotalLevText(parts, { ...entry, val: entry.i64BattlePower, val2: entry.lev }, this.topType);
        ui.SetText(parts.user_name, MainCommon.nameOnServer(entry.name, entry.u32GsId));
        // The first one's stars stand behind his level.
        ui.SetText(parts.user_lev, 'score' in parts ? level : `${level} ${stars}`.trimEnd());
        if ('score' in parts) ui.SetText(parts.score, stars);
        ui.ShowCtrl(parts.bt_detail, false);
        ui.ShowCtrl(parts.bt_compare, false);
    }
}

/** The groups of the weekly war by their places, which a web service knows. */
export class WndWeekServerRank extends WndServerWarRank {
    static override get Ins(): WndWeekServerRank {
        return Ins(WndWeekServerRank);
    }
    static override wnd = { id: WND.weeklyWarRank, skin: 'WarRankSkin', need_black: true };

    protected override readonly rankings = WEEKLY;
    protected override readonly rewards = WND.weeklyWarRewards;

    protected override queryRankInfos(first: number, last: number): void {
        WeekKFBattleRankMgr.Ins.askRanks(this.topType, first, last);
    }
}

// What places earn

/** The awards of the server war's groups. */
export class WndServerWarReward extends WndBase<WarRewardSkin> {
    static get Ins(): WndServerWarReward {
        return Ins(WndServerWarReward);
    }
    static wnd: WND_REG = { id: WND.serverWarRewards, skin: 'WarRewardSkin', need_black: true };

    protected readonly rankings: Rankings = WAR_RANKINGS;
    private rankType = 0;

    OpenFor(rankType: number): void {
        this.rankType = rankType || this.rankings.at(-1)!;
        UIMgr.Ins.OpenWindow((this.constructor as typeof WndServerWarReward).wnd.id);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin;
        ui.InitList(skin?.rank_list, [], RankAwardTbl);
        [skin?.junior, skin?.middle, skin?.senior].forEach((tab, i) =>
            this.AddEvtObj(tab, () => {
                if (this.rankings[i] === this.rankType) return;
                this.rankType = this.rankings[i];
                this.OnUpdateUI();
            }),
        );
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_SERVER_DAY, EVT_RANK, EVT_WEEKEND_WAR_RANK]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            awards = s_pk_daypos_award.Ins;
        if (!skin) return;
        showTabs(skin, this.rankings, this.rankType);
        showOwnStanding(skin.myrank, this.rankType);
        ui.ShowCtrl(skin.myrank, this.isAnswered());
        ui.SetListData(skin.rank_list, awards.RefactorArray(awards.QueryRankType(this.rankType)) ?? [], this.rankType);
    }
}

export class WndWeekServerReward extends WndServerWarReward {
    static override get Ins(): WndWeekServerReward {
        return Ins(WndWeekServerReward);
    }
    static override wnd = { id: WND.weeklyWarRewards, skin: 'WarRewardSkin', need_black: true };

    protected override readonly rankings = WEEKLY;
}
