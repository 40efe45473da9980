import { Ins, Observer } from '#core';
import {
    ATTR,
    CHANNEL,
    checkInput,
    checkInputReplace,
    Config,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    getMaxCSTalkNum,
    getMaxFamilyTalkNum,
    getMaxWorldTalkNum,
    MAX_CHAT_LENGTH,
    ownAttr,
    ui,
} from '#game';
import { TEXT } from '#texts';

/**
 * Has the word filter look at a line, which may take its time.
 * @param send gets what the filter has left of it @param giveBack called when it is refused; the player is told why
 */
export function checkLine(line: string, send: (filtered: string) => void, giveBack: () => void): void {
    const speaker = ownAttr(ATTR.id),
        // By the time of the answer another account may play.
        onAnswer = (filtered: string | null) => ownAttr(ATTR.id) === speaker && (filtered ? send(filtered) : giveBack()),
        isAsked = Config.CAN_REPLACE_CHAT
            ? checkInputReplace(line, MAX_CHAT_LENGTH, null, onAnswer)
            : checkInput(line, MAX_CHAT_LENGTH, null, ok => onAnswer(ok ? line : null));
    if (!isAsked) giveBack();
}

/** Whether the player may talk, and how much he has talked today. Only some platforms set limits. */
export class UserChatMgr {
    static get Ins(): UserChatMgr {
        return Ins(UserChatMgr);
    }

    /** Lines sent to each channel today. */
    private readonly sent = new Map<number, number>();

    constructor() {
        for (const event of [EVT_RELOGIN, EVT_SERVER_DAY]) Observer.addEventListener(event, () => this.sent.clear(), this);
    }

    isBanned(): boolean {
        return ownAttr(ATTR.talkBanned) !== 0;
    }

    canTalk(showTip = false): boolean {
        return !this.isBanned() || (showTip && ui.refuse(TEXT.youAreMuted));
    }

    countLine(channel: number): void {
        this.sent.set(channel, (this.sent.get(channel) ?? 0) + 1);
    }

    /** The channel takes no more lines of the player today. */
    isMaxTalk(channel: number): boolean {
        const limits: Record<number, typeof getMaxWorldTalkNum | undefined> = {
            [CHANNEL.world]: getMaxWorldTalkNum,
            [CHANNEL.guild]: getMaxFamilyTalkNum,
            [CHANNEL.crossServer]: getMaxCSTalkNum,
        };
        const limit = limits[channel]?.(Config.CUR_SDK_TYPE, ownAttr(ATTR.level), ownAttr(ATTR.vipLevel)) ?? -1;
        return limit >= 0 && (this.sent.get(channel) ?? 0) >= limit;
    }
}
