import { EFFECT_POS, Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    CardLockEleInfo,
    DEPTH,
    EVT_PET_ELEMENT_LOCKED,
    EVT_PET_ELEMENT_UNLOCKED,
    EVT_PET_ELEMENTS,
    MainCommon,
    partN,
    PET_ELE_CHANGE_COST_ITEM,
    PET_ELE_CHANGE_COST_NUM,
    PET_ELE_LOCK_NUM,
    PET_ELE_RESET_COST_ITEM,
    PET_ELE_RESET_COST_NUM,
    ReconnetMgr,
    ui,
    VQCardInfoMgr,
    WND,
    WndConfirm,
    YES_NO,
} from '#game';
import { openPetRules, WndPetCardBase, MsgML } from '#late';
import type { PetElementsSkin } from '#types';
import { TEXT } from '#texts';

const ELEMENTS = [1, 2, 3, 4, 5];

/** Rolls a pet's two elements anew; locked elements are left out of the roll. */
export class WndPetEleReset extends WndPetCardBase<PetElementsSkin> {
    static get Ins(): WndPetEleReset {
        return Ins(WndPetEleReset);
    }
    static wnd = { id: WND.petElements, skin: 'PetElementsSkin', zVal: DEPTH.petWindow, need_black: true };

    /** The element whose lock waits for its answer. */
    private locking = 0;

    OpenFor(uid: number): void {
        this.cardInfo = VQCardInfoMgr.Ins.GetCardInfoById(uid);
        if (this.cardInfo) UIMgr.Ins.OpenWindow(WND.petElements);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const element of ELEMENTS) this.AddEvtObj(this.cell(element), () => this.onLock(element));
        this.AddClickCTEvt('need_item1_reset', this.onUnlock);
        this.AddClickCTEvt('reset_att', this.onRoll);
        this.AddEvt('rule', () => openPetRules(TEXT.resetElementsRulesTitle, TEXT.resetElementsRules));
    }

    override OnInit(): void {
        super.OnInit();
        this.locking = 0;
        this.listen(Observer, EVT_PET_ELEMENT_LOCKED, () => this.flash('wuxing', element => element === this.locking));
        this.listen(Observer, EVT_PET_ELEMENT_UNLOCKED, () => this.flash('wuxing_2', element => this.cell(element).state.visible));
        this.listen(Observer, EVT_PET_ELEMENTS, () => this.flash('wuxing_3', element => this.elements.GettAttVal(element) > 0));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin || !this.cardInfo) return;
        const { elements } = this;
        ui.SetText(skin.item1_own, `${elements.LockNum}/${PET_ELE_LOCK_NUM}`);
        ui.toggleAbleShow(skin.need_item1_reset, elements.LockNum > 0, TEXT.noElementLocked);
        for (const element of ELEMENTS) {
            const cell = this.cell(element),
                value = elements.GettAttVal(element);
            ui.SetImg(cell.icon, MainCommon.GetEleImg(element));
            ui.SetText(cell.att_num, value);
            ui.ShowCtrl(cell.state, elements.getIfLock(element));
            ui.ShowCtrl(cell.choosed, value > 0 || element === this.locking);
            UIEffect.DelSeqAni(cell.glow);
            if (value && !elements.getIfLock(element)) UIEffect.AddEffectFront(cell.glow, MainCommon.GetEleAni(element));
        }
        MainCommon.showCost(skin.reset_item, skin.reset_item_num, PET_ELE_RESET_COST_ITEM, PET_ELE_RESET_COST_NUM);
        MainCommon.showCost(skin.need_item2, skin.need_item2_num, PET_ELE_CHANGE_COST_ITEM, PET_ELE_CHANGE_COST_NUM);
    }

    private get elements(): CardLockEleInfo {
        return new CardLockEleInfo(this.cardInfo!);
    }

    private cell(element: number) {
        return partN(this.curSkin, 'att', element)!;
    }

    private flash(effect: string, isChanged: (element: number) => boolean): void {
        for (const element of ELEMENTS.filter(isChanged)) UIEffect.AddEffectFront(this.cell(element).ani, effect, EFFECT_POS.center, 1);
        this.locking = 0;
        this.OnUpdateUI();
    }

    private onLock(element: number): void {
        const { elements } = this;
        if (elements.getIfLock(element)) return void ui.refuse(TEXT.elementAlreadyLocked);
        if (elements.LockNum >= PET_ELE_LOCK_NUM) return void ui.refuse(TEXT.elementLocksUsedUp);
        WndConfirm.Ins.openFor(ui.text(TEXT.askLockElement), YES_NO, this, () => {
            const { ID } = this.cardInfo!,
                request = MsgML.SetPetEleLock(elements.LockVal | (1 << (element - 1)), ID);
            // The request sets all locks, so it would undo a change of another lock that is still under way.
            request.once = MsgML.ReqPetEleUnlock(ID).once;
            if (!request.send()) return;
            this.locking = element;
            ui.ShowCtrl(this.cell(element).choosed, true);
            ReconnetMgr.Ins.whenAnswered(() => {
                // The event tells of a lock that was granted.
                if (elements.getIfLock(element)) return;
                this.locking = 0;
                this.OnUpdateUI();
            }, request);
        });
    }

    private onUnlock(): void {
        if (MainCommon.requireItems(PET_ELE_RESET_COST_ITEM, PET_ELE_RESET_COST_NUM)) MsgML.ReqPetEleUnlock(this.cardInfo!.ID).send();
    }

    private onRoll(): void {
        if (MainCommon.requireItems(PET_ELE_CHANGE_COST_ITEM, PET_ELE_CHANGE_COST_NUM)) MsgML.ReqPetEleChange(this.cardInfo!.ID).send();
    }
}
