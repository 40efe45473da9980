import { escapeMarkup } from '#engine';
import { ATTR, CHANNEL, ChatInfoMgr, MarriageMgr, ownAttr, ownName, UIFlyWndMgr } from '#game';
import { MsgChat, VQBuddyInfoMgr, VQChatMgr } from '#late';

const STR_NO_MATE = 10100410;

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
    const keep = () => VQChatMgr.Ins.send(MsgChat.SendOfflineMsgReq(mate, true, line));
    if (card.bOnline) VQChatMgr.Ins.send(MsgChat.SendMarryMsg(mate, line), { offline: keep });
    else keep();
    return true;
}
