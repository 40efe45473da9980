import { ATTR, Config, GOAL, ownAttr, s_achieve, ui, WND } from '#game';
import { InviteCodeMgr } from '#late';
import type { Plays } from '#play';

/** A simulated player, and his code. */
const INVITER = 900001044,
    CODE = INVITER.toString(36).toUpperCase();
const goal = () => s_achieve.Ins.QueryItemByAchieveType(GOAL.friendBound)!;

export default {
    samples: {
        [WND.enterInviteCode]: { spare: ['get'] },
        [WND.inviterConfirm]: async p => {
            ui.openFor(WND.inviterConfirm, CODE);
            await p.until(() => InviteCodeMgr.Ins.getInviteCache(CODE).uid);
        },
        [WND.myInviteCode]: async p => {
            await p.command('inviter');
            ui.openFor(WND.myInviteCode);
        },
        [WND.inviteBinding]: {},
        [WND.inviteRank]: { quiet: ['own'] },
    },
    ways: {
        'a code is looked up, binds the player for good, and earns a gift': {
            role: 'novice',
            commands: ['level 20'],
            play: async p => {
                Config.OPEN_SHARE = false;
                await p.pauseFights();
                // A player who only wants to see his own code may still enter a friend's.
                ui.openFor(WND.shareHub);
                await p.tap(WND.shareHub, 'bth2');
                await p.tap(WND.shareInviteRewards, 'share_now');
                await p.reads('朋友的邀請碼', WND.confirm);
                await p.picture('question');
                await p.confirm(false);
                await p.close(WND.shareHub);
                await p.tap(WND.chatBar, 'bt_invite_code');
                await p.type(WND.enterInviteCode, 'invite_code', 'NOBODY');
                await p.tap(WND.enterInviteCode, 'get');
                await p.reads('查無資料', WND.inviterConfirm);
                await p.tap(WND.inviterConfirm, 'bt_no');
                await p.type(WND.enterInviteCode, 'invite_code', CODE);
                await p.picture('code');
                // The button rests after each tap.
                await p.wait(1000);
                await p.tap(WND.enterInviteCode, 'get');
                await p.until(() => InviteCodeMgr.Ins.getInviteCache(CODE).uid === INVITER);
                await p.reads('長夜未央', WND.inviterConfirm);
                await p.picture('inviter');
                await p.tap(WND.inviterConfirm, 'bt_yes');
                await p.until(() => ownAttr(ATTR.isInvitee));
                await p.gone(WND.enterInviteCode);
                await p.gone(WND.chatBar, 'bt_invite_code');
                await p.tap(WND.chatBar, 'cwmiyou');
                await p.reads('長夜未央', WND.inviteBinding);
                await p.picture('bound');
                await p.tap(WND.inviteBinding, 'get');
                await p.until(() => goal().IsDone());
            },
        },
        'another real player joins by the code of this one, and pays as he grows': {
            second: { role: 'novice', commands: ['level 20'] },
            play: async p => {
                await p.pauseFights();
                await p.visit('invite');
                await p.picture('hub');
                // The copied code is of use at once.
                await p.tap(WND.shareHub, 'bt_copy');
                await p.until(() => ownAttr(ATTR.isInviter));
                await p.tap(WND.shareInviteRewards, 'share_now');
                await p.until(() => InviteCodeMgr.Ins.getRealCode());
                await p.picture('own code');
                await p.shown(WND.myInviteCode);
                const code = InviteCodeMgr.Ins.getRealCode(),
                    bob = await p.secondPlayer();
                bob.game.ui.openFor(WND.inviteBinding);
                await bob.type(WND.inviteBinding, 'text', code);
                await bob.tap(WND.inviteBinding, 'get');
                await bob.until(() => bob.game.ownAttr(ATTR.isInvitee));
                await bob.command('level 45');
                await p.close(WND.myInviteCode);
                await p.tap(WND.shareHub, 'bth3');
                await p.tap((await p.row(WND.shareFriendLevels, 'reward_list', 0)).get);
                await p.shown(WND.drawResult);
            },
        },
    },
} satisfies Plays;
