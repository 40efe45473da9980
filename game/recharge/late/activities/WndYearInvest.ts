import { Ins } from '#core';
import { ACTIVITY, WND, YEAR_FUND } from '#game';
import { WndFund } from '#late';
import { TEXT } from '#texts';

/** The year's fund. */
export class WndYearInvest extends WndFund {
    static get Ins(): WndYearInvest {
        return Ins(WndYearInvest);
    }
    static wnd = { id: WND.yearFund, skin: 'PaidWindowSkin', need_black: true };

    protected readonly activity = ACTIVITY.yearFund;
    protected readonly price = YEAR_FUND;
    protected override readonly titleText = TEXT.yearFund;
}
