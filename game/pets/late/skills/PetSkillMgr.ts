import { Ins } from '#core';
import { ATTR, BitTest, CARD_ATTR, ownAttr, s_vip_2, VIP_RIGHT, VQCardInfoMgr } from '#game';
import { s_pet_main_skill } from '#late';

/** The operations of a lock request. */
export const SKILL_LOCK = { lock: 1, unlock: 2 } as const;

const SLOTS = Array.from({ length: 12 }, (_, slot) => slot);
/** Levels of one skill are no further apart. */
const SAME_SKILL = 99;

/** The skill slots of the player's pets and their locks, by the pet's type. */
export class PetSkillMgr {
    static get Ins(): PetSkillMgr {
        return Ins(PetSkillMgr);
    }

    GetSkillArr(petType: number): number[] {
        return this.slots(petType).filter(Boolean);
    }

    IsLock(petType: number, skillId: number): boolean {
        const slot = this.slots(petType).indexOf(skillId);
        return slot >= 0 && !!BitTest(this.locks(petType), slot);
    }

    GetLockNum(petType: number): number {
        const locks = this.locks(petType);
        return SLOTS.filter(slot => BitTest(locks, slot)).length;
    }

    /** The pet's lock bits once these skills are locked, or unlocked. */
    GetLockFlag(petType: number, skills: readonly number[], lock: boolean): number {
        const changed = this.slots(petType).reduce((bits, skill, slot) => (skill && skills.includes(skill) ? bits | (1 << slot) : bits), 0);
        return lock ? this.locks(petType) | changed : this.locks(petType) & ~changed;
    }

    /** Whether the pet has the skill, at any level. */
    HasSkill(petType: number, skillId: number): boolean {
        return this.GetSkillArr(petType).some(skill => Math.abs(skill - skillId) <= SAME_SKILL);
    }

    /** How many skills the player's VIP level lets him lock. */
    get lockLimit(): number {
        return s_vip_2.Ins.Query(VIP_RIGHT.petSkillLocks, ownAttr(ATTR.vipLevel));
    }

    /** Whether so many more may be locked; one skill is always left to wash. */
    canLock(petType: number, count = 1): boolean {
        const total = this.GetLockNum(petType) + count;
        return VQCardInfoMgr.Ins.isActivated(petType) && total < s_pet_main_skill.Ins.GetMaxNum(petType) && total <= this.lockLimit;
    }

    private slots(petType: number): number[] {
        const card = VQCardInfoMgr.Ins.GetCardInfoByTypeId(petType);
        return card ? SLOTS.map(slot => card.GetAttr(CARD_ATTR.firstSkill + slot)) : [];
    }

    private locks(petType: number): number {
        return VQCardInfoMgr.Ins.GetCardInfoByTypeId(petType)?.GetAttr(CARD_ATTR.talentLocks) ?? 0;
    }
}
