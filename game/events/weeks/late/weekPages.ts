import type { Image } from '#engine';
import { Ins, Observer, UIMgr, type WND_REG } from '#core';
import {
    CfgOpFunc,
    DEPTH,
    EVT_SERVER_DAY,
    EVT_WEEK_ACTIVITY_PROGRESS,
    GOD_EXPLORE_REFRESH_EMOEY_NUM,
    GOD_MER_RES_OPEN_LEV,
    ITEM,
    JUMP,
    LOTTERY_RECRUIT,
    MainCommon,
    openInFront,
    partN,
    RECRUIT_ORDER,
    s_gift,
    s_level_lottery,
    s_week_activity,
    SYSTEM,
    TEAM_TAB,
    ui,
    WEEK_RANK_DELAY_TIME,
    WND,
} from '#game';
import {
    type EventStep,
    EventStepTbl,
    KFBattleMgr,
    MsgVX3,
    type RankDataInfo,
    type s_pk_daypos_award_item,
    RankDataMgr,
    s_pk_daypos_award,
    s_week_activity_order,
    s_week_activity_order_item,
    WEEK_IDS,
    WeekActivityMgr,
    type WeekKind,
    WndEventPage,
    WndEventRank,
    WndEventRankAwards,
} from '#late';
import type { EventPageSkin, WeekLampsSkin, WeekWelfareSkin } from '#types';
import { TEXT } from '#texts';

const RECRUITING = 1,
    VOYAGES = 2;
const LAMPS = 5;
/** Players below this place earn the award for taking part. */
const PARTICIPATION_AWARD_RANK = 50;

/** What the two kinds of week say, and where they lead. */
const WEEKS = {
    [RECRUITING]: {
        tiers: {
            title: TEXT.recruitingSupply,
            step: TEXT.weekRechargeAward,
            own: TEXT.rechargedInTotal,
            lamps: TEXT.rechargeLampsHint,
            go: TEXT.rechargeAmount,
            rules: [TEXT.recruitingSupplyRulesTitle, TEXT.recruitingSupplyRules],
            /** Values are hundredths. */
            unit: 100,
            lead: () => void CfgOpFunc(JUMP.recharge),
        },
        rewards: { title: TEXT.recruitingAwards, step: TEXT.goalRecruit },
        welfare: {
            title: TEXT.recruitingDiscount,
            text: TEXT.recruitingDiscountHint,
            head: 'event_draw_png',
            picture: 'surprise_2_png',
            usual: () => s_level_lottery.Ins.Query(LOTTERY_RECRUIT, RECRUIT_ORDER.best)?.ten_cost_num ?? 0,
        },
        ranking: {
            title: TEXT.recruitingRanking,
            count: TEXT.recruitsCount,
            rules: [TEXT.recruitingRankRulesTitle, TEXT.recruitingRankRules],
        },
        awards: { participation: TEXT.recruitingParticipationAward, notQualified: TEXT.recruitToBeRanked },
        lead: () => void (MainCommon.requireLevel(GOD_MER_RES_OPEN_LEV) && ui.openFor(WND.recruit)),
    },
    [VOYAGES]: {
        tiers: {
            title: TEXT.teamSupply,
            step: TEXT.weekTeamAward,
            own: TEXT.teamWinsThisWeek,
            lamps: TEXT.explorationLampsHint,
            go: TEXT.goTeamUp,
            rules: [TEXT.teamSupplyRulesTitle, TEXT.teamSupplyRules],
            unit: 1,
            lead: () => openInFront(WND.teamHub, TEAM_TAB.team),
        },
        rewards: { title: TEXT.explorationAwards, step: TEXT.goalFinishExplorations },
        welfare: {
            title: TEXT.explorationDiscount,
            text: TEXT.explorationDiscountHint,
            head: 'event_summer_png',
            picture: 'surprise_7_png',
            usual: () => GOD_EXPLORE_REFRESH_EMOEY_NUM,
        },
        ranking: {
            title: TEXT.explorationRanking,
            count: TEXT.explorationsCount,
            rules: [TEXT.explorationRankRulesTitle, TEXT.explorationRankRules],
        },
        awards: { participation: TEXT.explorationParticipationAward, notQualified: TEXT.exploreToBeRanked },
        lead: () => void (MainCommon.requireSystem(SYSTEM.exploration) && CfgOpFunc(JUMP.exploration)),
    },
} as const;

/** The steps of an activity in the order in which they are listed. */
const stepsOf = (id: number): s_week_activity_order_item[] =>
    [...s_week_activity_order.Ins.queryItemByType(id)]
        .sort(WeekActivityMgr.Ins.sortByState)
        .map(row => Object.assign(new s_week_activity_order_item(), s_week_activity_order.Ins.Query(row[0] as number)));

