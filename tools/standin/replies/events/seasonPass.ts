// The season pass: its month begins on the first, by the server's clock.
import { ATTR, GAIN, GOD_KING_CFG, ITEM, SERVER_ZONE_SECONDS } from '#game';
import { d_swl_award_info, d_swl_lev_info, d_swl_task_type, MsgVX2, s_swl_lev, s_swl_task } from '#late';
import { progress, setProgress } from '../../game/achievements';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { afterRequest, atNewDay, onAttr, ORDER } from '../../game/hooks';
import { giftOf, grant, held, pay, type Amount } from '../../game/items';
import { mailAtDayEnd, sendMail } from '../../game/mail';
import { onPurchase } from '../../game/payment';
import { attr } from '../../game/role';
import { roleState, tells } from '../../game/state';

/** The sets of tasks, by period. */
const TASKS = [1, 101, 1001];
const [DAILY, WEEKLY, MONTHLY] = [0, 1, 2];

const dateOf = (c: Connection) => new Date((c.now + SERVER_ZONE_SECONDS) * 1000);
const monthOf = (c: Connection) => 12 * dateOf(c).getUTCFullYear() + dateOf(c).getUTCMonth();
const newPass = (month: number) => ({ month, exp: 0, base: 0, advance: 0, isUnlocked: false });
const kept = roleState('seasonPass', () => newPass(0));

function passOf(c: Connection) {
    const pass = kept(c),
        month = monthOf(c);
    return pass.month === month ? pass : Object.assign(pass, newPass(month));
}

const levels = () => s_swl_lev.Ins.queryAllIds().map(id => s_swl_lev.Ins.query(id)!);
const levelAt = (exp: number) => Math.max(...levels().map(level => (level.req_exp <= exp ? level.lev : 0)));

tells(MsgVX2, 240, (_, tell) => {
    const [daily_task_type, weekly_task_type, monthly_task_type] = TASKS;
    tell(d_swl_task_type.of({ daily_task_type, weekly_task_type, monthly_task_type }));
});
tells(MsgVX2, 238, (c, tell) => {
    const { exp } = passOf(c);
    tell(d_swl_lev_info.of({ lev: levelAt(exp), exp }));
});
tells(MsgVX2, 239, (c, tell) => {
    const { base, advance, isUnlocked } = passOf(c);
    tell(d_swl_award_info.of({ got_base_lev: base, has_buy_unlocked: isUnlocked, got_advance_lev: advance }));
});

// Tasks begin anew with their period; before the day's first deeds are counted.
atNewDay((c, days) => {
    const periods = [DAILY];
    if (c.store.clock.weekday <= days) periods.push(WEEKLY);
    if (dateOf(c).getUTCDate() <= days) periods.push(MONTHLY);
    for (const period of periods)
        for (const id of s_swl_task.Ins.queryIdsByTaskType(TASKS[period])) {
            const type = s_swl_task.Ins.query(id)!.achieve_type;
            if (progress(c, type).reached) setProgress(c, type, { reached: 0, claimed: 0 });
        }
}, ORDER.items - 1);

onAttr((c, id, value, old) => {
    if (id === ITEM.premiumMoney && value < old) did(c, 'premiumMoneySpent', old - value);
    if (id === ATTR.level && value > old) did(c, 'levelsGained', value - old);
});

/** What tasks pay counts at once. */
afterRequest(c => {
    const exp = held(c, ITEM.seasonPassExp);
    if (exp && pay(c, [[ITEM.seasonPassExp, exp]])) passOf(c).exp += exp;
});

on(MsgVX2.AskSwlBuyExp, (c, count) => {
    const pass = passOf(c),
        most = levels().at(-1)!.req_exp - pass.exp,
        isPaid = count > 0 && count <= most && pay(c, [[GOD_KING_CFG.swlExpCostItem, GOD_KING_CFG.swlExpPrice * count]]);
    if (isPaid) pass.exp += count;
    c.send(MsgVX2, 237, isPaid);
});

/** Takes the gifts of all levels reached. */
function takeGifts(c: Connection): Amount[] {
    const pass = passOf(c),
        reached = levelAt(pass.exp),
        gifts = levels().flatMap(({ lev, base_gift, advance_gift }) => {
            if (lev > reached) return [];
            return [...(lev > pass.base ? [base_gift] : []), ...(pass.isUnlocked && lev > pass.advance ? [advance_gift] : [])];
        });
    pass.base = reached;
    if (pass.isUnlocked) pass.advance = reached;
    return gifts.flatMap(gift => giftOf(gift));
}

on(MsgVX2.AskSwlQuickAward, c => {
    const items = takeGifts(c);
    if (items.length) grant(c, items, GAIN.awardWindow);
    c.send(MsgVX2, 236, items.length > 0);
});

mailAtDayEnd('通行證', c => {
    const isLastDay = new Date((c.store.clock.midnight + SERVER_ZONE_SECONDS) * 1000).getUTCDate() === 1;
    return isLastDay && isOpen(c) ? takeGifts(c) : [];
});

const isOpen = (c: Connection) => attr(c, ATTR.level) >= GOD_KING_CFG.open_lev && c.store.clock.day >= GOD_KING_CFG.open_day;

// The recharge window sells the same package, and says nothing of the pass: the mail does.
onPurchase((c, pkg) => {
    const pass = passOf(c);
    if (pkg.id !== GOD_KING_CFG.rmbPkgId || pass.isUnlocked || !isOpen(c)) return;
    pass.isUnlocked = true;
    sendMail(c, c.role.id, '進階通行證', '你的儲值已解鎖本月的進階通行證。這是解鎖的贈禮。', giftOf(GOD_KING_CFG.rmbPkgGiftId));
});
