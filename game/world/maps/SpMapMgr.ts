import { Ins, SceneMgr, UIMgr } from '#core';
import { BattleMgr, MapRoleBase, PlayerMainMgr, WND, WndBattleAct, WndMainAchieve, WndTask, ui, type s_map_item } from '#game';

/** Routes map entries and battles to what the kind of the map needs. @stub world: it knows only stages. */
export class SpMapMgr {
    static get Ins(): SpMapMgr {
        return Ins(SpMapMgr);
    }

    OnEnterMap(map: s_map_item): void {
        PlayerMainMgr.Ins.OnEnterMap(map);
        UIMgr.Ins.OpenWindow(WND.activityPanel);
        UIMgr.Ins.OpenWindow(WND.stageBossPanel);
        PlayerMainMgr.Ins.StartAtk();
    }

    UpdateTick(): void {
        PlayerMainMgr.Ins.UpdateTick();
    }

    OnReconnectSuc(): void {
        this.UpdateTick();
    }

    SetBattle(): void {
        WndBattleAct.Ins.SetBattle();
        WndTask.Ins.SetBattle(BattleMgr.Ins.InUIBtlStatus());
        if (BattleMgr.Ins.InUIBtlStatus()) WndMainAchieve.Ins.OnEnterBattle();
        else WndMainAchieve.Ins.OnEndBattle();
        ui.callWndFn(WND.battleControls, 'SetBattle');
        if (BattleMgr.Ins.InUIBtlStatus()) UIMgr.Ins.OpenWindow(WND.battleControls);
        else UIMgr.Ins.CloseWindow(WND.battleControls);
    }

    OnUpdateVisible(): void {
        for (const it of SceneMgr.Ins.MapLayer_BaseObj.children)
            if (it instanceof MapRoleBase) it.visible = PlayerMainMgr.MAP_MODEL_DEF_VISIBLE;
    }
}
