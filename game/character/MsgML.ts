import { flag, i32, many, Observer, payments, push, reply, requests, requestsOnce, row, u8 } from '#core';
import {
    EVT_CARD_SKILL_UP,
    EVT_ROLE_SKILLS,
    EVT_SKILL_ORDER,
    MSG_TYPE,
    SKILL_SOUL_POSITIONS,
    SkillSoulInfoMgr,
    WndRoleSkillSetting,
} from '#game';

const ask = requests(MSG_TYPE.ML),
    once = requestsOnce(MSG_TYPE.ML),
    pay = payments(MSG_TYPE.ML);

/** From `AUTOLEVUP_MAX` on, each level is asked for. */
export const Creat_LEVELUP_REQ = ask<[]>(80);

/** Names the skill at the level that it has now; slots count from 1. */
export const Creat_SKILL_LEVELUP_REQ = pay<[skill: number, slot: number]>(81, i32, u8).each((_skill, slot) => slot);
export const reply81 = reply([flag], ok => {
    if (ok) Observer.dispatchEvent(EVT_CARD_SKILL_UP);
});

/** Exchanges two places of the skill order. One request waits for the other, since the player means the order that he sees. */
export const CreateRoleSkillPosChangeReq = once<[order: number, otherOrder: number]>(82, u8, u8).each(() => 'any pair');
/** The hero's skill slots in the order of their use: at login, and when his skills or their order have changed. */
export const reply82 = push([many(u8, u8)], slots => {
    WndRoleSkillSetting.Ins.SetSkillOrderObj(Object.fromEntries(slots.map((slot, i) => [i + 1, slot])));
    Observer.dispatchEvent(EVT_SKILL_ORDER);
});

/** The position counts from 0. The answer also comes at login. */
export const CreateSkillSoulLevelUpReq = pay<[position: number]>(83, u8).each(position => position);
export const reply83 = reply([row(SKILL_SOUL_POSITIONS, u8)], stars => {
    SkillSoulInfoMgr.Ins.SetSkillSoulInfo(...stars);
    Observer.dispatchEvent(EVT_ROLE_SKILLS);
});
