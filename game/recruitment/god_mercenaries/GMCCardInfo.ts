import { GMC_CARD_OPEN_MAX, s_map } from '#game';

/** The reward cards of one run through a god mercenaries' copy. */
export class GMCCardInfo {
    /** What the cards that were turned over show, by position. */
    readonly posObj: Record<number, { itemtype: number; item_data: number }> = {};

    constructor(
        readonly order: number,
        readonly mapId: number,
    ) {}

    SetPos(pos: number, itemtype: number, item_data: number): void {
        this.posObj[pos] = { itemtype, item_data };
    }

    GetPos(pos: number): { itemtype: number; item_data: number } | undefined {
        return this.posObj[pos];
    }

    OpenNum(): number {
        return Object.values(this.posObj).filter(reward => reward.itemtype).length;
    }

    get MapType(): number {
        return s_map.Ins.Query(this.mapId)?.activity_type ?? 0;
    }

    get CanOpen(): boolean {
        return this.OpenNum() < GMC_CARD_OPEN_MAX;
    }
}
