import { ui, WndConfirm, WndSweepConfirm, YES_NO, type ChoiceId } from '#game';
import { TEXT } from '#texts';

/**
 * Asks before a draw or purchase.
 * @param question names price and good as they are now, or nothing once the offer is over. It is made anew at the yes, which pays only
 * what was named: after a change the player is asked again @param key of a question that the player may switch off
 */
export function askToPay(question: () => string, pay: () => unknown, key?: ChoiceId): void {
    // This also holds for a player who has switched the question off.
    if (!question()) ui.refuse(TEXT.stateChanged);
    else if (key) WndSweepConfirm.Ins.askOrAct(question, key, pay);
    else WndConfirm.Ins.openForFilter(question, YES_NO, null, pay);
}
