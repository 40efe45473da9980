import { TapMeaning } from '#core';
import type { ConfirmCmd } from '#game';

/** Questions that wait; the last one is on the screen. Those that must be on top come last, else the newest. */
export class ConfirmQueue {
    private readonly all: ConfirmCmd[] = [];
    current: ConfirmCmd | null = null;

    some(test: (it: ConfirmCmd) => boolean): boolean {
        return this.all.some(test);
    }

    add(command: ConfirmCmd): void {
        this.all.push(command);
        this.all.sort((a, b) => Number(a.Top) - Number(b.Top));
        if (this.current?.CanRemove) this.drop(this.current);
        this.show();
    }

    /** Makes the last one current. */
    show(): void {
        this.current = this.all.at(-1) ?? null;
        TapMeaning.Ins.changeMeaning();
    }

    /** Takes the current one away and brings back the one before it. */
    next(): ConfirmCmd | null {
        const done = this.current;
        if (done) this.drop(done);
        this.show();
        return done;
    }

    /** Takes all away, the current one first. */
    takeAll(): ConfirmCmd[] {
        this.current = null;
        return this.all.splice(0).reverse();
    }

    /** Takes away what was asked for an object; returns whether the current one was. */
    withdraw(context: unknown): boolean {
        const { current } = this;
        this.all.filter(it => it.isFor(context)).forEach(this.drop, this);
        if (!current?.isFor(context)) return false;
        this.show();
        return true;
    }

    private drop(command: ConfirmCmd): void {
        const at = this.all.indexOf(command);
        if (at >= 0) this.all.splice(at, 1);
    }
}
