import { BsnsSerInfoMgr, checkBagRoom, ITEM, MainCommon, payOnce, ui, VQComStr, type BsnsSerInfoItem } from '#game';
import { MsgML, stepOfActivity, WndActivityPage, type EventStep } from '#late';
import type { Button, Component } from '#engine';

const STR_BUY = 77260010,
    STR_CLAIM_ALL = 38400492,
    STR_BOUGHT = 77260011,
    STR_DAY = 77260012,
    STR_WAITS = 77260013,
    STR_NOT_BOUGHT = 34000639,
    STR_TEXT = 77260014;

/**
 * A fund: paid once with premium money, it pays back a step a day. A subclass names the `activity` and the `price`, and overrides
 * `askToInvest` where a question comes first. Its skin is `FundWindowSkin`, or `FundPageSkin` inside a hub.
 */
export abstract class WndFund<S extends { page: Component; invest: Button }> extends WndActivityPage<S> {
    protected abstract readonly price: number;

    protected override get head(): string {
        return 'event_recharge_png';
    }
    protected override get text(): string {
        return VQComStr.Ins.Format(STR_TEXT, this.price);
    }
    /** In the order of their days. */
    protected override get steps(): BsnsSerInfoItem[] {
        return this.info?.vecItem ?? [];
    }
    protected get isBought(): boolean {
        return this.steps[0]?.curPrg1 > 0;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvtObj(this.curSkin?.invest, this.onInvest);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const canClaim = this.steps.some(step => step.canGet),
            invest = this.curSkin?.invest;
        ui.SetBtnText(
            invest,
            this.isBought ? VQComStr.Ins.Get(canClaim ? STR_CLAIM_ALL : STR_BOUGHT) : VQComStr.Ins.Format(STR_BUY, this.price),
        );
        ui.SetEnable(invest, !this.isBought || canClaim);
    }

    protected override stepView(step: BsnsSerInfoItem): EventStep {
        const { maxPrg2: day, curPrg2: passed } = step,
            waits = this.isBought && passed < day;
        return stepOfActivity(step, VQComStr.Ins.Format(STR_DAY, day), {
            progress: waits ? VQComStr.Ins.Format(STR_WAITS, day - passed) : '',
            go: this.isBought ? null : () => this.askToInvest(),
            goText: VQComStr.Ins.Get(STR_NOT_BOUGHT),
        });
    }

    /** Buys the fund, or claims every step that waits. */
    private onInvest(): void {
        if (!this.isBought) return this.askToInvest();
        for (const step of this.steps) if (step.canGet && checkBagRoom()) BsnsSerInfoMgr.Ins.AskGetAward(step);
    }

    protected askToInvest(): void {
        payOnce(() => this.buy());
    }

    /** Pays, if the player has enough. */
    protected buy(): void {
        if (MainCommon.CheckItemNumWithTip(ITEM.premiumMoney, this.price, true)) MsgML.CreateActivityBuyReq(this.activity).send();
    }
}
