import { Ins, Observer, UIMgr } from '#core';
import {
    ACTIVITY,
    AddRmbMgr,
    askToPay,
    ATTR,
    BsnsSerInfoMgr,
    claimGoal,
    DEPTH,
    EVT_ACHIEVE_PROGRESS,
    EVT_AWARD_WINDOW_CLOSED,
    EVT_LIMITED_PACKAGES,
    EVT_TRAINING_PACKAGE,
    EVT_TRAINING_PACKAGE_BOUGHT,
    GOAL,
    GOAL_CATEGORY,
    ITEM,
    MainCommon,
    NumToChNum,
    RECHANGE_BEST_GIFT,
    s_achieve,
    s_card,
    s_gift,
    ui,
    VQAttrObserver,
    WND,
    type BsnsSerInfoItem,
} from '#game';
import {
    ActivityMgr,
    EightDayRechargeMgr,
    LimitActFlag,
    EventStepTbl,
    MsgML2,
    MsgVX2,
    s_card_train_activity,
    s_timelimit_package,
    stepButton,
    stepOfActivity,
    stepOfGoal,
    stepsOf,
    WndOffer,
    WndPaidPage,
    type EventStep,
    type EventTab,
    type OfferView,
    type PageButton,
} from '#late';
import { TEXT } from '#texts';

// One package for each of a server's first eight days, and one for all of them

const DAYS = [1, 2, 3, 4, 5, 6, 7, 8];
const WHOLE_PERIOD = 0;

export class WndRechargeEightDay extends WndPaidPage {
    static get Ins(): WndRechargeEightDay {
        return Ins(WndRechargeEightDay);
    }
    static wnd = { id: WND.eightDayRecharge, skin: 'PaidWindowSkin', zVal: DEPTH.recharge, need_black: true };
    protected readonly activity = 0;
    protected readonly titleText = TEXT.openingEightDayOffers;

    private get mgr(): EightDayRechargeMgr {
        return EightDayRechargeMgr.Ins;
    }

    protected override get head(): string {
        return 'event_opening_png';
    }
    protected override leftTime(): number {
        return this.mgr.GetLeftTime();
    }

    override OnInit(): void {
        super.OnInit();
        for (const id of [ATTR.eightDayClaimable, ATTR.eightDayTaken]) this.listen(VQAttrObserver, id, this.OnUpdateUI);
    }

    private canGet(day: number): boolean {
        return this.mgr.GetCanGetFlag(day) && !this.mgr.GetIsGotFlag(day);
    }

    /** The gift that is sold all the time, what waits from earlier days, today, the days to come, then those that are over. */
    protected override showList(): void {
        const today = this.mgr.GetCurCType(),
            order = (day: number) => (day === WHOLE_PERIOD ? -1 : day >= today ? day - today : this.canGet(day) ? 0 : DAYS.length + day);
        this.fill(
            [WHOLE_PERIOD, ...DAYS].sort((a, b) => order(a) - order(b)).map(day => this.rowOf(day, today)),
            EventStepTbl,
        );
    }

    /** A day that was paid can be claimed also later. */
    private rowOf(day: number, today: number): EventStep {
        const { mgr } = this,
            isWhole = day === WHOLE_PERIOD,
            state = day > today ? ui.text(TEXT.openingOfferInDays, day - today) : ui.text(TEXT.openingOfferExpired);
        return {
            title: isWhole ? ui.text(TEXT.wholeOpeningOffer) : ui.text(TEXT.dayNumber, NumToChNum(day)),
            progress: day > today ? state : day === today && !mgr.GetCanGetFlag(day) ? ui.text(TEXT.openingOfferEndsToday) : '',
            items: s_gift.Ins.QueryImm(mgr.GetGiftId(day)),
            canGet: this.canGet(day),
            hasGet: mgr.GetIsGotFlag(day),
            claim: () => MsgML2.Get8DayRechargeAwardReq(isWhole).send(),
            pkg: mgr.GetAddRType(day),
            go: mgr.IsValid() && (isWhole || day === today) ? () => this.buy(day) : null,
            notYet: { label: day < today ? state : undefined, reason: state },
        };
    }

    private buy(day: number): void {
        if (this.mgr.IsValid()) AddRmbMgr.Ins.PrepareToBuy2(this.mgr.GetAddRType(day));
        else ui.refuse(TEXT.eventHasEnded);
    }
}

// Three packages that pay at once

const THREE = [
    { type: ACTIVITY.adventureChest, title: TEXT.adventureChest },
    { type: ACTIVITY.heroChest, title: TEXT.heroChest },
    { type: ACTIVITY.kingChest, title: TEXT.kingChest },
];

