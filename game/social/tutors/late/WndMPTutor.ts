import { Ins, Observer, type UISkinBase } from '#core';
import {
    BaseItemRenderer,
    CfgOpFunc,
    EVT_ACHIEVE_PROGRESS,
    EVT_BUDDY_CARD,
    EVT_SERVER_DAY,
    EVT_TUTOR_GIFTS,
    EVT_TUTOR_MISSIONS,
    EVT_TUTOR_RELATION,
    EVT_USER_LEVEL,
    FINISH_PUPIL_DAY_NUM,
    FINISH_PUPIL_EXP_RATE,
    FINISH_PUPIL_RANK_BOOK,
    FLAG,
    Flag,
    GOAL_CATEGORY,
    IconInfoMgr,
    ITEM,
    MainCommon,
    MP_GET_EXP_PUPIL_EXP_RATE,
    MP_PUPIL_TASK_PUPIL_EXP_RATE,
    MsgAchieve2,
    OpenSubWnd,
    PERFECT_FINISH_PUPIL_COST,
    PERFECT_FINISH_PUPIL_EXP_RATE,
    PERFECT_FINISH_PUPIL_MC,
    PERFECT_FINISH_PUPIL_RANK_BOOK,
    s_achieve,
    SHOP,
    ui,
    WND,
    WndBase,
    type s_achieve_item,
} from '#game';
import { levelExp, MsgBuddy, openPlayer, showPlayer, TUTOR_DOT, TUTOR_RECORDS, TutorMgr, VQBuddyInfoMgr, WndPriChat } from '#late';
import type { TutorSkin, TutorTaskSkin } from '#types';
import { TEXT } from '#texts';

/** The pupil's view of his tutor. */
export class WndMPTutor extends WndBase<TutorSkin> {
    static get Ins(): WndMPTutor {
        return Ins(WndMPTutor);
    }
    static wnd = { id: WND.tutor, skin: 'TutorSkin' };

    openFor(parent: UISkinBase | null = null): void {
        OpenSubWnd(WND.tutor, parent);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const mgr = TutorMgr.Ins,
            withTutor = (act: (tutor: number) => void) => () => {
                const tutor = mgr.getTutorId();
                if (tutor) act(tutor);
            };
        ui.InitList(this.curSkin?.list, [], MPTutorTbl);
        this.AddClickCTEvt('get', () => mgr.takeExp());
        this.AddClickCTEvt(
            'talk',
            withTutor(it => WndPriChat.Ins.OpnChatWnd(it)),
        );
        this.AddEvtObj(
            this.curSkin?.who.head,
            withTutor(it => openPlayer(it)),
        );
        this.AddClickCTEvt('broadcast', () => mgr.callForTutor());
        this.AddClickCTEvt('out1', () => mgr.finish());
        this.AddClickCTEvt('out2', () => mgr.finishPerfectly());
        this.AddEvt('record', () => ui.openFor(WND.tutorRecords, TUTOR_RECORDS.tutors));
        this.AddEvt('shop', () => ui.openFor(WND.shop, SHOP.tutor));
        for (const item of ['get_item', 'out1_item1', 'out1_item2', 'out2_item1', 'out2_item2'] as const)
            this.AddEvt(item, MainCommon.ShowItemTip);
    }

