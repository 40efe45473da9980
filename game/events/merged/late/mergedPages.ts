import { Ins, Observer, UIMgr, type WND_REG } from '#core';
import {
    ACTIVITY,
    AllPKMgr,
    arenaValue,
    askToPay,
    BsnsSerInfoMgr,
    bus_list_ser,
    CfgOpFunc,
    EVT_PK_INFO,
    ITEM,
    MainCommon,
    MIX_FUND_INVEST_COST,
    s_card,
    s_item_type,
    SerTimeMgr,
    SYSTEM,
    ui,
    VQComStr,
    VQShopMgr,
    WND,
    SHOP,
    type BsnsSerInfoItem,
    type s_shop_item,
} from '#game';
import {
    buyOne,
    EventStepTbl,
    MsgCard2,
    RankAwardTbl,
    RankTotalMgr,
    s_pk_daypos_award,
    WndActivityPage,
    WndEventPage,
    WndFund,
    WndGoodsPage,
    type EventStep,
} from '#late';
import type { EventPageSkin, RankListPageSkin } from '#types';
import { TEXT } from '#texts';

const PACK_CHAINS = 4;
/** After the first merge and after the second. */
const LOGIN_GIFTS = [ACTIVITY.mergeLogin, 177];
/** The ranking of the spending of each day; the first one belongs to the second day. */
const FIRST_SPENDING_RANK = 93;

/** A page of one activity, which the hub names. */
export abstract class WndMixBase<S = EventPageSkin> extends WndActivityPage<S> {
    protected curId = 0;
    protected get activity(): number {
        return this.curId;
    }
    protected override get head(): string {
        return 'event_merged_png';
    }

    openFor(id: number): void {
        this.curId = id;
        UIMgr.Ins.OpenWindow(this.wndId);
    }
}

// Four pages that show their steps and no more

export class WndMixFirstAddTotal extends WndMixBase {
    static get Ins(): WndMixFirstAddTotal {
        return Ins(WndMixFirstAddTotal);
    }
    static wnd = { id: WND.mergeFirstRechargeTotal, skin: 'EventPageSkin' };
}

export class WndMixFesTotal extends WndMixBase {
    static get Ins(): WndMixFesTotal {
        return Ins(WndMixFesTotal);
    }
    static wnd = { id: WND.mergeFestivalTotal, skin: 'EventPageSkin' };
}

export class WndMixAdd extends WndMixBase {
    static get Ins(): WndMixAdd {
        return Ins(WndMixAdd);
    }
    static wnd = { id: WND.mergeRecharge, skin: 'EventPageSkin' };
}

export class WndMixPvp extends WndMixBase {
    static get Ins(): WndMixPvp {
        return Ins(WndMixPvp);
    }
    static wnd = { id: WND.mergePvp, skin: 'EventPageSkin' };

    protected override stepView(step: BsnsSerInfoItem): EventStep {
        const title = VQComStr.Format(this.row?.itemTitle ?? '', arenaValue(step.maxPrg1));
        return { ...super.stepView(step), title, progress: '' };
    }
}

/** Scores against bosses. */
export class WndMixBoss extends WndMixBase {
    static get Ins(): WndMixBoss {
        return Ins(WndMixBoss);
    }
    static wnd = { id: WND.mergeBossScore, skin: 'EventPageSkin' };

    protected override get head(): string {
        return 'event_boss_png';
    }
    protected override get text(): string {
        return [super.text, ui.text(TEXT.ownMergeScore, BsnsSerInfoMgr.Ins.GetCur(this.curId))].join('\n');
    }
}

/** One gift for each day of playing. */
export class WndMixLogin extends WndMixBase {
    static get Ins(): WndMixLogin {
        return Ins(WndMixLogin);
    }
    static wnd = { id: WND.mergeLoginGifts, skin: 'EventPageSkin' };

    protected override get head(): string {
        return 'event_login_png';
    }
}

/** Ranks of one kind of card. */
export class WndMixUp extends WndMixBase {
    static get Ins(): WndMixUp {
        return Ins(WndMixUp);
    }
    static wnd = { id: WND.mergeRankUpGoals, skin: 'EventPageSkin' };

