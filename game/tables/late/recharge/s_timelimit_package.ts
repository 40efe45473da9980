/*
 * Answers questions about a package by its index, or by its main type through a second index, and
 * checks whether the player can pay. An unknown package index gives 0 or an empty text, while an
 * unknown main type gives undefined.
 */
import { Ins } from '#core';
import { ITEM, KeyTable, MainCommon, RowOf } from '#game';

/** A package on offer for a time, paid with premium money. */
export class s_timelimit_package_item extends RowOf({
    package_index: 0,
    limit_type: 0,
    type_name: '',
    param: 0,
    price: 0,
    gift_id: 0,
    /** Seconds. */
    time: 0,
    desc: '',
    img: '',
    mainType: 0,
}) {}

export class s_timelimit_package extends KeyTable(s_timelimit_package_item) {
    static get Ins(): s_timelimit_package {
        return Ins(s_timelimit_package);
    }

    /** The last package of each main type. */
    private readonly mainTypeobj = this.rowBy('mainType');

    GetLimiType(packageIndex: number): number {
        return this.Query(packageIndex)?.limit_type ?? 0;
    }

    GetLimiTime(packageIndex: number): number {
        return this.Query(packageIndex)?.time ?? 0;
    }

    /**
     * Index 0 gives an empty text without a lookup.
     */
    GetTypeName(packageIndex: number): string {
        return (packageIndex && this.Query(packageIndex)?.type_name) || '';
    }

    GetImg(packageIndex: number): string {
        return this.Query(packageIndex)?.img ?? '';
    }

    /**
     * Leads from a main type to the index that the getters above take.
     */
    GetLimitIndex(mainType: number): number | undefined {
        return this.GetLimitItem(mainType)?.package_index;
    }

    GetLimitItem(mainType: number): s_timelimit_package_item | undefined {
        return this.view(this.mainTypeobj[mainType]);
    }

    /** True when the player can pay for it. */
    CheckBuy(packageIndex: number, showTip = true): boolean {
        const row = this.Query(packageIndex);
        // An unknown package is refused before the money is checked, so no tip is asked for then,
        // whatever showTip says.
        return !!row && MainCommon.CheckItemNumWithTip(ITEM.premiumMoney, row.price, showTip);
    }
}
