import { flag, i64, MsgRecord, u32, u8 } from '#core';
import { AUCTION, FML_AUCTION_RATE, s_auction_screening_type, s_gift, s_item_type, SerTimeMgr } from '#game';

/** The sub-menus with a rule of their own. Most are the source of their lots. */
export const AUCTION_MENU = {
    guildBattle: 1,
    guildBoss: 4,
    guildBuying: 6,
    guildCoop: 7,
    guildTasks: 8,
    personal: 10,
    guildRace: 11,
    guildContest: 16,
    proceeds: 98,
    own: 99,
} as const;

/** How the player stands with a lot that he has bid on. */
export const BID_STATE = { leading: 1, outbid: 2, won: 3 } as const;

const FILTER_BY_GIFT = 2;

/** What is sold: an item type in the personal market, elsewhere the first item of a gift. Type 0 for an empty gift. */
export function auctionGoods(giftId: number, isItemType: boolean): { type: number; count: number; name: string } {
    const { itemtype: type = 0, item_data: count = 0 } = isItemType
        ? { itemtype: giftId, item_data: 1 }
        : (s_gift.Ins.QueryImm(giftId)[0] ?? {});
    return { type, count, name: s_item_type.Ins.Query(type)?.name ?? '' };
}

/** A lot. Prices are premium money; `userId` is the highest bidder, `activityId` the sub-menu. */
export class AuctionItem extends MsgRecord({
    goodId: i64,
    giftId: i64,
    curPrice: u32,
    userId: i64,
    maxPrice: u32,
    activityId: u8,
    endTime: i64,
}) {
    get goods() {
        return auctionGoods(this.giftId, this.activityId === AUCTION_MENU.personal);
    }

    get goodName(): string {
        return this.goods.name;
    }

    /** Seconds to its end. */
    get lefTime(): number {
        return Math.max(0, this.endTime - SerTimeMgr.Ins.NowRelSec);
    }

    /** The first bid pays the start price; none is above the buy-out. */
    get nextBid(): number {
        return Math.min(
            this.maxPrice,
            this.userId ? Math.floor((this.curPrice * Math.round(FML_AUCTION_RATE * 100)) / 100) : this.curPrice,
        );
    }

    /** The value that a class of goods tests. */
    getRealType(classify: number): number {
        return s_auction_screening_type.Ins.Query(classify)?.filter_type === FILTER_BY_GIFT ? this.giftId : this.goods.type;
    }
}

/** A lot that was sold; `isLate` when it went to the highest bid at its end, not by a buy-out. */
export class AuctionLog extends MsgRecord({ giftId: i64, endTime: i64, isLate: flag, price: u32 }) {
    get goodName(): string {
        return auctionGoods(this.giftId, false).name;
    }

    /** The name in the personal market. */
    get goodNameEx(): string {
        return auctionGoods(this.giftId, true).name;
    }
}

/** A lot that the player has bid on; `state` is one of `BID_STATE`. */
export class MyAcutionLog extends MsgRecord({ logUid: i64, goodId: i64, giftId: i64, auctionType: u8, state: u8, price: u32 }) {
    get goods() {
        return auctionGoods(this.giftId, this.auctionType === AUCTION.personal);
    }

    get goodName(): string {
        return this.goods.name;
    }
}

/** The proceeds of one sale. */
export class MoneyItem extends MsgRecord({ idAward: i64, itemType: u32, moneyNum: u32, dealTime: i64, isGot: flag }) {}

/** What the lots of a guild sub-menu have brought today, and the player's share of it. */
export class AuctionShare extends MsgRecord({ subMenu: u8, total: u32, share: u32 }) {}
