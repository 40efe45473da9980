import { ATTR, BattleMgr, ownAttr, ui, VQActivityMapMgr, WND } from '#game';
import type { Plays } from '#play';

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
            await p.until(() => nextBoss() === boss + 1, 70);
            p.equal(ownAttr(ATTR.bossHelpsReceived), 1, 'Helps received');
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
            await p.tap(WND.stageBoss, 'fight1');
            await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
            BattleMgr.Ins.SkipBattle();
            await p.gone(WND.battleResult, '', 30);
            await p.until(() => ownAttr(ATTR.bossHelpsGiven) === 1);
        },
    },
} satisfies Plays;
