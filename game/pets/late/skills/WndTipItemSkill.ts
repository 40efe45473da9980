import { Ins, UIMgr } from '#core';
import { DEPTH, ui, WND, WndTipSkillBase } from '#game';
import { checkLockRoom, lockQuestion, PetSkillMgr, sendSkillLocks, toggleSkillLock, WndLockPetSkillBuyTip, WndPetSkillWash } from '#late';
import { TEXT } from '#texts';

/** The tip of one skill; from the wash window it also locks and unlocks it. */
export class WndTipItemSkill extends WndTipSkillBase {
    static get Ins(): WndTipItemSkill {
        return Ins(WndTipItemSkill);
    }
    static wnd = { id: WND.petSkillTip, skin: 'SkillTipSkin', zVal: DEPTH.tip - 1, need_black: true };

    private withLock = false;
    /** The question that names the price. */
    private question = '';

    OpenFor(skillID: number, heroType = 0, cardAttr = 0, ofAmulet = false, withLock = false): void {
        this.skillID = skillID;
        this.heroType = heroType;
        this.cardAttr = cardAttr;
        this.__isHf = ofAmulet;
        this.withLock = withLock;
        if (skillID) UIMgr.Ins.OpenWindow(WND.petSkillTip);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('bt_lock', this.onToggleLock);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.showInLayout(this.tip.bt_lock, this.withLock);
        ui.SetBtnText(this.tip.bt_lock, ui.text(this.isLocked ? TEXT.unlockSkill : TEXT.lockSkill));
    }

    /** The player has accepted the price. */
    onToggleLockConfirm(lock: boolean, autoBuy: boolean): void {
        const petType = WndPetSkillWash.Ins.CardType;
        // Another lock that was answered meanwhile has raised the price.
        if (lock && lockQuestion(petType, true) !== this.question) return void ui.refuse(TEXT.offerChanged);
        this.SimpleClose();
        if (!lock || checkLockRoom(petType)) sendSkillLocks(petType, [this.skillID], lock, autoBuy);
    }

    private get isLocked(): boolean {
        return PetSkillMgr.Ins.IsLock(WndPetSkillWash.Ins.CardType, this.skillID);
    }

    private onToggleLock(): void {
        const petType = WndPetSkillWash.Ins.CardType,
            held = PetSkillMgr.Ins.GetLockNum(petType);
        this.question = lockQuestion(petType, true);
        if (!this.isLocked) return WndLockPetSkillBuyTip.Ins.OpenFor(this.question, held, held >= PetSkillMgr.Ins.lockLimit);
        this.SimpleClose();
        toggleSkillLock(petType, this.skillID);
    }
}
