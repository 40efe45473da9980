import type { DisplayObject } from '#engine';
import { UIMgr, UISkinBase, WND_INFO } from '#core';
import {
    ActOpFunc,
    BattleMgr,
    BtlPosActMgr,
    BUDDY_LIST,
    CARD_KIND,
    COPY_TAB,
    DxtMgr,
    EquipMgr,
    EVENT_GROUP,
    GOD_MER_RES_OPEN_LEV,
    GOD_TAB,
    IOSComponentMgr,
    JOB_TAB,
    JUMP,
    KING_WAY_TAB,
    MAID_TAB,
    MainCommon,
    MapMonsMgr,
    MARRIAGE_TAB,
    NAV_PAGE,
    isHeldByRank,
    openGuild,
    PERSONAL_BOSS_OPN_LEV,
    PET_TAB,
    POS_KIND,
    PVP_TAB,
    ROLE_TAB,
    SerTimeMgr,
    SHOP,
    TEAM_TAB,
    TREASURE_TAB,
    ui,
    UIFlyWndMgr,
    VEILED_WINDOWS,
    VIP_TAB,
    VQCardInfoMgr,
    WAR_TAB,
    WND,
    WndBattleChatEx,
    WndCreateRole,
    WndNavMgr,
    WORKSHOP_TAB,
    WORLD_MAP_TAB,
    HALL_TAB,
    ACT_TYPE,
    GO_TYPE,
    CLIMB,
    clockText,
} from '#game';
import { TEXT } from '#texts';

/** Opens a feature with the arguments of the caller; returns the id of its window, 0 for none. */
interface Jump {
    (...args: any[]): number;
    /** The window without which the jump leads nowhere. */
    needs?: number;
    pays?: true;
}

function open<K extends number>(...to: Parameters<typeof ui.openFor<K>>): number {
    ui.openFor<K>(...to);
    return to[0];
}

/** The player has a wedding package, or is married without one. */
const hasWedding = () => ui.callInsFn('MarriageMgr', 'isBuyed') || ui.callInsFn('MarriageMgr', 'isMarried');

const needs = (wnd: number, jump: Jump): Jump => Object.assign(jump, { needs: wnd });

function to<K extends number>(...target: Parameters<typeof ui.openFor<K>>): Jump {
    return needs(target[0], () => open<K>(...target));
}

/** Leads to a payment, which some platforms must not show. */
const pays = (jump: Jump): Jump => Object.assign(jump, { pays: true });

const done = (_: void): number => 0;

/** Leads to the stage, where the team fights by itself. Returns no window unless the player is there already. */
function toStage(then: () => number = () => 0): number {
    let opened = 0;
    BattleMgr.Ins.leaveForStage(() => (opened = then()));
    return opened;
}

/** To the next of the bosses that stand on the stage. */
function toMapBoss(): number {
    const next = MapMonsMgr.Ins.GetFstMons(),
        wait = MapMonsMgr.Ins.GetNextTime() - SerTimeMgr.Ins.NowRelSec;
    if (next) return open(WND.experienceBoss, next.mSvrId);
    if (wait > 0) ui.refuse(TEXT.nextExpBossIn, clockText(wait));
    return 0;
}

/** These jumps have the same number in `ActOpFunc`. */
const ACTIVITY_JUMPS: readonly number[] = [GO_TYPE.openingBoss, GO_TYPE.godCalls];

