import { Tween, type DisplayObject, type Group, type Image, type Label } from '#engine';
import { EFFECT_POS, UIEffect, type IEffectBase } from '#core';
import {
    ATTR,
    CARD_ATTR,
    CARD_KIND,
    formation_skin_info,
    GetCardColorByQua,
    GetJobByLookID,
    IconInfoMgr,
    mount_info,
    ownAttr,
    RoleInfoMgr,
    s_card,
    s_rank_cost,
    s_rank_pos,
    SPEAK_SCENE,
    talisman_info,
    title_skin_info,
    ui,
    UIFormation,
    UIMirrorModel,
    VQCardInfoMgr,
    weapon_info,
    wing_info,
    RANK_TYPE,
    ROLE_ATTR,
    type CardInfo,
    type LookRecord,
    type UIMapRole,
} from '#game';
import {
    AddModelWithScale,
    lookOf,
    pictureIn,
    SetFashionAni,
    SetGodSpear,
    SetMaid,
    SetMerBody,
    SetMerUpIcon,
    SetModelPos,
    SetPetDwIcon,
    SetPetUpIcon,
    SetPositionById,
    SetSpiritArmor,
    SetTitleAni,
    SetWarbook,
    SetWeddingRing,
    ShowTreasureModel,
    type Holder,
} from './looks';
import type { ModelParts, Slot } from './parts';
import { ShowUserInfoByLookInfo, type CardLook } from './players';

const STAND = 'd_stand',
    SHOW = 'd_show';
/** A look id of no job; 0 would be the player's own. */
const NO_JOB = 1;

// One look

function wingModel(part: Holder, row: LookRecord): IEffectBase | null {
    if (!row.mrc) return null;
    return row.mirror ? UIEffect.AddEffFrontEx(part, UIMirrorModel, row.mrc) : UIEffect.AddModel(part, row.mrc, SHOW);
}

function weaponModel(part: Holder, row: LookRecord): IEffectBase | null {
    return row.drc ? UIEffect.AddModel2(part, row.drc, '', '') : UIEffect.AddModel2(part, row.mrc ?? '', row.mrcB ?? '', STAND);
}

/** The half before the rider covers the one behind him. */
const mountModel = (part: Holder, row: LookRecord) => UIEffect.AddModel2(part, row.mrc ?? '', row.rc ?? '', SHOW);

/** A wing, mount, talisman or weapon, in the parts that its window has for it. */
export function ShowTSModel(skin: Slot<{ ani_fashion: Group; fani: Group }>, mainType: number, lookCard: number): void {
    if (!skin) return;
    for (const part of [skin.ani_fashion, skin.fani]) {
        ui.ShowCtrl(part, false);
        UIEffect.DelSeqAni(part);
    }
    if (mainType < CARD_KIND.wing || mainType > CARD_KIND.talisman) return;
    const part = mainType === CARD_KIND.mount ? skin.ani_fashion : skin.fani;
    ui.ShowCtrl(part, true);
    SetPositionById(part, lookCard);
    if (mainType === CARD_KIND.talisman) {
        const row = talisman_info.Ins.Query(lookCard, 1);
        if (row) ShowTreasureModel(part, lookCard, row, 1, SPEAK_SCENE.silent, NO_JOB);
        return;
    }
    const { rcFlag, sex } = GetJobByLookID(NO_JOB);
    const row =
        mainType === CARD_KIND.mount
            ? mount_info.Ins.Query(lookCard, 1)
            : mainType === CARD_KIND.wing
              ? wing_info.Ins.Query(lookCard, 1)
              : weapon_info.Ins.Query(lookCard, 1, rcFlag, sex);
    if (!row) return;
    SetModelPos(
        (mainType === CARD_KIND.mount ? mountModel : mainType === CARD_KIND.wing ? wingModel : weaponModel)(part, row),
        lookCard,
        1,
        NO_JOB,
    );
}

