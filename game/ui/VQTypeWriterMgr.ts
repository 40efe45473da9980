import type { TextField } from '#engine';
import { Ins } from '#core';

/** Writes texts letter by letter. */
export class VQTypeWriterMgr {
    static get Ins(): VQTypeWriterMgr { return Ins(VQTypeWriterMgr); }

    Register(label: TextField, text: string, _msPerChar?: number, onEnd?: (label: TextField, text: string) => void, onEndThis?: unknown): void {
        label.text = text;
        onEnd?.call(onEndThis, label, text);
    }
}
