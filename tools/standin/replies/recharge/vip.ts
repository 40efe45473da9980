import { MsgVX2 } from '#late';
import { BitSet, BitTest64, FreeVipGiftInfo, FreeVipLevelInfo, GAIN, ITEM, s_free_vip } from '#game';
import { giftOfGoal, onGoalClaimed } from '../../game/achievements';
import { command, on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { freeVip as vip, freeVipLevel } from '../../game/freeVip';
import { atLogin, atNewDay } from '../../game/hooks';
import { giftOf, grant } from '../../game/items';

const sendLevel = (c: Connection) => c.send(MsgVX2, 203, FreeVipLevelInfo.of({ u8VipLevel: freeVipLevel(c), u32Exp: vip(c).exp }));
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
    const isNext = level === vip(c).taken + 1 && level <= freeVipLevel(c);
    if (isNext) {
        vip(c).taken = level;
        grant(c, s_free_vip.Ins.Query(level)!.lev_gift, GAIN.awardWindow);
        sendGifts(c);
    }
    c.send(MsgVX2, 201, isNext);
});

on(MsgVX2.GetFreeDailyGift, (c, level) => {
    if (level > freeVipLevel(c) || BitTest64(vip(c).daily, level)) return;
    vip(c).daily = BitSet(vip(c).daily, level, true);
    grant(c, s_free_vip.Ins.Query(level)!.day_gift, GAIN.awardWindow);
    sendGifts(c);
});

command('freevip <experience>', (c, exp) => {
    vip(c).exp += exp;
    sendLevel(c);
});
