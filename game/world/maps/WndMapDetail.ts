import { Ins, UIMgr } from '#core';
import {
    ACT_TYPE,
    BattleMgr,
    MainCommon,
    s_gift,
    s_map,
    TaskMgr,
    TRANSITION,
    ui,
    VQActivityMapMgr,
    WND,
    WndBase,
    type s_map_item,
} from '#game';
import type { MapDetailSkin } from '#types';
import { TEXT } from '#texts';

const nextMapId = () => VQActivityMapMgr.Ins.getCanGoNextMapId(BattleMgr.Ins.normal_map_type);

/** What awaits the player on a stage. The next stage is entered without a look at it. */
export class WndMapDetail extends WndBase<MapDetailSkin> {
    static get Ins(): WndMapDetail {
        return Ins(WndMapDetail);
    }
    static wnd = { id: WND.mapDetail, skin: 'MapDetailSkin', need_black: true };

    private m_dstMap: s_map_item | null = null;
    /** The map is the next stage, whose entry was refused, so it is the player's goal. */
    private gameing = false;

    OpenFor(map: s_map_item): void {
        const battle = BattleMgr.Ins,
            isGuided = !TaskMgr.Ins.hasDoneGuideNew(),
            transition = isGuided ? TRANSITION.first : TRANSITION.ordinary;
        this.m_dstMap = map;
        this.gameing = map.id === nextMapId();
        // A second tap finds the player on his way there.
        if (this.gameing && (battle.getEnteringMap() || battle.TryEnterMap(map, false, transition, isGuided))) return;
        UIMgr.Ins.OpenWindow(WND.mapDetail);
    }

    openFor(map: s_map_item): void {
        this.OpenFor(map);
    }

    canEnterMap(map: s_map_item): boolean {
        return map.id === nextMapId() && BattleMgr.Ins.canEnterMap(map);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('fight', this.SimpleClose);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            map = this.m_dstMap;
        if (!skin || !map) return;
        const here = BattleMgr.Ins.getNorMapId(),
            isCurrent = this.gameing || here === map.id,
            isPassed = here > map.id && TaskMgr.Ins.GetMapChapter(here) < 1,
            before = s_map.Ins.QueryName(map.id - 1);
        ui.ShowCtrl(skin.current, isCurrent);
        ui.ShowCtrl(skin.passed, !isCurrent && isPassed);
        ui.ShowCtrl(skin.future, !isCurrent && !isPassed);
        ui.SetText(skin.map_name, map.name);
        ui.SetImg(skin.scene, `stage_scene_${map.tmx_id}_png`);
        MainCommon.SetBody(
            skin.boss,
            s_map.Ins.Query(map.need_boss_id || s_map.Ins.GetCopyMapIdFirst(ACT_TYPE.stageBoss))?.boss_show_id ?? 0,
        );
        ui.SetStr(skin.level, TEXT.mapNeedsLevel, map.needlev);
        ui.showInLayout(skin.before, !!before);
        ui.SetStr(skin.before, TEXT.mapNeedsBosses, before);
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(map.boss_show_gift), skin, 'item');
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.m_dstMap = null;
    }
}
