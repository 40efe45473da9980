// The supply copy: each map is fought in a room once, then once a day; who has cleared it may sweep it instead.
import { ACT_TYPE, DAY_SECONDS, GAIN, HOUR_SECONDS, s_map, SUP_BOX_COST_ITEM, SUP_BOX_COST_NUM, type s_map_item } from '#game';
import { MsgML2, SupplyMapState, SupplyRecord } from '#late';
import { on } from '../../game/answers';
import { activityRule, hasLevelFor } from '../../game/battle/activities';
import type { Connection } from '../../game/Connection';
import { atLogin, atNewDay } from '../../game/hooks';
import { giftOf, grant, pay } from '../../game/items';
import { findPeople } from '../../game/people';
import { roomKind } from '../../game/rooms';
import { dailyState, roleState } from '../../game/state';

const TYPE = ACT_TYPE.supplyCopy;
const SEATS = 3,
    STEP = 3;
const RECORDS = 5;

const cleared = roleState('supplyCleared', () => ({ maps: [] as number[] }));
const today = dailyState('supplyToday', () => ({ fought: [] as number[], chests: [] as number[] }));

const mapsOf = (chapter: number) => s_map.Ins.GetSubCArr(TYPE, chapter);
const isChapterOpen = (c: Connection, chapter: number) => chapter === 1 || mapsOf(chapter - 1).every(id => cleared(c).maps.includes(id));
const isOpen = (c: Connection, { id, chapter }: s_map_item) =>
    mapsOf(chapter)[0] === id ? isChapterOpen(c, chapter) : cleared(c).maps.includes(id - STEP);

function sendMaps(c: Connection): void {
    const { maps } = cleared(c),
        { fought, chests } = today(c);
    const states = maps.map(map =>
        SupplyMapState.of({ map, isCleared: true, isFought: fought.includes(map), hasChest: chests.includes(map) }),
    );
    const chapters = [1, 2, 3, 4, 5].filter(chapter => mapsOf(chapter).length && isChapterOpen(c, chapter));
    c.send(MsgML2, 161, states, chapters);
}
atLogin(sendMaps);
atNewDay(sendMaps);

activityRule([TYPE], {
    isDaily: true,
    seats: SEATS,
    mayFight: (c, map, sweeps) => isOpen(c, map) && !today(c).fought.includes(map.id) && (!sweeps || cleared(c).maps.includes(map.id)),
    gains: (c, map) => giftOf(cleared(c).maps.includes(map.id) ? map.boss_gift : map.boss_show_gift),
    onWin(c, { id }) {
        if (!cleared(c).maps.includes(id)) cleared(c).maps.push(id);
        today(c).fought.push(id);
        sendMaps(c);
    },
});
// Who has had his award of the day may still help others.
roomKind([TYPE], {
    mayJoin(c, id) {
        const map = s_map.Ins.Query(id)!;
        return hasLevelFor(c, map) && isOpen(c, map);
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

/** Simulated teams have been there before. */
on(MsgML2.QueryMapRecord, (c, id) => {
    const map = s_map.Ins.Query(id),
        teams = map ? findPeople(c, { level: map.needlev + 20 }, SEATS * RECORDS) : [];
    const records = Array.from({ length: RECORDS }, (_, i) =>
        SupplyRecord.of({
            server: c.serverId,
            names: teams.slice(SEATS * i, SEATS * (i + 1)).map(it => it.name),
            rounds: 6 + 2 * i,
            time: c.now - (i === 1 ? HOUR_SECONDS : (6 - i) * DAY_SECONDS),
        }),
    );
    c.send(MsgML2, 162, id, map ? records : []);
});
