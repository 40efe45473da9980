import { Ins, UIMgr } from '#core';
import {
    ActiveSysMgr,
    BaseItemRenderer,
    LIVENESS,
    livenessName,
    MainCommon,
    s_active_equip,
    s_gift,
    ui,
    WND,
    WndBase,
    type s_active_equip_item,
} from '#game';
import type { LeadingRoleActivityAwardPreviewSkin, LivenessGiftsSkin } from '#types';
import { TEXT } from '#texts';

/** The gifts of a liveness track's coming levels. */
export class WndActiveSysGift extends WndBase<LivenessGiftsSkin> {
    static get Ins(): WndActiveSysGift {
        return Ins(WndActiveSysGift);
    }
    static wnd = { id: WND.livenessGifts, skin: 'liveness_giftsSkin', need_black: true };

    private track: number = LIVENESS.daily;

    openFor(track: number = LIVENESS.daily): void {
        this.track = track;
        UIMgr.Ins.OpenWindow(WND.livenessGifts);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], ActiveSysGiftTbl);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const level = ActiveSysMgr.Ins.GetEquip(this.track)?.lev ?? 1,
            coming = s_active_equip.Ins.views(s_active_equip.Ins.QueryTypeArr(this.track)).filter(row => row.giftId && row.lev > level);
        ui.SetListData(this.curSkin?.list, coming, this.track);
        ui.ShowCtrl(this.curSkin?.none, !coming.length);
    }
}

class ActiveSysGiftTbl extends BaseItemRenderer<LeadingRoleActivityAwardPreviewSkin, s_active_equip_item> {
    static skin = 'leading_role_activity_award_previewSkin';

    override OnDataChg(): void {
        const { eType, lev, giftId } = this.data,
            looks = s_active_equip.Ins;
        ui.SetStr(this.parts.lev, TEXT.livenessKindAndLevel, livenessName(eType), lev);
        MainCommon.SetActiveEquip(this.parts.look, eType, looks.GetLookLev(looks.GetLook(eType, lev)));
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(giftId), this.parts, 'item');
    }
}