    override OnInit(): void {
        super.OnInit();
        const tutor = TutorMgr.Ins.getTutorId();
        for (const event of [EVT_TUTOR_RELATION, EVT_TUTOR_MISSIONS, EVT_TUTOR_GIFTS, EVT_SERVER_DAY, EVT_USER_LEVEL, EVT_BUDDY_CARD])
            this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.AddList);
        this.bindDot(this.curSkin?.get_flag, FLAG.tutor, () => Flag.Get(FLAG.tutor, TUTOR_DOT.exp));
        this.bindDot(this.curSkin?.out_flag, FLAG.tutor, () => Flag.Get(FLAG.tutor, TUTOR_DOT.end));
        if (tutor) MsgBuddy.QueryUserLevelReq(tutor).send();
        VQBuddyInfoMgr.Ins.QueryCBInfo(tutor, true);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            day = TutorMgr.Ins.GetTutorDayNum(),
            hasTutor = !!TutorMgr.Ins.getTutorId(),
            isOver = !!TutorMgr.Ins.GetTutorGiftInfo() || day >= FINISH_PUPIL_DAY_NUM;
        if (!skin) return;
        ui.ShowCtrl(skin.master_g, hasTutor);
        ui.ShowCtrl(skin.overG, !hasTutor);
        ui.ShowCtrl(skin.lb_one_day, day === 1 && !isOver);
        ui.ShowCtrl(skin.task_g, day > 1 && !isOver);
        ui.ShowCtrl(skin.outG, isOver);
        if (!hasTutor) return;
        this.showTutor(day);
        this.AddList();
        this.showEnd(day);
    }

    private showTutor(day: number): void {
        const skin = this.curSkin!,
            { bAcceptFlag: isTaken, bRecieveFlag: isSent } = TutorMgr.Ins.GetTutorInfo(),
            // A tutor sends no experience from the last day on.
            isOver = day >= FINISH_PUPIL_DAY_NUM || !!TutorMgr.Ins.GetTutorGiftInfo();
        showPlayer(skin.who, VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(TutorMgr.Ins.getTutorId()));
        ui.SetStr(skin.lb_task, TEXT.fullGraduationTasksHint, PERFECT_FINISH_PUPIL_MC);
        ui.SetStr(skin.task_times, TEXT.tutorTasksDone, TutorMgr.Ins.GetMCCount());
        ui.ShowCtrl(skin.exp_g, !!day && !isTaken && (isSent || !isOver));
        ui.toggleAbleShow(skin.get, isSent, TEXT.notTaughtToday);
        MainCommon.SetItemById(skin.get_item, ITEM.exp, levelExp(MP_GET_EXP_PUPIL_EXP_RATE));
        ui.ShowCtrl(skin.out_label, isTaken && day < FINISH_PUPIL_DAY_NUM);
        ui.SetStr(skin.out_label, TEXT.daysToGraduation, FINISH_PUPIL_DAY_NUM - day);
    }

    private AddList(): void {
        const tasks = s_achieve.Ins.QueryForActive(GOAL_CATEGORY.tutorTasks).map(row => s_achieve.Ins.CacheNew(row)!);
        ui.SetListData(this.curSkin?.list, tasks);
    }

    private showEnd(day: number): void {
        const skin = this.curSkin!,
            gift = TutorMgr.Ins.GetTutorGiftInfo(),
            canBePerfect = day <= FINISH_PUPIL_DAY_NUM && TutorMgr.Ins.GetMCCount() >= PERFECT_FINISH_PUPIL_MC;
        ui.showInLayout(skin.out_g, !gift?.bPerfectGift);
        ui.showInLayout(skin.perfect_out_g, gift ? gift.bPerfectGift : canBePerfect);
        ui.ShowCtrl(skin.out2, !gift);
        ui.ShowCtrl(skin.cost_g, !gift);
        ui.SetBtnText(skin.out1, ui.text(gift ? TEXT.claimTutorAward : TEXT.graduate));
        ui.SetImg(skin.cost_item, IconInfoMgr.Ins.QueryItem(ITEM.premiumMoney, false));
        ui.SetText(skin.cost_num, PERFECT_FINISH_PUPIL_COST);
        MainCommon.SetItemById(skin.out1_item1, ITEM.exp, levelExp(FINISH_PUPIL_EXP_RATE));
        MainCommon.SetItemById(skin.out1_item2, ITEM.skillSoulBookB, FINISH_PUPIL_RANK_BOOK);
        MainCommon.SetItemById(skin.out2_item1, ITEM.exp, levelExp(PERFECT_FINISH_PUPIL_EXP_RATE));
        MainCommon.SetItemById(skin.out2_item2, ITEM.skillSoulBookB, PERFECT_FINISH_PUPIL_RANK_BOOK);
    }
}

/** A task of the player as a pupil. */
class MPTutorTbl extends BaseItemRenderer<TutorTaskSkin, s_achieve_item> {
    static skin = 'TutorTaskSkin';

    override OnCreateTbl(): void {
        super.OnCreateTbl();
        this.AddEvt('item1', MainCommon.ShowItemTip);
        ui.AddClickCTEvt(
            this.parts.state2,
            () => {
                const { data } = this;
                if (data.CanGet()) MsgAchieve2.CreateGet(data.AchieveType, data.GoalVal).send();
                else if (data.GoId) CfgOpFunc(data.GoId);
            },
            this,
        );
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            isDone = data.IsDone(),
            isOpen = data.IfLevOk(),
            canGet = data.CanGet();
        ui.SetStr(parts.task_title, data.DescInfoID);
        ui.SetText(parts.times, data.FormatPrg());
        ui.ShowCtrl(parts.state1, !isOpen);
        ui.ShowCtrl(parts.state2, isOpen && !isDone && (canGet || !!data.GoId));
        ui.ShowCtrl(parts.state3, isOpen && isDone);
        ui.SetBtnText(parts.state2, ui.text(canGet ? TEXT.claimTutorAward : TEXT.goToTask));
        ui.ShowCtrl(parts.flag, canGet);
        MainCommon.SetItemById(parts.item1, ITEM.exp, levelExp(MP_PUPIL_TASK_PUPIL_EXP_RATE));
        for (const item of [parts.item2, parts.item3]) ui.showInLayout(item, false);
    }
}
