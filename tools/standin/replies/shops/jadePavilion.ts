// The boxes that are offered for a day: the jade pavilion sells one, and two come with recharges.
import { ACTIVITY, DAY_SECONDS, ENABLE_XSDB, GAIN } from '#game';
import { BoxTimes, MsgVX2, RECHARGE_BOX, s_lottery_box4, s_lottery_box4_item, VQLotteryBox4 } from '#late';
import { on } from '../../game/answers';
import { packedTime } from '../../game/Clock';
import type { Connection } from '../../game/Connection';
import { giftOf, grant, pay } from '../../game/items';
import { mailAtDayEnd } from '../../game/mail';
import { onPurchase } from '../../game/payment';
import { dailyState, tells } from '../../game/state';

const TYPES: readonly number[] = [ACTIVITY.jadePavilion, ...RECHARGE_BOX];

const boxes = dailyState('boxOffers', () => ({}) as Record<number, { played: number; taken: number }>);
const boxOf = (c: Connection, type: number) => (boxes(c)[type] ??= { played: 0, taken: 0 });
const offerOf = (type: number) => new s_lottery_box4_item(s_lottery_box4.Ins.GetActData(type)[0]);

tells(MsgVX2, 252, (c, tell) => {
    const { midnight } = c.store.clock,
        [start, end] = [midnight - DAY_SECONDS, midnight].map(packedTime);
    tell(TYPES.map(type => BoxTimes.of({ id: 1000 * type, start, end, duration: DAY_SECONDS })));
});

function sendRecord(c: Connection, type: number): void {
    if (!TYPES.includes(type)) return;
    const { number, lev } = offerOf(type),
        { played, taken } = boxOf(c, type);
    c.send(MsgVX2, 244, VQLotteryBox4.of({ type, number, lev, playTimes: played, awardTimes: taken }));
}

on(MsgVX2.AskJadePavilion, sendRecord);

on(MsgVX2.AskGetJadePavilion, (c, type) => {
    if (!TYPES.includes(type)) return;
    const { effectiveTimes, itemId, p_price, giftId } = offerOf(type),
        box = boxOf(c, type);
    if (type === ACTIVITY.jadePavilion && box.played < effectiveTimes && pay(c, [[itemId, p_price]])) box.played++;
    if (box.taken < box.played) {
        box.taken++;
        grant(c, giftId, GAIN.awardWindow);
    }
    sendRecord(c, type);
});

onPurchase((c, pkg, count) => {
    for (const type of RECHARGE_BOX) {
        const { effectiveTimes, p_price } = offerOf(type),
            box = boxOf(c, type);
        if (pkg.rmb < p_price || box.played >= effectiveTimes) continue;
        box.played = Math.min(effectiveTimes, box.played + count);
        sendRecord(c, type);
    }
});

if (ENABLE_XSDB)
    mailAtDayEnd('限時奪寶', c =>
        RECHARGE_BOX.flatMap(type => {
            const box = boxOf(c, type),
                owed = box.played - box.taken;
            box.taken = box.played;
            return giftOf(offerOf(type).giftId, owed);
        }),
    );
