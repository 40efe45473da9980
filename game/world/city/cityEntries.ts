import type { Button } from '#engine';
import {
    AchieveMgr,
    ACT_TYPE,
    ACTIVITY,
    activityEntry,
    activityNews,
    anyDotLit,
    ARENA_OPEN_LEV,
    ARTIFACT_SHOP_TAB,
    attMapFlag,
    AUCTION,
    AUCTION_SELL_OPEN_LEV,
    AuctionFlag,
    bagEntry,
    BsnsSerFlag,
    BsnsSerInfoMgr,
    bus_list_ser,
    CARD_RANKING,
    CfgOpFunc,
    CLIMB_GOALS,
    collectEntry,
    COMPOSE_OPN_LEV,
    Config,
    continuousPay,
    DAILY_CATEGORY,
    DAILY_GOAL,
    dailyGoalsEntry,
    ENABLE_ACTIVITY,
    ENABLE_AUCTION,
    ENABLE_SSJS,
    ENABLE_FRIEND,
    ENABLE_HAISHENBAOKU,
    ENABLE_MASTER,
    enterTreasureMap,
    EVENT_GROUP,
    EVT_ACTIVITY_MAPS,
    EVT_DRAW_ACTIVITY,
    EVT_LIMITED_PACKAGES,
    EVT_MAP_ACTIVITY_PROGRESS,
    EVT_PET_CALL,
    EVT_QMDB,
    EVT_SHOPS,
    EVT_WEEK_ACTIVITIES,
    EVT_WEEK_ACTIVITY_PROGRESS,
    FESTIVAL_TAB,
    FIRST_CHARGE_ACTIVITIES,
    FLAG,
    GetImgByDay,
    GM_EXPEDITION_SENDAI_LIMIT,
    GM_HF_COMPOSE_OPEN_LEV,
    GOAL,
    GOAL_CATEGORY,
    HALL_FUNDS,
    GOD_KING_ALTAR_OPEN_FLOOR,
    GOD_KING_PALACE_OPEN_FLOOR,
    GOD_KING_WAY_SHOP_OPEN_FLOOR,
    GOD_MER_RES_OPEN_LEV,
    guidePassed,
    GUILD_DOT,
    GUILD_OPEN_LEV,
    HALL_TAB,
    investFundEntry,
    IS_KFZ_OPENED,
    ITEM,
    JUMP,
    levelFundEntry,
    LIVENESS,
    LIVENESS_DOT,
    mailEntry,
    MainCommon,
    MINE_DOT,
    MINE_OPEN_DAY,
    MINE_OPEN_LEV,
    NAV_PAGE,
    offersShow,
    OPEN_LEV_SERVER_WAR,
    OPEN_LOTTERY,
    OpenDataDrawMgr,
    openGuild,
    OPENING_BOSS_DOT,
    opensAboveFloor,
    opensAtLevel,
    opensWithSystem,
    PERSONAL_BOSS_OPN_LEV,
    PET_CHALLENGE_DOT,
    PVP_TAB,
    RECRUIT_HALL_DOTS,
    s_achieve,
    s_map,
    s_sys_open_limit,
    SDKProxy,
    SENDAI_OPN_LEV,
    SENIOR_TEAM_OPN_LEV,
    sharedOffers,
    shareEntry,
    SHOP,
    ShopFlag,
    SYSTEM,
    TEAM_OPN_LEV,
    TEAM_TAB,
    totalRankEntry,
    ui,
    VipWelfareFlag,
    VQLotteryInfoMgr,
    VQShopMgr,
    welfareHallDots,
    WND,
    yearFundEntry,
    zeroPriceEntry,
    type Dot,
    type Entry,
    type EntryRows,
} from '#game';
import type { MainCitySkin } from '#types';

/** The menus that buildings open. */
export type CityMenu = 'g_shop' | 'pvpg' | 'g_com';
type Rows = EntryRows<MainCitySkin>;

