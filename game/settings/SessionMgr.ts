import { Ins } from '#core';

/** The player's choices for as long as the page is open, such as "don't ask again". */
export class SessionMgr {
    static get Ins(): SessionMgr {
        return Ins(SessionMgr);
    }

    private readonly values = new Map<number, any>();

    getSession(key: number): any {
        return this.values.get(key);
    }

    setSession(key: number, value: unknown): void {
        this.values.set(key, value);
    }
}
