import { getTimer } from '#engine';
import { Ins, UIMgr, type WND_REG } from '#core';
import { ACT_TYPE, BattleMgr, DEPTH, GuideNewMgr, s_map, treasureGround, ui, WND, WndBase } from '#game';
import type { CollectProgressSkin } from '#types';

const COLLECT_MS = 1500,
    LINGER_MS = 300,
    TICK_MS = 15;

/** The bar that fills while the hero collects something. Its fight follows. */
export class WndTaskPrgShow extends WndBase<CollectProgressSkin> {
    static get Ins(): WndTaskPrgShow {
        return Ins(WndTaskPrgShow);
    }
    static wnd: WND_REG = { id: WND.collectProgress, skin: 'collect_progressSkin', zVal: DEPTH.collecting };

    protected mapId = 0;
    private startTime = 0;

    OpenFor(mapId: number): void {
        const { id } = (this.constructor as typeof WndTaskPrgShow).wnd;
        if (UIMgr.Ins.IsWndVisible(id)) return;
        this.mapId = mapId;
        UIMgr.Ins.OpenWindow(id);
    }

    override OnInit(): void {
        super.OnInit();
        this.every(TICK_MS, this.update);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.startTime = getTimer();
        this.update();
    }

    private update(): void {
        const skin = this.curSkin,
            passed = getTimer() - this.startTime,
            part = Math.min(1, passed / COLLECT_MS);
        if (!skin) return;
        ui.fillBar(skin.pro, 100 * part, 100);
        skin.move.x = skin.pro.x + skin.pro.width * part - skin.move.width / 2;
        if (passed >= COLLECT_MS + LINGER_MS) this.finish();
    }

    private finish(): void {
        this.SimpleClose();
        this.onCollected();
    }

    protected onCollected(): void {
        if (treasureGround()?.id === this.mapId) return ui.openFor(WND.treasureMapDraw);
        BattleMgr.Ins.ReqSwapBattle(this.mapId, 1);
        if (s_map.Ins.Query(this.mapId)?.activity_type === ACT_TYPE.guideCollect) GuideNewMgr.Ins.ClearLastOne(ACT_TYPE.guideCollect);
    }
}
