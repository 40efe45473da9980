import { Ins } from '#core';
import type { VQItemInfo } from '#game';

/** The god mercenaries and what they wear. */
export class GodMerMgr {
    static get Ins(): GodMerMgr { return Ins(GodMerMgr); }

    IsEquiped(_itemId: number): boolean {
        return false;
    }

    GetSoulLev(_itemId: number): number {
        return 0;
    }

    getSkillNum(_typeId: number): number {
        return 0;
    }

    GetSkillAt(_typeId: number, _n: number, _fromTable = false): number {
        return 0;
    }

    GetJobSkillQua(): number {
        return 0;
    }

    GetCardBp(_typeId: number): number {
        return 0;
    }

    HasLearnSkill(_typeId: number, _skillId: number, _mode = 0): boolean {
        return false;
    }

    /** The highest star of a card. */
    getGMRankStarMax(_typeId: number): number {
        return 0;
    }

    GetAmuletStar(_item: VQItemInfo): number {
        return 0;
    }
}
