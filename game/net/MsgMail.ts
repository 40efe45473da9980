import { Message } from '#core';

/** The mailbox. All of it comes with the extension script. */
export class MsgMail extends Message {}
