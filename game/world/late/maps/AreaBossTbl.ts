import { ACT_TYPE, BaseItemRenderer, MainCommon, partN, RoleInfoMgr, s_map, ui, WND, type s_map_item } from '#game';
import { BossFightMgr, BossInfoMgr, hasReachedBoss } from '#late';
import type { AreaBossSkin, AreaBossTblSkin } from '#types';
import { TEXT } from '#texts';

const SLOTS = [1, 2, 3, 4];
const ALIVE = 0x0cff00,
    DEAD = 0xf71d1d;

/** The maps of the area bosses, grouped by the stage that they belong to. */
export function areasWithBosses(): s_map_item[][] {
    const maps = s_map.Ins.mapsOf(ACT_TYPE.areaBoss);
    return [...new Set(maps.map(it => it.neednormal_Mapid))].map(area =>
        maps.filter(it => it.neednormal_Mapid === area).slice(0, SLOTS.length),
    );
}

/** An area of the world map with its bosses. */
export class AreaBossTbl extends BaseItemRenderer<AreaBossTblSkin, s_map_item[]> {
    static skin = 'AreaBoss_tblSkin';

    /** Why none of the area's bosses can be fought yet. */
    private get lock(): string {
        const map = this.data.at(-1)!;
        if (!map.can_fight) return ui.text(TEXT.opensAtLevel, map.needlev);
        return hasReachedBoss(map) ? '' : ui.text(TEXT.areaBossNeedsMap, areaOf(map));
    }

    override OnCreateTbl(): void {
        for (const n of SLOTS)
            this.AddEvtObj(partN(this.parts, 'area_boss_g', n), () =>
                ui.openFor(WND.areaBossDetail, ACT_TYPE.areaBoss, this.data[n - 1].id),
            );
        this.AddEvt('not_open', () => ui.errorTip(this.lock));
    }

    override OnDataChg(): void {
        const { area, not_open } = this.parts;
        ui.SetText(area, areaOf(this.data[0]));
        ui.ShowCtrl(not_open, !!this.lock);
        ui.SetText(not_open, this.lock);
        for (const n of SLOTS) {
            const slot = partN(this.parts, 'area_boss_g', n),
                map = this.data[n - 1];
            ui.ShowCtrl(slot, !!map);
            if (slot && map) showBoss(slot, map);
        }
    }
}

const areaOf = (map: s_map_item): string => s_map.Ins.QueryName(map.neednormal_Mapid);

function showBoss(slot: AreaBossSkin, map: s_map_item): void {
    const boss = BossInfoMgr.Ins.getBossInfo(map.id),
        isOpen = map.can_fight && hasReachedBoss(map),
        isBack = !boss?.getLeftTime(),
        health = boss?.nCurHpPer ?? 100;
    ui.SetImg(slot.icon, `head_${RoleInfoMgr.Ins.Query(map.boss_show_id)?.look}_png`);
    ui.SetImg(slot.quality, MainCommon.frameOf(BossFightMgr.Ins.getMapQua(map.id)));
    ui.SetStr(slot.level, TEXT.mapLevel, map.needlev);
    ui.ShowCtrl(slot.lock, !isOpen);
    ui.ShowCtrl(slot.status, isOpen);
    ui.SetTextByFlag(slot.status, boss?.getStateDesc() ?? '', isBack, ALIVE, DEAD);
    ui.SetText(slot.attackers, boss && isBack ? ui.text(TEXT.playersFighting, boss.nAtkAmount) : '');
    ui.SetPrgCustomText(slot.hp, health, 100, `${health}%`);
}
