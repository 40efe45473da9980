/** What a channel's platform can do for the game. Whatever an adapter lacks is answered as if the platform had nothing to say. */
export interface ISDKBase {
    Init(): boolean;
    /** Number of the sub-channel. */
    QuerySubChannelID?(): number;
    OpenLoginWnd(): void;
    /** The account service has let the player in. */
    OnAccLoginSuc?(): void;
    /** The platform's own words, through the native app: login, logout, payment and the end of an action. */
    OnLogin?(text: string): void;
    OnLogout?(text: string): void;
    SetData?(id: number, value: any): void;
    GetData?(id: number): any;
    OnPayDone?(text: string): void;
    ReOpenLoginWnd(): void;
    Logout?(): void;
    SwitchAcc?(): void;
    TakeAction?(id: number, arg: any): any;
    OnTakeActionCB?(text: string): void;
    /** The account was logged in elsewhere. */
    OnLoginAgain?(): void;
    Pay(order: string, goods: number, count: number, price: number, description: string): void;
}

/** Data ids that have a name. */
export enum SDK_PARAM {
    VQ_SUB_CH = 7,
    VQ_WEB_CH = 8,
}
