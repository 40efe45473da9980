import { UIMgr } from '#core';
import { ActOpFunc, CARD_KIND, DxtMgr, SHOP, ui, WND } from '#game';

/** Leads to a feature with what the caller gives besides; answers the id of its window, 0 for none. */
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
    3: () => open(WND.bag), // bag
    15: () => done(UIMgr.Ins.CloseAllWindow()), // monsters of the stage map
    16: () => open(WND.stageBoss),
    35: () => open(WND.bossHall),
    18: () => open(WND.worldMap),
    19: () => open(WND.shop, 25),
    601: () => open(WND.allShops, SHOP.premium),

    // Where the main tasks lead
    405: () => (ui.callWndFn(WND.stageBossPanel, 'onBossFight'), WND.stageBoss), // the stage's boss; once he is beaten, the next stage
    401: () => open(WND.role, 1),
    402: () => open(WND.jobHub, 2), // the hero's skills
    403: () => open(WND.freeGodMercenary), // the god mercenary that is given away
    404: () => open(WND.recruit), // recruiting

    // Equipment
    2: () => open(WND.equipmentWorkshop, 5),
    78: () => open(WND.equipmentWorkshop, 5),
    73: (type, uid) => open(WND.equipmentEnhance, type, uid), // enhancement of a worn piece
    143: () => open(WND.artifactBag), // god equipment

    // Cards, and the pages on which they grow
    5: () => open(WND.petHub, 1),
    174: () => open(WND.petHub, 2), // mercenaries, their stars
    23: () => open(WND.role, 3),
    26: () => open(WND.role, 4), // mount, wing
    24: () => open(WND.navigation, 5, 1),
    25: () => open(WND.navigation, 5, 2),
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
    281: () => open(WND.petFormation),
    306: () => open(WND.formation), // who fights: mercenaries, god mercenaries
    291: () => {
        // wedding ring
        open(WND.navigation, 13, 1);
        return open(WND.weddingRing, CARD_KIND.ring);
    },
    293: mainType => open(WND.cardPoints, mainType), // points
    308: (element, count, active) => open(WND.elementBuffTip, element, count, active),

    // Fights
    9: () => open(WND.activityMapHub, 2),
    121: () => open(WND.activityMapHub, 2),
    17: () => open(WND.activityMapHub, 3),
    14: () => open(WND.pvpHub), // arena
    80: () => open(WND.godRelic, CIRCLE_BOSS_ACT, WND.godRelic),
    90: () => open(WND.secondCircleBoss, CIRCLE_BOSS2_ACT, WND.secondCircleBoss),
    82: () => {
        open(WND.worldMap);
        return open(WND.worldBossBoard, WORLD_BOSS_ACT);
    },
    89: () => open(WND.teamHub, 7),
    274: () => open(WND.navigation, 11, 3), // copies for senior teams, for couples
    87: () => open(WND.escort),
    88: () => open(WND.escortRobList),
    276: () => open(WND.escortCartChoice),
    277: () => open(WND.escortLog),
    241: back => open(WND.expedition, back),
    260: () => open(WND.trialHub),
    282: () => open(WND.trialTower),
    242: () => open(WND.kingGodWayHub, 3),
    243: () => open(WND.kingGodWayHub, 4),
    244: () => open(WND.kingGodWayHub, 5),
    249: () => open(WND.chipDuel), // chips
    302: () => done(DxtMgr.Ins.reqEnter(1)),
    303: () => done(DxtMgr.Ins.reqEnter(2)),
    304: () => open(WND.vieBattle),
    305: () => open(WND.vieBattleShop),

    // What is done every day
    1: () => open(WND.navigation, 6, 1), // guild
    58: () => open(WND.loginCalendar),
    97: () => open(WND.dailyActivity),
    117: () => open(WND.dailyActivity),
    187: () => open(WND.dailyActivity),
    240: () => open(WND.kingGodWayHub, 2),
    220: () => open(WND.seniorTeamShop), // shop of the senior teams
    233: () => open(WND.zeroPricePackages),
    253: () => open(WND.exploration),
    280: () => open(WND.achievementGuide), // guide of the achievements
    286: () => done(ui.callWndFn(WND.createRole, 'CheckOpen')), // change of job
    289: () => open(WND.navigation, 11, 1),
    295: () => open(WND.marriagePackages), // marriage, its packages
    297: () => open(WND.luckyCat),

    // Payment
    12: () => open(WND.recharge),
    149: () => open(WND.recharge),
    142: () => open(WND.firstRecharge),
    146: () => open(WND.firstRecharge),
    216: () => open(WND.firstRecharge),
    152: () => open(WND.rechargeTiers, 2),
    234: () => open(WND.dailyFirstRecharge, 1),
    299: lev => open(WND.vipHub, 1, lev),
    300: lev => open(WND.vipHub, 2, lev),
    283: () => open(WND.welfareHall, WELFARE.fourTimes),
    301: () => open(WND.welfareHall, WELFARE.lifelongVip),
    309: () => open(WND.welfareHall, WELFARE.artifact),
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
