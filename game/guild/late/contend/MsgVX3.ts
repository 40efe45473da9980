import { i32, i64, many, Observer, payments, push, rec, reply, requests, u8 } from '#core';
import { EVT_CONTEND_BOXES, EVT_CONTEND_FORTS, EVT_CONTEND_LOG, EVT_CONTEND_PAIR, EVT_OTHER_FORMATION, FORM_TYPE, MSG_TYPE } from '#game';
import { FamilyContendMgr, GuildBattleFortInfo, GuildBattleGroup, GuildBattleLog, GuildPkBoxInfo, MineMgr, OtherPosInfo } from '#late';

const ask = requests(MSG_TYPE.VX3),
    pay = payments(MSG_TYPE.VX3);

export const QueryGuildBattleInfo = ask(204);
export const reply204 = reply([rec(GuildBattleGroup)], pair => {
    FamilyContendMgr.Ins.parseGuildBattleGroup(pair);
    Observer.dispatchEvent(EVT_CONTEND_PAIR);
});

export const QueryGuildBattleFort = ask(205);
export const reply205 = reply([many(u8, rec(GuildBattleFortInfo))], forts => {
    FamilyContendMgr.Ins.parseGuildBattleFort(forts);
    Observer.dispatchEvent(EVT_CONTEND_FORTS);
});
/** A fort has changed hands: both guilds hear it. */
export const reply206 = push([rec(GuildBattleFortInfo)], fort => {
    FamilyContendMgr.Ins.updGuildBattleFort(fort);
    Observer.dispatchEvent(EVT_CONTEND_FORTS);
});

export const QueryGuildBattleLogList = ask(207);
/** The fights for forts: all when asked for, later each new one to both guilds. */
export const reply207 = push([many(u8, rec(GuildBattleLog))], fights => {
    FamilyContendMgr.Ins.parseGuildBattleLogList(fights);
    Observer.dispatchEvent(EVT_CONTEND_LOG);
});

export const ClearGuildBattleCDReq = pay(208);

export const QueryGuildPkBox = ask(209);
/** @param _unused 0 */
export const reply209 = reply([u8, many(u8, rec(GuildPkBoxInfo))], (_unused, boxes) => {
    FamilyContendMgr.Ins.parseGuildPkBoxList(boxes);
    Observer.dispatchEvent(EVT_CONTEND_BOXES);
});
export const ReceiveGuildPkBoxReq = pay<[place: number]>(210, u8);

/** Asks for one of another player's formations: that of the contend, or of the mines. */
export const QueryOtherExtraFormationReq = ask<[player: number, formation: number]>(211, i64, u8).from(
    (player: number, formation: number = FORM_TYPE.guildContend) => [player, formation],
);
export const reply211 = reply([rec(OtherPosInfo)], info => {
    if (info.ftype === FORM_TYPE.guildContend) FamilyContendMgr.Ins.setOtherExtraFormationInfo(info);
    else MineMgr.Ins.setOtherPosInfo(info, info.ftype);
    Observer.dispatchEvent(EVT_OTHER_FORMATION, info.idTarget);
});

/** @param holder the player who is to be driven out; 0 for the fort's guardian */
export const GuildBattleReq = ask<[fort: number, holder: number]>(212, u8, i64);

/** The player's score in all. */
export const reply213 = push([i32], score => FamilyContendMgr.Ins.updGuildBattleScore(score));
/** The player has fought for another guild in this contend. */
export const reply214 = push([], () => FamilyContendMgr.Ins.updGuildBattleJoin());
