import { Ins, Observer, UIMgr } from '#core';
import {
    ACTIVITY,
    ActivityObserver,
    AllPKMgr,
    BaseItemRenderer,
    BsnsSerInfoMgr,
    DAY_SECONDS,
    EVT_GOD_TRIAL_SEASON_MARK,
    EVT_GOD_TRIAL_TOP,
    EVT_RANK,
    EVT_RANK_DETAILS,
    MainCommon,
    RANK_TYPE,
    SerTimeMgr,
    SLCB_GIFT,
    ui,
    WND,
    WndBase,
    MsgCard2,
    EVT_GOD_TRIAL_SEASON,
    EVT_GOD_TRIAL_RANK,
} from '#game';
import { RankDataMgr, s_sendai_rank, SendaiSeasonMgr } from '#late';
import type { SeasonRankRowSkin, SeasonRankSkin } from '#types';
import { TEXT } from '#texts';

const SEASONS = 3,
    DAYS_PER_SEASON = 3;

/** The season of the god trial: what each standing earns, and the player's own. */
export class WndSlcb extends WndBase<SeasonRankSkin> {
    static get Ins(): WndSlcb {
        return Ins(WndSlcb);
    }
    static wnd = { id: WND.trialSeasonRank, skin: 'SeasonRankSkin', need_black: true };

    /** The season of a new server that is shown; 0 later. */
    private slcbType = 1;
    /** Its button is marked as new until the window has been opened. */
    private slphFlag = true;

    get SlcbType(): number {
        return SendaiSeasonMgr.Ins.isCrossServer ? 0 : this.slcbType;
    }
    get RankType(): number {
        return SendaiSeasonMgr.Ins.GetRankType();
    }
    get SlphFlag(): boolean {
        return this.slphFlag;
    }
    set SlphFlag(is: boolean) {
        this.slphFlag = is;
        Observer.dispatchEvent(EVT_GOD_TRIAL_SEASON_MARK);
    }

    OpenFor(): void {
        UIMgr.Ins.OpenWindow(WND.trialSeasonRank);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.award_list, [], SlcbListTbl);
        this.AddRbtEvt('season1', this.onSeason);
        this.AddEvt('bth_dwyl', () => ui.openFor(WND.trialTierPreview, true));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_GOD_TRIAL_TOP, EVT_RANK, EVT_RANK_DETAILS, EVT_GOD_TRIAL_SEASON, EVT_GOD_TRIAL_RANK])
            this.listen(Observer, event, this.showSeason);
        this.listen(Observer, EVT_GOD_TRIAL_SEASON, this.askLeader);
        this.listen(ActivityObserver, ACTIVITY.newServerSeason, this.showRunning);
        this.every(1000, this.showTime);
        this.slcbType = SendaiSeasonMgr.Ins.newServerSeason;
        if (this.slphFlag) this.SlphFlag = false;
        SendaiSeasonMgr.Ins.askSeason();
        this.askLeader();
    }

    /** The type of the list may be known only after the season's answer. */
    private askLeader(): void {
        const season = SendaiSeasonMgr.Ins,
            type = season.GetTopType(true);
        if (type) this.askOnce(() => (season.isCrossServer ? MsgCard2.CreateQueryRankInfo(type, 0, 1).send() : season.askTop()), type);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showSeason();
        this.showTime();
    }

    private showRunning(): void {
        this.slcbType = SendaiSeasonMgr.Ins.newServerSeason;
        this.OnUpdateUI();
    }

    private onSeason(): void {
        this.slcbType = ui.GetSelectionVal(this.curSkin?.season1) || 1;
        this.OnUpdateUI();
    }

    private showSeason(): void {
        const { curSkin: skin } = this,
            season = SendaiSeasonMgr.Ins,
            isNewServer = !season.isCrossServer;
        if (!skin) return;
        ui.ShowCtrl(skin.g_season, isNewServer);
        ui.ShowCtrl(skin.tier_g, !isNewServer);
        ui.SetSelectionVal(skin.season1, this.slcbType);
        ui.SetText(skin.title, s_sendai_rank.Ins.Query(this.RankType)?.desc ?? '—');
        ui.ShowCtrl(skin.G1, isNewServer ? this.slcbType === season.newServerSeason : season.isRanked());
        ui.SetText(skin.num, `${season.GetGodTrialRank().toFixed(2)}%`);
        ui.SetListData(
            skin.award_list,
            SLCB_GIFT.map((_, i) => i),
            this.slcbType,
        );
    }

    private showTime(): void {
        const season = SendaiSeasonMgr.Ins;
        ui.SetText(this.curSkin?.state, season.isCrossServer ? '' : stateOf(this.slcbType));
        ui.SetText(this.curSkin?.time, season.isCrossServer ? season.GetLeftTimeStr() : season.getNewServerTime());
    }
}

/** Whether a season of a new server runs, is over, or when it begins. */
function stateOf(season: number): string {
    const { newServerSeason: running, newServerLeft: left } = SendaiSeasonMgr.Ins;
    if (season <= running) return ui.text(season === running && left > 0 ? TEXT.contestRunning : TEXT.seasonOver);
    const day = 1 + DAYS_PER_SEASON * (Math.min(season, SEASONS) - 1),
        date = SerTimeMgr.Ins.GetSerDateByTS(SerTimeMgr.Ins.NowRelSec + (day - BsnsSerInfoMgr.Ins.OpenDay) * DAY_SECONDS);
    return ui.text(TEXT.contestOpensOnDate, date.getMonth() + 1, date.getDate());
}

/** A threshold of `SLCB_GIFT`, by its place there. */
class SlcbListTbl extends BaseItemRenderer<SeasonRankRowSkin, number> {
    static skin = 'SeasonRankRowSkin';

    override OnDataChg(): void {
        const { parts, data: i } = this,
            { SlcbType: season, RankType: tier } = WndSlcb.Ins;
        MainCommon.showRankUITbl(parts, i + 1, 'medal', 'bg');
        ui.SetText(
            parts.rank,
            !i
                ? ui.text(TEXT.contestFirstPlace)
                : ui.text(SLCB_GIFT[i] ? TEXT.aheadOfPercent : TEXT.aheadOfLessThanPercent, SLCB_GIFT[i] || SLCB_GIFT[i - 1]),
        );
        MainCommon.ShowGift(SendaiSeasonMgr.Ins.getAward(i, season, Math.max(1, tier)) ?? [], 3, 'item', parts);
        const first = i || season !== SendaiSeasonMgr.Ins.newServerSeason ? undefined : leader();
        ui.ShowCtrl(parts.top_name_g, !!first);
        ui.SetText(parts.role_name, first ?? '');
        parts.rank.y = first ? 18 : 34;
    }
}

/** The first on the list, unless he is simulated or, across servers, a simulated entry is ahead of him. There, his server is named. */
function leader(): string | undefined {
    const season = SendaiSeasonMgr.Ins;
    if (!season.isCrossServer) {
        const first = AllPKMgr.Ins.GetData(RANK_TYPE.godTrial).GetRankInfo(1);
        return first && !first.isRobot ? first.szName : undefined;
    }
    const first = RankDataMgr.Ins.getRankDataByPos(season.GetTopType(true), 0);
    return first && season.ComRobot(first.val) ? MainCommon.nameOnServer(first.name, first.u32GsId) : undefined;
}
