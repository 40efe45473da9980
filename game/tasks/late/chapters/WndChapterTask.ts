import { Ins, Observer } from '#core';
import {
    CHAPTER_TASK_TYPE,
    ChapterTaskMgr,
    claimGoal,
    clockText,
    EVT_CHAPTER_TIMERS,
    EVT_SERVER_TICK,
    FLAG,
    getTaskAchTypeIdByCh,
    GOAL_CATEGORY,
    s_achieve,
    s_task_chapter_award,
    s_task_chapter_award_item,
    TaskObserver,
    ui,
    VQAchCateObserver,
    WND,
    type s_achieve_item,
} from '#game';
import { WndChapterPages, type ChapterAward } from '#late';
import { TEXT } from '#texts';

/** Chapters that are open for a time from a level on. */
export class WndChapterTask extends WndChapterPages {
    static get Ins(): WndChapterTask {
        return Ins(WndChapterTask);
    }
    static wnd = { id: WND.chapterTasks, skin: 'chapter_tasksSkin' };

    override OnInit(): void {
        super.OnInit();
        this.listen(TaskObserver, CHAPTER_TASK_TYPE, () => this.setPage());
        this.listen(VQAchCateObserver, GOAL_CATEGORY.chapters, () => this.setPage());
        this.listen(Observer, EVT_SERVER_TICK, this.refresh);
        this.listen(Observer, EVT_CHAPTER_TIMERS, this.refresh);
        this.listenFlag(FLAG.chapterTask, this.showMenu);
        this.every(1000, this.showLeftTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetStr(this.curSkin?.title, TEXT.timedTasks);
        ui.ShowCtrl(this.curSkin?.tip_img, false);
    }

    protected listChapters(): s_task_chapter_award_item[] {
        const table = s_task_chapter_award.Ins;
        return table.chapterArr.sort((a, b) => table.sortByIsValid(a, b)).map(row => new s_task_chapter_award_item(row));
    }

    hasFlag(chapter: s_task_chapter_award_item): boolean {
        const { canGet, isClaimed } = this.awardOf(chapter);
        return ChapterTaskMgr.Ins.canGetAward(chapter.open_lev) || (this.isRunning(chapter) && canGet && !isClaimed);
    }

    override isRunning(chapter: s_task_chapter_award_item): boolean {
        return ChapterTaskMgr.Ins.isValid(chapter.open_lev);
    }

    protected override setPage(): void {
        if (!ChapterTaskMgr.Ins.isShow()) return this.SimpleClose();
        this.showLeftTime();
        super.setPage();
    }

    protected override awardOf(chapter: s_task_chapter_award_item): ChapterAward {
        const goal = this.waitingGoal(chapter);
        if (!goal) return super.awardOf(chapter);
        return { gift: goal.GiftID, done: goal.NewFormatPrg(), total: goal.GoalVal, isClaimed: false, canGet: true };
    }

    protected override onGet(): void {
        const goal = this.waitingGoal();
        if (goal) claimGoal(goal);
        else super.onGet();
    }

    private waitingGoal(chapter = this.chapter): s_achieve_item | undefined {
        const type = getTaskAchTypeIdByCh(chapter?.chapter ?? 0);
        return type ? s_achieve.Ins.Query(s_achieve.Ins.FirstCanGetEx(GOAL_CATEGORY.chapters, type)) : undefined;
    }

    /** Chapters run out meanwhile; the player stays on his page. */
    private refresh(): void {
        this.showMenu();
        this.setPage();
    }

    private showLeftTime(): void {
        const left = ChapterTaskMgr.Ins.getLeftTime(this.chapter?.open_lev ?? 0);
        ui.ShowCtrl(this.curSkin?.left_time, left > 0);
        ui.SetStr(this.curSkin?.left_time, TEXT.taskTimeLeft, clockText(left));
    }
}
