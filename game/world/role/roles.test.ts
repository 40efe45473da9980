/*
 * Plays whole scenes with real roles and checks where they end up, what their listeners hear and
 * what is left over. Tables and action data are loaded once, before the first test. Each test
 * places its roles, gives orders and lets time pass with run, whose argument is in ms. The
 * managers are shared by all tests, so mocks hang on the test context and placed roles are
 * released after it.
 */
import assert from 'node:assert/strict';
import { test, type TestContext } from 'node:test';
import { CacheNew, MapMgr, TiledPt } from '#core';
import {
    allCfgData,
    BattleMgr,
    CARD_KIND,
    DIGITAL,
    DigitalShowManager,
    DressRole,
    HIT_RESULT,
    MapFlyArrow,
    MapFlyOrb,
    MapFrontEffect,
    MapPlayerBase,
    MapPlayerTeam,
    MapRoleBase,
    PlayerMainMgr,
    ROLE_ATTR,
    ROLE_PART,
    ROLE_STATUS,
    RoleInfoMgr,
    RUN_FOR,
    VQActionInfoMgr,
    VQRoleRebornMgr,
    type TARGET_INFO,
} from '#game';
import { readData } from '../../../tools/build/files';
import { run } from '../../../tools/dev/testStage';
import { loadTables } from '../../../tools/standin/game/tables';

loadTables();
allCfgData.action_info_json = readData('resource/files/action_info.json');
VQActionInfoMgr.Ins.Init('action_info_json');

const HERO = 1001000,
    WOLF = 3000051;

/**
 * Create, Load and Born come in this order; the release is registered with the test, so it also
 * happens when an assertion fails.
 */
function place<T extends MapRoleBase>(t: TestContext, role: T, x: number, y: number, card = WOLF): T {
    role.Create(RoleInfoMgr.Ins.Query(card)!, 1);
    role.ROLE_DIR = 17;
    role.Load();
    role.Born(x, y);
    t.after(() => role.Release());
    return role;
}

const fighter = (t: TestContext, card = WOLF) => place(t, new MapRoleBase(), 400, 400, card);
const spot = (role: MapRoleBase) => [role.worldX, role.worldY];

/** A map without obstacles. */
function openField(t: TestContext): void {
    // The way is the destination alone, so roles walk straight to it; push returns the new length,
    // which makes the result true.
    t.mock.method(
        MapMgr.Ins,
        'GetPathPt',
        (way: TiledPt[], _x: number, _y: number, x: number, y: number) => !!way.push(new TiledPt().Reset(x, y)),
    );
}

test('a knock-back pushes along the diagonal, and the role returns to where the first one found it', t => {
    const role = fighter(t);
    role.CmdMgr.HitBack(100, 60, 200, 100);
    run(150);
    // At 150 ms the 60 ms push is over and the 200 ms stay is not. The 100 px have become 86
    // across and 50 down.
    assert.deepEqual(spot(role), [486, 450]);
    // Strikes while the role is still displaced: it must go back to 400, 400 and not to 486, 450,
    // where this push began.
    role.CmdMgr.HitBack(20, 60, 0, 100);
    run(600);
    assert.deepEqual([...spot(role), role.ROLE_DIR, role.IsInBusy], [400, 400, 17, false]);
});

test('a run tells its listener once: of its arrival, or that it was replaced or stopped', t => {
    const { CmdMgr: commands } = fighter(t),
        heard: string[] = [];
    const listener = (name: string) => ({ onRunToEnd: (reached: boolean) => void heard.push(`${name} ${reached}`) });
    commands.RunTo(900, 400, listener('replaced'));
    commands.RunTo(900, 400, listener('stopped'));
    commands.StopRun();
    // The next run starts inside the callback of the one that ends, so clearing up the first leg
    // must not wipe out the second.
    commands.RunTo(550, 400, { onRunToEnd: () => commands.RunTo(550, 430, listener('second leg')) });
    run(950);
    // The second leg is still under way here, so its listener has not been told anything.
    assert.deepEqual(heard, ['replaced false', 'stopped false']);
    run(400);
    assert.deepEqual(heard.slice(2), ['second leg true']);
    assert.equal(commands.IsMoving, false);
    // A role that was never created or born refuses to run.
    assert.equal(new MapRoleBase().CmdMgr.RunTo(1, 1), false);
});

