/*
 * Feeds small handwritten rows to the game's tables and checks what their queries answer. Rows go
 * through one entry of `allCfgData`, from which `Init` builds either a fresh table or the shared
 * instance that other tables consult. What the tables ask of the player or the server is replaced
 * by mocks, by a shifted clock or by plain assignments. Mocks made through `t` end with their
 * test, whereas filled shared instances and the clock's offset outlive it.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import * as main from '#game';
import * as late from '#late';
import { allCfgData, SerTimeMgr, type Row, type AttrObj, type CardRef } from '#game';
import { TEXT } from '#texts';

/**
 * Both modules under one name; where they export the same name, the one from `late` wins.
 */
const g = { ...main, ...late };

type Table = { Init(name: string, tag: string): boolean };

/** Fills a table of its own. */
function load<T extends Table>(type: new () => T, rows: Row[], into = new type()): T {
    // Each load replaces the whole entry by a new object, so rows of one table can't turn up in
    // the next. Its two keys are the name and the tag that `Init` is given.
    allCfgData.test_json = { test: rows };
    into.Init('test_json', 'test');
    return into;
}

/** Fills the one instance, for rows that others look up. */
const fill = <T extends Table>(type: (new () => T) & { Ins: T }, rows: Row[]) => load(type, rows, type.Ins);

/** A row with some columns filled. */
const cols = (values: Record<number, unknown>): Row =>
    Array.from({ length: Math.max(...Object.keys(values).map(Number)) + 1 }, (_, i) => values[i] ?? 0);

/** Sets the server's clock to a time of today in China. */
function at(hour: number, minute = 0, second = 0): void {
    // Midnight in China, eight hours ahead of UTC: shift forward, cut to whole days, shift back.
    // At 17:00 UTC it is already 01:00 of the next day there, so the result is 16:00 UTC of the
    // same day.
    const day = new Date(Math.floor((Date.now() + 288e5) / 864e5) * 864e5 - 288e5);
    // The offset is cleared first, because `NowRel` is read below to work out the new one and must
    // not contain the old.
    SerTimeMgr.Ins.TimeDifValve = 0;
    SerTimeMgr.Ins.TimeDifValve = day.getTime() + (hour * 3600 + minute * 60 + second) * 1000 - SerTimeMgr.Ins.NowRel;
}

/**
 * A missing row stays in the list as undefined, so the expected lists also show which query found
 * nothing.
 */
const ids = (views: ({ id: number } | undefined)[]) => views.map(it => it?.id);

test('prices follow the purchases made', () => {
    const t = load(g.s_shop_discount, [[7, 8000, 2, 0, 0, 5000, 1]]),
        good = (hasByeNum: number) => ({ goodID: 7, unCellPrice: 100, hasByeNum });
    // The n-th purchase is priced on its own: two at 80%, the third at full price, the fourth at
    // half, and full price again once the row has no more steps.
    assert.deepEqual(
        [1, 2, 3, 4, 5].map(n => t.buyCost(good(0), n)),
        [80, 80, 100, 50, 100],
    );
    // With one already bought, the next three are the second to the fourth: 80 + 100 + 50 = 230.
    // Good 8 has no row and costs 2 * 100.
    assert.deepEqual([t.TotalCost(good(1), 3), t.TotalCost({ ...good(0), goodID: 8 }, 2)], [230, 200]);
    const limits = load(g.s_shop_buy_num, [[7, 1, 0, 3]]);
    // One column for each VIP level. A zero, as for level 1, and a level beyond the columns, as 9,
    // both leave the good's own limit of 5.
    assert.deepEqual(
        [0, 1, 2, 9].map(vip => limits.CanBuyNum({ goodID: 7, canbyeNum: 5 }, vip)),
        [1, 5, 3, 5],
    );
});

