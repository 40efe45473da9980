import {
    ATTR,
    BitSet,
    BitTest64,
    CARD_KIND,
    FreeVipGiftInfo,
    FreeVipLevelInfo,
    GAIN,
    GetSuperVipCard,
    ITEM,
    s_free_vip,
    SUPER_DAILY_GIFT_VIP_LEV,
    VIP_DAILY_GIFT_VIP_LEV,
} from '#game';
import { MsgVX2 } from '#late';
import { giftOfGoal, onGoalClaimed } from '../../game/achievements';
import { command, on } from '../../game/answers';
import { grantCells } from '../../game/bagCells';
import { powerChanged, powerSource } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { freeVip as vip, freeVipLevel } from '../../game/freeVip';
import { beforeLogin, onAttr, ORDER } from '../../game/hooks';
import { giftOf, grant } from '../../game/items';
import { attr, setAttr } from '../../game/role';
import { tells } from '../../game/state';

// The free levels

tells(MsgVX2, 203, (c, tell) => tell(FreeVipLevelInfo.of({ u8VipLevel: freeVipLevel(c), u32Exp: vip(c).exp })));
tells(MsgVX2, 204, (c, tell) => tell(FreeVipGiftInfo.of({ u8GetLevel: vip(c).taken, nDailyGiftFlag: vip(c).daily })));

const rightsOf = (c: Connection) => s_free_vip.Ins.Query(freeVipLevel(c));
powerSource((c, card) => card.mainType === CARD_KIND.hero && rightsOf(c)?.attrs);

function grantRights(c: Connection): void {
    grantCells(c, 'freeVip', rightsOf(c)?.bag ?? 0);
    powerChanged(c);
}
beforeLogin(grantRights);

function gainExp(c: Connection, exp: number): void {
    vip(c).exp += exp;
    grantRights(c);
}

// Experience comes from the points of daily tasks.
onGoalClaimed((c, goal, isRetrieved) => {
    const points = giftOf(giftOfGoal(c, goal)).reduce((sum, [item, count]) => sum + (item === ITEM.livenessPoints ? count : 0), 0);
    if (!points || isRetrieved) return;
    gainExp(c, points);
});

on(MsgVX2.GetFreeLevelGift, (c, level) => {
    const isNext = level === vip(c).taken + 1 && level <= freeVipLevel(c);
    if (isNext) {
        vip(c).taken = level;
        grant(c, s_free_vip.Ins.Query(level)!.lev_gift, GAIN.awardWindow);
    }
    c.send(MsgVX2, 201, isNext);
});

on(MsgVX2.GetFreeDailyGift, (c, level) => {
    if (level > freeVipLevel(c) || BitTest64(vip(c).daily, level)) return;
    vip(c).daily = BitSet(vip(c).daily, level, true);
    grant(c, s_free_vip.Ins.Query(level)!.day_gift, GAIN.awardWindow);
});

command('freevip <experience>', gainExp);

// The lifelong card of the paid levels

function grantCard(c: Connection): void {
    const level = attr(c, ATTR.vipLevel),
        card = level >= VIP_DAILY_GIFT_VIP_LEV && GetSuperVipCard(level >= SUPER_DAILY_GIFT_VIP_LEV ? 7 : 1),
        share = (percent: string) => 100 * Number.parseInt(percent);
    setAttr(c, ATTR.offlineExpBonus, card ? share(card.exp) : 0);
    setAttr(c, ATTR.offlineMoneyBonus, card ? share(card.yingbi) : 0);
}
beforeLogin(grantCard, ORDER.last);
onAttr((c, id) => id === ATTR.vipLevel && grantCard(c));
