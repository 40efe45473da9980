// What only pets have of growth: a name, variation, elements, goals for their stars, and the variant that a rebirth may bring.
import {
    _MAX_NAMESIZE,
    AMULETNUM,
    AMULETSKILLNUM,
    ATTR,
    BitTest,
    CARD_ATTR,
    CARD_KIND,
    D_CARD_SKILL_SKILL_MAX,
    EXT_SKILL_NUM_MAX,
    GAIN,
    GetStarUpByQua,
    GetStrLen,
    GOD_MER_AMULET_MASTER_MAX,
    ITEM,
    PER_VARIATE_MONEY,
    PER_VARIATE_STONE_NUM,
    PET_ELE_CHANGE_COST_ITEM,
    PET_ELE_CHANGE_COST_NUM,
    PET_ELE_LOCK_NUM,
    PET_ELE_RESET_COST_ITEM,
    PET_ELE_RESET_COST_NUM,
    PET_NAME_LENGTH,
    PET_VARIANCE_OPN_LEV,
    PET_WASH_COST_ITEM,
    PET_WASH_PRO_COST_ITEM,
    PRICE_LIST,
    s_card,
    s_card_rebirth,
    s_card_variance,
    s_sacrifice_price,
    s_skill_item,
    TALENT_SKILL_NUM_MAX,
} from '#game';
import { MsgML, MsgML2 } from '#late';
import { on } from '../../game/answers';
import { kindRules, withAutoBuy } from '../../game/cardRules';
import { sendCards } from '../../game/cardRecords';
import { cardAttr, cardsOfKind, giveCard, liftCard, onCardAttr, setCardAttr, type Card } from '../../game/cards';
import { body, type Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { forVeteran, ORDER } from '../../game/hooks';
import { grant, pay, withPremium, type Amount } from '../../game/items';
import { growPet, skillsOf } from '../../game/pets';
import { findCard } from '../../game/players';
import { attr } from '../../game/role';
import { soundsOfficial } from '../../game/talk';

const ELEMENTS = [1, 2, 3, 4, 5];
/** What a pet's two elements add up to after a roll. */
const ELEMENT_POINTS = 10;

/**
 * Bit 0 stands for element 1, so locks of 5 (binary 101) mean elements 1 and 3.
 */
const lockedElements = (locks: number) => ELEMENTS.filter(element => BitTest(locks, element - 1));

on(MsgML.CreatePetRenameReq, (c, uid, name) => {
    const ok = growPet(c, uid, pet => {
        // The checks come before the name is written, so a refused request leaves the old one. A
        // name of nothing but spaces counts as empty.
        if (!name.trim() || GetStrLen(name) > PET_NAME_LENGTH || /[<>]/.test(name) || soundsOfficial(name)) return false;
        pet.name = name;
        sendCards(c, [pet]);
        return true;
    });
    c.send(MsgML, 112, ok);
});

on(MsgML.SetPetEleLock, (c, locks, uid) => {
    const ok = growPet(c, uid, pet => {
        const held = cardAttr(pet, CARD_ATTR.elementLocks);
        // Refuses bits beyond the five elements, a request that drops a lock already held, and
        // more locks than allowed. With 1 held, 5 is accepted as an addition, but 4 is not,
        // because it would free element 1 without the payment that unlocking takes.
        if (locks >> ELEMENTS.length || (locks & held) !== held || lockedElements(locks).length > PET_ELE_LOCK_NUM) return false;
        setCardAttr(c, pet, CARD_ATTR.elementLocks, locks);
        return true;
    });
    c.send(MsgML, 113, ok);
});

on(MsgML.ReqPetEleUnlock, (c, uid) => {
    const ok = growPet(c, uid, pet => {
        // Without locks the request ends before the payment, so nothing is charged for no effect.
        if (!pet[CARD_ATTR.elementLocks] || !pay(c, withPremium(c, [[PET_ELE_RESET_COST_ITEM, PET_ELE_RESET_COST_NUM]]))) return false;
        setCardAttr(c, pet, CARD_ATTR.elementLocks, 0);
        return true;
    });
    c.send(MsgML, 114, ok);
});

on(MsgML.ReqPetEleChange, (c, uid) => {
    const ok = growPet(c, uid, pet => {
        if (!pay(c, [[PET_ELE_CHANGE_COST_ITEM, PET_ELE_CHANGE_COST_NUM]])) return false;
        // Locked elements are left out of the draw. `draw` takes its element out of `free`, so the
        // pet's two elements differ: with 1 and 3 locked, they come from 2, 4 and 5.
        const locked = lockedElements(cardAttr(pet, CARD_ATTR.elementLocks)),
            free = ELEMENTS.filter(element => !locked.includes(element)),
            draw = () => free.splice(Math.floor(c.random() * free.length), 1)[0],
            minor = 1 + Math.floor((c.random() * ELEMENT_POINTS) / 2);
        // The four values fill consecutive attributes as type, points, type, points. `minor` runs
        // from 1 to 5, so the first element has at least as many points as the second: a random
        // number of 0.5 gives 1 + floor(2.5) = 3, hence 7 and 3.
        [draw(), ELEMENT_POINTS - minor, draw(), minor].forEach((value, i) => setCardAttr(c, pet, CARD_ATTR.element1Type + i, value));
        return true;
    });
    c.send(MsgML, 115, ok);
});

/**
 * Takes one step of variation, paid for by itself.
 */
function vary(c: Connection, pet: Card, autoBuy: boolean): boolean {
    const next = cardAttr(pet, CARD_ATTR.variations) + 1,
        stones: Amount[] = autoBuy
            ? withAutoBuy(c, ITEM.varianceStone, PER_VARIATE_STONE_NUM)
            : [[ITEM.varianceStone, PER_VARIATE_STONE_NUM]];
    // The next step must exist in the table before anything is paid, which also ends the variation
    // at its last step.
    if (!s_card_variance.Ins.Query(pet.TypeID, next) || !pay(c, [...stones, [ITEM.money, PER_VARIATE_MONEY]])) return false;
    setCardAttr(c, pet, CARD_ATTR.variations, next);
    // Reaching the last step brings the variant look for certain; a rebirth merely has a chance of
    // it.
    if (next === s_card_variance.Ins.GetMaxNum(pet.TypeID)) setCardAttr(c, pet, CARD_ATTR.variantLook, 1);
    return true;
}

on(MsgML.AddCardVarianceNumReq, (c, uid, autoBuy, steps) => {
    const ok = growPet(c, uid, pet => {
        let done = 0;
        // Stops at the first step that fails and keeps those before it. A request for 10 steps
        // with materials for 3 makes 3 and still counts as a success; it fails only when not even
        // one could be made.
        while (attr(c, ATTR.level) >= PET_VARIANCE_OPN_LEV && done < steps && vary(c, pet, autoBuy)) done++;
        return done > 0;
    });
    c.send(MsgML, 116, ok);
});

kindRules(CARD_KIND.mercenary, {
    // The last star that raises the skills brings the main skill in its final form.
    onSoulLevel(_c, pet) {
        const last = GetStarUpByQua(pet.mainType, s_card.Ins.QueryQua(pet.TypeID));
        // Any other level answers 0, for no skill.
        return cardAttr(pet, CARD_ATTR.soulLevel) === last ? cardAttr(pet, CARD_ATTR.mainSkill) : 0;
    },
    onRebirth(c, pet, keepsLevel) {
        // The rate is in ten-thousandths: 500 would be a chance of 5%. A pet that already has the
        // look is not rolled for again.
        if (!pet[CARD_ATTR.variantLook] && c.random() * 10000 < s_card_rebirth.Ins.QueryBycardType(pet.TypeID)!.rate) {
            setCardAttr(c, pet, CARD_ATTR.variantLook, 1);
            c.send(MsgML2, 113);
        }
        // A rebirth that keeps the level resets nothing and so has nothing to return, but it has
        // had its chance of the variant look.
        if (keepsLevel) return [];
        // Has to be read before the comprehension is set to 0 on the next line, or the amount
        // would be that of a pet without any.
        const spent = s_sacrifice_price.Ins.GetRebirthCost(PRICE_LIST.petComprehension, cardAttr(pet, CARD_ATTR.comprehension));
        setCardAttr(c, pet, CARD_ATTR.comprehension, 0);
        // Filled slots go back to their skill's initial form; empty ones are skipped and stay
        // empty.
        skillsOf(pet).forEach((skill, slot) => skill && setCardAttr(c, pet, CARD_ATTR.firstSkill + slot, s_skill_item.GetInitSkill(skill)));
        return [[s_card.Ins.Query(pet.TypeID)!.skill_cost, spent]];
    },
});

onCardAttr((c, card, id) => {
    // Both levels count together, so a pet with soul level 4 and star level 3 reports 7, whichever
    // of the two has changed.
    if (id === CARD_ATTR.soulLevel || id === CARD_ATTR.starLevel)
        did(c, 'petStars', cardAttr(card, CARD_ATTR.soulLevel) + cardAttr(card, CARD_ATTR.starLevel), card.TypeID);
});

// Of amulets only their skills are told.
on(MsgML2.GetPetCardSkilShownReq, (c, _owner, uid) => {
    const card = findCard(c, uid)?.card;
    const record = body(w => {
        // An unknown card leaves the record empty, and the flag sent with it is then false.
        if (!card) return;
        // `run` reads attributes whose ids follow one another; `none` writes zeros for what is not
        // told.
        const run = (first: number, count: number) => Array.from({ length: count }, (_, i) => cardAttr(card, first + i)),
            none = (count: number) => Array<number>(count).fill(0);
        w.pushInt64(uid);
        w.pushUint8(0);
        w.pushString(card.name ?? '', _MAX_NAMESIZE);
        w.pushUint32(card.TypeID);
        // God mercenaries show their star level in this byte, other cards their soul level.
        w.pushUint8(cardAttr(card, card.mainType === CARD_KIND.godMercenary ? CARD_ATTR.starLevel : CARD_ATTR.soulLevel));
        w.pushInt32(cardAttr(card, CARD_ATTR.score));
        for (const id of [CARD_ATTR.talentSlots, CARD_ATTR.soulEquipLevel]) w.pushUint8(cardAttr(card, id));
        // The values carry no labels, so their order and number are the format. The zeros for the
        // amulets have to stay, or everything after them would be read from the wrong place.
        for (const value of [
            cardAttr(card, CARD_ATTR.mainSkill),
            ...none(AMULETNUM),
            ...run(CARD_ATTR.firstSkill, D_CARD_SKILL_SKILL_MAX),
            ...run(CARD_ATTR.firstTalent, TALENT_SKILL_NUM_MAX),
            ...run(CARD_ATTR.firstAmuletSkill, AMULETNUM * AMULETSKILLNUM),
            ...run(CARD_ATTR.firstAmuletMasterSkill, GOD_MER_AMULET_MASTER_MAX),
            ...none(AMULETNUM * GOD_MER_AMULET_MASTER_MAX),
            ...run(CARD_ATTR.firstExtSkill, EXT_SKILL_NUM_MAX),
        ])
            w.pushUint32(value);
    });
    c.send(MsgML2, 112, !!card, record);
});

const VETERAN_BEAST = 3000003;

forVeteran(c => liftCard(c, giveCard(c, VETERAN_BEAST)!, 31), ORDER.cards);
forVeteran(c => {
    // Needs the role to have at least one pet by now, as the first one decides which essence is
    // given.
    const essence = s_card.Ins.Query(cardsOfKind(c, CARD_KIND.mercenary)[0].TypeID)!.skill_cost;
    grant(
        c,
        [ITEM.varianceStone, PET_WASH_COST_ITEM, PET_WASH_PRO_COST_ITEM, essence].map((item): Amount => [item, 300]),
        GAIN.silent,
    );
});
