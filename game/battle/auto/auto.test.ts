import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Observer } from '#core';
import { AutoBattleBase, AutoBattleMgr, EVT_RELOGIN } from '#game';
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
        [true, () => Observer.dispatchEvent(EVT_RELOGIN)],
    ];
    for (const [ends, happens] of cases) {
        const mode = new Mode(7);
        mode.BegToLsn();
        happens();
        run(100);
        assert.equal(mode.IsInAutoBattle, !ends, String(happens));
    }
});
