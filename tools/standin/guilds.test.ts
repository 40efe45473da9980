import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { ACTIVITY, ATTR, DAY_SECONDS, FAMILY_RACE_CFG, GOAL, GUILD_JOB, HOUR_SECONDS, HUNT_BOSS_OPEN_LEV, TASK_TYPE } from '#game';
import { GUILD_RESULT, JOIN_CONDITION, s_red_envelope, s_red_envelope_lev_up } from '#late';
import { goalsOf, setProgress } from './game/achievements';
import { claimStep } from './game/announcements';
import { battleOf } from './game/guildBattle';
import {
    addContribution,
    addMember,
    apply,
    can,
    dropApplication,
    dropMember,
    foundGuild,
    guildOf,
    guildsOf,
    lastSeen,
    leaderOf,
    maxMembers,
    memberOf,
    rankedGuilds,
    refusal,
    worship,
} from './game/guilds';
import { addHuntPoints, huntPointsOfGuild } from './game/hunt';
import { giftOf, summed } from './game/items';
import { mailsOf } from './game/mail';
import { findPeople, personOf } from './game/people';
import { playerOf } from './game/players';
import { attack, raceOf } from './game/races';
import { passServerTime } from './game/schedule';
import { currentTask } from './game/tasks';
import { StandIn } from './server';
import { addRole } from './testRoles';

/**
 * A Wednesday noon at UTC+8. The server reads this variable through a closure, so assigning to it
 * is enough to move the server's time.
 */
let time = Date.parse('2027-01-06T12:00:00+08:00');
let standIn: StandIn;

before(() => {
    standIn = new StandIn({ time: () => time, seed: 1 });
});
after(() => standIn.close().catch(() => {}));

/**
 * Moves the clock in a single jump and only then lets the realm catch up, so whatever falls due in
 * between is handled late: pass(2) adds 120000 ms at once.
 */
function pass(minutes: number): void {
    time += minutes * 60000;
    passServerTime(standIn.realms[0]);
}

test('the simulated players form a dozen guilds, of which some are full, one asks each condition and one has lost its leader', () => {
    const [r] = standIn.realms,
        all = guildsOf(r);
    assert.equal(all.length, 12);
    for (const guild of all) {
        assert.equal(guild.members.filter(it => it.job === GUILD_JOB.leader).length, 1);
        assert.ok(guild.members.length <= maxMembers(guild), guild.name);
        // The member list and the lookup by player must lead to the same guild object, not just to
        // equal ones.
        assert.ok(guild.members.every(it => guildOf(r, it.id) === guild));
    }
    assert.ok(all.filter(it => it.members.length === maxMembers(it)).length >= 2);
    assert.deepEqual(new Set(all.map(it => it.condition.type)), new Set(Object.values(JOIN_CONDITION)));
    // The impeachment test below picks its guild by this same absence of 72 hours.
    assert.equal(all.filter(it => r.now - lastSeen(r, leaderOf(it)) >= 72 * HOUR_SECONDS).length, 1);
    assert.ok(findPeople(r, { inGuild: false }).some(it => it.level >= 60));
});

test('a guild admits at once or by its officers, refuses who falls short, and whoever leaves must wait', () => {
    // Level 65 falls short of a guild that asks for 70. Room is checked as well, since a full
    // guild could be refused for that reason instead of its condition.
    const [r] = standIn.realms,
        me = addRole(standIn, 'ash', { [ATTR.level]: 65 }),
        guilds = rankedGuilds(r),
        withCondition = (type: number, value = 0) =>
            guilds.find(it => it.condition.type === type && it.condition.value >= value && it.members.length < maxMembers(it))!;
    assert.equal(refusal(r, withCondition(JOIN_CONDITION.level, 70), me.role.id), GUILD_RESULT.condition);
    assert.equal(
        refusal(
            r,
            guilds.find(it => it.members.length === maxMembers(it)),
            me.role.id,
        ),
        GUILD_RESULT.full,
    );
    assert.equal(refusal(r, undefined, me.role.id), GUILD_RESULT.noSuchGuild);

    const asked = withCondition(JOIN_CONDITION.consent);
    apply(r, asked, me.role.id);
    // Applying alone makes no member; the consent comes while the next two minutes pass.
    assert.equal(guildOf(r, me.role.id), undefined);
    pass(2);
    assert.equal(guildOf(r, me.role.id), asked);
    assert.ok(!can(asked, me.role.id, 'canDelMem') && can(asked, leaderOf(asked).id, 'canDelMem'));

    dropMember(r, asked, me.role.id, false);
    assert.equal(refusal(r, withCondition(JOIN_CONDITION.free), me.role.id), GUILD_RESULT.mustWait);
    // 241 minutes, one more than four hours: the same question that was just answered with
    // mustWait is now answered with done.
    pass(4 * 60 + 1);
    assert.equal(refusal(r, withCondition(JOIN_CONDITION.free), me.role.id), GUILD_RESULT.done);
});

