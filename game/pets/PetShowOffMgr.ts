import { Ins, Observer } from '#core';
import { EVT_RELOGIN } from '#game';

/** When the player last showed a card off, in seconds of the server's clock. */
export class PetShowOffMgr {
    static get Ins(): PetShowOffMgr {
        return Ins(PetShowOffMgr);
    }

    private lastShowOff = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.lastShowOff = 0));
    }

    /** The type of the pet that follows the hero, whoever fights; 0 for none. @stub pets */
    GetShowOffType(): number {
        return 0;
    }

    GetLastShowOffTS(): number {
        return this.lastShowOff;
    }

    SetLastShowOffTS(time: number): void {
        this.lastShowOff = time;
    }
}
