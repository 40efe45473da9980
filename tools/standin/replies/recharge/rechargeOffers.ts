import {
    ACTIVITY,
    ARTIFACT_PRIVILEGE_ID,
    ATTR,
    BitSet,
    BitTest,
    ENABLE_N_YUAN,
    FlashRechargeInfo,
    GAIN,
    GOAL,
    ITEM,
    MsgVX2,
    RECHARGE_ACT_TIMES,
    RechargeDailyInfo,
    s_recharge_task,
    SUPER_DAILY_GIFT_VIP_LEV,
    TIER,
    valuesOf,
    VIP_DAILY_GIFT_VIP_LEV,
    type Row,
} from '#game';
import { EIGHT_DAY_OFFERS, LIFELONG_GIFTS, MsgML, MsgML2, MsgQOLM, DAILY_RECHARGE_TIERS } from '#late';
import { progress, setProgress } from '../../game/achievements';
import { announce, runs } from '../../game/announcements';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { dailyGoal } from '../../game/dailyGoals';
import { atNewDay } from '../../game/hooks';
import { giftOf, grant, type Amount } from '../../game/items';
import { mailAtDayEnd, mailUnclaimed } from '../../game/mail';
import { onPurchase, packageStock, premiumBonus } from '../../game/payment';
import type { Realm } from '../../game/Realm';
import { attr, setAttr } from '../../game/role';
import { sinceOpening, type Season } from '../../game/seasons';
import { dailyState, roleState, tells } from '../../game/state';

// What is recharged today, in four tiers

const FIRST_GIFT = 7242111,
    SETS = 3;

const today = dailyState('dailyRecharge', () => ({ amount: 0, taken: 0 }));
const tierGift = (c: Connection, tier: number) => FIRST_GIFT + DAILY_RECHARGE_TIERS.length * (c.store.clock.day % SETS) + tier;

function tierState(c: Connection, tier: number): number {
    if (BitTest(today(c).taken, tier)) return TIER.claimed;
    return today(c).amount >= DAILY_RECHARGE_TIERS[tier] ? TIER.claimable : TIER.open;
}

tells(MsgVX2, 207, (c, tell) => {
    const { amount } = today(c);
    tell(
        RechargeDailyInfo.of({
            bIsStart: true,
            u32Package_LowRankToday: tierGift(c, 0),
            u32Package_HighRankToday: tierGift(c, 1),
            u32Package_VeryHighRankToday: tierGift(c, 2),
            u32Package_SuperHighRankToday: tierGift(c, 3),
            u8LowRankState: tierState(c, 0),
            u8HighRankState: tierState(c, 1),
            u8VeryHighRankState: tierState(c, 2),
            u8SuperHighRankState: tierState(c, 3),
            u32HighRankAmount: amount,
            u32VeryHighRankAmount: amount,
            u32SuperHighRankAmount: amount,
        }),
    );
});
onPurchase((c, _pkg, _count, sum) => void (today(c).amount += sum));
/** Claims a tier; returns its gift, 0 when it isn't reached. */
function claimTier(c: Connection, tier: number): number {
    if (!(tier in DAILY_RECHARGE_TIERS) || tierState(c, tier) !== TIER.claimable) return 0;
    today(c).taken = BitSet(today(c).taken, tier, true);
    return tierGift(c, tier);
}
on(MsgML.CreateDailyFirstRechargeAwardReq, (c, tier) => {
    const gift = claimTier(c, tier);
    if (gift) grant(c, gift, GAIN.awardWindow);
});
mailAtDayEnd('每日首儲', c => DAILY_RECHARGE_TIERS.flatMap((_, tier) => giftOf(claimTier(c, tier))));

// A sum in a short time; the next one follows when it is over

const flash = roleState('flashRecharge', c => ({ order: 1, begin: c.now, amount: 0, isTaken: false }));

tells(MsgVX2, 208, (c, tell) => {
    const state = flash(c),
        { time_limit, rmb_req, gift_id } = s_recharge_task.Ins.Query(state.order)!;
    if (state.isTaken || state.begin + time_limit <= c.now) {
        // A player without a way to the offer has missed nothing.
        if (ENABLE_N_YUAN && !state.isTaken && state.amount >= rmb_req) mailUnclaimed(c, '限時儲值', giftOf(gift_id));
        const order = s_recharge_task.Ins.Query(state.order + 1) ? state.order + 1 : 1;
        Object.assign(state, { order, begin: c.now, amount: 0, isTaken: false });
    }
    const { order, begin, amount, isTaken } = state;
    tell([FlashRechargeInfo.of({ nType: 1, nOrder: order, nRMB: amount, IsGot: isTaken, nBeginTime: begin })]);
});
packageStock((c, pkg) => {
    const { order, amount } = flash(c),
        { charge_id, rmb_req } = s_recharge_task.Ins.Query(order)!,
        isOfFlash = valuesOf<Row>(s_recharge_task.Ins.dicData).some(([id]) => s_recharge_task.Ins.Query(id)!.charge_id === pkg);
    return isOfFlash ? Number(pkg === charge_id && amount < rmb_req) : undefined;
});
onPurchase((c, _pkg, _count, sum) => void (flash(c).amount += sum));
on(MsgQOLM.createGetFleshRcgAwardReq, c => {
    const state = flash(c),
        { rmb_req, gift_id, time_limit } = s_recharge_task.Ins.Query(state.order)!,
        isDue = state.amount >= rmb_req && !state.isTaken && c.now < state.begin + time_limit;
    if (isDue) {
        state.isTaken = true;
        grant(c, gift_id, GAIN.awardWindow);
    }
    c.send(MsgQOLM, 218, isDue);
});

