import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { ACT_TYPE, RANK_TYPE, s_map, TROOP } from '#game';
import { MsgVX2 } from '#late';
import { answers, commands } from './game/answers';
import { makeBattle } from './game/battle/maker';
import { troopOf } from './game/formations';
import { rankListFor } from './game/rankings';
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
    const firstTeam = () => trialBattles(c, s_map.Ins.Query(5999999 + 1301)!)[0].team.map(it => it.card),
        before = firstTeam();
    troopOf(c, TROOP.godTrial).orders = [2, 1, 3];
    assert.notDeepEqual(firstTeam(), before, 'The first team after a change of the order');
});

test('in a season players meet those of their own tier', () => {
    const players = [30, 1307].map((floor, i) => {
        const c = addVeteran(standIn, `climber ${i}`);
        if (!i) commands.get('day')!.act(c, '10');
        goToFloor(c, ACT_TYPE.godTrial, floor);
        answers.get(`${MsgVX2.SendaiCSBattleSignUp.type}/${MsgVX2.SendaiCSBattleSignUp.op}`)!.act(c);
        return c;
    });
    const [low, high] = players.map(c => rankListFor(c, RANK_TYPE.godTrialSeason));
    assert.ok(low.some(it => it.player.id === players[0].role.id) && low.every(it => it.value < 100));
    assert.ok(high.some(it => it.player.id === players[1].role.id) && high.every(it => it.value >= 1200));
});