/** A formation: what lies around the figures, and what shines behind them. */
export function ShowFormationModel(
    part: Holder,
    back: Holder,
    lookCard: number,
    row: LookRecord | null | undefined,
    rank: number,
    look = 0,
): IEffectBase | null {
    UIEffect.DelSeqAni(part);
    UIEffect.DelSeqAni(back);
    if (!row?.mrc) return null;
    const model = UIEffect.AddEffFrontEx(part, UIFormation, row.mrc, EFFECT_POS.center);
    SetModelPos(model, lookCard, rank, look);
    if (row.mrcB) UIEffect.AddEffectFront(back, row.mrcB);
    return model;
}

/**
 * The look of a card as a model. @param look the wearer's look id, 0 for the player's own @param talismanScene what a talisman
 * speaks about @param back holds what lies behind a formation @param offset raises a talisman
 */
export function ShowCardTrainModel(
    part: Holder,
    mainType: number,
    lookCard: number,
    rank: number,
    look = 0,
    talismanScene = 0,
    back: Holder = null,
    offset = 0,
): IEffectBase | null {
    if (!part) return null;
    if (mainType === CARD_KIND.ring) {
        SetWeddingRing(part, rank, lookCard, look);
        SetModelPos(part, lookCard, rank, look);
        return null;
    }
    const { rcFlag, sex } = GetJobByLookID(lookOf(look));
    let row: LookRecord | null;
    switch (mainType) {
        case CARD_KIND.wing:
            row = wing_info.Ins.Query(lookCard, rank);
            break;
        case CARD_KIND.mount:
            row = mount_info.Ins.Query(lookCard, rank);
            break;
        case CARD_KIND.talisman:
            row = talisman_info.Ins.Query(lookCard, rank);
            break;
        case CARD_KIND.weapon:
            row = weapon_info.Ins.Query(lookCard, rank, rcFlag, sex);
            break;
        case CARD_KIND.formation:
            row = formation_skin_info.Ins.Query(lookCard, rank);
            break;
        case CARD_KIND.title:
            row = title_skin_info.Ins.Query(lookCard);
            break;
        default: {
            const role = RoleInfoMgr.Ins.Query(lookCard),
                model = role ? AddModelWithScale(part, role.look, STAND, lookCard) : null;
            SetModelPos(model, lookCard, 1, look);
            return model;
        }
    }
    if (!row) return null;
    UIEffect.DelSeqAni(part);
    if (mainType === CARD_KIND.talisman) return ShowTreasureModel(part, lookCard, row, rank, talismanScene, look, offset);
    if (mainType === CARD_KIND.formation) return ShowFormationModel(part, back, lookCard, row, rank, look);
    const model =
        mainType === CARD_KIND.wing
            ? wingModel(part, row)
            : mainType === CARD_KIND.mount
              ? mountModel(part, row)
              : mainType === CARD_KIND.weapon
                ? weaponModel(part, row)
                : UIEffect.AddModel(part, row.mrc ?? '', STAND);
    SetModelPos(model, lookCard, rank, look);
    return model;
}

// The places that windows have for looks

const PLACES = ['item_image5', 'item_image6', 'item_image7', 'item_image12', 'item_image13'] as const;

function ownFigure(part: UIMapRole | undefined, scale = 0): void {
    const hero = VQCardInfoMgr.Ins.GetHeroInfo();
    if (!part || !hero) return;
    ui.SetUIMapRole(part, hero.TypeID, ownAttr(ATTR.vipLevel));
    part.SetUIScale(scale);
}

/** Empties every place for looks. */
export function ShowModelCtrl(skin: Slot<ModelParts>): void {
    if (!skin) return;
    for (const name of PLACES) {
        ui.ShowCtrl(skin[name], false);
        UIEffect.DelSeqAni(skin[name]);
        pictureIn(skin[name], '');
    }
    UIEffect.DelSeqAni(skin.pet_body);
    for (const part of [skin.g_pet, skin.g_tongling, skin.body]) ui.ShowCtrl(part, false);
}

