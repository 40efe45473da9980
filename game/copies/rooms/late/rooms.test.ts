import assert from 'node:assert/strict';
import { test } from 'node:test';
import { InBuffer, NetMgr, Observer, OutBuffer, UIMgr, type IWSClient } from '#core';
import {
    BattleMgr,
    ChatInfoMgr,
    CT_AUTO_JOIN_CD,
    EVT_ROOM,
    MSG_TYPE,
    ReconnetMgr,
    s_map,
    TEAM_OPN_LEV,
    TEAM_TAB,
    ui,
    VQComAttrMgr,
    WND,
    WndBag,
} from '#game';
import {
    CoopCall,
    CoopDetail,
    CoopMemInfo,
    hasTeamBuff,
    MissionTeamMgr,
    MsgML,
    segmentOf,
    WndCopyTeamEquip,
    WndCopyTeamPre,
    WndPetDungeonFAsk,
    WndSupFAsk,
    WndWorldTeam,
} from '#late';
import { run } from '../../../../tools/dev/testStage';

const TEAM_MAP = 1100001;
/** The text of a refusal. */
const REASON = 5;
const rooms = MissionTeamMgr.Ins;
let isOnline = true;
NetMgr.client = { isConnect: () => isOnline, send() {} } as Partial<IWSClient> as IWSClient;
const mapRow = (id: number, type: number) => [id, '甲寨', 1, TEAM_OPN_LEV, 0, type, ...Array(13).fill(0)];

for (const row of [mapRow(TEAM_MAP, 11), mapRow(5900001, 59), mapRow(6100001, 61)]) s_map.Ins.parseItem(row);

const packet = (it: { serialize(w: OutBuffer): boolean }): InBuffer => {
    const w = new OutBuffer(2000);
    it.serialize(w);
    return new InBuffer(w.buffer);
};
const seat = (uid: number) => CoopMemInfo.of({ uid, name: `甲${uid}` });

/** The player's room with so many seats taken. */
function receiveRoom(taken: number, isCaptain = true, id = 7): void {
    const [seat1, seat2, seat3] = [1, 2, 3].map(n => seat(n <= taken ? n : 0));
    rooms.OnParseCoopDetail(packet(CoopDetail.of({ id, idMap: TEAM_MAP, seat1, seat2, seat3, isCaptain })));
}

test('a full room starts once after its countdown, not during a battle, and never for a member', t => {
    t.mock.method(WndBag.Ins, 'IsBagEnough', () => true);
    let isFighting = false,
        isAwaited = false;
    const starts = t.mock.method(rooms, 'ReqBattle', () => void (isAwaited = true)).mock;
    t.mock.method(BattleMgr.Ins, 'IsReqingSpBtl', () => isAwaited);
    t.mock.method(BattleMgr.Ins, 'CheckInUnNorBattle', () => isFighting);
    receiveRoom(2);
    rooms.SetAutoLogFT(true);
    run(5000);
    assert.deepEqual([starts.callCount(), rooms.IsOpningFT(), rooms.GetAutoLogFT()], [0, false, 3]);
    receiveRoom(3);
    run(1500);
    assert.deepEqual([starts.callCount(), rooms.IsOpningFT(), rooms.GetAutoLogFT()], [0, true, 1]);
    run(4000);
    assert.equal(starts.callCount(), 1);
    const told = [rooms.isToldAgain(REASON)];

    // The room's record needn't come again, neither after a refusal nor after a battle.
    isAwaited = false;
    run(3500);
    assert.equal(starts.callCount(), 2);
    // The second answer is to a tap.
    told.push(rooms.isToldAgain(REASON), rooms.isToldAgain(REASON));
    isAwaited = false;
    isFighting = true;
    run(5000);
    isFighting = false;
    run(1000);
    assert.equal(starts.callCount(), 2);
    run(3000);
    assert.equal(starts.callCount(), 3);
    told.push(rooms.isToldAgain(REASON));
    assert.deepEqual(told, [false, true, false, false], 'What the server has told in this pause already');

    // A lost battle ends the countdowns, also for a player whom the clock has put into the room, whose window opens again.
    rooms.SetLastBuildFlag(false);
    rooms.onDefeat();
    isAwaited = false;
    run(70000);
    assert.deepEqual([starts.callCount(), rooms.GetAutoLogFT(), rooms.GetLastBuildFlag()], [3, -1, true]);

    rooms.SetAutoLogFT(true);
    receiveRoom(3, false);
    run(70000);
    assert.deepEqual([starts.callCount(), rooms.IsTimerRunning], [3, false]);

    // The captain leaves, and another player sits down at once.
    rooms.SetAutoLogT(true);
    run(70000);
    receiveRoom(3);
    run(1500);
    assert.deepEqual([starts.callCount(), rooms.GetAutoLogFT()], [3, 1], 'Who becomes captain has time');
    rooms.StopTickForTmp();
    receiveRoom(0, false, 0);
    assert.deepEqual([rooms.MyRoomID(), rooms.GetMinLogFOT(), rooms.GetMemInfoAt(0)], [0, 0, undefined]);
});