    private rankText(rank: number): string {
        return s_card.Ins.GetRankDesc(bus_list_ser.Ins.getCurUpCardType(this.curId), rank);
    }
    protected override get text(): string {
        const kind = s_card.Ins.GetTypeDesc(bus_list_ser.Ins.getCurUpCardType(this.curId));
        return [super.text, ui.text(TEXT.mergeRankNow, kind, this.rankText(BsnsSerInfoMgr.Ins.GetCur(this.curId)))].join('\n');
    }
    protected override stepView(step: BsnsSerInfoItem): EventStep {
        return { ...super.stepView(step), title: VQComStr.Format(this.row?.itemTitle ?? '', this.rankText(step.maxPrg1)), progress: '' };
    }
}

/** The fund of the merged servers. */
export class WndMixInvest extends WndFund {
    static get Ins(): WndMixInvest {
        return Ins(WndMixInvest);
    }
    static wnd = { id: WND.mergeFund, skin: 'PaidPageSkin' };

    protected readonly price = MIX_FUND_INVEST_COST;
    protected override readonly question = TEXT.askBuyMergeFund;
    protected activity = 0;
    protected override get title(): string {
        return this.row?.title ?? '';
    }

    openFor(id: number): void {
        this.activity = id;
        UIMgr.Ins.OpenWindow(WND.mergeFund);
    }
}

/** A shop of the merged servers. The hub names its activity. */
abstract class WndMixGoods extends WndGoodsPage {
    protected abstract readonly shop: number;
    private activity = 0;

    protected get row() {
        return bus_list_ser.Ins.Query(this.activity);
    }
    protected get title(): string {
        return this.row?.title ?? '';
    }
    protected override leftTime(): number {
        return BsnsSerInfoMgr.Ins.GetLeftTime(this.activity);
    }

    override openFor(id: number): void {
        this.activity = id;
        BsnsSerInfoMgr.Ins.CheckInit(id);
        super.openFor(this.shop);
    }
}

/** Exchanges for the currency of the merged servers. */
export class WndMixConv extends WndMixGoods {
    static get Ins(): WndMixConv {
        return Ins(WndMixConv);
    }
    static wnd: WND_REG = { id: WND.mergeExchange, skin: 'EventPageSkin' };

    protected readonly shop = SHOP.mergedExchange;

    protected override get head(): string {
        return 'event_exchange_png';
    }
    protected override get currencies(): readonly number[] {
        const currency = VQShopMgr.Ins.GetShopCostItem(SHOP.mergedExchange);
        return currency ? [currency] : [];
    }
}

/** Packs in four chains: the next one of a chain comes when one is sold out. */
export class WndMixGift extends WndMixGoods {
    static get Ins(): WndMixGift {
        return Ins(WndMixGift);
    }
    static wnd: WND_REG = { id: WND.mergeGiftPacks, skin: 'EventPageSkin' };

    protected readonly shop = SHOP.mergedPackages;

    protected override get head(): string {
        return 'event_spending_png';
    }
    protected override get text(): string {
        return this.row?.desc ?? '';
    }
    protected override get currencies(): readonly number[] {
        return [ITEM.premiumMoney];
    }
    /** The packs are sold as long as the login gifts run. */
    protected override leftTime(): number {
        return LOGIN_GIFTS.map(type => BsnsSerInfoMgr.Ins.GetLeftTime(type)).find(left => left > 0) ?? 0;
    }

    protected override showList(): void {
        const packs = Array.from({ length: PACK_CHAINS }, (_, chain) => VQShopMgr.Ins.GetNextItem(SHOP.mergedPackages, chain)).filter(
            it => !!it,
        );
        this.fill(
            packs.map((pack): EventStep => ({
                title: pack.title,
                progress: `${pack.hasByeNum}/${pack.canbyeNum}`,
                items: pack.itemObj,
                canGet: false,
                hasGet: pack.isSoldOut,
                claim: () => {},
                go: () => buyPack(pack),
                goText: `${MainCommon.MoneyFormate(pack.unCellPrice)}${s_item_type.Ins.QueryName(pack.usCellType)}`,
            })),
            PackTbl,
        );
    }
}

class PackTbl extends EventStepTbl {
    override OnDataChg(): void {
        super.OnDataChg();
        ui.SetTextByFlag(this.parts.progress, this.data.progress ?? '', !this.data.hasGet);
        ui.SetImg(this.parts.isDone, 'sold_png');
    }
}

