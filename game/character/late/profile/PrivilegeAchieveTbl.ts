import { EFFECT_POS, UIEffect } from '#core';
import {
    BaseItemRenderer,
    FLAG,
    Flag,
    NEW_BADGE_KEY,
    partN,
    PRIVILEGE_ACHIEVE_TYPE_NAME,
    s_show_achieve,
    ui,
    UserInfoFlag,
    UserInfoMgr,
    type PrivilegeAchieveInfo,
} from '#game';
import type { ChangeNameTbl1 } from '#types';

/** Show types of the paid and the free VIP level. */
const VIP_TYPES = [3, 4];

/** Up to four badges, the first of a group under its title. */
export class PrivilegeAchieveTbl extends BaseItemRenderer<ChangeNameTbl1, PrivilegeAchieveInfo> {
    static skin = 'Change_name_tbl1';
    /** The player's own new badges shine once. */
    protected readonly isOwn: boolean = true;

    override OnDataChg(): void {
        const { parts } = this,
            { eType, isFirst, idArr } = this.data;
        ui.showInLayout(parts.title_g, isFirst);
        ui.SetText(parts.title, PRIVILEGE_ACHIEVE_TYPE_NAME[eType] ?? '');
        ui.ShowCtrl(parts.none, !idArr.length);
        for (let n = 1, slot; (slot = partN(parts, 'item_', n)); n++) {
            const badge = n <= idArr.length ? s_show_achieve.Ins.Query(idArr[n - 1]) : undefined;
            ui.ShowCtrl(slot, !!badge);
            if (!badge) continue;
            ui.SetImg(slot.card, `badge_${badge.img_id}_png`);
            ui.SetText(slot.dj_name2, badge.achName);
            ui.SetText(slot.dj_name, VIP_TYPES.includes(badge.typeId) || UserInfoMgr.Ins.isShowLev(badge.typeId) ? badge.achVal : '');
            if (!this.isOwn || !Flag.Get(FLAG.userInfo, NEW_BADGE_KEY + badge.typeId)) continue;
            UserInfoFlag.Ins.Set(false, NEW_BADGE_KEY + badge.typeId);
            ui.PlayTweenG(slot.hd);
            UIEffect.AddEffectFront(slot.hou_rect, 'guangxiao_qian', EFFECT_POS.center, 2);
            UIEffect.AddEffectFront(slot.jh_rect, 'guangxiao_hou', EFFECT_POS.center, 2);
        }
    }
}
