import { AttrFlyWndBase, ui, type CardAttrUpData } from '#game';
import type { SxbzSkin } from '#types';

/** An attribute and its gain. */
export class WndCardAttrUpInfo extends AttrFlyWndBase<SxbzSkin, CardAttrUpData> {
    override wndSkinName = 'sxbz_Skin';

    protected override fill(parts: SxbzSkin, { desc, value }: CardAttrUpData): void {
        ui.SetText(parts.title, desc);
        ui.SetText(parts.title2, value >= 0 ? `+${value}` : value);
    }
}
