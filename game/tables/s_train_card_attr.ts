/*
 * Gives 0 as the power gained by training, whatever card, rank or count is passed.
 */
import { Ins } from '#core';

/** What training gives to cards. */
export class s_train_card_attr {
    static get Ins(): s_train_card_attr { return Ins(s_train_card_attr); }

    getTotalActivatePower(_cardUid: number): number { return 0; }
    getTotalDrugPower(_mainType: number, _rank: number, _count: number): number { return 0; }
}
