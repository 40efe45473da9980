import { UIMgr } from '#core';
import { BATTLE_STEP, BattleMgr, WND } from '#game';

/** Windows without a mask, so that the bar of the tabs stays in reach: the map behind them is veiled all the same. */
export const VEILED_WINDOWS: readonly number[] = [
    WND.role,
    WND.petHub,
    WND.petTalentTabs,
    WND.godMercenaryHub,
    WND.equipmentWorkshop,
    WND.jobHub,
];
/** The windows of the tabs. They hide the map and whatever stands on it. */
export const TAB_WINDOWS: readonly number[] = [...VEILED_WINDOWS, WND.mainCity];
export const isTabOpen = () => TAB_WINDOWS.some(id => UIMgr.Ins.IsWndVisible(id));
/** Whether the map and its fights are hidden, by a tab or by a pop-up's mask. */
export const isMapCovered = () => isTabOpen() || UIMgr.Ins.IsWndVisible(WND.blackMask);
/** Whether the player watches his team on the map. A battle that he has asked for, or its result, would seem to pay what it has gained there. */
export const isMapSeen = () => {
    const { Ins: battle } = BattleMgr;
    return !isMapCovered() && !battle.IsReqingSpBtl() && !battle.CheckInUnNorBattle() && !battle.CheckBattleStep(BATTLE_STEP.result);
};

/** The main screen with its banners. Any other open window makes the guide wait. */
export const SCREEN_WINDOWS = [
    WND.topBar,
    WND.currencyBar,
    WND.bottomBar,
    WND.chatBar,
    WND.stageBossPanel,
    WND.activityPanel,
    WND.autoFightMarker,
    WND.blackMask,
    WND.levelUp,
    WND.stageBossBanner,
    WND.battleControls,
    WND.rageBanner,
    WND.broadcast,
    // Ids reserved for further windows of this kind.
    ...[826, 828, 829, 27, 28, 45, 46],
];
