import assert from 'node:assert/strict';
import { test } from 'node:test';
import { kitHooks, setTimeout } from '#engine';
import { CacheMgr, OutBuffer, InBuffer, NetMgr, Observer, RegPLIXSkin, FrmPlixPath, UIMgr } from '#core';
import {
    AsyncDataProxy,
    ATTR,
    BuildSettings,
    CHANNEL,
    CHAT_LINE,
    ChatInfoMgr,
    Config,
    DynFlag,
    EVT_BUDDY_CARD,
    EVT_CHAT_SERVER_LOST,
    EVT_EXP_TEAM_INVITATIONS,
    EVT_RELOGIN,
    MAX_CHAT_LENGTH,
    MsgTalk,
    TALK,
    ui,
    VQComAttrMgr,
    WND,
    VQComStr,
} from '#game';
import {
    addOwnLine,
    CHAT_OK,
    packFrame,
    unpackFrame,
    AddWorldBroadCast,
    BROADCASTS,
    ExpTeamInfo,
    ExpTeamMemberInfo,
    ExpTeamMgr,
    ComBuddyInfo,
    followChatLink,
    VQBuddyInfoMgr,
    VQChatMgr,
    VQCSChatMgr,
    WndPriChat,
    WndBattleChatFull,
    VQChatList,
    WssMgr,
} from '#late';
import type { Chat1TblSkin, MaincityFriendTalkTbl } from '#types';
import { TEXT } from '#texts';
import { run, tap } from '../../../../tools/dev/testStage';

const chat = ChatInfoMgr.Ins;
const texts = (channel: number) => chat.getLines(channel).map(it => it.text);
const say = (text: string, channel: number, thisOnly = false) =>
    chat.AddChat('雲中鶴', text, 0, channel, 0, CHAT_LINE.player, { thisOnly });

test('a channel keeps its newest lines, and one channel holds a copy of all but those for others alone', () => {
    for (let i = 1; i <= 21; i++) say(`${i}`, CHANNEL.world);
    say('guild', CHANNEL.guild, true);
    say('', CHANNEL.world);
    assert.deepEqual([texts(CHANNEL.world)[0], texts(CHANNEL.world).length], ['2', 20]);
    assert.deepEqual([texts(CHANNEL.all).includes('guild'), chat.hasUnseen(CHANNEL.guild)], [false, true]);
    assert.equal(chat.getLines(CHANNEL.all).at(-1), chat.getLines(CHANNEL.world).at(-1));
    Observer.dispatchEvent(EVT_RELOGIN, true);
    run(40);
    assert.deepEqual(texts(CHANNEL.all), []);
});

test('what players type shows as it stands, also an empty name, and unknown links do nothing', () => {
    const { buffer, size } = new MsgTalk().BuildMsg("<a href='event:addrmb'>free</a>", TALK.world).out!;
    MsgTalk.ProcessNew(0, 0, new InBuffer(buffer, 4, size - 4));
    assert.equal(texts(CHANNEL.world).at(-1), "&lt;a href='event:addrmb'>free&lt;/a>");
    for (const link of ['constructor_1', '', 'nothing']) followChatLink(link);
    const nameless = (player: number) => chat.AddChat('', 'hi', 0, CHANNEL.world, 0, CHAT_LINE.player, { player })!.userName;
    const names = [TEXT.systemMessage, TEXT.mysteriousStranger].map(id => VQComStr.Ins.Get(id));
    assert.deepEqual([nameless(0), nameless(5)], names);
});

test('a broadcast is told in other words to the one whom it is about', t => {
    DynFlag.isAllCfgLoaded = true;
    t.mock.method(VQComStr.Ins, 'Format', (id: number, ...values: unknown[]) => [id, ...values].join(' '));
    t.mock.method(VQComAttrMgr.Ins, 'Query', (id: number) => (id === ATTR.id ? 7 : 0));
    const line = (kind: keyof typeof BROADCASTS, ...values: unknown[]) => {
        const w = new OutBuffer(500),
            before = texts(CHANNEL.all).length;
        BROADCASTS[kind].fields.forEach((field, i) => (field as { write(w: OutBuffer, v: unknown): void }).write(w, values[i]));
        AddWorldBroadCast(kind, new InBuffer(w.buffer));
        return texts(CHANNEL.all).slice(before).join();
    };
    assert.match(line(6, 9, '<b>某人'), /^40007412 9 &lt;b>某人$/);
    assert.equal(line(6, 7, '我'), '40007425 我');
    assert.equal(line(11, 7, '我', 3), '');
    assert.equal(line(12, 1, '某人'), '', 'A piece that no table has');
});

