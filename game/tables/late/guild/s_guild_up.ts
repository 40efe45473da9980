import { Ins } from '#core';
import { KeyTable, RowOf, VQGuildMgr } from '#game';

/** A guild level. */
export class s_guild_up_item extends RowOf({
    id: 0,
    max_member: 0,
    /** Points that lead from the level below to this one. */
    up_point: 0,
    max_god_power: 0,
    up_auction_gift: 0,
    up_auction_gift_num: 0,
    boss_auction_gift: 0,
    boss_auction_gift_num: 0,
}) {}

/** Levels outside the table read its first or last row. */
export class s_guild_up extends KeyTable(s_guild_up_item) {
    static get Ins(): s_guild_up {
        return Ins(s_guild_up);
    }

    GetMaxMember(lev: number): number {
        return this.clamped(lev)?.max_member ?? 0;
    }

    /** Points to rise from a level. */
    GetUpPoint(lev: number): number {
        return this.clamped(lev + 1)?.up_point ?? 0;
    }

    /** What is auctioned when the player's guild rises. */
    GetUpAuctionGift(): number {
        const guild = VQGuildMgr.Ins.GetMyGuildInfo();
        return (guild && this.Query(guild.lev + 1)?.up_auction_gift) || 0;
    }

    GetBossAuctionGift(): number {
        const guild = VQGuildMgr.Ins.GetMyGuildInfo();
        return (guild && this.Query(guild.lev)?.boss_auction_gift) || 0;
    }

    private clamped(lev: number): s_guild_up_item | undefined {
        return this.Query(Math.min(this.DicNum, Math.max(1, lev)));
    }
}
