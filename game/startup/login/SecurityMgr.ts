import { Ins } from '#core';

/** Whether this client was sent away. */
export class SecurityMgr {
    static get Ins(): SecurityMgr {
        return Ins(SecurityMgr);
    }

    has_kicked = false;

    init(): void {}
}
