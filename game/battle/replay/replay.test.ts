/*
 * Plays battles and single casts on a simulated stage, where time moves only through run, and
 * compares what is left with the expected health, places and displays. The setup code loads the
 * tables once for all tests, since the managers are shared singletons. A test either gives a
 * battle to replay, which places it and runs it to its end, or calls duel to get four fighters on
 * the field and then drives one of them by hand. Both ways go through place, which must come
 * before roleAt finds anybody. After each test the field is cleared and has to be empty, so no
 * test inherits figures from another.
 */
import assert from 'node:assert/strict';
import { afterEach, test } from 'node:test';
import { ColorMatrixFilter, type Event } from '#engine';
import { CacheNew, MapMgr, Observer, SceneMgr, UIMgr, WorldInfoMgr } from '#core';
import {
    allCfgData,
    BattleCard,
    BattleEventMgr,
    BattleFunc,
    BattleInfoMgr,
    battleRecord,
    ElementCooldownMgr,
    elementCooldowns,
    EVT_BATTLE_UNIT_DONE,
    EVT_ELEMENT_SKILL_CAST,
    HIT_RESULT,
    REPORT,
    ROLE_ACT,
    ROLE_ATTR,
    ROLE_STATUS,
    RoleInfoMgr,
    RoleMgr,
    SC_Data,
    SKILL_INFO,
    SkillEventMgr,
    SkillMapEffMgr,
    SkillRunMgr,
    SkillShowMgr,
    TARGET_INFO,
    TURN_INFO,
    VQActionInfoMgr,
    type MapRoleBase,
} from '#game';
import { readData } from '../../../tools/build/files';
import { run } from '../../../tools/dev/testStage';
import { makeBattle, maxHpOf, MP, SKILL_EVENT, type Battle, type Fighter } from '../../../tools/standin/game/battle/maker';
import { showcase } from '../../../tools/standin/game/battle/showcase';
import { loadTables } from '../../../tools/standin/game/tables';

// The first filter asks a canvas what the graphics card can do.
Reflect.set(globalThis, 'document', { createElement: () => ({ getContext: () => null }) });
void new ColorMatrixFilter();
// The global document exists only for that one constructor; everything below runs without it, as
// is normal in Node.
Reflect.deleteProperty(globalThis, 'document');

loadTables();
RoleInfoMgr.Ins.Init('role_info_json', 'role_info');
// The table is stored under the very key that Init gets next, so these two lines have to stay in
// this order.
allCfgData.action_info_json = readData('resource/files/action_info.json');
VQActionInfoMgr.Ins.Init('action_info_json');
BattleFunc.Init();
WorldInfoMgr.Ins.SetWorldRect(0, 0, 720, 1280);

const roles = RoleMgr.Ins;
/**
 * The false lets fighters who are out of battle be found as well, which replay needs to check the
 * dead. Slots count within a camp here: fighter 51 of a report is roleAt(2, 1).
 */
const roleAt = (camp: number, slot: number) => roles.GetRole(camp, slot, false)!;
const hpOf = (role: MapRoleBase): number => role.AttrMgr.GetAttr(ROLE_ATTR.hp);
/**
 * Counts figures and effects together. A duel with nothing else in flight gives 4: the hero and
 * his three opponents.
 */
const onField = () =>
    [SceneMgr.Ins.MapLayer_GroundObj, SceneMgr.Ins.MapLayer_Ground_FEFFECT].reduce((sum, layer) => sum + layer.numChildren, 0);

// A leftover fails the test that made it, not a later one. The 100 ms give things that need
// another frame to disappear the time to do so before the count.
afterEach(() => {
    BattleEventMgr.Ins.ClearBattle();
    roles.DestroyBattle();
    SkillMapEffMgr.Ins.clear();
    run(100);
    assert.equal(onField(), 0, 'things left on the field');
});

