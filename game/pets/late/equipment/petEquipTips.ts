import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    CARD_KIND,
    DEPTH,
    EVT_PET_EQUIP,
    MainCommon,
    PAPER_COLOR,
    partN,
    PET_EQUIP_POSITIONS,
    PetEquipMgr,
    s_equip,
    s_pet_equip_attr,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
    WND,
    WndBase,
    WndTipSkillBase,
} from '#game';
import {
    PET_PIECE_QUALITY,
    petEquipAttrTbl,
    petEquipSkillTbl,
    petLinesLayout,
    petPieceQuality,
    petPosName,
    petTilesLayout,
    s_pet_equip_skill,
    s_pet_equip_suit,
    type s_pet_equip_suit_item,
    setPetEquipByItemInfo,
    showPetSkillDesc,
    WndPetEquipCompose,
} from '#late';
import type {
    PetHandbookSkin,
    PetPieceTipSkin,
    PetSkillLineSkin,
    PetSuitSkillsSkin,
    PetSuitSkillsTipSkin,
    PetSuitTipSkin,
    SkillTipSkin,
} from '#types';
import { TEXT } from '#texts';

const HANDBOOK = { attributes: 1, skills: 2 };
const SUIT_SIZE = PET_EQUIP_POSITIONS.length;

/** One piece: its values, its skill and how far its suit is worn. */
export class WndPetEquipTip extends WndBase<PetPieceTipSkin> {
    static get Ins(): WndPetEquipTip {
        return Ins(WndPetEquipTip);
    }
    static wnd = { id: WND.petEquipmentTip, skin: 'PetPieceTipSkin', zVal: DEPTH.petPieceTip, need_black: true };

    private itemUID = 0;
    /** The pet that the tip is opened for, or 0. */
    private cardUID = 0;
    private showAct = false;

    private get suit() {
        return s_pet_equip_suit.Ins.queryByEquipID(VQComAttrMgr.Ins.QueryItem(this.itemUID)?.TypeID ?? -1);
    }

