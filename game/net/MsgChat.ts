import { Message, Observer, i64, reply, requests, rest, text, u32, u8 } from '#core';
import {
    ATTR,
    ChatInfoMgr,
    ChatUploadMgr,
    EVT_PRIVATE_CHATS,
    getTimeStamp2Str,
    MarriageChatMgr,
    MSG_TYPE,
    ownAttr,
    PriChatItem,
    SerTimeMgr,
    tipResult,
    UIFlyWndMgr,
    VQBuddyInfoMgr,
    VQChatMgr,
} from '#game';

const ask = requests(MSG_TYPE.Chat);
const TEXT = text(u8);

const UPLOAD_PRIVATE = 4;
const CHANNEL_MARRIAGE = 5;

const monitored = (text: string, target: number) => ChatUploadMgr.Ins.uploadChat(UPLOAD_PRIVATE, text, target);

/** Private talk: with friends, the team mate and the spouse. */
export class MsgChat extends Message {
    static Chat = ask<[time: number, sender: number, target: number, text: string]>(1, u32, i64, i64, TEXT).from((c: PriChatItem) => {
        monitored(c.str, c.idTarget);
        return [c.u32Timestamp, c.idSender, c.idTarget, c.str];
    });

    static SendOfflineMsgReq = ask<[target: number, flag: number, text: string]>(5, i64, u8, TEXT).from(
        (target: number, flag: boolean, line: string) => {
            monitored(line, target);
            return [target, flag ? 1 : 0, line];
        },
    );

    static GetOfflineMsgReq = ask(7);
    static ReportADReq = ask<[player: number]>(10, i64);

    static SendMarryMsg = ask<[time: number, own: number, spouse: number, text: string]>(16, u32, i64, i64, TEXT).from(
        (spouse: number, line: string) => [SerTimeMgr.Ins.NowRelSec, ownAttr(ATTR.id), spouse, line],
    );

    static SendExpTeamMsgReq = ask<[mate: number, text: string]>(18, i64, TEXT).from((mate: number, line: string) => {
        monitored(line, mate);
        return [mate, line];
    });

    static reply1 = reply([rest], r => VQChatMgr.Ins.ParseChatItem(r));
    static reply8 = this.reply1;
    static reply19 = reply([rest], r => VQChatMgr.Ins.ParseChatItem(r, 1));
    static reply2 = reply([rest], r => VQChatMgr.Ins.ParseChatFailCode(r));
    static reply6 = this.reply2;
    static reply9 = reply([], () => Observer.dispatchEvent(EVT_PRIVATE_CHATS));
    static reply11 = reply([i64, u8], (_player, result) => tipResult(result === 1, 40006756, 40006757));

    /** Silenced until then. */
    static reply15 = reply([i64], seconds =>
        UIFlyWndMgr.Ins.openErrorTipWindow2(40006758, getTimeStamp2Str(seconds * 1000, true, false, true, true, false)),
    );

    static reply16 = reply([u32, i64, i64, TEXT], (_time, sender, _target, line) => {
        const spouse = VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(sender);
        if (spouse) ChatInfoMgr.Ins.AddChat(spouse.uName, line, spouse.u8VipLevel, CHANNEL_MARRIAGE, spouse.u32LookFace);
    });

    static reply17 = reply([rest], r => MarriageChatMgr.Ins.parseMsg(r));
}
