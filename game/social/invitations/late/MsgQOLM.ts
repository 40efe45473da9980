import { push, reply, requests, str } from '#core';
import { _MAX_NAMESIZE, MSG_TYPE, ui } from '#game';
import { InviteCodeMgr } from '#late';
import { TEXT } from '#texts';

const NAME = str(_MAX_NAMESIZE);

export const QueryUserCodeReq = requests(MSG_TYPE.QOLM)(207);
export const reply207 = reply([NAME], code => InviteCodeMgr.Ins.parseCode(code));

/** The player has been bound to this one. */
export const reply208 = push([NAME], name => InviteCodeMgr.Ins.parseInviterName(name));
/** Nobody has the code, or he can't be bound to him. */
export const reply209 = push([], () => ui.refuse(TEXT.inviteCodeInvalid));
