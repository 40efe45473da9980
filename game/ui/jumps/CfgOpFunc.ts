import { UIMgr } from '#core';
import { ActOpFunc, CARD_KIND, DxtMgr, JUMP, SHOP, ui, WND } from '#game';

/** Opens a feature with the arguments of the caller; returns the id of its window, 0 for none. */
type Jump = (...args: any[]) => number;

function open<K extends number>(...to: Parameters<typeof ui.openFor<K>>): number {
    ui.openFor<K>(...to);
    return to[0];
}

const done = (_: void): number => 0;

/** Pages of the welfare hall. */
enum WELFARE {
    lifelongVip = 9,
    fourTimes = 13,
    artifact = 33,
    mine = 34,
}

const WORLD_BOSS_ACT = 53,
    CIRCLE_BOSS_ACT = 55,
    CIRCLE_BOSS2_ACT = 56;

const JUMPS: Readonly<Record<number, Jump>> = {
    [JUMP.bag]: () => open(WND.bag),
    [JUMP.stageMonsters]: () => done(UIMgr.Ins.CloseAllWindow()),
    16: () => open(WND.stageBoss),
    [JUMP.bossHall]: () => open(WND.bossHall),
    18: () => open(WND.worldMap),
    [JUMP.voucherShop]: () => open(WND.shop, 25),
    601: () => open(WND.allShops, SHOP.premium),

    // Where the main tasks lead
    405: () => (ui.callWndFn(WND.stageBossPanel, 'onBossFight'), WND.stageBoss), // the stage's boss; once he is beaten, the next stage
    401: () => open(WND.role, 1),
    402: () => open(WND.jobHub, 2), // the hero's skills
    403: () => open(WND.freeGodMercenary), // the god mercenary that is given away
    404: () => open(WND.recruit),

    // Equipment
    2: () => open(WND.equipmentWorkshop, 5),
    78: () => open(WND.equipmentWorkshop, 5),
    73: (type, uid) => open(WND.equipmentEnhance, type, uid), // enhancement of a worn piece
    [JUMP.artifactBag]: () => open(WND.artifactBag),

    // Cards, and the pages on which they grow
    [JUMP.petHub]: () => open(WND.petHub, 1),
    174: () => open(WND.petHub, 2), // pets' stars
    [JUMP.mount]: () => open(WND.role, 3),
    [JUMP.wing]: () => open(WND.role, 4),
    [JUMP.talisman]: () => open(WND.navigation, 5, 1),
    [JUMP.godWeapon]: () => open(WND.navigation, 5, 2),
    27: () => open(WND.navigation, 5, 3),
    29: () => open(WND.navigation, 5, 4),
    28: () => open(WND.navigation, 5, 5),
    40: () => open(WND.navigation, 10, 1),
    41: () => open(WND.navigation, 10, 2),
    42: () => open(WND.navigation, 10, 3),
    30: () => open(WND.navigation, 10, 4),
    43: () => open(WND.navigation, 10, 5),
    105: () => open(WND.godMercenaryMain, 1),
    150: () => open(WND.godMercenaryMain, 2),
    [JUMP.petFormation]: () => open(WND.petFormation),
    [JUMP.godFormation]: () => open(WND.formation),
    [JUMP.weddingRing]: () => {
        open(WND.navigation, 13, 1);
        return open(WND.weddingRing, CARD_KIND.ring);
    },
    [JUMP.cardPoints]: mainType => open(WND.cardPoints, mainType),
    [JUMP.elementBuffTip]: (element, count, active) => open(WND.elementBuffTip, element, count, active),

    // Fights
    9: () => open(WND.activityMapHub, 2),
    [JUMP.materialMaps]: () => open(WND.activityMapHub, 2),
    [JUMP.equipmentCopy]: () => open(WND.activityMapHub, 3),
    14: () => open(WND.pvpHub), // arena
    80: () => open(WND.godRelic, CIRCLE_BOSS_ACT, WND.godRelic),
    90: () => open(WND.secondCircleBoss, CIRCLE_BOSS2_ACT, WND.secondCircleBoss),
    [JUMP.worldBoss]: () => {
        open(WND.worldMap);
        return open(WND.worldBossBoard, WORLD_BOSS_ACT);
    },
    [JUMP.seniorCopy]: () => open(WND.teamHub, 7),
    [JUMP.marriageCopy]: () => open(WND.navigation, 11, 3),
    [JUMP.escort]: () => open(WND.escort),
    [JUMP.escortRob]: () => open(WND.escortRobList),
    276: () => open(WND.escortCartChoice),
    277: () => open(WND.escortLog),
    [JUMP.expedition]: back => open(WND.expedition, back),
    [JUMP.trialHub]: () => open(WND.trialHub),
    [JUMP.trialTower]: () => open(WND.trialTower),
    [JUMP.firstElementTrial]: () => open(WND.kingGodWayHub, 3),
    243: () => open(WND.kingGodWayHub, 4),
    244: () => open(WND.kingGodWayHub, 5),
    249: () => open(WND.chipDuel), // chips
    302: () => done(DxtMgr.Ins.reqEnter(1)),
    303: () => done(DxtMgr.Ins.reqEnter(2)),
    [JUMP.vieBattle]: () => open(WND.vieBattle),
    [JUMP.vieBattleShop]: () => open(WND.vieBattleShop),

    // What is done every day
    1: () => open(WND.navigation, 6, 1), // guild
    [JUMP.loginCalendar]: () => open(WND.loginCalendar),
    [JUMP.dailyActivity]: () => open(WND.dailyActivity),
    117: () => open(WND.dailyActivity),
    [JUMP.dailyTasks]: () => open(WND.dailyActivity),
    [JUMP.kingGodWay]: () => open(WND.kingGodWayHub, 2),
    [JUMP.seniorTeamShop]: () => open(WND.seniorTeamShop),
    [JUMP.zeroPricePackages]: () => open(WND.zeroPricePackages),
    253: () => open(WND.exploration),
    [JUMP.achievementGuide]: () => open(WND.achievementGuide),
    [JUMP.jobChange]: () => done(ui.callWndFn(WND.createRole, 'CheckOpen')),
    289: () => open(WND.navigation, 11, 1),
    295: () => open(WND.marriagePackages),
    297: () => open(WND.luckyCat),

    // Payment
    [JUMP.recharge]: () => open(WND.recharge),
    [JUMP.rechargeForPosition]: () => open(WND.recharge),
    [JUMP.dailyRecharge]: () => open(WND.firstRecharge),
    [JUMP.firstRecharge]: () => open(WND.firstRecharge),
    [JUMP.firstRechargeStep]: () => open(WND.firstRecharge),
    [JUMP.rechargeTiers]: () => open(WND.rechargeTiers, 2),
    [JUMP.dailyFirstRecharge]: () => open(WND.dailyFirstRecharge, 1),
    [JUMP.freeVip]: lev => open(WND.vipHub, 1, lev),
    [JUMP.vip]: lev => open(WND.vipHub, 2, lev),
    [JUMP.fourTimesRecharge]: () => open(WND.welfareHall, WELFARE.fourTimes),
    [JUMP.lifelongVip]: () => open(WND.welfareHall, WELFARE.lifelongVip),
    [JUMP.artifactPrivilege]: () => open(WND.welfareHall, WELFARE.artifact),
    311: () => open(WND.welfareHall, WELFARE.mine),
};

/**
 * Leads the player to a feature by the number that tables and buttons have for it.
 * @param args what the feature wants besides: a level, a card kind, an item with its count @returns id of the window
 */
export function CfgOpFunc(opId: number, ...args: unknown[]): number {
    if (opId === 45 || opId === 48) return done(ActOpFunc(opId));
    return JUMPS[opId]?.(...args) ?? 0;
}
