import { DRAW_ACTIVITY, EGG_COST, EGG_GIFT_SHOW, EGG_TIME_MAX, GAIN, ITEM, RANK_TYPE } from '#game';
import { DRAW_LOG, MsgML2, SMALL_EGGS } from '#late';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { openDraw } from '../../game/drawActivities';
import { drawTable } from '../../game/drawTables';
import { forVeteran } from '../../game/hooks';
import { grant } from '../../game/items';
import { roleState, tells } from '../../game/state';

const BIG_EGG_PRIZES = 821500;
const POINTS = 10;

const eggs = roleState('goldenEggs', () => ({ broken: 0 }));
const lots = drawTable({
    prizes: EGG_GIFT_SHOW,
    method: GAIN.goldenEggs,
    points: [ITEM.eggPoints, POINTS],
    log: DRAW_LOG.eggs,
    ranking: RANK_TYPE.goldenEggs,
    isOpen: r => openDraw(r) === DRAW_ACTIVITY.eggs,
});

const isBroken = (c: Connection, egg: number) => !!(eggs(c).broken & (1 << egg));
const numbers = Array.from({ length: EGG_TIME_MAX }, (_, i) => i + 1);
// The points begin anew each day; a big egg that was reached waits for the next time.
tells(MsgML2, 241, (c, tell) => tell(eggs(c).broken, lots.pointsOf(c)));
forVeteran(c => grant(c, [[ITEM.eggHammer, 8]], GAIN.silent));

/** The eggs that lie there now: six, six more, then the big one. */
function stageOf(c: Connection): number[] {
    const broken = numbers.filter(egg => isBroken(c, egg)).length,
        first = Math.floor(broken / SMALL_EGGS) * SMALL_EGGS;
    return numbers.slice(first, first + SMALL_EGGS).filter(egg => !isBroken(c, egg));
}

function smash(c: Connection, chosen: readonly number[], payment: number): boolean {
    const price = payment === MsgML2.EGG_PAYMENT.hammers ? ([ITEM.eggHammer, 1] as const) : ([ITEM.premiumMoney, EGG_COST] as const),
        isBig = chosen[0] === EGG_TIME_MAX;
    if (openDraw(c) !== DRAW_ACTIVITY.eggs || !chosen.length) return false;
    if (!lots.draw(c, chosen.length, [[price[0], price[1] * chosen.length]], isBig ? BIG_EGG_PRIZES : EGG_GIFT_SHOW)) return false;
    // After the big egg new ones lie there.
    eggs(c).broken = isBig ? 0 : chosen.reduce((broken, egg) => broken | (1 << egg), eggs(c).broken);
    return true;
}

on(MsgML2.AskOpenEgg, (c, egg, payment) => c.send(MsgML2, 242, stageOf(c).includes(egg) && smash(c, [egg], payment) ? egg : 0));

on(MsgML2.AskOpenEggs, (c, count, payment) => {
    const chosen = stageOf(c).slice(0, count),
        placeOf = (egg: number) => (egg === EGG_TIME_MAX ? SMALL_EGGS + 1 : ((egg - 1) % SMALL_EGGS) + 1),
        places = chosen.reduce((bits, egg) => bits | (1 << placeOf(egg)), 0);
    c.send(MsgML2, 243, smash(c, chosen, payment) ? places : 0);
});
