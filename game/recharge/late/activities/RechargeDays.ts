import { Ins, Observer } from '#core';
import {
    ACTIVITY,
    AddRmbMgr,
    askToPay,
    ATTR,
    BsnsSerInfoMgr,
    CARD_KIND,
    CfgOpFunc,
    claimGoal,
    BONUS_PASS_PERCENT,
    CZHL_PAY_WEEK_RMB_ID,
    DAILY_CATEGORY,
    DEPTH,
    EVT_ACHIEVE_PROGRESS,
    EVT_RECHARGE_PHASE,
    FormatDDHHMM_CN,
    GOAL,
    ITEM,
    JUMP,
    MainCommon,
    ownAttr,
    RechargeOdds,
    RechargeOddsGift,
    s_achieve,
    s_card,
    s_gift,
    SerTimeMgr,
    ui,
    VIP_STAGE_SUITS,
    VQAttrObserver,
    VQCardInfoMgr,
    WND,
    type BsnsSerInfoItem,
    type s_achieve_item,
} from '#game';
import {
    ActivityMgr,
    claimSteps,
    type EventStep,
    EventStepTbl,
    MsgML,
    MsgVX2,
    packagePremium,
    packagePriceText,
    type PageButton,
    RECHARGE_STEP,
    s_suit_type,
    stepOfActivity,
    stepsOf,
    tapStep,
    WndPaidPage,
} from '#late';
import { TEXT } from '#texts';

const inCents = (value: number) => (Math.max(0, value || 0) / 100).toString();

// Recharging on several days running

/** One award for each day on which the player recharges. */
abstract class WndRechargeDays extends WndPaidPage {
    protected override readonly ruleTexts = [TEXT.rechargeDaysRulesTitle, TEXT.rechargeDaysRules] as const;

    protected override get steps(): BsnsSerInfoItem[] {
        return [...stepsOf(this.activity)];
    }

    protected override stepView(step: BsnsSerInfoItem): EventStep {
        return stepOfActivity(step, ui.text(TEXT.rechargeEventDay, step.maxPrg1), RECHARGE_STEP);
    }
}

/** A player who has recharged may pay for the next day that he missed. */
export class WndSevenAdd extends WndRechargeDays {
    static get Ins(): WndSevenAdd {
        return Ins(WndSevenAdd);
    }
    static wnd = { id: WND.sevenDayRecharge, skin: 'PaidPageSkin' };
    protected readonly activity = ACTIVITY.sevenDayRecharge;
    protected readonly titleText = TEXT.rechargeInARow;
    protected override dailyAchieveGiftAchType = GOAL.sevenDaysGift;

    protected override get text(): string {
        return ui.text(TEXT.rechargedDaysAndMissed, BsnsSerInfoMgr.Ins.GetRechargeDay(this.activity));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_RECHARGE_PHASE, this.OnUpdateUI);
        // The day of a recharge counts, too.
        this.listen(VQAttrObserver, ATTR.rechargeAmount, this.askForMissed);
        this.askForMissed();
    }

    private askForMissed(): void {
        MsgML.createReqQueryGroup().send();
    }

    /** Of several missed days the first comes first. At midnight the next event may begin, in which none is missed yet. */
    private isMissed(day: number): boolean {
        const daysSoFar = (ActivityMgr.Ins.GetMaxPhaseRet()?.MaxProgress ?? 0) - RechargeOdds;
        return day <= daysSoFar && day === BsnsSerInfoMgr.Ins.GetRechargeDay(this.activity) + 1;
    }

    protected override stepView(step: BsnsSerInfoItem): EventStep {
        const day = step.maxPrg1,
            cost = RechargeOddsGift[day - 1];
        if (step.canGet || step.hasGet || !cost || !this.isMissed(day) || !ownAttr(ATTR.rechargeAmount)) return super.stepView(step);
        return {
            ...super.stepView(step),
            progress: ui.text(TEXT.premiumPrice, cost),
            go: () => this.makeUp(day, cost),
            goText: ui.text(TEXT.claimMissedDay),
        };
    }

    private makeUp(day: number, cost: number): void {
        if (!MainCommon.requireItems(ITEM.premiumMoney, cost)) return;
        askToPay(
            () => (this.isMissed(day) ? ui.text(TEXT.askMakeUpForDay, cost, day) : ''),
            () => MsgVX2.SupplyReq(RechargeOdds + day).send(),
        );
    }
}

