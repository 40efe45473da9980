import {
    MSG_TYPE, MsgAchieve2, MsgBuddy, MsgCSThread, MsgCard2, MsgCard3, MsgCardInfo, MsgChat, MsgDBThread, MsgDBThread2, MsgGuild, MsgH5, MsgLottery,
    MsgML, MsgML2, MsgMail, MsgQOLM, MsgRMBThread, MsgReconnect, MsgRoleAttr, MsgShop, MsgTalk, MsgTimeSyn, MsgTutor, MsgVX, MsgVX2, MsgVX3, MsgVX4,
    MsgVXBranch,
} from '#game';

/** Who handles the packets of each type: a class, or a file that joins the replies of all features. */
export function messageClasses(): Map<number, object> {
    const t = MSG_TYPE;
    return new Map<number, object>([
        [t.Talk, MsgTalk], [t.DBThread, MsgDBThread], [t.Card2, MsgCard2], [t.DBThread2, MsgDBThread2], [t.Mail, MsgMail], [t.Lottery, MsgLottery],
        [t.Achieve2, MsgAchieve2], [t.Buddy, MsgBuddy], [t.Shop, MsgShop], [t.RMBThread, MsgRMBThread], [t.Reconnect, MsgReconnect], [t.H5, MsgH5],
        [t.CSThread, MsgCSThread], [t.Tutor, MsgTutor], [t.Chat, MsgChat], [t.Card3, MsgCard3], [t.VXBranch, MsgVXBranch], [t.VX4, MsgVX4],
        [t.TimeSyn, MsgTimeSyn], [t.RoleAttr, MsgRoleAttr], [t.CardInfo, MsgCardInfo], [t.ML, MsgML], [t.ML2, MsgML2], [t.Guild, MsgGuild],
        [t.VX, MsgVX], [t.VX2, MsgVX2], [t.VX3, MsgVX3], [t.QOLM, MsgQOLM],
    ]);
}
