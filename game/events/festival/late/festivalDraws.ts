import { Ins, Observer, type WND_REG } from '#core';
import {
    DEPTH,
    EVT_FESTIVAL_PRIZES,
    EVT_LOTTERIES,
    EVT_LOTTERY_DRAWS,
    EVT_LOTTERY_FREE_DRAWS,
    EVT_LOTTERY_LOG,
    FEST_ACT_LOTTERY_RANK_TIMES,
    FEST_ACT_RECHARGE_RANK_TIME,
    FLAG,
    GeneralLotteryMgr,
    getLeftTimeDaily,
    HOUR_SECONDS,
    ITEM,
    MainCommon,
    RANK_TYPE,
    SerTimeMgr,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
} from '#game';
import {
    type EventTab,
    FEST_ACT_LOTTERY_CANSKIP_NUM,
    FEST_ACT_LOTTERY_PREROLL_TIMES,
    FEST_ACT_LOTTERY_ROLL_TIME,
    FEST_ACT_LOTTERY_STOP_TIMES,
    FestActFlag,
    FESTIVAL,
    FestivalActMgr,
    MsgVX,
    type s_pk_daypos_award_item,
    type TurntableWin,
    WndEventRank,
    WndEventRankAwards,
    WndTurntable,
} from '#late';
import type { FestivalLotterySkin } from '#types';
import { TEXT } from '#texts';

const PLACES = 10;

const drawsToday = () => GeneralLotteryMgr.Ins.GetLotteryItem(FESTIVAL.lottery)?.DailyLotteryNum ?? 0;

/** The festival's wheel of ten prizes. */
export class WndFestActLottery extends WndTurntable<FestivalLotterySkin> {
    static get Ins(): WndFestActLottery {
        return Ins(WndFestActLottery);
    }
    static wnd: WND_REG = { id: WND.festivalLottery, skin: 'FestivalLotterySkin' };

    protected readonly places = PLACES;
    protected readonly spin = {
        laps: FEST_ACT_LOTTERY_PREROLL_TIMES,
        wait: FEST_ACT_LOTTERY_ROLL_TIME,
        rest: FEST_ACT_LOTTERY_STOP_TIMES,
        skipFrom: FEST_ACT_LOTTERY_CANSKIP_NUM,
    };
    protected get prizes() {
        const all = [...FestivalActMgr.Ins.getLotteryItemArr()].sort((a, b) => a.pos - b.pos);
        return all.map(it => ({ itemtype: it.itemType, item_data: it.num }));
    }
    protected get drawsMade(): number {
        return drawsToday();
    }
    protected get wins(): TurntableWin[] {
        return GeneralLotteryMgr.Ins.GetLog(FESTIVAL.lottery).map(it => ({ player: it.userName, item: it.itemType, count: it.itemNum }));
    }
    protected get title(): string {
        return ui.text(TEXT.festivalWheel);
    }
    protected override get currencies(): readonly number[] {
        return [ITEM.festivalTicket];
    }
    protected get starts() {
        return [this.curSkin?.start1, this.curSkin?.start2];
    }
    protected leftTime(): number {
        return FestivalActMgr.Ins.getActLeftTime(5);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('start1', () => this.onLottery(1));
        this.AddEvt('start2', () => this.onLottery(10));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_LOTTERIES, EVT_LOTTERY_FREE_DRAWS, EVT_LOTTERY_DRAWS, EVT_FESTIVAL_PRIZES])
            this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_LOTTERY_LOG, this.showList);
        this.listen(VQAttrObserver, ITEM.festivalTicket, this.OnUpdateUI);
        this.bindDot(this.curSkin?.flag, FLAG.festAct, () => this.canDraw(1));
    }

    protected askLog(): void {
        MsgVX.AskGeneralLotteryLog(FESTIVAL.lottery).send();
    }

    /** A free draw that has come back is known by its time alone. */
    private get free(): number {
        return GeneralLotteryMgr.Ins.GetFreeTime(FESTIVAL.lottery) || Number(FestActFlag.Ins.hasFreeDraw());
    }

    private canDraw(count: number): boolean {
        return (count === 1 && this.free > 0) || VQComAttrMgr.Ins.QueryAmount(ITEM.festivalTicket) >= count;
    }

    private onLottery(count: number): void {
        if (!this.canDraw(count)) return MainCommon.ItemUnEnoughTips(ITEM.festivalTicket, count);
        MsgVX.AskGeneralLottery(FESTIVAL.lottery, count, false).send();
    }

    protected override onTime(): void {
        super.onTime();
        ui.SetStr(this.curSkin?.free, TEXT.festivalFreeDrawsToday, this.free);
        ui.ShowCtrl(this.curSkin?.price1_g, !this.free);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetStr(this.curSkin?.num, TEXT.drawsCount, drawsToday());
        for (const icon of [this.curSkin?.price1, this.curSkin?.price10]) ui.SetImgEx(icon, ITEM.festivalTicket);
    }
}

/** Players by their draws of the day; from noon on its awards are paid every hour. */
export class WndFestActRechargeRank extends WndEventRank {
    static get Ins(): WndFestActRechargeRank {
        return Ins(WndFestActRechargeRank);
    }
    static wnd: WND_REG = { id: WND.festivalDrawRank, skin: 'EventRankPageSkin' };

    protected readonly countText = TEXT.drawsCount;
    protected override readonly ruleTexts = [TEXT.festivalDrawRankTitle, TEXT.festivalDrawRankRules] as const;
    protected get rankType(): number {
        return RANK_TYPE.festivalDraws;
    }
    protected get title(): string {
        return ui.text(TEXT.festivalDrawRankTitle);
    }
    protected override get text(): string {
        return ui.text(TEXT.festivalDrawRankHint);
    }
    protected ownCount = drawsToday;
    protected leftTime = leftToSettlement;
    protected openAwards(): void {
        ui.openFor(WND.festivalDrawRankAwards, RANK_TYPE.festivalDraws);
    }
}

function leftToSettlement(): number {
    return getLeftTimeDaily(FEST_ACT_RECHARGE_RANK_TIME(SerTimeMgr.Ins.ServerDate.getHours()) * HOUR_SECONDS);
}

export class WndFestActRechargeRankAward extends WndEventRankAwards {
    static get Ins(): WndFestActRechargeRankAward {
        return Ins(WndFestActRechargeRankAward);
    }
    static wnd: WND_REG = { id: WND.festivalDrawRankAwards, skin: 'EventWindowSkin', zVal: DEPTH.eventAwards, need_black: true };

    protected get title(): string {
        return ui.text(TEXT.festivalRankAwards);
    }
    isForTakingPart({ min_cost }: s_pk_daypos_award_item): boolean {
        return min_cost === FEST_ACT_LOTTERY_RANK_TIMES;
    }
    protected override ownCount = drawsToday;
    /** Each hour, and once more at the day's end. */
    protected override get tabs(): EventTab[] {
        return [0, 1].map(id => ({ id, label: ui.text(TEXT.festivalHourlyAwards + id) }));
    }
    protected leftTime = () => (this.curTab ? SerTimeMgr.Ins.getLeftTimeToday() : leftToSettlement());
}
