import { Ins, Observer, UIEffect } from '#core';
import { Tween } from '#engine';
import {
    askToPay,
    ATTR,
    BattleMgr,
    EVT_BATTLE_REFUSED,
    EVT_RANK,
    EVT_SERVER_WAR,
    FLAG,
    ITEM,
    MainCommon,
    ownAttr,
    PAPER_COLOR,
    partN,
    PRICE_LIST,
    s_sacrifice_price,
    s_vip_2,
    SER_WAR_POINT_GIFT_PHASE,
    SER_WAR_PT_NUM,
    SHOP,
    ShowComModuleErr,
    TROOP,
    ui,
    VIP_RIGHT,
    WND,
    WndBase,
    WndConfirm,
    YES_NO,
} from '#game';
import {
    formationDot,
    KFBattleMgr,
    MsgCard2,
    MsgML2,
    RankDataMgr,
    SerWarAB,
    ServerWarDataMgr,
    TROOP_OVERVIEW,
    VQMsbPkInfoMgr,
    WAR_TEAMS,
    WndServerWarReady,
} from '#late';
import type { ServerWarSkin } from '#types';
import { TEXT } from '#texts';

/** How far the road is scrolled for each of its pages. */
const PAGES = [720, 400, 20];
const SCROLL_MS = 400;
const STARS = 3;
const LAST_AWARDED = 10;
const POLL_MS = 5000;

const war = () => ServerWarDataMgr.Ins;

/** The ladder of the war between servers: ten checkpoints, their stars and gifts. */
export class WndServerWar extends WndBase<ServerWarSkin> {
    static get Ins(): WndServerWar {
        return Ins(WndServerWar);
    }
    static wnd = { id: WND.serverWar, skin: 'ServerWarSkin' };

