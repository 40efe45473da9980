import { Ins, UIMgr } from '#core';
import {
    DEPTH,
    MainCommon,
    s_battle_power,
    s_equip,
    showEquipHead,
    showForgeLines,
    showGodBlock,
    showTipCard,
    ui,
    WND,
    WndBase,
} from '#game';
import { RankPlayerMgr } from '#late';
import type { TipsOtherPlayerEquipSkin } from '#types';

/** Describes what another player wears on a position. His details have been fetched by the window that opens it. */
export class WndTipRankRedEqp extends WndBase<TipsOtherPlayerEquipSkin> {
    static get Ins(): WndTipRankRedEqp {
        return Ins(WndTipRankRedEqp);
    }
    static wnd = { id: WND.otherPlayerEquipmentTip, skin: 'Tips_other_player_equipSkin', zVal: DEPTH.tip, need_black: true };

    private userId = 0;
    private pos = 1;

    openFor(userId: number, pos: number): void {
        this.userId = userId;
        this.pos = pos;
        UIMgr.Ins.OpenWindow(WND.otherPlayerEquipmentTip);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, userId, pos } = this,
            details = RankPlayerMgr.Ins,
            forged = details.getEquipInfoEx(userId, pos),
            row = s_equip.Ins.Query((forged ?? details.getEquipInfo(userId, pos))?.itemType ?? 0);
        if (!skin || !row) return;
        const guard = details.getUserGuardEquipInfo(userId, pos),
            god = guard && s_equip.Ins.Query(guard.itemType),
            extras = (god ? guard.guardEqpAttrInfos : []).map(it => ({
                eType: it.attrType,
                val: it.attrVal,
                quality: it.attrQuality,
                star: it.attrStarLev,
            })),
            soulLevel = details.getSoulRankInfo(userId, pos)?.soulLev ?? 0,
            attrs = row.GetAttrObj(0);
        god?.AddAttrObj(attrs);
        for (const { eType, val } of extras) s_battle_power.Ins.AddAttrToObj(attrs, eType, val);

        showTipCard(skin.bg, row.quality);
        showEquipHead(skin.head, row, s_battle_power.Ins.GetObjAttrPower(attrs) + (forged?.extra_attr_point ?? 0));
        ui.SetText(skin.head.equip_pos, row.GetPosDesc(pos));
        ui.ShowCtrl(skin.starG, soulLevel > 0);
        ui.SetText(skin.star, soulLevel);
        showGodBlock(skin.blocks, god);
        MainCommon.SetGEqpDesc(skin.blocks.desc, god, extras);
        showForgeLines(skin.blocks, row, forged?.attr);
    }
}
