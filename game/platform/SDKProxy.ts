import { Ins } from '#core';

/** The channel's platform, whichever it is. */
export class SDKProxy {
    static get Ins(): SDKProxy { return Ins(SDKProxy); }

    GetData(_id: number): any {
        return null;
    }

    TakeAction(_id: number, _arg: unknown = null): any {
        return false;
    }
}
