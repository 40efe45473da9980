import { Ins, Observer, UIMgr } from '#core';
import {
    AchieveMgr,
    ACTIVITY,
    AddRmbMgr,
    ARTIFACT_PRIVILEGE_ID,
    ARTIFACT_PRIVILEGE_NUM,
    ATTR,
    BsnsSerInfoMgr,
    claimGoal,
    DAY_SECONDS,
    DEPTH,
    EVT_ACHIEVE_PROGRESS,
    EVT_ACTIVITY_LIST,
    EVT_DAILY_RECHARGE,
    EVT_FLASH_AWARD,
    EVT_FLASH_OFFER,
    FourTimesRechargeMgr,
    GetSuperVipCard,
    GOAL,
    ownAttr,
    RECHARGE_DAILY_NUM,
    RECHARGE_DAILY_NUM_198,
    RECHARGE_DAILY_NUM_8,
    RECHARGE_DAILY_NUM_98,
    s_achieve,
    s_card,
    s_gift,
    s_item_type,
    SerTimeMgr,
    SHEN_JIE_HAO_LI_DESC,
    SUPER_DAILY_GIFT_VIP_LEV,
    TIER,
    ui,
    UIFlyWndMgr,
    VIP_DAILY_GIFT_VIP_LEV,
    VQAttrObserver,
    VQFlashMgr,
    VQRechargeDaily,
    WND,
    type s_achieve_item,
} from '#game';
import {
    awardButton,
    MsgML,
    MsgQOLM,
    buyButton,
    RechargeFourTimesFlag,
    stepButton,
    stepsOf,
    toRecharge,
    WndOffer,
    WndWelfareHall,
    type EventTab,
    type OfferView,
    type PageButton,
} from '#late';
import { TEXT } from '#texts';

const inMoney = (cents: number) => `$${cents > 0 ? (cents / 100).toFixed(cents % 100 ? 2 : 0) : 0}`;
const progressText = (paid: number, goal: number) => ui.text(TEXT.rechargeProgress, inMoney(Math.min(paid, goal)), inMoney(goal));
const popup = { skin: 'OfferPopupSkin', zVal: DEPTH.recharge, need_black: true } as const;

/** The card that the first item of a gift activates. */
function cardOf(gift: OfferView['gift']): number {
    const [first] = typeof gift === 'number' ? s_gift.Ins.QueryImm(gift) : (gift ?? []);
    return first ? s_card.Ins.GetAcivateCard('itemtype' in first ? first.itemtype : first.idItemType) : 0;
}

// A gift for a sum that is recharged on one day of a new server

const TIER_GIFTS = [
    { type: 97, label: TEXT.greatValueGifts },
    { type: 167, label: TEXT.supremeGifts },
];

export class WndFundRankMain extends WndOffer {
    static get Ins(): WndFundRankMain {
        return Ins(WndFundRankMain);
    }
    static wnd = { id: WND.rechargeTierGiftHub, ...popup };
    protected readonly title = TEXT.advancedGifts;
    protected override readonly activities = TIER_GIFTS.map(it => it.type);

    openFor(tab = 1): void {
        this.tab = tab;
        UIMgr.Ins.OpenWindow(WND.rechargeTierGiftHub);
    }

    protected override tabs(): EventTab[] {
        return TIER_GIFTS.map(({ type, label }, i) => ({
            id: i + 1,
            label: ui.text(label),
            isLit: BsnsSerInfoMgr.Ins.GetFlag(type),
        })).filter((_, i) => stepsOf(TIER_GIFTS[i].type).length);
    }

    protected offer(): OfferView | null {
        const { type } = TIER_GIFTS[this.tab - 1],
            [step] = stepsOf(type),
            isLower = this.tab === 1;
        if (!step) return null;
        // The first two characters of an item's name say what it is for.
        const topic = s_item_type.Ins.QueryName(step.itemObj[0]?.idItemType ?? 0).slice(0, 2);
        return {
            picture: `surprise_${isLower ? 7 : 4}_png`,
            name: isLower ? (SHEN_JIE_HAO_LI_DESC[BsnsSerInfoMgr.Ins.OpenDay] ?? '') : ui.text(TEXT.supremeGiftOf, topic),
            card: cardOf(step.itemObj),
            gift: step.itemObj,
            note: progressText(step.curPrg1, step.maxPrg1),
            button: stepButton(step),
            left: BsnsSerInfoMgr.Ins.GetLeftTime(type),
        };
    }
}

