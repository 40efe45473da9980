import { HorizontalLayout, type Group } from '#engine';
import { EFFECT_POS, Ins, Observer, UIEffect } from '#core';
import {
    AchieveMgr,
    ATTR,
    BaseItemRenderer,
    CfgOpFunc,
    CHAPTER_STATE,
    DEPTH,
    FreeVipMgr,
    EVT_ACHIEVE_PROGRESS,
    EVT_AWARD_WINDOW_CLOSED,
    EVT_TASK_CHAPTER,
    EVT_TASK_REWARDED,
    FLAG,
    Flag,
    GOAL,
    goToTask,
    JUMP,
    MainCommon,
    MsgML2,
    onTaskButton,
    ReconnetMgr,
    s_achieve_limit,
    s_free_vip,
    s_gift,
    s_task,
    s_task_chapter_award,
    showSparkle,
    showTaskButton,
    TASK_STATE,
    TASK_TYPE,
    TaskMgr,
    TaskObserver,
    ui,
    VIP_TAB,
    VQAttrObserver,
    VQTimerMgr,
    WND,
    WndBase,
    type s_task_chapter_award_item as Book,
    type s_task_item,
} from '#game';
import { GUIDE_PROMPT } from '#late';
import type { BiographyBookTblSkin, BiographySkin, BiographyTaskTblSkin } from '#types';
import { TEXT } from '#texts';

const TYPE = TASK_TYPE.biography;
const TURN_MS = 1000;

const playOnce = (part: Group | undefined, effect: string) => UIEffect.AddEffectFront(part, effect, EFFECT_POS.center, 1);
const stateOf = (task: s_task_item) => TaskMgr.Ins.getTaskState(task.id);

/** The biography: a book of tasks for each chapter. Its award is claimed last, and then the next book is opened. */
export class WndAchChapter extends WndBase<BiographySkin> {
    static get Ins(): WndAchChapter {
        return Ins(WndAchChapter);
    }
    static wnd = { id: WND.biography, skin: 'biographySkin', zVal: DEPTH.lowNavigation, need_black: true };

    /** False from the claim of a chapter until its award has been seen. */
    private CanUpd = true;
    private chapterData: Book[] = [];
    private arrCenter = 0;

    get Chapter(): number {
        return this.chapterData[this.arrCenter]?.chapter ?? 1;
    }

    get Arr(): s_task_item[] {
        return s_task.Ins.QueryByChapater(TYPE, this.Chapter);
    }