const JUMPS: Readonly<Record<number, Jump>> = {
    [JUMP.bag]: to(WND.bag),
    [JUMP.stageMonsters]: (isForRing = false) => toStage(isForRing ? toMapBoss : undefined),
    [JUMP.stageBoss]: () => toStage(() => open(WND.stageBoss)),
    // Where the last fight against an area's boss began.
    [JUMP.bossHall]: needs(WND.areaBossDetail, () => done(ui.callInsFn('HuntBossMgr', 'goBack'))),
    [JUMP.worldMap]: to(WND.worldMap),
    [JUMP.shops]: to(WND.allShops, SHOP.premium),
    [JUMP.premiumShop]: to(WND.allShops, SHOP.premium),

    [JUMP.taskStageBoss]: () => toStage(() => (WndBattleChatEx.Ins.onBossFight(), WND.stageBoss)), // the stage's boss; once he is beaten, the next stage
    [JUMP.taskHero]: to(WND.role, ROLE_TAB.hero),
    [JUMP.taskSkills]: to(WND.jobHub, JOB_TAB.skills), // the hero's skills
    [JUMP.taskFreeGodMercenary]: to(WND.freeGodMercenary), // the god mercenary that is given away
    [JUMP.taskRecruit]: needs(WND.recruit, () => (MainCommon.requireLevel(GOD_MER_RES_OPEN_LEV) ? open(WND.recruit) : 0)),
    // Levels, which the team earns by itself until the role's rank holds it back.
    [JUMP.taskLevels]: () =>
        isHeldByRank() ? open(WND.roleRankUp) : toStage(() => done(UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.teamFightsForExp))),
    [JUMP.taskPurchase]: to(WND.allShops, SHOP.giftMoney), // any purchase: tasks pay in this shop's currency

    // Equipment
    [JUMP.equipmentCreation]: to(WND.equipmentWorkshop, WORKSHOP_TAB.creation),
    [JUMP.goldenForge]: to(WND.equipmentWorkshop, WORKSHOP_TAB.creation),
    // Without a piece, the first that the hero wears.
    [JUMP.equipmentEnhance]: needs(WND.equipmentEnhance, (type = EquipMgr.Ins.nextWorn(0, 1)?.TypeID, uid = 0) =>
        type ? open(WND.equipmentEnhance, type, uid) : open(WND.role, ROLE_TAB.hero),
    ),
    [JUMP.artifactBag]: to(WND.artifactBag),

    // Cards, and the pages on which they grow
    [JUMP.petHub]: to(WND.petHub, PET_TAB.training),
    [JUMP.petStars]: to(WND.petHub, PET_TAB.stars),
    [JUMP.mount]: to(WND.role, ROLE_TAB.mount),
    [JUMP.wing]: to(WND.role, ROLE_TAB.wing),
    [JUMP.talisman]: to(WND.navigation, NAV_PAGE.treasures, TREASURE_TAB.talisman),
    [JUMP.godWeapon]: to(WND.navigation, NAV_PAGE.treasures, TREASURE_TAB.godWeapon),
    [JUMP.formation]: to(WND.navigation, NAV_PAGE.treasures, TREASURE_TAB.formation),
    [JUMP.beast]: to(WND.navigation, NAV_PAGE.treasures, TREASURE_TAB.beast),
    [JUMP.state]: to(WND.navigation, NAV_PAGE.treasures, TREASURE_TAB.state),
    [JUMP.maid]: to(WND.navigation, NAV_PAGE.maids, MAID_TAB.maid),
    [JUMP.warBook]: to(WND.navigation, NAV_PAGE.maids, MAID_TAB.warBook),
    [JUMP.godSpear]: to(WND.navigation, NAV_PAGE.maids, MAID_TAB.godSpear),
    [JUMP.lineage]: to(WND.navigation, NAV_PAGE.maids, MAID_TAB.lineage),
    [JUMP.specialArmour]: to(WND.navigation, NAV_PAGE.maids, MAID_TAB.specialArmour),
    [JUMP.godMercenaries]: to(WND.godMercenaryMain, GOD_TAB.info),
    [JUMP.godMercenaryStars]: to(WND.godMercenaryMain, GOD_TAB.stars),
    [JUMP.petFormation]: to(WND.petFormation),
    [JUMP.godFormation]: to(WND.formation),
    [JUMP.weddingRing]: needs(WND.weddingRing, () => {
        // The ring comes with a wedding.
        if (!VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.ring).length) return CfgOpFunc(JUMP.marriage);
        if (!WndNavMgr.Ins.checkOpenLev(NAV_PAGE.weddingRing, 1, true)) return 0;
        open(WND.navigation, NAV_PAGE.weddingRing);
        return open(WND.weddingRing, CARD_KIND.ring);
    }),
    [JUMP.cardPoints]: needs(WND.cardPoints, mainType => open(WND.cardPoints, mainType)),
    [JUMP.elementBuffTip]: needs(WND.elementBuffTip, (element, count, active) => open(WND.elementBuffTip, element, count, active)),

    // Fights
    [JUMP.materialCopy]: needs(WND.materialMaps, to(WND.activityMapHub, COPY_TAB.materials)),
    [JUMP.materialMaps]: needs(WND.materialMaps, to(WND.activityMapHub, COPY_TAB.materials)),
    [JUMP.equipmentCopy]: to(WND.activityMapHub, COPY_TAB.equipment),
    [JUMP.arena]: to(WND.pvpHub, PVP_TAB.arena),
    [JUMP.glory]: to(WND.pvpHub, PVP_TAB.glory),
    [JUMP.godRelic]: to(WND.godRelic),
    [JUMP.circleBoss]: to(WND.secondCircleBoss, ACT_TYPE.circleBoss2, WND.secondCircleBoss),
    [JUMP.worldBoss]: needs(WND.worldBossBoard, () => open(WND.worldMap, WORLD_MAP_TAB.worldBoss)),
    [JUMP.seniorCopy]: to(WND.teamHub, TEAM_TAB.senior),
    [JUMP.marriageCopy]: needs(WND.marriageCopy, to(WND.navigation, NAV_PAGE.marriage, MARRIAGE_TAB.copy)),
    [JUMP.escort]: to(WND.escort),
    [JUMP.escortRob]: to(WND.escortRobList),
    [JUMP.escortCartChoice]: to(WND.escortCartChoice),
    [JUMP.escortLog]: to(WND.escortLog),
    [JUMP.petDungeon]: to(WND.petDungeonHub),
    [JUMP.petShop]: to(WND.shop, SHOP.pets),
    [JUMP.expedition]: needs(WND.expedition, back => open(WND.expedition, back)),
    [JUMP.trialHub]: to(WND.trialHub),
    [JUMP.trialTower]: to(WND.trialTower),
    [JUMP.firstElementTrial]: to(WND.elementTower, ACT_TYPE.fireTrial),
    [JUMP.secondElementTrial]: to(WND.elementTower, ACT_TYPE.waterTrial),
    [JUMP.thirdElementTrial]: to(WND.elementTower, ACT_TYPE.woodTrial),
    [JUMP.chipDuel]: to(WND.chipDuel),
    [JUMP.firstClimb]: () => done(DxtMgr.Ins.reqEnter(CLIMB.first)),
    [JUMP.secondClimb]: () => done(DxtMgr.Ins.reqEnter(CLIMB.second)),
    [JUMP.serverWar]: to(WND.serverWarHub, WAR_TAB.war),
    [JUMP.vieBattle]: to(WND.vieBattle),
    [JUMP.vieBattleShop]: to(WND.vieBattleShop),

    // What is done every day
    [JUMP.guild]: needs(WND.guild, () => openGuild()),
    [JUMP.friends]: to(WND.friends, BUDDY_LIST.followed),
    [JUMP.dailyActivity]: to(WND.dailyActivity),
    [JUMP.positionOffer]: () => done(BtlPosActMgr.Ins.offerNext(POS_KIND.godMercenary)),
    // Until the personal bosses open, this leads to the boss of the stage.
    [JUMP.dailyBosses]: needs(WND.activityMapHub, () =>
        MainCommon.CheckOpen(PERSONAL_BOSS_OPN_LEV) ? open(WND.activityMapHub, COPY_TAB.personalBoss) : CfgOpFunc(JUMP.taskStageBoss),
    ),
    [JUMP.dailyTasks]: to(WND.dailyActivity),
    [JUMP.kingGodWay]: to(WND.kingGodWayHub, KING_WAY_TAB.shop),
    [JUMP.seniorTeamShop]: to(WND.seniorTeamShop),
    [JUMP.zeroPricePackages]: to(WND.zeroPricePackages),
    [JUMP.exploration]: to(WND.exploration),
    // An arrow, which points into the window in front.
    [JUMP.achievementGuide]: needs(WND.achievementGuide, () => done(ui.openFor(WND.achievementGuide))),
    [JUMP.jobChange]: () => done(WndCreateRole.Ins.CheckOpen()),
    [JUMP.marriage]: needs(WND.couple, () => open(WND.navigation, hasWedding() ? NAV_PAGE.marriage : NAV_PAGE.marriagePackages)),
    [JUMP.marriagePackages]: needs(WND.marriagePackages, to(WND.navigation, NAV_PAGE.marriagePackages)),
    [JUMP.luckyCat]: to(WND.luckyCat),
    [JUMP.openingEvents]: to(WND.eightDayHub, EVENT_GROUP.opening),

    // Payment
    [JUMP.recharge]: pays(to(WND.recharge)),
    [JUMP.dailyRecharge]: pays(to(WND.dailyFirstRecharge, 1)),
    [JUMP.firstRecharge]: pays(to(WND.firstRecharge)),
    [JUMP.firstRechargeStep]: pays(to(WND.firstRecharge)),
    [JUMP.rechargeTiers]: pays(to(WND.rechargeTiers, 2)),
    [JUMP.dailyFirstRecharge]: pays(to(WND.dailyFirstRecharge, 1)),
    [JUMP.freeVip]: needs(WND.vipHub, lev => open(WND.vipHub, VIP_TAB.free, lev)),
    [JUMP.vip]: needs(WND.vipHub, lev => open(WND.vipHub, VIP_TAB.paid, lev)),
    [JUMP.fourTimesRecharge]: to(WND.welfareHall, HALL_TAB.fourTimesRecharge),
    [JUMP.lifelongVip]: to(WND.welfareHall, HALL_TAB.lifelongVipCard),
    [JUMP.artifactPrivilege]: to(WND.welfareHall, HALL_TAB.artifactPrivilege),
    [JUMP.minePrivilege]: to(WND.welfareHall, HALL_TAB.minePrivilege),
};

