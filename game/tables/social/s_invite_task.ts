import { Ins } from '#core';
import { KeyTable, RowOf, ShareMgr, valuesOf, type Dic } from '#game';

/** A step of an invitation task. */
export class s_invite_task_item extends RowOf({
    id: 0,
    /** 1 invited players reach a level, 2 a map. */
    type: 0,
    /** The level or the map. */
    phase: 0,
    package_id: 0,
    award_times: 0,
    /** Text id. */
    desc: 0,
}) {
    IsDone(): boolean {
        return ShareMgr.Ins.IsDone(this.type, this.phase, this.award_times);
    }

    UnSatisfied(): boolean {
        return !ShareMgr.Ins.isSatisfied(this.type, this.phase);
    }

    CanGet(): boolean {
        return ShareMgr.Ins.CanGet(this.type, this.phase, this.award_times);
    }
}

export class s_invite_task extends KeyTable(s_invite_task_item) {
    static get Ins(): s_invite_task {
        return Ins(s_invite_task);
    }

    /** Task line, phase. */
    private readonly taskData = this.rowBy('type', 'phase');
    private readonly tmpArr: Dic<s_invite_task_item[]> = {};

    /** The steps of a line, in one list that stays. */
    QueryByType(type: number): s_invite_task_item[] {
        return (this.tmpArr[type] ??= valuesOf(this.taskData[type]).map(row => this.fresh(row)));
    }
}
