import { classNameOf, drawing, resources, runningTimers } from '#engine';
import { Observer, RhythmMgr, UIMgr, type EventBus } from '#core';
import {
    ATTR,
    BattleMgr,
    CLIMB,
    DXT_REQ_NUM_DISPLAY,
    DxtMgr,
    DxtPlayerMgr,
    EVT_MAP_TRANSITION_HIDDEN,
    FlagMgr,
    PlayerMainMgr,
    TaskObserver,
    VQAchCateObserver,
    VQAchObserver,
    VQAttrObserver,
    VQFlagMgr,
    VQPKGObserver,
    WND,
} from '#game';
import { typical } from '../bench/race';
import { nameOfWindow, type Play } from './Play';
import { samples } from './plays';
import { Sweep } from './sweep';
import { FRAME_MS, onStep, rig } from './time';
import type { Host } from './types';

const FRAMES = 120;
const DEAREST = 5;
/** A window that takes longer than a frame may have had to wait for others on the machine, and is made again. */
const OPENINGS = 3;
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

/**
 * The longest frame of what happens meanwhile, in time of the page's own thread: a login comes once, and the machine may be busy.
 * Behind the loading window nothing is held up.
 */
async function longestFrame(happens: () => Promise<unknown>): Promise<number> {
    let longest = 0;
    onStep.clock = host.threadTime;
    onStep.listener = time => {
        if (!UIMgr.Ins.IsWndOpn(WND.loading)) longest = Math.max(longest, time);
    };
    await happens();
    onStep.clock = onStep.listener = undefined;
    return longest;
}

/** The same on a floor of the climb with all of its players. */
async function climbFrame(p: Play): Promise<number> {
    await p.command('day 10', 'time 2101');
    await p.until(() => DxtMgr.Ins.isShown(CLIMB.first));
    DxtMgr.Ins.reqEnter(CLIMB.first);
    await p.until(() => DxtPlayerMgr.Ins.getPlayMolel().length >= DXT_REQ_NUM_DISPLAY, 120);
    await p.wait(3000);
    return frameTime(p);
}

/** The longest frame in which each window is made, with its files already there. */
async function openingTimes(p: Play, ids: number[]): Promise<[string, number][]> {
    const sweep = new Sweep(p);
    const times: [string, number][] = [];
    for (const id of ids.filter(it => !p.isShown(it) && samples.get(it)?.spare !== true)) {
        let least = Infinity;
        try {
            await sweep.open(id);
            for (let tries = 0; tries < OPENINGS && least > FRAME_MS; tries++) {
                let longest = 0;
                await sweep.closeOthers();
                UIMgr.Ins.CloseAllWindow(true, true);
                onStep.listener = time => (longest = Math.max(longest, time));
                await sweep.open(id);
                onStep.listener = undefined;
                least = Math.min(least, longest);
            }
            times.push([nameOfWindow(id), least]);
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

/** Measures the game for a veteran who has yet to log in, with every activity announced. Returns lines to print. */
export async function measureBudgets(p: Play, ids: number[]): Promise<string[]> {
    const login = await longestFrame(async () => {
        await p.logIn();
        // The picture with which a fight begins would else be the first drawing of all.
        for (let n = 0; n < 10; n++) {
            rig.draw();
            await p.wait(300);
        }
    });
    await p.command('activities 0');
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
    const climb = await climbFrame(p);
    await p.command('activities');
    const midnight = await longestFrame(async () => {
        await p.command('day');
        await p.wait(3000);
    });
    return [
        `a frame of the map with ${teams} teams and all bars: ${ms(map)}; of ten against ten at speed 3: ${ms(battle)}; of a floor of the climb with ${DXT_REQ_NUM_DISPLAY} players: ${ms(climb)} (at most 3 times busyMap)`,
        `longest frame of a login with every activity announced: ${ms(login)}; of midnight: ${ms(midnight)} (at most 33 ms)`,
        `${flags.length} red dots: start ${ms(start)}, a pass over all ${ms(pass)} (at most 33 ms each); dearest: ${dots}`,
        `making ${windows.length} windows: ${windows.filter(([, time]) => time > FRAME_MS).length} take more than 33 ms; dearest: ${dearest(windows)}`,
        `held after ten battles: ${first}`,
        `held after 200 battles and every window: ${last}`,
    ];
}
