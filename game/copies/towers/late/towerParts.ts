import { ELEMENT_TOWERS, MainCommon, partN, s_achieve, s_gift, s_map, SendaiMgr, ui, VQActivityMapMgr } from '#game';
import { s_map_phase_recharge_task, SendaiTowerMgr, TOWER_GOALS } from '#late';
import type { TowerFootSkin, TowerSkin } from '#types';
import { TEXT } from '#texts';

const SHOWN_FLOORS = 8;

/** The eight floors around the one to fight next, from below. */
export function showTower(skin: TowerSkin | undefined, type: number): void {
    if (!skin) return;
    const current = SendaiMgr.Ins.GetCurFloor(type),
        begin = SendaiMgr.Ins.getBeginId(type),
        isFinished = VQActivityMapMgr.Ins.IsDone(type),
        maps = s_map.Ins.GetMapGroupGodTrial(type, current - 1, SHOWN_FLOORS);
    for (let n = 1; n <= SHOWN_FLOORS; n++) {
        const part = partN(skin, 'floor_', n)!,
            map: number | undefined = maps[n - 1]?.[0],
            floor = (map ?? 0) - begin;
        ui.ShowCtrl(part, !!map);
        if (!map) continue;
        ui.SetImg(part.bg, `tower_floor_${ELEMENT_TOWERS[type]?.element ?? 1 + ((floor - 1) % SHOWN_FLOORS)}_png`);
        ui.SetStr(part.floor_num, TEXT.towerFloor, floor);
        ui.ShowCtrl(part.play, floor === current && !isFinished);
        ui.ShowCtrl(part.passed, floor < current && !isFinished);
        const hasPackage = floor >= current && !!s_map_phase_recharge_task.Ins.Query(map);
        ui.ShowCtrl(part.lock, floor > current && !hasPackage);
        ui.ShowCtrl(part.kz_g, hasPackage);
    }
    ui.ShowCtrl(skin.pass_all8, isFinished);
}

/** What the next floor brings, and the gift that comes with the next milestone. */
export function showTowerAwards(skin: TowerFootSkin | undefined, type: number): void {
    const towers = SendaiTowerMgr.Ins,
        map = s_map.Ins.Query(SendaiMgr.Ins.getCurMapId(type)),
        sweeps = towers.OpenSweep(type);
    if (!skin || !map) return;
    ui.SetStr(skin.pass, TEXT.floorBossAwards, SendaiMgr.Ins.GetCurFloor(type));
    MainCommon.ShowGift(s_gift.Ins.QueryImm(map.boss_gift), sweeps ? 2 : 3, 'item', skin);
    ui.showInLayout(skin.item3, !sweeps);
    ui.showInLayout(skin.sweep_g, sweeps);

    const milestone = towers.GetNextFloor(type),
        goal = towers.goalOf(type, milestone),
        canClaim = towers.isCanGet(type);
    ui.ShowCtrl(skin.js_g2, !!goal);
    if (!goal) return;
    MainCommon.SetItemById(skin.item, goal.GiftArr[0].itemtype, goal.GiftArr[0].item_data);
    ui.SetText(skin.jd_title, goal.CanGet() ? ui.text(TEXT.floorAwardClaimable) : `${SendaiMgr.Ins.floorsPassed(type)}/${milestone}`);
    ui.ShowCtrl(skin.bx, !canClaim);
    ui.ShowCtrl(skin.bx_kaiqi, canClaim);
    ui.ShowCtrl(skin.award_flag, canClaim);
    ui.ShowCtrl(skin.lock, s_achieve.Ins.isAllGetBySub(...TOWER_GOALS[type]));
}

/** The tower's sky grows darker with the number of teams that a floor takes. */
export const towerSky = (): string => ['tower_sky_png', 'tower_sky_dusk_png', 'tower_sky_night_png'][SendaiMgr.Ins.teamCount - 1];