test('two players apply to a new guild, its worships raise it, and it ends with its last member', () => {
    const [r] = standIn.realms,
        me = addRole(standIn, 'elm', { [ATTR.level]: 80 }),
        guild = foundGuild(r, '試劍堂', me.role.id);
    guild.condition = { type: JOIN_CONDITION.level, value: 60 };
    pass(1);
    assert.equal(guild.applications.length, 2);
    assert.ok(guild.applications.every(it => personOf(it.id)!.level >= 60));
    // The ids are copied before the applications are dropped, so that the next minute's applicants
    // can be shown to be other people.
    const refused = guild.applications.map(it => it.id);
    for (const id of refused) dropApplication(guild, id);
    pass(1);
    assert.ok(guild.applications.length && !guild.applications.some(it => refused.includes(it.id)));

    const member = memberOf(guild, me.role.id)!;
    for (let i = 0; i < 14; i++) worship(r, guild, member, 3);
    // Over 14 worships, 70 activity and 16800 points come to 5 and 1200 for each.
    assert.deepEqual([guild.level, guild.exp, guild.day.activity, member.points], [2, 200, 70, 16800]);

    // The founder is still the only member, as applicants were never admitted, so his leaving
    // empties the guild and must remove it from the realm's list.
    dropMember(r, guild, me.role.id, false);
    assert.ok(!guildsOf(r).includes(guild) && !guildOf(r, me.role.id));
});

test('an impeachment ends when whoever called for it leaves, and the minutes go on', () => {
    const [r] = standIn.realms,
        guild = guildsOf(r).find(it => r.now - lastSeen(r, leaderOf(it)) >= 72 * HOUR_SECONDS)!,
        leader = leaderOf(guild),
        me = addRole(standIn, 'fir', { [ATTR.level]: 80 });
    addMember(r, guild, me.role.id);
    // The realm counts in seconds, so this runs out in one minute and the two minutes passed below
    // go beyond it. With the caller gone, the old leader must keep his place.
    guild.impeachment = { by: me.role.id, until: r.now + 60 };
    dropMember(r, guild, me.role.id, false);
    pass(2);
    assert.deepEqual([guild.impeachment, leaderOf(guild)], [undefined, leader]);
});

test('a real leader who has lost his guild to another member reads of it', () => {
    const [r] = standIn.realms,
        [lost, heir] = ['lost', 'heir'].map(name => addRole(standIn, name, { [ATTR.level]: 90 })),
        guild = foundGuild(r, '離人館', lost.role.id);
    addMember(r, guild, heir.role.id);
    // The same deadline as in the test before, but here the caller stays a member and so takes
    // over the guild.
    guild.impeachment = { by: heir.role.id, until: r.now + 60 };
    pass(2);
    assert.equal(leaderOf(guild).id, heir.role.id);
    assert.match(mailsOf(lost).at(-1)!.text, /heir/);
});

test('on a weekday each guild that fills a team has an opponent, whether their number is odd or even', () => {
    const [r] = standIn.realms,
        roles = ['yew', 'fig', 'bay', 'box', 'gum', 'may'].map(name => addRole(standIn, name, { [ATTR.level]: 80 }).role.id);
    // Each round adds one guild of three, which turns an odd number of teams into an even one or
    // the reverse, so both cases are met.
    for (const [first, ...others] of [roles.slice(0, 3), roles.slice(3)]) {
        const guild = foundGuild(r, `盟${first}`, first);
        for (const id of others) addMember(r, guild, id);
        // When all tests run in order, the clock stands at Wednesday 16:09 before this loop, so
        // the two checks fall on Thursday and Friday.
        pass(24 * 60);
        assert.deepEqual(
            guildsOf(r).filter(it => it.members.length >= 3 && !battleOf(r, it).rival),
            [],
        );
    }
});

