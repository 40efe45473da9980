// The auction house: its lots, which anybody may add, and what it keeps for the players.
import { AUCTION, AUCTION_MENU, AuctionItem, HOUR_SECONDS, type AuctionLog, type MoneyItem, type MyAcutionLog } from '#game';
import { MsgVX, s_auction_guild_activity, s_guild_up } from '#late';
import type { Connection } from './Connection';
import { dayOfGuild, onGuildRise, ownGuild, type Guild } from './guilds';
import type { Amount } from './items';
import { playingOn } from './players';
import type { Realm } from './Realm';
import { serverState } from './state';

export type Lot = Pick<AuctionItem, 'goodId' | 'giftId' | 'curPrice' | 'userId' | 'maxPrice' | 'activityId' | 'endTime'> & {
    type: number;
    seller: number;
    /** Only its members see and buy the lot. */
    guild?: number;
};
export type Bid = Pick<MyAcutionLog, 'logUid' | 'goodId' | 'giftId' | 'auctionType' | 'state' | 'price'>;
export type Sale = Pick<AuctionLog, 'giftId' | 'endTime' | 'isLate' | 'price'> & Pick<Lot, 'type' | 'guild'> & { subMenu: number };
export type Proceeds = Pick<MoneyItem, 'idAward' | 'itemType' | 'moneyNum' | 'dealTime' | 'isGot'>;

/** What the house keeps for one player, who may be away: `owed` is handed over as soon as he plays. */
export interface Ledger {
    bids: Bid[];
    proceeds: Proceeds[];
    owed: Amount[];
    hasNewOutbid?: boolean;
}

const LOT_SECONDS = 8 * HOUR_SECONDS;
/** Lots that a guild has won begin at one low price. */
const SPOILS_PRICE = 20;

export const houseOf = serverState('auction', () => ({
    lastId: 0,
    lots: [] as Lot[],
    sales: [] as Sale[],
    ledgers: {} as Record<number, Ledger>,
}));

export const isFor = (c: Connection, { guild }: Pick<Lot, 'guild'>) => !guild || ownGuild(c)?.id === guild;

export function showLot(r: Realm, lot: Lot, isNew = false): void {
    for (const player of playingOn(r))
        if (isFor(player, lot)) player.send(MsgVX, 149, lot.type, AuctionItem.of(lot), isNew && player.role.id !== lot.seller);
}

export function addLot(r: Realm, lot: Omit<Lot, 'goodId' | 'userId' | 'endTime'>, isNew = !!lot.seller): void {
    const added = { ...lot, goodId: ++houseOf(r).lastId, userId: 0, endTime: r.now + LOT_SECONDS };
    houseOf(r).lots.push(added);
    showLot(r, added, isNew);
}

/** A deed of a guild brings it lots of its own. @param subMenu one of `AUCTION_MENU` */
export function addSpoils(r: Realm, guild: Guild, subMenu: number, giftId: number, count: number): void {
    const lot = { type: AUCTION.guild, activityId: subMenu, giftId, curPrice: SPOILS_PRICE, maxPrice: 5 * SPOILS_PRICE };
    for (let i = 0; i < count; i++) addLot(r, { ...lot, seller: 0, guild: guild.id }, true);
}

onGuildRise((r, guild) => {
    const { up_auction_gift = 0, up_auction_gift_num = 0 } = s_guild_up.Ins.Query(guild.level) ?? {};
    addSpoils(r, guild, AUCTION_MENU.guildTasks, up_auction_gift, up_auction_gift_num);
});

/** Deeds of members: enough of them in a day bring the guild lots. @param subMenu one of `AUCTION_MENU` */
export function addGuildDeeds(r: Realm, guild: Guild, subMenu: number, count = 1): void {
    const deeds = (dayOfGuild(r, guild).deeds ??= {}),
        before = deeds[subMenu] ?? 0;
    deeds[subMenu] = before + count;
    for (const { giftId, giftNum } of s_auction_guild_activity.Ins.reached(subMenu, guild.level, before, before + count))
        addSpoils(r, guild, subMenu, giftId, giftNum);
}
