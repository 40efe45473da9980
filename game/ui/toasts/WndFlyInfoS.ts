import { FLY_WND, FlyWndBase, ui, type DFlyWndTipData, type FlyWndData } from '#game';
import type { FlyGetbattleInfoSkin } from '#types';

export class WndFlyInfoS extends FlyWndBase<FLY_WND.textSmall, FlyGetbattleInfoSkin> {
    constructor(data: FlyWndData<FLY_WND.textSmall>) {
        super(data, 'FlyGetbattleInfoSkin', false, true);
    }

    protected override fill(parts: FlyGetbattleInfoSkin, { text }: DFlyWndTipData): void {
        ui.SetTextFlow(parts.text, text);
    }
}
