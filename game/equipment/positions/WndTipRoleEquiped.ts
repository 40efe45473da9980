import type { Event } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    DEPTH,
    EquipMgr,
    EquipPosEnhanceMgr,
    EVT_CREATOR_NAMES,
    EVT_EQUIP_EXTRA_ATTRS,
    EVT_ITEM_DETAIL,
    FLAG,
    Flag,
    JEWEL_SLOTS,
    jewelAttrs,
    MainCommon,
    NEW_JEWEL_OPEN_LEV,
    NewJewelMgr,
    PAPER_COLOR,
    partN,
    ROLE_EQUIP_ENHANCE_OPEN_LEV,
    s_battle_power,
    s_equip,
    s_equip_enhance,
    s_equip_magic_rank,
    s_new_jewel_config,
    showEquipHead,
    showForgeLines,
    showGodBlock,
    showTipCard,
    TaskMgr,
    ui,
    VQComAttrMgr,
    VQCreaterNameMgr,
    WND,
    WndBase,
    slotKindName,
} from '#game';
import type { TipsWornEquipSkin } from '#types';
import { TEXT } from '#texts';

/** Describes a piece that the role wears, with all that its position adds to it. */
export class WndTipRoleEquiped extends WndBase<TipsWornEquipSkin> {
    static get Ins(): WndTipRoleEquiped {
        return Ins(WndTipRoleEquiped);
    }
    static wnd = { id: WND.wornEquipmentTip, skin: 'Tips_worn_equipSkin', zVal: DEPTH.tip, need_black: true };

    private equipType = 0;
    private uid = 0;

    private get pos(): number {
        return s_equip.Ins.QueryPos(this.equipType);
    }

    private get magicRank(): number {
        return EquipPosEnhanceMgr.Ins.GetEquiPosMagicRank(this.pos);
    }

    private get hasJewelSlots(): boolean {
        return s_new_jewel_config.Ins.JewelLockByPos(this.pos, this.magicRank);
    }

