import { Ins } from '#core';
import { VQActivityMapMgr } from '#game';

/** The towers that players climb. */
export class SendaiMgr {
    static get Ins(): SendaiMgr {
        return Ins(SendaiMgr);
    }

    /** The map of a tower's first floor. */
    getBeginId(activityType: number): number {
        return activityType * 100000;
    }

    /** The floor to fight next; 60 is the god trial. */
    GetCurFloor(activityType: number): number {
        const record = VQActivityMapMgr.Ins.GetActivityItem(activityType);
        return record ? Math.max(1, record.i64PhaseMax - this.getBeginId(activityType) + 1) : 1;
    }

    /** @stub copies */
    isBattleReplay = false;

    /** @stub copies */
    IsMultiBattle = false;

    /** @stub copies */
    HasSignUp(): boolean {
        return false;
    }

    /** @stub copies */
    isBattlePhase(): boolean {
        return false;
    }

    /** @stub copies */
    isTopType1(): boolean {
        return false;
    }

    /** @stub copies */
    GetTopType(_current: boolean): number {
        return 0;
    }

    /** @stub copies */
    GetGodTrialRank(): number {
        return 0;
    }

    /** @stub copies */
    GetLeftTimeStr(): string {
        return '';
    }

    /** @stub copies */
    getCurMapId(_activityType: number): number {
        return 0;
    }

    /** @stub copies */
    IsOpenElement(): boolean {
        return false;
    }

    /** @stub copies */
    IsOpenExpedition(): boolean {
        return false;
    }

    /** @stub copies */
    checkMultiBattle(_teams: number): boolean {
        return false;
    }
}
