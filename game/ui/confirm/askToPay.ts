import { payOnce, UIFlyWndMgr, WndConfirm, WndSweepConfirm } from '#game';

const STR_OFFER_OVER = 600000009;

/**
 * Asks before a draw or purchase. OK pays for the offer that the question names, whatever is on offer by then.
 * @param offer what the question names: its id, record or price @param pay sends the request for it
 * @param isOn whether that offer can still be had; if not, nothing is paid and the player is told
 * @param key of a question that the player may switch off
 */
export function askToPay<T>(question: string, offer: T, pay: (offer: T) => unknown, isOn?: (offer: T) => unknown, key = 0): void {
    const act = () => {
        if (isOn && !isOn(offer)) UIFlyWndMgr.Ins.openErrorTipWindow2(STR_OFFER_OVER);
        else payOnce(() => pay(offer));
    };
    if (key) WndSweepConfirm.Ins.askOrAct(question, key, act);
    else WndConfirm.Ins.openForFilter(question, 1, null, act);
}
