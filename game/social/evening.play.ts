import { BUDDY_LIST, CHANNEL, ITEM, NAV_PAGE, ui, WND } from '#game';
import { MissionTeamMgr, VQBuddyInfoMgr } from '#late';
import { held, type Play, type Plays } from '#play';

const COMMANDS = [
    'level 80',
    ...[ITEM.giftMoney, ITEM.premiumMoney].map(money => `item ${money} 3000`),
    `item ${ITEM.chatItem} 50`,
    `item ${ITEM.jobChangeItem} 1`,
];
const [ALICE, BOB, BOB_SINCE_THE_WEDDING] = ['雲間<b>人', '山中過客', '歸人'];
const GUILD = '夜遊社';
/** Job and sex, as a job change takes them. */
const SWORDSWOMAN = 2;

/** A line in a list of the chat, by its words. */
const lineIn = (p: Play, window: number, text: string) =>
    p.until(
        () => p.part(window, 'my_list')?.list?.children.find((row: any) => JSON.stringify(row.data).includes(text)),
        10,
        `the line ${text}`,
    );

async function say(p: Play, window: number, text: string): Promise<void> {
    await p.wait(1100);
    await p.type(window, 'username', text);
    await p.tap(window, 'send');
}

async function openRooms(p: Play): Promise<void> {
    await p.pauseFights();
    await p.visit('team');
    await p.tap(WND.teamHub, 'bt2');
    await p.tap(await p.row(WND.teamCopy, 'copy_list'));
}

