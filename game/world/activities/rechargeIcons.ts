import type { Button } from '#engine';
import {
    AchieveMgr,
    ACTIVITY,
    activityNews,
    ATTR,
    BattleMgr,
    BsnsSerInfoMgr,
    CfgOpFunc,
    ChargeActMgr,
    dailyRechargeEntry,
    ENABLE_N_YUAN,
    EVT_EXP_BALL,
    EVT_FIRST_RECHARGE_BANNER,
    EVT_FLASH_AWARD,
    EVT_FLASH_OFFER,
    EVT_OFFLINE_REPORT,
    EVT_SURPRISE_GIFT1,
    EVT_SURPRISE_GIFT2,
    EVT_SURPRISE_GIFT3,
    EVT_SURPRISE_GIFT4,
    EVT_SURPRISE_GIFT5,
    EVT_SURPRISE_GIFT6,
    EVT_SURPRISE_GIFT7,
    EVT_VIP_REMINDER,
    EXP_BALL_DOT,
    ExpBallMgr,
    EXPERIENCE_BALL_TAB,
    FIRST_CHARGE_ACTIVITIES,
    FLAG,
    GetPetCardLeftT,
    gotimerS_mm_ss,
    guidePassed,
    HALL_TAB,
    JUMP,
    levelFundEntry,
    MainCommon,
    offersShow,
    ownAttr,
    PETCARDLEV,
    PRIVILEGE_CARD,
    PRIVILEGE_CARD_END,
    PrivilegeMgr,
    RECHANGE_BATTLE_SHOW_OPN_LEV,
    RechargeCardShowMgr,
    RechargeFirstMgr,
    s_privilege,
    s_sys_open_limit,
    sharedOffers,
    showGiftOn,
    SYSTEM,
    timeLeftText,
    ui,
    VQFlashMgr,
    WEEK_CARD_OPEN_DAY,
    WEEK_CARD_OPEN_FLAG,
    WND,
    zeroPriceEntry,
    type Entry,
    type EntryRows,
} from '#game';
import type { BattleActSkin } from '#types';
import { TEXT } from '#texts';

const WEEK_PRIVILEGES = [PRIVILEGE_CARD.explorer, PRIVILEGE_CARD.collector, PRIVILEGE_CARD.conqueror];

/** A line of offers that come by surprise. */
function surprise(line: number, wnd: number, ...events: number[]): Entry<Button> {
    return {
        wnd,
        shows: () => !!ui.callInsFn('SurpriseGiftMgr', 'canShow', line),
        lit: () => !!ui.callInsFn('SurpriseGiftMgr', 'isLit', line),
        left() {
            // An offer that was paid waits until it is claimed.
            const left = ui.callInsFn('SurpriseGiftMgr', 'canGet', line) ? 0 : (ui.callInsFn('SurpriseGiftMgr', 'leftTime', line) ?? 0);
            return left > 0 ? timeLeftText(left) : ui.text(TEXT.offerToClaim);
        },
        pulse: true,
        on: { events },
    };
}

/** The same for offers about a card, which the icon shows. */
function cardSurprise(line: number, wnd: number, event: number): Entry<Button> {
    return {
        ...surprise(line, wnd, event),
        draw: icon => showGiftOn(icon, ui.callInsFn('SurpriseGiftMgr', 'good', line)?.gift ?? 0),
    };
}

