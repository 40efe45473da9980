import { ReconnetMgr } from '#game';

let lastPaid = () => {};

/**
 * Sends a draw or purchase, unless the last one still waits for its answer or refusal: a second tap must not pay again.
 * @param onAnswered called after either; what the answer changed tells which it was
 * @returns whether it was sent
 */
export function payOnce(send: () => unknown, onAnswered?: () => unknown): boolean {
    const connection = ReconnetMgr.Ins;
    if (connection.isAwaited(lastPaid)) return false;
    send();
    connection.whenAnswered((lastPaid = () => void onAnswered?.()));
    return true;
}
