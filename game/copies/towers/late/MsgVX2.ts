import { flag, i32, many, Observer, rec, reply, requests, u16, u32, u8 } from '#core';
import { BsnsSerInfoMgr, EVT_GOD_TRIAL_RANK, EVT_GOD_TRIAL_SIGN_UP, MSG_TYPE } from '#game';
import { SendaiCSOpenTime, SendaiSeasonMgr } from '#late';

const ask = requests(MSG_TYPE.VX2);

// The season of the god trial

export const SendaiCSBattleSignUp = ask(172);
export const reply172 = reply([flag], hasSignedUp => {
    SendaiSeasonMgr.Ins.setSignUp(hasSignedUp);
    // The player now competes in another list. After a refusal, the season's answer would sign him up again.
    if (hasSignedUp) SendaiSeasonMgr.Ins.askSeason();
    Observer.dispatchEvent(EVT_GOD_TRIAL_SIGN_UP);
});

/** Asks for the schedule, and for the player's top list and tier. */
export const QueryUserSendaiCSTopType = ask(173);
export const reply173 = reply([rec(SendaiCSOpenTime), flag, u32, u32, u8], (times, hasSignedUp, topType, awardType, tier) =>
    SendaiSeasonMgr.Ins.setSeason(times, hasSignedUp, topType, awardType, tier),
);

/** Asks for the values of the simulated entries of that list. */
export const QuerySendaiCSTopFakeLines = ask(174);
export const reply174 = reply([many(u16, i32)], lines => SendaiSeasonMgr.Ins.setRobots(lines));

/** Asks how many take part in the season of a new server. */
export const QueryTpzAwardAwardBaseNum = ask(175);
export const reply175 = reply([u32], players => {
    BsnsSerInfoMgr.Ins.actNum = players;
    Observer.dispatchEvent(EVT_GOD_TRIAL_RANK);
});

/** Watches the last battle of the main tower again. */
export const AskTrialReplay = ask(176);
