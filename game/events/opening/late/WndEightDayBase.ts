import type { DisplayObjectContainer } from '#engine';
import { Ins, Observer, UIMgr, type WND_REG } from '#core';
import {
    ACTID2ACTTYPE,
    ACTIVITY,
    ACTIVITY_PAGE,
    BsnsSerInfoMgr,
    bus_list_ser,
    CfgOpFunc,
    EVENT_GROUP,
    EVT_RANK,
    EVT_SHOP_GOODS,
    FIRST_CHARGE_ACTIVITIES,
    getLeftTimeDaily,
    isBetween,
    LJHD_SETTLE_TIME,
    MainCommon,
    partN,
    SYSTEM,
    ui,
    VQShopMgr,
    WND,
    type BsnsSerInfoItem,
} from '#game';
import {
    EventGoodTbl,
    ExchangeTbl,
    getValueMsg,
    MsgCard2,
    MsgML,
    QueryAllTypes,
    RankDataMgr,
    RankTotalMgr,
    s_shop_limit,
    stepOfActivity,
    WndActivityPage,
    type EventStep,
    type EventTab,
    type RankTotalInfo,
} from '#late';
import type { EventPageSkin, EventWindowSkin } from '#types';
import { TEXT } from '#texts';

/** What each of the four activities with tabs asks everybody to recharge. */
const TIERS: Record<number, number> = { 2030: 10, 2031: 20, 2032: 50, 2033: 100 };
const LEADERS = 3;
const HEADS = [
    'event_opening_png',
    'event_opening_png',
    'event_festival_png',
    'event_merged_png',
    'event_recharge_png',
    'event_recharge_png',
];

/** The page of one activity of a group: its steps, or its goods. */
export abstract class WndEightDayBase<S = EventPageSkin> extends WndActivityPage<S> {
    group = EVENT_GROUP.opening;
    curId = 0;

    protected get activity(): number {
        return this.curId;
    }
    protected override get head(): string {
        return HEADS[this.group] ?? HEADS[1];
    }
    /** What it is about, and how far the player has come. */
    protected override get text(): string {
        return [super.text, this.isShop ? '' : this.Desc].filter(Boolean).join('\n');
    }

    private get isShop(): boolean {
        return this.row?.tbl === ACTIVITY_PAGE.shop;
    }

    openFor(group: number = EVENT_GROUP.opening, id = 0): void {
        const ids = QueryAllTypes(group).map(row => row.id);
        this.group = group;
        this.curId = ids.includes(id) ? id : (ids[0] ?? 0);
        this.curTab = 0;
        UIMgr.Ins.OpenWindow(this.wndId);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvtObj(this.page.g_rank, this.jumpRank);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SHOP_GOODS, this.OnUpdateUI);
        this.listen(Observer, EVT_RANK, this.onRankUI);
        if (this.curRankInfo) MsgCard2.CreateQueryRankInfo(this.curRankInfo.topType, 0, LEADERS - 1).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.onRankUI();
    }

    // The leaders of the ranking for which cards are to grow now

    private get curRankInfo(): RankTotalInfo | undefined {
        if (this.group !== EVENT_GROUP.opening) return undefined;
        return RankTotalMgr.Ins.GetRankInfo(bus_list_ser.Ins.getWorshipFlag(BsnsSerInfoMgr.Ins.getCurUpAct()) || -1);
    }

    private onRankUI(): void {
        const { page, curRankInfo: ranking } = this;
        ui.ShowCtrl(page.g_rank, !!ranking);
        if (!ranking) return;
        ui.SetStr(page.rankTitle, ranking.txtId);
        const places = RankDataMgr.Ins.getRankByType(ranking.topType),
            vacant = places ? ui.text(TEXT.placeVacant) : '';
        for (let place = 0; place < LEADERS; place++)
            ui.SetText(partN(page, 'player', place), places?.GetRankInfoByPos(place)?.name || vacant);
    }

    private jumpRank(): void {
        const { curRankInfo: ranking } = this;
        if (ranking && MainCommon.requireSystem(SYSTEM.totalRank)) ui.openFor(WND.totalRank, RankTotalMgr.Ins.getTotalArrIndex(ranking));
    }

    protected override checkDataNeedRefresh(): void {
        if (this.isShop) return this.askOnce(() => VQShopMgr.Ins.refresh(this.curId), this.curId);
        for (const type of this.row?.activities ?? []) {
            BsnsSerInfoMgr.Ins.CheckInit(type);
            BsnsSerInfoMgr.Ins.UpdateLogVersion(type);
        }
        if (this.row?.tbl === ACTIVITY_PAGE.twoTargets) this.askOnce(() => MsgML.createReqQueryGroup().send(), this.curId);
    }

    protected override leftTime(): number {
        const left = super.leftTime() ?? 0;
        return left > 0 && this.row?.tbl === ACTIVITY_PAGE.settledDaily ? getLeftTimeDaily(LJHD_SETTLE_TIME) : left;
    }

    // Tiers

    protected override get tabs(): EventTab[] {
        const types = this.row?.activities ?? [];
        if (types.length < 2) return [];
        return types.map(id => ({
            id,
            label: ui.text(TEXT.rechargeTier, TIERS[id] ?? 10),
            isLit: BsnsSerInfoMgr.Ins.IsCanGet(id),
        }));
    }

    protected override get steps(): BsnsSerInfoItem[] {
        const tier = TIERS[this.curTab] && BsnsSerInfoMgr.Ins.GetInfo(this.curTab);
        return tier ? [...tier.vecItem].sort(BsnsSerInfoMgr.Ins.sortDoneDesc) : super.steps;
    }

    // Steps

    /** The player's own progress in the activity. */
    get Val(): number {
        return this.info?.curPrg1 ?? 0;
    }
    get Desc(): string {
        const [step] = this.steps;
        if (!step || !TIERS[ACTID2ACTTYPE(step.id)]) return getValueMsg(this.curId, null, true);
        return ui.text(TEXT.rechargedOfNeeded, Math.min(step.curPrg1 || 0, step.maxPrg1) / 100, step.maxPrg1 / 100);
    }

    protected override stepView(step: BsnsSerInfoItem): EventStep {
        const { row } = this,
            type = ACTID2ACTTYPE(step.id),
            { maxPrg1, maxPrg2, extPrg = 0 } = step,
            // a share of the player's own in what all players have reached
            needsShare = isBetween(type, ACTIVITY.firstServerGoal, ACTIVITY.lastServerGoal),
            lacksShare = step.canGet && step.lacksShare;
        const [reached, goal] = lacksShare
            ? [step.curPrg1, maxPrg2]
            : needsShare
              ? [extPrg, maxPrg1]
              : TIERS[this.curTab]
                ? [extPrg, maxPrg2]
                : [step.curPrg1, maxPrg1];
        // The first recharge pays on several days; a player who has reached its sum only waits.
        const day = FIRST_CHARGE_ACTIVITIES.some(it => it === type) ? ui.text(TEXT.rechargeEventDay, maxPrg2) : '',
            hasPaid = step.curPrg1 >= maxPrg1,
            waits = !!day && hasPaid,
            comesIn = ui.text(TEXT.claimableInDays, maxPrg2 - step.curPrg2);
        const title = getValueMsg(this.curId, row?.tbl === ACTIVITY_PAGE.twoTargets ? [maxPrg2, maxPrg1] : maxPrg1);
        return stepOfActivity(step, day ? `${day}　${title}` : title, {
            progress: row?.showType && !TIERS[this.curTab] ? '' : `${Math.min(reached || 0, goal)}/${goal}`,
            // In a tier, a player who has paid waits for the payments of others.
            go: row?.goType && !waits && !(TIERS[this.curTab] && hasPaid) ? () => CfgOpFunc(row.goType) : null,
            ...(waits && { notYet: { label: comesIn, reason: comesIn } }),
            ...(lacksShare && {
                canGet: false,
                notYet: {
                    label: ui.text(TEXT.goalNotYetReached),
                    reason: ui.text(TEXT.rankShareNotReached, this.Desc, maxPrg2),
                },
            }),
        });
    }

    // Goods

    protected override showList(): void {
        if (!this.isShop) return super.showList();
        const goods = [...VQShopMgr.Ins.GetShopArr(this.curId)].sort(VQShopMgr.Ins.sortShop);
        if (goods.some(good => good.getValidBuyCost().length > 1)) this.fill(goods, ExchangeTbl);
        else this.fill(goods, EightDayDayShopTbl);
    }
}

