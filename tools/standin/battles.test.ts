import assert from 'node:assert/strict';
import { after, test } from 'node:test';
import { ACT_TYPE, ATTR, ITEM, MsgML, s_map } from '#game';
import { answers } from './game/answers';
import { progressOf } from './game/battle/activities';
import { offerAward } from './game/battle/awards';
import { makeBattle } from './game/battle/maker';
import type { Connection } from './game/Connection';
import { beforeLogin } from './game/hooks';
import { mailsOf } from './game/mail';
import { passTime, setAttr } from './game/role';
import { StandIn } from './server';
import { addVeteran } from './testRoles';

const standIn = new StandIn({ time: () => Date.parse('2027-01-06T23:59:50+08:00'), seed: 1 });
after(() => standIn.close().catch(() => {}));

function act(c: Connection, message: { type: number; op: number }, ...values: unknown[]): void {
    answers.get(`${message.type}/${message.op}`)!.act(c, ...values);
}

test('a fight that is won before midnight and paid after it uses up none of the new day', () => {
    const c = addVeteran(standIn, 'ash'),
        [boss] = s_map.Ins.GetMapArr(ACT_TYPE.personalBoss)[0] as number[],
        [pets] = s_map.Ins.GetMapArr(ACT_TYPE.petChallenge)[0] as number[];
    setAttr(c, ATTR.battlePower, 90000000);
    passTime(c);
    const features = c.role.features as any;
    function fought(map: number, isLate: boolean, count: () => unknown): unknown {
        act(c, MsgML.Create_BattleReq, map, 0, 0, 0);
        if (isLate) standIn.passTime(86400);
        passTime(c);
        act(c, MsgML.CreateBattleAwardReq, features.battleAward.lastId, 0, false);
        return count();
    }
    for (const [map, count, uses] of [
        [boss, () => progressOf(c, ACT_TYPE.personalBoss, boss)?.nAmount, [0, 1]],
        [pets, () => features.petPasses[pets].isFought, [false, true]],
    ] as const)
        assert.deepEqual([fought(map, true, count), fought(map, false, count)], uses, `Map ${map}`);
});

test('what a battle that cannot be fought again has won comes by mail when its end was not seen', () => {
    const c = addVeteran(standIn, 'elm'),
        gains: [number, number][] = [[ITEM.pkPoints, 20]],
        mails = () => mailsOf(c).length,
        before = mails();
    offerAward(c, { gains });
    offerAward(c, { gains });
    assert.equal(mails(), before + 1, 'After the next battle');
    beforeLogin.run(c);
    beforeLogin.run(c);
    assert.equal(mails(), before + 2, 'After a login');
});

test('foes hit harder from their rage round on', () => {
    const side = [{ card: 3000050, slot: 0, power: 100, skills: [] }],
        healthAfter = (rounds: number) => [0, 3].map(rageRound => makeBattle(side, side, 1, rounds, rageRound).hp[0]),
        [[calm, early], [calmLate, raging]] = [2, 3].map(healthAfter);
    assert.deepEqual([calm === early, raging < calmLate], [true, true]);
});
