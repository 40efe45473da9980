import { ACTIVITY, EVENT_GROUP, WND, ui } from '#game';
import { WndEightDayCopyRank } from '#late';
import type { Plays } from '#play';

/** Holds nothing but the power ranking, which no day has now. */
const RANKING_GROUP = 12;

export default {
    samples: {
        // A tap on the chosen tab changes nothing.
        [WND.eightDayHub]: { open: () => ui.openFor(WND.eightDayHub, EVENT_GROUP.opening), quiet: ['tab'] },
        [WND.eightDayTasks]: () => ui.openFor(WND.eightDayHub, EVENT_GROUP.opening, 2503),
        [WND.cumulativeRecharge]: () => ui.openFor(WND.eightDayHub, EVENT_GROUP.opening, -180),
        // The player has no place to go to.
        [WND.cumulativeRank]: { open: () => ui.openFor(WND.cumulativeRank, 180), quiet: ['own'] },
        [WND.cumulativeTotal]: () => ui.openFor(WND.cumulativeTotal, EVENT_GROUP.totalRecharge),
        // The page stands inside another window, in front of which the rankings open.
        [WND.cumulativeTotalEmbedded]: { mayBeEmpty: true, spare: ['g_rank'] },
        [WND.eightDayRank]: () => {
            WndEightDayCopyRank.Ins.curId = -32;
            ui.openFor(WND.eightDayHub, RANKING_GROUP);
        },
        [WND.eightDayFullRank]: () => ui.openFor(WND.eightDayFullRank, 32),
    },
    ways: {
        'steps are claimed, goods are bought, and the day has its ranking': {
            role: 'novice',
            commands: ['guide', 'level 30', 'item 100 5000'],
            async play(p) {
                await p.visit('eday');
                await p.picture('hub');
                ui.openFor(WND.eightDayHub, EVENT_GROUP.opening, 2501);
                await p.tap((await p.row(WND.eightDayTasks, 'award_list')).get);
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                await p.reads('30級', WND.eightDayTasks);
                await p.picture('steps');
                // The ranking of the wings.
                await p.tap(WND.eightDayTasks, 'g_rank');
                await p.reads('需要達到40級');
                p.equal(p.isShown(WND.totalRank), false, 'Another ranking');
                ui.openFor(WND.eightDayHub, EVENT_GROUP.opening, 131);
                await p.wait(600);
                await p.picture('goods');
                await p.tap((await p.row(WND.eightDayTasks, 'award_list')).buy);
                await p.reads('1/', WND.eightDayTasks);
                ui.openFor(WND.eightDayHub, EVENT_GROUP.opening, ACTIVITY.firstTier);
                await p.wait(600);
                await p.picture('tiers');
                ui.openFor(WND.eightDayHub, EVENT_GROUP.opening, ACTIVITY.firstServerGoal);
                await p.wait(600);
                await p.picture('shared');
                // Nothing to be led to.
                ui.openFor(WND.eightDayHub, EVENT_GROUP.mergedServers);
                await p.wait(600);
                await p.shown(WND.eightDayTasks);
                ui.openFor(WND.eightDayHub, EVENT_GROUP.opening, -180);
                await p.wait(600);
                await p.picture('ranking');
                await p.tap(WND.cumulativeRecharge, 'rankBtn');
                await p.wait(600);
                await p.picture('players');
            },
        },
        'who has recharged enough for an event reads what else it waits for': {
            role: 'novice',
            commands: ['guide', 'level 30'],
            async play(p) {
                await p.command('pay 6');
                await p.tap(WND.vipLevelUp, 'close');
                ui.openFor(WND.eightDayHub, EVENT_GROUP.firstRecharge);
                await p.reads('1天後可領', WND.eightDayTasks);
                await p.picture('days');
                ui.openFor(WND.eightDayHub, EVENT_GROUP.opening, ACTIVITY.firstTier);
                await p.reads(/已儲值\$\d/, WND.eightDayTasks);
                await p.picture('tiers');
            },
        },
    },
} satisfies Plays;