const claim = (id: number) => MsgVX3.AskGetWeekActReward(id).send();

/** A page that is about one activity of the week. */
abstract class WndWeekPage<S = EventPageSkin> extends WndEventPage<S> {
    protected readonly kind: WeekKind = RECRUITING;
    protected activity = 0;

    openFor(activity: number): void {
        this.activity = activity;
        UIMgr.Ins.OpenWindow(this.wndId);
    }

    protected override leftTime(): number {
        return WeekActivityMgr.Ins.getLeftTime(this.activity);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_WEEK_ACTIVITY_PROGRESS, EVT_SERVER_DAY]) this.listen(Observer, event, this.OnUpdateUI);
    }

    protected stepOf({ typeId, order, giftId }: s_week_activity_order_item, more: Partial<EventStep> & { title: string }): EventStep {
        return {
            items: s_gift.Ins.QueryImm(giftId),
            canGet: WeekActivityMgr.Ins.isCanGet(typeId, order),
            hasGet: WeekActivityMgr.Ins.hasGot(typeId, order),
            claim: () => claim(typeId),
            ...more,
        };
    }
}

/** Tiers that pay one after the other, below five lamps that light up with them. */
export class WndRechargeLightUpAct extends WndWeekPage<WeekLampsSkin> {
    static get Ins(): WndRechargeLightUpAct {
        return Ins(WndRechargeLightUpAct);
    }
    static wnd: WND_REG = { id: WND.recruitWeekLamps, skin: 'WeekLampsSkin' };

    private get texts() {
        return WEEKS[this.kind].tiers;
    }
    protected get title(): string {
        return ui.text(this.texts.title);
    }
    protected override get text(): string {
        return ui.text(this.texts.own, this.inUnits(WeekActivityMgr.Ins.getActItemData(this.activity).curVal));
    }
    private get lamps(): number {
        return WeekActivityMgr.Ins.findAct(this.kind, 'lamps');
    }
    private inUnits(value: number): number {
        return Math.floor(value / this.texts.unit);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('get', this.getReward);
        this.AddEvt('gl', () => ui.openFor(WND.rules, this.texts.rules[0], this.texts.rules[1]));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updAct();
    }

    /** The lamps' present stage. */
    private updAct(): void {
        const { curSkin: skin, lamps } = this,
            { curOrder, curVal } = WeekActivityMgr.Ins.getActItemData(lamps),
            stage = s_week_activity_order.Ins.queryItemByOrder(lamps, curOrder),
            canGet = WeekActivityMgr.Ins.isCanGet(lamps, curOrder),
            hasGot = WeekActivityMgr.Ins.hasGot(lamps, curOrder);
        ui.ShowCtrl(skin?.lamps_g, !!stage);
        if (!stage) return;
        ui.SetStr(skin?.lamp_txt, this.texts.lamps);
        MainCommon.showGiftWithEffects(s_gift.Ins.QueryImm(stage.giftId), skin, 'equip');
        for (let i = 1; i <= LAMPS; i++)
            ui.SetImg(partN(skin, 'lamp', i) as Image | undefined, hasGot || curVal >= i ? `lamp_${i}_png` : 'lamp_dark_png');
        ui.SetBtnText(skin?.get, ui.text(hasGot ? TEXT.weekAwardClaimed : canGet ? TEXT.claimRainbowPrize : TEXT.goalNotReached));
        ui.toggleAbleShow(skin?.get, canGet, hasGot ? TEXT.weekAwardClaimed : TEXT.goalNotReached);
        ui.ShowCtrl(skin?.get_flag, canGet);
    }

    private getReward(): void {
        const { lamps } = this;
        if (WeekActivityMgr.Ins.isCanGet(lamps, WeekActivityMgr.Ins.getActItemData(lamps).curOrder)) claim(lamps);
    }

    protected showList(): void {
        const { curOrder, curVal } = WeekActivityMgr.Ins.getActItemData(this.activity),
            { step: title, go, lead } = this.texts;
        const rows = stepsOf(this.activity).map(step => {
            const { order, needValue } = step,
                needed = this.inUnits(needValue),
                isLocked = order > curOrder,
                whyLocked = ui.text(TEXT.claimEarlierWeekAwardFirst, order - 1);
            return this.stepOf(step, {
                title: isLocked ? ui.text(TEXT.weekTierLocked, ui.text(title, order), whyLocked) : ui.text(title, order),
                progress: `${Math.min(needed, this.inUnits(curVal))}/${needed}`,
                go: isLocked ? null : lead,
                goText: ui.text(go, needed),
                ...(isLocked && { canGet: false, notYet: { label: ui.text(go, needed), reason: whyLocked } }),
            });
        });
        this.fill(rows, EventStepTbl);
    }
}

