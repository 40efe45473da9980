import { Ins } from '#core';

/** Red dots of the god mercenaries' call. */
export class GMCallFlag {
    static get Ins(): GMCallFlag {
        return Ins(GMCallFlag);
    }

    CheckExt(_shopType: number): void {}
    InitItemEvt(_shopType: number): void {}
}