/** Kinds of looks that are a picture, not a figure. */
const PICTURE_KINDS: readonly number[] = [
    CARD_KIND.state,
    CARD_KIND.beast,
    CARD_KIND.lineage,
    CARD_KIND.maid,
    CARD_KIND.warBook,
    CARD_KIND.godSpear,
    CARD_KIND.specialArmour,
    CARD_KIND.ring,
];

/** The look of a card that grows, in the place for its kind. */
export function ShowModel(skin: Slot<ModelParts>, mainType: number, lookCard: number, rank: number, look = 0, talismanScene = 0): void {
    if (!skin) return;
    const inPicture = PICTURE_KINDS.includes(mainType),
        isFormation = mainType === CARD_KIND.formation;
    for (const name of PLACES.slice(0, 4)) ui.ShowCtrl(skin[name], false);
    ui.ShowCtrl(skin.g_pet, inPicture);
    if (inPicture) UIEffect.DelSeqAni(skin.pet_body);
    const part = skin[inPicture ? 'item_image12' : mainType === CARD_KIND.bone ? 'item_image7' : 'item_image5'];
    ui.ShowCtrl(part, true);
    for (const other of [skin.g_tongling, skin.item_image6, skin.body]) ui.ShowCtrl(other, isFormation);
    Tween.removeAll(part);
    switch (mainType) {
        case CARD_KIND.state:
            SetMerUpIcon(part, lookCard, rank, look);
            break;
        case CARD_KIND.beast:
            SetPetDwIcon(part, lookCard, rank, look);
            break;
        case CARD_KIND.lineage:
            SetPetUpIcon(part, lookCard, rank, look);
            break;
        case CARD_KIND.maid:
            SetMaid(part, rank, lookCard, look);
            break;
        case CARD_KIND.warBook:
            SetWarbook(part, rank, lookCard, look);
            break;
        case CARD_KIND.godSpear:
            SetGodSpear(part, rank, lookCard, look);
            break;
        case CARD_KIND.specialArmour:
            SetSpiritArmor(part, rank, lookCard, look);
            break;
        case CARD_KIND.formation:
            if (!VQCardInfoMgr.Ins.GetHeroInfo()) return;
            ownFigure(skin.body);
            ShowCardTrainModel(part, mainType, lookCard, rank, look, talismanScene, skin.item_image6);
            return;
        case CARD_KIND.bone:
            UIEffect.AddModel(part, `hungu_${lookCard}`, STAND);
            return;
        default:
            ShowCardTrainModel(part, mainType, lookCard, rank, look, talismanScene);
            return;
    }
    SetModelPos(part, lookCard, rank, look);
}

interface LookNameParts {
    rank: Label;
    rank_bg: Image;
    outlook_name: Label;
    outlook_page: DisplayObject;
}

/** Rank and name of a look. @param look the wearer's look id */
export function ShowModelName(skin: Slot<LookNameParts>, rank: number, mainType: number, look: number, lookCard: number): void {
    if (!skin) return;
    ui.SetText(skin.rank, s_card.Ins.GetRankDesc(mainType, rank));
    ui.SetImg(skin.rank_bg, s_rank_cost.Ins.IsInReborn(mainType, rank) ? 'bgp_92_png' : 'q8_bg006_6_png');
    const row = s_rank_pos.Ins.QueryEx(lookCard, rank, look),
        name = mainType === CARD_KIND.ring ? s_card.Ins.QueryName(lookCard) : (row?.name ?? '');
    ui.SetAllTextAttr(skin.outlook_name, name, row && row.color < 10 ? GetCardColorByQua(row.color) : (row?.color ?? 0xffffff));
    ui.ShowCtrl(skin.outlook_page, !!name);
}

// Cells for any look

const RECTS = {
    [CARD_KIND.wing]: 'model_wing',
    [CARD_KIND.mount]: 'model_mount',
    [CARD_KIND.weapon]: 'model_equip',
    [CARD_KIND.talisman]: 'model_treasure',
    [CARD_KIND.dress]: 'model_fashion',
    [CARD_KIND.maid]: 'model_maid',
    [CARD_KIND.title]: 'model_title',
    [CARD_KIND.godMercenary]: 'model_god_mer',
    [CARD_KIND.mercenary]: 'model_pet',
} as const;
type RectName = (typeof RECTS)[keyof typeof RECTS];
type RectParts = Record<RectName, Group> & { model_img: Image };

