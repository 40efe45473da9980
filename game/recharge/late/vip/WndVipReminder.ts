import { s_vip_push } from '#late';
import { Ins, UIMgr } from '#core';
import { ATTR, CfgOpFunc, DEPTH, EMoney2Real, JUMP, MainCommon, ownAttr, s_gift, ui, VQAttrObserver, WND, WndBase } from '#game';
import type { VipReminderSkin } from '#types';
import { TEXT } from '#texts';

/** What is missing to the next VIP gift. */
export class WndVipReminder extends WndBase<VipReminderSkin> {
    static get Ins(): WndVipReminder {
        return Ins(WndVipReminder);
    }
    static wnd = { id: WND.vipReminder, skin: 'VipReminderSkin', zVal: DEPTH.rechargePopUp, need_black: true };

    openFor(): void {
        if (s_vip_push.Ins.getValidItem()) UIMgr.Ins.OpenWindow(WND.vipReminder);
        else UIMgr.Ins.CloseWindow(WND.vipReminder);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('details', () => this.leaveFor(s_vip_push.Ins.getValidItem()?.goType ?? 0));
        this.AddEvt('charge', () => this.leaveFor(JUMP.recharge));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ATTR.vipExp, this.openFor);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const next = s_vip_push.Ins.getValidItem(),
            skin = this.curSkin;
        if (!next) return;
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(next.gift_id), skin, 'item');
        ui.SetText(skin?.vip, next.id);
        ui.SetStr(
            skin?.more,
            TEXT.rechargeUntilNextVip,
            EMoney2Real(Math.max(0, next.vip_exp_end - ownAttr(ATTR.vipExp))).toFixed(2),
            next.id,
        );
    }

    private leaveFor(jump: number): void {
        this.SimpleClose();
        CfgOpFunc(jump);
    }
}
