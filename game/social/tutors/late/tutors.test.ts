import assert from 'node:assert/strict';
import { mock, test } from 'node:test';
import { Observer } from '#core';
import { ATTR, EVT_RELOGIN, SerTimeMgr, UIFlyWndMgr, VQComAttrMgr, WndConfirm } from '#game';
import { MPGiftInfo, MsgTutor, PupilInfo, TutorInfo, TutorMgr } from '#late';
import { TEXT } from '#texts';

const mgr = TutorMgr.Ins,
    HOUR = 3600,
    DAY = 24 * HOUR;
/** Midnight of the server, whose zone is UTC+8. */
const MIDNIGHT = Date.UTC(2026, 2, 1) / 1000 - 8 * HOUR;
let now = MIDNIGHT;
mock.getter(SerTimeMgr.Ins, 'NowRelSec', () => now);

const tutorSince = (began: number) => TutorInfo.of({ idTutor: 5, i64TutorTime: began });

test('each midnight of the server begins another day of a relation', () => {
    now = MIDNIGHT + 60;
    assert.deepEqual(
        [tutorSince(MIDNIGHT), tutorSince(MIDNIGHT - 60), tutorSince(MIDNIGHT - 8 * DAY + HOUR), new TutorInfo()].map(it => it.dayNum),
        [1, 2, 9, 0],
    );
});

test('a gift takes the place of one with its id, and a list leaves that of the own tutor', () => {
    const gift = (i64GiftId: number, bTutorGift: boolean, i64Sender: number) => MPGiftInfo.of({ i64GiftId, bTutorGift, i64Sender });
    mgr.setGifts([gift(1, false, 5), gift(2, true, 6), gift(3, true, 0)]);
    mgr.setGifts([gift(4, true, 7)]);
    assert.deepEqual([mgr.GetTutorGiftInfo()?.i64GiftId, mgr.GetPupilGift(6), mgr.GetPupilGift(7)?.i64GiftId], [1, undefined, 4]);
    mgr.addGift(gift(4, true, 8));
    assert.deepEqual([mgr.GetPupilGift(7), mgr.GetPupilGift(8)?.i64GiftId], [undefined, 4]);
    for (const id of [1, 4]) mgr.DelGift(id);
});

test('who may take a pupil, and how a relation ends', t => {
    const told: number[] = [],
        sent: string[] = [];
    let level = 120;
    t.mock.method(UIFlyWndMgr.Ins, 'openErrorTipWindow2', (id: number) => void told.push(id));
    t.mock.method(VQComAttrMgr.Ins, 'Query', (id: number) => ({ [ATTR.id]: 1, [ATTR.level]: level })[id] ?? 0);
    t.mock.method(VQComAttrMgr.Ins, 'QueryAmount', () => 5000);
    t.mock.method(WndConfirm.Ins, 'openForFilter', (_question: unknown, _style: number, _context: unknown, pay: () => void) => pay());
    for (const name of ['ApplyPupilReq', 'RemoveRelationReq', 'ForceRemoveRelationReq', 'FindTutorBroadcast'] as const)
        t.mock.method(MsgTutor, name, (...args: unknown[]) => ({ send: () => sent.push([name, ...args].join(' ')) }));

    mgr.setPupils([PupilInfo.of({ idPupil: 8, i64PupilTime: MIDNIGHT }), PupilInfo.of({ idPupil: 9 })]);
    mgr.setTutor(tutorSince(MIDNIGHT));
    for (const [player, playerLevel] of [
        [1, 100],
        [8, 100],
        [5, 100],
        [7, 94],
        [7, 118],
        [7, 117],
    ] as const)
        mgr.apply(player, playerLevel);
    level = 114;
    mgr.apply(7, 100);
    assert.deepEqual(told.splice(0), [
        TEXT.alreadyYourApprentice,
        TEXT.playerIsYourTutor,
        TEXT.apprenticeNeedsLevel,
        TEXT.tutorLevelLeadNeeded,
        TEXT.tutorNeedsLevel,
    ]);
    assert.deepEqual(sent.splice(0), ['ApplyPupilReq 7']);

    const [pupil] = mgr.GetPupils();
    for (const day of [8, 9, 10]) {
        now = MIDNIGHT + (day - 1) * DAY;
        mgr.SetMCCount(day === 9 ? 30 : 29);
        mgr.finish();
        mgr.finishPerfectly();
        mgr.dismiss(pupil!);
    }
    assert.deepEqual(told.splice(0), [
        TEXT.graduationOpensOnDay,
        TEXT.fullGraduationOnDayOnly,
        TEXT.apprenticeshipEndsFromDay,
        TEXT.apprenticeshipEndsFromDay,
        TEXT.fullGraduationOnDayOnly,
    ]);
    assert.deepEqual(sent.splice(0), [
        ...['RemoveRelationReq false', 'RemoveRelationReq true'],
        ...['RemoveRelationReq false', 'ForceRemoveRelationReq 8'],
    ]);

    mgr.setTutor(new TutorInfo());
    mgr.lastCall = now - 60;
    mgr.callForTutor();
    mgr.lastCall = now - 61;
    mgr.callForTutor();
    assert.deepEqual([told, sent.splice(0)], [[TEXT.tutorSearchInterval], ['FindTutorBroadcast']]);

    mgr.lastCall = now;
    Observer.dispatchEvent(EVT_RELOGIN, true);
    mgr.callForTutor();
    assert.deepEqual(sent, ['FindTutorBroadcast'], 'The next account needn’t wait');
});
