import { Ins } from '#core';
import { GodMerMgr, RowOf, TableOf, VQComAttrMgr, type Row } from '#game';

export class s_amulet_compose_item extends RowOf({
    id: 0,
    typeId: 0,
    /** The star that is raised. */
    starLev: 0,
    /** Amulets used up beside it. */
    selfNum: 0,
    costType1: 0,
    costNum1: 0,
    costType2: 0,
    costNum2: 0,
    /** In hundredths of a percent. */
    sucRate: 0,
    falRat: 0,
}) {}

/** How amulets gain stars. */
export class s_amulet_compose extends TableOf(s_amulet_compose_item) {
    static get Ins(): s_amulet_compose {
        return Ins(s_amulet_compose);
    }

    private readonly types = this.rowsBy('typeId');

    Query(id: number): s_amulet_compose_item | undefined {
        return this.at(id);
    }

    QueryByType(typeId: number): Row[] | undefined {
        return this.types[typeId];
    }

    QueryEx(typeId: number, star: number): s_amulet_compose_item | undefined {
        return this.view(this.types[typeId]?.find(row => this.look(row).starLev === star));
    }

    /** The next step of an amulet that the player holds. */
    QueryByID(itemId: number): s_amulet_compose_item | undefined {
        const item = VQComAttrMgr.Ins.QueryItem(itemId);
        return item ? this.QueryEx(item.TypeID, GodMerMgr.Ins.GetAmuletStar(item)) : undefined;
    }
}
