import type { DisplayObject } from '#engine';
import { escapeMarkup } from '#engine';
import { Ins, Observer } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    CAT_MAX_NUM,
    EVT_CAT_LOG,
    Flag,
    FLAG,
    GetCatCost,
    GetCatVipNeed,
    GOAL,
    ITEM,
    MainCommon,
    ownAttr,
    partN,
    s_item_type,
    timeLeftText,
    ui,
    VQAttrObserver,
    VQComStr,
    WND,
    WndSwapSettle,
} from '#game';
import { ActivityMgr, CAT_DOT, MsgML2, SELF_ACT, SlotLight, WndDailyAchieveGiftBase, type CatLogItem } from '#late';
import type { CatLogTblSkin, LuckyCatSkin } from '#types';
import { TEXT } from '#texts';

/** What the slots pay back, in per cent of the price. */
const SLOTS = [110, 115, 120, 125, 130, 150, 200, 300];
const LAPS = 2,
    STEP_MS = 80,
    SLOWER_MS = 210,
    SLOW_STEPS = 4;
const LOG_MS = 20000;
const STR_RULES = [TEXT.luckyCatRulesTitle, TEXT.luckyCatRules] as const;

/** The lucky cat: pays back more than its price, ten times in all, each draw dearer than the last. */
export class WndCat extends WndDailyAchieveGiftBase<LuckyCatSkin> {
    static get Ins(): WndCat {
        return Ins(WndCat);
    }
    static wnd = { id: WND.luckyCat, skin: 'LuckyCatSkin', need_black: true };

    protected override dailyAchieveGiftAchType = GOAL.luckyCatGift;
    /** The price of the draw that was sent last. */
    private nowCost = 0;

    private readonly light = new SlotLight(slot => {
        SLOTS.forEach((_, i) => ui.ShowCtrl(partN(this.curSkin, 'get_item', i + 1) as DisplayObject | undefined, i + 1 === slot));
    });

    private get draws(): number {
        return ownAttr(ATTR.catDraws);
    }
    private get left(): number {
        return ActivityMgr.Ins.GetLeft(SELF_ACT.cat);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('get', this.onGet);
        this.AddEvt('rule', () => ui.openFor(WND.rules, ...STR_RULES));
        ui.InitList(this.curSkin?.record, [], LogTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.light.stop();
        this.listen(Observer, EVT_CAT_LOG, this.updLog);
        for (const id of [ATTR.catDraws, ATTR.vipLevel]) this.listen(VQAttrObserver, id, this.setCost);
        this.bindDot(this.curSkin?.flag, FLAG.cat, () => Flag.Get(FLAG.cat, CAT_DOT.draw));
        this.every(500, this.onTime);
        this.every(LOG_MS, () => this.left > 0 && MsgML2.AskCatLog().send());
        MsgML2.AskCatLog().send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updLog();
        this.onTime();
        this.setCost();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        // What was won is shown all the same.
        this.light.finish();
    }

    private onTime(): void {
        ui.showInLayout(this.curSkin?.time_caption, this.left > 0);
        ui.SetText(this.curSkin?.left_time, this.left > 0 ? timeLeftText(this.left) : ui.text(TEXT.eventHasEnded));
    }

    /** While the light walks, the log doesn't tell where it will stop. */
    private updLog(): void {
        if (this.light.isPlaying) return;
        ui.SetLogData(this.curSkin?.record, ActivityMgr.Ins.CatLog);
    }

    private setCost(): void {
        const { curSkin: skin, draws } = this,
            isLeft = draws < CAT_MAX_NUM,
            hasVip = MainCommon.CheckVipLev(GetCatVipNeed(draws));
        ui.SetImgEx(skin?.jewel, ITEM.premiumMoney);
        ui.SetText(skin?.num, GetCatCost(draws));
        ui.ShowCtrl(skin?.price_g, isLeft);
        ui.ShowCtrl(skin?.finish_G, !isLeft);
        ui.toggleAbleShow(skin?.get, isLeft && hasVip && !this.light.isPlaying, () => this.onGet());
        ui.SetTextByFlag(skin?.vip_lv, ui.text(TEXT.luckyCatVipNeeded, GetCatVipNeed(draws)), hasVip);
        ui.SetStr(skin?.times, TEXT.luckyCatDrawsLeft, CAT_MAX_NUM - draws);
    }

    private onGet(): void {
        const { draws } = this,
            cost = GetCatCost(draws),
            level = GetCatVipNeed(draws);
        if (this.left <= 0) return void ui.refuse(TEXT.eventHasEnded);
        if (this.light.isPlaying) return void ui.refuse(TEXT.drawStillRunning);
        if (draws >= CAT_MAX_NUM) return void ui.refuse(TEXT.luckyCatDrawLimit, CAT_MAX_NUM);
        if (!MainCommon.CheckVipLev(level)) return void ui.refuse(TEXT.luckyCatNeedsVip, level);
        if (!MainCommon.CheckItemNumEx(ITEM.premiumMoney, cost)) return MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, cost);
        if (MsgML2.AskCat().send()) this.nowCost = cost;
    }

    /** Lets the light stop at the multiplier that was won, and then shows the money. */
    showPrize(paidBack: number): void {
        if (!paidBack) return;
        const done = () => {
            // Asked for any earlier, the log would tell where the light will stop.
            MsgML2.AskCatLog().send();
            this.setCost();
            WndSwapSettle.Ins.SetIsPlayEffect(true);
            ui.openForArr(WND.drawResult, [{ itemType: ITEM.premiumMoney, item_data: paidBack }]);
        };
        if (!this.IsSkinShow()) return done();
        const wait = (left: number) => STEP_MS + SLOWER_MS * Math.max(0, SLOW_STEPS + 1 - left),
            target = SLOTS.indexOf(Math.round((100 * paidBack) / this.nowCost)) + 1 || 1;
        this.light.start({ slots: SLOTS.length, target, laps: LAPS, wait, rest: 600 }, done);
        this.setCost();
    }
}

/** A line of the log: a player, and how much he has won. */
class LogTbl extends BaseItemRenderer<CatLogTblSkin, CatLogItem> {
    static skin = 'CatLogTblSkin';

    override OnDataChg(): void {
        const { userName, costItem, costNum, getItem, getNum, rate } = this.data,
            nameOf = (item: number) => s_item_type.Ins.QueryName(item);
        const text = VQComStr.Ins.Format2(TEXT.luckyCatLog, [
            escapeMarkup(userName),
            nameOf(costItem),
            MainCommon.MoneyFormate(costNum),
            rate / 100,
            MainCommon.MoneyFormate(getNum),
            nameOf(getItem),
        ]);
        ui.SetTextFlow(this.parts.txt, text);
    }
}
