import { getTimer } from '#engine';
import { WND_INFO } from '#core';
import type { Play, Plays } from '#play';
import { ATTR, BattleMgr, MINUTE_MS, s_map, TASK_TYPE, TaskMgr, ui, VQComAttrMgr, WND, type s_task_item } from '#game';

const level = () => VQComAttrMgr.Ins.Query(ATTR.level, 0, 1);
const mainTask = () => TaskMgr.Ins.GetTaskData(TASK_TYPE.main);

/** Puts away whatever lies over the map, and taps the task. */
async function tapTask(p: Play): Promise<void> {
    await p.wait(600);
    await p.gone(WND.systemOpened);
    if (p.isShown(WND.blackMask)) for (const id of p.openWindows()) if (id !== WND.weakGuide && WND_INFO[id]!.need_black) await p.close(id);
    await p.tap(WND.bottomBar, 'btBattle');
    await p.tap(WND.activityPanel, 'tasks.mainG');
}

async function beatBoss(p: Play, task: s_task_item): Promise<void> {
    const battle = BattleMgr.Ins;
    if (battle.GetCurMapData()?.id !== s_map.Ins.Query(task.ach_val1)!.neednormal_Mapid) await tapTask(p);
    await p.until(() => battle.bossFightFlag && !p.isShown(WND.mapTransition), 90, 'the boss');
    await tapTask(p);
    await p.tap(WND.stageBoss, 'fight');
    await p.shown(WND.battleResult, '', 180);
    p.equal(battle.isWin, true, `The win over ${task.ach_val1}`);
    await p.gone(WND.battleResult);
}

async function raiseRank(p: Play): Promise<void> {
    await p.tap(WND.growthLine, 'one_up');
    await p.until(() => !ui.callWndFn(WND.growthLine, 'isTimerRunning'));
    await p.tap(WND.growthLine, 'class_up');
}

/** What the player does where a task has led him, by the task's jump. */
const DEEDS: Record<number, (p: Play) => Promise<unknown>> = {
    401: p => p.tap(WND.roleHero, 'change'),
    402: async p => {
        await p.tap((await p.row(WND.roleSkills, 'list')).skill1);
        await p.tap(WND.roleSkillTip, 'skillbook_study');
    },
    403: p => p.tap(WND.freeGodMercenary, 'get'),
    306: async p => {
        await p.tap(await p.row(WND.formation, 'gm_component.list1'));
        await p.tap(WND.formation, 'bt_btl');
    },
    26: raiseRank,
    23: raiseRank,
    2: p => p.tap(WND.equipmentCreation, 'compose_bt'),
    15: p => p.until(() => mainTask()!.IsDone(), 300),
    5: p => p.hold(WND.petTraining, 'g1', 2000),
    404: async p => {
        await p.tap(WND.recruit, 'gj_bt1');
        await p.shown(WND.recruitShow);
        await p.wait(3000);
        await p.tapAt(360, 640);
        await p.shown(WND.drawResult);
    },
};

async function followTask(p: Play, task: s_task_item): Promise<void> {
    if (!task.IsDone()) {
        if (task.GoId === 405) await beatBoss(p, task);
        else await tapTask(p).then(() => DEEDS[task.GoId](p));
    }
    await p.until(() => task.IsDone(), 10, `the end of "${task.done_desc}"`);
    await tapTask(p);
    await p.shown(WND.guideAward);
    await p.wait(500);
    await p.tap(WND.guideAward, 'get_reward');
    await p.until(() => mainTask() !== task);
}

export default {
    ways: {
        'following the main task reaches level 20 within 15 minutes, meets nothing locked, and comes to its end': {
            role: 'novice',
            play: async p => {
                const begin = getTimer();
                while (level() < 20) await followTask(p, mainTask()!);
                p.equal(getTimer() - begin < 15 * MINUTE_MS, true, 'In time');
                while (mainTask()) await followTask(p, mainTask()!);
                await p.picture('the end of the line');
            },
        },
    },
} satisfies Plays;
