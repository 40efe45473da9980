import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { frameLoop, player, setClock } from '#engine';
import { InBuffer, type Message, NetMgr, Observer, OutBuffer, payments, requestsOnce, TapMeaning, u8, UIMgr } from '#core';
import {
    BattleCheatCard,
    BattleCheatInfo,
    ComPKMgr,
    DynFlag,
    EquipFlag,
    EVT_ACTIVITY_LIST,
    FashionFlag,
    IMsgShop,
    loginFlow,
    MSG_TYPE,
    MsgCard2,
    MsgDBThread,
    MsgDeqMgr,
    MsgH5,
    MsgLottery,
    MsgML,
    MsgReconnect,
    MsgRMBThread,
    MsgRoleAttr,
    MsgShop,
    MsgTalk,
    ReconnetMgr,
    UIFlyWndMgr,
    UserDataMgr,
    VQComAttrMgr,
    VQShop,
    VQShopMgr,
    WndChoiceServer,
    WndConfirm,
    WndCreateRole,
    type s_shop_item,
    ITEM,
} from '#game';
import { MsgDBThread2 } from '#late';

let now = 1;
setClock(() => now);

/** The calls that a reply made to other classes, which do nothing here. */
const seen: string[] = [];
const note = (owner: object, ...names: string[]) => {
    for (const name of names) {
        (owner as any)[name] = (...args: unknown[]) => {
            seen.push(`${name}(${args.filter(a => typeof a !== 'object' && typeof a !== 'function').join()})`);
        };
    }
};
note(UIFlyWndMgr.Ins, 'openErrorTipWindow2', 'openSuccessTipWindow2', 'openErrorTipWindow');
note(Observer, 'dispatchEvent');
note(VQShopMgr.Ins, 'CreateShop', 'DeleteShop', 'LockShopForMsg');
note(EquipFlag.Ins, 'Notify');
note(FashionFlag.Ins, 'Notify');
note(WndChoiceServer.Ins, 'OnConnectGameSvrFailed');
note(WndConfirm.Ins, 'openFor', 'openForFilter');
note(UIMgr.Ins, 'OpenWindow', 'CloseAllWindow');
note(ComPKMgr.Ins, 'SetFightTimes');
note(VQComAttrMgr.Ins, 'Update');
const setOnline = (on: boolean) => {
    NetMgr.IsConnectToServer = NetMgr.SendMsgToServer = () => on;
};

beforeEach(() => {
    seen.length = 0;
});

/** Gives a class the packet that a server would write with the same declaration. */
function receive<M extends object>(
    owner: M & { ProcessNew(type: number, length: number, r: InBuffer): void },
    op: number,
    ...values: unknown[]
): string {
    const w = new OutBuffer();
    w.pushUint8(op);
    (owner as any)[`reply${op}`].fields.forEach((f: any, i: number) => f.write(w, values[i]));
    owner.ProcessNew(0, 0, new InBuffer(w.buffer));
    return seen.splice(0).join(' ');
}

test('shops: the list of open ones replaces the old, a failed purchase is told by its shop', () => {
    VQShopMgr.Ins.GetAllShops = () =>
        new Map([
            [3, new VQShop()],
            [9, new VQShop()],
        ]);
    const w = new OutBuffer();
    w.pushUint8(11);
    w.pushUint8(1);
    w.pushUint8(9);
    for (const t of [1, 2, 3]) w.pushUint32(t);
    w.pushUint8(4);
    MsgShop.ProcessNew(0, 0, new InBuffer(w.buffer));
    assert.equal(seen.splice(0).join(' '), 'CreateShop(9,1,2,3,4) DeleteShop(3) dispatchEvent(71,9)');
    assert.equal(receive(MsgShop, 2, IMsgShop.ShopBuyRet.of({ u8Result: 1, u8ShowType: 5 })), 'DeleteShop(5) dispatchEvent(72,5)');
    assert.equal(receive(MsgShop, 2, IMsgShop.ShopBuyRet.of({ u8ShowType: 132 })), 'openErrorTipWindow2(30000015)');
    const good = IMsgShop.GoodsListItem.of({
        nGoodsID: 7001,
        costItems: [100, 0, 0],
        costNums: [5, 0, 0],
        u8Unlock: 70000,
        lstItemInfo: [IMsgShop.GoodItemInfo.of({ idItemType: 6 })],
    });
    let got: IMsgShop.GoodsListItem | undefined;
    VQShopMgr.Ins.GetShopByMsgLock = () =>
        Object.assign(new VQShop(), {
            AddShopItemEx: (g: IMsgShop.GoodsListItem) => {
                got = g;
            },
        });
    receive(MsgShop, 14, good);
    assert.deepEqual([got!.u32PriceType, got!.u32Price, got!.u8Unlock, got!.lstItemInfo[0].idItemType], [100, 5, 70000, 6]);
});

