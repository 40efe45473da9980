import { Ins, Observer, UIMgr } from '#core';
import {
    DEPTH,
    EVT_PET_EQUIP,
    ITEM,
    ITEM_ATTR,
    MainCommon,
    MsgVX4,
    partN,
    PET_RECAST,
    petPieceAttrs,
    petWearerOf,
    s_equip,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    type VQItemInfo,
} from '#game';
import { PET_PIECE_QUALITY, petPieceQuality, s_pet_equip_refine, setEquipAttr, showPetSkillDesc, WndPetEquipBag } from '#late';
import type { PetRecastSideSkin, PetRecastSkin } from '#types';
import { TEXT } from '#texts';

/** Gives a piece the attributes or the skill of another one of its position, which is used up. */
export class WndPetEquipRecast extends WndBase<PetRecastSkin> {
    static get Ins(): WndPetEquipRecast {
        return Ins(WndPetEquipRecast);
    }
    static wnd = { id: WND.petEquipmentRecast, skin: 'PetRecastSkin', zVal: DEPTH.petPieceRecast, need_black: true };

    private itemUid = 0;
    private costItemUid = 0;
    private curTab: number = PET_RECAST.skill;

    private get position(): number {
        return s_equip.Ins.QueryPos(VQComAttrMgr.Ins.QueryItem(this.itemUid)?.TypeID ?? 0);
    }

    private get cost(): [type: number, count: number] {
        return [s_pet_equip_refine.Ins.QueryType(this.position), s_pet_equip_refine.Ins.QueryNum(this.position)];
    }

    openFor(uid: number): void {
        if (uid !== this.itemUid) this.costItemUid = 0;
        this.itemUid = uid;
        UIMgr.Ins.OpenWindow(WND.petEquipmentRecast);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('rb1', () => {
            this.curTab = ui.GetSelectionVal(this.curSkin?.rb1);
            this.OnUpdateUI();
        });
        this.AddEvtObj(this.curSkin?.material.item, this.choose);
        this.AddClickCTEvt('btn', this.recast);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_PET_EQUIP, this.OnUpdateUI);
        this.listen(VQAttrObserver, ITEM.petEquipRecastItem, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            chosen = VQComAttrMgr.Ins.QueryItem(this.costItemUid),
            material = chosen && !petWearerOf(chosen) ? chosen : null;
        if (!skin) return;
        ui.SetSelectionVal(skin.rb1, this.curTab);
        ui.SetStr(skin.hint, this.curTab === PET_RECAST.skill ? TEXT.recastTakesSkills : TEXT.recastTakesAttributes);
        this.showSide(skin.piece, VQComAttrMgr.Ins.QueryItem(this.itemUid));
        this.showSide(skin.material, material);
        ui.SetEnable(skin.btn, !!material);
        MainCommon.showCost(skin.cost_item, skin.cost_num, ...this.cost);
    }

    private showSide(side: PetRecastSideSkin, piece: VQItemInfo | null): void {
        MainCommon.SetItemByIdEff(side.item, piece?.TypeID ?? 0);
        ui.ShowCtrl(side.add, !piece);
        ui.ShowCtrl(side.Name, !!piece);
        ui.ShowCtrl(side.sx_G, !!piece && this.curTab === PET_RECAST.attributes);
        ui.ShowCtrl(side.jn_G, !!piece && this.curTab === PET_RECAST.skill);
        if (!piece) return;
        MainCommon.SetItemName(side.Name, piece.TypeID);
        showPetSkillDesc(side.skill, piece.GetAttr(ITEM_ATTR.petSkill));
        petPieceAttrs(piece).forEach(([type, value], n) => setEquipAttr(partN(side, 'bfb', n + 1)!, type, value, petPieceQuality(piece)));
    }

    private choose(): void {
        const fits = (piece: VQItemInfo) =>
            piece.ID !== this.itemUid &&
            !petWearerOf(piece) &&
            s_equip.Ins.QueryPos(piece.TypeID) === this.position &&
            petPieceQuality(piece) >= PET_PIECE_QUALITY.golden;
        WndPetEquipBag.Ins.openFor(uid => {
            this.costItemUid = uid;
            this.OnUpdateUI();
        }, fits);
    }

    private recast(): void {
        if (MainCommon.requireItems(...this.cost)) MsgVX4.FefinePetEquipReq(this.curTab, this.itemUid, this.costItemUid).send();
    }
}
