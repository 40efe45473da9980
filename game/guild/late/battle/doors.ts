import { UIEffect } from '#core';
import { partN, ui } from '#game';
import { DOORS, FmlBattleMgr, nodesOf } from '#late';
import type { GuildDoorsSkin } from '#types';

const SMOKE = 'heiyan';
const GATE = { whole: 'wld_bgp45_png', ruin: 'wld_bgp45_1_png' };

/** The ground of the battle, another one at the weekend. */
export const battleField = (): string => (FmlBattleMgr.Ins.CanBet ? 'wld_bgp88_png' : 'wld_bgp44_png');

/** Draws the four doors of a map or of the guild itself. @param flag the broken nodes, one bit each */
export function showDoors(skin: GuildDoorsSkin | undefined, flag: number): void {
    if (!skin) return;
    for (const door of DOORS) {
        const nodes = nodesOf(door),
            whole = nodes - FmlBattleMgr.Ins.GetBrokeNum(door, flag),
            isDestroyed = !whole,
            smoke = partN(skin, 'heiyan', door);
        ui.SetPrgInfo(partN(skin, 'hp', door), whole, nodes);
        ui.ShowCtrl(skin[`hp${door as 1}G`], whole > 0);
        UIEffect.DelSeqAni(smoke, SMOKE);
        if (door === DOORS.length) {
            ui.ShowCtrl(skin.door4, !isDestroyed);
            ui.ShowCtrl(skin.door4_state, isDestroyed);
            continue;
        }
        ui.SetImg(partN(skin, 'door', door), isDestroyed ? GATE.ruin : GATE.whole);
        if (isDestroyed) UIEffect.AddEffectFront(smoke, SMOKE);
    }
}
