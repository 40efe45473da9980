import { i64, many, Observer, payments, push, rec, reply, requests, row, u16, u32, u8 } from '#core';
import {
    EVT_GUILD_ENVELOPE_CHANGED,
    EVT_GUILD_ENVELOPE_RAISED,
    EVT_GUILD_ENVELOPES,
    EVT_SERVER_ENVELOPES,
    EVT_SERVER_ENVELOPES_STALE,
    MSG_TYPE,
} from '#game';
import { HBdropMgr, REHistoryInfo, RedEnvelopeMgr, REInfo, DropHbData } from '#late';

const ask = requests(MSG_TYPE.VX3),
    pay = payments(MSG_TYPE.VX3);

// Of the whole server

export const ServerRedEnvelopeReq = ask(220);
export const reply220 = reply([many(u16, rec(DropHbData))], all => {
    HBdropMgr.Ins.setAll(all);
    Observer.dispatchEvent(EVT_SERVER_ENVELOPES);
});

/** There is a new envelope of the server: everybody hears it. */
export const reply221 = push([rec(DropHbData)], envelope => {
    HBdropMgr.Ins.add(envelope);
    Observer.dispatchEvent(EVT_SERVER_ENVELOPES);
});

/** Grabs all at once, past the day's limit for tickets. */
export const SeverRedOneKeyGetReq = pay(222);
export const reply222 = reply([], () => Observer.dispatchEvent(EVT_SERVER_ENVELOPES_STALE));

// Of the guild

export const GuildRedEnvelopeReq = ask(223);
export const reply223 = reply([many(u16, rec(REInfo))], all => {
    for (const envelope of all) RedEnvelopeMgr.Ins.file(envelope);
    Observer.dispatchEvent(EVT_GUILD_ENVELOPES);
});

/** An envelope of the guild has come or changed: all members hear it, and may be asked to grab it. */
export const reply224 = push([rec(REInfo)], envelope => {
    RedEnvelopeMgr.Ins.ParseREAwardInfo(envelope);
    Observer.dispatchEvent(EVT_GUILD_ENVELOPES);
});

/**
 * Grabs a share, past the day's limit for a ticket, and asks who had one; they follow in a reply of their own. For a player who has his
 * share or comes too late it only asks: the open window does so every 10 s.
 */
export const GuildRedEnvelopeGetReq = pay<[envelope: number]>(225, i64)
    .answeredBy(228, 225)
    .each(envelope => envelope);
export const reply225 = reply([u8, i64, u8, row(2, u32)], (code, id, taken, amounts) =>
    RedEnvelopeMgr.Ins.setResult(code, id, taken, amounts),
);
export const reply228 = reply([many(u8, rec(REHistoryInfo))], history => {
    RedEnvelopeMgr.Ins.addHistory(history);
    Observer.dispatchEvent(EVT_GUILD_ENVELOPE_CHANGED);
});

export const GuildRedEnvelopeSendReq = ask<[envelope: number]>(226, i64);
export const reply226 = reply([u8, i64, u8, u8], (_code, id) => {
    Observer.dispatchEvent(EVT_GUILD_ENVELOPE_RAISED);
    // This grabs the owner's own share.
    GuildRedEnvelopeGetReq(id).send();
});

export const GuildRedEnvelopeLevelUpReq = pay<[envelope: number]>(227, i64);
export const reply227 = reply([rec(REInfo)], envelope => {
    RedEnvelopeMgr.Ins.file(envelope);
    Observer.dispatchEvent(EVT_GUILD_ENVELOPES);
});