export class WndExpeditionAct extends WndRechargeLightUpAct {
    static override get Ins(): WndExpeditionAct {
        return Ins(WndExpeditionAct);
    }
    static override wnd: WND_REG = { id: WND.expeditionWeekLamps, skin: 'WeekLampsSkin' };
    protected override readonly kind = VOYAGES;
}

/** Steps by what was recruited in the week, or how many voyages have come back. */
export class WndRecruitActReward extends WndWeekPage {
    static get Ins(): WndRecruitActReward {
        return Ins(WndRecruitActReward);
    }
    static wnd: WND_REG = { id: WND.recruitWeekRewards, skin: 'EventPageSkin' };

    protected override get head(): string {
        return WEEKS[this.kind].welfare.head;
    }
    protected get title(): string {
        return ui.text(WEEKS[this.kind].rewards.title);
    }
    protected override get text(): string {
        return ui.text(TEXT.weekAwardsInTurn);
    }
    protected showList(): void {
        const { curVal } = WeekActivityMgr.Ins.getActItemData(this.activity),
            { rewards, lead } = WEEKS[this.kind];
        const rows = stepsOf(this.activity).map(step =>
            this.stepOf(step, {
                title: ui.text(rewards.step, step.needValue),
                progress: `${Math.min(curVal, step.needValue)}/${step.needValue}`,
                // What is done after the activity's end doesn't count.
                go: this.leftTime() > 0 ? lead : null,
                notYet: { label: ui.text(TEXT.eventOver), reason: ui.text(TEXT.eventHasEnded) },
            }),
        );
        this.fill(rows, EventStepTbl);
    }
}

export class WndExpeditionActReward extends WndRecruitActReward {
    static override get Ins(): WndExpeditionActReward {
        return Ins(WndExpeditionActReward);
    }
    static override wnd: WND_REG = { id: WND.expeditionWeekRewards, skin: 'EventPageSkin' };
    protected override readonly kind = VOYAGES;
}

/** A lower price that holds all week. */
export class WndRecruitActWelfare extends WndWeekPage<WeekWelfareSkin> {
    static get Ins(): WndRecruitActWelfare {
        return Ins(WndRecruitActWelfare);
    }
    static wnd: WND_REG = { id: WND.recruitWeekWelfare, skin: 'WeekWelfareSkin' };

    private get texts() {
        return WEEKS[this.kind].welfare;
    }
    protected override get head(): string {
        return this.texts.head;
    }
    protected get title(): string {
        return ui.text(this.texts.title);
    }

    override openFor(activity: number = WEEK_IDS[this.kind].welfare): void {
        super.openFor(activity);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('get', () => WEEKS[this.kind].lead());
    }

    protected showList(): void {
        const skin = this.curSkin;
        ui.SetImg(skin?.picture, this.texts.picture);
        ui.SetStr(skin?.offer, this.texts.text);
        ui.SetImgEx(skin?.money, ITEM.premiumMoney);
        ui.SetImgEx(skin?.money_usual, ITEM.premiumMoney);
        ui.SetText(skin?.cost_num, s_week_activity.Ins.Query(this.activity)?.extVal ?? 0);
        ui.SetText(skin?.usual, this.texts.usual());
    }
}

export class WndExpeditionActWelfare extends WndRecruitActWelfare {
    static override get Ins(): WndExpeditionActWelfare {
        return Ins(WndExpeditionActWelfare);
    }
    static override wnd: WND_REG = { id: WND.expeditionWeekWelfare, skin: 'WeekWelfareSkin' };
    protected override readonly kind = VOYAGES;
}

/** The activity whose ranking has that type, 0 for none. */
const activityOf = (kind: WeekKind, rankType: number): number =>
    WeekActivityMgr.Ins.getAllActArr(kind).find(id => s_week_activity.Ins.Query(id)?.extVal === rankType) ?? 0;

/** The players who did most in a rewarded activity. */
export class WndRecruitActRank extends WndEventRank {
    static get Ins(): WndRecruitActRank {
        return Ins(WndRecruitActRank);
    }
    static wnd: WND_REG = { id: WND.recruitWeekRank, skin: 'EventRankPageSkin' };

    protected readonly kind: WeekKind = RECRUITING;
    protected rankType = 0;
    protected override readonly places = 20;
    protected override readonly hasLastPeriod = false;
    protected override readonly ruleTexts: readonly [number, number] = WEEKS[RECRUITING].ranking.rules;

