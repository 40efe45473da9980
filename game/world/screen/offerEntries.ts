import type { Button, Image } from '#engine';
import {
    AchieveMgr,
    ACTIVITY,
    ACTIVITY_STATE,
    ActOpFunc,
    anyDotLit,
    ATTR,
    BAG_DOT,
    BsnsSerInfoMgr,
    CfgOpFunc,
    DAY_SECONDS,
    EVT_ACTIVITY_INFO,
    EVT_ACTIVITY_LIST,
    EVT_DAILY_RECHARGE,
    EVT_FREE_BUY_BOUGHT,
    EVT_FREE_BUY_COLLECTED,
    EVT_GIFT_TAKEN,
    EVT_RANK_OVERVIEW,
    FLAG,
    GetMonthCardLeftT,
    GOAL,
    guidePassed,
    HALL_TAB,
    IconInfoMgr,
    JUMP,
    LIVENESS,
    LIVENESS_DOT,
    MAINCITY_COLLECTION_GIFT_SHOW_LEV,
    MAINCITY_FIRST_BATCH_SHOW_LEV,
    MainCommon,
    opensWithSystem,
    PLATFORM_DATA,
    RechargeFirstMgr,
    s_gift,
    s_sys_open_limit,
    SDKProxy,
    SerTimeMgr,
    SYSTEM,
    ui,
    VQFreeBuyMgr,
    VQRechargeDaily,
    WND,
    GO_TYPE,
    type Entry,
    type News,
} from '#game';
import { TEXT } from '#texts';

// Entries that stand in more than one of the main screen's windows.

const RECHARGE_GIFTS = [ACTIVITY.weekGift, ACTIVITY.higherWeekGift];

const acts = () => BsnsSerInfoMgr.Ins;

export const activityNews = (...activities: number[]): News => ({
    events: [EVT_ACTIVITY_INFO, EVT_ACTIVITY_LIST],
    activities,
    // This dot changes when the player has looked at an activity.
    flags: [FLAG.bsnsSer],
});

/** Keys of the red dot of the new server's bosses. */
export const OPENING_BOSS_DOT = { gift: 2, freeFight: 3 };

/** Most offers wait for this level. */
export const offersShow = (): boolean => MainCommon.CheckTeamLev(MAINCITY_FIRST_BATCH_SHOW_LEV);

/** The entry of an activity that the server announces: there while it runs, with its time and its dot. */
export function activityEntry(wnd: number, type: number, more: Entry<Button> = {}): Entry<Button> {
    return {
        wnd,
        shows: () => offersShow() && acts().canShowAct(type),
        lit: () => acts().GetFlag(type),
        left: () => acts().GetLeftTime(type),
        on: activityNews(type),
        ...more,
    };
}

/** Rewards for recharging on three and on seven days running. */
export function continuousPay(): Entry<Button>[] {
    // The gift of the day outlasts the awards.
    const pay = (wnd: number, type: number, achievement: number, tap?: () => unknown) =>
        activityEntry(wnd, type, {
            shows: () => acts().GetLeftTime(type) > 0 && (!acts().hasAllGot(type) || AchieveMgr.Ins.CanGetByAchType(achievement)),
            tap,
            lit: undefined,
            dots: [[FLAG.actContinuousPayThree, type]],
            pulse: true,
            on: { ...activityNews(type), achievements: [achievement] },
        });
    return [
        pay(WND.threeDayRecharge, ACTIVITY.threeDayRecharge, GOAL.threeDaysGift),
        pay(WND.sevenDayRecharge, ACTIVITY.sevenDayRecharge, GOAL.sevenDaysGift, () =>
            ui.openFor(WND.welfareHall, HALL_TAB.sevenDayRecharge),
        ),
    ];
}

/** Seconds left to recharge what a gift takes; 0 also when that is done. */
function rechargeGiftLeft(type: number): number {
    const info = acts().GetInfo(type),
        step = acts().GetItem(type);
    if (!info || !step || acts().GetStatus(type) !== ACTIVITY_STATE.inProgress) return 0;
    return Math.max(0, step.maxPrg3 * DAY_SECONDS - (SerTimeMgr.Ins.NowRelSec - info.startTime));
}

/** Shows a picture on a plain sign, in place of the entry's own. */
export function showPictureOn(button: Button & { picture?: Image }, source: string): void {
    ui.SetBtnImg(button, 'entry_plain_png');
    ui.SetImg(button.picture, source);
}

/** The same with the first item of a gift. */
export function showGiftOn(button: Button, giftId: number): void {
    const first = s_gift.Ins.QueryImmFirst(giftId);
    if (first) showPictureOn(button, IconInfoMgr.Ins.QueryItem(first.itemtype));
}