test('windows of the day: begin included, end excluded', () => {
    // Times of day are written as hhmm and dates as yyyymmdd. Row 1 has two windows a day, row 102
    // a span of days.
    const t = load(g.s_activity_instance, [
        [1, 'a', 0, 1200, 1400, 5, 0, 0, 0, 0, 2000, 2200],
        [102, 'b', 0, 0, 0, 0, 0, 0, 0, 0, 20240501, 20240503],
    ]);
    const look = (hour: number, minute = 0) => {
        at(hour, minute);
        return [t.isInTime(1), t.getCurShowTimeEnd(1), t.getNextTime(1)?.[0], t.getLeftTimeInDay(1) > 0];
    };
    assert.deepEqual(look(11), [false, '', '12:00', false]);
    assert.deepEqual(look(12), [true, '14:00', '20:00', true]);
    assert.deepEqual(look(14), [false, '', '20:00', false]);
    // Within the last window the next time is that window's own beginning; only from its end on
    // does it turn to 12:00.
    assert.deepEqual(look(21, 59), [true, '22:00', '20:00', true]);
    assert.deepEqual(look(22), [false, '', '12:00', false]);
    at(17);
    // Activity 9 has no row: it is never in time, has no next time and nothing left.
    assert.deepEqual([t.hasBeganInDay(1, -300), t.isInTime(9), t.getNextTime(9), t.GetLeftTime(9)], [true, false, undefined, 0]);
    const left = (time: string) => {
        // Adds the distance from the present reading to the wanted moment, so it works from
        // whatever offset is set.
        SerTimeMgr.Ins.TimeDifValve += Date.parse(time) - SerTimeMgr.Ins.NowRel;
        return t.GetLeftTime(102);
    };
    // Days are counted in China and the last one belongs to the span whole. One minute before it
    // begins gives -1, half a minute before the end of May 3 gives 30 seconds, and afterwards 0.
    assert.deepEqual([left('2024-04-30T15:59:00Z'), left('2024-05-03T15:59:30Z'), left('2024-05-04T00:00:00Z')], [-1, 30, 0]);
});

test('the new world boss runs in six rounds, twice a day', () => {
    const t = g.new_world_boss_fight.Ins,
        round = (hour: number, minute: number) => {
            at(hour, minute);
            return t.getCurRound();
        };
    // Rounds last ten minutes and begin on the full ten: 11:05 is in the first, 11:10 already in
    // the second. 12:00 is outside, which gives 0.
    assert.deepEqual([round(11, 5), round(11, 10), round(19, 55), round(12, 0)], [1, 2, 6, 0]);
    // Still round 1, so the boss on map 5300006 is in time and the one on 5300010 is not.
    at(11, 9);
    assert.deepEqual(
        [
            t.isBossInTime(5300006),
            t.isBossInTime(5300010),
            t.query(6)!.getNewWorldBossEnd(2),
            t.query(6)!.getNewWorldBossBeg(3),
            t.query(2)!.getMapId(7),
        ],
        [true, false, 2000, 0, 5300016],
    );
});

