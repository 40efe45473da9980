// The script that the play run adds to the page. Each task returns what went wrong.
import { player } from '#engine';
import { Message } from '#core';
import { BattleMgr, ConfirmCmd } from '#game';
import { Absent, type Outage } from './absent';
import { Aged } from './aged';
import { measureBudgets } from './budgets';
import { Double } from './double';
import { Follow } from './follow';
import { held } from './forPlays';
import { Hasty } from './hasty';
import { Lost } from './lost';
import { nameOfWindow, Play, SETTLE_MS, type PlayWindow } from './Play';
import { ways } from './plays';
import { Noise } from './noise';
import { otherMeans } from './prices';
import { beginWindowsAnew, scrollUp, signature, type Signatures } from './signature';
import { Scrolls } from './scrolls';
import { Stall, type Pace, type Traces } from './stall';
import { Sweep } from './sweep';
import { company, step, takeOverTime } from './time';
import { Twice } from './twice';
import type { Host, Setup } from './types';

/** Screens of a tablet and of a tall phone, then the usual one. */
const SHAPES = [
    [540, 720],
    [360, 720],
    [405, 720],
];

const { host, vq } = globalThis as unknown as { host: Host; vq: Record<string, object> };
const p = new Play();

/** Returns the fault that an exception leaves. */
async function attempt(what: string, run: () => Promise<unknown>): Promise<string | undefined> {
    try {
        await run();
    } catch (e) {
        const line = e instanceof TypeError ? e.stack!.split('\n').slice(0, 3).join('\n') : String(e),
            fault = `${what}: ${line}\nSee ${await p.pictureFailure(what)}`;
        p.faults.add(fault);
        await p.other?.pictureFailure(`second-${what}`);
        return fault;
    }
}

const attemptWindow = (id: number, run: () => Promise<unknown>) => attempt(`Window ${nameOfWindow(id)}`, run);

async function resize(width: number, height: number): Promise<void> {
    await host.resize(width, height);
    while (innerWidth !== width) await new Promise(done => setTimeout(done));
    player.updateScreen();
    await p.wait(1000);
}

/** Notes each yes that pays though its question can't follow a change of price. */
function watchQuestions(): void {
    const { OnOK } = ConfirmCmd.prototype,
        sent = Message.cbMsgSendSuc;
    let plain = '';
    ConfirmCmd.prototype.OnOK = function (this: ConfirmCmd) {
        plain = this.isPlain ? this.Content : '';
        OnOK.call(this);
        plain = '';
    };
    Message.cbMsgSendSuc = (message, ...how) => {
        if (/\d/.test(plain) && message.isPayment)
            p.faults.add(`The yes to "${plain}" pays by request ${message.once}: let \`askToPay\` ask`);
        sent(message, ...how);
    };
}

