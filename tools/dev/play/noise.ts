import { InBuffer, type Reply } from '#core';
import { DynFlag, fullMessages, messageClasses, MSG_TYPE, MsgDeqMgr } from '#game';
import { nameOfWindow, type Play } from './Play';
import { Sweep } from './sweep';

/** Packets that end the session, and the echo of the pings. */
const SPARED = ['4016/5', '4016/14', '6000/215'];
const SPARED_TYPES: readonly number[] = [MSG_TYPE.Talk, MSG_TYPE.Reconnect, MSG_TYPE.TimeSyn];
const LENGTH = 600;
/** Replies of any feature that each window hears beside its own. */
const OTHERS = 30;

/** A packet whose values are valid for their width, and nonsense. */
class Nonsense extends InBuffer {
    constructor(private readonly below: (n: number) => number) {
        super(new Uint8Array(LENGTH));
    }
    private pick(...values: number[]): number {
        return values[this.below(values.length)];
    }
    override popUint8(): number {
        return super.popUint8() || this.pick(0, 1, 2, 3, 7, 100, 255);
    }
    override popUint16(): number {
        return super.popUint16() || this.pick(0, 1, 2, 5, 1000, 65535);
    }
    override popInt32(): number {
        return super.popInt32() || this.pick(0, 1, 2, 7, -1, 65535, 0x7fffffff, this.below(1e9));
    }
    override popInt64(): number {
        return super.popInt64() || this.pick(0, 1, -1, 2 ** 53 - 1, this.below(1e9));
    }
    override popString(width: number): string {
        super.popString(width);
        return ['', '某人', '某<b>人'][this.below(3)];
    }
}

/** Feeds the handlers of replies with nonsense before, while and after a window is open. Nothing may throw. */
export class Noise {
    private readonly sweep: Sweep;
    private readonly replies = new Map<string, Reply<any>>();
    /** Replies that came since the window was opened. */
    private heard = new Set<string>();

    constructor(
        private readonly p: Play,
        private seed: number,
    ) {
        this.sweep = new Sweep(p);
        for (const [type, main] of messageClasses()) {
            if (SPARED_TYPES.includes(type)) continue;
            const owner = fullMessages(main) as Record<string, Reply<any>>;
            for (let op = 0; op < 256; op++)
                if (owner[`reply${op}`] && !SPARED.includes(`${type}/${op}`)) this.replies.set(`${type}/${op}`, owner[`reply${op}`]);
        }
        const mgr = MsgDeqMgr.Ins,
            take = mgr.Take;
        mgr.Take = r => {
            const bytes = r.dataBuff.subarray(r.baseOffset);
            this.heard.add(`${bytes[2] | (bytes[3] << 8)}/${bytes[4]}`);
            return take.call(mgr, r);
        };
    }

    private readonly below = (n: number): number => (this.seed = (this.seed * 48271) % 2147483647) % n;

    async around(id: number): Promise<void> {
        if (!DynFlag.IsLoginEnd) return;
        this.heard.clear();
        const isOpen = await this.sweep.open(id).catch(() => false);
        const all = [...this.replies.keys()],
            chosen = [...this.heard].filter(key => this.replies.has(key));
        for (let n = 0; n < OTHERS; n++) chosen.push(all[this.below(all.length)]);
        if (isOpen) await this.feed(id, chosen, 'open');
        await this.sweep.closeOthers();
        await this.feed(id, chosen, 'closed');
        await this.sweep.open(id).catch(() => false);
        await this.sweep.closeOthers();
    }

    private async feed(id: number, keys: string[], state: string): Promise<void> {
        for (const key of keys) {
            try {
                this.replies.get(key)!.handle(new Nonsense(this.below));
            } catch (e) {
                this.p.faults.add(
                    `Window ${nameOfWindow(id)}, ${state}: reply ${key} throws ${(e as Error).stack?.split('\n').slice(0, 4).join('\n')}`,
                );
            }
            await this.p.wait(66);
        }
    }
}
