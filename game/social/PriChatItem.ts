/** One line of a private talk. */
export class PriChatItem {
    /** Seconds of the server. */
    u32Timestamp = 0;
    idSender = 0;
    idTarget = 0;
    str = '';
    nType = 0;
}
