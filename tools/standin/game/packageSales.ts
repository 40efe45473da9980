import { DAY_SECONDS, GAIN } from '#game';
import { announce, sendActivityProgress } from './announcements';
import type { Connection } from './Connection';
import { giftOf, grant } from './items';
import { onPurchase } from './payment';
import { roleState } from './state';

interface Sale {
    /** The package and the gift of each step, in the order in which they are bought. */
    steps: readonly (readonly [pkg: number, gift: number])[];
    /** After so many days all of them are on sale again. */
    days: number;
}

/** By activity type, in the present round: how many steps were bought, and a bit for each that was claimed. */
const sales = roleState('packageSales', () => ({}) as Record<number, { round: number; bought: number; taken: number }>);

const roundOf = (c: Connection, days: number) => Math.floor((c.store.clock.day - 1) / days);

/**
 * Has an activity sell packages: a step is bought, then claimed, then the next one is on sale. The client finds the package in the
 * step's second target.
 */
export function sellPackages(type: number, { steps, days }: Sale): void {
    const lastPackage = Math.max(...steps.map(([pkg]) => pkg));
    const stateOf = (c: Connection) => {
        const round = roundOf(c, days),
            state = sales(c)[type];
        return state?.round === round ? state : (sales(c)[type] = { round, bought: 0, taken: 0 });
    };
    announce(type, {
        steps: steps.map(([pkg, gift], i) => ({ target: [i + 1, pkg], award: giftOf(gift) })),
        gift: () => steps[0][1],
        end: c => c.store.clock.midnight + (days - ((c.store.clock.day - 1) % days)) * DAY_SECONDS,
        progress: c => ({ value: [stateOf(c).bought, lastPackage], taken: stateOf(c).taken }),
        claim(c, step) {
            const state = stateOf(c);
            if (step >= state.bought || state.taken & (1 << step)) return;
            state.taken |= 1 << step;
            grant(c, steps[step][1], GAIN.awardWindow);
        },
    });
    onPurchase((c, pkg, count) => {
        const state = stateOf(c),
            { bought } = state;
        while (count-- > 0 && steps[state.bought]?.[0] === pkg.id) state.bought++;
        if (state.bought > bought) sendActivityProgress(c, type);
    });
}
