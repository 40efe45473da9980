import { NetMgr, type OutBuffer } from '#core';
import { ATTR, CHANNEL, FLAG, MsgCard2, ownAttr, TEAM_SKILL, ui, WND } from '#game';
import { ExpTeamMgr, InviteCodeMgr, MsgVX2, WndUserOther } from '#late';
import type { Play, Plays } from '#play';

const hasMates = (count: number) => ExpTeamMgr.Ins.getTeammates().length === count;

/** In a team with two simulated players. */
const asMember = (open: () => void) => async (p: Play) => {
    await p.command('expteam');
    await p.until(() => hasMates(2));
    open();
};

export default {
    samples: {
        [WND.experienceTeam]: { open: asMember(() => ui.openFor(WND.experienceTeam)), quiet: ['juese'] },
        [WND.experienceTeamLimitSkill]: asMember(() => ui.openFor(WND.experienceTeamLimitSkill)),
        [WND.experienceTeamProfit]: asMember(() => ui.openFor(WND.experienceTeamProfit)),
        [WND.experienceTeamInviteFriends]: {
            open: async p => {
                await p.command('expteam 1', 'friend', 'friend', 'friend');
                await p.until(() => ExpTeamMgr.Ins.hasTeam());
                ui.openFor(WND.experienceTeamInviteFriends);
            },
            // Each opening brings more invitations.
            mayDiffer: ['list', 'page_num'],
        },
        [WND.experienceTeamSpeedUp]: asMember(() => ui.openFor(WND.experienceTeamSpeedUp)),
        [WND.experienceTeamLootRoll]: asMember(() => ui.openFor(WND.experienceTeamLootRoll)),
        [WND.experienceTeamHistory]: asMember(() => ui.openFor(WND.experienceTeamHistory)),
        [WND.experienceTeamNotice]: { open: asMember(() => ui.openFor(WND.experienceTeamNotice)), quiet: ['wcxg'] },
        [WND.experienceTeamRecruiting]: () => ui.openFor(WND.experienceTeamRecruiting),
        [WND.experienceTeamCandidates]: {
            async open(p) {
                await p.command('expteam 1');
                await p.until(() => ExpTeamMgr.Ins.hasTeam());
                ui.openFor(WND.experienceTeamCandidates);
            },
            // Where few players fit, the next ones are the same.
            quiet: ['hyp'],
        },
        // An empty seat has nobody to show.
        // Another sample may have founded the team.
        [WND.experienceTeamInvitations]: { quiet: ['user2', 'user3', 'create'] },
        [WND.experienceTeamSkillTip]: () => ui.openFor(WND.experienceTeamSkillTip, TEAM_SKILL.speedUp, 7500001, true),
        [WND.experienceTeamBattleSkill]: { open: () => ui.openFor(WND.experienceTeamBattleSkill), mayBeEmpty: true },
    },
    ways: {
        'a team is founded, filled, sped up and given a notice, and its members roll': async p => {
            await p.pauseFights();
            await p.lit(WND.topBar, 'jrxd_g.flag');
            await p.tap(WND.topBar, 'jrxd_g');
            await p.picture('invitations');
            await p.tap(WND.experienceTeamInvitations, 'button_right');
            await p.gone(WND.experienceTeamInvitations, 'button_right');
            await p.close(WND.experienceTeamInvitations);
            await p.tap(WND.topBar, 'jrxd_g');
            // Again from the first page on.
            await p.shown(WND.experienceTeamInvitations, 'button_right');
            await p.tap(WND.experienceTeamInvitations, 'create');
            await p.confirm();
            await p.shown(WND.experienceTeam);
            await p.picture('alone');
            await p.tap(WND.experienceTeam, 'qfyq');
            await p.tap(WND.experienceTeamRecruiting, 'Difference3');
            await p.picture('search');
            await p.tap(WND.experienceTeamRecruiting, 'invitation');
            for (const mates of [1, 2]) {
                await p.tap((await p.row(WND.experienceTeamCandidates, 'list', mates)).invitation);
                if (p.question()) await p.confirm();
                await p.until(() => hasMates(mates));
                await p.wait(2100);
            }
            await p.picture('candidates');
            await p.close(WND.experienceTeamCandidates);
            await p.picture('full');

            await p.lit(WND.experienceTeam, 'btn.flag');
            await p.tap(WND.experienceTeam, 'btn');
            await p.tap(WND.experienceTeamSpeedUp, 'change');
            await p.until(() => ExpTeamMgr.Ins.getSpdUpTimes(1) === 1);
            await p.until(() => ExpTeamMgr.Ins.getLeftSkillCount(TEAM_SKILL.speedUp, 7500001) === 3);
            await p.picture('speed-up');
            await p.close(WND.experienceTeamSpeedUp);

            await p.lit(WND.experienceTeam, 'btn_bx.flag');
            await p.tap(WND.experienceTeam, 'btn_bx');
            await p.tap(WND.experienceTeamLootRoll, 'roll');
            await p.gone(WND.experienceTeamLootRoll, 'roll');
            await p.until(() => ExpTeamMgr.Ins.isRollFinish() && !ExpTeamMgr.Ins.isRolling);
            await p.picture('roll');
            await p.close(WND.experienceTeamLootRoll);
            await p.dark(WND.experienceTeam, 'btn_bx.flag');

            await p.lit(WND.experienceTeam, 'btn_jc.flag');
            await p.tap(WND.experienceTeam, 'btn_jc');
            await p.tap(WND.experienceTeamLimitSkill, 'get');
            await p.until(() => ExpTeamMgr.Ins.getSkillInfo(TEAM_SKILL.limit)?.isGot);
            await p.picture('skill');
            await p.close(WND.experienceTeamLimitSkill);
            await p.dark(WND.experienceTeam, 'btn_jc.flag');

            await p.tap(WND.experienceTeam, 'Announce');
            await p.type(WND.experienceTeamNotice, 'Announce', '每晚八點一起打精英副本');
            await p.tap(WND.experienceTeamNotice, 'wcxg');
            await p.reads('每晚八點一起打精英副本', WND.experienceTeam);
            await p.picture('notice');

            await p.tap(WND.experienceTeam, 'user1.bht_go');
            await p.confirm();
            await p.gone(WND.experienceTeam);
            p.equal(ExpTeamMgr.Ins.hasTeam(), false);
            await p.command('expteam');
            await p.until(() => hasMates(2));
            p.equal(ExpTeamMgr.Ins.canRoll(), false, 'A second roll for the same reward');
        },
        'a claimed skill helps in the copy where it acts': {
            commands: ['expteam'],
            play: async p => {
                await p.pauseFights();
                const ofElite = 7501001;
                for (const time of ['time 1800', 'time 600', 'time 1800']) {
                    if (ExpTeamMgr.Ins.exp_team_info.limit_skill === ofElite) break;
                    await p.command(time);
                    await p.wait(60000, 1000);
                    if (p.question()) await p.confirm();
                }
                await p.tap(WND.chatBar, 'bt_team');
                await p.tap(WND.experienceTeamLimitSkill, 'get');
                await p.until(() => ExpTeamMgr.Ins.getLeftSkillCount(TEAM_SKILL.limit, ofElite) === 5);
                await p.close(WND.experienceTeamLimitSkill);
                await p.picture('entries');
                await p.visit('inter_service3');
                await p.tap(WND.eliteCopyEntrance, 'bth_fs');
                await p.tap(WND.eliteCopyFloor, 'fight');
                await p.tap(WND.experienceTeamBattleSkill, 'buff_1');
                await p.reads('精英副本', WND.experienceTeamSkillTip);
                await p.picture('battle');
                p.equal(ExpTeamMgr.Ins.getLeftSkillCount(TEAM_SKILL.limit, ofElite), 4);
            },
        },
        'a roll that was lost with the connection is made again': {
            commands: ['expteam'],
            play: async p => {
                await p.pauseFights();
                await p.until(() => ExpTeamMgr.Ins.canRoll());
                ExpTeamMgr.Ins.openRoll();
                await p.shown(WND.experienceTeamLootRoll);
                await p.silenceServer();
                await p.tap(WND.experienceTeamLootRoll, 'roll');
                await p.wait(1500);
                await p.dropConnection();
                await p.tap(WND.connectionLost, 'Btn_Yes');
                await p.gone(WND.connectionLost);
                await p.wait(3000);
                await p.tap(WND.experienceTeamLootRoll, 'roll');
                await p.gone(WND.experienceTeamLootRoll, 'roll');
            },
        },
        'a friend who came by a code is invited early, and claims the gift of it': {
            commands: ['expteam 1', 'inviter'],
            second: { role: 'novice', commands: ['level 20'] },
            play: async p => {
                const bob = await p.secondPlayer(),
                    id = bob.game.ownAttr(ATTR.id);
                ui.openFor(WND.myInviteCode);
                await p.until(() => InviteCodeMgr.Ins.getRealCode());
                await p.close(WND.myInviteCode);
                await bob.pauseFights();
                bob.game.ui.openFor(WND.inviteBinding);
                await bob.type(WND.inviteBinding, 'text', InviteCodeMgr.Ins.getRealCode());
                await bob.tap(WND.inviteBinding, 'get');
                await bob.until(() => bob.game.ownAttr(ATTR.isInvitee));
                await bob.close(WND.inviteBinding);
                WndUserOther.Ins.OpnByUid(id);
                await p.tap(WND.otherPlayer, 'change_icon');
                await p.close(WND.otherPlayer);
                ui.openFor(WND.experienceTeamInviteFriends);
                const row = await p.row(WND.experienceTeamInviteFriends, 'list', it => it.uid === id);
                // The gift can follow an invitation without one.
                await p.tap(row.invitation);
                await p.reads('邀請已送出');
                await p.tap(row.gift_invitation);
                await p.picture('gift');
                await p.tap(WND.teamInvitationGiftPreview, 'gift_invite');
                await p.until(() => row.have_gave_out.visible);
                await bob.tap(WND.activityPanel, 'team_invite');
                await bob.picture('invited with a gift');
                await bob.wait(500);
                p.equal(bob.game.Flag.Get(FLAG.share), 0, 'The dot for inviting others');
                await bob.tap(WND.teamInvitationGift, 'go_team_now');
                await bob.gone(WND.activityPanel, 'team_invite');
            },
        },
        'an invitation to a player who has closed the game waits for him with its link': {
            commands: ['expteam 1'],
            second: { role: 'veteran' },
            play: async p => {
                const bob = await p.secondPlayer(),
                    id = bob.game.ownAttr(ATTR.id);
                bob.game.ReOpenSDKLoginWnd();
                await bob.wait(1000);
                await p.until(() => ExpTeamMgr.Ins.hasTeam());
                ExpTeamMgr.Ins.reqInvite(id);
                await p.wait(1000);
                await bob.signIn('bob');
                await bob.enter();
                await bob.tap(WND.chatBar, 'chat.self_chat');
                await bob.reads(/加入隊伍/, WND.privateChat);
                await bob.picture('invited while away');
            },
        },
        'an invitation from the chat of a real player leads into his team, where both speak at the same time': {
            commands: ['expteam 1'],
            second: { role: 'veteran' },
            play: async p => {
                const bob = await p.secondPlayer(),
                    id = bob.game.ownAttr(ATTR.id);
                await p.until(() => ExpTeamMgr.Ins.hasTeam());
                ExpTeamMgr.Ins.reqInvite(id);
                await bob.tap(WND.chatBar, 'chat.self_chat');
                await bob.picture('invited');
                await bob.reads(/加入隊伍/, WND.privateChat);
                // The team comes before the window in which the player would wait for it.
                bob.withholdFiles(3);
                bob.game.ui.callInsFn('ExpTeamMgr', 'acceptFrom', ownAttr(ATTR.id));
                await bob.confirm();
                await p.until(() => hasMates(1));
                await bob.shown(WND.experienceTeam);
                MsgCard2.CreateSetUserNameReq('雲中鶴').send();
                await bob.reads('雲中鶴', WND.experienceTeam);

                for (const it of [p, bob]) {
                    it.game.ui.openFor(WND.fullChat, CHANNEL.experienceTeam);
                    await it.type(WND.fullChat, 'username', it === p ? '出發！' : '等等我');
                }
                // The first line is slow, so the other one overtakes it.
                const { SendMsgToServer } = NetMgr;
                let slow: OutBuffer | undefined;
                NetMgr.SendMsgToServer = out =>
                    slow || out.buffer[4] !== MsgVX2.AskExpTeamTalkReq.op ? SendMsgToServer.call(NetMgr, out) : !!(slow = out);
                await p.tap(WND.fullChat, 'send');
                await p.until(() => slow);
                await bob.tap(WND.fullChat, 'send');
                await p.reads('等等我', WND.fullChat);
                await p.wait(300);
                SendMsgToServer.call(NetMgr, slow!);
                await bob.reads('出發！', WND.fullChat);
                await p.wait(1000);
                await p.picture('both have spoken');
                p.equal(p.part(WND.fullChat, 'username').text, '', 'What was said');
            },
        },
    },
} satisfies Plays;
