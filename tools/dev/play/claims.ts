import { Button, RadioButton, TouchEvent, type DisplayObject } from '#engine';
import { Message } from '#core';
import { ITEM } from '#game';
import { SETTLE_MS, type Play } from './Play';
import { purse } from './prices';
import { pointOn, shownIn, textsIn } from './screen';
import { hearToasts, partName, type Sweep } from './sweep';

/** What a button says that has nothing left to give. */
const DONE = /^已(領取|領完|完成|購買|擁有|兌完|兌換)$|^售罄$|^已售/;
const MOST_DONE = 6;
/** Items that the stage's own fights may bring at any time. */
const FROM_FIGHTS: number[] = [ITEM.exp, ITEM.money];

/** Asks whether the controls of an open window are as they look. */
export class Claims {
    constructor(
        private readonly sweep: Sweep,
        private readonly p: Play,
        private readonly id: number,
    ) {}

    async ask(spare: string[]): Promise<void> {
        await this.askDone();
        await this.askChoices(spare);
    }

    private buttons(): Button[] {
        return this.p.isShown(this.id) ? shownIn(this.p.part(this.id)).filter(it => it instanceof Button) : [];
    }

    /** The choice that is marked is the one that is ordered: choosing another one and then the first again must order the same. */
    private async askChoices(spare: string[]): Promise<void> {
        const all = this.buttons(),
            radios = all.filter(it => it instanceof RadioButton),
            orders = new Map<Button, string>();
        if (radios.length < 2) return;
        for (const it of all) {
            const name = partName(it),
                isLeftOut = it instanceof RadioButton || /^(close|back)/.test(name) || spare.includes(name),
                order = !isLeftOut && (await this.orderOf(it));
            if (order) orders.set(it, order);
        }
        // If the page lists other things by now, it may well order something else.
        const words = () => (this.p.isShown(this.id) ? textsIn(this.p.part(this.id)).join(' ').replace(/\d+/g, '') : ''),
            read = words();
        for (const marked of orders.size ? radios.filter(it => it.selected) : []) {
            const other = radios.find(it => it !== marked && it.group === marked.group && it.enabled);
            for (const it of other ? [other, marked] : []) {
                const at = this.p.isShown(this.id) && pointOn(it);
                if (at) await this.p.tapAt(at.x, at.y);
                await this.p.wait(SETTLE_MS);
            }
            for (const [button, before] of other && marked.selected && words() === read ? orders : []) {
                const after = await this.orderOf(button);
                if (after && after !== before)
                    this.note(button, `orders something else once "${textsIn(marked).join(' ')}" was chosen, which looked chosen before`);
            }
        }
    }

    /** What a tap would order, or ask. */
    private async orderOf(control: DisplayObject): Promise<string> {
        const { p } = this,
            at = p.isShown(this.id) && pointOn(control),
            company = p.openWindows(),
            order = at ? await this.listen(() => p.tapAt(at.x, at.y), false) : '',
            question = p.question(),
            asked = question && question !== this.id ? textsIn(p.part(question)).join(' ') : '';
        await this.sweep.closeOthers(company);
        return order || asked;
    }

    /** A button that says it is done has nothing left to give: whatever its listeners order, the server refuses. */
    private async askDone(): Promise<void> {
        const { p, id } = this,
            done = this.buttons().filter(it => DONE.test(textsIn(it).join('')));
        for (const it of done.slice(0, MOST_DONE)) {
            const before = purse(),
                { refusal } = it,
                text = textsIn(it).join('');
            let isRefused = false;
            const stop = hearToasts((_, isRefusal) => (isRefused ||= isRefusal));
            const order = await this.listen(async () => {
                it.refusal = false;
                it.dispatchEvent(new TouchEvent(TouchEvent.TAP, 0, 0, 0));
                it.refusal = refusal;
                await p.wait(SETTLE_MS);
                if (p.question() && p.question() !== id) await p.confirm().catch(() => {});
            }, true).finally(stop);
            const gained = [...purse()].filter(([type, count]) => !FROM_FIGHTS.includes(type) && count > (before.get(type) ?? 0));
            if (order && !isRefused && gained.length) this.note(it, `says "${text}", but still gives ${gained.slice(0, 3).join(' and ')}`);
        }
    }

    /** Returns what is ordered meanwhile. */
    private async listen(act: () => Promise<unknown>, isSent: boolean): Promise<string> {
        const { send } = Message.prototype;
        let order = '';
        Message.prototype.send = function (...how) {
            if (this.once) order ||= `${this.once} ${this.out?.buffer}`;
            return isSent && send.apply(this, how);
        };
        await act().finally(() => (Message.prototype.send = send));
        return order;
    }

    private note(button: Button, fault: string): void {
        this.sweep.note(this.id, `${partName(button)} ${fault}`);
    }
}
