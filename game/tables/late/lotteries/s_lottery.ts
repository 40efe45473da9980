/*
 * Reads single cells of a lottery's row by lottery type. A type without a row gives 0 everywhere,
 * so a cost or opening level of 0 does not prove that the lottery exists.
 */
import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

/** What a draw of a lottery costs. */
export class s_lottery_item extends RowOf({ lotteryType: 0, costItem: 0, costNum: 0, maxLottery: 0, openLev: 0, showGift: 0 }) {}

export class s_lottery extends KeyTable(s_lottery_item) {
    static get Ins(): s_lottery {
        return Ins(s_lottery);
    }

    GetCostItem(type: number): number {
        return this.Query(type)?.costItem ?? 0;
    }
    GetCostNum(type: number): number {
        return this.Query(type)?.costNum ?? 0;
    }
    GetOpnLev(type: number): number {
        return this.Query(type)?.openLev ?? 0;
    }
    GetGiftShow(type: number): number {
        return this.Query(type)?.showGift ?? 0;
    }
}
