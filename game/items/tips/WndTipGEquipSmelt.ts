import { Ins, type WND_REG } from '#core';
import { TIP_Z, WND, WndTipGEquip } from '#game';

/** The tip of god equipment in the smelting choice. */
export class WndTipGEquipSmelt extends WndTipGEquip {
    static override get Ins(): WndTipGEquipSmelt {
        return Ins(WndTipGEquipSmelt);
    }
    static override wnd: WND_REG = { id: WND.godEquipmentSmeltTip, skin: 'Tips_god_equipSkin', zVal: TIP_Z, need_black: TIP_Z, ani: true };
}
