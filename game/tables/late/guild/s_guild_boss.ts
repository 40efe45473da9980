import { Ins } from '#core';
import { KeyTable, RowOf, SerTimeMgr, type Row } from '#game';

const FIRST_GIFT = 5;

/** A rank bracket of the guild boss on a weekday, with any number of gifts and counts from column 5 on. */
export class s_guild_boss_item extends RowOf({
    id: 0,
    /** 1 Monday to 7 Sunday. */
    day: 0,
    mapId: 0,
    highPos: 0,
    lowPos: 0,
    gift1: 0,
    num1: 0,
    gift2: 0,
    num2: 0,
    gift3: 0,
    num3: 0,
    gift4: 0,
    num4: 0,
}) {
    get giftIdArr(): number[] {
        return this.data.filter((_, col) => col >= FIRST_GIFT && col % 2 === 1 && col + 1 < this.data.length);
    }

    get giftNumArr(): number[] {
        return this.data.filter((_, col) => col > FIRST_GIFT && col % 2 === 0);
    }
}

export class s_guild_boss extends KeyTable(s_guild_boss_item) {
    static get Ins(): s_guild_boss {
        return Ins(s_guild_boss);
    }

    private readonly darr = this.rowsBy('day');

    get TodayArr(): Row[] {
        return this.darr[SerTimeMgr.Ins.ServerDate.getDay() || 7] ?? [];
    }
}
