import { Ins, Observer, UIMgr } from '#core';
import {
    canJump,
    CfgOpFunc,
    DEPTH,
    EVT_TALENT_LOCK,
    JUMP,
    MainCommon,
    PET_WASH_PRO_COST_ITEM,
    s_item_type,
    s_vip_2,
    showCardCell,
    ui,
    VIP_RIGHT,
    VQAttrObserver,
    WND,
    WndBase,
} from '#game';
import {
    checkLockRoom,
    lockCost,
    nextLockVip,
    PetSkillCell,
    PetSkillMgr,
    sendSkillLocks,
    SKILL_LOCK,
    skillGridLayout,
    WndTipItemSkill,
} from '#late';
import type { PetLockSkin, PetLockTipSkin } from '#types';
import { TEXT } from '#texts';

/** Locks or unlocks several skills of a pet at once. */
export class WndPetSkillLock extends WndBase<PetLockSkin> {
    static get Ins(): WndPetSkillLock {
        return Ins(WndPetSkillLock);
    }
    static wnd = { id: WND.petSkillLock, skin: 'PetLockSkin', zVal: DEPTH.petDetail, need_black: true };

    CardType = 0;
    /** One of `SKILL_LOCK`. */
    Tab: number = SKILL_LOCK.lock;
    private readonly chosen = new Set<number>();

    OpenFor(petType: number, tab: number = SKILL_LOCK.lock): void {
        this.CardType = petType;
        this.Tab = tab;
        UIMgr.Ins.OpenWindow(WND.petSkillLock);
    }

    get LockNum(): number {
        return this.chosen.size;
    }

    IsIn(skill: number): boolean {
        return this.chosen.has(skill);
    }

    /** The lock tab takes unlocked skills, the other one locked skills. */
    mayChoose(skill: number): boolean {
        return PetSkillMgr.Ins.IsLock(this.CardType, skill) !== this.locks;
    }

    OnChooseItem(skill: number, add: boolean): void {
        if (!add) this.chosen.delete(skill);
        else if (this.mayChoose(skill) && (!this.locks || checkLockRoom(this.CardType, this.LockNum + 1))) this.chosen.add(skill);
        ui.RefreshVisibleListData(this.curSkin?.skill_order);
        this.showLock();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.skill_order, [], LockChoiceTbl, skillGridLayout(3, 24));
        this.AddRbtEvt('btn1', () => {
            this.Tab = Number(this.curSkin?.btn1.group?.selectedValue);
            this.OnUpdateUI();
        });
        this.AddClickCTEvt('skill_lock', this.onLock);
    }

    override OnInit(): void {
        super.OnInit();
        ui.SetSelected(this.curSkin?.auto_buy, false);
        this.listen(Observer, EVT_TALENT_LOCK, this.OnUpdateUI);
        this.listen(VQAttrObserver, PET_WASH_PRO_COST_ITEM, this.showLock);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        this.chosen.clear();
        ui.SetSelectionVal(skin.btn1, this.Tab);
        ui.SetBtnText(skin.skill_lock, ui.text(this.locks ? TEXT.lockSkill : TEXT.unlockSkill));
        showCardCell(skin.pet_icon, this.CardType, { placed: false });
        ui.SetListData(skin.skill_order, PetSkillMgr.Ins.GetSkillArr(this.CardType));
        this.showLock();
    }

    private get locks(): boolean {
        return this.Tab === SKILL_LOCK.lock;
    }

    private showLock(): void {
        const skin = this.curSkin!,
            cost = lockCost(this.CardType, this.LockNum || 1);
        ui.ShowCtrl(skin.lock_g, this.locks && !!cost);
        ui.toggleAbleShow(skin.skill_lock, this.LockNum > 0, TEXT.chooseSkillFirst);
        if (!cost) return;
        MainCommon.showCost(skin.item1_need, skin.item1_cost, ...cost);
        ui.SetBtnText(skin.auto_buy, ui.text(TEXT.autoBuyAt, s_item_type.Ins.PriceText(cost[0])));
    }

    private onLock(): void {
        sendSkillLocks(this.CardType, [...this.chosen], this.locks, ui.IsSelected(this.curSkin?.auto_buy));
    }
}

class LockChoiceTbl extends PetSkillCell<number> {
    override OnDataChg(): void {
        const window = WndPetSkillLock.Ins;
        this.showSkill(window.CardType, this.data);
        ui.ShowCtrl(this.parts.skill.is_selected, window.IsIn(this.data));
        ui.ShowCtrl(this.parts.is_need, window.IsIn(this.data));
        this.parts.skill.alpha = window.mayChoose(this.data) ? 1 : 0.5;
    }

    protected onTap(): void {
        WndPetSkillLock.Ins.OnChooseItem(this.data, !WndPetSkillLock.Ins.IsIn(this.data));
    }
}

/** The price of the lock that a skill's tip has asked for, and how to get more locks. */
export class WndLockPetSkillBuyTip extends WndBase<PetLockTipSkin> {
    static get Ins(): WndLockPetSkillBuyTip {
        return Ins(WndLockPetSkillBuyTip);
    }
    static wnd = { id: WND.petSkillLockPurchase, skin: 'PetLockTipSkin', zVal: DEPTH.prompt, need_black: true };

    IsBuy = false;
    private text = '';
    private lockNum = 0;
    private isAtLimit = false;

    OpenFor(text: string, lockNum: number, isAtLimit: boolean): void {
        this.text = text;
        this.lockNum = lockNum;
        this.isAtLimit = isAtLimit;
        UIMgr.Ins.OpenWindow(WND.petSkillLockPurchase);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('go_vip', () => CfgOpFunc(JUMP.vip, Math.max(1, nextLockVip())));
        this.AddEvt('Btn_No', this.SimpleClose);
        this.AddEvt('Btn_Yes', () => {
            this.IsBuy = true;
            this.SimpleClose();
            WndTipItemSkill.Ins.onToggleLockConfirm(true, true);
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            next = nextLockVip();
        if (!skin) return;
        ui.SetText(skin.vip, next > 0 ? ui.text(TEXT.moreSkillLocksAtVip, next, s_vip_2.Ins.Query(VIP_RIGHT.petSkillLocks, next)) : '');
        ui.SetTextFlow(skin.txt_info, this.text);
        ui.SetText(skin.lock_num, `${this.lockNum}/${PetSkillMgr.Ins.lockLimit}`);
        ui.showInLayout(skin.go_vip, this.isAtLimit && canJump(JUMP.vip));
    }
}
