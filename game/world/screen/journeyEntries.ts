import { UIMgr } from '#core';
import {
    ACT_TYPE,
    CfgOpFunc,
    TEAM_TAB,
    type EntryRows,
    EVT_DART,
    EVT_DART_COUNTS,
    EVT_FREE_VIP,
    EVT_ROOM,
    EVT_ROOM_TICK,
    EVT_VOYAGES,
    FLAG,
    FreeVipMgr,
    GOD_EXPLORE_EXP_MAX,
    gotimerS_mm_ss,
    guidePassed,
    ITEM,
    JUMP,
    PER_CIRCLE_COST_TIME,
    s_free_vip,
    s_map,
    s_sys_open_limit,
    SYSTEM,
    ui,
    VQComAttrMgr,
    WND,
} from '#game';
import type { BattleChatSkin } from '#types';
import { TEXT } from '#texts';

/** Opens the window that shows the rooms of a map. */
export function openRoomsOf(id: number): void {
    if (ui.callInsFn('FmlBattleMgr', 'openDoorOf', id)) return;
    switch (s_map.Ins.GetActTypeById(id)) {
        case -1:
            return;
        case ACT_TYPE.guildCopy:
            return void ui.callInsFn('WndFamilyMain', 'onCopy');
        case ACT_TYPE.supplyCopy:
            return ui.openFor(WND.teamHub, TEAM_TAB.supplyMap, id);
        case ACT_TYPE.festivalCopy:
            return ui.openFor(WND.teamHub, TEAM_TAB.equipment, id);
        case ACT_TYPE.yearBoss:
            return ui.openFor(WND.yearBoss);
        case ACT_TYPE.eliteCopy:
            return ui.openFor(WND.eliteCopy, 0);
        case ACT_TYPE.seniorTeamCopy:
            return void CfgOpFunc(JUMP.seniorCopy);
        case ACT_TYPE.petDungeon:
            return ui.openFor(WND.petDungeonHub);
        case ACT_TYPE.marriageCopy:
            return void CfgOpFunc(JUMP.marriageCopy);
        default:
            ui.openFor(WND.teamHub, TEAM_TAB.team);
    }
}

/** The player's room, escort and voyages, above the chat bar. */
export function journeyEntries(): EntryRows<BattleChatSkin> {
    const escortIsOpen = () => guidePassed() && s_sys_open_limit.Ins.checkOpen(SYSTEM.escort),
        escortNews = { events: [EVT_DART, EVT_DART_COUNTS] };
    return {
        teamBtn: {
            shows: () => !!ui.callInsFn('MissionTeamMgr', 'GetMinLogFOT') && !UIMgr.Ins.IsWndVisible(WND.teamCopyRoom),
            tap: () => openRoomsOf(ui.callInsFn('MissionTeamMgr', 'MyRoomMapID') ?? 0),
            draw(button) {
                const left = ui.callInsFn('MissionTeamMgr', 'GetMinLogFOT') ?? 0;
                ui.SetBtnText(button, ui.text(TEXT.waitingForTeam, left > 0 ? `${left}s` : ''));
            },
            on: { events: [EVT_ROOM, EVT_ROOM_TICK] },
        },
        yunbiaoBtn: {
            wnd: WND.escort,
            shows: () => escortIsOpen() && !!ui.callInsFn('DartInfoMgr', 'isShowDartBtn'),
            dots: [FLAG.dart],
            on: escortNews,
        },
        jiebiaoBtn: {
            wnd: WND.escortRobList,
            shows: () => escortIsOpen() && !!ui.callInsFn('DartInfoMgr', 'isShowRobBtn'),
            dots: [FLAG.dartRob],
            on: escortNews,
        },
        tiaozhanbtn: {
            wnd: WND.escort,
            shows: () => escortIsOpen() && !!ui.callInsFn('DartInfoMgr', 'isShowDartingBtn'),
            left: escortTimeLeft,
            on: escortNews,
        },
        tanxiantn: {
            wnd: WND.exploration,
            shows: () => guidePassed() && s_sys_open_limit.Ins.checkOpen(SYSTEM.exploration),
            dots: [FLAG.godsExplore],
            draw({ tanxian, tanxian_left_time, full }) {
                const points = VQComAttrMgr.Ins.QueryAmount(ITEM.voyagePoints),
                    most = s_free_vip.Ins.Query(FreeVipMgr.Ins.GetLevel())?.voyage_point_max || GOD_EXPLORE_EXP_MAX;
                ui.fillBar(tanxian, points, most);
                // The bar tells the share; it has no room for both numbers.
                ui.SetText(tanxian_left_time, points);
                ui.ShowCtrl(full, points >= most);
            },
            on: { attrs: [ITEM.voyagePoints], events: [EVT_VOYAGES, EVT_FREE_VIP] },
        },
    };
}

/** The time left of the running escort: until its end, or while it waits at a stop, until it goes on. */
function escortTimeLeft(): string {
    const escort = ui.callInsFn('DartInfoMgr', 'getDartInfo'),
        canFight = ui.callInsFn('DartInfoMgr', 'canFight'),
        left = ui.callInsFn('DartInfoMgr', 'getLeftTime', canFight) ?? 0;
    if (!escort || canFight) return ui.text(TEXT.bossAppearsAfter, gotimerS_mm_ss(left));
    return ui.text(TEXT.escortTimeLeft, gotimerS_mm_ss((escort.maxCircleNum - escort.circleNum - 1) * PER_CIRCLE_COST_TIME + left));
}
