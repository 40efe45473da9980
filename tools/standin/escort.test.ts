import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { ACT_TYPE, ATTR, DART_PER_ROB_MIN_VAL } from '#game';
import { getDartMoney, MsgQOLM } from '#late';
import { answers } from './game/answers';
import { playerFights } from './game/battle/activities';
import type { Connection } from './game/Connection';
import { preyOf } from './replies/copies/escort';
import { StandIn } from './server';
import { addRole, addVeteran } from './testRoles';

let time = Date.parse('2027-01-06T12:05:00+08:00'),
    standIn: StandIn;

before(() => {
    standIn = new StandIn({ time: () => time, seed: 1 });
});
after(() => standIn.close().catch(() => {}));

test("an absent player's cart keeps its number on the whole way, and can't be robbed after it", () => {
    const [ash, bay] = ['ash', 'bay'].map(name => addVeteran(standIn, name)),
        numberOfCart = () => preyOf(bay).find(it => it.owner.id === ash.role.id)?.dartId;
    answers.get(`${MsgQOLM.StartShipDart.type}/${MsgQOLM.StartShipDart.op}`)!.act(ash);
    const first = numberOfCart();
    assert.ok(first);
    time += 70000;
    assert.equal(numberOfCart(), first);
    time += 600000;
    assert.equal(numberOfCart(), undefined);
});

test('each robber takes his share of the whole load', () => {
    const cat = addRole(standIn, 'cat', { [ATTR.level]: 100 }),
        robbers = ['dan', 'eve', 'fox'].map(name => addVeteran(standIn, name)),
        cartFor = (c: Connection) => preyOf(c).find(it => it.owner.id === cat.role.id)!,
        least = (getDartMoney(100, 1) * DART_PER_ROB_MIN_VAL) / 10000;
    answers.get(`${MsgQOLM.StartShipDart.type}/${MsgQOLM.StartShipDart.op}`)!.act(cat);
    const loads = robbers.map(c => {
        const { money, dartId } = cartFor(c);
        playerFights.get(ACT_TYPE.dartRob)!(c, cat.role.id, dartId);
        return money;
    });
    assert.ok(loads[0] - loads[1] >= least && loads[1] - loads[2] >= least, String(loads));
});
