import { Image, type DisplayObjectContainer, type Label } from '#engine';
import {
    ATTR,
    CARD_KIND,
    CardPointMgr,
    DressRole,
    GetJobByLookID,
    GetLookFace,
    IconInfoMgr,
    looksOf,
    GodMerMgr,
    ownAttr,
    ROLE_ATTR,
    ROLE_BARS,
    SDKIconMgr,
    SetLocRolePart,
    ui,
    VQCardInfoMgr,
    type MapRoleBase,
    type TrainCardLook,
    type UIMapRole,
} from '#game';
import { frameOf } from './items';
import type { AvatarParts, Slot } from './parts';

// Heads

/** The face that he wears, else his job's. */
const headOf = (look: number) =>
    look ? IconInfoMgr.Ins.QueryCard(GetLookFace(look)) || `head_${GetJobByLookID(look).modelTag || 'swordman_male'}_png` : '';

/** A player's head; look 0 is nobody. */
export function SetRoleIcon(image: Image | null | undefined, look: number, userId = 0): void {
    const platform = SDKIconMgr.Ins;
    if (userId && platform.IsSDKLookFace(look)) return platform.SetSDKHeadImg(image, look, userId);
    platform.forget(image);
    ui.SetImg(image, headOf(look));
}

/** The same for a part that holds the head with what floats around it. */
export function SetRoleTopEff(part: DisplayObjectContainer | null | undefined, look: number, userId = 0): void {
    if (!part) return;
    let head = part.children.find(c => c instanceof Image) as Image | undefined;
    if (!head) {
        head = new Image();
        head.percentWidth = head.percentHeight = 100;
        head.touchEnabled = false;
        part.addChildAt(head, 0);
    }
    SetRoleIcon(head, look, userId);
}

export function showSelfRoleTopEff(part: DisplayObjectContainer | null | undefined): void {
    SetRoleTopEff(part, ownAttr(ATTR.look), ownAttr(ATTR.id));
}

/** Frame of a head; without a quality none. */
export function showJobQuality(image: Image | null | undefined, quality = 0): void {
    ui.SetImg(image, quality ? frameOf(quality) : '');
}

export function showSelfJobQuality(image: Image | null | undefined): void {
    showJobQuality(image, GodMerMgr.Ins.GetJobSkillQua());
}

/** A player's head in its frame, or an empty seat without a look. */
export function showCommonRoleAvatar(slot: Slot<AvatarParts>, look = 0, jobQuality = 0, userId = 0, _relation = 0): void {
    SetRoleTopEff(slot?.eff, look, userId);
    showJobQuality(slot?.job_qua, look && (jobQuality || 1));
    ui.ShowCtrl(slot?.null, !look);
}

/** One of the first of a rank list. */
export function SetExpItem(
    slot: Slot<AvatarParts & { user_name: Label; posImg: Image }>,
    user: { szName: string; u32LookFace: number } | null | undefined,
    place: number,
): void {
    showCommonRoleAvatar(slot, user?.u32LookFace);
    ui.SetText(slot?.user_name, user?.szName ?? '');
    ui.SetImg(slot?.posImg, user ? `vxwd377_${place}_png` : '');
}

/** The loser of a battle is shown in grey. */
export function showBattleResRoleAvatar(
    slot: Slot<AvatarParts>,
    isWinner: boolean,
    look: number,
    jobQuality: number,
    userId: number,
): void {
    showCommonRoleAvatar(slot, look, jobQuality, userId);
    ui.SetImgByFlag2(slot?.eff, isWinner);
}

export function SetVipImg(image: Image | null | undefined, vip: number, _free = false): void {
    ui.ShowCtrl(image, vip > 0);
    ui.SetImg(image, vip > 0 ? `vip_${vip}_png` : '');
}

/** Sign of the job. */
export function SetRoleJobImg(image: Image | null | undefined, look: number): void {
    ui.SetImg(image, look ? `job_${GetJobByLookID(look).sex}_png` : '');
}

export const SetRoleJobImgNew = SetRoleJobImg;

/** What stands behind the hero in windows. */
export function SetRoleBg(image: Image | null | undefined, look: number): void {
    ui.SetImg(image, `role_bg_${GetJobByLookID(look).sex}_png`);
}

// Figures of other players, dressed as the server tells

/** One worn look. */
export interface CardLook {
    cardType: number;
    typeId: number;
    rankLev: number;
}

type RolePart = UIMapRole | null | undefined;

/** Makes the figure of a look's job. @param noBorn leaves it unplaced until it is dressed */
function makeRole(part: RolePart, look: number, vip: number, noBorn = true): MapRoleBase | null {
    const type = GetJobByLookID(look).typeId;
    if (!part || !type) return null;
    ui.SetUIMapRole(part, type, vip, 0, noBorn);
    return ui.GetUIMapRoleObj(part);
}

function nameRole(role: MapRoleBase, name: string | null, showPlate = true): void {
    if (name !== null) role.AttrMgr.SetAttr(ROLE_ATTR.name, name);
    if (showPlate) role.ShowUIInfo(ROLE_BARS.name);
}