test('maps by type, level, page and chapter', t => {
    // Only the columns that the queries below depend on are filled; `cols` puts 0 in the others.
    const map = (id: number, lev: number, type: number, chapter = 0, parent = 0) =>
        cols({ 0: id, 1: `m${id}`, 3: lev, 5: type, 8: parent, 16: chapter, 18: 0 });
    const s = fill(g.s_map, [
        map(1, 1, 1),
        map(11, 5, 2, 1, 1),
        map(12, 9, 2, 1),
        map(13, 9, 2, 2),
        map(14, 7, 2, 0, 11),
        map(21, 3, 18),
        map(22, 1, 18),
        map(31, 1, 6, 0, 7),
    ]);
    // A full name is put together from the top parent down: 14 lies in 11, which lies in 1. Maps
    // of type 18 come by level, not in the order of the rows.
    assert.deepEqual(
        [s.GetMapArr(1), s.QueryName(14), s.QueryChapterName(11), s.GetMapArr(18).map(row => row[0])],
        [[], 'm1m11m14', 'm1', [22, 21]],
    );
    // The highest level not above the given one decides, and of equal levels the first row: 12 and
    // 13 both have 9, and 12 is found. Below level 5 there is none.
    assert.deepEqual(ids([s.QueryByLev(2, 4), s.QueryByLev(2, 6), s.QueryByLev(2, 99), s.QueryFst(2), s.QueryEnd(2)]), [
        undefined,
        11,
        12,
        11,
        14,
    ]);
    // Positions count from 1, or from 0 with the flag. An unknown map gives 0 in `GetMapIndex` but
    // -1 in `GetPosByType`, so the two can't be tested alike.
    assert.deepEqual(
        [s.GetMapIndex(2, 13), s.GetMapIndex(2, 11, true), s.GetMapIndex(2, 99), s.GetPosByType(2, 99), s.GetActTypeById(99)],
        [3, 0, 0, -1, -1],
    );
    const page = s.GetMapGroup(2, 7, 3);
    // Four maps in pages of three leave 14 alone on the second page, and level 7 leads to it.
    assert.deepEqual(
        [page.arr.map(row => row[0]), page.id, s.GetMapGroup(99, 0), s.GetMapGroupGodTrial(2, 9, 3).length],
        [[14], 4, { arr: [], id: -1 }, 3],
    );
    // The last map of a chapter is its own successor: 12 stays 12, although 13 follows in chapter
    // 2. An unknown map gives 0.
    assert.deepEqual(
        [s.GetSubCArr(2, 1), s.NextFight(11), s.NextFight(12), s.NextFight(99), s.FirstFight(2, 1), s.FirstFight(2, 9)],
        [[11, 12], 12, 12, 0, 11, undefined],
    );
    assert.deepEqual([s.CheckFight(11), s.CheckFight(13), s.CheckFight(12), s.getAreaMapDicInfo(6)?.[7]?.length], [true, false, false, 1]);
    // Answers 6 whatever attribute is asked for, which here stands for the player's level.
    t.mock.method(g.VQComAttrMgr.Ins, 'Query', () => 6);
    // 0 means that the map is open, a positive number is the level still needed, and -1 an unknown
    // map. At level 6 only map 11 of type 2 is open.
    assert.deepEqual([s.CanFight(11), s.CanFight(12), s.CanFight(99), s.IsMaxMap(2), s.GetOpenMapNum(2)], [0, 9, -1, true, 1]);
});

test('achievements: what is shown, claimed and refused follows the progress', t => {
    const s = fill(g.s_achieve, [
        [1, 500, 5, 20, 0, 0],
        [2, 500, 10, 20, 0, 0],
        [3, 501, 1, 20, 0, 0],
        [4, 0, 0, 20, 0, 0],
        [5, 502, 3, 20, 0, 0],
        [12, 600, 1, 53, 0, 0],
        [11, 601, 1, 53, 0, 0],
    ]);
    fill(g.s_achieve_op, [[501, 9, 1, 3, 4]]);
    // The mocks read these two objects at each call, so changing an entry later moves the progress
    // without loading the rows again.
    const total: Record<number, number> = { 500: 12, 501: 0, 502: 3 },
        claimed: Record<number, number> = { 502: 3 };
    t.mock.method(g.AchieveMgr.Ins, 'GetTotalVal', (type: number) => total[type] ?? 0);
    t.mock.method(g.AchieveMgr.Ins, 'GetCurVal', (type: number) => claimed[type] ?? 0);
    const active = () => s.QueryForActive(20).map(row => row[0]);
    // Row 4 has type 0 and is left out. Rows 12 and 11 come back by id, whatever their order in
    // the table.
    assert.deepEqual(
        [active(), s.getAchArr(53).map(row => row[0]), s.QueryForActive(53).map(row => row[0]), s.QueryForActive(99)],
        [[2, 3, 5], [11, 12], [11, 12], []],
    );
    // Both steps of type 500 are reached and unclaimed. Step 1 is the first to claim, so taking 2
    // would jump over it. Progress is capped at the goal: 12 reads as 10/10.
    assert.deepEqual(
        [s.FirstCanGetEx(20, 500), s.JumpGet(s.dicData[2]), s.GetFirstCanGet(20), s.QueryForTask(500, 10)?.FormatPrg()],
        [1, true, 0, '10/10'],
    );
    // With step 1 claimed, 2 is next in line and no longer a jump.
    claimed[500] = 5;
    total[501] = 1;
    assert.deepEqual(
        [s.FirstCanGetEx(20, 500), s.JumpGet(s.dicData[2]), s.QueryItemByAchieveType(500)?.id, s.isAllGetBySub(20, 502), s.IsDone(20)],
        [2, false, 2, true, false],
    );
    assert.deepEqual(
        [
            s.Query(3)!.FormatPrg(),
            s.Query(3)!.GoId,
            s.GetMaxPrg(20, 500),
            g.s_achieve_op.Ins.getGuidePoint(7),
            g.s_achieve_op.Ins.IsBrief(7),
        ],
        ['1/1', 9, 10, {}, false],
    );
    claimed[500] = 10;
    // What can be claimed comes first: 3 has just been reached, whereas 2 and 5 are claimed and
    // sink behind it.
    assert.deepEqual([active(), s.GetOneShowItem(20)?.id, s.GetOneShowItem(99)], [[3, 2, 5], 3, undefined]);
});

