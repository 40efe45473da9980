import { FLY_WND, FlyWndBase, SUCCESS_COLOR, ui, type DFlyWndTipData, type FlyWndData } from '#game';
import type { FlyGetInfoSkin } from '#types';

export class WndFlyInfo extends FlyWndBase<FLY_WND.text, FlyGetInfoSkin> {
    constructor(data: FlyWndData<FLY_WND.text>) {
        super(data, 'FlyGetInfoSkin', true);
    }

    protected override fill(parts: FlyGetInfoSkin, { text, textColor = 0xffffff }: DFlyWndTipData): void {
        ui.SetImg(parts.img_bg, textColor === SUCCESS_COLOR ? 'toast_ok_png' : 'toast_err_png');
        ui.SetTextFlow(parts.text, text);
        ui.SetTxtColor(parts.text, textColor);
    }
}
