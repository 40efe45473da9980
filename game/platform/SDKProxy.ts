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

    OpenLoginWnd(): void {}
    OnAccLoginSuc(): void {}
    OnLoginAgain(): boolean { return false; }
    QuerySubChannelID(): number { return 0; }
    Pay(_order: string, _goods: number, _count: number, _price: number, _name: string): void {}
    /** Gives the native app around the page something to keep. */
    setExtraData(_key: string, _value: string): void {}
}
