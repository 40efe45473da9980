// Red envelopes: those that all players of a server may grab, the rain, and those of guilds.
import { ATTR, DAY_SECONDS, GAIN, ITEM, VIP_RIGHT } from '#game';
import {
    DropHbData,
    MsgVX2,
    MsgVX3,
    RAIN_ENVELOPES,
    REHistoryInfo,
    REInfo,
    s_red_envelope,
    s_red_envelope_lev_up,
    s_server_red_envelope,
} from '#late';
import type { Connection } from './Connection';
import { findGuild, guildOf, onGuildChanged, playingIn, type Guild } from './guilds';
import { grant, pay, type Amount } from './items';
import { findPlayer, playingOn, type Player } from './players';
import type { Realm } from './Realm';
import { attr, setAttr, vipRight } from './role';
import { dailyState, roleState, serverState, tells } from './state';

const LIFE = 600,
    SHARES = 8;
const RAIN_SECONDS = 300;
/** Kinds of gifts by which the client counts. */
const GIFT = { rain: 1, server: 2 };

const part = (r: Realm, from: number, to: number) => from + (to - from) * r.random();

// Of the server

interface Envelope {
    id: number;
    kind: number;
    param: number;
    card: number;
    name: string;
    ends: number;
    /** Ids of those who had a share. */
    takers: number[];
}

const thrown = serverState('envelopes', () => ({ last: 0, list: [] as Envelope[] }));
const today = dailyState('envelopes', () => ({ grabbed: 0, rain: 0 }));

const dropOf = ({ id, kind, param, card, name, ends }: Envelope, bIsShow: boolean) =>
    DropHbData.of({ bIsShow, hbid: id, nType: kind, nParam1: param, nParam2: card, username: name, time: ends });

/** An envelope for everybody, in the name of a player: a row of `s_server_red_envelope`. */
export function throwEnvelope(r: Realm, name: string, kind: number, param: number, card = 0): void {
    const state = thrown(r),
        envelope: Envelope = { id: ++state.last, kind, param, card, name, ends: r.now + LIFE, takers: [] };
    state.list = [...state.list.filter(it => it.ends > r.now), envelope];
    for (const c of playingOn(r)) c.send(MsgVX3, 221, dropOf(envelope, true));
}

const grabbable = (c: Connection) =>
    thrown(c).list.filter(it => it.ends > c.now && it.takers.length < SHARES && !it.takers.includes(c.role.id));

export function sendEnvelopes(c: Connection): void {
    c.send(
        MsgVX3,
        220,
        grabbable(c).map(it => dropOf(it, false)),
    );
}

/** Takes a share, as long as the day's limit or a ticket allows. With a ticket it doesn't count, so that a raised limit brings more. */
function takeShare(c: Connection, envelope: Envelope): Amount | undefined {
    const count = today(c);
    if (count.grabbed < vipRight(c, VIP_RIGHT.envelopes)) count.grabbed++;
    else if (!pay(c, [[ITEM.serverEnvelopeTicket, 1]])) return undefined;
    envelope.takers.push(c.role.id);
    const row = s_server_red_envelope.Ins.QueryByType(envelope.kind, envelope.param);
    return [row?.item_type ?? ITEM.giftMoney, Math.ceil((row?.item_num ?? 100) * part(c, 0.1, 0.4))];
}

export function grabEnvelope(c: Connection, id: number): void {
    const envelope = grabbable(c).find(it => it.id === id),
        share = envelope && takeShare(c, envelope);
    if (share) grant(c, [share], GAIN.envelope);
    c.send(MsgVX2, 217, !!share, thrown(c).list.find(it => it.id === id)?.kind ?? 0);
}

export function grabAllEnvelopes(c: Connection): void {
    const shares = grabbable(c).flatMap(it => [takeShare(c, it)].filter(share => !!share));
    if (shares.length) grant(c, shares, GAIN.awardWindow);
    c.send(MsgVX3, 222);
}

// The rain

const rain = serverState('envelopeRain', () => ({ number: 0, begins: 0, ends: 0 }));
/** How many a role has opened in the last rain that it saw. */
const opened = roleState('envelopeRain', () => ({ rain: 0, count: 0 }));

const openedNow = (c: Connection) => (opened(c).rain === rain(c).number ? opened(c).count : 0);

