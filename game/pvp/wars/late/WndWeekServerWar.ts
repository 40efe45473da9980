import { Ins, Observer, UIMgr } from '#core';
import {
    askToPay,
    ATTR,
    BattleMgr,
    ENABLE_WEEK_LUCK,
    EVT_BATTLE_REFUSED,
    EVT_CROSS_USER_DETAILS,
    EVT_RECONNECTED,
    EVT_SERVER_WAR,
    EVT_WEEKEND_WAR_COUNTS,
    EVT_WEEKEND_WAR_HISTORY,
    EVT_WEEKEND_WAR_RANK,
    EVT_WEEKEND_WAR_TARGETS,
    FLAG,
    ITEM,
    MainCommon,
    MSB_PK_3ROUND_SWITCHER,
    OPEN_DAY_SERVER_WAR,
    OPEN_LEV_SERVER_WAR,
    ownAttr,
    partN,
    PKRankToStr,
    PRICE_LIST,
    RANK_TYPE,
    s_gift,
    s_sacrifice_price,
    ShowWeekCSComModuleErr,
    ui,
    VQAttrObserver,
    VQServerIpMgr,
    WEEK_SER_WAR_MAX_POS,
    WEEK_SER_WAR_RIVALS,
    WND,
    WndBase,
} from '#game';
import {
    KFBattleMgr,
    MsgCard2,
    MsgML2,
    PVPEvent_ItemRenderer,
    s_pk_daypos_award,
    ServerWarDataMgr,
    showPkTarget,
    WeekKFBattleMgr,
    WeekKFBattleRankMgr,
    WeekKFZEventMgr,
    weeklyGuard,
    WndMsbPkUnitsPeek,
} from '#late';
import type { PkLogSkin, WeeklyWarSkin } from '#types';
import { TEXT } from '#texts';

const GUARD = 5;
const SHOWN_AWARDS = 2;
/** The group that takes no part. */
const FIRST_GROUP = 1;

const fights = () => WeekKFBattleMgr.Ins;
const ranks = () => WeekKFBattleRankMgr.Ins;

/** The weekly war: four rivals of higher places, and a guard. */
export class WndWeekServerWar extends WndBase<WeeklyWarSkin> {
    static get Ins(): WndWeekServerWar {
        return Ins(WndWeekServerWar);
    }
    static wnd = { id: WND.weeklyWar, skin: 'WeeklyWarSkin' };