    /** Which part of the road shows, from 0. */
    private curIndex = 0;
    /** The checkpoint that the road was turned to last. */
    private shownPhase = -1;
    /** The current checkpoint has been opened, if it opens by itself. */
    private isEntered = false;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin;
        this.AddEvt('RankBtn', () => ui.openFor(WND.serverWarRank, war().GetMyRankType()));
        this.AddEvt('PKShopBtn', () => ui.openFor(WND.shop, SHOP.serverWarStars));
        this.AddEvt('reset', this.OnBtnReset);
        this.AddEvt('my_team', () => ui.openFor(WND.multiTeamSetup, TROOP_OVERVIEW, TROOP.serverWar));
        this.AddEvt('btnPre', () => this.showPage(this.curIndex - 1));
        this.AddEvt('btnNext', () => this.showPage(this.curIndex + 1));
        this.AddEvt('auto_time', this.OnAutoFight);
        for (let i = 0; i < SER_WAR_PT_NUM; i++) this.AddEvtObj(partN(skin, 'checkpoint', i + 1), () => this.OnBtnPoint(i));
        SER_WAR_POINT_GIFT_PHASE.forEach((_, i) => this.AddEvtObj(partN(skin, 'reward', i + 1), () => ui.openFor(WND.rewardChest, i, 1)));
    }

    override OnInit(): void {
        super.OnInit();
        this.shownPhase = -1;
        this.isEntered = false;
        this.listen(Observer, EVT_BATTLE_REFUSED, e => ShowComModuleErr(e.data));
        this.listen(Observer, EVT_SERVER_WAR, () => {
            this.OnUpdateUI();
            this.enter();
        });
        this.listen(Observer, EVT_RANK, this.UpdateMyPosInfo);
        this.bindDot(this.curSkin?.SWShopFlag, FLAG.swShop);
        this.bindDot(this.curSkin?.my_team_flag, ...formationDot(...WAR_TEAMS));
        this.every(POLL_MS, this.UpdRankPosInfo);
        this.UpdRankPosInfo();
        war().checkInfo();
        this.untilHidden(SerWarAB.Ins.OnWndShow(this.curSkin));
        VQMsbPkInfoMgr.Ins.AskMyExtFormation();
        this.enter();
    }

    /** Opens the next checkpoint at once for a player who fights automatically or without a show. */
    private enter(): void {
        if (this.isEntered || !war().GetInfo().idUser) return;
        this.isEntered = true;
        this.CheckOpnCurPhase();
    }

    CheckOpnCurPhase(): void {
        const ready = WndServerWarReady.Ins,
            phase = war().GetCurPhase();
        if (!KFBattleMgr.Ins.Iskfzopen()) return ready.CloseAutoboss();
        if (!ready.GetIsInAutoBoss() && !ready.getIsSkipTeam()) return;
        if (war().HasCanGetReward()) MsgML2.QueryGetSWGift().send();
        if (phase >= SER_WAR_PT_NUM) ready.CloseAutoboss();
        else ready.OpenFor(phase);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            info = war().GetInfo(),
            { left, price } = this.resets;
        if (!skin) return;
        this.ShowPointStars();
        SER_WAR_POINT_GIFT_PHASE.forEach((phase, i) => {
            const chest = partN(skin, 'reward', i + 1)!;
            ui.SetStr(chest.phase, TEXT.stageNumber, phase);
            ui.ShowCtrl(chest.got, war().IsRewardDone(phase));
            UIEffect.DelSeqAni(chest.flag);
            if (war().CanGetReward(phase)) UIEffect.AddEffectFront(chest.flag, 'ui_bxxx');
        });
        ui.SetText(skin.group, info.groupDesc || ui.text(TEXT.warGroupMissing));
        ui.SetText(skin.star_num, info.nStar_Total);
        const better = s_vip_2.Ins.GetNextPriVip(VIP_RIGHT.warResets, ownAttr(ATTR.vipLevel));
        if (left) ui.SetStr(skin.cost_num, TEXT.warResetsLeft, left);
        else if (better) ui.SetStr(skin.cost_num, TEXT.warResetsNeedVip, better);
        else ui.SetStr(skin.cost_num, TEXT.noWarResetsLeft);
        ui.ShowCtrl(skin.g_cost, left > 0);
        ui.showInLayout(skin.cost_item, price > 0);
        ui.SetImgEx(skin.cost_item, ITEM.premiumMoney);
        ui.SetText(skin.cost_num1, price || ui.text(TEXT.warResetFree));
        this.UpdateMyPosInfo();
        this.updOpen();
    }

    // The road

    private ShowPointStars(): void {
        const { nPhase, ArrPosPoint } = war().GetInfo();
        for (let i = 0; i < SER_WAR_PT_NUM; i++) {
            const point = partN(this.curSkin, 'checkpoint', i + 1)!,
                won = ArrPosPoint[i] ?? 0;
            ui.SetImg(point.bg, i < nPhase ? 'checkpoint_won_png' : i === nPhase ? 'checkpoint_here_png' : 'checkpoint_ahead_png');
            UIEffect.DelSeqAni(point.ani);
            if (i === nPhase) UIEffect.AddEffectFront(point.ani, 'zd_daojian');
            ui.SetText(point.num, i + 1);
            for (let n = 1; n <= STARS; n++) ui.SetImg(partN(point, 's', n), n <= won ? 'star_on_png' : 'star_off_png');
        }
        if (nPhase === this.shownPhase) return;
        this.shownPhase = nPhase;
        this.showPage(Math.ceil((nPhase + 1) / 3) - 1);
    }

    private showPage(page: number): void {
        const skin = this.curSkin;
        this.curIndex = Math.min(Math.max(page, 0), PAGES.length - 1);
        if (!skin) return;
        Tween.get(skin.road, { override: true }).to({ scrollV: PAGES[this.curIndex] }, SCROLL_MS);
        ui.ShowCtrl(skin.btnPre, this.curIndex > 0);
        ui.ShowCtrl(skin.btnNext, this.curIndex < PAGES.length - 1);
    }

    private OnBtnPoint(index: number): void {
        const { nPhase } = war().GetInfo();
        if (!KFBattleMgr.Ins.Iskfzopen()) ui.refuse(TEXT.serverWarHours);
        else if (index < nPhase) ui.refuse(TEXT.warStageAlreadyPassed);
        else if (index > nPhase) ui.refuse(TEXT.passEarlierWarStagesFirst);
        else if (war().HasCanGetReward()) ui.refuse(TEXT.claimWarStageAwardFirst);
        else ui.openFor(WND.serverWarReady, index);
    }

    private OnAutoFight(): void {
        if (!ui.IsSelected(this.curSkin?.auto_time)) return SerWarAB.Ins.EndLsn();
        SerWarAB.Ins.BegToLsn();
        this.CheckOpnCurPhase();
    }

    // The player's place

    private UpdRankPosInfo(): void {
        const rankType = war().GetMyRankType();
        if (rankType) MsgCard2.CreateQueryRankInfo(rankType, LAST_AWARDED - 1, LAST_AWARDED - 1).send();
        this.updOpen();
    }

    private updOpen(): void {
        const isOpen = KFBattleMgr.Ins.Iskfzopen(),
            { resetObstacle } = this;
        ui.toggleAbleShow(this.curSkin?.reset, this.resets.left > 0 && !resetObstacle, resetObstacle || undefined);
        ui.ShowCtrl(this.curSkin?.open_g, isOpen);
        ui.ShowCtrl(this.curSkin?.open_time_g, !isOpen);
    }

    /** Below the tenth place it tells how many stars are missing. */
    private UpdateMyPosInfo(): void {
        const skin = this.curSkin,
            rankType = war().GetMyRankType(),
            place = RankDataMgr.Ins.getUserTop(rankType),
            own = war().GetStarTotal(),
            tenth = RankDataMgr.Ins.getRankDataByPos(rankType, LAST_AWARDED - 1)?.val ?? 0,
            isBelow = place > LAST_AWARDED && own && tenth && own !== tenth;
        if (place) ui.SetTextFlow(skin?.myrank, ui.text(TEXT.ownWarPlace, PAPER_COLOR.green, place));
        else ui.SetStr(skin?.myrank, TEXT.unranked);
        if (!isBelow) ui.SetText(skin?.dtStar, '');
        else if (own > tenth) ui.SetStr(skin?.dtStar, TEXT.aboutToEnterTopTen);
        else ui.SetStr(skin?.dtStar, TEXT.starsBehindTopTen, tenth - own);
    }

    // Resets

    private get resets() {
        const done = war().GetInfo().nResetNum;
        return {
            left: Math.max(0, s_vip_2.Ins.Query(VIP_RIGHT.warResets, ownAttr(ATTR.vipLevel)) - done),
            price: s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.warReset, done),
        };
    }

    /** Why the player can't reset, for reasons that a recharge wouldn't change. */
    private get resetObstacle(): number {
        if (!KFBattleMgr.Ins.Iskfzopen()) return TEXT.serverWarHours;
        if (war().GetCurPhase() < 1) return TEXT.noWarStageFoughtYet;
        if (war().HasCanGetReward()) return TEXT.claimAwardsBeforeWarReset;
        return this.resets.left || s_vip_2.Ins.GetNextPriVip(VIP_RIGHT.warResets, ownAttr(ATTR.vipLevel)) ? 0 : TEXT.noWarResetsLeft;
    }

    private OnBtnReset(): void {
        const { left, price } = this.resets,
            done = war().GetInfo().nResetNum;
        if (this.resetObstacle) return void ui.refuse(this.resetObstacle);
        if (!left) return WndConfirm.Ins.openForFilter(ui.text(TEXT.askRechargeForWarResets), YES_NO, null, () => MainCommon.onAddRMB());
        if (!MainCommon.requireItems(ITEM.premiumMoney, price)) return;
        if (BattleMgr.Ins.InSerWarBattle()) return void ui.refuse(TEXT.serverWarFightRunning);
        askToPay(
            () => (done === war().GetInfo().nResetNum ? (price ? ui.text(TEXT.askPayWarReset, price) : ui.text(TEXT.askFreeWarReset)) : ''),
            () => {
                if (!KFBattleMgr.Ins.Iskfzopen()) return void ui.refuse(TEXT.serverWarHours);
                MsgCard2.CreateSacrifice(PRICE_LIST.warReset).send();
                war().ask();
            },
        );
    }
}
