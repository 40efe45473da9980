import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    CHOICE,
    DEPTH,
    EVT_CARD_SKILL_LOCKS,
    EVT_PET_SKILLS_CLEANED,
    EVT_PET_SKILLS_WASHED,
    EVT_PET_WASH_RESULT,
    EVT_TALENT_LOCK,
    GetPetWashCostNum,
    ITEM,
    MainCommon,
    MsgCard3,
    partN,
    PET_WASH_COST_ITEM,
    PET_WASH_PRO_COST_ITEM,
    s_card,
    s_item_type,
    s_skill,
    s_vip_2,
    ui,
    VIP_RIGHT,
    VIP_TAB,
    VQAttrObserver,
    VQCardInfoMgr,
    VQchangeSkillMgr,
    VQComAttrMgr,
    WND,
    WndSweepConfirm,
} from '#game';
import {
    lockCost,
    missingOf,
    openPetRules,
    PetSkillCell,
    PetSkillMgr,
    RollToSave,
    s_pet_main_skill,
    skillGridLayout,
    toggleSkillLock,
    WndPetCardBase,
    WndPetSkillHandbook,
    WndPetSkillLock,
} from '#late';
import type { PetWashSkin } from '#types';
import { TEXT } from '#texts';

/** Rolls a pet's unlocked skills anew; the result waits beside the present ones until it is saved. */
export class WndPetSkillWash extends WndPetCardBase<PetWashSkin> {
    static get Ins(): WndPetSkillWash {
        return Ins(WndPetSkillWash);
    }
    static wnd = { id: WND.petSkillWash, skin: 'PetWashSkin', zVal: DEPTH.petWindow, need_black: true };

    readonly wash = new RollToSave(() => this.OnUpdateUI());

    get CardType(): number {
        return this.cardInfo?.TypeID ?? 0;
    }

    get willLockNum(): number {
        return PetSkillMgr.Ins.GetLockNum(this.CardType) + 1;
    }

    OpenFor(petType: number): void {
        this.cardInfo = VQCardInfoMgr.Ins.GetCardInfoByTypeId(petType);
        if (!this.cardInfo) return;
        if (!this.washCost) return void ui.refuse(TEXT.petQualityTooLowToWash);
        UIMgr.Ins.OpenWindow(WND.petSkillWash);
        this.askWashed();
    }

    private askWashed(): void {
        MsgCard3.createGetSkillDataReq(this.cardInfo!.ID).send();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        ui.InitList(skin.skill_order, [], SkillCurrentTbl, skillGridLayout(3, 10));
        ui.InitList(skin.jn, [], SkillCurrentTbl, skillGridLayout(5, 10));
        ui.InitList(skin.skill_after, [], SkillWashedTbl, skillGridLayout(3, 10));
        this.AddClickCTEvt('skill_wash', this.onWash);
        this.AddClickCTEvt('skill_save', this.onSave);
        this.AddEvt('skill_lock', () => WndPetSkillLock.Ins.OpenFor(this.CardType));
        this.AddEvt('handbook', () => WndPetSkillHandbook.Ins.OpenFor(this.CardType));
        MainCommon.keepItem(skin.item1_need, PET_WASH_COST_ITEM);
        ui.SetBtnText(skin.auto_buy, ui.text(TEXT.autoBuyAt, s_item_type.Ins.PriceText(PET_WASH_COST_ITEM)));
        this.AddEvt('item1_need', e => MainCommon.ShowItemTip(e));
        this.AddEvt('rule', () => openPetRules(TEXT.washSkillsRulesTitle, TEXT.washSkillsRules));
        this.AddEvt('add', () => ui.openFor(WND.vipHub, VIP_TAB.paid, nextLockVip()));
        for (const n of [1, 2, 3]) this.AddEvtObj(partN(skin, 'tui_skill', n), () => ui.openFor(WND.petSkillTip, this.recommended(n)));
    }

    override OnInit(): void {
        super.OnInit();
        const stopBuying = () => ui.SetSelected(this.curSkin?.auto_buy, false);
        stopBuying();
        for (const event of [EVT_PET_SKILLS_CLEANED, EVT_TALENT_LOCK]) this.listen(Observer, event, stopBuying);
        // A lock changes the washed skills that wait. The server tells them only when asked.
        this.listen(Observer, EVT_TALENT_LOCK, this.askWashed);
        for (const event of [EVT_PET_SKILLS_CLEANED, EVT_PET_WASH_RESULT, EVT_CARD_SKILL_LOCKS, EVT_PET_SKILLS_WASHED, EVT_TALENT_LOCK])
            this.listen(Observer, event, this.OnUpdateUI);
        for (const id of [ATTR.vipLevel, PET_WASH_COST_ITEM, PET_WASH_PRO_COST_ITEM]) this.listen(VQAttrObserver, id, this.showCost);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            type = this.CardType;
        if (!skin || !type) return;
        const { washed } = this,
            current = PetSkillMgr.Ins.GetSkillArr(type),
            isFree = (skill: number) => !PetSkillMgr.Ins.IsLock(type, skill),
            locked = current.filter(skill => !isFree(skill));
        ui.SetListData(skin.skill_order, current.filter(isFree));
        ui.SetListData(skin.jn, locked);
        ui.ShowCtrl(skin.g2, !locked.length);
        ui.SetListData(skin.skill_after, washed.filter(isFree));
        ui.ShowCtrl(skin.pet_max_num1, !washed.length);
        ui.SetStr(skin.pet_max_num1, TEXT.mostSkillsFromWashing, s_pet_main_skill.Ins.GetMaxNum(type) || 1);
        ui.SetEnable(skin.skill_wash, !this.wash.isAwaited);
        ui.SetEnable(skin.skill_save, washed.length > 0 && !this.wash.isAwaited);
        const held = (washed.length ? washed : current).map(skill => s_skill.getSkillType(skill));
        for (const n of [1, 2, 3]) {
            const cell = partN(skin, 'tui_skill', n)!,
                skill = this.recommended(n);
            MainCommon.showCardSkill(cell.skill, skill);
            ui.ShowCtrl(cell, !!skill);
            ui.ShowCtrl(cell.is_need, held.includes(s_skill.getSkillType(skill)));
        }
        this.showCost();
    }

