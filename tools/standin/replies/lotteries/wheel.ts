import { DRAW_ACTIVITY, GAIN, ITEM, RANK_TYPE, ROULETTE_FIFTY_VIP_LEV, ATTR } from '#game';
import { DRAW_LOG, MsgML2, ROULETTE_PRICES } from '#late';
import { on } from '../../game/answers';
import { openDraw } from '../../game/drawActivities';
import { drawTable } from '../../game/drawTables';
import { forVeteran } from '../../game/hooks';
import { grant, held } from '../../game/items';
import { attr } from '../../game/role';
import { tells } from '../../game/state';

const PRIZES = 821501;
const POINTS = 10;

const wheel = drawTable({
    prizes: PRIZES,
    method: GAIN.wheel,
    points: [ITEM.luckyWheelPoints, POINTS],
    log: DRAW_LOG.wheel,
    ranking: RANK_TYPE.luckyWheel,
    isOpen: r => openDraw(r) === DRAW_ACTIVITY.wheel,
});

tells(MsgML2, 246, (c, tell) => tell(wheel.pointsOf(c)));
forVeteran(c => grant(c, [[ITEM.luckyWheelTicket, 30]], GAIN.silent));

on(MsgML2.CreateLuckyWheelReq, (c, draws) => {
    const price = ROULETTE_PRICES[draws],
        mayDraw = price && openDraw(c) === DRAW_ACTIVITY.wheel && (draws < 50 || attr(c, ATTR.vipLevel) >= ROULETTE_FIFTY_VIP_LEV),
        hasTickets = held(c, ITEM.luckyWheelTicket) >= draws,
        prizes = mayDraw && wheel.draw(c, draws, [hasTickets ? [ITEM.luckyWheelTicket, draws] : [ITEM.premiumMoney, price]]);
    if (!prizes) return c.send(MsgML2, 244, -1);
    c.send(MsgML2, 244, prizes.at(-1)![0]);
    if (draws > 1)
        c.send(
            MsgML2,
            245,
            prizes.map(([itemType, item_data]) => MsgML2.WonItem.of({ itemType, item_data })),
        );
});
