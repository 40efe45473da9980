import { clearTimeout, setTimeout } from '#engine';
import { Observer } from '#core';
import {
    ACT_TYPE,
    AutoBattleMgr,
    BattleMgr,
    CLIMB_BOSS,
    DxtMapMonsMgr,
    DxtMgr,
    EVT_CANCEL_MAP_ACTION,
    EVT_GUIDE_ORDER_DONE,
    FmlMapMonsMgr,
    GOD_RELIC_TIMEOUT,
    GuideNewMgr,
    MONSTER_KIND,
    PlayerMainMgr,
    RUN_FOR,
    treasureGround,
    TreasureMapMgr,
    ui,
    WND,
    WndBattleChatEx,
    WndTask,
    type s_map_item,
} from '#game';
import { TEXT } from '#texts';

/** Returned by an action that stays pending: taps don't move the hero until a battle starts or he is stopped. */
export const STAYS_PENDING = 'stays pending';

/** Kinds of tasks, as their windows check them. */
const TASK = { collect: 4, kill: 5, treasure: 10 };
/** How far the guide is with a map. */
const ASKED = { sweep: 1, boss: 2 };
const GUIDE_COLLECT_STEP = 28;
/** Timer of the fight against a relic's boss whom the hero has reached. */
let relicFight = 0;

/** Gives up what the hero came for. From the next frame on he obeys taps again, and the stage's fights go on. */
function giveUp(): typeof STAYS_PENDING {
    Observer.dispatchEvent(EVT_CANCEL_MAP_ACTION);
    return STAYS_PENDING;
}

type Arrival = (param: any, monsterId: number) => typeof STAYS_PENDING | void;

/** The guide has asked for that already, and no new task has come of it. */
const isRepeated = (map: number, asked: number): boolean => GuideNewMgr.Ins.GetReq(map) === asked && !WndTask.Ins.OnGetNew();

const ARRIVALS: Record<number, Arrival | undefined> = {
    [RUN_FOR.guildTask](map: number) {
        if (FmlMapMonsMgr.Ins.hasToWait(MONSTER_KIND.guildTask) || !ui.callInsFn('WndFamilyAct', 'CheckTask', TASK.collect))
            return giveUp();
        if (map) ui.openFor(WND.collectProgress, map);
    },
    [RUN_FOR.guildMonster](map: number) {
        if (FmlMapMonsMgr.Ins.hasToWait(MONSTER_KIND.guildKill) || !ui.callInsFn('WndFamilyAct', 'CheckTask', TASK.kill)) return giveUp();
        if (map) BattleMgr.Ins.ReqActivityBattle(map, ACT_TYPE.guildKillTask);
    },
    [RUN_FOR.guildBoss]() {
        ui.callInsFn('WndFmlBossFight', 'DoForBoss');
    },
    [RUN_FOR.expBoss](boss: { nID: number; nMapID: number }) {
        const isAuto = WndBattleChatEx.Ins.IsAutoExp;
        if (isAuto && (AutoBattleMgr.Ins.isPlayerBusy() || !ui.callInsFn('WndExpBoss', 'OnAutoStar', boss.nID))) return giveUp();
        BattleMgr.Ins.ReqActivityBattle(boss.nMapID, ACT_TYPE.expBoss, boss.nID);
    },
    [RUN_FOR.bossMap]({ id, activity_type }: s_map_item) {
        ui.callInsFn('BattleChgMapMgr', 'setMonsInFight');
        clearTimeout(relicFight);
        const fight = () => {
            // The player may have left the boss since, or fight elsewhere.
            if (BattleMgr.Ins.curMapData?.id !== id || BattleMgr.Ins.CheckInUnNorBattle()) return;
            if (AutoBattleMgr.Ins.isPlayerBusy(WND.godRelic)) relicFight = setTimeout(fight, null, GOD_RELIC_TIMEOUT);
            else BattleMgr.Ins.ReqActivityBattle(id, activity_type);
        };
        relicFight = setTimeout(fight, null, GOD_RELIC_TIMEOUT);
    },
    [RUN_FOR.guideSweep](map: number) {
        const again = isRepeated(map, ASKED.sweep);
        GuideNewMgr.Ins.setReq(map, ASKED.sweep);
        BattleMgr.Ins.ReqSwapBattle(map, 1);
        if (again) return STAYS_PENDING;
    },
    [RUN_FOR.guideBoss](map: number) {
        BattleMgr.Ins.ReqBattleBoss(map, ACT_TYPE.guideTarget);
        if (isRepeated(map, ASKED.boss)) return STAYS_PENDING;
    },
    [RUN_FOR.guideCollect](map: number) {
        if (isRepeated(map, ASKED.sweep)) {
            BattleMgr.Ins.ReqSwapBattle(map, 1);
            GuideNewMgr.Ins.ClearLastOne(GUIDE_COLLECT_STEP);
            return STAYS_PENDING;
        }
        ui.openFor(WND.collectProgress, map);
        GuideNewMgr.Ins.setReq(map, ASKED.sweep);
    },
    [RUN_FOR.guideTeam](map: number) {
        if (!isRepeated(map, ASKED.boss)) return ui.openFor(WND.guideTeamFight, map);
        BattleMgr.Ins.ReqBattleBoss(map, ACT_TYPE.guideTeam);
        return STAYS_PENDING;
    },
    [RUN_FOR.dig]() {
        ui.openFor(WND.treasureMapDigging, treasureGround()?.id ?? 0);
    },
    [RUN_FOR.treasureMonster](map: number) {
        if (TreasureMapMgr.Ins.hasToWait(MONSTER_KIND.treasure) || !ui.callInsFn('WndTreasureMap', 'CheckTask', TASK.treasure))
            return giveUp();
        if (map) BattleMgr.Ins.ReqActivityBattle(map, ACT_TYPE.treasureTask);
    },
    [RUN_FOR.treasureBox]() {
        ui.openFor(WND.treasureLuckyBox);
    },
    [RUN_FOR.gate]() {
        PlayerMainMgr.Ins.trySwitchMap();
    },
    [RUN_FOR.climbingBoss](map: number, bossId) {
        const status = DxtMapMonsMgr.Ins.getBossStatus(bossId);
        if (status) ui.refuse(status === CLIMB_BOSS.fighting ? TEXT.targetInBattle : TEXT.targetBeaten);
        if (status !== CLIMB_BOSS.free) return giveUp();
        BattleMgr.Ins.ReqDxtBattleBoss(map, ACT_TYPE.climbing, bossId, DxtMgr.Ins.skipReport);
        return STAYS_PENDING;
    },
    [RUN_FOR.climbingPlayer](map: number, playerId) {
        DxtMapMonsMgr.Ins.stopChase();
        BattleMgr.Ins.ReqDxtBattleplayer(map, ACT_TYPE.climbing, playerId, DxtMgr.Ins.skipReport);
        return STAYS_PENDING;
    },
    [RUN_FOR.guideOrder](order) {
        Observer.dispatchEvent(EVT_GUIDE_ORDER_DONE, order);
    },
};

/** Does what the hero has come for. */
export function doOnArrival(type: number, param: unknown, monsterId: number): ReturnType<Arrival> {
    return ARRIVALS[type]?.(param, monsterId);
}