/** A dearer pack has come under the finger that bought the last one, so its first piece is asked about. */
function buyPack(pack: s_shop_item): void {
    const shop = VQShopMgr.Ins,
        isFirstOfChain = shop.GetShopArr(SHOP.mergedPackages).indexOf(pack) < PACK_CHAINS;
    if (isFirstOfChain || pack.hasByeNum) return buyOne(pack);
    askToPay(
        () => (shop.IsOpen(SHOP.mergedPackages) ? ui.text(TEXT.askBuyTimedOffer, pack.unCellPrice, pack.title) : ''),
        () => buyOne(pack),
    );
}

// Rankings

/** Others' deeds change the player's place as well as his own. */
const ASK_PLACE_MS = 5000;

/** The awards of a ranking, and the player's place. */
abstract class WndMixRanking extends WndEventPage<RankListPageSkin> {
    protected curId = 0;
    protected abstract get rankType(): number;
    protected abstract get awardSet(): number;

    protected override get head(): string {
        return 'event_ranking_png';
    }
    private get row() {
        return bus_list_ser.Ins.Query(this.curId);
    }
    protected get title(): string {
        return this.row?.title ?? '';
    }
    protected override get text(): string {
        return this.row?.desc ?? '';
    }

    openFor(id: number): void {
        this.curId = id;
        UIMgr.Ins.OpenWindow(this.wndId);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rank', this.openRanking);
        this.AddEvt('go', () => CfgOpFunc(this.row?.goType ?? 0));
    }

    protected openRanking(): void {
        ui.openFor(WND.progressRank, this.rankType);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_PK_INFO, this.OnUpdateUI);
        this.askPlace();
        this.every(ASK_PLACE_MS, this.askPlace);
    }

    private askPlace(): void {
        MsgCard2.CreateMyPKRankPos(this.rankType).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const place = AllPKMgr.Ins.GetData(this.rankType).GetCurRank();
        ui.SetStr(this.curSkin?.rank_pos, place ? TEXT.ownPlace : TEXT.ownPlaceUnranked, place);
        ui.ShowCtrl(this.curSkin?.rank_pos, place > 0 || this.isAnswered());
        ui.ShowCtrl(this.curSkin?.go, !!this.row?.goType);
        ui.ShowCtrl(this.curSkin?.rank, ui.isBuilt(WND.progressRank));
    }

    protected showList(): void {
        this.fill(s_pk_daypos_award.Ins.getYearRankDic(this.rankType, this.awardSet), RankAwardTbl);
    }
}

/** The players who spend most; each day has a ranking of its own. */
export class WndMixCostRank extends WndMixRanking {
    static get Ins(): WndMixCostRank {
        return Ins(WndMixCostRank);
    }
    static wnd = { id: WND.mergeSpendingRank, skin: 'RankListPageSkin' };

    protected get rankType(): number {
        return FIRST_SPENDING_RANK + BsnsSerInfoMgr.Ins.MixDay - 2;
    }
    protected get awardSet(): number {
        return 1;
    }
    protected leftTime(): number {
        return BsnsSerInfoMgr.Ins.GetLeftTime(this.curId);
    }
}

export class WndMixRank extends WndMixRanking {
    static get Ins(): WndMixRank {
        return Ins(WndMixRank);
    }
    static wnd = { id: WND.mergeRank, skin: 'RankListPageSkin' };

    protected get rankType(): number {
        return -this.curId;
    }
    protected get awardSet(): number {
        return [ACTIVITY.mergeRankAwards, 197].findIndex(type => BsnsSerInfoMgr.Ins.IsValid(type)) + 1;
    }
    /** The ranking is one of those in the overview, where its first player can be worshipped. */
    protected override openRanking(): void {
        const mgr = RankTotalMgr.Ins,
            info = mgr.GetRankInfoByTopType(this.rankType);
        if (MainCommon.requireSystem(SYSTEM.totalRank) && info) ui.openFor(WND.totalRank, mgr.getTotalArrIndex(info));
    }
    protected leftTime(): number {
        return SerTimeMgr.Ins.getLeftTimeToday();
    }
}
