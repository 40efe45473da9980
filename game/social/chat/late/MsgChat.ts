import { i64, Observer, payments, push, reply, requests, text, u32, u8 } from '#core';
import { ATTR, EVT_PRIVATE_CHATS, getTimeStamp2Str, MSG_TYPE, ownAttr, SerTimeMgr, tipResult, ui } from '#game';
import { ChatUploadMgr, ExpTeamMgr, MarriageChatMgr, type PriChatItem, UPLOAD, VQBuddyInfoMgr, VQChatMgr } from '#late';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.Chat),
    pay = payments(MSG_TYPE.Chat);
const WORDS = text(u8);
const LINE = [u32, i64, i64, WORDS] as const;

const monitored = (line: string, target: number) => ChatUploadMgr.Ins.uploadChat(UPLOAD.private, line, target);

// No answer says to which line it belongs: send them by `VQChatMgr.Ins.send`, which knows.

export const Chat = ask<[time: number, sender: number, target: number, text: string]>(1, ...LINE)
    .answeredBy(2)
    .from((c: PriChatItem) => {
        monitored(c.str, c.idTarget);
        return [c.u32Timestamp, c.idSender, c.idTarget, c.str];
    });

/** Kept for a player who is away. */
export const SendOfflineMsgReq = pay<[target: number, flag: number, text: string]>(5, i64, u8, WORDS).from(
    (target: number, flag: boolean, line: string) => {
        monitored(line, target);
        return [target, flag ? 1 : 0, line];
    },
);

export const GetOfflineMsgReq = ask(7).answeredBy(9, 8);
export const ReportADReq = ask<[player: number]>(10, i64);

/** Only a refusal is answered. */
export const SendMarryMsg = pay<[time: number, own: number, spouse: number, text: string]>(16, ...LINE)
    .answeredBy(2)
    .from((spouse: number, line: string) => [SerTimeMgr.Ins.NowRelSec, ownAttr(ATTR.id), spouse, line]);

/** Invites a player into the experience team. */
export const SendExpTeamMsgReq = ask<[mate: number, text: string]>(18, i64, WORDS)
    .answeredBy(2)
    .from((mate: number, line: string) => {
        monitored(line, mate);
        return [mate, line];
    });

const received = (isInvitation: boolean) =>
    push(LINE, (u32Timestamp, idSender, idTarget, str) => {
        VQChatMgr.Ins.AddToChatItemArr({ u32Timestamp, idSender, idTarget, str, isInvitation });
        if (isInvitation) ExpTeamMgr.Ins.askForInvitations();
    });
/** Somebody has written to the player. */
export const reply1 = received(false);
/** Somebody has written to the player while he was away. */
export const reply8 = reply1;
/** Somebody invites the player into an experience team, and writes this. */
export const reply19 = received(true);

const answered = reply([u8], code => VQChatMgr.Ins.ParseChatFailCode(code));
export const reply2 = answered;
export const reply6 = answered;
export const reply9 = reply([], () => Observer.dispatchEvent(EVT_PRIVATE_CHATS));
export const reply11 = reply([i64, u8], (_player, result) => tipResult(result === 1, TEXT.reported, TEXT.reportFailed));

/** Silenced until then. */
export const reply15 = push([i64], seconds => ui.refuse(TEXT.mutedUntil, getTimeStamp2Str(seconds * 1000, true, false, true, true, false)));

/** The spouse has written to the player. */
export const reply16 = push(LINE, (_time, sender, _target, line) => {
    VQBuddyInfoMgr.Ins.setOnline(sender, true);
    MarriageChatMgr.Ins.parseMsg(line);
});
/** The spouse has written to the player while he was away. */
export const reply17 = push([WORDS], line => MarriageChatMgr.Ins.parseMsg(line));
