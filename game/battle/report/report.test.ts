import assert from 'node:assert/strict';
import { beforeEach, test, type TestContext } from 'node:test';
import { InBuffer, rec, type Field } from '#core';
import {
    ACT_TYPE,
    BATTLE_RESULT,
    BATTLE_STEP,
    BATTLE_TYPE,
    BattleCard,
    BattleHeader,
    BattleInfoMgr,
    BattleMgr,
    BattlePetInfo,
    EVENT_STREAM,
    FORM_BLOCK,
    MsgH5,
    MultiBattleInfoMgr,
    NAME_BLOCK,
    PET_BLOCK,
    PlayerMainMgr,
    REPORT,
    TOP_TYPE,
    TrainInfoBlock,
    s_map,
    type BattleReportBattleSkinSkill,
    type BattleReportTurn,
} from '#game';
import { showcase } from '../../../tools/standin/game/battle/showcase';
import { body } from '../../../tools/standin/game/Connection';
import { loadTables } from '../../../tools/standin/game/tables';

loadTables();
const store = BattleInfoMgr.Ins,
    battle = BattleMgr.Ins;
const STAGE = 100001,
    BOSS = 200001;

const block = <T>(field: Field<T>, value: T) => body(w => field.write(w, value));
const stream = (...bytes: number[]) => EVENT_STREAM.read(new InBuffer(Uint8Array.from(bytes)));
const begin = (map: number, result = 1, show = true) => store.OnOneUnitBeg(0, 0, result, 30, BATTLE_TYPE.map, map, 0, show);

/** The battles that were started, as [won, not shown]. */
function watchStarts(t: TestContext): unknown[] {
    const starts: unknown[] = [];
    t.mock.method(battle, 'StartBattleWithShow', (...args: unknown[]) => starts.push(args));
    return starts;
}

beforeEach(() => {
    battle.curMapData = s_map.Ins.Query(STAGE)!;
    battle.SetBattleStep(BATTLE_STEP.none);
    store.ResetFlag();
});

test('a position byte names camp and slot, the field roles too', () => {
    const turns = stream(4, 0, 2, 0, 2, 49, 2, 50, 2, 51) as BattleReportTurn[];
    assert.deepEqual(
        turns.map(it => `${it.eUserCamp}/${it.u8UserPos}`),
        ['1/-1', '1/48', '2/49', '2/0'],
    );
    const [none, one] = stream(2, 0, 17, 0, 9, 0, 0, 0, 255, 2, 17, 0, 9, 0, 0, 0, 51, 2) as BattleReportBattleSkinSkill[];
    assert.deepEqual([none.isNoTarget, one.isNoTarget, one.u8TargetPos, one.eTargetCamp, one.u8UserPos], [true, false, 0, 1, 49]);
});

test('a stream ends with its packet or at an unknown kind, and keeps what came before', () => {
    for (const tail of [[], [0, 1, 2], [22, 1, 2], [255, 1, 2]]) assert.equal(stream(9, 0, 1, 1, ...tail).length, 1, `${tail}`);
});

test('the showcase holds every kind of record, and each is read as it was written', () => {
    const { records } = showcase('hero')[0],
        sent = block(EVENT_STREAM, records),
        read = EVENT_STREAM.read(sent);
    assert.equal(new Set(read.map(it => it.u8EventType)).size, Object.keys(REPORT).length - 1);
    assert.deepEqual(block(EVENT_STREAM, read).dataBuff, sent.dataBuff);
    assert.equal(sent.left, 0);
});

