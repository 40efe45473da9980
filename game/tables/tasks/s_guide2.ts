import { Ins, Observer } from '#core';
import {
    _SD,
    AchieveMgr,
    EVT_GUIDE_SKIPPED,
    keyTable,
    MainCommon,
    RowOf,
    TaskMgr,
    USER_DATA,
    UserDataMgr,
    valuesOf,
    type Dic,
    type Row,
} from '#game';

/** The chain that the guide's arrow follows. */
export const ARROW_GUIDE = 1;
const SHOW = { task: 1, level: 2, afterTask: 3 };

/** A step of the guide that follows the achievements. */
export class s_guide2_item extends RowOf({
    id: 0,
    /** The chain. */
    eType: 0,
    phase: 0,
    sub_phase: 0,
    /** When it shows: 1 task reached, 2 level reached, 3 always, as it follows a task. */
    con_type: 0,
    val: 0,
    /** The guide resumes here. */
    need_save: false,
    skinClass: '',
    skinCtrl: '',
    desc: '',
    x: 0,
    y: 0,
    ani_type: 0,
    x2: _SD(13, 0),
    y2: _SD(14, 0),
    /** Name of a window that opens with the step. */
    extraSkinID: _SD(15, ''),
    /** Achievement type and goal: once the player has reached it without the guide, the step would undo it. */
    aimType: _SD(16, 0),
    aimVal: _SD(17, 0),
}) {}

export class s_guide2 extends keyTable(s_guide2_item) {
    static get Ins(): s_guide2 {
        return Ins(s_guide2);
    }

    /** Chain, place of the step. */
    private readonly eDicInfo: Dic<Dic<Row>> = {};
    private readonly maxDicInfo: Dic<number> = {};
    private readonly maxSaveDicInfo: Dic<number> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { eType, phase, sub_phase } = this.look(row);
        (this.eDicInfo[eType] ??= {})[this.getInex(phase, sub_phase)] = row;
    }

    getInex(phase: number, subPhase: number): number {
        return 1000 * phase + subPhase;
    }

    queryByPhase(type: number, phase: number, subPhase = 1): s_guide2_item | undefined {
        return this.view(this.eDicInfo[type]?.[this.getInex(phase, subPhase)]);
    }

    getCurId(_type = 1): number {
        return Number(UserDataMgr.Ins.GetData(USER_DATA.arrowStep)) || 0;
    }

    /** The last step of a chain. */
    getMaxId(type: number): number | undefined {
        return (this.maxDicInfo[type] ??= valuesOf(this.eDicInfo[type]).at(-1)?.[0]);
    }

    getMaxSaveId(type: number): number | undefined {
        return (this.maxSaveDicInfo[type] ??= this.saves(type).at(-1)?.[0]);
    }

    /** The next step at which the guide resumes; the last one stays. */
    getNextSaveId(id: number, type = 1): number {
        return this.saves(this.query(id)?.eType ?? type).find(row => row[0] > id)?.[0] ?? id;
    }

    getNextId(type: number): number {
        return this.getNextSaveId(this.getCurId(), type);
    }

    saveCurId(id: number): void {
        if (this.query(id)?.need_save) UserDataMgr.Ins.SetData(USER_DATA.arrowStep, id);
    }

    isEnd(type: number): boolean {
        const last = this.getMaxSaveId(type);
        return last !== undefined && last <= this.getCurId();
    }

    isShow(id: number): boolean {
        const step = this.query(id);
        if (!step || id > (this.getMaxId(step.eType) ?? id)) return false;
        if (step.aimType && AchieveMgr.Ins.IsOk(step.aimType, step.aimVal)) return false;
        switch (step.con_type) {
            case SHOW.task:
                return TaskMgr.Ins.getTaskState(step.val) !== 0;
            case SHOW.level:
                return MainCommon.CheckOpen(step.val);
            default:
                return step.con_type === SHOW.afterTask;
        }
    }

    isPostTask(id: number): boolean {
        return this.query(id)?.con_type === SHOW.afterTask;
    }

    skipCurId(type: number): void {
        this.saveCurId(this.getNextId(type));
        Observer.dispatchEvent(EVT_GUIDE_SKIPPED);
    }

    private saves(type: number): Row[] {
        return valuesOf(this.eDicInfo[type]).filter(row => this.look(row).need_save);
    }
}
