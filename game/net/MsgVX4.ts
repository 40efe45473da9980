import {
    deeds,
    Message,
    Observer,
    flag,
    i32,
    i64,
    many,
    payments,
    push,
    rec,
    reply,
    requests,
    requestsOnce,
    rest,
    row,
    str,
    u32,
    u8,
} from '#core';
import {
    _SDK_UID_MAX_SIZE,
    D_PET_EQUIP_POS_EQUIP_MAX_NUM,
    DecorationMgr,
    EVT_PET_BOX_GOT,
    EVT_PET_BOX_OPENED,
    EVT_PET_BOX_SET,
    EVT_PET_COPY_SWEPT,
    EVT_PET_EQUIP_MADE,
    EVT_PET_EQUIP_TAKEN_APART,
    MSG_TYPE,
    PetEquipBoxInfo,
    PetEquipBoxMgr,
    PetEquipLayout,
    PetEquipMgr,
    PetEquipValues,
    tipResult,
    ui,
    UIFlyWndMgr,
    WND,
} from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.VX4),
    deed = deeds(MSG_TYPE.VX4),
    once = requestsOnce(MSG_TYPE.VX4),
    pay = payments(MSG_TYPE.VX4);

const extSkill = (op: number, kind = ask) => kind<[kind: number, slot: number, skill: number, card: number]>(op, u8, u8, i32, i64);

/** The changes come with other packets. */
const nothingToDo = reply([u8], () => {});

/** Requests of several late features: gifts, invitations, decorations, pet equipment. */
export class MsgVX4 extends Message {
    /** Claims several steps of activities at once. */
    static AskOneKeyActAward = ask<[steps: readonly number[]]>(5, many(u8, i32)).from((count: number, steps: readonly number[]) => [
        steps.slice(0, count),
    ]);
    static GuildImpeachLeaderReq = deed(7);
    static DailyInviteClickReq = ask<[account: string, server: number, player: number]>(9, str(_SDK_UID_MAX_SIZE), i64, i64);
    static SpecialInviteAchieveReq = ask<[invited: number]>(11, i32);
    static SwjtScoreAwardReq = once(13);
    static LearnExtSkillReq = extSkill(18, pay);
    static ExtSkillLevUpReq = extSkill(20, pay);
    static ExtSkillForgetReq = extSkill(22);

    static AskSetUserDecorateReq = ask<[kind: number, item: number]>(57, u8, i64);
    static AskSetActivaionDecorateReq = once<[item: number]>(60, i64);

    static QueryPetEquipInfoReq = ask<[all: boolean, card: number]>(63, flag, i64);
    static operatePetEquipReq = ask<[pet: number, items: number[]]>(65, i64, row(D_PET_EQUIP_POS_EQUIP_MAX_NUM, i64));
    /** @param pay the missing second material is paid with premium money */
    static createNewPetEquipReq = pay<[pay: boolean, itemType: number, material: number]>(67, flag, u32, i64);
    static decomposePetEquipReq = deed<[item: number]>(69, i64);
    static AskPetEquipBoxReq = ask(71);
    static SetPetEquipBoxReq = pay<[slot: number, box: number]>(73, u8, u32);
    static GetPetEquipBoxReq = pay<[all: boolean, speed: number, slot: number, box: number]>(75, flag, u8, u8, u32).from(
        (all: boolean, slot: number = 0, box: number = 0, speed: number = 0) => [all, speed, slot, box],
    );
    static OpnPetEquipBoxReq = pay<[count: number, box: number]>(77, i32, u32);
    static FefinePetEquipReq = pay<[kind: number, item: number, material: number]>(79, u8, i64, i64);
    static PetCoopOneKeySweepReq = pay<[map: number, times: number]>(81, u32, u8);

    static reply6 = nothingToDo;
    static reply8 = reply([u8], result => {
        if (!result) ui.refuse(TEXT.impeachmentFailed);
    });
    static reply10 = nothingToDo;
    static reply12 = nothingToDo;
    static reply14 = reply([u8], result => {
        if (!result) ui.refuse(TEXT.scoreAwardFailed);
    });

    /** The decorations that the player wears: at login, and when he has changed one. */
    static reply56 = push([rest], r => DecorationMgr.Ins.parseUserDecorateInfo(r));
    static reply58 = reply([rest], r => DecorationMgr.Ins.parseSetUserDecorateRet(r));
    /** The decorations that the player has activated: all at login, later each new one. @param mode 1 when it names all, else 2 */
    static reply59 = push([rest], r => DecorationMgr.Ins.parseSendDecorateInfo(r));
    static reply61 = reply([rest], r => DecorationMgr.Ins.parseSetActivaionDecorateRet(r));

    /** What the player's pet equipment brings: all at login, later new and changed pieces. @param mode one of `PET_LIST` */
    static reply62 = push([u8, many(u8, rec(PetEquipValues))], (mode, pieces) => PetEquipMgr.Ins.parseEquipInfoList(mode, pieces));
    /** What pets wear: when asked for, and when it has changed. @param mode one of `PET_LIST` */
    static reply64 = push([u8, many(u8, rec(PetEquipLayout))], (mode, layouts) => PetEquipMgr.Ins.parsePetInfoList(mode, layouts));
    static reply66 = nothingToDo;

    static reply68 = reply([u8, i64], (result, item) => {
        if (!result) return ui.refuse(TEXT.petEquipmentForgeFailed);
        ui.openFor(WND.petEquipmentTip, item);
        Observer.dispatchEvent(EVT_PET_EQUIP_MADE);
    });

    static reply70 = reply([u8, i64, u32, u32, u32, u32], (result, item, type1, count1, type2, count2) => {
        if (!result) return ui.refuse(TEXT.petEquipmentSplitFailed);
        ui.openFor(WND.petEquipmentTip, item);
        UIFlyWndMgr.Ins.openGetItemWindow(type1, count1);
        UIFlyWndMgr.Ins.openGetItemWindow(type2, count2);
        Observer.dispatchEvent(EVT_PET_EQUIP_TAKEN_APART);
    });

    /** The player's boxes of pet equipment: when asked for, and when he has filled or emptied one. @param mode one of `PET_LIST` */
    static reply72 = push([u8, u8, many(u8, rec(PetEquipBoxInfo))], (open, mode, slots) =>
        PetEquipBoxMgr.Ins.parseFrenchBallList(open, mode, slots),
    );

    static reply74 = reply([u8], result => {
        tipResult(!!result, TEXT.petBoxPlaced, TEXT.petBoxPlaceFailed);
        if (result) Observer.dispatchEvent(EVT_PET_BOX_SET);
    });

    static reply76 = eventOr(EVT_PET_BOX_GOT, TEXT.petBoxClaimFailed);
    static reply78 = eventOr(EVT_PET_BOX_OPENED, TEXT.petBoxClaimFailed);
    static reply82 = eventOr(EVT_PET_COPY_SWEPT, TEXT.sweepFailed);
}

function eventOr(event: number, errorText: number) {
    return reply([u8], result => {
        if (result) Observer.dispatchEvent(event);
        else ui.refuse(errorText);
    });
}
