import { CHAT_LINE, GetChatQualityColor, ui, VQComStr } from '#game';

const MAX_ROBOT_ID = 10000;
/** Whether the game has made a player up. The look of such a one is a row of `s_chat_machine_lookface`. */
export const isRobot = (player: number): boolean => player > 0 && player <= MAX_ROBOT_ID;

/** One line of the public chat. */
export class ChatItem {
    constructor(
        readonly userName: string,
        /** With markup. */
        readonly text: string,
        readonly vip = 0,
        /** The channel to which it was added. */
        readonly orgPage = 0,
        private readonly look = 0,
        /** One of `CHAT_LINE`. */
        readonly sysType: number = CHAT_LINE.player,
        /** Guild job, -1 for none. */
        readonly job = -1,
        /** The sender's server, for lines of other servers. */
        readonly gsId = 0,
        readonly uid = 0,
        /** Colours what stands between "{color}" marks; 0 for none. */
        readonly qua = 0,
    ) {}

    get lookId(): number {
        if (!isRobot(this.uid)) return this.look;
        return ui.callInsFn('s_chat_machine_lookface', 'Query', this.look)?.Lookface ?? this.look;
    }

    /** @param style 1 the bar, 2 the window */
    static getFormatedText({ text, qua, sysType }: ChatItem, style: number): string {
        return sysType === CHAT_LINE.player ? text : VQComStr.Format2(text, { color: GetChatQualityColor(qua, style) });
    }
}
