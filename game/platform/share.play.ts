import { UIMgr } from '#core';
import {
    AchieveMgr,
    allShares,
    DESKTOP_GIFTID,
    ITEM,
    KESTRUM_SHARE_CFG,
    KestrumShareFlag,
    OpenDataDrawMgr,
    PLATFORM_DATA,
    promptShare,
    SDKProxy,
    SHARE_GOAL,
    ShareMgr,
    ui,
    WND,
} from '#game';
import { held, type Play, type Plays } from '#play';

/** Our own accounts share nothing, so the samples switch sharing on. */
async function withFriends(p: Play): Promise<void> {
    SDKProxy.Ins.SetData(PLATFORM_DATA.shareOpen, true);
    KESTRUM_SHARE_CFG.enable = 1;
    KestrumShareFlag.Ins.UpdateOp();
    if (!ShareMgr.Ins.invitedUsers.length) await p.command('invite 11');
}

/** These lead to the platform, which the page of the sweep lacks. */
const SHARES = ['share_now', 'award'];

/** Which role holds the invitations is looked up on request, once in a page. */
const LOOKED_UP = ['uname', 'bth_cx', 'bth_cw'];

const inHub = (hub: number, tab: number) => ({
    async open(p: Play) {
        await withFriends(p);
        if (hub === WND.brandShareHub) return ui.openFor(WND.brandShareHub, tab);
        UIMgr.Ins.OpenWindow(hub);
        await p.tap(hub, `bth${tab}`);
    },
    quiet: SHARES,
});

/** Taps a claim, and sees the award's window and the money. */
async function claim(p: Play, tap: () => Promise<void>): Promise<void> {
    const before = held(ITEM.money);
    await tap();
    await p.until(() => held(ITEM.money) > before);
    await p.shown(WND.drawResult);
    await p.close(WND.drawResult);
}

const claimRow = (p: Play, id: number, list = 'reward_list') =>
    claim(p, async () => {
        await p.wait(600);
        await p.tap((await p.row(id, list, 0)).get);
    });

/** The one button of a platform reward: the deed, the platform's question, then the claim. */
async function actAndClaim(p: Play, id: number, button: string, question: 'share' | 'authorise'): Promise<void> {
    await p.tap(id, button);
    await p.platform.answer(question);
    await p.shown(id, `${button}_flag`);
    await p.wait(2000);
    await claim(p, () => p.tap(id, button));
    await p.gone(id);
}

async function enterCity(p: Play, entry: string): Promise<void> {
    await p.pauseFights();
    await p.visit(entry);
}

