import type { Button } from '#engine';
import {
    AchieveMgr,
    ACT_TYPE,
    ACTIVITY,
    activityEntry,
    activityNews,
    anyDotLit,
    ATTR,
    BsnsSerInfoMgr,
    BTL_POS_ACT_GIFT,
    BtlPosActFlag,
    BtlPosActMgr,
    CAT_MAX_NUM,
    CfgOpFunc,
    ENABLE_SSJS,
    ENABLE_XSDB,
    EVENT_GROUP,
    EVT_ACTIVITY_SWITCH,
    EVT_GOD_TRIAL_RANK,
    EVT_ITEMS,
    EVT_JADE_BOX_CLOSED,
    EVT_JADE_OFFER_CLOSED,
    EVT_JADE_PAVILION,
    EVT_LOOP_ACHIEVES,
    EVT_MAP_ACTIVITY_PROGRESS,
    EVT_PK_INFO,
    EVT_RANK_DETAILS,
    EVT_SHOPS,
    EVT_VOYAGE_INFO,
    FLAG,
    GIFT_GOD_DOT,
    GIVE_GOD_MER_CFG,
    GOAL,
    guidePassed,
    hasLoginAward,
    HOUR_SECONDS,
    JUMP,
    loginDaysEntry,
    LoopAchieveMgr,
    MainCommon,
    NAV_PAGE,
    OPEN_LEV_FOR_LEV_GIFT,
    ownAttr,
    POS_KIND,
    POSITION_DOT,
    RechargeFirstMgr,
    RING_OPN_LEV,
    s_activity_instance,
    s_item_type,
    s_map,
    s_sys_open_limit,
    s_task,
    s_voyage_privilege,
    SENDAI_OPN_LEV,
    SENDAI_SIGN_UP_DAY,
    SENDAI_SIGN_UP_SHOW_DAY,
    SerTimeMgr,
    showGiftOn,
    showPictureOn,
    sys_open,
    SYSTEM,
    TASK_TYPE,
    TaskMgr,
    ui,
    VOYAGE_DOT,
    VQComAttrMgr,
    WND,
    WndBattleAct,
    YEAR_BOSS_LONG,
    type Entry,
    type EntryRows,
} from '#game';
import type { BattleActSkin } from '#types';
import { TEXT } from '#texts';

type Icon = BattleActSkin['pet_get'];

const OWN_CAT = 2;
const MAIN_LINE = 1;
const TOP_VOYAGE_PRIVILEGE = 3;
/** The red dots of the awards for the sums of a day, and for the days with a recharge. */
const RECHARGE_AWARDS = [FLAG.dailyRecharge, FLAG.comDailyRec];

/** Writes on the band where other icons have their countdown. */
function showBand(icon: Icon, text: string): void {
    ui.ShowCtrl(icon.time_g, !!text);
    ui.SetText(icon.left_time, text);
}

function levelGift(): Entry<Icon> {
    const task = () => TaskMgr.Ins.GetTaskData(TASK_TYPE.levelGift),
        isDue = () => !!task()?.IsDone();
    return {
        wnd: WND.levelGift,
        shows: () => !!task() && MainCommon.CheckTeamLev(OPEN_LEV_FOR_LEV_GIFT),
        lit: isDue,
        pulse: isDue,
        draw(icon) {
            const system = sys_open.Ins.Query(task()!.ach_val1),
                missing = (system?.lev ?? 0) - ownAttr(ATTR.level);
            if (system) {
                showPictureOn(icon, system.img);
                ui.SetBtnText(icon, system.name);
            }
            showBand(icon, missing > 0 ? ui.text(TEXT.levelsMissing, missing) : ui.text(TEXT.levelGiftDue));
        },
    };
}

function beginnerPackage(): Entry<Icon> {
    const held = () => s_item_type.Ins.Query(VQComAttrMgr.Ins.queryBeginnerPkg()),
        missing = () => (held()?.use_lev ?? 0) - ownAttr(ATTR.level);
    return {
        wnd: WND.beginnerPackage,
        shows: () => !!held(),
        dots: [FLAG.beginnerPkg],
        draw: icon => showBand(icon, missing() > 0 ? ui.text(TEXT.packageLevelsMissing, missing()) : ui.text(TEXT.packageOpens)),
        on: { events: [EVT_ITEMS] },
    };
}

