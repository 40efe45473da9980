import { player, type Button, type CheckBox, type Image } from '#engine';
import {
    AchieveMgr,
    BattleMgr,
    EXPBOSS_UPSTAR_COST,
    ITEM,
    MapMonsMgr,
    PlayerMainMgr,
    RING_GOAL,
    RUN_FOR,
    ui,
    WND,
    WndBattleChatEx,
} from '#game';
import { MissionTeamMgr, WndExpBoss } from '#late';
import { held, type Plays } from '#play';

const bosses = () => MapMonsMgr.Ins.GetAllMonsInfo();

export default {
    samples: {
        // The hero would run to the boss and beat him while the next windows are looked at.
        [WND.experienceBoss]: { open: () => ui.openFor(WND.experienceBoss, bosses()[0].nID), spare: ['fight'] },
    },
    ways: {
        'a boss on the stage gains a star and is beaten': {
            role: 'novice',
            commands: ['guide', 'level 12'],
            play: async p => {
                await p.pauseFights();
                await p.until(() => bosses().length === 5);
                const { mSvrId: boss } = await p.until(() => MapMonsMgr.Ins.GetFstMons());
                ui.openFor(WND.experienceBoss, boss);
                for (const stars of [1, 2]) {
                    await p.tap(WND.experienceBoss, 'add');
                    await p.confirm();
                    await p.until(() => MapMonsMgr.Ins.GetMonsInfo(boss)?.nStarLev === stars);
                    await p.wait(300);
                    p.equal(p.part<Image>(WND.experienceBoss, `star${stars}`).source, 'bg89_png', `Star ${stars}`);
                    p.equal(MapMonsMgr.Ins.GetMonsInfo(boss)!.nOldStarLev, stars - 1, 'The stars that were there before');
                }
                await p.picture('star');
                await p.tap(WND.experienceBoss, 'fight');
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 30, 'the battle');
                BattleMgr.Ins.SkipBattle();
                await p.shown(WND.battleResult, '', 20);
                await p.until(() => !MapMonsMgr.Ins.GetMonsInfo(boss));
                p.equal([bosses().length, AchieveMgr.Ins.GetTotalVal(RING_GOAL.monsters)], [4, 1], 'Bosses left, and the ring');
            },
        },
        'the hero who hunts them is free again when the money for stars runs out': {
            role: 'novice',
            commands: ['guide', 'level 60'],
            play: async p => {
                await p.until(() => MapMonsMgr.Ins.GetFstMons());
                ui.openFor(WND.dailyActivity);
                await p.tap(WND.dailyActivity, 'rbt20');
                await p.tap(WND.dailyActivity, 'One_key');
                await p.confirm();
                await p.until(() => PlayerMainMgr.Ins.runDstType === RUN_FOR.expBoss, 20);
                await p.command(`attr ${ITEM.giftMoney} 0`);
                await p.until(() => !WndBattleChatEx.Ins.IsAutoExp, 30);
                await p.until(() => !PlayerMainMgr.Ins.runDstType, 1, 'the end of the errand');
                // A player who wants no more stars isn't given any the next time.
                for (const isFirst of [true, false]) {
                    ui.openFor(WND.dailyActivity);
                    await p.tap(WND.dailyActivity, 'rbt20');
                    p.equal(p.part<CheckBox>(WND.dailyActivity, 'au_challenge').selected, isFirst, 'The tick');
                    if (isFirst) await p.tap(WND.dailyActivity, 'au_challenge');
                    await p.close(WND.dailyActivity);
                }
            },
        },
        'who ticks stars while the hunt runs is asked before he pays': {
            role: 'novice',
            commands: ['guide', 'level 60'],
            play: async p => {
                const isTicked = () => [p.part<CheckBox>(WND.dailyActivity, 'au_challenge').selected, WndBattleChatEx.Ins.IsAutoMS];
                await p.until(() => MapMonsMgr.Ins.GetFstMons());
                ui.openFor(WND.dailyActivity);
                await p.tap(WND.dailyActivity, 'rbt20');
                await p.tap(WND.dailyActivity, 'au_challenge');
                await p.tap(WND.dailyActivity, 'One_key');
                p.equal([WndBattleChatEx.Ins.IsAutoExp, p.question()], [true, undefined], 'The hunt without stars');
                ui.openFor(WND.dailyActivity);
                await p.tap(WND.dailyActivity, 'rbt20');
                for (const isMeant of [false, true]) {
                    await p.tap(WND.dailyActivity, 'au_challenge');
                    p.equal(isTicked(), [false, false], 'The tick before the answer');
                    await p.picture('question');
                    await p.confirm(isMeant);
                    p.equal(isTicked(), [isMeant, isMeant], 'The tick after it');
                }
            },
        },
        'the hunt pays one star for each boss, and none after the tenth': {
            commands: [`achieve ${RING_GOAL.monsters} 0`],
            play: async p => {
                const purse = held(ITEM.giftMoney),
                    beat = async (left: number) => {
                        await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 30, 'the battle');
                        // After a refused fight the hero comes again.
                        WndExpBoss.Ins.OnAutoStar(bosses().find(it => it.nStarLev)?.nID ?? 0);
                        BattleMgr.Ins.SkipBattle();
                        await p.until(() => bosses().length === left, 30);
                    };
                await p.until(() => MapMonsMgr.Ins.GetFstMons());
                ui.openFor(WND.dailyActivity);
                await p.tap(WND.dailyActivity, 'rbt20');
                await p.tap(WND.dailyActivity, 'One_key');
                await p.confirm();
                await beat(4);
                p.equal(purse - held(ITEM.giftMoney), EXPBOSS_UPSTAR_COST, 'The price of the first');
                await p.command(`achieve ${RING_GOAL.monsters} 10`);
                await beat(3);
                p.equal(purse - held(ITEM.giftMoney), EXPBOSS_UPSTAR_COST, 'The price of both');
            },
        },
        'who begins the hunt in the city is led to the bosses': {
            commands: [`achieve ${RING_GOAL.monsters} 0`],
            play: async p => {
                await p.until(() => MapMonsMgr.Ins.GetFstMons());
                await p.visit('bt_richang');
                await p.tap(WND.dailyActivity, 'rbt20');
                await p.tap(WND.dailyActivity, 'au_challenge');
                const start = p.part<Button>(WND.dailyActivity, 'One_key'),
                    { x, y } = start.localToGlobal(start.width / 2, start.height / 2);
                // A double tap does the same.
                for (const _ of [1, 2]) {
                    player.touch.begin(x, y, 0);
                    player.touch.end(x, y, 0);
                    await p.wait(150);
                }
                await p.until(() => PlayerMainMgr.Ins.runDstType === RUN_FOR.expBoss, 10, 'the way to the first');
            },
        },
        'who has begun the hunt and then sits in a room keeps his seat while he looks at his daily tasks': {
            commands: [`achieve ${RING_GOAL.monsters} 0`],
            play: async p => {
                const room = () => MissionTeamMgr.Ins.MyRoomID();
                await p.until(() => MapMonsMgr.Ins.GetFstMons());
                ui.openFor(WND.dailyActivity);
                await p.tap(WND.dailyActivity, 'rbt20');
                await p.tap(WND.dailyActivity, 'One_key');
                await p.confirm();
                await p.visit('team');
                await p.tap(WND.teamHub, 'bt2');
                await p.tap(WND.teamCopyRooms, 'create');
                await p.until(room);
                ui.openFor(WND.dailyActivity);
                await p.wait(1000);
                p.equal([!!room(), WndBattleChatEx.Ins.IsAutoExp], [true, true], 'The room, and the hunt');
            },
        },
        'who taps twice to stop the hunt has stopped it': {
            role: 'novice',
            commands: ['guide', 'level 60'],
            play: async p => {
                await p.until(() => MapMonsMgr.Ins.GetFstMons());
                for (const isOn of [true, false, true]) {
                    ui.openFor(WND.dailyActivity);
                    await p.tap(WND.dailyActivity, 'rbt20');
                    await p.wait(1000);
                    await p.tap(WND.dailyActivity, 'One_key');
                    // The first yes is to be asked no more.
                    if (p.question()) await p.confirm();
                    else if (!isOn) {
                        const button = p.part<Button>(WND.dailyActivity, 'One_key'),
                            { x, y } = button.localToGlobal(button.width / 2, button.height / 2);
                        await p.wait(300);
                        player.touch.begin(x, y, 0);
                        player.touch.end(x, y, 0);
                        await p.wait(300);
                        await p.picture('stopped');
                        await p.close(WND.dailyActivity);
                    }
                    p.equal(WndBattleChatEx.Ins.IsAutoExp, isOn, 'The hunt');
                }
            },
        },
    },
} satisfies Plays;
