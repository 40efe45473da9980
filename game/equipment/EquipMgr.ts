import { Ins } from '#core';
import { EQUIP_MAX_NUM, type GEqpAttr, type s_equip_item, type s_equip_suit_item, type VQItemInfo } from '#game';

/** The role's equipment positions. @stub equipment */
export class EquipMgr {
    static get Ins(): EquipMgr {
        return Ins(EquipMgr);
    }

    readonly EQUIP_POS_NUM = EQUIP_MAX_NUM;
    /** Star of each position. */
    readonly posEqpNomalStar: Record<number, number> = {};

    /** Number of positions that meet a master. */
    MasterPosNum(_type: number, _master: s_equip_suit_item): number {
        return 0;
    }

    /** The master in force and the next one. */
    MasterInfo(_type: number): { arr: [current: s_equip_suit_item | undefined, next: s_equip_suit_item | undefined] } | null {
        return null;
    }

    /** How far the player is on the way to a master. */
    getMasterNextValue(_type: number, _next: s_equip_suit_item): number {
        return 0;
    }

    getMasterNextMaxValue(_type: number, _next: s_equip_suit_item): number {
        return 0;
    }

    CheckMaster(_type: number, _lev: number, _quality: number): boolean {
        return false;
    }

    CurMaster(_type: number): s_equip_suit_item | undefined {
        return undefined;
    }

    OnLoginEnd(): void {}

    /** @stub equipment */
    GetPosInfoByIndex(
        _pos: number,
    ): { TypeID: number; eqpID: number; eqpSInfo?: s_equip_item | null; eqpDInfo?: VQItemInfo | null } | undefined {
        return undefined;
    }

    /** @stub equipment */
    IsGEqpOn(_uid: number, _secondKind = false): boolean {
        return false;
    }

    /** @stub equipment */
    GetGattrRedEff(_attrs: GEqpAttr[]): number {
        return 0;
    }

    /** @stub equipment */
    IsGeqpAttrMax(_pos: number, _redEffect: number, _secondKind = false): boolean {
        return false;
    }
}
