import type { InBuffer } from '#core';

/** Opens the channel's login. */
export function OpenLoginWnd(_reopen = false): boolean {
    return true;
}

/** The account has played before. */
export function OnOldUserLogin(): void {
}

/** The game server let the account in: what the game needs first is loaded. */
export function OnBeginToLoginSuc(): boolean {
    return true;
}

/** The game server refused the account. */
export function OnLoginGSvrFail(): void {
}

/** Back to the login, with everything of the player forgotten. */
export function ReOpenLoginWnd(_reopenPlatform = true, _autoConnect = false): boolean {
    return true;
}

/** The player's role record has come. */
export function OnLoginSuc(_r: InBuffer): void {
}

/** Names what is loaded at the first entry. */
export function MakeFstRC(): boolean {
    return true;
}

export function OnActCodeCheckRet(_code: string, _passed: boolean): void {
}

/** Lets the platform tell a friend something. */
export function PushMsgToFrd(_account: string, _text: string): void {
}
