import { getClass } from '#engine';
import { UIMgr } from '#core';
import { ActOpFunc, DxtMgr, ui } from '#game';

/** Leads to a feature with what the caller gives besides; answers the id of its window, 0 for none. */
type Jump = (...args: any[]) => number;

function open<K extends number>(...to: Parameters<typeof ui.openFor<K>>): number {
    ui.openFor<K>(...to);
    return to[0];
}

/** A window whose feature chooses the id. */
function openClass(name: string, ...args: unknown[]): number {
    const id = (getClass(`vq.game.${name}`) as { wnd?: { id: number } } | undefined)?.wnd?.id;
    return id ? open(id, ...args) : 0;
}

const done = (_: void): number => 0;

/** Pages of the welfare hall. */
enum WELFARE {
    lifelongVip = 9,
    fourTimes = 13,
    artifact = 33,
    mine = 34,
}

const ROLE = 676,
    PETS = 677,
    GOD_MERCENARY = 205,
    WORKSHOP = 705,
    SHOP = 701,
    NAV = 544,
    ACTIVITY_MAP = 744,
    BOSS_HALL = 612,
    WORLD_MAP = 313,
    WORLD_BOSS = 312,
    TEAMS = 308,
    WELFARE_HALL = 520,
    VIP = 241,
    RECHARGE = 233,
    FIRST_RECHARGE = 227,
    RING = 450,
    DAILY = 784,
    KING_WAY = 981,
    EXPLORE = 467,
    TRIAL = 354,
    TRIAL_TOWER = 353;
const RING_TYPE = 26,
    WORLD_BOSS_ACT = 53,
    CIRCLE_BOSS_ACT = 55,
    CIRCLE_BOSS2_ACT = 56;

const JUMPS: Readonly<Record<number, Jump>> = {
    3: () => open(691), // bag
    15: () => done(UIMgr.Ins.CloseAllWindow()), // monsters of the stage map
    16: () => open(BOSS_HALL),
    35: () => open(BOSS_HALL),
    18: () => open(WORLD_MAP),
    19: () => open(SHOP, 25),

    // Where the main tasks lead
    401: () => open(ROLE, 1),
    402: () => open(711, 2), // the hero's skills
    403: () => open(920), // the god mercenary that is given away
    404: () => open(99), // recruiting

    // Equipment
    2: () => open(WORKSHOP, 5),
    78: () => open(WORKSHOP, 5),
    73: (type, uid) => open(139, type, uid), // enhancement of a worn piece
    143: () => open(82), // god equipment

    // Cards, and the pages on which they grow
    5: () => open(PETS, 1),
    174: () => open(PETS, 2), // mercenaries, their stars
    23: () => open(ROLE, 3),
    26: () => open(ROLE, 4), // mount, wing
    24: () => open(NAV, 5, 1),
    25: () => open(NAV, 5, 2),
    27: () => open(NAV, 5, 3),
    29: () => open(NAV, 5, 4),
    28: () => open(NAV, 5, 5),
    40: () => open(NAV, 10, 1),
    41: () => open(NAV, 10, 2),
    42: () => open(NAV, 10, 3),
    30: () => open(NAV, 10, 4),
    43: () => open(NAV, 10, 5),
    105: () => open(GOD_MERCENARY, 1),
    150: () => open(GOD_MERCENARY, 2),
    281: () => open(487),
    306: () => open(486), // who fights: mercenaries, god mercenaries
    291: () => {
        // wedding ring
        open(NAV, 13, 1);
        return open(RING, RING_TYPE);
    },
    293: mainType => open(835, mainType), // points
    308: (element, count, active) => openClass('WndGMBuffTip', element, count, active),

    // Fights
    9: () => open(ACTIVITY_MAP, 2),
    121: () => open(ACTIVITY_MAP, 2),
    17: () => open(ACTIVITY_MAP, 3),
    14: () => open(752), // arena
    80: () => open(943, CIRCLE_BOSS_ACT, 943),
    90: () => open(303, CIRCLE_BOSS2_ACT, 303),
    82: () => {
        open(WORLD_MAP);
        return open(WORLD_BOSS, WORLD_BOSS_ACT);
    },
    89: () => open(TEAMS, 7),
    274: () => open(NAV, 11, 3), // copies for senior teams, for couples
    87: () => openClass('WndDartMain'),
    88: () => openClass('WndDartRob'),
    276: () => openClass('WndDartSelect'),
    277: () => openClass('WndDartLog'),
    241: back => open(316, back),
    260: () => open(TRIAL),
    282: () => open(TRIAL_TOWER),
    242: () => open(KING_WAY, 3),
    243: () => open(KING_WAY, 4),
    244: () => open(KING_WAY, 5),
    249: () => open(946), // chips
    302: () => done(DxtMgr.Ins.reqEnter(1)),
    303: () => done(DxtMgr.Ins.reqEnter(2)),
    304: () => open(884),
    305: () => openClass('WndShopSSJS'),

    // What is done every day
    1: () => open(NAV, 6, 1), // guild
    58: () => open(745),
    97: () => open(DAILY),
    117: () => open(DAILY),
    187: () => open(DAILY),
    240: () => open(KING_WAY, 2),
    220: () => open(712), // shop of the senior teams
    233: () => open(736),
    253: () => open(EXPLORE),
    280: () => open(53), // guide of the achievements
    286: () => open(537, 0), // new name of the role
    289: () => open(NAV, 11, 1),
    295: () => openClass('WndMarriageFeast'), // marriage, its packages
    297: () => openClass('WndCat'),

    // Payment
    12: () => open(RECHARGE),
    149: () => open(RECHARGE),
    142: () => open(FIRST_RECHARGE),
    146: () => open(FIRST_RECHARGE),
    216: () => open(FIRST_RECHARGE),
    152: () => open(245, 2),
    234: () => open(246, 1),
    299: lev => open(VIP, 1, lev),
    300: lev => open(VIP, 2, lev),
    283: () => open(WELFARE_HALL, WELFARE.fourTimes),
    301: () => open(WELFARE_HALL, WELFARE.lifelongVip),
    309: () => open(WELFARE_HALL, WELFARE.artifact),
    311: () => open(WELFARE_HALL, WELFARE.mine),
};

/**
 * Leads the player to a feature by the number that tables and buttons have for it.
 * @param args what the feature wants besides: a level, a card kind, an item with its count @returns id of the window
 */
export function CfgOpFunc(opId: number, ...args: unknown[]): number {
    if (opId === 45 || opId === 48) return done(ActOpFunc(opId));
    return JUMPS[opId]?.(...args) ?? 0;
}
