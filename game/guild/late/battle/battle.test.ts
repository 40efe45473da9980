import assert from 'node:assert/strict';
import { afterEach, mock, test } from 'node:test';
import { InBuffer, OutBuffer } from '#core';
import { ChatInfoMgr, SerTimeMgr, UIFlyWndMgr, VQActivityMapMgr, VQComStr, VQGuildMgr, WndConfirm } from '#game';
import {
    BATTLE_LINE,
    BattlePosInfo,
    BTimeInfo,
    buyGuildFight,
    DoorGuards,
    FBHPInfo,
    FBHPInfoMgr,
    FmlBattleMgr,
    GuildBattleState,
    KFBattleMgr,
    s_guild_battle,
    WndFamilyBattleTeamJoin,
} from '#late';
import { TEXT } from '#texts';

const ALL = 2 ** 16 - 2;
const battle = () => FmlBattleMgr.Ins;

/** What a packet with these contents reads like. */
function packet(write: (w: OutBuffer) => void): InBuffer {
    const w = new OutBuffer();
    write(w);
    return new InBuffer(w.dataBuff.slice(0, w.curOffset));
}

function setSide(side: number, values: Partial<BattlePosInfo>): void {
    battle().SetShowInfo(
        packet(w => {
            w.pushUint8(side);
            BattlePosInfo.of(values).serialize(w);
        }),
    );
}

afterEach(() => {
    mock.restoreAll();
    battle().clearCache();
});

test('the guild is told how many nodes of a door have fallen, and the door or all of them by their own lines', () => {
    const told: string[] = [];
    mock.method(ChatInfoMgr.Ins, 'AddChat', (_name: string, line: string) => void told.push(line));
    mock.method(VQComStr.Ins, 'Format', (id: number, ...values: unknown[]) => [id % 1000, ...values.slice(1)].join(':'));
    mock.method(VQComStr.Ins, 'Get', (id: number) => String(id % 1000));
    const cases: [before: number, after: number, lines: string[]][] = [
        [0, ALL, ['719']],
        [ALL, ALL, []],
        [0, 2, ['717:1']],
        [0, 30, ['718']],
        [0, 2 ** 13 + 2 ** 14 + 2 ** 15, ['717:3']],
    ];
    for (const [before, after, lines] of cases) {
        told.length = 0;
        battle().SendMsg(before, after);
        assert.deepEqual(told, lines);
    }
    battle().SendMsg(0, 2 ** 13 + 2 ** 14 + 2 ** 15);
    assert.deepEqual(battle().DoorBreakLines, ['719']);
});

test('doors that held are listed with their points', () => {
    mock.method(VQComStr.Ins, 'Format', (id: number, ...values: unknown[]) => [id % 1000, ...values].join(':'));
    mock.method(s_guild_battle.Ins, 'GetDefPoint', (door: number) => 10 * door);
    battle().SetBattleLog(BATTLE_LINE.defended, 0, 0, 0, 0, 6);
    battle().SetBattleLog(BATTLE_LINE.defended, 0, 0, 0, 0, 0);
    battle().SetBattleLog(BATTLE_LINE.defended + 1, 0, 0, 0, 0, 0);
    assert.deepEqual(battle().BrokeLogAdv, ['732:30:(733:10,734:20)', '732:0:']);
});

test("a team shows its first member's face as soon as he is known", () => {
    const known: Record<number, object> = { 7: { idRole: 7, nBattlePower: 70, u32LookFace: 3, szName: 'b' } };
    mock.method(KFBattleMgr.Ins, 'checkUserDetailInfo', (id: number) => known[id]);
    setSide(0, { door1: DoorGuards.of({ first: [6, 7, 0], second: [8, 0, 0] }) });
    const look = (slot: number) => battle().GetLookFace(1, slot).look;
    assert.deepEqual([look(1), look(2), battle().GetLookFace(2, 1).look], [3, -1, -1]);
    known[6] = { idRole: 6, nBattlePower: 60, u32LookFace: 5, szName: 'a' };
    assert.equal(look(1), 5);
    assert.deepEqual(
        battle()
            .GetUserInfo(1, 1)
            .map(it => it?.userName),
        ['a', 'b', undefined],
    );
});

test('the bracket tells winners, byes and the first three', () => {
    const entry = (stage: number, group: number, gpos: number, id: number, points = 0) => [stage, group, gpos, `g${id}`, id, 12, points, 0];
    battle().SetWeekInfo({
        code: 1,
        info: [
            ...[entry(3, 1, 1, 1), entry(3, 1, 2, 2, 5), entry(3, 2, 1, 3), entry(3, 2, 2, 4, 9)],
            ...[entry(4, 1, 1, 1), entry(4, 1, 2, 3), entry(1, 1, 2, 9)],
        ],
    });
    assert.deepEqual([battle().GetWinPos(3, 1), battle().GetWinPos(3, 2), battle().GetWinPos(4, 1)], [1, 1, 0]);
    assert.deepEqual([battle().GetIfLost(3, 2), battle().GetIfLost(3, 1), battle().GetIfJumpUp(1, 1)], [true, false, true]);
    assert.deepEqual(battle().TopThree, {});
    assert.equal(battle().GetWFmlItem(3, 4)?.GuildName, 'S12.g4');
    mock.getter(battle(), 'NowWFmlType', () => 4);
    const whyNot = (guild: number) => {
        mock.method(VQGuildMgr.Ins, 'GetMyGuildId', () => guild);
        return battle().whyNoOpponent();
    };
    assert.deepEqual([1, 2, 8].map(whyNot), [TEXT.guildHasByeThisRound, TEXT.guildOutOfWeekendBattle, TEXT.guildNotInWeekendBattle]);
    battle().SetWeekInfo({
        code: 1,
        info: [entry(5, 1, 1, 3), entry(4, 1, 1, 1), entry(4, 1, 2, 3), entry(3, 1, 2, 2, 5), entry(3, 2, 2, 4, 9)],
    });
    assert.deepEqual(
        [1, 2, 3].map(place => battle().TopThree[place]?.guid),
        [3, 1, 4],
    );
});

