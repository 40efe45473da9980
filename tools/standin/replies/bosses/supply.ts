// The supply copy: each map is fought in a room once, then once a day; a player who has cleared it may sweep it instead.
import { ACT_TYPE, DAY_SECONDS, GAIN, ROOM_SEATS, s_map, SUP_BOX_COST_ITEM, SUP_BOX_COST_NUM, type s_map_item } from '#game';
import { MsgML2, SupplyMapState, SupplyRecord } from '#late';
import { on } from '../../game/answers';
import { activityRule, hasLevelFor, progressTotal, setProgress } from '../../game/battle/activities';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { giftOf, grant, pay } from '../../game/items';
import { findPeople } from '../../game/people';
import { playingOn } from '../../game/players';
import type { Realm } from '../../game/Realm';
import { copyGains, fightTogether, roomKind } from '../../game/rooms';
import { dailyState, roleState, serverState, tells } from '../../game/state';

const TYPE = ACT_TYPE.supplyCopy;
const STEP = 3;
/** The rounds that simulated teams took, and how long ago, as a part of the server's age. */
const SIMULATED = [
    [16, 0.8],
    [14, 0.05],
    [8, 0.6],
    [10, 0.4],
    [12, 0.2],
];

const cleared = roleState('supplyCleared', () => ({ maps: [] as number[] }));
const today = dailyState('supplyToday', () => ({ fought: [] as number[], chests: [] as number[] }));

const mapsOf = (chapter: number) => s_map.Ins.GetSubCArr(TYPE, chapter);
const isChapterOpen = (c: Connection, chapter: number) => chapter === 1 || mapsOf(chapter - 1).every(id => cleared(c).maps.includes(id));
const isOpen = (c: Connection, { id, chapter }: s_map_item) =>
    mapsOf(chapter)[0] === id ? isChapterOpen(c, chapter) : cleared(c).maps.includes(id - STEP);

const sendMaps = tells(MsgML2, 161, (c, tell) => {
    const { maps } = cleared(c),
        { fought, chests } = today(c);
    const states = maps.map(map =>
        SupplyMapState.of({ map, isCleared: true, isFought: fought.includes(map), hasChest: chests.includes(map) }),
    );
    const chapters = [1, 2, 3, 4, 5].filter(chapter => mapsOf(chapter).length && isChapterOpen(c, chapter));
    tell(states, chapters);
});

activityRule([TYPE], {
    isDaily: true,
    seats: ROOM_SEATS,
    mayFight: (c, map, sweeps) => isOpen(c, map) && !today(c).fought.includes(map.id) && (!sweeps || cleared(c).maps.includes(map.id)),
    gains: (c, map) => copyGains(map, !cleared(c).maps.includes(map.id)),
    onWin(c, map, rounds) {
        const { id } = map;
        if (rounds) {
            noteClearance(c, map, rounds);
            did(c, 'teamCopyWon', TYPE);
        }
        if (!cleared(c).maps.includes(id)) cleared(c).maps.push(id);
        today(c).fought.push(id);
        // One record counts for all maps: it unlocks the goods of the shop.
        setProgress(c, TYPE, s_map.Ins.GetCopyMapIdFirst(TYPE), { nBattledTimes: progressTotal(c, TYPE, 'nBattledTimes') + 1 });
        did(c, 'bossBeaten', id);
    },
});
// A player who has had his award of the day may still help others.
roomKind([TYPE], {
    mayJoin(c, id) {
        const map = s_map.Ins.Query(id)!;
        return hasLevelFor(c, map) && isOpen(c, map);
    },
    start(r, { map }, members) {
        for (const c of playingOn(r)) if (members.some(it => it.id === c.role.id)) team(c).names = members.map(it => it.name);
        return fightTogether(r, s_map.Ins.Query(map)!, members);
    },
});

on(MsgML2.GetRoundAward, (c, _kind, maps) => {
    for (const map of maps) {
        const { fought, chests } = today(c);
        if (!fought.includes(map) || chests.includes(map) || !pay(c, [[SUP_BOX_COST_ITEM, SUP_BOX_COST_NUM]])) continue;
        chests.push(map);
        grant(c, giftOf(map), GAIN.awardWindow);
    }
    sendMaps(c);
});

// The records

interface Clearance {
    names: string[];
    rounds: number;
    time: number;
}

/** Of each map that somebody has asked for: the first team, the latest, and the fastest ones. */
const records = serverState('supplyRecords', () => ({}) as Record<number, Clearance[]>);
/** The players with whom this one has begun his last fight. */
const team = roleState('supplyTeam', () => ({ names: [] as string[] }));

/** Simulated teams have been there before, in the time since the server opened. */
function recordsOf(r: Realm, map: s_map_item): Clearance[] {
    const people = findPeople(r, { level: map.needlev + 20 }, ROOM_SEATS * SIMULATED.length),
        { day, timeOfDay } = r.store.clock,
        age = DAY_SECONDS * (day - 1) + timeOfDay;
    return (records(r)[map.id] ??= SIMULATED.map(([rounds, when], i) => ({
        names: people.slice(ROOM_SEATS * i, ROOM_SEATS * (i + 1)).map(it => it.name),
        rounds,
        time: Math.ceil(r.now - age * when),
    })));
}

function noteClearance(c: Connection, map: s_map_item, rounds: number): void {
    const [first, , ...fastest] = recordsOf(c, map),
        own = { names: team(c).names, rounds, time: c.now },
        isBest = (it: Clearance, i: number, all: Clearance[]) => i === all.findIndex(other => `${other.names}` === `${it.names}`);
    records(c)[map.id] = [
        first,
        own,
        ...[...fastest, own]
            .sort((a, b) => a.rounds - b.rounds)
            .filter(isBest)
            .slice(0, fastest.length),
    ];
}

on(MsgML2.QueryMapRecord, (c, id) => {
    const map = s_map.Ins.Query(id);
    c.send(MsgML2, 162, id, map?.activity_type === TYPE ? recordsOf(c, map).map(it => SupplyRecord.of({ server: c.serverId, ...it })) : []);
});
