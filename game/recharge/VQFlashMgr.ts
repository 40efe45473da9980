import { flag, i32, i64, Ins, MsgRecord, Observer } from '#core';
import { EVT_FLASH_OFFER, EVT_RELOGIN, s_recharge_task, SerTimeMgr, type s_recharge_task_item } from '#game';

/** An offer to recharge a sum in a short time; its order is its row in `s_recharge_task`. */
export class FlashRechargeInfo extends MsgRecord({ nType: i32, nOrder: i32, nRMB: i32, IsGot: flag, nBeginTime: i64 }) {}

/** The flash sale, whose offers follow each other. Only the first record is on offer. */
export class VQFlashMgr {
    static get Ins(): VQFlashMgr {
        return Ins(VQFlashMgr);
    }

    private offers: FlashRechargeInfo[] = [];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.offers = []), this);
    }

    /** All offers, in their order. */
    parseAwardInfo(offers: FlashRechargeInfo[]): void {
        this.offers = offers;
        Observer.dispatchEvent(EVT_FLASH_OFFER);
    }

    /** One offer that has changed. */
    parseSAwardInfo(offer: FlashRechargeInfo): void {
        this.offers = this.offers.map(it => (it.nType === offer.nType ? offer : it));
        Observer.dispatchEvent(EVT_FLASH_OFFER);
    }

    /** The offer of now. */
    get getFlashInfo(): FlashRechargeInfo | null {
        return this.offers[0] ?? null;
    }

    get task(): s_recharge_task_item | undefined {
        return this.getFlashInfo ? s_recharge_task.Ins.Query(this.getFlashInfo.nOrder) : undefined;
    }

    /** Seconds. */
    get leftTime(): number {
        return this.task ? this.getFlashInfo!.nBeginTime + this.task.time_limit - SerTimeMgr.Ins.NowRelSec : 0;
    }

    get isOpen(): boolean {
        return this.leftTime > 0;
    }

    get curOrder(): number {
        return this.getFlashInfo?.nOrder ?? -1;
    }
}
