import { Message } from '#core';

/** Tutors and pupils. All of it comes with the extension script. */
export class MsgTutor extends Message {}