/** @param group 1 the three lower tiers, 2 the highest */
export function dailyRechargeEntry(group: 1 | 2): Entry<Button> {
    const daily = VQRechargeDaily.Ins;
    return {
        wnd: group === 1 ? WND.dailyFirstRecharge : WND.dailyRechargeFourthTier,
        tap: group === 1 ? () => CfgOpFunc(JUMP.dailyFirstRecharge) : undefined,
        // The first page has the highest tier as well, and the gift of the day.
        shows: () =>
            offersShow() &&
            !!daily.GetRDInfo()?.bIsStart &&
            (!daily.AllIsDone(group) || daily.IsCanGet(group)) &&
            (group === 1 || daily.AllIsDone(1)),
        lit: () => daily.IsCanGet(group),
        pulse: true,
        draw(button) {
            const hasThird = s_gift.Ins.QueryImm(daily.GetGiftId(3)).length > 0;
            showGiftOn(button, daily.GetGiftId(group === 2 ? 4 : hasThird && !daily.IsTaken(3) ? 3 : daily.IsTaken(2) ? 1 : 2));
        },
        on: { events: [EVT_DAILY_RECHARGE], achievements: [GOAL.dailyRechargeGift] },
    };
}

/** The fund on offer that pays once a day; the first one has a free gift of the day as well. */
export function investFundEntry(): Entry<Button> {
    const FIRST = ACTIVITY.investmentFund;
    // The gift of the day outlasts the awards.
    const giftWaits = () => acts().IsValid(FIRST) && AchieveMgr.Ins.CanGetByAchType(GOAL.investmentFundGift);
    const type = () => (giftWaits() ? FIRST : acts().GetInvestAType());
    return {
        wnd: WND.investmentFund,
        shows: () => offersShow() && (giftWaits() || acts().canShowAct(type())) && RechargeFirstMgr.Ins.isGot(),
        tap: () => ui.openFor(type() === FIRST ? WND.investmentFund : WND.secondInvestmentFund),
        lit: () => giftWaits() || acts().GetFlag(type()),
        left: () => acts().GetLeftTime(type()),
        draw: button => ui.SetBtnImg(button, type() === FIRST ? 'wd018_28_png' : 'wld_wd112_png'),
        on: { ...activityNews(), attrs: [ATTR.isFirstRechargeFlag], achievements: [GOAL.investmentFundGift] },
    };
}

export const yearFundEntry = (): Entry<Button> =>
    activityEntry(WND.yearFund, ACTIVITY.yearFund, {
        shows: () => offersShow() && acts().canShowAct(ACTIVITY.yearFund) && RechargeFirstMgr.Ins.isGot(),
        on: { ...activityNews(ACTIVITY.yearFund), attrs: [ATTR.isFirstRechargeFlag] },
    });

export function levelFundEntry(): Entry<Button> {
    const FUND = ACTIVITY.levelFund,
        TIMED_FUND = ACTIVITY.timedLevelFund,
        ACHIEVEMENT = GOAL.levelFundGift;
    // Funds of higher levels have no page yet.
    const isLit = (fund: number) => acts().GetFlag(fund) && MainCommon.CheckTeamLev(acts().GetItem(fund)?.maxPrg3 ?? 0);
    return {
        wnd: WND.fundHub,
        shows: () => acts().canShowLevFundAct(),
        lit: () => acts().levFundTypes.some(isLit) || AchieveMgr.Ins.CanGetByAchType(ACHIEVEMENT),
        left() {
            const step = acts().IsValid(TIMED_FUND) ? acts().GetItem(TIMED_FUND) : undefined;
            return step && !(step.curPrg1 >= step.maxPrg1) ? acts().GetLeftTime(TIMED_FUND) : 0;
        },
        on: { ...activityNews(FUND, TIMED_FUND), achievements: [ACHIEVEMENT] },
    };
}

export function zeroPriceEntry(): Entry<Button> {
    return {
        wnd: WND.zeroPricePackages,
        shows: () => VQFreeBuyMgr.Ins.ShowZero,
        dots: [FLAG.freeBuy],
        pulse: true,
        on: { events: [EVT_FREE_BUY_BOUGHT, EVT_FREE_BUY_COLLECTED] },
    };
}

export const worshipWaits = (): boolean =>
    s_sys_open_limit.Ins.checkOpen(SYSTEM.totalRank) && !!ui.callInsFn('RankTotalMgr', 'IsFlagNotGot');

