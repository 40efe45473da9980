import type { Component } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import { DxtMgr, EVT_CLIMB_FLOOR, MainCommon, s_gift, ui, WND, WndBase } from '#game';
import { s_climb_battle, type s_climb_battle_item } from '#late';
import type { ClimbFloorSkin, ItemSkin } from '#types';
import { TEXT } from '#texts';

const SLOTS = 3;

/** What a won and a lost challenge bring on a floor of the climb, and on the next one. */
export class WndDengXianWealfare extends WndBase<ClimbFloorSkin> {
    static get Ins(): WndDengXianWealfare {
        return Ins(WndDengXianWealfare);
    }
    static wnd = { id: WND.climbingFloorAwards, skin: 'ClimbFloorSkin', need_black: true };

    private mapId = 0;

    OpenFor(mapId: number): void {
        this.mapId = mapId;
        UIMgr.Ins.OpenWindow(WND.climbingFloorAwards);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const floor of ['this', 'next'])
            for (const outcome of ['win', 'lose'])
                for (let n = 1; n <= SLOTS; n++)
                    this.AddEvtObj(this.slot(`${floor}_layer_${outcome}_award`, n), e => MainCommon.ShowItemTip(e));
        for (let group = 1; group <= 4; group++) this.AddEvtObj(this.slot(`moitem${group}_`, 1), e => MainCommon.ShowItemTip(e));
    }

    override OnInit(): void {
        super.OnInit();
        // Automatic challenges go on behind it.
        this.listen(Observer, EVT_CLIMB_FLOOR, () => {
            this.mapId = DxtMgr.Ins.curmapId;
            this.OnUpdateUI();
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const here = s_climb_battle.Ins.Query(this.mapId),
            next = s_climb_battle.Ins.Query(this.mapId + 1);
        if (here) this.showFloor('this', 1, here);
        ui.ShowCtrl(this.curSkin?.next_floor_g, !!next);
        if (next) this.showFloor('next', 3, next);
    }

    /** The slots of a group are numbered from 1. */
    private slot(group: string, n: number): (Component & ItemSkin) | undefined {
        return (this.curSkin as unknown as Record<string, (Component & ItemSkin) | undefined> | undefined)?.[group + n];
    }

    private showFloor(floor: 'this' | 'next', superGroup: number, row: s_climb_battle_item): void {
        ui.SetStr(this.curSkin?.[`${floor}_win_score`], TEXT.climbScoreGain, row.win_score);
        ui.SetStr(this.curSkin?.[`${floor}_lose_score`], TEXT.climbScoreGain, row.lost_score);
        this.FormatComponent(`${floor}_layer_win_award`, row.npc_win_gift, row.player_win_gift);
        this.FormatComponent(`${floor}_layer_lose_award`, row.npc_loss_gift, row.player_loss_gift);
        for (const group of [superGroup, superGroup + 1]) this.FormatExt(`moitem${group}_`, row.super_gift);
    }

    /** Bosses and players bring the same things, players more of them. */
    private FormatComponent(group: string, bossGift: number, playerGift: number): void {
        const ofBoss = s_gift.Ins.QueryImm(bossGift),
            ofPlayer = s_gift.Ins.QueryImm(playerGift);
        for (let n = 0; n < SLOTS; n++) {
            const cell = this.slot(group, n + 1),
                both = ofBoss[n] && ofPlayer[n];
            ui.ShowCtrl(cell, !!both);
            if (both) MainCommon.SetRangeItemById(cell, ofBoss[n].itemtype, ofBoss[n].item_data, ofPlayer[n].item_data, true);
        }
    }

    private FormatExt(group: string, gift: number): void {
        const items = s_gift.Ins.QueryImm(gift);
        for (let n = 0; n < SLOTS; n++) {
            const cell = this.slot(group, n + 1);
            ui.ShowCtrl(cell, !!items[n]);
            if (items[n]) MainCommon.SetItemById(cell, items[n].itemtype, items[n].item_data);
        }
    }
}