    set CurItemId(book: Book) {
        this.arrCenter = this.chapterData.indexOf(book);
        this.OnUpdateUI();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.biographyRulesTitle, TEXT.biographyRules));
        this.AddEvt('btn2', this.onGet);
        this.AddEvt('btn', this.onOneKey);
        this.AddEvt('gui_de', this.onGuideGet);
        this.AddEvtObj(this.curSkin?.component2.go, this.onGo);
        ui.InitList(this.curSkin?.task_list, [], ItemTbl);
        ui.InitList(this.curSkin?.list, [], ItemTbl1, Object.assign(new HorizontalLayout(), { gap: 6 }));
        ui.PlayTweenG(this.curSkin?.component2.tweenGroup);
    }

    override OnInit(): void {
        super.OnInit();
        this.CanUpd = true;
        this.chapterData = s_task_chapter_award.Ins.GetArrData;
        this.chooseBook();
        ui.SetListData(this.curSkin?.list, this.chapterData);
        this.listen(TaskObserver, TYPE, this.OnUpdateUI);
        this.listen(Observer, EVT_TASK_REWARDED, this.upAchChapterLev);
        this.listen(Observer, EVT_TASK_CHAPTER, this.onChapterAnswer);
        this.listen(Observer, EVT_AWARD_WINDOW_CLOSED, this.showTweenG);
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        if (!AchieveMgr.Ins.isCanGetOrDone(GOAL.biographyRead)) ui.openFor(WND.guidePrompt, GUIDE_PROMPT.biography);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (!this.CanUpd) return;
        ui.RefreshVisibleListData(this.curSkin?.list);
        this.showBook();
        this.updList();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        VQTimerMgr.Ins.UnRegister(this.onTurned, this);
    }

    private chooseBook(): void {
        this.arrCenter = TaskMgr.Ins.GetFirstDoChIndex(TYPE, TaskMgr.Ins.needGo);
    }

    private showBook(): void {
        const parts = this.curSkin?.component2,
            book = this.chapterData[this.arrCenter],
            tasks = TaskMgr.Ins;
        if (!parts || !book) return;
        const done = tasks.GetDoneInChapter(TYPE, book.chapter),
            total = this.Arr.length,
            state = tasks.GetChapterState(TYPE, book.chapter),
            isClaimed = state === CHAPTER_STATE.claimed,
            isOpen = MainCommon.CheckOpen(book.open_lev),
            canTurn = !!tasks.needGo && tasks.canGo();
        ui.fillBar(parts.prg, done, total);
        ui.SetText(parts.task_num, `${done}/${total}`);
        ui.ShowCtrl(parts.task, !isClaimed && isOpen);
        ui.ShowCtrl(parts.finish, isClaimed);
        ui.ShowCtrl(parts.next_book_g, canTurn);
        ui.ShowCtrl(parts.invalid_g, !!tasks.needGo && !canTurn);
        ui.SetTextFlow(parts.invalid_tip, tasks.getGoTip());
        ui.SetText(parts.book_name, book.title);
        ui.SetStr(parts.next_vip, TEXT.chapterNumber, book.chapter);
        ui.ShowCtrl(parts.open_lev, !isOpen);
        ui.SetStr(parts.open_lev, TEXT.chapterOpensAtLevel, book.open_lev);
        ui.ShowCtrl(parts.pow, state === CHAPTER_STATE.inProgress && !tasks.needGo);
        ui.ShowCtrl(parts.can_get, state === CHAPTER_STATE.claimable && !tasks.needGo);
        ui.SetImg(parts.picture, book.bg_img);
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(book.giftId), parts, 'item');
        UIEffect.AddEffectFront(parts.eff, 'ts_2');
        UIEffect.DelSeqAni(parts.book_ani);
        UIEffect.AddEffectFront(parts.book_ani, book.book_ani);
    }

    private updList(): void {
        const skin = this.curSkin;
        if (!skin || !this.CanUpd) return;
        const level = s_task_chapter_award.Ins.GetOpenLev(TYPE, this.Chapter),
            areClaimed = this.Arr.every(task => stateOf(task) === TASK_STATE.claimed),
            isRead = areClaimed && !!TaskMgr.Ins.needGo,
            refusal = isRead ? TaskMgr.Ins.getGoTip() : this.refusal;
        ui.ShowCtrl(skin.lock, !MainCommon.CheckOpen(level));
        ui.SetStr(skin.lock_txt, TEXT.chapterNeedsTeamLevel, level);
        ui.SetListData(skin.task_list, this.Arr, this.Chapter);
        const label = isRead ? TEXT.openNextBiography : areClaimed ? TEXT.claimChapterAward : TEXT.claimAll;
        ui.SetBtnText(skin.btn, ui.text(label));
        ui.toggleAbleShow(skin.btn, !refusal, refusal);
        if (!refusal) playOnce(skin.rect1, 'ui_fdkuang');
        else UIEffect.DelSeqAni(skin.rect1);
    }

    /** Why neither a task nor the chapter can be claimed; 0 if one can, or if the next book waits. */
    private get refusal(): number {
        const tasks = TaskMgr.Ins;
        if (tasks.needGo || this.Arr.some(task => stateOf(task) === TASK_STATE.claimable)) return 0;
        const state = tasks.GetChapterState(TYPE, this.Chapter);
        if (state === CHAPTER_STATE.claimed) return tasks.reachLastChapter(TYPE) ? TEXT.biographyCompleted : TEXT.awardClaimed;
        return state === CHAPTER_STATE.claimable ? 0 : TEXT.finishChapterTasksFirst;
    }

    private onOneKey(): void {
        const finished = this.Arr.filter(task => stateOf(task) === TASK_STATE.claimable);
        for (const task of finished) TaskMgr.Ins.reqGet(task);
        if (!finished.length) this.onGet();
    }

    /** Claims the chapter. */
    private onGet(): void {
        // The last claim awaits its answer, or its award is on show.
        if (!this.CanUpd) return;
        const tasks = TaskMgr.Ins,
            chapter = this.Chapter,
            isLast = tasks.GetDoneChapter(TYPE) === this.chapterData.length - 1;
        if (tasks.needGo) return this.updataTask();
        if (tasks.GetChapterState(TYPE, chapter) !== CHAPTER_STATE.claimable)
            return void ui.refuse(this.refusal || TEXT.finishChapterTasksFirst);
        const claim = MsgML2.GetTaskChapterReward(TYPE, chapter);
        if (!claim.send()) return;
        playOnce(this.curSkin?.ani, 'ui_fdsj');
        if (!isLast) tasks.needGo = 1;
        this.CanUpd = false;
        ReconnetMgr.Ins.whenAnswered(isLost => {
            if (!isLost) return;
            tasks.needGo = 0;
            this.onChapterAnswer();
        }, claim);
    }

    /** Leads to what the next free VIP level gives, which the chapters raise. */
    private onGo(): void {
        this.SimpleClose();
        CfgOpFunc(JUMP.freeVip, Math.min(FreeVipMgr.Ins.GetLevel() + 1, s_free_vip.Ins.getMaxLev() ?? 1));
    }

    private onGuideGet(): void {
        if (this.Arr[0]) onRowButton(this.Arr[0]);
    }

    /** A free VIP level's gift that waits is offered as well. */
    private upAchChapterLev(): void {
        const vip = FreeVipMgr.Ins;
        if (TaskMgr.Ins.needGo && vip.GetLevel() > (vip.GetGiftInfo()?.u8GetLevel ?? 0)) ui.openFor(WND.vipLevelUp, VIP_TAB.free);
    }

    private onChapterAnswer(): void {
        // A refused claim turns no page.
        if (TaskMgr.Ins.needGo || TaskMgr.Ins.reachLastChapter(TYPE)) return;
        this.CanUpd = true;
        this.OnUpdateUI();
    }

    /** The award has been seen. */
    private showTweenG(): void {
        if (!this.CanUpd) this.updataTask();
    }

    private updataTask(): void {
        const tasks = TaskMgr.Ins;
        if (tasks.reachLastChapter(TYPE) || !tasks.canGo(true)) return this.SimpleClose();
        tasks.needGo = 0;
        Flag.NotifyUpdate(FLAG.task);
        this.CanUpd = true;
        this.OnUpdateUI();
        playOnce(this.curSkin?.component2.next_ani, 'ui_fs');
        VQTimerMgr.Ins.Register(this.onTurned, this, TURN_MS);
    }

    private onTurned(): void {
        VQTimerMgr.Ins.UnRegister(this.onTurned, this);
        this.chooseBook();
        ui.PlayTweenG(this.curSkin?.component2.tweenGroup);
        this.OnUpdateUI();
    }
}

