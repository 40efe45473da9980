import { NetMgr, type OutBuffer } from '#core';
import { ITEM, s_item_type, VQComAttrMgr } from '#game';
import { nameOfWindow, type Play } from './Play';
import { pointOn } from './screen';
import { Sweep } from './sweep';
import { frame } from './time';

const TAP_MS = 300;

/** How much the player has of everything. */
function purse(): Map<number, number> {
    const items = VQComAttrMgr.Ins;
    return new Map([...items.heldTypes(), ...Object.values(ITEM)].map(type => [type, items.QueryAmount(type)]));
}

function spent(before: Map<number, number>): string {
    const now = purse();
    return [...before]
        .filter(([type, count]) => (now.get(type) ?? 0) < count)
        .map(([type, count]) => `${s_item_type.Ins.QueryName(type)} ${count - (now.get(type) ?? 0)}`)
        .join(', ');
}

/** Taps controls twice while the answer is awaited: what was paid by the first tap must not be paid again. */
export class Twice {
    private readonly sweep: Sweep;
    /** Packets that wait, while the game believes that they were sent. */
    private waiting: OutBuffer[] | null = null;
    private readonly send = NetMgr.SendMsgToServer;

    constructor(private readonly p: Play) {
        this.sweep = new Sweep(p);
        NetMgr.SendMsgToServer = out => (this.waiting ? !!this.waiting.push(out) : this.send.call(NetMgr, out));
    }

    async tapAll(id: number): Promise<void> {
        const { p } = this;
        await this.sweep
            .eachControl(id, async ({ name, object }, at) => {
                const packets: OutBuffer[] = (this.waiting = []);
                let ofFirstTap = 0;
                for (let now: typeof at | undefined = at, n = 0; now && n < 2; n++) {
                    await p.tapAt(now.x, now.y);
                    await p.wait(TAP_MS);
                    for (let questions = 0; questions < 2 && p.question() && p.question() !== id; questions++)
                        await p.confirm().catch(() => {});
                    if (!n) ofFirstTap = packets.length;
                    now = p.isShown(id) ? pointOn(object) : undefined;
                }
                this.waiting = null;
                const costs = new Map<string, string>();
                for (const [i, packet] of packets.entries()) {
                    const before = purse(),
                        bytes = packet.buffer,
                        kind = `${bytes[2] | (bytes[3] << 8)}/${bytes[4]}`;
                    this.send.call(NetMgr, packet);
                    await frame();
                    await frame();
                    const cost = spent(before);
                    // One tap may order several things.
                    if (cost && costs.has(kind) && i >= ofFirstTap)
                        p.faults.add(
                            `Window ${nameOfWindow(id)}: two taps on ${name} pay ${costs.get(kind)}, then ${cost}, by request ${kind}`,
                        );
                    if (cost && i < ofFirstTap) costs.set(kind, cost);
                }
            })
            .catch(() => {});
    }
}