export class WndAddThree extends WndPaidPage {
    static get Ins(): WndAddThree {
        return Ins(WndAddThree);
    }
    static wnd = { id: WND.threeGiftPackages, skin: 'PaidPageSkin' };
    protected readonly activity = THREE[0].type;
    protected readonly titleText = TEXT.openingGifts;
    protected override dailyAchieveGiftAchType = GOAL.threePackagesGift;

    protected override checkDataNeedRefresh(): void {
        super.checkDataNeedRefresh();
        for (const { type } of THREE) BsnsSerInfoMgr.Ins.CheckInit(type);
    }

    protected override showList(): void {
        const rows = THREE.flatMap(({ type, title }) => {
            const step = BsnsSerInfoMgr.Ins.GetFirstGetItem(type) ?? stepsOf(type).at(-1);
            if (!step) return [];
            const isBought = step.hasGet || step.canGet;
            return stepOfActivity(step, ui.text(title), {
                progress: `${Math.max(0, step.curPrg1)}/${stepsOf(type).length}`,
                canGet: false,
                hasGet: isBought,
                pkg: step.maxPrg2,
            });
        });
        this.fill(rows, EventStepTbl);
    }

    protected override button(): PageButton {
        return { text: ui.text(TEXT.grandPrizePreview), tap: () => WndTreasureAward.Ins.openFor(null, true) };
    }
    protected override buttonNote(): string {
        return ui.text(TEXT.thirdPurchaseWinsPrize);
    }
}

/** What a step of an activity pays; or, as a preview, the best that each of the three packages can bring. */
export class WndTreasureAward extends WndOffer {
    static get Ins(): WndTreasureAward {
        return Ins(WndTreasureAward);
    }
    static wnd = { id: WND.activityAward, skin: 'OfferPopupSkin', zVal: DEPTH.rechargePopUp, need_black: true };
    protected readonly title = TEXT.drawGoalAwards;

    private step: BsnsSerInfoItem | null = null;
    private isPreview = false;

    openFor(step: BsnsSerInfoItem | null, isPreview = false, type = THREE[0].type): void {
        if (!step && !isPreview) return;
        this.step = step ?? this.step;
        this.isPreview = isPreview;
        this.tab = type;
        UIMgr.Ins.OpenWindow(WND.activityAward);
    }

    protected override tabs(): EventTab[] {
        return this.isPreview ? THREE.map(({ type, title }) => ({ id: type, label: ui.text(title) })) : [];
    }

    protected offer(): OfferView | null {
        if (this.isPreview)
            return {
                title: ui.text(TEXT.grandPrizePreview),
                picture: 'surprise_7_png',
                gift: RECHANGE_BEST_GIFT[this.tab]?.[0] ?? 0,
                button: { text: ui.text(TEXT.closePrizePreview), tap: () => this.SimpleClose() },
            };
        // The registry's record of the step may have been replaced since.
        const step = this.step && (stepsOf(Math.floor(this.step.id / 1000)).find(it => it.id === this.step!.id) ?? this.step);
        return (
            step && {
                picture: 'surprise_7_png',
                gift: step.itemObj,
                note: ui.text(TEXT.claimAtCount, step.maxPrg1),
                button: stepButton(step, { text: ui.text(TEXT.goalNotYetReached), isOff: true, tap: () => {} }),
            }
        );
    }
}

// Goals of the draws

abstract class WndGoalsPage extends WndPaidPage {
    protected readonly activity = 0;
    protected abstract readonly category: number;

    protected override get head(): string {
        return 'event_draw_png';
    }
    protected override leftTime(): undefined {}

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_ACHIEVE_PROGRESS, EVT_AWARD_WINDOW_CLOSED]) this.listen(Observer, event, this.OnUpdateUI);
    }

    protected get goals() {
        return s_achieve.Ins.QueryTypeAchs(this.category, true).map(row => s_achieve.Ins.CacheNew(row)!);
    }

    protected override showList(): void {
        this.fill(
            this.goals.map(goal => stepOfGoal(goal, ui.text(goal.DescInfoID), {})),
            EventStepTbl,
        );
    }
}

export class WndWelfareLottery extends WndGoalsPage {
    static get Ins(): WndWelfareLottery {
        return Ins(WndWelfareLottery);
    }
    static wnd = { id: WND.welfareLotteryAchievements, skin: 'PaidPageSkin' };
    protected readonly category = GOAL_CATEGORY.draws;
    protected readonly titleText = TEXT.recruitmentGoals;
}

export class WndWelMerActive extends WndGoalsPage {
    static get Ins(): WndWelMerActive {
        return Ins(WndWelMerActive);
    }
    static wnd = { id: WND.welfareMercenaryAchievements, skin: 'PaidWindowSkin', zVal: DEPTH.recharge, need_black: true, noEntrance: true };
    protected readonly category = GOAL_CATEGORY.guildRewards;
    protected readonly titleText = TEXT.guildLivenessGoals;

