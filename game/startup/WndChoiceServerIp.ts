import { Ins } from '#core';

/** The list of servers. */
export class WndChoiceServerIp {
    static get Ins(): WndChoiceServerIp { return Ins(WndChoiceServerIp); }

    SetHisSvrData(_servers: number[]): void {}
}
