import { AttrFlyWndBase, GetPercent, ui, type CardAttrUpData } from '#game';
import type { SxbzSkin } from '#types';

/** An attribute and its gain. */
export class WndCardAttrUpInfo extends AttrFlyWndBase<SxbzSkin, CardAttrUpData> {
    override wndSkinName = 'sxbz_Skin';

    protected override fill(parts: SxbzSkin, { desc, value, isRate }: CardAttrUpData): void {
        const text = isRate ? GetPercent(value / 100) : value;
        ui.SetText(parts.title, desc);
        ui.SetText(parts.title2, value >= 0 ? `+${text}` : text);
    }
}
