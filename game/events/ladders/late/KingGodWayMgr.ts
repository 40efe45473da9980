import { Ins } from '#core';
import {
    ACT_TYPE,
    GOD_KING_WAY_EXPEDITION_OPEN_FLOOR,
    GOD_KING_WAY_SENDAI_MAP_EXT_1_OPEN_FLOOR,
    GOD_KING_WAY_SENDAI_MAP_EXT_2_OPEN_FLOOR,
    GOD_KING_WAY_SENDAI_MAP_EXT_3_OPEN_FLOOR,
    GOD_KING_WAY_SENDAI_MAP_OPEN_FLOOR,
    GOD_KING_WAY_SHOP_OPEN_FLOOR,
    SendaiMgr,
    WND,
} from '#game';
import { LADDER, MainLineMapActMgr } from '#late';
import { TEXT } from '#texts';

interface KingWayTab {
    tab: number;
    /** None for the shop. */
    ladder: number;
    /** Of the god trial, to be passed. */
    floor: number;
    label: number;
    icon: string;
    wnd: number;
}

/** The tabs of the king god's way: a shop, and a ladder for each kind of tower. */
export const KING_WAY_TABS: readonly KingWayTab[] = [
    {
        tab: 1,
        ladder: 0,
        floor: GOD_KING_WAY_SHOP_OPEN_FLOOR,
        label: TEXT.tabKingGodWayShop,
        icon: 'act_shop_png',
        wnd: WND.kingGodWayShop,
    },
    {
        tab: 2,
        ladder: LADDER.expedition,
        floor: GOD_KING_WAY_EXPEDITION_OPEN_FLOOR,
        label: TEXT.expeditionWay,
        icon: 'entry_explore_png',
        wnd: WND.kingGodWayExpedition,
    },
    {
        tab: 3,
        ladder: LADDER.elementTrial1,
        floor: GOD_KING_WAY_SENDAI_MAP_EXT_1_OPEN_FLOOR,
        label: TEXT.fireTrial,
        icon: 'entry_fire_png',
        wnd: WND.kingGodWayElementTower1,
    },
    {
        tab: 4,
        ladder: LADDER.elementTrial2,
        floor: GOD_KING_WAY_SENDAI_MAP_EXT_2_OPEN_FLOOR,
        label: TEXT.waterTrial,
        icon: 'entry_water_png',
        wnd: WND.kingGodWayElementTower2,
    },
    {
        tab: 5,
        ladder: LADDER.elementTrial3,
        floor: GOD_KING_WAY_SENDAI_MAP_EXT_3_OPEN_FLOOR,
        label: TEXT.woodTrial,
        icon: 'entry_wood_png',
        wnd: WND.kingGodWayElementTower3,
    },
    {
        tab: 6,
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

    /** Who has climbed far enough sees the shop for good, and a ladder until the day after its last gift. */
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