// What is recharged today

export const DAILY_RECHARGE_TIERS = [RECHARGE_DAILY_NUM_8, RECHARGE_DAILY_NUM, RECHARGE_DAILY_NUM_98, RECHARGE_DAILY_NUM_198];

function dailyTier(tier: number): OfferView {
    const daily = VQRechargeDaily.Ins,
        state = daily.getAwardState(tier),
        amount = daily.getAmount(tier),
        missing = DAILY_RECHARGE_TIERS[tier - 1] - amount;
    return {
        picture: `surprise_${tier}_png`,
        name: ui.text(TEXT.goalDailyRechargeTier, inMoney(DAILY_RECHARGE_TIERS[tier - 1])),
        gift: daily.GetGiftId(tier),
        note:
            ui.text(TEXT.rechargedToday, inMoney(amount)) +
            (missing > 0 ? ui.text(TEXT.rechargeMoreToClaim, inMoney(missing)) : ui.text(TEXT.rechargeGoalReached)),
        button: awardButton(state === TIER.claimable, state === TIER.claimed, () =>
            MsgML.CreateDailyFirstRechargeAwardReq(tier - 1).send(),
        ),
        left: SerTimeMgr.Ins.getLeftTimeToday(),
    };
}

/** The tiers of today's recharge, as far as they have a gift. */
export class WndChargeDaily extends WndOffer {
    static get Ins(): WndChargeDaily {
        return Ins(WndChargeDaily);
    }
    static wnd = { id: WND.dailyFirstRecharge, ...popup };
    protected readonly title = TEXT.dailyRecharge;
    protected override readonly rules = [TEXT.dailyRechargeRulesTitle, TEXT.dailyRechargeRules] as const;
    protected override dailyAchieveGiftAchType = GOAL.dailyRechargeGift;

    /** In place of a tier that is claimed it shows the next one: its gift waits, or is the next to reach. */
    openFor(tier = 1): void {
        const isTaken = (it: number) => VQRechargeDaily.Ins.IsTaken(it);
        this.tab = (isTaken(tier) && this.tabs().find(({ id }) => !isTaken(id))?.id) || tier;
        UIMgr.Ins.OpenWindow(WND.dailyFirstRecharge);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_DAILY_RECHARGE, this.OnUpdateUI);
    }

    protected override tabs(): EventTab[] {
        const daily = VQRechargeDaily.Ins;
        return [1, 2, 3, 4]
            .filter(tier => s_gift.Ins.QueryImm(daily.GetGiftId(tier)).length)
            .map(tier => ({
                id: tier,
                label: inMoney(DAILY_RECHARGE_TIERS[tier - 1]),
                isLit: daily.getAwardState(tier) === TIER.claimable,
            }));
    }

    protected offer(): OfferView {
        return dailyTier(this.tab || 1);
    }
}

export class WndChargeDailyAnother extends WndOffer {
    static get Ins(): WndChargeDailyAnother {
        return Ins(WndChargeDailyAnother);
    }
    static wnd = { id: WND.dailyRechargeFourthTier, ...popup };
    protected readonly title = TEXT.dailyRecharge;

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_DAILY_RECHARGE, this.OnUpdateUI);
    }

    protected offer(): OfferView {
        return dailyTier(4);
    }
}

