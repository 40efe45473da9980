import { MsgVX2, packagePremium } from '#late';
import {
    AddRmbMgr,
    ATTR,
    CONTAIN_ALL_DAILY_GIFTS,
    FreeVipMgr,
    HALL_TAB,
    ITEM,
    OfflineGiftMgr,
    ownAttr,
    PRIVILEGE_CARD,
    PrivilegeMgr,
    RmbMgr,
    s_vip_right,
    SerTimeMgr,
    ui,
    WEEK_CARD_ID,
    WND,
} from '#game';
import { held, type Play, type Plays } from '#play';

const [FREE, PAID] = [1, 2];
const LEVEL = 20;

async function takeAward(p: Play): Promise<void> {
    await p.shown(WND.drawResult);
    await p.close(WND.drawResult);
}

export default {
    samples: {
        [WND.rechargePackages]: () => ui.openFor(WND.recharge, 1),
        [WND.dailyPackages]: () => ui.openFor(WND.recharge, 2),
        [WND.weeklyPackages]: () => ui.openFor(WND.recharge, 3),
        [WND.monthlyPackages]: () => ui.openFor(WND.recharge, 4),
        [WND.materialPackages]: () => ui.openFor(WND.recharge, 5),
        [WND.recharge]: {},
        [WND.welfareHall]: {},
        [WND.firstRecharge]: {},
        [WND.firstPrivilegeCard]: () => ui.openFor(WND.welfareHall, HALL_TAB.earnedCards),
        [WND.monthCard]: () => ui.openFor(WND.welfareHall, HALL_TAB.monthCard),
        [WND.weekCard]: () => ui.openFor(WND.welfareHall, HALL_TAB.weekCard),
        [WND.petCard]: () => ui.openFor(WND.welfareHall, HALL_TAB.petCard),
        [WND.weekCardPrivileges]: () => ui.openFor(WND.welfareHall, HALL_TAB.weekCardPrivileges),
        [WND.petWeekCard]: () => ui.openFor(WND.welfareHall, HALL_TAB.petWeekCard),
        [WND.vipHub]: () => ui.openFor(WND.vipHub, PAID),
        [WND.vipLevels]: () => ui.openFor(WND.vipHub, PAID, 3),
        [WND.freeVip]: () => ui.openFor(WND.vipHub, FREE),
        [WND.vipLevelUp]: () => ui.openFor(WND.vipLevelUp, PAID),
        [WND.vipLevelText]: () => ui.openFor(WND.vipLevelText, s_vip_right.Ins.Query(12)!),
        [WND.vipRaisePrompt]: () => ui.openFor(WND.vipRaisePrompt, 99, 12),
        [WND.allDailyPackages]: {},
        [WND.vipReminder]: { mayBeEmpty: true },
    },
    ways: {
        'the first recharge brings money twice, a VIP level and all packages; a refused payment changes nothing': {
            role: 'novice',
            commands: ['guide', `level ${LEVEL}`],
            async play(p) {
                const money = () => held(ITEM.premiumMoney),
                    before = money();
                await p.tap(WND.topBar, 'add_emoney');
                await p.shown(WND.firstRechargePackages);
                await p.picture('first packages');
                const buy = async (wnd: number) => p.tap((await p.row(wnd, 'list', row => row[0] === 1)).btn_do);

                await p.command('refusepay');
                await buy(WND.firstRechargePackages);
                await p.wait(6000);
                p.equal([money(), ownAttr(ATTR.vipLevel), RmbMgr.Ins.GetTimes(1)], [before, 0, 0]);

                await buy(WND.firstRechargePackages);
                await p.shown(WND.rechargePackages);
                p.equal([money() - before, ownAttr(ATTR.vipLevel), RmbMgr.Ins.GetTimes(1)], [198, 1, 1]);
                await p.confirm();
                await p.tap(WND.vipLevelUp, 'award');
                await takeAward(p);
                await p.picture('packages');
                await p.wait(600);
                await buy(WND.rechargePackages);
                await p.until(() => money() - before >= 297);
            },
        },
        'while an offer multiplies the money, the first recharge brings what its row and its question say': {
            role: 'novice',
            commands: ['guide', `level ${LEVEL}`, 'day 8'],
            async play(p) {
                const before = held(ITEM.premiumMoney);
                ui.openFor(WND.recharge, 1);
                const first = await p.row(WND.firstRechargePackages, 'list', row => row[0] === 1);
                p.equal(first.txt_title.text, '99');
                await p.tap(first.btn_do);
                await p.reads('495', WND.confirm);
                await p.confirm();
                await p.shown(WND.rechargePackages);
                p.equal(held(ITEM.premiumMoney) - before, 495);
            },
        },
        'a package brings the premium money that its offer names: several times as much, as usual, with the first extra': {
            role: 'novice',
            commands: ['guide', `level ${LEVEL}`, 'day 8'],
            async play(p) {
                const told: number[] = [],
                    came: number[] = [];
                for (const id of [5, 5, 4, WEEK_CARD_ID]) {
                    const before = held(ITEM.premiumMoney);
                    told.push(packagePremium(id));
                    await p.command(`pay ${id}`);
                    await p.wait(300);
                    came.push(held(ITEM.premiumMoney) - before);
                }
                p.equal([told, came], [came, [14995, 3299, 3148, 499]]);
            },
        },
        'a daily package is bought, claimed and bought again; the rest is bought and claimed at once': {
            async play(p) {
                ui.openFor(WND.recharge, 2);
                const offer = () => p.row(WND.dailyPackages, 'my_list');
                await p.tap((await offer()).get);
                await p.confirm();
                await p.wait(1000);
                await p.tap((await offer()).get);
                await takeAward(p);
                await p.reads('剩餘2次', WND.dailyPackages);
                await p.tap(WND.dailyPackages, 'receive');
                await p.tap(WND.allDailyPackages, 'bt_buy');
                await p.gone(WND.allDailyPackages);
                await p.confirm();
                await p.wait(600);
                await p.tap(WND.dailyPackages, 'receive');
                await takeAward(p);
                await p.reads('今日的禮包已全部領取');
                // All packages are bought, so a second order would bring nothing.
                const [all] = Object.values(CONTAIN_ALL_DAILY_GIFTS);
                AddRmbMgr.Ins.PrepareToBuy2(all!);
                await p.reads('售完');
                p.equal(RmbMgr.Ins.GetTimes(all!), 1);
            },
        },
        'the first recharge brings its god, and pays on two more days': {
            role: 'novice',
            commands: ['guide', 'level 20', 'pay 1'],
            async play(p) {
                ui.openFor(WND.firstRecharge);
                await p.tap(WND.firstRecharge, 'get');
                await p.shown(WND.recruitShow);
                await p.close(WND.recruitShow);
                await takeAward(p);
                await p.reads('明日再領', WND.firstRecharge);
            },
        },
        'a month card is bought and pays once a day; recharging earns a card': {
            role: 'novice',
            commands: ['guide', 'level 40'],
            async play(p) {
                ui.openFor(WND.welfareHall, HALL_TAB.monthCard);
                await p.tap(WND.monthCard, 'get');
                await p.confirm();
                await p.close(WND.vipLevelUp);
                await p.reads('領取', WND.monthCard);
                await p.wait(600);
                await p.tap(WND.monthCard, 'get');
                await takeAward(p);
                await p.reads('已領取', WND.monthCard);

                await p.command('pay 4');
                await p.close(WND.vipLevelUp);
                ui.openFor(WND.welfareHall, HALL_TAB.earnedCards);
                await p.tap((await p.row(WND.firstPrivilegeCard, 'list')).get);
                await takeAward(p);
                p.equal(PrivilegeMgr.Ins.HasPrivilegeCard(PRIVILEGE_CARD.supremeWeek), true);
            },
        },
        'a privilege card that ends after the day’s gift was taken can be bought again at once': {
            role: 'novice',
            commands: ['guide', 'level 40', 'pay 1', 'pay 101'],
            async play(p) {
                const card = () => p.row(WND.weekCardPrivileges, 'list');
                await p.pauseFights();
                ui.openFor(WND.welfareHall, HALL_TAB.weekCardPrivileges);
                await p.reads('剩餘30天', WND.weekCardPrivileges);
                await p.tap((await card()).get);
                await takeAward(p);
                p.equal((await card()).get.visible, false, 'Whether a running card is for sale');
                await p.command(`attr ${ATTR.weekCard101End} ${SerTimeMgr.Ins.NowRelSec - 1}`);
                await p.tap((await card()).get);
                await p.confirm();
                await p.until(() => PrivilegeMgr.Ins.HasPrivilegeCard(PRIVILEGE_CARD.explorer));
            },
        },
        'the free levels grant what they promise: cells of the bag, power, and hours of idle gains': {
            role: 'novice',
            commands: ['guide', 'level 50'],
            async play(p) {
                const cells = ownAttr(ATTR.bagCapacity),
                    power = ownAttr(ATTR.battlePower);
                await p.pauseFights();
                await p.command('freevip 6400');
                await p.until(() => ownAttr(ATTR.bagCapacity) === cells + 40 && ownAttr(ATTR.battlePower) > power);
                const gains = async (hours: number) => {
                    await p.command(`away ${60 * hours}`);
                    const before = held(ITEM.money);
                    p.equal(OfflineGiftMgr.Ins.reqGetGift(), true);
                    await p.shown(WND.offlineAward);
                    await p.close(WND.offlineAward);
                    return held(ITEM.money) - before;
                };
                const three = await gains(3);
                p.equal(
                    [await gains(7), await gains(9)].map(it => Math.round((3 * it) / three)),
                    [7, 7],
                );
            },
        },
        'the free ladder pays the gifts of its levels in order, and one a day': {
            async play(p) {
                await p.command('freevip 450');
                ui.openFor(WND.vipHub, FREE);
                await p.tap(WND.freeVip, 'get');
                await takeAward(p);
                await p.until(() => FreeVipMgr.Ins.GetGiftInfo()?.u8GetLevel === 1);
                await p.reads('VIP2', WND.freeVip);
                await p.wait(600);
                await p.tap(WND.freeVip, 'day_get');
                await takeAward(p);
                p.equal(FreeVipMgr.Ins.GetIsGotFlag(2), true);
                MsgVX2.GetFreeLevelGift(5).send();
                await p.wait(300);
                p.equal(FreeVipMgr.Ins.GetGiftInfo()?.u8GetLevel, 1);
            },
        },
    },
} satisfies Plays;
