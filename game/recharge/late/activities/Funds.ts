import { Ins, UIMgr } from '#core';
import {
    AchieveMgr,
    ACTIVITY,
    AddRmbMgr,
    ATTR,
    BsnsSerInfoMgr,
    CHOICE,
    DEPTH,
    FUND_INVEST_COST,
    FUND_INVEST_COST2,
    FUND_LEV_PRICE,
    GOAL,
    HALL_FUNDS,
    LEVEL_FUNDS,
    MainCommon,
    MsgVX4,
    ownAttr,
    s_rmbpackage_lev,
    s_sys_open_limit,
    SYSTEM,
    VQAttrObserver,
    WND,
    type BsnsSerInfoItem,
    ui,
} from '#game';
import {
    fundReturn,
    packagePremium,
    stepOfActivity,
    stepsOf,
    WndFund,
    WndPageHub,
    WndPaidPage,
    type EventStep,
    type HubPage,
    type PageButton,
} from '#late';
import { TEXT } from '#texts';

// Funds that pay once a day

export class WndFundInvest extends WndFund {
    static get Ins(): WndFundInvest {
        return Ins(WndFundInvest);
    }
    static wnd = { id: WND.investmentFund, skin: 'PaidWindowSkin', zVal: DEPTH.recharge, need_black: true };
    protected readonly activity = ACTIVITY.investmentFund;
    protected readonly price = FUND_INVEST_COST;
    protected override readonly questionKey = CHOICE.investmentFund;
    protected override dailyAchieveGiftAchType = GOAL.investmentFundGift;
}

export class WndFundInvest2 extends WndFund {
    static get Ins(): WndFundInvest2 {
        return Ins(WndFundInvest2);
    }
    static wnd = { id: WND.secondInvestmentFund, skin: 'PaidWindowSkin', zVal: DEPTH.recharge, need_black: true };
    protected readonly activity = ACTIVITY.secondInvestmentFund;
    protected readonly price = FUND_INVEST_COST2;
}

// Funds that pay at levels of the player

/** The level from which on a fund is offered. */
const fundLevel = (type: number): number => stepsOf(type)[0]?.maxPrg3 ?? 0;

/** The level funds, each on a page. */
export class WndFundMain extends WndPageHub {
    static get Ins(): WndFundMain {
        return Ins(WndFundMain);
    }
    static wnd = { id: WND.fundHub, skin: 'PageHubSkin', zVal: DEPTH.recharge, need_black: true };

    protected readonly title = TEXT.levelFund;

    /** A fund that is done makes room for the next one, or else for the one before. */
    override OnUpdateUI(): void {
        const at = LEVEL_FUNDS.indexOf(this.curPage);
        if (at >= 0 && !isOffered(this.curPage) && !this.isWaiting())
            this.curPage = [...LEVEL_FUNDS.slice(at), ...LEVEL_FUNDS.slice(0, at).reverse()].find(isOffered) ?? 0;
        super.OnUpdateUI();
    }

    protected override isWaiting(): boolean {
        return LEVEL_FUNDS.some(type => BsnsSerInfoMgr.Ins.NeedRefreshContent(type));
    }

    protected get pages(): readonly HubPage[] {
        return LEVEL_FUNDS.map(type => ({
            key: type,
            label: ui.text(TEXT.fundLevel, fundLevel(type)),
            icon: 'act_chest_png',
            wnd: WND.levelFund,
            args: () => [type],
            shows: () => isOffered(type),
            // Each page has the gift of the day.
            lit: () =>
                BsnsSerInfoMgr.Ins.GetFlag(type) ||
                (type === LEVEL_FUNDS.find(isOffered) && AchieveMgr.Ins.CanGetByAchType(GOAL.levelFundGift)),
        }));
    }
}

function isOffered(type: number): boolean {
    return (
        stepsOf(type).length > 0 &&
        MainCommon.CheckTeamLev(fundLevel(type)) &&
        !BsnsSerInfoMgr.Ins.hasAllGot(type, 1) &&
        (type !== LEVEL_FUNDS[0] || s_sys_open_limit.Ins.checkOpen(SYSTEM.levelFund))
    );
}

