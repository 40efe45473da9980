import { Ins } from '#core';
import { DecorationMgr, KeyTable, RowOf, VQComStr, type Dic, type Row } from '#game';
import { TEXT } from '#texts';

export class s_item_decorate_item extends RowOf({ itemType: 0, decType: 0, image: '', desc: '', goDesc: '', goTip: '' }) {}

/** Decorations of the player's plate, in three types. */
export class s_item_decorate extends KeyTable(s_item_decorate_item) {
    static get Ins(): s_item_decorate {
        return Ins(s_item_decorate);
    }

    private readonly type2ids: Dic<number[]> = {};
    private readonly allItemTypes = this.valuesIn('itemType');
    private readonly type2name: Dic<number> = { 1: TEXT.avatarFrame, 2: TEXT.badge, 3: TEXT.namePlate };

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { itemType, decType } = this.look(row);
        (this.type2ids[decType] ??= []).push(itemType);
    }

    /** Sorted, those to activate come first, then what is worn, then what is activated; the list keeps that order. */
    getItemTypes(decType: number, sorted = false): number[] {
        const types = this.type2ids[decType] ?? [];
        if (!sorted) return types;
        const mgr = DecorationMgr.Ins;
        const rank = (type: number) => (mgr.suggestActiveItemType(type) ? 0 : mgr.isEquiped(type) ? 1 : mgr.getActivedItemID(type) ? 2 : 3);
        return types.sort((a, b) => rank(a) - rank(b) || a - b);
    }

    getAllItemTypes(): number[] {
        return this.allItemTypes;
    }

    getDecorationType(itemType: number): number | undefined {
        return this.Query(itemType)?.decType;
    }

    getDecorationTypeName(decType: number): string {
        return VQComStr.Ins.Get(this.type2name[decType] ?? 0);
    }
}
