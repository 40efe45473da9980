/*
 * Manages the equipment of pets: rolls the values of new pieces, answers requests to wear, build,
 * decompose and recast them, and adds what is worn to a pet's power. The wearer is kept on the
 * piece itself, as the pet's card ID in its attributes, and a pet's layout is worked out from the
 * role's items when it is needed. A request is checked first, then paid, then applied to the
 * pieces; after that the client is told the changed values and, where the wearer changed, the
 * layouts.
 */
import {
    addAttrs,
    CARD_ATTR,
    CARD_KIND,
    GAIN,
    ITEM,
    ITEM_ATTR,
    MsgVX4,
    PET_EQUIP_POSITIONS,
    PET_LIST,
    PET_RECAST,
    PetEquipLayout,
    PetEquipValues,
    PKG,
    s_equip,
    s_item_type,
    s_pet_equip_attr,
    s_pet_equip_open_limit,
} from '#game';
import { s_pet_equip_create_cost, s_pet_equip_refine, s_pet_equip_skill, s_pet_equip_suit } from '#late';
import { on } from '../../game/answers';
import { cardOf, onCardAttr, powerChanged, powerSource, type Card } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { atLogin, forVeteran, ORDER } from '../../game/hooks';
import { fillUp, grant, held, itemOf, onNewInstance, pay, takeItems, type Amount } from '../../game/items';
import { pick } from '../../game/random';
import { skillBonuses } from '../../game/skillBonuses';
import type { Item } from '../../store';

const { firstPetAttrType: TYPE, firstPetAttrValue: VALUE, petSkill: SKILL, wearer: WEARER } = ITEM_ATTR;
const GOLDEN = 7,
    TOP = 8;
const PER_PACKET = 100;
/** A value is rolled in tenths of its limit, from half of it up. */
const TENTHS = [5, 6, 7, 8, 9, 10];

const isPiece = (item: Item) => s_item_type.Ins.Query(item.type)?.package_type === PKG.petEquipment;
const attrOf = (piece: Item, id: number) => piece.attrs?.[id] ?? 0;
const positionOf = (piece: Item) => s_equip.Ins.QueryPos(piece.type);
const qualityOf = (piece: Item) => s_item_type.Ins.QueryQua(piece.type);
/**
 * This scan is the sole source of what a pet wears; no list is kept at the pet that could disagree
 * with it.
 */
const wornBy = (c: Connection, pet: number) => c.role.items.filter(item => item.attrs?.[WEARER] === pet && isPiece(item));

/**
 * An item of another kind counts as missing, so callers need a single test for both.
 */
function pieceOf(c: Connection, uid: number): Item | undefined {
    const item = itemOf(c, uid);
    return item && isPiece(item) ? item : undefined;
}

/** @param pet 0 for none */
function setWearer(piece: Item, pet: number): void {
    // The flag and the wearer change together: building and recasting look at `worn` to refuse a
    // piece in use, while `wornBy` looks at the wearer.
    piece.worn = Number(!!pet);
    piece.attrs![WEARER] = pet;
}

/**
 * The nth type and its value lie n places after the first of their kind. With a limit of 255 and a
 * pick of 7 the value is floor(178.5) = 178; a type without a limit at this quality gets 0.
 */
function rollValues(c: Connection, piece: Item, types: number[]): void {
    types.forEach((type, n) => {
        piece.attrs![TYPE + n] = type;
        piece.attrs![VALUE + n] = Math.floor(
            ((s_pet_equip_attr.Ins.getAttrValue(qualityOf(piece), type) ?? 0) * pick(c.random, TENTHS)) / 10,
        );
    });
}

/**
 * A position without an entry needs an infinite rank and so stays closed.
 */
const isOpen = (pet: Card, pos: number) => pet[CARD_ATTR.rank] >= (s_pet_equip_open_limit.Ins.getOpenLev(pos) ?? Infinity);

function sendValues(c: Connection, pieces: Item[]): void {
    const records = pieces.map(piece => {
        const [type1, value1, type2, value2, skill, wearer] = [TYPE, VALUE, TYPE + 1, VALUE + 1, SKILL, WEARER].map(id =>
            attrOf(piece, id),
        );
        return PetEquipValues.of({ uid: piece.uid, type1, value1, type2, value2, skill, wearer });
    });
    // 250 records go out as 100, 100 and 50. The test comes after the send, so an empty list still
    // goes out as one empty packet.
    do c.send(MsgVX4, 62, PET_LIST.change, records.splice(0, PER_PACKET));
    while (records.length);
}

