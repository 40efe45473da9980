import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Observer } from '#core';
import { EVT_RELOGIN, IsBabyItem } from '#game';
import { MailData, MailExtraItem, MailMgr } from '#late';
import { run } from '../../../../tools/dev/testStage';

const mgr = MailMgr.Ins;
const add = (idMail: number, i64GotTime = 0) => mgr.AddData(MailData.of({ idMail, i64GotTime }));

test('the mailbox says what can be taken, and forgets it with the player', () => {
    mgr.SetHasData(true);
    mgr.SerUpdateBegin();
    add(1, 50);
    mgr.SerUpdateEnd();
    assert.deepEqual([mgr.GetHasData(), mgr.canGotItem, mgr.hasGotItem], [false, false, true]);
    add(2);
    mgr.setExtra(2, [MailExtraItem.of({ u32ItemMainType: 6, nNum: 1 })]);
    mgr.AddPkgId(2, 3);
    mgr.setExtra(2, []);
    assert.deepEqual([mgr.GetMailData(2)?.Extra.length, mgr.GetMailData(2)?.pkgId], [0, 3]);
    mgr.setExtra(2, [MailExtraItem.of({ u32ItemMainType: 6, nNum: 1 })]);
    assert.deepEqual([mgr.GetMailData(2)?.Extra.length, mgr.GetMailData(2)?.pkgId, mgr.HasBabyItem, IsBabyItem(6)], [1, 0, false, false]);
    mgr.DelAllGotItem();
    mgr.setGot(9, 5);
    assert.deepEqual([mgr.GetAllMailData().length, mgr.GetHasData()], [1, true]);
    Observer.dispatchEvent(EVT_RELOGIN, true);
    run(40);
    assert.deepEqual([mgr.GetAllMailData(), mgr.GetHasData()], [[], false]);
});

test('a mail that goes takes the mark of others with it only when all are listed', () => {
    const isMarkedAfter = (change: () => void) => (change(), mgr.GetHasData());
    mgr.SetHasData(true);
    assert.equal(
        isMarkedAfter(() => mgr.DelData(1)),
        true,
        'Before the first list',
    );
    mgr.SerUpdateBegin();
    add(1);
    add(2);
    mgr.SerUpdateEnd();
    const marks = [() => mgr.DelData(1), () => mgr.setGot(2, 5), () => mgr.SetHasData(true), () => mgr.DelData(2)].map(isMarkedAfter);
    assert.deepEqual(marks, [true, false, true, true]);
});
