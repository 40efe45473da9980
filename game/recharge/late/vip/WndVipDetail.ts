import { TextParser, type TextRun } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    canJump,
    CfgOpFunc,
    ChargeActMgr,
    checkBagRoom,
    claimGoal,
    EMoney2Real,
    EVT_PAY_STATE,
    FIRST_CHARGE_ACTIVITIES,
    GOAL_CATEGORY,
    JUMP,
    ownAttr,
    s_achieve,
    s_vip_right,
    STEPS,
    ui,
    VIP_SHOW_PRIORITY,
    VQAchCateObserver,
    VQAttrObserver,
    WND,
} from '#game';
import { isVipGiftDue, neededForVip, paidVip, showPaidVip, vipGoal, WndVipLevelsBase, type GiftState } from '#late';
import type { VipHeadSkin } from '#types';
import { TEXT } from '#texts';

/** The paid levels. */
export class WndVipDetail extends WndVipLevelsBase {
    static get Ins(): WndVipDetail {
        return Ins(WndVipDetail);
    }
    static wnd = { id: WND.vipLevels, skin: 'VipLevelsSkin' };

    protected override readonly names = [TEXT.vipLevel, TEXT.vipLevelInFull] as const;

    /** The list ends some levels above the player's. */
    protected override get levels(): readonly number[] {
        const end = VIP_SHOW_PRIORITY.find(it => it > paidVip());
        return s_vip_right.Ins.VipArr.slice(0, end);
    }

    /** The first level whose gift waits, else the next level. */
    getFirstCanGetLev(): number {
        const first = s_achieve.Ins.GetFirstCanGet(GOAL_CATEGORY.vipLevels) + 1;
        return Math.max(1, Math.min(first, this.getNextCanGetLev()));
    }

    getNextCanGetLev(): number {
        return Math.min(s_vip_right.Ins.MaxVip, paidVip() + 1);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.SetBtnText(this.curSkin?.charge, ui.text(TEXT.recharge));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_PAY_STATE, this.OnUpdateUI);
        for (const id of [ATTR.vipLevel, ATTR.vipExp]) this.listen(VQAttrObserver, id, this.OnUpdateUI);
        this.listen(VQAchCateObserver, GOAL_CATEGORY.vipLevels, () => (this.ShowVip = this.getFirstCanGetLev()));
    }

    protected showHead(head: VipHeadSkin | undefined): void {
        showPaidVip(head);
        ui.ShowCtrl(this.curSkin?.charge, canJump(JUMP.recharge));
    }

    protected condition(level: number): string {
        const missing = neededForVip(level) - ownAttr(ATTR.vipExp);
        return level > paidVip() ? ui.text(TEXT.rechargeStillNeeded, EMoney2Real(missing).toFixed(2)) : ui.text(TEXT.vipLevelReached);
    }

    protected rights(level: number): TextRun[] {
        return s_vip_right.Ins.Query(level) ?? TextParser.Ins.parse(ui.text(TEXT.noneYet));
    }

    protected levelGift(level: number): GiftState {
        const goal = vipGoal(level),
            isDue = isVipGiftDue(level);
        return {
            gift: goal?.GiftArr ?? [],
            isDue,
            isTaken: !!goal?.IsDone(),
            refusal: isDue ? s_achieve.Ins.IsJumpGet(goal!) && TEXT.claimLowerVipGiftFirst : !canJump(JUMP.recharge) && TEXT.notOpenYet,
        };
    }

    protected takeLevelGift(level: number): void {
        const goal = vipGoal(level);
        if (!goal) return;
        if (goal.CanGet()) {
            if (checkBagRoom()) claimGoal(goal, { inOrder: false, bag: false });
        } else if (ChargeActMgr.Ins.GetStatus(FIRST_CHARGE_ACTIVITIES[0]) === STEPS.toReach && ui.isBuilt(WND.firstRecharge))
            ui.openFor(WND.firstRecharge);
        else this.climb();
    }

    protected climb(): void {
        UIMgr.Ins.CloseWindow(WND.vipHub);
        CfgOpFunc(JUMP.recharge);
    }
}