/** Clears the models of a cell. @param keep with `all` off, the place that stays */
export function clearUnUseRect(slot: Slot<RectParts>, keep = '', all = true): void {
    if (slot) for (const name of Object.values(RECTS)) if (all || !name.includes(keep)) UIEffect.DelSeqAni(slot[name]);
}

/** The place in a cell for a kind of look, after the others were cleared; a picture for kinds without a model. */
export function setRect(slot: Slot<RectParts>, mainType: number): Group | Image | undefined {
    if (!slot) return undefined;
    const name = RECTS[mainType as keyof typeof RECTS] as RectName | undefined;
    ui.ShowCtrl(slot.model_img, !name);
    clearUnUseRect(slot, name, !name);
    return slot[name ?? 'model_img'];
}

/** The look of a card, or the picture of an item. @param image in place of the item's own */
export function SetModelAllByLev(slot: Slot<RectParts>, lookCard = 0, rank = 1, itemType = 0, image = ''): void {
    const card = lookCard ? s_card.Ins.Query(lookCard) : undefined;
    if (!slot) return;
    if (!card || card.mainType === CARD_KIND.headRing) {
        clearUnUseRect(slot);
        ui.ShowCtrl(slot.model_img, true);
        ui.SetImg(slot.model_img, image || IconInfoMgr.Ins.QueryShowItem(itemType));
        return;
    }
    const part = setRect(slot, card.mainType);
    ui.ShowCtrl(part, true);
    if (card.mainType === CARD_KIND.dress) {
        UIEffect.DelSeqAni(part);
        SetFashionAni(part, card.id);
    } else if (card.mainType === CARD_KIND.title) SetTitleAni(part, card.id);
    else {
        const speaks = talisman_info.Ins.canSpk(card.id, card.init_rank, SPEAK_SCENE.offered);
        ShowCardTrainModel(
            part,
            card.mainType,
            card.id,
            rank,
            0,
            speaks ? SPEAK_SCENE.offered : 0,
            null,
            (slot as DisplayObject).x ? 0 : 3,
        );
    }
}

export function setModelAll(slot: Slot<RectParts>, lookCard = 0, itemType = 0, image = ''): void {
    SetModelAllByLev(slot, lookCard, 1, itemType, image);
}

/** The card that an item activates, or the item's picture. */
export function ShowCardModelOrItemImg(itemType: number, modelPart: Holder, imagePart: Image | null | undefined): void {
    const card = itemType ? s_card.Ins.Query(s_card.Ins.GetAcivateCard(itemType)) : undefined;
    ui.ShowCtrl(modelPart, !!card);
    ui.ShowCtrl(imagePart, !card);
    if (!card) return ui.SetImg(imagePart, IconInfoMgr.Ins.QueryShowItem(itemType));
    const { mainType, id } = card;
    if (mainType === CARD_KIND.title) SetTitleAni(modelPart, id);
    else if (mainType === CARD_KIND.dress) SetFashionAni(modelPart, id);
    else if (mainType === CARD_KIND.mercenary || mainType === CARD_KIND.godMercenary) SetMerBody(modelPart, id);
    else if (mainType >= CARD_KIND.wing && mainType <= CARD_KIND.talisman)
        ShowCardTrainModel(modelPart, mainType, id, 1, 0, SPEAK_SCENE.owned);
}

// The first of a rank list

const CARD_RANKS: readonly number[] = [RANK_TYPE.crossPetScores, RANK_TYPE.crossGodScores];
/** Lists that show a stand below the first one. */
const WITH_BASE: readonly number[] = [
    RANK_TYPE.power,
    RANK_TYPE.level,
    RANK_TYPE.mounts,
    RANK_TYPE.pets,
    60, // no list has it yet
    RANK_TYPE.crossPetScores,
    RANK_TYPE.petScores,
    RANK_TYPE.crossGodScores,
    RANK_TYPE.godScores,
];