const tasks = {
    async begin({ signedOut, role }: Setup, takesPictures: boolean, filmMs = 0): Promise<void> {
        Object.assign(p, { takesPictures, filmMs });
        takeOverTime();
        if (!signedOut) await p.logIn(role !== 'new');
    },

    way: (index: number, stage: 'play' | 'afterReload') =>
        attempt(ways[index].name, async () => {
            await ways[index][stage]!(p);
            await p.wait(SETTLE_MS);
            p.inspectAll(true);
            if (p.faults.size) await p.pictureFailure(ways[index].name);
        }),

    async sweep(ids: number[], web: boolean): Promise<void> {
        const sweep = new Sweep(p);
        watchQuestions();
        for (const [width, height] of web ? [[innerWidth, innerHeight]] : SHAPES) {
            await resize(width, height);
            for (const id of ids)
                if (![...p.faults].some(it => it.startsWith(`Window ${nameOfWindow(id)}`))) await attemptWindow(id, () => sweep.look(id));
        }
        if (!web) for (const id of ids) await attemptWindow(id, () => sweep.tapAll(id));
        await sweep.closeOthers();
    },

    /** An hour's taps. What is wrong with them the sweep tells. */
    async live(ids: number[]): Promise<void> {
        const sweep = new Sweep(p);
        for (const id of ids) await attemptWindow(id, () => sweep.tapAll(id));
        await sweep.closeOthers();
        p.faults.clear();
    },

    /** The player has only premium money left to pay with. Only prices count: the sweep tells all else. */
    async payPremium(ids: number[]): Promise<void> {
        const sweep = new Sweep(p);
        for (const id of ids) {
            await p.command(...otherMeans().map(type => `item ${type} ${-held(type)}`));
            await attemptWindow(id, () => sweep.tapAll(id));
        }
        for (const fault of p.faults) if (!/^Window .*: a tap on .* takes \d/.test(fault)) p.faults.delete(fault);
    },

    async payTwice(ids: number[]): Promise<void> {
        const twice = new Twice(p);
        for (const id of ids) await twice.tapAll(id);
    },

    async tapTwice(ids: number[]): Promise<void> {
        await p.pauseFights();
        const double = new Double(p);
        for (const id of ids) await attemptWindow(id, () => double.tapAll(id));
    },

    /** What each tap has left, by window. */
    async stall(ids: number[], pace: Pace, stallMs: number): Promise<[control: string, traces: Traces][][]> {
        await p.pauseFights();
        const stall = new Stall(p, pace, stallMs),
            taps: [string, Traces][][] = [];
        for (const id of ids) taps.push(await stall.tapAll(id).catch(e => [['failed', { fault: String(e) }]] as [string, Traces][]));
        p.faults.clear();
        return taps;
    },

    async tapHastily(ids: number[]): Promise<void> {
        const hasty = new Hasty(p);
        for (const id of ids) await attemptWindow(id, () => hasty.tapAll(id));
    },

    async loseRequests(ids: number[], breaksConnection: boolean): Promise<void> {
        await p.pauseFights();
        const lost = new Lost(p, breaksConnection);
        await lost.hearPolls();
        for (const id of ids) await lost.tapAll(id);
    },

    async followGains(ids: number[]): Promise<void> {
        const follow = new Follow(p);
        for (const id of ids) await follow.watch(id);
    },

    async withholdFiles(ids: number[], outage: Outage): Promise<void> {
        await p.pauseFights();
        const absent = new Absent(p, outage);
        for (const id of ids) await absent.look(id);
    },

    async makeNoise(ids: number[], seed: number): Promise<void> {
        const noise = new Noise(p, seed);
        for (const id of ids) await noise.around(id);
    },

    /** What is wrong with single taps the sweep tells. */
    async age(ids: number[]): Promise<void> {
        await p.pauseFights();
        const sweep = new Sweep(p),
            aged = new Aged(p, sweep);
        for (const id of ids) {
            const fault = await attemptWindow(id, () => aged.ask(id));
            if (fault) aged.found.add(fault);
        }
        await sweep.closeOthers();
        for (const fault of p.faults) if (!aged.found.has(fault)) p.faults.delete(fault);
    },

    async scroll(ids: number[]): Promise<void> {
        const sweep = new Sweep(p),
            scrolls = new Scrolls(p, sweep);
        for (const id of ids) {
            const fault = await attemptWindow(id, () => scrolls.ask(id));
            if (fault) scrolls.found.add(fault);
        }
        await sweep.closeOthers();
        for (const fault of p.faults) if (!scrolls.found.has(fault)) p.faults.delete(fault);
    },

    async nextDay(): Promise<void> {
        await p.command('day');
        await p.wait(3000, 100);
    },

    async nextAccount(): Promise<void> {
        await p.switchAccount();
        await p.wait(3000, 100);
    },

    async beginAs(account: string, seed: number): Promise<void> {
        takeOverTime();
        for (let n = 0; n < seed; n++) Math.random();
        p.account = account;
        await p.logIn();
        await p.wait(3000, 100);
    },

    silence: () => p.silenceServer(),

    async signatures(ids: number[]): Promise<Signatures> {
        const sweep = new Sweep(p),
            all: Signatures = {};
        await sweep.closeOthers();
        // What a fight brings shows at its end, so none may end between two windows.
        p.beginNoFights();
        for (let n = 0; n < 20 && BattleMgr.Ins.CheckInUnNorBattle(); n++) {
            BattleMgr.Ins.SkipBattle();
            await p.wait(SETTLE_MS);
            await sweep.closeOthers();
        }
        beginWindowsAnew();
        for (const id of ids) {
            // A fight that begins just now may close it.
            for (let attempt = 0; !all[id] && attempt < 2; attempt++) {
                if (await sweep.open(id).catch(() => false)) scrollUp(p.part(id));
                await p.wait(200);
                if (p.isShown(id)) all[id] = signature(p.part(id));
            }
            all[id] ??= { window: 'closed' };
        }
        await sweep.closeOthers();
        p.faults.clear();
        return all;
    },

    /** Id 0 is the screen as it is. */
    async shoot(ids: number[], code: string, waitMs: number): Promise<void> {
        const sweep = new Sweep(p);
        const run = new Function('scope', `with (scope) return (async () => { ${code} })()`);
        for (const id of ids) {
            await attemptWindow(id, async () => {
                if (id) await sweep.open(id);
                await run({ ...vq.engine, ...vq.core, ...vq.game, ...vq.late, p });
                await p.wait(waitMs);
                await p.picture(String(id));
                // Drawing has brought the pictures that the last answer asked for.
                if (id) p.inspect(id);
                else p.checkTexts('The main screen');
            });
        }
    },

    budgets: (ids: number[]) => measureBudgets(p, ids),

    faults: async () => [...p.faults, ...[...(p.other?.faults ?? [])].map(fault => `Second player: ${fault}`)],
};

export type Tasks = typeof tasks;

Object.assign(globalThis, { tasks, play: p, company, step } satisfies PlayWindow & { tasks: Tasks });
