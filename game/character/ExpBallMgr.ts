import { Ins } from '#core';

/** The experience ball, which stores what the player can't use yet. @stub character */
export class ExpBallMgr {
    static get Ins(): ExpBallMgr {
        return Ins(ExpBallMgr);
    }

    init(): void {}

    /** @stub character */
    readonly exp_ball_info = { got: true };

    /** @stub character */
    isOpen(): boolean {
        return false;
    }

    /** @stub character */
    getVolume(): number {
        return 0;
    }

    /** @stub character */
    hasOfflinePrivilege(): boolean {
        return false;
    }

    /** @stub character */
    hasPrivilegeOfflineInfo(): boolean {
        return false;
    }
}
