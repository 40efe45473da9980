import { Ins } from '#core';
import { ui } from '#game';

/** The climbing event. @stub lotteries */
export class DxtMgr {
    static get Ins(): DxtMgr {
        return Ins(DxtMgr);
    }

    targetId = 0;

    /** Asks to be let in. @param _kind 1 the climb, 2 its second run */
    reqEnter(_kind: 1 | 2): void {
        ui.tellNotOpen();
    }

    /** The player can enter that climb. */
    isShown(_kind: 1 | 2): boolean {
        return false;
    }

    ResetLastFightStamp(): void {}

    /** Its battles are not shown. */
    skipsReport = false;
    /** The title of its best player, if the player is that; else 0. */
    getOwnBestTitle(): number {
        return 0;
    }
}
