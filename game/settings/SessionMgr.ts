import { Ins, Observer } from '#core';
import { EVT_RELOGIN, type ChoiceId } from '#game';

/** The player's choices until he leaves the server, such as "don't ask again". */
export class SessionMgr {
    static get Ins(): SessionMgr {
        return Ins(SessionMgr);
    }

    private readonly values = new Map<ChoiceId, any>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.values.clear());
    }

    getSession(key: ChoiceId): any {
        return this.values.get(key);
    }

    setSession(key: ChoiceId, value: unknown): void {
        this.values.set(key, value);
    }
}
