import { ITEM, ownAttr, TUTOR_TAB, ui, VQComAttrMgr, WND } from '#game';
import { SENDING, TutorMgr, WndMPMain } from '#late';
import { tapOn, type Play, type Plays } from '#play';

const pupil = () => TutorMgr.Ins.GetPupils()[0];
const points = () => VQComAttrMgr.Ins.QueryAmount(ITEM.tutorPoints);

const onTab =
    (tab: keyof typeof TUTOR_TAB, ...commands: string[]) =>
    async (p: Play) => {
        await p.command(...commands);
        await p.wait(500);
        WndMPMain.Ins.OpenFor(TUTOR_TAB[tab]);
    };

export default {
    samples: {
        // The tutor sends his experience some time after the day has begun.
        [WND.tutorHub]: { open: onTab('tutor', 'tutor 4 12'), mayDiffer: ['exp_g'] },
        [WND.tutor]: { open: onTab('tutor', 'tutor 9 30'), mayDiffer: ['exp_g'] },
        [WND.pupils]: { open: onTab('pupils', 'pupil 5', 'pupil 9'), quiet: ['row'] },
        [WND.tutorApplications]: onTab('applications', 'tutorapplies'),
        [WND.recommendedPupils]: onTab('suggestions'),
        [WND.tutorRecords]: () => ui.openFor(WND.tutorRecords, 1),
        [WND.tutorTransferProgress]: async p => {
            await p.command('pupil 5');
            await p.until(() => !!pupil());
            ui.openFor(WND.tutorTransferProgress, 0, pupil()!.idPupil);
        },
    },
    ways: {
        'a tutor takes a pupil, sends experience and takes what the end leaves': async p => {
            await p.pauseFights();
            await p.command(`item ${ITEM.pupilToken} 1`);
            WndMPMain.Ins.OpenFor(TUTOR_TAB.suggestions);
            await p.tap((await p.row(WND.recommendedPupils, 'list')).bt_get_pupil);
            await p.until(() => !!pupil());
            await p.tap(WND.tutorHub, 'rb1');
            await p.picture('first day');
            const before = points();
            await p.tap(WND.pupils, 'pupil1.trans');
            await p.shown(WND.tutorTransferProgress);
            await p.gone(WND.tutorTransferProgress, '', 8);
            await p.until(() => pupil()!.u8TutorState === SENDING.done && points() > before);
            await p.command('pupil 10');
            await p.until(() => TutorMgr.Ins.GetPupils().length === 2);
            await p.picture('old pupil');
            await p.tap(WND.pupils, 'bt_out');
            await p.until(() => !!TutorMgr.Ins.GetPupilGift(pupil()!.idPupil));
            await p.wait(1000);
            await p.tap(WND.pupils, 'bt_out');
            await p.until(() => TutorMgr.Ins.GetPupils().length === 1);
        },
        'of two tutors who want to take the player, the one that he declines stays away': {
            play: async p => {
                await onTab('applications', 'tutorapplies')(p);
                const { cancel } = await p.row(WND.tutorApplications, 'list');
                await p.wait(1000);
                await tapOn(p, cancel, 2, 600);
                p.equal(TutorMgr.Ins.GetTutorIds().length, 1, 'Those who are left after a second tap');
            },
            afterReload: async p => p.equal(TutorMgr.Ins.GetTutorIds().length, 1, 'Those who still ask'),
        },
        'a pupil finds a tutor, takes experience, does a task and finishes perfectly': async p => {
            await p.pauseFights();
            WndMPMain.Ins.OpenFor(TUTOR_TAB.tutor);
            await p.tap(WND.tutor, 'broadcast');
            await p.until(() => TutorMgr.Ins.GetTutorIds().length === 1);
            await p.tap(WND.tutorHub, 'rb2');
            await p.tap((await p.row(WND.tutorApplications, 'list')).ok);
            await p.until(() => TutorMgr.Ins.GetTutorDayNum() === 1);
            await p.shown(WND.tutor, 'lb_one_day');
            await p.command('day 1');
            await p.until(() => TutorMgr.Ins.GetTutorDayNum() === 2);
            await p.until(() => TutorMgr.Ins.GetTutorInfo().bRecieveFlag, 90);
            await p.picture('second day');
            await p.tap(WND.tutor, 'get');
            await p.shown(WND.tutorTransferProgress);
            await p.gone(WND.tutorTransferProgress, '', 8);
            await p.until(() => TutorMgr.Ins.GetMCCount() > 0);
            await p.tap((await p.row(WND.tutor, 'list')).state2);
            await p.command('day 7', 'tutortasks 30');
            await p.until(() => TutorMgr.Ins.GetTutorDayNum() === 9);
            await p.picture('last day');
            const money = ownAttr(ITEM.premiumMoney);
            await p.tap(WND.tutor, 'out2');
            await p.reads('4800元寶', WND.confirm);
            await p.confirm();
            await p.until(() => ownAttr(ITEM.premiumMoney) === money - 4800 && !!TutorMgr.Ins.GetTutorGiftInfo()?.bPerfectGift);
            await p.tap(WND.tutor, 'out1');
            await p.until(() => !TutorMgr.Ins.GetTutorInfo().IsEffect);
        },
    },
} satisfies Plays;
