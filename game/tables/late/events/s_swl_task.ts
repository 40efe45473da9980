import { Ins } from '#core';
import { RowOf, s_achieve, s_achieve_item, TableOf, VQComStr, type Dic, type Row } from '#game';
import { TEXT } from '#texts';

/** A task of the season pass: the first goal of an achievement. */
export class s_swl_task_item extends RowOf({
    id: 0,
    task_type: 0,
    achieve_type: 0,
    title: '',
    /** With {0} for the progress and {1} for the goal. */
    desc: '',
}) {
    /** 1 daily, 2 weekly, 3 monthly. */
    get time_type(): number {
        return this.task_type <= 100 ? 1 : this.task_type <= 1000 ? 2 : 3;
    }

    get time_type_str(): string {
        return VQComStr.Ins.Get(TEXT.passDailyTasks + this.time_type - 1);
    }

    get achieve_item(): s_achieve_item | undefined {
        return s_achieve.Ins.ToItem(s_achieve.Ins.QueryByAchieveType(this.achieve_type)?.[0], s_achieve_item);
    }

    get can_award(): boolean | undefined {
        const goal = this.achieve_item;
        return goal && goal.CanGet() && !goal.IsDone();
    }

    get has_awarded(): boolean | undefined {
        return this.achieve_item?.IsDone();
    }
}

/** Must be read after the achievements. */
export class s_swl_task extends TableOf(s_swl_task_item) {
    static get Ins(): s_swl_task {
        return Ins(s_swl_task);
    }

    private readonly task_type2ids: Dic<number[]> = {};
    /** The achievements of all tasks. */
    readonly all_achieve_data: Dic<true> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { id, task_type, achieve_item } = this.look(row);
        (this.task_type2ids[task_type] ??= []).push(id);
        if (achieve_item) this.all_achieve_data[achieve_item.AchieveType] = true;
    }

    query(id: number): s_swl_task_item | undefined {
        return this.at(id);
    }

    queryIdsByTaskType(type: number): number[] {
        return this.task_type2ids[type] ?? [];
    }
}
