import {
    ATTR,
    BitSet,
    BitTest,
    conversionOf,
    CONVERT,
    DAY_SECONDS,
    GAIN,
    ITEM,
    MsgCard2,
    MsgML2,
    PRIVILEGE,
    s_free_package,
    ZeroItem,
    ZeroOpenTime,
    type s_free_package_item,
} from '#game';
import { s_giftmoney_exchange, MsgQOLM } from '#late';
import { on } from '../../game/answers';
import { attemptSales } from '../../game/battle/activities';
import type { Connection } from '../../game/Connection';
import { atNewDay } from '../../game/hooks';
import { grant, pay } from '../../game/items';
import { privilegeOf } from '../../game/privileges';
import { attr, setAttr, vipRight } from '../../game/role';
import { roleState, tells } from '../../game/state';

// Conversions

const conversions = () => Object.values(CONVERT).flatMap(mode => conversionOf(mode) ?? []);

function convert(c: Connection, kind: number): boolean {
    const terms = conversions().find(it => it.kind === kind);
    if (!terms) return false;
    const done = attr(c, terms.counter);
    if (done >= vipRight(c, terms.right)) return false;
    const price = terms.price(done),
        byTicket = price > 0 && terms.gainItem === ITEM.money && pay(c, [[ITEM.moneyExchangeTicket, 1]]);
    if (!byTicket && !pay(c, [[terms.priceItem, price]])) return false;
    // The count goes first: the window redraws on what follows.
    setAttr(c, terms.counter, done + 1);
    const bonus = terms.gainItem === ITEM.money ? privilegeOf(c, PRIVILEGE.conversionBonus) : 0;
    grant(c, [[terms.gainItem, Math.floor(terms.gain(done) * (1 + bonus / 10000))]], GAIN.toasts);
    return true;
}

on(MsgCard2.CreateSacrifice, (c, kind) => c.send(MsgCard2, 185, attemptSales.get(kind)?.(c) ?? convert(c, kind)));

atNewDay(c => conversions().forEach(({ counter }) => setAttr(c, counter, 0)));

on(MsgML2.CreateEMoney2MoneyReq, (c, id) => {
    const offer = s_giftmoney_exchange.Ins.Query(id);
    if (!offer || !pay(c, [[ITEM.premiumMoney, offer.cost_emoney]])) return c.send(MsgML2, 151, false);
    const taken = attr(c, ATTR.giftMoneyBonusesTaken);
    setAttr(c, ATTR.giftMoneyBonusesTaken, BitSet(taken, id, true));
    grant(c, [[ITEM.giftMoney, offer.gift_money + (BitTest(taken, id) ? 0 : offer.first_extra_award)]], GAIN.toasts);
    c.send(MsgML2, 151, true);
});

// Zero-price packages

const bought = roleState('freePackages', () => ({}) as Record<number, { time: number; hasGet: boolean }>);

const opensAt = (c: Connection, row: s_free_package_item) => c.store.clock.midnight + (row.svr_days - c.store.clock.day - 1) * DAY_SECONDS;

/** The package, if it is open to the role. */
function offered(c: Connection, id: number): s_free_package_item | undefined {
    const row = s_free_package.Ins.Query(id);
    return row && opensAt(c, row) <= c.now && row.lev <= attr(c, ATTR.level) && row.vip_req <= attr(c, ATTR.vipLevel) ? row : undefined;
}

tells(MsgQOLM, 148, (c, tell) => {
    const ids = Object.keys(s_free_package.Ins.dicData).map(Number);
    tell(ids.map(id => ZeroOpenTime.of({ id, time: opensAt(c, s_free_package.Ins.Query(id)!) })));
});
tells(MsgQOLM, 149, (c, tell) => tell(Object.entries(bought(c)).map(([id, record]) => ZeroItem.of({ id: Number(id), ...record }))));

on(MsgQOLM.createFreeBuyReq, (c, id) => {
    const row = offered(c, id);
    if (!row || bought(c)[id] || !pay(c, [[ITEM.premiumMoney, row.emoney]])) return c.send(MsgQOLM, 150, false);
    bought(c)[id] = { time: c.now + row.cd_day * DAY_SECONDS, hasGet: false };
    grant(c, row.gift_id, GAIN.awardWindow);
    c.send(MsgQOLM, 150, true);
});

on(MsgQOLM.createFreeRecvReq, (c, id) => {
    const row = offered(c, id);
    const record = bought(c)[id];
    const isDue = row && (row.is_new_type ? row.cd_lev <= attr(c, ATTR.level) : record?.time <= c.now);
    if (!isDue || record?.hasGet) return c.send(MsgQOLM, 151, false);
    bought(c)[id] = { time: c.now, hasGet: true };
    // A player who is past the level of a package that he never bought has paid nothing: he gets its contents, not a refund.
    grant(c, record ? row.feedback_gift : row.gift_id, GAIN.awardWindow);
    c.send(MsgQOLM, 151, true);
});
