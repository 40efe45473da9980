import { getTimer, type DisplayObject, type Pressable } from '#engine';
import type { Play, Plays } from '#play';
import { ATTR, BattleMgr, CfgOpFunc, JUMP, MINUTE_MS, ownAttr, TASK_TYPE, TaskMgr, WND, WndGuide2, WndWeakGuide } from '#game';

/** What a player takes to look at the screen before he taps. */
const LOOK_MS = 700;
/** How long the player waits for a hand that is on its way. */
const HAND_MS = 4000;
/** Jumps of the tasks that wait for a boss, and for a level. */
const TO_BOSS = 405,
    TO_LEVEL = 406;
/** Windows that leave no doubt, with the part that goes on. */
const PLAIN: [wnd: number, part: string][] = [
    [WND.systemOpenedBackdrop, 'shade'],
    [WND.gameIntro, 'goNext'],
    [WND.firstName, 'later'],
    [WND.firstEntryGift, 'close'],
    [WND.guideTalk, 'get_reward'],
    [WND.guideAward, 'get_reward'],
    [WND.guideEnd, 'go'],
    [WND.stageBoss, 'fight'],
    // The player may have opened the boss's window before the award of the last fight came.
    [WND.stageBoss, 'close'],
    [WND.battleResult, 'close'],
    [WND.offlineIncomeRise, 'close'],
    [WND.rankUpTip, 'close'],
    [WND.roleRankUp, 'advance'],
    [WND.roleRankUp, 'close'],
    [WND.chipUnlockedNotice, 'close'],
    [WND.drawResult, 'award'],
    [WND.auctionSellPrompt, 'close'],
];

const level = () => ownAttr(ATTR.level);
const mainTask = () => TaskMgr.Ins.GetTaskData(TASK_TYPE.main);

/** What a newcomer taps next. He knows no feature: he follows the hand and the arrow, and else the task panel. */
function nextTap(p: Play, idleMs: number): DisplayObject | undefined {
    const part = (wnd: number, path: string) => (p.isShown(wnd, path) ? p.part<DisplayObject>(wnd, path) : null),
        isLed = idleMs < HAND_MS && p.openWindows().includes(WND.weakGuide),
        row = (name: string, when: unknown) => (when && !isLed ? part(WND.activityPanel, `tasks.${name}`) : null),
        marked = (control: DisplayObject | null) => (control && !control.touchEnabled ? p.under(control) : control),
        hand = part(WND.weakGuide, 'respRt'),
        task = mainTask(),
        waits = task?.GoId === TO_LEVEL || (task?.GoId === TO_BOSS && !BattleMgr.Ins.bossFightFlag && !part(WND.stageBossPanel, 'go'));
    return (
        [
            ...PLAIN.map(([wnd, path]) => part(wnd, path)),
            hand,
            hand && marked(WndWeakGuide.Ins['ctrlGuided']),
            part(WND.achievementGuide, 'marks') && marked(WndGuide2.Ins['ctrlGuided']),
            row('mainG', task?.IsDone()),
            row('achG', part(WND.activityPanel, 'tasks.ach_finished_flag')),
            row('mainG', !waits),
        ]
            // The player taps nothing that looks as if it refuses.
            .filter(it => !(it as Partial<Pressable> | null | undefined)?.refusal)
            .find(it => p.canTap(it))
    );
}

/** Plays until `isOver`, and fails when there is nothing to tap for a minute or when a task doesn't end. */
export async function playOn(p: Play, isOver: () => unknown, pictures = ''): Promise<void> {
    let lastTap = getTimer(),
        lastTask = { task: mainTask(), since: lastTap };
    while (!isOver()) {
        for (let left = LOOK_MS; left > 0 && !isOver(); left -= 100) await p.wait(100, 100);
        const now = getTimer(),
            target = !isOver() && nextTap(p, now - lastTap);
        if (mainTask() !== lastTask.task || !TaskMgr.Ins.hasDoneGuideNew()) lastTask = { task: mainTask(), since: now };
        if (now - lastTap > MINUTE_MS || now - lastTask.since > 2 * MINUTE_MS)
            throw new Error(`Stuck at "${mainTask()?.done_desc}", in ${p.openWindows().join(', ')}`);
        if (!target) continue;
        if (pictures) await p.picture(`${pictures} ${String(Math.round(now / 100)).padStart(5, '0')} level ${level()}`);
        if (p.canTap(target)) await p.tap(target);
        lastTap = now;
    }
}

async function playMainLine(p: Play, pictures: string): Promise<void> {
    const begin = getTimer();
    await playOn(p, () => level() >= 20, pictures);
    p.equal(getTimer() - begin < 15 * MINUTE_MS, true, 'Level 20 in time');
    await playOn(p, () => !mainTask(), pictures);
    p.equal(level() >= 40, true, 'Level 40');
    await p.shown(WND.activityPanel, 'tasks.guide1');
    await p.wait(3000);
    await p.picture(`${pictures} end`);
}

export default {
    ways: {
        'a newcomer taps his way from sign-up to level 40, on a phone': { role: 'new', play: p => playMainLine(p, 'phone') },
        'a newcomer taps his way from sign-up to level 40, in the wide layout': {
            role: 'new',
            web: true,
            play: p => playMainLine(p, 'wide'),
        },
        'at the level cap the main task leads on to the bosses that the next rank wants': {
            role: 'novice',
            commands: ['guide', 'level 40', `attr ${ATTR.roleRank} 1`],
            async play(p) {
                await p.pauseFights();
                await p.reads('首領出現後，點擊挑戰', WND.activityPanel);
                await p.picture('held back');
                await p.tap(WND.activityPanel, 'tasks.mainG');
                await p.wait(1000);
                p.equal(p.openWindows().includes(WND.roleRankUp), false, 'The window of the rank');
                CfgOpFunc(JUMP.taskLevels);
                await p.shown(WND.roleRankUp);
            },
        },
    },
} satisfies Plays;
