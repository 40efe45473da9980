import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { ATTR, GetWFmlGift } from '#game';
import { DOOR_MAP } from '#late';
import { bracket, guildsInStage, isBetting } from './game/championship';
import { battleOf, breakNode, isFightTime, opponentOf, standingNodes } from './game/guildBattle';
import { addMember, guildOf, rankedGuilds } from './game/guilds';
import { giftOf } from './game/items';
import { mailsOf } from './game/mail';
import { passServerTime } from './game/schedule';
import { StandIn } from './server';
import { addRole } from './testRoles';

// A Saturday
let time = Date.parse('2027-01-09T09:00:00+08:00');
let standIn: StandIn;

before(() => {
    standIn = new StandIn({ time: () => time, seed: 1 });
});
after(() => standIn.close().catch(() => {}));

function passTo(moment: string): void {
    time = Date.parse(`2027-01-${moment}:00+08:00`);
    passServerTime(standIn.realms[0]);
}

test('the championship runs each weekend; its pairs stand from the start, whoever has more points goes on, and members are paid', () => {
    const [r] = standIn.realms,
        me = addRole(standIn, 'ash', { [ATTR.level]: 80 }),
        mails = () => mailsOf(me).filter(it => it.title === '週末公會戰獎勵'),
        names = (stage: number) => bracket(r)[stage].map(it => it?.name);
    passTo('09T09:30');
    assert.equal(isBetting(r), false);
    const weakest = rankedGuilds(r)[6];
    addMember(r, weakest, me.role.id);
    passTo('09T10:30');
    const pairs = names(0);
    assert.deepEqual([isBetting(r), isFightTime(r), pairs.length], [true, false, 16]);
    assert.equal(guildsInStage(r).length, 15);
    const rival = opponentOf(r, weakest)!;
    assert.equal(rival.name, pairs[pairs.indexOf(weakest.name) + 1]);
    // Power that is gained later doesn't change the pairs.
    me.role.attrs[ATTR.battlePower] = 1e9;
    passTo('09T11:30');
    assert.deepEqual([names(0), isFightTime(r), opponentOf(r, weakest)!.name], [pairs, true, rival.name]);
    for (const node of standingNodes(DOOR_MAP.players, battleOf(r, weakest).players)) breakNode(r, weakest, node);
    passTo('09T13:05');
    assert.ok(names(1).includes(weakest.name));
    assert.deepEqual([battleOf(r, weakest).points, opponentOf(r, weakest)!.id === rival.id], [0, false]);
    assert.equal(mails().length, 0);
    passTo('09T22:00');
    assert.equal(bracket(r).length, 5);
    const reached = bracket(r).filter(all => all.some(it => it?.id === guildOf(r, me.role.id)!.id)).length,
        [mail] = mails();
    assert.deepEqual(mail.items, giftOf(GetWFmlGift(reached)));
    passTo('11T00:05');
    assert.equal(isBetting(r), false);
});
