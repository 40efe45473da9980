import { flag, i32, many, Observer, payments, push, reply, requests, rest, u8 } from '#core';
import { EVT_CARD_CHANGED, EVT_JOB_TRANSFER, EVT_JOB_TRANSFERRED, EVT_ROLE_SKILL_UP, ExpBallMgr, GodMerMgr, MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.VX2),
    pay = payments(MSG_TYPE.VX2);

/** The job's stage and all its skills, at login, and when more has changed than a skill on the hero's card. */
export const reply80 = push([u8, many(u8, i32)], (stage, skills) => {
    GodMerMgr.Ins.setJobSkills(stage, skills);
    Observer.dispatchEvent(EVT_JOB_TRANSFER);
    Observer.dispatchEvent(EVT_ROLE_SKILL_UP);
    Observer.dispatchEvent(EVT_CARD_CHANGED);
});

/** A transfer is free, but a second tap must not ask for the next stage as well. */
export const JobTransferReq = pay<[]>(81);
export const reply81 = reply([flag], ok => {
    if (ok) Observer.dispatchEvent(EVT_JOB_TRANSFERRED);
});

/** Takes all job skills back to level 1 and returns their books. */
export const AskPlayerSkillReset = pay<[]>(82);

/** The level of the server's best player. */
export const AskExpBallWorldLev = ask<[]>(86);
export const reply86 = reply([rest], r => ExpBallMgr.Ins.setTopSvrLevRet(r));

export const AskGetExpBall = pay<[kind: number]>(87, u8);
export const reply87 = reply([rest], r => ExpBallMgr.Ins.setGetExpBallRet(r));
/** The experience ball has a new level, or couldn't get it. No request asks for that. */
export const reply88 = push([rest], r => ExpBallMgr.Ins.setLevelUpRet(r));
