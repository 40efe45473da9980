import type { DisplayObject } from '#engine';
import { EFFECT_POS, Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    EQUIP_POSITIONS,
    EquipMgr,
    EquipPosEnhanceMgr,
    EVT_JEWEL_LEVEL_UP,
    EVT_JEWEL_SLOTS,
    FLAG,
    Flag,
    ITEM,
    JEWEL_SLOTS,
    jewelAttrs,
    MainCommon,
    MsgQOLM,
    NewJewelMgr,
    partN,
    s_equip,
    s_item_create,
    s_new_jewel_config,
    showPiece,
    showPieceName,
    showPositionHead,
    ui,
    slotKindName,
    WND,
    WndBase,
    type Dic,
} from '#game';
import type { JewelEquipSkin, JewelSlotSkin } from '#types';
import { TEXT } from '#texts';

const rankOf = (pos: number) => EquipPosEnhanceMgr.Ins.GetEquiPosMagicRank(pos);
const takesJewels = (pos: number) => s_new_jewel_config.Ins.JewelLockByPos(pos, rankOf(pos));

/** The five jewel slots of one equipment position. */
export class WndJewelEquip extends WndBase<JewelEquipSkin> {
    static get Ins(): WndJewelEquip {
        return Ins(WndJewelEquip);
    }
    static wnd = { id: WND.jewelSlots, skin: 'JewelEquipSkin', need_black: true };

    private itemType = 0;
    /** By slot, the jewels whose level-ups were asked for. */
    private toRaise: Dic<number> = {};

    private get pos(): number {
        return s_equip.Ins.QueryPos(this.itemType);
    }

    /** @param itemType of the piece that is worn on the position */
    openFor(itemType: number): void {
        this.itemType = itemType;
        UIMgr.Ins.OpenWindow(WND.jewelSlots);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('button_left', () => this.step(-1));
        this.AddEvt('button_right', () => this.step(1));
        for (const slot of JEWEL_SLOTS) {
            this.AddEvtObj(this.rowOf(slot)?.item, () => this.onSlot(slot));
            this.AddEvtObj(this.rowOf(slot)?.bth_hc, () => this.onLevelUp(slot));
        }
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_JEWEL_SLOTS, this.showJewel);
        this.listen(Observer, EVT_JEWEL_LEVEL_UP, this.onRaised);
        for (const id of [FLAG.newJewelEqp, FLAG.newJewelLev]) this.listenFlag(id, () => this.showJewel());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        this.toRaise = {};
        if (!skin || !this.pos) return;
        showPositionHead(skin.head, this.itemType);
        for (const arrow of [skin.button_left, skin.button_right]) ui.ShowCtrl(arrow, EQUIP_POSITIONS.filter(takesJewels).length > 1);
        this.showJewel();
    }

    private rowOf(slot: number): JewelSlotSkin | undefined {
        return partN(this.curSkin, 'bs_g', slot);
    }

    /** Of the locked slots only the first shows. */
    private showJewel(): void {
        const { pos } = this;
        let isPastLock = false;
        for (const slot of JEWEL_SLOTS) {
            const row = this.rowOf(slot),
                config = s_new_jewel_config.Ins.queryEx(pos, slot),
                jewel = NewJewelMgr.Ins.getUserJewelInfo(pos).getJewel(slot),
                isLocked = !jewel && !!config && config.equip_pos_rank > rankOf(pos);
            ui.showInLayout(row, !!config && !(isLocked && isPastLock));
            isPastLock ||= isLocked;
            if (!row || !config) continue;
            showPiece(row.item, jewel);
            ui.ShowCtrl(row.item.add, !jewel && !isLocked);
            ui.ShowCtrl(row.sd, isLocked);
            ui.ShowCtrl(row.text, !jewel);
            ui.ShowCtrl(row.text_sx, !!jewel);
            if (isLocked) ui.SetStr(row.text, TEXT.socketNeedsMagicRank, config.equip_pos_rank);
            else ui.SetStr(row.text, TEXT.jewelKindFits, slotKindName(config.jewel_type));
            if (jewel) showSetJewel(row, jewel);
            ui.ShowCtrl(row.btn_g, NewJewelMgr.Ins.canLevUp(pos, slot));
            showUpArrow(row.up, !!Flag.Get(FLAG.newJewelLev, pos, slot));
            showUpArrow(row.better, !!Flag.Get(FLAG.newJewelEqp, pos, slot));
        }
    }

    private step(direction: number): void {
        this.itemType = EquipMgr.Ins.nextWorn(this.pos, direction, takesJewels)?.TypeID ?? this.itemType;
        this.OnUpdateUI();
    }

    private onSlot(slot: number): void {
        if (NewJewelMgr.Ins.getUserJewelInfo(this.pos).isOpen(slot)) return ui.openFor(WND.jewelChoice, this.pos, slot);
        ui.refuse(TEXT.socketNeedsMagicRank, s_new_jewel_config.Ins.queryEx(this.pos, slot)?.equip_pos_rank);
    }

    private onLevelUp(slot: number): void {
        const jewels = NewJewelMgr.Ins,
            price = levelUpPrice(jewels.getUserJewelInfo(this.pos).getJewel(slot));
        if (!jewels.canLevUp(this.pos, slot) || !MainCommon.requireItems(ITEM.money, price)) return;
        this.toRaise[slot] ??= jewels.getUserJewelInfo(this.pos).getJewel(slot);
        MsgQOLM.NewJewelLevUp(jewels.getJewelPos(this.pos, slot)).send();
    }

    private onRaised(): void {
        const jewels = NewJewelMgr.Ins.getUserJewelInfo(this.pos);
        for (const slot of JEWEL_SLOTS.filter(it => jewels.getJewel(it) > (this.toRaise[it] ?? Infinity))) {
            UIEffect.AddEffectFront(this.rowOf(slot)?.ani, 'ui_fmcg02', EFFECT_POS.center, 1);
            delete this.toRaise[slot];
        }
        this.showJewel();
    }
}

function levelUpPrice(jewel: number): number {
    return s_item_create.Ins.Query(NewJewelMgr.Ins.getNextId(jewel))?.money ?? 0;
}

function showSetJewel(row: JewelSlotSkin, jewel: number): void {
    const [plain, rate] = jewelAttrs(jewel).map(({ name, value }) => value && ui.text(TEXT.jewelAttributeLine, name, value).trim());
    showPieceName(row.text_lev, jewel);
    ui.SetText(row.text_attack, plain);
    ui.SetText(row.text_basic, rate);
    ui.SetText(row.cost_num, levelUpPrice(jewel));
}

export function showUpArrow(part: DisplayObject, isShown: boolean): void {
    ui.ShowCtrl(part, isShown);
    if (isShown) UIEffect.AddEffectFront(part, 'ui_up');
    else UIEffect.DelSeqAni(part);
}
