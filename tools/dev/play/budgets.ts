import { classNameOf, drawing, resources, runningTimers } from '#engine';
import { Observer, RhythmMgr, UIMgr, type EventBus } from '#core';
import {
    ATTR,
    BattleMgr,
    EVT_MAP_TRANSITION_HIDDEN,
    FlagMgr,
    PlayerMainMgr,
    TaskObserver,
    VQAchCateObserver,
    VQAchObserver,
    VQAttrObserver,
    VQFlagMgr,
    VQPKGObserver,
} from '#game';
import { typical } from '../bench/race';
import { nameOfWindow, type Play } from './Play';
import { samples } from './plays';
import { Sweep } from './sweep';
import { onStep, rig } from './time';
import type { Host } from './types';

const FRAMES = 120;
const DEAREST = 5;
const BUSES = [Observer, VQAttrObserver, VQPKGObserver, VQAchObserver, VQAchCateObserver, TaskObserver];

const { host } = globalThis as unknown as { host: Host };

function timeOf(run: () => unknown): number {
    const began = performance.now();
    run();
    return performance.now() - began;
}

const ms = (time: number) => `${time.toFixed(1)} ms`;

const dearest = (times: [name: string, time: number][]) =>
    times
        .sort((a, b) => b[1] - a[1])
        .slice(0, DEAREST)
        .map(([name, time]) => `${name} ${ms(time)}`)
        .join(', ');

/** Script time of a typical frame with its drawing; the graphics catch up outside the count. */
async function frameTime(p: Play): Promise<number> {
    const { gl } = drawing.renderer as unknown as { gl: WebGLRenderingContext };
    const times: number[] = [];
    onStep.listener = time => {
        times.push(time + timeOf(rig.draw));
        gl.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, new Uint8Array(4));
    };
    await p.until(() => times.length >= FRAMES);
    onStep.listener = undefined;
    return typical(times);
}

/** The longest frame in which each window is made, with its files already there. */
async function openingTimes(p: Play, ids: number[]): Promise<[string, number][]> {
    const sweep = new Sweep(p);
    const times: [string, number][] = [];
    for (const id of ids.filter(it => !p.isShown(it) && samples.get(it)?.spare !== true)) {
        let longest = 0;
        try {
            await sweep.open(id);
            await sweep.closeOthers();
            UIMgr.Ins.CloseAllWindow(true, true);
            onStep.listener = time => (longest = Math.max(longest, time));
            await sweep.open(id);
            times.push([nameOfWindow(id), longest]);
            rig.draw();
        } catch {
            // A window whose subject an earlier sample has used up is not measured.
        }
        onStep.listener = undefined;
    }
    await sweep.closeOthers();
    return times;
}

/** Fights battles with a screen of their own, and draws a frame of each. */
async function fight(p: Play, count: number): Promise<void> {
    for (let i = 0; i < count; i++) {
        await p.command(i % 2 ? 'battle show' : 'battle mirror');
        await p.wait(3000, 100);
        rig.draw();
        BattleMgr.Ins.SkipBattle();
        await p.wait(6000, 200);
    }
}

/** The drawing library frees what it hasn't drawn for a minute of real time; here that minute is skipped. */
function freeUndrawn(): void {
    const { gc } = drawing.renderer!,
        { maxUnusedTime } = gc;
    gc.maxUnusedTime = timeOf(rig.draw) + 5;
    gc.run();
    gc.maxUnusedTime = maxUnusedTime;
}

/** What the page holds after half an hour in which nothing happens. */
async function holdings(p: Play): Promise<string> {
    for (let minute = 0; minute < 32; minute++) {
        await p.wait(60000, 1000);
        rig.draw();
    }
    freeUndrawn();
    const { texture } = drawing.renderer as unknown as { texture: { managedTextures: unknown[] } };
    const listeners = BUSES.flatMap(bus => [...((bus as EventBus)['dispatcher']._bins?.values() ?? [])].flat());
    return [
        `heap ${((await host.heapUsed()) / 1e6).toFixed(1)} MB`,
        `${texture.managedTextures.filter(Boolean).length} textures`,
        `${resources['values'].size} files`,
        `${listeners.length} listeners`,
        `${runningTimers() + RhythmMgr.Ins['arrData'].flat().filter(Boolean).length} timers and updaters`,
        `${UIMgr.Ins.QuerySkinBuffer().size} skins`,
    ].join(', ');
}

/** Measures the running game for the veteran. Returns lines to print. */
export async function measureBudgets(p: Play, ids: number[]): Promise<string[]> {
    await p.pauseFights();
    const map = await frameTime(p),
        teams = 1 + PlayerMainMgr.Ins['otherTeams'].length;
    await p.command(`attr ${ATTR.battleSpeed} 3`, 'battle full');
    await p.wait(3000);
    const battle = await frameTime(p);
    await p.until(() => !BattleMgr.Ins.IsInBattleShow(), 600);
    await p.wait(6000);

    const flags = VQFlagMgr.Ins.allFlags();
    const start = timeOf(() => VQFlagMgr.Ins.Init());
    await p.wait(2000);
    Observer.dispatchEvent(EVT_MAP_TRANSITION_HIDDEN);
    Observer.OnTimerUpdateCD();
    const pass = timeOf(() => FlagMgr.Ins.traverseChgFlags());
    const dots = dearest(flags.map(flag => [classNameOf(flag), timeOf(() => flag.DoUpdate())]));

    await fight(p, 10);
    const first = await holdings(p);
    await fight(p, 190);
    const windows = await openingTimes(p, ids);
    const last = await holdings(p);
    return [
        `a frame of the map with ${teams} teams and all bars: ${ms(map)}; of ten against ten at speed 3: ${ms(battle)} (at most 3 times busyMap)`,
        `${flags.length} red dots: start ${ms(start)}, a pass over all ${ms(pass)} (at most 33 ms each); dearest: ${dots}`,
        `making ${windows.length} windows: ${windows.filter(([, time]) => time > 33).length} take more than 33 ms; dearest: ${dearest(windows)}`,
        `held after ten battles: ${first}`,
        `held after 200 battles and every window: ${last}`,
    ];
}
