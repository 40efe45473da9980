import { Ins } from '#core';
import {
    ActivityObserver,
    BsnsSerInfoMgr,
    ChargeActMgr,
    checkBagRoom,
    DEPTH,
    FIRST_CHARGE_ACTIVITIES,
    MainCommon,
    partN,
    s_gift,
    STACKABLECHARGE_GIFT,
    STEPS,
    ui,
    UIFlyWndMgr,
    WND,
    WndBase,
    type BsnsSerInfoItem,
} from '#game';
import type { FirstRechargeSkin } from '#types';
import { TEXT } from '#texts';

const BUTTON_TEXTS: Record<number, number | undefined> = { [STEPS.toClaim]: TEXT.claimRechargeGift, [STEPS.claimed]: TEXT.claimTomorrow };

/** The first recharge: two sums, each with an award on three days. */
export class WndRechargeFirst extends WndBase<FirstRechargeSkin> {
    static get Ins(): WndRechargeFirst {
        return Ins(WndRechargeFirst);
    }
    static wnd = { id: WND.firstRecharge, skin: 'FirstRechargeSkin', zVal: DEPTH.recharge, need_black: true };

    /** From 0. */
    private tab = 0;

    private get type(): number {
        return FIRST_CHARGE_ACTIVITIES[this.tab];
    }

    private get steps(): readonly BsnsSerInfoItem[] {
        return BsnsSerInfoMgr.Ins.GetInfo(this.type)?.vecItem ?? [];
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('bth_1', () => {
            this.tab = Number(ui.GetSelectionVal(this.curSkin?.bth_1));
            this.OnUpdateUI();
        });
        this.AddClickCTEvt('get', this.onGet, this, 500);
    }

    override OnInit(): void {
        super.OnInit();
        ChargeActMgr.Ins.onClick();
        for (const type of FIRST_CHARGE_ACTIVITIES) {
            BsnsSerInfoMgr.Ins.UpdateLogVersion(type);
            this.listen(ActivityObserver, type, this.OnUpdateUI);
        }
        // The window opens where a gift waits, and not on a sum that is done.
        const isOpen = (type: number) => BsnsSerInfoMgr.Ins.canShowAct(type),
            waiting = FIRST_CHARGE_ACTIVITIES.findIndex(type => ChargeActMgr.Ins.GetStatus(type) === STEPS.toClaim);
        if (waiting >= 0) this.tab = waiting;
        else if (!isOpen(this.type)) this.tab = Math.max(0, FIRST_CHARGE_ACTIVITIES.findIndex(isOpen));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, steps, type } = this,
            status = ChargeActMgr.Ins.GetStatus(type),
            [first] = steps;
        ui.SetSelectionVal(skin?.bth_1, this.tab);
        ui.ShowCtrl(skin?.god, !this.tab);
        ui.ShowCtrl(skin?.gifts, this.tab > 0);
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(STACKABLECHARGE_GIFT[type] ?? 0), skin, 'item_day');
        for (const i of [1, 2, 3]) ui.ShowCtrl(partN(skin, 'received', i), !!steps[i - 1]?.hasGet);
        const goal = first?.maxPrg1 ?? 0;
        ui.SetStr(skin?.num, TEXT.rechargedOfNeeded, Math.min(first?.curPrg1 || 0, goal) / 100, goal / 100);
        const isDone = steps.length > 0 && steps.every(it => it.hasGet);
        ui.SetBtnText(skin?.get, ui.text(isDone ? TEXT.awardClaimed : (BUTTON_TEXTS[status] ?? TEXT.goToFirstRecharge)));
        ui.SetEnable(skin?.get, !!steps.length && !isDone);
        ui.ShowCtrl(skin?.get_flag, status === STEPS.toClaim);
        FIRST_CHARGE_ACTIVITIES.forEach((it, i) =>
            ui.ShowCtrl(i ? skin?.bth_2_flag : skin?.bth_1_flag, ChargeActMgr.Ins.GetStatus(it) === STEPS.toClaim),
        );
    }

    private onGet(): void {
        const status = ChargeActMgr.Ins.GetStatus(this.type),
            step = BsnsSerInfoMgr.Ins.GetFirstGetItem(this.type);
        if (status === STEPS.toReach) {
            this.SimpleClose();
            MainCommon.onAddRMB();
        } else if (status === STEPS.claimed) UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.nextGiftTomorrow);
        else if (step && checkBagRoom()) BsnsSerInfoMgr.Ins.AskGetAward(step);
    }
}
