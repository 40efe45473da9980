import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ATTR, initJobModel, ReconnetMgr, UIFlyWndMgr, VQComAttrMgr, VQComStr, SerTimeMgr, ChatInfoMgr } from '#game';
import {
    ExpTeamBuyInfo,
    ExpTeamGlobalInvitation,
    ExpTeamMemberInfo,
    ExpTeamMgr,
    ExpTeamRollData,
    MsgChat,
    MsgVX2,
    MsgVX3,
    ROLL,
    s_exp_team,
    SelfExpTeamInfo,
    VQBuddyInfoMgr,
    MsgBuddy,
    VQChatMgr,
} from '#late';
import { TEXT } from '#texts';

const mgr = ExpTeamMgr.Ins;
const quiet = { send() {} };

test('the highest roll comes first, of equal ones that of the first seat, and who gave up last', t => {
    t.mock.method(MsgBuddy, 'QueryUserInfoReq', () => quiet);
    t.mock.method(VQBuddyInfoMgr.Ins, 'QueryCBInfo', () => {});
    const mate = (uid: number, index: number) => ExpTeamMemberInfo.of({ uid, index, is_leader: !index });
    mgr.onExpTeamTeammateInfo(SelfExpTeamInfo.of({ team_id: 3, index: 1, members: [mate(30, 2), mate(10, 0)] }));
    const order = (...rolls: number[]) => {
        const [i32LeaderRoll, i32Teammate1Roll, i32Teammate2Roll] = rolls;
        mgr.rollData = ExpTeamRollData.of({ u32GiftId: 1, i32LeaderRoll, i32Teammate1Roll, i32Teammate2Roll });
        return mgr.getRollOrder().map(it => it.index);
    };
    assert.deepEqual(
        [order(40, 70, 40), order(ROLL.givenUp, ROLL.notYet, 5)],
        [
            [1, 0, 2],
            [2, 1, 0],
        ],
    );
    assert.equal(mgr.canRoll(), true);
    order(0, ROLL.givenUp, 0);
    assert.equal(mgr.canRoll(), false);
});

test('speed-ups go through the tiers, and stay at the highest', t => {
    const tiers = [1, 2].map(rank => ({
        spd_up_rank: rank,
        get left_times() {
            return 3 - mgr.getSpdUpTimes(rank);
        },
    }));
    t.mock.method(s_exp_team.Ins, 'getTiers', () => tiers);
    const given = (...counts: number[]) => {
        mgr.buy_infos.setAll(counts.map((send_num, i) => ExpTeamBuyInfo.of({ rank: i + 1, send_num })));
        return mgr.getCurrCfgItem()?.spd_up_rank;
    };
    assert.deepEqual([given(), given(2), given(3), given(3, 3)], [1, 1, 2, 2]);
});

test('a search on the server is joined only by whom it looks for', t => {
    const told: number[] = [],
        sent: number[] = [];
    let level = 110;
    initJobModel();
    t.mock.method(UIFlyWndMgr.Ins, 'openErrorTipWindow2', (id: number) => void told.push(id));
    t.mock.method(VQComStr.Ins, 'Format', () => 'line');
    t.mock.method(ChatInfoMgr.Ins, 'AddChat', () => {});
    t.mock.getter(SerTimeMgr.Ins, 'NowRelSec', () => 1000);
    t.mock.method(VQComAttrMgr.Ins, 'Query', (id: number) => ({ [ATTR.level]: level, [ATTR.look]: 100000001 })[id] ?? 0);
    t.mock.method(MsgVX3, 'AskExpTeamAcceptGlobalInviteReq', (id: number) => ({ send: () => sent.push(id) }));
    const search = (idGlobalInvite: number, more: Partial<ExpTeamGlobalInvitation> = {}) =>
        mgr.addGlobalInvitationChat(
            ExpTeamGlobalInvitation.of({ idGlobalInvite, idExpTeam: 9, u16UserLev: 100, u8DiffLev: 10, nEndTime: 1001, ...more }),
        );
    search(1, { u8Job: 1 });
    search(2, { nEndTime: 1000 });
    search(3, { u8Job: 2 });
    search(4, { idExpTeam: 3 });
    search(5, { u16UserLev: 60 });
    mgr.exp_team_info = SelfExpTeamInfo.of({ team_id: 3 });
    for (const id of [99, 4, 1]) mgr.reqAcceptGlobalInvite(id);
    mgr.exp_team_info = new SelfExpTeamInfo();
    for (const id of [2, 3, 1]) mgr.reqAcceptGlobalInvite(id);
    level = 111;
    mgr.reqAcceptGlobalInvite(1);
    level = 54;
    mgr.reqAcceptGlobalInvite(5);
    assert.deepEqual(
        [told, sent],
        [
            [
                TEXT.recruitingInvalid,
                TEXT.recruitingOwnTeam,
                TEXT.recruitingHaveTeam,
                TEXT.recruitingExpired,
                TEXT.recruitingWantsJob,
                TEXT.recruitingWantsLevels,
            ],
            [1],
        ],
    );
});

test('the line about an invitation goes to who was invited, also after one that was lost', t => {
    const told: number[] = [],
        ends: (() => void)[] = [];
    let isSent = false;
    t.mock.method(MsgVX2, 'AskExpTeamInviteReq', () => ({ send: () => isSent }));
    t.mock.method(ReconnetMgr.Ins, 'whenAnswered', (done: () => void) => ends.push(done));
    t.mock.method(MsgChat, 'SendExpTeamMsgReq', (player: number) => told.push(player));
    t.mock.method(VQChatMgr.Ins, 'send', () => {});
    mgr.reqInvite(1);
    isSent = true;
    mgr.reqInvite(2);
    ends[0]();
    mgr.reqInvite(3);
    mgr.onExpTeamInviteRet(0);
    assert.deepEqual(told, [3]);
});
