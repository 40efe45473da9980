/*
 * Gives pets a bonus for being placed together and sells a one-time gift. The bonus is worked out
 * from the types of the pets in the group whenever power is asked for; the sale is remembered in
 * the role's state.
 */
import { BTL_POS_ACT_GIFT, BTL_POS_ACT_GIFT_COST, CARD_KIND, GAIN, ITEM, s_pet_pos_buff_new } from '#game';
import { announce } from '../../game/announcements';
import { placedCards, powerSource } from '../../game/cards';
import { grant, pay, type Amount } from '../../game/items';
import { skillBonuses } from '../../game/skillBonuses';
import { roleState } from '../../game/state';

/** The gift begins with the pieces that activate a pet. */
const GIFT: Amount[] = [
    [83000025, 50],
    [ITEM.petRankItem, 500],
    [ITEM.firstPetEquipBox + 2, 2],
    [ITEM.petEquipEssence, 300],
    [ITEM.money, 500000],
];

const giftOf = roleState('petPositionGift', () => ({ bought: 0 }));

// The pets' alliance strengthens the pets that form it.
powerSource((c, card) => {
    if (card.mainType !== CARD_KIND.mercenary) return null;
    // Waiting pets count towards the alliance like the placed ones.
    const pets = [...placedCards(c), ...placedCards(c, 'waiting')].map(([, it]) => it).filter(it => it.mainType === CARD_KIND.mercenary);
    return pets.includes(card) && skillBonuses(card, s_pet_pos_buff_new.Ins.buffsOf(pets.map(pet => pet.TypeID)).skills);
});

announce(BTL_POS_ACT_GIFT, {
    steps: [{ target: 1, award: GIFT }],
    // Both numbers are 0 before the purchase and 1 after, so the step is reached and taken at
    // once.
    progress: c => ({ value: giftOf(c).bought, taken: giftOf(c).bought }),
    buy: c => {
        // Testing `bought` first keeps a second request from paying again.
        if (giftOf(c).bought || !pay(c, [[ITEM.premiumMoney, BTL_POS_ACT_GIFT_COST]])) return;
        giftOf(c).bought = 1;
        grant(c, GIFT, GAIN.awardWindow);
    },
});