    OpenFor(equipType: number, uid = 0): void {
        this.equipType = equipType;
        this.uid = uid;
        UIMgr.Ins.OpenWindow(WND.wornEquipmentTip);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('Btn_qianghua', this.onEnhance);
        this.AddEvt('Btn_baoshi', this.onJewels);
        this.AddEvt('slots', this.onJewels);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_CREATOR_NAMES, EVT_EQUIP_EXTRA_ATTRS]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_ITEM_DETAIL, (e: Event) => e.data === this.uid && this.OnUpdateUI());
        const jewelFlags = [FLAG.newJewelEqp, FLAG.newJewelLev];
        this.bindDot(this.curSkin?.enhance_red, FLAG.equipEnhance, () => Flag.Get(FLAG.equipEnhance, this.pos));
        this.bindDot(this.curSkin?.enhance_bs, jewelFlags, () => jewelFlags.some(flag => Flag.Get(flag, this.pos)));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            row = s_equip.Ins.Query(this.equipType);
        if (!skin || !row) return;
        const worn = EquipMgr.Ins.GetPosInfoByIndex(row.pos_id)?.eqpDInfo ?? VQComAttrMgr.Ins.QueryItem(this.uid),
            god = EquipMgr.Ins.GetGEqpByPos(row.pos_id),
            star = EquipMgr.Ins.GetEqpStarByPos(row.pos_id)?.star ?? 0,
            creator = VQCreaterNameMgr.Ins.GetCNameInfo(this.uid),
            attrs = row.GetAttrObj(0);
        god?.sInfo.AddAttrObj(attrs);
        god?.dInfo.AddAttrObj(attrs);

        showTipCard(skin.bg, row.quality > 8 ? row.quality - 1 : row.quality);
        showEquipHead(skin.head, row, s_battle_power.Ins.GetObjAttrPower(attrs) + (worn?.extra_attr_point ?? 0));
        ui.ShowCtrl(skin.starG, star > 0);
        ui.SetText(skin.star, star);
        showGodBlock(skin.blocks, god?.sInfo);
        MainCommon.SetGEqpDesc(skin.blocks.desc, god?.sInfo, god?.dInfo);
        showForgeLines(skin.blocks, row, worn?.extra_attr);
        ui.showInLayout(skin.create_page, !!creator);
        ui.SetText(skin.creator, creator?.createrName ?? '');
        ui.showInLayout(skin.gui_de, TaskMgr.Ins.hasDoneGuideNew());
        this.showEnhancement(skin);
        this.showJewels(skin);
    }

    private showEnhancement(skin: TipsWornEquipSkin): void {
        const { pos, magicRank } = this,
            level = EquipPosEnhanceMgr.Ins.GetEquiPosEnhanceLev(pos),
            isCapped = s_equip_enhance.Ins.IsMax(pos, level, magicRank),
            isComplete = isCapped && s_equip_magic_rank.Ins.IsRankMax(pos, magicRank);
        ui.showInLayout(skin.qh_page, level > 0);
        ui.SetStr(skin.equip_qh_qh, TEXT.equipmentEnhancement, level);
        ui.SetText(skin.equip_qh_attack, s_equip_enhance.Ins.QueryByEnhLev(pos, level)?.GetAttrDesc(true, '  ') ?? '');
        ui.SetStr(skin.equip_qh_fm, TEXT.magicRank, magicRank);
        ui.SetStr(skin.equip_qh_jcsx, TEXT.basicAttributesGain, (s_equip_magic_rank.Ins.QueryByRank(pos, magicRank)?.baseAttr ?? 0) / 100);
        ui.showInLayout(skin.max, isComplete);
        ui.showInLayout(skin.bt_g, !isComplete);
        ui.SetBtnText(skin.Btn_qianghua, ui.text(isCapped ? TEXT.raiseMagicRank : TEXT.enhanceEquipment));
    }

    /** Of the slots that are still closed only the next one shows. */
    private showJewels(skin: TipsWornEquipSkin): void {
        const { pos, magicRank, hasJewelSlots } = this,
            jewels = NewJewelMgr.Ins.getUserJewelInfo(pos);
        ui.showInLayout(skin.bs_page, hasJewelSlots || magicRank >= NEW_JEWEL_OPEN_LEV);
        ui.showInLayout(skin.bs_g, hasJewelSlots);
        let closed = 0;
        for (const number of JEWEL_SLOTS) {
            const slot = partN(skin, 'bs', number)!,
                jewel = jewels.getJewel(number),
                config = s_new_jewel_config.Ins.queryEx(pos, number),
                isOpen = !!jewel || (!!config && config.equip_pos_rank <= magicRank);
            ui.showInLayout(slot, isOpen || (!!config && ++closed === 1));
            ui.ShowCtrl(slot.add1, isOpen && !jewel);
            ui.ShowCtrl(slot.lock1, !isOpen);
            MainCommon.SetItemImage(slot.item1, jewel);
            if (jewel) {
                const lines = jewelAttrs(jewel).flatMap(({ name, value }) => (value ? ui.text(TEXT.jewelAttributeLine, name, value) : []));
                ui.SetAllTextAttr(slot.words, lines.join('').trim(), 0x4a2c17);
            } else if (config) {
                const text = isOpen
                    ? ui.text(TEXT.jewelKindFits, `\n${slotKindName(config.jewel_type)}`)
                    : ui.text(TEXT.socketNeedsMagicRank, config.equip_pos_rank);
                ui.SetTextByFlag(slot.words, text, isOpen, PAPER_COLOR.green, PAPER_COLOR.softRed);
            }
        }
    }

    private onEnhance(): void {
        if (!MainCommon.requireLevel(ROLE_EQUIP_ENHANCE_OPEN_LEV)) return;
        this.SimpleClose();
        ui.openFor(WND.equipmentEnhance, this.equipType, this.uid);
    }

    private onJewels(): void {
        if (!MainCommon.checkNewUserGuidePassed()) return;
        const first = s_new_jewel_config.Ins.queryEx(this.pos, 1);
        if (!first) return;
        if (!this.hasJewelSlots) return void ui.refuse(TEXT.socketNeedsMagicRank, first.equip_pos_rank);
        this.SimpleClose();
        ui.openFor(WND.jewelSlots, this.equipType);
    }
}
