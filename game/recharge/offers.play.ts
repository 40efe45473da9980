import { UIMgr } from '#core';
import {
    ActivityMgr,
    AuspiciousBoxMgr,
    EightDayRechargeMgr,
    GodGiftMgr,
    hallFund,
    MsgML,
    s_card_train_activity,
    VQCycleLightMgr,
    WndLoopAchieveMain,
} from '#late';
import {
    ACTIVITY,
    ATTR,
    BsnsSerInfoItem,
    BsnsSerInfoMgr,
    CARD_KIND,
    claimGoal,
    FIRST_CHARGE_ACTIVITIES,
    FLAG,
    FUND_INVEST_COST,
    GetMonthCardLeftT,
    GOAL,
    HALL_TAB,
    ITEM,
    MsgCard2,
    MsgH5,
    ownAttr,
    PRIVILEGE_CARD,
    PrivilegeMgr,
    RECHARGE_ONE_ID,
    s_achieve,
    SerTimeMgr,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQRechargeDaily,
    WEEK_CARD_ID,
    WND,
} from '#game';
import { followDots, held, type DotCase, type Play, type Plays } from '#play';

async function takeAward(p: Play): Promise<void> {
    await p.shown(WND.drawResult);
    await p.close(WND.drawResult);
}

/** A page whose tab doesn't show at present. */
const inHall = (page: number) => async (p: Play) => {
    ui.openFor(WND.welfareHall, HALL_TAB.monthCard);
    await p.shown(WND.monthCard);
    await p.close(WND.monthCard);
    ui.openFor(page);
};

const loopPage = (name: string) => () => {
    ui.openFor(WND.loopAchievementHub);
    WndLoopAchieveMain.Ins.showPage(name);
};

const claimStep = (type: number) => {
    const step = BsnsSerInfoMgr.Ins.GetFirstGetItem(type);
    if (step) BsnsSerInfoMgr.Ins.AskGetAward(step);
};

const DOTS: Record<string, DotCase> = {
    'the first recharge': {
        dot: [FLAG.rechargeFirst, WND.firstRecharge],
        prepare: p => p.command('pay 5'),
        deed: () => FIRST_CHARGE_ACTIVITIES.forEach(claimStep),
    },
    'days of the week, with a free gift': {
        dot: [FLAG.actContinuousPayThree, ACTIVITY.threeDayRecharge],
        deed() {
            claimStep(ACTIVITY.threeDayRecharge);
            claimGoal(s_achieve.Ins.QueryItemByAchieveType(GOAL.threeDaysGift), { bag: false });
        },
    },
    'sums of the day': { dot: FLAG.dailyRecharge, deed: () => claimStep(ACTIVITY.dailyRechargeSteps) },
    'the week card': {
        dot: FLAG.weekCard,
        prepare: p => p.command(`pay ${WEEK_CARD_ID}`),
        deed: () => MsgH5.GetWeedCardRewardReq(),
    },
};

/** With a step as a server would announce it. */
function openOneStep(): void {
    const type = ACTIVITY.firstOneStepRecharge,
        mgr = BsnsSerInfoMgr.Ins,
        step = { id: type * 1000, curPrg1: 0, maxPrg1: 1, maxPrg2: RECHARGE_ONE_ID };
    mgr.UpdateNewVersion(type, 1);
    mgr.UpdateUpdVesion(type);
    Object.assign(mgr.GetInfo(type, true), {
        giftId: EightDayRechargeMgr.Ins.GetGiftId(1),
        vecItem: [Object.assign(new BsnsSerInfoItem(), step)],
    });
    ui.openFor(WND.oneStepRecharge);
}

