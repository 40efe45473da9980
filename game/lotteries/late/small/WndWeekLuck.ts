import { Ease, Tween } from '#engine';
import { Ins, Observer, UIEffect } from '#core';
import {
    CommonItemTbl,
    EVT_WEEK_LUCK,
    EVT_WEEK_LUCK_GOT,
    EVT_WEEK_LUCK_RESET,
    Flag,
    FLAG,
    ITEM,
    MainCommon,
    PAPER_COLOR,
    partN,
    ReconnetMgr,
    rowLayout,
    s_gift,
    s_item_type,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
} from '#game';
import { MsgLottery, s_lottery, WeekKFBattleMgr, WeekLuckMgr } from '#late';
import type { WeekLuckSkin } from '#types';
import { TEXT } from '#texts';

/** The draw of the cards in `s_lottery`. */
export const WEEK_LUCK_LOTTERY = 4;
export const WEEK_LUCK_DOT = { draw: 1, card: 2 } as const;
export const LUCKY_CARDS = 6;
const TAP_MS = 350,
    TURN_MS = 180;

/** Six cards: a draw lets one be turned, and a complete board is laid anew. */
export class WndWeekLuck extends WndBase<WeekLuckSkin> {
    static get Ins(): WndWeekLuck {
        return Ins(WndWeekLuck);
    }
    static wnd = { id: WND.weekLuck, skin: 'WeekLuckSkin', need_black: true };

    /** Places of the cards that are to turn, and show their back until they are half round. */
    private readonly turning = new Set<number>();

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.AddClickCTEvt(this.curSkin?.btn_get, () => this.OnBtnFunc(), this, TAP_MS);
        for (let place = 1; place <= LUCKY_CARDS; place++) {
            ui.AddClickCTEvt(partN(this.curSkin, 'img', place), () => this.OnGetFunc(place), this, 1000);
            this.AddEvtObj(partN(this.curSkin, 'got', place), MainCommon.ShowItemTip);
        }
        ui.InitList(this.curSkin?.item_list, [], CommonItemTbl, rowLayout());
    }

    override OnInit(): void {
        super.OnInit();
        this.turning.clear();
        for (const event of [EVT_WEEK_LUCK, EVT_WEEK_LUCK_RESET]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_WEEK_LUCK_GOT, e => this.turn(e.data ?? 0));
        this.listen(VQAttrObserver, ITEM.weekLuckTicket, this.OnUpdateUI);
        this.every(1000, this.showIfOpen);
        this.bindDot(this.curSkin?.week_luck_flag, FLAG.weekLuck, () => Flag.Get(FLAG.weekLuck, WEEK_LUCK_DOT.draw));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            board = WeekLuckMgr.Ins,
            isComplete = board.GetAllGotFlag(),
            waits = board.GetCanGetFlag();
        if (!skin) return;
        ui.SetListData(skin.item_list, s_gift.Ins.QueryImm(s_lottery.Ins.GetGiftShow(WEEK_LUCK_LOTTERY)));
        const tickets = VQComAttrMgr.Ins.QueryAmount(ITEM.weekLuckTicket);
        ui.SetTextFlow(
            skin.item_num,
            ui.text(TEXT.luckCardTickets, s_item_type.Ins.QueryName(ITEM.weekLuckTicket), PAPER_COLOR.green, tickets),
        );
        ui.ShowCtrl(skin.draw_g, !waits || isComplete);
        ui.ShowCtrl(skin.rule_desc, waits && !isComplete);
        ui.SetStr(skin.rule_desc, TEXT.turnShiningCard);
        ui.SetBtnText(skin.btn_get, ui.text(isComplete ? TEXT.layLuckCardsAnew : TEXT.drawLuckCards));
        this.showIfOpen();
        for (let place = 1; place <= LUCKY_CARDS; place++) this.showCard(place);
    }

    private showIfOpen(): void {
        const isOpen = WeekLuckMgr.Ins.GetAllGotFlag() || WeekKFBattleMgr.Ins.CanViewKFZ();
        ui.toggleAbleShow(this.curSkin?.btn_get, isOpen, TEXT.luckCardsNeedServerWar);
    }

    private showCard(place: number): void {
        const card = this.turning.has(place) ? undefined : WeekLuckMgr.Ins.GetWeekInfo(place),
            glow = partN(this.curSkin, 'ani_ctrl', place),
            row = card?.IsGot ? s_item_type.Ins.Query(card.u32ItemType) : undefined;
        ui.SetImg(partN(this.curSkin, 'img', place), card?.IsGot ? 'luck_1_png' : 'luck_2_png');
        UIEffect.DelSeqAni(glow);
        if (card?.CanGet) UIEffect.AddEffectFront(glow, 'fanpai2');
        ui.ShowCtrl(partN(this.curSkin, 'got', place), !!row);
        ui.SetText(partN(this.curSkin, 'item_name', place), '');
        if (!card || !row) return;
        MainCommon.SetItemById(partN(this.curSkin, 'got', place), card.u32ItemType, card.itemNum);
        const name = card.itemNum ? ui.text(TEXT.itemAndCount, row.name, card.itemNum) : row.name;
        ui.SetTextByQua(partN(this.curSkin, 'item_name', place), name, Math.max(1, Math.min(row.quantity, 9)));
    }

    /** The card turns on its axis, and shows its prize from the middle on. */
    private turn(place: number): void {
        const card = partN(this.curSkin, 'img', place);
        if (!card) return;
        this.turning.add(place);
        Tween.get(card, { override: true })
            .to({ scaleX: 0 }, TURN_MS, Ease.quadIn)
            .call(() => {
                this.turning.delete(place);
                this.OnUpdateUI();
                // The prize doesn't turn with the card: it appears on it.
                const prize = partN(this.curSkin, 'got', place);
                if (prize) Tween.get(prize, { override: true }).set({ alpha: 0 }).to({ alpha: 1 }, TURN_MS, Ease.quadIn);
            })
            .to({ scaleX: 1 }, TURN_MS, Ease.quadOut);
    }

    private OnBtnFunc(): void {
        const board = WeekLuckMgr.Ins,
            price = s_lottery.Ins.Query(WEEK_LUCK_LOTTERY);
        if (board.GetAllGotFlag()) MsgLottery.ResetWeekLuckReq(WEEK_LUCK_LOTTERY).send();
        else if (board.GetCanGetFlag()) ui.refuse(TEXT.turnShiningCardFirst);
        else if (price && MainCommon.requireItems(price.costItem, price.costNum)) MsgLottery.BuyWeekLuckReq(1, WEEK_LUCK_LOTTERY).send();
    }

    private OnGetFunc(place: number): void {
        const canGet = () => WeekLuckMgr.Ins.GetWeekInfo(place)?.CanGet,
            request = MsgLottery.GetWeekLuckReq(place);
        if (!canGet() || !request.send()) return;
        // The prize comes before the card may turn.
        this.turning.add(place);
        ReconnetMgr.Ins.whenAnswered(isLost => {
            if (!isLost && !canGet()) return;
            this.turning.delete(place);
            this.OnUpdateUI();
        }, request);
    }
}