test('a week’s hunt pays by the guild’s place, and the leader more; a guild that may not hunt yet has no points', () => {
    const [r] = standIn.realms,
        [leader, member] = ['oak', 'ivy'].map(name => addRole(standIn, name, { [ATTR.level]: 80 })),
        guild = foundGuild(r, '獵風堂', leader.role.id);
    addMember(r, guild, member.role.id);
    addMember(r, guild, findPeople(r, { inGuild: false })[0].id);
    // Checked before the level is raised: below HUNT_BOSS_OPEN_LEV the guild's sum is zero
    // whatever its members have.
    assert.equal(huntPointsOfGuild(r, guild), 0);
    guild.level = HUNT_BOSS_OPEN_LEV;
    addHuntPoints(r, leader.role.id, 100000);
    // Four days lead from Friday over the weekend into Tuesday, past the end of the week that is
    // paid for.
    pass(4 * 24 * 60);
    const [most, less] = [leader, member].map(c =>
        mailsOf(c)
            .filter(it => it.title === '狩獵排行獎勵')
            .flatMap(it => it.items),
    );
    // Compares the number of item entries, not their amounts.
    assert.ok(less.length && most.length > less.length);
});

test('what was paid for and not claimed comes by mail at midnight, once: a guild task, wins in the guild battle', () => {
    const [r] = standIn.realms,
        c = addRole(standIn, 'elm', { [ATTR.level]: 80 });
    foundGuild(r, '晨曦堂', c.role.id);
    const task = currentTask(c, TASK_TYPE.guildBuilding)!;
    setProgress(c, task.ach_id1, { reached: task.ach_val1 });
    setProgress(c, GOAL.guildBattleWins, { reached: 5 });
    // Two midnights go by, so a second payment would show up as additional mails.
    pass(2 * 24 * 60);
    const mails = mailsOf(c).filter(it => it.title === '未領取的禮包');
    // Five wins must reach every goal of that type, as the gifts of all of them are expected in
    // one mail. Equal items are summed, and the order of the two mails counts.
    assert.deepEqual(
        mails.map(it => it.items),
        [goalsOf(GOAL.guildBattleWins).flatMap(it => giftOf(it.GiftID)), giftOf(task.gift_id)].map(summed),
    );
});

test('whoever leaves his guild keeps the awards of the day’s contribution', () => {
    const [r] = standIn.realms,
        c = addRole(standIn, 'oak', { [ATTR.level]: 80 }),
        guild = foundGuild(r, '暮雲堂', c.role.id);
    addContribution(r, guild, memberOf(guild, c.role.id)!, 120);
    // He was the only member, so the guild ends too; the claim can't depend on its still being
    // there.
    dropMember(r, guild, c.role.id, false);
    assert.equal(claimStep(c, ACTIVITY.guildContribution, 0).length, 1);
});

test('each raise adds the first money of an envelope once more, wherever it comes from', () => {
    for (const type of Object.keys(s_red_envelope.Ins.dicData).map(Number))
        for (let level = 1; level <= 4; level++)
            assert.equal(s_red_envelope_lev_up.Ins.QueryByLev(level)!.red_num1, (level + 1) * s_red_envelope.Ins.Query(type)!.totalmoney);
});

test('whoever looks late finds the guild’s race as it stands by then, and it pays once, also when the clock skips its end', () => {
    const [r] = standIn.realms,
        guild = guildsOf(r).find(it => it.level >= FAMILY_RACE_CFG.condition.open_guild_lev)!,
        role = addRole(standIn, 'gale', { [ATTR.level]: 90 });
    addMember(r, guild, role.role.id);
    // Leads to 21:00 of the next day: from 16:09, 86400 - 58140 + 75600 = 103860 seconds, or 1731
    // minutes.
    pass((DAY_SECONDS - r.store.clock.timeOfDay + 21 * HOUR_SECONDS) / 60);
    // Whole days keep the hour at 21:00 until a day with a race comes.
    while (!raceOf(r, guild)) pass(DAY_SECONDS / 60);
    const race = raceOf(r, guild)!;
    assert.ok(race.attacks.length > 10 && race.defences.length > 10);
    attack(r, race, playerOf(role), 1, 1);
    // Jumps from 21:00 to 02:00 in one step, over the race's end and midnight. The extra minute
    // would reveal a second payment.
    pass(5 * 60);
    pass(1);
    assert.deepEqual(
        ['公會賽獎勵', '未領取的禮包'].map(title => mailsOf(role).filter(it => it.title === title).length),
        [1, 1],
    );
});
