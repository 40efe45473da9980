import { Ins, Observer } from '#core';
import {
    BtlPosMgr,
    EVT_FORMATION,
    EVT_ITEM_CREATED,
    EVT_ITEMS_DECOMPOSED,
    EVT_PET_EQUIP,
    EVT_PET_EQUIP_TAKEN_APART,
    Flag,
    FLAG,
    isPetEquipPosOpen,
    ITEM_ATTR,
    MainCommon,
    partN,
    PET_EQUIP_POSITIONS,
    PET_TAB,
    PetEquipMgr,
    petPieceAttrs,
    petWearerOf,
    s_equip,
    s_pet_equip_open_limit,
    ui,
    WND,
    WndComponentBase,
    type CardBaseInfo,
    type CardInfo,
} from '#game';
import {
    petEquipAttrTbl,
    petEquipSkillTbl,
    petLinesLayout,
    petPosName,
    petTilesLayout,
    WndPetEquipBag,
    WndPetInfo,
    WndPetPageBase,
} from '#late';
import type { PetEquipPageSkin, PetGearSkin } from '#types';
import { TEXT } from '#texts';

const VIEW = { attributes: 0, skills: 1 };

/** The six positions of a pet with the sum of what it wears, in the host's part `lingqi_g`. */
export class WndPetEquip extends WndComponentBase<PetGearSkin> {
    override subskinName = 'lingqi_g';
    curType = VIEW.attributes;
    private card: CardInfo | null = null;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], petEquipSkillTbl, petLinesLayout());
        ui.InitList(this.curSkin?.list1, [], petEquipAttrTbl, petTilesLayout(2));
        for (const pos of PET_EQUIP_POSITIONS) this.AddEvtObj(partN(this.curSkin, 'equip', pos), () => this.onEquip(pos));
        for (const part of ['btn_left', 'btn_right'] as const) this.AddEvt(part, this.switchView);
        this.AddEvt('lqw', () => ui.openFor(WND.petEquipmentHouse));
        this.AddEvt('lqtj', () => ui.openFor(WND.petEquipmentHandbook));
    }

    override OnInit(): void {
        super.OnInit();
        this.card = null;
        for (const event of [EVT_PET_EQUIP, EVT_PET_EQUIP_TAKEN_APART, EVT_ITEMS_DECOMPOSED, EVT_ITEM_CREATED, EVT_FORMATION])
            this.listen(Observer, event, this.OnUpdateUI);
    }

    show(card: CardInfo | null): void {
        this.card = card;
        PetEquipMgr.Ins.checkToAsk(card?.ID ?? 0);
        this.OnUpdateUI();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { card, curSkin: skin } = this;
        if (!card || !skin) return;
        const worn = PET_EQUIP_POSITIONS.flatMap(pos => this.showPosition(card, pos) ?? []),
            skills = worn.map((piece): number => piece.GetAttr(ITEM_ATTR.petSkill)).filter(skill => skill),
            sums: Record<number, number> = {};
        for (const [type, value] of worn.flatMap(petPieceAttrs)) if (value) sums[type] = (sums[type] ?? 0) + value;
        ui.SetListData(skin.list, skills);
        ui.SetListData(
            skin.list1,
            Object.entries(sums).map(([type, values]) => ({ type: Number(type), values })),
        );
        ui.ShowCtrl(skin.lqjn, this.curType === VIEW.skills);
        ui.ShowCtrl(skin.lqsx, this.curType === VIEW.attributes);
        ui.ShowCtrl(skin.hint, !(this.curType === VIEW.skills ? skills : worn).length);
    }

    /** Shows what the card wears on a position, and returns that piece. */
    private showPosition(card: CardInfo, pos: number) {
        const skin = this.curSkin,
            isOpen = isPetEquipPosOpen(card, pos),
            piece = isOpen ? PetEquipMgr.Ins.getEquipInfo(card.ID, pos) : null;
        ui.ShowCtrl(partN(skin, 'lock', pos), !isOpen);
        ui.ShowCtrl(partN(skin, 'name', pos), isOpen && !piece);
        ui.SetText(partN(skin, 'js', pos), isOpen ? petPosName(pos) : openRankText(pos));
        ui.ShowCtrl(partN(skin, 'red', pos), BtlPosMgr.Ins.isInBtl(card) && PetEquipMgr.Ins.isHasBetterEquipByPos(card.ID, pos));
        MainCommon.SetItemByIdEff(partN(skin, 'equip', pos), piece?.TypeID ?? 0);
        return piece;
    }

    private switchView(): void {
        this.curType = this.curType === VIEW.skills ? VIEW.attributes : VIEW.skills;
        this.OnUpdateUI();
    }

    private onEquip(pos: number): void {
        const { card } = this;
        if (!card) return;
        const worn = PetEquipMgr.Ins.getEquipInfo(card.ID, pos);
        if (worn) return ui.openFor(WND.petEquipmentTip, worn.ID, card.ID, true);
        if (!isPetEquipPosOpen(card, pos))
            return void ui.refuse(TEXT.petEquipmentNeedsLevel, s_pet_equip_open_limit.Ins.getOpenLev(pos) ?? 0);
        WndPetEquipBag.Ins.openFor(
            uid => PetEquipMgr.Ins.upEqp(card.ID, uid),
            piece => !petWearerOf(piece) && s_equip.Ins.QueryPos(piece.TypeID) === pos,
        );
    }
}

const openRankText = (pos: number) => ui.text(TEXT.slotUnlocksAtLevel, s_pet_equip_open_limit.Ins.getOpenLev(pos) ?? '');

/** The hub's page of equipment. */
export class WndPetEquipPage extends WndPetPageBase<PetEquipPageSkin> {
    static get Ins(): WndPetEquipPage {
        return Ins(WndPetEquipPage);
    }
    static wnd = { id: WND.petEquipment, skin: 'PetEquipPageSkin' };

    override get ComponentClses() {
        return [...super.ComponentClses, WndPetEquip];
    }

    openFor(petType = 0): void {
        WndPetInfo.Ins.OpenFor(PET_TAB.equipment, petType);
    }

    override hasDot(pet: CardBaseInfo): boolean {
        return pet.isValid() && !!Flag.Get(FLAG.petEquip, pet.idCard);
    }

    override updPage(): void {
        super.updPage();
        this.getComponent(WndPetEquip)!.show(this.getCardInfo());
    }
}
