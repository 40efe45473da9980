import { BattleMgr, Flag, FLAG, ITEM, ui, WND } from '#game';
import { WEEK_BUTTON, WeekActivityMgr, type WeekKind } from '#late';
import { held, type Plays } from '#play';

/** Opens the page of the activity that runs this week. */
const page = (kind: WeekKind, part: 'tiers' | 'rewards') => () =>
    ui.openFor(kind === 1 ? WND.recruitWeekHub : WND.expeditionWeekHub, WeekActivityMgr.Ins.findAct(kind, part));
const ranking = (kind: WeekKind) => WeekActivityMgr.Ins.getActArr(kind).find(it => it.btnType === WEEK_BUTTON.ranking)!.typeId;

export default {
    samples: {
        // A tap on the chosen tab changes nothing.
        [WND.recruitWeekHub]: { open: () => ui.openFor(WND.recruitWeekHub), quiet: ['tab'] },
        [WND.recruitWeekLamps]: page(1, 'tiers'),
        [WND.recruitWeekRewards]: page(1, 'rewards'),
        [WND.recruitWeekWelfare]: () => ui.openFor(WND.recruitWeekHub, 31),
        [WND.recruitWeekRank]: () => ui.openFor(WND.recruitWeekHub, ranking(1)),
        [WND.recruitWeekRankRewards]: () => ui.openFor(WND.recruitWeekRankRewards, ranking(1)),
        [WND.expeditionWeekHub]: { open: () => ui.openFor(WND.expeditionWeekHub), quiet: ['tab'] },
        [WND.expeditionWeekLamps]: page(2, 'tiers'),
        [WND.expeditionWeekRewards]: page(2, 'rewards'),
        [WND.expeditionWeekWelfare]: () => ui.openFor(WND.expeditionWeekHub, 32),
        [WND.expeditionWeekRank]: () => ui.openFor(WND.expeditionWeekHub, ranking(2)),
        [WND.expeditionWeekRankRewards]: () => ui.openFor(WND.expeditionWeekRankRewards, ranking(2)),
    },
    ways: {
        'the week pays for recharges in order, lights lamps, and recruiting costs less': {
            async play(p) {
                await p.visit('zmfl_g1');
                await p.shown(WND.recruitWeekWelfare);
                await p.reads('1500', WND.recruitWeekWelfare);
                await p.picture('welfare');
                for (let i = 0; i < 5; i++) await p.command('pay 3');
                await p.wait(600);
                page(1, 'tiers')();
                await p.wait(600);
                await p.picture('lamps');
                const lampsLit = () => !!Flag.Get(FLAG.weekAct, 1, WEEK_BUTTON.activity, WeekActivityMgr.Ins.findAct(1, 'lamps'));
                await p.until(lampsLit);
                await p.tap(WND.recruitWeekLamps, 'get');
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                await p.until(() => !lampsLit());
                await p.tap((await p.row(WND.recruitWeekLamps, 'award_list', row => row.canGet)).get);
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                await p.picture('claimed');

                const money = held(ITEM.premiumMoney);
                ui.openFor(WND.recruitWeekHub, 31);
                await p.tap(WND.recruitWeekWelfare, 'get');
                await p.shown(WND.recruit);
                p.equal(held(ITEM.premiumMoney), money, 'Money');
            },
        },
        'the week of voyages pays for fights in a team, to which its button leads': {
            role: 'novice',
            commands: ['level 60', ...[4, 5, 6, 7].map(kind => `card ${kind}000001 12`), 'card 3000054 60', 'card 24000001 40'],
            async play(p) {
                const open = async () => {
                    await p.visit('txdr_g1');
                    await p.tap((await p.row(WND.expeditionWeekHub, 'tabs', tab => tab.page.wnd === WND.expeditionWeekLamps)).tab);
                    return p.row(WND.expeditionWeekLamps, 'award_list');
                };
                await p.pauseFights();
                await p.tap((await open()).get);
                await p.shown(WND.teamCopyRooms);
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 40, 'the battle');
                await p.wait(1500);
                BattleMgr.Ins.SkipBattle();
                await p.shown(WND.battleResult, '', 20);
                await p.gone(WND.battleResult, '', 20);
                await p.close(WND.teamHub);
                await p.tap((await open()).get);
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                await p.picture('claimed');
            },
        },
    },
} satisfies Plays;
