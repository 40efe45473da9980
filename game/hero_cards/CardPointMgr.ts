import { Ins } from '#core';
import { CARD_POINT_CS_BG_INFO } from '#game';

/** Points of cards, and the places that they give. */
export class CardPointMgr {
    static get Ins(): CardPointMgr {
        return Ins(CardPointMgr);
    }

    /** Place over all servers, 0 for none. */
    getCSRankPos(_ofGodMercenaries: boolean, _id: number): number {
        return 0;
    }

    getBgResByPos(pos: number, kind: number): string {
        return CARD_POINT_CS_BG_INFO.find(([first, last, of]) => of === kind && pos >= first && pos <= last)?.[3] ?? '';
    }

    hasBgRes(pos: number, kind: number): boolean {
        return this.getBgResByPos(pos, kind) !== '';
    }
}
