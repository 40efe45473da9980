// Locking a pet's skills: the one flow of the wash window, the lock window and the skill tip.
import { TapMeaning } from '#core';
import {
    askToPay,
    BaseItemRenderer,
    MainCommon,
    MsgCard3,
    s_item_type,
    s_skill,
    ui,
    VQCardInfoMgr,
    VQchangeSkillMgr,
    VQComAttrMgr,
    WND,
    WndConfirm,
    YES_NO,
} from '#game';
import { PetSkillMgr, s_pet_main_skill, s_skill_lock_cost, SKILL_LOCK, WndPetSkillWash } from '#late';
import type { PetSkillCellSkin } from '#types';
import { TEXT } from '#texts';

/** The item and the count that so many more locks cost; null beyond the price table. */
export function lockCost(petType: number, added = 1): [item: number, count: number] | null {
    const held = PetSkillMgr.Ins.GetLockNum(petType),
        item = s_skill_lock_cost.Ins.Query(held + added)?.cost_item;
    return item ? [item, s_skill_lock_cost.Ins.CalCost(held, added)] : null;
}

export const missingOf = (item: number, count: number) => Math.max(0, count - VQComAttrMgr.Ins.QueryAmount(item));

/** Whether so many more skills may be locked; if not, the player is told. */
export function checkLockRoom(petType: number, added = 1): boolean {
    return PetSkillMgr.Ins.canLock(petType, added) || ui.refuse(TEXT.skillLocksUsedUp);
}

/** Pays and sends a change of locks. It voids a wash that waits, so then it asks first. */
export function sendSkillLocks(petType: number, skills: readonly number[], lock: boolean, autoBuy = false): void {
    // The lock would void the result of a wash that the player has paid and not seen.
    if (WndPetSkillWash.Ins.wash.isAwaited) return TapMeaning.Ins.refuse('the last request still awaits its answer');
    const uid = VQCardInfoMgr.Ins.TransTypeId2Uid(petType),
        cost = lockCost(petType, skills.length);
    if (!uid || (lock && !cost)) return;
    if (lock && cost && !MainCommon.CheckItemNumEx(...cost) && !(autoBuy && s_item_type.Ins.CanBuy(cost[0], missingOf(...cost))))
        return ui.openFor(WND.quickBuy, cost[0], missingOf(...cost));
    const count = PetSkillMgr.Ins.GetLockNum(petType),
        locks = PetSkillMgr.Ins.GetLockFlag(petType, skills, lock),
        send = () => MsgCard3.LockSkillTalentReq(uid, locks, lock ? SKILL_LOCK.lock : SKILL_LOCK.unlock, autoBuy).send();
    // Another lock may be answered during the question: this request would take it off, and cost more than was named.
    if (VQchangeSkillMgr.Ins.GetSkillArr(uid).length)
        askToPay(() => (PetSkillMgr.Ins.GetLockNum(petType) === count ? ui.text(TEXT.askDropWashedSkills) : ''), send);
    else send();
}

/** The question before one more lock. @param autoBuy what is missing will be bought, and is priced */
export function lockQuestion(petType: number, autoBuy = false): string {
    const [item, count] = lockCost(petType) ?? [0, 0],
        items = s_item_type.Ins,
        missing = autoBuy ? missingOf(item, count) : 0,
        question = ui.text(TEXT.askLockSkill, count, items.QueryName(item));
    if (!missing) return question;
    const price = missing * (items.getMoneyPrice(item) ?? 0);
    return question + ui.text(TEXT.missingItemsPrice, missing, price, items.QueryName(items.getMoneyType(item) ?? 0));
}

/** Locks or unlocks one skill, after a question. */
export function toggleSkillLock(petType: number, skill: number): void {
    const isLocked = () => PetSkillMgr.Ins.IsLock(petType, skill);
    if (isLocked()) WndConfirm.Ins.openFor(ui.text(TEXT.askUnlockSkill), YES_NO, null, () => sendSkillLocks(petType, [skill], false));
    else if (checkLockRoom(petType) && lockCost(petType))
        askToPay(
            () => (isLocked() ? '' : lockQuestion(petType)),
            () => sendSkillLocks(petType, [skill], true),
        );
}

/** A skill of a pet in any of the lists that wash, lock or raise it. */
export abstract class PetSkillCell<D> extends BaseItemRenderer<PetSkillCellSkin, D> {
    static skin = 'PetSkillCellSkin';

    protected abstract onTap(): void;

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.skill, this.onTap, this);
    }

    protected showSkill(petType: number, skill: number): void {
        const { parts } = this;
        MainCommon.showCardSkill(parts.skill, skill);
        ui.SetText(parts.skill.skillname, s_skill.Ins.QueryName(skill));
        ui.ShowCtrl(parts.jian, s_pet_main_skill.Ins.IsMainSkill(petType, skill));
        ui.ShowCtrl(parts.not_open, PetSkillMgr.Ins.IsLock(petType, skill));
    }
}
