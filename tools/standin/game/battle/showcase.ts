// A report written by hand, with every kind of record that the maker never writes.
import {
    battleRecord as record,
    BUFF_OP,
    CAMP,
    FAKE_ROLE_POS_ATK,
    HERO_SLOT,
    HIT_RESULT,
    REPORT,
    SHIELD_BUFF_ID,
    type BattleRecord,
} from '#game';
import { BUFF, maxHpOf, MP, PLAIN_ATTACK, posOf, SKILL_EVENT, type Battle, type Fighter } from './maker';

/** A boss's map, for its arena and its battle screen. */
export const SHOWCASE_MAP = 400001;

const SKILL = {
    heavy: 2001001,
    arrow: 2002001,
    whirl: 1002001,
    storm: 1008001,
    heal: 2103001,
    shield: 2104001,
    might: 2109001,
    field: 2209002,
    skin: 2222001,
};
const FULL = 1000;

const fighter = (card: number, slot: number, name?: string): Fighter => ({ card, slot, name, power: FULL / 10, skills: [] });

/** Writes the records of one wave and keeps its books. */
function script(own: Fighter[], foes: Fighter[]) {
    const records: BattleRecord[] = [],
        hp = Object.fromEntries([own, foes].flatMap((side, i) => side.map(it => [posOf(i + 1, it.slot), it.hp ?? maxHpOf(it)]))),
        battle: Battle = { own, foes, records, hp, isWon: true, rounds: 0 };
    const add = (...more: BattleRecord[]) => void records.push(...more),
        set = (kind: 6 | 8 | 10 | 11 | 12 | 13 | 14 | 21, user: number, u32Val: number, I32ChgVal = u32Val) =>
            add(record(kind, { user, u32Val, I32ChgVal })),
        health = (user: number, by: number) => add(record(REPORT.hp, { user, u32Val: (hp[user] += by), I32ChgVal: by })),
        bracket = (user: number, nSkillId: number, results: () => void) => {
            add(record(REPORT.skillEvent, { nSkillId, u8SkillEvent: SKILL_EVENT.begin, user }));
            results();
            add(record(REPORT.skillEvent, { nSkillId, u8SkillEvent: SKILL_EVENT.end, user }));
        };
    /** A skill on targets that all fare alike; `more` adds what else happens to each. */
    function cast(
        user: number,
        nSkillId: number,
        targets: number[],
        by: number,
        u8SkillRes: number = HIT_RESULT.plain,
        more?: (target: number) => void,
    ) {
        bracket(user, nSkillId, () => {
            for (const target of targets) {
                add(record(REPORT.skill, { user, nSkillId, target, u8SkillRes }));
                if (by) health(target, Math.max(-hp[target], by));
                more?.(target);
            }
            set(REPORT.mp, user, MP.full, 0);
        });
        for (const target of targets) if (!hp[target]) add(record(REPORT.death, { user: target }));
    }
    const turn = (user: number) => add(record(REPORT.turn, { user }));
    return {
        battle,
        add,
        set,
        health,
        bracket,
        cast,
        turn,
        round: () => add(record(REPORT.round, { u8RoundNum: ++battle.rounds })),
        buff: (user: number, nBuffId: number, eType: number) => add(record(REPORT.buff, { user, nBuffId, eType })),
        act: (...skill: Parameters<typeof cast>) => (turn(skill[0]), cast(...skill)),
    };
}