export function totalRankEntry(): Entry<Button> {
    return {
        wnd: WND.totalRank,
        opens: opensWithSystem(SYSTEM.totalRank),
        shows: () => s_sys_open_limit.Ins.checkPreview(SYSTEM.totalRank),
        tap() {
            if (!MainCommon.checkNewUserGuidePassed()) return;
            if (ui.callInsFn('RankTotalMgr', 'GetRankTotalArr')?.length) ui.openFor(WND.totalRank, 0);
            else ui.refuse(TEXT.rankingEmpty);
        },
        lit: worshipWaits,
        on: { events: [EVT_RANK_OVERVIEW], attrs: [ATTR.worshipped] },
    };
}

/** The gift for adding the game to the favourites of a mini-program. */
export function collectEntry(): Entry<Button> {
    return {
        wnd: WND.collectGame,
        shows: () => guidePassed() && SDKProxy.Ins.NeedShowCollect() && !!ui.callWndFn(WND.collectGame, 'canShow'),
        lit: () => !!SDKProxy.Ins.GetData(PLATFORM_DATA.fromDesktop) && MainCommon.CheckTeamLev(MAINCITY_COLLECTION_GIFT_SHOW_LEV),
        on: { events: [EVT_GIFT_TAKEN] },
    };
}

/** Where the platform shares nothing, players find the code here by which they invite others. */
export function shareEntry(): Entry<Button> {
    return { wnd: WND.shareHub, shows: () => guidePassed() && SDKProxy.Ins.NeedShowShare(), dots: [FLAG.share] };
}

export function mailEntry(): Entry<Button> {
    return { wnd: WND.mail, shows: guidePassed, dots: [FLAG.mail] };
}

export function bagEntry(): Entry<Button> {
    return { wnd: WND.bag, dots: [FLAG.bagPackageItem, FLAG.boxItem, [FLAG.equip, BAG_DOT.smelt]] };
}

export function dailyGoalsEntry(): Entry<Button> {
    return {
        wnd: WND.dailyActivity,
        opens: opensWithSystem(SYSTEM.dailyActivity),
        dots: [FLAG.achAct, [FLAG.activeSys, LIVENESS.daily, LIVENESS_DOT.levelUp], [FLAG.activeSys, LIVENESS.god, LIVENESS_DOT.levelUp]],
    };
}

/** The offers that both the city and the stage map carry, under the same names. */
export function sharedOffers() {
    const rankGift = (type: number, tab: number, more?: Entry<Button>) =>
        activityEntry(WND.rechargeTierGiftHub, type, {
            shows: () => guidePassed() && offersShow() && acts().isShow(type),
            tap: () => ui.openFor(WND.rechargeTierGiftHub, tab),
            pulse: true,
            ...more,
        });
    return {
        czzl: activityEntry(WND.rechargeGift, RECHARGE_GIFTS[0]!, {
            // A player who has reached the sum in time can claim for some days more.
            shows: () =>
                offersShow() &&
                RECHARGE_GIFTS.some(
                    type => acts().canShowAct(type) && (acts().GetStatus(type) !== ACTIVITY_STATE.inProgress || rechargeGiftLeft(type) > 0),
                ),
            left: () => RECHARGE_GIFTS.map(rechargeGiftLeft).find(left => left > 0) ?? 0,
            lit: () => RECHARGE_GIFTS.some(type => acts().GetFlag(type)),
            pulse: true,
            on: activityNews(...RECHARGE_GIFTS),
        }),
        daily_recharge: dailyRechargeEntry(1),
        rank_gift: rankGift(ACTIVITY.tierGift, 1, {
            draw: button => ui.SetBtnImg(button, acts().isOverTwentyFourthDay ? 'wdw_11_png' : 'wd018_26_png'),
        }),
        // The tab of this gift is in the same window.
        rank_gift2: rankGift(ACTIVITY.higherTierGift, 2, {
            shows: () => guidePassed() && offersShow() && !acts().isShow(ACTIVITY.tierGift) && acts().isShow(ACTIVITY.higherTierGift),
        }),
        month_card: {
            wnd: WND.welfareHall,
            tap: () => ui.openFor(WND.welfareHall, HALL_TAB.monthCard),
            shows: offersShow,
            dots: [FLAG.monthCard],
            pulse: () => anyDotLit([FLAG.monthCard]) || GetMonthCardLeftT() <= 0,
            on: { attrs: [ATTR.monthCardEnd] },
        },
        ser_boss: {
            wnd: WND.serverOpeningBoss,
            shows: () => offersShow() && !acts().isOverEDay,
            tap: () => ActOpFunc(GO_TYPE.openingBoss),
            dots: [[FLAG.edBoss, OPENING_BOSS_DOT.gift]],
            pulse: true,
        },
    } satisfies Record<string, Entry<Button>>;
}
