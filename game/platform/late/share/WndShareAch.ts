import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    ActOpFunc,
    allShares,
    BaseItemRenderer,
    CARD_KIND,
    clockText,
    DEPTH,
    DoShareAct,
    EVT_ACHIEVE_PROGRESS,
    EVT_SHARE_STARTED,
    goalOfShare,
    MainCommon,
    promptShare,
    s_achieve_relation,
    s_card,
    SHARE_CATEGORY,
    ShareCDMgr,
    ui,
    WND,
    WndBase,
    type s_share_item,
} from '#game';
import type { GoalTblSkin, ShareAchSkin, ShareAchTipsSkin } from '#types';
import { TEXT } from '#texts';

/** What can be claimed, what is open, then what is done. */
function stateOf(share: s_share_item): number {
    const goal = goalOfShare(share);
    return !goal || goal.IsDone() ? 2 : goal.CanGet() ? 0 : 1;
}

/** When a share that was started will count; empty for any other. */
export function shareWaitText(shareId: number): string {
    const left = ShareCDMgr.Ins.GetLogLT(shareId);
    return left > 0 ? ui.text(TEXT.shareCheckedIn, clockText(left)) : '';
}

/** The cards that earn a gift when they are shown off. */
export class WndShareAch extends WndBase<ShareAchSkin> {
    static get Ins(): WndShareAch {
        return Ins(WndShareAch);
    }
    static wnd = { id: WND.shareAchievements, skin: 'ShareAchSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.ach_list, [], ShareAchTbl);
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.shareGoalRulesTitle, TEXT.shareGoalRules));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_ACHIEVE_PROGRESS, EVT_SHARE_STARTED]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetListData(
            this.curSkin?.ach_list,
            allShares().sort((a, b) => stateOf(a) - stateOf(b) || a.id - b.id),
        );
    }
}

class ShareAchTbl extends BaseItemRenderer<GoalTblSkin, s_share_item> {
    static skin = 'goal_tblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('get', this.onInvite);
    }

    override OnDataChg(): void {
        const { parts } = this,
            goal = goalOfShare(this.data);
        if (!goal) return;
        const isPending = !goal.IsDone() && ShareCDMgr.Ins.GetLogLT(this.data.id) > 0;
        ui.SetStr(parts.title, goal.DescInfoID);
        ui.SetTextByFlag(parts.progress, isPending ? ui.text(TEXT.shareBeingChecked) : '', true);
        MainCommon.ShowGiftAuto(goal.GiftArr, parts, 'item');
        ui.ShowCtrl(parts.isDone, goal.IsDone());
        ui.ShowCtrl(parts.get, !goal.IsDone());
        ui.ShowCtrl(parts.flag, goal.CanGet());
        ui.SetBtnText(parts.get, ui.text(goal.CanGet() ? TEXT.shareToClaim : TEXT.goToTask));
    }

    private onInvite(): void {
        const share = this.data,
            card = s_card.Ins.Query(s_achieve_relation.Ins.QueryData(share.ach_type));
        if (goalOfShare(share)?.CanGet()) promptShare(share);
        else if (card && share.ach_cate === SHARE_CATEGORY.cards) {
            if (!card.go_type) return void ui.refuse(TEXT.lookWayToGet, card.go_desc);
            UIMgr.Ins.CloseWindow(WND.shareAchievements);
            ActOpFunc(card.go_type, card.id);
        }
    }
}

/** Asks the player to show off a card that he has got. */
export class WndShareAchTips extends WndBase<ShareAchTipsSkin> {
    static get Ins(): WndShareAchTips {
        return Ins(WndShareAchTips);
    }
    static wnd = { id: WND.shareAchievementPrompt, skin: 'ShareAchTipsSkin', zVal: DEPTH.sharePrompt, need_black: true };

    private shareItem?: s_share_item;
    private paramData = 0;

    openFor(share: s_share_item, cardType: number): void {
        this.shareItem = share;
        this.paramData = cardType;
        UIMgr.Ins.CheckOpen(WND.shareAchievementPrompt);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('invite', () => {
            const share = this.shareItem;
            if (share) DoShareAct(share.id, goalOfShare(share)?.CanGet() ? share.cd : null, share.share_desc);
            this.SimpleClose();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.every(500, this.showWait);
        this.untilHidden(() => UIEffect.DelSeqAni(this.curSkin?.pet_body));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            goal = goalOfShare(this.shareItem),
            kind = s_card.Ins.Query(this.paramData)?.mainType;
        if (!skin || !goal || !kind) return;
        MainCommon.ShowModelCtrl(skin);
        if (kind === CARD_KIND.title) MainCommon.SetTitleAni(skin.item_image5, this.paramData);
        else if (kind === CARD_KIND.mercenary || kind === CARD_KIND.godMercenary) MainCommon.SetBossBody(skin.pet_body, this.paramData);
        else MainCommon.ShowModel(skin, kind, this.paramData, 1);
        if (kind === CARD_KIND.title) ui.ShowCtrl(skin.item_image5, true);
        ui.ShowCtrl(skin.pet_body, true);
        ui.SetStr(skin.title, goal.DescInfoID);
        MainCommon.ShowGiftAuto(goal.GiftArr, skin, 'item_');
        this.showWait();
    }

    private showWait(): void {
        if (this.shareItem) ui.SetText(this.curSkin?.time, shareWaitText(this.shareItem.id));
    }
}