const WAR_DOTS: Dot[] = [FLAG.serWar, FLAG.swShop, FLAG.weekLuck, FLAG.weekKFBattle];

const isSaleOn = () => VQShopMgr.Ins.IsOpen(SHOP.festivalSale);

const LOGIN_DAYS = { category: DAILY_CATEGORY.loginDays, type: DAILY_GOAL.loginDays };

export const hasLoginAward = () => s_achieve.Ins.CanGet(LOGIN_DAYS.category);

export const loginDaysEntry = (): Entry<Button> => ({
    wnd: WND.loginCalendar,
    shows: () => guidePassed() && !s_achieve.Ins.IsDone(LOGIN_DAYS.category),
    tap: () => ui.openFor(WND.loginCalendar, LOGIN_DAYS.category),
    lit: hasLoginAward,
    draw: button => ui.SetBtnImg(button, GetImgByDay(1, loginDayIndex(AchieveMgr.Ins.GetTotalVal(LOGIN_DAYS.type)))),
    on: { achievements: [LOGIN_DAYS.type] },
});

const previewed = (system: number) => () => s_sys_open_limit.Ins.checkPreview(system);
const ofSystem = (wnd: number, system: number): Entry => ({ wnd, opens: opensWithSystem(system), shows: previewed(system) });
const serverWarOpen = () => IS_KFZ_OPENED && MainCommon.CheckOpen(OPEN_LEV_SERVER_WAR, BsnsSerInfoMgr.Ins.firstWarDay);

/** The day of the login calendar: after the first two weeks the second one repeats. */
export function loginDayIndex(days: number): number {
    if (days < 14) return days;
    return days >= 91 || days % 7 === 0 ? 14 : 7 + (days % 7);
}

/** @param showMenu opens a menu; none closes it */
export function cityEntries(showMenu: (menu?: CityMenu) => void): Rows {
    const standing = buildings(showMenu);
    for (const row of Object.values(standing)) row.building = true;
    const inMenus = menuItems();
    for (const row of Object.values(inMenus)) {
        const enter = row.tap ?? (() => ui.openFor(row.wnd!));
        row.tap = () => (showMenu(), enter());
    }
    // The only item that leaves its menu open.
    const s_jifen = { wnd: WND.vieBattleShop, shows: () => !!ENABLE_SSJS, tap: () => CfgOpFunc(JUMP.vieBattleShop) };
    return { ...standing, ...inMenus, s_jifen, ...tools(), ...offers() };
}

