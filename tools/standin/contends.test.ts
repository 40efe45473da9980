import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { ATTR } from '#game';
import { s_guild_contend } from '#late';
import { addPoints, contendOf, hasBoxRight, openBox, scoreOf, settleFort } from './game/contends';
import { addMember, dropMember, foundGuild } from './game/guilds';
import { mailsOf } from './game/mail';
import { passServerTime } from './game/schedule';
import { StandIn } from './server';
import { addRole } from './testRoles';

let time = Date.parse('2027-01-06T12:00:00+08:00');
let standIn: StandIn;

before(() => {
    standIn = new StandIn({ time: () => time, seed: 1 });
});
after(() => standIn.close().catch(() => {}));

test('each member who has won points finds a box, also when another one has left with his, and in his mail if he has left himself', () => {
    const [r] = standIn.realms,
        roles = ['ash', 'elm', 'oak', 'yew'].map(name => addRole(standIn, name, { [ATTR.level]: 90 })),
        ids = roles.map(it => it.role.id),
        guild = foundGuild(r, '試劍堂', ids[0]);
    guild.level = 4;
    for (const id of ids.slice(1)) addMember(r, guild, id);
    const pass = (hours: number) => {
        time += hours * 3600000;
        passServerTime(r);
    };
    while (!contendOf(r, guild)) pass(24);
    for (const id of ids) addPoints(r, contendOf(r, guild)!, id, 10);
    pass(10.1);
    assert.ok(openBox(r, guild, ids[0], 1));
    dropMember(r, guild, ids[0], false);
    assert.ok(openBox(r, guild, ids[1], 2));
    assert.ok(hasBoxRight(r, guild, ids[2]));
    assert.ok(openBox(r, guild, ids[2], 3));
    dropMember(r, guild, ids[3], false);
    const mails = () => roles.map(it => mailsOf(it).filter(mail => mail.title === '未領取的禮包').length),
        before = mails();
    pass(2);
    assert.deepEqual(
        mails().map((count, i) => count - before[i]),
        [0, 0, 0, 1],
    );
});

test('whoever leaves his guild gives up its fort, and the guild keeps the points', () => {
    const [r] = standIn.realms,
        [leader, holder] = ['fir', 'bay'].map(name => addRole(standIn, name, { [ATTR.level]: 90 })),
        guild = foundGuild(r, '鎮岳門', leader.role.id);
    guild.level = 4;
    addMember(r, guild, holder.role.id);
    while (!contendOf(r, guild)) {
        time += 24 * 3600000;
        passServerTime(r);
    }
    const contend = contendOf(r, guild)!;
    settleFort(r, contend, 7, holder.role.id, true);
    dropMember(r, guild, holder.role.id, false);
    const score = scoreOf(
        r,
        contend.sides.find(it => it.guild === guild.id)!,
    );
    assert.deepEqual([contend.holders[7], score], [undefined, s_guild_contend.Ins.Query(7)!.sroce]);
});
