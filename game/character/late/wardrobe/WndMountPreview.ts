import { Ins, UIMgr, type WND_REG } from '#core';
import { DEPTH, MainCommon, s_card, showAttrRows, ui, VQCardInfoMgr, WND, WndBase } from '#game';
import { showLookModel } from '#late';
import type { LookBonusSkin } from '#types';
import { TEXT } from '#texts';

/** What all activated looks of a kind give, beside the picture of one of them. */
export class WndMountPreview extends WndBase<LookBonusSkin> {
    static get Ins(): WndMountPreview {
        return Ins(WndMountPreview);
    }
    static wnd: WND_REG = { id: WND.skinBonus, skin: 'LookBonusSkin', zVal: DEPTH.mountPreview, need_black: true };

    private typeId = 0;

    OpenFor(typeId: number): void {
        this.typeId = typeId;
        UIMgr.Ins.OpenWindow((this.constructor as typeof WndMountPreview).wnd.id);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            kind = s_card.Ins.getHeroType(this.typeId);
        if (!skin || !kind) return;
        const activated = VQCardInfoMgr.Ins.ShowInfo(kind),
            absorbed = VQCardInfoMgr.Ins.SkinAvtShowInfo(kind);
        skin.frame.title = s_card.Ins.GetTypeDesc(kind) + ui.text(TEXT.totalBonus);
        showLookModel(skin.model, kind, this.typeId);
        showAttrRows(skin.activated, { row: 'attr', name: 'attr_name', value: 'attr_value' }, activated.tattr);
        showAttrRows(skin.absorbed, { row: 'attr', name: 'attr_name', value: 'attr_value' }, absorbed.tattr);
        ui.SetText(skin.power, MainCommon.MoneyFormate(activated.tbp + absorbed.tbp));
    }
}

/** The same for fashions and titles. */
export class WndFashionPreview extends WndMountPreview {
    static override get Ins(): WndFashionPreview {
        return Ins(WndFashionPreview);
    }
    static override wnd = { id: WND.wardrobeBonus, skin: 'LookBonusSkin', need_black: true };
}
