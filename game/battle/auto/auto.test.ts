import assert from 'node:assert/strict';
import { test } from 'node:test';
import { getTimer, kitHooks, player } from '#engine';
import { Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    AutoBattleBase,
    AutoBattleMgr,
    BATTLE_STEP,
    BattleMgr,
    CWndNetCheck,
    EVT_ACTIVITY_SWITCH,
    EVT_RELOGIN,
    MultiBattleInfoMgr,
    PlayerMainMgr,
    RUN_FOR,
    SerTimeMgr,
    WND,
    WndBattleChatEx,
} from '#game';
import {
    MissionTeamMgr,
    SerWarAB,
    VQExpeditionMgr,
    WndGodTrial,
    WndGodTrialElement,
    WndPetChallenge,
    WndServerWarReady,
    WndSSJS,
    type WindowFights,
} from '#late';
import { run } from '../../../tools/dev/testStage';

class Mode extends AutoBattleBase {
    fights = 0;

    constructor(private readonly kind: number) {
        super();
    }

    override CheckBattleType(kind: number): boolean {
        return kind === this.kind;
    }

    override OnceCDOK(): void {
        this.fights++;
    }
}

const mgr = AutoBattleMgr.Ins,
    battle = BattleMgr.Ins;
mgr.Init();

/** All modes that fight from a window, with the kind of their fights. Each has something left to fight, and sends nothing. */
const FROM_WINDOWS = (
    [
        [ACT_TYPE.godTrial, WndGodTrial.Ins['auto']],
        [ACT_TYPE.fireTrial, WndGodTrialElement.Ins['auto']],
        [ACT_TYPE.petChallenge, WndPetChallenge.Ins['auto']],
        [ACT_TYPE.serverWar, SerWarAB.Ins],
        [ACT_TYPE.serverWar, WndServerWarReady.Ins['auto']],
        [ACT_TYPE.expedition, VQExpeditionMgr.Ins.auto],
        [ACT_TYPE.vieGuard, WndSSJS.Ins['auto']],
    ] as [kind: number, mode: WindowFights][]
).map(([kind, mode], i) => {
    const ready = { canGoOn: () => true, isReady: () => true, hasTeam: () => true };
    return { kind, mode: Object.assign(mode, ready), name: `${i}, kind ${kind}` };
});
WndGodTrialElement.Ins.actType = ACT_TYPE.fireTrial;

test('a mode fights when its countdown is over, and shows that it is on', () => {
    const mode = new Mode(7),
        skin = { auto_time: { selected: false } };
    mode.OnWndShow(skin);
    mode.BegToLsn();
    mode.m_start_time -= 10000;
    run(600);
    assert.deepEqual([mode.fights, skin.auto_time.selected], [0, true]);
    mode.m_start_time -= 5000;
    run(600);
    assert.ok(mode.fights > 0);
    mode.EndLsn();
    assert.deepEqual([mode.GetTimerCD(), skin.auto_time.selected], [-1, false]);
});

test('a mode ends with a battle of another kind, a lost one of its own, another mode and the way out', () => {
    const cases: [ends: boolean, happens: () => void][] = [
        [false, () => mgr.OnBattleReady(7)],
        [true, () => mgr.OnBattleReady(2)],
        [false, () => mgr.OnBattleFailed(2)],
        [true, () => mgr.OnBattleFailed(7)],
        [true, () => new Mode(7).BegToLsn()],
        [true, () => Observer.dispatchEvent(EVT_RELOGIN, true)],
    ];
    for (const [ends, happens] of cases) {
        const mode = new Mode(7);
        mode.BegToLsn();
        happens();
        run(100);
        assert.equal(mode.IsInAutoBattle, !ends, String(happens));
    }
    // The hero was on his way to an experience boss.
    PlayerMainMgr.Ins.runDstType = RUN_FOR.expBoss;
    mgr.OnOtherAuto(ACT_TYPE.stageBoss);
    assert.equal(PlayerMainMgr.Ins.runDstType, RUN_FOR.nothing);
});

