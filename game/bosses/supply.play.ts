import { ACT_TYPE, BattleMgr, ITEM, ownName, s_map, TEAM_TAB, ui, VQActInsMapMgr, WND } from '#game';
import { MissionTeamMgr, MsgML } from '#late';
import type { Play, Plays } from '#play';

const FIRST = 2100001;
const state = (map: number) => VQActInsMapMgr.Ins.GetActInsMapData(ACT_TYPE.supplyCopy, map);
const members = () => [0, 1, 2].filter(seat => MissionTeamMgr.Ins.GetMemInfoAt(seat)?.isOcp).length;

function openMap(hasRoom: boolean): void {
    (hasRoom ? MsgML.createBuildCoop(FIRST) : MsgML.leaveCoop()).send();
    ui.openFor(WND.teamHub, TEAM_TAB.supplyMap, FIRST);
}

async function openCopies(p: Play): Promise<void> {
    await p.visit('team');
    await p.tap(WND.teamHub, 'bt1');
    await p.shown(WND.supplyCopyRooms);
}

async function clear(p: Play, map: number): Promise<void> {
    await p.tap(WND.supplyCopyRooms, 'create');
    await p.until(() => members() === 3);
    await p.tap(WND.supplyCopyRoom, 'fight');
    await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
    await p.wait(1500);
    BattleMgr.Ins.SkipBattle();
    await p.shown(WND.battleResult, '', 20);
    await p.gone(WND.battleResult, '', 20);
    await p.until(() => state(map)?.u8DailyFight === 1);
}

export default {
    samples: {
        // A room fights once others have filled it.
        [WND.supplyCopy]: { open: () => openMap(false), mayDiffer: ['team_list', 'fought'] },
        [WND.supplyCopyRooms]: { open: () => openMap(false), mayDiffer: ['team_list', 'fought'] },
        // The option to begin the battle by itself isn't kept over a login.
        [WND.supplyCopyRoom]: { open: () => openMap(true), mayDiffer: ['auto_time', 'auto_fight', 'fought'] },
        [WND.supplyCopyRecords]: () => ui.openFor(WND.supplyCopyRecords, FIRST),
    },
    ways: {
        'a supply map is cleared by three, its chest opened, and swept the next day': {
            commands: [`item ${ITEM.premiumMoney} 500`],
            async play(p) {
                await p.pauseFights();
                await openCopies(p);
                await p.picture('chapter');
                await clear(p, FIRST);
                await p.shown(WND.supplyCopyRooms);
                const maps = s_map.Ins.GetSubCArr(ACT_TYPE.supplyCopy, 1);
                p.equal(
                    maps.map(id => s_map.Ins.CheckFight(id)),
                    [true, true, false],
                    'Open maps',
                );
                await p.picture('cleared');
                ui.openFor(WND.supplyCopyRecords, FIRST);
                await p.until(() => p.part(WND.supplyCopyRecords, 'record2.user').text.includes(ownName()), 5, 'the own team');
                await p.picture('records');
                await p.close(WND.supplyCopyRecords);
                await p.tap((await p.row(WND.supplyCopy, 'copy_list')).box);
                await p.tap(WND.rewardChest, 'open');
                await p.until(() => state(FIRST)?.u8DailyAward === 1);
                await p.close(WND.drawResult);
                await p.command('day 1');
                await p.until(() => state(FIRST)?.u8DailyFight === 0);
                ui.openFor(WND.teamHub, TEAM_TAB.supplyMap, FIRST);
                await p.tap(WND.supplyCopyRooms, 'swap');
                await p.until(() => state(FIRST)?.u8DailyFight === 1);
                await p.wait(1000);
                await p.close(WND.drawResult);
                // A chest that is still looked at goes with its day.
                await p.tap((await p.row(WND.supplyCopy, 'copy_list')).box);
                await p.command('day 1');
                await p.until(() => state(FIRST)?.u8DailyFight === 0);
                await p.tap(WND.rewardChest, 'open');
                await p.reads('昨日的寶箱已消失');
                // A chapter that was cleared as a whole is swept at once.
                BattleMgr.Ins.ReqSwapSupBattle([FIRST]);
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                MsgML.createBuildCoop(maps[1]).send();
                await p.reads('糧草營地-運糧巨犀');
            },
        },
    },
} satisfies Plays;
