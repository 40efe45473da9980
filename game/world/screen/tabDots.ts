import {
    ACTIVITY,
    anyDotLit,
    attMapFlag,
    ATTR,
    AuctionFlag,
    BsnsSerFlag,
    BsnsSerInfoMgr,
    CARD_KIND,
    CLIMB_GOALS,
    continuousPay,
    DAILY_GOAL,
    ENABLE_MAINCITY_ACT_FLAG_LEV,
    ENHANCE_DOT,
    EQUIP_POSITIONS,
    EquipEnhanceFlag,
    EVENT_GROUP,
    EVT_ACTIVITY_INFO,
    EVT_ACTIVITY_LIST,
    EVT_DAILY_RECHARGE,
    EVT_DRAW_ACTIVITY,
    EVT_FREE_BUY_BOUGHT,
    EVT_FREE_BUY_COLLECTED,
    EVT_LIMITED_PACKAGES,
    EVT_LOTTERY_STAGE,
    EVT_QMDB,
    EVT_RANK_OVERVIEW,
    EVT_WHEEL_DOUBLE,
    EVT_WORLD_LEVEL,
    FLAG,
    flagOfDot,
    FORM_TYPE,
    GMUpFlag,
    GOAL,
    GOAL_CATEGORY,
    GOD_DOT,
    GOD_HALL_DOT,
    GOD_MER_OPEN_LEV,
    GUILD_DOT,
    investFundEntry,
    IOSComponentMgr,
    isEntryLit,
    hasLinePageDot,
    JOB_GROWTH_LINES,
    levelFundEntry,
    LINE_PAGE_FLAGS,
    LIVENESS,
    LIVENESS_DOT,
    MainCommon,
    MASTER,
    MINE_DOT,
    OPENING_BOSS_DOT,
    opensAfterGuide,
    opensAtLevel,
    PET_CHALLENGE_DOT,
    PET_OPN_LEV,
    PetCardFlag,
    RECRUIT_HALL_DOTS,
    ROLE_DOT,
    s_sys_open_limit,
    SYSTEM,
    ui,
    VipWelfareFlag,
    VQCardInfoMgr,
    WND,
    worshipWaits,
    yearFundEntry,
    type Dot,
    type Entry,
    type EntryRows,
} from '#game';
import type { BattleSkin } from '#types';

const keysOf = (flag: number, ...keys: number[]): Dot[] => keys.map(key => [flag, key]);

const isPayVisible = () => IOSComponentMgr.Ins.isPayVisible();
/** Dots whose icons lead to purchases, and are hidden with these. */
const OFFER_DOTS: Dot[] = [FLAG.freeBuy, FLAG.limitAct, FLAG.actAdd, FLAG.swl];

/** A mark that shows by these dots. */
function markOf(dots: Dot[], shows: (lit: boolean) => boolean = lit => lit, ...flags: number[]): Entry {
    const free = dots.filter(dot => !OFFER_DOTS.includes(dot));
    return { shows: () => shows(anyDotLit(isPayVisible() ? dots : free)), on: { flags: [...dots.map(flagOfDot), ...flags] } };
}

/** What lights the city whatever the player's level. */
function cityNews(): boolean {
    return anyDotLit([FLAG.mail, ...RECRUIT_HALL_DOTS, [FLAG.petChallenge, PET_CHALLENGE_DOT.award]]) || attMapFlag.Ins.PetLoginFlag;
}

/** Some systems open levels before the only page of the role window that leads to them. */
const PAGE_DOTS: [system: number, dots: Dot[]][] = [
    [SYSTEM.maid, [FLAG.cardMaid, [FLAG.spCard, CARD_KIND.lineage]]],
    [SYSTEM.godWeapon, keysOf(FLAG.role, ROLE_DOT.wing, ROLE_DOT.mount, ROLE_DOT.treasures)],
];
const rolePageWaits = () => PAGE_DOTS.some(([system, dots]) => s_sys_open_limit.Ins.checkOpen(system) && anyDotLit(dots));

/** Activities and offers of the city that have no flag to be read by. */
function cityOffers(): boolean {
    const acts = BsnsSerInfoMgr.Ins;
    return (
        AuctionFlag.Ins.hasNews ||
        !!ui.callWndFn(WND.welfareHall, 'hasAward') ||
        PetCardFlag.Ins.GetOutFlag() ||
        !VipWelfareFlag.Ins.Click ||
        acts.GetFlag(6) ||
        (isPayVisible() &&
            (BsnsSerFlag.Ins.GetFlag(EVENT_GROUP.totalRecharge) ||
                [investFundEntry(), yearFundEntry(), levelFundEntry(), ...continuousPay()].some(isEntryLit))) ||
        [EVENT_GROUP.opening, EVENT_GROUP.festival, EVENT_GROUP.mergedServers].some(group => BsnsSerFlag.Ins.GetFlag(group)) ||
        worshipWaits()
    );
}

