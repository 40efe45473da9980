import assert from 'node:assert/strict';
import { after, test } from 'node:test';
import { ACT_TYPE, ATTR, ITEM, MsgML, s_map, SHOP } from '#game';
import { answers } from './game/answers';
import { progressOf, ruleOf } from './game/battle/activities';
import { offerAward } from './game/battle/awards';
import { makeBattle } from './game/battle/maker';
import type { Connection } from './game/Connection';
import { beforeLogin } from './game/hooks';
import { mailsOf } from './game/mail';
import { passTime, setAttr } from './game/role';
import { shopRules, type Good } from './game/shops';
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
        [pets, () => features.petPasses.value[pets].isFought, [false, true]],
    ] as const)
        assert.deepEqual([fought(map, true, count), fought(map, false, count)], uses, `Map ${map}`);
});

test('a fight, or a sweep, counts towards the goods that fights unlock', () => {
    const c = addVeteran(standIn, 'rue');
    for (const [shop, type] of [
        [SHOP.materialCopy, ACT_TYPE.materialCopy],
        [SHOP.personalBoss, ACT_TYPE.personalBoss],
        [SHOP.areaBoss, ACT_TYPE.areaBoss],
        [SHOP.supply, ACT_TYPE.supplyCopy],
    ]) {
        const map = s_map.Ins.QueryFst(type)!,
            rule = ruleOf(map),
            isUnlocked = (fights: number) => shopRules.get(shop)!.isUnlocked!(c, { u8Unlock: fights } as Good);
        let fights = 0;
        while (isUnlocked(fights + 1)) fights++;
        if (rule.fight) rule.fight(c, map, 0, 0);
        else rule.onWin(c, map, 0);
        assert.deepEqual([isUnlocked(fights + 1), isUnlocked(fights + 2)], [true, false], `Activity ${type}`);
    }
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
