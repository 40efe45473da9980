import { Ins, Observer, type WND_REG } from '#core';
import {
    ACTID2ACTTYPE,
    BaseItemRenderer,
    BsnsSerInfoMgr,
    CfgOpFunc,
    DAY_MS,
    EVT_ACTIVITY_INFO,
    EVT_RECHARGE_TIMES,
    FEST_ACT_INDEX_GIFTS,
    FEST_ACT_RECHARGE_LEV,
    GM_RE_UNIT,
    GOAL,
    ITEM,
    JUMP,
    MainCommon,
    MsgVXBranch,
    s_gift,
    s_rmbpackage_lev,
    SerTimeMgr,
    ui,
    VQShopMgr,
    WND,
    YYMMTimeToTimer,
    ZbgRechargeMgr,
    type BsnsSerInfoItem,
    type s_shop_item,
    PetCallMgr,
} from '#game';
import {
    EventGoodTbl,
    EventStepTbl,
    FESTIVAL,
    FestivalActMgr,
    s_zbg_recharge,
    stepOfActivity,
    WndActivityPage,
    WndEventPage,
    WndGoodsPage,
    type EventStep,
    type EventTab,
} from '#late';
import type { FestivalIndexSkin, ItemSkin } from '#types';
import { TEXT } from '#texts';

/** What the festival shows off, its daily gift, and how much is missing to the next ticket. */
export class WndFestActIndex extends WndEventPage<FestivalIndexSkin> {
    static get Ins(): WndFestActIndex {
        return Ins(WndFestActIndex);
    }
    static wnd: WND_REG = { id: WND.festivalIndex, skin: 'FestivalIndexSkin' };

    protected override dailyAchieveGiftAchType = GOAL.festivalGift;
    protected get title(): string {
        return ui.text(TEXT.festivalPark);
    }
    protected override get text(): string {
        return ui.text(TEXT.festivalWelcome);
    }
    protected leftTime(): number {
        return FestivalActMgr.Ins.getActLeftTime(1);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('go', () => CfgOpFunc(JUMP.recharge));
    }

    override OnInit(): void {
        super.OnInit();
        BsnsSerInfoMgr.Ins.CheckInit(FESTIVAL.main);
        BsnsSerInfoMgr.Ins.UpdateLogVersion(FESTIVAL.main);
        this.listen(Observer, EVT_ACTIVITY_INFO, this.updRechargeTimes);
        this.every(100, this.onSTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updRechargeTimes();
    }

    protected showList(): void {
        ui.InitList(this.curSkin?.list, [...FEST_ACT_INDEX_GIFTS], ItemTbl);
    }

    private updRechargeTimes(): void {
        const paid = Math.trunc((BsnsSerInfoMgr.Ins.GetInfo(FESTIVAL.main)?.curPrg1 ?? 0) / 100);
        ui.SetStr(this.curSkin?.money, TEXT.festivalRechargeToTicket, FEST_ACT_RECHARGE_LEV - (paid % FEST_ACT_RECHARGE_LEV));
    }

    /** The strip moves on, and begins again at its end. */
    private onSTime(): void {
        const view = ui.GetListScroll(this.curSkin?.list)?.viewport;
        if (view) view.scrollH = view.scrollH + GM_RE_UNIT > view.contentWidth - view.width ? 0 : view.scrollH + GM_RE_UNIT;
    }
}

class ItemTbl extends BaseItemRenderer<ItemSkin, number> {
    static skin = 'ItemSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, MainCommon.ShowItemTip);
    }

    override OnDataChg(): void {
        MainCommon.SetItemByIdEff(this.parts, this.data);
    }
}

/** A date as the server writes it, YYMMDD, in ms. */
const dateOf = (date: number) => YYMMTimeToTimer(10000 * date);

/** One gift for each day of the festival. */
export class WndFestActDailyLogin extends WndActivityPage {
    static get Ins(): WndFestActDailyLogin {
        return Ins(WndFestActDailyLogin);
    }
    static wnd: WND_REG = { id: WND.festivalLogin, skin: 'EventPageSkin' };