/** Three offers share one place: the first recharge, then the privilege card, then the level fund. A battle shows only the first. */
function firstOffers(): EntryRows<BattleActSkin> {
    const battle = BattleMgr.Ins,
        on = activityNews(...FIRST_CHARGE_ACTIVITIES, ACTIVITY.levelFund);
    const firstCharge = () =>
        (ChargeActMgr.Ins.battleShowIcon() || ChargeActMgr.Ins.CanGet()) &&
        (battle.InUIBtlStatus() ? MainCommon.CheckTeamLev(RECHANGE_BATTLE_SHOW_OPN_LEV) : guidePassed() && battle.isNormalMap);
    const placeIsFree = () => guidePassed() && !firstCharge();
    const privilege = () => {
        const card = s_privilege.Ins.Query(PRIVILEGE_CARD.supremeMonth);
        return !!card && !AchieveMgr.Ins.isDoneByAchType(card.fst_got_achieve);
    };
    const fundRuns = () => {
        const last = BsnsSerInfoMgr.Ins.GetInfo(ACTIVITY.levelFund)?.vecItem.at(-1);
        return !!last && !last.curPrg2 && s_sys_open_limit.Ins.checkOpen(SYSTEM.levelFund);
    };
    const first: Entry = { wnd: WND.firstRecharge, shows: firstCharge, lit: () => ChargeActMgr.Ins.CanGet(), pulse: true, on };
    return {
        scfl0: {
            ...first,
            shows: () => firstCharge() && !ChargeActMgr.Ins.showsBanner(),
            on: { ...on, events: [...on.events!, EVT_FIRST_RECHARGE_BANNER] },
        },
        scfl_battle: first,
        te_quan: { wnd: WND.welfareHall, shows: () => placeIsFree() && privilege(), dots: [FLAG.privilege], on },
        fund_lev: { ...levelFundEntry(), shows: () => placeIsFree() && !privilege() && fundRuns(), on },
    };
}

/** The goals of the recharge tiers, once their window is there. */
const rechargeTiers = (): [type: number, tiers: number[]] => [
    ui.callWndFn(WND.rechargeTiers, 'GetFCAchId') ?? 0,
    ui.callWndFn(WND.rechargeTiers, 'GetLevArr') ?? [],
];

function hasAllTiers(): boolean {
    const [type, tiers] = rechargeTiers();
    return tiers.length > 0 && AchieveMgr.Ins.IsDone(type, tiers.at(-1)!);
}

/** The first tier that can be claimed; without one, the tier that the player works toward. */
function OpenFirstCharge(): void {
    const [type, tiers] = rechargeTiers();
    if (!tiers.length) return;
    const claimable = tiers.findIndex(goal => AchieveMgr.Ins.CanGet(type, goal));
    ui.openFor(WND.rechargeTiers, claimable >= 0 ? claimable : AchieveMgr.Ins.IsDone(type, tiers.at(-2) ?? 0) ? 4 : 2);
}

