import {
    ACTIVITY,
    arenaValue,
    BsnsSerInfoMgr,
    bus_list_ser,
    ENABLE_TOP_ACT_RANK,
    EVENT_GROUP,
    MainCommon,
    PKRankToStr,
    s_map,
    VQComStr,
    type bus_list_ser_item,
    ui,
} from '#game';
import { EightDayActMgr } from '#late';
import { TEXT } from '#texts';

/** How `showType` writes a value. */
const WRITE: Record<number, (value: number) => string | number> = {
    1: value => MainCommon.CostFormate(value),
    2: value => PKRankToStr(value > 0 ? arenaValue(value) : 0),
    3: value => (s_map.Ins.Query(value) ? s_map.Ins.QueryChapterName(value) : ui.text(TEXT.noStagePassedYet)),
    4: value => (value ? (value % 100) + 1 : 0),
    6: value => value / 100,
};

/** The activities that a group's menu lists now, today's ranking first. */
export function QueryAllTypes(group = EVENT_GROUP.opening): bus_list_ser_item[] {
    const rows = bus_list_ser.Ins.QueryAll(group).filter(row => group !== EVENT_GROUP.opening || row.id !== ACTIVITY.openingUnlisted);
    return [...(ENABLE_TOP_ACT_RANK && group === EVENT_GROUP.opening ? EightDayActMgr.Ins.QueryTopActItems() : []), ...rows];
}

/**
 * A value of an activity as its row writes it.
 * @param value the last of several counts; none means the player's own progress @param own "reached so far" @param bare the value alone
 */
export function getValueMsg(id: number, value: number | readonly number[] | null, own = false, bare = false): string {
    const row = bus_list_ser.Ins.Query(id);
    if (!row) return '';
    const values = typeof value === 'object' && value ? value : [value || (own ? BsnsSerInfoMgr.Ins.GetCur(id) : 0)],
        key = values.at(-1),
        shown = values.map(it => WRITE[row.showType]?.(it) ?? it);
    if (bare) return String(shown[0]);
    return VQComStr.Format2(own ? row.getFormatCurrDesc(key) : row.getFormatDesc(key), shown);
}