/** Rewards along the stages. The icon shows the next one to reach, and stays until the day after the last was taken. */
function mainLine(): Entry<Button> {
    return {
        wnd: WND.mainLineActivity,
        shows: () => guidePassed() && ui.callInsFn('MainLineMapActMgr', 'isOver', MAIN_LINE) === false,
        lit: () =>
            !!ui.callInsFn('MainLineMapActMgr', 'hasAward', MAIN_LINE) ||
            (RechargeFirstMgr.Ins.isRechargeFirstGot() && AchieveMgr.Ins.CanGetByAchType(GOAL.mainLineGift)),
        pulse: true,
        draw(icon) {
            const next = ui.callInsFn('MainLineMapActMgr', 'nextStep', MAIN_LINE);
            if (!next) return;
            ui.SetBtnText(icon, s_map.Ins.QueryChapterName(next.mapId));
            showGiftOn(icon, next.normal_giftId);
        },
        on: { events: [EVT_MAP_ACTIVITY_PROGRESS], achievements: [GOAL.mainLineGift] },
    };
}

function godTrial(): Entry<Button> {
    const hasSeasons = () => MainCommon.CheckOpen(1, SENDAI_SIGN_UP_DAY);
    return {
        wnd: WND.trialSeasonRank,
        shows: () => MainCommon.CheckOpen(SENDAI_OPN_LEV, SENDAI_SIGN_UP_SHOW_DAY),
        // Players sign up in the tower.
        tap: () => ui.openFor(ui.callInsFn('SendaiSeasonMgr', 'canSignUp') ? WND.trialTower : WND.trialSeasonRank),
        left() {
            const left = BsnsSerInfoMgr.Ins.GetLeftTime(ACTIVITY.newServerSeason) - HOUR_SECONDS;
            // The icon has no room for what the time is about.
            if (hasSeasons()) return ui.callInsFn('SendaiSeasonMgr', 'getStageLeft') ?? 0;
            return left > 0 ? left : ui.text(TEXT.seasonOver);
        },
        draw(icon) {
            const percent = ui.callInsFn('SendaiSeasonMgr', 'isRanked') ? ui.callInsFn('SendaiSeasonMgr', 'GetGodTrialRank') : undefined;
            // The icon has room only for whole numbers.
            ui.SetBtnText(icon, percent ? ui.text(TEXT.aheadOfPlayers, Math.floor(percent)) : ui.text(TEXT.godTrialContest));
        },
        on: { events: [EVT_PK_INFO, EVT_RANK_DETAILS, EVT_GOD_TRIAL_RANK] },
    };
}

function godMercenaryEvent(): Entry<Button> {
    const task = () => s_task.Ins.QueryFirstTask(TASK_TYPE.godMercenaryEvent);
    return {
        wnd: WND.godMercenaryGiftEvent,
        shows() {
            const first = task();
            return (
                !!first &&
                guidePassed() &&
                MainCommon.CheckOpen(GIVE_GOD_MER_CFG.open_lev, GIVE_GOD_MER_CFG.open_day) &&
                BsnsSerInfoMgr.Ins.canShowAct(ACTIVITY.godMercenary) &&
                !TaskMgr.Ins.IfHasGet(first.task_type, first.chapter, first.task_order)
            );
        },
        lit: () => !!task()?.IsAllDone(),
        left: () => BsnsSerInfoMgr.Ins.GetLeftTime(ACTIVITY.godMercenary),
        on: { ...activityNews(ACTIVITY.godMercenary), tasks: [TASK_TYPE.godMercenaryEvent] },
    };
}

