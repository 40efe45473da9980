import { Ins } from '#core';
import {
    ACT_TYPE,
    EVT_MAP_ACTIVITY_PROGRESS,
    FLAG,
    FlagBase,
    GOD_KING_WAY_EXPEDITION_OPEN_FLOOR,
    GOD_KING_WAY_SENDAI_MAP_EXT_1_OPEN_FLOOR,
    GOD_KING_WAY_SENDAI_MAP_EXT_2_OPEN_FLOOR,
    GOD_KING_WAY_SENDAI_MAP_EXT_3_OPEN_FLOOR,
    GOD_KING_WAY_SENDAI_MAP_OPEN_FLOOR,
    SendaiMgr,
    type FlagTriggers,
} from '#game';
import { LADDER, MainLineMapActMgr } from '#late';

/** Tab of the king god's way, its ladder, and the floor of the god trial that must be passed. */
const TABS: readonly [tab: number, ladder: number, floor: number][] = [
    [2, LADDER.expedition, GOD_KING_WAY_EXPEDITION_OPEN_FLOOR],
    [3, LADDER.elementTrial1, GOD_KING_WAY_SENDAI_MAP_EXT_1_OPEN_FLOOR],
    [4, LADDER.elementTrial2, GOD_KING_WAY_SENDAI_MAP_EXT_2_OPEN_FLOOR],
    [5, LADDER.elementTrial3, GOD_KING_WAY_SENDAI_MAP_EXT_3_OPEN_FLOOR],
    [6, LADDER.godTrial, GOD_KING_WAY_SENDAI_MAP_OPEN_FLOOR],
];

/** Tabs of the king god's way with a gift to take. */
export class KingGodWayFlag extends FlagBase {
    static get Ins(): KingGodWayFlag {
        return Ins(KingGodWayFlag);
    }
    override flagID = FLAG.kingGodWay;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_MAP_ACTIVITY_PROGRESS], achievements: [115018] };
    }

    override UpdateOp(): void {
        const passed = SendaiMgr.Ins.GetCurFloor(ACT_TYPE.godTrial);
        for (const [tab, ladder, floor] of TABS) this.Set(passed >= floor && MainLineMapActMgr.Ins.hasAward(ladder), tab);
    }
}
