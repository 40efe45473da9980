import { ReOpenSDKLoginWnd, SDKCallBack, showLoginFailure, type ISDKBase } from '#game';
import { TEXT } from '#texts';

/** What the host of the UC quick games offers. */
interface UCHost {
    login(options: { success: (result: { code: string }) => void; fail: () => void }): void;
    requestPayment?(order: { orderId: string; goodsId: number; count: number; price: number; desc: string }): void;
}

/** The UC quick-game platform: it gives a code for the player, which the account service knows what to do with. */
export class SDKUC implements ISDKBase {
    private get host(): UCHost {
        return (globalThis as unknown as { uc: UCHost }).uc;
    }

    Init(): boolean {
        return true;
    }

    OpenLoginWnd(): void {
        this.host.login({
            success: ({ code }) => SDKCallBack.OnSDKLoginCB(true, '', code),
            fail: () => showLoginFailure(TEXT.loginIncomplete, () => this.OpenLoginWnd()),
        });
    }

    ReOpenLoginWnd(): void {
        this.OpenLoginWnd();
    }

    Logout(): void {
        ReOpenSDKLoginWnd();
    }

    Pay(orderId: string, goodsId: number, count: number, price: number, desc: string): void {
        this.host.requestPayment?.({ orderId, goodsId, count, price, desc });
    }
}
