import assert from 'node:assert/strict';
import { after, test } from 'node:test';
import { isDeepStrictEqual } from 'node:util';
import {
    ACTIVITY,
    ARTIFACT_PRIVILEGE_ID,
    ATTR,
    CYCLE_LIGHT_DAILY_IDS,
    DAY_SECONDS,
    GOD_KING_CFG,
    ITEM,
    MINE_PRIVALEGE_RMB_LEV,
    MIX_FUND_INVEST_COST,
    MsgAchieve2,
    MsgML,
    PRIVILEGE_CARD,
    RECHARGE_FIXED_PRICE_ID,
    s_privilege,
    s_rmbpackage_lev,
} from '#game';
import { FESTIVAL, GROUP_LOTTERY, MsgQOLM, MsgVX2, s_group_lottery, s_swl_lev, s_week_activity_order, XlqyDataMgr } from '#late';
import { goalsOf, setProgress } from './game/achievements';
import { announced } from './game/announcements';
import { answers, commands } from './game/answers';
import type { Connection } from './game/Connection';
import { did } from './game/deeds';
import { drawsIn } from './game/generalLotteries';
import { beforeLogin } from './game/hooks';
import { giftOf, held, summed } from './game/items';
import { mailsOf } from './game/mail';
import { buyPackage, packageStock, placeOrder, settleOrder } from './game/payment';
import { cardRuns } from './game/privileges';
import { attr, passTime, setAttr } from './game/role';
import { StandIn } from './server';
import { addRole, addVeteran } from './testRoles';

// What events owe to players who are away when they pay.

const MONDAY_NOON = Date.parse('2027-01-04T12:00:00+08:00');
const standIn = new StandIn({ time: () => MONDAY_NOON, seed: 1 });
after(() => standIn.close().catch(() => {}));

const mails = (c: Connection) => mailsOf(c).slice(1);

test('draws count for the ranking of their day, and whoever took part is paid without a place', () => {
    const players = [90, 10].map(draws => {
        const c = addRole(standIn, `draws${draws}`);
        drawsIn(c, FESTIVAL.lottery).DailyLotteryNum = draws;
        return c;
    });
    const paid = () => players.map(c => mails(c).length);
    standIn.passTime(DAY_SECONDS / 2 - 1);
    assert.deepEqual(paid(), [13, 13]);
    standIn.passTime(2 * DAY_SECONDS);
    assert.deepEqual(paid(), [13, 13]);
});

test('what can be had once isn’t paid again', () => {
    const c = addVeteran(standIn, 'once');
    const once: Record<string, number> = {
        'eight days': RECHARGE_FIXED_PRICE_ID,
        artifact: ARTIFACT_PRIVILEGE_ID,
        voyages: 157,
        mines: MINE_PRIVALEGE_RMB_LEV,
        lamp: CYCLE_LIGHT_DAILY_IDS[0]!,
        festival: 26001,
        climb: 26101,
    };
    for (const [offer, pkg] of Object.entries(once)) {
        const order = () => placeOrder(c, pkg, 1, s_rmbpackage_lev.Ins.Query(pkg)!.rmb);
        assert.ok(order(), offer);
        buyPackage(c, pkg);
        assert.equal(order(), undefined, offer);
    }
});

test('several payments reach a sum that they would miss by a cent', () => {
    const c = addRole(standIn, 'cents'),
        secondGift = announced.get(ACTIVITY.secondFirstRecharge)!;
    for (const pkg of [4, 4]) buyPackage(c, pkg);
    assert.notDeepEqual(secondGift.claim!(c, 0), []);
    const tickets = held(c, ITEM.festivalTicket);
    buyPackage(c, 3);
    assert.equal(held(c, ITEM.festivalTicket), tickets + 1);
    for (const pkg of [6, 6]) buyPackage(c, pkg);
    assert.ok(cardRuns(c, PRIVILEGE_CARD.supremeMonth));
});

test('the card that the list of the first recharge names comes once, also after another payment', () => {
    const c = addRole(standIn, 'late'),
        ends = [120, 4, 5].map(pkg => {
            buyPackage(c, pkg);
            return attr(c, ATTR.monthCardEnd);
        });
    assert.deepEqual(
        ends.map(end => end > c.now),
        [false, true, true],
    );
    assert.equal(ends[2], ends[1]);
});

