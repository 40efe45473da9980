import { Event, frameLoop, getTimer, player, resources, setClock } from '#engine';
import { VQTimeMgr } from '#core';
import type { Rig } from './rig';

export const FRAME_MS = 33;
/** A frame waits this long, in real time, for files: a load that pauses before a retry needs frames to go on. */
const LOAD_PATIENCE = 1000;

export const { rig } = globalThis as unknown as { rig: Rig };

/** The listener hears how many ms each frame's script took, by the clock given; without one, in real time. */
export const onStep: { listener?: (ms: number) => void; clock?: () => Promise<number> } = {};

/** The game shows what an answer has changed within this time. */
const SHOW_MS = 4 * FRAME_MS;

let now = 0;
let serverTime = 0;
/** When the server last had more to say. */
let lastMore = 0;

/** From here on frames come only from `frame`. */
export function takeOverTime(): void {
    frameLoop.stop();
    now = serverTime = getTimer();
    setClock(() => now);
    // The page's date stood still until now: that is no jump of the device's clock.
    VQTimeMgr.Ins['lead'] = NaN;
}

/** Lets the page's other tasks run, without the delay of a timer. */
const channel = new MessageChannel();
const yieldToPage = () =>
    new Promise(done => {
        channel.port1.onmessage = done;
        channel.port2.postMessage(0);
    });

/** What lets time pass in a page: of the second player's in the first, and the other way round. */
interface Company {
    /** Set in the second page: both pass their frames together. */
    leader?: (ms: number) => Promise<void>;
    /** Set in the first page. */
    follower?: (ms: number) => Promise<void>;
}

export const company: Company = {};

/** Whether the answer to what the game has just asked may still be on its way to the screen. */
export const isAnswerDue = (): boolean => now - lastMore < SHOW_MS;

/** One frame of game time. It ends when files and server have answered, so the speed of the machine changes nothing. */
export async function frame(ms = FRAME_MS): Promise<void> {
    if (company.leader) return company.leader(ms);
    await step(ms);
    await company.follower?.(ms);
}

export async function step(ms: number): Promise<void> {
    now += ms;
    rig.date += ms;
    const { clock } = onStep,
        stepBegan = clock ? await clock() : performance.now();
    frameLoop.step();
    onStep.listener?.((clock ? await clock() : performance.now()) - stepBegan);
    await yieldToPage();
    const began = performance.now();
    while (rig.fetching || (resources.queue.running > rig.hanging && performance.now() - began < LOAD_PATIENCE))
        await new Promise(done => setTimeout(done));
    // What one of two players does reaches the other within the frame.
    rig.hasSent ||= rig.hasMore || !!(company.leader || company.follower);
    while (rig.hasSent || now - serverTime >= 1000) {
        // The first page's time is the server's.
        const seconds = company.leader ? 0 : Math.floor((now - serverTime) / 1000);
        if (!(await rig.sync(seconds))) break;
        serverTime = company.leader ? now : serverTime + seconds * 1000;
    }
    if (rig.hasMore) lastMore = now;
}

/** The page is hidden for a while: the server goes on, and its time comes in one frame. A phone's game pauses meanwhile. */
export async function hide(ms: number, isPhone: boolean): Promise<void> {
    player.stage.dispatchEventWith(Event.DEACTIVATE);
    if (isPhone) frameLoop.pause();
    for (let left = ms; left > 0; left -= 1000) {
        const part = Math.min(left, 1000);
        now += part;
        rig.date += part;
        await rig.sync(Math.floor((now - serverTime) / 1000));
        serverTime += Math.floor((now - serverTime) / 1000) * 1000;
    }
    if (isPhone) frameLoop.resume();
    player.stage.dispatchEventWith(Event.ACTIVATE);
    await frame();
}
