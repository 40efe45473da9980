import { getTimer } from '#engine';
import { Ins, UIMgr } from '#core';
import { ui, WND, WndBase } from '#game';
import type { WorldMapPromptSkin } from '#types';
import { TEXT } from '#texts';

const HOLD_MS = 5000,
    TICK_MS = 500;

/** Leads to the world map, at a tap or after some seconds. */
export class WndOpennew extends WndBase<WorldMapPromptSkin> {
    static get Ins(): WndOpennew {
        return Ins(WndOpennew);
    }
    static wnd = { id: WND.worldMapPrompt, skin: 'WorldMapPromptSkin', need_black: true, noEntrance: true };

    private opensAt = 0;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('map_l1', this.ongO);
    }

    override OnInit(): void {
        super.OnInit();
        this.opensAt = getTimer() + HOLD_MS;
        this.every(TICK_MS, this.countDown);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.PlayTweenG(this.curSkin?.show);
        this.countDown();
    }

    private countDown(): void {
        const left = this.opensAt - getTimer();
        if (left <= 0) return this.ongO();
        ui.SetBtnText(this.curSkin?.map_l1, ui.text(TEXT.goToNewMapIn, Math.ceil(left / 1000)));
    }

    private ongO(): void {
        UIMgr.Ins.CloseWindow(WND.worldMapPrompt);
        ui.openFor(WND.worldMap);
    }
}
