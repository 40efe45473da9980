import type { Message } from '#core';
import { CHANNEL, ChatInfoMgr, ui } from '#game';
import { addOwnLine, MarriageChatMgr, MarriageMgr, MsgBuddy, MsgChat, VQBuddyInfoMgr, VQChatMgr } from '#late';
import { TEXT } from '#texts';

/** A line to the player's spouse, kept for later when that one is away. False when it didn't go out. */
export function sendToMate(line: string, giveBack: () => void): boolean {
    const id = MarriageMgr.Ins.getIdMate(),
        mate = VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(id);
    if (!id) return ui.refuse(TEXT.coupleChatNeedsMate);
    if (!mate) {
        VQBuddyInfoMgr.Ins.QueryCBInfo(id);
        return false;
    }
    const shown = addOwnLine(line, CHANNEL.couple),
        takeBack = () => ChatInfoMgr.Ins.takeBack(shown),
        refused = () => {
            takeBack();
            giveBack();
        };
    const send = (message: Message, offline?: () => void) => {
        // The next line doesn't wait until the answer to this one shows.
        message.once = '';
        return VQChatMgr.Ins.send(message, { refused, offline, isSilent: !!offline });
    };
    const keep = () =>
        MarriageChatMgr.Ins.canSend() ? send(MsgChat.SendOfflineMsgReq(id, true, line)) : ui.refuse(TEXT.offlineMessagesUsed);
    const offline = () => {
        mate.bOnline = false;
        if (!keep()) refused();
    };
    // The spouse may have come back, so that the next line reaches him.
    if (!mate.bOnline) MsgBuddy.QueryUserOnlineStatusReqq(id).send();
    const isSent = mate.bOnline ? send(MsgChat.SendMarryMsg(id, line), offline) : keep();
    if (!isSent) takeBack();
    return isSent;
}
