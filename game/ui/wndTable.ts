import { classesIn, classNameOf, type DisplayObjectContainer, type Maker } from '#engine';
import {
    DclIns,
    MAX_WND_ID,
    TapMeaning,
    UIMgr,
    WND_CLOSEALL_ESC,
    WND_INFO,
    WND_RL,
    type UIBase,
    type UISkinBase,
    type WND_REG,
} from '#core';
import { ui, UpdPayWnd, VEILED_WINDOWS, WND } from '#game';
import { TEXT } from '#texts';

/** Windows inside others: the outer one, the inner ones, and how they are opened where that matters. */
const RELATIONS: [parent: number, children: number[], relations?: number[]][] = [
    [WND.equipmentWorkshop, [WND.equipmentCreation, WND.amuletWorkshop, WND.jewelCompose]],
    [WND.role, [WND.roleHero]],
    [WND.role, [WND.growthLine], [4, 5]],
    [WND.navigation, [WND.growthLine], [6, 7, 10, 11, 12, 13, 15, 16, 17, 18]],
    [WND.navigation, [WND.skinWardrobe, WND.firstDrugPage, WND.marriagePackages, WND.couple]],
    [WND.navigation, [WND.weddingRing], [26]],
    [WND.lowNavigation, [WND.ringTask]],
    [WND.jobHub, [WND.jobTransfer, WND.roleSkills, WND.jobGrowthEntries]],
    [WND.activityMapHub, [WND.petChallenge, WND.materialMaps, WND.equipmentCopy]],
    [WND.petHub, [WND.petTraining, WND.petStars, WND.petSkills, WND.petActivationItems, WND.petEquipment]],
    [WND.tutorHub, [WND.tutor, WND.pupils, WND.tutorApplications, WND.recommendedPupils]],
    [WND.serverWarHub, [WND.serverWar, WND.weeklyWar]],
    [WND.worldMap, [WND.worldBossBoard]],
    [WND.teamHub, [WND.teamCopy, WND.equipmentTeamCopy, WND.seniorTeamCopy]],
    [WND.pvpHub, [WND.glory, WND.arena]],
    [
        WND.cardPoints,
        [
            WND.petPointsPage1,
            WND.petPointsPage2,
            WND.petPointsPage3,
            WND.petPointsPage4,
            WND.petPointsPage5,
            WND.petPointsPage6,
            WND.godMercenaryPointsPage1,
            WND.godMercenaryPointsPage2,
            WND.godMercenaryPointsPage3,
            WND.godMercenaryPointsPage4,
            WND.godMercenaryPointsPage5,
            WND.godMercenaryPointsPage6,
        ],
    ],
    [WND.skillTabs, [WND.skillTabsFirstPage, WND.skillSouls]],
    [WND.cardPointRankHub, [WND.cardPointRank, WND.crossServerCardPointRank, WND.crossServerCardTopFive]],
    [WND.callTabs, [WND.mateCall, WND.godMercenaryCall]],
    [WND.amuletBench, [WND.amuletBenchPair, WND.amuletBenchRecast]],
    [WND.handbooks, [WND.godMercenaryHandbook, WND.artifactHandbook]],
    [WND.multiTeamSetup, [WND.multiTeamOverview, WND.multiTeamEditor]],
    [
        WND.godMercenaryMain,
        [WND.godMercenaryInfo, WND.godMercenaryStars, WND.godMercenaryEquipment, WND.godMercenaryLevelUp, WND.godMercenaryGear],
    ],
    [WND.godMercenaryHub, [WND.godMercenaryList, WND.elementTotems, WND.kingTotems]],
    [WND.compose, [WND.composeRecipes, WND.composeSoulItems, WND.composeRecipesSingleTab]],
    [
        WND.loopAchievementHub,
        [WND.loopAchievementMaps, WND.loopAchievementGoals, WND.loopAchievementPackages, WND.dailyRechargeSteps, WND.severalDaysRecharge],
    ],
    [WND.shareHub, [WND.shareCountRewards, WND.shareInviteRewards, WND.shareFriendLevels, WND.shareFriendMaps, WND.shareInviteRank]],
    [WND.shareEventHub, [WND.shareEventFriendMaps, WND.shareEventRank]],
    [WND.brandShareHub, [WND.brandSharePage, WND.brandInvitePage, WND.brandGiftPage]],
    [WND.vipHub, [WND.vipLevels, WND.freeVip]],
    [WND.rechargeTierGiftHub, [WND.lowerRechargeTierGift, WND.higherRechargeTierGift]],
    [
        WND.recharge,
        [WND.rechargePackages, WND.firstRechargePackages, WND.dailyPackages, WND.monthlyPackages, WND.weeklyPackages, WND.materialPackages],
    ],
    [WND.yearBoss, [WND.yearBossRooms, WND.yearBossRoom]],
    [WND.guildRaceRankHub, [WND.guildRacePointRank, WND.guildRaceRankAwards, WND.guildRaceAuctionGifts]],
    [WND.petDungeonHub, [WND.petDungeon, WND.petDungeonLog]],
    [WND.petDungeon, [WND.petDungeonRooms, WND.petDungeonRoom]],
    [WND.lightPetShopFrame, [WND.lightPetShop]],
    [WND.petEquipmentHouse, [WND.petEquipmentBoxes, WND.petEquipmentCompose, WND.petEquipmentDecompose, WND.petEquipmentDismantle]],
];

