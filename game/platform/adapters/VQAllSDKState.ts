import { setTimeout } from '#engine';

const LOOK_DT = 200;

/** The page's object for all platforms, which may come later than the game. */
export const VQAllSDKState = {
    /** True when it is ready; otherwise the operation is called again once it may be. */
    CheckAllSDKStateOK(again: () => void, context: unknown): boolean {
        if (globalThis.vqAllSDKState) return true;
        setTimeout(again, context, LOOK_DT);
        return false;
    },
};