/** Some goods are only for those whose card has a certain rank. */
class EightDayDayShopTbl extends EventGoodTbl {
    private get lackingRank(): number {
        return s_shop_limit.Ins.GetLimitLev(this.data.goodID);
    }
    protected override get lack(): string {
        return this.lackingRank ? ui.text(TEXT.rankUpBeforeBuying, this.lackingRank) : '';
    }

    override OnDataChg(): void {
        super.OnDataChg();
        if (!this.data.isOwned) ui.SetBtnText(this.parts.buy, ui.text(this.data.left ? TEXT.buy : TEXT.soldOut));
        if (this.lackingRank) ui.SetStr(this.parts.need, TEXT.offerNeedsRank, this.lackingRank);
    }
}

/** The page inside the hub of the group. */
export class WndEightDayCopyTbl extends WndEightDayBase {
    static get Ins(): WndEightDayCopyTbl {
        return Ins(WndEightDayCopyTbl);
    }
    static wnd = { id: WND.eightDayTasks, skin: 'EventPageSkin' };
}

/** The same in a window of its own, whose tabs are the activities of the group. */
export class WndEightDayAddTotal extends WndEightDayBase<EventWindowSkin> {
    static get Ins(): WndEightDayAddTotal {
        return Ins(WndEightDayAddTotal);
    }
    static wnd: WND_REG = { id: WND.cumulativeTotal, skin: 'EventWindowSkin', need_black: true };

    /** @param parent where it is placed instead */
    override openFor(group: number = EVENT_GROUP.opening, id = 0, parent: DisplayObjectContainer | null = null): void {
        if (parent) {
            const inner = WndEightDayAddTotalInner.Ins;
            inner.group = group;
            inner.curTab = id;
            UIMgr.Ins.OpenWindow(WND.cumulativeTotalEmbedded, parent);
            return;
        }
        this.group = group;
        this.curTab = id;
        UIMgr.Ins.OpenWindow(WND.cumulativeTotal);
    }

    protected override get tabs(): EventTab[] {
        return QueryAllTypes(this.group).map(row => ({ id: row.id, label: row.title, isLit: row.isLit }));
    }

    override OnUpdateUI(): void {
        const ids = this.tabs.map(tab => tab.id);
        this.curId = ids.includes(this.curTab) ? this.curTab : (ids[0] ?? 0);
        super.OnUpdateUI();
    }
}

export class WndEightDayAddTotalInner extends WndEightDayAddTotal {
    static override get Ins(): WndEightDayAddTotalInner {
        return Ins(WndEightDayAddTotalInner);
    }
    static override wnd: WND_REG = { id: WND.cumulativeTotalEmbedded, skin: 'EventPageSkin' };
}