export default {
    samples: {
        [WND.investmentFund]: {},
        [WND.secondInvestmentFund]: {},
        [WND.fundHub]: {},
        [WND.levelFund]: () => ui.openFor(WND.fundHub, 503),
        [WND.sevenDayRecharge]: () => ui.openFor(WND.welfareHall, HALL_TAB.sevenDayRecharge),
        [WND.threeDayRecharge]: {},
        [WND.dailyRechargeSteps]: loopPage('daily_recharge'),
        [WND.severalDaysRecharge]: loopPage('ji_tian_hao_li'),
        [WND.rechargeBonus]: {},
        [WND.vipSevenActivity]: {},
        [WND.vipEightActivity]: { mayBeEmpty: true },
        [WND.rechargeTierGiftHub]: () => ui.openFor(WND.rechargeTierGiftHub, 1),
        [WND.dailyFirstRecharge]: () => ui.openFor(WND.dailyFirstRecharge, 2),
        [WND.dailyRechargeFourthTier]: {},
        [WND.flashRecharge]: {},
        [WND.rechargeTiers]: () => ui.openFor(WND.rechargeTiers, 2),
        [WND.rechargeGift]: {},
        [WND.oneStepRecharge]: openOneStep,
        [WND.fourTimesRecharge]: inHall(WND.fourTimesRecharge),
        [WND.artifactPrivilege]: () => ui.openFor(WND.welfareHall, HALL_TAB.artifactPrivilege),
        [WND.lifelongVipCard]: () => ui.openFor(WND.welfareHall, HALL_TAB.lifelongVipCard),
        [WND.eightDayRecharge]: {},
        [WND.newVersionOffer]: {},
        [WND.treasureLuckyBox]: {},
        [WND.trialRechargeGift]: async p => {
            await p.command('floorgift 20');
            await p.until(() => GodGiftMgr.Ins.hasGift());
            ui.openFor(WND.trialRechargeGift);
        },
        [WND.threeGiftPackages]: () => ui.openFor(WND.welfareHall, HALL_TAB.openingGifts),
        [WND.activityAward]: () => ui.openFor(WND.activityAward, null, true),
        [WND.welfareLotteryAchievements]: () => ui.openFor(WND.welfareHall, HALL_TAB.drawGoals),
        [WND.welfareMercenaryAchievements]: {},
        [WND.limitedPackages]: {},
        [WND.trainingDiscountPackage]: () => ui.openFor(WND.trainingDiscountPackage, 4, 5),
        [WND.rechargeCycle]: () => ui.openFor(WND.welfareHall, HALL_TAB.rechargeCycle),
        [WND.rechargeCycleAward]: {},
        // No code is typed.
        [WND.giftCode]: { open: () => ui.openFor(WND.welfareHall, HALL_TAB.giftCode), quiet: ['sure'] },
        [WND.channelGiftShow]: () => ui.openFor(WND.channelGiftShow, 7242011),
        [WND.channelVipGifts]: { mayBeEmpty: true },
        [WND.vipWelfare]: inHall(WND.vipWelfare),
        [WND.dailyGifts]: inHall(WND.dailyGifts),
        [WND.beginnerPackage]: async p => {
            await p.command('item 73000000 1');
            await p.until(() => VQComAttrMgr.Ins.queryBeginnerPkg());
            ui.openFor(WND.beginnerPackage);
        },
    },
    ways: {
        'a wing that gains ranks brings the package of the last one': {
            role: 'novice',
            commands: [
                'level 60',
                'card 4000001 4',
                `item ${ITEM.wingRankItem} 9000`,
                `item ${ITEM.money} 9000000`,
                `item ${ITEM.premiumMoney} 500`,
            ],
            async play(p) {
                const wing = VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.wing)[0];
                while (wing.rank < 10) {
                    MsgML.CreateMerCardRankUpReq(wing.ID, 0, 1).send();
                    await p.wait(300);
                }
                await p.shown(WND.rankUpTip);
                await p.close(WND.rankUpTip);
                await p.shown(WND.trainingDiscountPackage, '', 30);
                await p.picture('training package');
                const money = held(ITEM.premiumMoney),
                    { emoney } = s_card_train_activity.Ins.QueryCardTrainItem(CARD_KIND.wing, 10)!;
                await p.reads(`${emoney}`, WND.trainingDiscountPackage);
                await p.tap(WND.trainingDiscountPackage, 'page.buy');
                await p.until(() => held(ITEM.premiumMoney) < money);
                p.equal(money - held(ITEM.premiumMoney), emoney);
                await p.gone(WND.trainingDiscountPackage);
            },
        },
        'limited packages go after two hours and come again the next day': async p => {
            await p.tap(WND.bottomBar, 'btCity');
            await p.shown(WND.mainCity, 'xian_shi_te_hui');
            await p.command('away 121');
            // The day's free gift keeps the entry, and is taken there.
            await p.until(() => ActivityMgr.Ins.HasBuyAll());
            await p.tap(WND.mainCity, 'xian_shi_te_hui');
            await p.gone(WND.mainCity, 'xian_shi_te_hui');
            await p.command('day');
            await p.shown(WND.mainCity, 'xian_shi_te_hui');
        },
        'funds are bought with premium money and with money, and pay by day and by level': {
            async play(p) {
                const money = () => held(ITEM.premiumMoney);
                ui.openFor(WND.investmentFund);
                const before = money();
                await p.tap(WND.investmentFund, 'invest');
                await p.confirm();
                await p.until(() => before - money() === FUND_INVEST_COST);
                await p.wait(600);
                await p.tap(WND.investmentFund, 'invest');
                await takeAward(p);
                await p.reads('已購買', WND.investmentFund);
                await p.close(WND.investmentFund);

                ui.openFor(WND.fundHub);
                await p.tap(WND.levelFund, 'invest');
                await p.confirm();
                await p.reads('一鍵領取', WND.levelFund);
                await p.wait(600);
                await p.tap(WND.levelFund, 'invest');
                await takeAward(p);
                p.equal(BsnsSerInfoMgr.Ins.hasAllGot(ACTIVITY.levelFund, 1), true);
                await p.reads('達到22級', WND.levelFund);
                await p.close(WND.fundHub);

                ui.openFor(WND.welfareHall, HALL_TAB.levelFund);
                await p.tap((await p.row(WND.levelFund, 'page.award_list')).get);
                await p.reads('請先購買基金');
                await p.tap(WND.levelFund, 'invest');
                await p.confirm();
                await p.reads('一鍵領取', WND.levelFund);
                await p.picture('growth fund');
                await p.wait(600);
                await p.tap(WND.levelFund, 'invest');
                await takeAward(p);
                await p.until(() => hallFund() === 95);
            },
        },
        'a fund pays when its level is reached, a card while it runs': {
            role: 'novice',
            commands: ['guide', 'level 30', 'pay 4', 'pay 500'],
            async play(p) {
                const due = () => BsnsSerInfoMgr.Ins.GetInfo(ACTIVITY.levelFund)?.vecItem.filter(it => it.canGet).length,
                    money = held(ITEM.money);
                await p.until(() => due() === 5);
                await p.command('level 34');
                await p.until(() => due() === 6);

                MsgCard2.CreateSacrifice(1).send();
                await p.until(() => held(ITEM.money) - money === 88000);
                p.equal(ownAttr(ATTR.bagCapacity), 120);
                await p.command(`attr ${ATTR.monthCardEnd} ${SerTimeMgr.Ins.NowRelSec + 2}`);
                await p.until(() => ownAttr(ATTR.bagCapacity) === 100);
            },
        },
        'both gifts of a week stay in reach until all is claimed': {
            role: 'novice',
            commands: ['guide', 'level 40', 'pay 6'],
            async play(p) {
                await p.visit('czzl');
                await p.tap(WND.rechargeGift, 'page.buy');
                await takeAward(p);
                await p.close(WND.rechargeGift);
                await p.shown(WND.mainCity, 'czzl');
            },
        },
        'a free gift of the day stays in reach when all beside it is claimed': {
            role: 'novice',
            commands: ['guide', 'level 40', 'pay 6'],
            async play(p) {
                await p.tap(WND.bottomBar, 'btCity');
                for (const tier of [0, 1, 2]) {
                    MsgML.CreateDailyFirstRechargeAwardReq(tier).send();
                    await takeAward(p);
                }
                p.equal(VQRechargeDaily.Ins.AllIsDone(1), true);
                await p.tap(WND.mainCity, 'daily_recharge');
                await p.tap(WND.dailyFirstRecharge, 'page.daily');
                await takeAward(p);
                await p.close(WND.dailyFirstRecharge);
                await p.gone(WND.mainCity, 'daily_recharge');
            },
        },
        'the gift of the day beside the investment fund stays in reach behind its last award': {
            commands: ['day 10'],
            async play(p) {
                await p.pauseFights();
                ui.openFor(WND.investmentFund);
                await p.tap(WND.investmentFund, 'invest');
                await p.confirm();
                await p.command('day 7');
                while (!BsnsSerInfoMgr.Ins.hasAllGot(ACTIVITY.investmentFund)) {
                    await p.wait(600);
                    await p.tap(WND.investmentFund, 'invest');
                    await takeAward(p);
                }
                await p.close(WND.investmentFund);
                await p.tap(WND.bottomBar, 'btCity');
                await p.tap(WND.mainCity, 'fund_invest');
                await p.shown(WND.investmentFund);
            },
        },
        'recharging reaches the tiers of the day, of the week and of all time': {
            role: 'novice',
            commands: ['guide', 'level 30', 'pay 5'],
            async play(p) {
                // The first recharge has brought the cards that its package names.
                p.equal([GetMonthCardLeftT() > 0, PrivilegeMgr.Ins.HasPrivilegeCard(PRIVILEGE_CARD.supremeMonth)], [true, true]);
                // To the awards for the day's sums.
                await p.lit(WND.activityPanel, 'activity2.flag');
                ui.openFor(WND.dailyFirstRecharge, 1);
                await p.tap(WND.dailyFirstRecharge, 'page.buy');
                await takeAward(p);
                p.equal(VQRechargeDaily.Ins.IsTaken(1), true);
                await p.close(WND.dailyFirstRecharge);

                ui.openFor(WND.rechargeTiers, 1);
                await p.tap(WND.rechargeTiers, 'page.buy');
                await takeAward(p);
                await p.close(WND.rechargeTiers);

                ui.openFor(WND.rechargeTierGiftHub, 1);
                await p.tap(WND.rechargeTierGiftHub, 'page.buy');
                await takeAward(p);
            },
        },
        'each dot of recharging comes with its cause and goes with its deed': {
            role: 'novice',
            commands: ['guide', 'level 30'],
            play: followDots(DOTS),
        },
        'two days are recharged, the missed third is made up for': {
            role: 'novice',
            commands: ['guide', 'level 30'],
            async play(p) {
                // From Wednesday to the next Monday.
                await p.command('day 5');
                await p.command('pay 2');
                await p.command('day');
                await p.command('pay 2');
                await p.command('day 2');
                await p.command('item 100 30000');
                p.equal(BsnsSerInfoMgr.Ins.GetRechargeDay(ACTIVITY.sevenDayRecharge), 2);
                ui.openFor(WND.welfareHall, HALL_TAB.sevenDayRecharge);
                const ask = async () => {
                    // The new VIP level is shown in front of the page.
                    UIMgr.Ins.CloseWindow(WND.vipLevelUp);
                    await p.tap((await p.row(WND.sevenDayRecharge, 'page.award_list', it => it.goText === '補領')).get);
                    await p.reads('元寶補領第', WND.confirm);
                };
                const makeUp = async () => {
                    await ask();
                    await p.confirm();
                };
                await makeUp();
                await p.until(() => BsnsSerInfoMgr.Ins.GetRechargeDay(ACTIVITY.sevenDayRecharge) === 3);
                // Thursday is missed, too, and the player can still make up for it after he has recharged on Friday.
                await p.command('day', 'pay 2');
                await makeUp();
                await p.until(() => BsnsSerInfoMgr.Ins.GetRechargeDay(ACTIVITY.sevenDayRecharge) === 5);
                // The week ends without a recharge; in the next one no day is missed yet.
                await p.command('day 9');
                await ask();
                await p.command('day');
                await p.confirm();
                await p.reads('情況可能已經改變');
            },
        },
        'a day of the eight-day recharge is bought and claimed; a lamp is lit': {
            async play(p) {
                ui.openFor(WND.eightDayRecharge);
                // Below the gift that is sold on all days.
                const today = () => p.row(WND.eightDayRecharge, 'page.award_list', 1);
                await p.tap((await today()).get);
                await p.confirm();
                await p.wait(600);
                await p.tap((await today()).get);
                await takeAward(p);
                p.equal(EightDayRechargeMgr.Ins.GetIsGotFlag(1), true);
                await p.close(WND.eightDayRecharge);

                ui.openFor(WND.welfareHall, HALL_TAB.rechargeCycle);
                await p.tap(WND.rechargeCycle, 'cz');
                await p.confirm();
                await p.until(() => VQCycleLightMgr.Ins.canGetDaily);
                await p.wait(600);
                await p.tap(WND.rechargeCycle, 'cz');
                await takeAward(p);
            },
        },
        'the offer of several times the premium money stays on show over midnight, until it ends': {
            commands: ['day 8'],
            async play(p) {
                ui.openFor(WND.welfareHall, HALL_TAB.fourTimesRecharge);
                await p.shown(WND.fourTimesRecharge);
                await p.command('day');
                await p.wait(1500);
                await p.shown(WND.fourTimesRecharge, 'buy');
                await p.command('day 6');
                await p.gone(WND.fourTimesRecharge);
            },
        },
        'a lucky box turns its wheel before it shows the prize, unless its window is closed': {
            commands: ['item 72 6'],
            async play(p) {
                ui.openFor(WND.treasureLuckyBox);
                await p.until(() => AuspiciousBoxMgr.Ins.getItems[ITEM.luckyBoxKeyA]);
                await p.tap(WND.treasureLuckyBox, 'seek_one');
                await p.wait(1000);
                await p.picture('wheel');
                await takeAward(p);
                await p.reads('只剩4個', WND.treasureLuckyBox);
                await p.tap(WND.treasureLuckyBox, 'seek_one');
                await p.close(WND.treasureLuckyBox);
                await p.tap(WND.drawResult, 'call');
                await p.until(() => !held(ITEM.luckyBoxKeyA));
                await takeAward(p);
            },
        },
        'the package of a trial floor is raised, then taken with all its levels': {
            commands: ['floorgift 20'],
            async play(p) {
                ui.openFor(WND.trialRechargeGift);
                await p.tap((await p.row(WND.trialRechargeGift, 'page.award_list', step => !!step.go)).get);
                await p.until(() => GodGiftMgr.Ins.waiting?.u8PackageLev === 1);
                await p.wait(600);
                await p.tap(WND.trialRechargeGift, 'invest');
                await p.confirm();
                await takeAward(p);
                await p.gone(WND.trialRechargeGift);
                p.equal(GodGiftMgr.Ins.hasGift(), false);
            },
        },
    },
} satisfies Plays;
