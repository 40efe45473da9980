import { classesIn, classNameOf, type DisplayObjectContainer, type Maker } from '#engine';
import { DclIns, MAX_WND_ID, UIMgr, WND_CLOSEALL_ESC, WND_INFO, WND_RL, type UIBase, type UISkinBase, type WND_REG } from '#core';

export const WND_FEST_ACT_LOTTERY2 = 1051;
export const WND_FEST_ACT_SHOP2 = 1052;
export const WND_FEST_ACT_RECHARGE_RANK2 = 1053;
export const WND_FEST_ACT_RECHARGE_RANK_AWARD2 = 1054;
export const WND_FEST_ACT_DAILY_RECHARGE2 = 1055;
export const WND_PET_DUNGEON_MAIN = 1056;
export const WND_PET_DUNGEON_LOG = 1057;
export const WND_PET_DUNGEON_SHOP = 1058;
export const WND_PET_DUNGEON_F_CON = 1059;
export const WND_PET_DUNGEON_F_ASK = 1060;
export const WND_PET_EQUIP_SUIT_TIP_SIMPLE = 1061;
export const WND_BLACK = 1062;
export const WND_UI_BOTTOM = 1063;
/** One past the last window of the game. */
export const WND_END = 1064;

/** Windows inside others: the outer one, the inner ones, and how they are opened where that matters. */
const RELATIONS: [parent: number, children: number[], relations?: number[]][] = [
    [705, [707, 297, 298]],
    [676, [482]],
    [676, [473], [4, 5]],
    [544, [473], [6, 7, 10, 11, 12, 13, 15, 16, 17, 18]],
    [544, [495, 399, 380, 379]],
    [544, [450], [26]],
    [710, [704, 703, 651]],
    [711, [462, 480, 474]],
    [744, [365, 364, 369]],
    [385, [384, 383, 259, 260]],
    [672, [670, 671]],
    [313, [312]],
    [308, [720, 725, 717, 714, 80]],
    [419, [418, 416, 420]],
    [752, [751, 746]],
    [835, [836, 837, 838, 839, 840, 841, 842, 843, 844, 845, 846, 847]],
    [459, [460, 461]],
    [336, [338, 339, 340]],
    [800, [801, 802, 803, 804, 805, 806]],
    [520, [650, 652, 497, 647, 655, 648, 662, 645, 631, 629, 754, 633, 638, 639, 640, 112, 913, 636, 637, 657, 658, 661, 659, 1012]],
    [273, [274, 275]],
    [427, [426]],
    [282, [280, 268, 279, 277]],
    [97, [94, 95]],
    [295, [293, 294]],
    [96, [93, 98]],
    [915, [916, 917]],
    [437, [438]],
    [743, [741, 742]],
    [205, [203, 202, 87, 92, 88]],
    [206, [213, 207, 210]],
    [432, [429, 434, 433, 783, 452]],
    [289, [288, 445, 286, 446]],
    [447, [443, 439]],
    [848, [849, 851, 852, 390, 819]],
    [587, [582, 583, 584, 585, 586]],
    [592, [590, 591]],
    [999, [995, 996, 997]],
    [241, [239, 240]],
    [255, [253, 254]],
    [233, [232, 234, 235, 236]],
    [617, [616, 618, 619, 620]],
    [939, [940, 941, 942]],
    [953, [954, 955, 956, 957, 958, 959, 961, 963]],
    [1046, [1047, 1048, 1049, 1050, 1051, 1052, 1053, 1055, 964]],
    [1056, [1027, 1057]],
    [1027, [1060, 1059]],
    [981, [982, 983, 984, 985, 986, 987]],
    [1001, [1002, 1007, 1008, 1009, 1011]],
    [1023, [1024]],
    [1037, [1038, 1039, 1040, 1041]],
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
        // A controller belongs to its exact class.
        if (!Object.hasOwn(type, 'Ins')) DclIns(type as Maker);
        const { id, stays, ...info } = (type as unknown as { wnd: WND_REG }).wnd;
        // The mask would call for itself without end.
        if (id === WND_BLACK) delete info.need_black;
        WND_INFO[id] = { cls: type as unknown as { Ins: UIBase<any> }, ...info };
        if (stays) WND_CLOSEALL_ESC[id] = true;
        const name = classNameOf(type).replace(/.*\./, '');
        WND_ID_CFG[id] = name;
        WND_ID_CFG[name] = id;
    }
    if (WND_INFO[WND_BLACK]) WND_INFO.BlackID = WND_BLACK;
    return InitWndIDRL();
}

/** Opens a window inside another one. */
export function OpenSubWnd(id: number, parentSkin: UISkinBase | null | undefined): boolean {
    return UIMgr.Ins.OpenWindow(id, (parentSkin as { subWndG?: DisplayObjectContainer } | null | undefined)?.subWndG ?? null);
}