function place({ own, foes, records }: Pick<Battle, 'own' | 'foes' | 'records'>): void {
    const report = BattleInfoMgr.Ins;
    report.ClearCache();
    report.InitBattle(0, 30, 1);
    // The index decides the camp: the own side (0) goes to camp 1, the foes (1) to camp 2. A
    // fighter without hp starts with full health.
    [own, foes].forEach((side, i) => {
        for (const it of side)
            report.GetCamp(i + 1)[it.slot] = BattleCard.of({
                card_type: it.card,
                pos: it.slot,
                hp: it.hp ?? maxHpOf(it),
                max_hp: maxHpOf(it),
                mp: MP.start,
                max_mp: MP.full,
            });
    });
    report.infoUnits[0].deqData.push(...records);
    ElementCooldownMgr.Ins.begin();
    // Comes last, because the camps have to be filled before the figures are made from them. From
    // here on roleAt works, even if the battle is never started.
    roles.InitBattle(null, null);
}

/** Plays a battle to its end, after which everybody has the health of the report and the living stand at their places. */
function replay(battle: Battle, name: string): void {
    let isOver = false;
    // Kept in a constant because the same function object is needed to remove the listener again.
    const end = () => (isOver = true);
    place(battle);
    Observer.addEventListener(EVT_BATTLE_UNIT_DONE, end);
    BattleEventMgr.Ins.Start();
    // One pass is one simulated second. The check stands before the run, so a battle gets 900
    // seconds before it counts as endless.
    for (let seconds = 0; !isOver; seconds++, run(1000)) assert.ok(seconds < 900, `${name} never ends`);
    Observer.removeEventListener(EVT_BATTLE_UNIT_DONE, end);
    for (const [pos, hp] of Object.entries(battle.hp)) {
        // Keys below 50 are own slots, the others foes with 50 added: 7 is camp 1, slot 7, and 52
        // is camp 2, slot 2.
        const role = roleAt(Number(pos) < 50 ? 1 : 2, Number(pos) % 50);
        // One comparison of three facts, so that a failure shows them together. The dead must be
        // out of battle but may lie anywhere; only the living have to be back at their places.
        assert.deepEqual([hpOf(role), role.IsInBattle, role.isInBornPos || !hp], [hp, hp > 0, true], `${name}, fighter ${pos}`);
    }
    assert.equal(BattleEventMgr.Ins.GetCurRound(), battle.rounds);
}

const CARDS = [1001000, 3000050, 3000054, 3300000, 24000003];
const SKILLS = [1001, 1002, 1003, 1004, 1008, 2001, 2002, 2009, 2014, 2101, 2102, 2103, 2106, 2107, 2109].map(type => type * 1000 + 1);

test('battles of any size end with the health that the server has counted', () => {
    // Everything is derived from the seed, so a failing battle can be repeated from the number in
    // its name.
    for (let seed = 1; seed <= 12; seed++) {
        // Sizes run from 1 to 10: seed 1 gives 1 + 3 = 4 own fighters against 1 + 7 = 8. Slots
        // advance by 3 modulo 10, which repeats only after ten steps, so no two fighters of a side
        // share one; the four of seed 1 stand at 1, 4, 7 and 0.
        const side = (shift: number) =>
            Array.from({ length: 1 + ((seed * shift) % 10) }, (_, i): Fighter => ({
                card: CARDS[(seed + i) % CARDS.length],
                slot: (i * 3 + seed) % 10,
                power: 100 + 10 * i,
                skills: [SKILLS[(seed * shift + i) % SKILLS.length]],
                revives: Number((seed + i) % 7 === 0),
            }));
        replay(makeBattle(side(3), side(7), seed, 6), `battle ${seed}`);
    }
});

test('the element skills of both sides fire when their cool-downs end', () => {
    const side = [24000003, 24000004, 24000001].map((card, slot): Fighter => ({ card, slot, power: 100, skills: [] })),
        battle = makeBattle(side, side, 1, 3),
        cast: boolean[] = [],
        note = ({ data }: Event) => cast.push(data.bAtker),
        skills = elementCooldowns(side.map(it => it.card));
    Observer.addEventListener(EVT_ELEMENT_SKILL_CAST, note);
    replay(battle, 'three rounds');
    Observer.removeEventListener(EVT_ELEMENT_SKILL_CAST, note);
    // Guards the next comparison, which would also hold for two empty lists.
    assert.ok(skills.length > 1);
    // Both sides have the same cards, so the same number of casts is due from each, all own ones
    // before those of the foes.
    assert.deepEqual(cast, [...skills.map(() => true), ...skills.map(() => false)]);
    assert.deepEqual(
        ElementCooldownMgr.Ins.skills[1].map(it => it.cd),
        skills.map(it => it.roundCd + 1),
        'They count without their window',
    );
});

