import type { DisplayObjectContainer } from '#engine';
import { Ins, Observer, UIMgr, type WND_REG } from '#core';
import {
    CARD_RANKING,
    CardPointMgr,
    EVT_CROSS_CARD_IDS,
    EVT_CROSS_CARD_MODELS,
    EVT_CROSS_CARD_RANK,
    EVT_CROSS_CARD_ROWS,
    EVT_CROSS_USER_DETAILS,
    MainCommon,
    partN,
    RANK_TYPE,
    s_sys_open_limit,
    SHOW_SOURCE,
    SYSTEM,
    ui,
    UITabMainBase,
    WND,
    WndBase,
} from '#game';
import { CARD_CS_RANK_MAX_QUERY_NUM, CardCSRankMgr, CardRankTbl, KFBattleMgr, type RankDataInfo, type RankParts, WndRankBase } from '#late';
import type { CardRankHubSkin, CardRankShowSkin, CardRankSkin } from '#types';
import { TEXT } from '#texts';

const TAB = { own: 1, shared: 2, best: 3 };

/** Texts and rankings of the two kinds of cards. */
const KINDS: Readonly<
    Record<number, { title: number; tabs: number[]; rules: [title: number, text: number]; own: number; shared: number }>
> = {
    [CARD_RANKING.gods]: {
        title: TEXT.godScoreRanking,
        tabs: [TEXT.godScoresOfServer, TEXT.godScoresOfAllServers, TEXT.godScoresTopFive],
        rules: [TEXT.godScoreRankingRulesTitle, TEXT.godScoreRankingRules],
        own: RANK_TYPE.godScores,
        shared: RANK_TYPE.crossGodScores,
    },
    [CARD_RANKING.pets]: {
        title: TEXT.petScoreRanking,
        tabs: [TEXT.petScoresOfServer, TEXT.petScoresOfAllServers, TEXT.petScoresTopFive],
        rules: [TEXT.petScoreRankingRulesTitle, TEXT.petScoreRankingRules],
        own: RANK_TYPE.petScores,
        shared: RANK_TYPE.crossPetScores,
    },
};

/** The rankings of cards by their scores, with a tab for each list. */
export class WndGmPointRankMain extends UITabMainBase<CardRankHubSkin> {
    static get Ins(): WndGmPointRankMain {
        return Ins(WndGmPointRankMain);
    }
    static wnd = { id: WND.cardPointRankHub, skin: 'CardRankHubSkin', need_black: true };

    override tab_type = [TAB.own, TAB.shared, TAB.best];
    override tab_wnd = [WND.cardPointRank, WND.crossServerCardPointRank, WND.crossServerCardTopFive];
    override groupType = 'card_point_rank_group';
    override subG = true;
    override curType = TAB.own;
    private mainType: number = CARD_RANKING.gods;

    OpenFor(mainType: number = CARD_RANKING.gods, tab = TAB.own): void {
        this.setKind(mainType);
        if (!MainCommon.requireOpen(this.GetOpnLev(tab), this.GetOpnDay(tab))) return;
        this.oType = tab;
        UIMgr.Ins.OpenWindow(WND.cardPointRankHub);
    }

    private setKind(mainType: number): void {
        const { tabs, rules } = KINDS[mainType],
            systems = [SYSTEM.cardPointRank, SYSTEM.crossCardRank, SYSTEM.crossCardRank],
            limits = s_sys_open_limit.Ins;
        this.mainType = mainType;
        this.tab_str = tabs;
        this.tab_rule_title = tabs.map(() => rules[0]);
        this.tab_rule_con = tabs.map(() => rules[1]);
        this.tab_lev = systems.map(id => limits.getLev(id));
        this.tab_day = systems.map(id => limits.getDay(id));
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('bt1', () => {
            const kind = ui.GetSelectionVal(this.curSkin?.bt1);
            if (kind === this.mainType) return;
            this.setKind(kind);
            this.oType = TAB.own;
            this.updateTab();
            this.OnTabUpd();
            this.OnUpdateUI();
        });
    }

    override OnTabUpd(): void {
        const { own, shared } = KINDS[this.mainType];
        this.params = [this.curType === TAB.best ? this.mainType === CARD_RANKING.gods : this.curType === TAB.own ? own : shared];
        super.OnTabUpd();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (this.curSkin) this.curSkin.frame.title = ui.text(KINDS[this.mainType].title);
        ui.SetSelectionVal(this.curSkin?.bt1, this.mainType);
    }
}

/** The cards of the player's server. */
export class WndCardPointRank extends WndRankBase<CardRankSkin> {
    static get Ins(): WndCardPointRank {
        return Ins(WndCardPointRank);
    }
    static wnd: WND_REG = { id: WND.cardPointRank, skin: 'CardRankSkin' };

    protected override readonly rowClass = CardRankTbl;
    protected readonly source: number = SHOW_SOURCE.pointRank;

