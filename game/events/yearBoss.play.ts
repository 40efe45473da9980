import { ACT_TYPE, ITEM, s_map, ui, WND } from '#game';
import { MsgML } from '#late';
import { held, type Plays } from '#play';

/** In no room. */
function outside(): void {
    MsgML.leaveCoop().send();
    ui.openFor(WND.yearBoss);
}

export default {
    samples: {
        [WND.yearBoss]: outside,
        [WND.yearBossRooms]: outside,
        [WND.yearBossRoom]: () => {
            MsgML.createBuildCoop(s_map.Ins.GetCopyMapIdFirst(ACT_TYPE.yearBoss)).send();
            ui.openFor(WND.yearBoss);
        },
        [WND.yearBossAttempts]: () => ui.openFor(WND.yearBossAttempts),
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
            },
        },
    },
} satisfies Plays;