/** Whether a jump leads anywhere. A button for one that doesn't is hidden. */
export function canJump(opId: number): boolean {
    const jump = JUMPS[opId];
    if (jump?.pays && !IOSComponentMgr.Ins.isPayVisible()) return false;
    return jump ? !jump.needs || ui.isBuilt(jump.needs) : ACTIVITY_JUMPS.includes(opId);
}

/**
 * Leads the player to a feature by the number that tables and buttons have for it.
 * @param args what the feature wants besides: a level, a card kind, an item with its count @returns id of the window
 */
export function CfgOpFunc(opId: number, ...args: unknown[]): number {
    if (!canJump(opId)) return opId ? done(ui.tellNotOpen()) : 0;
    return toFront(() => JUMPS[opId]?.(...args) ?? done(ActOpFunc(opId)));
}

/** The way back of a fight whose result closes by itself: what the player has opened meanwhile stays in front. */
export function leadBack(opId: number): void {
    if (canJump(opId)) JUMPS[opId]?.();
}

/** `ui.openFor` from a tip, a question or a shop. */
export function openInFront<K extends number>(...to: Parameters<typeof ui.openFor<K>>): void {
    toFront(() => open<K>(...to));
}

/** Whether a window hides what lies behind it. Bars, banners and the guide's hand don't. */
const hides = (it: DisplayObject): it is UISkinBase =>
    it instanceof UISkinBase && UIMgr.Ins.IsWndOpn(it.ID) && (WND_INFO[it.ID]?.need_black !== undefined || VEILED_WINDOWS.includes(it.ID));

/** The place may open, or be open, behind other windows: these close. What comes with it stays. */
function toFront(jump: () => number): number {
    const layers = UIMgr.Ins.children,
        before = layers.filter(hides),
        target = jump(),
        place = UIMgr.Ins.QuerySkin(target);
    if (!place || !UIMgr.Ins.IsWndOpn(target)) return target;
    const after = layers.filter(hides),
        depth = layers.findIndex(it => it instanceof UISkinBase && it.contains(place));
    for (const it of before.filter(it => layers.indexOf(it) > depth)) UIMgr.Ins.CloseWindow(it.ID);
    // The result of a fight leads back to where that began, in front of the place or instead of it.
    return layers.some(it => hides(it) && !after.includes(it)) ? toFront(jump) : target;
}
