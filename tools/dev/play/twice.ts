import { player } from '#engine';
import { NetMgr, UIMgr, type OutBuffer } from '#core';
import { BattleMgr, ITEM, MSG_TYPE, MsgML } from '#game';
import { filesSoFar } from './absent';
import { nameOfWindow, SETTLE_MS, type Play } from './Play';
import { spent, purse } from './prices';
import { pointOn, textsIn } from './screen';
import { hearToasts, Sweep, type Control } from './sweep';
import { frame, rig } from './time';

/** On a slow line an answer comes later than a button refuses a second tap by itself. */
const TAP_MS = 1100;
/** Between an answer and the window that shows what it has brought: so many taps, and so long the game may take for it. */
const HASTY_TAPS = 6;
const SHOW_MS = 12_000;
/** How often a button is tapped again if it says something else each time. */
const MOST_MEANINGS = 3;

/** Some failures come as a friendly toast. */
const FAILED = /失敗/;

const typeOf = ({ buffer }: OutBuffer) => buffer[2] | (buffer[3] << 8);

/**
 * Taps controls twice before the player has seen what the first tap did: what it paid must not be paid again. Between the taps come the
 * echoes of their pings, and whatever a won stage fight brings.
 */
export class Twice {
    private readonly sweep: Sweep;
    private readonly forgetFiles = filesSoFar();
    /** What taps have sent and still waits. */
    private waiting: OutBuffer[] | null = null;
    private readonly send = NetMgr.SendMsgToServer;

    constructor(private readonly p: Play) {
        this.sweep = new Sweep(p);
        NetMgr.SendMsgToServer = out =>
            this.waiting && player.touch.tap && typeOf(out) !== MSG_TYPE.DBThread ? !!this.waiting.push(out) : this.send.call(NetMgr, out);
    }

    private async winStageFight(): Promise<void> {
        const request = MsgML.Create_BattleReq(BattleMgr.Ins.curMapData!.id);
        request.once = '';
        request.send();
        await this.p.command(`item ${ITEM.money} 1`);
    }

    async tapAll(id: number): Promise<void> {
        const { p } = this;
        await this.sweep
            .eachControl(id, async (control, _at, company) => {
                const label = () => textsIn(control.object).join(' ').replace(/\d+/g, '');
                // A button that sold something may then claim it.
                for (let n = 0, said; n < MOST_MEANINGS && p.isShown(id) && said !== label(); n++) {
                    said = label();
                    await this.tapOn(id, control);
                    await p.wait(SETTLE_MS);
                    await this.sweep.closeOthers(company);
                }
            })
            .catch(() => {});
    }

    private async tapOn(id: number, control: Control): Promise<void> {
        const { p } = this,
            { name, object } = control,
            packets: OutBuffer[] = (this.waiting = []);
        let ofFirstTap = 0;
        for (let now = pointOn(object), n = 0; now && n < 2; n++) {
            await p.tapAt(now.x, now.y);
            if (!n) await this.winStageFight();
            await p.wait(TAP_MS);
            for (let questions = 0; questions < 2 && p.question() && p.question() !== id; questions++) await p.confirm().catch(() => {});
            if (!n) ofFirstTap = packets.length;
            now = p.isShown(id) ? pointOn(object) : undefined;
        }
        this.waiting = null;
        const costs = new Map<string, string>(),
            granted = new Set<string>();
        let refusal = '';
        const stop = hearToasts((text, isRefusal) => (isRefusal || FAILED.test(text)) && (refusal ||= text));
        for (const [i, packet] of packets.entries()) {
            refusal = '';
            const before = purse(),
                bytes = packet.buffer,
                kind = `${typeOf(packet)}/${bytes[4]}`;
            this.send.call(NetMgr, packet);
            await frame();
            await frame();
            const cost = spent(before);
            // One tap may order several things.
            if (cost && costs.has(kind) && i >= ofFirstTap)
                p.faults.add(`Window ${nameOfWindow(id)}: two taps on ${name} pay ${costs.get(kind)}, then ${cost}, by request ${kind}`);
            if (cost && i < ofFirstTap) costs.set(kind, cost);
            if (!refusal && i < ofFirstTap) granted.add(kind);
            if (refusal && i >= ofFirstTap && granted.has(kind))
                this.sweep.note(id, `the second of two taps on ${name} is told "${refusal}", by request ${kind}`);
        }
        stop();
        if (costs.size) await this.tapBeforeShow(id, control);
    }

    /** The answer is there, but the files of the window that it opens are not. */
    private async tapBeforeShow(id: number, { name, object }: Control): Promise<void> {
        const { p } = this,
            tap = async () => {
                const before = purse(),
                    at = p.isShown(id) && pointOn(object);
                if (at) await p.tapAt(at.x, at.y);
                return before;
            };
        await p.wait(SHOW_MS, 100);
        await this.sweep.closeOthers([id]);
        this.waiting = [];
        const before = await tap();
        for (let questions = 0; questions < 2 && p.question() && p.question() !== id; questions++) await p.confirm().catch(() => {});
        const packets = this.waiting,
            open = p.openWindows();
        this.waiting = null;
        for (const other of UIMgr.Ins.QuerySkinBuffer().keys()) if (!open.includes(other)) UIMgr.Ins['destroyWnd'](other);
        this.forgetFiles();
        rig.outage = { until: Infinity, hangs: false };
        for (const packet of packets) this.send.call(NetMgr, packet);
        await frame();
        await frame();
        const first = spent(before);
        let again = '';
        for (let n = 0; first && !again && n < HASTY_TAPS; n++) {
            await p.wait(TAP_MS);
            if (p.openWindows().every(it => open.includes(it) || !p.isShown(it))) again = spent(await tap());
        }
        rig.outage.until = 0;
        if (!again) return;
        const shown = () => p.openWindows().filter(it => !open.includes(it) && p.isShown(it));
        for (let ms = 0; ms < SHOW_MS && !shown().length; ms += 100) await p.wait(100, 100);
        if (shown().length)
            this.sweep.note(id, `a tap on ${name} pays ${first}, and ${again} before ${shown().map(nameOfWindow)} shows what that brought`);
    }
}
