import { Ins, Observer } from '#core';
import {
    AchieveMgr,
    ActSignMgr,
    checkBagRoom,
    claimGoal,
    DAILY_CATEGORY,
    DAILY_GOAL,
    EVT_SIGN_IN,
    MainCommon,
    MsgML,
    partN,
    s_achieve,
    s_gift,
    SIGN_IN_SLOTS,
    ui,
    VQAchObserver,
    WND,
    WndBase,
    WndConfirm,
    YES_NO,
    type s_achieve_item,
} from '#game';
import type { SignInSkin } from '#types';
import { TEXT } from '#texts';

const CLAIM_MS = 500;

/** The three sign-ins of a day, and the reward for all days together. */
export class WndActSign extends WndBase<SignInSkin> {
    static get Ins(): WndActSign {
        return Ins(WndActSign);
    }
    static wnd = { id: WND.signIn, skin: 'sign_inSkin' };

    private get totalGoal(): s_achieve_item | undefined {
        return s_achieve.Ins.GetOneShowItem(DAILY_CATEGORY.signInDays);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const slot of SIGN_IN_SLOTS)
            ui.AddClickCTEvt(partN(this.curSkin, 'reward', slot)?.get, () => this.onSign(slot), this, CLAIM_MS);
        this.AddClickCTEvt('total_reward_get', this.onClaimTotal, this, CLAIM_MS);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SIGN_IN, this.OnUpdateUI);
        this.listen(VQAchObserver, DAILY_GOAL.signInDays, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, totalGoal: goal } = this,
            signs = ActSignMgr.Ins;
        if (!skin) return;
        for (const slot of SIGN_IN_SLOTS) {
            const row = partN(skin, 'reward', slot)!;
            ui.SetStr(row.title, TEXT.signInDaily + slot - 1);
            MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(signs.GiftId), row, 'item');
            ui.ShowCtrl(row.get, !signs.HasGet(slot));
            // The sign-ins for VIP levels ask for a recharge.
            ui.toggleAbleShow(row.get, slot === 1 || signs.CanGet(slot));
            ui.ShowCtrl(row.got, signs.HasGet(slot));
            ui.ShowCtrl(row.flag, signs.CanGet(slot));
        }
        ui.SetStr(skin.total_days, TEXT.loginDaysSoFar, AchieveMgr.Ins.GetTotalVal(DAILY_GOAL.signInDays));
        ui.ShowCtrl(skin.daily, !!goal);
        if (!goal) return;
        ui.SetStr(skin.reward_desc, TEXT.awardForLoginDays, goal.GoalVal);
        MainCommon.ShowGiftAuto(goal.GiftArr, skin, 'item');
        ui.ShowCtrl(skin.flag, goal.CanGet());
        ui.toggleAbleShow(skin.total_reward_get, goal.CanGet());
    }

    private onSign(slot: number): void {
        if (slot > 1 && !ActSignMgr.Ins.CanGet(slot))
            WndConfirm.Ins.openFor(
                ui.text(slot === 2 ? TEXT.askRechargeForSecondSignIn : TEXT.askRechargeForThirdSignIn),
                YES_NO,
                null,
                MainCommon.onAddRMB,
            );
        else if (checkBagRoom()) MsgML.CreateGetSign(slot).send();
    }

    private onClaimTotal(): void {
        if (this.totalGoal?.CanGet()) claimGoal(this.totalGoal);
        else ui.refuse(TEXT.tooFewLoginDays);
    }
}
