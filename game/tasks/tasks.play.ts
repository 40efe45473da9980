import { UIMgr } from '#core';
import {
    AchieveMgr,
    ATTR,
    ChapterTaskMgr,
    DAILY_GOAL,
    ITEM,
    MsgAchieve2,
    MsgML,
    NAV_PAGE,
    ownAttr,
    PlayerMainMgr,
    RING_GOAL,
    s_task,
    TASK_GOAL,
    TASK_STATE,
    TASK_TYPE,
    TaskMgr,
    ui,
    WND,
    WndLevGet,
    WndTask,
    WndTaskPrgShow,
} from '#game';
import { tapOn, type Plays } from '#play';

const tasks = () => TaskMgr.Ins;

export default {
    samples: {
        [WND.systemOpened]: () => WndLevGet.Ins.TestOpen(7),
        [WND.systemOpenedBackdrop]: { mayBeEmpty: true, quiet: ['shade'] },
        [WND.levelTasks]: () => ui.openFor(WND.navigation, NAV_PAGE.chapterTasks, 1),
        [WND.chapterTasks]: () => {
            ChapterTaskMgr.Ins.isShow = () => true;
            ui.openFor(WND.navigation, NAV_PAGE.chapterTasks, 2);
        },
        [WND.ringTask]: () => ui.openFor(WND.lowNavigation, NAV_PAGE.ringTasks, 1),
        [WND.guildTaskReset]: () => ui.openFor(WND.guildTaskReset, s_task.Ins.QueryFirstTask(TASK_TYPE.guildBuilding)!),
        [WND.collectProgress]: () => WndTaskPrgShow.Ins.OpenFor(2800000),
    },
    ways: {
        'the panel pays a finished main task and shows the next; it folds, and a battle folds it': async p => {
            PlayerMainMgr.Ins.StopAtkDB();
            await p.tap(WND.activityPanel, 'tasks.mainG');
            await p.tap(WND.guideAward, 'get_reward');
            await p.reads('隊伍等級達到20級', WND.activityPanel);
            await p.tap(WND.activityPanel, 'tasks.achG');
            await p.shown(WND.guideAward, 'auto_time');
            await p.gone(WND.activityPanel, 'tasks.achG');
            await p.tap(WND.activityPanel, 'tasks.daily_G3');
            await p.shown(WND.drawResult);
            await p.close(WND.drawResult);
            await p.gone(WND.activityPanel, 'tasks.daily_G3');
            WndTask.Ins.SetBattle(true);
            await p.gone(WND.activityPanel, 'tasks.task');
            await p.tap(WND.activityPanel, 'tasks.task_stop');
            WndTask.Ins.SetBattle(false);
            await p.wait(500);
            p.equal([WndTask.Ins.isOpen, p.part(WND.activityPanel, 'tasks.task').x], [true, 0]);
        },
        'a role that stands on a stage has the guide behind it and a first task': {
            role: 'novice',
            play: async p => {
                await p.reads('擊敗青石渡首領', WND.activityPanel);
                p.equal([tasks().hasDoneGuideNew(), p.isShown(WND.activityPanel, 'tasks.newG')], [true, false]);
            },
        },
        'a double tap claims a task of a chapter, and doesn’t follow the next one out of the list': {
            role: 'novice',
            commands: ['guide', 'level 15'],
            play: async p => {
                PlayerMainMgr.Ins.StopAtkDB();
                ui.openFor(WND.navigation, NAV_PAGE.chapterTasks, 1);
                const row = await p.row(WND.levelTasks, 'list_task');
                p.equal(tasks().getTaskState(row.data.id), TASK_STATE.claimable);
                await tapOn(p, row.go, 2, 200);
                await p.until(() => tasks().getTaskState(row.data.id) === TASK_STATE.open);
                await p.wait(500);
                p.equal(p.isShown(WND.levelTasks), true, 'The list');
            },
        },
        'a chapter of the biography is claimed, and the next book opens, whatever becomes of the VIP gift offered meanwhile': {
            commands: ['freevip 100'],
            play: async p => {
                PlayerMainMgr.Ins.StopAtkDB();
                await p.tap(WND.chatBar, 'chengjiu1');
                await p.tap(WND.guidePrompt, 'get_reward');
                await p.tap(await p.row(WND.biography, 'task_list', 2).then(row => row.go));
                await p.tap(WND.biography, 'btn');
                await p.until(() => tasks().IfCanGetChapter(TASK_TYPE.biography, 1));
                // The first claim is lost with the connection.
                await p.silenceServer();
                await p.tap(WND.biography, 'btn');
                await p.wait(1500);
                await p.dropConnection();
                await p.tap(WND.connectionLost, 'Btn_Yes');
                await p.gone(WND.connectionLost);
                await p.wait(3000);
                await p.tap(WND.biography, 'btn');
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                await p.close(WND.vipLevelUp);
                await p.picture('turn');
                await p.until(() => p.part(WND.biography, 'component2.book_name').text === '蘆花深處');
            },
            afterReload: async p => p.equal(tasks().GetFirstDoChapter(TASK_TYPE.biography), 2),
        },
        'the next book opens, too, when the award is tapped away before its window has come': async p => {
            await p.pauseFights();
            await p.tap(WND.chatBar, 'chengjiu1');
            await p.tap(WND.guidePrompt, 'get_reward');
            await p.tap(WND.biography, 'btn');
            await p.until(() => tasks().IfCanGetChapter(TASK_TYPE.biography, 1));
            p.withholdFiles(5);
            await p.tap(WND.biography, 'btn');
            await p.until(() => UIMgr.Ins.IsWndOpn(WND.drawResult));
            await p.close(WND.drawResult);
            await p.until(() => p.part(WND.biography, 'component2.book_name').text === '蘆花深處');
        },
        'one ring is claimed and another bought; both begin anew the next day, and what was not claimed comes by mail': {
            commands: [`attr ${ATTR.vipLevel} 4`],
            play: async p => {
                PlayerMainMgr.Ins.StopAtkDB();
                const money = ownAttr(ITEM.money);
                await p.tap(WND.activityPanel, 'ring');
                await p.tap(WND.ringTask, 'onekey');
                await p.until(() => ownAttr(ITEM.money) === money + 500 * ownAttr(ATTR.ringGiftGrade));
                await p.close(WND.drawResult);
                const premium = ownAttr(ITEM.premiumMoney);
                await p.tap(WND.lowNavigation, 'rbt2');
                await p.tap(WND.ringTask, 'onekey');
                await p.confirm();
                await p.until(() => AchieveMgr.Ins.CanGet(RING_GOAL.teamCopies, 3));
                p.equal(ownAttr(ITEM.premiumMoney), premium - 30);
                await p.command('day');
                await p.until(() => !AchieveMgr.Ins.GetCurVal(RING_GOAL.monsters));
                ui.openFor(WND.mail);
                await p.reads('未領取的禮包', WND.mail);
            },
        },
        'a claim pays the reached goals up to its own, once; an unreached one pays nothing': async p => {
            PlayerMainMgr.Ins.StopAtkDB();
            const claim = async (goal: number) => {
                MsgAchieve2.CreateGet(DAILY_GOAL.onlineSeconds, goal).send();
                await p.wait(200);
                return [AchieveMgr.Ins.GetCurVal(DAILY_GOAL.onlineSeconds), ownAttr(ITEM.money), ownAttr(ITEM.giftMoney)];
            };
            p.equal((await claim(7200))[0], 0);
            const paid = await claim(900);
            p.equal(paid[0], 900);
            p.equal(await claim(300), paid);
        },
        'at level 7 the new system is shown and the god mercenary is given': {
            role: 'novice',
            play: async p => {
                PlayerMainMgr.Ins.StopAtkDB();
                await p.command('level 7');
                WndLevGet.Ins.CheckOpen();
                await p.reads('神將', WND.systemOpened);
                await p.gone(WND.systemOpened);
                WndLevGet.Ins.CheckOpen();
                p.equal(p.isShown(WND.systemOpened), false, 'A second show');
                await p.until(() => tasks().GetTaskData(TASK_TYPE.levelGift)?.ach_val1 === 9);
                await p.tap(WND.activityPanel, 'pet_get');
                await p.reads('羽翼', WND.levelGift);
                await p.tap(WND.levelGift, 'close');
                await p.tap(WND.activityPanel, 'szsG');
                await p.tap(WND.freeGodMercenary, 'get');
                await p.shown(WND.recruitLeadIn);
                await p.shown(WND.recruitShow, 'new');
                await p.picture('the free god');
                await p.until(() => !tasks().canShowSendGM());
                await p.until(() => AchieveMgr.Ins.GetTotalVal(TASK_GOAL.gods));
            },
        },
        'the rank task raises the rank only when all its goals are reached': {
            role: 'novice',
            commands: ['level 40'],
            play: async p => {
                MsgML.createGetTaskReward(TASK_TYPE.roleRank).send();
                await p.reads('任務尚未完成');
                await p.command(`achieve ${TASK_GOAL.stageBosses} 5`);
                MsgML.createGetTaskReward(TASK_TYPE.roleRank).send();
                await p.until(() => ownAttr(ATTR.roleRank) === 2 && tasks().GetTaskData(TASK_TYPE.roleRank)?.task_order === 2);
            },
        },
        'the last book is claimed before the others, which can still be claimed': {
            commands: [
                'level 90',
                `achieve ${TASK_GOAL.stageBosses} 15`,
                `achieve ${TASK_GOAL.gods} 5`,
                `achieve ${TASK_GOAL.purchases} 5`,
                `achieve ${TASK_GOAL.power} 200000`,
            ],
            play: async p => {
                const claimBook = async (chapter: number) => {
                    await p.tap(await p.row(WND.biography, 'list', chapter - 1));
                    await p.tap(WND.biography, 'btn');
                    await p.until(() => tasks().IfCanGetChapter(TASK_TYPE.biography, chapter));
                    await p.tap(WND.biography, 'btn');
                    await p.shown(WND.drawResult);
                    await p.close(WND.drawResult);
                };
                await p.pauseFights();
                await p.tap(WND.chatBar, 'chengjiu1');
                await p.tap(WND.guidePrompt, 'get_reward');
                await claimBook(5);
                await claimBook(1);
                await p.until(() => p.part(WND.biography, 'component2.book_name').text === '蘆花深處');
            },
        },
        'a claimed treasure task is reset for its price': {
            commands: [`achieve ${TASK_GOAL.treasureGuards} 1`],
            play: async p => {
                MsgML.createGetTaskReward(TASK_TYPE.treasure).send();
                await p.until(() => tasks().ThsHasGot(TASK_TYPE.treasure));
                ui.openFor(WND.treasureTaskReset);
                await p.tap(WND.treasureTaskReset, 'btn_do');
                await p.until(() => tasks().GetResetCount(TASK_TYPE.treasure) === 1 && !tasks().ThsHasGot(TASK_TYPE.treasure));
            },
        },
    },
} satisfies Plays;
