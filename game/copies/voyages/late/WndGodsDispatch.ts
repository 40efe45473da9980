import { TileLayout } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    CARD_KIND,
    EVT_VOYAGE_DISPATCHED,
    EVT_VOYAGES,
    GOD_EXPLORE_EXP_NUM,
    ITEM,
    lineupOrder,
    MainCommon,
    s_card,
    s_gift,
    ui,
    VQCardInfoMgr,
    WND,
    WndBase,
    type CardInfo,
} from '#game';
import { GodExploreMgr, MsgVX3, s_voyage_lev, showVoyage, VOYAGE_STATE, type s_voyage_lev_item, type VoyaInfo } from '#late';
import type { CrewRowSkin, DispatchSkin, VoyageAwardRowSkin, VoyageAwardsSkin } from '#types';
import { TEXT } from '#texts';

const isAway = (card: CardInfo) => !!GodExploreMgr.Ins.getCardIdIsExplore(card.ID);

/** Chooses the god who goes on a voyage. */
export class WndGodsDispatch extends WndBase<DispatchSkin> {
    static get Ins(): WndGodsDispatch {
        return Ins(WndGodsDispatch);
    }
    static wnd = { id: WND.explorationDispatch, skin: 'DispatchSkin', need_black: true };

    private uInfo: VoyaInfo | null = null;
    private card: CardInfo | null = null;

    get cardInfo(): CardInfo | null {
        return this.card;
    }
    set cardInfo(card: CardInfo | null) {
        this.card = card;
        this.OnUpdateUI();
    }

    openFor(task: VoyaInfo): void {
        this.uInfo = task;
        this.card = null;
        UIMgr.Ins.OpenWindow(WND.explorationDispatch);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], GodsTbl, Object.assign(new TileLayout(), { horizontalGap: 6, verticalGap: 6 }));
        this.AddEvt('bth_pq', () => this.card && this.dispatch(this.card));
        this.AddEvt('bth_yjpq', this.onOneKey);
        this.AddEvt('item', MainCommon.ShowItemTip);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_VOYAGE_DISPATCHED, this.SimpleClose);
        // New offers may have taken the place of this task.
        this.listen(Observer, EVT_VOYAGES, () => this.isOffered() || this.SimpleClose());
    }

    private isOffered(): boolean {
        const { nPos, nTaskTypeId } = this.uInfo ?? {};
        return GodExploreMgr.Ins.getVoyaReceInfoArr().some(
            it => it.getState() === VOYAGE_STATE.offered && it.nPos === nPos && it.nTaskTypeId === nTaskTypeId,
        );
    }

    private isGoodEnough(card: CardInfo): boolean {
        return s_card.Ins.QueryQua(card.TypeID) >= (this.uInfo?.row?.sj_quality ?? 0);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, uInfo: task, card } = this,
            row = task?.row;
        if (!skin || !row) return;
        const gods = Object.values(VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.godMercenary)).filter(it => !!it);
        ui.SetListData(skin.list, gods.sort(lineupOrder(it => Number(!isAway(it)))));
        ui.ShowCtrl(skin.none, !gods.length);
        showVoyage(skin, task);
        ui.SetText(skin.title, row.name);
        ui.SetText(skin.left_time, MainCommon.GetGodExploreRunTime(row.run_time));
        MainCommon.SetItemImage(skin.cost_item, ITEM.voyagePoints);
        ui.SetText(skin.cost_num, GOD_EXPLORE_EXP_NUM);
        MainCommon.SetPointByQua(skin.tj1, row.sj_quality);
        const fits = !!card && this.isGoodEnough(card);
        ui.SetTextByFlag(skin.tj_nul, ui.text(TEXT.amountOfNeeded, Number(fits), 1), fits);
        ui.toggleAbleShow(skin.bth_pq, !!card, TEXT.chooseGodForVoyageFirst);
        ui.ShowCtrl(skin.add, !card);
        ui.ShowCtrl(skin.pos1, !!card);
        MainCommon.SetCardByItemByDispatch(skin.pos1, card);
    }

    private dispatch(card: CardInfo): void {
        if (!this.uInfo) return;
        if (!this.isGoodEnough(card)) return void ui.refuse(TEXT.godQualityTooLowForVoyage);
        if (isAway(card)) return void ui.refuse(TEXT.godIsOnVoyage);
        if (GodExploreMgr.Ins.points < GOD_EXPLORE_EXP_NUM) MainCommon.ItemUnEnoughTips(ITEM.voyagePoints, GOD_EXPLORE_EXP_NUM);
        else {
            const request = MsgVX3.UserVoyageReceiveReq(this.uInfo.nPos, card.ID);
            // The request waits for new offers that are under way: the slot would hold another voyage.
            request.once = MsgVX3.UserVoyageInfoRefreshReq(0).once;
            request.send();
        }
    }

    private onOneKey(): void {
        const card = this.card ?? VQCardInfoMgr.Ins.GetCardInfoById(this.uInfo?.onekeyCardId ?? 0);
        if (card) this.dispatch(card);
        else ui.refuse(TEXT.noGodForVoyage);
    }
}

class GodsTbl extends BaseItemRenderer<CrewRowSkin, CardInfo> {
    static skin = 'CrewRowSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, () => {
            if (isAway(this.data)) ui.refuse(TEXT.godIsOnVoyage);
            else WndGodsDispatch.Ins.cardInfo = this.data;
        });
    }

    override OnDataChg(): void {
        MainCommon.SetCardByItemByDispatch(this.parts.pos, this.data);
        ui.ShowCtrl(this.parts.chose, WndGodsDispatch.Ins.cardInfo?.TypeID === this.data.TypeID);
        ui.ShowCtrl(this.parts.lock, isAway(this.data));
    }
}

/** The gifts of all voyage levels. */
export class WndGodsAwardPre extends WndBase<VoyageAwardsSkin> {
    static get Ins(): WndGodsAwardPre {
        return Ins(WndGodsAwardPre);
    }
    static wnd = { id: WND.explorationAwards, skin: 'VoyageAwardsSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], AwardPreTbl);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetListData(this.curSkin?.list, s_voyage_lev.Ins.GetVoyageLevItemArr());
    }
}

class AwardPreTbl extends BaseItemRenderer<VoyageAwardRowSkin, s_voyage_lev_item> {
    static skin = 'VoyageAwardRowSkin';

    override OnDataChg(): void {
        ui.SetStr(this.parts.lev, TEXT.voyageLevelOfTask, this.data.lev);
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(this.data.gift_id), this.parts, 'item');
    }
}
