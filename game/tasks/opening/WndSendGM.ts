import { Ins, UIEffect } from '#core';
import {
    Flag,
    FLAG,
    GIFT_GOD_DOT,
    ITEM,
    MainCommon,
    s_card,
    s_gift,
    TASK_STATE,
    TASK_TYPE,
    TaskMgr,
    ui,
    WND,
    WndBase,
    type s_task_item,
} from '#game';
import type { SendGodMercenarySkin } from '#types';
import { TEXT } from '#texts';

/** Text of the button, by the task's state. */
const STR_STATES = [TEXT.levelTooLowForGiftGod, TEXT.welcomeGod, TEXT.giftGodClaimed];

/** The god mercenary that every player is given. */
export class WndSendGM extends WndBase<SendGodMercenarySkin> {
    static get Ins(): WndSendGM {
        return Ins(WndSendGM);
    }
    static wnd = { id: WND.freeGodMercenary, skin: 'send_god_mercenarySkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('get', this.onGet);
    }

    override OnInit(): void {
        super.OnInit();
        this.holdGains();
        this.listenFlag(FLAG.sendGM, this.showState);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showState();
        const { curSkin: skin, task } = this;
        if (!skin || !task) return;
        const gift = s_gift.Ins.QueryImm(task.gift_id),
            card = gift
                .map(it => (it.itemtype === ITEM.card ? s_card.Ins.Query(it.item_data) : s_card.Ins.QueryByActItem(it.itemtype)))
                .find(Boolean);
        MainCommon.showGiftWithEffects(gift, skin, 'item');
        ui.SetText(skin.condition, task.gift_title);
        if (!card) return;
        ui.SetText(skin.card_name, card.name);
        UIEffect.AddEffectFront(skin.glow, 'rays');
        MainCommon.ShowCardTrainModel(skin.model, card.mainType, card.id, card.init_rank);
        MainCommon.playGMSpeak(card.id);
    }

    private get task(): s_task_item | undefined {
        return TaskMgr.Ins.GetTaskDataEx2(TASK_TYPE.godMercenaryGift)?.[0];
    }

    /** The team may reach the level meanwhile. */
    private showState(): void {
        const { curSkin: skin, task } = this;
        ui.ShowCtrl(skin?.get_flag, !!Flag.Get(FLAG.sendGM, GIFT_GOD_DOT));
        if (!task) return;
        const state = TaskMgr.Ins.getTaskState(task.id);
        ui.SetBtnText(skin?.get, ui.text(STR_STATES[state]));
        ui.SetEnable(skin?.get, state === TASK_STATE.claimable);
    }

    private onGet(): void {
        if (TaskMgr.Ins.reqGetSendGM()) this.SimpleClose();
    }
}
