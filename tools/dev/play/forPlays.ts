// What the files `*.play.ts` import from `#play`.
import { player, setTimeout, type DisplayObject } from '#engine';
import { NetMgr, SceneMgr } from '#core';
import { ITEM, VQCardInfoMgr, VQComAttrMgr, WND, type CardInfo } from '#game';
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

/** Where to tap for a place of the map, or for what stands so far above it. */
export function onStage({ worldX, worldY }: { worldX: number; worldY: number }, up = 0): [x: number, y: number] {
    const { x, y } = SceneMgr.Ins.MapLayer.localToGlobal(worldX, worldY - up);
    return [x, y];
}

/** From now on each request reaches the server so much later. */
export function slowLine(ms: number): void {
    const { SendMsgToServer } = NetMgr;
    NetMgr.SendMsgToServer = out => !!setTimeout(() => SendMsgToServer.call(NetMgr, out), null, ms);
}

/**
 * The player pays on a slow line, and taps for the next purchase before the answer has come: until then he isn't asked again, and then for
 * what it costs by now. @param price the part that shows it
 */
export async function payRisingPrice(p: Play, id: number, button: string, price: string): Promise<void> {
    const label = () => p.part(id, price).text,
        first = label();
    await p.whileSlow(async () => {
        await p.tap(id, button);
        if (p.part(WND.confirmWithCheckBox, 'check').selected) await p.tap(WND.confirmWithCheckBox, 'check');
        await p.confirm();
        await p.tap(id, button);
        await p.wait(500);
        p.equal(p.isShown(WND.confirmWithCheckBox), false, 'The question while its payment is on its way');
    });
    await p.until(() => label() !== first);
    const money = held(ITEM.premiumMoney);
    // The player looks at the new price.
    await p.wait(1000);
    await p.tap(id, button);
    await p.reads(label(), WND.confirmWithCheckBox);
    await p.confirm();
    await p.until(() => held(ITEM.premiumMoney) < money);
}
