import { flag, i64, many, rec, reply, requests, row, u8 } from '#core';
import { FormationSkinSkillInfo, MSG_TYPE, SKIN_SKILL_NUM, SkinSkillMgr, TRUP_EXTRA_FORMATION_MAX } from '#game';

const ask = requests(MSG_TYPE.VX3);

export const AskQueryFormationSkinSkill = ask<[isTroop: boolean, type: number]>(45, flag, u8);
/** The uids of the looks by slot; the server takes each skill from the look's rank. The records are sent before the answer. */
export const AskSetFormationSkinSkill = ask<[formation: number, cards: number[]]>(46, u8, row(SKIN_SKILL_NUM, i64));
/** The same for a troop: for each slot, the uids of its formations. */
export const AskSetMultiFormationSkinSkill = ask<[troop: number, cards: number[][]]>(47, u8, many(u8, row(TRUP_EXTRA_FORMATION_MAX, i64)));

export const reply45 = reply([many(u8, rec(FormationSkinSkillInfo))], all => SkinSkillMgr.Ins.parseFormationSkinSkillList(all));
export const reply46 = reply([u8], result => SkinSkillMgr.Ins.parseSetFormationSkinSkillRet(result));
export const reply47 = reply([u8], result => SkinSkillMgr.Ins.parseSetMultiFormationSkinSkillRet(result));
