import { TouchEvent } from '#engine';
import { Ins, SceneMgr, UIMgr } from '#core';
import { ACT_TYPE, CfgOpFunc, DEPTH, JUMP, s_map, ui, WND, WndBase } from '#game';
import type { BossTipSkin } from '#types';

const SHOW_MS = 10000,
    SECOND_PLAY_MS = 5000;

/** Tells that a boss is back. Any tap closes it. */
export class WndTipBoss extends WndBase<BossTipSkin> {
    static get Ins(): WndTipBoss {
        return Ins(WndTipBoss);
    }
    static wnd = { id: WND.bossTip, skin: 'BossTipSkin', zVal: DEPTH.tip };

    private mapId = 0;

    OpenFor(mapId: number): void {
        this.mapId = mapId;
        UIMgr.Ins.OpenWindow(WND.bossTip);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('qw', this.OpenWorldBossWnd);
    }

    override OnInit(): void {
        super.OnInit();
        const stage = SceneMgr.Ins.Stage!;
        this.listen(stage, TouchEvent.TAP, this.OnClose);
        this.every(SHOW_MS, this.OnClose);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetText(this.curSkin?.boss_name, s_map.Ins.QueryName(this.mapId));
        ui.PlayTweenG(this.curSkin?.a);
        this.every(SECOND_PLAY_MS, () => ui.PlayTweenG(this.curSkin?.b));
    }

    OpenWorldBossWnd(): void {
        this.OnClose();
        if (s_map.Ins.GetActTypeById(this.mapId) === ACT_TYPE.areaBoss) CfgOpFunc(JUMP.bossHall);
    }

    OnClose(): void {
        this.SimpleClose();
    }
}