function buildings(showMenu: (menu: CityMenu) => void): Rows {
    const trialNews = { events: [EVT_ACTIVITY_MAPS] };
    return {
        recruit: { wnd: WND.recruit, opens: opensAtLevel(GOD_MER_RES_OPEN_LEV), dots: RECRUIT_HALL_DOTS },
        shop: {
            tap: () => showMenu('g_shop'),
            lit: () => anyDotLit([[FLAG.shop, SHOP.artifacts]]) && !ShopFlag.Ins.GetClickCache(SHOP.artifacts),
            on: { flags: [FLAG.shop] },
        },
        compose: {
            wnd: WND.compose,
            opens: opensAtLevel(Math.min(COMPOSE_OPN_LEV, GM_HF_COMPOSE_OPEN_LEV)),
            tap: () => showMenu('g_com'),
            dots: [FLAG.compose],
        },
        auction: {
            wnd: WND.auction,
            shows: () => !!ENABLE_AUCTION,
            opens: opensAtLevel(AUCTION_SELL_OPEN_LEV),
            tap: () => ui.openFor(WND.auction, AUCTION.world),
            lit: () => AuctionFlag.Ins.hasNews,
            on: { flags: [FLAG.auction] },
        },
        pet_park: { wnd: WND.petPark, opens: opensWithSystem(SYSTEM.petPark), dots: [FLAG.lotrTreasure] },
        pet_wake_up: {
            wnd: WND.petAwakening,
            opens: opensWithSystem(SYSTEM.petAwakening),
            dots: [[FLAG.petCall, 0], FLAG.lightPetAwake],
            on: { events: [EVT_PET_CALL] },
        },
        lqw: { wnd: WND.petEquipmentHouse, opens: opensWithSystem(SYSTEM.petEquipment), dots: [FLAG.petEquipBox] },
        copy: {
            wnd: WND.activityMapHub,
            opens: opensAtLevel(PERSONAL_BOSS_OPN_LEV),
            dots: [
                FLAG.attMap,
                FLAG.personalBoss,
                [FLAG.petChallenge, PET_CHALLENGE_DOT.award],
                [FLAG.petChallenge, PET_CHALLENGE_DOT.newChapter],
            ],
            lit: () => attMapFlag.Ins.PetLoginFlag,
        },
        swjt: { wnd: WND.godKingAltar, opens: opensAboveFloor(GOD_KING_ALTAR_OPEN_FLOOR), dots: [FLAG.godKingAltar], on: trialNews },
        swdt: { wnd: WND.godKingPalace, opens: opensAboveFloor(GOD_KING_PALACE_OPEN_FLOOR), dots: [FLAG.godKingPalace], on: trialNews },
        yz_bt: { wnd: WND.expedition, opens: opensAboveFloor(GM_EXPEDITION_SENDAI_LIMIT), dots: [FLAG.expedition], on: trialNews },
        bt_dagong: {
            wnd: WND.trialHub,
            opens: opensAtLevel(SENDAI_OPN_LEV),
            dots: [...[1, 3, 4].map((key): Dot => [FLAG.sendai, key]), FLAG.kingGodWay],
        },
        BOSS: {
            wnd: WND.worldBossBoard,
            opens: opensAtLevel(TEAM_OPN_LEV),
            tap: () => CfgOpFunc(JUMP.worldBoss),
            dots: [FLAG.newWorldBoss, FLAG.bossPeople],
        },
        inter_service3: { wnd: WND.eliteCopyEntrance, opens: opensWithSystem(SYSTEM.eliteCopy), dots: [FLAG.eliteCopy] },
        act: {
            wnd: WND.timedActivityHub,
            shows: () => !!ENABLE_ACTIVITY,
            opens: opensWithSystem(SYSTEM.timedActivities),
            dots: [
                FLAG.dart,
                FLAG.dartRob,
                FLAG.circleBoss,
                FLAG.godRelic,
                FLAG.chipPK,
                ...CLIMB_GOALS.map((key): Dot => [FLAG.activity, key]),
            ],
        },
        family: {
            wnd: WND.guild,
            opens: opensAtLevel(GUILD_OPEN_LEV),
            tap: () => openGuild(),
            dots: [
                [FLAG.guild, GUILD_DOT.city],
                FLAG.guildMap,
                FLAG.fb,
                FLAG.fbhpInfo,
                [FLAG.activeSys, LIVENESS.guild],
                [FLAG.activeSys, LIVENESS_DOT.guildRewards],
            ],
        },
        btArena: {
            wnd: WND.pvpHub,
            opens: opensAtLevel(Math.min(ARENA_OPEN_LEV, OPEN_LEV_SERVER_WAR)),
            tap: () => (serverWarOpen() ? showMenu('pvpg') : ui.openFor(WND.pvpHub, PVP_TAB.arena)),
            dots: [FLAG.arena, FLAG.gmPk, ...WAR_DOTS],
        },
        inter_service: {
            wnd: WND.serverWarHub,
            shows: () => IS_KFZ_OPENED,
            get opens() {
                return opensAtLevel(OPEN_LEV_SERVER_WAR, BsnsSerInfoMgr.Ins.firstWarDay);
            },
            dots: WAR_DOTS,
        },
        bt_baozang: {
            wnd: WND.treasureMap,
            opens: opensWithSystem(SYSTEM.treasureMap),
            tap: () => enterTreasureMap(),
            dots: [FLAG.treasureTask],
        },
        gmkm: {
            wnd: WND.mineMap,
            opens: {
                check: showTip => !!ui.callInsFn('MineMgr', 'isMineOpen', showTip),
                hint: opensAtLevel(MINE_OPEN_LEV, MINE_OPEN_DAY).hint,
            },
            dots: [
                [FLAG.mine, MINE_DOT.canGet],
                [FLAG.mine, MINE_DOT.shop],
            ],
        },
        rank_total: { ...totalRankEntry(), shows: undefined },
    };
}