    protected override get head(): string {
        return 'event_login_png';
    }
    protected get activity(): number {
        return FESTIVAL.login;
    }
    protected override get title(): string {
        return ui.text(TEXT.festivalLoginGifts);
    }
    /** The festival's day of a date, from 1. */
    private dayOf(date: number): number {
        const first = this.info?.vecItem[0]?.maxPrg1;
        return first ? Math.trunc((dateOf(date) - dateOf(first)) / DAY_MS) + 1 : 0;
    }
    protected override get text(): string {
        const today = this.dayOf(this.info?.curPrg1 ?? 0);
        return today > 0 ? ui.text(TEXT.festivalDayToday, today) : '';
    }
    protected override stepView(step: BsnsSerInfoItem): EventStep {
        return stepOfActivity(step, ui.text(TEXT.goalFestivalLoginDay, this.dayOf(step.maxPrg1)));
    }
}

const leftToday = () => Math.min(SerTimeMgr.Ins.getLeftTimeToday(), FestivalActMgr.Ins.getActLeftTime(3));
const packageName = (id: number) => s_rmbpackage_lev.Ins.Query(id)?.emoney_desc ?? '';

/** Three packages a day, each after the one before. */
export class WndFestActDailyRecarhe extends WndActivityPage {
    static get Ins(): WndFestActDailyRecarhe {
        return Ins(WndFestActDailyRecarhe);
    }
    static wnd: WND_REG = { id: WND.festivalDailyRecharge, skin: 'EventPageSkin' };

    protected override get head(): string {
        return 'event_recharge_png';
    }
    protected get activity(): number {
        return FESTIVAL.recharges[0];
    }
    protected override get title(): string {
        return ui.text(TEXT.festivalDailyRecharge);
    }
    protected override get text(): string {
        return ui.text(TEXT.festivalDailyRechargeHint);
    }
    protected override leftTime = leftToday;

    protected override checkDataNeedRefresh(): void {
        for (const type of FESTIVAL.recharges) {
            BsnsSerInfoMgr.Ins.CheckInit(type);
            BsnsSerInfoMgr.Ins.UpdateLogVersion(type);
        }
    }
    protected override get steps(): BsnsSerInfoItem[] {
        return FESTIVAL.recharges.flatMap(type => BsnsSerInfoMgr.Ins.GetItem(type) ?? []);
    }
    protected override stepView(step: BsnsSerInfoItem): EventStep {
        const next = this.steps.find(it => !it.hasGet),
            isNext = step === next || ACTID2ACTTYPE(step.id) === ACTID2ACTTYPE(next?.id ?? 0);
        return stepOfActivity(step, packageName(step.maxPrg1), {
            pkg: step.maxPrg1,
            go: isNext ? undefined : null,
            notYet: { reason: ui.text(TEXT.festivalEarlierTierFirst) },
        });
    }
}

/** Awards for each purchase of some packages, a few times a day. */
export class WndFestActDailyRecharge extends WndEventPage {
    static get Ins(): WndFestActDailyRecharge {
        return Ins(WndFestActDailyRecharge);
    }
    static wnd: WND_REG = { id: WND.festivalRechargeCounts, skin: 'EventPageSkin' };

