import { GAIN, JADE_PAVILION, MsgVX2, s_lottery_box4, s_lottery_box4_item, VQLotteryBox4 } from '#game';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { grant, pay } from '../../game/items';
import { roleState } from '../../game/state';

const pavilion = roleState('jadePavilion', () => ({ bought: 0 }));
const offer = () => new s_lottery_box4_item(s_lottery_box4.Ins.GetActData(JADE_PAVILION)[0]);

function sendRecord(c: Connection): void {
    const { number, lev } = offer();
    const { bought } = pavilion(c);
    c.send(MsgVX2, 244, VQLotteryBox4.of({ type: JADE_PAVILION, number, lev, playTimes: bought, awardTimes: bought }));
}

on(MsgVX2.AskJadePavilion, sendRecord);

on(MsgVX2.AskGetJadePavilion, (c, type) => {
    const { effectiveTimes, itemId, p_price, giftId } = offer();
    if (type === JADE_PAVILION && pavilion(c).bought < effectiveTimes && pay(c, [[itemId, p_price]])) {
        pavilion(c).bought++;
        grant(c, giftId, GAIN.awardWindow);
    }
    sendRecord(c);
});
