import { player } from '#engine';
import { held, tapOn, type Plays } from '#play';
import { ATTR, CHAT_LINE, ChatInfoMgr, CHANNEL, ITEM, ownAttr, ownName, ui, WND } from '#game';
import { ChatBar, MsgVX2, VQBuddyInfoMgr, VQChatMgr, WndPriChat, WssMgr } from '#late';

const lines = (channel: number) => ChatInfoMgr.Ins.getLines(channel).map(it => it.text);

export default {
    samples: {
        [WND.fullChat]: {
            open: () => {
                ChatInfoMgr.Ins.AddChat(
                    '雲中鶴',
                    '今晚一起打首領嗎？#4# 我已經準備好了，大家八點在落星原見面。',
                    5,
                    CHANNEL.world,
                    100000001,
                    CHAT_LINE.player,
                    { player: 900001003 },
                );
                ChatInfoMgr.Ins.AddChat(ownName(), '好的#1#', 5, CHANNEL.world, ownAttr(ATTR.look), CHAT_LINE.player, {
                    player: ownAttr(ATTR.id),
                });
                ui.openFor(WND.fullChat, CHANNEL.all);
            },
            mayDiffer: ['my_list', 'flag_chat4'],
            // The player's own name leads nowhere.
            quiet: ['user_name'],
        },
        [WND.quickPhrases]: () => ui.openFor(WND.quickPhrases, ChatBar.Ins, ChatBar.Ins.curSkin!.self_chat),
        [WND.emojiPicker]: () => ui.openFor(WND.emojiPicker, ChatBar.Ins, ChatBar.Ins.curSkin!.self_chat),
        [WND.broadcast]: { open: () => ChatInfoMgr.Ins.AddSys('恭喜雲中鶴獲得120級武器「落星」！', true), mayBeEmpty: true },
        [WND.privateChat]: {
            open: async p => {
                const [peer, own] = [900001043, ownAttr(ATTR.id)],
                    line = (idSender: number, idTarget: number, str: string) =>
                        VQChatMgr.Ins.AddToChatItemArr({ u32Timestamp: 0, idSender, idTarget, str });
                line(900001050, own, '在嗎？');
                line(peer, own, '昨天的副本打得真好！#4#');
                line(own, peer, '多虧有你，今天再一起？');
                WndPriChat.Ins.OpnChatWnd(peer);
                await p.until(() => VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(peer));
            },
            mayDiffer: ['list', 'my_list'],
            // Nothing is typed.
            quiet: ['send'],
        },
    },
    ways: {
        'a line typed in the full chat shows in both, costs its price and is answered': async p => {
            await p.command(`item ${ITEM.chatItem} 50`);
            const before = held(ITEM.chatItem);
            p.equal(p.part(WND.chatBar, 'chat.my_list').isAtEnd, true, 'The bar shows its newest line');
            await p.tap(WND.chatBar, 'chat.my_list');
            await p.shown(WND.fullChat);
            await p.tap(WND.fullChat, 'send');
            await p.shown(WND.quickPhrases);
            await p.tap(await p.row(WND.quickPhrases, 'custom', it => it === '大家好！'));
            await p.tap(WND.fullChat, 'face');
            await p.tap(await p.row(WND.emojiPicker, 'face_list', it => it === 'emoji_4_png'));
            await p.picture('emoji');
            await p.tap(WND.emojiPicker, 'away');
            await p.wait(1100);
            await p.tap(WND.fullChat, 'send');
            await p.until(() => lines(CHANNEL.world).includes('大家好！#4#'));
            await p.until(() => ChatInfoMgr.Ins.getLines(CHANNEL.world).at(-1)?.uid !== ownAttr(ATTR.id));
            p.equal(before - held(ITEM.chatItem), 5, 'The price');
            await p.reads('大家好！', WND.fullChat);
            await p.reads('大家好！', WND.chatBar);
            await p.picture('full');
            await p.close(WND.fullChat);
            // The second one of a double tap doesn't press what now stands where the arrow was.
            await tapOn(p, p.part(WND.chatBar, 'chat.expand'), 2, 100);
            await p.wait(500);
            p.equal(p.isShown(WND.quickPhrases), false, 'A second tap on the arrow sends');
            await p.picture('unfolded');
            ChatInfoMgr.Ins.AddChat('會長', '公會任務別忘了', 0, CHANNEL.guild);
            await p.lit(WND.chatBar, 'chat.flag_chat4');
            await p.tap(WND.chatBar, 'chat.chat4');
            await p.dark(WND.chatBar, 'chat.flag_chat4');
            await p.type(WND.chatBar, 'chat.username', '收到');
            await p.tap(WND.chatBar, 'chat.send');
            await p.until(() => lines(CHANNEL.guild).length > 2);
            // In the folded bar each line needs a row more.
            for (let i = 0; i < 9; i++) ChatInfoMgr.Ins.AddChat('會長', '今晚打首領，'.repeat(6), 0, CHANNEL.guild);
            await p.wait(1100);
            const list = p.part(WND.chatBar, 'chat.my_list');
            list.list.scrollV = 0;
            await p.type(WND.chatBar, 'chat.username', '我會到');
            await p.tap(WND.chatBar, 'chat.send');
            await p.until(() => list.isAtEnd, 5, 'the own line');
            await p.tap(WND.chatBar, 'chat.expand');
            await p.wait(500);
            p.equal(list.isAtEnd, true, 'The folded bar shows its newest line');
            await p.picture('folded');
            list.list.scrollV = 0;
            ChatInfoMgr.Ins.AddChat('會長', '出發', 0, CHANNEL.guild);
            await p.wait(100);
            p.equal(list.isAtEnd, true, 'The folded bar shows the next line, too');
            await p.command('notice 伺服器將於今晚維護，請提前下線');
            await p.shown(WND.broadcast);
            await p.wait(3000);
            await p.picture('notice');
        },
        'a fight’s buttons don’t lie over the unfolded chat': async p => {
            await p.pauseFights();
            await p.tap(WND.chatBar, 'chat.expand');
            await p.command('battle show');
            await p.shown(WND.battleInfo, 'Quit');
            await p.wait(500);
            p.equal(p.canTap(p.part(WND.battleInfo, 'Quit')), false, 'Whether the way out can be tapped');
            await p.picture('unfolded in a fight');
            await p.tap(WND.chatBar, 'chat.expand');
            await p.tap(WND.battleInfo, 'Quit');
            await p.confirm();
        },
        'lines of all servers come while their channel is shown, also after the connection was cut': async p => {
            await p.pauseFights();
            await p.command(`item ${ITEM.chatItem} 50`);
            await p.tap(WND.chatBar, 'chat.my_list');
            await p.tap(WND.fullChat, 'chat10');
            await p.until(() => WssMgr.Ins.CheckConnectSer());
            await p.type(WND.fullChat, 'username', '有人在嗎？');
            await p.tap(WND.fullChat, 'send');
            await p.reads('S2.', WND.fullChat);
            p.equal([lines(CHANNEL.crossServer).length, lines(CHANNEL.all).includes('有人在嗎？')], [2, false], 'The lines');
            await p.picture('servers');
            const paid = held(ITEM.chatItem);
            await p.wait(1100);
            await p.silenceServer();
            await p.type(WND.fullChat, 'username', '聽得到嗎？');
            await p.tap(WND.fullChat, 'send');
            await p.wait(1100);
            await p.dropConnection();
            await p.tap(WND.connectionLost, 'Btn_Yes');
            await p.until(() => p.part(WND.fullChat, 'username').text === '聽得到嗎？');
            await p.tap(WND.fullChat, 'send');
            await p.until(() => lines(CHANNEL.crossServer).length === 4);
            p.equal(paid - held(ITEM.chatItem), 5, 'The price of a line that was lost once');
            await p.command('cutchat');
            await p.until(() => !WssMgr.Ins.CheckConnectSer());
            await p.until(() => WssMgr.Ins.CheckConnectSer());
            await p.wait(500);
            p.equal(lines(CHANNEL.crossServer).length, 4, 'The lines after the connection came back');
        },
        'a real player hears what another one says, in public and in private, until he wants only friends': {
            second: { role: 'novice', commands: ['level 20'] },
            play: async p => {
                const bob = await p.secondPlayer(),
                    id = bob.game.ownAttr(ATTR.id);
                await p.command(`item ${ITEM.chatItem} 50`);
                await p.tap(WND.chatBar, 'chat.expand');
                await p.type(WND.chatBar, 'chat.username', '<b>新手村集合');
                await p.tap(WND.chatBar, 'chat.send');
                await bob.reads('<b>新手村集合', WND.chatBar);
                WndPriChat.Ins.OpnChatWnd(id);
                await p.until(() => VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(id));
                await p.type(WND.privateChat, 'username', '歡迎！');
                await p.tap(WND.privateChat, 'send');
                await bob.shown(WND.chatBar, 'chat.flag_self');
                await bob.tap(WND.chatBar, 'chat.self_chat');
                await bob.reads('歡迎！', WND.privateChat);
                await bob.close(WND.privateChat);
                bob.game.ui.openFor(WND.gameSettings);
                await bob.tap(WND.gameSettings, 'card5');
                await bob.tap(WND.gameSettings, 'sure');
                await p.type(WND.privateChat, 'username', '要買元寶嗎？');
                await p.tap(WND.privateChat, 'send');
                await p.reads('對方不接受你的訊息');
            },
        },
        'a line lost with the connection comes back into its field, and the next ones find their answers': async p => {
            const peer = 900001044,
                said = () => VQChatMgr.Ins.GetChatItemArr(peer).filter(it => it.idTarget === peer);
            await p.pauseFights();
            await p.command(`item ${ITEM.chatItem} 50`);
            await p.tap(WND.chatBar, 'chat.expand');
            await p.silenceServer();
            await p.type(WND.chatBar, 'chat.username', '有人在嗎？');
            await p.tap(WND.chatBar, 'chat.send');
            WndPriChat.Ins.OpnChatWnd(peer);
            await p.type(WND.privateChat, 'username', '你好');
            await p.tap(WND.privateChat, 'send');
            await p.dropConnection();
            await p.tap(WND.connectionLost, 'Btn_Yes');
            await p.until(() => p.part(WND.chatBar, 'chat.username').text === '有人在嗎？');
            for (const line of ['一起升級嗎？', '走吧']) {
                await p.wait(700);
                await p.type(WND.privateChat, 'username', line);
                await p.tap(WND.privateChat, 'send');
                await p.until(() => said().at(-1)?.str === line && !p.part(WND.privateChat, 'username').text);
            }
            p.equal(said().length, 2, 'The private lines');
            await p.picture('after the loss');
            await p.close(WND.privateChat);
            await p.tap(WND.chatBar, 'chat.send');
            await p.until(() => lines(CHANNEL.world).includes('有人在嗎？'));
        },
        'a line for a friend who has closed the game waits for him, and he hears the next one at once': {
            second: { role: 'novice', commands: ['level 20'] },
            play: async p => {
                const bob = await p.secondPlayer(),
                    say = async (line: string) => {
                        await p.wait(700);
                        await p.type(WND.privateChat, 'username', line);
                        await p.tap(WND.privateChat, 'send');
                    };
                WndPriChat.Ins.OpnChatWnd(bob.game.ownAttr(ATTR.id));
                // The other player's connection is lost, and nobody knows it yet.
                await bob.silenceServer();
                await say('在嗎？');
                await bob.dropConnection();
                bob.game.ReOpenSDKLoginWnd();
                await bob.wait(1000);
                await say('晚點一起打首領');
                await p.confirm();
                await bob.signIn('bob');
                await bob.enter();
                await say('歡迎回來');
                await bob.tap(WND.chatBar, 'chat.self_chat');
                for (const line of ['在嗎？', '晚點一起打首領']) await bob.reads(line, WND.privateChat);
                await bob.reads('歡迎回來', WND.privateChat);
            },
        },
        'what was said and typed in a team is neither for all to read nor for the next team': {
            commands: ['expteam 3'],
            async play(p) {
                ui.openFor(WND.fullChat, CHANNEL.experienceTeam);
                await p.type(WND.fullChat, 'username', '今晚練哪裡？');
                await p.tap(WND.fullChat, 'send');
                await p.reads('今晚練哪裡？', WND.fullChat);
                await p.type(WND.fullChat, 'username', '只告訴你們');
                MsgVX2.AskExpTeamRemoveReq(ownAttr(ATTR.id)).send();
                await p.until(() => ui.GetSelectionVal(p.part(WND.fullChat, 'chat1')) === CHANNEL.all);
                await p.picture('out of the team');
                p.equal([p.part(WND.fullChat, 'username').text, lines(CHANNEL.experienceTeam)], ['', []], 'What is left');
                p.equal(lines(CHANNEL.all).includes('今晚練哪裡？'), false, 'Seen among all lines');
            },
        },
        'in the wide layout what the bars open stands in front of the tabs’ windows, and any tap beside the phrases closes them': {
            web: true,
            play: async p => {
                await p.pauseFights();
                await p.tap(WND.bottomBar, 'btForge');
                await p.shown(WND.equipmentWorkshop);
                await p.tap(WND.chatBar, 'chat.my_list');
                await p.tap(WND.fullChat, 'close');
                await p.tap(WND.bottomBar, 'btPets');
                await p.shown(WND.petHub);
                await p.tap(WND.chatBar, 'change');
                await p.tap(WND.jobHub, 'close');
                await p.tap(WND.chatBar, 'chat.expand');
                await p.tap(WND.chatBar, 'chat.bt_custom');
                await p.shown(WND.quickPhrases);
                await p.tapAt(player.stage.stageWidth - 20, player.stage.stageHeight / 2);
                await p.gone(WND.quickPhrases);
            },
        },
        'a private line is answered, and one for a player who is away is kept for him': async p => {
            await p.command('time 1200');
            await p.until(() => p.question());
            await p.confirm();
            await p.tap(WND.chatBar, 'chat.self_chat');
            await p.reads('還沒有私聊', WND.privateChat);
            const talk = async (peer: number, line: string) => {
                await p.wait(700);
                WndPriChat.Ins.OpnChatWnd(peer);
                await p.until(() => VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(peer));
                await p.type(WND.privateChat, 'username', line);
                await p.tap(WND.privateChat, 'send');
            };
            // One simulated player is always there, the other one comes at nine in the evening.
            await talk(900001044, '你好，一起升級嗎？');
            await p.until(() => VQChatMgr.Ins.GetChatItemArr(900001044).length === 2);
            await talk(900001003, '晚點見');
            await p.confirm();
            await p.reads('晚點見', WND.privateChat);
            await p.picture('private');
            await p.close(WND.privateChat);
            VQChatMgr.Ins.AddToChatItemArr({ u32Timestamp: 0, idSender: 900001044, idTarget: ownAttr(ATTR.id), str: '在嗎？' });
            await p.lit(WND.chatBar, 'chat.flag_self');
            await p.tap(WND.chatBar, 'chat.self_chat');
            const writer = await p.row(WND.privateChat, 'list', it => it === 900001044);
            p.equal(writer.flag.visible, true, 'The mark of who has written');
            await p.type(WND.privateChat, 'username', '早點睡');
            await p.tap(writer);
            await p.reads('在嗎？', WND.privateChat);
            p.equal(p.part(WND.privateChat, 'username').text, '', 'What was typed for somebody else');
            // The same words are then typed for this player.
            await p.type(WND.privateChat, 'username', '早點睡');
            await p.tap(WND.privateChat, 'send');
            await p.until(() => p.part(WND.privateChat, 'username').text === '');
            await p.tap(await p.row(WND.privateChat, 'list', it => it === 900001003));
            p.equal(p.part(WND.privateChat, 'username').text, '早點睡', 'What was typed for him');
            await p.close(WND.privateChat);
            await p.dark(WND.chatBar, 'chat.flag_self');

            // Another account in the same page sees nothing of these talks.
            await p.switchAccount();
            await p.tap(WND.chatBar, 'chat.self_chat');
            await p.reads('還沒有私聊', WND.privateChat);
            await p.close(WND.privateChat);
            await p.tap(WND.chatBar, 'chat.expand');
            await p.tap(WND.chatBar, 'chat.chat2');
            await p.until(() => ChatBar.Ins.infoPage === CHANNEL.world);
        },
    },
} satisfies Plays;
