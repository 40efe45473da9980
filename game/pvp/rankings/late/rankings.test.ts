import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setClock } from '#engine';
import { InBuffer, Observer, OutBuffer, type Reply } from '#core';
import {
    AllPKMgr,
    ATTR,
    ComPKMgr,
    EventInfo,
    EVT_RELOGIN,
    PlacedPlayer,
    PlacedRobot,
    RANK_TYPE,
    ToptenzDetailMgr,
    ToptenzUserInfo,
    TopPlayers,
    VQComAttrMgr,
} from '#game';
import { GetCTypeArr, MsgCard2, MsgML, MsgVX3, Pager, PKTarget, RankDataInfo, RankDataMgr, RankTotalMgr } from '#late';
import { TEXT } from '#texts';

let now = 1000;
setClock(() => now);

/** Handles what a server writes by the same declaration. */
function receive<A extends unknown[]>({ fields, handle }: Reply<A>, ...values: A): void {
    const w = new OutBuffer(65535);
    fields.forEach((f, i) => f.write(w, values[i]));
    handle(new InBuffer(w.buffer));
}

const relogin = () => Observer.dispatchEvent(EVT_RELOGIN, true);
const entries = (...places: number[]) => places.map(pos => RankDataInfo.of({ pos, id: pos * 10, name: `甲${pos}`, val: 2 ** 40 }));
const list = (type: number) => RankDataMgr.Ins.GetRankDate(type).map(it => it?.pos ?? 0);

test("the pages of a list stay until it shrinks, a map's list starts anew, and the next player finds none", () => {
    receive(MsgCard2.reply215, 51, 2, 7, 0, 9, entries(5, 6));
    assert.equal(RankDataMgr.Ins.getRankDataByPos(51, 0), undefined);
    receive(MsgCard2.reply215, 51, 3, 8, 0, 9, entries(1, 2));
    const all = RankDataMgr.Ins.getRankByType(51)!;
    assert.deepEqual([list(51).filter(Boolean), all.GetUserTop(), all.GetUserValue(), all.GetTotalNum()], [[1, 2, 5, 6], 3, 8, 9]);
    assert.deepEqual([all.GetRankData(60)?.name, all.getTopThree().length], ['甲6', 3]);
    receive(MsgCard2.reply215, 51, 0, 0, 0, 1, entries(1));
    assert.deepEqual(list(51), [1]);

    receive(MsgCard2.reply215, RANK_TYPE.mapBoss, 0, 0, 77, 2, entries(1, 2));
    receive(MsgCard2.reply215, RANK_TYPE.mapBoss, 0, 0, 77, 2, entries(1));
    assert.deepEqual([list(77), list(RANK_TYPE.mapBoss)], [[1], []]);

    receive(MsgVX3.reply190, 51, 1, 5, 1, true, entries(1));
    assert.deepEqual([RankDataMgr.Ins.getLastRankByType(51)?.GetIsParticipate(), RankDataMgr.Ins.GetLastRankData(51).length], [true, 1]);
    relogin();
    assert.deepEqual([list(51), RankDataMgr.Ins.getUserTop(51), RankDataMgr.Ins.getLastRankByType(51)], [[], 0, undefined]);
});

test('who asks for his own place before the list has come is led there with it, unless he turns to another list', () => {
    let total = 0;
    const asked: number[] = [];
    const pager = new Pager({ rows: 4, isFirstApart: true, total: () => total, own: () => 51, ask: first => asked.push(first) });
    pager.ask();
    assert.equal(pager.goToOwn(), false);
    pager.rowsOf([]);
    total = 60;
    pager.rowsOf([]);
    assert.deepEqual([pager.page, asked], [12, [0, 49]]);

    total = pager.page = 0;
    pager.goToOwn();
    pager.ask();
    total = 60;
    pager.rowsOf([]);
    assert.equal(pager.page, 0);
});