test('attribute pushes reach the own role only; new items wake their red dots', () => {
    const own = VQComAttrMgr.Ins.Query;
    VQComAttrMgr.Ins.Query = (() => 5) as typeof own;
    assert.equal(receive(MsgRoleAttr, 6, 4, 9, 6), '');
    assert.equal(receive(MsgRoleAttr, 6, 5, 9, 6), 'Update(100000006,9,1) dispatchEvent(55,100000006)');
    assert.equal(receive(MsgRoleAttr, 6, 5, 9, 113), 'SetFightTimes(9)');
    assert.equal(receive(MsgRoleAttr, 8, 2 ** 40, 221), `Update(101,${2 ** 40},1) dispatchEvent(57)`);
    VQComAttrMgr.Ins.Query = own;
    assert.equal(receive(MsgRoleAttr, 15, 1, 90000001, 1, 1, 1, 1, 1, 1), 'Notify() dispatchEvent(58)');
    assert.equal(receive(MsgRoleAttr, 15, 1, 12005001, 1, 1, 1, 1, 1, 1), 'Notify() dispatchEvent(58)');
});

test('gift codes, battles and draws act on their result codes', () => {
    const windows: unknown[][] = [];
    Object.assign(UserDataMgr.Ins, { SetData: (...a: unknown[]) => windows.push(['data', ...a]) });
    receive(MsgDBThread2, 18, 46, '1050030');
    assert.deepEqual(windows, [['data', 8, 1]]);
    assert.equal(receive(MsgDBThread2, 18, 0, '77'), 'OpenWindow(571) openSuccessTipWindow2(10100336)');
    assert.equal(receive(MsgDBThread2, 16, 47), 'openErrorTipWindow2(10100110)');
    assert.equal(receive(MsgDBThread2, 16, 48), '');
    const bytes = new OutBuffer();
    bytes.pushUint8(51);
    bytes.pushInt64(9);
    for (const n of [30, 1]) bytes.pushInt32(n);
    bytes.pushUint8(0);
    bytes.pushInt32(4);
    MsgH5.ProcessNew(0, 0, new InBuffer(bytes.buffer));
    assert.equal(seen.splice(0).join(' '), 'dispatchEvent(84,4)');
    assert.equal(receive(MsgLottery, 2, 4, 0, []), 'openErrorTipWindow2(34000662)');
});

test('a refused login is told by its word, and the connection closed, but not that of a running game', t => {
    const close = t.mock.method(NetMgr, 'Disconnect', () => {});
    const talk = (text: string) => {
        const out = new MsgTalk().BuildMsg(text, 1000).out!;
        MsgTalk.ProcessNew(0, 0, new InBuffer(out.buffer, 4, out.size - 4));
        return seen.splice(0).join(' ');
    };
    assert.equal(talk('x SERVER_BUSY'), 'OnConnectGameSvrFailed(8)');
    assert.match(talk('LOWER_VERSION'), /^openFor\(.*,0\)$/);
    assert.equal(talk('ANSWER 1'), '');
    assert.equal(talk('closed'), 'openErrorTipWindow(closed)');
    close.mock.resetCalls();
    receive(MsgReconnect, 4, 5, 7, 0, '');
    assert.equal(close.mock.callCount(), 1);
    DynFlag.IsLogined = true;
    assert.equal(talk('maintenance'), 'openErrorTipWindow(maintenance)');
    assert.equal(close.mock.callCount(), 1);
    DynFlag.IsLogined = false;
});

test('a new player whose role is refused makes it in its window', () => {
    note(WndCreateRole.Ins, 'CheckOpen');
    DynFlag.IsNewBie = true;
    assert.equal(receive(MsgDBThread, 5, 5), 'openErrorTipWindow2(30000011) CheckOpen(true)');
    assert.equal(receive(MsgDBThread, 5, 77), 'openErrorTipWindow2(30000012) CheckOpen(true)');
    assert.equal(receive(MsgDBThread, 5, 0), 'CloseAllWindow()');
    // The player had tapped twice.
    assert.equal(receive(MsgDBThread, 5, 1), '');
});

/** The server echoes all pings. */
const pings = () => ReconnetMgr.Ins['asked'].map(it => it.ping);
const echo = () => pings().forEach(ping => ReconnetMgr.Ins.RecPing(ping));

