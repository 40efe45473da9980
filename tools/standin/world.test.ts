import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { ATTR, CARD_KIND, DAY_SECONDS, HERO_SLOT, ITEM, _MAX_NAMESIZE, PRIVILEGE_CARD, RANK_TYPE, s_card, USER_CARD_ATTR } from '#game';
import { makeBattle } from './game/battle/maker';
import { teamOfPlayer } from './game/battle/teams';
import { commands } from './game/answers';
import { cardsOfKind, setKindField, slotOf } from './game/cards';
import { freeVip } from './game/freeVip';
import { deliveries, mailsOf, sendMail } from './game/mail';
import { idleGains } from './game/idleGains';
import { findPeople, isPersonOnline, people, tiesOf } from './game/people';
import { findPlayer, lookInfo, playerOf, roleOf, userInfo } from './game/players';
import { extendCard } from './game/privileges';
import { payRankAwards, placeIn, rankGift, ranking, rankList } from './game/rankings';
import { makeVeteran } from './game/role';
import { daily, eachServerMinute } from './game/schedule';
import { dailyState } from './game/state';
import { StandIn } from './server';
import { addRole, addVeteran } from './testRoles';

// People, clock, mail and rankings, with nobody connected.

const WEDNESDAY_NOON = Date.parse('2027-01-06T12:00:00+08:00');
const RANKING = 999001,
    SPENT = 999002,
    AWARDED = 1;

const log: string[] = [];
let standIn: StandIn;

daily('21:15', r => r.serverId === 1 && log.push(`evening ${r.store.clock.day}`));
daily('24:00', r => r.serverId === 1 && log.push(`end of ${r.store.clock.day}`));
daily('00:00', r => r.serverId === 1 && log.push(`begin of ${r.store.clock.day}`));
daily('12:00', r => r.serverId === 1 && log.push('Friday'), [5]);
eachServerMinute((r, minutes) => r.serverId === 1 && minutes > 1 && log.push(`${minutes} minutes`));

before(() => {
    standIn = new StandIn({ time: () => WEDNESDAY_NOON, seed: 1 });
});
after(() => standIn.close().catch(() => {}));

test('simulated players have names, looks and cards that exist, and are found by what is asked of them', () => {
    const [r, other] = standIn.realms,
        all = [...people(1), ...people(2)];
    assert.equal(new Set(all.map(it => it.name)).size, all.length);
    for (const it of all) {
        assert.ok(Buffer.byteLength(it.name) < _MAX_NAMESIZE);
        for (const card of [...it.cards.filter(Boolean), ...Object.values(it.looks).map(look => look.card)])
            assert.ok(s_card.Ins.Query(card), `card ${card}`);
        assert.equal(userInfo(r, it).u8UserLev, it.level);
    }
    const near = findPeople(r, { level: 70, online: true, single: true, sex: 2 }, 3);
    assert.ok(near.length === 3 && near.every(it => Math.abs(it.level - 70) < 20 && it.sex === 2 && isPersonOnline(r, it)));
    Object.assign(tiesOf(r, near[0].id), { spouse: 5, guild: 7 });
    assert.ok(!findPeople(r, { single: true }).includes(near[0]) && !findPeople(r, { inGuild: false }).includes(near[0]));
    assert.deepEqual(findPeople(r, { inGuild: true }), [near[0]]);
    assert.equal(findPeople(other).length, people(2).length);
    assert.equal(findPlayer(other, near[0].id), near[0]);
    // Nobody lives on a server that isn't in the list.
    assert.equal(findPlayer(r, near[0].id + 5000), undefined);
    assert.ok(lookInfo(people(1)[0], [CARD_KIND.mount, CARD_KIND.wing]).trainCards.length <= 2);
});

test('any two players can fight, and the better team wins', () => {
    const [best, , , , , fair] = people(1),
        veteran = addRole(standIn, 'veteran');
    makeVeteran(veteran);
    for (const formation of [0, 10, 11, 12]) {
        const team = teamOfPlayer(best, formation);
        assert.ok(team.length === 7 && team.some(it => it.slot === HERO_SLOT && it.skills.length > 1));
        assert.ok(makeBattle(team, teamOfPlayer(people(1)[60], formation), 1).isWon);
    }
    const gods = [10, 11, 12].flatMap(it => teamOfPlayer(fair, it).filter(({ card }) => card > 24000000));
    assert.equal(new Set(gods.map(it => it.card)).size, gods.length, 'each god fights in one of the three teams');
    const own = playerOf(veteran),
        beats = (level: number) => makeBattle(teamOfPlayer(own), teamOfPlayer(findPeople(veteran, { level })[0]), 1).isWon;
    assert.deepEqual([beats(own.level - 20), beats(own.level + 20)], [true, false]);
});

test('what is due at a time of day happens once and in order, also when the clock leaps', () => {
    log.length = 0;
    standIn.passTime(9 * 3600 + 14 * 60);
    assert.deepEqual(log.splice(0), ['554 minutes']);
    standIn.passTime(60);
    standIn.passTime(59);
    assert.deepEqual(log.splice(0), ['evening 1']);
    standIn.passTime(2 * DAY_SECONDS);
    assert.deepEqual(log.splice(0), [
        'end of 1',
        'begin of 2',
        'evening 2',
        'end of 2',
        'begin of 3',
        'Friday',
        'evening 3',
        '2880 minutes',
    ]);
});

