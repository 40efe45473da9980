import assert from 'node:assert/strict';
import { after, test } from 'node:test';
import { ACT_TYPE, ATTR, MsgML, s_map } from '#game';
import { answers } from './game/answers';
import { progressOf } from './game/battle/activities';
import { passTime, setAttr } from './game/role';
import { StandIn } from './server';
import { addVeteran } from './testRoles';

const standIn = new StandIn({ time: () => Date.parse('2027-01-06T23:59:50+08:00'), seed: 1 });
after(() => standIn.close().catch(() => {}));

test('a fight that is won before midnight and paid after it uses up none of the new day', () => {
    const c = addVeteran(standIn, 'ash'),
        [map] = s_map.Ins.GetMapArr(ACT_TYPE.personalBoss)[0] as number[],
        act = (message: { type: number; op: number }, ...values: unknown[]) =>
            answers.get(`${message.type}/${message.op}`)!.act(c, ...values);
    setAttr(c, ATTR.battlePower, 90000000);
    passTime(c);
    c.isInGame = true;
    const fought = (isLate: boolean) => {
        act(MsgML.Create_BattleReq, map, 0, 0, 0);
        if (isLate) standIn.passTime(20);
        passTime(c);
        act(MsgML.CreateBattleAwardReq, (c.role.features.battleAward as { lastId: number }).lastId, 0, false);
        return progressOf(c, ACT_TYPE.personalBoss, map)?.nAmount;
    };
    assert.deepEqual([fought(true), fought(false)], [0, 1]);
});
