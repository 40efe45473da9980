import { held, type Play, type Plays } from '#play';
import { UIMgr } from '#core';
import {
    AchieveMgr,
    ARROW_GUIDE,
    ATTR,
    ROLE_TAB,
    findControl,
    findShownSkin,
    Enter_GIFT,
    ITEM,
    JOB_TAB,
    ownAttr,
    s_gift,
    s_guide,
    s_guide_item,
    s_guide2,
    TASK_GOAL,
    UIFlyWndMgr,
    windowsNamed,
    BattleEventMgr,
    BattleMgr,
    GodMerMgr,
    GuideNewMgr,
    s_map,
    s_task,
    TASK_TYPE,
    TaskMgr,
    ui,
    WND,
    WndGuide2,
    WndLevGet,
    WndWeakGuide,
    TRANSITION,
} from '#game';
import { CoopMemInfo, MissionTeamMgr, WndGuide } from '#late';

const mapId = () => BattleMgr.Ins.GetCurMapData()?.id;
const GIVEN_GOD = 24000001;

async function readTalk(p: Play, words: string): Promise<void> {
    await p.reads(words, WND.guideTalk, 20);
    await p.picture(`talk ${words}`);
    await p.tap(WND.guideTalk, 'get_reward');
}

/** Taps the hand once it has come to rest on a control. */
async function followHand(p: Play, wnd: number): Promise<void> {
    await p.until(() => p.isShown(WND.weakGuide, 'respRt') && p.part(WND.weakGuide).parent === p.part(wnd), 60, `the hand in ${wnd}`);
    await p.picture(`hand ${wnd} on ${mapId()}`);
    await p.tap(WND.weakGuide, 'respRt');
}

async function beatBoss(p: Play, map: number, person?: string): Promise<void> {
    await p.until(() => mapId() === map, 60, `map ${map}`);
    if (person) {
        p.equal(p.isShown(WND.battleResult), false, 'The last result on the next map');
        await p.gone(WND.mapTransition);
        await p.reads(person);
        await p.wait(500);
        await p.picture(`map ${map}`);
    }
    await followHand(p, WND.stageBossPanel);
    await p.shown(WND.stageBoss);
    p.equal(UIFlyWndMgr.Ins.numChildren, 0, 'Toasts over the boss');
    await p.whileSlow(async () => {
        await followHand(p, WND.stageBoss);
        // The second tap of a hasty finger.
        await p.tap(WND.stageBossPanel, 'bossG');
        await p.reads('戰鬥進行中');
        await p.wait(1500);
        p.equal(p.isShown(WND.stageBoss), false, 'The boss window, in front of his fight');
    });
    await p.until(() => !UIFlyWndMgr.Ins.holdsGains);
    await p.until(() => BattleMgr.Ins.InUIBtlStatus());
    await p.until(() => !BattleMgr.Ins.InUIBtlStatus(), 90);
    const leadsBack = () => p.openWindows().includes(WND.weakGuide);
    await p.until(() => p.isShown(WND.battleResult) || leadsBack());
    p.equal(leadsBack(), false, 'The way to a beaten boss');
}

async function playFirstMap(p: Play): Promise<void> {
    await p.shown(WND.gameIntro, 'goNext', 20);
    await p.picture('intro');
    await p.tap(WND.gameIntro, 'goNext');
    await p.tap(WND.firstName, 'later');
    await p.shown(WND.firstEntryGift);
    await p.reads(String(ownAttr(ITEM.money)), WND.topBar);
    const missing = s_gift.Ins.QueryImm(Enter_GIFT).filter(({ itemtype }) => !held(itemtype));
    p.equal(missing.length, 0, 'What the first gift lacks');
    await p.tap(WND.firstEntryGift, 'close');
    await readTalk(p, '守城的士兵');
    await p.reads('守城士兵');
    await p.wait(900);
    await p.picture('walk');
    await readTalk(p, '趕走');
    await p.reads('首領了', WND.guideTalk, 20);
    const round = BattleEventMgr.Ins.GetCurRound();
    await p.wait(12000);
    p.equal([BattleMgr.Ins.IsInBattle(), BattleEventMgr.Ins.GetCurRound()], [true, round], 'The first fight during the talk');
    await readTalk(p, '首領了');
    // The player looks at his role while the hand is on its way.
    await p.until(() => BattleMgr.Ins.bossFightFlag, 60);
    p.withholdFiles(3);
    await p.until(() => p.openWindows().includes(WND.weakGuide));
    await p.tap(WND.bottomBar, 'btRole');
    await p.tap(WND.bottomBar, 'btBattle');
    await beatBoss(p, 3100000);
}