/** The first of a rank list of pets or gods: the card itself. */
export function ShowCSModelBySkillInfo(
    skin: Slot<ModelParts>,
    rec: { card?: CardInfo | null } | null | undefined,
    rankType: number,
    _position = 0,
    scale = 0,
): void {
    if (!skin) return;
    ui.ShowCtrl(skin.base, CARD_RANKS.includes(rankType));
    UIEffect.DelSeqAni(skin.pet_body);
    for (const part of [skin.item_image12, skin.item_image13, skin.item_image5, skin.body]) ui.ShowCtrl(part, false);
    const card = rec?.card;
    if (!card || !CARD_RANKS.includes(rankType)) return;
    ui.ShowCtrl(skin.body, true);
    ui.SetUIMapRole(skin.body, card.TypeID, 0, card.GetAttr(CARD_ATTR.variantLook, 0), false, card.GetShowBySkillId());
    skin.body?.SetUIScale(scale);
}

/** A player at the top of a list, with the looks worn. */
export interface ToptenzLook {
    szName: string;
    u32LookFace: number;
    u8Vip: number;
    flag: number;
    gloryTimeLimit: number;
    trainCards: readonly CardLook[];
}

/** Lists of looks, by the card kind that they rank. */
const LOOK_RANKS: Readonly<Record<number, number>> = {
    [RANK_TYPE.mounts]: CARD_KIND.mount,
    [RANK_TYPE.weapons]: CARD_KIND.weapon,
    [RANK_TYPE.talismans]: CARD_KIND.talisman,
    [RANK_TYPE.states]: CARD_KIND.state,
    [RANK_TYPE.lineages]: CARD_KIND.lineage,
    [RANK_TYPE.maids]: CARD_KIND.maid,
    [RANK_TYPE.warBooks]: CARD_KIND.warBook,
    [RANK_TYPE.godSpears]: CARD_KIND.godSpear,
    [RANK_TYPE.specialArmours]: CARD_KIND.specialArmour,
    [RANK_TYPE.rings]: CARD_KIND.ring,
    [RANK_TYPE.pets]: CARD_KIND.mercenary,
    [RANK_TYPE.godMercenaries]: CARD_KIND.godMercenary,
    [RANK_TYPE.petScores]: CARD_KIND.mercenary,
    [RANK_TYPE.godScores]: CARD_KIND.godMercenary,
    [RANK_TYPE.wings]: CARD_KIND.wing,
    [RANK_TYPE.formations]: CARD_KIND.formation,
    [RANK_TYPE.beasts]: CARD_KIND.beast,
};

