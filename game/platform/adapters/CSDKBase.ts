import { PLATFORM_DATA } from '#game';

/** Base of the adapters for the page's and the native shell's platform objects. */
export class CSDKBase {
    /** Data that the adapter doesn't know. A platform that says nothing of sharing allows it. */
    GetData(id: number): any {
        return id === PLATFORM_DATA.shareOpen ? true : null;
    }
}