test('the showcase plays to its end, and its entering fighter is made once', t => {
    // A mock without an implementation still calls the real method, so the figures are made as
    // usual and only counted.
    const made = t.mock.method(roles, 'CreateRole');
    showcase('雲').forEach((wave, i) => replay(wave, `wave ${i + 1}`));
    assert.equal(made.mock.calls.filter(call => call.arguments[0] === 0).length, 1);
});

test('records, turns and casts all go back to their pools, also from battles that are cut off', t => {
    // Holds distinct objects. One that is reused from its pool adds nothing, while one that never
    // went back forces a new object later and makes the set grow.
    const seen = new Set<object>(),
        [battle] = showcase('雲');
    for (const { prototype } of [SKILL_INFO, TARGET_INFO, TURN_INFO, SC_Data]) {
        const onDelete = prototype._onDelete;
        // A plain function, not an arrow, because this has to be the object that goes back. The
        // real cleanup still runs, or used records would return to the pool with their old
        // contents.
        t.mock.method(prototype, '_onDelete', function (this: object) {
            seen.add(this);
            onDelete.call(this);
        });
    }
    const sizes = [0, 1, 2].map(() => {
        // Cuts the battle off at 1, 1.7, 2.4 seconds and so on, to catch it in many different
        // states. Some cuts stop the skills first: 2.4 % 2 is 0.4, so that one does, whereas 1.7
        // does not.
        for (let seconds = 1; seconds < 30; seconds += 0.7) {
            place(battle);
            BattleEventMgr.Ins.Start();
            run(seconds * 1000);
            if (seconds % 2 < 1) roles.StopAllSkills();
            BattleEventMgr.Ins.ClearBattle();
        }
        return seen.size;
    });
    // The first two passes may still fill the pools; the third must manage with what they left.
    assert.equal(sizes[2], sizes[1]);
});

/** A hero against three, with the records given. */
function duel(...records: Battle['records']): Battle {
    const fighter = (slot: number): Fighter => ({ card: 3000053, slot, power: 100, skills: [] }),
        battle = { own: [fighter(7)], foes: [1, 2, 6].map(fighter), records, isWon: true, rounds: 0, hp: {} };
    // Puts the fighters on the field at once, for tests that drive them by hand. Those that call
    // replay have the battle placed a second time, afresh.
    place(battle);
    return battle;
}

test('a fighter who enters before anything is cast keeps his results and those of the turn', () => {
    // No skill is open when 51 enters, so AddNewRole hangs his turn on the turn of 7 and not on a
    // record. The loss before enterEnd is his own; the one after it, which takes 52 from 1000 to
    // 1, belongs to the turn of 7 again.
    const battle = duel(
        battleRecord(REPORT.turn, { user: 7 }),
        battleRecord(REPORT.enter, { user: 51, place: 51, card_type: 3000053, hp: 900, max_hp: 900 }),
        battleRecord(REPORT.hp, { user: 51, u32Val: 800, I32ChgVal: -100 }),
        battleRecord(REPORT.enterEnd, { user: 51 }),
        battleRecord(REPORT.hp, { user: 52, u32Val: 1, I32ChgVal: -999 }),
    );
    replay({ ...battle, hp: { 51: 800, 52: 1 } }, 'the entry');
});

test('a caster of clones who loses his last health meanwhile comes back when they are done', () => {
    const clones = 1003001;
    // The loss of 1000 follows the end of the skill, so it lands in a shell with 7 as caster. As
    // he casts again, CastNextSkill does not wait for the clones before that record. The turn of
    // 51 then uses up his revive and brings him back with 500.
    const battle = duel(
        battleRecord(REPORT.turn, { user: 7 }),
        battleRecord(REPORT.revives, { user: 7, u32Val: 1, I32ChgVal: 1 }),
        battleRecord(REPORT.skillEvent, { nSkillId: clones, u8SkillEvent: SKILL_EVENT.begin, user: 7 }),
        battleRecord(REPORT.skill, { user: 7, nSkillId: clones, target: 51, u8SkillRes: HIT_RESULT.plain }),
        battleRecord(REPORT.hp, { user: 51, u32Val: 900, I32ChgVal: -100 }),
        battleRecord(REPORT.skillEvent, { nSkillId: clones, u8SkillEvent: SKILL_EVENT.end, user: 7 }),
        battleRecord(REPORT.hp, { user: 7, u32Val: 0, I32ChgVal: -1000 }),
        battleRecord(REPORT.turn, { user: 51 }),
        battleRecord(REPORT.revives, { user: 7, u32Val: 0, I32ChgVal: -1 }),
        battleRecord(REPORT.hp, { user: 7, u32Val: 500, I32ChgVal: 500 }),
    );
    replay({ ...battle, hp: { 7: 500, 51: 900 } }, 'the revival');
});

