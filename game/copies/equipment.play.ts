import { BattleMgr, ui, VQActivityMapMgr, WND } from '#game';
import type { Plays } from '#play';

const EQUIPMENT_TAB = 4,
    TYPE = 10;

export default {
    samples: { [WND.equipmentCopy]: () => ui.openFor(WND.activityMapHub, EQUIPMENT_TAB) },
    ways: {
        'a stage of the equipment copy is won, and the next one follows': {
            commands: ['equipcopy 4'],
            play: async p => {
                await p.pauseFights();
                await p.tap(WND.bottomBar, 'btCity');
                await p.tap(WND.mainCity, 'copy');
                await p.tap(WND.activityMapHub, 'bt4');
                await p.shown(WND.equipmentCopy, 'copy1.cleared');
                await p.picture('stages');
                await p.tap(WND.equipmentCopy, 'fight');
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                BattleMgr.Ins.SkipBattle();
                await p.shown(WND.battleResult, '', 20);
                await p.until(() => VQActivityMapMgr.Ins.CalcActDataAmmount(TYPE) === 5);
                await p.shown(WND.equipmentCopy, 'fight', 20);
            },
        },
    },
} satisfies Plays;