test('active equipment: levels, looks and the days until the next look', t => {
    // The fourth column makes the difference below: rows with 0 there, levels 1 and 4, carry a
    // look.
    const row = (id: number, lev: number, gift: number, exp: number) => [id, 1, lev, gift, exp, 4, 10, 0, 0, 4, 20, 'look'];
    const s = fill(g.s_active_equip, [row(1, 1, 0, 100), row(2, 2, 8, 100), row(3, 3, 8, 100), row(4, 4, 0, 100), row(5, 5, 8, 100)]);
    // A level has the highest look not above it, so level 3 still wears that of level 1. Stepping
    // back from the first row finds nothing unless the flag lets it wrap round to 5; the last flag
    // steps from look to look.
    assert.deepEqual(
        ids([
            s.GetLook(1, 3),
            s.GetLook(1, 9),
            s.GetLook(1, 0),
            s.GetSide(s.QueryById(1), -1),
            s.GetSide(s.QueryById(1), -1, true),
            s.GetSide(s.QueryById(1), 1, false, true),
        ]),
        [1, 4, undefined, undefined, 5, 4],
    );
    assert.deepEqual(
        [s.GetLookLev(s.QueryById(4)), s.GetLookLev(s.QueryById(2)), s.CheckMaxLev(1, 4), s.CheckMaxLev(1, 5), s.CheckMaxLev(7, 1)],
        [2, 0, false, true, false],
    );
    assert.equal(s.QueryItem(1, 0), undefined);
    load(g.s_achieve, [[801, 801, 50, 54, 0, 0, 1]], g.s_achieve.Ins);
    // Level 3 brings no look, which gives 0 days. For level 4 the result is 210 / 50 = 4.2, not
    // rounded to whole days.
    t.mock.method(g.ActiveSysMgr.Ins, 'GetEquip', () => ({ equipType: 1, activeValue: 40, lev: 1 }));
    // 60 to end level 1, 100 each for 2 and 3, less the 50 of today
    assert.deepEqual([s.CalGetLookDay(1, 4), s.CalGetLookDay(1, 3), s.CalTotalGetExp(1)], [(60 + 200 - 50) / 50, 0, 50]);
});

