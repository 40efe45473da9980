import { ACT_TYPE, BaseItemRenderer, MainCommon, partN, RoleInfoMgr, s_map, ui, VQComStr, WND, type s_map_item } from '#game';
import { BossFightMgr, BossInfoMgr } from '#late';
import type { AreaBossSkin, AreaBossTblSkin } from '#types';
import { TEXT } from '#texts';

const SLOTS = [1, 2, 3, 4];
const ALIVE = 0x0cff00,
    DEAD = 0xf71d1d;

/** The maps of the area bosses, grouped by the stage that they belong to. */
export function areasWithBosses(): s_map_item[][] {
    const maps = s_map.Ins.GetMapArr(ACT_TYPE.areaBoss).map(([id]) => s_map.Ins.Query(id)!);
    return [...new Set(maps.map(it => it.neednormal_Mapid))].map(area =>
        maps.filter(it => it.neednormal_Mapid === area).slice(0, SLOTS.length),
    );
}

/** An area of the world map with its bosses. */
export class AreaBossTbl extends BaseItemRenderer<AreaBossTblSkin, s_map_item[]> {
    static skin = 'AreaBoss_tblSkin';

    private get lastMap(): s_map_item {
        return this.data.at(-1)!;
    }

    override OnCreateTbl(): void {
        for (const n of SLOTS)
            this.AddEvtObj(partN(this.parts, 'area_boss_g', n), () =>
                ui.openFor(WND.areaBossDetail, ACT_TYPE.areaBoss, this.data[n - 1].id),
            );
        this.AddEvt('not_open', () => ui.errorTip(this.lastMap.remind_desc));
    }

    override OnDataChg(): void {
        const { area, not_open } = this.parts;
        ui.SetText(area, s_map.Ins.QueryName(this.lastMap.neednormal_Mapid));
        ui.ShowCtrl(not_open, !this.lastMap.can_fight);
        ui.SetStr(not_open, TEXT.opensAtLevel, this.lastMap.needlev);
        for (const n of SLOTS) {
            const slot = partN(this.parts, 'area_boss_g', n),
                map = this.data[n - 1];
            ui.ShowCtrl(slot, !!map);
            if (slot && map) showBoss(slot, map);
        }
    }
}

function showBoss(slot: AreaBossSkin, map: s_map_item): void {
    const boss = BossInfoMgr.Ins.getBossInfo(map.id),
        isBack = !boss?.getLeftTime(),
        health = boss?.nCurHpPer ?? 100;
    ui.SetImg(slot.icon, `head_${RoleInfoMgr.Ins.Query(map.boss_show_id)?.look}_png`);
    ui.SetImg(slot.quality, MainCommon.frameOf(BossFightMgr.Ins.getMapQua(map.id)));
    ui.SetStr(slot.level, TEXT.mapLevel, map.needlev);
    ui.ShowCtrl(slot.lock, !map.can_fight);
    ui.ShowCtrl(slot.status, map.can_fight);
    ui.SetTextByFlag(slot.status, boss?.getStateDesc() ?? '', isBack, ALIVE, DEAD);
    ui.SetText(slot.attackers, boss && isBack ? VQComStr.Ins.Format(TEXT.playersFighting, boss.nAtkAmount) : '');
    ui.SetPrgCustomText(slot.hp, health, 100, `${health}%`);
}
