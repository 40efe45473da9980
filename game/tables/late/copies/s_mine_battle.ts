import { Ins } from '#core';
import { KeyTable, RowOf, VQComStr, type Row } from '#game';
import { TEXT } from '#texts';

export const MINE_AREA_CAL_NUM = 100;

/** A mine that players fight for; its id is 100 × area + position. */
export class s_mine_battle_item extends RowOf({ id: 0, mapID: 0, score: 0, item_num: 0, quality: 0, name: '' }) {
    get areaID(): number {
        return s_mine_battle.getAreaID(this.id);
    }

    get pos(): number {
        return s_mine_battle.getPos(this.id);
    }

    /** The name, with the mine's area; the mine that each player has for himself lies in none. */
    get Name(): string {
        return this.areaID ? `${VQComStr.Ins.Format(TEXT.mineArea, this.areaID)}-${this.name}` : this.name;
    }
}

export class s_mine_battle extends KeyTable(s_mine_battle_item) {
    static get Ins(): s_mine_battle {
        return Ins(s_mine_battle);
    }

    private maxArea = 0;

    override parseItem(row: Row): void {
        super.parseItem(row);
        this.maxArea = Math.max(this.maxArea, this.look(row).areaID);
    }

    QueryByArea(area: number, pos: number): s_mine_battle_item | undefined {
        return this.Query(s_mine_battle.getMineID(area, pos));
    }

    QueryName(id: number): string {
        return this.Query(id)?.Name ?? '';
    }

    getMaxArea(): number {
        return this.maxArea;
    }

    static getMineID(area: number, pos: number): number {
        return area * MINE_AREA_CAL_NUM + pos;
    }

    static getAreaID(id: number): number {
        return Math.floor(id / MINE_AREA_CAL_NUM);
    }

    static getPos(id: number): number {
        return id % MINE_AREA_CAL_NUM;
    }
}