test('battles may be skipped by round, map, fights or first recharge', t => {
    // The values begin at `condition_type`, and each call builds a table of its own, so rules
    // don't affect each other.
    const rule = (...values: number[]) => load(g.s_battle_skip, [[1, 9, ...values]]).getByActType(9)!,
        said: number[][] = [];
    let recharged = false;
    t.mock.method(g.UIFlyWndMgr.Ins, 'openErrorTipWindow2', (...args: number[]) => {
        said.push(args);
    });
    t.mock.method(g.RechargeFirstMgr.Ins, 'isGot', () => recharged);
    // Maps up to 50 count as passed, so below 50 meets the condition of type 1 and 51 doesn't.
    t.mock.method(g.VQActivityMapMgr.Ins, 'GetActivityItem', () => ({ i64PhaseMax: 50 }));
    assert.deepEqual(
        [4, 5].map(round => rule(0, 0, 0, 5, 0, 0).canSkip(9, round, null, true)),
        [false, true],
    );
    // Round 2 is enough with the map passed, round 8 without it; a missing map counts as not
    // passed.
    const byMap = rule(1, 0, 2, 8, 0, 0);
    assert.deepEqual(
        [byMap.canSkip(9, 2, { id: 50 }), byMap.canSkip(9, 2, { id: 51 }, true), byMap.canSkip(9, 8, null)],
        [true, false, true],
    );
    // The chain of stage bosses names the one to fight next.
    assert.deepEqual(
        [49, 50].map(id => byMap.canSkip(g.ACT_TYPE.stageBoss, 2, { id })),
        [true, false],
    );
    assert.equal(rule(2, 3, 2, 8, 0, 0).canSkip(9, 2, null, true), false);
    const paid = rule(0, 0, 0, 5, 1, 2);
    // Until the first recharge no round is late enough, not even 99. Afterwards only
    // `fst_recharge_skip_round` counts, which is 2.
    assert.equal(paid.canSkip(9, 99, null, true), false);
    recharged = true;
    assert.deepEqual([paid.canSkip(9, 1, null, true), paid.canSkip(9, 2, null)], [false, true]);
    // One message for each refusal that asked for a tip, in the order of the calls. Calls without
    // `showTip` leave none.
    assert.deepEqual(said, [
        [TEXT.skipFromRound, 5],
        [TEXT.passStageBeforeSkip],
        [TEXT.fightMoreBeforeSkip, 3],
        [TEXT.skipNeedsFirstRecharge],
        [TEXT.skipFromRound, 2],
    ]);
});

test('cards: new cards, ratings and orders', t => {
    // `fields` comes last, so a card can override any of the defaults.
    const card = (id: number, type: number, fields: Record<number, unknown> = {}) =>
        cols({ 0: id, 1: `c${id}`, 2: 3, 3: type, 4: 1, 5: 2, 7: 1001001, 8: 1002001, 35: 5, 61: 0, ...fields });
    const s = fill(g.s_card, [
        card(1001000, 1),
        card(3000015, 2),
        card(3000000, 2),
        card(24000001, 24, { 2: 5, 49: 2 }),
        card(5000001, 5, { 51: 1, 6: 77, 59: 2 }),
        card(5000000, 5, { 61: 88 }),
    ]);
    const pet = s.GetCardInfo(3000015)!;
    // -1 is the fallback handed in; only attribute 202 needs it.
    assert.deepEqual(
        [22, 3, 150, 151, 201, 202].map(attr => pet.GetAttr(attr, -1)),
        [2, 1, 1001001, 1002001, 5, -1],
    );
    assert.deepEqual(
        [
            s.GetCardInfo(9),
            s.isMerEmpty(pet),
            s.isMerEmpty(new g.CardInfo(5, 3000015, 2)),
            s.GetRoleSkillPos(1002009),
            s.GetAcivateCard(77),
            s.IsSkinCard(77),
        ],
        [null, true, false, 2, 5000001, true],
    );
    assert.deepEqual(
        [
            s.QuerySkinSelf(5)?.id,
            s.QuerySkinItem(5).length,
            s.QueryCardByPiece(88),
            s.GetActivateLev(3),
            s.GetActivateDay(2),
            ids(s.getCardItemByEle(2)),
        ],
        [5000000, 1, 5000000, 0, 1, [24000001]],
    );
    const ref = (typeId: number, owned: boolean): CardRef => ({
        idCard: 0,
        typeId,
        // Ownership is decided by the test, while the card itself comes from the filled table.
        isValid: () => owned,
        getCard: () => s.GetCardInfo(typeId),
    });
    // owned mercenaries rise in the list of favourites, the others fall
    assert.ok(
        s.sortByActState(ref(3000015, true), ref(3000000, true)) < 0 &&
            s.sortByActState(ref(3000015, false), ref(3000000, false)) > 0 &&
            s.sortByActState(ref(3000015, false), ref(3000000, true)) > 0,
    );
    // Two pieces of item 77 are held, which is what card 5000001 needs. It therefore goes before
    // 5000000 and before a missing row.
    t.mock.method(g.VQComAttrMgr.Ins, 'QueryAmount', (type: number) => (type === 77 ? 2 : 0));
    assert.ok(s.sortActiveFirst(s.dicData[5000000], s.dicData[5000001]) > 0 && s.sortActiveFirst(null, s.dicData[5000001]) > 0);
    assert.deepEqual([s.GetMerFetterAttrObj([]), s.GetNextRankNum(pet)], [{ 1: 0, 11: 0, 12: 0 }, 0]);

    const rank = load(g.s_card_rank, [[3000015, 1000, 2000, ...Array(16).fill(0), 12345, 20000]]);
    pet.SetAttr(4, 1200);
    assert.deepEqual(
        [
            rank.getPetobjRawMinVal(pet, 4),
            rank.GetPetPoint(pet, 4),
            rank.getPetRawMinValByTypeid(3000015, 13),
            rank.getPetRawMaxValByTypeid(3000015, 14),
        ],
        [800, 50, 1.23, 0],
    );
    // Grades change at their lower bound: 59 is still 1 and 60 is 2. The highest grade takes the
    // full 100. A second argument of 0 gives 100, not an infinite value.
    assert.deepEqual(
        [[0, 59, 60, 95, 99, 100].map(p => rank.pointRule(p)), rank.pointVal(150, 100), rank.pointVal(1, 0)],
        [[0, 1, 2, 6, 6, 7], 0, 100],
    );
});