test('one payment counts for one offer, and a plain recharge for none', () => {
    const c = addVeteran(standIn, 'payer'),
        offersOf = (pkg: number) => packageStock.run(c, pkg).filter(stock => stock !== undefined).length,
        most = (pkg: number) => Number(!!s_rmbpackage_lev.Ins.Query(pkg)!.ShowType);
    const packages = Object.keys(s_rmbpackage_lev.Ins.dicData).map(Number);
    assert.deepEqual(
        packages.filter(pkg => offersOf(pkg) > most(pkg)),
        [],
    );
});

test('two packages reach the VIP level of their sum', () => {
    const c = addRole(standIn, 'vip');
    // $99.99 and $199.99
    for (const pkg of [9, 10]) buyPackage(c, pkg);
    assert.equal(attr(c, ATTR.vipLevel), 8);
});

test('what was earned or paid for and not claimed comes by mail when it ends', () => {
    const c = addRole(standIn, 'paid', { [ITEM.premiumMoney]: MIX_FUND_INVEST_COST }),
        novice = addRole(standIn, 'novice');
    beforeLogin.run(c);
    passTime(c);
    // A package of the festival, and two of those that bring something with each purchase.
    for (const pkg of [26001, 152, 152]) buyPackage(c, pkg);
    standIn.store.clock.merge(10);
    announced.get(147)!.buy!(c);
    for (let boss = 0; boss < 5; boss++) did(c, 'bossBeaten', 100001);
    const mailed = (item: number) => mails(c).flatMap(({ items }) => items.filter(([type]) => type === item).map(([, count]) => count));
    standIn.passTime(DAY_SECONDS);
    passTime(c);
    assert.deepEqual(mailed(ITEM.festivalTicket), [1]);
    assert.deepEqual(mailed(ITEM.yearBossCostItem), [1]);
    // Other offers count the same payments.
    assert.ok(mailed(ITEM.giftMoney).reduce((sum, count) => sum + count, 0) >= 450);
    // What was recharged for in a week comes when it ends.
    const { length } = mails(c);
    standIn.passTime(5 * DAY_SECONDS);
    assert.equal(mails(c).length, length + 1);
    passTime(c);
    assert.deepEqual(mailed(ITEM.premiumMoney), [350 + 400 + 450 + 500 + 550 + 600 + 650]);
    // The season pass ends with its month. Before it is open, its package is a plain recharge.
    const unlocked = () => mails(c).filter(it => it.title === '進階通行證').length;
    buyPackage(c, GOD_KING_CFG.rmbPkgId);
    assert.equal(unlocked(), 0);
    setAttr(c, ATTR.level, GOD_KING_CFG.open_lev);
    standIn.passTime(8 * DAY_SECONDS);
    buyPackage(c, GOD_KING_CFG.rmbPkgId);
    assert.equal(unlocked(), 1);
    const { base_gift, advance_gift } = s_swl_lev.Ins.queryByLev(1)!,
        owed = summed([...giftOf(base_gift), ...giftOf(advance_gift)]);
    standIn.passTime(14 * DAY_SECONDS);
    assert.ok(mails(c).some(({ items }) => isDeepStrictEqual(items, owed)));
    assert.ok(!mails(novice).some(it => it.text.includes('通行證')));
    assert.ok(mails(c).every(({ items }) => items.length));
    // Each mail says where it comes from.
    assert.deepEqual(
        mails(c).filter(it => /限時活動|「」/.test(it.text)),
        [],
    );
    // The mail for the goals of the day's treasure draw says it, too.
    passTime(c);
    const goals = goalsOf(XlqyDataMgr.Ins.GetXlqyTreasureAhieve(11));
    for (let kind = 0; kind < 5; kind++) setProgress(c, goals[0].AchieveType + kind, { reached: goals[0].GoalVal });
    standIn.passTime(DAY_SECONDS);
    passTime(c);
    assert.ok(mails(c).some(({ items }) => isDeepStrictEqual(items, summed(giftOf(goals[0].GiftID)))));
});

