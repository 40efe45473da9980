import { CSDKBase, type ISDKBase } from '#game';

/** The platform behind the native shell. @stub platform */
export class VQAllSDKRuntime extends CSDKBase implements ISDKBase {
    Init(): boolean {
        return true;
    }

    OpenLoginWnd(): void {}
    ReOpenLoginWnd(): void {}
    Pay(): void {}
}