async function watchBattle(p: Play): Promise<void> {
    await p.until(() => p.game.BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
    await p.wait(1500);
    await p.picture(`battle of ${p.account}`);
    p.game.BattleMgr.Ins.SkipBattle();
    await p.shown(WND.battleResult, '', 20);
    await p.gone(WND.battleResult, '', 20);
}

/** Bids on the first lot of the house. */
async function bid(p: Play): Promise<void> {
    await p.tap((await p.row(WND.auction, 'list')).bid);
    await p.confirm();
}

/** The player has lost the connection, sees it, and asks for a new one. */
async function comeBack(p: Play): Promise<void> {
    await p.dropConnection();
    await p.shown(WND.connectionLost, 'Btn_Yes', 60);
    await p.tap(WND.connectionLost, 'Btn_Yes');
    await p.gone(WND.connectionLost);
}

async function openFriend(p: Play): Promise<void> {
    await p.visit('friend');
    await p.tap(WND.relationsHub, 'bt_friend');
    await p.tap((await p.row(WND.friends, 'list')).who.head);
}

export default {
    ways: {
        'who loses the connection hears afterwards what the other one did: a higher bid, and a fight that has begun': {
            role: 'novice',
            commands: COMMANDS,
            second: { role: 'novice', commands: COMMANDS },
            async play(p) {
                let bob = await p.secondPlayer();
                for (const player of [p, bob]) await player.pauseFights();
                const money = held(ITEM.premiumMoney);
                for (const player of [p, bob]) {
                    await player.visit('auction');
                    await player.tap(WND.auction, 'family2');
                    await player.row(WND.auction, 'list');
                }
                await p.silenceServer(true);
                await bid(p);
                await p.wait(500);
                await bid(bob);
                await bob.reads('你的出價最高', WND.auction);
                await comeBack(p);
                await p.reads('他人出價最高', WND.auction);
                p.equal(held(ITEM.premiumMoney), money, 'Her money');
                for (const player of [p, bob]) await player.close(WND.auction);

                await openRooms(p);
                await p.tap(WND.teamCopyRooms, 'create');
                await p.shown(WND.teamCopyRoom);
                await openRooms(bob);
                await bob.tap(WND.teamCopyRooms, 'auto_time');
                await bob.tap((await bob.row(WND.teamCopyRooms, 'team_list', ({ room }) => room.captainName === ALICE)).join);
                await bob.shown(WND.teamCopyRoom);
                await bob.silenceServer();
                await p.tap(WND.teamCopyRoom, 'fight');
                await comeBack(bob);
                await bob.until(() => bob.game.BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                // A player who leaves in the middle has his award by mail.
                bob = await p.secondPlayer();
                await bob.pauseFights();
                await bob.tap(WND.stageBossPanel, 'btnMail');
                await bob.reads('戰鬥獎勵', WND.mail);
                await watchBattle(p);
            },
        },
        'two players talk, follow each other, share a guild and a fight, and marry': {
            role: 'novice',
            commands: COMMANDS,
            second: { role: 'novice', commands: COMMANDS },
            async play(p) {
                const bob = await p.secondPlayer();
                for (const player of [p, bob]) await player.pauseFights();

                // A line in the world's chat leads to a private talk, and each follows the other.
                bob.game.ui.openFor(WND.fullChat, CHANNEL.world);
                await say(bob, WND.fullChat, '有人一起玩嗎？');
                await bob.close(WND.fullChat);
                ui.openFor(WND.fullChat, CHANNEL.world);
                await p.tap((await lineIn(p, WND.fullChat, '有人一起玩嗎？')).parts.user_name);
                await p.reads(BOB, WND.otherPlayer);
                await p.tap(WND.otherPlayer, 'change_icon');
                await p.tap(WND.otherPlayer, 'change_pro');
                await say(p, WND.privateChat, '我來！');
                await bob.lit(WND.chatBar, 'chat.flag_self');
                await bob.tap(WND.chatBar, 'chat.self_chat');
                await say(bob, WND.privateChat, '太好了');
                await lineIn(p, WND.privateChat, '太好了');
                await p.picture('talk');
                await p.close(WND.privateChat);
                await p.close(WND.fullChat);
                await bob.tap((await lineIn(bob, WND.privateChat, '我來！')).parts.user_name);
                await bob.reads(ALICE, WND.otherPlayer);
                await bob.tap(WND.otherPlayer, 'change_icon');
                await p.until(() => VQBuddyInfoMgr.Ins.GetBuddyInfoArr(BUDDY_LIST.followers).length);
                await bob.close(WND.otherPlayer);

                // One founds a guild, the other finds it and is let in.
                await p.visit('family');
                await p.tap(WND.guidePrompt, 'get_reward');
                await p.tap(WND.guildList, 'CreateFamily');
                await p.type(WND.guildCreation, 'FamilyName', GUILD);
                await p.tap(WND.guildCreation, 'condition.check0');
                await p.tap(WND.guildCreation, 'BtnCreate');
                await p.confirm();
                await p.reads(GUILD, WND.guild);
                await bob.visit('family');
                await bob.tap(WND.guidePrompt, 'get_reward');
                await bob.type(WND.guildList, 'EditFamilyName', GUILD);
                await bob.tap(WND.guildList, 'Search');
                await bob.tap((await bob.row(WND.guildList, 'DataList', it => it.guildName === GUILD)).BtnApply);
                await bob.confirm();
                await bob.gone(WND.guildList);
                await p.reads(/^2\//, WND.guild, 15);
                await p.tap(WND.guild, 'FamilyMember_manage');
                await p.reads(BOB, WND.guildMembers);
                await p.picture('members');
                for (const id of [WND.guildMembers, WND.guildNavigation]) await p.close(id);

                // They fight in one room.
                await openRooms(p);
                await p.tap(WND.teamCopyRooms, 'create');
                await p.shown(WND.teamCopyRoom);
                await openRooms(bob);
                await bob.tap(WND.teamCopyRooms, 'auto_time');
                await bob.tap((await bob.row(WND.teamCopyRooms, 'team_list', ({ room }) => room.captainName === ALICE)).join);
                await p.until(() => MissionTeamMgr.Ins.GetMemInfoAt(1)?.name === BOB);
                await p.picture('room');
                await p.tap(WND.teamCopyRoom, 'fight');
                await watchBattle(p);
                await watchBattle(bob);
                for (const player of [p, bob]) await player.close(WND.teamHub);

                // They marry, and he gives her his experience.
                bob.game.MsgQOLM.ConvertJobReq(SWORDSWOMAN, BOB).send();
                await openFriend(p);
                await p.reads(GUILD, WND.otherPlayer);
                await p.tap(WND.otherPlayer, 'bt_marriage');
                await p.confirm();
                await p.tap(WND.marriagePackages, 'package2.bt');
                await p.confirm();
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                await p.tap(WND.otherPlayer, 'bt_marriage');
                await bob.tap(WND.activityPanel, 'bt_marry_apply');
                await bob.reads(ALICE, WND.marriageApplications);
                await bob.picture('proposal');
                await bob.tap((await bob.row(WND.marriageApplications, 'list')).bt_confirm);
                for (const player of [p, bob]) await player.shown(WND.fullScreenEffect);
                for (const player of [p, bob]) await player.gone(WND.fullScreenEffect, '', 20);
                await p.close(WND.otherPlayer);
                await openFriend(p);
                await p.close(WND.otherPlayer);
                bob.game.askForName(BOB_SINCE_THE_WEDDING);
                await p.reads(BOB_SINCE_THE_WEDDING, WND.friends);
                await p.close(WND.friends);
                ui.openFor(WND.navigation, NAV_PAGE.marriage, 1);
                await p.reads(BOB_SINCE_THE_WEDDING, WND.couple);
                await p.tap(WND.couple, 'bt_transfer');
                await p.wait(6000);
                bob.game.ui.openFor(WND.navigation, NAV_PAGE.marriage, 1);
                await bob.reads(ALICE, WND.couple);
                await bob.lit(WND.couple, 'recv_flag');
                await bob.picture('couple');
                await bob.tap(WND.couple, 'bt_recv');
                await bob.until(() => !bob.game.ui.callInsFn('MarriageMgr', 'getInfo')?.recvTransferCount);
            },
        },
    },
} satisfies Plays;