test('a fighter who never comes to rest ends the battle after a minute, but no banner and no slow page does', t => {
    const errors = t.mock.method(console, 'error', () => {}),
        banner = t.mock.method(UIMgr.Ins, 'IsWndVisible', () => true);
    let isOver = false;
    duel();
    Observer.addEventListener(EVT_BATTLE_UNIT_DONE, () => (isOver = true));
    BattleEventMgr.Ins.Start();
    // Set by hand and never taken back, so he stays unsettled and the battle cannot finish
    // normally.
    roleAt(1, 7).SetStatus(ROLE_STATUS.dying, true);
    run(100_000);
    banner.mock.restore();
    // A hundred seconds in steps of a whole second must hardly count towards the minute: the next
    // 50 seconds leave the battle running, and 10 more end it.
    run(100_000, 1000);
    run(50_000);
    assert.equal(isOver, false);
    run(10_000);
    assert.deepEqual([isOver, errors.mock.callCount()], [true, 1]);
});

/** A blow of 100 on each of the three. */
function blow(): SKILL_INFO {
    const record = CacheNew(SKILL_INFO);
    record.SetCaster(1, 7);
    for (const slot of [1, 2, 6]) {
        // Has to come before AddAttr. It sets the flag that sends the loss to the data applied by
        // the hits; otherwise the first target's loss would be applied as the show begins.
        record.AddTarget(2, slot, HIT_RESULT.critical);
        record.AddAttr(2, slot, ROLE_ATTR.hp, 900, -100);
    }
    return record;
}

test('without a show, those who are not hit get their results once', t => {
    duel();
    const record = CacheNew(SKILL_INFO),
        numbers = t.mock.method(roleAt(2, 1), 'OnBeHit');
    // With the caster active, AddAttr makes an unhit entry whose loss is kept for after the hit.
    // The record has no skillID, so isValid fails and ActAll applies it, going over the unhit
    // fighters twice: for what came before and for what came after.
    record.caster.OnActiveFlag(HIT_RESULT.plain);
    record.AddAttr(2, 1, ROLE_ATTR.hp, 900, -100);
    SkillRunMgr.Ins.CheckCastSkill(record, roleAt(1, 7));
    assert.equal(numbers.mock.callCount(), 1);
});

test('every show ends, and one that is stopped leaves its results and nothing in flight', () => {
    for (const { id } of SkillShowMgr.Ins.OrgData) {
        for (const stopAt of [600, 0]) {
            duel();
            const { SkillMgr } = roleAt(1, 7);
            assert.ok(SkillMgr.CastSkillEx(id, blow(), 2, true));
            run(stopAt || 5000);
            // Some shows may be over by 600 ms or have no targets then; there is nothing to stop
            // in those.
            if (stopAt && SkillMgr.IsCastSkill && SkillMgr.GetTargets()) {
                SkillMgr.StopAllSkill();
                run(100);
                // The full loss must have arrived even if the stop came before the hit, and only
                // the four figures may remain.
                assert.deepEqual([hpOf(roleAt(2, 6)), onField()], [900, 4], `show ${id}, stopped`);
            }
            assert.ok(stopAt || !SkillMgr.IsCastSkill, `show ${id} ends`);
        }
    }
});

/**
 * Counted up with each use, so shows and events of different casts never share an id.
 */
