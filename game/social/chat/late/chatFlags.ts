import { Ins } from '#core';
import { CHANNEL, ChatInfoMgr, EVT_CHAT_LINE, EVT_GUILD_LEFT, EVT_MATE, FLAG, FlagBase, VQGuildMgr, type FlagTriggers } from '#game';
import { MarriageMgr, VQCSChatMgr } from '#late';

/** By channel: the guild or the spouse has said something that the player hasn't seen. */
export class ChatFlag extends FlagBase {
    static get Ins(): ChatFlag {
        return Ins(ChatFlag);
    }

    override flagID = FLAG.chat;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_CHAT_LINE, EVT_GUILD_LEFT, EVT_MATE] };
    }

    override UpdateOp(): void {
        const chat = ChatInfoMgr.Ins;
        this.Set(!!VQGuildMgr.Ins.GetMyGuildId() && chat.hasUnseen(CHANNEL.guild), CHANNEL.guild);
        this.Set(MarriageMgr.Ins.isMarried() && chat.hasUnseen(CHANNEL.couple), CHANNEL.couple);
    }
}

/** The chat of all servers has new lines. */
export class CSChatFlag extends FlagBase {
    static get Ins(): CSChatFlag {
        return Ins(CSChatFlag);
    }

    override flagID = FLAG.csChat;

    override UpdateOp(): void {
        this.Set(VQCSChatMgr.Ins.GetNeedRefresh());
    }

    /** The player looks at the channel. */
    SetAllFlag(): void {
        if (VQCSChatMgr.Ins.GetNeedRefresh()) VQCSChatMgr.Ins.SetNeedRefresh(false);
    }
}
