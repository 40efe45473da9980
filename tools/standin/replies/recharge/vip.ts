import { MsgVX2 } from '#late';
import { BitSet, BitTest64, FreeVipGiftInfo, FreeVipLevelInfo, GAIN, ITEM, s_free_vip } from '#game';
import { giftOfGoal, onGoalClaimed } from '../../game/achievements';
import { command, on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { atLogin, atNewDay } from '../../game/hooks';
import { giftOf, grant } from '../../game/items';
import { roleState } from '../../game/state';

/** The free VIP ladder: its experience, the level whose gift was taken last, and a bit for each daily gift taken. */
const vip = roleState('freeVip', () => ({ exp: 0, taken: 0, daily: 0 }));

function levelOf(c: Connection): number {
    const most = s_free_vip.Ins.getMaxLev()!;
    let level = 0;
    while (level < most && vip(c).exp >= s_free_vip.Ins.Query(level + 1)!.need_exp) level++;
    return level;
}

const sendLevel = (c: Connection) => c.send(MsgVX2, 203, FreeVipLevelInfo.of({ u8VipLevel: levelOf(c), u32Exp: vip(c).exp }));
const sendGifts = (c: Connection) => c.send(MsgVX2, 204, FreeVipGiftInfo.of({ u8GetLevel: vip(c).taken, nDailyGiftFlag: vip(c).daily }));

atLogin(c => {
    sendLevel(c);
    sendGifts(c);
});

atNewDay(c => {
    vip(c).daily = 0;
    sendGifts(c);
});

// Experience comes from the points of daily tasks.
onGoalClaimed((c, goal, isRetrieved) => {
    const points = giftOf(giftOfGoal(c, goal)).reduce((sum, [item, count]) => sum + (item === ITEM.livenessPoints ? count : 0), 0);
    if (!points || isRetrieved) return;
    vip(c).exp += points;
    sendLevel(c);
});

on(MsgVX2.GetFreeLevelGift, (c, level) => {
    const isNext = level === vip(c).taken + 1 && level <= levelOf(c);
    if (isNext) {
        vip(c).taken = level;
        grant(c, s_free_vip.Ins.Query(level)!.lev_gift, GAIN.awardWindow);
        sendGifts(c);
    }
    c.send(MsgVX2, 201, isNext);
});

on(MsgVX2.GetFreeDailyGift, (c, level) => {
    if (level > levelOf(c) || BitTest64(vip(c).daily, level)) return;
    vip(c).daily = BitSet(vip(c).daily, level, true);
    grant(c, s_free_vip.Ins.Query(level)!.day_gift, GAIN.awardWindow);
    sendGifts(c);
});

command('freevip <experience>', (c, exp) => {
    vip(c).exp += exp;
    sendLevel(c);
});
