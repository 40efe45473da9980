import { Ins } from '#core';
import type { VQItemInfo } from '#game';

/** The god mercenaries and what they wear. */
export class GodMerMgr {
    static get Ins(): GodMerMgr {
        return Ins(GodMerMgr);
    }

    /** The field positions of god mercenaries in the order of their places. */
    readonly GMPosArr: readonly number[] = [7, 9, 2, 4, 6, 10, 1, 5];

    /** Order of groups by size. */
    exchangeByNum(a: { count: number }, b: { count: number }): number {
        return b.count - a.count;
    }

    /** Which of two elements stands before the other where they are equal in number. */
    eleCompare(a: number, b: number): number {
        if ((a === 1 && b === 2) || (a === 2 && b === 1)) return 1;
        return a === 1 || (a !== 2 && b === 1) ? 3 : 2;
    }

    /** Whether god equipment of a type, worn or in the bag, can't rise any further. */
    IsSoulEquipMax(_itemType: number, _worn: boolean): boolean {
        return false;
    }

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
