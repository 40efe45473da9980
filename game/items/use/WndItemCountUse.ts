import { Ins } from '#core';
import { DEPTH, MsgVX2, SoulPackage, ui, WND, WndItemCountBase } from '#game';

/** Opens soul packages. The count is in whole packages, and the request does not carry it. */
export class WndItemCountUse extends WndItemCountBase {
    static get Ins(): WndItemCountUse {
        return Ins(WndItemCountUse);
    }
    static wnd = { id: WND.soulPackageOpen, skin: 'Item_batch_useSkin', zVal: DEPTH.tip + 1, need_black: true, noEntrance: true };

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.ShowCtrl(this.curSkin?.btnCheck, false);
    }

    protected override most(): number {
        return super.most() / (SoulPackage[this.itemType]?.[0] ?? 1);
    }

    protected use(type: number): boolean {
        return MsgVX2.UseSoulOpenPackageReq(type).send();
    }
}
