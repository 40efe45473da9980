import type { Message } from '#core';
import { ReconnetMgr } from '#game';

/**
 * Rolls something whose result the player then saves, or replaces by another roll. Until he sees the result, both buttons rest: he would
 * keep or lose what he doesn't know.
 */
export class RollToSave {
    /** The result is on its way. */
    isAwaited = false;

    constructor(private readonly redraw: () => void) {}

    /**
     * @param question asks for the result, where the answer to the roll doesn't tell it. It also goes out after a lost answer: the server
     * may have rolled
     */
    send(roll: Message, question?: Message): void {
        if (!roll.send()) return;
        const show = (isAwaited: boolean) => {
            this.isAwaited = isAwaited;
            this.redraw();
        };
        show(true);
        ReconnetMgr.Ins.whenAnswered(() => {
            if (!question) return show(false);
            question.sendReliably();
            ReconnetMgr.Ins.whenAnswered(() => show(false), question);
        }, roll);
    }
}
