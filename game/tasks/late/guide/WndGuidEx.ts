import type { Event } from '#engine';
import { Ins, UIMgr, WND_EVT } from '#core';
import {
    canBeTapped,
    findControl,
    findShownSkin,
    s_achieve_op,
    TASK_STATE,
    TaskMgr,
    TaskObserver,
    ui,
    WND,
    WndBase,
    type s_task_item,
} from '#game';
import type { TaskPointerSkin } from '#types';

const TICK_MS = 30;

/** Marks where to tap in the window that a task has led to. */
export class WndGuidEx extends WndBase<TaskPointerSkin> {
    static get Ins(): WndGuidEx {
        return Ins(WndGuidEx);
    }
    static wnd = { id: WND.taskPointer, skin: 'TaskPointerSkin' };

    private taskItem!: s_task_item;
    private wid = 0;

    OpenFor(task: s_task_item | undefined, windowId = 0): void {
        if (!task || !windowId) return;
        this.SimpleClose();
        this.taskItem = task;
        this.wid = windowId;
        UIMgr.Ins.OpenWindow(WND.taskPointer);
    }

    override OnInit(): void {
        super.OnInit();
        const { id, task_type } = this.taskItem;
        this.listen(TaskObserver, task_type, () => TaskMgr.Ins.getTaskState(id) === TASK_STATE.claimable || this.SimpleClose());
        this.listen(UIMgr.Ins, String(WND_EVT.closed), (e: Event) => e.data === this.wid && this.SimpleClose());
        this.every(TICK_MS, this.followControl);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin!;
        // The jump was refused, or its window has closed while this skin was on its way.
        if (!UIMgr.Ins.IsWndOpn(this.wid)) return this.SimpleClose();
        skin.touchChildren = false;
        skin.AddEffectFront('respRt', 'ui_yindao');
        this.followControl();
    }

    /** The control stands elsewhere on each screen, and hides while it has nothing to do. */
    private followControl(): void {
        const skin = this.curSkin!,
            point = s_achieve_op.Ins.getGuidePoint(this.taskItem.ach_id1),
            host = findShownSkin(point.skin ?? ''),
            control = host && findControl(host, point.control ?? ''),
            isMarked = !!control && canBeTapped(control, host);
        ui.ShowCtrl(skin.respRt, isMarked);
        if (!isMarked) return;
        const middle = control.localToGlobal(control.width / 2, control.height / 2),
            { x, y } = skin.globalToLocal(middle.x, middle.y);
        skin.respRt.x = x + (point.x ?? 0);
        skin.respRt.y = y + (point.y ?? 0);
    }
}
