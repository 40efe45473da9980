import { Ins, UIMgr } from '#core';
import { BattleMgr, DEPTH, MainCommon, s_gift, ui, WND, WndBase } from '#game';
import { altarTimeLeft, s_vie_battle, VieBattleMgr } from '#late';
import type { VieResultSkin } from '#types';
import { TEXT } from '#texts';

const CLOSES_AFTER = 5;

/** How the fight for an altar ended. It closes by itself, and leads back to the altar. */
export class WndSSJSResult extends WndBase<VieResultSkin> {
    static get Ins(): WndSSJSResult {
        return Ins(WndSSJSResult);
    }
    static wnd = { id: WND.vieBattleResult, skin: 'VieResultSkin', zVal: DEPTH.battleResult, need_black: true };

    private posId = -1;
    private ticks = 0;

    /** @param altar the one that is fought for */
    setPos(altar: number): void {
        this.posId = altar;
    }

    override OnInit(): void {
        super.OnInit();
        this.ticks = 0;
        this.every(1000, this.onTick);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            isWin = BattleMgr.Ins.isWin,
            held = VieBattleMgr.Ins.CurOccupy,
            blood = VieBattleMgr.Ins.GetBloodInfo();
        if (!skin) return;
        ui.showInLayout(skin.winG, isWin);
        ui.showInLayout(skin.failG, !isWin);
        // Only a player who takes the altar is paid.
        ui.SetStr(skin.award_title, isWin ? TEXT.altarAwards : TEXT.altarAwardsToWin);
        MainCommon.showGiftWithEffects(s_gift.Ins.QueryImm(s_vie_battle.Ins.QueryById(this.posId)?.gift_id ?? 0), skin, 'item');
        ui.SetText(skin.zl, held ? ui.text(TEXT.altarOccupiedNow, held.map_name) : ui.text(TEXT.noAltarOccupied));
        if (blood) {
            ui.SetStr(skin.shanhai, TEXT.rivalHealthTaken, blood.u8DamageHpPercent);
            ui.SetPrgCustomText(skin.pro, blood.u8RemainHpPercent, 100, ui.text(TEXT.percent, blood.u8RemainHpPercent));
        }
        this.showTime();
    }

    private showTime(): void {
        ui.SetText(this.curSkin?.recovery, altarTimeLeft());
    }

    private onTick(): void {
        this.showTime();
        if (++this.ticks >= CLOSES_AFTER) this.SimpleClose();
    }

    override OnClosed(): void {
        super.OnClosed();
        this.posId = -1;
        UIMgr.Ins.CloseWindow(WND.fullChat);
        BattleMgr.Ins.ResetBattleRun();
        for (const id of [WND.mainCity, WND.timedActivityHub]) if (ui.isBuilt(id)) UIMgr.Ins.OpenWindow(id);
        ui.openFor(WND.vieBattle);
        ui.openFor(WND.vieBattleAltar);
    }
}
