import { Ins } from '#core';
import { s_gift, VQDataMgrBase, type Dic, type Row } from '#game';

/** One item that goods contain. */
export interface shop_item {
    idItemType: number;
    unItemAmount: number;
}

/** Goods of a shop, from the table or from the server. */
export interface shop_data_item {
    goodID: number;
    /** Empty if it has the name of what it gives. */
    title: string;
    uOldPrice: number;
    /** 0 for no limit. */
    canbyeNum: number;
    u8Unlock: number;
    saleLev: number;
    maxSaleLev: number;
    unlockPoint: number;
    reflashLimit: number;
    refreshTime: number;
    unlockPkPos: number;
    unlockRob: number;
    unlockGuildLev: number;
    unlockInsTime: number;
    unlocksjPkPos: number;
    vipLev: number;
    nextGoodId: number;
    costInfo: { costItem: number; costNum: number }[];
    readonly itemObj: shop_item[];
    readonly idItemType: number;
    readonly unItemAmount: number;
    readonly usCellType: number;
    readonly unCellPrice: number;
}

/** Goods that the client knows in advance. Their id is 1000 × shop type + number. */
export class loc_shop_data_item implements shop_data_item {
    goodID = 0;
    title = '';
    uOldPrice = 0;
    canbyeNum = 0;
    /** The first unlock value that is set; what it is compared with depends on the shop. */
    u8Unlock = 0;
    saleLev = 0;
    maxSaleLev = 0;
    unlockPoint = 0;
    reflashLimit = 0;
    refreshTime = 0;
    unlockPkPos = 0;
    unlockRob = 0;
    unlockGuildLev = 0;
    unlockInsTime = 0;
    unlocksjPkPos = 0;
    vipLev = 0;
    /** Goods that take their place when they are sold out. */
    nextGoodId = 0;
    costInfo: { costItem: number; costNum: number }[] = [];
    pkg_id = 0;
    private items: shop_item[] | undefined;

    get itemObj(): shop_item[] {
        return (this.items ??= s_gift.Ins.QueryImm(this.pkg_id).map(({ itemtype, item_data }) => ({
            idItemType: itemtype,
            unItemAmount: item_data,
        })));
    }

    get idItemType(): number {
        return this.itemObj[0]?.idItemType ?? 0;
    }
    get unItemAmount(): number {
        return this.itemObj[0]?.unItemAmount ?? 0;
    }
    get usCellType(): number {
        return this.costInfo[0]?.costItem ?? 0;
    }
    get unCellPrice(): number {
        return this.costInfo[0]?.costNum ?? 0;
    }
}

/** The goods of the shops that don't ask the server for them. */
export class s_shop extends VQDataMgrBase {
    static get Ins(): s_shop {
        return Ins(s_shop);
    }

    override dicData: Dic<loc_shop_data_item[]> = {};

    override parseItem(row: Row): void {
        const [
            goodID = 0,
            title = '',
            pkg_id,
            vipLev = 0,
            canbyeNum = 0,
            cost1 = 0,
            num1 = 0,
            uOldPrice = 0,
            saleLev = 0,
            unlockPkPos = 0,
            unlockRob = 0,
            unlockGuildLev = 0,
            unlockInsTime = 0,
            unlocksjPkPos = 0,
            cost2 = 0,
            num2 = 0,
            cost3 = 0,
            num3 = 0,
            nextGoodId = 0,
        ] = row;
        if (!pkg_id) return;
        (this.dicData[Math.floor(goodID / 1000)] ??= []).push(
            Object.assign(new loc_shop_data_item(), {
                goodID,
                title,
                pkg_id,
                vipLev,
                canbyeNum,
                uOldPrice,
                saleLev,
                unlockPkPos,
                unlockRob,
                unlockGuildLev,
                unlockInsTime,
                unlocksjPkPos,
                nextGoodId,
                u8Unlock: unlockPkPos || unlockRob || unlockGuildLev || unlockInsTime || unlocksjPkPos,
                costInfo: [
                    [cost1, num1],
                    [cost2, num2],
                    [cost3, num3],
                ].map(([costItem, costNum]) => ({ costItem, costNum })),
            }),
        );
    }

    Query(shopType: number): loc_shop_data_item[] | undefined {
        return this.dicData[shopType];
    }
}
