import { ATTR, BitSet, BitTest, GAIN, s_vip_2 } from '#game';
import { MsgML, MsgQOLM, SdkVipInfo } from '#late';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { atNewDay } from '../../game/hooks';
import { grant } from '../../game/items';
import { attr, setAttr } from '../../game/role';
import { roleState } from '../../game/state';

// The daily gifts of the paid VIP levels

const [DAY_GIFTS, CHANNEL_GIFTS] = [24, 85];

on(MsgML.createVipDayGet, (c, level) => {
    const taken = attr(c, ATTR.vipGiftsTaken),
        gift = s_vip_2.Ins.Query(DAY_GIFTS, level);
    if (!gift || level > attr(c, ATTR.vipLevel) || BitTest(taken, level)) return;
    setAttr(c, ATTR.vipGiftsTaken, BitSet(taken, level, true));
    grant(c, gift, GAIN.awardWindow);
});
atNewDay(c => setAttr(c, ATTR.vipGiftsTaken, 0));

// The VIP level that a channel tells of its player

const channelVip = roleState('channelVip', () => ({ level: 0, taken: 0 }));
const sendChannelVip = (c: Connection) => c.send(MsgQOLM, 219, SdkVipInfo.of(channelVip(c)));

on(MsgQOLM.UpdSdkVipInfoReq, (c, level) => {
    channelVip(c).level = level;
    sendChannelVip(c);
});
on(MsgQOLM.GetSdkVipGiftReq, (c, level) => {
    const state = channelVip(c),
        gift = s_vip_2.Ins.Query(CHANNEL_GIFTS, level);
    if (gift && level === state.level && !BitTest(state.taken, level)) {
        state.taken = BitSet(state.taken, level, true);
        grant(c, gift, GAIN.awardWindow);
    }
    sendChannelVip(c);
});
