import {
    CardOffer,
    ItemOffer,
    LaterOffer,
    LookOffer,
    MsgML2,
    MsgVX2,
    MsgVX3,
    MsgVX4,
    PackageOffer,
    s_surprise_gift8,
    StepOffer,
    SURPRISE_LINES,
    type SurpriseOffer,
} from '#late';
import { ATTR, GAIN, HOUR_SECONDS, PET_OPN_LEV } from '#game';
import { command, on } from '../../game/answers';
import { cardOfType } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { atLogin, eachMinute } from '../../game/hooks';
import { grant, pay } from '../../game/items';
import { onPurchase, packageStock } from '../../game/payment';
import { attr } from '../../game/role';
import { roleState } from '../../game/state';

interface Offer extends SurpriseOffer {
    isPaid: boolean;
    isGot: boolean;
}

/** The present offer of each line, how many it has made, and when the last one of all was made. A player who has never paid gets none. */
const surprises = roleState('surprises', () => ({
    hasPaid: false,
    last: 0,
    made: {} as Record<number, number>,
    offers: {} as Record<number, Offer>,
}));

/** The lines take turns, one offer in an hour. */
const TURNS = [1, 5, 2, 6, 4, 7, 3, 8];
const INTERVAL = HOUR_SECONDS;
/** The levels from which on a line makes its first, second and third offer. */
const LEVELS = [15, 35, 60];
/** These lines sell pets, once the player can have any. */
const PET_LINES = [4, 8];
/** This one sells gods. */
const GOD_LINE = 2;
/** Seconds before a newcomer sees the first offer of line 5. */
const FIRST_DELAY = 60;

/** The offer of a line at a step. */
function offerOf(line: number, step: number): Partial<SurpriseOffer> {
    if (line === 2 || line === 4) return { group: line / 2, order: step };
    return line === 8 ? { id: step, cardType: s_surprise_gift8.Ins.query(step)!.cardType } : { id: step };
}

const SEND: Record<number, (c: Connection, offer: Required<SurpriseOffer>, isNew: boolean) => void> = {
    1: (c, it, isNew) => (isNew ? c.send(MsgML2, 222, PackageOffer.of(it)) : c.send(MsgVX2, 211, [PackageOffer.of(it)])),
    2: (c, it, isNew) => (isNew ? c.send(MsgML2, 223, StepOffer.of(it)) : c.send(MsgVX3, 235, StepOffer.of(it))),
    3: (c, it, isNew) => (isNew ? c.send(MsgML2, 224, ItemOffer.of(it)) : c.send(MsgVX3, 239, ItemOffer.of(it))),
    4: (c, it, isNew) => (isNew ? c.send(MsgML2, 225, StepOffer.of(it)) : c.send(MsgVX3, 237, StepOffer.of(it))),
    5: (c, it, isNew) => (isNew ? c.send(MsgML2, 226, LaterOffer.of(it)) : c.send(MsgVX3, 241, FIRST_DELAY, [LaterOffer.of(it)])),
    6: (c, it, isNew) => (isNew ? c.send(MsgVX4, 2, PackageOffer.of(it)) : c.send(MsgVX4, 1, [PackageOffer.of(it)])),
    7: (c, it, isNew) => c.send(MsgVX4, 15, LookOffer.of({ ...it, isNew })),
    8: (c, it) => c.send(MsgVX4, 93, CardOffer.of(it)),
};

function send(c: Connection, line: number, isNew = false): void {
    SEND[line](c, surprises(c).offers[line] as Required<Offer>, isNew);
}

function offer(c: Connection, line: number, step: number, isNew: boolean): void {
    const { grace } = SURPRISE_LINES[line];
    surprises(c).offers[line] = { ...offerOf(line, step), begin: c.now, end: c.now + INTERVAL + grace, isPaid: false, isGot: false };
    send(c, line, isNew);
}

function hasGod(c: Connection, step: number): boolean {
    const card = SURPRISE_LINES[GOD_LINE].good(offerOf(GOD_LINE, step) as SurpriseOffer)?.card;
    return !!card && !!cardOfType(c, card);
}

