import { Ins } from '#core';
import { BattleMgr, battleScreenWindow, RoleMgr, s_map, ui, WND, WndBase } from '#game';
import type { WorldBossHpSkin } from '#types';

const FOLLOW_MS = 200;

/** The health of a boss that many players fight. */
export class Wnd_world_boss_hp extends WndBase<WorldBossHpSkin> {
    static get Ins(): Wnd_world_boss_hp {
        return Ins(Wnd_world_boss_hp);
    }
    static wnd = { id: WND.worldBossHealth, skin: 'WorldBossHpSkin', ...battleScreenWindow };

    /** The map whose boss is ranked. */
    rankMap = 0;
    private hp = 0;
    private totalHp = 0;

    SetRankType(mapId: number): void {
        this.rankMap = mapId;
    }

    SetBossHP(hp: number, totalHp: number): void {
        this.hp = hp;
        this.totalHp = totalHp;
        this.OnUpdateUI();
    }

    override OnInit(): void {
        super.OnInit();
        // A fallen boss leaves the field, so the last total is kept.
        this.every(FOLLOW_MS, () => this.SetBossHP(RoleMgr.Ins.CalcBossHP(), RoleMgr.Ins.CalcBossTotalHP() || this.totalHp));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetText(this.curSkin?.boss_name, s_map.Ins.Query(BattleMgr.Ins.GetCurActMapData()?.id ?? this.rankMap)?.ownName ?? '');
        ui.SetPrgInfo(this.curSkin?.hp, this.hp, this.totalHp);
    }
}