test('#time goes to the next such time, and #merge sets the day of the merge', () => {
    const c = addRole(standIn, 'clock'),
        { clock } = standIn.store,
        day = clock.day;
    const say = (line: string) => commands.get(line.split(' ')[0])!.act(c, ...line.split(' ').slice(1));
    assert.equal(clock.mergeDay, 0);
    say('time 2330');
    assert.deepEqual([clock.day, clock.timeOfDay], [day, 23.5 * 3600]);
    say('time 1105');
    assert.deepEqual([clock.day, clock.timeOfDay], [day + 1, 11 * 3600 + 300]);
    say('merge 2');
    assert.equal(clock.mergeDay, 3);
    say('merge -1');
    assert.equal(clock.mergeDay, 0);
});

test('mail reaches a player who is away, and is recorded for simulated ones too', () => {
    const c = addRole(standIn, 'away'),
        [r] = standIn.realms;
    sendMail(r, c.role.id, '一二三四五六七八九十多', 'text', [
        [ITEM.money, 5],
        [0, 1],
    ]);
    const mail = mailsOf(c).at(-1)!;
    assert.deepEqual([mail.title, mail.items, mail.got], ['一二三四五六七八九十', [[ITEM.money, 5]], 0]);
    sendMail(r, people(1)[3].id, 'sold', '', [[ITEM.money, 7]]);
    assert.deepEqual(deliveries(r).at(-1)!.to, people(1)[3].id);
});

test('a kind of looks is ranked by the card that carries its rank, whichever is worn', () => {
    const c = addVeteran(standIn, 'dresser'),
        [r] = standIn.realms,
        kind = CARD_KIND.wing,
        entry = () => rankList(r, RANK_TYPE.wings).find(it => it.player.id === c.role.id),
        before = entry();
    assert.ok(before);
    setKindField(c, kind, USER_CARD_ATTR.EQUIPED_CARD, cardsOfKind(c, kind).find(it => it.ID !== slotOf(c, kind).worn)!.ID);
    assert.deepEqual([entry()?.value, entry()?.place], [before.value, before.place]);
});

test("a day's counts stand until its last second, also of a player who is away", () => {
    const c = addRole(standIn, 'spender'),
        [r] = standIn.realms,
        spent = dailyState('spentInTest', () => ({ total: 0 })),
        totals: number[] = [];
    ranking(SPENT, player => (player.role ? spent(player.role).total : 0));
    daily('24:00', it => it === r && totals.push(rankList(r, SPENT)[0]?.value ?? 0));
    spent(c).total = 30;
    standIn.passTime(2 * DAY_SECONDS);
    assert.deepEqual([...totals, spent(c).total], [30, 0, 0]);
});

test('daily counts that an older build kept without their day are of the day on which the role last played', () => {
    const roles = ['today', 'yesterday'].map(name => addRole(standIn, name).role),
        { day } = standIn.store.clock;
    roles.forEach((role, i) => Object.assign(role, { day: day - i, features: { freeVip: { exp: 7, taken: 1, daily: 6 } } }));
    const later = new StandIn({ time: () => WEDNESDAY_NOON, seed: 1, state: standIn.store.state });
    assert.deepEqual(
        roles.map(({ id }) => freeVip(roleOf(later.realms[0], id)!)),
        [6, 0].map(daily => ({ exp: 7, taken: 1, daily })),
    );
    later.close().catch(() => {});
});

test('real and simulated players share a ranking, whose places pay by mail', () => {
    const c = addRole(standIn, 'ranked', { [ATTR.level]: 250 }),
        [r, other] = standIn.realms;
    ranking(RANKING, player => player.level, { isShared: true, places: 50 });
    ranking(AWARDED, player => (player.role ? player.level : 0));
    assert.deepEqual([placeIn(r, RANKING, c.role.id), placeIn(other, RANKING, c.role.id)], [0, 0]);
    assert.equal(rankList(other, RANKING).length, 50);
    assert.equal(rankList(r, 123456).length, 0);
    assert.equal(rankGift(AWARDED, 0, 2000), 1301);
    assert.equal(rankGift(AWARDED, 0, 250), 1306, 'too low a value earns a lower bracket');
    assert.equal(rankGift(AWARDED, 100), 0);
    const had = mailsOf(c).length;
    payRankAwards(r, AWARDED, '排名獎勵', '今日的排名');
    assert.equal(mailsOf(c).length, had + 1);
});

test('the gifts of a paid card come by mail for each day that its owner stays away', () => {
    const c = addRole(standIn, 'sleeper'),
        gifts = () => mailsOf(c).filter(it => it.title === '未領取的禮包').length;
    extendCard(c, PRIVILEGE_CARD.plainMonth);
    const counts = [1, 2, 3].map(() => {
        standIn.passTime(DAY_SECONDS);
        return gifts();
    });
    assert.deepEqual(counts, [1, 2, 3]);
});

test('a chest that is opened each quarter of an hour gives what it gives after two hours', () => {
    const c = addRole(standIn, 'often', { [ATTR.mainMap]: 100010 }),
        quarter = 15 * 60;
    const openedEach = (pause: number) => {
        const sums: Record<number, number> = {};
        for (let time = 0; time < 8 * quarter; time += pause)
            for (const [type, count] of idleGains(c, pause, time)) sums[type] = (sums[type] ?? 0) + count;
        return sums;
    };
    assert.deepEqual(openedEach(quarter), openedEach(8 * quarter));
});