/** What the tabs of the bottom bar wait for. */
export const tabOpenings = () => ({
    btPets: opensAtLevel(PET_OPN_LEV),
    btMercenary: opensAfterGuide(GOD_MER_OPEN_LEV),
    btForge: opensAfterGuide(s_sys_open_limit.Ins.getLev(SYSTEM.equipmentCreation)),
    btZz: opensAfterGuide(s_sys_open_limit.Ins.getLev(SYSTEM.jobTransfer)),
    btCity: opensAfterGuide(),
});

/** The tabs of the bottom bar with their marks; a locked tab has none. */
export function tabEntries(): EntryRows<BattleSkin> {
    const rows: Record<string, Entry<any>> = tabMarks();
    for (const [tab, opens] of Object.entries(tabOpenings())) {
        for (const [name, mark] of Object.entries(rows)) {
            const { shows } = mark;
            if (name.startsWith(`${tab}_`) || (name === 'yfth' && tab === 'btMercenary')) mark.shows = () => opens.check(false) && shows!();
        }
        rows[tab] = { opens };
    }
    return rows;
}

/** What waits in the welfare hall: mostly free gifts that end with the day. */
// prettier-ignore
export const welfareHallDots = (): Dot[] => [
    FLAG.vipWelfare, FLAG.giftDaily, FLAG.rechargeFourTimes, FLAG.actGang, FLAG.jadePavilion, FLAG.expReturn, FLAG.actThree, FLAG.seven,
    FLAG.dayLimit, FLAG.actSign, FLAG.artifactPrivilege, FLAG.questionnaire, FLAG.newWeekCard, FLAG.petWeekCard,
    FLAG.cycleLight, FLAG.preventFraud, FLAG.privilege, FLAG.monthCard, FLAG.weekCard, FLAG.vipLifelong, FLAG.sVipLifelong,
    [FLAG.mine, MINE_DOT.privilege], FLAG.gmCallDis,
];

/** What lights the city's tab. A building or an icon there must show each of them. */
// prettier-ignore
export const cityDots = (): Dot[] => [
    ...welfareHallDots(),
    FLAG.lotTreasureAct, FLAG.lotteryBox, FLAG.freeBuy, FLAG.qmdb, [FLAG.petCall, 0], FLAG.lightPetAwake, FLAG.activeTask,
    FLAG.petDungeon, ...keysOf(FLAG.petChallenge, PET_CHALLENGE_DOT.award, PET_CHALLENGE_DOT.newChapter),
    FLAG.buddy, FLAG.marriage, FLAG.tutorApply, FLAG.tutor, FLAG.pupil, FLAG.treasureBox, FLAG.team,
    FLAG.lotrTreasure, FLAG.limitAct, FLAG.actAdd, FLAG.swl, [FLAG.edBoss, OPENING_BOSS_DOT.freeFight],
    FLAG.serWar, FLAG.swShop, FLAG.weekLuck, FLAG.weekKFBattle, FLAG.arena, FLAG.gmPk, FLAG.chipPK,
    ...keysOf(FLAG.activeSys, LIVENESS.guild, LIVENESS_DOT.guildRewards), [FLAG.guild, GUILD_DOT.city], FLAG.guildMap, FLAG.fb, FLAG.fbhpInfo,
    FLAG.dart, FLAG.dartRob, FLAG.personalBoss, FLAG.circleBoss, FLAG.godRelic, ...keysOf(FLAG.sendai, 1, 3, 4), FLAG.expedition, FLAG.eliteCopy,
    FLAG.godKingAltar, FLAG.petEquipBox, FLAG.bagPackageItem, FLAG.boxItem,
    FLAG.festAct, FLAG.swjl, FLAG.weekAct, FLAG.kingGodWay, ...keysOf(FLAG.activity, ...CLIMB_GOALS, GOAL_CATEGORY.treasureDraws),
];

