import { Image, type DisplayObject, type DisplayObjectContainer } from '#engine';
import { UIEffect, type IEffectBase } from '#core';
import {
    ATTR,
    GetJobByLookID,
    IconInfoMgr,
    ownAttr,
    RoleInfoMgr,
    s_fashion_icon,
    s_rank_pos,
    s_star_pos,
    title_skin_info,
    ui,
    UIMapRole,
    UITalisman,
    type LookRecord,
} from '#game';

/** Holds models, effects and pictures. */
export type Holder = DisplayObjectContainer | null | undefined;

/** The player's own look id for 0. */
export function lookOf(look = 0): number {
    return look || ownAttr(ATTR.look);
}

// Bodies

/** Adds a model in the size that its role has in windows. @param role nothing keeps the model as it is drawn */
export function AddModelWithScale(part: Holder, resource: string, action: string, role = 0, variant = 0, loops = -1): IEffectBase | null {
    const model = UIEffect.AddModel(part, resource, action, loops),
        info = role ? RoleInfoMgr.Ins.Query(role, variant) : undefined;
    if (!model || !info) return model;
    let scale = 1;
    if (action === 'd_stand') scale = info.scaleD * info.scaleUID;
    else if (action === 'u_stand') scale = info.scaleU * info.scaleUIU;
    model.scaleX = model.scaleY = scale;
    return model;
}

/** A card, boss or monster as it stands on the map. @param variant look of a changed card @param lookRank the rank whose look it has */
export function SetMerBody(part: Holder, cardType: number, variant = 0, _flag = 0, lookRank = 0): void {
    if (part instanceof UIMapRole) ui.SetUIMapRole(part, cardType, 0, variant, false, lookRank);
    else SetBody(part, cardType, variant, 'd_stand', lookRank);
}

export const SetUIMerBody = SetMerBody;
export const SetBossBody = SetMerBody;
export const SetUIModel = SetMerBody;

/** The same in another pose. */
export function SetBody(part: Holder, roleType: number, variant = 0, action = 'd_stand', lookRank = 0): void {
    UIEffect.DelSeqAni(part);
    const look = RoleInfoMgr.Ins.Query(roleType, variant, s_star_pos.Ins.QueryAdd(roleType, lookRank) ?? 0)?.look;
    if (look) AddModelWithScale(part, look, action, roleType, variant);
}

// Looks that are worn, and those that only have a picture

/** Shows a picture in a part that otherwise holds models; "" takes it away. */
export function pictureIn(part: Holder, source: string): void {
    if (!part) return;
    let image = part.children.find(c => c instanceof Image) as Image | undefined;
    if (!image) {
        if (!source) return;
        image = new Image();
        image.horizontalCenter = image.verticalCenter = 0;
        image.touchEnabled = false;
        part.addChildAt(image, 0);
    }
    ui.SetImg(image, source);
}

/** Places what shows a look as the look's table says for its rank. Without a model nothing is moved. */
export function SetModelPos(model: DisplayObject | null | undefined, lookCard: number, rank = 1, look = 0): void {
    const row = model && s_rank_pos.Ins.QueryEx(lookCard, rank, lookOf(look));
    if (!model || !row) return;
    if (row.scaleX) model.scaleX = row.scaleX / 100;
    if (row.scaleY) model.scaleY = row.scaleY / 100;
    ui.setOffset(model, row.offsetX, row.offsetY);
}

export function SetPositionById(part: Holder, lookCard: number): void {
    SetModelPos(part, lookCard);
}

function showLook(part: Holder, rank: number, lookCard: number, look = 0): void {
    pictureIn(part, s_rank_pos.Ins.QueryEx(lookCard, rank, lookOf(look))?.img || IconInfoMgr.Ins.QueryCard(lookCard));
}

// Kinds whose looks are pictures
export const SetMaid = showLook;
export const SetGodSpear = showLook;
export const SetWarbook = showLook;
export const SetSpiritArmor = showLook;
export const SetWeddingRing = showLook;

// Kinds that show the badge of their rank
export function SetMerUpIcon(part: Holder, _lookCard: number, rank: number, _look = 0): void {
    pictureIn(part, IconInfoMgr.Ins.QueryMerUp(rank));
}

export function SetPetUpIcon(part: Holder, _lookCard: number, rank: number, _look = 0): void {
    pictureIn(part, IconInfoMgr.Ins.QueryPetUp(rank));
}

export function SetPetDwIcon(part: Holder, _lookCard: number, rank: number, _look = 0): void {
    pictureIn(part, IconInfoMgr.Ins.QueryPetDw(rank));
}

const FEMALE = 2;

/** A look's picture, as the player would wear it. */
export function lookIcon(typeId: number): string {
    const row = s_fashion_icon.Ins.Query(typeId),
        { jobIdx, sex } = GetJobByLookID(lookOf());
    if (row?.isJob) return `${row.imageBoy}_0${jobIdx}_png`;
    return s_fashion_icon.Ins.getIcon(typeId, sex === FEMALE) || IconInfoMgr.Ins.QueryCard(typeId);
}

export function SetFashionAni(part: Holder, cardType: number): void {
    pictureIn(part, lookIcon(cardType));
}

/** A title, moving where it has an animation. */
export function SetTitleAni(part: Holder, cardType: number): IEffectBase | null {
    UIEffect.DelSeqAni(part);
    const model = title_skin_info.Ins.Query(cardType)?.mrc;
    pictureIn(part, model ? '' : IconInfoMgr.Ins.QueryHonorIcon(cardType));
    return model ? UIEffect.AddModel(part, model, 'd_stand') : null;
}

export function SetTitleIcon(image: Image | null | undefined, cardType: number): void {
    ui.SetImg(image, IconInfoMgr.Ins.QueryHonorIcon(cardType));
}

/** A floating talisman. @param scene what it speaks about @param offset raises it by so much */
export function ShowTreasureModel(
    part: Holder,
    lookCard: number,
    row: LookRecord,
    rank = 1,
    scene = 0,
    look = 0,
    offset = 0,
): IEffectBase | null {
    const model = row.mrc ? UIEffect.AddEffFrontEx2(part, UITalisman, row.mrc, 'd_stand') : null;
    if (model instanceof UITalisman) model.SetInfo(row, scene);
    SetModelPos(model, lookCard, rank, look);
    if (model && offset) model.y -= offset;
    return model;
}