test('costs and attributes of card growth', () => {
    const soul = load(
        g.s_card_soul_cost_new,
        [1, 2, 3].map(n => [n, 9, n, 0, 0, 0, n * 10, 1]).concat([4, 5, 6, 7].map(n => [n, 9, n, 0, 0, 0, 1, 2])),
    );
    // Rebirth at level 4 gives back the costs of the levels below it: 10 + 20 + 30 = 60.
    assert.deepEqual([[0, 1, 2, 3].map(star => soul.getMaxSoulByStar(9, star)), soul.getRebirthCost(9, 4)], [[3, 7, 8, 0], 60]);
    const old = load(g.s_card_soul_cost, [
        [1, 4, 0, 0, 7, 0, 2, 0, 1],
        [2, 6, 0, 0, 8, 0, 2, 0, 2],
    ]);
    assert.deepEqual([old.GetMaxSoulLev(2), old.GetMaxSoulLev(3), old.Query(2, 4, 2), old.Query(2, 6, 2)?.card_chip], [6, 1, undefined, 8]);
    const variance = fill(g.s_card_variance, [
        [1, 9, 1, 4, 10, 0, 0],
        [2, 9, 2, 4, 15, 5, 20, 0, 0, 0, 0, 0, 0, 6, 30],
    ]);
    // 10 is doubled to 20, and attributes that only the next row has appear as 0. The power of row
    // 2 is the sum 15 + 20 + 30.
    assert.deepEqual(
        [variance.Query(9, 1)!.GetAttrObj(2, true), variance.Query(9, 2)!.GetPower(), variance.GetMaxNum(8)],
        [{ 4: 20, 5: 0, 6: 0 }, 65, 1],
    );
    const score = load(g.s_card_score, [
        [1, 5, 0, 1],
        [2, 5, 20, 3],
        [3, 5, 40, 5],
        [4, 1, 105001, 9],
    ]);
    // A score takes the highest threshold not above it: 37 falls to 20, and -1 lies below all of
    // them.
    assert.deepEqual(
        [ids([score.QueryGmItem(5, 37), score.QueryGmItem(5, -1), score.QueryItem(5, 5), score.queryByType(1, 105001)])],
        [[2, undefined, 3, 4]],
    );
    const skin = load(g.s_card_skin_skill, [
        [1, 5000001, 10, 101],
        [2, 5000001, 20, 102],
    ]);
    assert.deepEqual(
        [
            skin.getSkill(5000001, 9),
            skin.getSkill(5000001, 19),
            skin.getSkill(5000001, 99),
            skin.getNextSkill(5000001, 10)?.lev,
            skin.getBySkill(102)?.mainType,
        ],
        [0, 101, 102, 20, 5],
    );
    assert.equal(load(g.s_card_skill_ext, [[1, 9, 24, 1, 11, 0, 12, 0, 13]]).getSkill(2, 9, 1), 13);
    assert.equal(load(g.s_card_skill_cost, [[9, 2, 3, 7, 8, 0]]).Query(2, 3)?.cost_item_num, 8);
});

