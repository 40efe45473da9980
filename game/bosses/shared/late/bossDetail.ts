import { MainCommon, s_gift, type s_map_item, ui } from '#game';
import { BossFightMgr, getMapTypeDesc } from '#late';
import type { BossDetailSkin } from '#types';

/** The boss of a map, and what he drops. */
export function showBoss(skin: BossDetailSkin, activityType: number, map: s_map_item): void {
    skin.frame.title = getMapTypeDesc(activityType);
    MainCommon.SetBody(skin.boss_body, map.boss_show_id, 0, 'd_show');
    ui.SetTextByQua(skin.boss_name, map.ownName, BossFightMgr.Ins.getMapQua(map.id));
    ui.SetListData(skin.list, [...s_gift.Ins.QueryImm(map.boss_show_gift)]);
}
