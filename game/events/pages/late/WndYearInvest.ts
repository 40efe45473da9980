import { Ins } from '#core';
import { VQComStr, WND, YEAR_FUND } from '#game';
import { WndFund } from '#late';
import type { FundWindowSkin } from '#types';

/** The year's fund. */
export class WndYearInvest extends WndFund<FundWindowSkin> {
    static get Ins(): WndYearInvest {
        return Ins(WndYearInvest);
    }
    static wnd = { id: WND.yearFund, skin: 'FundWindowSkin', need_black: true };

    protected readonly price = YEAR_FUND;
    protected get activity(): number {
        return 235;
    }
    protected override get title(): string {
        return VQComStr.Ins.Get(77260015);
    }
}
