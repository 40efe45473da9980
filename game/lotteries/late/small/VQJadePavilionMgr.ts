import { Ins, MsgRecord, Observer, u16, u32 } from '#core';
import {
    ACTIVITY,
    Config,
    EVT_JADE_BOX_CLOSED,
    EVT_JADE_OFFER,
    EVT_JADE_OFFER_CLOSED,
    EVT_JADE_PAVILION,
    EVT_RELOGIN,
    SerTimeMgr,
    YYMMTimeToTimer,
} from '#game';
import { MsgVX2, s_lottery_box4, s_lottery_box4_item } from '#late';

/** Both stages of the recharge box. */
export const RECHARGE_BOX = [ACTIVITY.rechargeBox, ACTIVITY.secondRechargeBox] as const;

/** Which box of an activity the player is offered, and how often it was paid and taken. */
export class VQLotteryBox4 extends MsgRecord({ type: u16, number: u16, lev: u16, playTimes: u16, awardTimes: u16 }) {
    /** Something was paid and not taken yet. */
    get waits(): boolean {
        return this.playTimes > this.awardTimes;
    }
}

/** When an activity runs. Its type is a thousandth of the id; start and end are written YYMMDDhhmm. */
export class BoxTimes extends MsgRecord({ id: u32, start: u32, end: u32, duration: u32 }) {}

/** The boxes that activities offer for a while. */
export class VQJadePavilionMgr {
    static get Ins(): VQJadePavilionMgr {
        return Ins(VQJadePavilionMgr);
    }

    private readonly records = new Map<number, VQLotteryBox4>();
    /** In seconds. */
    private times = new Map<number, { start: number; duration: number }>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.records.clear();
            this.times.clear();
        });
    }

    SetOpenData(times: BoxTimes[]): void {
        this.times = new Map(
            times.map(({ id, start, duration }) => [Math.floor(id / 1000), { start: YYMMTimeToTimer(start) / 1000, duration }]),
        );
        for (const type of [ACTIVITY.jadePavilion, ...RECHARGE_BOX]) MsgVX2.AskJadePavilion(type).send();
        Observer.dispatchEvent(EVT_JADE_PAVILION);
    }

    SetActData(record: VQLotteryBox4): void {
        this.records.set(record.type, record);
        Observer.dispatchEvent(EVT_JADE_OFFER);
        const [first, second] = RECHARGE_BOX;
        // also when the second stage goes on: windows show it then
        if (this.isFinished(first) && this.GetItemData(second)) Observer.dispatchEvent(EVT_JADE_BOX_CLOSED);
        if (!this.GetJadePavilionRes()) Observer.dispatchEvent(EVT_JADE_OFFER_CLOSED);
    }

    GetRecData(type: number): VQLotteryBox4 | undefined {
        return this.records.get(type);
    }

    GetItemData(type: number): s_lottery_box4_item | undefined {
        const record = this.GetRecData(type),
            { Ins: table } = s_lottery_box4,
            rows = Config.opnOldXYXFlag() ? table.GetXYXActData(type) : table.GetActData(type);
        return rows.map(row => new s_lottery_box4_item(row)).find(row => row.number === record?.number && row.lev === record.lev);
    }

    /** Plays that are left; nothing without the offer. */
    playsLeft(type: number): number | undefined {
        const offer = this.GetItemData(type);
        return offer && Math.max(0, offer.effectiveTimes - this.GetRecData(type)!.playTimes);
    }

    /** No plays are left, and everything was taken. */
    isFinished(type: number): boolean {
        return this.playsLeft(type) === 0 && !this.GetRecData(type)!.waits;
    }

    /** The gift of the jade pavilion has not sold out. */
    GetJadePavilionRes(): boolean {
        return this.playsLeft(ACTIVITY.jadePavilion) !== 0;
    }
    /** Both stages of the recharge box are finished. */
    GetXsdbRes(): boolean {
        const [first, second] = RECHARGE_BOX;
        return this.isFinished(first) && (!this.GetItemData(second) || this.isFinished(second));
    }
    /** Neither the recharge box nor the gift is left. */
    GetXsdbResult(): boolean {
        return this.GetXsdbRes() && !this.GetJadePavilionRes();
    }
    /** A stage of the recharge box has something to take. */
    GetXsdbFlag(): boolean {
        return RECHARGE_BOX.some(type => this.GetRecData(type)?.waits);
    }

    /** Seconds until an activity ends. One without times of its own goes by the last. */
    LeftTime(type: number): number {
        const times = this.times.get(type) ?? this.times.get(RECHARGE_BOX[1]),
            now = SerTimeMgr.Ins.NowRelSec;
        return times && now >= times.start ? Math.max(0, times.start + times.duration - now) : 0;
    }
}
