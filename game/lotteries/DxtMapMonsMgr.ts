import type { Timer } from '#engine';
import { Ins } from '#core';
import type { MapPlayerBase } from '#game';

/** Opponents on the climbing map. @stub lotteries */
export class DxtMapMonsMgr {
    static get Ins(): DxtMapMonsMgr {
        return Ins(DxtMapMonsMgr);
    }

    SetkAuto(_kind: number, _on: boolean): void {}

    /** Sends the hero on by itself. */
    timerGo: Timer | null = null;
    /** 0 free, 1 in a fight, 2 dead; none for a boss that isn't there. */
    getBossStatus(_id: number): number | undefined {
        return undefined;
    }
    killPlayer(_role: MapPlayerBase, _id: number, _type: number): void {}
    DoRunFor(_role: MapPlayerBase, _id: number, _type: number): void {}

    OnEnterMap(): void {}
    OnOutMap(): void {}
    UpdateTick(): void {}
    OnUpdateVisible(): void {}
    HitTest(_stageX: number, _stageY: number): boolean {
        return false;
    }
}
