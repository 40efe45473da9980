import { Event } from '#engine';
import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    DEPTH,
    EVT_PET_CALL,
    Flag,
    FLAG,
    idsBetween,
    ITEM,
    LIGHT_PET_PAGE,
    MainCommon,
    partN,
    PET_CALL_PAGES,
    PetCallMgr,
    s_card,
    s_pet_call,
    SHOP,
    ui,
    VQAttrObserver,
    VQCardInfoMgr,
    VQShopMgr,
    WND,
    WndBase,
    type s_pet_call_item,
    type s_shop_item,
} from '#game';
import { lightPets, showActivationPower, showBeast, showPetCell, wakeBeast } from '#late';
import type { LightPetLockedSkin, PetAwakeSkin } from '#types';
import { TEXT } from '#texts';

const PLACES = 4;

/** The pet call: one page of pets, which are awakened one after the other. */
export class WndPetAwake extends WndBase<PetAwakeSkin> {
    static get Ins(): WndPetAwake {
        return Ins(WndPetAwake);
    }
    static wnd = { id: WND.petAwakening, skin: 'PetAwakeSkin', need_black: true };

    protected override readonly followsVip = false;
    private page = 1;
    /** The selected place, from 1. */
    private order = 1;
    /** The selected pet is the next to awaken. */
    private isNext = false;

