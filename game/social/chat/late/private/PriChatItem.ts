/** One line of a private conversation. */
export interface PriChatItem {
    /** Seconds of the server. */
    u32Timestamp: number;
    idSender: number;
    idTarget: number;
    str: string;
    /** Into an experience team: its words have a link. */
    isInvitation?: boolean;
}
