import { Ins } from '#core';
import { s_card, VQCardInfoMgr } from '#game';

export interface OtherGuardEquipment {
    itemType: number;
    guardEqpAttrInfos: { attrType: number; attrVal: number; attrQuality: number; attrStarLev: number }[];
}

/** Details of other players in rank lists. @stub pvp */
export class RankPlayerMgr {
    static get Ins(): RankPlayerMgr {
        return Ins(RankPlayerMgr);
    }

    /** Whether the rows of a list lead to details, and whether they name the server. */
    readonly isShowBtn = (rankType: number): boolean => [32, 120, 122, 130, 132].includes(rankType);
    readonly isShowGs = (rankType: number): boolean => rankType === 120;

    /** The power of all of the player's cards of a main type. */
    getSelfTotalPower(mainType: number): number {
        return VQCardInfoMgr.Ins.GetDicByCType(mainType).reduce((sum, card) => sum + s_card.Ins.GetBattlePower(card), 0);
    }

    // What another player wears on a position

    getEquipInfo(_userId: number, _pos: number): { itemType: number } | undefined {
        return undefined;
    }
    getEquipInfoEx(_userId: number, _pos: number): { itemType: number; attr: [number, number][]; extra_attr_point: number } | undefined {
        return undefined;
    }
    getSoulRankInfo(_userId: number, _pos: number): { soulLev: number } | undefined {
        return undefined;
    }
    getUserGuardEquipInfo(_userId: number, _pos: number): OtherGuardEquipment | undefined {
        return undefined;
    }
}