    protected override button(): PageButton {
        const due = this.goals.filter(goal => goal.CanGet());
        return {
            text: ui.text(TEXT.claimAllPackages),
            isLit: due.length > 0,
            refusal: !due.length && TEXT.noGoalAwardToClaim,
            tap: () => due.forEach(goal => claimGoal(goal, { inOrder: false, bag: false })),
        };
    }
}

// Packages for premium money

/** Packages that are on offer for some hours. */
export class WndLimitAct extends WndOffer {
    static get Ins(): WndLimitAct {
        return Ins(WndLimitAct);
    }
    static wnd = { id: WND.limitedPackages, skin: 'OfferPopupSkin', zVal: DEPTH.recharge, need_black: true };
    protected readonly title = TEXT.timedOffers;
    protected override dailyAchieveGiftAchType = GOAL.limitedPackagesGift;

    openFor(packageIndex = 0): void {
        if (ActivityMgr.Ins.HasBuyAll()) return this.end();
        this.tab = packageIndex;
        UIMgr.Ins.OpenWindow(WND.limitedPackages);
    }

    override OnInit(): void {
        super.OnInit();
        LimitActFlag.Ins.setClick();
        this.listen(Observer, EVT_LIMITED_PACKAGES, this.OnUpdateUI);
    }

    protected override onOver(): void {
        super.onOver();
        this.end();
    }

    /** The day's free gift is left when the offers are gone. */
    private end(): void {
        const gift = s_achieve.Ins.QueryItemByAchieveType(this.dailyAchieveGiftAchType);
        if (!claimGoal(gift, { inOrder: false, bag: false })) ui.refuse(TEXT.timedOffersEnded);
    }

    protected override tabs(): EventTab[] {
        return ActivityMgr.Ins.GetlimitTypeArr().map(it => ({
            id: it.packageIndex,
            label: s_timelimit_package.Ins.GetTypeName(it.packageIndex),
        }));
    }

    protected offer(): OfferView | null {
        const offered = ActivityMgr.Ins.GetLimitItem(this.tab),
            row = s_timelimit_package.Ins.Query(this.tab);
        if (!offered || !row) return null;
        const { package_index: id, price, type_name } = row;
        return {
            picture: `surprise_${id}_png`,
            name: type_name,
            gift: row.gift_id,
            cost: [ITEM.premiumMoney, price],
            button: {
                text: ui.text(TEXT.buyPackage),
                tap: () =>
                    s_timelimit_package.Ins.CheckBuy(id) &&
                    askToPay(
                        () => (ActivityMgr.Ins.GetLimitItem(id) ? ui.text(TEXT.askBuyTimedOffer, price, type_name) : ''),
                        () => MsgVX2.BuyTimeLimitActReq(id).send(),
                    ),
            },
            left: offered.lefTime,
        };
    }
}

/** What helps to train a kind of card, once at some of its ranks. */
export class WndGDiscountPackage extends WndOffer {
    static get Ins(): WndGDiscountPackage {
        return Ins(WndGDiscountPackage);
    }
    static wnd = { id: WND.trainingDiscountPackage, skin: 'OfferPopupSkin', zVal: DEPTH.recharge, need_black: true };
    protected readonly title = TEXT.trainingOffers;
    private mainType = 0;
    private rank = 0;

    OpenFor(mainType: number, rank: number): void {
        this.mainType = mainType;
        this.rank = rank;
        UIMgr.Ins.OpenWindow(WND.trainingDiscountPackage);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_TRAINING_PACKAGE, this.OnUpdateUI);
        this.listen(Observer, EVT_TRAINING_PACKAGE_BOUGHT, () => this.SimpleClose());
    }

    protected offer(): OfferView | null {
        const row = s_card_train_activity.Ins.QueryCardTrainItem(this.mainType, this.rank);
        if (!row) return null;
        const { package_id, emoney, save_emoney } = row;
        return {
            title: s_card.Ins.GetTypePagDesc(this.mainType),
            picture: 'surprise_3_png',
            name: ui.text(TEXT.trainingOfferOfRank, this.rank),
            gift: package_id,
            note: ui.text(TEXT.trainingOfferSaves, save_emoney),
            cost: [ITEM.premiumMoney, emoney],
            button: {
                text: ui.text(TEXT.buyPackage),
                tap: () => MainCommon.requireItems(ITEM.premiumMoney, emoney) && MsgVX2.BuyCardTrainPackageReq(this.mainType).send(),
            },
        };
    }
}