export class WndActContinuousThree extends WndRechargeDays {
    static get Ins(): WndActContinuousThree {
        return Ins(WndActContinuousThree);
    }
    static wnd = { id: WND.threeDayRecharge, skin: 'PaidWindowSkin', zVal: DEPTH.recharge, need_black: true };
    protected readonly activity = ACTIVITY.threeDayRecharge;
    protected readonly titleText = TEXT.threeDayRecharge;
    protected override dailyAchieveGiftAchType = GOAL.threeDaysGift;

    protected override get text(): string {
        return ui.text(TEXT.rechargedInTotal, inCents(ownAttr(ATTR.rechargeAmount)));
    }
}

// Pages of the hub of goals that begin anew

/** Sums to recharge in a day. */
export class WndDailyRecharge extends WndPaidPage {
    static get Ins(): WndDailyRecharge {
        return Ins(WndDailyRecharge);
    }
    static wnd = { id: WND.dailyRechargeSteps, skin: 'PaidPageSkin' };
    protected readonly activity = ACTIVITY.dailyRechargeSteps;
    protected readonly titleText = TEXT.dailyRecharge;

    protected override stepView(step: BsnsSerInfoItem): EventStep {
        return stepOfActivity(step, ui.text(TEXT.goalRechargeToday, inCents(step.maxPrg1)), {
            ...RECHARGE_STEP,
            progress: `$${inCents(Math.min(step.curPrg1, step.maxPrg1))}/$${inCents(step.maxPrg1)}`,
        });
    }
}

/** Goals for the number of days on which the player has recharged. */
export class WndCompleteDailyRechage extends WndPaidPage {
    static get Ins(): WndCompleteDailyRechage {
        return Ins(WndCompleteDailyRechage);
    }
    static wnd = { id: WND.severalDaysRecharge, skin: 'PaidPageSkin' };
    protected readonly activity = 0;
    protected readonly titleText = TEXT.dayCountGifts;
    protected override readonly ruleTexts = [TEXT.dayCountGiftRulesTitle, TEXT.dayCountGiftRules] as const;

    /** The days add up without an end. */
    protected override leftTime(): undefined {}

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.OnUpdateUI);
    }

    protected override showList(): void {
        this.fill(
            s_achieve.Ins.QuerySubList(DAILY_CATEGORY.loops, GOAL.rechargeDays).map(goal =>
                stepOfGoal(goal, ui.text(TEXT.goalRechargeDays, goal.GoalVal)),
            ),
            EventStepTbl,
        );
    }
}

/** A goal of `s_achieve` as the step of an event. */
export function stepOfGoal(goal: s_achieve_item, title: string, more: Partial<EventStep> = RECHARGE_STEP): EventStep {
    const canGet = goal.CanGet();
    return {
        title,
        progress: goal.FormatPrg(),
        items: goal.GiftArr,
        canGet,
        hasGet: goal.IsDone(),
        claim: () => claimGoal(goal),
        refusal: canGet && s_achieve.Ins.IsJumpGet(goal) && TEXT.claimEarlierAwardsFirst,
        needsNoRoom: true,
        ...more,
    };
}

// Three packages with a bonus, and a pass for a week

const BONUSES = [
    { type: ACTIVITY.adventureBonus, text: TEXT.adventureBonus },
    { type: ACTIVITY.trainingBonus, text: TEXT.trainingBonus },
    { type: ACTIVITY.godBonus, text: TEXT.godBonus },
];

export class WndActAdd extends WndPaidPage {
    static get Ins(): WndActAdd {
        return Ins(WndActAdd);
    }
    static wnd = { id: WND.rechargeBonus, skin: 'PaidWindowSkin', zVal: DEPTH.recharge, need_black: true };
    protected readonly activity = BONUSES[0].type;
    protected readonly titleText = TEXT.rechargeGifts;
    protected override dailyAchieveGiftAchType = GOAL.bonusPackagesGift;

    private get passLeft(): number {
        return Math.max(0, ownAttr(ATTR.payWeekEnd) - SerTimeMgr.Ins.NowRelSec);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ATTR.payWeekEnd, this.OnUpdateUI);
        for (const { type } of BONUSES) BsnsSerInfoMgr.Ins.CheckInit(type);
    }

    protected override leftTime(): number {
        return SerTimeMgr.Ins.getLeftTimeToday();
    }

    protected override showList(): void {
        const rows = BONUSES.flatMap(({ type, text }) => {
            const step = BsnsSerInfoMgr.Ins.GetFirstGetItem(type) ?? stepsOf(type)[0];
            return step
                ? stepOfActivity(step, ui.text(text), {
                      items: s_gift.Ins.QueryImm(BsnsSerInfoMgr.Ins.GetInfo(type)?.giftId ?? 0),
                      pkg: step.maxPrg2,
                  })
                : [];
        });
        this.fill(rows, EventStepTbl);
    }

    protected override button(): PageButton {
        const left = this.passLeft;
        return {
            text: left ? ui.text(TEXT.bonusWeekCardRunning) : packagePriceText(CZHL_PAY_WEEK_RMB_ID),
            isOff: left > 0,
            tap: () => AddRmbMgr.Ins.PrepareToBuy2(CZHL_PAY_WEEK_RMB_ID),
        };
    }
    protected override buttonNote(): string {
        return this.passLeft
            ? ui.text(TEXT.bonusWeekCardLeft, FormatDDHHMM_CN(this.passLeft), BONUS_PASS_PERCENT)
            : ui.text(TEXT.bonusWeekCardHint, packagePremium(CZHL_PAY_WEEK_RMB_ID), BONUS_PASS_PERCENT);
    }
}

