import { CheckBox, RadioButton, type DisplayObject } from '#engine';
import { Message, NetMgr, type OutBuffer } from '#core';
import { MSG_TYPE, ReconnetMgr, WND } from '#game';
import { SETTLE_MS, type Play } from './Play';
import { mayDiffer } from './plays';
import { pointOn } from './screen';
import { signature } from './signature';
import { controlsOf, Sweep, type Control } from './sweep';

/** Within this time a run that a tap has begun sends its next request. */
const RUN_MS = 4000;
/** No timer of the game asks more rarely. */
const POLL_MS = 125_000;
/** A battle is given up after 20 s without an answer. */
const GIVE_UP_MS = 30_000;
const MOST_LINES = 2;

const isPing = ({ buffer }: OutBuffer) => buffer[2] + 256 * buffer[3] === MSG_TYPE.DBThread;
const isOn = (it: DisplayObject) => !!(it as { selected?: boolean }).selected;

/** Loses the request of each tap, by itself or with the connection, and closes the window before a second tap is answered. */
export class Lost {
    private readonly sweep: Sweep;
    /** Kinds of the requests that were sent, but for those that the game sends again by itself. */
    private readonly sent = new Set<string>();
    /** Kinds that the window in question sends without a tap. */
    private usual = new Set<string>();
    /** Kinds that the game asks for again by itself. */
    private polls = new Set<string>();
    /** Packets that wait, while the game believes that they were sent. */
    private waiting: OutBuffer[] | null = null;
    private readonly send = NetMgr.SendMsgToServer;

    constructor(
        private readonly p: Play,
        private readonly breaksConnection: boolean,
    ) {
        this.sweep = new Sweep(p);
        const { cbMsgSendSuc } = Message;
        Message.cbMsgSendSuc = (message, ping, tick, resend) => {
            const kind = `${message.iMsgType}/${message.out!.buffer[4]}`;
            if (ping && !resend && message.iMsgType !== MSG_TYPE.TimeSyn && !this.usual.has(kind)) this.sent.add(kind);
            cbMsgSendSuc(message, ping, tick, resend);
        };
        NetMgr.SendMsgToServer = out =>
            this.waiting && (breaksConnection || !isPing(out)) ? !!this.waiting.push(out) : this.send.call(NetMgr, out);
    }

    /** Before the first window is opened: notes the requests that come without one. */
    async hearPolls(): Promise<void> {
        await this.p.wait(POLL_MS, 1000);
        this.polls = new Set(this.sent);
    }

    async tapAll(id: number): Promise<void> {
        // A tap in the window before may have begun a fight.
        await this.p.pauseFights().catch(() => {});
        this.usual = new Set();
        this.sent.clear();
        if (await this.sweep.open(id).catch(() => false)) await this.p.wait(RUN_MS, 100);
        this.usual = new Set([...this.polls, ...this.sent]);
        await this.sweep
            .eachControl(id, async (control, at, company) => {
                const { p, sent } = this,
                    { name, object } = control,
                    wasOn = isOn(object);
                sent.clear();
                this.waiting = [];
                await this.tap(id, at);
                const isRun = !sent.size && !wasOn && object instanceof CheckBox && isOn(object);
                if (isRun) await p.wait(RUN_MS, 100);
                const lost = [...sent],
                    packets = this.takeWaiting(),
                    note = (fault: string) => this.sweep.note(id, `once a tap on ${name} has lost its request ${lost}, ${fault}`);
                if (!lost.length) return this.deliver(packets);
                await this.loseForGood();
                if (isRun) {
                    const stands = () => isOn(object) && !lost.some(it => sent.has(it));
                    for (let ms = 0; ms < GIVE_UP_MS && stands(); ms += RUN_MS) await p.wait(RUN_MS, 100);
                    if (stands()) note('its run stands still');
                    return;
                }
                // A room fights once others have filled it.
                const opened = p.openWindows().filter(it => !company.includes(it) && it !== WND.battleResult),
                    isTab = object instanceof RadioButton && !wasOn;
                if (!opened.length && !isTab && (await this.tapAndClose(id, control, lost))) return;
                // What other players do in a room comes meanwhile.
                const lacking = (await this.broughtBy(packets, opened.length ? opened : [id])).filter(it => !mayDiffer(id, it));
                if (lacking.length) note(`nothing asks again for what it brings:\n${lacking.slice(0, MOST_LINES).join('\n')}`);
            })
            .catch(() => {});
        await this.deliver(this.takeWaiting());
    }

    /** Taps a control again, and closes its window before the answer. False if the tap no longer asks for what was lost. */
    private async tapAndClose(id: number, control: Control, lost: string[]): Promise<boolean> {
        const { p, sweep, sent } = this,
            at = await this.find(id, control);
        if (!at) return false;
        this.waiting = [];
        await this.tap(id, at);
        const isAsked = lost.every(it => sent.has(it));
        if (isAsked) await sweep.closeOthers();
        await this.deliver(this.takeWaiting());
        if (!isAsked) return false;
        sent.clear();
        if (await sweep.open(id).catch(() => false)) await p.wait(RUN_MS, 100);
        if (lost.some(it => sent.has(it)))
            sweep.note(id, `closed before the answer to ${control.name}, it sends ${lost} again by itself when it opens`);
        return true;
    }

    /** What windows show only now that late packets have been answered. */
    private async broughtBy(packets: OutBuffer[], ids: number[]): Promise<string[]> {
        const { p } = this,
            shown = () => ids.map(id => (p.isShown(id) ? signature(p.part(id)) : {})),
            before = shown();
        await this.deliver(packets);
        return shown().flatMap((now, i) =>
            Object.keys(now)
                .filter(place => now[place] !== before[i][place])
                .map(place => `${place}: "${now[place]}"`),
        );
    }

    private async tap(id: number, { x, y }: { x: number; y: number }): Promise<void> {
        const { p } = this;
        await p.tapAt(x, y);
        await p.wait(SETTLE_MS);
        for (let questions = 0; questions < 2 && p.question() && p.question() !== id; questions++) await p.confirm().catch(() => {});
    }

    private takeWaiting(): OutBuffer[] {
        const packets = this.waiting ?? [];
        this.waiting = null;
        return packets;
    }

    private async deliver(packets: OutBuffer[]): Promise<void> {
        for (const packet of packets) this.send.call(NetMgr, packet);
        if (packets.length) await this.p.wait(SETTLE_MS);
    }

    private async loseForGood(): Promise<void> {
        const { p } = this;
        if (this.breaksConnection) await p.dropConnection();
        this.sent.clear();
        if (this.breaksConnection) ReconnetMgr.Ins.OnPreReconnect();
        await p.until(() => ReconnetMgr.Ins.IsConnectOK, undefined, 'the new connection');
        // What was paid may still be told for two seconds: until then no second tap pays.
        await p.wait(3000, 100);
    }

    private async find(id: number, { key }: Control): Promise<{ x: number; y: number } | undefined> {
        if (!this.p.isShown(id) && !(await this.sweep.open(id).catch(() => false))) return undefined;
        const control = controlsOf(this.p.part(id)).find(it => it.key === key);
        return control && pointOn(control.object);
    }
}
