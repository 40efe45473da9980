// Gifts for the ranks of cards, activities of tasks that take turns, and the god mercenary who joins after some tasks.
import { ACT_TYPE, ACTIVITY, CARD_ATTR, CARD_KIND, ITEM } from '#game';
import { announce } from '../../game/announcements';
import { cardAttr, cardsOfKind } from '../../game/cards';
import type { Deed } from '../../game/deeds';
import type { Amount } from '../../game/items';
import { inTurn } from '../../game/seasons';

const award = (n: number): Amount[] => [
    [ITEM.giftMoney, 30 * n],
    [ITEM.enhanceStone, 10 * n],
    [ITEM.callItem, n],
];
const ladder = (targets: readonly number[]) => targets.map((target, i) => ({ target, award: award(i + 1) }));

const GROWTH: [type: number, kind: number][] = [
    [10490, CARD_KIND.wing],
    [10491, CARD_KIND.mount],
    [10492, CARD_KIND.weapon],
    [10493, CARD_KIND.talisman],
];
for (const [type, kind] of GROWTH)
    announce(type, {
        counts: c => Math.max(0, ...cardsOfKind(c, kind).map(card => cardAttr(card, CARD_ATTR.rank))),
        steps: ladder([3, 6, 10, 15, 20, 30, 40]),
    });

const TASKS: [type: number, counts: Deed | [deed: Deed, of: number], targets: number[]][] = [
    [746, 'voyageDone', [1, 3, 6, 10, 15]],
    [747, 'bossBeaten', [3, 10, 20, 40, 60]],
    [748, ['towerFloorPassed', ACT_TYPE.godTrial], [5, 10, 20, 30, 50]],
];
TASKS.forEach(([type, counts, targets], i) => announce(type, { days: inTurn(i, TASKS.length), counts, steps: ladder(targets) }));

announce(ACTIVITY.godMercenary);
