import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { MsgQOLM } from '#late';
import { answers } from './game/answers';
import { preyOf } from './replies/copies/escort';
import { StandIn } from './server';
import { addVeteran } from './testRoles';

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