    /** @param petType shows the page that has this pet, else the last one */
    openFor(petType = 0): void {
        this.page = s_pet_call.Ins.pageOf(petType) ?? this.page;
        UIMgr.Ins.OpenWindow(PetCallMgr.Ins.hasLightPets() ? WND.lightPetAwakening : WND.petAwakening);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('bt1', () => {
            this.page = ui.GetSelectionVal(this.curSkin?.bt1);
            this.updPrg();
        });
        this.AddEvt('detail', () => {
            const card = s_card.Ins.GetCardInfo(this.selected?.typeId ?? 0);
            if (card) ui.openFor(WND.cardAttributes, card);
        });
        this.AddClickCTEvt('btn_buy', this.OnBuy);
        this.AddEvt('gcdt', () =>
            UIMgr.Ins.OpenWindow(PetCallMgr.Ins.isFinished(LIGHT_PET_PAGE) ? WND.lightPetAwakening : WND.lightPetLocked),
        );
        for (let place = 1; place <= PLACES; place++) this.AddEvtObj(partN(this.curSkin, 'pet_g', place), () => this.choose(place));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ITEM.petCallItem, () => this.updPetInfo(this.order));
        this.listen(Observer, EVT_PET_CALL, this.onProgress);
        for (let page = 1; page <= PET_CALL_PAGES; page++)
            this.bindDot(partN(this.curSkin, 'bt', page)?.flag, FLAG.petCall, () => Flag.Get(FLAG.petCall, page));
        this.bindDot(this.curSkin?.gcdt.flag, FLAG.lightPetAwake);
        VQShopMgr.Ins.fill(SHOP.petCall);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetSelectionVal(this.curSkin?.bt1, this.page);
        this.updPrg();
    }

    private get selected(): s_pet_call_item | undefined {
        return s_pet_call.Ins.getOrderItem(this.page, this.order);
    }

    private get good(): s_shop_item | undefined {
        const id = this.selected?.goodId;
        return VQShopMgr.Ins.GetShopArr(SHOP.petCall).find(it => it.goodID === id);
    }

    /** A pet that wakes before the player's eyes keeps its place until it has been celebrated. */
    private onProgress(): void {
        const wakes = this.isNext && PetCallMgr.Ins.isGot(this.page, this.order);
        if (!wakes) return this.updPrg();
        this.updPetInfo(this.order);
        wakeBeast(this.curSkin?.pet)?.addEventListener(Event.COMPLETE, this.updPrg, this);
    }

    private choose(place: number): void {
        UIEffect.DelSeqAni(this.curSkin?.pet.feet);
        this.updPetInfo(place);
    }

    private updPrg(): void {
        this.choose(PetCallMgr.Ins.getOrder(this.page) || 1);
    }

    private showPlaces(reached: number): void {
        const awakened = PetCallMgr.Ins.isFinished(this.page) ? reached : Math.max(0, reached - 1);
        ui.fillBarWithCount(this.curSkin?.pro3, awakened, s_pet_call.Ins.pageLength(this.page));
        for (let place = 1; place <= PLACES; place++) {
            const cell = partN(this.curSkin, 'pet_g', place)!,
                row = s_pet_call.Ins.getOrderItem(this.page, place);
            ui.ShowCtrl(cell, !!row);
            if (!row) continue;
            showPetCell(cell, row.typeId, place === this.order);
            ui.ShowCtrl(cell.lock, place > reached);
            ui.ShowCtrl(partN(this.curSkin, 'wake_up', place), place <= reached && PetCallMgr.Ins.isGot(this.page, place));
        }
    }

    private updPetInfo(place: number): void {
        this.order = place;
        const { curSkin: skin, selected: row, good } = this,
            reached = PetCallMgr.Ins.getOrder(this.page);
        if (!skin || !row) return;
        const isLocked = place > reached,
            isNext = (this.isNext = place === reached && !PetCallMgr.Ins.isGot(this.page, place)),
            currency = good?.usCellType ?? ITEM.petCallItem,
            price = good?.unCellPrice ?? 0;
        this.showPlaces(reached);
        showBeast(skin.pet, row.typeId, ui.text(TEXT.petAwakeningPlace, row.posName) + row.name);
        showActivationPower(skin.pet, row.typeId);
        ui.ShowCtrl(skin.pet.lock, isLocked);
        ui.ShowCtrl(skin.price_g, isNext);
        MainCommon.showCost(skin.icon, skin.num, currency, price);
        ui.ShowCtrl(skin.flag, isNext && MainCommon.CheckItemNumEx(currency, price));
        ui.SetEnable(skin.btn_buy, isNext);
        ui.SetBtnText(skin.btn_buy, ui.text(isNext ? TEXT.awakenPet : isLocked ? TEXT.petAwakeningLocked : TEXT.petAwakened));
        ui.SetText(
            skin.jin_du,
            isLocked ? conditionOf(row) : isNext || VQCardInfoMgr.Ins.isActivated(row.typeId) ? '' : ui.text(TEXT.petChipsInBag),
        );
    }

    private OnBuy(): void {
        if (PetCallMgr.Ins.checkOpen(true)) VQShopMgr.Ins.SendBuy(this.good);
    }
}

/** What must be awakened before a locked pet. */
function conditionOf(row: s_pet_call_item): string {
    const earlier = s_pet_call.Ins.getOrderItem(row.page, row.order - 1);
    return earlier
        ? ui.text(TEXT.awakenEarlierPetFirst, earlier.posName, earlier.name)
        : ui.text(TEXT.awakenAllEarlierPetsFirst, row.getTotalNeed());
}

/** Says how far off the light pets still are. */
export class WndLightPetLocked extends WndBase<LightPetLockedSkin> {
    static get Ins(): WndLightPetLocked {
        return Ins(WndLightPetLocked);
    }
    static wnd = { id: WND.lightPetLocked, skin: 'LightPetLockedSkin', zVal: DEPTH.petActivity, need_black: true };

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        showBeast(this.curSkin?.pet, lightPets()[0]?.typeId ?? 0);
        // Pets that the player has from elsewhere count, also ahead of the next one.
        const left = idsBetween(1, LIGHT_PET_PAGE).flatMap(page =>
            idsBetween(1, s_pet_call.Ins.pageLength(page)).filter(place => !PetCallMgr.Ins.isGot(page, place)),
        );
        ui.SetStr(this.curSkin?.text, TEXT.lightPetHallNeedsPets, left.length);
    }
}
