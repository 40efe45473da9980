import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    CHOICE,
    CONSUMPTION_PER_MINUTE_ID,
    DEPTH,
    EVT_FREE_VIP,
    EVT_PET_BOX_GOT,
    EVT_PET_BOX_OPENED,
    EVT_PET_BOX_SET,
    EVT_PET_BOXES,
    Flag,
    FLAG,
    IsPetEqpBox,
    MainCommon,
    MsgVX4,
    partN,
    PET_EQUIP_POS_OPEN_CONDITION,
    petBoxSpeedUpPrice,
    PetEquipBoxMgr,
    PKG,
    s_french_ball,
    s_item_type,
    SHOP,
    SpiritRoomMaxPos,
    SYSTEM,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    WndSweepConfirm,
    type s_item_type_item,
} from '#game';
import { PET_HOUSE_TAB, petTilesLayout, WndPetEquipHouseMain } from '#late';
import type { ItemSkin, PetBoxesSkin, PetBoxTipSkin } from '#types';
import { TEXT } from '#texts';

const SLOTS = Array.from({ length: SpiritRoomMaxPos }, (_, slot) => slot);
const TICK_MS = 500;
const WITH_BOX = 0x00ff14,
    WITHOUT_BOX = 0xffffff;

/** The slots in which boxes count down, and the boxes in the bag. */
export class WndPetEquipBox extends WndBase<PetBoxesSkin> {
    static get Ins(): WndPetEquipBox {
        return Ins(WndPetEquipBox);
    }
    static wnd = { id: WND.petEquipmentBoxes, skin: 'PetBoxesSkin' };

