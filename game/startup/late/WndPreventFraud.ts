import { Ins } from '#core';
import { GOAL, MsgAchieve2, s_achieve, s_gift, ui, VQAchObserver, WND, WndBase, type s_achieve_item } from '#game';
import type { PreventFraudSkin } from '#types';
import { TEXT } from '#texts';

/** Page of the welfare hall: how players are cheated, and an award for reading it. */
export class WndPreventFraud extends WndBase<PreventFraudSkin> {
    static get Ins(): WndPreventFraud {
        return Ins(WndPreventFraud);
    }
    static wnd = { id: WND.antiFraudNotice, skin: 'Prevent_fraudSkin' };

    private get achieve(): s_achieve_item | undefined {
        return s_achieve.Ins.QueryItemByAchieveType(GOAL.fraudNotice);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('get', this.getAchAward);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAchObserver, GOAL.fraudNotice, this.updAch);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updAch();
    }

    private updAch(): void {
        const skin = this.curSkin,
            { achieve } = this;
        if (!achieve) return;
        const canGet = achieve.CanGet(),
            award = s_gift.Ins.QueryImmFirst(achieve.GiftID);
        ui.SetEnable(skin?.get, canGet);
        ui.SetBtnText(skin?.get, ui.text(canGet ? TEXT.claimGift : achieve.IsDone() ? TEXT.giftClaimed : TEXT.goalNotReached));
        ui.SetImgEx(skin?.item_type, award?.itemtype ?? 0);
        ui.SetText(skin?.num, award?.item_data ?? '');
    }

    private getAchAward(): void {
        const { achieve } = this;
        if (achieve?.CanGet()) MsgAchieve2.CreateGet(achieve.AchieveType, achieve.GoalVal).send();
    }
}