/** A sum to recharge in a short time, with a package that reaches it at once. */
export class WndFlashRecharge extends WndOffer {
    static get Ins(): WndFlashRecharge {
        return Ins(WndFlashRecharge);
    }
    static wnd = { id: WND.flashRecharge, ...popup };
    protected readonly title = TEXT.timedRecharge;
    protected override dailyAchieveGiftAchType = GOAL.dailyRechargeGift;

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_FLASH_OFFER, this.OnUpdateUI);
        this.listen(Observer, EVT_FLASH_AWARD, e => {
            ui.errorEvent(e, TEXT.offerClaimFailed);
            this.OnUpdateUI();
        });
    }

    protected offer(): OfferView | null {
        const { getFlashInfo: offer, task, leftTime } = VQFlashMgr.Ins;
        if (!offer || !task) return null;
        const isReached = offer.nRMB >= task.rmb_req,
            inTime = (act: () => unknown) => () => (VQFlashMgr.Ins.isOpen ? act() : ui.refuse(TEXT.timedOfferOver));
        return {
            picture: `surprise_${task.id}_png`,
            card: cardOf(task.gift_id),
            gift: task.gift_id,
            note: progressText(offer.nRMB, task.rmb_req),
            button: awardButton(
                isReached && !offer.IsGot,
                isReached && offer.IsGot,
                inTime(() => MsgQOLM.createGetFleshRcgAwardReq(offer.nType).send()),
                buyButton(
                    task.charge_id,
                    inTime(() => AddRmbMgr.Ins.PrepareToBuy2(task.charge_id)),
                ),
            ),
            left: leftTime,
        };
    }
}

// All that was ever recharged

/** Sums, from tier 1 on. */
export const RECHARGE_TOTALS = [0, 10, 50, 100, 200];
const POWERS = [0, 12880, 14880, 15880, 18880];

export class WndChargeItem extends WndOffer {
    static get Ins(): WndChargeItem {
        return Ins(WndChargeItem);
    }
    static wnd = { id: WND.rechargeTiers, ...popup };
    protected readonly title = TEXT.totalRecharge;

    GetLevArr(): number[] {
        return RECHARGE_TOTALS;
    }
    GetFCAchId(): number {
        return GOAL.recharged;
    }

    OpenFor(tier = 1): void {
        this.tab = tier;
        UIMgr.Ins.OpenWindow(WND.rechargeTiers);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.OnUpdateUI);
    }

    private goalOf(tier: number): s_achieve_item | undefined {
        return s_achieve.Ins.QueryForTask(GOAL.recharged, RECHARGE_TOTALS[tier]);
    }

    protected override tabs(): EventTab[] {
        return [1, 2, 3, 4].map(tier => ({ id: tier, label: `$${RECHARGE_TOTALS[tier]}`, isLit: this.buttonOf(tier)?.isLit }));
    }

    /** The gifts are claimed in their order. */
    private buttonOf(tier: number): PageButton | null | undefined {
        const goal = this.goalOf(tier),
            button = goal && awardButton(goal.CanGet(), goal.IsDone(), () => claimGoal(goal)),
            isEarly = !!button?.isLit && s_achieve.Ins.IsJumpGet(goal!);
        return isEarly ? { ...button, isLit: false, refusal: TEXT.claimEarlierAwardsFirst } : button;
    }

    protected offer(): OfferView {
        const { tab } = this,
            gift = this.goalOf(tab)?.GiftArr,
            reached = AchieveMgr.Ins.GetTotalVal(GOAL.recharged),
            missing = RECHARGE_TOTALS[tab] - reached;
        return {
            titleImg: `first_gift_${tab}_png`,
            picture: 'surprise_8_png',
            card: cardOf(gift),
            gift,
            note: ui.text(TEXT.suitsTeamPower, POWERS[tab]) + (reached && missing > 0 ? ui.text(TEXT.rechargeDollarsToClaim, missing) : ''),
            button: this.buttonOf(tab),
        };
    }
}

// A sum in a week, whose gift is paid on three days

const WEEK_GIFTS: readonly number[] = [ACTIVITY.weekGift, ACTIVITY.higherWeekGift];

export class WndRechargeGift extends WndOffer {
    static get Ins(): WndRechargeGift {
        return Ins(WndRechargeGift);
    }
    static wnd = { id: WND.rechargeGift, ...popup };
    protected readonly title = TEXT.rechargePresents;
    protected override readonly activities = WEEK_GIFTS;

    override OnInit(): void {
        super.OnInit();
        // The window opens where a gift waits, and not on a sum that is done.
        this.tab =
            this.tabs().find(it => it.isLit)?.id ?? [this.tab, ...WEEK_GIFTS].find(type => BsnsSerInfoMgr.Ins.canShowAct(type)) ?? this.tab;
    }

