import { CHANNEL, UIFlyWndMgr } from '#game';
import { addOwnLine, MarriageChatMgr, MarriageMgr, MsgChat, VQChatMgr } from '#late';
import { TEXT } from '#texts';

/** A line to the player's spouse, kept for later when that one is away. False when it stays in the input. */
export function sendToMate(line: string, giveBack: () => void): boolean {
    const mate = MarriageMgr.Ins.getIdMate();
    if (!mate) {
        UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.coupleChatNeedsMate);
        return false;
    }
    const result = {
        delivered: () => addOwnLine(line, CHANNEL.couple),
        refused: giveBack,
    };
    const keep = () => {
        if (MarriageChatMgr.Ins.canSend()) return void VQChatMgr.Ins.send(MsgChat.SendOfflineMsgReq(mate, true, line), result);
        UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.offlineMessagesUsed);
        giveBack();
    };
    return VQChatMgr.Ins.send(MsgChat.SendMarryMsg(mate, line), { ...result, offline: keep });
}
