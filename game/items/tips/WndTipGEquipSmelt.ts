import { Ins, type WND_REG } from '#core';
import { DEPTH, WND, WndTipGEquip } from '#game';

/** The tip of god equipment in the smelting choice. */
export class WndTipGEquipSmelt extends WndTipGEquip {
    static override get Ins(): WndTipGEquipSmelt {
        return Ins(WndTipGEquipSmelt);
    }
    static override wnd: WND_REG = { id: WND.godEquipmentSmeltTip, skin: 'Tips_god_equipSkin', zVal: DEPTH.tip, need_black: true };
}
