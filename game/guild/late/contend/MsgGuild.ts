import { i32, i64, many, Observer, payments, push, rec, reply, requests, u8 } from '#core';
import { EVT_CONTEND_BOXES, EVT_CONTEND_FORTS, EVT_CONTEND_LOG, EVT_CONTEND_PAIR, EVT_OTHER_FORMATION, FORM_TYPE, MSG_TYPE } from '#game';
import { FamilyContendMgr, GuildBattleFortInfo, GuildBattleGroup, GuildBattleLog, GuildPkBoxInfo, MineMgr, OtherPosInfo } from '#late';

const ask = requests(MSG_TYPE.Guild),
    pay = payments(MSG_TYPE.Guild);

export const QueryGuildBattleInfo = ask(220);
export const reply220 = push([rec(GuildBattleGroup)], pair => {
    FamilyContendMgr.Ins.parseGuildBattleGroup(pair);
    Observer.dispatchEvent(EVT_CONTEND_PAIR);
});

/** Answered with all forts; later some come alone. */
export const QueryGuildBattleFort = ask(221);
export const reply221 = push([many(u8, rec(GuildBattleFortInfo))], forts => {
    FamilyContendMgr.Ins.updGuildBattleForts(forts);
    Observer.dispatchEvent(EVT_CONTEND_FORTS);
});

/** New fights come without a question. */
export const QueryGuildBattleLogList = ask(222);
export const reply222 = push([many(u8, rec(GuildBattleLog))], fights => {
    FamilyContendMgr.Ins.parseGuildBattleLogList(fights);
    Observer.dispatchEvent(EVT_CONTEND_LOG);
});

export const ClearGuildBattleCDReq = pay(223);

export const QueryGuildPkBox = ask(224);
export const ReceiveGuildPkBoxReq = pay<[place: number]>(225, u8);
export const reply224 = push([many(u8, rec(GuildPkBoxInfo))], boxes => {
    FamilyContendMgr.Ins.parseGuildPkBoxList(boxes);
    Observer.dispatchEvent(EVT_CONTEND_BOXES);
});

/** Asks for one of another player's formations: that of the contend, or of the mines. */
export const QueryOtherExtraFormationReq = ask<[player: number, formation: number]>(226, i64, u8).from(
    (player: number, formation: number = FORM_TYPE.guildContend) => [player, formation],
);
export const reply226 = reply([rec(OtherPosInfo)], info => {
    if (info.ftype === FORM_TYPE.guildContend) FamilyContendMgr.Ins.setOtherExtraFormationInfo(info);
    else MineMgr.Ins.setOtherPosInfo(info, info.ftype);
    Observer.dispatchEvent(EVT_OTHER_FORMATION, info.idTarget);
});

/** @param holder the player who is to be driven out; 0 for the fort's guardian */
export const GuildBattleReq = ask<[fort: number, holder: number]>(227, u8, i64);

/** The player's score in all. */
export const reply228 = push([i32], score => FamilyContendMgr.Ins.updGuildBattleScore(score));
/** He has fought for another guild in this contend. */
export const reply229 = push([], () => FamilyContendMgr.Ins.updGuildBattleJoin());
