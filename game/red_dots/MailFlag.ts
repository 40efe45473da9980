import { Ins } from '#core';

/** Red dot of the mailbox. @stub social */
export class MailFlag {
    static get Ins(): MailFlag {
        return Ins(MailFlag);
    }

    Notify(): void {}
}