tells(MsgVX2, 219, (c, tell) => {
    tell(GIFT.rain, openedNow(c), today(c).rain);
    tell(GIFT.server, 0, today(c).grabbed);
});
tells(MsgVX2, 218, (c, tell) => {
    const { begins, ends } = rain(c);
    if (ends > c.now) tell(GIFT.rain, begins, ends);
});

export function beginRain(r: Realm): void {
    Object.assign(rain(r), { number: rain(r).number + 1, begins: r.now, ends: r.now + RAIN_SECONDS });
}

export function openRainEnvelope(c: Connection): void {
    const count = openedNow(c);
    if (rain(c).ends <= c.now || count >= RAIN_ENVELOPES || today(c).rain >= vipRight(c, VIP_RIGHT.rainShares)) return;
    Object.assign(opened(c), { rain: rain(c).number, count: count + 1 });
    today(c).rain++;
    grant(c, [[ITEM.giftMoney, Math.ceil(part(c, 20, 120))]], GAIN.envelope);
    c.send(MsgVX2, 220);
}

// Of guilds

interface Share {
    id: number;
    money: number;
    extra: number;
}

interface GuildEnvelope {
    id: number;
    guild: number;
    owner: number;
    /** Row of `s_red_envelope`. */
    type: number;
    level: number;
    isSent: boolean;
    sendsAt: number;
    ends: number;
    shares: Share[];
}

const ofGuilds = serverState('guildEnvelopes', () => ({ last: 0, list: [] as GuildEnvelope[] }));

const mostShares = ({ type }: GuildEnvelope) => s_red_envelope.Ins.Query(type)?.defaultnum ?? 0;
const taken = ({ shares }: GuildEnvelope) => [0, 0].map((_, i) => shares.reduce((sum, it) => sum + (i ? it.extra : it.money), 0));

function contentOf({ type, level }: GuildEnvelope): { money: number; extra: number; item: number } {
    const raised = level ? s_red_envelope_lev_up.Ins.QueryByLev(level) : undefined;
    return {
        money: raised?.red_num1 ?? s_red_envelope.Ins.Query(type)?.totalmoney ?? 0,
        extra: raised?.red_num2 ?? 0,
        item: raised?.red_item2 ?? 0,
    };
}

const recordOf = (c: Connection, it: GuildEnvelope) =>
    REInfo.of({
        id64RedEnvelope: it.id,
        id64Owner: it.owner,
        u8SrcType: it.type,
        u8State: Number(it.isSent),
        nAutoSendTime: it.sendsAt,
        nEndTime: it.ends,
        u8UserAmountGot: it.shares.length,
        bMeGot: it.shares.some(share => share.id === c.role.id),
        u8Level: it.level,
        u32ArrayGetItemNum: taken(it),
    });

const historyOf = (r: Realm, it: GuildEnvelope) =>
    it.shares.map(({ id, money, extra }) => {
        const player = findPlayer(r, id);
        return REHistoryInfo.of({ sName: player?.name, u32LookFace: player?.look, uid: id, u32ArrayGotNum: [money, extra] });
    });

/** An envelope goes out by itself after a day, and ends after two. */
const timesFrom = (now: number) => ({ sendsAt: now + DAY_SECONDS, ends: now + 2 * DAY_SECONDS });

/** An envelope that its owner hasn't sent doesn't end as long as he has no guild. */
const hasEnded = (r: Realm, { guild, ends }: GuildEnvelope) => !!guild && ends <= r.now;

/** Gives somebody an envelope for his guild: a row of `s_red_envelope`. */
export function giveGuildEnvelope(r: Realm, owner: Player, type: number, isSent = false): void {
    const guild = guildOf(r, owner.id),
        state = ofGuilds(r);
    if (!guild) return;
    const envelope = {
        id: ++state.last,
        guild: guild.id,
        owner: owner.id,
        type,
        level: 0,
        isSent,
        ...timesFrom(r.now),
        shares: [],
    };
    state.list = [...state.list.filter(it => !hasEnded(r, it)), envelope];
    tell(r, guild, envelope);
}

// What a player hasn't sent yet goes with him to his next guild.
onGuildChanged(c => {
    const guild = guildOf(c, c.role.id);
    for (const it of ofGuilds(c).list) {
        if (it.owner !== c.role.id || it.isSent || hasEnded(c, it)) continue;
        Object.assign(it, { guild: guild?.id ?? 0, ...timesFrom(c.now) });
        if (guild) tell(c, guild, it);
    }
});