    private leftOf(type: number): number {
        const info = BsnsSerInfoMgr.Ins.GetInfo(type),
            [step] = stepsOf(type);
        return info && step ? DAY_SECONDS * step.maxPrg3 - (SerTimeMgr.Ins.NowRelSec - info.startTime) : 0;
    }

    /** Whether the time of a sum still runs, or the sum was reached. */
    private isLive(type: number): boolean {
        const [step] = stepsOf(type);
        return !!step && (this.leftOf(type) > 0 || step.curPrg1 >= step.maxPrg1);
    }

    protected override tabs(): EventTab[] {
        return WEEK_GIFTS.filter(type => this.isLive(type)).map(type => ({
            id: type,
            label: inMoney(stepsOf(type)[0].maxPrg1),
            isLit: BsnsSerInfoMgr.Ins.IsCanGet(type),
        }));
    }

    protected offer(): OfferView | null {
        const steps = stepsOf(this.tab),
            next = steps.find(it => it.canGet) ?? steps.find(it => !it.hasGet),
            isReached = !!next && next.curPrg1 >= next.maxPrg1;
        if (!steps.length) return null;
        return {
            picture: this.tab === WEEK_GIFTS[0] ? 'surprise_7_png' : 'surprise_4_png',
            name: `${ui.text(TEXT.presentDay, steps.length)}：` + s_item_type.Ins.QueryName(steps.at(-1)!.itemObj[0]?.idItemType ?? 0),
            gift: steps.flatMap(it => it.itemObj),
            marks: steps.flatMap((it, i) => it.itemObj.map(() => ui.text(TEXT.presentDay, i + 1))),
            note:
                next &&
                ui.text(TEXT.claimOnThreeDays) +
                    '\n' +
                    progressText(next.curPrg1, next.maxPrg1) +
                    ui.text(TEXT.presentDaysClaimed, steps.filter(it => it.hasGet).length),
            button:
                next &&
                stepButton(
                    next,
                    isReached
                        ? { text: ui.text(TEXT.claimTomorrow), tap: () => UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.nextGiftTomorrow) }
                        : undefined,
                ),
            left: this.leftOf(this.tab),
        };
    }
}

// One package, and its award

export class WndRechargeOne extends WndOffer {
    static get Ins(): WndRechargeOne {
        return Ins(WndRechargeOne);
    }
    static wnd = { id: WND.oneStepRecharge, ...popup, noEntrance: true };
    protected readonly title = TEXT.greatValueRecharge;

    override OnInit(): void {
        super.OnInit();
        BsnsSerInfoMgr.Ins.CheckInit(BsnsSerInfoMgr.Ins.GetOneOrTenAType());
    }

    protected override isWaiting(): boolean {
        return BsnsSerInfoMgr.Ins.NeedRefreshContent(BsnsSerInfoMgr.Ins.GetOneOrTenAType());
    }

    protected offer(): OfferView | null {
        const type = BsnsSerInfoMgr.Ins.GetOneOrTenAType(),
            [step] = stepsOf(type);
        if (!step || step.hasGet) return null;
        const gift = BsnsSerInfoMgr.Ins.GetInfo(type)?.giftId ?? 0;
        return {
            picture: 'surprise_1_png',
            card: cardOf(gift),
            gift,
            button: stepButton(step, buyButton(step.maxPrg2)),
            left: BsnsSerInfoMgr.Ins.GetLeftTime(type),
        };
    }
}

// Pages of the welfare hall

/** One recharge brings several times its premium money. */
export class WndRechargeFourTimes extends WndOffer {
    static get Ins(): WndRechargeFourTimes {
        return Ins(WndRechargeFourTimes);
    }
    static wnd = { id: WND.fourTimesRecharge, skin: 'OfferSkin' };
    protected readonly title = TEXT.fivefoldRecharge;

    override OnInit(): void {
        super.OnInit();
        RechargeFourTimesFlag.Ins.setClick();
        this.listen(Observer, EVT_ACTIVITY_LIST, this.leaveIfOver);
    }

    /** A new day only begins without the content of the activity; the list tells whether it still runs. */
    private leaveIfOver(): void {
        const type = FourTimesRechargeMgr.Ins.GetCurFourTimesActType();
        if (!BsnsSerInfoMgr.Ins.IsValid(type)) WndWelfareHall.Ins.showFirst();
    }

