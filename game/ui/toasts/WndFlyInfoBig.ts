import { FLY_WND, FlyWndBase, ui, type DFlyWndTipData, type FlyWndData } from '#game';
import type { FlyGetInfoBigSkin } from '#types';

export class WndFlyInfoBig extends FlyWndBase<FLY_WND.textBig, FlyGetInfoBigSkin> {
    constructor(data: FlyWndData<FLY_WND.textBig>) {
        super(data, 'FlyGetInfoBigSkin', true);
    }

    protected override fill(parts: FlyGetInfoBigSkin, { text }: DFlyWndTipData): void {
        ui.SetTextFlow(parts.text, text);
    }
}