// A sum on one of the first fourteen days, with the award of that day

const FOURTEEN_DAYS = sinceOpening(1, 14);
const ofToday: Season = r => (r.store.clock.day <= FOURTEEN_DAYS(r)![1] ? [r.store.clock.day, r.store.clock.day] : undefined);
/** As many chips as wake the pet. */
const PET: Amount = [83000062, 50];
/** Enough for seven levels at each of the ten places: one place takes 27 stones for them. */
const FORGING: Amount = [ITEM.enhanceStone, 280];
/** What each day pays, as `SHEN_JIE_HAO_LI_DESC` promises it. */
// prettier-ignore
const THEMES = [
    FORGING[0], ITEM.roleSkillBook, ITEM.firstJewelPackage, PET[0], ITEM.magicStone, ITEM.artifactMaterial, ITEM.materialBox,
    ITEM.mountRankItem, ITEM.talismanRankItem, ITEM.weaponRankItem, ITEM.wingRankItem, ITEM.formationRankItem, ITEM.stateRankItem,
    ITEM.lineageRankItem,
];
const tierAward = (r: Realm, times: number): Amount[] => {
    const theme = THEMES[(r.store.clock.day - 1) % THEMES.length];
    const [, count] = theme === FORGING[0] ? FORGING : [theme, 30];
    return [theme === PET[0] ? PET : [theme, count * times], [ITEM.giftMoney, 300 * times], [ITEM.money, 100000 * times]];
};
for (const [type, name, target, times] of [
    [ACTIVITY.tierGift, '進階好禮', 999, 1],
    [ACTIVITY.higherTierGift, '進階豪禮', 1999, 3],
] as const)
    announce(type, { name, days: ofToday, counts: 'recharged', steps: c => [{ target, award: tierAward(c, times) }] });

// One package on each of the first eight days

const isInEightDays = (r: Realm) => r.store.clock.day <= 8;
/** The place of today's offer that a package sells; the first is sold on all days. */
const offerOfToday = (r: Realm, pkg: number) =>
    isInEightDays(r) ? EIGHT_DAY_OFFERS.findIndex(([, id, , on], i) => id === pkg && (i === 0 || on === r.store.clock.day)) : -1;
packageStock((c, pkg) => {
    if (!EIGHT_DAY_OFFERS.some(([, id]) => id === pkg)) return undefined;
    const offer = offerOfToday(c, pkg);
    return Number(offer >= 0 && !BitTest(attr(c, ATTR.eightDayClaimable), offer));
});
onPurchase((c, { id }) => {
    const bought = offerOfToday(c, id);
    if (bought >= 0) setAttr(c, ATTR.eightDayClaimable, BitSet(attr(c, ATTR.eightDayClaimable), bought, true));
});

/** The gifts that were bought and not taken, of the whole period or of the single days. They count as taken then. */
function takeEightDays(c: Connection, wholePeriod: boolean): Amount[] {
    const due = EIGHT_DAY_OFFERS.flatMap(([, , gift], i) =>
        wholePeriod === (i === 0) && BitTest(attr(c, ATTR.eightDayClaimable), i) && !BitTest(attr(c, ATTR.eightDayTaken), i)
            ? { i, gift }
            : [],
    );
    setAttr(
        c,
        ATTR.eightDayTaken,
        due.reduce((bits, { i }) => BitSet(bits, i, true), attr(c, ATTR.eightDayTaken)),
    );
    return due.flatMap(({ gift }) => giftOf(gift));
}
on(MsgML2.Get8DayRechargeAwardReq, (c, wholePeriod) => {
    const due = takeEightDays(c, wholePeriod);
    if (due.length) grant(c, due, GAIN.awardWindow);
});
atNewDay(c => {
    if (!isInEightDays(c)) mailUnclaimed(c, '開服八日特惠', [...takeEightDays(c, true), ...takeEightDays(c, false)]);
});

// Several times the premium money, once

const TIMES_ACTIVITY = ACTIVITY.firstFourTimes;
const timesUsed = roleState('timesRecharge', () => ({ isUsed: false }));
announce(TIMES_ACTIVITY, {
    days: sinceOpening(8, 14),
    kind: 1,
    steps: [{ target: 1, award: [] }],
    progress: c => ({ value: Number(timesUsed(c).isUsed), taken: 0 }),
});
premiumBonus((c, pkg, firstExtra) => {
    if (!pkg.can_4times || timesUsed(c).isUsed || !runs(c, TIMES_ACTIVITY)) return 0;
    timesUsed(c).isUsed = true;
    // This replaces the package's own extras.
    return (RECHARGE_ACT_TIMES - 1) * pkg.emoney - pkg.extra_emoney - firstExtra;
});

// Privileges for good

packageStock((c, pkg) => (pkg === ARTIFACT_PRIVILEGE_ID ? Number(!progress(c, GOAL.artifactPrivilege).reached) : undefined));
onPurchase((c, pkg) => {
    if (pkg.id === ARTIFACT_PRIVILEGE_ID) setProgress(c, GOAL.artifactPrivilege, { reached: 1 });
});
dailyGoal(GOAL.artifactDailyGift);
for (const level of [VIP_DAILY_GIFT_VIP_LEV, SUPER_DAILY_GIFT_VIP_LEV])
    dailyGoal(LIFELONG_GIFTS[level], c => attr(c, ATTR.vipLevel) >= level);