test('the automatic join begins by a tap in each opening, and goes on after a failed try', () => {
    for (const [id, wnd] of [
        [WND.petDungeonRooms, WndPetDungeonFAsk],
        [WND.supplyCopyRooms, WndSupFAsk],
    ] as const) {
        const open = () => {
                wnd.Ins.OpenFor(TEAM_MAP, null);
                run(500);
                return wnd.Ins.isAutoTime;
            },
            states = [open()];
        ui.SetSelected(wnd.Ins.curSkin!.auto_time, true);
        wnd.Ins.curSkin!.auto_time.dispatchEventWith('change');
        // The answer opens the list anew.
        states.push(open());
        UIMgr.Ins.CloseWindow(id);
        run(500);
        states.push(open());
        assert.deepEqual(states, [false, true, false], String(id));
    }
});

test('the clock takes nobody to another room while the server still opens his own, nor to a battle', t => {
    t.mock.method(WndBag.Ins, 'IsBagEnough', () => true);
    t.mock.method(WndSupFAsk.Ins, 'CheckCanFight', () => true);
    const list = WndSupFAsk.Ins,
        joins = t.mock.method(list, 'OnBtnFastJoin', () => {}).mock,
        watch = ReconnetMgr.Ins;
    t.after(() => watch.ResetData());
    list.OpenFor(TEAM_MAP, null);
    run(500);
    ui.SetSelected(list.curSkin!.auto_time, true);
    list.curSkin!.auto_time.dispatchEventWith('change');
    watch.SetConnectOK(true);
    watch.SendPing(MsgML.createBuildCoop(TEAM_MAP), false);
    run(2 * CT_AUTO_JOIN_CD);
    const early = joins.callCount();
    watch.hearAnswer(MSG_TYPE.ML, 190);
    run(CT_AUTO_JOIN_CD + 500);
    assert.deepEqual([early, joins.callCount()], [0, 1]);
    // Nor out of the list, to a battle that goes on behind it, or from behind its result.
    for (const state of ['CheckInUnNorBattle', 'CheckBattleStep'] as const) {
        const fight = t.mock.method(BattleMgr.Ins, state, () => true).mock;
        run(2 * CT_AUTO_JOIN_CD);
        fight.restore();
        assert.equal(joins.callCount(), 1, state);
    }
    // Nor does it ask again and again while there is no connection.
    isOnline = false;
    watch.SendPing(MsgML.createFastJoinCoop(TEAM_MAP), false);
    run(2 * CT_AUTO_JOIN_CD);
    assert.equal(joins.callCount(), 1);
    isOnline = true;
    UIMgr.Ins.CloseWindow(WND.supplyCopyRooms);
});

test('a list that the player has opened during a fight counts down anew after it', t => {
    const list = WndCopyTeamPre.Ins,
        joins = t.mock.method(list, 'OnBtnFastJoin', () => {}).mock,
        fight = t.mock.method(BattleMgr.Ins, 'CheckInUnNorBattle', () => true).mock;
    list.OpenFor(TEAM_MAP, null);
    run(2 * CT_AUTO_JOIN_CD);
    fight.restore();
    list.setAutoBossBase(false);
    const counts = [CT_AUTO_JOIN_CD - 1000, 1500].map(ms => {
        run(ms);
        return joins.callCount();
    });
    assert.deepEqual(counts, [0, 1]);
    UIMgr.Ins.CloseWindow(WND.teamCopyRooms);
});

test('a room that comes when the player has closed the list is left, unless he has asked for another one since', t => {
    const watch = ReconnetMgr.Ins;
    let shown = 0;
    Observer.addEventListener(EVT_ROOM, () => (shown = rooms.MyRoomID()));
    t.after(() => watch.ResetData());
    for (const [isClosed, next, room] of [
        [true, 0, 0],
        [false, 0, 7],
        [true, 6100001, 7],
    ] as const) {
        WndCopyTeamPre.Ins.OpenFor(TEAM_MAP, null);
        run(500);
        watch.SetConnectOK(true);
        watch.SendPing(MsgML.createFastJoinCoop(TEAM_MAP), false);
        if (isClosed) UIMgr.Ins.CloseWindow(WND.teamCopyRooms);
        if (next) watch.SendPing(MsgML.createBuildCoop(next), false);
        run(500);
        receiveRoom(2, false);
        shown = rooms.MyRoomID();
        watch.hearAnswer(MSG_TYPE.ML, 190);
        watch.RecPing(Infinity);
        run(500);
        assert.deepEqual([rooms.MyRoomID(), shown], [room, room]);
        UIMgr.Ins.CloseWindow(WND.teamCopyRooms);
        receiveRoom(0, false, 0);
    }
});

