import { MsgRecord, i64, str, text, u16, u32, u8 } from '#core';
import { IsBabyItem } from '#game';

/** Something attached to a mail. */
export class MailExtraItem extends MsgRecord({ u32ItemMainType: u32, nNum: i64 }) {}

/** A mail, as the server tells it. */
export class MailData extends MsgRecord({
    idMail: i64,
    /** When it was sent, in seconds. */
    i64Time: i64,
    /** When what it holds was taken; 0 before. */
    i64GotTime: i64,
    bIsExtraInfo: u8,
    strTitle: str(32),
    /** With markup. */
    strDesc: text(u16),
}) {
    Extra: readonly MailExtraItem[] = [];
    /** A row of `s_mail_package` in place of single items; 0 for none. */
    pkgId = 0;

    /** Nothing is attached: it is read, not taken. */
    get isLetter(): boolean {
        return !this.Extra.length && !this.pkgId;
    }
    get HasBaby(): boolean {
        return this.Extra.some(it => IsBabyItem(it.u32ItemMainType));
    }
}
