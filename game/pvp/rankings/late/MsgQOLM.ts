import { i64, many, Observer, rec, reply, requests, u8, type Field } from '#core';
import { EVT_OTHER_PLAYER, EVT_OTHER_PLAYER_ATTRS, EVT_OTHER_PLAYER_RANKS, MSG_TYPE, PositionJewels } from '#game';
import {
    AttrInfo,
    CardTrainRankInfo,
    EquipInfo,
    EquipInfoEx,
    EquipPosInfo,
    EquipSoulRankUpInfo,
    RankPlayerMgr,
    UserGuardEquipInfo,
    UserLookInfo,
    type OtherPlayerInfo,
} from '#late';

const ask = requests(MSG_TYPE.QOLM);

/** One kind of details, behind the player's id. */
const part = <K extends keyof OtherPlayerInfo>(name: K, field: Field<OtherPlayerInfo[K]>) =>
    reply([i64, field], (userId, value) => RankPlayerMgr.Ins.take(userId, { [name]: value }));
/** One piece of equipment; others may follow. */
const piece = <K extends 'forged' | 'guards' | 'rebornGuards'>(name: K, field: Field<OtherPlayerInfo[K][number]>) =>
    reply([i64, field], (userId, value) => RankPlayerMgr.Ins.addPiece(userId, name, value));

const PIECES = many(u8, rec(EquipInfo)),
    SOULS = many(u8, rec(EquipSoulRankUpInfo)),
    GUARD = rec(UserGuardEquipInfo);

/** Another player's looks and equipment. They come one by one between 187 and this answer. */
export const QueryOtherUserInfoReq = ask<[userId: number]>(184, i64).answeredBy(184, 187, 188, 189, 190, 191, 192, 193, 194, 195, 196, 197);
export const reply184 = reply([], () => Observer.dispatchEvent(EVT_OTHER_PLAYER));
export const reply187 = reply([i64], userId => RankPlayerMgr.Ins.take(userId, { forged: [], guards: [], rebornGuards: [] }));
export const reply188 = part('look', rec(UserLookInfo));
export const reply189 = part('pieces', PIECES);
export const reply190 = part('rebornPieces', PIECES);
export const reply191 = piece('forged', rec(EquipInfoEx));
export const reply192 = part('enhanced', many(u8, rec(EquipPosInfo)));
export const reply193 = part('souls', SOULS);
export const reply194 = part('godSouls', SOULS);
export const reply195 = piece('guards', GUARD);
export const reply196 = piece('rebornGuards', GUARD);
export const reply197 = part('jewels', many(u8, rec(PositionJewels)));

/** His battle attributes. */
export const QueryOtherUserAttrInfoReq = ask<[userId: number]>(185, i64);
export const reply185 = reply([i64, many(u8, rec(AttrInfo))], (userId, attrs) => {
    RankPlayerMgr.Ins.take(userId, { attrs });
    Observer.dispatchEvent(EVT_OTHER_PLAYER_ATTRS);
});

/** Rank and power of his cards. */
export const QueryOtherUserRankInfoReq = ask<[userId: number]>(186, i64);
export const reply186 = reply([i64, many(u8, rec(CardTrainRankInfo))], (userId, cardRanks) => {
    RankPlayerMgr.Ins.take(userId, { cardRanks });
    Observer.dispatchEvent(EVT_OTHER_PLAYER_RANKS);
});