    openFor(): void {
        WndPetEquipHouseMain.Ins.openFor(PET_HOUSE_TAB.boxes);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], WndPetEquipBoxTbl, petTilesLayout(5, 14));
        for (const slot of SLOTS) {
            const parts = this.slotParts(slot);
            for (const part of [parts.egg, parts.locked]) this.AddEvtObj(part, () => this.clickBox(slot));
            this.AddEvtObj(parts.speed, () => this.clickSpeed(slot));
        }
        this.AddClickCTEvt('YJLQ', this.collectAll);
        this.AddClickCTEvt('YJFZ', this.fillAll);
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.petEquipmentBox, TEXT.petBoxRules));
        this.AddEvt('shop', () => MainCommon.requireSystem(SYSTEM.petEquipmentShop) && ui.openFor(WND.allShops, SHOP.petEquipment));
    }

    override OnInit(): void {
        super.OnInit();
        if (PetEquipBoxMgr.Ins.checkToAsk()) MsgVX4.AskPetEquipBoxReq().send();
        for (const event of [EVT_FREE_VIP, EVT_PET_BOX_SET, EVT_PET_BOX_GOT, EVT_PET_BOX_OPENED, EVT_PET_BOXES])
            this.listen(Observer, event, this.OnUpdateUI);
        for (const box of s_item_type.Ins.GetItemByPkgType(PKG.petEquipmentBoxes)) this.listen(VQAttrObserver, box.id, this.updList);
        this.listen(VQAttrObserver, ATTR.vipLevel, this.updBox);
        this.listenFlag(FLAG.petEquipBox, this.updLeftTime);
        this.every(TICK_MS, this.updLeftTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updBox();
        this.updList();
    }

    private slotParts(slot: number) {
        return partN(this.curSkin, 'egg', slot + 1)!;
    }

    private updBox(): void {
        const boxes = PetEquipBoxMgr.Ins;
        for (const slot of SLOTS) {
            const parts = this.slotParts(slot),
                isLocked = slot >= boxes.getPosNum(),
                box = isLocked ? undefined : boxes.getItemByPos(slot);
            ui.ShowCtrl(parts.locked, isLocked);
            ui.ShowCtrl(parts.exist, !!box);
            ui.ShowCtrl(parts.empty, !isLocked && !box);
            ui.SetTxtColor(parts.left_time, box ? WITH_BOX : WITHOUT_BOX);
            if (!box) ui.SetText(parts.left_time, isLocked ? boxes.getUnlockCondition(slot) : ui.text(TEXT.petBoxSlotFree));
        }
        this.updLeftTime();
    }

    private updLeftTime(): void {
        const boxes = PetEquipBoxMgr.Ins;
        ui.toggleAbleShow(this.curSkin?.YJLQ, boxes.getCanGetPos().length > 0);
        ui.toggleAbleShow(this.curSkin?.YJFZ, boxes.getCanSetPos().length > 0 && this.ownBoxes.length > 0);
        for (const slot of SLOTS) {
            const parts = this.slotParts(slot),
                box = boxes.getItemByPos(slot),
                left = boxes.getTimeByPos(slot),
                isReady = !!box && !left;
            ui.ShowCtrl(parts.flag, isReady || !!Flag.Get(FLAG.petEquipBox, slot));
            if (isReady !== parts.glow.visible) {
                UIEffect.DelSeqAni(parts.glow);
                if (isReady) UIEffect.AddEffectFront(parts.glow, 'rays');
                ui.ShowCtrl(parts.glow, isReady);
            }
            if (!box) continue;
            const closed = s_french_ball.Ins.QueryIconByID(box.id);
            ui.SetImg(parts.egg, isReady ? closed.replace('_png', '_open_png') : closed);
            ui.ShowCtrl(parts.counting, !isReady);
            ui.SetText(parts.price, petBoxSpeedUpPrice(left));
            ui.SetText(parts.left_time, isReady ? ui.text(TEXT.petBoxReady) : boxes.getHHMMSS(left));
        }
    }

    private updList(): void {
        const kinds = PetEquipBoxMgr.Ins.getPetEquipBoxArr();
        ui.SetListData(this.curSkin?.list, kinds);
        ui.ShowCtrl(this.curSkin?.none, !kinds.length);
    }

    private clickBox(slot: number): void {
        const boxes = PetEquipBoxMgr.Ins,
            box = boxes.getItemByPos(slot),
            { freeVip, sVip } = PET_EQUIP_POS_OPEN_CONDITION[slot];
        if (slot >= boxes.getPosNum()) ui.errorTip(ui.text(TEXT.petBoxSlotNeedsEitherVip, freeVip, sVip));
        else if (boxes.getTimeByPos(slot)) ui.refuse(TEXT.petBoxStillOpening);
        else if (box) MsgVX4.GetPetEquipBoxReq(false, slot, box.id).send();
    }

    private clickSpeed(slot: number): void {
        const box = PetEquipBoxMgr.Ins.getItemByPos(slot),
            price = petBoxSpeedUpPrice(PetEquipBoxMgr.Ins.getTimeByPos(slot));
        if (!box || !price) return;
        const text = ui.text(TEXT.askOpenPetBoxNow, price, s_item_type.Ins.QueryName(CONSUMPTION_PER_MINUTE_ID)),
            // The price only falls, until the box is ready.
            question = () => (PetEquipBoxMgr.Ins.getTimeByPos(slot) ? text : ''),
            send = () =>
                MainCommon.requireItems(CONSUMPTION_PER_MINUTE_ID, price) && MsgVX4.GetPetEquipBoxReq(false, slot, box.id, 1).send();
        WndSweepConfirm.Ins.askOrAct(question, CHOICE.speedUpPetBox, send, false);
    }

    private collectAll(): void {
        if (PetEquipBoxMgr.Ins.getCanGetPos().length) MsgVX4.GetPetEquipBoxReq(true).send();
        else ui.refuse(TEXT.noPetBoxReady);
    }

    private get ownBoxes() {
        return PetEquipBoxMgr.Ins.getPetEquipBoxArr().filter(box => IsPetEqpBox(box.id));
    }

    /** The lowest kinds go into the lowest free slots. */
    private fillAll(): void {
        const free = PetEquipBoxMgr.Ins.getCanSetPos(),
            kinds = this.ownBoxes.reverse();
        if (!free.length || !kinds.length) return void ui.refuse(TEXT.noPetBoxOrSlot);
        for (const { id } of kinds)
            for (const slot of free.splice(0, VQComAttrMgr.Ins.QueryAmount(id))) MsgVX4.SetPetEquipBoxReq(slot, id).send();
    }
}

