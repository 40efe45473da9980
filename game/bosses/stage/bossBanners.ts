import { Ins, UIMgr } from '#core';
import { ACT_TYPE, BattleMgr, battleScreenWindow, ui, WND, WndFightBanner } from '#game';
import type { BossAppearCSkin, BossAppearSkin } from '#types';

/** Bosses of these activities borrow the figures of others; their names are those of their maps. */
const NAMED_BY_MAP: readonly number[] = [ACT_TYPE.expBoss, ACT_TYPE.vieGuard, ACT_TYPE.worldBoss];

/** Announces a boss fight. */
export class Wnd_boss_Appear extends WndFightBanner<BossAppearSkin> {
    static get Ins(): Wnd_boss_Appear {
        return Ins(Wnd_boss_Appear);
    }
    static wnd = { id: WND.stageBossBanner, skin: 'BossAppearSkin', ...battleScreenWindow };

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const map = BattleMgr.Ins.GetCurActMapData();
        ui.SetText(this.curSkin?.boss_name, (NAMED_BY_MAP.includes(map?.activity_type ?? 0) ? map?.ownName : map?.BossName) ?? '');
    }
}

/** Announces the first or the second boss of an activity. */
export class Wnd_boss_AppearC extends WndFightBanner<BossAppearCSkin> {
    static get Ins(): Wnd_boss_AppearC {
        return Ins(Wnd_boss_AppearC);
    }
    static wnd = { id: WND.activityBossBanner, skin: 'BossAppearCSkin', ...battleScreenWindow };

    private index = 0;

    /** @param index from 0; any later boss gets the plain banner */
    OpenFor(index: number): void {
        if (index <= 1) this.index = index;
        UIMgr.Ins.OpenWindow(index > 1 ? WND.stageBossBanner : WND.activityBossBanner);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetImg(this.curSkin?.image1, this.index ? 'wdw_45_1_png' : 'wdw_45_png');
    }
}