test('the overview orders its rankings, and waits until each is worshipped', () => {
    const mgr = RankTotalMgr.Ins;
    assert.equal(mgr.IsFlagNotGot(), false);
    receive(MsgML.reply206, [RANK_TYPE.rings, RANK_TYPE.power, RANK_TYPE.pets, RANK_TYPE.godMercenaries, RANK_TYPE.level, 80]);
    assert.deepEqual(
        mgr.GetRankTotalArr().map(it => [it.topType, it.flagPos, it.txtId - TEXT.powerRanking]),
        [
            [32, 0, 0],
            [33, 1, 1],
            [106, 16, 16],
            [59, 10, 10],
            [80, 15, 15],
        ],
    );
    const worship = (...bits: number[]) =>
        VQComAttrMgr.Ins.Update(
            ATTR.worshipped,
            bits.reduce((sum, bit) => sum + 2 ** bit, 0),
            1,
        );
    worship(0, 1, 10, 15);
    assert.equal(mgr.IsFlagNotGot(), true);
    worship(0, 1, 10, 15, 16);
    assert.equal(mgr.IsFlagNotGot(), false);
    relogin();
    assert.deepEqual([mgr.GetRankTotalArr().length, GetCTypeArr(54), GetCTypeArr(999)], [0, [7], [5, 4, 6, 7, 8, 9, 22]]);
});

test('a ladder takes its targets by place, its log by time, and expires after a minute', () => {
    const target = (n32Position: number) => PKTarget.of({ n32Position, player: ToptenzUserInfo.of({ idRole: n32Position }) });
    receive(MsgCard2.reply197, RANK_TYPE.arena, [12, 0, 3, 7, 5].map(target));
    const arena = ComPKMgr.Ins;
    assert.deepEqual(
        [0, 1, 2, 3, 4].map(i => arena.GetTargetInfo(i)?.n32Position),
        [3, 5, 7, 12, 0],
    );
    receive(
        MsgCard2.reply208,
        RANK_TYPE.arena,
        [5, 9, 7].map(i32LeftSecs => EventInfo.of({ i32LeftSecs, bWin: true })),
    );
    assert.deepEqual([arena.GetEventInfoCount(), arena.GetEventInfo(0)?.i32LeftSecs, arena.IsEventInfoExpired()], [3, 9, false]);
    now += 61000;
    assert.equal(arena.IsEventInfoExpired(), true);
    receive(MsgCard2.reply211, RANK_TYPE.arena, 0, 2, 1);
    arena.SetHisTopRank(0);
    assert.deepEqual([arena.GetResetTiems(), arena.GetFightTimes(), arena.GetHisTopRank(), arena.GetFreeFightTimes()], [2, 1, 1, 5]);
    assert.equal(AllPKMgr.Ins.GetData(RANK_TYPE.arena), arena);
    relogin();
    assert.deepEqual([ComPKMgr.Ins.GetFightTimes(), ComPKMgr.Ins.GetTargetInfo(0)], [0, undefined]);
});

test('details of top players come place by place; those of the arena go into its top list, made-up ones too', () => {
    const player = (position: number) => PlacedPlayer.of({ position, player: ToptenzUserInfo.of({ szName: `乙${position}` }) }),
        top = (rankType: number, total: number, whole: number, ...places: number[]) =>
            TopPlayers.of({ rankType, total, whole, ownPosition: 4, players: places.map(player) }),
        mgr = ToptenzDetailMgr.Ins,
        names = (type: number) => [1, 2, 3].map(place => mgr.GetRankPosInfo(type, place)?.szName);
    receive(MsgCard2.reply192, top(RANK_TYPE.power, 3, 1, 0));
    receive(MsgCard2.reply192, top(RANK_TYPE.power, 3, 2, 2));
    assert.deepEqual(names(RANK_TYPE.power), ['乙0', undefined, '乙2']);
    receive(MsgCard2.reply192, top(RANK_TYPE.power, 3, 3, 1));
    assert.deepEqual(names(RANK_TYPE.power), [undefined, '乙1', undefined]);

    const robots = [PlacedRobot.of({ position: 2, szName: '木人', nBattlePower: 9 })];
    receive(MsgCard2.reply192, Object.assign(top(RANK_TYPE.arena, 57, 20, 0, 25, 1), { robots }));
    assert.deepEqual(names(RANK_TYPE.arena), ['乙0', '乙1', '木人']);
    const arena = ComPKMgr.Ins;
    assert.deepEqual([arena.GetRankInfoCount(), arena.GetCurRank(), arena.GetRankInfo(3)?.isRobot], [20, 5, true]);
    assert.deepEqual([mgr.GetRankTotalNum(), mgr.GetRankTotalNum2(RANK_TYPE.arena)], [57, 0]);
});