    private get washed(): readonly number[] {
        return VQchangeSkillMgr.Ins.GetSkillArr(this.cardInfo?.ID ?? 0);
    }

    private get washCost(): number {
        return GetPetWashCostNum(s_card.Ins.QueryQua(this.CardType)) ?? 0;
    }

    private recommended(n: number): number {
        return s_pet_main_skill.Ins.Query(this.CardType)?.getSkillAt(n) ?? 0;
    }

    private showCost(): void {
        const skin = this.curSkin!,
            skills = PetSkillMgr.Ins,
            cost = lockCost(this.CardType);
        MainCommon.showCost(skin.item1_need, skin.item1_cost, PET_WASH_COST_ITEM, this.washCost);
        ui.ShowCtrl(skin.skill_wash_flag, MainCommon.CheckItemNumEx(PET_WASH_COST_ITEM, this.washCost));
        ui.SetText(skin.lock_num, `${skills.GetLockNum(this.CardType)}/${skills.lockLimit}`);
        ui.showInLayout(skin.add, nextLockVip() > 0 && ui.isBuilt(WND.vipHub));
        ui.showInLayout(skin.unlock_g, !!cost && skills.canLock(this.CardType));
        ui.SetStr(skin.unlock_num, TEXT.skillLockNumber, this.willLockNum);
        if (cost) MainCommon.showCost(skin.item2_need, skin.item2_cost, ...cost);
    }

    private onWash(): void {
        const cost = this.washCost,
            autoBuy = ui.IsSelected(this.curSkin?.auto_buy),
            { ID } = this.cardInfo!,
            send = () => this.wash.send(MsgCard3.createChangeSkillReq(ID, autoBuy), MsgCard3.createGetSkillDataReq(ID));
        const missing = missingOf(PET_WASH_COST_ITEM, cost);
        if (missing && !(autoBuy && s_item_type.Ins.CanBuy(PET_WASH_COST_ITEM, missing)))
            return autoBuy
                ? MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, missing * (s_item_type.Ins.getMoneyPrice(PET_WASH_COST_ITEM) ?? 0))
                : MainCommon.ItemUnEnoughTips(PET_WASH_COST_ITEM, cost);
        if (autoBuy)
            WndSweepConfirm.Ins.askOrAct(
                () => ui.text(TEXT.askWashWithPremium, (s_item_type.Ins.getMoneyPrice(PET_WASH_COST_ITEM) ?? 0) * this.washCost),
                CHOICE.buyPetSkill,
                send,
            );
        else send();
    }

    private onSave(): void {
        const isFewer = this.washed.length < PetSkillMgr.Ins.GetSkillArr(this.CardType).length,
            { ID } = this.cardInfo!,
            // A lock meanwhile would be paid for the skill that takes the old one's place.
            send = () => this.wash.send(MsgCard3.createSetSkillReq(ID), MsgCard3.createGetSkillDataReq(ID));
        if (this.washed.length)
            WndSweepConfirm.Ins.askOrAct(
                ui.text(isFewer ? TEXT.askSaveFewerSkills : TEXT.askReplaceSkillsWithWashed),
                isFewer ? CHOICE.saveFewerPetSkills : CHOICE.savePetSkills,
                send,
            );
    }
}

/** The next VIP level that allows more locks. */
export function nextLockVip(vip: number = VQComAttrMgr.Ins.Query(ATTR.vipLevel, 0)): number {
    return s_vip_2.Ins.GetNextPriVip(VIP_RIGHT.petSkillLocks, vip);
}

class SkillWashedTbl extends PetSkillCell<number> {
    override OnDataChg(): void {
        this.showSkill(WndPetSkillWash.Ins.CardType, this.data);
    }

    protected onTap(): void {
        ui.openFor(WND.petSkillTip, this.data);
    }
}

class SkillCurrentTbl extends SkillWashedTbl {
    override OnCreateTbl(): void {
        super.OnCreateTbl();
        for (const part of ['lock', 'not_open'] as const) this.AddEvt(part, () => toggleSkillLock(WndPetSkillWash.Ins.CardType, this.data));
    }

    override OnDataChg(): void {
        super.OnDataChg();
        ui.ShowCtrl(this.parts.lock, !this.parts.not_open.visible);
    }

    protected override onTap(): void {
        ui.openFor(WND.petSkillTip, this.data, 0, 0, false, true);
    }
}
