import assert from 'node:assert/strict';
import { mock, test } from 'node:test';
import { setClock } from '#engine';
import { ATTR, VQComAttrMgr, VQComStr, VQGuildMgr } from '#game';
import { FamilyContendMgr, GuildBattleFortInfo, GuildBattleGroup, GuildBattleInfo, GuildBattleLog, UserBaseInfo } from '#late';
import { TEXT } from '#texts';

setClock(() => 1000);
const ME = 7,
    OWN = 1001,
    RIVAL = 1002;
mock.method(VQComAttrMgr.Ins, 'Query', (id: number) => (id === ATTR.id ? ME : 0));
mock.method(VQGuildMgr.Ins, 'GetMyGuildId', () => OWN);
Object.assign(VQComStr.Ins.dicData, { [TEXT.contendMonsterGuild]: '守關聯盟', [TEXT.contendMonsterGuildPower]: '200000' });

const mgr = FamilyContendMgr.Ins;

test('the own guild comes first, and a made-up one stands in for a missing rival', () => {
    const pair = (...ids: number[]) => {
        mgr.parseGuildBattleGroup(GuildBattleGroup.of({ guilds: ids.map(idGuild => GuildBattleInfo.of({ idGuild })), idWiner: RIVAL }));
        return mgr.getGuildGroup()!.guilds.map(it => it.idGuild);
    };
    assert.deepEqual([pair(RIVAL, OWN), pair(OWN, RIVAL), mgr.isVictory, mgr.hasRival], [[OWN, RIVAL], [OWN, RIVAL], false, true]);
    assert.deepEqual([pair(0, 0), mgr.hasRival], [[], false]);
    assert.deepEqual([pair(OWN, 0), mgr.getGuildGroup()!.guilds[1].nBattlePower], [[OWN, 1], 200000]);
});

test('the own fort follows who holds which', () => {
    const hold = (nFortId: number, idUser: number, idGuild = OWN) => {
        mgr.updGuildBattleFort(GuildBattleFortInfo.of({ nFortId, user: UserBaseInfo.of({ idUser, idGuild }) }));
        return mgr.getFortBySelf()?.nFortId;
    };
    assert.deepEqual([hold(1, 5), hold(2, ME), hold(3, 6, RIVAL), hold(2, 8, RIVAL), hold(4, ME)], [undefined, 2, 2, undefined, 4]);
    assert.deepEqual([mgr.getGuildFortInfo(OWN), mgr.getGuildFortInfo(RIVAL)], [2, 2]);
    assert.deepEqual([hold(6, ME), hold(4, 0), hold(6, 0)], [4, 6, undefined]);
    // A fort may be told of before the list comes.
    mgr.parseGuildBattleFort([5, 6].map(nFortId => GuildBattleFortInfo.of({ nFortId })));
    assert.deepEqual(
        mgr.getFortInfo().map(it => it.nFortId),
        [1, 2, 3, 4, 5, 6],
    );
});

test('an answer replaces the log, and news are added to it', () => {
    const fight = (nFort: number, idGuild: number) => GuildBattleLog.of({ nFort, atker: UserBaseInfo.of({ idUser: 9, idGuild }) }),
        forts = (type: number) => mgr.getBattleInfo(type).map(it => it.nFort);
    mgr.parseGuildBattleLogList([fight(1, OWN)]);
    mgr.parseGuildBattleLogList([fight(2, RIVAL)]);
    assert.deepEqual([forts(0), forts(1)], [[1], [2]]);
    mgr.queryGuildBattleLogList();
    mgr.parseGuildBattleLogList([fight(3, OWN)]);
    assert.deepEqual([forts(0), forts(1)], [[3], []]);
    // A fight that ended after the question came before its answer, which has it too.
    mgr.parseGuildBattleLogList([fight(1, OWN), fight(3, OWN)]);
    assert.deepEqual(forts(0), [1, 3]);
});

test('scores add up within a group of gains', () => {
    const gains = (...totals: number[]) => totals.map(total => (mgr.updGuildBattleScore(total), mgr.getIncScore()));
    assert.deepEqual(gains(100, 130), [100, 30]);
    mgr.setAwardBeg(true);
    assert.deepEqual(gains(150, 170), [20, 40]);
    mgr.setAwardEnd(false);
    assert.deepEqual(gains(180), [10]);
});