test('a run waits for its map as long as that takes, but not for one that never comes', t => {
    const heard: boolean[] = [],
        map = { hasCome: false, mayCome: true };
    const role = place(t, new MapPlayerBase(), 400, 400);
    t.mock.method(MapMgr.Ins, 'IsMapLoaded', () => map.hasCome);
    // Both flags are read at each call, so changing the map object below changes what the running
    // role sees.
    t.mock.getter(MapMgr.Ins, 'isAwaitingFiles', () => map.mayCome && !map.hasCome);
    t.mock.method(MapMgr.Ins, 'GetPathPt', (way: TiledPt[]) => map.hasCome && !!way.push(new TiledPt().Reset(550, 400)));
    const runOff = () => role.CmdMgr.RunTo(550, 400, { onRunToEnd: reached => void heard.push(reached) });
    runOff();
    // A full minute of waiting must not count as a failed run.
    run(60_000);
    assert.deepEqual(heard, []);
    map.hasCome = true;
    run(1000);
    assert.deepEqual([heard, role.worldX], [[true], 550]);
    // Now the map is neither there nor expected, so the run has to end and tell its listener
    // instead of waiting on.
    Object.assign(map, { hasCome: false, mayCome: false });
    runOff();
    run(1000);
    assert.equal(heard.length, 2);
});

test('a follower hurries while it is far, stops 100 px short, and stays while its leader is near', t => {
    openField(t);
    const leader = place(t, new MapPlayerBase(), 1000, 0),
        follower = place(t, new MapPlayerBase(), 0, 0);
    follower.CmdMgr.Follow(leader);
    run(1000);
    assert.ok(follower.worldX > 300);
    run(5000);
    assert.deepEqual(spot(follower), [900, 0]);
    // The gap grows to 145 px, more than the 100 at which the follower stopped, yet it stays:
    // starting again takes a greater distance than stopping, or it would twitch at each small
    // step.
    leader.SetPos(1045, 0);
    run(500);
    assert.deepEqual(spot(follower), [900, 0]);
});

test('what the hero runs for is done on arrival only, and a failed check keeps it pending', t => {
    openField(t);
    const team = PlayerMainMgr.Ins,
        switches = t.mock.method(team, 'trySwitchMap', () => true);
    place(t, team.hero, 0, 0, HERO);
    team.RunToFor(300, 0, RUN_FOR.gate);
    run(500);
    // Stopped on the way, the hero must not act later, even though the time that follows would
    // have been enough to arrive.
    team.StopRun();
    run(2000);
    assert.equal(switches.mock.callCount(), 0);
    team.RunToFor(300, 0, RUN_FOR.gate);
    run(2000);
    assert.deepEqual([switches.mock.callCount(), team.runDstType], [1, RUN_FOR.nothing]);
    // Acts without a run. The check fails here, so the purpose stays set, whereas the gate above
    // was reset to nothing once done.
    team.DoActImm(RUN_FOR.guildTask, 1);
    assert.equal(team.runDstType, RUN_FOR.guildTask);
    team.StopRun();
});

test('a team that is called to a place goes there, also after a battle on its way, and stays', t => {
    openField(t);
    // The place to go to is x = 500. Called to within 140 px, the far team stops at 500 - 140 =
    // 360; the near one, at 450, is close enough already and does not move.
    t.mock.method(BattleMgr.Ins, 'GetMapRCInfo', () => ({ monsPosArr: [[500, 0]] }));
    const teams = PlayerMainMgr.Ins,
        [far, near] = [0, 450].map(x => {
            const team = new MapPlayerTeam();
            place(t, team.hero, x, 0, HERO).HeroRunTo(2000, 0);
            teams.AddTeam(team);
            return team.hero;
        });
    teams.CallOtherTeamToPos(0, 140);
    run(1000);
    // The battle falls while the far team is still walking; the call must outlast it, and the
    // earlier run to 2000 must not resume.
    teams.OnStartBattle();
    teams.OnEndBattle();
    run(4000);
    assert.deepEqual([far.worldX, near.worldX], [360, 450]);
    // The teams live in the shared manager, so the call and the teams are taken back for the tests
    // that follow.
    teams.CallOtherTeamToPos(-1, 0);
    teams.ResetOtherTeam();
});

test('numbers rise one by one, with the word and the font of their kind', t => {
    const role = fighter(t),
        shown = t.mock.method(DigitalShowManager.Ins, 'AddDigitalShow', () => {});
    // All four come at the same moment and have to queue: three are out after 1000 ms, the fourth
    // by 1400. The words expected below mean dodge, critical and absorbed.
    role.OnBeHit(0, HIT_RESULT.dodge, DIGITAL.hurt);
    role.OnBeHit(70, HIT_RESULT.critical, DIGITAL.skill);
    // A negative amount heals: it is shown without its sign and in the healing font, though it
    // keeps the word for a critical hit.
    role.OnBeHit(-30, HIT_RESULT.critical, DIGITAL.skill);
    role.OnBeHit(12, HIT_RESULT.plain, DIGITAL.shield);
    run(1000);
    assert.equal(shown.mock.callCount(), 3);
    run(400);
    assert.deepEqual(
        shown.mock.calls.map(({ arguments: [text, , , kind] }) => [text, kind]),
        [
            ['闪避', DIGITAL.dodge],
            ['暴击70', DIGITAL.crit],
            ['暴击30', DIGITAL.heal],
            ['吸收12', DIGITAL.shield],
        ],
    );
});

