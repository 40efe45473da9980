import assert from 'node:assert/strict';
import { test } from 'node:test';
import { frameLoop, setClock } from '#engine';
import { ATTR, AUCTION, AUCTION_MENU, AuctionFlag, AuctionItem, AuctionMgr, DATA_SET, FlagMgr, ITEM_ATTR, VQComAttrMgr } from '#game';
import { loadTables } from '../../../tools/standin/game/tables';

loadTables();
let now = 1;
setClock(() => now);

/** Recomputes the marked red dots. */
function pass(): void {
    for (let i = 0; i < 3; i++, now += 33) frameLoop.step();
    FlagMgr.Ins.traverseChgFlags();
}

test('the dot of the auction goes with the lots that it was lit for, and comes back only with new goods', () => {
    const store = VQComAttrMgr.Ins,
        BOOK = 61001001;
    for (const set of [DATA_SET.identity, DATA_SET.player]) store.QueryDataSet(set)[ATTR.level] = 100;
    AuctionFlag.Ins.Init();
    const lot = (goodId: number, activityId: number) => AuctionItem.of({ goodId, activityId });
    AuctionMgr.Ins.updateLot(AUCTION.world, lot(1, AUCTION_MENU.guildTasks), false);
    AuctionMgr.Ins.updateLot(AUCTION.world, lot(2, AUCTION_MENU.guildBoss), true);
    pass();
    assert.equal(AuctionFlag.Ins.hasNews, true);
    AuctionMgr.Ins.removeLot(AUCTION.world, 2);
    pass();
    assert.equal(AuctionFlag.Ins.hasNews, false);
    // The player has looked at the books that he could sell: selling one is no news, another one is.
    store.AddItem(7, BOOK, 3, 0, []);
    AuctionFlag.Ins.SetNotice(false);
    const lit = [2, 3].map(count => {
        store.UpdateItem(7, ITEM_ATTR.count, count);
        pass();
        return AuctionFlag.Ins.hasSellNotice;
    });
    assert.deepEqual(lit, [false, true]);
});