// Stages of a sum, with a costume on show

/** The activities of VIP 7 and VIP 8. */
abstract class WndVipStages extends WndPaidPage {
    /** One tap claims all stages that are due, not just the first. */
    protected abstract readonly claimsAll: boolean;

    protected override get head(): string {
        return 'event_stage_png';
    }

    protected override get text(): string {
        const [first] = stepsOf(this.activity);
        return first ? ui.text(TEXT.rechargedOfNeeded, inCents(Math.min(first.curPrg1, first.maxPrg1)), inCents(first.maxPrg1)) : '';
    }

    protected override get steps(): BsnsSerInfoItem[] {
        return [...stepsOf(this.activity)];
    }

    protected override stepView(step: BsnsSerInfoItem): EventStep {
        return stepOfActivity(step, ui.text(TEXT.rechargeEventDay, step.maxPrg3), {
            claim: () => BsnsSerInfoMgr.Ins.AskGetAward(step),
        });
    }

    /** The player in the costume that the activity offers. */
    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const model = this.curSkin?.model,
            hero = VQCardInfoMgr.Ins.GetHeroInfo();
        ui.ShowCtrl(model, true);
        if (!model || !hero) return;
        ui.SetUIMapRole(model, hero.TypeID, ownAttr(ATTR.vipLevel), hero.GetShow());
        for (const card of s_suit_type.Ins.Query(VIP_STAGE_SUITS[this.activity] ?? 0)?.card_type_arr ?? []) {
            const row = s_card.Ins.Query(card);
            if (row?.mainType === CARD_KIND.dress) model.SetDress(card, row.init_rank);
            else if (row?.mainType === CARD_KIND.mount) model.SetMount(card, row.init_rank);
            else if (row?.mainType === CARD_KIND.weapon) model.SetWeapon(card, row.init_rank);
            else if (row?.mainType === CARD_KIND.wing) model.SetWing(card, row.init_rank);
            else if (row?.mainType === CARD_KIND.talisman) model.SetTalisman(card, row.init_rank);
        }
    }

    protected override button(): PageButton | null {
        const [first] = stepsOf(this.activity);
        if (!first || this.isOver) return null;
        const isLit = BsnsSerInfoMgr.Ins.IsCanGet(this.activity),
            isDone = !isLit && first.curPrg1 >= first.maxPrg1;
        if (!first.curPrg1 || (!isLit && !isDone)) return { text: ui.text(TEXT.goRecharge), tap: () => CfgOpFunc(JUMP.recharge) };
        return { text: ui.text(isDone ? TEXT.awardClaimed : TEXT.claimStepAward), isOff: isDone, isLit, tap: () => this.claim() };
    }

    private claim(): void {
        const due = stepsOf(this.activity).find(it => it.canGet);
        if (this.claimsAll) claimSteps(this.activity);
        else if (due) tapStep(due);
    }
}

export class WndZxVipSeven extends WndVipStages {
    static get Ins(): WndZxVipSeven {
        return Ins(WndZxVipSeven);
    }
    static wnd = { id: WND.vipSevenActivity, skin: 'PaidWindowSkin', zVal: DEPTH.recharge, need_black: true };
    protected readonly activity = ACTIVITY.vipSeven;
    protected readonly titleText = TEXT.vipSevenOffer;
    protected readonly claimsAll = false;
}

export class WndZxVipEight extends WndVipStages {
    static get Ins(): WndZxVipEight {
        return Ins(WndZxVipEight);
    }
    static wnd = { id: WND.vipEightActivity, skin: 'PaidWindowSkin', zVal: DEPTH.recharge, need_black: true };
    protected readonly activity = ACTIVITY.vipEight;
    protected readonly titleText = TEXT.vipEightOffer;
    protected readonly claimsAll = true;
}
