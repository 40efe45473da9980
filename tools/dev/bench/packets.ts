import { WsCallback } from '#core';
import { MSG_TYPE, PreProcessMsg } from '#game';
import { race, type Times } from './race';

const COUNT = 1024,
    SIZE = 32;
/** "The player got an item": id, type, count, time. */
const GOT_ITEM = 10;

/** Items that the server gives the player, beside the bare reading of the same bytes into records. */
export function packets(): Times {
    const frame = new Uint8Array(COUNT * SIZE),
        view = new DataView(frame.buffer);
    for (let i = 0, at = 0; i < COUNT; i++, at += SIZE) {
        view.setUint16(at, SIZE, true);
        view.setUint16(at + 2, MSG_TYPE.RoleAttr, true);
        view.setUint8(at + 4, GOT_ITEM);
        view.setUint32(at + 5, i + 1, true);
        view.setUint32(at + 13, 6, true);
        view.setUint32(at + 17, 1, true);
    }
    const socket = new WsCallback(PreProcessMsg),
        records = new Map<bigint, object>();
    return race(
        () => socket.onWsMessage({ data: frame.buffer }),
        () => {
            for (let at = 0; at < frame.length; at += view.getUint16(at, true)) {
                if (view.getUint16(at + 2, true) !== MSG_TYPE.RoleAttr || view.getUint8(at + 4) !== GOT_ITEM) continue;
                const uid = view.getBigInt64(at + 5, true);
                records.set(uid, { uid, itemType: view.getUint32(at + 13, true), count: view.getBigInt64(at + 17, true) });
            }
        },
    );
}
