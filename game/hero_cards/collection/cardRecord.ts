import { i32, i64, str, u16, u8, type Field } from '#core';
import { CARD_ATTR, SER_PET_NAME_LENGTH } from '#game';

/** What the server tells of a card behind its identity, in wire order. The growth rate comes in ten thousandths. */
export const CARD_RECORD_ATTRS: readonly (readonly [field: Field<any>, attr: number])[] = [
    [u16, CARD_ATTR.soulLevel],
    [u16, CARD_ATTR.rank],
    [u8, CARD_ATTR.rankSteps],
    [str(SER_PET_NAME_LENGTH), CARD_ATTR.name],
    [i64, CARD_ATTR.power],
    [u8, CARD_ATTR.elementLocks],
    [i32, CARD_ATTR.growth],
    [u8, CARD_ATTR.element1Type],
    [u8, CARD_ATTR.element1Value],
    [u8, CARD_ATTR.element2Type],
    [u8, CARD_ATTR.element2Value],
    [u8, CARD_ATTR.variations],
    [u8, 29],
    [i64, CARD_ATTR.timeLimit],
    [u8, CARD_ATTR.godStar],
    [i32, 35],
    [i32, CARD_ATTR.score],
    [u8, CARD_ATTR.variantLook],
    [u8, CARD_ATTR.comprehension],
];

/** A whole card record. */
export const CARD_RECORD: readonly (readonly [field: Field<any>, target: 'ID' | 'TypeID' | 'mainType' | number])[] = [
    [i64, 'ID'],
    [i32, 'TypeID'],
    [u8, 'mainType'],
    ...CARD_RECORD_ATTRS,
];

/** The battle attributes of a card in wire order. */
export const CARD_BATTLE_ATTRS: readonly number[] = [
    100, 101, 102, 103, 104, 105, 108, 109, 110, 106, 107, 111, 112, 117, 118, 113, 114, 115, 116, 119, 120, 121, 122, 123, 124, 125, 126,
    127, 128, 129, 130, 131, 132, 137, 138,
];

const EFFECTS: Readonly<Record<number, number>> = {
    [CARD_ATTR.hitPoints]: 1,
    [CARD_ATTR.effect15]: 15,
    [CARD_ATTR.attack]: 2,
    [CARD_ATTR.defence]: 3,
    [CARD_ATTR.effect16]: 16,
    [CARD_ATTR.effect5]: 5,
    [CARD_ATTR.critical]: 8,
    [CARD_ATTR.criticalDefence]: 9,
    [CARD_ATTR.speed]: 10,
    [CARD_ATTR.hit]: 6,
    [CARD_ATTR.dodge]: 7,
    [CARD_ATTR.damageIncrease]: 11,
    [CARD_ATTR.damageReduction]: 12,
    [CARD_ATTR.pvpDamage]: 66,
    [CARD_ATTR.pvpDefence]: 67,
    [CARD_ATTR.criticalDamage]: 68,
    [CARD_ATTR.criticalDamageDefence]: 69,
    [CARD_ATTR.strongDamage]: 60,
    [CARD_ATTR.strongDefence]: 61,
    [CARD_ATTR.pveDamage]: 70,
    [CARD_ATTR.pveDefence]: 71,
};

/** The row of `s_effect` that names a battle attribute; 0 for none. */
export function GetEffectIdByAttr2(attr: number): number {
    return EFFECTS[attr] ?? 0;
}