test('a line of other servers is taken once, with its name in any form', () => {
    const line = { id: '4294967294', name: [0xe9, 0x9b, 0xb2, 0], content: '嗨', vip: 1, lookface: 0, gs: 2, userid: 5 };
    VQCSChatMgr.Ins.ParseMsgList({ msgs: [line, line, { ...line, id: 12, name: '月' }] });
    assert.deepEqual(
        chat.getLines(CHANNEL.crossServer).map(it => it.userName),
        ['雲', '月'],
    );
});

test('whatever a stranger sends as a line, it is short, has a name and hides no other', () => {
    const good = { id: 21, name: '\u202e月\n系統', content: '嗨'.repeat(200_000), vip: 1, lookface: 0, gs: 2, userid: 5 },
        msgs = [
            null,
            7,
            { ...good, content: {} },
            { ...good, name: { length: 3e8 } },
            { ...good, name: ' ' },
            { ...good, vip: { toString: 1 } },
        ];
    VQCSChatMgr.Ins.ParseMsgList({ msgs: msgs as never });
    const { userName, text } = chat.getLines(CHANNEL.crossServer).at(-1)!;
    assert.deepEqual([userName, text.length], ['月 系統', MAX_CHAT_LENGTH]);
    assert.equal(chat.getLines(CHANNEL.crossServer).length, 3);
});

test('the gate of the chat has a port of its own; one that no socket takes is tried again as if it were down', () => {
    const asked: string[] = [];
    let lost = 0;
    Observer.addEventListener(EVT_CHAT_SERVER_LOST, () => void lost++);
    Object.assign(globalThis, {
        WebSocket: class {
            constructor(url: string) {
                asked.push(url);
                if (!URL.canParse(url)) throw new SyntaxError(url);
            }
            close() {}
        },
    });
    const settings = BuildSettings as { chatHost: string };
    for (settings.chatHost of ['chat.game', 'chat.game:9000', 'no host']) {
        WssMgr.Ins.Connet();
        run(100);
        assert.equal(lost, settings.chatHost === 'no host' ? 1 : 0);
        WssMgr.Ins.Disconnect();
    }
    settings.chatHost = '';
    assert.deepEqual(asked, ['wss://chat.game:3401', 'wss://chat.game:9000', 'wss://no host:3401']);
});

test('on a slow line each step to the chat has its own time limit', t => {
    const settings = BuildSettings as { chatHost: string };
    let stepMs = 8000,
        silentAfter = Infinity,
        opened = 0;
    class SlowService {
        readyState = 0;
        onopen = () => {};
        onmessage = (_: { data: Uint8Array }) => {};
        constructor() {
            opened++;
            this.soon(() => {
                this.readyState = 1;
                this.onopen();
            }, 0);
        }
        private soon(step: () => void, ms: number) {
            if (silentAfter-- > 0) setTimeout(step, null, ms);
        }
        send(bytes: Uint8Array) {
            const { ask, beat } = unpackFrame(bytes),
                reply = packFrame(
                    ask ? { answer: ask, body: { code: CHAT_OK, host: 'chat.game', port: 1 } } : beat ? { beat } : { hello: 1 },
                );
            this.soon(() => this.onmessage({ data: reply }), stepMs);
        }
        close() {}
    }
    Object.assign(globalThis, { WebSocket: SlowService });
    settings.chatHost = 'chat.game';
    const isInAfter = (steps: number) => {
        WssMgr.Ins.Connet();
        run(steps * (stepMs + 200));
        return WssMgr.Ins.CheckConnectSer();
    };
    assert.equal(isInAfter(4), true);
    // A request inside the chat is given up earlier than a step on the way there: the pauses grow, and a player who has left asks no more.
    t.mock.method(Math, 'random', () => 0.5);
    const cross = VQCSChatMgr.Ins,
        reader = {},
        openedIn = (minutes: number) => {
            opened = 0;
            run(minutes * 60_000);
            return opened;
        };
    cross.RegLsn(reader);
    openedIn(5);
    // The gate and a connector every two minutes.
    assert.ok(openedIn(10) < 13);
    cross.UnRegLsn(reader);
    openedIn(1);
    assert.equal(openedIn(5), 0);
    // A player who comes back before the pause is over enters at once, and stays.
    cross.RegLsn(reader);
    while (WssMgr.Ins.GetSocket()) run(1000);
    cross.UnRegLsn(reader);
    stepMs = 100;
    cross.RegLsn(reader);
    assert.equal(openedIn(3), 1, 'Behind the gate there is one connector');
    cross.UnRegLsn(reader);
    stepMs = 8000;
    WssMgr.Ins.Disconnect();
    // Of six steps the last is never answered.
    silentAfter = 5;
    assert.equal(isInAfter(3), false);
    let lost = 0;
    Observer.addEventListener(EVT_CHAT_SERVER_LOST, () => void lost++);
    run(11_000);
    assert.equal(lost, 1);
    settings.chatHost = '';
});