/** Makes the next offer when its time has come. */
function surprise(c: Connection): void {
    const state = surprises(c),
        { made, offers } = state;
    if (!state.hasPaid || c.now < state.last + INTERVAL) return;
    // A god whom the player has is left out.
    while (hasGod(c, (made[GOD_LINE] ?? 0) + 1)) made[GOD_LINE] = (made[GOD_LINE] ?? 0) + 1;
    const isFree = (line: number) => !offers[line] || offers[line].isGot || (!offers[line].isPaid && offers[line].end <= c.now);
    const levelOf = (line: number) => Math.max(LEVELS[made[line] ?? 0] ?? Infinity, PET_LINES.includes(line) ? PET_OPN_LEV : 0);
    const next = TURNS.filter(line => isFree(line) && attr(c, ATTR.level) >= levelOf(line)).sort(
        (a, b) => (made[a] ?? 0) - (made[b] ?? 0),
    )[0];
    if (!next) return;
    state.last = c.now;
    made[next] = (made[next] ?? 0) + 1;
    offer(c, next, made[next], true);
}

atLogin(c => {
    for (const line of Object.keys(surprises(c).offers)) send(c, Number(line));
    surprise(c);
});
eachMinute(surprise);

const lineOf = (c: Connection, pkg: number) =>
    Object.keys(surprises(c).offers)
        .map(Number)
        .find(line => SURPRISE_LINES[line].good(surprises(c).offers[line])?.pkg === pkg);

/** Another offer may have taken the place of the one that sold the package. */
const isOfSurprise = (pkg: number) =>
    TURNS.some(line => LEVELS.some((_, i) => SURPRISE_LINES[line].good(offerOf(line, i + 1) as SurpriseOffer)?.pkg === pkg));
packageStock((c, pkg) => {
    const line = lineOf(c, pkg);
    if (line) return Number(!surprises(c).offers[line].isPaid);
    return isOfSurprise(pkg) ? 0 : undefined;
});
onPurchase((c, pkg) => {
    const state = surprises(c),
        line = lineOf(c, pkg.id);
    if (line && !state.offers[line].isPaid) {
        state.offers[line].isPaid = true;
        send(c, line);
    }
    state.hasPaid = true;
    surprise(c);
});

/** Pays the gift of an offer that was bought, or takes its price in items. */
function deliver(c: Connection, line: number, id?: number): boolean {
    const it = surprises(c).offers[line],
        good = it && SURPRISE_LINES[line].good(it);
    if (!good || (id !== undefined && id !== good.id) || it.isGot) return false;
    if (good.price ? it.end <= c.now || !pay(c, [good.price]) : !it.isPaid) return false;
    it.isPaid = it.isGot = true;
    grant(c, good.gift, GAIN.awardWindow);
    send(c, line);
    return true;
}

on(MsgVX2.AskSurpriseGiftGetAward, (c, id) => c.send(MsgVX2, 210, deliver(c, 1, id)));
on(MsgVX3.AskSurpriseGift2GetReq, c => c.send(MsgVX3, 234, deliver(c, 2)));
on(MsgVX3.AskSurpriseGift4GetReq, c => c.send(MsgVX3, 236, deliver(c, 4)));
on(MsgVX3.AskSurpriseGift3BuyReq, (c, id) => c.send(MsgVX3, 238, deliver(c, 3, id)));
on(MsgVX3.AskSurpriseGift5BuyReq, (c, id) => c.send(MsgVX3, 240, deliver(c, 5, id)));
on(MsgVX4.AskSurpriseGift6Award, (c, id) => c.send(MsgVX4, 4, deliver(c, 6, id)));
on(MsgVX4.AskSurpriseGift7GetReq, (c, id) => c.send(MsgVX4, 17, deliver(c, 7, id)));
on(MsgVX4.AskSurpriseGift8Buy, (c, id) => c.send(MsgVX4, 95, deliver(c, 8, id)));

command('surprise <line> [step]', (c, line, step = 1) => {
    const last = surprises(c).offers[line];
    // A line never makes an offer before the last one has ended.
    if (last) {
        Object.assign(last, { end: c.now, isGot: true });
        send(c, line);
    }
    offer(c, line, step, false);
});
