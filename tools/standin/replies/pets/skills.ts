// Washing and locking the skills of pets.
import { many, u32, u8 } from '#core';
import { BitTest, CARD_ATTR, GetPetWashCostNum, MsgCard3, PET_WASH_COST_ITEM, s_card, s_skill, VIP_RIGHT } from '#game';
import { s_pet_main_skill, s_skill_lock_cost, s_skill_weight_pool, SKILL_LOCK } from '#late';
import { on } from '../../game/answers';
import { withAutoBuy } from '../../game/cardRules';
import { cardAttr, cardOf, setCardAttr, type Card } from '../../game/cards';
import { body, type Connection } from '../../game/Connection';
import { pay } from '../../game/items';
import { growPet, skillsOf } from '../../game/pets';
import { vipRight } from '../../game/role';
import { roleState } from '../../game/state';

/** The skills of each pet's last wash that is not saved, slot by slot; by the pet's uid. */
const washResults = roleState('petWashes', () => ({}) as Record<number, number[]>);

/** The chance that a wash fills one more slot than the pet has filled. */
const MORE_SKILLS = 0.3;

const levelOf = s_skill.getSkillLev;
/** A skill at the level that its slot has reached. */
const atLevelOf = (skill: number, old: number) => skill - levelOf(skill) + Math.max(1, levelOf(old));
/**
 * Bit n of the locks belongs to slot n, counted from 0.
 */
const isLocked = (locks: number, slot: number) => !!BitTest(locks, slot);
const buy = (c: Connection, item: number, count: number, autoBuy: boolean) =>
    pay(c, autoBuy ? withAutoBuy(c, item, count) : [[item, count]]);

/** A slot may have risen or fallen since the wash. */
function washedSkills(c: Connection, pet: Card | undefined): number[] {
    const skills = pet ? skillsOf(pet) : [];
    // Levels are fitted when the result is read, not when it is rolled. A washed skill of level 1
    // in a slot whose skill is now at level 4 has its id raised by 3; an empty slot gives at least
    // level 1. Without a pet or a waiting wash the list is empty.
    return (washResults(c)[pet?.ID ?? 0] ?? []).map((skill, slot) => atLevelOf(skill, skills[slot]));
}

function sendWashed(c: Connection, uid: number): void {
    const list = body(w => {
        w.pushInt64(uid);
        many(u8, u32).write(w, washedSkills(c, cardOf(c, uid)));
    });
    c.send(MsgCard3, 39, list);
}

function roll(c: Connection, pet: Card): number[] {
    // Locked skills stay in their slots, and their types leave the pool, so a wash can't bring a
    // second one of the same type. `draw` also removes what it takes.
    const skills = skillsOf(pet),
        locks = cardAttr(pet, CARD_ATTR.talentLocks),
        kept = skills.filter((_, slot) => isLocked(locks, slot)).map(skill => s_skill.getSkillType(skill)),
        pool = s_skill_weight_pool.Ins.skillsOf(pet.TypeID).filter(skill => !kept.includes(s_skill.getSkillType(skill))),
        filled = skills.filter(Boolean).length,
        // A wash with all skills locked still brings one.
        gains = kept.length === filled || c.random() < MORE_SKILLS,
        count = Math.min(s_pet_main_skill.Ins.GetMaxNum(pet.TypeID), filled + Number(gains)),
        draw = () => pool.splice(Math.floor(c.random() * pool.length), 1)[0];
    // With 3 slots filled and room for 4, a gain makes the count 4 and the fourth slot draws as
    // well; with 4 filled the maximum holds it at 4.
    return skills.slice(0, count).map((skill, slot) => (isLocked(locks, slot) ? skill : atLevelOf(draw(), skill)));
}

on(MsgCard3.createGetSkillDataReq, sendWashed);

on(MsgCard3.createChangeSkillReq, (c, uid, autoBuy) => {
    const ok = growPet(c, uid, pet => {
        const cost = GetPetWashCostNum(s_card.Ins.QueryQua(pet.TypeID));
        // A quality without a cost, or a pet without skill slots, is refused before anything is
        // bought.
        if (!cost || !s_pet_main_skill.Ins.GetMaxNum(pet.TypeID) || !buy(c, PET_WASH_COST_ITEM, cost, autoBuy)) return false;
        // Replaces an earlier result that was not saved. The pet itself keeps its skills until the
        // save request.
        washResults(c)[uid] = roll(c, pet);
        return true;
    });
    c.send(MsgCard3, 37, +ok);
});

on(MsgCard3.createSetSkillReq, (c, uid) => {
    const ok = growPet(c, uid, pet => {
        const washed = washedSkills(c, pet);
        if (!washed.length) return false;
        // Slots beyond the washed list are set to 0, so the pet ends up with just what the wash
        // showed.
        skillsOf(pet).forEach((_, slot) => setCardAttr(c, pet, CARD_ATTR.firstSkill + slot, washed[slot] ?? 0));
        // `delete` yields true, which reports the success, and the same result can't be saved
        // twice.
        return delete washResults(c)[uid];
    });
    c.send(MsgCard3, 41, +ok);
});

/** A request either adds locks or takes some away. */
function changeLocks(c: Connection, pet: Card, locks: number, kind: number, autoBuy: boolean): boolean {
    const old = cardAttr(pet, CARD_ATTR.talentLocks),
        count = (bits: number) => skillsOf(pet).filter((_, slot) => isLocked(bits, slot)).length,
        filled = skillsOf(pet).reduce((bits, skill, slot) => (skill ? bits | (1 << slot) : bits), 0);
    // Refuses a request that changes nothing, locks an empty slot, or mixes both directions. With
    // old locks of 3 (binary 011), locking accepts 7 but not 5, which would drop slot 1.
    if (locks === old || locks & ~filled || (kind === SKILL_LOCK.lock ? old & ~locks : locks & ~old)) return false;
    if (kind === SKILL_LOCK.lock) {
        // Locks stay at least one below the pet's greatest number of skills, and within what the
        // VIP right allows.
        const limit = Math.min(s_pet_main_skill.Ins.GetMaxNum(pet.TypeID) - 1, vipRight(c, VIP_RIGHT.petSkillLocks)),
            prices = s_skill_lock_cost.Ins,
            item = prices.Query(count(locks))?.cost_item;
        // Only the added locks are paid for: going from 1 to 3 asks the price of 2 more after the
        // first. Unlocking skips this block and is free.
        if (count(locks) > limit || !item || !buy(c, item, prices.CalCost(count(old), count(locks) - count(old)), autoBuy)) return false;
    }
    // The waiting wash was rolled under the old locks; saving it later could overwrite a skill
    // that has been locked since.
    delete washResults(c)[pet.ID];
    setCardAttr(c, pet, CARD_ATTR.talentLocks, locks);
    return true;
}

on(MsgCard3.LockSkillTalentReq, (c, uid, locks, kind, autoBuy) => {
    const ok = growPet(c, uid, pet => changeLocks(c, pet, locks, kind, autoBuy));
    c.send(MsgCard3, 22, +ok, kind);
});
