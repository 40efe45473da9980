import assert from 'node:assert/strict';
import { test } from 'node:test';
import {
    battleRecord as record,
    BattleHelper,
    BUFF_OP,
    HIT_RESULT,
    NextTurnInfo,
    REPORT,
    ROLE_ATTR,
    SHIELD_BUFF_ID,
    type BattleRecord,
    type SKILL_INFO,
    type TURN_INFO,
} from '#game';

const [HERO, GUARD, FOE] = [7, 2, 51];
const SKILL = 2001001;

const round = (u8RoundNum: number) => record(REPORT.round, { u8RoundNum });
const turn = (user: number) => record(REPORT.turn, { user });
const begin = (user: number) => record(REPORT.skillEvent, { user, nSkillId: SKILL, u8SkillEvent: 1 });
const end = (user: number) => record(REPORT.skillEvent, { user, nSkillId: SKILL, u8SkillEvent: 2 });
const hits = (user: number, target: number, u8SkillRes: number = HIT_RESULT.plain) =>
    record(REPORT.skill, { user, target, nSkillId: SKILL, u8SkillRes });
const attr = (kind: 5 | 6 | 8 | 12, user: number, u32Val: number, I32ChgVal: number) => record(kind, { user, u32Val, I32ChgVal });

function turnsOf(...records: BattleRecord[]): TURN_INFO[] {
    const report = { CurIndex: 0, GetCurEvent: () => records[report.CurIndex], GoToNext: () => void report.CurIndex++ },
        turns: TURN_INFO[] = [];
    for (let it; (it = NextTurnInfo(report));) turns.push(it);
    return turns;
}

const places = (list: SKILL_INFO['targets']) => list.map(it => `${it.eCamp}-${it.nPos}`);

test('a turn ends at another fighter or a new round, and what comes before the first belongs to the hero', () => {
    const turns = turnsOf(round(1), attr(REPORT.revives, FOE, 1, 1), turn(FOE), turn(FOE), turn(GUARD), round(2), turn(GUARD));
    assert.deepEqual(
        turns.map(it => [it.round, it.turnOwner.eCamp, it.turnOwner.nPos]),
        [
            [1, 1, HERO],
            [-1, 2, 1],
            [-1, 1, GUARD],
            [2, 1, GUARD],
        ],
    );
    assert.deepEqual(places(turns[0].skillData[0].utargets), ['2-1']);
});

test('results go before or after the hit; changes of health stay apart and others add up', () => {
    const [{ skillData }] = turnsOf(
        ...[turn(HERO), begin(HERO), attr(REPORT.mp, HERO, 0, -100), hits(HERO, FOE)],
        ...[attr(REPORT.hp, FOE, 70, -30), attr(REPORT.hp, FOE, 50, -20), attr(REPORT.mp, FOE, 10, -5), attr(REPORT.mp, FOE, 4, -6)],
        ...[attr(REPORT.revives, FOE, 1, 1), attr(REPORT.shield, HERO, 40, 40), end(HERO)],
    );
    const [
        {
            caster,
            targets: [{ preData, postData }],
        },
    ] = skillData;
    assert.deepEqual([caster.preData.attrType, caster.postData.attrType], [[ROLE_ATTR.mp], [ROLE_ATTR.shield]]);
    assert.deepEqual(
        [caster.postData.buffOp, caster.postData.buff],
        [
            [BUFF_OP.remove, BUFF_OP.add],
            [SHIELD_BUFF_ID, SHIELD_BUFF_ID],
        ],
    );
    assert.deepEqual([preData.attrType, postData.attrVal, postData.attrChg], [[ROLE_ATTR.revives], [70, 50, 4], [-30, -20, -11]]);
});

test('a second hit on one target is a second cast, and results behind the last skill join it', () => {
    const [twice] = turnsOf(turn(HERO), begin(HERO), hits(HERO, FOE), hits(HERO, FOE));
    assert.deepEqual(
        twice.skillData.map(it => places(it.targets)),
        [['2-1'], ['2-1']],
    );

    const [{ skillData }] = turnsOf(
        turn(HERO),
        begin(HERO),
        hits(HERO, FOE),
        end(HERO),
        attr(REPORT.hp, GUARD, 9, 1),
        attr(REPORT.mp, HERO, 5, 5),
    );
    assert.deepEqual(
        skillData.map(it => [it.isShell, places(it.utargets), it.caster.isValid()]),
        [
            [false, ['1-2'], false],
            [true, [], true],
        ],
    );
});

test('a guard is hit in place of the one he protects', () => {
    const [{ skillData }] = turnsOf(
        turn(FOE),
        begin(FOE),
        hits(FOE, HERO, HIT_RESULT.critical),
        record(REPORT.protect, { user: GUARD, target: HERO }),
    );
    const [{ targets, utargets }] = skillData;
    assert.deepEqual([places(targets), targets[0].atkType, places(utargets)], [['1-2'], HIT_RESULT.critical, ['1-7']]);
});

test('an entering fighter has a turn of his own, which waits for the skill that brings him', () => {
    const enters = [record(REPORT.enter, { user: FOE }), attr(REPORT.mp, FOE, 50, 50), record(REPORT.enterEnd, { user: FOE })];
    const [alone, summoned] = turnsOf(turn(GUARD), ...enters, turn(HERO), begin(HERO), ...enters, end(HERO));
    assert.deepEqual(alone.newRoleTurns[0].skillData[0].caster.preData.attrVal, [50]);
    assert.deepEqual([summoned.newRoleTurns.length, summoned.skillData[0].newRoleTurns.length], [0, 1]);
});

test('who walks up to somebody stops at the distance, unless he is nearer already', () => {
    assert.deepEqual(BattleHelper.Ins.GetRunForPos(0, 0, 100, 0, 70), { x: 30, y: 0 });
    assert.equal(BattleHelper.Ins.GetRunForPos(50, 0, 100, 0, 70), undefined);
});
