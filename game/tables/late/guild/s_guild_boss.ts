import { Ins } from '#core';
import { cellsFrom, KeyTable, RowOf, SerTimeMgr, type Row } from '#game';

/** A rank bracket of the guild boss on a weekday, with any number of gifts and their counts. */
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
        return cellsFrom(this, 'gift1', this.giftNumArr.length, 2);
    }

    get giftNumArr(): number[] {
        return cellsFrom(this, 'num1', Infinity, 2);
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
