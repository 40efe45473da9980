import { TouchEvent } from '#engine';
import { Ins, Observer } from '#core';
import {
    askToPay,
    ATTR,
    BaseItemRenderer,
    clockText,
    Config,
    EVT_TIMED_BOXES,
    FLAG,
    Flag,
    GetPetCardLeftT,
    HALL_TAB,
    ITEM,
    MainCommon,
    partN,
    PETCARDLEV,
    s_item_type,
    TreasureBoxMgr,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
} from '#game';
import { MsgQOLM, s_open_treasure_box } from '#late';
import type { TreasureBoxSkin, TreasureBoxTblSkin } from '#types';
import { TEXT } from '#texts';

/** The second slot is a privilege of the pet card. */
export const TIMED_BOX_SLOTS = [1, 2] as const;

/** Boxes that open after a time: the welfare hall's page. */
export class WndTreasureBox extends WndBase<TreasureBoxSkin> {
    static get Ins(): WndTreasureBox {
        return Ins(WndTreasureBox);
    }
    static wnd = { id: WND.treasureBox, skin: 'TreasureBoxSkin' };

    /** Opens the hall on this page. */
    show(): void {
        ui.openFor(WND.welfareHall, HALL_TAB.treasureBox);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const slot of TIMED_BOX_SLOTS) {
            const place = partN(this.curSkin, 'slot', slot);
            this.AddEvtObj(place?.bt, () => this.onSlot(slot));
            this.AddEvtObj(place?.box, MainCommon.ShowItemTip, this, TouchEvent.END);
            MainCommon.SetItemImage(place?.pic, ITEM.premiumMoney);
        }
        ui.InitList(this.curSkin?.list, [], TreasureBoxTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_TIMED_BOXES, this.OnUpdateUI);
        for (const id of [ATTR.petCardEnd, ...s_open_treasure_box.Ins.ItemArr]) this.listen(VQAttrObserver, id, this.OnUpdateUI);
        this.every(1000, this.showSlots);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const held = s_open_treasure_box.Ins.GetBagArr();
        this.showSlots();
        ui.SetListData(this.curSkin?.list, held);
        ui.ShowCtrl(this.curSkin?.none, !held.length);
    }

    private showSlots(): void {
        const boxes = TreasureBoxMgr.Ins;
        let isReady = false;
        for (const slot of TIMED_BOX_SLOTS) {
            const place = partN(this.curSkin, 'slot', slot),
                type = boxes.GetBoxItem(slot),
                left = boxes.GetLeftTime(slot),
                needsCard = !type && slot > 1 && GetPetCardLeftT() <= 0;
            if (!place) continue;
            isReady ||= boxes.CanGet(slot);
            ui.ShowCtrl(place.box, type > 0);
            ui.ShowCtrl(place.empty, !type);
            ui.ShowCtrl(place.lock, needsCard);
            if (type) MainCommon.SetItemById(place.box, type);
            ui.SetText(place.wname, type ? s_item_type.Ins.QueryName(type) : '');
            ui.SetText(
                place.state,
                type
                    ? left
                        ? ui.text(TEXT.treasureBoxOpensIn, clockText(left))
                        : ui.text(TEXT.treasureBoxReady)
                    : ui.text(needsCard ? TEXT.treasureBoxSlotNeedsPetCard : TEXT.treasureBoxSlotFree),
            );
            ui.ShowCtrl(place.price_g, type > 0 && left > 0);
            ui.SetText(place.price, boxes.GetOpenCostMoney(slot));
            ui.ShowCtrl(place.bt, type > 0 || (needsCard && !Config.NOT_SHOW_PAY && MainCommon.CheckTeamLev(PETCARDLEV)));
            ui.SetBtnText(place.bt, ui.text(needsCard ? TEXT.petCard : left ? TEXT.openTreasureBoxNow : TEXT.openTreasureBox));
            ui.ShowCtrl(place.flag, boxes.CanGet(slot));
        }
        // The dot itself looks only now and then.
        if (isReady && !Flag.Get(FLAG.treasureBox)) Flag.NotifyUpdate(FLAG.treasureBox);
    }

    private onSlot(slot: number): void {
        const boxes = TreasureBoxMgr.Ins,
            price = boxes.GetOpenCostMoney(slot),
            open = () => MsgQOLM.OpenTimedBoxReq(slot).send(),
            type = boxes.GetBoxItem(slot);
        if (!type) ui.openFor(WND.welfareHall, HALL_TAB.petCard);
        else if (!price) open();
        else if (MainCommon.requireItems(ITEM.premiumMoney, price))
            askToPay(
                () => (boxes.GetBoxItem(slot) === type ? ui.text(TEXT.askOpenTreasureBoxNow, price, s_item_type.Ins.QueryName(type)) : ''),
                open,
            );
    }
}

class TreasureBoxTbl extends BaseItemRenderer<TreasureBoxTblSkin, number> {
    static skin = 'TreasureBox_tblSkin';

    override OnCreateTbl(): void {
        super.OnCreateTbl();
        this.AddEvt('box', MainCommon.ShowItemTip, this, TouchEvent.END);
        ui.AddClickCTEvt(this.parts.bt, () => MsgQOLM.PlaceTimedBoxReq(this.data).send());
    }

    override OnDataChg(): void {
        const { parts, data } = this;
        MainCommon.SetItemById(parts.box, data, VQComAttrMgr.Ins.QueryAmount(data));
        ui.SetText(parts.wname, s_item_type.Ins.QueryName(data));
        ui.SetStr(parts.time, TEXT.treasureBoxTakes, clockText(s_open_treasure_box.Ins.GetCostTime(data)));
        ui.toggleAbleShow(parts.bt, !!TreasureBoxMgr.Ins.GetWaitPos(), TEXT.treasureBoxSlotsFull);
    }
}
