import { Ins, MsgRecord, Observer, u8 } from '#core';
import { EVT_HOLY_BEAST_LOTTERY, EVT_RELOGIN, s_holy_beast_lottery_type, s_sacrifice_price } from '#game';
import { MsgVX } from '#late';

/** A prize that was drawn and not taken yet, and how often it was drawn anew. */
export class HolyBeastLotteryInfo extends MsgRecord({ poolID: u8, pos: u8, redoCount: u8 }) {}

/** The wheels that beast tickets open. The server keeps each prize until it is taken. */
export class HolyBeastLotteryMgr {
    static get Ins(): HolyBeastLotteryMgr {
        return Ins(HolyBeastLotteryMgr);
    }

    private readonly pools = new Map<number, HolyBeastLotteryInfo>();
    /** The pool whose prize was asked for last. */
    private awarding = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.pools.clear());
    }

    SetInfo(all: HolyBeastLotteryInfo[]): void {
        this.pools.clear();
        for (const info of all) this.pools.set(info.poolID, info);
        Observer.dispatchEvent(EVT_HOLY_BEAST_LOTTERY);
    }

    UpdInfo(info: HolyBeastLotteryInfo): void {
        this.pools.set(info.poolID, info);
        Observer.dispatchEvent(EVT_HOLY_BEAST_LOTTERY);
    }

    SetAwardSuccess(): void {
        this.pools.delete(this.awarding);
        this.awarding = 0;
        Observer.dispatchEvent(EVT_HOLY_BEAST_LOTTERY);
    }

    Query(pool: number): HolyBeastLotteryInfo | undefined {
        return this.pools.get(pool);
    }

    /** In gift money. */
    QueryRedrawCost(pool: number): number {
        const info = this.Query(pool),
            type = s_holy_beast_lottery_type.Ins.Query(pool)?.sacType;
        return info && type ? s_sacrifice_price.Ins.QueryPrice(type, info.redoCount) : 0;
    }

    /** @returns whether there is a prize to take */
    AskAward(pool: number): boolean {
        if (!this.Query(pool)) return false;
        this.awarding = pool;
        MsgVX.AskHolyBeastLotteryAward(pool).send();
        return true;
    }
}
