// What the windows of pet equipment share.
import { TileLayout, VerticalLayout, type Component, type DisplayObject, type Label } from '#engine';
import { Observer } from '#core';
import {
    BaseItemRenderer,
    BtlPosMgr,
    CARD_KIND,
    DecomposeItemInfo,
    EVT_PET_EQUIP,
    GetEffectVal,
    ITEM,
    ITEM_ATTR,
    MainCommon,
    MsgQOLM,
    partN,
    PET_EQUIP_POSITIONS,
    PetEquipMgr,
    petPieceAttrs,
    petWearerOf,
    s_card,
    s_effect,
    s_equip,
    s_item_type,
    s_pet_equip_attr,
    s_skill,
    sparePetPieces,
    ui,
    VQCardInfoMgr,
    WndBase,
    type BaseList,
    type VQItemInfo,
} from '#game';
import { s_pet_equip_suit, splitOrAsk } from '#late';
import type { EmptySkin, PetAttrBarSkin, PetAttrTblSkin, PetPieceTblSkin, PetSkillLineSkin } from '#types';
import { TEXT } from '#texts';

/** Qualities: the best that is dismantled, and the top one, which is taken apart or recast instead. */
export const PET_PIECE_QUALITY = { golden: 7, top: 8 } as const;

const DISMANTLE_KIND = 2;
const PER_PAGE_NUM = 5;

export const petPieceQuality = (piece: VQItemInfo): number => s_item_type.Ins.QueryQua(piece.TypeID);
export const petPosName = (pos: number): string => ui.text(TEXT.petClaw + pos - 1);

/** A skill's description for paper; nothing for skill 0. */
export function showPetSkillDesc(label: Label | undefined, skill: number): void {
    ui.SetTextFlow(label, skill ? s_skill.Ins.GetSkillDesc(skill, 0, true) : '');
}

/** A rolled attribute as a share of the best that its quality can roll. */
export function setEquipAttr(bar: Component & PetAttrBarSkin, type: number, value: number, quality: number): void {
    ui.ShowCtrl(bar, !!type && !!value);
    if (!type || !value) return;
    const limit = s_pet_equip_attr.Ins.getAttrValue(quality, type) ?? value;
    ui.SetImg(bar.attrImg, s_effect.Ins.QueryImg(type));
    ui.SetText(bar.desc, s_effect.Ins.QueryDesc(type));
    ui.fillBar(bar.pro, Math.floor((value * 100) / limit), 100);
    ui.ShowCtrl(bar.thumb2, value === limit);
    ui.SetText(bar.sx, GetEffectVal(type, value));
}

type PieceParts = Pick<PetPieceTblSkin, 'zb' | 'zb_name' | 'bfb1' | 'bfb2' | 'skill_g' | 'skilldesc'>;

export function setPetEquipByItemInfo(parts: PieceParts, piece: VQItemInfo): void {
    const type = s_item_type.Ins.Query(piece.TypeID),
        skill = piece.GetAttr(ITEM_ATTR.petSkill);
    if (!type) return;
    MainCommon.SetItemByIdEff(parts.zb, piece.TypeID);
    MainCommon.SetItemName(parts.zb_name, piece.TypeID);
    petPieceAttrs(piece).forEach(([attr, value], n) => setEquipAttr(partN(parts, 'bfb', n + 1)!, attr, value, type.quantity));
    ui.ShowCtrl(parts.skill_g, !!skill);
    showPetSkillDesc(parts.skilldesc, skill);
}

/** The essence that dismantling these pieces gives. */
export function dismantleYield(pieces: readonly VQItemInfo[]): number {
    return pieces.reduce((sum, piece) => {
        const gift = s_equip.Ins.GetFirstGift(piece.TypeID);
        return sum + (gift?.itemtype === ITEM.petEquipEssence ? gift.item_data : 0);
    }, 0);
}

