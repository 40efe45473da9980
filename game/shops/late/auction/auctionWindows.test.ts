import assert from 'node:assert/strict';
import { mock, test } from 'node:test';
import { NetMgr, UIMgr } from '#core';
import { AUCTION, AuctionItem, AuctionMgr, SerTimeMgr, ui, WND } from '#game';
import { WndAuction, WndAuctionShow, type AuctionTbl } from '#late';
import { run } from '../../../../tools/dev/testStage';
import { loadTables } from '../../../../tools/standin/game/tables';

loadTables();
NetMgr.SendMsgToServer = () => true;
let now = 0;
mock.getter(SerTimeMgr.Ins, 'NowRelSec', () => now);

const RIVAL = 7;
const lot = (goodId: number, endTime: number) => AuctionItem.of({ goodId, giftId: 7231001, activityId: 2, userId: RIVAL, endTime });

test('a lot takes bids until its time is up, whatever its row has shown before', () => {
    const takesBids = (time: number) => {
        const rows: boolean[] = [];
        now = time;
        run(1100);
        ui.CallVisibleListItem(WndAuction.Ins.curSkin?.list, function (this: AuctionTbl) {
            rows.push(!this.parts.bid.refusal, !this.parts.fix.refusal);
        });
        return rows;
    };
    AuctionMgr.Ins.setLots(AUCTION.world, [lot(1, 60), lot(2, 600)]);
    WndAuction.Ins.OpenFor(AUCTION.world);
    assert.deepEqual(takesBids(59), [true, true, true, true]);
    assert.deepEqual(takesBids(60), [false, false, true, true]);
    // The client's clock was wrong, and goes back.
    assert.deepEqual(takesBids(50), [true, true, true, true]);
    assert.deepEqual(takesBids(60), [false, false, true, true]);
    AuctionMgr.Ins.removeLot(AUCTION.world, 1);
    assert.deepEqual(takesBids(60), [true, true]);
});

test('a place is free again once its lot has ended', () => {
    const free = () => (run(100), WndAuctionShow.Ins.curSkin?.num.text.match(/\d+/)?.[0]);
    AuctionMgr.Ins.setMySell([lot(1, 60)]);
    UIMgr.Ins.OpenWindow(WND.auctionPreview);
    const before = free();
    AuctionMgr.Ins.setMySell([]);
    assert.deepEqual([before, free()], ['19', '20']);
});
