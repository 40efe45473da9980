import { addAttrs, CARD_ATTR, CARD_KIND, CardRelativeNewInfo, MsgVX2, s_mer_fate, type AttrObj } from '#game';
import { on } from '../../game/answers';
import { cardAttr, cardOfType, powerChanged, powerSource } from '../../game/cards';
import { atLogin, forVeteran, ORDER } from '../../game/hooks';
import { roleState } from '../../game/state';

/** By relation. */
const levels = roleState('fetters', () => ({}) as Record<number, number>);
const rowOf = (relation: number, level: number) => s_mer_fate.Ins.GetMerFateRlativeDic(CARD_KIND.godMercenary, relation, level);

atLogin(
    c =>
        c.send(
            MsgVX2,
            50,
            Object.entries(levels(c)).map(([id, lev]) => CardRelativeNewInfo.of({ rlativeId: +id, lev })),
        ),
    ORDER.cards,
);

on(MsgVX2.CardRelativeNewUpGradeReq, (c, rlativeId) => {
    const next = rowOf(rlativeId, (levels(c)[rlativeId] ?? 0) + 1),
        owned = next?.members.flatMap(type => cardOfType(c, type) ?? []) ?? [],
        souls = owned.reduce((sum, card) => sum + cardAttr(card, CARD_ATTR.soulLevel), 0),
        ok = !!next && owned.length === next.members.length && souls >= next.total_soul_lev;
    if (ok) {
        levels(c)[rlativeId] = next.lev;
        c.send(MsgVX2, 51, CardRelativeNewInfo.of({ rlativeId, lev: next.lev }));
        powerChanged(c);
    }
    c.send(MsgVX2, 59, ok);
});

powerSource(
    (c, card) =>
        card.mainType === CARD_KIND.hero &&
        Object.entries(levels(c)).reduce<AttrObj>((sum, [id, lev]) => addAttrs(sum, rowOf(+id, lev)?.attObj), {}),
);

forVeteran(c => {
    levels(c)[101] ??= 2;
    powerChanged(c);
});
