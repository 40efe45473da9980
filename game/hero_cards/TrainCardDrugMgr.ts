import { Ins } from '#core';

/** The training of cards. */
export class TrainCardDrugMgr {
    static get Ins(): TrainCardDrugMgr {
        return Ins(TrainCardDrugMgr);
    }

    getTrainCardInfoEx(_kind: number, _uid: number): { curNum: number; itemType: number; cType: number; costType: number } | null {
        return null;
    }

    getCostItemType(_kind: number, _uid: number): number {
        return 0;
    }
}

/** True when cards of that main type take the training kind. */
export function canTrainCardTake(_mainType: number, _kind: number): boolean {
    return false;
}
