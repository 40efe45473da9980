import { Ins } from '#core';
import { RowOf, TableOf, VQGuildMgr, type Row } from '#game';

export class s_auction_guild_activity_item extends RowOf({
    id: 0,
    /** Progress that brings the award. */
    prg: 0,
    aaid: 0,
    giftId: 0,
    giftNum: 0,
    guildLev: 0,
}) {}

/** Awards of guild activities that go to the auction, by the level of the player's guild. */
export class s_auction_guild_activity extends TableOf(s_auction_guild_activity_item) {
    static get Ins(): s_auction_guild_activity {
        return Ins(s_auction_guild_activity);
    }

    private readonly levels = this.rowsBy('aaid', 'guildLev');

    GetPrg(aaid: number): number[] {
        return this.own(aaid).map(row => this.look(row).prg);
    }

    GetGiftByPrg(aaid: number, progress: number): number {
        return this.look(this.own(aaid).find(row => this.look(row).prg === progress))?.giftId ?? 0;
    }

    /** What the next deeds of a guild bring: the goals above `from`, up to `to`. */
    reached(aaid: number, guildLev: number, from: number, to: number): s_auction_guild_activity_item[] {
        return (this.levels[aaid]?.[guildLev] ?? []).map(row => this.view(row)!).filter(({ prg }) => prg > from && prg <= to);
    }

    private own(aaid: number): Row[] {
        const guild = VQGuildMgr.Ins.GetMyGuildInfo();
        return (guild && this.levels[aaid]?.[guild.lev]) || [];
    }
}
