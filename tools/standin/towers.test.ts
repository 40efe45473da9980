import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { ACT_TYPE, s_map } from '#game';
import { makeBattle } from './game/battle/maker';
import type { Connection } from './game/Connection';
import { beforeLogin, forVeteran } from './game/hooks';
import { roleOf } from './game/players';
import { newRole } from './game/role';
import { goToFloor, trialBattles } from './replies/copies/towers';
import { StandIn } from './server';

const time = Date.parse('2027-01-06T12:00:00+08:00');
let standIn: StandIn;

before(() => {
    standIn = new StandIn({ time: () => time, seed: 1 });
});
after(() => standIn.close().catch(() => {}));

function addVeteran(): Connection {
    standIn.store.create('ash', 'secret');
    const account = standIn.store.find('ash')!;
    account.roles[1] = newRole(account.uid * 100 + 1, 'ash', 1, 2, 0);
    const c = roleOf(standIn.realms[0], account.roles[1].id)!;
    beforeLogin.run(c);
    forVeteran.run(c);
    return c;
}

test('each further team takes a share of the floor, and a veteran wins with one, two and three', () => {
    const c = addVeteran();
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
