import assert from 'node:assert/strict';
import { test } from 'node:test';
import { getTimer, kitHooks, player } from '#engine';
import { Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    AutoBattleBase,
    AutoBattleMgr,
    BattleMgr,
    CWndNetCheck,
    EVT_ACTIVITY_SWITCH,
    EVT_RELOGIN,
    PlayerMainMgr,
    RUN_FOR,
    WND,
    WndBattleChatEx,
} from '#game';
import { MissionTeamMgr, SerWarAB, VQExpeditionMgr, WndGodTrial, WndGodTrialElement, WndPetChallenge, WndServerWarReady } from '#late';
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

const mgr = AutoBattleMgr.Ins;
mgr.Init();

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
    const battle = BattleMgr.Ins,
        stage = WndBattleChatEx.Ins,
        modes: [kind: number, mode: object, flag: string][] = [
            [ACT_TYPE.stageBoss, stage, 'IsAutoBOSS'],
            [ACT_TYPE.expBoss, stage, 'IsAutoExp'],
            [ACT_TYPE.petChallenge, WndPetChallenge.Ins, 'IsAutoBOSS'],
            [ACT_TYPE.serverWar, SerWarAB.Ins, 'IsInAutoBattle'],
            [ACT_TYPE.expedition, VQExpeditionMgr.Ins, 'autoFight'],
        ];
    for (const [kind, mode, flag] of modes) {
        const isOnAfter = (isLost: boolean) => {
            battle.EType = kind;
            battle.OnReqBattleFailed(isLost);
            return Reflect.get(mode, flag);
        };
        Reflect.set(mode, flag, true);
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
    const kind = ACT_TYPE.petChallenge,
        room = t.mock.method(MissionTeamMgr.Ins, 'MyRoomID', () => 0),
        cases: [happens: string, comes: boolean, act: () => void][] = [
            ['Nothing else happens', true, () => {}],
            ['He has ended the mode', false, () => (WndPetChallenge.Ins.IsAutoBOSS = false)],
            ['He begins another fight', false, () => mgr.OnBattleReady(2)],
            ['He goes to another place', false, () => Observer.dispatchEvent(EVT_ACTIVITY_SWITCH)],
            ['He sits in a room', false, () => room.mock.mockImplementation(() => 7)],
        ];
    for (const [happens, comes, act] of cases) {
        let isBack = false;
        WndPetChallenge.Ins.IsAutoBOSS = true;
        player.touch.tapBegan = getTimer();
        UIMgr.Ins.OpenWindow(WND.rules);
        run(100);
        mgr.comeBack(kind, () => (isBack = true));
        run(10000);
        assert.equal(isBack, false, happens);
        player.touch.tapBegan = getTimer();
        UIMgr.Ins.CloseWindow(WND.rules);
        act();
        run(5000);
        assert.equal(isBack, comes, happens);
    }
    WndPetChallenge.Ins.IsAutoBOSS = false;
});

test('a mode that waits for the player ends when he turns to another place or fights elsewhere', () => {
    const modes: [kind: number, begin: () => void][] = [
        [ACT_TYPE.godTrial, () => (WndGodTrial.Ins['isAutoBoss'] = true)],
        [ACT_TYPE.fireTrial, () => (WndGodTrialElement.Ins['isAutoBoss'] = true)],
        [ACT_TYPE.petChallenge, () => (WndPetChallenge.Ins.IsAutoBOSS = true)],
        [ACT_TYPE.serverWar, () => (WndServerWarReady.Ins['IsAutoBOSS'] = true)],
        [ACT_TYPE.expedition, () => (VQExpeditionMgr.Ins.wasAutoFight = true)],
    ];
    player.touch.tapBegan = getTimer();
    UIMgr.Ins.OpenWindow(WND.rules);
    run(100);
    const turns = [() => Observer.dispatchEvent(EVT_ACTIVITY_SWITCH), () => BattleMgr.Ins.UpdateAutoBoss(ACT_TYPE.arena, true)];
    for (const turn of turns)
        for (const [kind, begin] of modes) {
            begin();
            mgr.comeBack(kind, () => assert.fail(`${kind} doesn't wait`));
            turn();
            run(100);
            assert.equal(mgr.isFighting(kind), false, String(kind));
        }
    UIMgr.Ins.CloseWindow(WND.rules);
});
