import { Ins, UIMgr } from '#core';
import {
    ATTR,
    CfgOpFunc,
    claimGoal,
    DEPTH,
    FLAG,
    Flag,
    GetCurDailyTime,
    GM_RECRUIT_CFG,
    JUMP,
    MainCommon,
    ownAttr,
    partN,
    RECRUIT_DOT,
    RECRUIT_ORDER,
    RECRUIT_UNLOCK_GOALS,
    s_achieve,
    ui,
    WND,
    WndBase,
    type s_achieve_item,
} from '#game';
import type { RecruitUnlockSkin } from '#types';
import { TEXT } from '#texts';

/** The award for the achievement that opens an order early. */
export class WndGMRecruitUnlock extends WndBase<RecruitUnlockSkin> {
    static get Ins(): WndGMRecruitUnlock {
        return Ins(WndGMRecruitUnlock);
    }
    static wnd = { id: WND.recruitUnlock, skin: 'RecruitUnlockSkin', zVal: DEPTH.recruitPopUp, need_black: true };

    private order: number = RECRUIT_ORDER.friendship;

    openFor(order: number = RECRUIT_ORDER.friendship): void {
        this.order = order;
        UIMgr.Ins.OpenWindow(WND.recruitUnlock);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('pop1', () => {
            this.order = ui.GetSelectionVal(this.curSkin?.pop1) + 1;
            this.OnUpdateUI();
        });
        this.AddEvt('detail', () => {
            this.SimpleClose();
            ui.openFor(WND.recruit, this.order);
        });
        this.AddClickCTEvt('receive', () => {
            if (this.goal?.CanGet()) claimGoal(this.goal);
            else if (this.goal) CfgOpFunc(JUMP.recharge);
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.every(1000, this.showTime);
        this.listenFlag(FLAG.gmLottery, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, goal, order } = this;
        if (!skin) return;
        const hasAward = (of: number) => !!Flag.Get(FLAG.gmLottery, RECRUIT_DOT.unlockAward, of),
            pictures = GM_RECRUIT_CFG.orders[order];
        this.showTime();
        ui.SetSelectionVal(skin.pop1, order - 1);
        for (const of of Object.values(RECRUIT_ORDER)) ui.ShowCtrl(partN(skin, 'pop', of - 1)?.flag, hasAward(of));
        ui.ShowCtrl(skin.receive_flag, hasAward(order));
        ui.SetImg(skin.show, pictures?.enable_img ?? '');
        ui.SetImg(skin.banner, pictures?.banner ?? '');
        ui.SetStr(skin.num, TEXT.totalRechargedDollars, ownAttr(ATTR.totalRecharge) / 100);
        ui.SetText(skin.goal, goal ? ui.text(goal.DescInfoID) : '');
        MainCommon.ShowGiftAuto(goal?.GiftArr ?? [], skin, 'item');
        ui.SetBtnText(skin.receive, ui.text(goal?.CanGet() ? TEXT.claimRecruitUnlockAward : TEXT.goToRecharge));
        ui.ShowCtrl(skin.receive, !goal?.IsDone());
        ui.ShowCtrl(skin.got, !!goal?.IsDone());
    }

    private get goal(): s_achieve_item | undefined {
        return s_achieve.Ins.QueryItemByAchieveType(RECRUIT_UNLOCK_GOALS[this.order] ?? 0);
    }

    private showTime(): void {
        ui.SetStr(this.curSkin?.left_time, TEXT.dayEndsIn, GetCurDailyTime());
    }
}
