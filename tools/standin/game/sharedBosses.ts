// The bosses that all players of a server fight, real and simulated ones: those of the areas and those of the world.
import { ACT_TYPE, CAMP, HERO_SLOT, NEW_WORLD_BOSS_MAX_ROUND, RANK_TYPE, s_map, type s_map_item } from '#game';
import { MsgQOLM, BossFightInfo, new_world_boss_fight, s_map_ext, WorldBossData } from '#late';
import { offerAward } from './battle/awards';
import { countChallenge } from './battle/challenges';
import { battleOn, maxHpOf, posOf, type Fighter } from './battle/maker';
import { refuseMapBattle, sendMapBattle } from './battle/reports';
import { bossOf } from './battle/teams';
import type { Connection } from './Connection';
import { hook } from './hooks';
import { giftOf, type Amount } from './items';
import { sendMail } from './mail';
import { findPeople, personOf } from './people';
import { playingOn } from './players';
import { pick } from './random';
import { refuse } from './refuse';
import { ranking } from './rankings';
import type { Realm } from './Realm';
import { eachServerMinute, timeNow } from './schedule';
import { serverState } from './state';

export interface SharedBoss {
    hp: number;
    /** In server seconds. */
    diedAt: number;
    /** By player, since it came back. */
    damage: Record<number, number>;
    /** The latest first. */
    killers: { player: number; time: number }[];
    /** The fight of a world boss for which it has come, as the day and the time of its begin. */
    fight: number;
}

/** A real player has struck a shared boss. `share` is the part of its whole health. */
export const onBossStruck = hook<[map: s_map_item, share: number]>();

const SHARED: number[] = [ACT_TYPE.areaBoss, ACT_TYPE.worldBoss];
const KEPT_KILLERS = 10;
/** How many simulated players have beaten a boss before the server's first day is over. */
const FIRST_KILLERS = 3;
/** The part of its health that a simulated player takes with one blow, and how often in a minute one strikes. */
const BLOW = { [ACT_TYPE.areaBoss]: [0.02, 0.06], [ACT_TYPE.worldBoss]: [0.04, 0.12] } as const;
/** Some bosses are sought less than others, so that they don't fall together. */
const isSought = (map: s_map_item, chance: number) => chance < 0.5 + (map.id % 6) / 10;
const BLOWS = { [ACT_TYPE.areaBoss]: 1, [ACT_TYPE.worldBoss]: 2 } as const;
/** What is made up for when the clock was put forward. A world boss may have come only just now. */
const MAX_MINUTES = { [ACT_TYPE.areaBoss]: 10, [ACT_TYPE.worldBoss]: 1 } as const;

type SharedType = keyof typeof BLOW;

export const healthOf = (map: s_map_item): number => maxHpOf(bossFighter(map));
export const percentOf = (map: s_map_item, boss: SharedBoss): number => Math.ceil((100 * boss.hp) / healthOf(map));

/** The boss alone, with all the power of its map. */
const bossFighter = (map: s_map_item): Fighter => ({ ...bossOf(map).at(-1)!, slot: HERO_SLOT, power: map.battle_power });

const kept = serverState('sharedBosses', () => ({}) as Record<number, SharedBoss>);

/** The fight in which a world boss can be struck now, 0 between its fights. */
function fightNow(r: Realm, map: s_map_item): number {
    const slot = new_world_boss_fight.Ins.queryByMapId(map.id)?.windowAt(timeNow(r)) ?? 0;
    return slot && r.store.clock.day * (NEW_WORLD_BOSS_MAX_ROUND + 1) + slot;
}

/** A boss as it is now: one that was due to come back has done so. */
export function bossOn(r: Realm, map: s_map_item): SharedBoss {
    const all = kept(r),
        veterans = findPeople(r, { level: map.needlev + 10 }, FIRST_KILLERS);
    const boss = (all[map.id] ??= {
        hp: map.activity_type === ACT_TYPE.worldBoss ? 0 : healthOf(map),
        diedAt: 0,
        damage: {},
        killers: veterans.map((it, i) => ({ player: it.id, time: r.now - (i + 1) * 2 * map.reborn_time })),
        fight: 0,
    });
    const fight = map.activity_type === ACT_TYPE.worldBoss ? fightNow(r, map) : 0;
    if (fight ? fight !== boss.fight : map.activity_type === ACT_TYPE.areaBoss && !boss.hp && r.now >= boss.diedAt + map.reborn_time) {
        boss.fight = fight;
        bringBack(map, boss);
    }
    return boss;
}

/** With its health the ranking by damage begins anew. */
export function bringBack(map: s_map_item, boss: SharedBoss): void {
    boss.hp = healthOf(map);
    boss.damage = {};
}

// Telling the clients

export const areaRecord = (r: Realm, map: s_map_item): WorldBossData => {
    const boss = bossOn(r, map);
    return WorldBossData.of({
        nMapId: map.id,
        nCurHpPer: percentOf(map, boss),
        nLastDeathTime: boss.diedAt,
        nAtkAmount: Math.min(255, Object.keys(boss.damage).length),
    });
};