test('a room that the player has left stays left, whatever was on its way; he may join it again', () => {
    receiveRoom(1);
    rooms.OnLeaveRoom();
    const seats = [7, 0, 7].map(id => {
        receiveRoom(2, false, id);
        return rooms.MyRoomID();
    });
    assert.deepEqual(seats, [0, 0, 7]);
    receiveRoom(0, false, 0);
});

test('who has left a room as the connection broke leaves it again, unless the server has heard him: he may sit in another one', t => {
    const watch = ReconnetMgr.Ins;
    let leaves = 0;
    t.mock.method(NetMgr, 'SendMsgToServer', (it: OutBuffer) => {
        if (it.dataBuff[4] === 189) leaves++;
        return true;
    });
    t.after(() => watch.ClearCache());
    watch.Init();
    watch.OnLoginSuc();
    const echo = () => {
        watch.RecPing(Infinity);
        run(500);
    };
    const again = [
        () => receiveRoom(0, false, 0),
        () => {},
        // The player asks for another room meanwhile, but is refused.
        () => {
            watch.SendPing(MsgML.createJoinCoop(8), false);
            echo();
            receiveRoom(1);
            watch.hearAnswer(MSG_TYPE.ML, 190);
        },
    ].map(hear => {
        receiveRoom(1);
        rooms.OnLeaveRoom();
        watch.OnReconnectSuc();
        run(50);
        leaves = 0;
        hear();
        echo();
        receiveRoom(0, false, 0);
        return leaves;
    });
    assert.deepEqual(again, [0, 1, 1]);
});

test('a call for players becomes a line with a way into the room, but an unknown map none', t => {
    const lines = t.mock.method(ChatInfoMgr.Ins, 'AddChat', () => {}).mock;
    const call = (idMap: number) => rooms.OnParseBdCoopInfo(packet(CoopCall.of({ id: 9, idMap, captainName: '乙' })));
    for (const map of [TEAM_MAP, 5900001, 6100001, 99]) call(map);
    assert.deepEqual(
        lines.calls.map(it => [it.arguments[0], it.arguments[3]]),
        [
            ['乙', 1],
            ['乙', 1],
            ['乙', 1],
        ],
    );
});

test('three different jobs strengthen a team', () => {
    const looks = (...jobs: number[]) => jobs.map(job => job * 100000000 + 1);
    for (const [jobs, is] of [
        [[1, 4, 6], true],
        [[1, 2, 5], false],
        [[1, 4, 7], false],
        [[1, 4, 0], false],
    ] as const)
        assert.equal(hasTeamBuff(looks(...jobs)), is, String(jobs));
});

test('each event of the dice has its segment', () => {
    for (const [kind, param, board, segment] of [
        [1, 0, 1, 7],
        [2, 1, 1, 1],
        [2, 3, 1, 3],
        [2, 6, 1, 6],
        [3, 461200, 1, 2],
        [3, 461200, 2, 5],
        [3, 461300, 2, 2],
    ])
        assert.equal(segmentOf(kind, param, board), segment);
});

test('the supply copy opens where it was opened last, whatever other rooms were looked at', t => {
    const hub = WndWorldTeam.Ins;
    t.mock.method(UIMgr.Ins, 'OpenWindow', () => null);
    t.mock.method(VQComAttrMgr.Ins, 'Query', () => TEAM_OPN_LEV);
    for (const row of [mapRow(2100010, 21), mapRow(3300001, 33)]) s_map.Ins.parseItem(row);
    hub.OpenFor(TEAM_TAB.supplyMap, 2100010);
    hub.OpenFor(TEAM_TAB.equipment, 3300001);
    assert.deepEqual([hub.tab, hub.mapId], [TEAM_TAB.equipment, 2100010]);
});

test('a page marks the boss of its own room, also when that moves on; then the player may look at others; another copy’s room isn’t shown', t => {
    const page = WndCopyTeamEquip.Ins,
        bosses = [3300002, 3300003],
        seen: unknown[] = [];
    t.mock.method(VQComAttrMgr.Ins, 'Query', () => TEAM_OPN_LEV);
    for (const id of bosses) s_map.Ins.parseItem(mapRow(id, 33));
    const room = t.mock.method(rooms, 'MyRoomMapID', () => 0).mock;
    const update = () => {
        page.OnUpdateUI();
        seen.push([s_map.Ins.mapsOf(33)[page.currentIndex].id, UIMgr.Ins.IsWndOpn(WND.equipmentTeamCopyRoom)]);
    };
    page.OpenIn(33, null);
    run(500);
    for (const map of bosses) {
        room.mockImplementation(() => map);
        update();
    }
    page.currentIndex--;
    update();
    room.mockImplementation(() => TEAM_MAP);
    update();
    assert.deepEqual(seen, [
        [bosses[0], true],
        [bosses[1], true],
        [bosses[0], true],
        [bosses[0], false],
    ]);
});