/** Two waves. */
export function showcase(heroName: string): Battle[] {
    const [guard, archer, healer, hero] = [2, 3, 6, HERO_SLOT],
        [wolf, lion, boss] = [1, 3, 7].map(slot => posOf(CAMP.foes, slot)),
        own = [fighter(24000004, guard), fighter(3000050, archer, '林納'), fighter(24000003, healer), fighter(1001000, hero, heroName)];

    const first = script(own, [fighter(7101, 1), fighter(3200001, 3), fighter(7001, 7)]);
    {
        const { add, set, health, bracket, cast, turn, round, buff, act, battle } = first;
        round();
        set(REPORT.revives, archer, 1);
        set(REPORT.quietHP, hero, 1);
        set(REPORT.maxHp, hero, FULL, 0);
        act(wolf, PLAIN_ATTACK, [guard], 0, HIT_RESULT.dodge);
        act(archer, SKILL.arrow, [wolf], -600, HIT_RESULT.critical, target => {
            buff(target, BUFF.poison, BUFF_OP.add);
        });
        act(guard, SKILL.shield, [guard], 0, HIT_RESULT.plain, target => {
            buff(target, SHIELD_BUFF_ID, BUFF_OP.add);
            set(REPORT.shield, target, 200);
        });
        // The guard steps in before the hero, and his shield breaks.
        act(lion, SKILL.heavy, [hero], -100, HIT_RESULT.plain, target => {
            add(record(REPORT.protect, { user: guard, target }));
            set(REPORT.shield, guard, 0, -200);
            buff(guard, SHIELD_BUFF_ID, BUFF_OP.remove);
            health(guard, -150);
        });
        // A blow, and its counter in the same turn.
        act(boss, PLAIN_ATTACK, [guard], -200, HIT_RESULT.plain, () => {
            // The others take their shares of it, each in another way.
            for (const [kind, friend] of [
                [REPORT.attr6, archer],
                [REPORT.attr7, healer],
                [REPORT.sharedHP, hero],
            ] as const)
                set(kind, friend, (battle.hp[friend] -= 50), -50);
        });
        cast(guard, PLAIN_ATTACK, [boss], -150);

        round();
        act(boss, SKILL.heavy, [archer], -FULL, HIT_RESULT.critical);
        // The archer doesn't stay dead, so nobody counts him.
        battle.records.pop();
        turn(archer);
        set(REPORT.revives, archer, 0, -1);
        health(archer, FULL / 2);
        act(healer, SKILL.heal, [guard, archer, hero], 100);
        act(hero, SKILL.might, [guard, archer, healer, hero], 0, HIT_RESULT.plain, target => {
            buff(target, BUFF.strength, BUFF_OP.add);
            if (target === hero) add(record(REPORT.buffCounter, { user: hero, nBuffId: BUFF.strength, u16CounterVal: 2 }));
        });
        // The skills of a whole side.
        turn(FAKE_ROLE_POS_ATK);
        bracket(FAKE_ROLE_POS_ATK, SKILL.field, () => {
            add(record(REPORT.fieldSkill, { nSkillId: SKILL.field, bAtker: true }));
            for (const foe of [wolf, lion, boss]) health(foe, -100);
        });
        act(archer, PLAIN_ATTACK, [wolf], -FULL);
        turn(FAKE_ROLE_POS_ATK);
        bracket(FAKE_ROLE_POS_ATK, SKILL.skin, () => {
            add(record(REPORT.skinSkill, { bAtker: true, nSkillId: SKILL.skin, target: boss, u8SkillRes: HIT_RESULT.plain }));
            health(boss, -200);
        });

        round();
        // Another takes the wolf's place.
        turn(boss);
        add(
            record(REPORT.enter, {
                user: wolf,
                place: wolf,
                card_type: 3000052,
                hp: FULL,
                max_hp: FULL,
                max_mp: MP.full,
                name: '援兵',
                rankLev: 1,
            }),
        );
        add(record(REPORT.enterEnd, { user: wolf }));
        battle.hp[wolf] = FULL;
        act(guard, SKILL.heavy, [lion], -FULL, HIT_RESULT.critical);
        act(hero, SKILL.storm, [wolf, boss], -FULL);
    }

    const second = script(
        own.map(it => ({ ...it, hp: first.battle.hp[it.slot] })),
        [0, 2, 4].map(slot => fighter(7102 + slot, slot)),
    );
    second.round();
    second.act(
        hero,
        SKILL.whirl,
        [0, 2, 4].map(slot => posOf(CAMP.foes, slot)),
        -FULL,
        HIT_RESULT.critical,
    );
    return [first.battle, second.battle];
}
