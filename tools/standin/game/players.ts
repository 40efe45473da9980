// Everybody on a server as others see them: the simulated players of `people.ts` and the roles of real accounts.
import {
    ATTR,
    CARD_ATTR,
    CARD_KIND,
    DAY_SECONDS,
    DECORATION,
    FOLLOWER_SLOTS,
    HOUR_SECONDS,
    ML_FORMATION_MAX_NUM,
    s_card,
    ToptenzLookInfo,
    ToptenzUserInfo,
    ToptenzUserTraCard,
    TraCardLookItem,
} from '#game';
import { baseCardOf, cardAttr, cardOf, hasEnded, ownerOf, placedCards, plainPower, slotOf, type Card } from './cards';
import { Connection } from './Connection';
import { decorationsOf } from './decorations';
import { beforeLogin, eachMinute, hook } from './hooks';
import { jobOf } from './jobs';
import { isPersonOnline, people, personOf, tiesOf, type Person } from './people';
import type { Realm } from './Realm';
import { attr, LOOK_JOB } from './role';
import { roleState } from './state';

export interface Player {
    id: number;
    server: number;
    name: string;
    /** 1 male, 2 female. */
    sex: number;
    level: number;
    power: number;
    vip: number;
    /** Job, sex and face, as `ATTR.look` has them. */
    look: number;
    jobStage: number;
    /** What he wears, by `CARD_KIND`. */
    looks: Record<number, { card: number; rank: number }>;
    /** Card types of his main formation by battle slot, from 0. */
    cards: number[];
    /** Of a real player: with it the rules read and change his role, whether he plays now or not. */
    role?: Connection;
}

/** Kinds of looks that others see. */
const SHOWN_KINDS = Object.values(CARD_KIND).filter(kind => kind >= CARD_KIND.wing && kind <= CARD_KIND.headRing);

/** What a role wears, by `CARD_KIND`. */
export function wornLooks(c: Connection): Player['looks'] {
    const worn = SHOWN_KINDS.flatMap(kind => {
        const card = cardOf(c, slotOf(c, kind).worn);
        return card && !hasEnded(c, card)
            ? [[kind, { card: card.TypeID, rank: cardAttr(baseCardOf(c, kind) ?? card, CARD_ATTR.rank) }]]
            : [];
    });
    return Object.fromEntries(worn);
}

/** Power and rank of a kind of looks, whichever is worn: those of the card that carries the rank. Nothing until the kind opens. */
export function trainedOf({ role, level, looks }: Player, kind: number): { power: number; rank: number } | undefined {
    if (role) {
        const base = level >= s_card.Ins.GetActivateLev(kind) && baseCardOf(role, kind);
        return base ? { power: cardAttr(base, CARD_ATTR.power), rank: cardAttr(base, CARD_ATTR.rank) } : undefined;
    }
    const rank = looks[kind]?.rank;
    return rank ? { power: plainPower(s_card.Ins.QuerySkinSelf(kind)!.id, rank), rank } : undefined;
}

/** A real player's role as others see it now. */
export function playerOf(c: Connection): Player {
    const cards = Array<number>(ML_FORMATION_MAX_NUM).fill(0),
        look = attr(c, ATTR.look);
    for (const [pos, card] of placedCards(c)) cards[pos - 1] = card.TypeID;
    return {
        id: c.role.id,
        server: c.serverId,
        name: c.role.name,
        sex: ((Math.floor(look / LOOK_JOB) + 1) % 2) + 1,
        level: attr(c, ATTR.level),
        power: attr(c, ATTR.battlePower),
        vip: attr(c, ATTR.vipLevel),
        look,
        jobStage: jobOf(c).stage,
        looks: wornLooks(c),
        cards,
        role: c,
    };
}

/** The role with this id, if a real player has it. While he plays, changes reach his client. */
export function roleOf(r: Realm, id: number): Connection | undefined {
    const account = r.store.byId(Math.floor(id / 100)),
        server = id % 100;
    if (account?.roles[server]?.id !== id) return undefined;
    const playing = r.standIn.players().find(c => c.role.id === id);
    if (playing) return playing;
    const absent = new Connection(r.standIn, null, server);
    absent.account = account;
    return absent;
}

/** A real player's card, with his role. */
export function findCard(r: Realm, uid: number): { role: Connection; card: Card } | undefined {
    const role = roleOf(r, ownerOf(uid)),
        card = role && cardOf(role, uid);
    return card && { role, card };
}

/** Anybody by the id that records carry. */
export function findPlayer(r: Realm, id: number): Player | undefined {
    const role = personOf(id) ? undefined : roleOf(r, id);
    return role ? playerOf(role) : personOf(id);
}

/** The roles of real players on a server, whether they play now or not. */
export function rolesOn(r: Realm, server = r.serverId): Connection[] {
    return r.store.playersOf(server).flatMap(account => roleOf(r, account.roles[server].id) ?? []);
}

/** The clients that play on a server now: `for (const c of playingOn(r)) c.send(...)`. */
export function playingOn(r: Realm): Connection[] {
    return r.standIn.players().filter(c => c.serverId === r.serverId);
}

/** Everybody on a server, real and simulated. */
export function playersOn(r: Realm, server = r.serverId): Player[] {
    return [...rolesOn(r, server).map(playerOf), ...people(server)];
}

