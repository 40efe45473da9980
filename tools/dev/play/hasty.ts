import { Button, CheckBox, ItemRenderer, player, TouchEvent, type DisplayObject } from '#engine';
import { Message, TapMeaning } from '#core';
import { WND, WndSweepConfirm } from '#game';
import { SETTLE_MS, type Play } from './Play';
import { held } from './forPlays';
import { isTicket, PREMIUM, purse, spent } from './prices';
import { isInside, pointOn, textsIn } from './screen';
import { everything } from './signature';
import { controlsOf, Sweep, type Control } from './sweep';

const TAPS = 8;
/** Milliseconds from one tap to the next. The first pace finds out which controls lead to something that costs. */
const PACES = [300, 150, 600];
/** How long the finger stays down. */
const PRESS_MS = 60;
/** Before the first tap the finger rests. */
const REST_MS = 1000;
/** After this time the player sees what a tap opens. */
const SHOW_MS = 2000;

/** The box that has missing tickets bought. */
const BUYS = /自動購買/;

/** What premium money pays once the tickets are gone. */
const premium = () => PREMIUM.map(held);

/** What a finger means there: the texts of the control, and those of its row. Counts may go on. */
function meaningAt(x: number, y: number): { control: string; row: string } {
    let it: DisplayObject | null = player.stage.hitTest(x, y);
    const isControl = (object: DisplayObject) =>
        object instanceof Button || object instanceof ItemRenderer || object.hasEventListener(TouchEvent.TAP);
    while (it && !isControl(it)) it = it.parent;
    let row = it;
    while (row && !(row instanceof ItemRenderer)) row = row.parent;
    const [control, ofRow] = [it, row].map(object =>
        object
            ? textsIn(object)
                  .join(' ')
                  .replace(/[\d.]+/g, '#')
            : '',
    );
    return { control, row: ofRow };
}

/**
 * Taps controls on and on at one place, whatever comes to light there: only what the first tap has meant may be paid for, and only that
 * may look so. The same button of the next row means something else. What a tap has opened may be paid for once, but not by a double tap:
 * another tap there must have been refused before. No tap takes more premium money than the first that has paid, also when that took the
 * last ticket.
 */
export class Hasty {
    private readonly sweep: Sweep;
    /** What the last tap has ordered, and whether it or an earlier one would have ordered something. */
    private orders = '';
    private wouldPay = false;
    private isHeldBack = false;
    /** Something was ordered without a tap since the first one: by a run, or where the hero has run to. */
    private goesOn = false;

    constructor(private readonly p: Play) {
        this.sweep = new Sweep(p);
        // The player has switched off every question that can be switched off.
        WndSweepConfirm.Ins.needCheck = () => false;
        const sent = Message.cbMsgSendSuc,
            taps = TapMeaning.Ins,
            { accept } = taps;
        Message.cbMsgSendSuc = (message, ...how) => {
            if (message.isFinal && message.once) {
                if (player.touch.tap) this.orders += `${message.once}: ${message.out!.buffer.slice(5)}; `;
                else this.goesOn = true;
            }
            sent(message, ...how);
        };
        // The toast shows nothing but a refusal, so it is left out.
        taps.onRefused = () => {};
        taps.accept = deed => {
            const isMeant = accept.call(taps, deed);
            this.wouldPay = true;
            this.isHeldBack ||= !isMeant;
            return isMeant;
        };
    }