function sendLayouts(c: Connection, pets: number[]): void {
    const layoutOf = (card: number) => {
        const worn = wornBy(c, card);
        // The uids follow the order of PET_EQUIP_POSITIONS, with 0 for a position where nothing is
        // worn.
        return PetEquipLayout.of({ card, items: PET_EQUIP_POSITIONS.map(pos => worn.find(piece => positionOf(piece) === pos)?.uid ?? 0) });
    };
    c.send(MsgVX4, 64, PET_LIST.change, pets.map(layoutOf));
}

onNewInstance((c, item) => {
    if (!isPiece(item)) return;
    // The second type is picked from what remains without the first, so a new piece has two
    // different ones.
    const types = s_pet_equip_attr.Ins.getAttrList().map(it => it.type),
        first = pick(c.random, types);
    rollValues(c, item, [
        first,
        pick(
            c.random,
            types.filter(type => type !== first),
        ),
    ]);
    // A position without a skill list gives skill 0.
    item.attrs![SKILL] = pick(c.random, s_pet_equip_skill.Ins.getSkillListByPos(positionOf(item)) ?? [0]);
});

atLogin(c => sendValues(c, c.role.items.filter(isPiece)), ORDER.features);

// Two pieces of each position of every suit and of what the first is built from, and the materials for a few more.
forVeteran(c => {
    // The set merges types that occur more than once, be it in several suits or as the base of
    // several pieces.
    const types = s_pet_equip_suit.Ins.getArr().flatMap(([id]) => s_pet_equip_suit.Ins.Query(id)!.equipList),
        costs = s_pet_equip_create_cost.Ins,
        pieces = new Set(types.flatMap(type => [type, costs.Query(type)!.pre_equip_id])),
        materials = [...costs.getCostList(), ITEM.petEquipEssence, ITEM.petEquipRecastItem];
    fillUp(c, [...[...pieces].map((type): Amount => [type, 2]), ...materials.map((type): Amount => [type, 300])]);
});

// Of a suit's tiers only the highest that is reached counts.
powerSource((c, card) => {
    if (card.mainType !== CARD_KIND.mercenary) return null;
    const worn = wornBy(c, card.ID),
        suits = worn.flatMap(piece => s_pet_equip_suit.Ins.getSuitIDByEquipID(piece.type) ?? []);
    // `suits` has an entry for each worn piece of a suit, so its repeats are the count. Five
    // pieces of one suit give floor(5 / 2) = 2, the tier of four pieces with its two skills; a
    // single piece gives the empty tier.
    const skills = [...new Set(suits)].flatMap(id => {
        const suit = s_pet_equip_suit.Ins.Query(id)!,
            tiers = [
                [],
                [suit.suit2_skill1],
                [suit.suit4_skill1, suit.suit4_skill2],
                [suit.suit6_skill1, suit.suit6_skill2, suit.suit6_skill3],
            ];
        return tiers[Math.floor(suits.filter(it => it === id).length / 2)];
    });
    const attrs = skillBonuses(card, skills);
    // Type 0 marks an unused attribute and is passed over.
    for (const piece of worn)
        for (const n of [0, 1]) if (attrOf(piece, TYPE + n)) addAttrs(attrs, { [attrOf(piece, TYPE + n)]: attrOf(piece, VALUE + n) });
    return attrs;
});

on(MsgVX4.QueryPetEquipInfoReq, (c, _all, pet) => sendLayouts(c, [pet]));

on(MsgVX4.operatePetEquipReq, (c, uid, layout) => {
    const pet = cardOf(c, uid);
    // `pet!` holds because the check below tests the pet first and calls this only when there is
    // one.
    const fits = (piece: Item | undefined, pos: number) => piece && positionOf(piece) === pos && isOpen(pet!, pos);
    // Entry i of the layout is the uid for position i + 1, and 0 leaves the position empty. One
    // piece that does not fit refuses the whole layout before anything has changed.
    if (pet?.mainType !== CARD_KIND.mercenary || layout.some((item, i) => item && !fits(pieceOf(c, item), i + 1)))
        return c.send(MsgVX4, 66, 0);
    // If pet 5 wears A and B and asks for B and for C, which pet 9 wears, then A comes off, B and
    // C go to 5, and both pets get a new layout. The old wearers have to be collected before the
    // loop below overwrites them.
    const wanted = layout.flatMap(item => pieceOf(c, item) ?? []),
        pieces = [...new Set([...wornBy(c, uid), ...wanted])],
        pets = new Set([uid, ...wanted.map(piece => attrOf(piece, WEARER) || uid)]);
    for (const piece of pieces) setWearer(piece, wanted.includes(piece) ? uid : 0);
    sendValues(c, pieces);
    sendLayouts(c, [...pets]);
    powerChanged(c);
    c.send(MsgVX4, 66, 1);
});