test('the gifts of the shared draw and of the week come by mail when they weren’t claimed', () => {
    const c = addRole(standIn, 'forgetful'),
        { clock } = standIn.store,
        isMailed = (gifts: number[]) => mails(c).some(({ items }) => isDeepStrictEqual(items, summed(gifts.flatMap(it => giftOf(it)))));
    standIn.passTime(clock.midnight - clock.now + 3600);
    const { type, op } = MsgQOLM.ParticipateGroupLotteryReq;
    answers.get(`${type}/${op}`)!.act(c, GROUP_LOTTERY);
    standIn.passTime(DAY_SECONDS / 2);
    const { Package_id1, Package_id2, Package_id3 } = s_group_lottery.Ins.query(1)!;
    assert.ok(isMailed([Package_id1, Package_id2, Package_id3]));
    const table = s_week_activity_order.Ins,
        activity = 21 + (clock.week % 4),
        steps = table.queryItemByType(activity).map((_, i) => table.queryItemByOrder(activity, i + 1)!);
    did(c, 'recruited', steps.at(-1)!.needValue);
    standIn.passTime((8 - clock.weekday) * DAY_SECONDS);
    assert.ok(isMailed(steps.map(it => it.giftId)));
});

test('an altar scores for its holder until he loses it or the period ends, also while he is away', () => {
    const [weak, strong] = [addRole(standIn, 'weak'), addVeteran(standIn, 'strong')],
        score = (c: Connection) => (c.role.features.vieScores as { today: number }).today,
        ask = ({ type, op }: { type: number; op: number }, c: Connection, ...values: number[]) =>
            answers.get(`${type}/${op}`)!.act(c, ...values);
    beforeLogin.run(weak);
    commands.get('time')!.act(weak, '1235');
    ask(MsgVX2.VieBattleInspire, weak, 5, 0);
    standIn.passTime(181);
    ask(MsgML.AskVieBattle, strong, 5, weak.role.id);
    standIn.passTime(5 * 3600);
    assert.deepEqual([score(weak), score(strong)], [50, 350]);
});

test('a mail names the card that a recharge brings beside what it sells', () => {
    const c = addRole(standIn, 'earner'),
        { card_name: name, fst_got_achieve: first } = s_privilege.Ins.Query(PRIVILEGE_CARD.supremeWeek)!;
    buyPackage(c, 5);
    assert.deepEqual(mails(c).find(it => it.title === name)?.items, giftOf(goalsOf(first)[0]!.GiftID));
});

test('each gift of a privilege card comes once, by mail when it wasn’t claimed', () => {
    const c = addRole(standIn, 'holder'),
        [{ AchieveType, GoalVal, GiftID }] = goalsOf(s_privilege.Ins.GetParm(PRIVILEGE_CARD.explorer, 1)),
        mailed = () => mails(c).filter(({ items }) => isDeepStrictEqual(items, summed(giftOf(GiftID)))).length;
    const { type, op } = MsgAchieve2.CreateGet;
    beforeLogin.run(c);
    passTime(c);
    buyPackage(c, PRIVILEGE_CARD.explorer);
    for (const isClaimed of [false, true]) {
        if (isClaimed) answers.get(`${type}/${op}`)!.act(c, AchieveType, GoalVal, 0);
        standIn.passTime(DAY_SECONDS);
        passTime(c);
        assert.equal(mailed(), 1);
    }
});

test('each paid order brings something once, also on the next day and when it is sold out by then', () => {
    const c = addRole(standIn, 'late payer'),
        lamp = CYCLE_LIGHT_DAILY_IDS[0]!;
    beforeLogin.run(c);
    passTime(c);
    const orders = [1, 2].map(() => placeOrder(c, lamp, 1, 99)!),
        money = held(c, ITEM.premiumMoney),
        mailsBefore = mails(c).length;
    standIn.passTime(DAY_SECONDS);
    passTime(c);
    assert.deepEqual(
        [...orders, ...orders].map(order => settleOrder(c, order)),
        [true, true, false, false],
    );
    assert.deepEqual(
        [
            held(c, ITEM.premiumMoney) - money,
            mails(c)
                .slice(mailsBefore)
                .map(it => it.items),
        ],
        [2 * 99, [[]]],
    );
});
