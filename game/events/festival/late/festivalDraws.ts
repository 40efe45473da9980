import type { DisplayObject } from '#engine';
import { Ins, Observer, type WND_REG } from '#core';
import {
    BaseItemRenderer,
    DEPTH,
    EVT_FESTIVAL_PRIZES,
    EVT_LOTTERIES,
    EVT_LOTTERY_DRAWS,
    EVT_LOTTERY_FREE_DRAWS,
    EVT_LOTTERY_LOG,
    FEST_ACT_RECHARGE_PRERANK_NO_RANK_TIME,
    FEST_ACT_RECHARGE_RANK_NO_RANK_TIME,
    FEST_ACT_RECHARGE_RANK_TIME,
    FLAG,
    GeneralLotteryMgr,
    getLeftTimeDaily,
    HOUR_SECONDS,
    MainCommon,
    partN,
    payOnce,
    s_item_type,
    SerTimeMgr,
    ui,
    UIFlyWndMgr,
    VQAttrObserver,
    VQComAttrMgr,
    VQComStr,
    WND,
    type GeneralLotteryLog,
    type ShownItem,
} from '#game';
import {
    FEST_ACT_LOTTERY_CANSKIP_NUM,
    FEST_ACT_LOTTERY_PREROLL_TIMES,
    FEST_ACT_LOTTERY_ROLL_TIME,
    FEST_ACT_LOTTERY_STOP_TIMES,
    FESTIVAL,
    FestivalActMgr,
    MsgVX,
    SlotLight,
    WndEventPage,
    WndEventRank,
    WndEventRankAwards,
    type EventTab,
} from '#late';
import type { FestivalLogTblSkin, FestivalLotterySkin } from '#types';

const PLACES = 10;
const RANKING = 216;
const STR_FREE = 77262030,
    STR_SPINNING = 77262031,
    STR_DRAWS = 77262032,
    STR_WON = 77262033;

const drawsToday = () => GeneralLotteryMgr.Ins.GetLotteryItem(FESTIVAL.lottery)?.DailyLotteryNum ?? 0;

/** The festival's wheel of ten prizes. */
export class WndFestActLottery extends WndEventPage<FestivalLotterySkin> {
    static get Ins(): WndFestActLottery {
        return Ins(WndFestActLottery);
    }
    static wnd: WND_REG = { id: WND.festivalLottery, skin: 'FestivalLotterySkin' };

    private readonly light = new SlotLight(slot => {
        for (let i = 1; i <= PLACES; i++) ui.ShowCtrl(partN(this.curSkin, 'turntable', i) as DisplayObject | undefined, i === slot);
    });

