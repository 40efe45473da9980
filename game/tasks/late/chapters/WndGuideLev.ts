import { Ins } from '#core';
import { FLAG, Flag, s_task_chapter_award, s_task_chapter_award_item, TASK_TYPE, TaskObserver, ui, WND } from '#game';
import { WndChapterPages } from '#late';
import { TEXT } from '#texts';

/** The biography's tasks, with a page for each band of levels. */
export class WndGuideLev extends WndChapterPages {
    static get Ins(): WndGuideLev {
        return Ins(WndGuideLev);
    }
    static wnd = { id: WND.levelTasks, skin: 'chapter_tasksSkin' };

    override OnInit(): void {
        super.OnInit();
        this.listen(TaskObserver, TASK_TYPE.biography, () => this.setPage());
        this.listenFlag(FLAG.taskLev, this.showMenu);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetStr(this.curSkin?.title, TEXT.chapterTasks);
        ui.ShowCtrl(this.curSkin?.left_time, false);
        ui.ShowCtrl(this.curSkin?.tip_img, true);
    }

    protected listChapters(): s_task_chapter_award_item[] {
        const table = s_task_chapter_award.Ins;
        return table.LevArr.sort((a, b) => table.SortDoneDesc(a, b)).map(row => new s_task_chapter_award_item(row));
    }

    hasFlag({ id }: s_task_chapter_award_item): boolean {
        return !!Flag.Get(FLAG.taskLev, id);
    }
}