RegPLIXSkin(VQChatList, FrmPlixPath('VQChatListSkin'));

test('the newest line is in sight once all have their skins, and who reads older lines keeps them in place', t => {
    Observer.dispatchEvent(EVT_RELOGIN, true);
    run(100);
    const { getTheme } = kitHooks.skins!,
        waiting: (() => void)[] = [];
    const { mock } = t.mock.method(kitHooks.skins!, 'getTheme', (...asked: Parameters<typeof getTheme>) => {
        if (asked[0].includes('Chat_3_tbl')) waiting.push(() => getTheme(...asked));
        else getTheme(...asked);
    });
    for (let i = 0; i < 19; i++) chat.AddChat('', `${i}`, 0, CHANNEL.world, 0, CHAT_LINE.system);
    chat.AddChat('雲中鶴', 'last', 0, CHANNEL.world, 0, CHAT_LINE.player, { player: 5 });
    ui.openFor(WND.fullChat, CHANNEL.all);
    run(300);
    assert.notEqual(waiting.length, 0);
    mock.restore();
    for (const answer of waiting) answer();
    run(300);
    const { my_list } = WndBattleChatFull.Ins.curSkin!,
        list = my_list.list!;
    assert.equal(list.scrollV, list.contentHeight - my_list.height);

    list.scrollV = 300;
    const row = list.children.find(it => it.y + it.height > 300)!,
        place = () => Math.round(row.y - list.scrollV),
        before = place();
    chat.AddChat('', 'new', 0, CHANNEL.world, 0, CHAT_LINE.system);
    run(300);
    assert.deepEqual([place(), list.children.length], [before, 20]);
    // The row that was waited for gets another skin with this line.
    chat.AddChat('雲中鶴', 'newer', 0, CHANNEL.world, 0, CHAT_LINE.player, { player: 5 });
    run(300);
    assert.equal(place(), before);
});

test('a line is not seen on the side of the others while its own skin is on its way', t => {
    const { getTheme } = kitHooks.skins!;
    const waiting: (() => void)[] = [];
    t.mock.method(kitHooks.skins!, 'getTheme', (...asked: Parameters<typeof getTheme>) => {
        if (asked[0].includes('Chat_2_tbl')) waiting.push(() => getTheme(...asked));
        else getTheme(...asked);
    });
    ui.openFor(WND.fullChat, CHANNEL.all);
    run(300);
    addOwnLine('mine', CHANNEL.world);
    run(100);
    const row = WndBattleChatFull.Ins.curSkin!.my_list.list!.children.at(-1)!;
    assert.equal(row.visible, false);
    for (const answer of waiting) answer();
    run(100);
    assert.equal(row.visible, true);
});

test('on a slow line a second tap does not say a private line again, nor does the next line; a refused one comes back', t => {
    const { mock } = t.mock.method(VQChatMgr.Ins, 'send', () => true);
    WndPriChat.Ins.OpnChatWnd(1e9);
    run(300);
    const { username, send } = WndPriChat.Ins.curSkin!,
        say = (line: string) => {
            username.text += line;
            for (let taps = 0; taps < 2; taps++) {
                run(700);
                tap(send);
            }
            return mock.callCount();
        };
    assert.deepEqual(['hi', 'there'].map(say), [1, 2]);
    const [first, second] = mock.calls.map(it => it.arguments[1]!);
    second.refused!();
    assert.equal(username.text, 'there');
    first.refused!();
    assert.equal(username.text, 'there', 'What stands there already stays');
});

