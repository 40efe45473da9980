import { Ins } from '#core';
import { s_item_type, valuesOf, VQDataMgrBase, type Dic } from '#game';

/** One item of a gift. */
export class s_gift_item {
    itemtype = 0;
    item_data = 0;
    /** What a choose-one package sends when the player picks this entry. */
    item_group = 0;
}

type Items = readonly number[] | null | undefined;

/** What gifts, rewards, packages and chests contain. A gift that isn't there has no entries. */
export class s_gift extends VQDataMgrBase {
    static get Ins(): s_gift {
        return Ins(s_gift);
    }

    override dicData: Dic<s_gift_item[]> = {};

    /** Several rows make up a gift. A second reading starts afresh. */
    override Init(resName: string, key: string): boolean {
        const rows = this.getRes(resName)?.[key];
        if (!rows) return false;
        this.dicData = {};
        for (const [id, itemtype, item_data, item_group] of rows) {
            (this.dicData[id] ??= []).push(Object.assign(new s_gift_item(), { itemtype, item_data, item_group }));
        }
        return this.OnInitDone(resName);
    }

    Query(giftId: number, callback: (items: s_gift_item[]) => void, target?: unknown): boolean {
        callback.call(target, this.QueryImm(giftId));
        return true;
    }

    QueryImm(giftId: number): s_gift_item[] {
        return this.dicData[giftId] ?? [];
    }

    QueryImmFirst(giftId: number): s_gift_item | undefined {
        return this.dicData[giftId]?.[0];
    }

    QueryImmExcp(giftId: number, itemTypes: Items): s_gift_item[] {
        return itemTypes ? this.QueryImm(giftId).filter(it => !itemTypes.includes(it.itemtype)) : [];
    }

    QueryImmInclude(giftId: number, itemTypes: Items): s_gift_item[] {
        return itemTypes ? this.QueryImm(giftId).filter(it => itemTypes.includes(it.itemtype)) : [];
    }

    QueryIncludeNum(giftId: number, itemType: number): number {
        return this.QueryImm(giftId).reduce((sum, it) => (it.itemtype === itemType ? sum + it.item_data : sum), 0);
    }

    /** Both lists as one, with one entry for each item. */
    ConcatGift(listA: s_gift_item[], listB: s_gift_item[]): s_gift_item[] {
        const sums: Dic<s_gift_item> = {};
        for (const { itemtype, item_data } of [...listA, ...listB]) {
            const sum = (sums[itemtype] ??= Object.assign(new s_gift_item(), { itemtype: Number(itemtype) }));
            sum.item_data += item_data;
        }
        return valuesOf(sums);
    }

    GetDesc(giftId: number, separator = ' '): string {
        return this.QueryImm(giftId)
            .filter(it => it.item_data > 0)
            .map(it => `${s_item_type.Ins.QueryName(it.itemtype)}*${it.item_data}${separator}`)
            .join('');
    }
}
