// The stars of totems. Their levels are ranks like any other.
import { CARD_ATTR, CARD_KIND, GAIN, ITEM, MsgVX3, s_sj_totem_soul, sumAttrs, totemStarBonus, totemStarCost } from '#game';
import { on } from '../../game/answers';
import { grow } from '../../game/cardRules';
import { cardAttr, cardsOfKind, infoOf, liftCard, powerSource, setCardAttr } from '../../game/cards';
import { forVeteran } from '../../game/hooks';
import { grant, pay } from '../../game/items';

on(MsgVX3.AskTotemStarUp, (c, uid) => {
    const ok = grow(c, uid, card => {
        const totem = infoOf(card),
            cost = totemStarCost(totem);
        if (!cost || totem.rank < cost.level || !pay(c, cost.items)) return false;
        setCardAttr(c, card, CARD_ATTR.soulLevel, totem.soulLevel + 1);
        return true;
    });
    c.send(MsgVX3, 57, ok);
});

powerSource((_c, card) => {
    const star = card.mainType === CARD_KIND.totem && s_sj_totem_soul.Ins.QueryEx(card.TypeID, cardAttr(card, CARD_ATTR.soulLevel));
    if (!star || !star.soul_lev) return undefined;
    const gains = totemStarBonus(star, cardAttr(card, CARD_ATTR.rank)).map(({ type, gain }): [number, number] => [type, gain]);
    return sumAttrs([...gains, [star.ext_attr_type, star.ext_attr_val]]);
});

forVeteran(c => {
    for (const card of cardsOfKind(c, CARD_KIND.totem)) liftCard(c, card, 12);
    grant(
        c,
        [
            [ITEM.firstTotemMaterial + 1, 200],
            [ITEM.firstTotemMaterial + 3, 200],
        ],
        GAIN.silent,
    );
});
