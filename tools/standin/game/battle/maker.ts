import {
    battleRecord,
    BUFF_OP,
    CAMP,
    CAMP_POS_OFFSET,
    elementCooldowns,
    FAKE_ROLE_POS_ATK,
    FAKE_ROLE_POS_DEF,
    FST_FORM_OFF,
    HIT_RESULT,
    REPORT,
    s_activity_instance,
    s_skill,
    SHIELD_BUFF_ID,
    type BattleRecord,
    type s_map_item,
} from '#game';
import { newSeed, seeded } from '../random';
import type { Realm } from '../Realm';

export interface Fighter {
    /** A card type, or a role of `role_info`. */
    card: number;
    /** 0 to 4 in front, 5 to 9 behind. */
    slot: number;
    power: number;
    /** Cast in turn, each when MP is full. */
    skills: number[];
    name?: string;
    /** Of a hero: what he wears, by `CARD_KIND`, and the marks of his name. */
    looks?: Record<number, { card: number; rank: number }>;
    vip?: number;
    jobQuality?: number;
    headRing?: { card: number; endsAt: number };
    /** The item that frames his name. */
    plate?: number;
    /** Of a pet. */
    isVariant?: boolean;
    elements?: [type: number, value: number][];
    /** Where several players fight together: the slot of the hero whom he follows. */
    leader?: number;
    /** Of an owned card. */
    id?: number;
    rank?: number;
    soul?: number;
    /** Health at the start, when it isn't full. */
    hp?: number;
    revives?: number;
}

export interface Battle {
    own: Fighter[];
    foes: Fighter[];
    records: BattleRecord[];
    isWon: boolean;
    rounds: number;
    /** Health at the end, by `posOf`. */
    hp: Record<number, number>;
}

export const MP = { start: 50, perAttack: 50, full: 100 };
export const PLAIN_ATTACK = 1000001;
export const SKILL_EVENT = { begin: 1, end: 2 };
export const BUFF = { strength: 10001, poison: 20001, armour: 30001, frost: 40001 };

const BUFF_ROUNDS = 2;
/** What a buff or the foes' rage adds to the damage dealt, or a buff takes from the damage dealt or suffered. */
const BUFF_SHARE = 0.3;
/** What an element skill deals to each foe for each card of its element, in multiples of its side's mean attack. */
const ELEMENT_DAMAGE = 0.1;
const CHANCE = { dodge: 0.05, critical: 0.15 };

export const maxHpOf = (it: Fighter) => Math.max(1, Math.round(it.power * 10));
const attackOf = (it: Fighter) => it.power * 2;
/** How records name a fighter. */
export const posOf = (camp: number, slot: number) => slot + (camp === CAMP.foes ? CAMP_POS_OFFSET : 0);

/**
 * Which fighters a skill reaches and what it does, in multiples of the attack. One that deals damage aims at foes, any other at friends.
 */
interface Skill {
    /** A line is a fighter of the row and whoever stands behind him. */
    hits: 'one' | 'line' | 'row' | 'all' | 'weakest' | 'self';
    damage?: number;
    heal?: number;
    shield?: number;
    buff?: number;
}

const PLAIN: Skill = { hits: 'one', damage: 1 };
const HEAVY: Skill = { hits: 'one', damage: 1.8 };
const LINE: Skill = { hits: 'line', damage: 1.3 };
const ROW: Skill = { hits: 'row', damage: 1.1 };
const ALL: Skill = { hits: 'all', damage: 0.8 };
const SHIELD: Skill = { hits: 'weakest', shield: 1.5 };

/** By skill type; any other is a heavy blow. The hero's three job lines end in the same digits. */
const SKILLS: Record<number, Skill | undefined> = {
    1000: PLAIN,
    ...Object.fromEntries(
        [1000, 1100, 1200].flatMap(line => [
            [line + 2, ROW],
            [line + 3, LINE],
            [line + 4, { ...SHIELD, hits: 'self' }],
            [line + 8, ALL],
        ]),
    ),
    2009: ROW,
    2102: ALL,
    2103: { hits: 'all', heal: 0.8 },
    2104: SHIELD,
    2105: ROW,
    2106: { hits: 'row', damage: 0.8, buff: BUFF.frost },
    2107: { hits: 'weakest', heal: 2 },
    2108: ALL,
    2109: { hits: 'all', buff: BUFF.strength },
    2110: { hits: 'all', buff: BUFF.armour },
    2111: { hits: 'all', heal: 0.8 },
    2112: { hits: 'all', buff: BUFF.strength },
    2114: ALL,
    2115: ALL,
    2116: ALL,
};

class Unit {
    readonly pos: number;
    readonly maxHp: number;
    hp: number;
    mp = MP.start;
    shield = 0;
    revives: number;
    casts = 0;
    /** The last round of each buff. */
    readonly buffs = new Map<number, number>();