// A rebirth closes positions: what was worn there goes back into the bag.
onCardAttr((c, pet, id, rank, old) => {
    // Only a fall in rank can close a position, so a rise ends here.
    if (id !== CARD_ATTR.rank || rank >= old || pet.mainType !== CARD_KIND.mercenary) return;
    const pieces = wornBy(c, pet.ID).filter(piece => !isOpen(pet, positionOf(piece)));
    if (!pieces.length) return;
    for (const piece of pieces) setWearer(piece, 0);
    sendValues(c, pieces);
    sendLayouts(c, [pet.ID]);
});

on(MsgVX4.createNewPetEquipReq, (c, buys, type, uid) => {
    const cost = s_pet_equip_create_cost.Ins.Query(type),
        material = pieceOf(c, uid);
    // A worn piece can't serve as material; it has to be taken off first.
    if (!cost || material?.type !== cost.pre_equip_id || material.worn) return c.send(MsgVX4, 68, 0, 0);
    // Only the second material can be topped up with premium money. If 30 are needed and 12 are
    // held, 18 are bought: the payment is 12 of the item and 18 times its price. An item without a
    // price is never bought, so the full 30 are then asked for.
    const { itemType1, item_num1, itemType2, item_num2 } = cost,
        price = s_item_type.Ins.getMoneyPrice(itemType2) ?? 0,
        bought = buys && price ? Math.max(0, item_num2 - held(c, itemType2)) : 0;
    if (
        !pay(c, [
            [itemType1, item_num1],
            [itemType2, item_num2 - bought],
            [ITEM.premiumMoney, bought * price],
        ])
    )
        return c.send(MsgVX4, 68, 0, 0);
    // The base piece goes after the payment has succeeded, so a refusal leaves it in the bag.
    takeItems(c, [[uid, 1]]);
    const made = grant(c, [[type, 1]], GAIN.silent);
    sendValues(c, made);
    c.send(MsgVX4, 68, 1, made[0].uid);
});

on(MsgVX4.decomposePetEquipReq, (c, uid) => {
    const piece = pieceOf(c, uid),
        cost = piece && qualityOf(piece) === TOP && s_pet_equip_create_cost.Ins.Query(piece.type);
    // Taking the piece is part of the condition: the materials are given back only once it is
    // gone.
    if (!cost || !takeItems(c, [[uid, 1]])) return c.send(MsgVX4, 70, 0, 0, 0, 0, 0, 0);
    // The filter leaves the lower piece out of what was granted, since the answer names its uid
    // and the client needs its values.
    const { pre_equip_id, itemType1, return_num1, itemType2, return_num2 } = cost,
        back = grant(
            c,
            [
                [pre_equip_id, 1],
                [itemType1, return_num1],
                [itemType2, return_num2],
            ],
            GAIN.silent,
        ).filter(isPiece);
    sendValues(c, back);
    c.send(MsgVX4, 70, 1, back[0].uid, itemType1, return_num1, itemType2, return_num2);
});

// A recast has no answer of its own.
on(MsgVX4.FefinePetEquipReq, (c, kind, uid, materialUid) => {
    const piece = pieceOf(c, uid),
        material = pieceOf(c, materialUid),
        costs = s_pet_equip_refine.Ins;
    // The material is used up, so it must be another piece than the one recast, and not worn.
    if (!piece || !material || piece === material || material.worn || kind > PET_RECAST.skill) return;
    const pos = positionOf(piece);
    // The recast piece must be of quality 8, the material of 7 or more, and both for the same
    // position.
    if (qualityOf(piece) !== TOP || qualityOf(material) < GOLDEN || positionOf(material) !== pos) return;
    if (!pay(c, [[costs.QueryType(pos), costs.QueryNum(pos)]])) return;
    // A skill recast copies the material's skill. The other kind takes over its two types and
    // rolls their values anew, within the limits of the recast piece's own quality.
    if (kind === PET_RECAST.skill) piece.attrs![SKILL] = attrOf(material, SKILL);
    else rollValues(c, piece, [attrOf(material, TYPE), attrOf(material, TYPE + 1)]);
    takeItems(c, [[materialUid, 1]]);
    sendValues(c, [piece]);
    powerChanged(c);
});
