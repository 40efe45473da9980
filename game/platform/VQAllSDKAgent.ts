import { CSDKBase, type ISDKBase } from '#game';

/** The older page object of the platforms. @stub platform */
export class VQAllSDKAgent extends CSDKBase implements ISDKBase {
    Init(): boolean {
        return true;
    }

    OpenLoginWnd(): void {}
    ReOpenLoginWnd(): void {}
    Pay(): void {}
}