test('a mode ends when its fights are refused three times in a row; lost requests do not count', () => {
    const stage = WndBattleChatEx.Ins,
        modes: [kind: number, begin: () => void, isOn: () => boolean][] = [
            [ACT_TYPE.stageBoss, () => (stage['IsAutoBOSS'] = true), () => stage.autoBoss],
            [ACT_TYPE.expBoss, () => (stage.IsAutoExp = true), () => stage.IsAutoExp],
            ...FROM_WINDOWS.map(({ kind, mode }): (typeof modes)[0] => [kind, () => mode.BegToLsn(), () => mode.IsLsning()]),
        ];
    for (const [kind, begin, isOn] of modes) {
        const isOnAfter = (isLost: boolean) => {
            battle.EType = kind;
            battle.OnReqBattleFailed(isLost);
            return isOn();
        };
        begin();
        assert.deepEqual([false, false, true, true].map(isOnAfter), [true, true, true, true], `${kind} after two refusals`);
        mgr.onAccepted(kind);
        assert.deepEqual([false, false, false].map(isOnAfter), [true, true, false], `${kind} after a fight and three refusals`);
    }
    // Without a socket the request of a mode is lost, and that of a tap isn't made.
    const isMade = [0, 1].map(tap => {
        player.touch.tap = tap;
        return battle.ReqActivityBattle(1, ACT_TYPE.expBoss);
    });
    player.touch.tap = 0;
    battle.SetReqState(false, false);
    assert.deepEqual(isMade, [true, false]);
});

test('the player is busy with what he has opened before the map, or before the window that counts down', t => {
    const open = (id: number) => UIMgr.Ins.OpenWindow(id),
        room = t.mock.method(MissionTeamMgr.Ins, 'MyRoomID', () => 0),
        { connectionLost, dailyChestList, rules } = WND;
    const openLate = (id: number) => {
        const skins = kitHooks.skins!,
            { getTheme } = skins;
        let load = () => {};
        skins.getTheme = (...file) => (load = () => getTheme(...file));
        open(id);
        run(4000);
        skins.getTheme = getTheme;
        return load;
    };
    const cases: [happens: string, isBusy: boolean, act: () => void, wnd?: number][] = [
        ['He sees the map', false, () => {}],
        ['He is in the city', true, () => open(WND.mainCity)],
        ['He reads', true, () => open(rules)],
        ['The window counts down', false, () => open(rules), rules],
        ['He reads before it', true, () => [dailyChestList, rules].forEach(open), dailyChestList],
        ['Something has come by itself', false, () => UIMgr.Ins.openUnasked(() => open(rules))],
        [
            'It has come before a window of his',
            true,
            () => [() => open(dailyChestList), () => UIMgr.Ins.openUnasked(() => open(rules))].forEach(it => it()),
        ],
        ['It has come without a tap', false, () => [() => run(4000), () => open(rules)].forEach(it => it())],
        [
            'Then he has tapped the prompt of a lost connection',
            false,
            () => {
                run(4000);
                [rules, connectionLost].forEach(open);
                run(100);
                player.touch.tapBegan = getTimer();
                CWndNetCheck.Ins.OnBtn_OK();
            },
        ],
        [
            'He has opened it with a finger that was down as that prompt came',
            true,
            () => {
                run(4000);
                const began = getTimer();
                run(100);
                open(connectionLost);
                run(100);
                player.touch.tapBegan = began;
                UIMgr.Ins.CloseWindow(connectionLost);
                open(rules);
            },
        ],
        ['The files of what he has opened are late', true, () => openLate(WND.gameSettings)()],
        ['Those of a tab have yet to come', true, () => openLate(WND.role)],
        ['A result stands there', false, () => open(WND.battleResult)],
        ['He sits in a room', true, () => room.mock.mockImplementation(() => 7)],
        ['A room is no matter to a window', false, () => open(rules), rules],
    ];
    for (const [happens, isBusy, act, wnd] of cases) {
        run(100);
        player.touch.tapBegan = getTimer();
        act();
        run(100);
        assert.equal(mgr.isPlayerBusy(wnd), isBusy, happens);
        UIMgr.Ins.CloseAllWindow(false);
        run(200);
    }
});

test('a mode comes back once the player has closed what he has opened, unless he turns to something else', t => {
    const room = t.mock.method(MissionTeamMgr.Ins, 'MyRoomID', () => 0),
        cases: [happens: string, comes: boolean, act: (mode: WindowFights) => void][] = [
            ['Nothing else happens', true, () => {}],
            ['He has ended the mode', false, mode => mode.EndLsn()],
            ['He begins another fight', false, () => mgr.OnBattleReady(ACT_TYPE.arena)],
            ['Another fight has begun', false, () => mgr.onAccepted(ACT_TYPE.arena)],
            ['He begins another mode', false, () => new Mode(7).BegToLsn()],
            ['He goes to another place', false, () => Observer.dispatchEvent(EVT_ACTIVITY_SWITCH)],
            ['He sits in a room', false, () => room.mock.mockImplementation(() => 7)],
        ];
    for (const { kind, mode, name } of FROM_WINDOWS) {
        room.mock.mockImplementation(() => 0);
        for (const [happens, comes, act] of cases) {
            let isBack = false;
            mode.BegToLsn();
            player.touch.tapBegan = getTimer();
            UIMgr.Ins.OpenWindow(WND.rules);
            run(100);
            mgr.comeBack(kind, () => (isBack = true));
            run(3000);
            assert.equal(isBack, false, `${name}: ${happens}`);
            player.touch.tapBegan = getTimer();
            UIMgr.Ins.CloseWindow(WND.rules);
            act(mode);
            run(3000);
            assert.equal(isBack, comes, `${name}: ${happens}`);
        }
        mode.EndLsn();
    }
});

