import { Ins, Observer } from '#core';
import {
    askToPay,
    BsnsSerInfoMgr,
    CfgOpFunc,
    checkBagRoom,
    DEPTH,
    EVT_ACTIVITY_INFO,
    EVT_MERGE_LOGIN_BOUGHT,
    Flag,
    FLAG,
    ITEM,
    JUMP,
    MainCommon,
    RANK_TYPE,
    s_gift,
    s_item_type,
    s_rmbpackage_lev,
    SENDAI_OPN_LEV,
    SerTimeMgr,
    SWJL_CFG,
    ui,
    WND,
    type BsnsSerInfoItem,
} from '#game';
import {
    CARNIVAL,
    CARNIVAL_DOT,
    EventStepTbl,
    MsgVX4,
    SwjlMgr,
    WndActivityPage,
    WndClaimAll,
    WndEventPage,
    WndEventRank,
    WndEventRankAwards,
    type s_pk_daypos_award_item,
    type EventStep,
} from '#late';
import type { CarnivalBoxSkin } from '#types';
import { TEXT } from '#texts';

const carnivalLeft = () => SwjlMgr.Ins.getLeftTime();
/** Seconds left of what ends each day; none after the carnival. */
const leftToday = () => (SwjlMgr.Ins.isOpen() ? SerTimeMgr.Ins.getLeftTimeToday() : 0);
const drawsMade = () => BsnsSerInfoMgr.Ins.GetInfo(SwjlMgr.Ins.getActByTab(CARNIVAL.lottery))?.curPrg1 || 0;

// The pages of the hub

/** Three packages, bought in turn; the first is free. */
export class WndSwjlLogin extends WndEventPage {
    static get Ins(): WndSwjlLogin {
        return Ins(WndSwjlLogin);
    }
    static wnd = { id: WND.carnivalLoginGifts, skin: 'EventPageSkin' };

    protected override get head(): string {
        return 'event_carnival_png';
    }
    protected get title(): string {
        return ui.text(TEXT.carnivalThreePacks);
    }
    protected override get text(): string {
        return ui.text(TEXT.carnivalThreePacksHint);
    }
    protected override get currencies(): readonly number[] {
        return [ITEM.premiumMoney];
    }
    protected leftTime = carnivalLeft;

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_MERGE_LOGIN_BOUGHT, EVT_ACTIVITY_INFO]) this.listen(Observer, event, this.OnUpdateUI);
        this.listenFlag(FLAG.swjl, this.OnUpdateUI);
    }

    protected showList(): void {
        const mgr = SwjlMgr.Ins;
        BsnsSerInfoMgr.Ins.CheckInit(mgr.getActByTab(CARNIVAL.login));
        const packs = mgr.getItem(),
            bought = mgr.isAllLoginBuy() ? SWJL_CFG.buy_login_cost.length : mgr.getBuyLoginIdx();
        const rows = SWJL_CFG.buy_login_cost.map(([item, count], i): EventStep => {
            const isFree = !item || !count;
            return {
                title: ui.text(isFree ? TEXT.carnivalPack : TEXT.carnivalPaidPack, i + 1, count),
                items: s_gift.Ins.QueryImm(packs?.getGift(i) ?? 0),
                hasGet: i < bought,
                canGet: i === bought && isFree,
                claim: () => this.isNext(i) && MsgVX4.AskMsgvx4MergeSwjlBuyLoginReq().send(),
                go: i === bought && !isFree ? () => this.onBuy(i, item, count) : null,
                goText: ui.text(TEXT.buyCarnivalPack),
                notYet: { label: ui.text(TEXT.buyCarnivalPack), reason: ui.text(TEXT.festivalEarlierTierFirst) },
            };
        });
        this.fill(packs && mgr.isOpen() ? rows : [], EventStepTbl);
        // The packages are on their way.
        if (!packs && mgr.isOpen()) ui.ShowCtrl(this.page.empty, false);
    }

    private isNext(index: number): boolean {
        const mgr = SwjlMgr.Ins;
        return mgr.isOpen() && !!mgr.getItem() && mgr.getBuyLoginIdx() === index && !mgr.isAllLoginBuy();
    }

    private onBuy(index: number, item: number, count: number): void {
        const question = ui.text(TEXT.askBuyCarnivalPack, count, s_item_type.Ins.QueryName(item));
        const buy = () => {
            if (MainCommon.requireItems(item, count) && checkBagRoom()) MsgVX4.AskMsgvx4MergeSwjlBuyLoginReq().send();
        };
        askToPay(() => (this.isNext(index) ? question : ''), buy);
    }
}

/** Three packages a day, each after the one before, with a gift. */
export class WndSwjlRecharge extends WndActivityPage {
    static get Ins(): WndSwjlRecharge {
        return Ins(WndSwjlRecharge);
    }
    static wnd = { id: WND.carnivalRecharge, skin: 'EventPageSkin' };

    protected get activity(): number {
        return SwjlMgr.Ins.getActByTab(CARNIVAL.recharge);
    }
    protected override get head(): string {
        return 'event_recharge_png';
    }
    protected override get title(): string {
        return ui.text(TEXT.carnivalDailyOffers);
    }
    protected override get text(): string {
        return ui.text(TEXT.carnivalDailyOffersHint);
    }
    protected override leftTime = leftToday;
    protected override stepView(step: BsnsSerInfoItem): EventStep {
        const pkg = step.maxPrg2,
            isNext = step.id === BsnsSerInfoMgr.Ins.GetFirstGetItem(this.activity)?.id,
            price = s_rmbpackage_lev.Ins.Query(pkg)?.rmb_by_yuan ?? 0;
        return {
            ...super.stepView(step),
            title: ui.text(TEXT.goalBuyCarnivalOffer, price),
            progress: '',
            pkg,
            go: isNext ? undefined : null,
            notYet: { reason: ui.text(TEXT.festivalEarlierTierFirst) },
        };
    }
}

