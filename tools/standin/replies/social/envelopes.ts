import { ATTR } from '#game';
import { MsgVX2, MsgVX3 } from '#late';
import { command, on } from '../../game/answers';
import {
    beginRain,
    giveGuildEnvelope,
    grabAllEnvelopes,
    grabEnvelope,
    grabGuildEnvelope,
    openRainEnvelope,
    passEnvelopes,
    raiseGuildEnvelope,
    sendEnvelopes,
    sendGuildEnvelope,
    sendGuildEnvelopes,
    throwEnvelope,
} from '../../game/envelopes';
import { guildsOf } from '../../game/guilds';
import { atNewDay } from '../../game/hooks';
import { onPurchase } from '../../game/payment';
import { findPeople } from '../../game/people';
import { findPlayer, playerOf } from '../../game/players';
import { setAttr } from '../../game/role';
import { daily, eachServerMinute } from '../../game/schedule';

/** Rows of `s_red_envelope`: for the leader, and for a payment. */
const ENVELOPE = { leader: 1, payment: 2 };
/** The kind that tells of recruited gods; the other one belongs to the first of the arena. */
const ENVELOPE_FOR_GODS = 1;
/** Simulated players throw envelopes for the server so often, and one for their guild in this minute of some hours. */
const SERVER_MINUTES = 15,
    GUILD_MINUTE = 40,
    GUILD_HOURS = 3;

on(MsgVX3.ServerRedEnvelopeReq, sendEnvelopes);
on(MsgVX2.GetServerRedEnvelopeReq, grabEnvelope);
on(MsgVX3.SeverRedOneKeyGetReq, grabAllEnvelopes);
on(MsgVX2.OpenRainEnvelopeReq, openRainEnvelope);
on(MsgVX3.GuildRedEnvelopeReq, sendGuildEnvelopes);
on(MsgVX3.GuildRedEnvelopeGetReq, grabGuildEnvelope);
on(MsgVX3.GuildRedEnvelopeSendReq, sendGuildEnvelope);
on(MsgVX3.GuildRedEnvelopeLevelUpReq, raiseGuildEnvelope);

atNewDay(c => setAttr(c, ATTR.guildEnvelopesGrabbed, 0));
for (const time of ['12:30', '20:30'] as const) daily(time, beginRain);
onPurchase(c => giveGuildEnvelope(c, playerOf(c), ENVELOPE.payment));

eachServerMinute((r, minutes) => {
    passEnvelopes(r);
    const minute = Math.floor(r.now / 60);
    if (minutes > 1) return;
    const here = findPeople(r, { online: true });
    if (minute % SERVER_MINUTES === SERVER_MINUTES - 1 && here.length)
        throwEnvelope(r, here[minute % here.length].name, ENVELOPE_FOR_GODS, minute % 2 ? 1 : 5);
    if (minute % 60 !== GUILD_MINUTE) return;
    const hour = Math.floor(minute / 60);
    for (const guild of guildsOf(r)) {
        const member = findPlayer(r, guild.members[hour % guild.members.length].id);
        if ((hour + guild.id) % GUILD_HOURS === 0 && member && !member.role) giveGuildEnvelope(r, member, ENVELOPE.payment, true);
    }
});

/** Brings two envelopes: one for the whole server falls, one for the own guild waits to be sent. */
command('envelope', c => {
    const [somebody] = findPeople(c, { online: true }, 1);
    throwEnvelope(c, somebody.name, 1, 1);
    throwEnvelope(c, somebody.name, 2, 5);
});
command('guildenvelope', c => giveGuildEnvelope(c, playerOf(c), ENVELOPE.leader));
command('rain', beginRain);