test('after six prompts the way leads back to the login', () => {
    const watch = ReconnetMgr.Ins;
    NetMgr.ReconnectToServer = () => true;
    watch.OnLoginSuc();
    for (let i = 0; i < 6; i++) {
        watch.OpenReconnectCheck();
        watch.OnPreReconnect();
    }
    assert.equal(seen.filter(s => s === 'OpenWindow(24)').length, 6);
    seen.length = 0;
    watch.OnConnectError();
    for (let i = 0; i < 4; i++) {
        now += 400;
        frameLoop.step();
    }
    assert.match(seen.join(' '), /^openForFilter/);
});

test('stalls that end by themselves are forgotten; a reconnection without an answer may be tried again', () => {
    const watch = ReconnetMgr.Ins,
        prompts = () => seen.splice(0).filter(s => s === 'OpenWindow(24)').length;
    NetMgr.ReconnectToServer = () => true;
    watch.OnLoginSuc();
    for (let i = 0; i < 9; i++) {
        watch.OpenReconnectCheck();
        watch.RecPing(i);
    }
    assert.equal(prompts(), 9);
    watch.OnPreReconnect();
    for (let i = 0; i < 62; i++) {
        now += 500;
        frameLoop.step();
    }
    assert.equal(prompts(), 1);
    watch.OnLoginSuc();
});

test('while packets come, a late echo is no lost connection', () => {
    const watch = ReconnetMgr.Ins,
        packet = new InBuffer(new Uint8Array(5));
    const prompts = (seconds: number, hears: boolean) => {
        for (let i = 0; i < seconds; i++) {
            watch.OnUpdate(1000);
            if (hears) MsgDeqMgr.Ins.Take(packet);
        }
        return seen.splice(0).filter(s => s === 'OpenWindow(24)').length;
    };
    setOnline(true);
    watch.Init();
    watch.OnLoginSuc();
    watch.whenAnswered(() => {});
    assert.deepEqual([prompts(20, true), prompts(7, false), prompts(2, false)], [0, 0, 1]);
    watch.ClearCache();
});

test('what must not be lost goes out again in its order, and is kept until the server has answered', () => {
    const watch = ReconnetMgr.Ins,
        sent: number[] = [];
    watch.Init();
    watch.OnLoginSuc();
    setOnline(false);
    for (const map of [3, 1, 2]) MsgML.Create_EnterMap(map).send(true, true, map !== 1);
    watch.OnPreReconnect();
    MsgML.Create_EnterMap(4).sendReliably();
    setOnline(true);
    NetMgr.SendMsgToServer = out => {
        if (out.dataBuff[4] === 3) sent.push(out.dataBuff[5]);
        return true;
    };
    const old = pings();
    watch.OnReconnectSuc();
    // What was missed comes now, and the connection breaks again before anything was answered.
    for (const ping of old) watch.RecPing(ping);
    watch.OnReconnectSuc();
    assert.deepEqual(sent, [3, 2, 4, 3, 2, 4]);
    echo();
    watch.OnReconnectSuc();
    assert.equal(sent.length, 6);
});

