import { Ins, UIMgr } from '#core';
import { BattleMgr, checkInitFlag, DynFlag, TRANSITION, ui, WND, WndBaseAutoClose, type AutoCloseConf, type s_map_item } from '#game';
import type { GuideLastSkin } from '#types';
import { TEXT } from '#texts';

/** The end of the new player's guide: however it closes, the team leaves for the next map. */
export class WndGuideLast extends WndBaseAutoClose<GuideLastSkin> {
    static get Ins(): WndGuideLast {
        return Ins(WndGuideLast);
    }
    static wnd = { id: WND.guideEnd, skin: 'GuideLastSkin', need_black: true };

    private mapItem: s_map_item | null = null;
    private isMapTransition = false;

    /** @param isTransition the map's own window follows, which decides about the entry */
    OpenFor(map: s_map_item, isTransition = false): void {
        if (BattleMgr.Ins.GetCurMapData()?.id === map.id) return;
        this.mapItem = map;
        this.isMapTransition = isTransition;
        UIMgr.Ins.OpenWindow(WND.guideEnd);
    }

    override getAutoCloseConf(): AutoCloseConf {
        return { ...super.getAutoCloseConf(), repeat: 4 };
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('go', this.SimpleClose);
    }

    override OnInit(): void {
        super.OnInit();
        this.holdGains();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        ui.ShowCtrl(skin.g1, !this.isMapTransition);
        ui.ShowCtrl(skin.g2, this.isMapTransition);
        ui.SetStr(skin.txt, this.isMapTransition ? TEXT.guideRoadIsOpen : TEXT.guideCampRescued, this.mapItem?.name ?? '');
        skin.AddEffectFront('guide_ani', 'ui_yindao');
    }

    override onCloseTimer(elapsed: number, total: number): void {
        ui.SetStr(this.curSkin?.auto_time, TEXT.closesItselfInSeconds, (total - elapsed) / 1000);
    }

    override OnClosed(): void {
        super.OnClosed();
        const map = this.mapItem,
            isLoaded = DynFlag.hasSubCodeLoaded && DynFlag.isAllCfgLoaded;
        this.mapItem = null;
        if (!map) return;
        if (this.isMapTransition) return ui.openFor(WND.mapDetail, map);
        if (isLoaded) checkInitFlag();
        BattleMgr.Ins.TryEnterMap(map, false, isLoaded ? TRANSITION.ordinary : TRANSITION.first);
    }

    override OnUnseen(): void {
        this.OnClosed();
    }
}