/** Asks first when a placed pet could wear one of them, and no other piece as good is left for it. */
export function dismantlePetPieces(pieces: readonly VQItemInfo[]): void {
    const posOf = (piece: VQItemInfo) => s_equip.Ins.QueryPos(piece.TypeID),
        left = sparePetPieces().filter(piece => !pieces.includes(piece)),
        pets = VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.mercenary).filter(pet => BtlPosMgr.Ins.isInBtl(pet)),
        wanted = PET_EQUIP_POSITIONS.filter(pos => pets.some(pet => PetEquipMgr.Ins.isHasBetterEquipByPos(pet.ID, pos))),
        lost = pieces.filter(
            piece =>
                wanted.includes(posOf(piece)) &&
                !left.some(other => posOf(other) === posOf(piece) && petPieceQuality(other) >= petPieceQuality(piece)),
        ),
        names = [...new Set(lost.map(piece => s_item_type.Ins.QueryName(piece.TypeID)))].join('、');
    splitOrAsk(
        !!names,
        () => names,
        () =>
            MsgQOLM.decompose(
                DISMANTLE_KIND,
                pieces.map(piece => new DecomposeItemInfo(piece.ID, 1)),
            ),
    );
}

export const petLinesLayout = () => Object.assign(new VerticalLayout(), { gap: 4 });
export const petTilesLayout = (columns: number, gap = 8) =>
    Object.assign(new TileLayout(), { requestedColumnCount: columns, horizontalGap: gap, verticalGap: 6 });

export class petEquipAttrTbl extends BaseItemRenderer<PetAttrTblSkin, { type: number; values: number }> {
    static skin = 'PetAttrTblSkin';

    override OnDataChg(): void {
        const { type, values } = this.data;
        ui.SetImg(this.parts.sx, s_effect.Ins.QueryImg(type));
        ui.SetText(this.parts.Name, s_effect.Ins.QueryDesc(type));
        ui.SetText(this.parts.attrValue, `+${GetEffectVal(type, values)}`);
    }
}

export class petEquipSkillTbl extends BaseItemRenderer<PetSkillLineSkin, number> {
    static skin = 'PetSkillLineSkin';

    override OnDataChg(): void {
        showPetSkillDesc(this.parts.title, this.data);
    }
}

/** A piece in a paged list, with its wearer and its suit. */
export class PetPieceTbl extends BaseItemRenderer<PetPieceTblSkin, VQItemInfo> {
    static skin = 'PetPieceTblSkin';

    override OnDataChg(): void {
        const { parts, data: piece } = this,
            wearer = petWearerOf(piece),
            suit = s_pet_equip_suit.Ins.queryByEquipID(piece.TypeID);
        setPetEquipByItemInfo(parts, piece);
        ui.ShowCtrl(parts.use_now, !!wearer);
        ui.SetText(parts.pet_name, wearer ? s_card.Ins.QueryName(VQCardInfoMgr.Ins.GetCardTypeIdByUId(wearer)) : '');
        ui.ShowCtrl(parts.tz_g, !!suit);
        if (suit) for (const pos of PET_EQUIP_POSITIONS) MainCommon.SetItemImage(partN(parts, 'equip', pos), suit.getEqpID(pos)!);
    }
}

interface PagerParts {
    award_list: BaseList;
    button_left: DisplayObject;
    button_right: DisplayObject;
    page_num: Label;
    show: Component & EmptySkin;
}

/** Base of the windows that list pieces five to a page. */
export abstract class WndPetPiecePages<S extends PagerParts> extends WndBase<S> {
    /** From 1. */
    page = 1;

    protected abstract get row(): typeof PetPieceTbl;
    protected abstract candidates(): VQItemInfo[];

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.award_list, [], this.row, petLinesLayout());
        this.AddEvtObj(this.curSkin?.button_left, () => this.showPage(this.page - 1));
        this.AddEvtObj(this.curSkin?.button_right, () => this.showPage(this.page + 1));
    }

    override OnInit(): void {
        super.OnInit();
        this.page = 1;
        this.listen(Observer, EVT_PET_EQUIP, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showPage(this.page);
    }

    private showPage(wanted: number): void {
        const pieces = this.candidates(),
            pages = Math.max(Math.ceil(pieces.length / PER_PAGE_NUM), 1);
        this.page = Math.max(1, Math.min(wanted, pages));
        ui.SetListData(this.curSkin?.award_list, pieces.slice((this.page - 1) * PER_PAGE_NUM, this.page * PER_PAGE_NUM), this.page);
        ui.showPage(this.curSkin, this.page, pages);
        ui.ShowCtrl(this.curSkin?.show, !pieces.length);
    }
}
