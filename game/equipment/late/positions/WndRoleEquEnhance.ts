import { setTimeout, type Label } from '#engine';
import { EFFECT_POS, Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    ATTR,
    ENHANCE_DOT,
    EquipMgr,
    EquipPosEnhanceMgr,
    EVT_EQUIP_ENHANCED,
    EVT_EQUIP_MAGIC_RANK,
    EVT_EQUIP_ONE_KEY_ENHANCED,
    EVT_ITEMS,
    FLAG,
    Flag,
    ITEM,
    MainCommon,
    MsgVX2,
    ownAttr,
    ROLE_EQUIP_MAGIC_EFFECT_TIME1,
    ROLE_EQUIP_MAGIC_EFFECT_TIME2,
    s_effect,
    s_equip,
    s_equip_enhance,
    s_equip_magic_rank,
    s_item_type,
    showPositionHead,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
    type s_equip_enhance_item,
} from '#game';
import { MsgVX3 } from '#late';
import type { RoleEquipEnhanceSkin } from '#types';
import { TEXT } from '#texts';

const RANK_UP_PAUSE_MS = 700;

/** Raises the enhancement level of a position and, when that is capped, its magic rank. */
export class WndRoleEquEnhance extends WndBase<RoleEquipEnhanceSkin> {
    static get Ins(): WndRoleEquEnhance {
        return Ins(WndRoleEquEnhance);
    }
    static wnd = { id: WND.equipmentEnhance, skin: 'RoleEquipEnhanceSkin', need_black: true };

    private itemType = 0;

    private get pos(): number {
        return s_equip.Ins.QueryPos(this.itemType);
    }
    private get level(): number {
        return EquipPosEnhanceMgr.Ins.GetEquiPosEnhanceLev(this.pos);
    }
    private get rank(): number {
        return EquipPosEnhanceMgr.Ins.GetEquiPosMagicRank(this.pos);
    }
    private get isCapped(): boolean {
        return s_equip_enhance.Ins.IsMax(this.pos, this.level, this.rank);
    }

