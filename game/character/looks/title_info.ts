import { Ins } from '#core';
import { VQDataMgrBase, type Row } from '#game';

/** How large the badge of a rank is over a head. */
export class title_info extends VQDataMgrBase {
    static get Ins(): title_info {
        return Ins(title_info);
    }

    override parseItem(row: Row): void {
        const { type, rank, scale } = row as unknown as { type: number; rank: number; scale: number };
        this.dicData[100 * type + rank] = scale;
    }

    /** @param type see `TITLE_KIND` */
    GetScale(type: number, rank: number): number {
        return (type && rank && this.dicData[100 * type + rank]) || 1;
    }
}