    openFor(itemUID: number, cardUID = 0, showAct = false): void {
        this.itemUID = itemUID;
        this.cardUID = cardUID;
        this.showAct = showAct;
        UIMgr.Ins.OpenWindow(WND.petEquipmentTip);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('xq', () => ui.openFor(WND.petSuitTip, this.suit?.id ?? 0, this.cardUID));
        this.AddEvt('btn1', () => ui.openFor(WND.petEquipmentRecast, this.itemUID));
        this.AddEvt('btn2', () => {
            PetEquipMgr.Ins.removeEqp(this.itemUID);
            this.SimpleClose();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_PET_EQUIP, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { suit, cardUID, showAct, curSkin: skin } = this,
            piece = VQComAttrMgr.Ins.QueryItem(this.itemUID);
        if (!piece || !skin) return;
        const quality = petPieceQuality(piece),
            worn = PetEquipMgr.Ins.wornBy(cardUID).filter(it => suit?.equipList.includes(it.TypeID)).length;
        setPetEquipByItemInfo(skin, piece);
        ui.SetImg(skin.bg, `zbdb_${quality - 1}_png`);
        ui.SetText(skin.equip_pos, petPosName(s_equip.Ins.QueryPos(piece.TypeID)));
        ui.ShowCtrl(skin.xq, !!suit);
        ui.SetBtnText(skin.xq, suit?.name ?? '');
        ui.showInLayout(skin.sj_g, !!cardUID && !!suit);
        for (const n of PET_EQUIP_POSITIONS) ui.ShowCtrl(partN(skin, 'rect', n), n <= worn);
        ui.SetText(skin.num1, `${worn}/${SUIT_SIZE}`);
        ui.showInLayout(skin.btn1, showAct && quality === PET_PIECE_QUALITY.top);
        ui.showInLayout(skin.btn2, showAct && !!cardUID);
    }
}

/** @param pieces marks the highest tier that so many pieces reach */
function showSuitSkills(parts: PetSuitSkillsSkin, suit: s_pet_equip_suit_item, pieces = 0): void {
    showPetSkillDesc(parts.txt2_1, suit.suit2_skill1);
    showPetSkillDesc(parts.txt4_1, suit.suit4_skill1);
    showPetSkillDesc(parts.txt4_2, suit.suit4_skill2);
    showPetSkillDesc(parts.txt6_1, suit.suit6_skill1);
    showPetSkillDesc(parts.txt6_2, suit.suit6_skill2);
    showPetSkillDesc(parts.txt6_3, suit.suit6_skill3);
    for (const tier of [1, 2, 3]) ui.ShowCtrl(partN(parts, 'get', tier), Math.floor(pieces / 2) === tier);
}

/** A suit's pieces, with those that a pet wears or the player holds, and its skills. */
export class WndPetEquipSuitTip extends WndBase<PetSuitTipSkin> {
    static get Ins(): WndPetEquipSuitTip {
        return Ins(WndPetEquipSuitTip);
    }
    static wnd = { id: WND.petSuitTip, skin: 'PetSuitTipSkin', zVal: DEPTH.petSuitTip, need_black: true };

    private suitID = 0;
    private cardUID = 0;

    openFor(suitID: number, cardUID = 0): void {
        this.suitID = suitID;
        this.cardUID = cardUID;
        UIMgr.Ins.OpenWindow(WND.petSuitTip);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('btn', () => {
            this.SimpleClose();
            // These windows would cover the one that opens now.
            for (const id of [WND.petEquipmentTip, WND.petEquipmentDismantleChosen]) UIMgr.Ins.CloseWindow(id);
            WndPetEquipCompose.Ins.openFor(this.suitID);
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { cardUID, curSkin: skin } = this,
            suit = s_pet_equip_suit.Ins.Query(this.suitID);
        if (!suit || !skin) return;
        let active = 0;
        for (const pos of PET_EQUIP_POSITIONS) {
            const type = suit.getEqpID(pos)!,
                isActive = cardUID ? PetEquipMgr.Ins.getEquipInfo(cardUID, pos)?.TypeID === type : MainCommon.CheckItemNum(type, 1);
            MainCommon.SetItemById(partN(skin, 'equip', pos), type);
            ui.SetAlpha(partN(skin, 'equip', pos), isActive ? 1 : 0.45);
            ui.SetStr(partN(skin, 'jhl', pos), cardUID ? TEXT.petEquipmentWorn : TEXT.petEquipmentOwned);
            ui.ShowCtrl(partN(skin, 'jhl', pos), isActive);
            if (isActive) active++;
        }
        ui.SetText(skin.Name, suit.name);
        ui.SetText(skin.num, `${active}/${SUIT_SIZE}`);
        showSuitSkills(skin.skills, suit, active);
    }
}

export class WndPetEquipSuitTipSimple extends WndBase<PetSuitSkillsTipSkin> {
    static get Ins(): WndPetEquipSuitTipSimple {
        return Ins(WndPetEquipSuitTipSimple);
    }
    static wnd = { id: WND.petSuitSkillsTip, skin: 'PetSuitSkillsTipSkin', zVal: DEPTH.petSuitTip, need_black: true };

    private suitID = 0;

    openFor(suitID: number): void {
        this.suitID = suitID;
        UIMgr.Ins.OpenWindow(WND.petSuitSkillsTip);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const suit = s_pet_equip_suit.Ins.Query(this.suitID);
        if (!suit || !this.curSkin) return;
        this.curSkin.frame.title = suit.name;
        showSuitSkills(this.curSkin.skills, suit);
    }
}

/** The best value of each attribute, and the skills that each position can roll. */
export class WndPetEquipSkillHandbook extends WndBase<PetHandbookSkin> {
    static get Ins(): WndPetEquipSkillHandbook {
        return Ins(WndPetEquipSkillHandbook);
    }
    static wnd = { id: WND.petEquipmentHandbook, skin: 'PetHandbookSkin', zVal: DEPTH.petPieceHandbook, need_black: true };

    private curTab = HANDBOOK.attributes;

    openFor(tab = HANDBOOK.attributes): void {
        this.curTab = tab;
        UIMgr.Ins.OpenWindow(WND.petEquipmentHandbook);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        ui.InitList(skin.yhd_list12, s_pet_equip_attr.Ins.getAttrList(), petEquipAttrTbl, petTilesLayout(2, 60));
        for (const pos of PET_EQUIP_POSITIONS) {
            ui.InitList(
                partN(skin, 'yhd_list', pos),
                s_pet_equip_skill.Ins.getSkillListByPos(pos) ?? [],
                petEquipSkillTbl,
                petLinesLayout(),
            );
            ui.SetText(partN(skin, 'pos', pos), petPosName(pos));
        }
        this.AddRbtEvt('r1', () => {
            this.curTab = ui.GetSelectionVal(skin.r1);
            this.OnUpdateUI();
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetSelectionVal(this.curSkin?.r1, this.curTab);
        ui.ShowCtrl(this.curSkin?.lqjn_G, this.curTab === HANDBOOK.attributes);
        ui.ShowCtrl(this.curSkin?.lqsx_G, this.curTab === HANDBOOK.skills);
    }
}

/** A pet's skill, with the equipment skills that strengthen it. */
export class WndTipSkillEqpUp extends WndTipSkillBase<SkillTipSkin> {
    static get Ins(): WndTipSkillEqpUp {
        return Ins(WndTipSkillEqpUp);
    }
    static wnd = { id: WND.skillEquipmentTip, skin: 'SkillTipSkin', zVal: DEPTH.gearSkillTip, need_black: true };

    private cardUID = 0;

    openFor(skillID: number, cardAttr = 0, cardUID = 0): void {
        // The talents of a god mercenary come with its type in place of a uid; it wears no pet equipment.
        const isPet = VQCardInfoMgr.Ins.GetCardInfoById(cardUID)?.mainType === CARD_KIND.mercenary;
        this.skillID = skillID;
        this.cardAttr = cardAttr;
        this.cardUID = isPet ? cardUID : 0;
        this.heroType = CARD_KIND.mercenary;
        this.active = !!cardUID;
        UIMgr.Ins.OpenWindow(WND.skillEquipmentTip);
    }

    isHasUpSkill(skill: number): boolean {
        return PetEquipMgr.Ins.isHasSkill(this.cardUID, skill);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], TipSkillEqpUpTbl, petLinesLayout());
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_PET_EQUIP, this.OnUpdateUI);
        PetEquipMgr.Ins.checkToAsk(this.cardUID);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const related = this.cardUID ? s_pet_equip_skill.Ins.QuerySkillsByRelationSkill(this.skillID) : [];
        ui.SetListData(this.curSkin?.list, related);
        ui.showInLayout(this.curSkin?.skill_up, !!related.length);
    }
}

class TipSkillEqpUpTbl extends BaseItemRenderer<PetSkillLineSkin, number> {
    static skin = 'PetSkillLineSkin';

    override OnCreateTbl(): void {
        this.AddEvt('pro', () => WndPetEquipSkillHandbook.Ins.openFor(HANDBOOK.skills));
    }

    override OnDataChg(): void {
        const isWorn = WndTipSkillEqpUp.Ins.isHasUpSkill(this.data);
        ui.SetTextColorByFlag(this.parts.title, isWorn, PAPER_COLOR.green, 0x707070);
        showPetSkillDesc(this.parts.title, this.data);
        ui.ShowCtrl(this.parts.pro, !isWorn);
    }
}
