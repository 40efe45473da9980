import {
    ATTR,
    CARD_ATTR,
    CARD_KIND,
    D_GM_SKILL_SKILL_MAX,
    DECORATION,
    HERO_SLOT,
    JOB_STAGE,
    s_card,
    s_skill,
    skillsOfStage,
    type s_map_item,
} from '#game';
import { cardAttr, cardName, cardOf, placedCards, slotOf, type Card } from '../cards';
import type { Connection } from '../Connection';
import { decorationsOf } from '../decorations';
import { formationOf } from '../formations';
import { jobOf, skillsInOrder } from '../jobs';
import { cardsOf, type Person } from '../people';
import { wornLooks, type Player } from '../players';
import { attr } from '../role';
import type { Fighter } from './maker';

const HERO_LOOKS = [CARD_KIND.dress, CARD_KIND.wing, CARD_KIND.weapon, CARD_KIND.mount, CARD_KIND.talisman, CARD_KIND.title];

const inBattle = (looks: Player['looks']): Fighter['looks'] =>
    Object.fromEntries(HERO_LOOKS.flatMap(kind => (looks[kind] ? [[kind, looks[kind]]] : [])));

function heroTraits(c: Connection): Partial<Fighter> {
    const ring = cardOf(c, slotOf(c, CARD_KIND.headRing).worn);
    return {
        name: c.role.name,
        vip: attr(c, ATTR.vipLevel),
        jobQuality: jobOf(c).stage,
        looks: inBattle(wornLooks(c)),
        headRing: ring && { card: ring.TypeID, endsAt: cardAttr(ring, CARD_ATTR.timeLimit) },
        plate: decorationsOf(c).worn[DECORATION.plate],
    };
}

const petTraits = (pet: Card): Partial<Fighter> => ({
    name: cardName(pet),
    isVariant: cardAttr(pet, CARD_ATTR.variantLook) === 1,
    elements: [
        [cardAttr(pet, CARD_ATTR.element1Type), cardAttr(pet, CARD_ATTR.element1Value)],
        [cardAttr(pet, CARD_ATTR.element2Type), cardAttr(pet, CARD_ATTR.element2Value)],
    ],
});

function godTraits(card: Card, pos: number): Partial<Fighter> {
    const [main, ...others] = Array.from({ length: D_GM_SKILL_SKILL_MAX + 1 }, (_, i) => cardAttr(card, CARD_ATTR.mainSkill + i));
    // Every second cast is one of his other skills. They begin with another one at each place: else all gods of a team would cast the same.
    return { skills: others.flatMap((_, i) => [main, others[(pos + i) % others.length]]) };
}

/** The role's fighters, as its formation has them. Half of the team's power goes by their own powers, half evenly: else a new pet falls at any blow. */
export const teamOf = (c: Connection): Fighter[] => fightersOf(c, placedCards(c));

/** The fighters of any formation, each as strong as it would be in the main one. */
export function fightersOf(c: Connection, placed: [pos: number, card: Card][]): Fighter[] {
    const main = placedCards(c),
        total = main.reduce((sum, [, card]) => sum + cardAttr(card, CARD_ATTR.power), 0);
    return placed.map(([pos, card]) => ({
        card: card.TypeID,
        slot: pos - 1,
        power: Math.max(1, (attr(c, ATTR.battlePower) / 2) * (1 / main.length + cardAttr(card, CARD_ATTR.power) / (total || 1))),
        skills:
            card.mainType === CARD_KIND.hero
                ? skillsInOrder(c)
                : [cardAttr(card, CARD_ATTR.mainSkill) || s_card.Ins.Query(card.TypeID)!.default_skill],
        id: card.ID,
        rank: cardAttr(card, CARD_ATTR.rank),
        soul: cardAttr(card, CARD_ATTR.soulLevel),
        ...(card.mainType === CARD_KIND.hero && heroTraits(c)),
        ...(card.mainType === CARD_KIND.mercenary && petTraits(card)),
        ...(card.mainType === CARD_KIND.godMercenary && godTraits(card, pos)),
    }));
}

/** The hero's part of a simulated player's power; the others share the rest. */
const HERO_SHARE = 0.4;

/** Fighters who belong to nobody's role. @param types card types by battle slot */
export function madeUpTeam(
    types: readonly number[],
    { name, vip, level, power, looks, jobStage: jobQuality }: Pick<Player, 'name' | 'vip' | 'level' | 'power' | 'looks' | 'jobStage'>,
): Fighter[] {
    const rank = Math.max(1, level),
        cards = types.flatMap((card, slot) => (card ? [{ card, slot }] : []));
    return cards.map(({ card, slot }) => {
        if (slot !== HERO_SLOT) {
            const share = (power * (1 - HERO_SHARE)) / (cards.length - 1);
            return { card, slot, power: share, rank, skills: [s_card.Ins.Query(card)!.default_skill], name: s_card.Ins.QueryName(card) };
        }
        const skills = Array.from({ length: jobQuality - JOB_STAGE.first + 1 }, (_, i) => skillsOfStage(card, JOB_STAGE.first + i)).flat(),
            cast = skills.filter(id => s_skill.Ins.Query(id)?.expend_MP);
        return { card, slot, power: power * HERO_SHARE, rank, skills: cast, name, vip, jobQuality, looks: inBattle(looks) };
    });
}

/** The team of any player, real or simulated. @param formation a type of `formations.ts`; 0 is the main one */
export function teamOfPlayer(player: Player, formation = 0): Fighter[] {
    const { role } = player;
    if (!role) return madeUpTeam(cardsOf(player as Person, formation), player);
    if (!formation) return teamOf(role);
    const placed = formationOf(role, formation).cards.map((uid, i) => [i + 1, cardOf(role, uid)] as const);
    return fightersOf(
        role,
        placed.flatMap(([pos, card]) => (card ? [[pos, card] as [number, Card]] : [])),
    );
}

/** The monsters of `role_info`. */
const MONSTERS = { first: 7101, count: 8 };
/** What bosses cast, in turn by their map. */
const BOSS_SKILLS = [2101001, 2105001, 2102001, 2106001, 2108001, 2009001];
/** The part of a map's power that is its boss; two monsters share the rest. */
const BOSS_SHARE = 0.7;

/** One of the three monsters that live around a map. */
export function monster(map: s_map_item, which: number, slot: number, power: number): Fighter {
    const home = map.neednormal_Mapid || map.id;
    return { card: MONSTERS.first + ((home + (which % 3)) % MONSTERS.count), slot, power, skills: [] };
}

/** A map's boss behind two monsters, together as strong as the map says. */
export function bossOf(map: s_map_item): Fighter[] {
    const guards = [1, 3].map((slot, i) => monster(map, i, slot, (map.battle_power * (1 - BOSS_SHARE)) / 2)),
        boss = {
            card: map.boss_show_id,
            slot: HERO_SLOT,
            power: map.battle_power * BOSS_SHARE,
            skills: [BOSS_SKILLS[map.id % BOSS_SKILLS.length]],
        };
    return map.boss_show_id ? [...guards, boss] : guards;
}
