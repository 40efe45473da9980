import { Ins } from '#core';
import type { s_equip_suit_item } from '#game';

/** The role's equipment positions. */
export class EquipMgr {
    static get Ins(): EquipMgr { return Ins(EquipMgr); }

    readonly EQUIP_POS_NUM = 10;

    /** Number of positions that meet a master. */
    MasterPosNum(_type: number, _master: s_equip_suit_item): number {
        return 0;
    }

    CurMaster(_type: number): s_equip_suit_item | undefined {
        return undefined;
    }

    OnLoginEnd(): void {}
}
