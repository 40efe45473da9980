import { Observer } from '#core';
import { EVT_SHOP_BOUGHT, ui, WND } from '#game';

/** Never called: `npm run check` fails as soon as the compiler lets one of these mistakes pass. */
export function mistakes(computedId: number): void {
    ui.openFor(computedId);
    // @ts-expect-error no window has this id
    ui.openFor(5670);
    // @ts-expect-error the window takes other arguments
    ui.openFor(WND.countdown, 'soon');
    // @ts-expect-error the window has no such method
    ui.callWndFn(WND.countdown, 'opneFor');

    ui.callInsFn('NotBuiltYet', 'anything', 1);
    // @ts-expect-error the class exists, and has no such method
    ui.callInsFn('WndCountDownAni', 'opneFor');
    // @ts-expect-error the same in the extension script
    ui.callInsFn('WndChangeName', 'opneFor');

    Observer.dispatchEvent(EVT_SHOP_BOUGHT, 25);
    // @ts-expect-error the event carries a number
    Observer.dispatchEvent(EVT_SHOP_BOUGHT, 'shop');
}
