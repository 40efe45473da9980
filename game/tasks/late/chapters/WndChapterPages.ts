import { coloured, HorizontalLayout } from '#engine';
import { Observer, UIMgr } from '#core';
import {
    AchieveMgr,
    BaseItemRenderer,
    EVT_ACHIEVE_PROGRESS,
    goToTask,
    MainCommon,
    MsgML2,
    onTaskButton,
    s_gift,
    s_task,
    showTaskButton,
    TASK_STATE,
    TaskMgr,
    ui,
    WND,
    WndBase,
    type s_task_chapter_award_item as Chapter,
    type s_task_item,
} from '#game';
import { GiftItemTbl } from '#late';
import type { ChapterTasksMenuTblSkin, ChapterTasksSkin, ChapterTasksTblSkin } from '#types';
import { TEXT } from '#texts';

/** What the button below a page offers. */
export interface ChapterAward {
    gift: number;
    done: number;
    total: number;
    isClaimed: boolean;
    canGet: boolean;
}

/** Base of the windows with a page of tasks for each chapter, and the chapter's award. */
export abstract class WndChapterPages extends WndBase<ChapterTasksSkin> {
    protected override readonly followsVip = false;
    private chapters: Chapter[] = [];
    private curId = 0;

    /** The chapters in the order of the menu. */
    protected abstract listChapters(): Chapter[];
    abstract hasFlag(chapter: Chapter): boolean;

    /** Whether tasks and award can still be claimed. */
    isRunning(_chapter: Chapter): boolean {
        return true;
    }

    get CurId(): number {
        return this.curId;
    }

    set CurId(id: number) {
        this.curId = id;
        this.setPage();
    }

    get chapter(): Chapter | undefined {
        return this.chapters.find(it => it.id === this.curId);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('get', this.onGet);
        ui.InitList(this.curSkin?.list_page, [], MenuTbl);
        ui.InitList(this.curSkin?.list_task, [], TaskTbl);
        ui.InitList(this.curSkin?.list_page_reward, [], GiftItemTbl, Object.assign(new HorizontalLayout(), { gap: 8 }));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, () => this.setPage());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showMenu();
        this.CurId = this.chapters[0]?.id ?? 0;
    }

    protected showMenu(): void {
        this.chapters = this.listChapters();
        ui.SetListData(this.curSkin?.list_page, this.chapters);
    }

    protected setPage(): void {
        const { curSkin: skin, chapter } = this;
        if (!skin || !chapter) return;
        const tasks = s_task.Ins.QueryByChapater(chapter.taskType, chapter.chapter).sort(s_task.Ins.sortDoneDesc),
            award = this.awardOf(chapter);
        ui.RefreshVisibleListData(skin.list_page);
        ui.SetImg(skin.banner, chapter.bg_img);
        ui.SetText(skin.chapter_name, chapter.title);
        ui.SetListData(skin.list_task, tasks, this.CurId);
        ui.SetListData(skin.list_page_reward, s_gift.Ins.QueryImm(award.gift));
        ui.fillBarWithCount(skin.prg, award.done, award.total);
        ui.SetBtnText(skin.get, ui.text(award.isClaimed ? TEXT.awardClaimed : TEXT.claimStepAward));
        skin.get.skinName = award.canGet && !award.isClaimed ? 'ButtonSkin' : 'ButtonPaperSkin';
        const hindrance = award.isClaimed ? TEXT.awardClaimed : award.canGet ? 0 : TEXT.finishChapterTasksFirst;
        ui.toggleAbleShow(skin.get, this.isRunning(chapter) && !hindrance, hindrance || undefined);
        ui.ShowCtrl(skin.get_flag, this.isRunning(chapter) && award.canGet && !award.isClaimed);
    }

    protected awardOf({ taskType, chapter, giftId }: Chapter): ChapterAward {
        return {
            gift: giftId,
            done: TaskMgr.Ins.GetDoneInChapter(taskType, chapter),
            total: s_task.Ins.QueryByChapater(taskType, chapter).length,
            isClaimed: TaskMgr.Ins.HasGetByChapter(taskType, chapter),
            canGet: TaskMgr.Ins.IfCanGetChapter(taskType, chapter),
        };
    }

    protected onGet(): void {
        const { chapter } = this;
        if (chapter) MsgML2.GetTaskChapterReward(chapter.taskType, chapter.chapter).send();
    }
}

const pagesOf = (row: BaseItemRenderer<unknown>) => row.GetCtrlClass() as WndChapterPages | null;

class MenuTbl extends BaseItemRenderer<ChapterTasksMenuTblSkin, Chapter> {
    static skin = 'chapter_tasks_menu_tblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('page', () => (pagesOf(this)!.CurId = this.data.id));
    }

    override OnDataChg(): void {
        const { parts, data: chapter } = this,
            pages = pagesOf(this);
        if (!pages || !chapter) return;
        const isRunning = pages.isRunning(chapter);
        ui.SetBtnText(parts.page, ui.text(TEXT.chapterLevelRange, chapter.levMin, chapter.levMax));
        ui.SetSelected(parts.page, chapter.id === pages.CurId);
        ui.ShowCtrl(parts.page_flag, pages.hasFlag(chapter));
        ui.ShowCtrl(parts.done, !isRunning || TaskMgr.Ins.GetIfChapterDone(chapter.taskType, chapter.chapter));
        ui.SetImg(parts.done, isRunning ? 'tick_png' : 'expired_png');
    }
}

/** Achievement types that count in map ids: what a player would call the progress. */
const SHOWN_PROGRESS: Record<number, ((value: number) => number) | undefined> = {
    120082: map => Math.floor((map - 800000) / 6) + 1,
    120084: map => map - 500000 + 1,
};

class TaskTbl extends BaseItemRenderer<ChapterTasksTblSkin, s_task_item> {
    static skin = 'chapter_tasks_tblSkin';

    override OnCreateTbl(): void {
        const go = () =>
            onTaskButton(this.data, () => {
                UIMgr.Ins.CloseWindow(WND.navigation);
                goToTask(this.data);
            });
        // After a claim the next task comes under the finger.
        ui.AddClickCTEvt(this.parts.go, go, this, 500);
    }

    override OnDataChg(): void {
        const { parts, data: task } = this,
            pages = pagesOf(this);
        if (!task) return;
        const isOpen = MainCommon.CheckOpen(task.open_lev),
            isRunning = !pages?.chapter || pages.isRunning(pages.chapter);
        ui.SetText(parts.title, task.title);
        ui.SetTextFlow(parts.value, task.done_desc + (isOpen ? coloured(0x089a01, `(${this.progress()})`) : ''));
        ui.SetStr(parts.open_request, TEXT.opensAtTaskLevel, task.open_lev);
        ui.ShowCtrl(parts.open_request, !isOpen);
        showTaskButton(task, parts.go, parts.got, isRunning);
        ui.ShowCtrl(parts.get_flag, isRunning && TaskMgr.Ins.getTaskState(task.id) === TASK_STATE.claimable);
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(task.gift_id), parts, 'item');
    }

    private progress(): string {
        const { ach_id1, ach_val1 } = this.data,
            shown = SHOWN_PROGRESS[ach_id1];
        if (!shown) return this.data.GetAchArr()[0]?.FormatPrg() ?? '';
        const goal = Math.max(0, shown(ach_val1));
        return `${Math.min(goal, Math.max(0, shown(AchieveMgr.Ins.GetTotalVal(ach_id1))))}/${goal}`;
    }
}