export const worldRecord = (r: Realm, map: s_map_item): BossFightInfo =>
    BossFightInfo.of({ mapId: map.id, hpPer: percentOf(map, bossOn(r, map)) });

/** Tells all who play how some bosses of the world are doing. About those of the areas clients ask. */
export function tellBosses(r: Realm, maps: s_map_item[]): void {
    const records = maps.filter(it => it.activity_type === ACT_TYPE.worldBoss).map(it => worldRecord(r, it));
    if (records.length) for (const c of playingOn(r)) c.send(MsgQOLM, 2, records);
}

// Striking

/** Returns the part of the boss's health that was taken. */
function strikeBoss(r: Realm, map: s_map_item, player: number, damage: number): number {
    const boss = bossOn(r, map),
        taken = Math.min(boss.hp, Math.max(0, Math.round(damage)));
    if (!taken) return 0;
    boss.hp -= taken;
    boss.damage[player] = (boss.damage[player] ?? 0) + taken;
    if (!boss.hp) {
        boss.diedAt = r.now;
        boss.killers = [{ player, time: r.now }, ...boss.killers].slice(0, KEPT_KILLERS);
        payFirst(r, map, boss);
    }
    return taken / healthOf(map);
}

/** The player who did the most damage gets the boss's gift some times more. */
function payFirst(r: Realm, map: s_map_item, boss: SharedBoss): void {
    const [first] = Object.entries(boss.damage).sort(([, a], [, b]) => b - a),
        times = s_map_ext.Ins.Query(map.id)?.rank_reward_num ?? 0;
    if (times && first && !personOf(+first[0]))
        sendMail(r, +first[0], '首領首位獎勵', `你對「${map.ownName}」造成的傷害最高！`, giftOf(map.boss_gift, times));
}

/** Refuses a fight against a boss that has changed since the player saw it. */
export function refuseBoss(c: Connection, map: s_map_item, why: number): void {
    refuse(c, why);
    refuseMapBattle(c, map.id);
    tellBosses(c, [map]);
}

/** A real player's fight: it begins with the health that the boss has left, and always ends as a victory, with an award for the damage. */
export function fightSharedBoss(c: Connection, map: s_map_item, team: Fighter[]): void {
    const boss = bossOn(c, map),
        foe = { ...bossFighter(map), hp: boss.hp },
        battle = battleOn(c, map, team, [foe]),
        share = strikeBoss(c, map, c.role.id, boss.hp - battle.hp[posOf(CAMP.foes, foe.slot)]);
    countChallenge(c, map.activity_type);
    onBossStruck.run(c, map, share);
    tellBosses(c, [map]);
    const award = offerAward(c, { gains: awardFor(map, share, !boss.hp), map: map.id, rounds: battle.rounds, isFinal: true });
    sendMapBattle(c, map, [{ ...battle, isWon: true }], award);
}

/** A third of the health earns as much as the first blow, and so does the last one. */
const awardFor = (map: s_map_item, share: number, hasFallen: boolean): Amount[] =>
    giftOf(map.boss_gift, 1 + Math.floor(3 * share) + Number(hasFallen));

/** A world boss that outlives its time has been fought all the same. */
eachServerMinute(r => {
    for (const map of s_map.Ins.mapsOf(ACT_TYPE.worldBoss)) {
        const boss = kept(r)[map.id];
        if (!boss?.fight || fightNow(r, map)) continue;
        boss.fight = 0;
        if (boss.hp) payFirst(r, map, boss);
    }
});

// The simulated players strike too

eachServerMinute((r, minutes) => {
    for (const type of SHARED as SharedType[]) {
        const maps = s_map.Ins.mapsOf(type),
            before = maps.map(it => kept(r)[it.id]?.hp);
        for (const map of maps)
            for (let blow = 0; blow < BLOWS[type] * Math.min(minutes, MAX_MINUTES[type]); blow++) {
                const boss = bossOn(r, map),
                    [least, most] = BLOW[type];
                if (!boss.hp || !isSought(map, r.random()) || (type === ACT_TYPE.worldBoss && !fightNow(r, map))) continue;
                const fighters = findPeople(r, { level: map.needlev + 15, online: true }, 8),
                    player = pick(r.random, fighters);
                if (player) strikeBoss(r, map, player.id, healthOf(map) * (least + (most - least) * r.random()));
            }
        tellBosses(
            r,
            maps.filter((it, i) => kept(r)[it.id]?.hp !== before[i]),
        );
    }
});

const damageTo = (player: { id: number }, r: Realm, mapId: number) => {
    const map = s_map.Ins.Query(mapId);
    return map ? (bossOn(r, map).damage[player.id] ?? 0) : 0;
};
ranking(RANK_TYPE.mapBoss, damageTo);
ranking(RANK_TYPE.worldBoss, damageTo);
