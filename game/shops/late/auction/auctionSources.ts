import { AUCTION_MENU, auctionGoods, AuctionMgr, BaseItemRenderer, GetWFdoorGif, MainCommon, partN, ui } from '#game';
import { s_auction_guild_activity, s_guild_battle, s_guild_up } from '#late';
import type { MaincityAuctionRuleTbl } from '#types';
import { TEXT } from '#texts';

interface Prize {
    gift: number;
    caption?: string;
}

/** A line of the rules page: where guild lots come from. */
export interface AuctionSource {
    title: string;
    prizes: Prize[];
}

const CELLS = 5;
const DOORS = [1, 2, 3, 4];
const COLOR = { open: 7631988, reached: 15009061 };
const STR_TASKS = [TEXT.lotSourcePurchases, TEXT.lotSourceHelps, TEXT.lotSourceTasks];
const STR_TITLES = [
    TEXT.lotsFromGuildBattle,
    TEXT.lotsFromGuildBosses,
    TEXT.lotsFromGuildPurchases,
    TEXT.lotsFromGuildHelps,
    TEXT.lotsFromGuildTasks,
];

function thresholds(subMenu: number, text: number): Prize[] {
    const progress = AuctionMgr.Ins.GetPrg(subMenu);
    return s_auction_guild_activity.Ins.GetPrg(subMenu).map(goal => ({
        gift: s_auction_guild_activity.Ins.GetGiftByPrg(subMenu, goal),
        caption: ui.text(text, goal, goal > progress ? COLOR.open : COLOR.reached, progress, goal),
    }));
}

/** The lines of the rules page. What depends on the guild's level is empty outside a guild. */
export function auctionSources(): AuctionSource[] {
    const nodes = [
        ...[1, 2].flatMap(side => DOORS.map(door => s_guild_battle.Ins.GetGiftIdEx(side, door, false) ?? 0)),
        ...DOORS.flatMap(row => DOORS.map(column => GetWFdoorGif(row, column))),
    ];
    // Many nodes hold the same gift.
    const battle = new Map(nodes.map(gift => [JSON.stringify(auctionGoods(gift, false)), gift]));
    const sources: Prize[][] = [
        [...battle.values()].map(gift => ({ gift })),
        [{ gift: s_guild_up.Ins.GetBossAuctionGift() }],
        ...[AUCTION_MENU.guildBuying, AUCTION_MENU.guildCoop, AUCTION_MENU.guildTasks].map((subMenu, i) =>
            thresholds(subMenu, STR_TASKS[i]),
        ),
    ];
    return sources.flatMap((all, i) => {
        const prizes = all.filter(prize => auctionGoods(prize.gift, false).type);
        const title = ui.text(STR_TITLES[i]);
        return Array.from({ length: Math.ceil(prizes.length / CELLS) || 1 }, (_, line) => ({
            title,
            prizes: prizes.slice(line * CELLS, (line + 1) * CELLS),
        }));
    });
}

export class AuctionSourceTbl extends BaseItemRenderer<MaincityAuctionRuleTbl, AuctionSource> {
    static skin = 'Maincity_auction_rule_tbl';

    override OnDataChg(): void {
        const { title, prizes } = this.data;
        ui.SetText(this.parts.source, title);
        ui.ShowCtrl(this.parts.none, !prizes.length);
        MainCommon.ShowGift(
            prizes.map(({ gift }) => auctionGoods(gift, false)).map(({ type, count }) => ({ itemtype: type, item_data: count })),
            CELLS,
            'reward',
            this.parts,
        );
        for (let i = 0; i < CELLS; i++) ui.SetTextFlow(partN(this.parts, 'task', i + 1), prizes[i]?.caption ?? '');
    }
}