function tell(r: Realm, guild: Guild, envelope: GuildEnvelope): void {
    for (const c of playingIn(r, guild)) c.send(MsgVX3, 224, recordOf(c, envelope));
}

/** A share of what is left; the last one takes the rest. */
function takeGuildShare(r: Realm, envelope: GuildEnvelope, id: number): Share {
    const left = mostShares(envelope) - envelope.shares.length,
        { money, extra } = contentOf(envelope),
        [gone, goneExtra] = taken(envelope),
        luck = part(r, 0.4, 1.6);
    const cut = (rest: number) => (left === 1 ? rest : Math.max(1, Math.min(rest - left + 1, Math.round((rest / left) * luck))));
    const share = { id, money: cut(money - gone), extra: extra && cut(extra - goneExtra) };
    envelope.shares.push(share);
    return share;
}

const ownEnvelope = (c: Connection, id: number) =>
    ofGuilds(c).list.find(it => it.id === id && it.guild === guildOf(c, c.role.id)?.id && it.ends > c.now);

export function sendGuildEnvelopes(c: Connection): void {
    const guild = guildOf(c, c.role.id)?.id;
    c.send(
        MsgVX3,
        223,
        ofGuilds(c)
            .list.filter(it => it.guild === guild && it.ends > c.now)
            .map(it => recordOf(c, it)),
    );
}

export function grabGuildEnvelope(c: Connection, id: number): void {
    const envelope = ownEnvelope(c, id);
    if (!envelope?.isSent) return;
    const grabbed = attr(c, ATTR.guildEnvelopesGrabbed),
        hadOne = envelope.shares.some(it => it.id === c.role.id);
    let isGot = false;
    if (!hadOne && envelope.shares.length < mostShares(envelope)) {
        // The owner's share is free, and none of the day's grabs; nor is one with a ticket, so that a raised limit brings more.
        const isOwn = envelope.owner === c.role.id,
            counts = !isOwn && grabbed < vipRight(c, VIP_RIGHT.guildEnvelopes);
        isGot = isOwn || counts || pay(c, [[ITEM.guildEnvelopeTicket, 1]]);
        if (isGot) {
            const { money, extra } = takeGuildShare(c, envelope, c.role.id),
                { item } = contentOf(envelope);
            if (counts) setAttr(c, ATTR.guildEnvelopesGrabbed, grabbed + 1);
            grant(c, [[ITEM.premiumMoney, money], ...(extra ? [[item, extra] as const] : [])], GAIN.toasts);
        }
    }
    c.send(MsgVX3, 225, isGot ? 0 : 1, envelope.id, envelope.shares.length, taken(envelope));
    c.send(MsgVX3, 228, historyOf(c, envelope));
}

export function sendGuildEnvelope(c: Connection, id: number): void {
    const envelope = ownEnvelope(c, id);
    if (!envelope || envelope.owner !== c.role.id) return;
    const isNew = !envelope.isSent;
    c.send(MsgVX3, 226, isNew ? 0 : 1, id, envelope.level, envelope.shares.length);
    if (isNew) publish(c, envelope);
}

function publish(r: Realm, envelope: GuildEnvelope): void {
    envelope.isSent = true;
    const guild = findGuild(r, envelope.guild);
    if (guild) tell(r, guild, envelope);
}

export function raiseGuildEnvelope(c: Connection, id: number): void {
    const envelope = ownEnvelope(c, id),
        next = envelope && s_red_envelope_lev_up.Ins.QueryByLev(envelope.level + 1);
    if (!next || envelope.owner !== c.role.id || envelope.isSent || !pay(c, [[next.cost_item, next.cost_num]])) return;
    envelope.level++;
    c.send(MsgVX3, 227, recordOf(c, envelope));
}

/** What members do by the clock: they take their shares, and forgotten envelopes go out by themselves. */
export function passEnvelopes(r: Realm): void {
    for (const envelope of ofGuilds(r).list) {
        if (!envelope.isSent && envelope.guild && r.now >= envelope.sendsAt) publish(r, envelope);
        const guild = findGuild(r, envelope.guild),
            next = guild?.members.find(({ id }) => !findPlayer(r, id)?.role && !envelope.shares.some(it => it.id === id));
        if (!envelope.isSent || !guild || !next || envelope.shares.length >= mostShares(envelope)) continue;
        takeGuildShare(r, envelope, next.id);
    }
}
