import { Ins, UIMgr } from '#core';
import { DEPTH, ITEM, MainCommon, MsgVX2, PRICE_LIST, s_sacrifice_price, TASK_TYPE, ui, VQAttrObserver, VQComAttrMgr, WND } from '#game';
import { WndTaskResetBase } from '#late';
import { TEXT } from '#texts';

/** Resets the treasure task; a ticket goes before money. */
export class WndMapTaskReset extends WndTaskResetBase {
    static get Ins(): WndMapTaskReset {
        return Ins(WndMapTaskReset);
    }
    static wnd = { id: WND.treasureTaskReset, skin: 'task_resetSkin', zVal: DEPTH.taskReset, need_black: true };

    protected readonly noneAllowed = TEXT.resetUnavailable;

    protected get taskType(): number {
        return TASK_TYPE.treasure;
    }

    protected get allowed(): number {
        return s_sacrifice_price.Ins.getMaxCount(PRICE_LIST.treasureReset) ?? 0;
    }

    private get price(): number {
        return s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.treasureReset, this.used);
    }

    OpenFor(): void {
        UIMgr.Ins.OpenWindow(WND.treasureTaskReset);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ITEM.taskResetTicket, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            tickets = VQComAttrMgr.Ins.QueryAmount(ITEM.taskResetTicket);
        ui.SetStr(skin?.title, TEXT.resetTreasureTasks);
        ui.SetStr(skin?.task_name, TEXT.treasureTasks);
        ui.ShowCtrl(skin?.money_G, this.price !== 0);
        ui.SetImgEx(skin?.pic, tickets ? ITEM.taskResetTicket : ITEM.premiumMoney);
        ui.SetText(skin?.need_emoney, tickets ? ui.text(TEXT.resetTicketsOfNeeded, tickets, 1) : this.price);
        ui.ShowCtrl(skin?.next, false);
    }

    protected payAndReset(): void {
        const hasTicket = VQComAttrMgr.Ins.HasItem(ITEM.taskResetTicket);
        if (!hasTicket && !MainCommon.CheckItemNumEx(ITEM.premiumMoney, this.price))
            return MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, this.price);
        if (MsgVX2.CreateResetTask(+hasTicket).send()) this.SimpleClose();
    }
}