/** The fund that the welfare hall shows; 0 for none. */
export function hallFund(): number {
    const [first, second] = HALL_FUNDS,
        type = BsnsSerInfoMgr.Ins.GetItem(second)?.curPrg1 ? second : first;
    return stepsOf(type).length && !BsnsSerInfoMgr.Ins.hasAllGot(type, 1) ? type : 0;
}

/** One level fund: a package that pays at each of some levels. */
export class WndFundLev extends WndPaidPage {
    static get Ins(): WndFundLev {
        return Ins(WndFundLev);
    }
    static wnd = { id: WND.levelFund, skin: 'PaidPageSkin' };

    protected activity = LEVEL_FUNDS[0];
    protected override dailyAchieveGiftAchType = GOAL.levelFundGift;

    protected get titleText(): number {
        return this.isOfHall ? TEXT.growthFund : TEXT.levelFund;
    }
    private get isOfHall(): boolean {
        return HALL_FUNDS.includes(this.activity as 94);
    }

    openFor(type: number): void {
        this.activity = type;
        UIMgr.Ins.OpenWindow(WND.levelFund);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
    }

    /** In the welfare hall the next fund takes the place of one that is done. */
    override OnUpdateUI(): void {
        if (this.isOfHall) this.activity = hallFund() || this.activity;
        super.OnUpdateUI();
    }

    private get pkg(): number {
        return stepsOf(this.activity)[0]?.maxPrg2 ?? 0;
    }

    private get price(): number {
        return FUND_LEV_PRICE[this.activity] ?? s_rmbpackage_lev.Ins.Query(this.pkg)?.rmb_by_yuan ?? 0;
    }

    private get isBought(): boolean {
        return (stepsOf(this.activity)[1]?.curPrg2 ?? 0) > 0;
    }

    protected override get text(): string {
        return ui.text(TEXT.fundPriceAndReturn, this.price, packagePremium(this.pkg), fundReturn(this.steps));
    }

    protected override get steps(): BsnsSerInfoItem[] {
        return super.steps.filter(it => it.maxPrg1 > 0);
    }

    /** The level at which it can be bought. */
    private get levelToBuy(): number {
        return stepsOf(this.activity)[1]?.maxPrg3 ?? 0;
    }

    private get whyNotYet(): string {
        if (this.isBought) return ui.text(TEXT.fundLevelTooLow);
        const { levelToBuy } = this;
        return ownAttr(ATTR.level) < levelToBuy ? ui.text(TEXT.fundNeedsLevel, levelToBuy) : ui.text(TEXT.claimNeedsFund);
    }

    protected override stepView(step: BsnsSerInfoItem): EventStep {
        const level = ownAttr(ATTR.level);
        return stepOfActivity(step, ui.text(TEXT.goalFundLevel, step.maxPrg1), {
            progress: level < step.maxPrg1 ? `${level}/${step.maxPrg1}` : '',
            notYet: {
                label: ui.text(this.isBought ? TEXT.goalNotYetReached : TEXT.fundNotBought),
                reason: this.whyNotYet,
            },
            needsNoRoom: true,
        });
    }

    protected override button(): PageButton | null {
        const isLit = this.steps.some(it => it.canGet);
        if (!this.isBought && ownAttr(ATTR.level) < this.levelToBuy) return null;
        return {
            text: this.isBought ? ui.text(TEXT.claimAll) : ui.text(TEXT.investInFund, this.price),
            isLit,
            refusal: this.isBought && !isLit && TEXT.nothingToClaim,
            tap: () => this.onGet(),
        };
    }

    private onGet(): void {
        const due = this.steps.filter(it => it.canGet).map(it => it.id);
        if (!this.isBought) AddRmbMgr.Ins.PrepareToBuy2(this.pkg);
        else if (due.length) MsgVX4.AskOneKeyActAward(due.length, due).send();
    }
}
