import { flag, i32, i64, many, payments, push, rec, reply, requests, u32, u8 } from '#core';
import { BattleMgr, CHANNEL, CHAT_LINE, ChatInfoMgr, MSG_TYPE } from '#game';
import { MineBattleInfo, MineBattleUserData, MineChatLog, MineFamilyInfo, MineLog, MineMgr } from '#late';

const ask = requests(MSG_TYPE.VX4),
    pay = payments(MSG_TYPE.VX4);

// The mines

const fight = (op: number) => pay<[mine: number, holder: number]>(op, u32, i64);
/** An accepted fight follows as a series of battles. */
const fightAnswer = reply([flag], isAccepted => {
    if (!isAccepted) BattleMgr.Ins.OnReqBattleFailed();
});
/** For answers whose changes come with other packets. */
const nothingToDo = reply([flag], () => {});

/** @param holder 0 for a mine that nobody holds */
export const askMineBattleOccupyReq = fight(28);
export const reply29 = fightAnswer;
export const askMineBattleRobbedReq = fight(32);
export const reply33 = fightAnswer;
export const askMineBattleExpelReq = fight(44);
export const reply45 = fightAnswer;
export const askMineBattleBlockadeReq = fight(54);
export const reply55 = fightAnswer;

/** Pays for the end of a fight's cool-down; then the fight begins. */
export const askMineBattleCleanCdReq = pay<[battleType: number, mine: number]>(34, u8, u32);
export const reply35 = reply([flag, u8, u32], (isPaid, battleType, mine) => {
    if (isPaid) MineMgr.Ins.sendBattle(mine, battleType);
});

/** Buys an hour's yield of the own mine. */
export const askMineBattleBuyAwardReq = pay(30);
export const reply31 = nothingToDo;
/** Collects what the own mine has yielded. */
export const askMineBattleGetItemReq = ask(36);
export const reply37 = nothingToDo;

export const askMineBattleInfoListReq = ask<[area: number]>(38, u8);
export const reply39 = reply([many(u8, rec(MineBattleInfo))], mines => MineMgr.Ins.parseMineInfoList(mines));
/** A mine has changed; without a holder it is free. Everybody hears it. */
export const reply40 = push([rec(MineBattleInfo)], mine => MineMgr.Ins.parseMineInfo(mine));
/** The player's own mine, and what he has done today: at login, with a new day, and when he or somebody else has changed it. */
export const reply41 = push([rec(MineBattleUserData)], data => MineMgr.Ins.parseMineUserData(data));

/** @param logType one of `MINE_BATTLE_LOG_TYPE` */
export const askMineBattleLogListReq = ask<[logType: number]>(42, u8);
export const reply43 = reply([u8, many(u8, rec(MineLog))], (logType, logs) => MineMgr.Ins.parseMineLog(logType, logs));

/** The mines of the guild, in parts between a beginning (51) and an end (52). */
export const askMineBattleGuildMineInfoList = ask(46).answeredBy(52, 47, 51);
export const reply47 = reply([many(u8, rec(MineFamilyInfo))], mines => MineMgr.Ins.parseMineFamilyInfo(mines));
export const reply51 = reply([], () => MineMgr.Ins.parseMineFamilyInfoBeg());
export const reply52 = reply([], () => MineMgr.Ins.parseMineFamilyInfoEnd());

export const askMineUserDailyScoreReq = ask(48).answeredBy(50);
export const reply50 = reply([i32], score => MineMgr.Ins.parseDailyScore(score));

/** A member of the guild has fought: all members hear it. */
export const reply53 = push([rec(MineChatLog)], log =>
    ChatInfoMgr.Ins.AddChat('', MineMgr.Ins.formateMineLog(log), 0, CHANNEL.guild, 0, CHAT_LINE.system),
);