    async tapAll(id: number): Promise<void> {
        const { p } = this,
            known = new Set<string>();
        await p.pauseFights();
        await this.sweep.eachControl(id, async (control, _at, company) => {
            const goBack = async () => {
                    await this.sweep.closeOthers(company);
                    for (const { object } of p.isShown(id) ? controlsOf(p.part(id)) : [])
                        if (object instanceof CheckBox && !object.selected && BUYS.test(textsIn(object.parent!).join())) {
                            const { x, y } = pointOn(object) ?? {};
                            if (x && y) await p.tapAt(x, y);
                        }
                },
                again = () => (p.isShown(id) ? pointOn(control.object) : undefined);
            await this.tapOn(id, control.name, async () => (await goBack(), again()));
            // Controls of windows that lie over this one are tapped on until this one is there again.
            for (;;) {
                let next: Control | undefined;
                const reopen = async () => {
                    await goBack();
                    const opener = again();
                    if (!opener) return undefined;
                    await p.tapAt(opener.x, opener.y);
                    await p.wait(SHOW_MS, 100);
                    const front = p.openWindows().findLast(it => !company.includes(it) && it !== WND.blackMask && p.isShown(it)),
                        controls = front ? controlsOf(p.part(front)).filter(it => it.object instanceof Button) : [];
                    next = controls.find(it => (next ? it.key === next.key : !known.has(`${front}${it.key}`)));
                    if (next) known.add(`${front}${next.key}`);
                    return next && pointOn(next.object);
                };
                await this.tapOn(id, `what ${control.name} opens`, reopen);
                if (!next) return;
            }
        });
    }

    /** @param find goes to where the control is, each time anew */
    private async tapOn(id: number, name: string, find: () => Promise<{ x: number; y: number } | undefined>): Promise<void> {
        const { p } = this,
            items = [...purse()].filter(([type]) => isTicket(type)),
            hold = (most?: number) => p.command(...items.map(([type, count]) => `item ${type} ${(most ?? count) - held(type)}`));
        for (const tickets of [1, undefined]) {
            // A new day brings new attempts. Too many would end the events.
            if (!tickets) await p.command('day');
            for (const pace of PACES) {
                await hold(tickets);
                const at = await find();
                this.wouldPay = false;
                if (at) await this.tapOnAndOn(id, name, at, pace);
                if (!this.wouldPay) return hold();
            }
        }
        await hold();
    }

    private async tapOnAndOn(id: number, name: string, { x, y }: { x: number; y: number }, pace: number): Promise<void> {
        const { p } = this;
        await p.wait(REST_MS, 100);
        this.goesOn = false;
        const meant = meaningAt(x, y),
            company = p.openWindows();
        let first = '',
            price: number[] | undefined,
            hasStrayed = false,
            wasTold = false;
        for (let n = 1; n <= TAPS; n++) {
            const means = meaningAt(x, y),
                before = purse(),
                hadPremium = premium(),
                wasOpened = p.openWindows().some(it => !company.includes(it) && isInside(player.stage.hitTest(x, y), p.part(it)));
            hasStrayed ||= means.control !== meant.control;
            this.orders = '';
            this.isHeldBack = false;
            player.touch.begin(x, y, 0);
            await p.wait(PRESS_MS, 30);
            const look = () => `${p.openWindows()} ${everything(player.stage)}`,
                seen = look();
            player.touch.end(x, y, 0);
            if (this.isHeldBack && look() !== seen)
                this.sweep.note(id, `tap ${n} on ${name} "${meant.control}" pays for nothing, but "${means.control}" looks as if it did`);
            await p.wait(n < TAPS ? pace - PRESS_MS : SETTLE_MS, 30);
            const cost = spent(before),
                paid = this.orders || (this.goesOn ? '' : cost);
            if (n === 1) first = paid;
            if (!paid) {
                wasTold ||= this.isHeldBack;
                continue;
            }
            const taken = premium().map((now, i) => Math.max(0, hadPremium[i] - now)),
                isFirst = !price;
            price ??= taken;
            if (!this.goesOn && taken.some((count, i) => count > price![i]))
                return this.sweep.note(
                    id,
                    `tap ${n} on ${name} "${meant.control}", one each ${pace} ms, takes ${cost}, but the first payment took ${price} of premium money`,
                );
            if (paid !== first && (hasStrayed || means.row !== meant.row) && !(isFirst && wasOpened && wasTold))
                return this.sweep.note(
                    id,
                    `tap ${n} on ${name} "${meant.control}", one each ${pace} ms, pays ${cost} for "${means.control}" by ${this.orders}`,
                );
        }
    }
}