export default {
    samples: {
        [WND.shareHub]: inHub(WND.shareHub, 1),
        [WND.shareCountRewards]: inHub(WND.shareHub, 1),
        [WND.shareInviteRewards]: { ...inHub(WND.shareHub, 2), mayDiffer: LOOKED_UP },
        [WND.shareFriendLevels]: inHub(WND.shareHub, 3),
        [WND.shareFriendMaps]: inHub(WND.shareHub, 4),
        [WND.shareInviteRank]: inHub(WND.shareHub, 5),
        [WND.shareEventHub]: inHub(WND.shareEventHub, 4),
        [WND.shareEventFriendMaps]: inHub(WND.shareEventHub, 4),
        [WND.shareEventRank]: inHub(WND.shareEventHub, 5),
        [WND.brandShareHub]: inHub(WND.brandShareHub, 1),
        [WND.brandSharePage]: inHub(WND.brandShareHub, 1),
        [WND.brandInvitePage]: { ...inHub(WND.brandShareHub, 2), mayDiffer: LOOKED_UP },
        [WND.brandGiftPage]: inHub(WND.brandShareHub, 3),
        [WND.firstShare]: { quiet: SHARES },
        [WND.addToDesktop]: { quiet: SHARES },
        // The platform draws the list.
        [WND.friendRank]: { quiet: ['up_page', 'down_page'] },
        [WND.brandNextGift]: p => withFriends(p).then(() => UIMgr.Ins.OpenWindow(WND.brandNextGift)),
        [WND.invitedFriends]: p => withFriends(p).then(() => ui.openFor(WND.invitedFriends, 40)),
        [WND.shareAchievementPrompt]: () => promptShare(allShares()[0]),
        [WND.platformAuthorisation]: {
            open: () => ui.openFor(WND.platformAuthorisation, SHARE_GOAL.subscribed, true),
            quiet: ['open_note'],
        },
        [WND.giftShow]: () => ui.openFor(WND.giftShow, Number(DESKTOP_GIFTID)),
    },
    ways: {
        'sharing pays in the hub, and once each for the daily share, the menu and the first share': {
            page: 'on-allsdk.html',
            async play(p) {
                await enterCity(p, 'invite');
                await p.tap(WND.shareCountRewards, 'award');
                p.equal(p.isShown(WND.shareHub, 'bth2'), false, 'The invite tab of this channel');
                await p.platform.answer('share');
                await claimRow(p, WND.shareCountRewards);
                await p.tap(WND.shareCountRewards, 'preview');
                await p.reads('今日分享10次', WND.shareGiftPreview);
                await p.close(WND.shareGiftPreview);

                await p.tap(WND.shareHub, 'daily_gift');
                await p.tap(WND.shareGift, 'share');
                await p.platform.answer('share', false);
                await p.wait(120000, 1000);
                await p.shown(WND.shareGift, 'getFlag');
                p.equal(p.isShown(WND.shareHub, 'daily_gift_flag'), true, 'The dot of a gift that lapses at midnight');
                await claim(p, () => p.tap(WND.shareGift, 'share'));
                await p.wait(1000);
                await p.tap(WND.shareGift, 'share');
                await p.platform.answer('share');
                await p.wait(2000);
                p.equal(AchieveMgr.Ins.GetTotalVal(SHARE_GOAL.allDailyShares), 1, 'Daily shares within two hours');
                await p.command(`achieve ${SHARE_GOAL.allDailyShares} 10`);
                await claim(p, async () => p.tap((await p.row(WND.shareGift, 'list', 1)).get));
                // The platform's delayed report of this share doesn't stand for the next one.
                await p.wait(2000);
                await p.close(WND.shareGift);

                await p.tap(WND.shareHub, 'menu_gift');
                await actAndClaim(p, WND.shareMenuReward, 'bt_share', 'share');
                await p.gone(WND.shareHub, 'menu_gift');
                await p.close(WND.shareHub);
                await p.tap(WND.bottomBar, 'btBattle');
                await p.tap(WND.chatBar, 'share');
                await actAndClaim(p, WND.firstShare, 'award', 'share');
                await p.gone(WND.chatBar, 'share');
            },
        },
        'a new card is shown off for a gift, and the desktop icon goes once its gift is given': {
            page: 'on-allsdk.html',
            role: 'novice',
            commands: ['level 40'],
            async play(p) {
                await p.pauseFights();
                const before = held(ITEM.giftMoney);
                await p.tap(WND.activityPanel, 'collection');
                await p.tap(WND.giftShow, 'sure');
                await p.platform.answer('authorise');
                await p.reads('已放入背包', WND.giftShow);
                await p.tap(WND.giftShow, 'sure');
                await p.gone(WND.activityPanel, 'collection');
                await p.until(() => held(ITEM.giftMoney) >= before + 100);

                const cards = [4000002, 8000002, 24000002];
                await p.command(...cards.map(card => `card ${card}`));
                for (const card of cards) {
                    await p.shown(WND.shareAchievementPrompt);
                    await p.picture(`card ${card}`);
                    await p.close(WND.shareAchievementPrompt);
                }
                await p.lit(WND.activityPanel, 'achieve.flag');
                await p.tap(WND.activityPanel, 'achieve');
                await p.tap((await p.row(WND.shareAchievements, 'ach_list', 0)).get);
                await p.tap(WND.shareAchievementPrompt, 'invite');
                await p.platform.asks('share');
                await p.dropConnection();
                await claim(p, async () => {
                    await p.platform.answer('share');
                    await p.shown(WND.connectionLost, 'Btn_Yes', 20);
                    await p.tap(WND.connectionLost, 'Btn_Yes');
                });
                p.equal((await p.row(WND.shareAchievements, 'ach_list', 0)).data.id, 3, 'The next share');
            },
        },
        'invited friends pay in every tab of both hubs': {
            page: 'on-agent.html',
            async play(p) {
                await p.command('invite 19');
                await enterCity(p, 'invite');
                await p.tap(WND.shareHub, 'bth2');
                await p.reads('(19/15)', WND.shareInviteRewards);
                await p.tap(WND.shareInviteRewards, 'bth_cx');
                await p.shown(WND.shareInviteRewards, 'bth_cx');
                await p.command('inviter');
                await p.reads('雲間<b>人', WND.shareInviteRewards);
                await claimRow(p, WND.shareInviteRewards);
                await p.tap(WND.shareInviteRewards, 'show_friends');
                const friend = await p.row(WND.invitedFriends, 'list', 0);
                await p.until(() => friend.get.enabled);
                await p.tap(friend.get);
                await p.reads('已領取', WND.invitedFriends);
                for (const page of ['2/3', '3/3']) {
                    await p.tap(WND.invitedFriends, 'button_right');
                    await p.reads(page, WND.invitedFriends);
                }
                await p.command('invite 1');
                const newcomer = await p.row(WND.invitedFriends, 'list', 1);
                await p.until(() => newcomer.player_name.text);
                await p.close(WND.invitedFriends);
                await p.tap(WND.shareHub, 'bth3');
                await claimRow(p, WND.shareFriendLevels);
                await p.tap(WND.shareFriendLevels, 'limit.limit_activity');
                await p.gone(WND.shareHub);
                await claimRow(p, WND.shareEventFriendMaps);
                await p.tap(WND.shareEventHub, 'bth5');
                await claim(p, () => p.tap(WND.shareEventRank, 'get'));
                await p.tap(WND.shareEventRank, 'go_share');
                await p.tap(WND.shareHub, 'bth4');
                await p.reads('(1/5)', WND.shareFriendMaps);
                await p.tap(WND.shareHub, 'bth5');
                await p.reads('已領取', WND.shareInviteRank);
            },
            async afterReload(p) {
                p.equal([ShareMgr.Ins.invitedUsers.length, ShareMgr.Ins.HasGetTimes(1, 20)], [20, 1]);
            },
        },
        'each week the invitation activity begins anew, also in its open window, after its ranking has paid by mail': {
            page: 'on-agent.html',
            commands: ['invite 5'],
            async play(p) {
                await p.pauseFights();
                UIMgr.Ins.OpenWindow(WND.shareEventHub);
                await p.tap(WND.shareEventHub, 'bth5');
                await claim(p, () => p.tap(WND.shareEventRank, 'get'));
                await p.command('invite 40');
                await p.reads(/^1$/, WND.shareEventRank);
                await p.command('day 4', 'time 2101');
                await p.reads('已結束', WND.shareEventRank);
                UIMgr.Ins.OpenWindow(WND.mail);
                await p.reads('邀請排行', WND.mail);
                await p.close(WND.mail);
                await p.command('day');
                await p.reads('未達成', WND.shareEventRank);
                await p.reads('未上榜', WND.shareEventRank);
            },
        },
        'inside the host the player authorises, follows, invites a drawn friend and turns the friend rank': {
            page: 'on-wx.html',
            async play(p) {
                await p.pauseFights();
                await p.tap(WND.activityPanel, 'information');
                await p.tap(WND.platformAuthorisation, 'open_note');
                await p.shown(WND.authorisationPrompt);
                await p.platform.answer('authorise', false);
                await p.gone(WND.authorisationPrompt);
                await p.wait(400);
                p.equal(p.isShown(WND.platformAuthorisation, 'open_note_flag'), false, 'A reward for a refusal');
                await actAndClaim(p, WND.platformAuthorisation, 'open_note', 'authorise');

                await p.tap(WND.activityPanel, 'gzyl');
                await p.shown(WND.followAccount);
                await p.platform.answer('follow');
                await p.shown(WND.followAccount, 'hq_flag');
                await claim(p, () => p.tap(WND.followAccount, 'hq'));
                await p.close(WND.followAccount);
                await p.gone(WND.activityPanel, 'gzyl');

                ui.openFor(WND.brandShareHub);
                await p.tap(WND.brandSharePage, 'invite_friends.invite2');
                await p.platform.answer('share');
                await p.picture('friends');
                await p.tap(WND.brandShareHub, 'bth2');
                await p.tap(WND.brandInvitePage, 'invite_friends.change');
                await p.picture('other friends');
                await claimRow(p, WND.brandInvitePage);
                await p.tap(WND.brandShareHub, 'bth3');
                await p.shown(WND.brandGiftPage, 'honbao');
                await p.shown(WND.brandGiftPage, 'role_icon0');
                await p.picture('gift');
                UIMgr.Ins.OpenWindow(WND.brandNextGift);
                await claim(p, () => p.tap(WND.brandNextGift, 'get'));
                await p.shown(WND.brandGiftPage, 'nohonbao');
                await p.close(WND.brandShareHub);

                await enterCity(p, 'friend_rank');
                await p.shown(WND.friendRank);
                await p.picture('rank');
                const drawn = () => OpenDataDrawMgr.Ins.getSharedCanvas()!.toDataURL(),
                    firstPage = drawn();
                await p.tap(WND.friendRank, 'down_page');
                await p.until(() => drawn() !== firstPage);
                await p.picture('second page');
            },
        },
        'the desktop entry and the subscription pay inside the other host': {
            page: 'on-qq.html',
            async play(p) {
                await p.pauseFights();
                for (const entry of ['share', 'note']) {
                    await p.tap(WND.activityPanel, entry);
                    await actAndClaim(p, WND.platformAuthorisation, 'open_note', 'authorise');
                    await p.gone(WND.activityPanel, entry);
                }
            },
        },
    },
} satisfies Plays;
