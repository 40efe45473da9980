import { ACT_TYPE, AchieveMgr, ATTR, BattleMgr, GOAL, ITEM, ownAttr, ui, VQActivityMapMgr, WND } from '#game';
import { BossHelpMgr } from '#late';
import { held, tapOn, type Plays } from '#play';

/** The stage's boss that the player is to fight next. */
const nextBoss = () => VQActivityMapMgr.Ins.GetTypeTotalData()!.i64PhaseMax;

export default {
    ways: {
        'somebody beats the boss for whom help was asked, and the next one is due': async p => {
            await p.until(() => BattleMgr.Ins.bossFightFlag, 90);
            await p.pauseFights();
            const boss = nextBoss();
            await p.tap(WND.stageBossPanel, 'fight');
            await p.shown(WND.stageBoss, 'reqHelp');
            await p.picture('fight');
            await p.tap(WND.stageBoss, 'reqHelp');
            await p.tap(WND.askBossHelp, 'btn_all');
            // Help in the god trial is asked for and counted apart.
            BossHelpMgr.Ins.ReqHelp(VQActivityMapMgr.Ins.GetTypeTotalData(ACT_TYPE.godTrial)!.i64PhaseMax, 0);
            await p.until(() => nextBoss() === boss + 1, 70);
            p.equal([ownAttr(ATTR.bossHelpsReceived), ownAttr(ATTR.trialHelpsReceived)], [1, 1], 'Helps received');
        },
        'the last boss is beaten by somebody else: the award for ten wins comes with it, and no other boss is announced': {
            commands: ['level 200', 'boss 200079'],
            play: async p => {
                await p.until(() => BattleMgr.Ins.bossFightFlag, 120);
                await p.pauseFights();
                const wins = () => AchieveMgr.Ins.GetTotalVal(GOAL.bossWins);
                await p.command(`achieve ${GOAL.bossWins} ${wins() + 9}`);
                ui.openFor(WND.stageBoss);
                await p.tap(WND.stageBoss, 'reqHelp');
                await p.tap(WND.askBossHelp, 'btn_all');
                const money = held(ITEM.money),
                    reached = wins();
                ui.openFor(WND.stageBoss);
                await p.reads('所有首領都已擊敗', WND.stageBoss, 70);
                p.equal(wins(), reached + 1, 'Wins');
                p.equal(held(ITEM.money) - money, 6800 + 10400, 'Money of the boss and of the award');
            },
        },
        'the player beats the boss of another one, but none that he has not passed': async p => {
            await p.pauseFights();
            ui.openFor(WND.stageBoss);
            await p.tap(WND.stageBoss, 'rbt2');
            await p.tap(await p.row(WND.stageBoss, 'help_list', 4));
            await p.tap(WND.stageBoss, 'fight1');
            p.equal(BattleMgr.Ins.CheckInUnNorBattle(), false, 'A battle');
            await p.tap(await p.row(WND.stageBoss, 'help_list', 0));
            await p.picture('help');
            await p.wait(1000);
            await tapOn(p, p.part(WND.stageBoss, 'fight1'), 2);
            await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
            p.equal(p.isShown(WND.stageBoss), false, 'A window over the battle');
            BattleMgr.Ins.SkipBattle();
            await p.gone(WND.battleResult, '', 30);
            await p.until(() => ownAttr(ATTR.bossHelpsGiven) === 1);
            ui.openFor(WND.stageBoss);
            await p.tap(WND.stageBoss, 'rbt2');
            await p.until(() => ui.GetListData(p.part(WND.stageBoss, 'help_list')).length === 4, 5, 'the list without whom he has helped');
        },
    },
} satisfies Plays;