    /** Fights were open when the window was last drawn. */
    private isOpen = false;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (let n = 1; n <= WEEK_SER_WAR_RIVALS; n++) this.AddEvtObj(partN(this.curSkin, 'user_', n)?.PKBtn, () => this.OnBtnFight(n - 1));
        // The guard falls without a show: a double tap is one fight.
        ui.AddClickCTEvt(this.curSkin?.user_5.PKBtn, this.OnSweep, this);
        this.AddEvt('RankBtn', () => ui.openFor(WND.weeklyWarRank, ranks().GetMyRankType()));
        this.AddEvt('reward', () => ui.openFor(WND.weeklyWarRewards, ranks().GetMyRankType()));
        this.AddEvt('FuncBtn', this.OnBtnBuy);
        this.AddEvt('pk_log_btn', () => ui.openFor(WND.weeklyWarLog));
        this.AddEvt('luck', () => ui.openFor(WND.weekLuck));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_BATTLE_REFUSED, e => {
            ShowWeekCSComModuleErr(e.data);
            // The rival that it shows can't be fought any more.
            UIMgr.Ins.CloseWindow(WND.multiTeamPeek);
            this.ask();
        });
        this.listen(Observer, EVT_WEEKEND_WAR_TARGETS, this.OnTargetIdsRet);
        this.listen(Observer, EVT_WEEKEND_WAR_RANK, this.UpdateMyPosInfo);
        this.listen(Observer, EVT_CROSS_USER_DETAILS, this.UpdTargets);
        this.listen(Observer, EVT_WEEKEND_WAR_COUNTS, this.OnUpdateUI);
        this.listen(Observer, EVT_SERVER_WAR, this.ask);
        // While the connection was lost, another player may have taken the place, or the place may never have come.
        this.listen(Observer, EVT_RECONNECTED, this.ask);
        // The day's fights may begin or end meanwhile.
        this.every(1000, () => this.isOpen !== fights().IsWKFZOpened() && this.OnUpdateUI());
        this.listen(VQAttrObserver, ATTR.battlePower, this.UpdPower);
        this.bindDot(this.curSkin?.week_luck_flag, FLAG.weekLuck);
        // The record says which group's rivals to ask for.
        if (ServerWarDataMgr.Ins.GetCurGroup()) this.ask();
        else ServerWarDataMgr.Ins.checkInfo();
    }

    private ask(): void {
        if (ranks().GetMyRankType()) fights().askTargets();
        this.OnUpdateUI();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.UpdateMyPosInfo();
        this.UpdTargets();
        this.UpdBuyBtnView();
        this.UpdPower();
        this.UpdRewardInfo();
        ui.SetStr(this.curSkin?.hours, TEXT.peakWarHours);
        ui.showInLayout(this.curSkin?.luck, !!ENABLE_WEEK_LUCK && ui.isBuilt(WND.weekLuck));
    }

    private OnTargetIdsRet(): void {
        this.OnUpdateUI();
        if (fights().HasTarget()) KFBattleMgr.Ins.UpdUserDetailInfos(fights().GetTargetIds());
        else if (ranks().GetMyPos() === 1) ui.refuse(TEXT.alreadyFirstInPeakWar);
        else ui.refuse(TEXT.peakWarForBestOnly, WEEK_SER_WAR_MAX_POS);
    }

    private UpdateMyPosInfo(): void {
        const skin = this.curSkin,
            war = ServerWarDataMgr.Ins,
            place = ranks().knownPlace;
        ui.ShowCtrl(skin?.fights, fights().CanJoinWeekKFZ());
        ui.SetText(skin?.PKChanceVal, fights().GetLeftCount());
        if (war.GetCurGroup() === FIRST_GROUP) ui.SetStr(skin?.MyCurPos, TEXT.peakWarWithoutBronzeGroup);
        else ui.SetText(skin?.MyCurPos, place === undefined ? '' : PKRankToStr(place));
        ui.SetText(skin?.group_desc, war.GetGroupDesc());
    }

    private UpdTargets(): void {
        const skin = this.curSkin,
            power = ownAttr(ATTR.battlePower),
            isOpen = (this.isOpen = fights().IsWKFZOpened()),
            canFight = isOpen && fights().GetLeftCount() > 0;
        for (let n = 1; n <= WEEK_SER_WAR_RIVALS; n++) {
            const slot = partN(skin, 'user_', n),
                target = fights().GetTarget(n - 1),
                known = target && KFBattleMgr.Ins.GetUserDetailInfo(target.UserId);
            ui.ShowCtrl(slot, !!target);
            if (target)
                showPkTarget(slot, known, {
                    isWeaker: canFight && !!known && power > known.nBattlePower,
                    place: PKRankToStr(target.Pos),
                    from: VQServerIpMgr.Ins.Get_s_serverip(known?.nGsid ?? 0)?.region_P,
                });
        }
        const guard = partN(skin, 'user_', GUARD),
            shown = weeklyGuard();
        ui.ShowCtrl(guard, fights().CanJoinWeekKFZ());
        showPkTarget(guard, shown, { isWeaker: canFight && power > shown.nBattlePower, isSwept: true, place: '--', from: ' ' });
        for (let n = 1; n <= GUARD; n++)
            ui.toggleAbleShow(partN(skin, 'user_', n)?.PKBtn, canFight, isOpen ? TEXT.noPeakWarFightsLeft : TEXT.peakWarHours);
    }

    private UpdPower(): void {
        ui.SetText(this.curSkin?.power, MainCommon.MoneyFormate(ownAttr(ATTR.battlePower)));
    }

    /** What the player's place earns. */
    private UpdRewardInfo(): void {
        const skin = this.curSkin,
            gift = s_pk_daypos_award.Ins.QueryAwardId(ranks().GetMyRankType() || RANK_TYPE.weekWar3, ranks().GetMyPos());
        s_gift.Ins.Query(ServerWarDataMgr.Ins.GetCurGroup() === FIRST_GROUP ? 0 : gift, entries => {
            ui.ShowCtrl(skin?.award_g, entries.length > 0);
            MainCommon.ShowGiftAuto(entries.slice(0, SHOWN_AWARDS), skin?.award_g, 'item');
        });
    }

    // Fights

    /** Whether the player may fight now; tells why not. */
    private mayFight(): boolean {
        if (!MainCommon.requireOpen(OPEN_LEV_SERVER_WAR, OPEN_DAY_SERVER_WAR)) return false;
        if (!fights().IsWKFZOpened()) return ui.refuse(TEXT.peakWarHours);
        if (!fights().CanJoinWeekKFZ()) return ui.refuse(TEXT.peakWarForBestOnly, WEEK_SER_WAR_MAX_POS);
        return true;
    }

    private hasFight(): boolean {
        if (!fights().GetLeftCount()) ui.refuse(TEXT.noPeakWarFightsLeft);
        return fights().GetLeftCount() > 0;
    }

    private OnBtnFight(index: number): void {
        if (!this.mayFight()) return;
        const target = fights().GetTarget(index);
        if (!target) return void ui.refuse(TEXT.noOpponentHere);
        if (!this.hasFight()) return;
        // On the wire places count from 0.
        const own = ranks().GetMyPos() - 1;
        if (MSB_PK_3ROUND_SWITCHER) WndMsbPkUnitsPeek.Ins.OpenForWeek(own, target.UserId, target.Pos - 1);
        else BattleMgr.Ins.ReqWeekSerWarBattle(own, target.UserId, target.Pos - 1);
    }

    private OnSweep(): void {
        if (this.mayFight() && this.hasFight()) MsgML2.SweepWeekCSPKReq().send();
    }

    private get price(): number {
        return s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.weeklyWarFight, fights().GetBuyedCount());
    }

    private UpdBuyBtnView(): void {
        ui.ShowCtrl(this.curSkin?.bt_buy_g, !fights().GetLeftCount() && fights().IsWKFZOpened());
        ui.SetImgEx(this.curSkin?.CostIcon, ITEM.premiumMoney);
        ui.SetText(this.curSkin?.CostVal, this.price);
    }

    /** Whether a fight is for sale now; tells why not. */
    private maySell(): boolean {
        if (!fights().IsWKFZOpened()) return ui.refuse(TEXT.peakWarHours);
        if (fights().GetLeftCount()) return ui.refuse(TEXT.peakWarFightsRemain);
        return true;
    }

    private OnBtnBuy(): void {
        if (!this.maySell()) return;
        askToPay(
            () => ui.text(TEXT.askBuyPeakWarFight, this.price),
            // The day may have ended while the question stood.
            () =>
                this.maySell() &&
                MainCommon.requireItems(ITEM.premiumMoney, this.price) &&
                MsgCard2.CreateSacrifice(PRICE_LIST.weeklyWarFight).send(),
        );
    }
}

/** The player's fights in the weekly war. */
export class WndWeekKFZEvent extends WndBase<PkLogSkin> {
    static get Ins(): WndWeekKFZEvent {
        return Ins(WndWeekKFZEvent);
    }
    static wnd = { id: WND.weeklyWarLog, skin: 'PkLogSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], PVPEvent_ItemRenderer);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_WEEKEND_WAR_HISTORY, this.OnUpdateUI);
        WeekKFZEventMgr.Ins.ask();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const events = WeekKFZEventMgr.Ins.GetEventInfos();
        ui.SetListData(this.curSkin?.list, [...(events ?? [])]);
        ui.ShowCtrl(this.curSkin?.none, events?.length === 0);
    }
}