    protected get countText(): number {
        return WEEKS[this.kind].ranking.count;
    }
    protected get title(): string {
        return ui.text(WEEKS[this.kind].ranking.title);
    }
    private get activity(): number {
        return activityOf(this.kind, this.rankType);
    }

    openFor(rankType: number): void {
        this.rankType = rankType;
        UIMgr.Ins.OpenWindow(this.wndId);
    }
    protected openAwards(): void {
        ui.openFor(this.kind === RECRUITING ? WND.recruitWeekRankRewards : WND.expeditionWeekRankRewards, this.rankType);
    }
    protected ownCount(): number {
        return WeekActivityMgr.Ins.getActItemData(this.activity).curVal;
    }
    protected leftTime(): number {
        return WeekActivityMgr.Ins.getLeftTime(this.activity);
    }
    protected override onTime(): void {
        super.onTime();
        if (this.leftTime() > 0) return;
        const isSettling = WeekActivityMgr.Ins.getLeftTime(this.activity, WEEK_RANK_DELAY_TIME) > 0;
        ui.SetStr(this.curSkin?.time_left, isSettling ? TEXT.eventOverSettling : TEXT.weekRankingSettled);
    }
    /** Also a player of another server. */
    protected override showFigure(player: number): boolean {
        const details = KFBattleMgr.Ins.checkUserDetailInfo(player);
        MainCommon.ShowUserInfo(this.curSkin?.body, details, 0, false);
        return !!details;
    }
    /** Players of several servers are told apart by theirs. */
    protected override nameOf({ name, u32GsId }: RankDataInfo): string {
        return WeekActivityMgr.Ins.isKFRank(this.rankType) ? MainCommon.nameOnServer(name, u32GsId) : name;
    }
}

export class WndExpeditionActRank extends WndRecruitActRank {
    static override get Ins(): WndExpeditionActRank {
        return Ins(WndExpeditionActRank);
    }
    static override wnd: WND_REG = { id: WND.expeditionWeekRank, skin: 'EventRankPageSkin' };
    protected override readonly kind = VOYAGES;
    protected override readonly ruleTexts = WEEKS[VOYAGES].ranking.rules;
}

/** What its places earn, and what the player's own place does. */
export class WndRecruitActRankReward extends WndEventRankAwards {
    static get Ins(): WndRecruitActRankReward {
        return Ins(WndRecruitActRankReward);
    }
    static wnd: WND_REG = { id: WND.recruitWeekRankRewards, skin: 'EventWindowSkin', zVal: DEPTH.eventAwards, need_black: true };

    protected readonly kind: WeekKind = RECRUITING;
    override isForTakingPart({ high_pos }: s_pk_daypos_award_item): boolean {
        return high_pos > PARTICIPATION_AWARD_RANK;
    }
    override get countText(): number {
        return WEEKS[this.kind].ranking.count;
    }

    protected get title(): string {
        return ui.text(WeekActivityMgr.Ins.isKFRank(this.rankType) ? TEXT.weekCrossServerRankAwards : TEXT.weekRankAwards);
    }
    protected leftTime(): number {
        return WeekActivityMgr.Ins.getLeftTime(activityOf(this.kind, this.rankType));
    }
    protected override get text(): string {
        const place = RankDataMgr.Ins.getUserTop(this.rankType),
            isListed = place > 0 && place <= PARTICIPATION_AWARD_RANK;
        return [
            isListed ? ui.text(TEXT.ownPlace, place) : ui.text(TEXT.ownPlaceBeyond, PARTICIPATION_AWARD_RANK),
            this.ownAward(place),
        ].join('\n');
    }

    private ownAward(place: number): string {
        const { participation, notQualified } = WEEKS[this.kind].awards,
            brackets = s_pk_daypos_award.Ins,
            value = place
                ? (RankDataMgr.Ins.getRankByType(this.rankType)?.GetUserValue() ?? 0)
                : WeekActivityMgr.Ins.getActItemData(activityOf(this.kind, this.rankType)).curVal,
            earned = brackets.queryItemByVal(this.rankType, value);
        if (!earned || value < earned.min_cost) return ui.text(notQualified);
        const earns = Math.max(place, earned.high_pos);
        return place && earns <= PARTICIPATION_AWARD_RANK ? ui.text(TEXT.awardOfPlaceExpected, earns) : ui.text(participation);
    }
}

export class WndExpeditionActRankReward extends WndRecruitActRankReward {
    static override get Ins(): WndExpeditionActRankReward {
        return Ins(WndExpeditionActRankReward);
    }
    static override wnd: WND_REG = {
        id: WND.expeditionWeekRankRewards,
        skin: 'EventWindowSkin',
        zVal: DEPTH.eventAwards,
        need_black: true,
    };
    protected override readonly kind = VOYAGES;
}