    OpenFor(itemType: number, _itemId = 0): void {
        this.itemType = itemType;
        UIMgr.Ins.OpenWindow(WND.equipmentEnhance);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('bth_qh', this.onEnhance);
        this.AddEvt('bth_qh_quk', this.onOneKey);
        this.AddClickCTEvt('bth_fm', this.onRankUp, this, RANK_UP_PAUSE_MS);
        this.AddEvt('button_left', () => this.step(-1));
        this.AddEvt('button_right', () => this.step(1));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_EQUIP_ENHANCED, this.onEnhanced);
        this.listen(Observer, EVT_EQUIP_ONE_KEY_ENHANCED, this.onEnhanced);
        this.listen(Observer, EVT_EQUIP_MAGIC_RANK, this.onRanked);
        this.listen(Observer, EVT_ITEMS, this.OnUpdateUI);
        this.listen(VQAttrObserver, ITEM.money, this.OnUpdateUI);
        this.listenFlag(FLAG.equipEnhance, () => this.showDots());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin || !this.pos) return;
        const { isCapped } = this,
            isTop = s_equip_magic_rank.Ins.IsRankMax(this.pos, this.rank);
        showPositionHead(skin.head, this.itemType);
        for (const arrow of [skin.button_left, skin.button_right]) ui.ShowCtrl(arrow, EquipMgr.Ins.filledPositions.length > 1);
        ui.ShowCtrl(skin.qh_g, !isCapped);
        ui.ShowCtrl(skin.fm_g, isCapped);
        ui.ShowCtrl(skin.cost_btn_g, isCapped && !isTop);
        ui.ShowCtrl(skin.max, isCapped && isTop);
        if (isCapped) this.showMagicRank(skin);
        else this.showEnhancement(skin);
        this.showDots();
    }

    private showEnhancement(skin: RoleEquipEnhanceSkin): void {
        const now = s_equip_enhance.Ins.QueryByEnhLev(this.pos, this.level);
        if (!now) return;
        showLevel(now, skin.equip_qh_qh, skin.equip_qh_attack, skin.equip_qh_hp);
        ui.ShowCtrl(skin.qh_attr_g2, !!now.attr2_type);
        const next = s_equip_enhance.Ins.QueryByEnhLev(this.pos, this.level + 1);
        if (!next) return;
        showLevel(next, skin.equip_qh_qh2, skin.equip_qh_attack2, skin.equip_qh_hp2);
        MainCommon.showCost(skin.cost_qh_item, skin.cost_qh_num, next.cost_itemtype, next.cost_itemnum);
    }

    private showMagicRank(skin: RoleEquipEnhanceSkin): void {
        ui.SetStr(skin.equip_qh_fm, TEXT.magicRank, this.rank);
        ui.SetStr(
            skin.equip_qh_sx,
            TEXT.basicAttributesGain,
            (s_equip_magic_rank.Ins.QueryByRank(this.pos, this.rank)?.baseAttr ?? 0) / 100,
        );
        const next = s_equip_magic_rank.Ins.QueryByRank(this.pos, this.rank + 1);
        if (!next) {
            for (const label of [skin.equip_qh_fm2, skin.equip_qh_sx2]) ui.SetStr(label, TEXT.magicRankHighest);
            return;
        }
        ui.SetStr(skin.equip_qh_fm2, TEXT.magicRank, next.rank_lev);
        ui.SetStr(skin.equip_qh_sx2, TEXT.basicAttributesGain, next.baseAttr / 100);
        MainCommon.showCost(skin.cost_fm_item, skin.cost_fm_num, next.costType1, next.costNum1);
        MainCommon.showCost(skin.cost_img1, skin.cost_fm_num1, next.costType2, next.costNum2);
        ui.SetText(skin.cost_title1, s_item_type.Ins.QueryName(next.costType2));
    }

    private showDots(): void {
        const skin = this.curSkin,
            isLit = (key: number) => !!Flag.Get(FLAG.equipEnhance, this.pos, key);
        for (const dot of [skin?.enhance_red, skin?.enhance_quck_red]) ui.ShowCtrl(dot, isLit(ENHANCE_DOT.enhance));
        ui.ShowCtrl(skin?.magic_red, isLit(ENHANCE_DOT.magicRank));
    }

    private step(direction: number): void {
        this.itemType = EquipMgr.Ins.nextWorn(this.pos, direction)?.TypeID ?? this.itemType;
        this.OnUpdateUI();
    }

    /** Tells the player what is missing for the next level. */
    private mayEnhance(): boolean {
        const next = s_equip_enhance.Ins.QueryByEnhLev(this.pos, this.level + 1);
        if (!next) return false;
        if (ownAttr(ATTR.level) >= next.user_lev_req) return MainCommon.requireItems(next.cost_itemtype, next.cost_itemnum);
        return ui.refuse(TEXT.enhancementNeedsLevel, next.user_lev_req);
    }

    private onEnhance(): void {
        if (this.mayEnhance()) MsgVX2.EquipPosEnhanceReq(this.pos).send();
    }

    private onOneKey(): void {
        if (this.isCapped) ui.refuse(TEXT.enhancementNeedsMagicRank);
        else if (this.mayEnhance()) MsgVX3.EquipPosOneKeyEnhanchReq(this.pos).send();
    }

    private onRankUp(): void {
        // The page of the last rank stays until its effect has played.
        if (!this.isCapped) return;
        const next = s_equip_magic_rank.Ins.QueryByRank(this.pos, this.rank + 1);
        if (!next || !MainCommon.requireItems(next.costType1, next.costNum1)) return;
        if (MainCommon.requireItems(next.costType2, next.costNum2)) MsgVX2.EquipPosMagicRankUpReq(this.pos).send();
    }

    private onEnhanced(): void {
        UIEffect.DelSeqAni(this.curSkin?.ani);
        UIEffect.AddEffectFront(this.curSkin?.ani, 'ui_qianghua', EFFECT_POS.center, 1);
        this.OnUpdateUI();
    }

    private onRanked(): void {
        const skin = this.curSkin;
        if (!skin) return;
        for (const part of [skin.ani, skin.ani2, skin.ani3]) {
            UIEffect.DelSeqAni(part);
            UIEffect.AddEffectFront(part, part === skin.ani ? 'ui_fmcg01' : 'ui_fmcg02', EFFECT_POS.center, 1);
        }
        setTimeout(() => UIEffect.DelSeqAni(skin.ani, 'ui_fmcg01'), this, ROLE_EQUIP_MAGIC_EFFECT_TIME1);
        setTimeout(() => this.OnUpdateUI(), this, ROLE_EQUIP_MAGIC_EFFECT_TIME2);
    }
}

function showLevel(row: s_equip_enhance_item, level: Label, first: Label, second: Label): void {
    ui.SetStr(level, TEXT.equipmentEnhancement, row.enhance_lev);
    ui.SetText(first, `${s_effect.Ins.QueryDesc(row.attr1_type)}:${row.attr1_value}`);
    ui.SetText(second, `${s_effect.Ins.QueryDesc(row.attr2_type)}:${row.attr2_value}`);
}
