import { ACT_TYPE, ITEM, s_map, ui, WND } from '#game';
import { MsgML } from '#late';
import { held, type Plays } from '#play';

/** Opens the window for a player who sits in no room. */
function outside(): void {
    MsgML.leaveCoop().send();
    ui.openFor(WND.yearBoss);
}

export default {
    samples: {
        // A room fights once others have filled it, and others win, too.
        [WND.yearBoss]: { open: outside, mayDiffer: ['fought', 'record'] },
        [WND.yearBossRooms]: { open: outside, mayDiffer: ['fought'] },
        [WND.yearBossRoom]: {
            open: () => {
                MsgML.createBuildCoop(s_map.Ins.GetCopyMapIdFirst(ACT_TYPE.yearBoss)).send();
                ui.openFor(WND.yearBoss);
            },
            // Its ticks last as long as the login.
            mayDiffer: ['auto_time', 'auto_fight', 'fought', 'user2', 'user3'],
        },
        // The tap on -10 before has left one.
        [WND.yearBossAttempts]: { open: () => ui.openFor(WND.yearBossAttempts), quiet: ['sub'] },
    },
    ways: {
        'the beast is fought in a room of three, and tickets bring more attempts': {
            async play(p) {
                ui.openFor(WND.yearBoss);
                await p.reads('10/10', WND.yearBoss);
                await p.tap(WND.yearBoss, 'change');
                await p.reads('珍稀紀錄', WND.yearBoss);
                const tickets = held(ITEM.yearBossCostItem);
                await p.tap(WND.yearBoss, 'buy');
                await p.tap(WND.yearBossAttempts, 'sub');
                await p.picture('attempts');
                await p.tap(WND.yearBossAttempts, 'buy');
                await p.until(() => held(ITEM.yearBossCostItem) === 1);
                await p.reads(`${10 + tickets - 1}/10`, WND.yearBoss);

                await p.tap(WND.yearBossRooms, 'create');
                await p.shown(WND.yearBossRoom);
                await p.picture('room');
                await p.tap(WND.yearBossRoom, 'step_out');
                await p.shown(WND.yearBossRooms);

                await p.pauseFights();
                await p.tap(WND.yearBossRooms, 'create');
                await p.shown(WND.yearBossRoom);
                await p.tap(WND.yearBossRoom, 'fight');
                const { BattleMgr } = p.game;
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                await p.wait(1500);
                await p.picture('battle');
                BattleMgr.Ins.SkipBattle();
                await p.shown(WND.battleResult, '', 20);
                await p.gone(WND.battleResult, '', 20);
                await p.reads(`${10 + tickets - 2}/10`, WND.yearBoss);
            },
        },
        'without attempts tickets are offered, and without those one may help others': {
            commands: ['fought 102 10'],
            async play(p) {
                await p.pauseFights();
                ui.openFor(WND.yearBoss);
                // The player isn't drawn into fights that pay nothing.
                await p.wait(5000);
                p.equal([p.isShown(WND.yearBossRoom), p.isShown(WND.yearBossAttempts)], [false, false]);
                const room = () => p.row(WND.yearBossRooms, 'team_list');
                await p.tap((await room()).join);
                await p.shown(WND.yearBossAttempts);
                await p.close(WND.yearBossAttempts);
                await p.command(`item ${ITEM.yearBossCostItem} ${-held(ITEM.yearBossCostItem)}`);
                await p.until(() => !held(ITEM.yearBossCostItem));
                await p.tap((await room()).join);
                await p.shown(WND.yearBossRoom);
            },
        },
    },
} satisfies Plays;