/** What the menus of shops and of the workshop hold. */
export function menuItems(): Rows {
    /** A shop has a dot until it was looked at. */
    const unseen = (type: number): Entry => ({ lit: () => !ShopFlag.Ins.GetClickCache(type), on: { flags: [FLAG.shop] } });
    const shop = (type: number): Entry => ({ wnd: WND.shop, tap: () => ui.openFor(WND.shop, type), ...unseen(type) });
    return {
        s_yuan: { wnd: WND.allShops, tap: () => ui.openFor(WND.allShops, SHOP.premium), ...unseen(SHOP.premium) },
        s_rong: shop(SHOP.honour),
        s_pet: shop(SHOP.pets),
        s_fashion: shop(SHOP.fashion),
        s_eqp: { wnd: WND.equipmentCopyShop, dots: [FLAG.equipCopy], ...unseen(SHOP.equipmentCopy) },
        s_zb_Shop: { wnd: WND.fashionShop, tap: () => ui.openFor(WND.fashionShop, SHOP.fashion, 0) },
        xs_Shop: { ...ofSystem(WND.serverWideShop, SYSTEM.serverWideShop), on: { events: [EVT_SHOPS] } },
        bj_shop: {
            ...ofSystem(WND.artifactShop, SYSTEM.artifactShop),
            tap: () => ui.openFor(WND.artifactShop, ARTIFACT_SHOP_TAB.artifacts),
            dots: [[FLAG.shop, SHOP.artifacts]],
        },
        zs_senior: { wnd: WND.godMercenaryShop, opens: opensAtLevel(SENDAI_OPN_LEV), tap: () => ui.openFor(WND.godMercenaryShop) },
        bt_senior: { wnd: WND.seniorTeamShop, opens: opensAtLevel(SENIOR_TEAM_OPN_LEV), tap: () => CfgOpFunc(JUMP.seniorTeamShop) },
        swzl_btn: {
            wnd: WND.kingGodWayHub,
            shows: () => opensAboveFloor(GOD_KING_WAY_SHOP_OPEN_FLOOR).check(false),
            tap: () => CfgOpFunc(JUMP.kingGodWay),
            dots: [FLAG.kingGodWay],
            on: { events: [EVT_MAP_ACTIVITY_PROGRESS, EVT_ACTIVITY_MAPS], achievements: [GOAL.mainLineGift] },
        },
        ks_btn: { wnd: WND.mineShop, shows: () => !!ui.callInsFn('MineMgr', 'isMinePriOpen'), dots: [[FLAG.mine, MINE_DOT.shop]] },

        com1: { wnd: WND.compose, opens: opensAtLevel(COMPOSE_OPN_LEV), dots: [FLAG.compose] },
        com2: { wnd: WND.amuletBench, opens: opensAtLevel(GM_HF_COMPOSE_OPEN_LEV) },

        pvp: {
            wnd: WND.pvpHub,
            opens: opensAtLevel(ARENA_OPEN_LEV),
            tap: () => ui.openFor(WND.pvpHub, PVP_TAB.arena),
            dots: [FLAG.arena, FLAG.gmPk],
        },
        ppvp: { wnd: WND.serverWarHub, dots: WAR_DOTS },
    };
}

