import { deeds, flag, many, Observer, push, rec, reply, requests, u8 } from '#core';
import { EVT_EXP_TEAM_ROLLS, EVT_EXP_TEAM_SKILLS, MSG_TYPE } from '#game';
import { ExpTeamMgr, ExpTeamRollData, ExpTeamSkillInfo } from '#late';

const ask = requests(MSG_TYPE.VX),
    deed = deeds(MSG_TYPE.VX);

/** Rolls for the reward, or gives it up. The new rolls come before the answer, which tells whether the player has rolled. */
export const AskExpTeamRollReq = deed<[rolls: boolean]>(213, flag);
export const reply213 = reply([flag], hasRolled => ExpTeamMgr.Ins.onRolled(hasRolled));
/** The team has a new reward, or somebody has rolled for it: all members hear it. */
export const reply214 = push([rec(ExpTeamRollData)], data => {
    ExpTeamMgr.Ins.rollData = data;
    Observer.dispatchEvent(EVT_EXP_TEAM_ROLLS);
});

/** Claims the skill of a full team. */
export const AskExpTeamLimitSkillReq = ask(215);
/** The team skills of the player: at login, and when he has won or used one. */
export const reply215 = push([many(u8, rec(ExpTeamSkillInfo))], skills => {
    ExpTeamMgr.Ins.setSkills(skills);
    Observer.dispatchEvent(EVT_EXP_TEAM_SKILLS);
});
