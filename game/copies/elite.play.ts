import { AchieveMgr, ATTR, BattleMgr, CHANNEL, GOAL, ownAttr, ui, WND } from '#game';
import { eliteFightsLeft, ExpTeamMgr, levelOfFloor, nextEliteFloor, passedFloor, VQBuddyInfoMgr, WndEliteCopy } from '#late';
import type { Play, Plays } from '#play';

const withTeam = (open: () => void) => async (p: Play) => {
    await p.command('expteam');
    await p.until(() => ExpTeamMgr.Ins.hasTeam());
    open();
};

export default {
    samples: {
        [WND.eliteCopyEntrance]: withTeam(() => ui.openFor(WND.eliteCopyEntrance)),
        [WND.eliteCopy]: withTeam(() => ui.openFor(WND.eliteCopy, 0)),
        [WND.eliteCopyFloor]: withTeam(() => ui.openFor(WND.eliteCopy, 0)),
        [WND.eliteCopyRooms]: withTeam(() => {
            ui.openFor(WND.eliteCopy, 0);
            WndEliteCopy.Ins.onRooms();
        }),
        [WND.eliteCopyRewards]: withTeam(() => {
            ui.openFor(WND.eliteCopy, 0);
            ui.openFor(WND.eliteCopyRewards, 8700000);
        }),
        [WND.eliteTeamRank]: withTeam(() => {
            ui.openFor(WND.eliteCopy, 0);
            ui.openFor(WND.eliteTeamRank);
        }),
    },
    ways: {
        'an experience team wins a floor, and its goal is claimed': {
            commands: ['expteam'],
            play: async p => {
                await p.pauseFights();
                await p.visit('inter_service3');
                await p.tap(WND.eliteCopyEntrance, 'bth_fs');
                await p.tap(WND.eliteCopyFloor, 'fight');
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                BattleMgr.Ins.SkipBattle();
                await p.shown(WND.battleResult, '', 20);
                await p.gone(WND.battleResult, '', 20);
                await p.shown(WND.eliteCopy);
                p.equal([passedFloor(), eliteFightsLeft()], [8700000, 1]);
                if (p.isShown(WND.confirm)) await p.close(WND.confirm);
                await p.tap(WND.eliteCopy, 'bth_sc1');
                await p.tap(WND.eliteCopyRewards, 'btn_get');
                await p.until(() => !AchieveMgr.Ins.CanGetByAchType(GOAL.eliteFloors));
                await p.picture('claimed');
            },
        },
        'the entrance opens as soon as the level is reached': {
            commands: ['expteam', 'elite 40'],
            play: async p => {
                const level = levelOfFloor(nextEliteFloor())!;
                await p.command(`level ${level - 1}`);
                ui.openFor(WND.eliteCopyEntrance);
                await p.shown(WND.eliteCopyEntrance, 'lock7');
                await p.command(`level ${level}`);
                await p.gone(WND.eliteCopyEntrance, 'lock7');
            },
        },
        'a mate who is busy meanwhile wins the floor, too, and has his award by mail': {
            commands: ['expteam 1'],
            second: { role: 'veteran' },
            play: async p => {
                const bob = await p.secondPlayer();
                for (const player of [p, bob]) await player.pauseFights();
                ExpTeamMgr.Ins.reqInvite(bob.game.ownAttr(ATTR.id));
                await p.wait(500);
                bob.game.ui.callInsFn('ExpTeamMgr', 'acceptFrom', ownAttr(ATTR.id));
                await bob.confirm();
                await bob.close(WND.experienceTeam);
                bob.game.ui.openFor(WND.fullChat, CHANNEL.world);
                // What is known of the mate may be old.
                const mate = () => VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(bob.game.ownAttr(ATTR.id))!;
                mate().i64BattlePower = 1;
                await p.visit('inter_service3');
                await p.tap(WND.eliteCopyEntrance, 'bth_fs');
                await p.until(() => mate().i64BattlePower > 1);
                await p.tap(WND.eliteCopyFloor, 'fight');
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                await bob.close(WND.fullChat);
                await bob.tap(WND.stageBossPanel, 'btnMail');
                await bob.tap(await bob.row(WND.mail, 'list'));
                await bob.reads('通過了精英副本第1關');
                await bob.picture('award of a mate');
            },
        },
        'the room of another team is joined, and its captain starts': {
            commands: ['expteam'],
            play: async p => {
                await p.pauseFights();
                await p.visit('inter_service3');
                await p.tap(WND.eliteCopyEntrance, 'bth_fs');
                await p.tap(WND.eliteCopy, 'rooms');
                await p.picture('rooms');
                await p.tap((await p.row(WND.eliteCopyRooms, 'team_list')).join);
                await p.shown(WND.eliteCopyFloor);
                await p.picture('joined');
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                BattleMgr.Ins.SkipBattle();
                await p.shown(WND.battleResult, '', 20);
                await p.gone(WND.battleResult, '', 20);
                await p.shown(WND.eliteCopy);
                p.equal([passedFloor(), eliteFightsLeft()], [8700000, 1]);
            },
        },
    },
} satisfies Plays;
