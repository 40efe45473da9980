import { Ins, MsgRecord, Observer, u16 } from '#core';
import { EVT_JADE_OFFER, EVT_RELOGIN, s_lottery_box4, s_lottery_box4_item } from '#game';

/** The activity type of the jade pavilion's gift. */
export const JADE_PAVILION = 612;

/** Which box of an activity the player is offered, and how often it was paid and taken. */
export class VQLotteryBox4 extends MsgRecord({ type: u16, number: u16, lev: u16, playTimes: u16, awardTimes: u16 }) {}

/** The boxes that activities offer for a while. */
export class VQJadePavilionMgr {
    static get Ins(): VQJadePavilionMgr {
        return Ins(VQJadePavilionMgr);
    }

    private readonly records = new Map<number, VQLotteryBox4>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.records.clear());
    }

    SetActData(record: VQLotteryBox4): void {
        this.records.set(record.type, record);
        Observer.dispatchEvent(EVT_JADE_OFFER);
    }

    GetRecData(type: number): VQLotteryBox4 | undefined {
        return this.records.get(type);
    }

    GetItemData(type: number): s_lottery_box4_item | undefined {
        const record = this.GetRecData(type),
            offers = s_lottery_box4.Ins.GetActData(type).map(row => new s_lottery_box4_item(row));
        return offers.find(offer => offer.number === record?.number && offer.lev === record.lev);
    }

    /** Seconds until an activity ends. @stub lotteries */
    LeftTime(_type: number): number {
        return 0;
    }
}
