import { VQCmdRunTo, type IRunToFLCB } from '#game';

/** A patrol: at each point its listener may send it on. */
export class VQCmdRunToFL extends VQCmdRunTo {
    ReBeg(x: number, y: number): boolean {
        this.dstX = x;
        this.dstY = y;
        return this.Beg();
    }

    protected override arrive(): void {
        const goesOn = (this.cbObj as Partial<IRunToFLCB> | null)?.onRunToFLEnd?.(this);
        if (!goesOn && !this.isEnd) super.arrive();
    }
}