class WndPetEquipBoxTbl extends BaseItemRenderer<ItemSkin, s_item_type_item> {
    static skin = 'ItemSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, e => (IsPetEqpBox(this.data.id) ? WndPetEquipBoxTip.Ins.openFor(this.data) : MainCommon.ShowItemTip(e)));
    }

    override OnDataChg(): void {
        MainCommon.SetItemById(this.parts, this.data.id, VQComAttrMgr.Ins.QueryAmount(this.data.id));
    }
}

/** One kind of boxes: into a slot, or opened at once with keys. */
export class WndPetEquipBoxTip extends WndBase<PetBoxTipSkin> {
    static get Ins(): WndPetEquipBoxTip {
        return Ins(WndPetEquipBoxTip);
    }
    static wnd = { id: WND.petEquipmentBoxTip, skin: 'PetBoxTipSkin', zVal: DEPTH.petHouseWindow, need_black: true };

    private box = 0;
    /** 0 for a box that no key opens. */
    private key = 0;

    openFor(box: s_item_type_item): void {
        this.box = box.id;
        this.key = s_french_ball.Ins.QueryCostItemByID(box.id)?.id ?? 0;
        UIMgr.Ins.OpenWindow(WND.petEquipmentBoxTip);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('egg', MainCommon.ShowItemTip);
        this.AddClickCTEvt('fz', this.place);
        this.AddClickCTEvt('kq1', () => this.unlock(1));
        this.AddClickCTEvt('kq2', () => this.unlock(10));
    }

    override OnInit(): void {
        super.OnInit();
        for (const type of [this.box, this.key]) if (type) this.listen(VQAttrObserver, type, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { box, key, curSkin: skin } = this,
            row = s_item_type.Ins.Query(box);
        if (!skin || !row || VQComAttrMgr.Ins.QueryAmount(box) <= 0) return this.SimpleClose();
        const openable = key ? Math.min(VQComAttrMgr.Ins.QueryAmount(key), VQComAttrMgr.Ins.QueryAmount(box)) : 0;
        ui.SetImg(skin.bg, `zbdb_${row.quantity - 1}_png`);
        MainCommon.SetItemById(skin.egg, box);
        MainCommon.SetItemName(skin.egg_name, box);
        ui.SetText(skin.egg_num, VQComAttrMgr.Ins.QueryAmount(box));
        ui.SetStr(skin.egg_js, TEXT.petBoxDescription, row.desc);
        ui.ShowCtrl(skin.cost_page, !!key);
        ui.SetText(skin.cost_item_num, VQComAttrMgr.Ins.QueryAmount(key));
        for (const icon of [skin.cost_item, skin.kq1_item, skin.kq2_item]) MainCommon.SetItemImage(icon, key);
        ui.ShowCtrl(skin.kq1_g, openable >= 1);
        ui.ShowCtrl(skin.kq2_g, openable >= 10);
    }

    private place(): void {
        const [slot] = PetEquipBoxMgr.Ins.getCanSetPos();
        if (slot === undefined) ui.refuse(TEXT.noPetBoxOrSlot);
        else MsgVX4.SetPetEquipBoxReq(slot, this.box).send();
    }

    private unlock(count: number): void {
        const { box, key } = this;
        if (!key) return;
        if (VQComAttrMgr.Ins.QueryAmount(key) < count)
            return ui.errorTip(ui.text(TEXT.petBoxKeysShort, s_item_type.Ins.QueryName(key), s_item_type.Ins.QueryName(box)));
        if (MsgVX4.OpnPetEquipBoxReq(count, box).send()) this.SimpleClose();
    }
}