export function InitWndIDRL(): boolean {
    for (const [parent, children, relations = [0]] of RELATIONS) {
        for (const relation of relations) for (const id of children) WND_RL[relation * MAX_WND_ID + id] = parent;
    }
    return true;
}

/** Name of each window's class by its id, and the id by the name. */
export const WND_ID_CFG: { [name: string]: number | string | undefined; [id: number]: string | undefined } = {};

const registered = new Set<unknown>();

/**
 * Makes every window known that says so itself, by a `static wnd` of its own. To be called again when further scripts have
 * come; windows that were taken out of the table meanwhile stay out.
 */
export function RegAllWndEx(): boolean {
    for (const type of classesIn('vq.game.')) {
        if (!Object.hasOwn(type, 'wnd') || registered.has(type)) continue;
        registered.add(type);
        // Each class has a controller of its own, not that of its base.
        if (!Object.hasOwn(type, 'Ins')) DclIns(type as Maker);
        const { id, stays, need_black, ...info } = (type as unknown as { wnd: WND_REG }).wnd;
        const mask = need_black ? (info.zVal ?? id) : undefined,
            ani = mask !== undefined && !info.selfRmv;
        WND_INFO[id] = {
            cls: type as unknown as { Ins: UIBase<any> },
            ani,
            ...info,
            need_black: mask,
            masksPopUps: VEILED_WINDOWS.includes(id),
        };
        if (stays) WND_CLOSEALL_ESC[id] = true;
        const name = classNameOf(type).replace(/.*\./, '');
        WND_ID_CFG[id] = name;
        WND_ID_CFG[name] = id;
    }
    if (WND_INFO[WND.blackMask]) WND_INFO.BlackID = WND.blackMask;
    UpdPayWnd();
    UIMgr.Ins.onUnknownWindow = ui.tellNotOpen;
    TapMeaning.Ins.onRefused = why => ui.refuse(why === 'what is there has just changed' ? TEXT.stateChanged : TEXT.tappedTooFast);
    // The files of an earlier build are deleted some time after the next one has come.
    UIMgr.Ins.onSkinFailed = () => ui.refuse(TEXT.windowNeedsNewVersion);
    return InitWndIDRL();
}

/** Opens a window inside another one. */
export function OpenSubWnd(id: number, parentSkin: UISkinBase | null | undefined): boolean {
    return UIMgr.Ins.OpenWindow(id, (parentSkin as { subWndG?: DisplayObjectContainer } | null | undefined)?.subWndG ?? null);
}
