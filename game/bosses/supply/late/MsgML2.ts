// The supply copy.
import { many, Observer, payments, push, rec, reply, requests, u32, u8 } from '#core';
import { ACT_TYPE, EVT_COPY_PROGRESS, EVT_SUPPLY_RECORDS, MSG_TYPE, VQActInsChapterMgr, VQActInsMapMgr } from '#game';
import { SupplyMapState, SupplyRecord } from '#late';

const ask = requests(MSG_TYPE.ML2),
    pay = payments(MSG_TYPE.ML2);

/** What the player has done on the maps that he has reached, and the chapters that are open to him. */
export const reply161 = push([many(u8, rec(SupplyMapState)), many(u8, u8)], (maps, chapters) => {
    for (const it of maps) VQActInsMapMgr.Ins.SetActInsMapData(ACT_TYPE.supplyCopy, it.map, 0, +it.hasChest, +it.isFought, +it.isCleared);
    for (const chapter of chapters) VQActInsChapterMgr.Ins.SetActInsChapterData(ACT_TYPE.supplyCopy, chapter, 0);
    Observer.dispatchEvent(EVT_COPY_PROGRESS);
});

/** The first and the fastest who have cleared a map. */
export const QueryMapRecord = ask<[map: number]>(162, u32);
export const reply162 = reply([u32, many(u8, rec(SupplyRecord))], (map, records) => {
    records.forEach(({ server, names, rounds, time }, i) =>
        VQActInsMapMgr.Ins.SetRecord(map, i, { svr: server, nameStr: names, round: rounds, time }),
    );
    Observer.dispatchEvent(EVT_SUPPLY_RECORDS);
});

/** Opens the day's chests of some maps. */
export const GetRoundAward = pay<[kind: number, maps: readonly number[]]>(163, u8, many(u8, u32) as never).answeredBy(161);
