// Help with bosses: asking others to beat one, and beating theirs.
import { flag, i64, many, push, rec, reply, requests, str, u32, u8 } from '#core';
import { _MAX_NAMESIZE, MSG_TYPE } from '#game';
import { BossHelpMgr, HelpInfo } from '#late';

const ask = requests(MSG_TYPE.ML);

/** @param choice whom the player asks: 0 everybody, 1 his guild */
export const createReqBossHelp = ask<[map: number, choice: number]>(163, u32, u8);
export const createCancelBossHelp = ask(164);
/** The player's own request is over: withdrawn, or somebody has beaten the boss. */
export const reply164 = push([], () => BossHelpMgr.Ins.OnQuitSuc());

/** Asks whom the player can help. */
export const AskHelpList = ask(165);
export const reply165 = reply([many(u8, rec(HelpInfo))], requested => BossHelpMgr.Ins.SetHelpList(requested));

/** Somebody has asked for help: everybody hears it, or all of his guild. */
export const reply166 = push([u32, i64, str(_MAX_NAMESIZE), flag], (map, asker, name, isForGuild) =>
    BossHelpMgr.Ins.RecBossHelpReq(map, asker, name, isForGuild),
);
