import { askToPay, BsnsSerInfoMgr, ITEM, MainCommon, type BsnsSerInfoItem, type ChoiceId, ui } from '#game';
import { claimSteps, MsgML, stepOfActivity, WndPaidPage, type EventStep, type PageButton } from '#late';
import { TEXT } from '#texts';

/** What all steps of a fund pay back in premium money. */
export const fundReturn = (steps: readonly BsnsSerInfoItem[]): number =>
    steps.flatMap(it => it.itemObj).reduce((sum, it) => sum + (it.idItemType === ITEM.premiumMoney ? it.unItemAmount : 0), 0);

/**
 * A fund: paid once with premium money, it pays back a step a day. A subclass names the `activity` and the `price`.
 * Its skin is `PaidWindowSkin`, or `PaidPageSkin` inside a hub.
 */
export abstract class WndFund extends WndPaidPage {
    protected abstract readonly price: number;
    protected override readonly titleText: number = TEXT.investmentFund;
    /** With {0} for the price. `questionKey` lets the player switch it off. */
    protected readonly question: number = TEXT.askBuyFund;
    protected readonly questionKey?: ChoiceId;

    protected override get text(): string {
        const sum = fundReturn(this.steps);
        return ui.text(sum ? TEXT.fundDescriptionAndReturn : TEXT.fundDescription, this.price, sum);
    }
    /** In the order of their days. */
    protected override get steps(): BsnsSerInfoItem[] {
        return [...(this.info?.vecItem ?? [])];
    }
    private get isBought(): boolean {
        return this.steps[0]?.curPrg1 > 0;
    }

    protected override button(): PageButton | null {
        if (!this.steps.length) return null;
        if (!this.isBought) return { text: ui.text(TEXT.buyFund, this.price), tap: () => this.invest() };
        const isLit = this.steps.some(step => step.canGet);
        return {
            text: ui.text(isLit ? TEXT.claimAll : TEXT.fundBought),
            isOff: !isLit,
            isLit,
            tap: () => claimSteps(this.activity),
        };
    }

    /** A late buyer gets all of it, too. */
    protected override buttonNote(): string {
        return this.leftTime() === Infinity ? '' : ui.text(TEXT.fundRestByMail);
    }

    protected override stepView(step: BsnsSerInfoItem): EventStep {
        const { maxPrg2: day, curPrg2: passed } = step,
            waits = this.isBought && passed < day;
        return stepOfActivity(step, ui.text(TEXT.fundDay, day), {
            progress: waits ? ui.text(TEXT.fundDaysToWait, day - passed) : '',
            notYet: this.isBought ? undefined : { label: ui.text(TEXT.fundNotBought), reason: ui.text(TEXT.buyFundFirst) },
        });
    }

    private invest(): void {
        const isOpen = (type: number) => BsnsSerInfoMgr.Ins.GetLeftTime(type) > 0;
        if (!isOpen(this.activity)) ui.refuse(TEXT.eventHasEnded);
        else if (this.canPay())
            askToPay(
                () => (isOpen(this.activity) ? ui.text(this.question, this.price) : ''),
                () => this.buy(this.activity),
                this.questionKey,
            );
    }

    /** Tells what is missing. */
    private canPay(): boolean {
        return MainCommon.requireItems(ITEM.premiumMoney, this.price);
    }

    private buy(activity: number): void {
        if (this.canPay()) MsgML.CreateActivityBuyReq(activity).send();
    }
}
