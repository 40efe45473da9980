import { Ins, UIMgr } from '#core';
import {
    askToPay,
    ATTR,
    ITEM,
    MainCommon,
    MsgML,
    ownAttr,
    s_vip_2,
    s_vip_right,
    TASK_RESET_PIRCE,
    ui,
    VIP_RIGHT,
    WND,
    type s_task_item,
} from '#game';
import { WndTaskResetBase } from '#late';
import { TEXT } from '#texts';

const resetsAt = (vip: number) => s_vip_2.Ins.Query(VIP_RIGHT.taskResets, vip);

/** Resets a guild task. */
export class WndTaskReset extends WndTaskResetBase {
    static get Ins(): WndTaskReset {
        return Ins(WndTaskReset);
    }
    static wnd = { id: WND.guildTaskReset, skin: 'task_resetSkin', need_black: true };

    protected readonly noneAllowed = TEXT.taskResetNeedsVip;
    private task!: s_task_item;

    protected get taskType(): number {
        return this.task.task_type;
    }

    protected get allowed(): number {
        return resetsAt(ownAttr(ATTR.vipLevel));
    }

    OpenFor(task: s_task_item): void {
        this.task = task;
        UIMgr.Ins.OpenWindow(WND.guildTaskReset);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        ui.SetStr(skin?.title, TEXT.resetGuildTasks);
        ui.SetText(skin?.task_name, this.task.GetDesc()[0] ?? this.task.gift_title);
        ui.SetImgEx(skin?.pic, ITEM.giftMoney);
        ui.SetText(skin?.need_emoney, TASK_RESET_PIRCE);
        let vip = ownAttr(ATTR.vipLevel) + 1;
        while (vip <= s_vip_right.Ins.MaxVip && resetsAt(vip) === this.allowed) vip++;
        ui.ShowCtrl(skin?.next, vip <= s_vip_right.Ins.MaxVip);
        ui.SetStr(skin?.next, TEXT.purchasesPerDayAtVip, vip, resetsAt(vip));
    }

    protected payAndReset(): void {
        const own = ownAttr(ITEM.giftMoney),
            missing = () => TASK_RESET_PIRCE - Math.min(own, ownAttr(ITEM.giftMoney));
        if (missing() <= 0) return this.reset();
        askToPay(
            () => ui.text(TEXT.askPayWithPremium, missing()),
            () => {
                if (ownAttr(ITEM.giftMoney) + ownAttr(ITEM.premiumMoney) >= TASK_RESET_PIRCE) this.reset();
                else MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, TASK_RESET_PIRCE);
            },
        );
    }

    private reset(): void {
        if (MsgML.CreateResetTask(this.task.task_type, this.task.chapter).send()) this.SimpleClose();
    }
}
