import { Ins } from '#core';
import { KeyTable, RowOf, type Row } from '#game';

const BOXES = 1;

/** A reward of the guild hunt. */
export class s_hunt_auction_item extends RowOf({
    id: 0,
    /** 1 treasure box, 2 hunt ranking, 4 daily ranking, 5 weekly ranking. */
    type: 0,
    /** From and to: hunt points of a box, ranks of the others. */
    param1: 0,
    param2: 0,
    reward_id_beg: 0,
    reward_id_end: 0,
    img: '',
    desc: '',
    desc1: '',
}) {}

export class s_hunt_auction extends KeyTable(s_hunt_auction_item) {
    static get Ins(): s_hunt_auction {
        return Ins(s_hunt_auction);
    }

    /** The boxes stand in rising order of their points. */
    private readonly obj = this.rowsBy('type');

    getItemArrByType(type: number): Row[] {
        return this.obj[type] ?? [];
    }

    /** The most points that a box covers. */
    getMaxPoint(): number {
        return this.look(this.getItemArrByType(BOXES).at(-1))?.param2 ?? 0;
    }

    /** The points of the first box. */
    getMinPoint(): number {
        return this.look(this.getItemArrByType(BOXES)[0])?.param1 ?? 0;
    }
}
