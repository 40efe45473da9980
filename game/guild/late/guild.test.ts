import assert from 'node:assert/strict';
import { mock, test } from 'node:test';
import { setClock } from '#engine';
import { ATTR, GUILD_JOB, MyGuildInfo, SerTimeMgr, VQComAttrMgr, VQComStr, VQGuildMgr } from '#game';
import {
    FormateGuildLogString,
    GUILD_LOG,
    GuildInfo,
    GuildLogInfo,
    GuildMapInfo,
    GuildMemberInfo,
    isRecoveryTime,
    s_guild_job,
    s_guild_up,
    VQGuildBattleMgr,
    VQGuildMapMgr,
    wageAlgorithm,
} from '#late';
import { TEXT } from '#texts';

setClock(() => 1000);

test('guilds are read page by page, and a page that has shrunk keeps none of its old ones', () => {
    const mgr = VQGuildMgr.Ins,
        guilds = (from: number, count: number) => Array.from({ length: count }, (_, i) => GuildInfo.of({ idGuild: from + i })),
        page = (n: number, withRoom = 0) => mgr.GetGuildList(n, withRoom).map(it => it.idGuild);
    mgr.setGuildList(0, 1, guilds(1, 10));
    mgr.setGuildList(0, 11, guilds(11, 10));
    mgr.setGuildList(0, 21, guilds(21, 5));
    assert.deepEqual([page(1).length, page(3), page(4), page(0)], [10, [21, 22, 23, 24, 25], [], []]);
    mgr.setGuildList(0, 21, guilds(21, 2));
    mgr.setGuildList(1, 1, guilds(5, 1));
    assert.deepEqual([page(3), page(1, 1)], [[21, 22], [5]]);
    // A player without a guild hears so now and then.
    mgr.clear();
    assert.deepEqual(page(3), [21, 22]);
});

test('members stand by presence, job, contribution and last login, the player first', () => {
    const me = 7;
    mock.method(VQComAttrMgr.Ins, 'Query', (id: number) => (id === ATTR.id ? me : 0));
    const member = (idMember: number, more: Partial<GuildMemberInfo> = {}) => GuildMemberInfo.of({ idMember, bIsOnline: true, ...more });
    VQGuildMgr.Ins.SetMyGuildInfo(new MyGuildInfo());
    VQGuildMgr.Ins.setMembers([
        member(1, { bIsOnline: false, loginTimeStamp: 5 }),
        member(2, { bIsOnline: false, loginTimeStamp: 9 }),
        member(3, { totalDevote: 50 }),
        member(4, { job: GUILD_JOB.elite }),
        member(5, { totalDevote: 90 }),
        member(me, { bIsOnline: false }),
    ]);
    assert.deepEqual(
        VQGuildMgr.Ins.GetMyGuildMemberArry().map(it => it.idMember),
        [me, 4, 5, 3, 2, 1],
    );
    mock.restoreAll();
});

test('names in the log are plain text', () => {
    VQComStr.Ins.dicData[TEXT.guildLogJoined] = '{0}|{1}';
    VQComStr.Ins.dicData[TEXT.guildLogWorshipped] = '{1}|{2}|{3}';
    const line = (action: number, more: Partial<GuildLogInfo>) => FormateGuildLogString(GuildLogInfo.of({ action, ...more }));
    assert.equal(line(GUILD_LOG.joined, { targetName: '<u>甲' }).split('|')[1].includes('<u>'), false);
    assert.equal(line(GUILD_LOG.worship, { operatorName: '乙', param: 4 }), '乙||0');
    assert.equal(line(3, {}), '');
});

test('the wage rounds down at each step', () => {
    const cases: [total: number, members: number, own: number, bonus: number, wage: number][] = [
        [30000, 30, 500, 10000, 4100],
        [45678, 40, 123, 5000, 1968],
        [0, 40, 0, 10000, 500],
    ];
    for (const [total, members, own, bonus, wage] of cases) {
        mock.method(s_guild_up.Ins, 'GetMaxMember', () => members);
        mock.method(s_guild_job.Ins, 'GetPositionBonus', () => bonus);
        assert.equal(wageAlgorithm({ nTotalWeekWage: total, nMyWeekWage: own, lev: 1, job: 0 }), wage);
    }
    mock.restoreAll();
});

test('beasts are healed and raised only while no battle runs', () => {
    const allowed: [weekday: number, time: number][] = [
            [1, 90000],
            [4, 210000],
            [5, 0],
            [6, 163000],
            [0, 170000],
        ],
        refused: [weekday: number, time: number][] = [
            [1, 90001],
            [5, 210000],
            [6, 120000],
            [0, 210000],
        ];
    assert.ok(allowed.every(it => isRecoveryTime(...it)) && !refused.some(it => isRecoveryTime(...it)));
});

test('the next boss is announced for midnight while something is left to do today', () => {
    const mgr = VQGuildMapMgr.Ins,
        end = SerTimeMgr.Ins.GetTodayMaxTS(),
        next = end + 3600,
        shown = () => mgr.GetMapInfo().nFlushTime;
    mgr.UpdMapInfo(GuildMapInfo.of({ nMapId: 5, i64CurHp: 0, nSerTime: next }));
    assert.equal(shown(), end);
    mgr.OnGetGiftSuc();
    assert.equal(shown(), next);
});

test('a phase of the battle for cities may run over the end of the week, and its bounds are outside', () => {
    const battle = VQGuildBattleMgr.Ins,
        at = (day: number, hour: number, minute = 0) => {
            // The 3rd of January 2027 was a Sunday.
            mock.getter(SerTimeMgr.Ins, 'NowRel', () => new Date(2027, 0, 3 + day, hour, minute).getTime());
            return battle.GetFamilyBattleStateByTime();
        };
    Object.assign(battle, { applyBeginTime: 72200, applyEndTime: 10100, fightBeginTime: 32000, fightEndTime: 32100 });
    assert.deepEqual([at(0, 23), at(1, 0, 30), at(1, 1), at(3, 20), at(3, 20, 30)], [1, 1, 0, 0, 3]);
    mock.restoreAll();
});
