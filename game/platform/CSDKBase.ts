/** Base of the adapters for the page's and the native shell's platform objects. @stub platform */
export class CSDKBase {
    /** Data that the platform doesn't know. */
    GetData(_id: number): any {
        return null;
    }
}