    constructor(
        readonly camp: number,
        readonly fighter: Fighter,
    ) {
        this.pos = posOf(camp, fighter.slot);
        this.maxHp = maxHpOf(fighter);
        this.hp = fighter.hp ?? this.maxHp;
        this.revives = fighter.revives ?? 0;
    }

    share(buff: number): number {
        return this.buffs.has(buff) ? BUFF_SHARE : 0;
    }
}

/**
 * Fights a battle out. The same sides and seed always give the same battle; after the last round the attacker has lost.
 * @param rageRound from which the foes hit harder, 0 for never
 */
export function makeBattle(own: Fighter[], foes: Fighter[], seed: number, maxRounds = 30, rageRound = 0): Battle {
    const random = seeded(seed),
        records: BattleRecord[] = [],
        units = [...own.map(it => new Unit(CAMP.own, it)), ...foes.map(it => new Unit(CAMP.foes, it))];
    units.sort((a, b) => a.fighter.slot - b.fighter.slot || a.camp - b.camp);
    const living = (camp: number) => units.filter(it => it.camp === camp && it.hp > 0),
        isOver = () => !living(CAMP.own).length || !living(CAMP.foes).length;
    let round = 0,
        lastActor: Unit | undefined;

    function change(unit: Unit, what: 'hp' | 'mp' | 'shield' | 'revives', by: number): void {
        unit[what] += by;
        records.push(battleRecord(REPORT[what], { user: unit.pos, u32Val: unit[what], I32ChgVal: by }));
    }

    function markBuff(unit: Unit, nBuffId: number, eType: number): void {
        records.push(battleRecord(REPORT.buff, { user: unit.pos, eType, nBuffId }));
    }

    function markSkill(user: number, nSkillId: number, u8SkillEvent: number): void {
        records.push(battleRecord(REPORT.skillEvent, { nSkillId, u8SkillEvent, user }));
    }

    function beginTurn(unit: Unit): void {
        lastActor = unit;
        records.push(battleRecord(REPORT.turn, { user: unit.pos }));
    }

    function targetsOf(actor: Unit, skill: Skill): Unit[] {
        const all = living(skill.damage ? 3 - actor.camp : actor.camp),
            front = all.filter(it => it.fighter.slot < FST_FORM_OFF),
            row = front.length ? front : all;
        if (skill.hits === 'self') return [actor];
        if (skill.hits === 'weakest') return [all.reduce((a, b) => (b.hp / b.maxHp < a.hp / a.maxHp ? b : a))];
        if (skill.hits === 'row' || skill.hits === 'all') return skill.hits === 'row' ? row : all;
        const one = row[Math.floor(random() * row.length)];
        return skill.hits === 'one' ? [one] : all.filter(it => it.fighter.slot % FST_FORM_OFF === one.fighter.slot % FST_FORM_OFF);
    }

    function wound(target: Unit, damage: number): void {
        const absorbed = Math.min(damage, target.shield);
        if (absorbed) change(target, 'shield', -absorbed);
        if (absorbed && !target.shield) markBuff(target, SHIELD_BUFF_ID, BUFF_OP.remove);
        if (damage > absorbed) change(target, 'hp', -Math.min(target.hp, damage - absorbed));
    }

    function strike(actor: Unit, target: Unit, nSkillId: number, skill: Skill): void {
        const roll = skill.damage ? random() : 0.5,
            u8SkillRes = roll < CHANCE.dodge ? HIT_RESULT.dodge : roll > 1 - CHANCE.critical ? HIT_RESULT.critical : HIT_RESULT.plain,
            rage = actor.camp === CAMP.foes && rageRound && round >= rageRound ? BUFF_SHARE : 0,
            attack = attackOf(actor.fighter) * (0.9 + 0.2 * random()) * (1 + rage + actor.share(BUFF.strength) - actor.share(BUFF.frost)),
            amount = (times: number) => Math.max(1, Math.round(attack * times));
        records.push(battleRecord(REPORT.skill, { user: actor.pos, nSkillId, target: target.pos, u8SkillRes }));
        if (u8SkillRes === HIT_RESULT.dodge) return;
        if (skill.damage)
            wound(target, amount(skill.damage * (u8SkillRes === HIT_RESULT.critical ? 1.5 : 1) * (1 - target.share(BUFF.armour))));
        if (skill.heal && target.hp < target.maxHp) change(target, 'hp', Math.min(target.maxHp - target.hp, amount(skill.heal)));
        if (skill.shield) {
            if (!target.shield) markBuff(target, SHIELD_BUFF_ID, BUFF_OP.add);
            change(target, 'shield', amount(skill.shield));
        }
        if (skill.buff && target.hp) {
            if (!target.buffs.has(skill.buff)) markBuff(target, skill.buff, BUFF_OP.add);
            target.buffs.set(skill.buff, round + BUFF_ROUNDS);
        }
    }

    function act(actor: Unit): void {
        const { skills } = actor.fighter,
            casts = actor.mp >= MP.full && skills.length > 0,
            nSkillId = casts ? skills[actor.casts++ % skills.length] : PLAIN_ATTACK,
            skill = SKILLS[s_skill.getSkillType(nSkillId)] ?? HEAVY,
            targets = targetsOf(actor, skill);
        beginTurn(actor);
        markSkill(actor.pos, nSkillId, SKILL_EVENT.begin);
        for (const target of targets) strike(actor, target, nSkillId, skill);
        for (const [buff, lastRound] of actor.buffs)
            if (lastRound <= round && actor.buffs.delete(buff)) markBuff(actor, buff, BUFF_OP.remove);
        // Even without a change: a skill without any result, as after a dodge, would not be shown.
        change(actor, 'mp', casts ? -actor.mp : Math.min(MP.perAttack, MP.full - actor.mp));
        markSkill(actor.pos, nSkillId, SKILL_EVENT.end);
        settle(targets);
    }

    /** The skills that a side has by the elements of its god mercenaries strike all foes, in the rounds that the battle screen counts down to. */
    function castElementSkills(camp: number): void {
        const side = camp === CAMP.own ? own : foes,
            user = camp === CAMP.own ? FAKE_ROLE_POS_ATK : FAKE_ROLE_POS_DEF,
            attack = side.reduce((sum, it) => sum + attackOf(it), 0) / side.length,
            due = elementCooldowns(side.map(it => it.card)).filter(
                it => round > it.firstCd && (round - it.firstCd - 1) % (it.roundCd + 1) === 0,
            ),
            targets = living(3 - camp);
        if (!due.length || isOver()) return;
        records.push(battleRecord(REPORT.turn, { user }));
        for (const { skillId: nSkillId, num } of due) {
            if (isOver()) break;
            markSkill(user, nSkillId, SKILL_EVENT.begin);
            records.push(battleRecord(REPORT.fieldSkill, { nSkillId, bAtker: camp === CAMP.own }));
            for (const target of living(3 - camp)) wound(target, Math.ceil(attack * num * ELEMENT_DAMAGE));
            markSkill(user, nSkillId, SKILL_EVENT.end);
        }
        settle(targets);
    }

    function settle(targets: Unit[]): void {
        const fallen = targets.filter(it => !it.hp);
        for (const unit of fallen) if (!unit.revives) records.push(battleRecord(REPORT.death, { user: unit.pos }));
        // A revival is a turn of its own: behind the skill it would count before the blow.
        for (const unit of fallen.filter(it => it.revives)) {
            beginTurn(unit);
            change(unit, 'revives', -1);
            change(unit, 'hp', Math.ceil(unit.maxHp / 2));
        }
    }

    while (!isOver() && round < maxRounds) {
        records.push(battleRecord(REPORT.round, { u8RoundNum: ++round }));
        lastActor = undefined;
        if (round === 1)
            for (const it of units)
                if (it.revives) records.push(battleRecord(REPORT.revives, { user: it.pos, u32Val: it.revives, I32ChgVal: it.revives }));
        // A fighter who has just been revived has had his turn: the client joins two turns of one fighter.
        for (const unit of units) if (unit.hp > 0 && unit !== lastActor && !isOver()) act(unit);
        for (const camp of Object.values(CAMP)) castElementSkills(camp);
    }
    return {
        own,
        foes,
        records,
        isWon: !living(CAMP.foes).length,
        rounds: round,
        hp: Object.fromEntries(units.map(it => [it.pos, it.hp])),
    };
}

/** One battle for each wave of foes, as long as the team wins; it carries its wounds along. */
export function makeWaves(team: Fighter[], waves: Fighter[][], seed: number, maxRounds?: number, rageRound?: number): Battle[] {
    const battles: Battle[] = [];
    for (const foes of waves) {
        const last = battles.at(-1);
        if (last && !last.isWon) break;
        const own = last ? team.map(it => ({ ...it, hp: last.hp[it.slot] ?? 0 })).filter(it => it.hp) : team;
        battles.push(makeBattle(own, foes, seed + battles.length, maxRounds, rageRound));
    }
    return battles;
}

/** Battles on a map, within its rounds and with the rage of its foes: one for each wave. */
export function wavesOn(r: Realm, map: s_map_item, team: Fighter[], waves: Fighter[][]): Battle[] {
    return makeWaves(team, waves, newSeed(r), map.max_round, s_activity_instance.Ins.getRageRound(map.activity_type));
}

export const battleOn = (r: Realm, map: s_map_item, team: Fighter[], foes: Fighter[]): Battle => wavesOn(r, map, team, [foes])[0];
