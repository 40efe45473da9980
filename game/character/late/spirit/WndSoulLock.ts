import { Ins, Observer, UIMgr } from '#core';
import {
    canJump,
    CfgOpFunc,
    EVT_ITEMS,
    EVT_SPIRIT_SLOTS,
    FLAG,
    JUMP,
    MainCommon,
    MsgVX,
    partN,
    s_spirit,
    s_spirit_unlock,
    showAttrRows,
    SOUL_POS_NUM,
    SOUL_POS_OPEN_COST_ITEM,
    SoulFlag,
    SoulMgr,
    spiritSlotCode,
    spiritSlotOf,
    ui,
    WND,
    WndBase,
} from '#game';
import { showSpiritSlot } from '#late';
import type { SpiritUnlockSkin } from '#types';
import { TEXT } from '#texts';

/** One slot of the spirit: what it gives, and the button that opens it. */
export class WndSoulLock extends WndBase<SpiritUnlockSkin> {
    static get Ins(): WndSoulLock {
        return Ins(WndSoulLock);
    }
    static wnd = { id: WND.spiritSlot, skin: 'SpiritUnlockSkin', need_black: true };

    private code = spiritSlotCode(1, 1);

    OpenFor(code: number): void {
        this.code = code;
        UIMgr.Ins.OpenWindow(WND.spiritSlot);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (let slot = 1; slot <= SOUL_POS_NUM; slot++)
            this.AddEvtObj(partN(this.curSkin, 'rb_', slot), () => {
                this.code = spiritSlotCode(spiritSlotOf(this.code).level, slot);
                this.OnUpdateUI();
            });
        this.AddClickCTEvt('unlock', this.onUnlock);
        this.AddEvt('cost_item', MainCommon.ShowItemTip);
        this.AddEvt('go', () => {
            for (const id of [WND.spiritSlot, WND.spirit]) UIMgr.Ins.CloseWindow(id);
            CfgOpFunc(JUMP.materialMaps);
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SPIRIT_SLOTS, this.onSlotOpened);
        this.listen(Observer, EVT_ITEMS, this.OnUpdateUI);
        this.listenFlag(FLAG.soul, this.showSlots);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            { level, slot } = spiritSlotOf(this.code),
            row = s_spirit_unlock.Ins.Query(level, slot),
            isOpen = this.code <= SoulMgr.Ins.UnLock;
        if (!skin || !row) return;
        this.showSlots();
        showSpiritSlot(skin.yh, slot, true, false);
        ui.SetText(skin.unlock_txt, s_spirit.Ins.QueryName(level));
        showAttrRows(skin, { name: 'attr_desc', value: 'val', next: 'Desc_val' }, isOpen ? row.bobj : {}, isOpen ? null : row.bobj);
        ui.SetText(skin.battle_power, isOpen ? row.bp : 0);
        ui.SetText(skin.attr_power, row.bp);
        for (const part of [skin.attr_power_g, skin.need]) ui.ShowCtrl(part, !isOpen);
        ui.ShowCtrl(skin.opened, isOpen);
        ui.ShowCtrl(skin.go, canJump(JUMP.materialMaps));
        ui.SetBtnText(skin.unlock, ui.text(isOpen ? TEXT.closeSoulGate : TEXT.openSoulGate));
        MainCommon.SetItemById(skin.cost_item, SOUL_POS_OPEN_COST_ITEM);
        MainCommon.SetItemNum(skin.cost_num, SOUL_POS_OPEN_COST_ITEM, row.cost_num);
        SoulFlag.Ins.HasLook = this.code;
    }

    private showSlots(): void {
        const skin = this.curSkin,
            { level } = spiritSlotOf(this.code);
        for (let slot = 1; skin && slot <= SOUL_POS_NUM; slot++) {
            const cell = partN(skin, 'rb_', slot)!,
                code = spiritSlotCode(level, slot);
            showSpiritSlot(cell, slot, code <= SoulMgr.Ins.UnLock, code === SoulMgr.Ins.GetNextOpen());
            ui.ShowCtrl(cell.chosen, code === this.code);
        }
    }

    private onUnlock(): void {
        const { level, slot } = spiritSlotOf(this.code);
        if (this.code <= SoulMgr.Ins.UnLock) this.SimpleClose();
        else if (this.code > SoulMgr.Ins.GetNextOpen()) ui.refuse(TEXT.openEarlierSoulGatesFirst);
        else if (s_spirit_unlock.Ins.CheckCost(this.code)) MsgVX.AskSoulUnlock(level, slot).send();
        else MainCommon.ItemUnEnoughTips(SOUL_POS_OPEN_COST_ITEM, s_spirit_unlock.Ins.Query(level, slot)?.cost_num);
    }

    private onSlotOpened(): void {
        if (this.code > SoulMgr.Ins.UnLock) return;
        if (spiritSlotOf(this.code).slot === SOUL_POS_NUM) return this.SimpleClose();
        this.code++;
        this.OnUpdateUI();
    }
}