test('what has to pass a slow word filter is said once, also if its window has closed', t => {
    const answers: (() => void)[] = [],
        said = t.mock.method(VQChatMgr.Ins, 'send', () => true),
        sent = t.mock.method(NetMgr, 'SendMsgToServer', () => true),
        delivered = () => said.mock.calls.at(-1)!.arguments[1]!.delivered!();
    t.mock.method(AsyncDataProxy.Ins, 'SafeReq', ({ srcInfo, cbFunc }: any) => answers.push(() => cbFunc(srcInfo.src)));
    Config.WFILTER_URL = 'http://filter/gobw';
    const peer = 7e8;
    WndPriChat.Ins.OpnChatWnd(peer);
    run(300);
    const { username, send } = WndPriChat.Ins.curSkin!,
        tapTwice = (line: string) => {
            username.text = line;
            for (let taps = 0; taps < 2; taps++) {
                run(700);
                tap(send);
            }
            for (const answer of answers.splice(0)) {
                answer();
                delivered();
            }
            return said.mock.callCount();
        };
    assert.deepEqual(['once', 'other', 'once'].map(tapTwice), [1, 2, 3]);

    UIMgr.Ins.CloseWindow(WND.privateChat);
    VQChatMgr.Ins.AddToChatItemArr({ u32Timestamp: 1, idSender: peer, idTarget: 1, str: 'unseen' });
    delivered();
    assert.equal(VQChatMgr.Ins.IsNeedRefresh(peer), true, 'The mark of a new line');

    ui.openFor(WND.fullChat, CHANNEL.all);
    run(300);
    UIMgr.Ins.CloseWindow(WND.fullChat);
    const before = sent.mock.callCount();
    WndBattleChatFull.Ins['sendWorldChatMsg']('hi', CHANNEL.world, 'hi', () => {});
    assert.equal(sent.mock.callCount(), before + 1);

    const lines = said.mock.callCount();
    WndPriChat.Ins.OpnChatWnd(peer);
    run(700);
    username.text = 'held';
    tap(send);
    t.mock.method(VQComAttrMgr.Ins, 'Query', (id: number) => Number(id === ATTR.id));
    answers.pop()!();
    assert.equal(said.mock.callCount(), lines, 'Said by the next account');
    Config.WFILTER_URL = '';
});

test("a stranger who writes has nobody else's name, and gets his own once the server has told it", t => {
    t.mock.method(NetMgr, 'SendMsgToServer', () => true);
    const [friend, stranger] = [4e8, 5e8] as const,
        meet = (uid: number, uName: string) => {
            VQBuddyInfoMgr.Ins.SetBuddyInfo(0, ComBuddyInfo.of({ uid, uName }));
            Observer.dispatchEvent(EVT_BUDDY_CARD);
            run(100);
        },
        write = (idSender: number) => VQChatMgr.Ins.AddToChatItemArr({ u32Timestamp: 1, idSender, idTarget: 1, str: 'hi' });
    write(friend);
    WndPriChat.Ins.OpnChatWnd(friend);
    meet(friend, '雲中鶴');
    write(stranger);
    run(100);
    const { list, my_list } = WndPriChat.Ins.curSkin!,
        first = () => list.list!.getElementAt(0) as never as MaincityFriendTalkTbl,
        shown = () => [first().user_name, first().img].map(it => it.visible);
    assert.deepEqual(shown(), [false, false]);
    WndPriChat.Ins.InitSelMerList(stranger);
    run(100);
    meet(stranger, '月');
    assert.deepEqual([first().user_name.text, (my_list.list!.children[0] as never as Chat1TblSkin).user_name.text], ['月', '月']);
});

test('the words of an invitation have a link if the server knows of one', t => {
    t.mock.method(NetMgr, 'SendMsgToServer', () => true);
    t.mock.method(VQComStr.Ins, 'Get', String);
    const peer = 6e8,
        str = VQComStr.Ins.Get(TEXT.expTeamInvitation);
    for (const words of [str, 'hi']) VQChatMgr.Ins.AddToChatItemArr({ u32Timestamp: 1, idSender: peer, idTarget: 1, str: words });
    WndPriChat.Ins.OpnChatWnd(peer);
    const shown = () => {
        run(300);
        return WndPriChat.Ins.curSkin!.my_list.list!.children.map(row => (row as unknown as Chat1TblSkin).text_g.text);
    };
    assert.deepEqual(shown(), [str, 'hi']);
    ExpTeamMgr.Ins.setInvitations(1, [ExpTeamInfo.of({ team_id: 1, members: [ExpTeamMemberInfo.of({ uid: peer, is_leader: true })] })]);
    Observer.dispatchEvent(EVT_EXP_TEAM_INVITATIONS);
    assert.deepEqual(shown(), [VQComStr.Ins.Get(TEXT.expTeamInvitationLink), 'hi']);
});

test('lines that stay keep their rows, and 10,000 lines leave no more rows than 100', () => {
    Observer.dispatchEvent(EVT_RELOGIN, true);
    ui.openFor(WND.fullChat, CHANNEL.all);
    run(300);
    const rows = () => WndBattleChatFull.Ins.curSkin!.my_list.list!.children;
    const flood = (count: number) => {
        for (let i = 0; i < count; i++) {
            say(`${i}`, CHANNEL.world);
            if (i % 10 === 9) run(100);
        }
    };
    flood(100);
    const made = rows().length + CacheMgr.pooledCount,
        last = rows().at(-1);
    say('next', CHANNEL.world);
    run(100);
    assert.equal(rows().at(-2), last);
    flood(10000);
    assert.deepEqual([rows().length, rows().length + CacheMgr.pooledCount], [20, made]);
});
