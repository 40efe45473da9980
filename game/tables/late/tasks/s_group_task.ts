import { Ins } from '#core';
import { KeyTable, RowOf, type Dic, type Row } from '#game';

/** A map to clear, with a free gift and one that a recharge package unlocks. */
export class s_group_task_item extends RowOf({
    id: 0,
    task_type: 0,
    group: 0,
    group_order: 0,
    mapId: 0,
    normal_giftId: 0,
    recharge_Lev: 0,
    recharge_giftId: 0,
    allRecharge_giftId: 0,
}) {}

export class s_group_task extends KeyTable(s_group_task_item) {
    static get Ins(): s_group_task {
        return Ins(s_group_task);
    }

    private readonly obj = this.rowsBy('task_type', 'group');
    private readonly groupNumObj: Dic<number> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { task_type, group } = this.look(row);
        this.groupNumObj[task_type] = Math.max(group, this.groupNumObj[task_type] ?? group);
    }

    queryArrByTaskType(type: number): Dic<Row[]> | undefined {
        return this.obj[type];
    }

    /** The table's own list: a caller who sorts it sorts it for all. */
    queryArrByGroup(type: number, group: number): Row[] {
        return this.obj[type]?.[group] ?? [];
    }

    /** The steps of a group, rising. */
    stepsOf(type: number, group: number): s_group_task_item[] {
        return this.views(this.queryArrByGroup(type, group)).sort((a, b) => a.group_order - b.group_order);
    }

    queryFirstItemByGroup(type: number, group: number): s_group_task_item | undefined {
        return this.view(this.queryArrByGroup(type, group)[0]);
    }

    queryLastItemByGroup(type: number, group: number): s_group_task_item | undefined {
        return this.view(this.queryArrByGroup(type, group).at(-1));
    }

    queryItemByOrder(type: number, group: number, order: number): s_group_task_item | undefined {
        return this.view(this.queryArrByGroup(type, group).find(row => this.look(row).group_order === order));
    }

    /** The highest group of a type. */
    getGroupNumByType(type: number): number | undefined {
        return this.groupNumObj[type];
    }
}
