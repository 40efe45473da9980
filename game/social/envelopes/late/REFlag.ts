import { Ins } from '#core';
import {
    ATTR,
    EVT_GUILD_ENVELOPE_CHANGED,
    EVT_GUILD_ENVELOPE_REMOVED,
    EVT_GUILD_ENVELOPES,
    EVT_GUILD_INFO,
    EVT_GUILD_LEFT,
    FLAG,
    FlagBase,
    ITEM,
    VQGuildMgr,
    type FlagTriggers,
} from '#game';
import { canGrabGuild, RedEnvelopeMgr } from '#late';

/** Keys of the red envelopes' dot. */
export const ENVELOPE_DOT = { toSend: 1, toGrab: 2 } as const;

/** The player has an envelope to send, or may grab a share of one. */
export class REFlag extends FlagBase {
    static get Ins(): REFlag {
        return Ins(REFlag);
    }

    /** The envelopes are asked for once the guild is known. */
    static atLogin(): void {
        RedEnvelopeMgr.Ins.query();
    }

    override flagID = FLAG.redEnvelope;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ITEM.guildEnvelopeTicket, ATTR.guildEnvelopesGrabbed, ATTR.vipLevel],
            events: [EVT_GUILD_ENVELOPES, EVT_GUILD_ENVELOPE_CHANGED, EVT_GUILD_ENVELOPE_REMOVED, EVT_GUILD_LEFT, EVT_GUILD_INFO],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!VQGuildMgr.Ins.GetMyGuildId()) return;
        const mgr = RedEnvelopeMgr.Ins;
        mgr.query();
        const own = mgr.GetMyREInfos(),
            sent = [...own, ...mgr.GetGotREInfos()].filter(it => it.u8State && it.IsEffect());
        this.Set(
            own.some(it => !it.u8State),
            ENVELOPE_DOT.toSend,
        );
        this.Set(
            sent.some(it => !it.bMeGot && !it.isEmpty && canGrabGuild(it)),
            ENVELOPE_DOT.toGrab,
        );
    }
}