test('a second tap pays only after the answer, also over a reconnection; one tap may order several things', t => {
    const watch = ReconnetMgr.Ins,
        buy = payments(MSG_TYPE.Shop)<[good: number]>(1, u8),
        claim = requestsOnce(MSG_TYPE.Shop)<[award: number]>(2, u8),
        tap = (...goods: number[]) => {
            player.touch.tap++;
            return goods.map(good => buy(good).send());
        };
    player.touch.tap = 1;
    setOnline(true);
    watch.Init();
    watch.OnLoginSuc();
    assert.deepEqual([tap(1, 2), tap(1)], [[true, true], [false]]);
    // A claim waits only for the same claim.
    const claims = [1, 1, 2].map(award => (player.touch.tap++, claim(award).send()));
    assert.deepEqual(claims, [true, false, true]);
    // A player who taps again while the line is slow is told that he waits, and the code behind the tap knows that nothing was sent.
    seen.length = 0;
    TapMeaning.Ins.refusal = '';
    now += 1000;
    assert.deepEqual([tap(1), seen.splice(0), !!TapMeaning.Ins.refusal], [[false], ['OpenWindow(25)'], true]);
    // Another good of the shop needn't wait either.
    const orders = [1, 1, 2].map(goodID => (player.touch.tap++, VQShopMgr.Ins.sendOrder({ goodID } as s_shop_item, 1)));
    assert.deepEqual(orders, [true, false, true]);
    // The gift money that one good takes is missing for the next, and premium money would make up for it.
    const good = { costsOf: () => [{ costItem: ITEM.giftMoney, costNum: 1 }] };
    const shop = t.mock.method(VQShopMgr.Ins, 'GetShopByType', () => ({ GetShopItemEx: () => good }));
    const forGiftMoney = [3, 4].map(goodID => (player.touch.tap++, VQShopMgr.Ins.sendOrder({ goodID } as s_shop_item, 1)));
    shop.mock.restore();
    assert.deepEqual(forGiftMoney, [true, false]);
    watch.OnPreReconnect();
    watch.OnReconnectSuc();
    assert.deepEqual(tap(1), [false]);
    player.touch.tap = 0;
    // A request that follows from an answer isn't a second tap.
    assert.equal(buy(1).send(), true);
    echo();
    // An echo may come before the answer.
    assert.deepEqual(tap(1), [false]);
    // The answers to the first two payments, claims and orders come first.
    for (let answer = 1; answer <= 8; answer++) watch.hearAnswer(MSG_TYPE.Shop, 2);
    player.touch.tap = 9;
    // The answer shows with the next frame, and a busy page hears of an earlier tap still later.
    player.touch.tapBegan = ++now;
    assert.deepEqual(tap(1), [false]);
    // A finger that came down while that frame was drawn counts as earlier, too.
    t.mock.method(frameLoop, 'draw', () => (now += 300));
    frameLoop.step();
    player.touch.tapBegan = now - 100;
    assert.deepEqual(tap(1), [false]);
    player.touch.tapBegan = now;
    // A window that the answer has opened is on its way, and the player is told that he waits for that; an older one may never come.
    let openedAt = (now += 1000);
    t.mock.method(UIMgr.Ins, 'awaitsSkin', (since = 0) => openedAt >= since);
    seen.length = 0;
    assert.deepEqual([tap(1), seen.splice(0)], [[false], ['OpenWindow(25)']]);
    openedAt = -1;
    assert.deepEqual(tap(1), [true]);
    // What the word filter lets through still belongs to the tap that has asked it. A new login has forgotten the last payment.
    watch.ClearCache();
    watch.OnLoginSuc();
    const results: boolean[] = [],
        filtered = [1, 2].map(() => (player.touch.tap++, player.touch.later(() => results.push(buy(1).send()))));
    player.touch.tap = 0;
    for (const answer of filtered) answer();
    assert.deepEqual(results, [true, false]);
    watch.ClearCache();
});

test('a request is answered by its own reply, wherever the echoes stand, and refused once they are two seconds old', () => {
    const watch = ReconnetMgr.Ins,
        ends: string[] = [],
        draw = () => {
            for (const _ of [1, 2]) {
                now++;
                frameLoop.step();
            }
        },
        told = () => {
            draw();
            return ends.splice(0);
        };
    const send = (name: string, message: Message) => {
        message.send();
        watch.whenAnswered(() => ends.push(name), message);
    };
    const hearLater = () => {
        watch.OnUpdate(2000);
        echo();
        draw();
    };
    setOnline(true);
    watch.Init();
    watch.OnLoginSuc();
    send('shop', MsgShop.CreateShopReq(1));
    send('again', MsgShop.CreateShopReq(1));
    send('talk', MsgTalk.createTestTalk(''));
    watch.whenAnswered(() => ends.push('all'));
    echo();
    assert.deepEqual(told(), []);
    watch.hearAnswer(MSG_TYPE.Shop, 16);
    assert.deepEqual(told(), ['shop']);
    watch.hearAnswer(MSG_TYPE.Shop, 16);
    // A chat line has no answer of its own: code that waits for it looks again after a while, and no other code waits.
    assert.deepEqual(told(), ['again', 'all']);
    watch.OnUpdate(2000);
    // The line may have broken right behind the echo.
    assert.deepEqual(told(), []);
    hearLater();
    assert.deepEqual(told(), ['talk']);
    // A request that was never answered doesn't take the answer to a later one.
    MsgShop.CreateShopReq(1).send();
    echo();
    hearLater();
    send('later', MsgShop.CreateShopReq(1));
    watch.hearAnswer(MSG_TYPE.Shop, 16);
    echo();
    assert.deepEqual(told(), ['later']);
    // Neither does a request that found no socket.
    setOnline(false);
    send('unsent', MsgShop.CreateShopReq(1));
    setOnline(true);
    send('next', MsgShop.CreateShopReq(1));
    watch.hearAnswer(MSG_TYPE.Shop, 16);
    echo();
    assert.deepEqual(told(), ['unsent', 'next']);
    // Behind a long silence its own answer comes with other packets, also behind the echo of a ping that went out before.
    const late = MsgShop.CreateShopReq(1);
    late.send();
    watch.whenAnswered(isLost => ends.push(isLost ? 'lost' : 'late'), late);
    echo();
    watch.whenAnswered(() => {});
    watch.OnUpdate(2000);
    watch.hear();
    echo();
    draw();
    watch.hearAnswer(MSG_TYPE.Shop, 16);
    assert.deepEqual(told(), ['late']);
    // An order that the server refuses has a reply of its own.
    send('order', MsgRMBThread.CreateQueryOrder(1, 1, 99, 0));
    echo();
    receive(MsgRMBThread, 7);
    assert.deepEqual(told(), ['order']);
    // After a reconnection the server tells what was missed, also behind an echo.
    send('missed', MsgShop.CreateShopReq(1));
    const lost = MsgShop.AskGlobalShop(1);
    send('lost', lost);
    watch.whenNextMayGo(() => ends.push('next'), lost);
    watch.OnPreReconnect();
    watch.OnReconnectSuc();
    echo();
    assert.deepEqual(told(), []);
    watch.hearAnswer(MSG_TYPE.Shop, 16);
    assert.deepEqual(told(), ['missed']);
    hearLater();
    // A request that repeats by itself then needs no pause.
    assert.deepEqual(told(), ['lost', 'next']);
    watch.ClearCache();
});