const ids = { show: 900, event: 9000 };
/** Casts a show that is given here, as steps of a time and events. */
function cast(...steps: [number, ...unknown[][]][]): void {
    // Registers the event and returns its id. In the first cast below, [3, 30] becomes the row
    // [9001, 3, 30], and the step of show 901 becomes [0, 9001].
    const eventId = (event: unknown[]) => (SkillEventMgr.Ins.parseItem([++ids.event, ...event]), ids.event);
    SkillShowMgr.Ins.parseItem([++ids.show, steps.map(([time, ...events]) => [time, ...events.map(eventId)])]);
    roleAt(1, 7).SkillMgr.CastSkillEx(ids.show, blow(), 2, true);
}

test('a fighter who is killed as he is sent home falls where he stands', () => {
    duel();
    const role = roleAt(1, 7);
    role.SetPos(role.worldX - 100, role.worldY - 60);
    role.SetActionByType(ROLE_ACT.hurt, 1);
    role.SkillMgr.CastRunBack();
    // No time passes between the order to run and the death, so the run home is still pending when
    // he dies.
    role.SetHP(0);
    run(3000);
    assert.deepEqual([role.IsInBusy, role.isInBornPos], [false, false]);
});

test('hits show their shares, each shakes the camera once, and a leap holds the later steps up', t => {
    duel();
    const numbers = t.mock.method(roleAt(2, 1), 'OnBeHit'),
        shakes = t.mock.method(MapMgr.Ins, 'ShakeScr'),
        amounts = () => numbers.mock.calls.map(call => call.arguments[0]);
    cast([0, [3, 30]], [100, [19, 70, 0.5, 0, 0.2]], [300, [3, 70]]);
    run(900);
    // The number shows 30 of the 100, yet health is already at its final 900. The second hit is
    // due at 300 ms but still missing at 900, because the leap delays it.
    assert.deepEqual([amounts(), hpOf(roleAt(2, 1))], [[30], 900]);
    run(2000);
    // Two hits on three targets give two shakes, not six.
    assert.deepEqual([amounts(), shakes.mock.callCount()], [[30, 70], 2]);
});

test('staggered hits go along the front row first, either way', t => {
    for (const [falling, expected] of [
        [0, [1, 2, 6]],
        [1, [2, 1, 6]],
    ] as const) {
        duel();
        const order: number[] = [];
        // Replaces the method, so a hit only notes its slot here.
        for (const slot of [1, 2, 6]) t.mock.method(roleAt(2, slot), 'OnBeHit', () => order.push(slot));
        cast([0, [22, 100, 1, '', 1, 1, 0, 0, 0, 100, falling]]);
        run(66);
        assert.equal(order.length, 1);
        run(400);
        assert.deepEqual(order, expected);
        // Both directions share one test, and mocks would otherwise last until its end.
        t.mock.restoreAll();
    }
});

test('a mask slides the figure and goes only when it is told to', () => {
    for (const restore of [0, 1]) {
        duel();
        const role = roleAt(1, 7);
        cast([0, [27, -50, -120, 100, 120, 0, 120, 0, 0, restore, 300, 100]]);
        run(66);
        assert.equal(role.getRootContainer().y, 120);
        run(400);
        assert.deepEqual([role.getRootContainer().y, !role.mask], [0, !!restore]);
    }
});

test('buffs of one type share a display until the last is gone, and an update clears only its own counter', t => {
    duel();
    const role = roleAt(1, 7),
        buffs = role.BuffMgr,
        added = t.mock.method(role.EffectMgr, 'AddEffect', () => 5),
        removed = t.mock.method(role.EffectMgr, 'DelEffect'),
        auras = () => added.mock.calls.filter(call => call.arguments[0] === 'aura_strength').length;
    for (const id of [10001, 10002]) {
        buffs.AddBuff(id);
        buffs.addBuffIdCount(id, 2);
    }
    buffs.Update(10001);
    buffs.DelBuff(10001);
    // The one removal belongs to the counter of 10001. The aura stays, since 10002 still needs it.
    assert.deepEqual([auras(), removed.mock.callCount(), buffs.getBufffArr()], [1, 0, [10002]]);
    buffs.OnRebornEvent();
    buffs.DelBuff(10002);
    // The aura has been added once more since the last check, while DelEffect has not been called
    // again.
    assert.deepEqual([auras(), removed.mock.callCount()], [2, 1]);
});
