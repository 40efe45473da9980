import assert from 'node:assert/strict';
import { test } from 'node:test';
import { InBuffer, NetMgr } from '#core';
import {
    ATTR,
    CARD_ATTR,
    DATA_SET,
    E_SKILLUP_FAIL_REASON,
    ITEM,
    MsgBuddy,
    RoleSkillMgr,
    s_show_achieve,
    s_skill,
    s_skill_soul_attr,
    SerTimeMgr,
    UserInfoFlag,
    UserInfoMgr,
    VQCardInfoMgr,
    VQComAttrMgr,
} from '#game';
import { loadTables } from '../../tools/standin/game/tables';

loadTables();

test('the own badges are asked for once, whatever the server answers', t => {
    const send = t.mock.method(NetMgr, 'SendMsgToServer', () => true);
    VQComAttrMgr.Ins.QueryDataSet(DATA_SET.identity)[ATTR.id] = 5;
    UserInfoFlag.Ins.Init();
    // The record of somebody else.
    MsgBuddy.reply46.handle(new InBuffer(new Uint8Array([1, 9])));
    UserInfoFlag.Ins.UpdateOp();
    assert.equal(send.mock.callCount(), 1);
});

test('a value earns the badge of its kind of rule', t => {
    t.mock.getter(SerTimeMgr.Ins, 'NowRelSec', () => 1000);
    const cases: [type: number, value: number, shown: number | undefined][] = [
        [1, 1000, undefined],
        [1, 1001, 1],
        [3, 0, undefined],
        [3, 99, 15],
        [12, -1, undefined],
        [12, 0, 1],
        [12, 3, 10],
        [12, 100, undefined],
        [15, 6000028, 10],
        [15, 6000029, 30],
        [23, 1, undefined],
    ];
    for (const [type, value, shown] of cases)
        assert.equal(s_show_achieve.Ins.Query(UserInfoMgr.Ins.getShowIdByTypeId(type, value))?.achVal, shown, `${type}: ${value}`);
});

test('a skill at its last level can gain all stars', () => {
    const top = s_skill.Ins.GetSkillMaxLev(1001001),
        souls = s_skill_soul_attr.Ins;
    for (let star = 1; star <= souls.GetMaxLev(); star++) assert.ok(souls.Query(1, star)!.skill_lev_req <= top, `star ${star}`);
});

test('the plan for all skills raises the lowest first, as far as money and level go', t => {
    const attrs: Record<number, unknown> = { [CARD_ATTR.mainSkill]: 1001002, [CARD_ATTR.skillMap]: { 1: 1002001 } };
    t.mock.method(VQCardInfoMgr.Ins, 'GetHeroInfo', () => ({ GetAttr: (id: number) => attrs[id] }));
    const { NONE, LEVEL_LIMIT, COST_LESS } = E_SKILLUP_FAIL_REASON,
        skills = RoleSkillMgr.Ins;
    for (const [money, level, cost, levels, reason] of [
        [799, 9, 0, [2, 1], COST_LESS],
        [1400, 9, 1400, [3, 2], COST_LESS],
        [99999, 2, 2600, [3, 3], LEVEL_LIMIT],
    ] as const) {
        Object.assign(VQComAttrMgr.Ins.QueryDataSet(DATA_SET.player), { [ITEM.money]: money, [ATTR.level]: level });
        assert.equal(skills.UpOnceCost(), cost);
        assert.deepEqual(
            skills
                .UpOnceArr()
                .sort(skills.sortPosAsc)
                .map(it => it.lev),
            levels,
        );
        assert.equal(skills.getFailReason(skills.UpOnceArr()), reason);
    }
    assert.equal(skills.getFailReason([]), NONE);
});