function onRowButton(task: s_task_item): void {
    onTaskButton(task, () => {
        WndAchChapter.Ins.SimpleClose();
        if (!s_achieve_limit.Ins.checkOpen(task.ach_id1, true)) return;
        goToTask(task);
        if (task.detail_desc) ui.openFor(WND.guidePrompt, task.id, task.detail_desc);
    });
}

class ItemTbl extends BaseItemRenderer<BiographyTaskTblSkin, s_task_item> {
    static skin = 'biography_task_tblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('go', () => onRowButton(this.data));
    }

    override OnDataChg(): void {
        const { parts, data: task } = this;
        if (!task) return;
        const canGet = stateOf(task) === TASK_STATE.claimable;
        ui.SetText(parts.task_name, task.title);
        ui.SetText(parts.task_aim, task.done_desc);
        ui.SetTextByFlag(parts.task_num, task.GetAchArr()[0]?.FormatPrg() ?? '', AchieveMgr.Ins.IsOk(task.ach_id1, task.ach_val1));
        showTaskButton(task, parts.go, parts.finish);
        ui.ShowCtrl(parts.get_flag, canGet);
        showSparkle(parts.ani_go, canGet, 'kuang_renwu1');
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(task.gift_id), parts, 'award');
    }
}

class ItemTbl1 extends BaseItemRenderer<BiographyBookTblSkin, Book> {
    static skin = 'biography_book_tblSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, () => (WndAchChapter.Ins.CurItemId = this.data));
    }

    override OnDataChg(): void {
        const { parts, data: book } = this;
        if (!book) return;
        const state = TaskMgr.Ins.GetChapterState(TYPE, book.chapter),
            hasFinished = s_task.Ins.QueryByChapater(TYPE, book.chapter).some(task => stateOf(task) === TASK_STATE.claimable);
        ui.SetImg(parts.bg, book.bg_img);
        ui.SetText(parts.title, book.title);
        ui.ShowCtrl(parts.finish, state === CHAPTER_STATE.claimed);
        ui.ShowCtrl(parts.select, book.chapter === WndAchChapter.Ins.Chapter);
        ui.ShowCtrl(parts.lock, !MainCommon.CheckOpen(book.open_lev));
        ui.ShowCtrl(parts.flag, hasFinished || state === CHAPTER_STATE.claimable);
    }
}
