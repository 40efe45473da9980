import { ACTIVITY, ACT_TYPE, BattleMgr, EVENT_GROUP, GetEDBossByDay, ui, VQActivityMapMgr, WND } from '#game';
import type { Plays } from '#play';

const BOSS_PAGE = ACTIVITY.openingBoss;

export default {
    samples: {
        [WND.eightDayBoss]: () => ui.openFor(WND.eightDayBoss),
        [WND.serverOpeningBoss]: () => ui.openFor(WND.eightDayHub, EVENT_GROUP.opening, BOSS_PAGE),
    },
    ways: {
        'a new server has a boss a day, and a chain of them with a daily gift': {
            role: 'novice',
            commands: ['guide', 'level 20', 'item 65 5'],
            play: async p => {
                await p.pauseFights();
                await p.visit('ser_boss');
                await p.tap(WND.serverOpeningBoss, 'daily');
                await p.wait(800);
                if (p.isShown(WND.drawResult)) await p.close(WND.drawResult);
                await p.picture('chain');
                // A look at the next one changes nothing for the first.
                await p.tap(await p.row(WND.serverOpeningBoss, 'list', 1));
                const first = await p.row(WND.serverOpeningBoss, 'list');
                p.equal(first.flag.visible, true, 'The dot of the boss that is due');
                await p.tap(first);
                const win = async () => {
                    await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                    BattleMgr.Ins.SkipBattle();
                    await p.shown(WND.battleResult, '', 20);
                    await p.gone(WND.battleResult, '', 20);
                };
                await p.tap(WND.serverOpeningBoss, 'fight');
                await win();
                await p.shown(WND.serverOpeningBoss);
                p.equal(VQActivityMapMgr.Ins.GetActivityItem(ACT_TYPE.activityBoss)?.nPhase, 5200002, 'The next boss');
                await p.close(WND.eightDayHub);
                await p.tap(WND.bottomBar, 'btCity');
                await p.lit(WND.mainCity, 'eghitday_boss.flag');
                await p.visit('eghitday_boss');
                await p.shown(WND.eightDayBoss, 'page.bonus');
                await p.picture('daily');
                await p.tap(WND.eightDayBoss, 'page.fight');
                await win();
                await p.shown(WND.eightDayBoss);
                p.equal(VQActivityMapMgr.Ins.GetActivityData(ACT_TYPE.eightDayBoss, GetEDBossByDay(1))?.nAmount, 1, 'Fights');
            },
        },
    },
} satisfies Plays;
