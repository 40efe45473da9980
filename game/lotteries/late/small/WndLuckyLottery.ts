import { player } from '#engine';
import { Ins, Observer, TapMeaning } from '#core';
import {
    AMDynInfoMgr,
    ATTR,
    CfgOpFunc,
    EVT_LUCKY_RECORDS,
    EVT_LUCKY_RESULT,
    Flag,
    FLAG,
    GOAL,
    ITEM,
    JUMP,
    LUCKEY_LOTTERY_SPIN_ROUNDS,
    LUCKEY_LOTTERY_SPIN_TIME,
    MainCommon,
    ownAttr,
    ReconnetMgr,
    s_achieve,
    SerTimeMgr,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
} from '#game';
import { LuckyLotteryMgr, MsgML, WndTurntable, type TurntableWin } from '#late';
import type { LuckyTurntableSkin } from '#types';
import { TEXT } from '#texts';

/** Draws a day. */
export const MAX_LUCKY = 2;
const SLOTS = 8;
const MONEY_PRICE = 500;
const STR_RULES = [TEXT.luckyDrawRulesTitle, TEXT.luckyDrawRules] as const;

/** The daily draw for gift money: a key pays for the first, premium money for the second. */
export class WndLuckyLottery extends WndTurntable<LuckyTurntableSkin> {
    static get Ins(): WndLuckyLottery {
        return Ins(WndLuckyLottery);
    }
    static wnd = { id: WND.luckyTurntable, skin: 'LuckyTurntableSkin' };

    protected override dailyAchieveGiftAchType = GOAL.luckyWheelGift;
    protected readonly places = SLOTS;
    protected readonly spin = {
        laps: LUCKEY_LOTTERY_SPIN_ROUNDS,
        wait: LUCKEY_LOTTERY_SPIN_TIME,
        skipFrom: Infinity,
    };
    protected get prizes() {
        return LuckyLotteryMgr.Ins.amounts.map(item_data => ({ itemtype: ITEM.giftMoney, item_data }));
    }
    protected get drawsMade(): number {
        return ownAttr(ATTR.luckyDraws);
    }
    protected get wins(): TurntableWin[] {
        return LuckyLotteryMgr.Ins.LuckyList.map(it => ({
            player: it.name,
            paid: it.costNum + ui.text(it.costItem === ITEM.luckyKey ? TEXT.luckyKeysUnit : TEXT.premiumUnit),
            item: ITEM.giftMoney,
            count: it.getNum,
        }));
    }
    protected get title(): string {
        return ui.text(TEXT.luckyDraw);
    }
    protected get starts() {
        return [this.curSkin?.start];
    }
    protected override get refusal(): number {
        return this.drawsMade < MAX_LUCKY ? super.refusal : TEXT.noLuckyDrawsLeft;
    }
    protected leftTime(): number {
        return SerTimeMgr.Ins.getLeftTimeToday();
    }

    /** What the next draw takes. */
    private get price(): [item: number, count: number] {
        const item = VQComAttrMgr.Ins.GetLuckyLotteryItemId();
        return [item, item === ITEM.luckyKey ? 1 : MONEY_PRICE];
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.AddClickCTEvt(this.curSkin?.start, () => this.onLucky(), this);
        this.AddEvt('charge', () => CfgOpFunc(JUMP.recharge));
        this.AddEvt('rule', () => ui.openFor(WND.rules, ...STR_RULES));
    }

    override OnInit(): void {
        super.OnInit();
        for (const id of [ITEM.luckyKey, ITEM.premiumMoney, ATTR.luckyDraws]) this.listen(VQAttrObserver, id, this.updItem);
        this.listen(Observer, EVT_LUCKY_RESULT, this.onResult);
        this.listen(Observer, EVT_LUCKY_RECORDS, this.showList);
        this.bindDot(this.curSkin?.flag, FLAG.dayLimit, () => Flag.Get(FLAG.dayLimit, ITEM.luckyKey));
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        AMDynInfoMgr.Ins.LockLuky = false;
    }

    protected askLog(): void {
        MsgML.createLuckyList(LuckyLotteryMgr.Ins.Key).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updItem();
    }

    private updItem(): void {
        const skin = this.curSkin,
            [item, count] = this.price,
            left = Math.max(0, MAX_LUCKY - this.drawsMade),
            held = VQComAttrMgr.Ins.QueryAmount(item);
        if (!skin) return;
        ui.SetImgEx(skin.cost_item, item);
        ui.SetItemSkinTextByFlag(skin.item_num, ui.text(TEXT.progressOfNeeded, MainCommon.MoneyFormate(held), count), held >= count);
        ui.SetText(skin.left_times, left);
        ui.SetBtnText(skin.start, ui.text(this.drawsMade ? TEXT.drawOnceMore : TEXT.drawForFree));
        ui.ShowCtrl(skin.cost_page, left > 0 && !this.light.isPlaying);
        this.showStarts();
    }

    private onLucky(): void {
        const [item, count] = this.price;
        if (MainCommon.CheckItemNumEx(item, count)) {
            if (!MsgML.createLuckyLottery().send()) return;
            AMDynInfoMgr.Ins.LockLuky = true;
            LuckyLotteryMgr.Ins.StopIndex = 0;
            // A request that was lost with the connection has no result.
            ReconnetMgr.Ins.whenAnswered(() => LuckyLotteryMgr.Ins.StopIndex || this.onResult());
        } else if (item === ITEM.luckyKey && s_achieve.Ins.QueryItemByAchieveType(GOAL.luckyWheelGift)?.CanGet()) {
            if (!TapMeaning.Ins.accept('draw')) return;
            // The day's gift brings the key, which no recharge does. The same tap then draws with it; another one's draw may be under way.
            this.onGetDailyAchieveGift();
            ReconnetMgr.Ins.whenAnswered(
                player.touch.later(() => this.IsSkinShow() && MainCommon.CheckItemNumEx(item, count) && this.onLucky()),
            );
        } else MainCommon.ItemUnEnoughTips(item, count);
    }

    private onResult(): void {
        const slot = LuckyLotteryMgr.Ins.StopIndex,
            show = () => {
                const gains = LuckyLotteryMgr.Ins.flyLucky();
                if (Object.keys(gains).length) ui.openFor(WND.drawResult, gains);
            };
        if (slot < 1 || slot > SLOTS) return show();
        this.walkTo(slot, show);
        this.updItem();
    }
}