    protected override get head(): string {
        return 'event_spending_png';
    }
    protected get title(): string {
        return ui.text(TEXT.festivalRepeatedRecharge);
    }
    protected override get text(): string {
        return ui.text(TEXT.festivalRepeatedRechargeHint);
    }
    protected leftTime = leftToday;

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_RECHARGE_TIMES, this.OnUpdateUI);
    }

    protected showList(): void {
        const rows = ZbgRechargeMgr.Ins.getRechargeData().flatMap(({ zbgId, rechargeTimes, getTimes, canGet }): EventStep[] => {
            const row = s_zbg_recharge.Ins.Query(zbgId);
            if (!row) return [];
            return [
                {
                    title: packageName(row.rmb_lev),
                    progress: `${rechargeTimes}/${row.daily_cnt}`,
                    items: s_gift.Ins.QueryImm(row.gift_id),
                    canGet,
                    hasGet: getTimes >= row.daily_cnt,
                    claim: () => MsgVXBranch.msgvx4AwardZbgRechargeReq(zbgId).send(),
                    pkg: row.rmb_lev,
                    needsNoRoom: true,
                },
            ];
        });
        this.fill(rows, EventStepTbl);
    }
}

const festivalLeft = () => FestivalActMgr.Ins.getActLeftTime();

/** The festival's collected things are exchanged for goods. */
export class WndFestActCollectShop extends WndGoodsPage {
    static get Ins(): WndFestActCollectShop {
        return Ins(WndFestActCollectShop);
    }
    static wnd: WND_REG = { id: WND.festivalCollectShop, skin: 'EventPageSkin' };

    protected override readonly isExchange = true;
    protected override get head(): string {
        return 'event_exchange_png';
    }
    protected get title(): string {
        return ui.text(this.shopType === FESTIVAL.exchange ? TEXT.festivalCollectionExchange : TEXT.festivalRareExchange);
    }
    protected override get text(): string {
        return ui.text(TEXT.festivalExchangeHint);
    }
    protected override leftTime = festivalLeft;
}

const LAST_LEVEL = 4;

/** Goods for the festival's coins, in tabs by their level; the last one's take coupons as well. */
export class WndFestActShop extends WndGoodsPage {
    static get Ins(): WndFestActShop {
        return Ins(WndFestActShop);
    }
    static wnd: WND_REG = { id: WND.festivalPointShop, skin: 'EventPageSkin' };

    protected override get head(): string {
        return 'event_spending_png';
    }
    protected get title(): string {
        return ui.text(this.shopType === FESTIVAL.points ? TEXT.festivalTokenShop : TEXT.festivalGoldTicketShop);
    }
    protected override get currencies(): readonly number[] {
        return this.curTab === LAST_LEVEL ? [ITEM.festivalPoints, ITEM.festivalRareCurrency] : [ITEM.festivalPoints];
    }
    protected override get tabs(): EventTab[] {
        const levels = new Set(VQShopMgr.Ins.GetShopArr(this.shopType).map(good => good.saleLev));
        return [...levels].sort((a, b) => a - b).map(id => ({ id, label: ui.text(TEXT.tabFestivalDaily + id - 1) }));
    }
    protected override get goods(): s_shop_item[] {
        return VQShopMgr.Ins.GetShopLevArr(this.shopType, this.curTab);
    }
    protected override leftTime = festivalLeft;
}

/** Sells below the usual price. */
export class WndChristmasShop extends WndGoodsPage {
    static get Ins(): WndChristmasShop {
        return Ins(WndChristmasShop);
    }
    static wnd = { id: WND.seasonalShop, skin: 'EventPageSkin' };

    protected override get head(): string {
        return 'event_new_year_png';
    }
    protected get title(): string {
        return ui.text(TEXT.festivalSale);
    }
    protected override get currencies(): readonly number[] {
        return [ITEM.festivalPoints, ITEM.festivalRareCurrency];
    }
    protected override get rowClass() {
        return ChristmasShopTbl;
    }
    protected override get goods(): s_shop_item[] {
        return VQShopMgr.Ins.GetShopArr(this.shopType);
    }
    protected override leftTime = festivalLeft;
}

/** The egg is only for those who have unlocked the pets of light. */
class ChristmasShopTbl extends EventGoodTbl {
    protected override get lack(): string {
        const isLocked = this.data.idItemType === ITEM.lightPetGood && !PetCallMgr.Ins.hasLightPets();
        return isLocked ? ui.text(TEXT.unlockLightPetsFirst) : '';
    }
}
