import { ACT_TYPE, BattleMgr, CfgOpFunc, ITEM, JUMP, s_map, ui, WND } from '#game';
import { VieBattleMgr, VQSSJSMgr, WndSSJSResult } from '#late';
import { held, type Plays } from '#play';

const firstGuard = () => s_map.Ins.GetCopyMapIdFirst(ACT_TYPE.vieGuard);

/** A constant switches the vie battle off, so it is opened by its jump. */
export default {
    samples: {
        [WND.vieBattle]: { open: () => CfgOpFunc(JUMP.vieBattle), quiet: ['cur_guard', 'cur_altar'] },
        [WND.vieBattleAltar]: () => ui.openFor(WND.vieBattleAltar, 3),
        [WND.vieBattleGuardAward]: () => ui.openFor(WND.vieBattleGuardAward, firstGuard()),
        [WND.vieBattleLog]: { open: () => ui.openFor(WND.vieBattleLog, 3), mayBeEmpty: true },
        [WND.vieBattleResult]: () => {
            WndSSJSResult.Ins.setPos(3);
            // Otherwise the window tells how the last idle fight ended.
            BattleMgr.Ins.SetWinFlag(true);
            ui.openFor(WND.vieBattleResult);
        },
    },
    ways: {
        'a guard is beaten, an altar taken and held': {
            async play(p) {
                await p.pauseFights();
                await p.command('time 1235');
                await p.wait(500);
                CfgOpFunc(JUMP.vieBattle);
                await p.picture('open');
                await p.tap(WND.vieBattle, 'inspire');
                await p.confirm();
                await p.reads('3%', WND.vieBattle);
                await p.tap(WND.vieBattle, 'fight');
                await p.until(() => VQSSJSMgr.Ins.MaxMapId === firstGuard(), 120);
                await p.shown(WND.battleResult, '', 60);
                await p.picture('after');
                await p.close(WND.battleResult);
                await p.tap(WND.vieBattle, 'cur_guard');

                ui.openFor(WND.vieBattleAltar, 5);
                await p.picture('free');
                const money = held(ITEM.money);
                await p.tap(WND.vieBattleAltar, 'fight');
                await p.until(() => VieBattleMgr.Ins.getCurZLPos() === 5 && held(ITEM.money) > money);
                await p.reads('佔領中', WND.vieBattleAltar);
                await p.command('away 4');
                await p.wait(1500);
                await p.reads('50積分', WND.vieBattleAltar);
                await p.picture('held');
                // The window behind changes, too.
                await p.reads('今日50', WND.vieBattle);

                ui.openFor(WND.vieBattleAltar, 4);
                await p.wait(500);
                await p.tap(WND.vieBattleAltar, 'fight');
                await p.confirm();
                await p.until(() => p.isShown(WND.vieBattleResult), 150);
                await p.picture('result');
                await p.until(() => p.isShown(WND.vieBattle));
                await p.close(WND.vieBattleAltar);
                ui.openFor(WND.vieBattleLog, 4);
                await p.reads('你', WND.vieBattleLog);
                await p.picture('log');
                await p.close(WND.vieBattleLog);

                // The common altar is free to all.
                await p.command('away 4');
                ui.openFor(WND.vieBattleAltar, VieBattleMgr.Ins.SpecialOne);
                await p.wait(500);
                await p.tap(WND.vieBattleAltar, 'fight');
                await p.confirm();
                await p.reads('佔領中', WND.vieBattleAltar);
                await p.picture('common');
            },
        },
    },
} satisfies Plays;