    protected get title(): string {
        return VQComStr.Ins.Get(77262034);
    }
    protected override get currencies(): readonly number[] {
        return [FESTIVAL.ticket];
    }
    protected leftTime(): number {
        return FestivalActMgr.Ins.getActLeftTime(5);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('start1', () => this.onLottery(1));
        this.AddEvt('start2', () => this.onLottery(10));
        ui.InitList(this.curSkin?.list, [], ShowLogTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_LOTTERIES, EVT_LOTTERY_FREE_DRAWS, EVT_LOTTERY_DRAWS, EVT_FESTIVAL_PRIZES])
            this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_LOTTERY_LOG, this.showList);
        this.listen(VQAttrObserver, FESTIVAL.ticket, this.OnUpdateUI);
        this.bindDot(this.curSkin?.flag, FLAG.festAct, () => this.canDraw(1));
        this.light.stop();
        MsgVX.AskGeneralLotteryLog(FESTIVAL.lottery).send();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        // What was won is shown all the same.
        this.light.finish();
    }

    private get free(): number {
        return GeneralLotteryMgr.Ins.GetFreeTime(FESTIVAL.lottery);
    }

    private canDraw(count: number): boolean {
        return (count === 1 && this.free > 0) || VQComAttrMgr.Ins.QueryAmount(FESTIVAL.ticket) >= count;
    }

    private onLottery(count: number): void {
        if (this.light.isPlaying) return void UIFlyWndMgr.Ins.openErrorTipWindow2(STR_SPINNING);
        if (!this.canDraw(count)) return MainCommon.ItemUnEnoughTips(FESTIVAL.ticket, count);
        payOnce(() => MsgVX.AskGeneralLottery(FESTIVAL.lottery, count, false).send());
    }

    /** Lets the light stop at what was won. @param done shows the prizes */
    showLotteryAni(won: readonly ShownItem[], done: () => void): void {
        const prizes = FestivalActMgr.Ins.getLotteryItemArr(),
            isMeant = ({ itemType, num }: (typeof prizes)[number]) => won.some(it => it.itemType === itemType && it.item_data === num);
        const mayBeSkipped = drawsToday() >= FEST_ACT_LOTTERY_CANSKIP_NUM && !!this.curSkin?.tgbx.selected;
        if (!this.IsSkinShow() || mayBeSkipped) return done();
        const walk = {
            slots: PLACES,
            target: prizes.findLast(isMeant)?.pos ?? PLACES,
            laps: FEST_ACT_LOTTERY_PREROLL_TIMES,
            wait: FEST_ACT_LOTTERY_ROLL_TIME,
            rest: FEST_ACT_LOTTERY_STOP_TIMES,
        };
        this.light.start(walk, () => {
            done();
            this.showList();
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        const prizes = FestivalActMgr.Ins.getLotteryItemArr().map(it => ({ itemtype: it.itemType, item_data: it.num }));
        MainCommon.ShowGiftAuto(prizes, skin, 'item', '', 1, true);
        ui.SetStr(skin?.free, STR_FREE, this.free);
        ui.SetStr(skin?.num, STR_DRAWS, drawsToday());
        ui.ShowCtrl(skin?.tgbx, drawsToday() >= FEST_ACT_LOTTERY_CANSKIP_NUM);
    }

    protected showList(): void {
        ui.SetListData(this.curSkin?.list, GeneralLotteryMgr.Ins.GetLog(FESTIVAL.lottery));
        if (!this.light.isPlaying) ui.ScrollListTo(this.curSkin?.list, 999);
    }
}

/** A win of any player. */
class ShowLogTbl extends BaseItemRenderer<FestivalLogTblSkin, GeneralLotteryLog> {
    static skin = 'FestivalLogTblSkin';

    override OnDataChg(): void {
        const { userName, itemType, itemNum } = this.data;
        ui.SetText(this.parts.user1_name0, userName);
        ui.SetText(this.parts.tm_get_name0, VQComStr.Ins.Format(STR_WON, s_item_type.Ins.QueryName(itemType), itemNum));
    }
}

/** Players by their draws of the day; from noon on its awards are paid every hour. */
export class WndFestActRechargeRank extends WndEventRank {
    static get Ins(): WndFestActRechargeRank {
        return Ins(WndFestActRechargeRank);
    }
    static wnd: WND_REG = { id: WND.festivalDrawRank, skin: 'EventRankPageSkin' };

    protected readonly countText = STR_DRAWS;
    protected override readonly ruleTexts = [77262035, 77262036] as const;
    protected get rankType(): number {
        return RANKING;
    }
    protected get title(): string {
        return VQComStr.Ins.Get(77262035);
    }
    protected override get text(): string {
        return VQComStr.Ins.Get(77262037);
    }
    protected ownCount(): number {
        return drawsToday();
    }
    protected leftTime = leftToSettlement;
    protected openAwards(): void {
        ui.openFor(WND.festivalDrawRankAwards, RANKING);
    }
    protected override showsGaps(tab: number): boolean {
        const hours = tab === 1 ? FEST_ACT_RECHARGE_RANK_NO_RANK_TIME : FEST_ACT_RECHARGE_PRERANK_NO_RANK_TIME;
        return !hours.includes(SerTimeMgr.Ins.ServerDate.getHours());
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
        return VQComStr.Ins.Get(77262038);
    }
    /** Each hour, and once more at the day's end. */
    protected override get tabs(): EventTab[] {
        return [0, 1].map(id => ({ id, label: VQComStr.Ins.Get(77262039 + id) }));
    }
    protected leftTime = leftToSettlement;
}
