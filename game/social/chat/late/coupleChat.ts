import { CHANNEL, ChatInfoMgr, UIFlyWndMgr } from '#game';
import { addOwnLine, MarriageChatMgr, MarriageMgr, MsgBuddy, MsgChat, VQBuddyInfoMgr, VQChatMgr } from '#late';
import { TEXT } from '#texts';

const refuse = (text: number): false => {
    UIFlyWndMgr.Ins.openErrorTipWindow2(text);
    return false;
};

/** A line to the player's spouse, kept for later when that one is away. False when it stays in the input. */
export function sendToMate(line: string, giveBack: () => void): boolean {
    const id = MarriageMgr.Ins.getIdMate(),
        mate = VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(id);
    if (!id) return refuse(TEXT.coupleChatNeedsMate);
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
    const keep = () =>
        MarriageChatMgr.Ins.canSend()
            ? VQChatMgr.Ins.send(MsgChat.SendOfflineMsgReq(id, true, line), { refused })
            : refuse(TEXT.offlineMessagesUsed);
    const offline = () => {
        mate.bOnline = false;
        if (!keep()) refused();
    };
    // The next line reaches him if he has come back.
    if (!mate.bOnline) MsgBuddy.QueryUserOnlineStatusReqq(id).send();
    const isSent = mate.bOnline ? VQChatMgr.Ins.sendToMate(MsgChat.SendMarryMsg(id, line), { refused, offline }) : keep();
    if (!isSent) takeBack();
    return isSent;
}
