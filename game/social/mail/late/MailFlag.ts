import { Ins } from '#core';
import { FLAG, FlagBase } from '#game';
import { MailMgr } from '#late';

/** A mail waits to be taken. */
export class MailFlag extends FlagBase {
    static get Ins(): MailFlag {
        return Ins(MailFlag);
    }

    override flagID = FLAG.mail;

    override UpdateOp(): void {
        this.Set(MailMgr.Ins.GetHasData());
    }
}