/** The icons of progress rewards and of activities that run for a time. */
export function activityIcons(): EntryRows<BattleActSkin> {
    const acts = BsnsSerInfoMgr.Ins,
        runningAct = () => acts.getCurMixUpAct() || acts.getOpenRunAct(),
        boxLeft = () => ui.callInsFn('VQJadePavilionMgr', 'LeftTime', ACTIVITY.rechargeBox) ?? 0,
        catLeft = () => ui.callInsFn('ActivityMgr', 'GetLeft', OWN_CAT) ?? 0,
        yearLeft = () => s_activity_instance.Ins.GetLeftTime(ACT_TYPE.yearBoss);
    return {
        pet_get: levelGift(),
        szsG: {
            wnd: WND.freeGodMercenary,
            shows: () => guidePassed() && TaskMgr.Ins.canShowSendGM(),
            dots: [[FLAG.sendGM, GIFT_GOD_DOT]],
            pulse: true,
            on: { tasks: [TASK_TYPE.godMercenaryGift] },
        },
        lev_package_g: beginnerPackage(),
        // The entry stands in the city; the map shows it only while an award waits.
        login_days: { ...loginDaysEntry(), shows: () => guidePassed() && hasLoginAward() },
        ring: {
            wnd: WND.ringTask,
            shows: () => MainCommon.CheckTeamLev(RING_OPN_LEV),
            tap: () => ui.openFor(WND.lowNavigation, NAV_PAGE.ringTasks),
            dots: [FLAG.ringTask],
        },
        activity2: {
            wnd: WND.loopAchievementHub,
            // Awards for recharging are claimed there too, also before the first of these activities.
            shows: () => guidePassed() && (LoopAchieveMgr.Ins.hasRunning() || anyDotLit(RECHARGE_AWARDS)),
            dots: [FLAG.loopAchieve, ...RECHARGE_AWARDS],
            on: { events: [EVT_LOOP_ACHIEVES, EVT_SHOPS] },
        },
        cwzw_bt: {
            wnd: WND.petPositionGift,
            shows: () => guidePassed() && BtlPosActMgr.Ins.isPetGiftOnSale(),
            pulse: true,
            on: activityNews(BTL_POS_ACT_GIFT),
        },
        hbzw_bt: {
            shows: () => guidePassed() && BtlPosActMgr.Ins.isShow(POS_KIND.godMercenary),
            tap: () => {
                BtlPosActFlag.Ins.OnClick = POSITION_DOT.godMercenary;
                CfgOpFunc(JUMP.positionOffer);
            },
            dots: [[FLAG.btlPosAct, POSITION_DOT.godMercenary]],
            pulse: true,
            on: { attrs: [ATTR.openPositions, ATTR.boughtPositions] },
        },
        map_act: mainLine(),
        slcbG: godTrial(),
        bth_sjzs: godMercenaryEvent(),
        pai_qian: {
            wnd: WND.explorationPrivilegeGift,
            shows() {
                const owned = ui.callInsFn('GodExploreMgr', 'getVoyaInfo')?.nPrivilegeLev ?? TOP_VOYAGE_PRIVILEGE,
                    next = owned !== TOP_VOYAGE_PRIVILEGE && s_voyage_privilege.Ins.Query(owned + 1);
                return !!next && s_sys_open_limit.Ins.checkOpen(SYSTEM.exploration) && MainCommon.CheckOpen(next.user_lev, next.open_day);
            },
            dots: [[FLAG.godsExplore, VOYAGE_DOT.privilege]],
            pulse: true,
            on: { events: [EVT_VOYAGE_INFO] },
        },
        ordination: {
            ...activityEntry(WND.godMercenaryOrdination, ACTIVITY.ordination),
            lit: undefined,
            dots: [FLAG.exchangeKing],
        },
        g_FortuneCat: {
            wnd: WND.luckyCat,
            // After the last draw the icon stays for the day's gift.
            shows: () =>
                catLeft() > 0 &&
                (VQComAttrMgr.Ins.QueryAmount(ATTR.catDraws) < CAT_MAX_NUM || AchieveMgr.Ins.CanGetByAchType(GOAL.luckyCatGift)),
            left: catLeft,
            dots: [FLAG.cat],
            pulse: true,
            on: { attrs: [ATTR.catDraws], achievements: [GOAL.luckyCatGift] },
        },
        xsdb_bt: {
            wnd: WND.limitedRechargeBox,
            shows: () =>
                !!ENABLE_XSDB &&
                guidePassed() &&
                RechargeFirstMgr.Ins.isGot() &&
                boxLeft() > 0 &&
                !ui.callInsFn('VQJadePavilionMgr', 'GetXsdbRes'),
            left: boxLeft,
            dots: [FLAG.xsdb],
            pulse: true,
            on: { events: [EVT_JADE_PAVILION, EVT_JADE_BOX_CLOSED, EVT_JADE_OFFER_CLOSED], attrs: [ATTR.flags] },
        },
        rank_8_ri: {
            wnd: WND.eightDayRank,
            shows: () => !!runningAct() && !!ui.callInsFn('EightDayActMgr', 'QueryTopActType'),
            tap: () => ui.openFor(WND.eightDayHub, EVENT_GROUP.opening, ui.callInsFn('EightDayActMgr', 'QueryTopActType')),
            left: () => SerTimeMgr.Ins.getLeftTimeToday(),
            on: activityNews(),
        },
        year: {
            wnd: WND.yearBoss,
            shows: () => yearLeft() > 0 && MainCommon.CheckTeamLev(s_map.Ins.QueryFst(ACT_TYPE.yearBoss)?.needlev ?? 0),
            left: () => (yearLeft() < YEAR_BOSS_LONG ? yearLeft() : ''),
            lit: () => WndBattleAct.Ins.ClickYear,
            // The year boss's window fires this event when it opens.
            on: { events: [EVT_ACTIVITY_SWITCH] },
        },
        quick_fight: { wnd: WND.fastFight, shows: guidePassed },
        msjt_g: {
            wnd: WND.vieBattle,
            shows: () => !!ENABLE_SSJS && !!ui.callInsFn('VQSSJSMgr', 'CheckOpen', false),
            tap: () => CfgOpFunc(JUMP.vieBattle),
        },
    };
}
