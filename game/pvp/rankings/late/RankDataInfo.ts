import { MsgRecord, i32, i64, str, text, u32, u8, type InBuffer, type OutBuffer } from '#core';
import { _MAX_NAMESIZE } from '#game';

/** One place of a rank list. In rankings of cards `id` and `extName` are the owner's, `extVal` and `name` the card's. */
export class RankDataInfo extends MsgRecord({
    pos: i32,
    id: i64,
    lev: u8,
    val: i64,
    lookface: u32,
    itemType1: u32,
    itemNum1: u32,
    u8RulelandInspire: u8,
    i64BattlePower: i64,
    u32ComboWin: u32,
    u32GsId: u32,
    extData: i64,
    stampTime: i32,
    vip: i32,
    val2: i64,
    extVal: i64,
    extName: str(_MAX_NAMESIZE),
    name: text(u8),
}) {
    /** The wire counts places from 0, the list from 1. */
    override parse(r: InBuffer): boolean {
        super.parse(r);
        this.pos++;
        return true;
    }

    override serialize(w: OutBuffer): boolean {
        this.pos--;
        super.serialize(w);
        this.pos++;
        return true;
    }
}