test('attributes add up as numbers and as percentages', () => {
    const t = load(g.s_battle_power, [[4, 2]]),
        attrs: AttrObj = {};
    t.AddAttrToObj(attrs, 4, 5);
    t.AddAttrToObj(attrs, 4, 7);
    t.AddAttrToObj(attrs, 9, '12.5%');
    t.AddAttrToObj(attrs, 9, '5%');
    // Attribute 4 weighs 2, so 12 gives 24. Attribute 9 has no weight of its own, and 17.5% counts
    // as 1750 ten-thousandths.
    assert.deepEqual(
        [{ ...attrs }, t.GetObjAttrPower(attrs), t.GetObjAttrPower({}), t.GetAttrPower(0, 9)],
        [{ 4: 12, 9: '17.5%' }, 24 + 1750, 0, 0],
    );
    // Goes into the shared instance, since both bone tables below take their extra attributes from
    // it.
    fill(g.s_bone_ext_attr, [
        [1, 4, 10, 1],
        [2, 4, 15, 2],
    ]);
    const bones = load(g.s_bone, [[1, 3, 101, 50, 101, 70, 1, 2, 5, 0]]);
    // Attribute 101 stands twice in the row and the later value holds, 70 and not 120. The extra
    // ones do add up, 10 + 15 = 25, so the power is 95.
    assert.deepEqual(
        [bones.GetObj(1), bones.GetExtObj(1)[4].attr_value, bones.GetBp(1), bones.QueryQua(9), bones.GetArrByPos(3)],
        [{ 101: 70 }, 25, 95, 1, [1]],
    );
    assert.deepEqual(
        load(g.s_bone_random_attr, [
            [1, 7, 1, 0],
            [2, 7, 2, 0],
        ]).GetObj(7),
        { 4: 10 },
    );
});

test('amulets and auctions', t => {
    const master = load(g.s_amulet_master, [
        [1, 1, 1],
        [2, 1, 3],
        [3, 1, 5],
        [4, 2, 2],
    ]);
    // Star 4 falls back to the row of star 3, but 7 lies above the last row and finds nothing, as
    // 0 does below the first.
    assert.deepEqual(
        ids([3, 4, 0, 7].map(star => master.QueryItem(1, star)).concat(master.QueryItem(2, 1), master.QueryNextLevItem(1, 3))),
        [2, 2, undefined, undefined, undefined, 3],
    );
    const attr = load(g.s_amulet_attr, [
        [1, 1, 12001, 0],
        [2, 2, 11001, 0],
    ]);
    assert.deepEqual([attr.QueryBySkill(12005)?.gm_pos, ids(attr.QueryBytype(0)), ids(attr.QueryBytype(1))], [1, [2, 1], [1]]);
    const filter = load(g.s_auction_screening, [[1, 3, 10, '3,5']]);
    assert.deepEqual([filter.getGroups(3, 10), filter.getGroups(3, 11), filter.getGroup(3, 10, 9)], [[3, 5], [], undefined]);
    // A plain assignment, not a mock: the day stays 3 after this test.
    g.BsnsSerInfoMgr.Ins.OpenDay = 3;
    assert.deepEqual(
        load(g.s_auction_gift, [
            [1, 1, 9, 1, 11],
            [2, 3, 9, 2, 12],
            [3, 5, 9, 3, 13],
            [4, 9, 9, 1, 14],
        ]).GetTypeGift(),
        [[11, 14], [12]],
    );
    const box = load(g.s_auspicious_box, [
        [1, 7, 45],
        [2, 7, 60],
        [3, 7, 80],
    ]);
    assert.deepEqual(ids(box.QueryByType(7)), [1]);
    t.mock.method(g.VQComAttrMgr.Ins, 'Query', () => 70);
    // At 70 the row of 60 fits, the highest not above it. An unknown type gives an empty list, not
    // undefined.
    assert.deepEqual([ids(box.QueryByType(7)), box.QueryByType(8)], [[2], []]);
});
