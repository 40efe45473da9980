// The wheel of twelve treasures. It shares its request with the wheels of merged servers.
import { GAIN, ITEM, TREASURE_TEN_GIFT } from '#game';
import { MsgML2, TREASURE_LOG, TREASURE_DRAW_PRICES } from '#late';
import type { Connection } from '../../game/Connection';
import { drawTable } from '../../game/drawTables';
import { forVeteran } from '../../game/hooks';
import { grant, held, type Amount } from '../../game/items';
import { dailyState, tells } from '../../game/state';

const FREE_A_DAY = 1;

const state = dailyState(
    'treasureWheel',
    () => ({ free: FREE_A_DAY }),
    () => ({ total: 0 }),
);

// The client keeps what came until the wheel stops.
const wheel = drawTable({ prizes: 7292001, method: GAIN.goldenEggs, points: [ITEM.treasureWheelPoints, 1], log: TREASURE_LOG });

tells(MsgML2, 247, (c, tell) => tell(state(c).free, state(c).total, false));
forVeteran(c => grant(c, [[ITEM.treasureWheelTicket, 12]], GAIN.silent));

export function turnTreasureWheel(c: Connection, draws: number): void {
    const money = TREASURE_DRAW_PRICES[draws as keyof typeof TREASURE_DRAW_PRICES],
        isFree = draws === 1 && state(c).free > 0,
        price: Amount[] = isFree
            ? []
            : held(c, ITEM.treasureWheelTicket) >= draws
              ? [[ITEM.treasureWheelTicket, draws]]
              : [[ITEM.premiumMoney, money ?? 0]],
        prizes = money && wheel.draw(c, draws, price);
    if (!prizes) return c.send(MsgML2, 232, -1);
    if (isFree) state(c).free--;
    if (draws >= 10) grant(c, [[TREASURE_TEN_GIFT, draws / 10]], GAIN.toasts);
    state(c).total += draws;
    c.send(MsgML2, 232, prizes[0][0]);
}