test("the next stage's opponent replaces the last one, even if the client's clock is a second behind", () => {
    mock.getter(SerTimeMgr.Ins, 'NowRelSec', () => 199);
    const stages = [100, 200].map(guessBg => BTimeInfo.of({ guessBg }));
    battle().setState(GuildBattleState.of({ isBetting: true, stages, updated: 150 }));
    setSide(0, { guildName: 'a' });
    battle().setState(GuildBattleState.of({ isBetting: true, stages, updated: 180 }));
    assert.equal(battle().GuildName, 'a');
    battle().setState(GuildBattleState.of({ isBetting: true, stages, updated: 200 }));
    assert.equal(battle().GuildName, '');
});

test('a fight is refused for the first reason that holds, and one more is offered when none is left', () => {
    const told: number[] = [];
    mock.method(UIFlyWndMgr.Ins, 'openErrorTipWindow2', (id: number) => void told.push(id));
    const offer = mock.method(WndConfirm.Ins, 'openForFilter', () => {});
    let record = { RemainAmount: 0, BuyAmount: 0 };
    mock.method(VQActivityMapMgr.Ins, 'GetActivityItem', () => record);
    mock.getter(SerTimeMgr.Ins, 'NowRelSec', () => 150);
    mock.method(s_guild_battle.Ins, 'Query', () => undefined);
    const check = () => WndFamilyBattleTeamJoin.Ins.CheckCanFight(1);
    const stages = (opnBg: number, opnEd = 200) => [BTimeInfo.of({ guessBg: 1, guessEd: 50, opnBg, opnEd })];

    assert.equal(check(), false);
    battle().setArmy(-1);
    check();
    battle().setArmy(1);
    battle().setState(GuildBattleState.of({ isBetting: true, stages: stages(160) }));
    check();
    battle().setState(GuildBattleState.of({ isBetting: true, stages: stages(100) }));
    assert.deepEqual([check(), offer.mock.callCount()], [false, 1]);
    record = { RemainAmount: 0, BuyAmount: 5 };
    check();
    record = { RemainAmount: 1, BuyAmount: 5 };
    assert.equal(check(), true);
    assert.deepEqual(told, [TEXT.guildHasNoOpponentToday, TEXT.guildCannotFightToday, TEXT.notGuildBattleTime, TEXT.guildBattleFightsUsed]);

    // Nor is a fight sold that can't be fought any more.
    told.length = 0;
    record = { RemainAmount: 0, BuyAmount: 0 };
    battle().setState(GuildBattleState.of({ isBetting: true, stages: stages(100, 140) }));
    buyGuildFight();
    const allBroken = 65534;
    battle().setState(GuildBattleState.of({ isBetting: true, stages: stages(100), pvpFlag: allBroken }));
    buyGuildFight();
    battle().setArmy(-1);
    buyGuildFight();
    assert.deepEqual(
        [told, offer.mock.callCount()],
        [[TEXT.weekendRoundOver, TEXT.battleLogAllGatesBroken, TEXT.guildCannotFightToday], 1],
    );
    // The next stage follows on the same day.
    assert.equal(battle().IfTodayOver(), false);
});

test("the health of the guild's beasts follows the server, and at the weekend only a guild that fights may heal", () => {
    const beasts = FBHPInfoMgr.Ins;
    beasts.ParseFBHPInfos(
        packet(w => {
            w.pushUint8(1);
            w.pushInt64(5);
            w.pushUint8(2);
            for (const type of [1, 3]) FBHPInfo.of({ u8idType: type, u32HpTopLimit: 40, u32Hp: 40 }).serialize(w);
        }),
    );
    beasts.UpdFBHPInfo(
        packet(w => {
            w.pushUint8(1);
            for (let type = 1; type <= 8; type++) w.pushInt32(10 * type);
        }),
    );
    assert.deepEqual(
        [1, 2, 3].map(type => beasts.GetFBHPInfo(type)?.u32Hp),
        [10, undefined, 30],
    );
    beasts.ParseFBHPInfos(packet(w => w.pushUint8(0)));
    assert.equal(beasts.GetFBHPInfoDic().size, 2);

    const at = (weekday: number, hhmmss: number) => {
        mock.getter(SerTimeMgr.Ins, 'ServerDate', () => ({ getDay: () => weekday, HHMMSS: hhmmss }));
        return beasts.CanRecoveryEx();
    };
    mock.method(battle(), 'IfTodayOver', () => false);
    assert.deepEqual([at(6, 60000), at(3, 220000)], [false, true]);
    battle().setArmy(-1);
    assert.equal(at(6, 60000), true);
});