test('whatever fights from a window goes on and ends alike', t => {
    const skin = {},
        arena = ACT_TYPE.arena;
    const begin = (kind: number) => {
        mgr.OnBattleReady(kind);
        battle.EType = kind;
        mgr.onAccepted(kind);
        battle.SetBattleStep(BATTLE_STEP.replay);
        battle.isScreenUp = true;
    };
    const end = (hasWon = true) => {
        battle.isScreenUp = false;
        battle.UpdateAutoBoss(battle.EType, hasWon);
        battle.SetBattleStep(BATTLE_STEP.none);
        battle.EType = 0;
    };
    const lookElsewhere = () => {
        player.touch.tapBegan = getTimer();
        UIMgr.Ins.OpenWindow(WND.rules);
    };
    const cases: [happens: string, fights: boolean, isOn: boolean, act: (mode: WindowFights, kind: number) => void][] = [
        ['Nothing else happens', true, true, () => {}],
        ['He reads something', false, true, lookElsewhere],
        ['He closes the window', false, false, mode => mode.OnWndHide(skin)],
        ['He looks at it during its fight', false, true, (_, kind) => begin(kind)],
        ['He closes it during its fight', false, true, (mode, kind) => [begin(kind), mode.OnWndHide(skin)]],
        ['Its fight is won', true, true, (_, kind) => [begin(kind), end()]],
        ['Its fight is lost', false, false, (_, kind) => [begin(kind), end(false)]],
        ['The request is lost with the line', true, true, (_, kind) => [(battle.EType = kind), battle.OnReqBattleFailed(true)]],
        [
            'He closes it before the fight has come, which is refused',
            false,
            false,
            (mode, kind) => {
                battle.EType = kind;
                battle.SetReqState(true, true);
                mode.OnWndHide(skin);
                battle.OnReqBattleFailed();
            },
        ],
        ['He fights elsewhere', false, false, () => begin(arena)],
        ['He goes to another place', false, false, () => Observer.dispatchEvent(EVT_ACTIVITY_SWITCH)],
        ['He does so during its fight', false, true, (_, kind) => [begin(kind), Observer.dispatchEvent(EVT_ACTIVITY_SWITCH)]],
        ['He has begun it during another fight, which ends', true, true, mode => [begin(arena), mode.BegToLsn(), end()]],
        [
            'He has begun it during a series, which goes on',
            true,
            true,
            mode => {
                begin(arena);
                mode.BegToLsn();
                const round = t.mock.getter(MultiBattleInfoMgr.Ins, 'CurRound', () => 1).mock;
                mgr.onAccepted(arena);
                round.restore();
                end();
            },
        ],
        [
            'He has begun it during a fight that leads back to a room',
            true,
            true,
            mode => {
                begin(arena);
                mode.BegToLsn();
                battle.SetBattleStep(BATTLE_STEP.result);
                Observer.dispatchEvent(EVT_ACTIVITY_SWITCH, ACT_TYPE.teamCopy);
                end();
            },
        ],
        ['Nothing is left to fight', false, false, mode => t.mock.method(mode, 'canGoOn', () => false, { times: 1 })],
    ];
    for (const { kind, mode, name } of FROM_WINDOWS)
        for (const [happens, fights, isOn, act] of cases) {
            const asked = t.mock.method(mode, 'fight', () => battle.SetReqState(true, true)).mock;
            mode.OnWndShow(skin);
            mode.BegToLsn();
            act(mode, kind);
            run(600);
            if (mode.m_start_time) mode.m_start_time = Math.min(mode.m_start_time, SerTimeMgr.Ins.NowRel - mode.holdTime);
            run(600);
            assert.deepEqual([asked.callCount() > 0, mode.IsLsning()], [fights, isOn], `${name}: ${happens}`);
            battle.SetReqState(false, false);
            if (battle.IsInBattle()) end();
            mode.OnWndHide(skin);
            mode.EndLsn();
            UIMgr.Ins.CloseWindow(WND.rules);
            run(100);
        }
});
