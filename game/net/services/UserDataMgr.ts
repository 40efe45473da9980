import { Ins, Observer, requests, times, u32, type InBuffer } from '#core';
import { EVT_RELOGIN, GameSettingSer, MSG_TYPE } from '#game';

/** Asks the server to keep a value of the player. The marks of cards have ids of more than 16 bits. */
export const saveUserData = requests(MSG_TYPE.H5)<[id: number, value: number]>(103, u32, u32);

/** Small numbers that the game server keeps for the player, each under a number of its own. */
export class UserDataMgr {
    static get Ins(): UserDataMgr {
        return Ins(UserDataMgr);
    }

    private readonly values = new Map<number, number>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.values.clear());
    }

    /** 0 for a value that was never set. */
    GetData(id: number): number {
        return this.GetDataEx(id, 0);
    }

    GetDataEx(id: number, none: number): number {
        return this.values.get(id) ?? none;
    }

    /** @param save off for what came from the server, and for what only this run needs */
    SetData(id: number, value: number, save = true): void {
        this.values.set(id, value);
        if (save) saveUserData(id, value).sendReliably();
    }

    /** Reads all values from the login's reply. */
    OnLogin(r: InBuffer): void {
        times(r.popUint16(), r, () => this.SetData(r.popUint32(), r.popUint32(), false));
        GameSettingSer.Ins.InitLastData();
    }
}
