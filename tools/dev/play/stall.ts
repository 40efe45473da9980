import { RadioButton } from '#engine';
import { Message, UIMgr, WND_EVT } from '#core';
import { BattleMgr, WND, WndTurnMgr } from '#game';
import { nameOfWindow, type Play } from './Play';
import { textsIn } from './screen';
import { appearance, signature } from './signature';
import { Sweep, type Control } from './sweep';
import { frame, hide } from './time';

/** How a page goes on after each tap: even frames, a few long ones, or away for a while; a phone's game pauses meanwhile. */
export type Pace = 'smooth' | 'long' | 'hidden' | 'paused';

/** What a tap has left once all rests: where the window shows something else than when it is opened anew, what it has opened and paid. */
export type Traces = Record<string, string>;

/** What moves meets the first stall, what it leads to the next ones. */
const STALLS = 3,
    BETWEEN_MS = 165;
/** Frames that are merely late, which pass in one part. */
const SMOOTH_MS = 60,
    SMOOTHLY_MS = 2000,
    REST_FRAME_MS = 250,
    SHOW_MS = 7000;
/** How often open windows ask how others do. */
const POLL_MS = 10_000;
/** Nothing has changed for so long: all rests. */
const REST_MS = 1500,
    MOST_RESTS = 8,
    MOST_FIGHT_MS = 60_000;

/** Taps all controls of windows, with stalls after each tap. */
export class Stall {
    private readonly sweep: Sweep;
    /** Windows that have opened since the tap. Awards close by themselves, so that they may be gone or still there. */
    private opened = new Set<number>();
    /** What was paid since then, by the requests: what a draw gives may outweigh its price. */
    private readonly paid = new Set<string>();

    constructor(
        private readonly p: Play,
        private readonly pace: Pace,
        /** How long a stall is. */
        private readonly stallMs: number,
    ) {
        this.sweep = new Sweep(p);
        UIMgr.Ins.AddListener(WND_EVT.opening, ({ data }: { data?: unknown }) => this.opened.add(Number(data)));
        const sent = Message.cbMsgSendSuc;
        Message.cbMsgSendSuc = (message, ...how) => {
            if (message.isPayment) this.paid.add(message.once);
            sent(message, ...how);
        };
        // Windows that open without a tap come at another time on each page.
        WndTurnMgr.Ins.add = () => {};
    }

    async tapAll(id: number): Promise<[control: string, traces: Traces][]> {
        const { p, sweep } = this,
            taps: [string, Traces][] = [];
        await sweep.eachControl(
            id,
            async ({ key }, { x, y }) => {
                const traces: Traces = {},
                    seen = this.look(id);
                this.opened.clear();
                this.paid.clear();
                await p.tapAt(x, y);
                await this.stall();
                for (let n = 0; n < 2 && p.question() && p.question() !== id; n++) {
                    await p.confirm().catch(() => {});
                    await this.stall();
                }
                const rests = await this.rest(id, seen);
                // A fight's windows come and go with the fight.
                if (this.opened.has(WND.battleControls) || this.opened.has(WND.battleResult)) traces.fought = 'yes';
                else
                    for (const other of this.opened)
                        if (![...sweep.standing, id, WND.networkWait, WND.levelUp].includes(other))
                            traces[`opened ${nameOfWindow(other)}`] = 'yes';
                traces.paid = [...this.paid].sort().join(' ');
                if (rests && p.isShown(id)) {
                    const live = signature(p.part(id), appearance);
                    if (await sweep.open(id).catch(() => false)) {
                        const anew = signature(p.part(id), appearance);
                        for (const place of new Set([...Object.keys(live), ...Object.keys(anew)]))
                            if (live[place] !== anew[place]) traces[place] = `"${live[place] ?? ''}", opened anew "${anew[place] ?? ''}"`;
                    }
                }
                taps.push([key, traces]);
            },
            lastOfPage,
        );
        return taps;
    }

    private async stall(): Promise<void> {
        const { p, pace, stallMs: ms } = this;
        if (pace === 'smooth') {
            await p.wait(SMOOTHLY_MS, SMOOTH_MS);
            // Other players act at fixed times.
            return p.wait(STALLS * (ms + BETWEEN_MS) - SMOOTHLY_MS, ms < POLL_MS ? REST_FRAME_MS : 1000);
        }
        for (let n = 0; n < STALLS; n++) {
            if (pace === 'long') await frame(ms);
            else await hide(ms, pace === 'paused');
            await p.wait(BETWEEN_MS);
        }
        if (ms >= POLL_MS) await p.wait(POLL_MS, REST_FRAME_MS);
    }

    /** What the window shows, and what has opened over it: an award window counts down and closes. */
    private look(id: number): string {
        const { p, sweep } = this,
            others = p.openWindows().filter(it => it !== id && !sweep.standing.includes(it) && p.isShown(it));
        return JSON.stringify([p.isShown(id) && signature(p.part(id), appearance), others.map(it => textsIn(p.part(it)))]);
    }

    /** Returns false for what goes on and on, such as upgrades. @param before how it looked before the tap */
    private async rest(id: number, before: string): Promise<boolean> {
        const frameMs = this.pace === 'smooth' ? 100 : REST_FRAME_MS;
        // Of a long frame a fight takes one second.
        for (let ms = 0; BattleMgr.Ins.CheckInUnNorBattle() && ms < MOST_FIGHT_MS; ms += frameMs) {
            BattleMgr.Ins.SkipBattle();
            await frame(frameMs);
        }
        let last = this.look(id);
        if (last === before) return true;
        // A wheel may turn while no text changes.
        await this.p.wait(SHOW_MS, frameMs);
        for (let n = 0; n < MOST_RESTS; n++) {
            await this.p.wait(REST_MS, frameMs);
            const now = this.look(id);
            if (now === last) return true;
            last = now;
        }
        return false;
    }
}

/** Buttons for many things at once stand behind those for one. */
const lastOfPage = (controls: Control[]): Control => {
    const inPage = controls.filter(({ object, name }) => !(object instanceof RadioButton) && !/^(close|back)/.test(name));
    return inPage.at(-1) ?? controls[0];
};
