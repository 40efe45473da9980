import { AchieveMgr, ActiveSysMgr, ActSignMgr, DAILY_CATEGORY, DAILY_GOAL, ITEM, LIVENESS, LOOP_GOAL, MsgML, ui, WND } from '#game';
import { WndLoopAchieveMain } from '#late';
import { held, type Plays } from '#play';

const claimed = (type: number) => AchieveMgr.Ins.GetCurVal(type);
const points = () => AchieveMgr.Ins.GetTotalVal(DAILY_GOAL.points);
const track = () => ActiveSysMgr.Ins.GetEquip(LIVENESS.daily)!;
const TOKEN = 14500001;

const loopPage = (name: string) => () => {
    ui.openFor(WND.loopAchievementHub);
    WndLoopAchieveMain.Ins.showPage(name);
};

export default {
    samples: {
        [WND.dailyChest]: () => ui.openFor(WND.dailyChest, DAILY_CATEGORY.chests, 2),
        [WND.achievementPreview]: () => ui.openFor(WND.achievementPreview, DAILY_GOAL.onlineSeconds),
        [WND.loopAchievementMaps]: loopPage('loop_1_1_1'),
        [WND.loopAchievementGoals]: loopPage('loop_2_1_1'),
        [WND.loopAchievementPackages]: loopPage('loop_3'),
        [WND.loopAchievementShop]: () => ui.openFor(WND.loopAchievementShop, 1, 1, 1),
    },
    ways: {
        'daily tasks raise the points and the look; chests open singly and all at once': {
            commands: [`achieve ${DAILY_GOAL.wins} 15`, `achieve ${DAILY_GOAL.stageBosses} 2`, `achieve ${DAILY_GOAL.purchases} 1`],
            play: async p => {
                await p.pauseFights();
                await p.tap(WND.chatBar, 'bt_richang');
                await p.tap((await p.row(WND.dailyActivity, 'list', task => task.AchieveType === DAILY_GOAL.login)).join);
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                p.equal([points(), track().activeValue, held(ITEM.livenessPoints)], [20, 310, 0]);
                await p.tap(WND.dailyActivity, 'track.lev_up');
                await p.shown(WND.promotionShow);
                await p.picture('new look');
                p.equal([track().lev, track().activeValue], [6, 10]);
                await p.close(WND.promotionShow);
                await p.tap(WND.dailyActivity, 'one_award');
                await p.until(() => points() === 140);
                while (p.isShown(WND.drawResult)) await p.close(WND.drawResult);
                await p.tap(WND.dailyActivity, 'award2');
                await p.tap(WND.dailyChest, 'buy');
                await p.reads('請先領取前面的獎勵');
                await p.close(WND.dailyChest);
                await p.tap(WND.dailyActivity, 'award1');
                await p.tap(WND.dailyChest, 'buy');
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                p.equal(claimed(DAILY_GOAL.points), 30);
                await p.picture('chests');
                await p.tap(WND.dailyActivity, 'award_item');
                await p.tap(WND.dailyChestList, 'one_award');
                await p.until(() => claimed(DAILY_GOAL.points) === 120);
            },
            afterReload: async p => p.equal([points(), track().lev], [140, 6]),
        },
        'a daily task leads to its feature, and the long goals show their tabs': async p => {
            await p.pauseFights();
            await p.tap(WND.chatBar, 'bt_richang');
            await p.tap(WND.dailyActivity, 'rbt23');
            await p.reads('前往組隊', WND.dailyActivity);
            await p.tap(WND.dailyActivity, 'rbt20');
            await p.picture('monsters');
            await p.tap(WND.dailyActivity, 'receive');
            await p.shown(WND.drawResult);
            await p.close(WND.drawResult);
            await p.reads('今日已領取', WND.dailyActivity);
            await p.tap(WND.dailyActivity, 'rbt53');
            await p.tap((await p.row(WND.dailyActivity, 'list', task => task.AchieveType === DAILY_GOAL.purchases)).join);
            await p.gone(WND.dailyActivity);
            await p.tap(await p.row(WND.allShops, 'list'));
            await p.tap(WND.buyQuantity, 'buy');
            await p.until(() => AchieveMgr.Ins.CanGet(DAILY_GOAL.purchases, 1));
        },
        'the login calendar pays day 1, and day 2 after a night': async p => {
            await p.pauseFights();
            await p.visit('activity');
            await p.tap(WND.loginCalendar, 'btn_lq');
            await p.shown(WND.drawResult);
            await p.close(WND.drawResult);
            await p.close(WND.loginCalendar);
            await p.tap(WND.mainCity, 'activity');
            await p.reads('再登入1天', WND.loginCalendar);
            await p.picture('day 2');
            await p.tap(WND.loginCalendar, 'bt_7');
            await p.picture('day 7');
            await p.command('day');
            await p.tap(WND.loginCalendar, 'btn_lq');
            await p.until(() => claimed(DAILY_GOAL.loginDays) === 2);
        },
        'five minutes online pay the first reward': {
            role: 'novice',
            commands: ['guide', `achieve ${DAILY_GOAL.onlineSeconds} 240`],
            play: async p => {
                await p.pauseFights();
                await p.tap(WND.chatBar, 'zxjl_bt');
                await p.tap(WND.onlineRewards, 'one_award');
                await p.reads('還沒有可以領取的獎勵');
                await p.until(() => AchieveMgr.Ins.CanGet(DAILY_GOAL.onlineSeconds, 300), 70);
                await p.tap((await p.row(WND.onlineRewards, 'reward_list')).get);
                await p.until(() => claimed(DAILY_GOAL.onlineSeconds) === 300);
            },
        },
        'a sign-in pays once a day': async p => {
            await p.pauseFights();
            ui.openFor(WND.signIn);
            await p.tap(WND.signIn, 'reward1.get');
            await p.shown(WND.signIn, 'reward1.got');
            const money = held(ITEM.money);
            for (const slot of [1, 0, 9]) MsgML.CreateGetSign(slot).send();
            await p.wait(300);
            p.equal(held(ITEM.money), money);
            await p.command('day');
            await p.until(() => ActSignMgr.Ins.CanGet(1));
        },
        'a loop activity sells for its drops, pays its goals and begins anew': {
            commands: [`achieve ${LOOP_GOAL.recruits} 10`],
            play: async p => {
                await p.pauseFights();
                await p.tap(WND.activityPanel, 'activity2');
                await p.tap(WND.loopAchievementMaps, 'shop');
                const tokens = held(TOKEN);
                await p.tap(await p.row(WND.loopAchievementShop, 'list'));
                await p.tap(WND.buyQuantity, 'buy');
                await p.until(() => held(TOKEN) < tokens);
                await p.close(WND.loopAchievementShop);
                await p.tap(WND.loopAchievementHub, 'loop_3');
                await p.reads('限購 0/3', WND.loopAchievementPackages);
                await p.tap(WND.loopAchievementHub, 'loop_2_1_1');
                await p.tap((await p.row(WND.loopAchievementGoals, 'award_list', 1)).get);
                await p.reads('請先領取前面的獎勵');
                await p.tap((await p.row(WND.loopAchievementGoals, 'award_list')).get);
                await p.until(() => claimed(LOOP_GOAL.recruits) === 5);
                await p.command('day 7');
                await p.until(() => !claimed(LOOP_GOAL.recruits));
                await p.reads(/\d+天/, WND.loopAchievementGoals);
                await p.close(WND.loopAchievementHub);
                await p.tap(WND.stageBossPanel, 'btnMail');
                await p.reads('未領取的禮包', WND.mail);
            },
        },
        'every fifth win on a stage drops tokens': {
            commands: [`achieve ${LOOP_GOAL.wins} 3`],
            play: async p => {
                const tokens = held(TOKEN);
                await p.until(() => held(TOKEN) === tokens + 5, 120);
            },
        },
    },
} satisfies Plays;
