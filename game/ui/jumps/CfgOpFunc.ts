import { getClass } from '#engine';
import { ActOpFunc, ui } from '#game';

/** A window by its id or, where the feature chooses that, by its class; then what it is opened with. */
type Target = readonly [wnd: number | string, ...args: unknown[]];

const GROWTH = 473, NAV = 544, VIP = 241, SHOP = 701, ACTIVITY_MAP = 744, MAIN_CITY = 822;
const FREE_VIP_TAB = 1, VIP_TAB = 2;

/** Where each feature is. What the caller gives besides follows the arguments here. */
const TARGETS: Readonly<Record<number, Target>> = {
    2: [705, 2],                    // equipment workshop: stars
    3: [691],                       // bag
    5: [677],                       // mercenaries
    12: [233],                      // recharge
    15: [MAIN_CITY],                // monsters of the stage map
    16: [612], 35: [612],           // hall of the bosses
    17: [ACTIVITY_MAP, 3],
    18: [313],                      // world map
    19: [SHOP, 25],

    // Pages on which cards grow
    23: [GROWTH, 5], 26: [GROWTH, 4], 291: [GROWTH, 26],
    24: [NAV, 5, 1], 25: [NAV, 5, 2], 27: [NAV, 5, 3], 28: [NAV, 5, 5], 29: [NAV, 5, 4],
    30: [NAV, 10, 4], 40: [NAV, 10, 1], 41: [NAV, 10, 2], 42: [NAV, 10, 3], 43: [NAV, 10, 5],
    105: [205, 1], 150: [205, 1],   // god mercenaries
    174: [554, 1],                  // a mercenary's stars

    // Fights
    58: [745], 59: [ACTIVITY_MAP, 1],
    73: [705, 1],                   // equipment workshop: enhancement
    78: [705, 3],
    80: [943, 55], 90: [943, 56],   // circle bosses
    82: [308, 2],                   // team copies
    87: ['WndDartMain'], 88: ['WndDartRob'], 276: ['WndDartSelect'], 277: ['WndDartLog'],
    89: [ACTIVITY_MAP, 4], 274: [ACTIVITY_MAP, 5], 242: [984], 243: [985], 244: [986],
    249: [946],                     // chips
    282: [352],                     // main tower
    302: ['WndDengXian', 1], 303: ['WndDengXian', 2], 304: [884], 305: [604],

    // The player and what is done every day
    97: [784], 117: [784], 187: [784], 240: [981],
    121: ['WndSoulInfo'],
    143: [82], 216: [227],
    149: [110], 306: [486], 281: [487],
    220: [712],                     // shop of the senior team copy
    233: [736],
    241: [987], 260: [981],
    253: [467],                     // exploration
    280: [53],                      // guide of the achievements
    286: [221],                     // new name
    289: [NAV, 11, 1], 295: ['WndMarriageFeast'],
    293: [336],                     // points of a card
    297: [161], 308: [357],

    // Payment
    142: [227], 146: [227], 152: [245, 2], 234: [246, 1], 283: [252],
    299: [VIP, FREE_VIP_TAB], 300: [VIP, VIP_TAB], 301: [642], 309: [650], 311: [1012],
};

/**
 * Leads the player to a feature by the number that tables and buttons have for it.
 * @param args what the feature's window wants besides: a level, a card kind, an item with its count @returns id of the window
 */
export function CfgOpFunc(opId: number, ...args: unknown[]): number {
    if (opId === 45 || opId === 48) {
        ActOpFunc(opId);
        return 0;
    }
    const target = TARGETS[opId];
    if (!target) return 0;
    const [wnd, ...own] = target;
    const id = typeof wnd === 'number' ? wnd : (getClass(`vq.game.${wnd}`) as { wnd?: { id: number } } | undefined)?.wnd?.id ?? 0;
    if (id) ui.openFor(id, ...own, ...args);
    return id;
}
