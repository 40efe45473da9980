import { escapeMarkup } from '#engine';
import { ATTR, CHANNEL, ChatInfoMgr, ownAttr, ownName, UIFlyWndMgr } from '#game';
import { MarriageChatMgr, MarriageMgr, MsgChat, VQBuddyInfoMgr, VQChatMgr } from '#late';

const STR_NO_MATE = 10100410,
    STR_KEPT_ENOUGH = 40006808;

/** A line to the player's spouse, kept for later when that one is away. False when it stays in the input. */
export function sendToMate(line: string): boolean {
    const mate = MarriageMgr.Ins.getIdMate();
    if (!mate) {
        UIFlyWndMgr.Ins.openErrorTipWindow2(STR_NO_MATE);
        return true;
    }
    const card = VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(mate);
    if (!card) return false;
    ChatInfoMgr.Ins.AddChat(ownName(), escapeMarkup(line), ownAttr(ATTR.vipLevel), CHANNEL.couple, ownAttr(ATTR.look));
    const keep = () => {
        if (MarriageChatMgr.Ins.canSend()) VQChatMgr.Ins.send(MsgChat.SendOfflineMsgReq(mate, true, line));
        else UIFlyWndMgr.Ins.openErrorTipWindow2(STR_KEPT_ENOUGH);
    };
    if (card.bOnline) VQChatMgr.Ins.send(MsgChat.SendMarryMsg(mate, line), { offline: keep });
    else keep();
    return true;
}