/** What the first of a rank list is known for. */
export function ShowModelByToptenzInfo(
    skin: Slot<ModelParts>,
    user: ToptenzLook | null | undefined,
    rankType: number,
    scale = 0,
    setName = true,
): void {
    if (!skin) return;
    ui.ShowCtrl(skin.base, WITH_BASE.includes(rankType));
    UIEffect.DelSeqAni(skin.pet_body);
    for (const name of ['item_image12', 'item_image13', 'item_image5', 'item_image6', 'body'] as const) ui.ShowCtrl(skin[name], false);
    if (!user) return;
    const cardType = LOOK_RANKS[rankType],
        show = (...names: (keyof ModelParts)[]) => {
            for (const name of names) ui.ShowCtrl(skin[name], true);
        };
    if (!cardType) {
        ui.ShowCtrl(skin.g_pet, false);
        show('body');
        ShowUserInfoByLookInfo(skin.body, user, SPEAK_SCENE.figure, setName);
        return;
    }
    const item = user.trainCards.find(it => it.cardType === cardType);
    if (!item) return;
    const { typeId, rankLev } = item,
        look = user.u32LookFace;
    switch (rankType) {
        case RANK_TYPE.pets:
        case RANK_TYPE.godMercenaries:
            show('g_pet', 'pet_body');
            SetMerBody(skin.pet_body, typeId, user.flag);
            break;
        case RANK_TYPE.petScores:
        case RANK_TYPE.godScores:
            show('body');
            ui.SetUIMapRole(skin.body, typeId, 0, user.flag, false, rankLev);
            skin.body?.SetUIScale(scale);
            ui.GetUIMapRoleObj(skin.body)?.SetMainType(ROLE_ATTR.mainType, cardType);
            break;
        case RANK_TYPE.wings:
        case RANK_TYPE.mounts:
            show('pet_body', 'g_pet');
            ShowCardTrainModel(skin.pet_body, cardType, typeId, rankLev, look);
            break;
        case RANK_TYPE.formations:
            show('g_pet', 'item_image5', 'item_image6', 'body');
            ShowFormationModel(skin.item_image5, skin.item_image6, typeId, formation_skin_info.Ins.Query(typeId, rankLev), rankLev);
            ownFigure(skin.body, scale);
            break;
        case RANK_TYPE.beasts:
            show('item_image12');
            SetPetDwIcon(skin.item_image12, typeId, rankLev, look);
            SetModelPos(skin.item_image12, typeId, rankLev, look);
            break;
        default:
            ShowModel(skin, cardType, typeId, rankLev, look, SPEAK_SCENE.figure);
    }
}

// A system that opens

interface OpenParts {
    display1: Image;
    display2: Group;
    display3: Group;
    body: UIMapRole;
}

/** Picture or model of a system that the player can use now. */
export interface SysOpenLook {
    readonly resource: string;
    readonly resource2: string;
    /** The resource has a variant for each job and sex, for each job. */
    readonly sex: boolean | number;
    readonly job: boolean | number;
    /** 1 picture, 2 model; the part `display<ttype>` shows. */
    readonly ttype: number;
    readonly act: string;
    readonly scaleX: number;
    readonly scaleY: number;
    readonly showScaleX: number;
    readonly showScaleY: number;
    readonly x: number;
    readonly y: number;
    readonly showBody: boolean | number;
    readonly mirror: boolean | number;
}

/** Shows a system that has opened, or will. @param preview in the size for previews */
export function ShowLevGet(skin: Slot<OpenParts>, row: SysOpenLook | null | undefined, preview = false): void {
    if (!skin) return;
    for (const name of ['display1', 'display2', 'display3'] as const) UIEffect.DelSeqAni(skin[name]);
    if (!row) return;
    const { jobIdx, rcFlag } = GetJobByLookID(lookOf());
    const name = row.resource + (row.sex ? `_${jobIdx}` : '') + (row.job ? `_${rcFlag}` : ''),
        hasAct = row.act !== '0';
    ui.ShowCtrl(ui.getCtrl(skin, `display${row.ttype}`), name !== '0');
    ui.ShowCtrl(skin.body, !!row.showBody);
    const scaleX = preview ? row.showScaleX : row.scaleX,
        scaleY = preview ? row.showScaleY : row.scaleY;
    if (row.ttype === 1) {
        ui.SetScaleX(skin.display1, scaleX);
        ui.SetScaleY(skin.display1, scaleY);
        ui.SetHorizontalCenter(skin.display1, row.x);
        ui.SetVerticalCenter(skin.display1, row.y);
        ui.SetImg(skin.display1, name === '0' ? '' : `${name}_png`);
    } else if (row.ttype === 2 && name !== '0') {
        const part = hasAct ? skin.display2 : skin.display3;
        const model = row.mirror
            ? UIEffect.AddEffFrontEx(part, UIMirrorModel, name)
            : UIEffect.AddModel2(part, name, row.resource2, hasAct ? row.act : name);
        if (model) {
            model.scaleX = scaleX;
            model.scaleY = scaleY;
            model.SetPos(row.x, row.y);
            model.gotoAndPlay(1, -1);
        }
    }
    if (row.showBody) ownFigure(skin.body);
}