test('a result is handled behind the changes that came with it; what is no result, at once', t => {
    const watch = ReconnetMgr.Ins,
        order: number[] = [],
        take = (type: number, op: number) => {
            const w = new OutBuffer(8);
            for (const it of [5, type]) w.pushUint16(it);
            w.pushUint8(op);
            MsgDeqMgr.Ins.Take(new InBuffer(w.buffer));
        };
    for (const op of [2, 16] as const) t.mock.method(MsgShop[`reply${op}`], 'handle', () => order.push(op));
    setOnline(true);
    watch.OnLoginSuc();
    MsgShop.CreateBuyItemReq(1, 1, 1).send();
    take(MSG_TYPE.Shop, 2);
    take(MSG_TYPE.Shop, 16);
    now++;
    frameLoop.step();
    take(MSG_TYPE.Shop, 16);
    assert.deepEqual(order, [16, 16]);
    now++;
    frameLoop.step();
    assert.deepEqual(order, [16, 16, 2]);
    watch.ClearCache();
});

test('a battle report keeps its size whatever it holds', () => {
    const w = new OutBuffer(),
        report = new BattleCheatInfo();
    report.stCards = Array.from({ length: 11 }, (_, i) => BattleCheatCard.of({ idCard: i + 1 }));
    report.serialize(w);
    assert.equal(w.size, 304);
    assert.equal(new InBuffer(w.buffer, 16 + 8 * 24).popInt64(), 9);
    assert.equal(new InBuffer(w.buffer, 16 + 9 * 24).popInt64(), 0);
});

test('a socket lost between the answer to the login and the role record, or a record that never comes, leads to a new login', t => {
    const startScreen = t.mock.method(WndChoiceServer.Ins, 'CheckOpen', () => {});
    for (const [lose, seconds] of [
        [() => ReconnetMgr.Ins.OnConnectError(), 2],
        [() => ReconnetMgr.Ins.awaitServer(), 31],
    ] as const) {
        ReconnetMgr.Ins.OnLoginSuc();
        loginFlow.begun = true;
        lose();
        for (let i = 0; i < 2 * seconds; i++) {
            now += 500;
            frameLoop.step();
        }
        assert.deepEqual([startScreen.mock.calls.at(-1)?.arguments, loginFlow.begun], [[true, true, true], false]);
    }
});

test('while the first files are slow, the role record waits for them, and nobody is sent back to the login', t => {
    const startScreen = t.mock.method(WndChoiceServer.Ins, 'CheckOpen', () => {}),
        record = new OutBuffer();
    record.pushUint16(0);
    record.pushUint16(MSG_TYPE.H5);
    ReconnetMgr.Ins.OnLoginSuc();
    loginFlow.begun = true;
    MsgDeqMgr.Ins.Hold();
    ReconnetMgr.Ins.awaitServer();
    MsgDeqMgr.Ins.Take(new InBuffer(record.buffer));
    for (let i = 0; i < 70; i++) {
        now += 500;
        frameLoop.step();
    }
    assert.equal(startScreen.mock.callCount(), 0);
    loginFlow.begun = false;
    ReconnetMgr.Ins.ClearCache();
});

test('announced activities are an event of their own', t => {
    const fired = t.mock.method(Observer, 'dispatchEvent', () => {});
    MsgCard2.reply42.handle(new InBuffer(new Uint8Array(2)));
    assert.ok(fired.mock.calls.some(call => call.arguments[0] === EVT_ACTIVITY_LIST));
});
