import { Ins } from '#core';
import { KeyTable, RowOf, s_gift, type Row } from '#game';
import { s_hunt_auction_detail } from '#late';

/** Types of the rows for the hunt: its boxes, and the guilds' ranking. */
export const HUNT_AWARDS = { boxes: 1, guilds: 2 } as const;
/** Types of the rows for the mines' rankings. */
export const MINE_AWARDS = { day: 4, week: 5 } as const;

/** A reward of the guild hunt or of the mines. */
export class s_hunt_auction_item extends RowOf({
    id: 0,
    /** One of `HUNT_AWARDS` or `MINE_AWARDS`. */
    type: 0,
    /** From and to: hunt points of a box, ranks of the others. */
    param1: 0,
    param2: 0,
    reward_id_beg: 0,
    reward_id_end: 0,
    img: '',
    desc: '',
    desc1: '',
}) {
    /** The first item of each of its gifts. */
    get shownItems(): { itemtype: number; item_data: number }[] {
        const details = s_hunt_auction_detail.Ins;
        return Array.from({ length: this.reward_id_end - this.reward_id_beg + 1 }, (_, i) =>
            details.getGiftArrByType(this.reward_id_beg + i),
        )
            .flat()
            .flatMap(([id]) => {
                const { gift_id, num } = details.Query(id)!,
                    [first] = s_gift.Ins.QueryImm(gift_id);
                return first ? { itemtype: first.itemtype, item_data: first.item_data * num } : [];
            });
    }
}

export class s_hunt_auction extends KeyTable(s_hunt_auction_item) {
    static get Ins(): s_hunt_auction {
        return Ins(s_hunt_auction);
    }

    /** The boxes stand in rising order of their points. */
    private readonly obj = this.rowsBy('type');

    getItemArrByType(type: number): Row[] {
        return this.obj[type] ?? [];
    }

    ofType(type: number): s_hunt_auction_item[] {
        return this.views(this.getItemArrByType(type));
    }

    /** The most points that a box covers. */
    getMaxPoint(): number {
        return this.look(this.getItemArrByType(HUNT_AWARDS.boxes).at(-1))?.param2 ?? 0;
    }

    /** The points of the first box. */
    getMinPoint(): number {
        return this.look(this.getItemArrByType(HUNT_AWARDS.boxes)[0])?.param1 ?? 0;
    }
}
