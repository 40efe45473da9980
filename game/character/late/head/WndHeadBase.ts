import { getTimer } from '#engine';
import { Observer, UIEffect } from '#core';
import {
    ATTR,
    CARD_ATTR,
    CARD_KIND,
    EVT_CARD_ATTR,
    EVT_CARD_RANK_STEP,
    EVT_CARD_RANK_STOPPED,
    EVT_HEAD_RANK,
    EVT_ITEMS,
    Flag,
    FLAG,
    HEAD_DOT,
    MainCommon,
    MsgML,
    MsgML2,
    NumToChNum,
    OneKeyLevBase,
    ownAttr,
    partN,
    s_rank_break_cost,
    s_rank_cost,
    s_rank_cost_attr,
    s_rank_pos,
    showAttrRows,
    ui,
    VQCardInfoMgr,
    WndBase,
} from '#game';
import type { HeadRankSkin } from '#types';
import { TEXT } from '#texts';

const MARKS = 10;
/** The least time between two requests of a run. */
const REQUEST_GAP_MS = 300;

/** Where the head card stands, and what its next step or its break costs; at the top that is item 0. */
export function headRank() {
    const card = VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.headTitle)[0],
        rank = card?.rank || 1,
        row = card && s_rank_cost.Ins.Query(CARD_KIND.headTitle, rank);
    if (!row) return null;
    const steps = card.GetAttr(CARD_ATTR.rankSteps, 0),
        isFull = row.exp * steps >= row.rank_exp,
        toBreak = s_rank_break_cost.Ins.Query(card.TypeID, rank),
        [item = 0, count = 0] = isFull ? [toBreak?.itemType, toBreak?.itemNum] : [row.item_type_req, row.item_num_req];
    return { card, rank, steps, marks: isFull ? MARKS : row.exp * steps, isFull, item, count };
}

/** Promotes the head rank: ten steps fill a rank, and a break leads to the next. */
export class WndHeadBase extends WndBase<HeadRankSkin> {
    private readonly oneKey = new OneKeyLevBase(
        REQUEST_GAP_MS,
        () => this.step(),
        () => this.onOneKey(),
        () => this.onTick(),
    );

    private get isRunning(): boolean {
        return !!this.oneKey.levTimer?.running;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('promote', this.onPromote);
        this.AddClickCTEvt('one_key', this.onOneKey);
        this.AddEvt('cost_item', MainCommon.ShowItemTip);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_CARD_RANK_STEP, EVT_HEAD_RANK, EVT_ITEMS]) this.listen(Observer, event, this._updInfo);
        this.listen(Observer, EVT_CARD_ATTR, ({ data }) => data.cardId === headRank()?.card.ID && this._updInfo());
        this.listen(Observer, EVT_CARD_RANK_STOPPED, this.stop);
        this.listenFlag(FLAG.headRing, this.showButtons);
        this.untilHidden(() => this.stop());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this._updInfo();
    }

    private _updInfo(): void {
        const skin = this.curSkin,
            state = headRank();
        if (!skin || !state) return;
        const { card, rank, steps, marks, isFull, item, count } = state,
            title = s_rank_pos.Ins.QueryEx(card.TypeID, rank, ownAttr(ATTR.look)),
            { cur, next, bp } = s_rank_cost_attr.Ins.GetCurDifObj(CARD_KIND.headTitle, card.TypeID, rank, steps, isFull);
        ui.SetStr(skin.rank, TEXT.headTitleRank, NumToChNum(rank));
        ui.SetText(skin.title_name, title?.name ?? '');
        ui.SetImg(skin.title_image, title?.img ?? '');
        ui.SetText(skin.power, MainCommon.MoneyFormate(bp));
        showAttrRows(skin, { row: 'attr', name: 'attr_name', value: 'attr_value', next: 'attr_next' }, cur, item ? next : null);
        for (let n = 1, arrow; (arrow = partN(skin, 'rise', n)); n++) ui.ShowCtrl(arrow, !!item);
        ui.ShowCtrl(skin.rank_g, !!item);
        ui.ShowCtrl(skin.top_g, !item);
        ui.SetStr(skin.next_title, item ? TEXT.nextHeadTitle : TEXT.highestLevelReached);
        ui.showInLayout(skin.one_key_g, !isFull);
        ui.SetBtnText(skin.promote, ui.text(isFull ? TEXT.promoteHeadTitle : TEXT.raiseHeadTitle));
        if (item) {
            MainCommon.SetItemById(skin.cost_item, item);
            MainCommon.SetItemNum(skin.cost_num, item, count);
        }
        for (let n = 1; n <= MARKS; n++) {
            const mark = partN(skin, 'mark', n)!,
                isLit = !item || n <= marks;
            ui.ShowCtrl(mark.gem, isLit);
            if (isLit) UIEffect.AddEffectFront(mark.effect, 'ui_baoshijh');
            else UIEffect.DelSeqAni(mark.effect);
        }
        this.showButtons();
    }

    private showButtons(): void {
        const skin = this.curSkin,
            canPay = !!Flag.Get(FLAG.headRing, HEAD_DOT.rank);
        ui.SetEnable(skin?.promote, !this.isRunning);
        ui.ShowCtrl(skin?.promote_flag, canPay && !this.isRunning);
        ui.ShowCtrl(skin?.one_key_flag, canPay);
        ui.SetBtnText(skin?.one_key, ui.text(this.isRunning ? TEXT.stopOneKey : TEXT.oneKeyRaiseHeadTitle));
    }

    private onPromote(): void {
        const state = headRank();
        if (!state?.isFull) this.step();
        else if (state.item && MainCommon.requireItems(state.item, state.count)) MsgML2.AskRankBreak(state.card.ID).send();
    }

    private onOneKey(): void {
        if (this.isRunning) return this.stop();
        // Starting the timer must not count as a request.
        const { lstLevTime } = this.oneKey;
        this.oneKey.startTimer();
        this.oneKey.lstLevTime = lstLevTime;
        this.showButtons();
    }

    private onTick(): void {
        if (this.oneKey.isInInterval() || this.oneKey.isLeving) return;
        if (this.step()) this.oneKey.lstLevTime = getTimer();
        else this.stop();
    }

    /** Returns whether a request went out. */
    private step(): boolean {
        const state = headRank();
        if (!state?.item || state.isFull || !MainCommon.requireItems(state.item, state.count)) return false;
        MsgML.CreateMerCardRankUpReq(state.card.ID, 0, 0).send();
        this.oneKey.isLeving = true;
        return true;
    }

    private stop(): void {
        this.oneKey.resetTimer();
        this.showButtons();
    }
}
