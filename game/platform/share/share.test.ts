/*
 * Checks that a daily share is counted at the login when it is due, and that invited players keep
 * the order in which they are handed over. Both tests work on shared singletons, so what one sets
 * stays for the next.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Config, DynFlag, InvitedUserInfo, SHARE_ID, ShareCDMgr, ShareMgr, USER_DATA, UserDataMgr } from '#game';
import { run } from '../../../tools/dev/testStage';
import { loadTables } from '../../../tools/standin/game/tables';

loadTables();

test('at the login a daily share counts only while it is pending', t => {
    const shares = ShareCDMgr.Ins,
        record = USER_DATA.shareDue + SHARE_ID.daily;
    const counted = t.mock.method(shares, 'OnShareSuc');
    Config.OPEN_SHARE_ACH = DynFlag.IsLogined = true;
    for (const [due, times] of [
        [0, 0],
        [1, 1],
    ]) {
        // The mock's count adds up over both passes: due 0 leaves it at 0, then due 1 brings it to
        // 1.
        UserDataMgr.Ins.SetData(record, due, false);
        shares.OnLoginSuc();
        run(5000);
        assert.equal(counted.mock.callCount(), times);
    }
});

test('invited players stay in the order in which the server lists them', () => {
    const uids = [30, 7, 200];
    ShareMgr.Ins.setInvited(uids.map(uid => InvitedUserInfo.of({ uid })));
    assert.deepEqual(
        ShareMgr.Ins.invitedUsers.map(user => user.uid),
        uids,
    );
});
