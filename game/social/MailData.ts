import { MsgRecord, i64, str, text, u16, u32, u8 } from '#core';

/** Something attached to a mail. */
export class MailExtraItem extends MsgRecord({ u32ItemMainType: u32, nNum: i64 }) {}

/** A mail, as the server tells it. */
export class MailData extends MsgRecord({
    idMail: i64,
    i64Time: i64,
    i64GotTime: i64,
    bIsExtraInfo: u8,
    strTitle: str(32),
    strDesc: text(u16),
}) {}
