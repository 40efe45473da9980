import type { VQActionInfo } from '#game';

/** Holds the descriptor of the running action. */
export class VQActionParseBase {
    protected actionInfo: VQActionInfo | null = null;

    get ActionInfo(): VQActionInfo | null {
        return this.actionInfo;
    }

    SetActionInfo(info: VQActionInfo | null | undefined): void {
        this.actionInfo = info ?? null;
    }
}