    openFor(parent: DisplayObjectContainer | null, rankType: number = RANK_TYPE.godScores): void {
        const isOpen = UIMgr.Ins.IsWndOpn(this.wndId);
        this.topType = rankType;
        UIMgr.Ins.OpenWindow(this.wndId, parent);
        if (!isOpen) return;
        this.showRanking(rankType);
        this.OnUpdateUI();
    }

    override showEntry(parts: RankParts, entry: RankDataInfo): void {
        MainCommon.updBaseTbl(parts, entry, this.topType);
    }

    override showDetail({ extVal, id }: RankDataInfo): void {
        ui.openFor(WND.cardShowOff, extVal, this.source, id);
    }

    /** The player's own cards have their places in their windows. */
    protected override updMyPos(): void {
        ui.ShowCtrl(this.page?.own, false);
        ui.ShowCtrl(this.page?.bt_compare, false);
    }
}

/** The cards of all servers. */
export class WndCardPointCSRank extends WndCardPointRank {
    static override get Ins(): WndCardPointCSRank {
        return Ins(WndCardPointCSRank);
    }
    static override wnd: WND_REG = { id: WND.crossServerCardPointRank, skin: 'CardRankSkin' };

    protected override readonly source: number = SHOW_SOURCE.crossServerTop;

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_CROSS_CARD_ROWS, this.updTopOneShow);
    }

    protected override onRankInfosRet(): void {
        super.onRankInfosRet();
        CardCSRankMgr.Ins.queryTopInfo([this.getLocalInfo(0)?.extVal ?? 0]);
    }

    protected override updTopOneShow(): void {
        MainCommon.ShowCSModelBySkillInfo(this.page, CardCSRankMgr.Ins.getSkillInfo(this.getLocalInfo(0)?.extVal ?? 0), this.topType, 1, 1);
    }
}

/** The five best cards of all servers on their pedestals. */
export class WndCardPointCSRankShow extends WndBase<CardRankShowSkin> {
    static get Ins(): WndCardPointCSRankShow {
        return Ins(WndCardPointCSRankShow);
    }
    static wnd = { id: WND.crossServerCardTopFive, skin: 'CardRankShowSkin' };

    private isGm = true;

    OpenFor(parent: DisplayObjectContainer | null, isGm = true): void {
        const isOpen = UIMgr.Ins.IsWndOpn(WND.crossServerCardTopFive);
        this.isGm = isGm;
        UIMgr.Ins.OpenWindow(WND.crossServerCardTopFive, parent);
        if (!isOpen) return;
        CardCSRankMgr.Ins.queryShowInfoEx(isGm);
        this.OnUpdateUI();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('change', () => CardCSRankMgr.Ins.queryShowInfo(this.isGm));
        for (let i = 0; i < CARD_CS_RANK_MAX_QUERY_NUM; i++)
            this.AddEvtObj(partN(this.curSkin, 'user_', i + 1), () => {
                const card = CardCSRankMgr.Ins.getRankInfo(this.isGm, i);
                if (card) ui.openFor(WND.cardShowOff, card.ObjId, SHOW_SOURCE.crossServer, card.UserId);
            });
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_CROSS_CARD_RANK, EVT_CROSS_CARD_MODELS, EVT_CROSS_CARD_IDS, EVT_CROSS_USER_DETAILS])
            this.listen(Observer, event, this.OnUpdateUI);
        this.every(1000, this.showRefresh);
        CardCSRankMgr.Ins.queryShowInfoEx(this.isGm);
    }

    private showRefresh(): void {
        const left = Math.ceil(CardCSRankMgr.Ins.getLftRefreshTime());
        ui.toggleAbleShow(this.curSkin?.change, !left, ui.text(TEXT.refreshRankingAgainIn, left));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showRefresh();
        const ranking = CardCSRankMgr.Ins,
            points = CardPointMgr.Ins;
        for (let i = 0; i < CARD_CS_RANK_MAX_QUERY_NUM; i++) {
            const slot = partN(this.curSkin, 'user_', i + 1),
                entry = ranking.getRankInfo(this.isGm, i),
                card = entry && ranking.getSkillInfo(entry.ObjId)?.card,
                owner = entry && KFBattleMgr.Ins.GetUserDetailInfo(entry.UserId);
            ui.SetText(slot?.petName, entry?.ObjName ?? '--');
            ui.SetText(slot?.point, MainCommon.MoneyFormate(entry?.Value ?? 0));
            ui.SetImg(slot?.bg, entry ? points.getBgResByPos(points.getCSRankPos(this.isGm, entry.ObjId), Number(this.isGm)) : '');
            ui.SetText(slot?.username, owner ? MainCommon.nameOnServer(owner.szName, owner.nGsid) : '');
            ui.ShowCtrl(slot?.PKBtn, !!card);
            if (card) ui.SetUIMapRole(slot?.PKBtn, card.TypeID, 0, 0, false, card.GetShowBySkillId());
        }
        ui.ShowCtrl(this.curSkin?.lowest_point, ranking.isShowLowest(this.isGm));
        ui.SetStr(this.curSkin?.lowest_point, TEXT.leastScoreToRank, ranking.getLowestPointDesc(this.isGm));
    }
}
