import { EFFECT_POS, Ins, Observer, UIMgr, type Message } from '#core';
import {
    ATTR,
    DynFlag,
    EVT_ACHIEVE_GOT,
    EVT_ACHIEVE_PROGRESS,
    GOAL_CATEGORY,
    IconInfoMgr,
    ownAttr,
    s_rank_pos,
    isShowNewModelWnd,
    MainCommon,
    MsgAchieve2,
    REBORN_RANK_LEV,
    s_achieve,
    s_achieve_multiple_award,
    s_card,
    ui,
    WND,
    WndBaseAutoClose,
    type CardInfo,
    type s_achieve_item,
} from '#game';
import type { LookRankShowSkin } from '#types';
import { TEXT } from '#texts';

const CLAIM_MS = 500;

/** Shows a look at its new rank, and offers the award of a rank that it has reached. */
export class WndRoleRankUpModel extends WndBaseAutoClose<LookRankShowSkin> {
    static get Ins(): WndRoleRankUpModel {
        return Ins(WndRoleRankUpModel);
    }
    static wnd = { id: WND.lookRankShow, skin: 'LookRankShowSkin', need_black: true };

    private cardInfo: CardInfo | null = null;

    SetCardInfo(card: CardInfo): void {
        this.cardInfo = card;
    }

    OpenFor(): void {
        if (DynFlag.IsLoginEnd && this.cardInfo) UIMgr.Ins.CheckOpen(WND.lookRankShow);
    }

    /** The first goal of the card's kind that can be claimed. Its progress may come after the rank. */
    private get achiItem(): s_achieve_item | undefined {
        const goals = s_achieve.Ins;
        return this.cardInfo
            ? goals.QuerySubList(GOAL_CATEGORY.ranks, goals.trans2Ach(this.cardInfo.mainType, true)).find(goal => goal.CanGet())
            : undefined;
    }

    private get multiple() {
        const goal = this.achiItem;
        return goal && s_achieve_multiple_award.Ins.GetAchItem(goal.AchieveType, goal.GoalVal);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('get', () => this.claim(MsgAchieve2.CreateGet), this, CLAIM_MS);
        this.AddClickCTEvt('three_get', this.onMultiple, this, CLAIM_MS);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACHIEVE_GOT, this.SimpleClose);
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.showAward);
    }

    override onCloseTimer(elapsed: number, total: number): void {
        ui.SetStr(this.curSkin?.time, TEXT.rankUpClosesIn, (total - elapsed) / 1000);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin || !this.cardInfo) return;
        const { rank, mainType, TypeID } = this.cardInfo,
            look = ownAttr(ATTR.look);
        MainCommon.ShowModelName(skin, rank, mainType, look, TypeID);
        MainCommon.pictureIn(skin.ItemShow, s_rank_pos.Ins.QueryEx(TypeID, rank, look)?.img || IconInfoMgr.Ins.QueryCard(TypeID));
        if (!skin.outlook_name.text) ui.SetText(skin.outlook_name, s_card.Ins.QueryName(TypeID));
        skin.AddEffectFront('rays', 'rays');
        skin.AddEffectFront('moment', 'new_look', EFFECT_POS.center, 1);
        ui.SetText(skin.title, s_card.Ins.GetTypeDesc(mainType, ' '));
        ui.SetStr(
            skin.title2,
            rank > REBORN_RANK_LEV + 1 ? TEXT.rebornRankUpDone : isShowNewModelWnd(mainType, rank) ? TEXT.newStageReached : TEXT.rankUpDone,
        );
        this.showAward();
    }

    private showAward(): void {
        const { curSkin: skin, achiItem, multiple } = this;
        ui.showInLayout(skin?.award, !!achiItem);
        MainCommon.ShowGiftAuto(achiItem?.GiftArr, skin, 'item');
        ui.showInLayout(skin?.three_g, !!multiple);
        if (!skin || !multiple) return;
        ui.SetBtnText(skin.three_get, ui.text(TEXT.claimMultiple, multiple.multiple));
        ui.SetImg(skin.cost_item, IconInfoMgr.Ins.QueryItem(multiple.cost_item));
        ui.SetText(skin.cost_item_num0, multiple.cost_num);
    }

    private onMultiple(): void {
        const { multiple } = this;
        if (multiple && MainCommon.requireItems(multiple.cost_item, multiple.cost_num))
            this.claim((type, goal) => MsgAchieve2.BuyMultiple(type, goal, 1));
    }

    private claim(ask: (type: number, goal: number) => Message): void {
        const goal = this.achiItem;
        if (goal) ask(goal.AchieveType, goal.GoalVal).send();
    }
}