/** The row at the bottom. */
function tools(): Rows {
    return {
        btBag: bagEntry(),
        bt_richang: dailyGoalsEntry(),
        bt_chengjiu: { wnd: WND.biography, dots: [FLAG.task] },
        rewardG: { wnd: WND.levelTasks, tap: () => ui.openFor(WND.navigation, NAV_PAGE.chapterTasks), dots: [FLAG.taskLev] },
        bt_karma: { wnd: WND.fetters, shows: () => s_sys_open_limit.Ins.checkOpen(SYSTEM.fetters), dots: [FLAG.gmMer] },
        btnMail: mailEntry(),
        friend: {
            wnd: WND.relationsHub,
            shows: () => !!(ENABLE_MASTER || ENABLE_FRIEND),
            dots: [FLAG.buddy, FLAG.marriage, FLAG.tutorApply, FLAG.tutor, FLAG.pupil, FLAG.treasureBox],
        },
        team: {
            wnd: WND.teamHub,
            // The first tab to open is that of the supply copy.
            opens: opensAtLevel(s_map.Ins.QueryFst(ACT_TYPE.supplyCopy)?.needlev ?? TEAM_OPN_LEV),
            // Another tab would end the equipment team that waits.
            tap() {
                const isWaiting = ui.callInsFn('MissionTeamMgr', 'getCurEType') === ACT_TYPE.festivalCopy;
                ui.openFor(WND.teamHub, isWaiting ? TEAM_TAB.equipment : TEAM_TAB.supply);
            },
            dots: [FLAG.team],
        },
        invite: shareEntry(),
        friend_rank: {
            wnd: WND.friendRank,
            shows: () => SDKProxy.Ins.NeedShowShare() && Config.OPEN_SHARE && !!OpenDataDrawMgr.Ins.getSharedCanvas(),
        },
        pet_rank_total: {
            ...ofSystem(WND.cardPointRankHub, SYSTEM.cardPointRank),
            tap: () => ui.openFor(WND.cardPointRankHub, CARD_RANKING.pets),
        },
        sj_rank_total: ofSystem(WND.cardPointRankHub, SYSTEM.cardPointRank),
        bth_sc: collectEntry(),
    };
}

