import { Ins, UIMgr } from '#core';
import { DEPTH, FLAG, Flag, GOAL_CATEGORY, MainCommon, partN, ui, UITabMainBase, VIP_TAB, WND } from '#game';
import type { VipHubSkin } from '#types';
import { TEXT } from '#texts';

/** The two VIP ladders: one is climbed by playing, the other by recharging. */
export class WndVipInfoMain extends UITabMainBase<VipHubSkin> {
    static get Ins(): WndVipInfoMain {
        return Ins(WndVipInfoMain);
    }
    static wnd = { id: WND.vipHub, skin: 'VipHubSkin', zVal: DEPTH.recharge, need_black: true };

    override tab_type: number[] = [VIP_TAB.free, VIP_TAB.paid];
    override tab_str = [TEXT.tabFreeVip, TEXT.tabPaidVip];
    override tab_wnd: number[] = [WND.freeVip, WND.vipLevels];
    override groupType = 'vip_hub';
    override curType: number = VIP_TAB.free;

    /** @param level the level to show, else the one whose gift is next */
    OpenFor(tab: number = VIP_TAB.free, level = 0): void {
        this.oType = tab;
        this.params = [level];
        UIMgr.Ins.OpenWindow(WND.vipHub);
    }

    override OnInit(): void {
        super.OnInit();
        ui.showInLayout(this.curSkin?.rbG1, MainCommon.checkNewUserGuidePassed(false));
        this.bindDot(partN(this.curSkin, 'f', 0), FLAG.freeVip);
        this.bindDot(partN(this.curSkin, 'f', 1), FLAG.activity, () => Flag.Get(FLAG.activity, GOAL_CATEGORY.vipLevels));
    }

    override CheckOpnLev(): boolean {
        return this.curType === VIP_TAB.free || MainCommon.checkNewUserGuidePassed();
    }
}
