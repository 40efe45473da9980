import { clearTimeout, resources, setTimeout } from '#engine';
import { Ins, SIZE_RULE, UIMgr } from '#core';
import {
    ARROW_GUIDE,
    DynFlag,
    MainCommon,
    ReconnetMgr,
    s_gift,
    s_guide2,
    s_task,
    showSpeaker,
    SoundMgr,
    TASK_TYPE,
    TaskMgr,
    ui,
    WND,
    WndBaseAutoClose,
    WndGuide2,
    type s_task_item,
} from '#game';
import type { GuideAwardSkin } from '#types';
import { TEXT } from '#texts';

/** Thanks for a finished task, and its reward. However it closes, it claims; that of a guided task closes by itself. */
export class WndGuideAward extends WndBaseAutoClose<GuideAwardSkin> {
    static get Ins(): WndGuideAward {
        return Ins(WndGuideAward);
    }
    static wnd = { id: WND.guideAward, skin: 'GuideAwardSkin', adapter: SIZE_RULE.stage, selfRmv: true, need_black: true };

    private item: s_task_item | null = null;
    /** The task whose claim is on the way, so that it isn't offered again. */
    private claimed = 0;
    private openTimer = 0;

    private get isLast(): boolean {
        const task = this.item;
        return !!task && s_task.Ins.IsLastInChapter(task.task_type, task.chapter, task.task_order);
    }

    private get isGuided(): boolean {
        return this.item?.task_type === TASK_TYPE.guided;
    }

    OpenFor(taskId: number, delay = 200): void {
        const task = s_task.Ins.Query(taskId);
        if (!task || taskId === this.claimed || UIMgr.Ins.IsWndOpn(WND.guideAward)) return;
        this.item = task;
        clearTimeout(this.openTimer);
        this.openTimer = setTimeout(() => DynFlag.IsLoginEnd && UIMgr.Ins.OpenWindow(WND.guideAward), this, delay);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('get_reward', this.SimpleClose);
    }

    override OnInit(): void {
        super.OnInit();
        this.holdGains();
        ui.swellIn(this.curSkin);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, item: task } = this;
        if (!skin || !task) return;
        showSpeaker(skin.speaker, task.NpcName, task.Img, task.detail_desc || task.done_desc);
        ui.SetText(skin.title, task.title);
        MainCommon.showGiftWithEffects(s_gift.Ins.QueryImm(task.gift_id), skin, 'reward');
        ui.SetBtnText(
            skin.get_reward,
            ui.text(this.isGuided && !this.isLast ? TEXT.claimAndGoOn : task.chapter === 1 ? TEXT.acceptGuideAward : TEXT.claimGuideAward),
        );
        skin.AddEffectFront('guide_ani', 'ui_yindao');
    }

    /** While the arrow has something to show, nothing here hurries the player. */
    override onCloseTimer(elapsed: number, total: number): void {
        const skin = this.curSkin,
            yields = WndGuide2.Ins.isShow();
        ui.ShowCtrl(skin?.g_guide, !yields);
        ui.ShowCtrl(skin?.auto_time, this.isGuided && !yields);
        ui.SetStr(skin?.auto_time, this.isLast ? TEXT.chapterAwardClaimedIn : TEXT.closesItselfInSeconds, (total - elapsed) / 1000);
    }

    override onCloseTimerComplete(): void {
        if (WndGuide2.Ins.isShow()) this.restartCountdown();
        else if (this.isGuided) this.SimpleClose();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        clearTimeout(this.openTimer);
        this.onGet();
        ui.swellOut(this.curSkin);
    }

    private onGet(): void {
        const task = this.item;
        this.item = null;
        if (!task || !DynFlag.IsLoginEnd) return;
        if (WndGuide2.Ins.isShow()) s_guide2.Ins.skipCurId(ARROW_GUIDE);
        TaskMgr.Ins.reqGet(task);
        this.claimed = task.id;
        ReconnetMgr.Ins.whenAnswered(() => (this.claimed = 0));
        const voice = `voice_guide${task.task_type}_${task.task_order}_mp3`;
        if (task.task_type === TASK_TYPE.guided && resources.has(voice)) SoundMgr.Ins.playSpeakEffect(voice);
    }
}
