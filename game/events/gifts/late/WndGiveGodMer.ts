import { Ins, Observer } from '#core';
import {
    ACTIVITY,
    BaseItemRenderer,
    BsnsSerInfoMgr,
    canJump,
    CfgOpFunc,
    checkBagRoom,
    EVT_ACHIEVE_PROGRESS,
    GIVE_GOD_MER_CFG,
    ITEM,
    MainCommon,
    MsgML,
    s_card,
    s_gift,
    s_task,
    TASK_TYPE,
    TaskMgr,
    TaskObserver,
    timeLeftText,
    ui,
    WND,
    WndBase,
    type s_achieve_item,
} from '#game';
import type { GodGiftGoalSkin, GodGiftSkin } from '#types';
import { TEXT } from '#texts';

interface Goal {
    goal: s_achieve_item;
    go: () => void;
}

/** Some tasks, at the end of which a god mercenary joins. */
export class WndGiveGodMer extends WndBase<GodGiftSkin> {
    static get Ins(): WndGiveGodMer {
        return Ins(WndGiveGodMer);
    }
    static wnd = { id: WND.godMercenaryGiftEvent, skin: 'GodGiftSkin', need_black: true };

    private get task() {
        return s_task.Ins.QueryFirstTask(TASK_TYPE.godMercenaryEvent);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('charge', this.onCharge);
        this.AddEvt('ward', MainCommon.ShowItemTip);
        ui.InitList(this.curSkin?.goals, [], GodGiftGoalTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(TaskObserver, TASK_TYPE.godMercenaryEvent, this.OnUpdateUI);
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.OnUpdateUI);
        this.every(1000, this.updTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, task } = this;
        if (!skin || !task) return;
        const god = GIVE_GOD_MER_CFG.preview_awards.find(it => it.idItemType === ITEM.card),
            card = god && s_card.Ins.Query(god.unItemAmount);
        if (card) {
            ui.SetText(skin.card_name, card.name);
            MainCommon.ShowCardTrainModel(skin.model, card.mainType, card.id, card.init_rank);
        }
        MainCommon.showGiftWithEffects(GIVE_GOD_MER_CFG.preview_awards, skin, 'item');
        const [award] = s_gift.Ins.QueryImm(task.gift_id);
        if (award) MainCommon.SetItemById(skin.ward, award.itemtype, award.item_data);
        const goals = task.GetAchArr(),
            done = goals.filter(goal => goal.IsDone() || goal.CanGet()).length;
        ui.SetListData(
            skin.goals,
            goals.map((goal): Goal => ({
                goal,
                go: () => {
                    this.SimpleClose();
                    CfgOpFunc(goal.GoId);
                },
            })),
        );
        ui.SetTextByFlag(skin.cur_text2, ui.text(TEXT.giftGodTasksDone, done, goals.length), done === goals.length);
        ui.SetBtnText(skin.charge, ui.text(task.IsAllDone() ? TEXT.claimGiftGod : TEXT.giftGodTaskRunning));
        ui.toggleAbleShow(skin.charge, task.IsAllDone(), TEXT.giftGodTasksUnfinished);
        ui.ShowCtrl(skin.flag, task.IsAllDone());
        this.updTime();
    }

    private updTime(): void {
        const left = BsnsSerInfoMgr.Ins.GetLeftTime(ACTIVITY.godMercenary);
        ui.ShowCtrl(this.curSkin?.time_g, left < Infinity);
        ui.SetText(this.curSkin?.left_time, left > 0 ? timeLeftText(left) : ui.text(TEXT.giftGodOver));
    }

    private onCharge(): void {
        const { task } = this;
        if (!task || TaskMgr.Ins.IfHasGet(task.task_type, task.chapter, task.task_order)) return;
        if (!task.IsAllDone()) return void ui.refuse(TEXT.giftGodTasksUnfinished);
        if (!checkBagRoom()) return;
        MsgML.createGetTaskReward(task.task_type, task.chapter, task.task_order).send();
        this.SimpleClose();
    }
}

class GodGiftGoalTbl extends BaseItemRenderer<GodGiftGoalSkin, Goal> {
    static skin = 'GodGiftGoalSkin';

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.btn_buy, () => this.data.go(), this);
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            isDone = data.goal.IsDone() || data.goal.CanGet(),
            leads = canJump(data.goal.GoId);
        ui.SetStr(parts.title, data.goal.DescInfoID);
        ui.ShowCtrl(parts.lock, isDone);
        ui.ShowCtrl(parts.btn_buy, !isDone);
        ui.SetBtnText(parts.btn_buy, ui.text(leads ? TEXT.goToGiftGodTask : TEXT.giftGodTaskRunning));
        ui.SetEnable(parts.btn_buy, leads);
    }
}