function tabMarks(): EntryRows<BattleSkin> {
    // prettier-ignore
    const role = markOf([
        FLAG.headRing, FLAG.newJewelEqp, FLAG.newJewelLev, FLAG.weddingRing, FLAG.soul,
        // Its other keys are about the bag.
        ...keysOf(FLAG.equip, ...EQUIP_POSITIONS),
        ...keysOf(FLAG.fashion, CARD_KIND.title, CARD_KIND.dress), ...keysOf(FLAG.role, ROLE_DOT.equipment, ROLE_DOT.level), [FLAG.master, MASTER.equipment],
        [FLAG.spCard, CARD_KIND.beast],
    ], lit => (lit || rolePageWaits()) && !!VQCardInfoMgr.Ins.GetHeroInfo(), FLAG.cardMaid, FLAG.spCard);
    const city = markOf(
        cityDots(),
        // The city's dot waits for the level of the job tab.
        lit =>
            MainCommon.CheckTeamLev(s_sys_open_limit.Ins.getLev(SYSTEM.jobTransfer)) &&
            (cityNews() || (MainCommon.CheckTeamLev(ENABLE_MAINCITY_ACT_FLAG_LEV) && (lit || cityOffers()))),
        ...[FLAG.mail, FLAG.gmLottery, FLAG.attMap, FLAG.bsnsSer, FLAG.guild, FLAG.actContinuousPayThree, FLAG.auction, FLAG.petCard],
    );
    const starUp = () => GMUpFlag.Ins.GetStarUpFlag(GOD_DOT.resting),
        enhances = (kind: number) => EquipEnhanceFlag.Ins.getFlagByType(kind);
    return {
        btRole_red: role,
        btMercenary_red3: {
            shows: () => !role.shows!() && (enhances(ENHANCE_DOT.enhance) || enhances(ENHANCE_DOT.magicRank)),
            draw: mark => ui.SetImg(mark, enhances(ENHANCE_DOT.enhance) ? 'vxbg1236_1_png' : 'vxbg1236_2_png'),
            on: { flags: [...role.on!.flags!, FLAG.equipEnhance] },
        },
        upgrade: markOf([[FLAG.role, ROLE_DOT.level]]),
        btPets_red: markOf(
            [FLAG.pet, FLAG.petEquip, FLAG.petStarUpAchieve, FLAG.surpriseGift8, FLAG.trainCardActivate],
            lit => lit && MainCommon.CheckTeamLev(PET_OPN_LEV),
        ),
        btMercenary_red: markOf([
            FLAG.gm,
            [FLAG.master, MASTER.godMercenaries],
            ...keysOf(FLAG.godMerTotal, GOD_HALL_DOT.totemLevel, GOD_HALL_DOT.totemStar),
            [FLAG.skinSkill, 0, FORM_TYPE.main],
            [FLAG.skinSkill, 0, FORM_TYPE.coop],
        ]),
        btMercenary_red2: { shows: starUp, on: { flags: [FLAG.gmUp] } },
        yfth: markOf([FLAG.gmSoulEquip], lit => lit && !starUp(), FLAG.gmUp),
        btForge_red: markOf([FLAG.equipCreate, FLAG.gmAmulet, FLAG.newJewelCompose]),
        btZz_red: markOf(
            [FLAG.jobTransfer, FLAG.roleSkill, FLAG.skillSoul],
            lit => lit || JOB_GROWTH_LINES.some(({ kind }) => hasLinePageDot(kind)),
            ...LINE_PAGE_FLAGS,
        ),
        btCity_red: {
            shows: city.shows,
            on: {
                ...city.on,
                // prettier-ignore
                events: [
                    EVT_WORLD_LEVEL, EVT_RANK_OVERVIEW, EVT_LIMITED_PACKAGES, EVT_ACTIVITY_INFO, EVT_ACTIVITY_LIST, EVT_LOTTERY_STAGE,
                    EVT_DRAW_ACTIVITY, EVT_WHEEL_DOUBLE, EVT_DAILY_RECHARGE, EVT_FREE_BUY_BOUGHT, EVT_FREE_BUY_COLLECTED, EVT_QMDB,
                ],
                attrs: [ATTR.worshipped, ATTR.isFirstRechargeFlag],
                achievements: [
                    DAILY_GOAL.loginDays,
                    115006,
                    GOAL.recruits,
                    GOAL.draws,
                    GOAL.loginGifts,
                    GOAL.threeDaysGift,
                    GOAL.sevenDaysGift,
                    GOAL.investmentFundGift,
                    GOAL.levelFundGift,
                ],
                activities: [ACTIVITY.levelFund, ACTIVITY.timedLevelFund, ACTIVITY.adventureChest, ACTIVITY.totalRecharge],
            },
        },
    };
}
