import { flag, i64, many, Observer, payments, push, rec, reply, requests, rest, row, u8 } from '#core';
import {
    EVT_CARD_CHANGED,
    EVT_CARD_TRAINING,
    EVT_TOTEM_STAR,
    FormationSkinSkillInfo,
    MSG_TYPE,
    SKIN_SKILL_NUM,
    SkinSkillMgr,
    TrainCardDrugMgr,
    TRUP_EXTRA_FORMATION_MAX,
    ui,
} from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.VX3),
    pay = payments(MSG_TYPE.VX3);

export const AskQueryFormationSkinSkill = ask<[isTroop: boolean, type: number]>(45, flag, u8);
/** The uids of the looks by slot; the server takes each skill from the look's rank. The records are sent before the answer. */
export const AskSetFormationSkinSkill = ask<[formation: number, cards: number[]]>(46, u8, row(SKIN_SKILL_NUM, i64));
/** The same for a troop: for each slot, the uids of its formations. */
export const AskSetMultiFormationSkinSkill = ask<[troop: number, cards: number[][]]>(47, u8, many(u8, row(TRUP_EXTRA_FORMATION_MAX, i64)));

export const reply45 = reply([many(u8, rec(FormationSkinSkillInfo))], all => SkinSkillMgr.Ins.parseFormationSkinSkillList(all));
export const reply46 = reply([u8], result => SkinSkillMgr.Ins.parseSetFormationSkinSkillRet(result));
export const reply47 = reply([u8], result => SkinSkillMgr.Ins.parseSetMultiFormationSkinSkillRet(result));

export const AskTotemStarUp = pay<[card: number]>(57, i64).each(card => card);

export const reply57 = reply([flag], ok => {
    if (!ok) return ui.refuse(TEXT.lookConditionsNotMet);
    Observer.dispatchEvent(EVT_TOTEM_STAR);
    Observer.dispatchEvent(EVT_CARD_CHANGED);
});

/** All training records, at login. */
export const reply58 = push([rest], r => {
    TrainCardDrugMgr.Ins.parseTraindCardInfos(r);
    Observer.dispatchEvent(EVT_CARD_TRAINING);
});
/** A record that has changed, and behind it the card that was trained. */
export const reply59 = push([rest], r => {
    TrainCardDrugMgr.Ins.updTrainCardInfo(r);
    Observer.dispatchEvent(EVT_CARD_TRAINING, r.popInt64() || undefined);
});
