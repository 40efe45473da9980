import { PLATFORM_DATA, ReOpenSDKLoginWnd } from '#game';

/** Base of the adapters for the page's and the native shell's platform objects. */
export class CSDKBase {
    /** Data that the adapter doesn't know. A platform that says nothing of sharing allows it. */
    GetData(id: number): any {
        return id === PLATFORM_DATA.shareOpen ? true : null;
    }

    /** Where the platform can't log the player out, the game goes back to the login by itself. */
    Logout(): void {
        ReOpenSDKLoginWnd();
    }
}
