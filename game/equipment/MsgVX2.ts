import { deeds, flag, i64, many, MsgRecord, Observer, payments, push, rec, reply, requests, requestsOnce, row, u16, u32, u8 } from '#core';
import {
    AmuletMgr,
    AmuletRecastInfo,
    AmuletReturns,
    d_equip_enhance_suit_info,
    EQUIP_MAX_NUM,
    EquipEnhanceSuitMgr,
    EquipPosEnhanceMgr,
    EVT_AMULET_DISMANTLED,
    EVT_AMULET_RECAST,
    EVT_AMULET_RECAST_SAVED,
    EVT_AMULETS,
    EVT_EQUIP_COMPOSED,
    EVT_EQUIP_ENHANCED,
    EVT_EQUIP_MAGIC_RANK,
    EVT_RECAST_STONE_BOUGHT,
    MSG_TYPE,
    tellGearResult,
    ui,
    VQAmuletMgr,
    type EqpSelItemInfo,
} from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.VX2),
    deed = deeds(MSG_TYPE.VX2),
    once = requestsOnce(MSG_TYPE.VX2),
    pay = payments(MSG_TYPE.VX2);

export const EquipPosEnhanceReq = pay<[pos: number]>(92, u8).each(pos => pos);
export const reply92 = reply([u8, u16], (pos, level) => {
    EquipPosEnhanceMgr.Ins.EquipPosEnhanceLevUpdate(pos, level);
    Observer.dispatchEvent(EVT_EQUIP_ENHANCED);
});

export const EquipPosMagicRankUpReq = pay<[pos: number]>(93, u8).each(pos => pos);
export const reply93 = reply([u8, u8], (pos, rank) => {
    EquipPosEnhanceMgr.Ins.EquipPosMagicRankUpdate(pos, rank);
    Observer.dispatchEvent(EVT_EQUIP_MAGIC_RANK);
});

/** How far all equipment positions are enhanced, at login. */
export const reply94 = push([row(EQUIP_MAX_NUM, u16), row(EQUIP_MAX_NUM, u8)], (levels, ranks) =>
    EquipPosEnhanceMgr.Ins.EquipPosEnhanceList(levels, ranks),
);

export const AskEquipEnhanceSuitUpgrade = once<[type: number, lev: number, quality: number]>(95, u32, u32, u8);
export const reply95 = reply([flag], done => EquipEnhanceSuitMgr.Ins.setUpgradeRet(done));
/** The enhancement masters that the player has activated, at login. */
export const reply96 = push([many(u8, rec(d_equip_enhance_suit_info))], suits => EquipEnhanceSuitMgr.Ins.setSuitList(suits));
/** The player has activated an enhancement master. */
export const reply97 = push([rec(d_equip_enhance_suit_info)], suit => EquipEnhanceSuitMgr.Ins.updateSuit(suit));

export const UserEquipComposeReq = pay<[uids: number[]]>(98, many(u8, i64)).from((count: number, pieces: readonly EqpSelItemInfo[]) => [
    pieces.slice(0, count).map(piece => piece.dInfo.ID),
]);
/** Answers both kinds of composition. */
export const reply98 = reply([flag], done => {
    if (!done) ui.refuse(TEXT.composeEquipmentFailed);
    Observer.dispatchEvent(EVT_EQUIP_COMPOSED);
});

class ComposeStep extends MsgRecord({ star: u8, num: u32 }) {}

/**
 * Composes star by star up to `top`, with so many pieces from the bag at each. The first `wholeSteps` are done in full;
 * the `cutSteps` after them are at `cutStar`, where the money ends.
 */
export const AskEquipOneKeyCompose = pay<[top: number, wholeSteps: number, cutStar: number, cutSteps: number, steps: ComposeStep[]]>(
    99,
    u8,
    u8,
    u8,
    u8,
    many(u8, rec(ComposeStep)),
)
    .answeredBy(98)
    .from((top: number, wholeSteps: number, cutStar: number, cutSteps: number, steps: readonly { star: number; num: number }[]) => [
        top,
        wholeSteps,
        cutStar,
        cutSteps,
        steps.map(step => ComposeStep.of(step)),
    ]);

// Amulets

export const QueryDismantleAmuletItem = ask<[amulet: number]>(102, i64);
export const reply102 = reply([rec(AmuletReturns)], returns => VQAmuletMgr.Ins.setItemInfo(returns));
export const AskDismantleAmulet = pay<[amulet: number]>(103, i64);
export const reply103 = reply([flag], done => tellGearResult(done, EVT_AMULET_DISMANTLED));

export const AmuletRecastInfoReq = ask<[amulet: number]>(104, i64);
export const reply104 = reply([i64, rec(AmuletRecastInfo)], (amulet, info) => AmuletMgr.Ins.setRecastInfo(amulet, info));
/** Keeps a skill when the others are rolled anew; skill 0 keeps none. */
export const AmuletLockSkillReq = ask<[amulet: number, skill: number]>(105, i64, u32);
export const AmuletSaveRecastSkill = deed<[amulet: number]>(106, i64);
export const reply106 = reply([flag], done => tellGearResult(done, EVT_AMULET_RECAST, EVT_AMULET_RECAST_SAVED, EVT_AMULETS));
/** Rolls the first two skills anew; the result waits to be saved. */
export const AmuletRollSkillsReq = pay<[amulet: number]>(107, i64);
export const reply107 = reply([flag], done => tellGearResult(done));

/** Two amulets become one with the skills of both. */
export const AmuletPairReq = pay<[first: number, second: number]>(108, i64, i64);
export const reply108 = reply([flag], done => tellGearResult(done, EVT_AMULETS));
/** Five amulets become one of the next type. */
export const AmuletComposeReq = pay<[amulets: number[]]>(109, many(u8, i64));
export const reply109 = reply([flag], done => tellGearResult(done, EVT_AMULETS));

/** One of the material's skills takes the place of the target's skill in a slot. */
export const AmuletRecastSkillReq = pay<[target: number, material: number, slot: number]>(110, i64, i64, u8);
export const reply110 = reply([flag], done => tellGearResult(done, EVT_AMULET_RECAST, EVT_AMULETS));
export const BuyRecastStoneReq = pay(111);
export const reply111 = reply([flag], done => tellGearResult(done, EVT_RECAST_STONE_BOUGHT));
