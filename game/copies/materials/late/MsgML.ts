import { many, Observer, payments, push, u32, u8 } from '#core';
import { ACT_TYPE, EVT_COPY_PROGRESS, MSG_TYPE, VQActInsMapMgr } from '#game';

const pay = payments(MSG_TYPE.ML);

/** Buys a fast fight. What it brings comes as a gain, and `ATTR.fastFightsBought` changes. */
export const createRapidFight = pay(193);

/** Material maps whose first award the player has. */
export const reply194 = push([many(u8, u32)], maps => {
    for (const map of maps) VQActInsMapMgr.Ins.SetActInsMapData(ACT_TYPE.materialCopy, map, 0, 0, 0, 1);
    Observer.dispatchEvent(EVT_COPY_PROGRESS);
});