async function playToFirstStage(p: Play): Promise<void> {
    await beatBoss(p, 3100001, '藥鋪學徒');
    await beatBoss(p, 3100002, '迷路的商人');
    await p.shown(WND.guideEnd, '', 30);
    await p.tap(WND.guideEnd, 'go');
    await p.until(() => mapId() === 100001 && TaskMgr.Ins.ThsHasGot(TASK_TYPE.newPlayer), 60);
    await p.reads('擊敗青石渡首領', WND.activityPanel);
    await p.wait(3000);
    await p.picture('first stage');
    await p.tap(WND.bottomBar, 'btCity');
    await p.shown(WND.mainCity);
}

export default {
    samples: {
        [WND.guidePrompt]: () => ui.openFor(WND.guidePrompt, 9),
        [WND.guideTalk]: () => ui.openFor(WND.guideTalk, 1),
        // Closing claims: only a task that was claimed before shows the same reward again, once the last claim is answered.
        [WND.guideAward]: async p => {
            await p.wait(500);
            ui.openFor(WND.guideAward, 70102, 0);
        },
        [WND.guideEnd]: {
            // The window leads to a map on which the player isn't yet, and takes him there.
            open: () => ui.openFor(WND.guideEnd, s_map.Ins.Query(mapId() === 100001 ? 100002 : 100001)!),
            mayDiffer: ['txt'],
        },
        [WND.guideEquipmentShow]: () => ui.openFor(WND.guideEquipmentShow, 90001003),
        [WND.guideTeamFight]: () => {
            const captain = CoopMemInfo.of({ isCaptain: true, lookface: 100000001, uid: 1, name: '雲間旅人', lev: 5, power: 23000 });
            MissionTeamMgr.Ins.GetMemInfoAt = seat => (seat ? undefined : captain);
            ui.openFor(WND.guideTeamFight, 3200001);
        },
        [WND.weakGuide]: {
            async open(p) {
                ui.openFor(WND.recruit);
                WndWeakGuide.Ins.BegGuide(14, 0, 0);
                await p.shown(WND.weakGuide, 'respRt');
            },
            spare: true,
        },
        [WND.stepGuide]: { open: () => WndGuide.Ins.BegGuide(1), spare: true, mayBeEmpty: true },
        [WND.achievementGuide]: {
            open: () => {
                WndGuide2.Ins['curId'] = 4;
                ui.openFor(WND.achievementGuide);
            },
            mayBeEmpty: true,
        },
        [WND.taskPointer]: {
            open: () => {
                ui.openFor(WND.stageBoss);
                ui.openFor(WND.taskPointer, s_task.Ins.QueryFirstTask(TASK_TYPE.biography), WND.stageBoss);
            },
            mayBeEmpty: true,
        },
    },
    ways: {
        'the end of the guide leads on, also when it or the transition is closed before it has come': async p => {
            await p.pauseFights();
            for (const [map, id] of [
                [100001, WND.mapTransition],
                [100002, WND.guideEnd],
            ] as const) {
                await p.until(() => BattleMgr.Ins.CanRun());
                p.withholdFiles(3);
                if (id === WND.guideEnd) ui.openFor(id, s_map.Ins.Query(map)!);
                else BattleMgr.Ins.TryEnterMap(s_map.Ins.Query(map)!, true, TRANSITION.ordinary);
                p.equal([UIMgr.Ins.IsWndOpn(id), p.isShown(id)], [true, false], 'Whether it is on its way');
                UIMgr.Ins.CloseWindow(id);
                await p.until(() => mapId() === map && BattleMgr.Ins.CanRun(), 60, `map ${map}`);
            }
        },
        'the guide goes on after a closed window and after a reload': {
            role: 'new',
            play: async p => {
                await playFirstMap(p);
                await p.until(() => mapId() === 3100001, 30);
                await followHand(p, WND.stageBossPanel);
                await p.tap(WND.stageBoss, 'close');
                await followHand(p, WND.stageBossPanel);
            },
            afterReload: async p => {
                p.equal([p.isShown(WND.gameIntro), GuideNewMgr.Ins.Delay], [false, false], 'Intro and delay');
                await playToFirstStage(p);
            },
        },
        'who has reached the rank by himself is led out, not on to paying for the next': {
            role: 'novice',
            commands: ['level 19', 'item 32 200', 'item 101 100000'],
            play: async p => {
                const handIn = (wnd: number) => p.isShown(WND.weakGuide, 'respRt') && p.part(WND.weakGuide).parent === p.part(wnd);
                ui.openFor(WND.role, ROLE_TAB.wing);
                await p.shown(WND.growthLine);
                WndWeakGuide.Ins.BegAchGuide(TASK_GOAL.wingRank, 2, 0, 0);
                await p.until(() => handIn(WND.growthLine), 10);
                while (!AchieveMgr.Ins.IsOk(TASK_GOAL.wingRank, 2)) await p.tap(WND.growthLine, 'class_up');
                await p.shown(WND.rankUpTip);
                await p.close(WND.rankUpTip);
                await p.shown(WND.chipUnlockedNotice);
                await p.close(WND.chipUnlockedNotice);
                await p.until(() => handIn(WND.role), 10);
            },
        },
        'who leaves the window of the rank before the hand has come is led out of the one behind it': {
            role: 'novice',
            commands: ['guide', 'level 40', `attr ${ATTR.roleRank} 1`],
            play: async p => {
                ui.openFor(WND.role, ROLE_TAB.hero);
                await p.shown(WND.roleHero);
                UIMgr.Ins.OpenWindow(WND.roleRankUp);
                await p.shown(WND.roleRankUp);
                WndWeakGuide.Ins.BegAchGuide(TASK_GOAL.roleRank, 2, 0, 0);
                await p.command(`attr ${ATTR.roleRank} 2`);
                await p.until(() => AchieveMgr.Ins.IsOk(TASK_GOAL.roleRank, 2), 10);
                await p.close(WND.roleRankUp);
                await p.until(() => p.isShown(WND.weakGuide, 'respRt') && p.part(WND.weakGuide).parent === p.part(WND.role), 10);
            },
        },
        'what shows above the hand is tapped away, and the hand still leads on': {
            role: 'novice',
            commands: ['guide', 'level 7'],
            play: async p => {
                ui.openFor(WND.jobHub, JOB_TAB.skills);
                await p.shown(WND.roleSkills);
                WndWeakGuide.Ins.BegAchGuide(TASK_GOAL.skillLevels, 1, 0, 0);
                const isLed = () => WndWeakGuide.Ins['ctrlGuided'] === p.part(WND.roleSkills, 'firstSkill');
                await p.shown(WND.weakGuide, 'respRt');
                WndLevGet.Ins.TestOpen(7);
                await p.tap(WND.systemOpened, 'time');
                await p.gone(WND.systemOpened);
                p.equal(isLed(), true, 'The hand on the first skill');
            },
        },
        'a tap beside the card that the hand shows doesn’t lead on to saving an empty formation': {
            role: 'novice',
            commands: ['guide', 'level 8', `card ${GIVEN_GOD}`],
            play: async p => {
                const isLedTo = (part: string) => WndWeakGuide.Ins['ctrlGuided'] === p.part(WND.formation, part);
                ui.openFor(WND.formation);
                await p.shown(WND.formation);
                WndWeakGuide.Ins.BegAchGuide(TASK_GOAL.godsPlaced, 1, 0, 0);
                await p.shown(WND.weakGuide, 'respRt');
                await p.picture('card');
                await p.tapAt(200, 400);
                p.equal(isLedTo('gui_de1'), true, 'The hand on the card');
                // The name below a card belongs to it.
                const card = await p.row(WND.formation, 'gm_component.list1'),
                    { x, y } = card.localToGlobal(card.width / 2, card.height - 8);
                await p.tapAt(x, y);
                await p.until(() => isLedTo('bt_btl') && p.isShown(WND.weakGuide, 'respRt'));
                await p.tap(WND.weakGuide, 'respRt');
                await p.until(() => GodMerMgr.Ins.IsInBattle(GIVEN_GOD));
            },
        },
        'the arrow leads to placing the god mercenary that was given, once': {
            role: 'novice',
            commands: ['level 7'],
            play: async p => {
                const arrowOn = async (wnd: number, words: string) => {
                    await p.until(() => p.isShown(WND.achievementGuide, 'marks') && p.part(WND.achievementGuide).parent === p.part(wnd));
                    await p.reads(words, WND.achievementGuide);
                    await p.wait(400);
                    await p.picture(`arrow ${words}`);
                };
                await p.tap(WND.activityPanel, 'szsG');
                await p.tap(WND.freeGodMercenary, 'get');
                await p.tap(WND.recruitLeadIn, 'tg');
                await arrowOn(WND.bottomBar, '新來的神將');
                await p.tap(WND.bottomBar, 'btMercenary');
                await arrowOn(WND.godMercenaryList, '佈陣');
                await p.tap(WND.godMercenaryList, 'battle');
                await arrowOn(WND.formation, '上陣');
                await p.tap(await p.row(WND.formation, 'gm_component.list1'));
                await arrowOn(WND.formation, '儲存');
                // The step must be done again if the formation wasn't saved.
                await p.tap(WND.formation, 'close');
                await p.tap(WND.godMercenaryList, 'battle');
                await arrowOn(WND.formation, '上陣');
                await p.tap(await p.row(WND.formation, 'gm_component.list1'));
                await arrowOn(WND.formation, '儲存');
                await p.tap(WND.formation, 'bt_btl');
                await p.until(() => GodMerMgr.Ins.IsInBattle(GIVEN_GOD));
                await p.tap(WND.formation, 'close');
                await arrowOn(WND.bottomBar, '回地圖');
                await p.tap(WND.bottomBar, 'btBattle');
                await p.gone(WND.achievementGuide);
            },
            afterReload: async p => p.equal(WndGuide2.Ins.isShow(), false),
        },
        'who has placed the god mercenary by himself is not led to take it away again': {
            role: 'novice',
            commands: ['level 7'],
            play: async p => {
                await p.tap(WND.activityPanel, 'szsG');
                await p.tap(WND.freeGodMercenary, 'get');
                await p.tap(WND.recruitLeadIn, 'tg');
                await p.shown(WND.achievementGuide, 'marks');
                ui.openFor(WND.formation);
                await p.tap(await p.row(WND.formation, 'gm_component.list1'));
                await p.tap(WND.formation, 'bt_btl');
                await p.until(() => GodMerMgr.Ins.IsInBattle(GIVEN_GOD));
                await p.gone(WND.achievementGuide);
            },
        },
        'the biography explains itself once, and marks where its task is done': {
            role: 'novice',
            commands: ['item 90001003 1'],
            play: async p => {
                await p.tap(WND.chatBar, 'chengjiu1');
                await p.reads('這本傳記', WND.guidePrompt);
                await p.tapAt(360, 200);
                p.equal(p.isShown(WND.guidePrompt), true, 'The prompt after an early tap on the mask');
                await p.wait(3000);
                await p.tapAt(360, 200);
                await p.gone(WND.guidePrompt);
                await p.until(() => BattleMgr.Ins.bossFightFlag, 60);
                for (const [row, wnd, part] of [
                    [0, WND.stageBoss, 'fight'],
                    [1, WND.roleHero, 'change'],
                ] as const) {
                    await p.tap((await p.row(WND.biography, 'task_list', row)).go);
                    await p.shown(WND.taskPointer, 'respRt');
                    await p.wait(600);
                    await p.picture(`marker ${row}`);
                    const { x, y } = p.part(WND.taskPointer, 'respRt').localToGlobal(0, 0),
                        middle = ui.CalcStagePos(p.part(wnd, part), undefined, true);
                    if (Math.hypot(x - middle.x, y - middle.y) > 30)
                        p.faults.add(`The marker is not on ${part}, at ${middle.x}, ${middle.y}`);
                    await p.tap(row ? WND.bottomBar : wnd, row ? 'btBattle' : 'close');
                    await p.gone(WND.taskPointer);
                    await p.tap(WND.chatBar, 'chengjiu1');
                    await p.wait(500);
                    p.equal(p.isShown(WND.guidePrompt), false, 'A second prompt');
                }
            },
        },
        'every row of the guides names a control that exists': async p => {
            const rows = [
                ...Object.values(s_guide.Ins.dicData).flatMap(steps => steps!.map(row => new s_guide_item(row))),
                ...Array.from({ length: s_guide2.Ins.getMaxId(ARROW_GUIDE)! }, (_, i) => s_guide2.Ins.query(i + 1)!),
            ];
            for (const { skinClass, skinCtrl } of rows) {
                if (!findShownSkin(skinClass)) UIMgr.Ins.OpenWindow(windowsNamed(skinClass)[0]);
                const skin = await p.until(() => findShownSkin(skinClass), 5, skinClass);
                p.equal(!!findControl(skin, skinCtrl), true, `${skinCtrl} of ${skinClass}`);
            }
        },
        'the step guide passes the tap on to its control': async p => {
            WndGuide.Ins.BegGuide(1);
            await p.tap(WND.stepGuide, 'respRt');
            await p.shown(WND.role);
            await p.gone(WND.stepGuide);
        },
    },
} satisfies Plays;
