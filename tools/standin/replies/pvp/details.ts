// What one player sees of another.
import {
    CARD_ATTR,
    CARD_BATTLE_ATTRS,
    CARD_KIND,
    EQUIP_POSITIONS,
    GetEffectIdByAttr2,
    ITEM,
    ITEM_ATTR,
    PositionJewels,
    RANKED_LOOK_KINDS,
    ROLE_EQUIP_ENHANCE_OPEN_LEV,
    s_battle_power,
    s_card,
    s_equip,
    s_equip_enhance,
    UserJewelInfo,
} from '#game';
import {
    AttrInfo,
    CardLookInfo,
    CardTrainRankInfo,
    EquipInfo,
    EquipInfoEx,
    EquipPosInfo,
    EquipSoulRankUpInfo,
    ExtraAttrInfo,
    MsgQOLM,
    UserLookInfo,
    ENHANCED_POSITIONS,
} from '#late';
import { on } from '../../game/answers';
import { baseCardOf, cardAttr, cardsOfKind, heroOf, plainPower } from '../../game/cards';
import { equipPositions, extraAttrsOf, wornRow } from '../../game/equipment';
import { itemOf } from '../../game/items';
import { findPlayer, trainedOf, type Player } from '../../game/players';

const KINDS = [CARD_KIND.godMercenary, CARD_KIND.mercenary, ...RANKED_LOOK_KINDS];

/** How a simulated player's power divides, by effect. */
const SHARES: Readonly<Record<number, number>> = { 1: 0.3, 2: 0.35, 3: 0.15, 6: 0.04, 7: 0.04, 8: 0.04, 9: 0.04 };
/** What he has more of with each level: speed, and rates in hundredths of a percent. */
const PER_LEVEL: readonly [effect: number, value: number][] = [
    [10, 4],
    ...[11, 12, 60, 61, 66, 67, 68, 69].map((effect, i): [number, number] => [effect, 3 + (i % 3)]),
];

function attrsOf({ role, power, level }: Player): AttrInfo[] {
    const values: [effect: number, value: number][] = role
        ? CARD_BATTLE_ATTRS.map(attr => [GetEffectIdByAttr2(attr), cardAttr(heroOf(role), attr)])
        : Object.entries(SHARES).map(([effect, share]) => [+effect, (power * share) / s_battle_power.Ins.GetAttrPower(+effect, 1)]);
    if (!role) values.push(...PER_LEVEL.map(([effect, value]): [number, number] => [effect, value * level]));
    return values.filter(([effect]) => effect).map(([attrType, value]) => AttrInfo.of({ attrType, attrVal: Math.round(value) }));
}

function cardRanks(player: Player): CardTrainRankInfo[] {
    const { role, cards, level } = player;
    const sum = (powers: number[]) => powers.reduce((all, it) => all + it, 0);
    return KINDS.flatMap(cardType => {
        const trained = trainedOf(player, cardType),
            power = role
                ? sum(cardsOfKind(role, cardType).map(card => cardAttr(card, CARD_ATTR.power)))
                : (trained?.power ?? sum(cards.filter(id => s_card.Ins.Query(id)?.mainType === cardType).map(id => plainPower(id, level))));
        const base = role && baseCardOf(role, cardType);
        return power ? [CardTrainRankInfo.of({ cardType, power, rankLev: base ? cardAttr(base, CARD_ATTR.rank) : trained?.rank })] : [];
    });
}

const SERIES = 1000;

/** The best piece of a position that a level may wear. */
function pieceOf(pos: number, level: number): number {
    let best = 0;
    for (let id = ITEM.firstEquip + SERIES + pos; (s_equip.Ins.Query(id)?.lev_req ?? Infinity) <= level; id += SERIES) best = id;
    return best;
}

/** The enhancement of a position at a level: one more with every other level, as far as it goes. */
function enhancementOf(pos: number, level: number): number {
    let enhanced = 0;
    while (ROLE_EQUIP_ENHANCE_OPEN_LEV + 2 * enhanced <= level && s_equip_enhance.Ins.QueryByEnhLev(pos, enhanced + 1)) enhanced++;
    return enhanced;
}

on(MsgQOLM.QueryOtherUserInfoReq, (c, id) => {
    const player = findPlayer(c, id);
    if (!player) return;
    const { name, power, look, vip, jobStage, looks, role, level } = player,
        places = role ? equipPositions(role) : [],
        worn = role ? places.map(it => wornRow(role, it)?.id ?? 0) : EQUIP_POSITIONS.map(pos => pieceOf(pos, level)),
        levels = role ? places.map(it => it.level) : EQUIP_POSITIONS.map(pos => enhancementOf(pos, level));
    c.send(MsgQOLM, 187, id);
    c.send(
        MsgQOLM,
        188,
        id,
        UserLookInfo.of({
            szName: name,
            power,
            lookFace: look,
            vipLev: vip,
            jobQuality: jobStage,
            cardLookInfos: Object.entries(looks).map(([kind, { card, rank }]) =>
                CardLookInfo.of({ cardType: +kind, rankLev: rank, typeId: card }),
            ),
        }),
    );
    c.send(
        MsgQOLM,
        189,
        id,
        EQUIP_POSITIONS.map((pos, i) => EquipInfo.of({ pos, itemType: worn[i] })).filter(it => it.itemType),
    );
    c.send(MsgQOLM, 192, id, [EquipPosInfo.of({ kind: ENHANCED_POSITIONS, levels })]);
    c.send(
        MsgQOLM,
        193,
        id,
        places.map(({ pos, rank }) => EquipSoulRankUpInfo.of({ pos, soulLev: rank })),
    );
    for (const { pos, uid } of places) {
        const piece = itemOf(role!, uid),
            attrInfos = extraAttrsOf(piece).map(([attrType, attrVal]) => ExtraAttrInfo.of({ attrType, attrVal }));
        if (piece && attrInfos.length)
            c.send(MsgQOLM, 191, id, EquipInfoEx.of({ pos, itemType: piece.type, point: piece.attrs?.[ITEM_ATTR.point] ?? 0, attrInfos }));
    }
    c.send(
        MsgQOLM,
        197,
        id,
        places.map(({ pos, jewels }) => PositionJewels.of({ pos, info: UserJewelInfo.of({ jewels }) })),
    );
    c.send(MsgQOLM, 184);
});

on(MsgQOLM.QueryOtherUserAttrInfoReq, (c, id) => {
    const player = findPlayer(c, id);
    if (player) c.send(MsgQOLM, 185, id, attrsOf(player));
});

on(MsgQOLM.QueryOtherUserRankInfoReq, (c, id) => {
    const player = findPlayer(c, id);
    if (player) c.send(MsgQOLM, 186, id, cardRanks(player));
});
