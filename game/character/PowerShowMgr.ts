import { Ins } from '#core';

/** Shows what the team's battle power has gained. @stub character */
export class PowerShowMgr {
    static get Ins(): PowerShowMgr {
        return Ins(PowerShowMgr);
    }

    ShowPowerAdded(_current: number, _added: number, _flag?: boolean): boolean {
        return false;
    }
}
