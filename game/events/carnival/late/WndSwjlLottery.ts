import { Ins, Observer } from '#core';
import {
    ACT_TYPE,
    askToPay,
    BsnsSerInfoMgr,
    CHOICE,
    EVT_ACTIVITY_INFO,
    EVT_DRAW_LOG,
    Flag,
    FLAG,
    ITEM,
    MainCommon,
    s_gift,
    type s_gift_item,
    s_level_lottery,
    SendaiMgr,
    SWJL_CFG,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
} from '#game';
import {
    CARNIVAL,
    CARNIVAL_DOT,
    CARNIVAL_LOTTERY,
    MsgML2,
    MsgVX,
    SwjlMgr,
    type TurntableWin,
    VQRouletteRecordMgr,
    WndTurntable,
} from '#late';
import type { CarnivalLotterySkin } from '#types';
import { TEXT } from '#texts';

const STR_RULES = [TEXT.carnivalWheelRulesTitle, TEXT.carnivalWheelRules] as const;

/** The carnival's turntable: eleven prizes, for tickets or premium money. */
export class WndSwjlLottery extends WndTurntable<CarnivalLotterySkin> {
    static get Ins(): WndSwjlLottery {
        return Ins(WndSwjlLottery);
    }
    static wnd = { id: WND.carnivalLottery, skin: 'CarnivalLotterySkin' };

    protected readonly places = 11;
    protected readonly spin = {
        laps: SWJL_CFG.lottery_preroll_times,
        wait: SWJL_CFG.lottery_roll_time,
        rest: SWJL_CFG.lottery_stop_times,
        skipFrom: SWJL_CFG.lottery_canskip_num,
    };

    private get activity(): number {
        return SwjlMgr.Ins.getActByTab(CARNIVAL.lottery);
    }
    private get row() {
        return s_level_lottery.Ins.Query(CARNIVAL_LOTTERY, SwjlMgr.Ins.getMergeFlag());
    }
    protected get prizes(): readonly s_gift_item[] {
        return s_gift.Ins.QueryImm(this.row?.preview_gift ?? 0);
    }
    protected get drawsMade(): number {
        return BsnsSerInfoMgr.Ins.GetInfo(this.activity)?.curPrg1 || 0;
    }
    protected get wins(): TurntableWin[] {
        return VQRouletteRecordMgr.Ins.GetRRInfoArr(this.activity).map(it => ({
            player: it.sName,
            item: it.i64ItemType,
            count: it.i32Num,
        }));
    }
    protected get title(): string {
        return ui.text(TEXT.carnivalWheel);
    }
    protected override get currencies(): readonly number[] {
        return [ITEM.mergeLotteryTicket];
    }
    protected get starts() {
        return [this.curSkin?.start2, this.curSkin?.start3];
    }
    protected override get refusal(): number {
        return SwjlMgr.Ins.isOpen() ? super.refusal : TEXT.eventHasEnded;
    }
    protected leftTime(): number {
        return SwjlMgr.Ins.getLeftTime();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('start2', () => this.onLottery(1));
        this.AddEvt('start3', () => this.onLottery(10));
        this.AddEvt('zp_g', () => ui.openFor(WND.carnivalLuckyBox));
        this.AddEvt('xybx_g', () => ui.openFor(WND.carnivalDrawGifts));
        this.AddEvt('rule', () => ui.openFor(WND.rules, ...STR_RULES));
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin,
            lit = (...keys: number[]) => Flag.Get(FLAG.swjl, CARNIVAL.lottery, ...keys);
        this.listen(Observer, EVT_DRAW_LOG, this.showList);
        this.listen(Observer, EVT_ACTIVITY_INFO, this.OnUpdateUI);
        this.listen(VQAttrObserver, ITEM.mergeLotteryTicket, this.OnUpdateUI);
        this.bindDot(skin?.xybx_flag, FLAG.swjl, () => lit(CARNIVAL_DOT.gifts));
        this.bindDot(skin?.flag2, FLAG.swjl, () => lit(CARNIVAL_DOT.draws, 1));
        this.bindDot(skin?.flag3, FLAG.swjl, () => lit(CARNIVAL_DOT.draws, 10));
    }

    protected askLog(): void {
        if (this.activity) MsgML2.QueryLuckWheelListReq(this.activity).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, row } = this,
            isOpen = SendaiMgr.Ins.GetCurFloor(ACT_TYPE.godTrial) > SWJL_CFG.open_lottery_floor,
            tickets = VQComAttrMgr.Ins.QueryAmount(ITEM.mergeLotteryTicket);
        if (!skin) return;
        ui.ShowCtrl(skin.zp_kq, isOpen);
        ui.ShowCtrl(skin.zp_wkq, !isOpen);
        // After the carnival's end the number of draws isn't known any more.
        if (SwjlMgr.Ins.isOpen()) ui.SetStr(skin.num, TEXT.carnivalDrawsMade, this.drawsMade);
        if (!row) return;
        for (const [count, money, icon, label] of [
            [1, row.one_cost_num, skin.price1, skin.price_num1],
            [10, row.ten_cost_num, skin.price10, skin.price_num10],
        ] as const) {
            const byTicket = tickets >= count;
            ui.SetImgEx(icon, byTicket ? row.replace_cost_item : row.cost_item);
            ui.SetText(label, byTicket ? count : money);
        }
    }

    protected override onTime(): void {
        super.onTime();
        this.showStarts();
    }

    private onLottery(count: number): void {
        const { row } = this;
        if (!row || !this.IsSkinShow()) return;
        const draw = () => MsgVX.AskGMLottery(CARNIVAL_LOTTERY, row.lottery_level, count).send(),
            price = count === 1 ? row.one_cost_num : row.ten_cost_num,
            { cost_item } = row;
        if (MainCommon.CheckItemNumEx(row.replace_cost_item, count)) return void draw();
        const pay = () => MainCommon.requireItems(cost_item, price) && draw();
        askToPay(() => (!this.refusal ? ui.text(TEXT.askCarnivalDrawForPremium, price) : ''), pay, CHOICE.carnivalDraw);
    }
}