function dress(role: MapRoleBase, it: TrainCardLook, talismanScene: number, withTitle: boolean, withHalo: boolean): void {
    DressRole(role, looksOf(it, withTitle, withHalo), it.nGloryTimeLimit);
    role.SetTalismanSPK(talismanScene);
}

function wear(role: MapRoleBase, looks: readonly CardLook[], talismanScene: number, haloLimit: number): void {
    const isOfPet = (kind: number) => kind === CARD_KIND.beast || kind === CARD_KIND.lineage;
    DressRole(role, kind => (isOfPet(kind) ? null : looks.find(it => it.cardType === kind)), haloLimit);
    role.SetTalismanSPK(talismanScene);
}

/** A player of a rank list. */
export function ShowUserInfo(
    part: RolePart,
    user: { szName: string; u8Vip: number; u32LookFace: number; extVal: number; trainCard: TrainCardLook } | null | undefined,
    talismanScene = 0,
    setName = true,
    withHonor = true,
): void {
    const role = user && makeRole(part, user.u32LookFace, user.u8Vip);
    if (!role) return;
    nameRole(role, setName ? user.szName : null);
    dress(role, user.trainCard, talismanScene, withHonor, true);
    role.SetPointEff(CardPointMgr.Ins.getCSRankPos(false, user.extVal));
    ui.SetUIMapRoleBorn(part);
}

export function ShowUserInfoByLookInfo(
    part: RolePart,
    user:
        | { szName: string; u8Vip: number; u32LookFace: number; gloryTimeLimit: number; trainCards: readonly CardLook[] }
        | null
        | undefined,
    talismanScene = 0,
    setName = true,
): void {
    const role = user && makeRole(part, user.u32LookFace, user.u8Vip);
    if (!role) return;
    nameRole(role, setName ? user.szName : null);
    wear(role, user.trainCards, talismanScene, user.gloryTimeLimit);
    ui.SetUIMapRoleBorn(part);
}

export function ShowUserInfoByRankLookInfo(
    part: RolePart,
    user: { szName: string; vipLev: number; lookFace: number; cardLookInfos: readonly CardLook[] } | null | undefined,
    talismanScene = 0,
    setName = false,
): void {
    const role = user && makeRole(part, user.lookFace, user.vipLev);
    if (!role) return;
    nameRole(role, setName ? user.szName : null);
    wear(role, user.cardLookInfos, talismanScene, 0);
    if (user.cardLookInfos.length) ui.SetUIMapRoleBorn(part);
}

/** A player by the card that others see. */
export function UpdModeByUserInfo(
    part: RolePart,
    user: { uName: string; u8VipLevel: number; u32LookFace: number; trainCard: TrainCardLook } | null | undefined,
    talismanScene = 0,
    showName = true,
    showInfo = true,
    withHalo = true,
): void {
    const role = user && makeRole(part, user.u32LookFace, user.u8VipLevel);
    if (!role) return;
    nameRole(role, showName ? user.uName : '', showInfo);
    dress(role, user.trainCard, talismanScene, true, withHalo);
    ui.SetUIMapRoleBorn(part);
}

/** A player that the game makes up. */
export function UpdRobotModeByUserInfo(
    part: RolePart,
    robot:
        | {
              Lookface: number;
              Vip_lev: number;
              Chibang_card: number;
              Shenbing_card: number;
              Fabao_card: number;
              Bicycle_card: number;
              Title_card: number;
          }
        | null
        | undefined,
    name: string,
    talismanScene = 0,
    showName = true,
    showInfo = true,
): void {
    const role = robot && makeRole(part, robot.Lookface, robot.Vip_lev, false);
    if (!role) return;
    nameRole(role, showName ? name : '', showInfo);
    role.SetWing(robot.Chibang_card, 1);
    role.SetWeapon(robot.Shenbing_card, 1);
    role.SetTalisman(robot.Fabao_card, 1);
    role.SetMount(robot.Bicycle_card, 1);
    role.SetHonor(robot.Title_card);
    role.SetTalismanSPK(talismanScene);
}

/** The player's own figure. @param direction 1 faces up, 2 down */
export function updRolePartBase(part: RolePart, showInfo = true, withHalo = true, direction = 2): void {
    const hero = VQCardInfoMgr.Ins.GetHeroInfo();
    ui.ShowCtrl(part, !!hero);
    if (!part || !hero) return;
    ui.SetUIMapRole(part, hero.TypeID, ownAttr(ATTR.vipLevel), hero.GetShow(), true, 0, direction);
    const role = ui.GetUIMapRoleObj(part);
    if (!role) return;
    if (showInfo) role.ShowUIInfo(ROLE_BARS.name);
    SetLocRolePart(role, true);
    ui.SetUIMapRoleBorn(part);
    if (!withHalo) role.SetHalosTitle(0, 0);
}

export const ShowHeroModel = updRolePartBase;

/** The same in the part of a window that is made for it. */
export function UpdateHeroRolePart(skin: Slot<{ heroModel: UIMapRole }>): void {
    updRolePartBase(skin?.heroModel);
}
