import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { ACT_TYPE, s_map } from '#game';
import { makeBattle } from './game/battle/maker';
import { goToFloor, trialBattles } from './replies/copies/towers';
import { StandIn } from './server';
import { addVeteran } from './testRoles';

const time = Date.parse('2027-01-06T12:00:00+08:00');
let standIn: StandIn;

before(() => {
    standIn = new StandIn({ time: () => time, seed: 1 });
});
after(() => standIn.close().catch(() => {}));

test('each further team takes a share of the floor, and a veteran wins with one, two and three', () => {
    const c = addVeteran(standIn, 'ash');
    for (const [floor, teams] of [
        [801, 1],
        [1200, 1],
        [1201, 2],
        [1301, 3],
    ]) {
        goToFloor(c, ACT_TYPE.godTrial, floor);
        const map = s_map.Ins.Query(5999999 + floor)!,
            all = trialBattles(c, map);
        assert.equal(all.length, teams);
        for (const { team, foes } of all) assert.ok(makeBattle(team, foes, 1).isWon, `Floor ${floor}`);
    }
});
