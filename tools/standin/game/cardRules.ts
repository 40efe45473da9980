// What a kind of cards adds to the rules of growth that all kinds share (in `replies/hero_cards`).
import { s_item_type } from '#game';
import { cardOf, settlePower, type Card } from './cards';
import type { Connection } from './Connection';
import { held, withPremium, type Amount } from './items';
import { Registry } from './Registry';

export interface KindRules {
    /** What activating a type costs in place of its activation items; null refuses. */
    activationCost?(c: Connection, typeId: number): Amount[] | null;
    /** A card has gained a soul level. Returns a skill that came with it. */
    onSoulLevel?(c: Connection, card: Card): number | void;
    /** A rebirth is paid and the card not yet reset. Returns what else the player gets back. */
    onRebirth?(c: Connection, card: Card, keepsLevel: boolean): Amount[] | void;
}

const rules = new Registry<number, KindRules>(kind => `The cards of kind ${kind} have two sets of rules`);

/** Gives a kind cases of its own: `kindRules(CARD_KIND.mercenary, { onRebirth })`. */
export function kindRules(kind: number, own: KindRules): void {
    rules.set(kind, own);
}

export function rulesOf(kind: number): KindRules {
    return rules.get(kind) ?? {};
}

/** A cost in items, of which those that the role lacks are bought at their quick-buy price, if they have one. */
export function withAutoBuy(c: Connection, item: number, count: number): Amount[] {
    const lack = count - held(c, item),
        row = s_item_type.Ins.Query(item);
    if (lack <= 0 || !row?.emoney_type || !row.emoney_price) return [[item, count]];
    return withPremium(c, [
        [item, count - lack],
        [row.emoney_type, row.emoney_price * lack],
    ]);
}

/** Applies a rule to a card if the role owns it. Windows redraw on the answer, so the new power is sent before that. */
export function grow(c: Connection, uid: number, rule: (card: Card) => boolean): boolean {
    const card = cardOf(c, uid),
        ok = !!card && rule(card);
    settlePower(c);
    return ok;
}
