import { Ins } from '#core';
import {
    ACT_TYPE,
    ELEMENT_SENDAI_OPN_LEV,
    GM_EXPEDITION_SENDAI_LIMIT,
    MultiBattleInfoMgr,
    SENDAI_OPEN_THREE_POS_FLOOR,
    SENDAI_OPEN_TWO_POS_FLOOR,
    VQActivityMapMgr,
} from '#game';

/** Where the player stands in the towers of the god trial and in the expedition, by activity type. The rest is in `SendaiTowerMgr` and `SendaiSeasonMgr`. */
export class SendaiMgr {
    static get Ins(): SendaiMgr {
        return Ins(SendaiMgr);
    }

    /** A battle of the tower is being watched again. */
    isBattleReplay = false;

    /** The map of floor n is this plus n. */
    getBeginId(activityType: number): number {
        return activityType * 100000 - 1;
    }

    /** The map of the floor to fight next; of a finished tower the last one. */
    getCurMapId(activityType: number): number {
        return VQActivityMapMgr.Ins.GetCurMapId(activityType) || this.getBeginId(activityType) + 1;
    }

    /** The floor to fight next; of a finished tower the last one. */
    GetCurFloor(activityType: number): number {
        return this.getCurMapId(activityType) - this.getBeginId(activityType);
    }

    /** How many floors of a tower the player has behind him. */
    floorsPassed(activityType: number): number {
        return this.GetCurFloor(activityType) - Number(!VQActivityMapMgr.Ins.IsDone(activityType));
    }

    /** How many teams fight the main tower's next floor, one after the other. */
    get teamCount(): number {
        const map = this.getCurMapId(ACT_TYPE.godTrial);
        return 1 + Number(map >= SENDAI_OPEN_TWO_POS_FLOOR) + Number(map >= SENDAI_OPEN_THREE_POS_FLOOR);
    }

    /** @param team from 1 */
    checkMultiBattle(team: number): boolean {
        return team <= this.teamCount;
    }

    /** The last series of battles was fought by more than one team. */
    get IsMultiBattle(): boolean {
        return MultiBattleInfoMgr.Ins.BakBattleRoundInfos.length > 1;
    }

    IsOpenElement(): boolean {
        return this.GetCurFloor(ACT_TYPE.godTrial) > ELEMENT_SENDAI_OPN_LEV;
    }

    IsOpenExpedition(): boolean {
        return this.GetCurFloor(ACT_TYPE.godTrial) > GM_EXPEDITION_SENDAI_LIMIT;
    }
}