test('blocks meet at their fighter', () => {
    begin(BOSS);
    store.ParseForm(
        block(
            FORM_BLOCK,
            [2, 7, 8, 51].map(pos => BattleCard.of({ pos, hp: 5 })),
        ),
    );
    store.ParseTrainInfo(block(rec(TrainInfoBlock), TrainInfoBlock.of({ pos: 7, vipLev: 3 })));
    store.ParseTrainName(
        block(NAME_BLOCK, [
            { pos: 2, name: '無人' },
            { pos: 7, name: '旅人' },
        ]),
    );
    store.ParsePetInfos(block(PET_BLOCK, [BattlePetInfo.of({ pos: 51, rankLev: 9, pointPos: 1 })]));
    assert.deepEqual([store.CurChallengeUserName, store.GetPosExtInfo(1, 2)], ['旅人', undefined]);
    assert.deepEqual([store.GetCamp(2)[1].rankLev, store.GetPosExtInfo(2, 1)?.pointPos], [9, 1]);
    assert.deepEqual([store.GetTeamRoleNum(), store.GetFstFormNum(), store.IsMerOcp()], [1, 1, true]);
});

test('a report is won and shown only if all its waves are', t => {
    const starts = watchStarts(t);
    for (const [result, show] of [
        [0, true],
        [1, false],
    ] as const) {
        begin(BOSS);
        store.OnOneUnitEnd();
        begin(BOSS, result, show);
        store.OnOneUnitEnd();
        store.OnAllEvtRcv();
        assert.deepEqual([store.GetCurUnitIdx(), store.NextUnit(), store.NextUnit()], [0, true, false]);
    }
    assert.deepEqual(starts, [
        [false, false],
        [true, true],
    ]);
});

test('a stage fight never interrupts a boss or the way to one, and the report after it is heard again', t => {
    const starts = watchStarts(t),
        report = (map: number) => {
            begin(map);
            const wasRead = store.ParseForm(block(FORM_BLOCK, []));
            store.OnOneUnitEnd();
            store.OnAllEvtRcv();
            return wasRead;
        };
    report(BOSS);
    battle.SetBattleStep(BATTLE_STEP.replay);
    assert.deepEqual([report(STAGE), starts.length, battle.GetCurActMapData()?.id], [false, 1, BOSS]);
    battle.SetBattleStep(BATTLE_STEP.none);
    const errand = t.mock.method(PlayerMainMgr.Ins, 'IsHeroBusy', () => true).mock;
    assert.deepEqual([report(STAGE), starts.length], [false, 1]);
    errand.restore();
    assert.deepEqual([report(STAGE), starts.length], [true, 2]);
});

test('a battle that a team mate has begun closes the windows over the field, also during a stage fight', t => {
    watchStarts(t);
    battle.EType = ACT_TYPE.stage;
    MsgH5.reply51.handle(block(rec(BattleHeader), BattleHeader.of({ nTopType: TOP_TYPE.guildBattle })));
    battle.steps.checkToCloseAll();
    assert.equal(battle.steps.leavesWindows, false);
});

test('a series starts its battles one by one and keeps their line-ups; a refused one ends it', t => {
    const series = MultiBattleInfoMgr.Ins,
        starts = watchStarts(t),
        header = (values: Partial<BattleHeader>) =>
            series.parse(block(rec(BattleHeader), BattleHeader.of({ bSendReport: true, ...values })));
    series.Hold();
    for (const card_type of [11, 12, 13]) {
        header({ u8Win: card_type % 2 });
        series.parseForms(block(FORM_BLOCK, [BattleCard.of({ card_type, pos: 53 })]));
        series.CloseCurRound();
    }
    series.WinFlag = 121;
    series.UnLeash();
    for (const round of [0, 1, 2]) {
        assert.deepEqual([series.CurRound, series.IsEnd, store.GetCamp(2)[3].card_type], [round, round === 2, 11 + round]);
        series.ProcessNext();
    }
    assert.deepEqual([starts.length, series.IsMulty, series.WinNum, series.GetResult(2)], [3, false, 2, BATTLE_RESULT.LOSE]);
    assert.deepEqual(series.getCardPosArr(1, 2), { 3: 12 });

    series.Hold();
    battle.SetReqState(true, true);
    header({ nErr: 5 });
    assert.deepEqual([series.IsMulty, battle.IsReqingSpBtl()], [false, false]);
});
