import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    ACT_TYPE,
    EVT_BOSS_DIGS,
    EVT_BOSS_HEALTH,
    EVT_COPY_PROGRESS,
    MainCommon,
    NIGHT_COLOR,
    partN,
    s_map,
    SECOND_MS,
    ui,
    WND,
    WndBase,
    type s_map_item,
} from '#game';
import { BossDigMgr, BossFightMgr, DIG, new_world_boss_fight } from '#late';
import type { WorldBossBoardSkin, WorldBossCellSkin } from '#types';
import { TEXT } from '#texts';

const CELLS = [1, 2, 3, 4, 5, 6, 7, 8, 9];
const DIG_EFFECT = 'boss_bx';
const COMING = 0xbfe4ff;

/** The world bosses, a round at a time: each round is fought twice a day. It stands on the world map, which closes with it. */
export class WndBossFightMain extends WndBase<WorldBossBoardSkin> {
    static get Ins(): WndBossFightMain {
        return Ins(WndBossFightMain);
    }
    static wnd = { id: WND.worldBossBoard, skin: 'WorldBossBoardSkin' };

    private aType: number = ACT_TYPE.worldBoss;
    private round = 0;
    private mapId = 0;
    private closeMom = true;
    /** What the cells show, so that a tick draws only what has changed. */
    private shown: number[] = [];

    /** @param mapId its round is shown; 0 for the one that runs */
    openFor(aType: number = ACT_TYPE.worldBoss, mapId = 0): void {
        this.aType = aType;
        this.mapId = mapId;
        UIMgr.Ins.OpenWindow(WND.worldBossBoard);
    }

    /** The world map goes on without it. */
    closeEx(): void {
        this.closeMom = false;
        UIMgr.Ins.CloseWindow(WND.worldBossBoard);
        this.closeMom = true;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('bt_left', () => this.turn(-1));
        this.AddEvt('bt_right', () => this.turn(1));
        for (const n of CELLS) {
            const cell = partN(this.curSkin, 'mj', n);
            this.AddEvtObj(cell?.bg, () => this.openBoss(this.shown[n - 1]));
            this.AddEvtObj(cell?.wb1, () => this.dig(this.shown[n - 1]));
        }
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_BOSS_HEALTH, EVT_BOSS_DIGS, EVT_COPY_PROGRESS]) this.listen(Observer, event, this.showStates);
        this.every(SECOND_MS, this.showStates);
        this.round = this.mapId ? BossFightMgr.Ins.getRound(this.mapId) : BossFightMgr.Ins.getCurRound(this.aType);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const last = BossFightMgr.Ins.getMaxRound(this.aType);
        MainCommon.SimpleLeftRightCtrl(this.curSkin?.bt_left, this.curSkin?.bt_right, 1, last, this.round);
        ui.SetStr(this.curSkin?.round, TEXT.worldBossRound, this.round);
        this.showBosses();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        if (this.closeMom) UIMgr.Ins.CloseWindow(WND.worldMap);
        this.mapId = this.round = 0;
    }

    private turn(by: number): void {
        this.round += by;
        this.OnUpdateUI();
    }

    /** Figures, names and frames of the round. */
    private showBosses(): void {
        const round = new_world_boss_fight.Ins.query(this.round);
        this.shown = CELLS.map(n => round?.getMapId(n) ?? 0);
        for (const n of CELLS) {
            const cell = partN(this.curSkin, 'mj', n),
                map = s_map.Ins.Query(this.shown[n - 1]);
            if (!cell) continue;
            for (const part of [cell.tx1, cell.lv_g]) ui.ShowCtrl(part, !!map);
            for (const part of [cell.st1, cell.zt1, cell.dead_flag]) ui.ShowCtrl(part, false);
            showChest(cell, false);
            cell.bg.touchEnabled = !!map;
            ui.SetImg(cell.bg, map ? `boss_lair_${BossFightMgr.Ins.getMapQua(map.id)}_png` : 'boss_lair_shut_png');
            if (map) showBoss(cell, map);
            else ui.SetStr(cell.mz1, TEXT.comingSoon);
        }
        this.showStates();
    }

    /** What the time and the fights change. */
    private showStates(): void {
        this.shown.forEach((id, i) => {
            const cell = partN(this.curSkin, 'mj', i + 1);
            if (cell && id) showState(cell, id);
        });
        const rounds = s_map.Ins.GetMapArr(this.aType)
            .filter(([id]) => BossFightMgr.Ins.canFight(id) || BossDigMgr.Ins.canDig(id))
            .map(([id]) => BossFightMgr.Ins.getRound(id));
        ui.ShowCtrl(this.curSkin?.left_flag, Math.min(...rounds) < this.round);
        ui.ShowCtrl(this.curSkin?.right_flag, Math.max(...rounds) > this.round);
    }

    private openBoss(mapId: number): void {
        const map = s_map.Ins.Query(mapId);
        if (!map) return;
        if (map.can_fight) ui.openFor(WND.worldBossDetail, mapId);
        else ui.refuse(TEXT.bossNeedsLevel, map.needlev);
    }

    private dig(mapId: number): void {
        const state = BossDigMgr.Ins.getBossDigState(mapId);
        if (state === DIG.open) ui.openFor(WND.bossDig, mapId);
        else if (state === DIG.bagFull) MainCommon.BagUnenoughTips();
    }
}

function showBoss(cell: WorldBossCellSkin, map: s_map_item): void {
    MainCommon.SetMerBody(cell.tx1, map.boss_show_id);
    ui.SetText(cell.mz1, map.ownName);
    ui.SetStr(cell.zt0, TEXT.mapLevel, map.needlev);
}

function showState(cell: WorldBossCellSkin, mapId: number): void {
    const fights = BossFightMgr.Ins,
        info = fights.getFightInfo(mapId),
        isRunning = fights.isInTime(mapId),
        isDead = isRunning && info.is_dead;
    ui.ShowCtrl(cell.st1, !s_map.Ins.Query(mapId)?.can_fight);
    ui.ShowCtrl(cell.zt1, !isDead);
    ui.ShowCtrl(cell.dead_flag, isDead);
    ui.SetTextByFlag(cell.zt1, isRunning ? info.state_desc : info.reborn_desc, isRunning, NIGHT_COLOR.green, COMING);
    showChest(cell, BossDigMgr.Ins.canDig(mapId));
}

function showChest(cell: WorldBossCellSkin, canDig: boolean): void {
    if (cell.wb1.visible === canDig) return;
    ui.ShowCtrl(cell.wb1, canDig);
    if (canDig) UIEffect.AddEffectFront(cell.ani_ctrl, DIG_EFFECT);
    else UIEffect.DelSeqAni(cell.ani_ctrl);
}