/** The icons of what is bought, or claimed for a recharge. */
export function rechargeIcons(): EntryRows<BattleActSkin> {
    const ball = ExpBallMgr.Ins,
        flash = VQFlashMgr.Ins;
    return {
        ...sharedOffers(),
        ...firstOffers(),
        first_recharge: {
            wnd: WND.rechargeTiers,
            shows: () => guidePassed() && offersShow() && !hasAllTiers(),
            tap: OpenFirstCharge,
            dots: [[FLAG.rechargeFirst, WND.rechargeTiers]],
        },
        g_sc_img0: {
            wnd: WND.firstRecharge,
            shows: () => ChargeActMgr.Ins.showsBanner(),
            left() {
                const left = RechargeFirstMgr.Ins.GetPassMapData();
                return left > 0 ? gotimerS_mm_ss(left) : '';
            },
            pulse: true,
            on: { events: [EVT_FIRST_RECHARGE_BANNER], activities: FIRST_CHARGE_ACTIVITIES },
        },
        daily_recharge1: dailyRechargeEntry(2),
        week_card: {
            wnd: WND.weekCard,
            tap: () => ui.openFor(WND.welfareHall, HALL_TAB.weekCard),
            shows: () =>
                offersShow() &&
                WEEK_CARD_OPEN_FLAG &&
                RechargeCardShowMgr.Ins.isShow() &&
                MainCommon.CheckOpen(1, WEEK_CARD_OPEN_DAY) &&
                ownAttr(ATTR.weekCardTaken) !== 1,
            dots: [FLAG.weekCard],
            on: { attrs: [ATTR.weekCardTaken] },
        },
        pet_card: {
            wnd: WND.petCard,
            tap: () => ui.openFor(WND.welfareHall, HALL_TAB.petCard),
            shows: () => MainCommon.CheckTeamLev(PETCARDLEV) && (GetPetCardLeftT() <= 0 || ownAttr(ATTR.petCardTaken) !== 1),
            dots: [FLAG.petCard],
            on: { attrs: [ATTR.petCardEnd, ATTR.petCardTaken] },
        },
        zktq: {
            wnd: WND.weekCardPrivileges,
            tap: () => ui.openFor(WND.welfareHall, HALL_TAB.weekCardPrivileges),
            shows: () =>
                offersShow() &&
                WEEK_PRIVILEGES.some(card => s_privilege.Ins.isOpen(card)) &&
                PrivilegeMgr.Ins.WeekCardIsCanRecharge(WEEK_PRIVILEGES),
            dots: [FLAG.newWeekCard],
            pulse: true,
            on: { attrs: WEEK_PRIVILEGES.map(card => PRIVILEGE_CARD_END[card]!) },
        },
        yksy: {
            wnd: WND.experienceBall,
            tap: () => ui.openFor(WND.experienceBall, EXPERIENCE_BALL_TAB.profit),
            // A player who has got the privilege since claims its gains there.
            shows: () => guidePassed() && ball.hasPrivilegeOfflineInfo(),
            dots: [[FLAG.expBall, EXP_BALL_DOT.income]],
            pulse: true,
            on: { events: [EVT_OFFLINE_REPORT], attrs: [ATTR.vipLevel] },
        },
        jyq: {
            wnd: WND.experienceBall,
            shows: () => guidePassed() && ball.isOpen() && !ball.exp_ball_info.got,
            dots: [EXP_BALL_DOT.receive, EXP_BALL_DOT.take, EXP_BALL_DOT.unseen].map(key => [FLAG.expBall, key] as const),
            pulse: true,
            draw(icon) {
                ui.ShowCtrl(icon.time_g, true);
                ui.SetText(icon.left_time, MainCommon.MoneyFormate(ball.getVolume()));
            },
            on: { events: [EVT_EXP_BALL], attrs: [ATTR.expBallTaken, ATTR.expBallLevel] },
        },
        btnFlash: {
            wnd: WND.flashRecharge,
            shows: () => !!ENABLE_N_YUAN && guidePassed() && RechargeFirstMgr.Ins.isGot() && flash.isOpen,
            on: { events: [EVT_FLASH_AWARD, EVT_FLASH_OFFER] },
        },
        oneyuan_charge: {
            wnd: WND.eightDayRecharge,
            shows: () => offersShow() && !!ui.callInsFn('EightDayRechargeMgr', 'IsShow'),
            lit: () => !!ui.callInsFn('EightDayRechargeMgr', 'hasAward'),
            left: () => ui.callInsFn('EightDayRechargeMgr', 'GetLeftTime', BsnsSerInfoMgr.Ins.OpenDay) ?? 0,
            pulse: true,
            on: { ...activityNews(), attrs: [ATTR.eightDayClaimable, ATTR.eightDayTaken] },
        },
        btnFree2: { ...zeroPriceEntry(), tap: () => CfgOpFunc(JUMP.zeroPricePackages) },
        tqps: {
            wnd: WND.vipReminder,
            shows: () => offersShow() && !!ui.callInsFn('VIPReminderMgr', 'canShow'),
            on: { events: [EVT_VIP_REMINDER] },
        },
        jxlb_bt: surprise(1, WND.surpriseGift1, EVT_SURPRISE_GIFT1),
        zsth_bt: cardSurprise(2, WND.surpriseGift2, EVT_SURPRISE_GIFT2),
        xslb_bt: surprise(3, WND.surpriseGift3, EVT_SURPRISE_GIFT3),
        scjl_bt: cardSurprise(4, WND.surpriseGift4, EVT_SURPRISE_GIFT4),
        sjhl_bt: surprise(5, WND.surpriseGift5, EVT_SURPRISE_GIFT5),
        kfth: surprise(6, WND.surpriseGift6, EVT_SURPRISE_GIFT6),
        sjxs: surprise(7, WND.surpriseGift7, EVT_SURPRISE_GIFT7),
    };
}
