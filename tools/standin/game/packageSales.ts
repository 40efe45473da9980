import { DAY_SECONDS } from '#game';
import { announce, runs } from './announcements';
import type { Connection } from './Connection';
import { giftOf } from './items';
import { onPurchase, packageStock } from './payment';
import { Registry } from './Registry';
import type { Season } from './seasons';
import { roleState } from './state';

interface Sale {
    /** The package and the gift of each step, in the order in which they are bought. */
    steps: readonly (readonly [pkg: number, gift: number])[];
    /** After so many days all of them are on sale again. */
    days: number;
    /** The activity runs on these days only. */
    season?: Season;
}

/** By activity type, in the present round: how many steps were bought, and a bit for each that was claimed. */
const sales = roleState('packageSales', () => ({}) as Record<number, { round: number; bought: number; taken: number }>);
const onSale = new Registry<number, Sale>(type => `The activity ${type} sells packages twice`);

function stateOf(c: Connection, type: number) {
    const { days } = onSale.get(type)!,
        round = Math.floor((c.store.clock.day - 1) / days),
        state = sales(c)[type];
    return state?.round === round ? state : (sales(c)[type] = { round, bought: 0, taken: 0 });
}

/**
 * Has an activity sell packages: a step is bought, then claimed, then the next one is on sale. The client finds the package in the
 * step's second target.
 */
export function sellPackages(type: number, sale: Sale): void {
    const { steps, days, season } = sale,
        lastPackage = Math.max(...steps.map(([pkg]) => pkg));
    onSale.set(type, sale);
    announce(type, {
        days: season,
        steps: () => steps.map(([pkg, gift], i) => ({ target: [i + 1, pkg], award: giftOf(gift) })),
        gift: () => steps[0][1],
        end: c => c.store.clock.midnight + (days - 1 - ((c.store.clock.day - 1) % days)) * DAY_SECONDS,
        progress: c => ({ value: [stateOf(c, type).bought, lastPackage], taken: stateOf(c, type).taken }),
        claim(c, step) {
            const state = stateOf(c, type);
            if (step >= state.bought || state.taken & (1 << step)) return [];
            state.taken |= 1 << step;
            return giftOf(steps[step][1]);
        },
    });
    packageStock((c, pkg) => {
        if (!steps.some(it => it[0] === pkg)) return undefined;
        if (!runs(c, type)) return 0;
        // A later step is not on sale yet.
        const left = steps.slice(stateOf(c, type).bought),
            other = left.findIndex(it => it[0] !== pkg);
        return other < 0 ? left.length : other;
    });
    onPurchase((c, pkg, count) => {
        const state = stateOf(c, type);
        while (count-- > 0 && steps[state.bought]?.[0] === pkg.id) state.bought++;
    });
}

/** Has one of these packages buy all steps that the activities still sell. */
export function soldWith(packages: readonly number[], types: readonly number[]): void {
    const lengthOf = (type: number) => onSale.get(type)!.steps.length;
    packageStock((c, pkg) => (packages.includes(pkg) ? Number(types.some(type => stateOf(c, type).bought < lengthOf(type))) : undefined));
    onPurchase((c, pkg) => {
        if (packages.includes(pkg.id)) for (const type of types) stateOf(c, type).bought = lengthOf(type);
    });
}