/** The rows at the top: what is offered, and the events. */
function offers(): Rows {
    const acts = BsnsSerInfoMgr.Ins,
        listed = bus_list_ser.Ins,
        shared = sharedOffers(),
        [day3_lc, lian_chong] = continuousPay();
    const ofGroup = (group: number): Entry => ({
        lit: () => BsnsSerFlag.Ins.GetFlag(group),
        on: activityNews(),
    });
    const taskActivity = () => ui.callInsFn('ActiveTaskMgr', 'ActType') ?? 0;
    const timed = (wnd: number, type: number, ...dots: Dot[]) => activityEntry(wnd, type, { dots, pulse: true });
    /** @param kind of week: 1 recruiting, 2 voyages */
    const week = (wnd: number, kind: 1 | 2): Entry => ({
        wnd,
        shows: () => offersShow() && !!ui.callInsFn('WeekActivityMgr', 'getFirstAct', kind),
        dots: [[FLAG.weekAct, kind]],
        on: { events: [EVT_WEEK_ACTIVITIES, EVT_WEEK_ACTIVITY_PROGRESS] },
    });
    return {
        ...shared,
        activity: loginDaysEntry(),
        btnFree: zeroPriceEntry(),
        eghitday_boss: { ...shared.ser_boss, wnd: WND.eightDayBoss, tap: undefined, dots: [[FLAG.edBoss, OPENING_BOSS_DOT.freeFight]] },
        // The dot shows only attempts that can be used, not the activity by itself.
        gcfb: {
            ...timed(WND.petDungeonHub, ACTIVITY.petDungeon, FLAG.petDungeon),
            lit: undefined,
            opens: opensAtLevel(s_map.Ins.QueryFst(ACT_TYPE.petDungeon)?.needlev ?? 1),
        },
        suit: { wnd: WND.lookSuits, shows: offersShow },
        svip: {
            wnd: WND.vipHub,
            shows: offersShow,
            tap: () => CfgOpFunc(JUMP.freeVip),
            dots: [[FLAG.activity, GOAL_CATEGORY.vipLevels], FLAG.freeVip],
        },
        lucky: {
            wnd: WND.luckyTurntable,
            shows: offersShow,
            tap: () => ui.openFor(WND.welfareHall, HALL_TAB.luckyTurntable),
            // The entry pulses until the day's key is used.
            pulse: () => anyDotLit([[FLAG.dayLimit, ITEM.luckyKey]]),
            on: { flags: [FLAG.dayLimit] },
        },
        welfare_hall: {
            wnd: WND.welfareHall,
            shows: offersShow,
            dots: [...welfareHallDots(), FLAG.petCard],
            lit: () => !VipWelfareFlag.Ins.Click || !!ui.callWndFn(WND.welfareHall, 'hasAward'),
            on: { ...activityNews(...HALL_FUNDS), achievements: [GOAL.recruits, GOAL.draws, GOAL.loginGifts, GOAL.levelFundGift] },
        },
        eday: {
            wnd: WND.eightDayHub,
            shows: () => offersShow() && acts.OpenEight,
            draw: button => acts.mainCityOpenActImg && ui.SetBtnImg(button, acts.mainCityOpenActImg),
            ...ofGroup(EVENT_GROUP.opening),
            on: { ...activityNews(), achievements: [GOAL.openingBossGift] },
        },
        festival: {
            wnd: WND.eightDayHub,
            shows: () => listed.isShowWelfare(),
            tap: () => ui.openFor(WND.eightDayHub, EVENT_GROUP.festival),
            ...ofGroup(EVENT_GROUP.festival),
        },
        ortake: {
            wnd: WND.mergeHub,
            shows: () => listed.QueryAll(EVENT_GROUP.mergedServers).length > 0,
            ...ofGroup(EVENT_GROUP.mergedServers),
        },
        btn_ljsc: {
            wnd: WND.eightDayHub,
            shows: () => listed.isShowTotalFirstAct(),
            tap: () => ui.openFor(WND.eightDayHub, EVENT_GROUP.firstRecharge),
            ...ofGroup(EVENT_GROUP.firstRecharge),
        },
        btn_ljcz: {
            wnd: WND.cumulativeTotal,
            shows: () => listed.isShowTotalAddAct(),
            tap: () => ui.openFor(WND.cumulativeTotal, EVENT_GROUP.totalRecharge),
            ...ofGroup(EVENT_GROUP.totalRecharge),
        },
        fund_invest: investFundEntry(),
        fund_invest3: yearFundEntry(),
        chong_zhi_hao_li: {
            wnd: WND.rechargeBonus,
            shows: () => offersShow() && acts.IsValid(ACTIVITY.adventureBonus),
            dots: [FLAG.actAdd],
            on: activityNews(ACTIVITY.adventureBonus),
        },
        fund_lev: levelFundEntry(),
        day3_lc,
        lian_chong,
        scfl: {
            ...timed(WND.firstRecharge, ACTIVITY.firstRecharge, [FLAG.rechargeFirst, WND.firstRecharge]),
            shows: () => offersShow() && FIRST_CHARGE_ACTIVITIES.some(type => acts.canShowAct(type)),
            on: activityNews(...FIRST_CHARGE_ACTIVITIES),
        },
        btn_v7: timed(WND.vipSevenActivity, ACTIVITY.vipSeven),
        btn_v8: timed(WND.vipEightActivity, ACTIVITY.vipEight),
        bt_add_total: {
            ...timed(WND.cumulativeTotal, ACTIVITY.totalRecharge),
            tap: () => ui.openFor(WND.cumulativeTotal, EVENT_GROUP.totalRecharge, ACTIVITY.totalRecharge),
        },
        seek_god: { wnd: WND.lotteryBox, shows: offersShow, dots: [FLAG.lotteryBox] },
        treasure: { wnd: WND.treasureWheel, shows: () => offersShow() && !!ENABLE_HAISHENBAOKU, dots: [FLAG.lotTreasureAct] },
        roulette_g: {
            // The draw activity changes daily.
            get wnd() {
                return [WND.luckyWheel, WND.goldenEggs, WND.diceBoard, WND.secondDiceBoard][VQLotteryInfoMgr.Ins.OpenLottery - 1];
            },
            shows: () => OPEN_LOTTERY && VQLotteryInfoMgr.Ins.OpenLottery > 0,
            lit: () => anyDotLit([[FLAG.roulette, FLAG.egg, FLAG.dice, FLAG.dice][VQLotteryInfoMgr.Ins.OpenLottery - 1]!]),
            on: { events: [EVT_DRAW_ACTIVITY], flags: [FLAG.roulette, FLAG.egg, FLAG.dice] },
        },
        btn_qmdb: {
            wnd: WND.groupLottery,
            shows: () => offersShow() && !!ui.callInsFn('QmdbMgr', 'getInfoRound', 1),
            dots: [FLAG.qmdb],
            on: { events: [EVT_QMDB] },
        },
        btn_xlqy: {
            wnd: WND.treasureDraw,
            shows: () => offersShow() && !!ui.callInsFn('XlqyDataMgr', 'IsValid'),
            left: () => ui.callInsFn('XlqyDataMgr', 'getLftTime') ?? 0,
            dots: [[FLAG.activity, GOAL_CATEGORY.treasureDraws]],
            on: activityNews(),
        },
        xian_shi_te_hui: {
            wnd: WND.limitedPackages,
            shows: () =>
                offersShow() &&
                (ui.callInsFn('ActivityMgr', 'HasBuyAll') === false || AchieveMgr.Ins.CanGetByAchType(GOAL.limitedPackagesGift)),
            left: () => Math.max(0, ...(ui.callInsFn('ActivityMgr', 'GetlimitTypeArr') ?? []).map(it => it.lefTime)),
            dots: [FLAG.limitAct],
            on: { events: [EVT_LIMITED_PACKAGES], achievements: [GOAL.limitedPackagesGift] },
        },
        swl_btn: { wnd: WND.seasonPass, shows: () => offersShow() && !!ui.callInsFn('SwlMgr', 'isOpen'), dots: [FLAG.swl] },
        swjl: {
            wnd: WND.carnivalHub,
            shows: () => offersShow() && !!ui.callInsFn('SwjlMgr', 'isOpen'),
            left: () => ui.callInsFn('SwjlMgr', 'getLeftTime') ?? 0,
            dots: [FLAG.swjl],
            pulse: true,
            on: activityNews(),
        },
        zmfl_g1: week(WND.recruitWeekHub, 1),
        txdr_g1: week(WND.expeditionWeekHub, 2),
        jrhd: {
            ...timed(WND.festivalHub, ACTIVITY.festival, FLAG.festAct),
            get wnd() {
                return isSaleOn() ? WND.secondFestivalHub : WND.festivalHub;
            },
        },
        sdsd: {
            wnd: WND.secondFestivalHub,
            shows: () => offersShow() && isSaleOn(),
            tap: () => ui.openFor(WND.secondFestivalHub, FESTIVAL_TAB.sale),
            on: { events: [EVT_SHOPS] },
        },
        hyhd: {
            wnd: WND.activityTasks,
            shows: () => offersShow() && taskActivity() > 0,
            left: () => acts.GetLeftTime(taskActivity()),
            dots: [FLAG.activeTask],
            pulse: true,
            on: activityNews(),
        },
    };
}