    protected offer(): OfferView {
        const mgr = FourTimesRechargeMgr.Ins,
            type = mgr.GetCurFourTimesActType();
        return {
            picture: 'money_heap_6_png',
            name: ui.text(TEXT.fivefoldPremium),
            gift: [],
            note: ui.text(
                type === ACTIVITY.firstFourTimes
                    ? TEXT.fivefoldDuringEvent
                    : type === ACTIVITY.firstFourTimes + 1
                      ? TEXT.fivefoldForShortTime
                      : TEXT.fivefoldThisRound,
            ),
            button: mgr.CanGet() ? { text: ui.text(TEXT.goRecharge), tap: toRecharge } : null,
            left: mgr.GetLeftTime(),
        };
    }
}

export class WndArtifactPrivilege extends WndOffer {
    static get Ins(): WndArtifactPrivilege {
        return Ins(WndArtifactPrivilege);
    }
    static wnd = { id: WND.artifactPrivilege, skin: 'OfferSkin' };
    protected readonly title = TEXT.artifactPrivilege;
    protected override dailyAchieveGiftAchType = GOAL.artifactDailyGift;

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.OnUpdateUI);
    }

    protected offer(): OfferView {
        const goal = s_achieve.Ins.QueryItemByAchieveType(GOAL.artifactPrivilege);
        return {
            picture: 'surprise_4_png',
            name: ui.text(TEXT.artifactPrivilege),
            gift: goal?.GiftArr,
            note: ui.text(TEXT.artifactPrivilegeHint, ARTIFACT_PRIVILEGE_NUM),
            button: goal && awardButton(goal.CanGet(), goal.IsDone(), () => claimGoal(goal), buyButton(ARTIFACT_PRIVILEGE_ID)),
        };
    }
}

/** The daily gifts of VIP 1 and of VIP 7, by their achievement types. */
export const LIFELONG_GIFTS = { [VIP_DAILY_GIFT_VIP_LEV]: GOAL.vipGift, [SUPER_DAILY_GIFT_VIP_LEV]: GOAL.superVipGift } as Record<
    number,
    number
>;

/** The level whose card is shown: the better one takes the place of the other. */
export const lifelongLevel = () => (ownAttr(ATTR.vipLevel) < SUPER_DAILY_GIFT_VIP_LEV ? VIP_DAILY_GIFT_VIP_LEV : SUPER_DAILY_GIFT_VIP_LEV);

/** A player who has reached VIP 1 has a card for life, and a better one from VIP 7 on. */
export class WndVipLifelong extends WndOffer {
    static get Ins(): WndVipLifelong {
        return Ins(WndVipLifelong);
    }
    static wnd = { id: WND.lifelongVipCard, skin: 'OfferSkin' };
    protected readonly title = TEXT.lifetimeVipCard;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        // The card would cover all but the ends of the rays.
        ui.ShowCtrl(this.page?.rays, false);
    }

    override OnInit(): void {
        this.tab = lifelongLevel();
        super.OnInit();
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.vipLevel, this.OnUpdateUI);
    }

    protected override tabs(): EventTab[] {
        const levels = Object.keys(LIFELONG_GIFTS).map(Number);
        return levels
            .filter(level => level === SUPER_DAILY_GIFT_VIP_LEV || ownAttr(ATTR.vipLevel) < SUPER_DAILY_GIFT_VIP_LEV)
            .map(level => ({ id: level, label: `VIP${level}` }));
    }

    protected offer(): OfferView {
        const level = this.tab,
            goal = s_achieve.Ins.QueryItemByAchieveType(LIFELONG_GIFTS[level]),
            card = GetSuperVipCard(level === SUPER_DAILY_GIFT_VIP_LEV ? 7 : 1),
            hasCard = ownAttr(ATTR.vipLevel) >= level;
        return {
            picture: card.img,
            name: hasCard ? ui.text(TEXT.lifetimeCardOfVip, level) : card.label,
            gift: goal?.GiftArr,
            note: ui.text(TEXT.lifetimeCardGains, card.yuanbao, card.exp, card.yingbi),
            button: goal && awardButton(hasCard && goal.CanGet(), hasCard && goal.IsDone(), () => claimGoal(goal)),
        };
    }
}
