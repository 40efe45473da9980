import { Message } from '#core';

/** Private talk: with friends, the team mate and the spouse. All of it comes with the extension script. */
export class MsgChat extends Message {}