/** A player who has lost his connection is away until he is back. */
export function isOnline(r: Realm, player: Player): boolean {
    return player.role ? !!player.role.socket && !player.role.lostAt : isPersonOnline(r, player as Person);
}

const played = roleState('played', c => ({ last: c.now }));
const notePlayed = (c: Connection) => {
    if (!c.lostAt) played(c).last = c.now;
};
beforeLogin(notePlayed);
eachMinute(notePlayed);

/** When a player was last here, in seconds. */
export function lastOnline(r: Realm, player: Player): number {
    if (isOnline(r, player)) return r.now;
    if (player.role) return played(player.role).last;
    const { awaySince } = tiesOf(r, player.id);
    if (awaySince) return awaySince;
    const left = r.store.clock.midnight - DAY_SECONDS + ((player as Person).hours[1] % 24) * HOUR_SECONDS;
    return left > r.now ? left - DAY_SECONDS : left;
}

// Records

/** Adds what a feature knows of any player to the records about him, such as the name of his guild. */
export const describesPlayers = hook<[player: Player], Partial<ToptenzUserInfo>, Realm>();

/** What others see of a real player beside his cards' types: the plate under his name, and how his pet looks and is called. */
function ownMarks(role: Connection): Partial<ToptenzUserInfo> {
    const placed = new Map(placedCards(role)),
        pet = FOLLOWER_SLOTS.pet.map(slot => placed.get(slot + 1)).find(Boolean);
    return {
        decoration_card: decorationsOf(role).worn[DECORATION.plate] ?? 0,
        petName: pet?.name ?? '',
        flag: pet ? cardAttr(pet, CARD_ATTR.variantLook) : 0,
    };
}

/** Simulated players rise with their level. */
function headRankOf({ role, level }: Player): number {
    const head = role && baseCardOf(role, CARD_KIND.headTitle);
    return head ? cardAttr(head, CARD_ATTR.rank) : 1 + Math.floor(level / 10);
}

/** The record from which the client draws another player's team. `more` sets further fields. */
export function userInfo(r: Realm, player: Player, more: Partial<ToptenzUserInfo> = {}): ToptenzUserInfo {
    const { id, level, name, power, look, vip, jobStage, cards, looks } = player,
        type = (kind: number) => looks[kind]?.card ?? 0,
        rank = (kind: number) => looks[kind]?.rank ?? 0,
        K = CARD_KIND;
    return ToptenzUserInfo.of({
        idRole: id,
        u8UserLev: level,
        szName: name,
        nBattlePower: power,
        u32LookFace: look,
        u8Vip: vip,
        jobQuality: jobStage,
        forCards: cards,
        trainCard: ToptenzUserTraCard.of({
            nRideTypeId: type(K.mount),
            u8RideRank: rank(K.mount),
            nWingTypeId: type(K.wing),
            u8WingRank: rank(K.wing),
            nTitleTypeId: type(K.title),
            nFashionTypeId: type(K.dress),
            nMagWeaponTypeId: type(K.talisman),
            u8MagWeaponRank: rank(K.talisman),
            nGodWeaponTypeId: type(K.weapon),
            uGodWeaponRank: rank(K.weapon),
            nGodFormationTypeId: type(K.formation),
            uGodFormationRank: rank(K.formation),
            nStateTypeId: type(K.state),
            uStateRank: rank(K.state),
            nBeastTypeId: type(K.beast),
            uBeastRank: rank(K.beast),
            nLineageTypeId: type(K.lineage),
            uLineageRank: rank(K.lineage),
            nMaidTypeId: type(K.maid),
            uMaidRank: rank(K.maid),
            nWarBookTypeId: type(K.warBook),
            uWarBookRank: rank(K.warBook),
            nGodSpearTypeId: type(K.godSpear),
            uGodSpearRank: rank(K.godSpear),
            nSpArmorTypeId: type(K.specialArmour),
            uSpArmorRank: rank(K.specialArmour),
            ringRank: headRankOf(player),
            nGloryTypeId: type(K.headRing),
            nGloryTimeLimit: type(K.headRing) && r.now + DAY_SECONDS,
        }),
        ...(player.role && ownMarks(player.role)),
        ...Object.assign({}, ...describesPlayers.run(r, player)),
        ...more,
    });
}

/** The looks of a player in a ranking: those of the card kinds asked for, or all. */
export function lookInfo({ name, look, vip, looks, cards }: Player, kinds: readonly number[] = []): ToptenzLookInfo {
    const placed = [CARD_KIND.mercenary, CARD_KIND.godMercenary].map(kind => ({
        cardType: kind,
        typeId: cards.find(card => s_card.Ins.Query(card)?.mainType === kind) ?? 0,
        rankLev: 1,
    }));
    const worn = [
        ...Object.entries(looks).map(([kind, { card, rank }]) => ({ cardType: +kind, typeId: card, rankLev: rank })),
        ...placed.filter(it => it.typeId),
    ];
    return ToptenzLookInfo.of({
        szName: name,
        u32LookFace: look,
        u8Vip: vip,
        trainCards: worn.filter(it => !kinds.length || kinds.includes(it.cardType)).map(it => TraCardLookItem.of({ ...it, soulLev: 0 })),
    });
}
