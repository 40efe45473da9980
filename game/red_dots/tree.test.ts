/*
 * Exercises the red-dot tree through stored values, batched marks, trigger registration and the
 * ids of registered dots. Marks are handled in a pass, so tests that mark a dot run one by hand
 * before checking. The first three tests share one `Flag` and use separate ids.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Flag, FLAG, FlagBase, FlagMgr, VQAttrObserver, VQFlagMgr } from '#game';

const pass = () => FlagMgr.Ins.traverseChgFlags();

test('a read gives the first value below its keys, and a clear takes only that branch', () => {
    Flag.Set(900, false, 1, 8);
    Flag.Set(900, 5, 2);
    Flag.Set(900, true, 1, '7');
    // The root reads 1 from branch 1, not the 5 in branch 2; the number 7 finds the text key '7',
    // and the missing path 3, 1 reads 0.
    assert.deepEqual(
        [Flag.Get(900), Flag.Get(900, 1, 7), Flag.Get(900, 1, 8), Flag.Get(900, 3, 1), Flag.GetAll(901, 900)],
        [1, 1, 0, 0, 1],
    );
    Flag.Clear(900, 9, 1);
    Flag.Clear(900, 1);
    assert.equal(Flag.Get(900), 5);
});

test('marks are batched, handled by rising id, and a dot that marks itself does not loop', () => {
    const calls: number[] = [];
    // `push` returns the new length, which is truthy, so each handler also marks its own dot.
    for (const id of [905, 909]) Flag.BindUpdate(id, () => calls.push(id) && Flag.NotifyUpdate(id), null);
    Flag.RegToListnen(905, Flag.createUpdateHandler(909), calls);
    for (const id of [909, 905, 905]) Flag.NotifyUpdate(id);
    pass();
    pass();
    assert.deepEqual(calls.splice(0), [905, 909]);
    Flag.UnRegAllListeners(calls);
    Flag.NotifyUpdate(905);
    pass();
    pass();
    assert.deepEqual(calls, [905]);
});

test('a dot that is started twice hears each trigger once', t => {
    class Dot extends FlagBase {
        override flagID = 910;
        protected override triggers = () => ({ attrs: [77], flags: [911] });
    }
    const dot = new Dot();
    const marks = t.mock.method(dot, 'OnNotifyToUpdate');
    dot.Init();
    dot.Init();
    marks.mock.resetCalls();
    VQAttrObserver.dispatchEvent(77);
    Flag.NotifyUpdate(911);
    pass();
    // One call comes from attribute 77 and one from flag 911; double registration would raise the
    // count.
    assert.equal(marks.mock.callCount(), 2);
});

test('every dot has a listed id of its own', () => {
    const listed: number[] = Object.values(FLAG);
    const ids = VQFlagMgr.Ins.allFlags().flatMap(flag => (flag instanceof FlagBase ? flag.flagID : []));
    assert.deepEqual(
        ids.filter((id, i) => ids.indexOf(id) !== i || !listed.includes(id)),
        [],
    );
});
