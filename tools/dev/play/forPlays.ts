// What the files `*.play.ts` import from `#play`.
import { player, setTimeout, type DisplayObject } from '#engine';
import { NetMgr, SceneMgr } from '#core';
import { VQCardInfoMgr, VQComAttrMgr, type CardInfo } from '#game';
import type { Play } from './Play';

export type * from './types';
export * from './dots';

/** How much the player has of an item type or a currency. */
export const held = (type: number): number => VQComAttrMgr.Ins.QueryAmount(type);

/** The player's card of a type that he is known to own. */
export const cardOf = (type: number): CardInfo => VQCardInfoMgr.Ins.GetCardInfoByTypeId(type)!;

/** The player then has exactly so much of an item. */
export const hold = (p: Play, item: number, count: number) => p.command(`item ${item} ${count - held(item)}`);

/** A hasty finger: it taps on at one place, whatever comes to light there. Without a pause no answer comes between its taps. */
export async function tapOn(p: Play, object: DisplayObject, taps: number, everyMs = 0): Promise<void> {
    const { x, y } = object.localToGlobal(object.width / 2, object.height / 2);
    for (let n = 0; n < taps; n++) {
        player.touch.begin(x, y, 0);
        player.touch.end(x, y, 0);
        await p.wait(everyMs);
    }
}

/** Where a place of the map, or what stands so far above it, is to be tapped. */
export function onStage({ worldX, worldY }: { worldX: number; worldY: number }, up = 0): [x: number, y: number] {
    const { x, y } = SceneMgr.Ins.MapLayer.localToGlobal(worldX, worldY - up);
    return [x, y];
}

/** From now on each request reaches the server so much later. */
export function slowLine(ms: number): void {
    const { SendMsgToServer } = NetMgr;
    NetMgr.SendMsgToServer = out => !!setTimeout(() => SendMsgToServer.call(NetMgr, out), null, ms);
}
