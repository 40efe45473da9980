import { Ins, type InBuffer } from '#core';

/** Progress of the achievements. */
export class AchieveMgr {
    static get Ins(): AchieveMgr {
        return Ins(AchieveMgr);
    }

    OnPrgUpdate(_count: number, _r: InBuffer): void {}

    /** Progress of a type, and its highest goal claimed. */
    GetTotalVal(_type: number): number {
        return 0;
    }
    GetCurVal(_type: number): number {
        return 0;
    }

    IsDone(type: number, goal: number): boolean {
        return this.GetCurVal(type) >= goal;
    }

    CanGet(type: number, goal: number): boolean {
        return !this.IsDone(type, goal) && !this.UnSatisfied(type, goal);
    }

    UnSatisfied(type: number, goal: number): boolean {
        return this.GetTotalVal(type) < goal;
    }

    /** Some progress of the last period was missed. */
    CanBack(_type: number): boolean {
        return false;
    }
}
