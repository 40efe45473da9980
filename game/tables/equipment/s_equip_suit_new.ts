import { Ins } from '#core';
import { attrColumns, KeyTable, RowOf, s_skill, type Row } from '#game';

/** What three or six worn pieces of a suit give at a star. */
export class s_equip_suit_new_item extends RowOf({
    id: 0,
    suit_id: 0,
    star_lev: 0,
    equip_num: 0,
    ...attrColumns(3),
    skill_id: 0,
    effect_desc: '',
    desc: '',
    /** The suit's texts; the second is its short name. */
    suit_desc: [] as string[],
}) {
    get suit_short_desc(): string {
        return this.suit_desc[1] ?? '';
    }

    /** All that the bonus brings, its skill included. */
    get effect(): string {
        const skill = s_skill.Ins.Query(this.skill_id);
        return skill ? `${this.effect_desc}，${skill.name}：${skill.rawDesc}` : this.effect_desc;
    }
}

export class s_equip_suit_new extends KeyTable(s_equip_suit_new_item) {
    static get Ins(): s_equip_suit_new {
        return Ins(s_equip_suit_new);
    }

    private readonly suitObj = this.rowsBy('suit_id');

    GetSuitIdArr(): number[] {
        return Object.keys(this.suitObj).map(Number);
    }

    /** The rows of the suit's highest star. */
    GetStarMax(suitId: number): Row[] {
        return this.rows(suitId).slice(-2);
    }

    GetSuitDesc(suitId: number): string[] | string {
        return this.look(this.rows(suitId)[0])?.suit_desc ?? '';
    }

    GetSuitShortDesc(suitId: number): string {
        return this.look(this.rows(suitId)[0])?.suit_short_desc ?? '';
    }

    /** The bonuses that pieces of one suit activate, from the pieces' stars: that of the third best and that of the sixth best. */
    GetFitArr(suitId: number, stars: number[]): number[] {
        if (!this.suitObj[suitId]) return [];
        stars.sort((a, b) => a - b);
        return [3, 6]
            .filter(count => stars.length >= count)
            .map(count => this.GetByStarNum(suitId, stars[stars.length - count], count))
            .filter(id => id);
    }

    InSuit(rowId: number, suitId: number): boolean {
        return this.Query(rowId)?.suit_id === suitId;
    }

    GetByStar(suitId: number, star: number): Row[] {
        return this.rows(suitId).filter(row => this.look(row).star_lev === star);
    }

    GetByStarNum(suitId: number, star: number, count: number): number {
        return this.GetByStar(suitId, star).find(row => this.look(row).equip_num === count)?.[0] ?? 0;
    }

    private rows(suitId: number): Row[] {
        return this.suitObj[suitId] ?? [];
    }
}
