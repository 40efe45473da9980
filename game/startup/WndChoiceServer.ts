import { Ins } from '#core';

/** The start screen with the chosen server. */
export class WndChoiceServer {
    static get Ins(): WndChoiceServer { return Ins(WndChoiceServer); }

    /** No connection is being tried. */
    IsConnectRet = true;

    CheckOpen(_showServer: boolean, _open = true, _autoConnect = false): void {}
    OnConnectGameSvrFailed(_textId: number): void {}

    OnBeGingame(_automatic = false): void {}
}
