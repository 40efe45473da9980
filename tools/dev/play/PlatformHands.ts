import type { Question } from '../../standin/platforms/page/sheet';
import type { Play } from './Play';

/** The player's dealings with the platform of a page `on-<kind>.html`. */
export class PlatformHands {
    constructor(private readonly p: Play) {}

    /** The arguments of each call of this name that the platform has received. The logger's messages are called "jspush". */
    calls(name: string): any[][] {
        const { calls } = (globalThis as unknown as { standInPlatform: { calls: unknown[][] } }).standInPlatform;
        return calls.filter(call => call[0] === name).map(call => call.slice(1));
    }

    /** Waits for the platform's sheet. */
    asks(question: Question): Promise<HTMLFormElement> {
        return this.p.until(
            () => document.querySelector<HTMLFormElement>(`[data-question=${question}] form`),
            10,
            `the sheet "${question}"`,
        );
    }

    async answer(question: Question, yes = true, fields: Record<string, string> = {}): Promise<void> {
        const form = await this.asks(question);
        for (const [name, value] of Object.entries(fields)) form[name].value = value;
        form[yes ? 'yes' : 'no'].click();
        await this.p.wait(200);
    }
}