test('the dead leave, but for heroes; who has a revive left stands up again', t => {
    const [monster, hero, revived] = [fighter(t), fighter(t, HERO), fighter(t)];
    hero.AttrMgr.SetAttr(ROLE_ATTR.mainType, CARD_KIND.hero);
    revived.AttrMgr.SetAttr(ROLE_ATTR.revives, 1);
    // The last role is listed twice: a second report of the same death must neither use up another
    // revive nor undo the first.
    for (const role of [monster, hero, revived, revived]) role.SetHP(0);
    assert.equal(VQRoleRebornMgr.Ins.IsAnyReborning, true);
    run(6000);
    assert.deepEqual(
        [monster, hero, revived].map(role => [role.visible, role.IsInBattle, role.IsInBusy]),
        [
            [false, false, false],
            [true, false, false],
            [true, true, false],
        ],
    );
    assert.equal(VQRoleRebornMgr.Ins.IsAnyReborning, false);
    // The monster had no revive of its own, but can still be called back after it has left.
    monster.RebornOnOthersTurn();
    run(3000);
    assert.deepEqual([monster.visible, monster.IsInBattle], [true, true]);
});

test('a flinch that ends does not cut short the death that waits behind it', t => {
    const role = fighter(t);
    role.SkillMgr.CastBeHit();
    role.SetHP(0);
    // Reports the end of the flinch by hand, after the death. No time has passed, so the role must
    // still be dying and in view.
    role.OnSkillEnd(16, false);
    assert.deepEqual([role.CheckStatus(ROLE_STATUS.dying), role.visible], [true, true]);
});

test('dressing replaces every look, and a rider is taller', t => {
    const role = fighter(t, HERO),
        onFoot = role.GetRelRoleH(),
        worn = () => [role.lookTag, role.lookInfos[ROLE_PART.wing]?.rc, role.m_talisman.isCreated, role.GetRelRoleH() > onFoot];
    // Gives one item for each kind asked for, so a single call changes dress, wing, talisman and
    // mount.
    DressRole(role, kind => ({ typeId: kind * 1000000 + 2, rankLev: 15 }));
    assert.deepEqual(worn(), ['dress_ember_male', 'wing_frost_2', true, true]);
    // With nothing for any kind, the role falls back to the look of its card, and its height to
    // that on foot.
    DressRole(role, () => null);
    assert.deepEqual(worn(), ['swordman_male', undefined, false, false]);
});

test('what flies finds a target that moves, strikes once, and leaves nothing behind', t => {
    const caster = fighter(t),
        foe = place(t, new MapRoleBase(), 100, 100),
        objects = MapMgr.Ins.objectCount;
    const hits = t.mock.fn(),
        ended = t.mock.fn(),
        target = { GetMapRole: () => foe, ActPostAttr: hits, IsMissed: true } as unknown as TARGET_INFO;
    const [arrow, orb] = [CacheNew(MapFlyArrow), CacheNew(MapFlyOrb)];
    for (const it of [arrow, orb]) {
        it.Init(caster, 100, 1);
        it.AddTarget(target);
        it.SetCBObj({ onMapSkillObjEnd: ended });
    }
    arrow.Create('fly_arrow', 400, 400, 1, 1, -1, 300, 200);
    orb.Create('fly_orb', 400, 400, 1, 1, 1, 80, 0.5);
    const undrawn = CacheNew(MapFrontEffect);
    assert.equal(undrawn.Create('nothing', 0, 0), false);
    // The undrawn effect is loaded although its Create returned false; it must remove itself, or
    // the object count at the end would be one too high.
    for (const it of [arrow, orb, undrawn]) it.Load();
    run(250);
    assert.equal(arrow.parent, null);
    // Moves the foe while the orb is in flight; the orb must end at the new centre, not where it
    // was first aimed.
    foe.SetPos(0, 200);
    run(2000);
    assert.deepEqual([orb.worldX, orb.worldY], [foe.worldCX, foe.worldCY]);
    // One hit and one end for each of the two, and as many objects on the map as before they were
    // made.
    assert.deepEqual([hits.mock.callCount(), ended.mock.callCount(), MapMgr.Ins.objectCount], [2, 2, objects]);
});
