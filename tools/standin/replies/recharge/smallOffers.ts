import {
    ATTR,
    BitSet,
    BitTest,
    DAY_SECONDS,
    DrawnItem,
    GAIN,
    s_vip_2,
    SHOP,
    GIFT_DAILY_TWO_ID,
    GIFT_DAILY_THREE_ID,
    GIFT_DAILY_FIVE_ID,
    VIP_RIGHT,
} from '#game';
import { MsgML, MsgQOLM, SdkVipInfo, s_daily_gift, MsgML2 } from '#late';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { atNewDay } from '../../game/hooks';
import { giftOf, grant, type Amount } from '../../game/items';
import { mailAtDayEnd } from '../../game/mail';
import { onPurchase, packageStock } from '../../game/payment';
import { attr, setAttr } from '../../game/role';
import { clearCounts, sendCounts, shopRule } from '../../game/shops';
import { dailyState, roleState, tells } from '../../game/state';

// The daily gifts of the paid VIP levels

on(MsgML.createVipDayGet, (c, level) => {
    const taken = attr(c, ATTR.vipGiftsTaken),
        gift = s_vip_2.Ins.Query(VIP_RIGHT.dayGift, level);
    if (!gift || level > attr(c, ATTR.vipLevel) || BitTest(taken, level)) return;
    setAttr(c, ATTR.vipGiftsTaken, BitSet(taken, level, true));
    grant(c, gift, GAIN.awardWindow);
});
atNewDay(c => setAttr(c, ATTR.vipGiftsTaken, 0));

// Their shop of the week, from Monday on

shopRule(SHOP.vipWeekly, { keepsCounts: true, endsAt: c => c.store.clock.midnight + (7 - c.store.clock.weekday) * DAY_SECONDS });
atNewDay((c, daysPassed) => {
    if (daysPassed < c.store.clock.weekday) return;
    clearCounts(c, SHOP.vipWeekly);
    sendCounts(c, SHOP.vipWeekly, true);
});

// The VIP level that a channel tells of its player

const channelVip = roleState('channelVip', () => ({ level: 0, taken: 0 }));
const sendChannelVip = (c: Connection) => c.send(MsgQOLM, 219, SdkVipInfo.of(channelVip(c)));

on(MsgQOLM.UpdSdkVipInfoReq, (c, level) => {
    channelVip(c).level = level;
    sendChannelVip(c);
});
on(MsgQOLM.GetSdkVipGiftReq, (c, level) => {
    const state = channelVip(c),
        gift = s_vip_2.Ins.Query(VIP_RIGHT.channelGift, level);
    if (gift && level === state.level && !BitTest(state.taken, level)) {
        state.taken = BitSet(state.taken, level, true);
        grant(c, gift, GAIN.awardWindow);
    }
    sendChannelVip(c);
});

// Three packages of the day for VIP levels: two bits for each

const dailyGifts = dailyState('dailyGifts', () => ({ mask: 0 }));
const PACKAGES = [GIFT_DAILY_TWO_ID, GIFT_DAILY_THREE_ID, GIFT_DAILY_FIVE_ID];

tells(MsgML2, 221, (c, tell) => tell(dailyGifts(c).mask));
packageStock((c, pkg) => {
    const gift = PACKAGES.indexOf(pkg);
    return gift < 0 ? undefined : Number(!BitTest(dailyGifts(c).mask, 2 * gift));
});
onPurchase((c, pkg) => {
    const gift = PACKAGES.indexOf(pkg.id);
    if (gift < 0) return;
    dailyGifts(c).mask = BitSet(dailyGifts(c).mask, 2 * gift, true);
});
/** What was paid today and not taken yet. @param gift from 1 */
function takeDailyGift(c: Connection, gift: number): Amount[] {
    const state = dailyGifts(c),
        row = s_daily_gift.Ins.QueryByOpenDay(c.store.clock.day, PACKAGES[gift - 1]);
    if (!row || !BitTest(state.mask, 2 * gift - 2) || BitTest(state.mask, 2 * gift - 1)) return [];
    state.mask = BitSet(state.mask, 2 * gift - 1, true);
    return [...giftOf(row.show_gift), ...giftOf(row.show_gift2)];
}
mailAtDayEnd('每日禮包', c => PACKAGES.flatMap((_, i) => takeDailyGift(c, i + 1)));
on(MsgML2.QueryBuyDailyGiftGetReq, (c, gift) => {
    const taken = takeDailyGift(c, gift);
    if (!taken.length) return;
    grant(c, taken, GAIN.silent);
    c.send(
        MsgML2,
        220,
        0,
        taken.map(([itemType, item_data]) => DrawnItem.of({ itemType, item_data })),
    );
});
