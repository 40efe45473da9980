import { Ins, Observer, type InBuffer } from '#core';
import { CARD_POINT_CS_BG_INFO, CARD_POINT_EFF_RES_INFO, CardPointInfo, EVT_CARD_POINT_RANK, EVT_RELOGIN, MsgQOLM, ui } from '#game';

/** The rank lists of card scores on the player's server. */
export const CARD_POINT_TOP = { pets: 122, godMercenaries: 132 } as const;

/** A card's place in one rank list: from 1, and 0 when it isn't listed. */
export interface CardPointPosInfo {
    idCard: number;
    topType: number;
    pos: number;
}

/** The two pictures of a title. */
export interface CardPointPart {
    partA: string;
    partB: string;
}

/** The row of a place; `kind` is 0 for pets and 1 for god mercenaries. */
function rowOf<T extends readonly [number, number, number, ...string[]]>(rows: readonly T[], pos: number, kind: number): T | undefined {
    return rows.find(([first, last, of]) => of === kind && pos >= first && pos <= last);
}

/** Points of cards, and the places that they give. */
export class CardPointMgr {
    static get Ins(): CardPointMgr {
        return Ins(CardPointMgr);
    }

    private readonly pointDicInfo = new Map<number, CardPointInfo>();
    /** By card and rank list. */
    private posDicInfo: Record<number, Record<number, CardPointPosInfo>> = {};

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clearCache, this);
    }

    clearCache(): void {
        this.pointDicInfo.clear();
        this.posDicInfo = {};
    }

    parseInfo(r: InBuffer): void {
        const owner = r.popInt64(),
            uid = r.popInt64(),
            info = this.getInfo(uid) ?? new CardPointInfo();
        info.idOwner = owner;
        info.cardInfo.ID = uid;
        info.parse(r);
        this.pointDicInfo.set(uid, info);
    }

    getInfo(uid: number): CardPointInfo | null {
        return this.pointDicInfo.get(uid) ?? null;
    }

    parsePosInfo(r: InBuffer): void {
        const info = { idCard: r.popInt64(), topType: r.popUint32(), pos: r.popInt32() + 1 };
        (this.posDicInfo[info.idCard] ??= {})[info.topType] = info;
        Observer.dispatchEvent(EVT_CARD_POINT_RANK);
    }

    getPosInfo(uid: number, topType: number): CardPointPosInfo | null {
        return this.posDicInfo[uid]?.[topType] ?? null;
    }

    isInRank(uid: number, topType: number): boolean {
        return (this.getPosInfo(uid, topType)?.pos ?? 0) > 0;
    }

    queryPosInfo(topType: number, uid: number): void {
        MsgQOLM.QueryToptenzPosByObjidReq(topType, uid).sendReliably();
    }

    getEffResByPos(pos: number, kind: number): CardPointPart {
        const row = rowOf(CARD_POINT_EFF_RES_INFO, pos, kind);
        return { partA: row?.[3] ?? '', partB: row?.[4] ?? '' };
    }

    hasEff(pos: number, kind: number): boolean {
        return !!rowOf(CARD_POINT_EFF_RES_INFO, pos, kind);
    }

    getBgResByPos(pos: number, kind: number): string {
        return rowOf(CARD_POINT_CS_BG_INFO, pos, kind)?.[3] ?? '';
    }

    hasBgRes(pos: number, kind: number): boolean {
        return this.getBgResByPos(pos, kind) !== '';
    }

    getRankResByPos(pos: number, kind: number): string {
        return rowOf(CARD_POINT_EFF_RES_INFO, pos, kind)?.[5] ?? '';
    }

    hasRankEffRes(pos: number, kind: number): boolean {
        return this.getRankResByPos(pos, kind) !== '';
    }

    /** Place over all servers, 0 for none. */
    getCSRankPos(isGm: boolean, uid: number): number {
        return (ui.callInsFn('CardCSRankMgr', 'getRankIdCards', isGm)?.indexOf(uid) ?? -1) + 1;
    }
}