/** Floors of the god trial. */
export class WndSwjlChallenge extends WndActivityPage {
    static get Ins(): WndSwjlChallenge {
        return Ins(WndSwjlChallenge);
    }
    static wnd = { id: WND.carnivalChallenge, skin: 'EventPageSkin' };

    protected get activity(): number {
        return SwjlMgr.Ins.getActByTab(CARNIVAL.challenge);
    }
    protected override get head(): string {
        return 'event_boss_png';
    }
    protected override get title(): string {
        return ui.text(TEXT.carnivalTrial);
    }
    protected override get text(): string {
        return ui.text(TEXT.carnivalTrialFloorsPassed, this.info?.curPrg1 || 0);
    }
    protected override leftTime = carnivalLeft;
    protected override stepView(step: BsnsSerInfoItem): EventStep {
        return {
            ...super.stepView(step),
            title: ui.text(TEXT.goalCarnivalTrialFloors, step.maxPrg1),
            go: () => CfgOpFunc(JUMP.trialHub),
        };
    }

    protected override showList(): void {
        super.showList();
        // Below this level the server may have no floors for the player.
        if (!MainCommon.CheckOpen(SENDAI_OPN_LEV)) ui.SetStr(this.page.empty?.labelDisplay, TEXT.mapNeedsTeamLevel, SENDAI_OPN_LEV);
    }
}

// What the turntable leads to

/** Gifts for the number of draws. */
export class WndSwjlLotteryTbl extends WndClaimAll {
    static get Ins(): WndSwjlLotteryTbl {
        return Ins(WndSwjlLotteryTbl);
    }
    static wnd = { id: WND.carnivalDrawGifts, skin: 'EventClaimWindowSkin', zVal: DEPTH.eventAwards, need_black: true };

    protected get activity(): number {
        return SwjlMgr.Ins.getActByTab(CARNIVAL.lottery);
    }
    protected override get head(): string {
        return 'event_draw_png';
    }
    protected override get title(): string {
        return ui.text(TEXT.carnivalDrawGifts);
    }
    protected override get text(): string {
        return ui.text(TEXT.carnivalDrawsMade, drawsMade());
    }
    protected override leftTime = carnivalLeft;

    override OnInit(): void {
        super.OnInit();
        this.bindDot(this.curSkin?.award_flag, FLAG.swjl, () => Flag.Get(FLAG.swjl, CARNIVAL.lottery, CARNIVAL_DOT.gifts));
    }

    protected override stepView(step: BsnsSerInfoItem): EventStep {
        return { ...super.stepView(step), title: ui.text(TEXT.goalCarnivalDraws, step.maxPrg1) };
    }
}

const BOX_ITEMS = 5;

/** What the lucky boxes hold, of which each draw brings one. */
export class WndSwjlLotteryBox extends WndEventPage<CarnivalBoxSkin> {
    static get Ins(): WndSwjlLotteryBox {
        return Ins(WndSwjlLotteryBox);
    }
    static wnd = { id: WND.carnivalLuckyBox, skin: 'CarnivalBoxSkin', zVal: DEPTH.eventAwards, need_black: true };

    protected get title(): string {
        return '';
    }
    protected leftTime = carnivalLeft;

    protected showList(): void {
        MainCommon.showGiftWithEffects(s_gift.Ins.QueryImm(SWJL_CFG.luckey_box_gift).slice(0, BOX_ITEMS), this.curSkin, 'item');
        ui.SetText(this.curSkin?.xybx_number, `×${drawsMade()}`);
    }
}

// The ranking by draws

const drawsRanked = () => BsnsSerInfoMgr.Ins.GetInfo(SwjlMgr.Ins.getActByTab(CARNIVAL.ranking))?.curPrg1 || 0;

export class WndSwjlRank extends WndEventRank {
    static get Ins(): WndSwjlRank {
        return Ins(WndSwjlRank);
    }
    static wnd = { id: WND.carnivalDrawRank, skin: 'EventRankPageSkin' };

    protected readonly countText = TEXT.drawsCount;
    protected override readonly ruleTexts = [TEXT.carnivalDrawRankTitle, TEXT.carnivalDrawRankRules] as const;
    protected get rankType(): number {
        return RANK_TYPE.carnivalDraws;
    }
    protected override get awardSet(): number {
        return SwjlMgr.Ins.getMergeFlag();
    }
    protected get title(): string {
        return ui.text(TEXT.carnivalDrawRankTitle);
    }
    protected override get text(): string {
        return ui.text(TEXT.carnivalDrawRankHint, SWJL_CFG.lottery_rank_times);
    }
    protected ownCount = drawsRanked;
    protected leftTime = leftToday;
    protected openAwards(): void {
        ui.openFor(WND.carnivalDrawRankAwards, RANK_TYPE.carnivalDraws);
    }
}

export class WndSwjlRankTbl extends WndEventRankAwards {
    static get Ins(): WndSwjlRankTbl {
        return Ins(WndSwjlRankTbl);
    }
    static wnd = { id: WND.carnivalDrawRankAwards, skin: 'EventWindowSkin', zVal: DEPTH.eventAwards, need_black: true };

    protected override get awardSet(): number {
        return SwjlMgr.Ins.getMergeFlag();
    }
    protected get title(): string {
        return ui.text(TEXT.carnivalRankAwards);
    }
    isForTakingPart({ min_cost }: s_pk_daypos_award_item): boolean {
        return min_cost === SWJL_CFG.lottery_rank_times;
    }
    protected override ownCount = drawsRanked;
    protected leftTime = leftToday;
}
