// What time brings by itself: the chest, the hourglasses, and the report after an absence.
import {
    ATTR,
    GAIN,
    HOUR_SECONDS,
    IDLE_GAIN_ITEM_POINTS,
    ITEM,
    MsgVX2,
    MsgVX3,
    OFFLINE_GAIN,
    OFFLINE_GIFT,
    OFFLINE_INCOME_CFG,
    OFFLINE_REPORT_HOURS,
    PRIVILEGE,
    s_free_vip,
} from '#game';
import { command, on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { afterRequest, atLogin, beforeLogin, eachMinute, forVeteran } from '../../game/hooks';
import { freeVipLevel } from '../../game/freeVip';
import { idleGains, incomeOf } from '../../game/idleGains';
import { grant, type Amount } from '../../game/items';
import { whenUsed } from '../../game/itemUses';
import { privilegeOf } from '../../game/privileges';
import { attr, setAttr } from '../../game/role';
import { roomForPoints } from '../../game/voyages';
import { roleState } from '../../game/state';

/** Seconds away from which a login brings a report. */
const LEAST_AWAY = 60;
/** What the privilege adds to a report. */
const PRIVILEGE_SHARE = 0.5;

/** `unpaid` is the seconds away that no claim has paid yet. */
const absence = roleState('absence', c => ({ lastSeen: c.now, unpaid: 0 }));
/** Seconds away that were paid without the privilege's extra: it waits until the player has the privilege. */
const withheld = roleState('withheldIncome', () => ({ seconds: 0 }));

/** Seconds for which the chest has paid. */
const chest = roleState('chest', () => ({ paid: 0 }));

// The chest begins to fill with the role's first day.
beforeLogin(c => attr(c, ATTR.lastOfflineClaimAt) || setAttr(c, ATTR.lastOfflineClaimAt, c.now));
forVeteran(c => {
    setAttr(c, ATTR.lastOfflineClaimAt, c.now - HOUR_SECONDS);
    grant(
        c,
        Object.keys(OFFLINE_GIFT.gift_items).map(type => [Number(type), 3]),
        GAIN.silent,
    );
});

on(MsgVX2.AskGetOfflineGift, c => {
    const seconds = Math.min(c.now - attr(c, ATTR.lastOfflineClaimAt), s_free_vip.Ins.maxIdleTime(freeVipLevel(c))),
        isDue = seconds >= OFFLINE_GIFT.interval_time && attr(c, ATTR.level) >= OFFLINE_GIFT.open_lev && !!incomeOf(c);
    if (isDue) {
        grant(c, idleGains(c, seconds, chest(c).paid), OFFLINE_GAIN.claim);
        chest(c).paid += seconds;
        setAttr(c, ATTR.lastOfflineClaimAt, c.now);
    }
    c.send(MsgVX2, 16, isDue);
});

whenUsed((c, type, count) => {
    const hours = type === ITEM.idleGainItem ? 1 : OFFLINE_GIFT.gift_items[type]?.time;
    if (!hours || !incomeOf(c)) return undefined;
    const points: Amount[] = type === ITEM.idleGainItem ? [[ITEM.voyagePoints, roomForPoints(c, count * IDLE_GAIN_ITEM_POINTS)]] : [];
    return { award: [...idleGains(c, count * hours * HOUR_SECONDS, 0, count), ...points.filter(([, amount]) => amount)] };
});

on(MsgVX3.AskChangeNotifyState, (c, isSubscribed) => setAttr(c, ATTR.noticeSubscribed, Number(isSubscribed)));

// The report

function reportOf(c: Connection): MsgVX2.OfflineReport {
    const offlineTime = absence(c).unpaid,
        [moneyBonus, expBonus] = [PRIVILEGE.offlineMoney, PRIVILEGE.offlineExp].map(it => privilegeOf(c, it)),
        most = OFFLINE_REPORT_HOURS[expBonus ? 'privileged' : 'plain'];
    const earnedIn = (seconds: number, share = 1) => {
        const hours = Math.min(seconds / HOUR_SECONDS, most) * share,
            earned = (rate = 0, bonus: number) => Math.floor(rate * hours * (1 + bonus / 10000));
        return [
            earned(incomeOf(c)?.money, moneyBonus + attr(c, ATTR.offlineMoneyBonus)),
            earned(incomeOf(c)?.exp, expBonus + attr(c, ATTR.offlineExpBonus)),
        ];
    };
    const [money, exp] = earnedIn(offlineTime),
        [privilege_money, privilege_exp] = earnedIn(offlineTime + withheld(c).seconds, PRIVILEGE_SHARE);
    return MsgVX2.OfflineReport.of({ offlineTime, money, exp, privilege_money, privilege_exp });
}

const see = (c: Connection) => void (absence(c).lastSeen = c.now);
afterRequest(see);
eachMinute(see);

atLogin(c => {
    const state = absence(c),
        away = c.now - state.lastSeen;
    see(c);
    if (!incomeOf(c)) return;
    if (away >= LEAST_AWAY) state.unpaid += away;
    if (state.unpaid + withheld(c).seconds) c.send(MsgVX2, 18, reportOf(c));
});

// The next login reports so much time away.
command('absent <minutes>', (c, minutes) => void (absence(c).unpaid = Math.max(0, Math.floor(minutes * 60)) || 0));

on(MsgVX2.AskGetOfflineIncome, c => {
    const report = reportOf(c),
        extra = Number(attr(c, ATTR.vipLevel) >= OFFLINE_INCOME_CFG.privilege_svip_lev);
    withheld(c).seconds = extra ? 0 : withheld(c).seconds + report.offlineTime;
    absence(c).unpaid = 0;
    const gains: Amount[] = [
        [ITEM.money, report.money + extra * report.privilege_money],
        [ITEM.exp, report.exp + extra * report.privilege_exp],
    ];
    if (gains.some(([, amount]) => amount)) grant(c, gains, GAIN.toasts);
    c.send(MsgVX2, 17, reportOf(c));
});
