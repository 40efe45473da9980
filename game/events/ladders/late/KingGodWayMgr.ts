import { Ins } from '#core';
import {
    ACT_TYPE,
    GOD_KING_WAY_EXPEDITION_OPEN_FLOOR,
    GOD_KING_WAY_SENDAI_MAP_EXT_1_OPEN_FLOOR,
    GOD_KING_WAY_SENDAI_MAP_EXT_2_OPEN_FLOOR,
    GOD_KING_WAY_SENDAI_MAP_EXT_3_OPEN_FLOOR,
    GOD_KING_WAY_SENDAI_MAP_OPEN_FLOOR,
    GOD_KING_WAY_SHOP_OPEN_FLOOR,
    KING_WAY_TAB,
    SendaiMgr,
    WND,
} from '#game';
import { LADDER, MainLineMapActMgr } from '#late';
import { TEXT } from '#texts';

interface KingWayTab {
    tab: number;
    /** None for the shop. */
    ladder: number;
    /** The floor of the god trial that must be passed. */
    floor: number;
    label: number;
    icon: string;
    wnd: number;
}

/** The tabs of the king god's way: a shop, and a ladder for each kind of tower. */
export const KING_WAY_TABS: readonly KingWayTab[] = [
    {
        tab: KING_WAY_TAB.shop,
        ladder: 0,
        floor: GOD_KING_WAY_SHOP_OPEN_FLOOR,
        label: TEXT.tabKingGodWayShop,
        icon: 'act_shop_png',
        wnd: WND.kingGodWayShop,
    },
    {
        tab: KING_WAY_TAB.expedition,
        ladder: LADDER.expedition,
        floor: GOD_KING_WAY_EXPEDITION_OPEN_FLOOR,
        label: TEXT.expeditionWay,
        icon: 'entry_explore_png',
        wnd: WND.kingGodWayExpedition,
    },
    {
        tab: KING_WAY_TAB.fireTrial,
        ladder: LADDER.elementTrial1,
        floor: GOD_KING_WAY_SENDAI_MAP_EXT_1_OPEN_FLOOR,
        label: TEXT.fireTrial,
        icon: 'entry_fire_png',
        wnd: WND.kingGodWayElementTower1,
    },
    {
        tab: KING_WAY_TAB.waterTrial,
        ladder: LADDER.elementTrial2,
        floor: GOD_KING_WAY_SENDAI_MAP_EXT_2_OPEN_FLOOR,
        label: TEXT.waterTrial,
        icon: 'entry_water_png',
        wnd: WND.kingGodWayElementTower2,
    },
    {
        tab: KING_WAY_TAB.woodTrial,
        ladder: LADDER.elementTrial3,
        floor: GOD_KING_WAY_SENDAI_MAP_EXT_3_OPEN_FLOOR,
        label: TEXT.woodTrial,
        icon: 'entry_wood_png',
        wnd: WND.kingGodWayElementTower3,
    },
    {
        tab: KING_WAY_TAB.allGods,
        ladder: LADDER.godTrial,
        floor: GOD_KING_WAY_SENDAI_MAP_OPEN_FLOOR,
        label: TEXT.allGodsWay,
        icon: 'entry_gods_png',
        wnd: WND.kingGodWayMainTower,
    },
];

/** Which tabs of the king god's way are open. */
export class KingGodWayMgr {
    static get Ins(): KingGodWayMgr {
        return Ins(KingGodWayMgr);
    }

    /** A player who has climbed far enough sees the shop for good, and a ladder until the day after its last gift. */
    isValid(tab: number): boolean {
        const row = KING_WAY_TABS.find(it => it.tab === tab);
        if (!row || SendaiMgr.Ins.GetCurFloor(ACT_TYPE.godTrial) <= row.floor) return false;
        return !row.ladder || !MainLineMapActMgr.Ins.isOver(row.ladder);
    }

    /** A ladder of the trial's towers is open. */
    get hasTowerLadder(): boolean {
        return KING_WAY_TABS.some(({ tab, ladder }) => ladder && ladder !== LADDER.expedition && this.isValid(tab));
    }
}
