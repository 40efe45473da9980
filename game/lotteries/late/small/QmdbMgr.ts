import { Ins, MsgRecord, Observer, str, u32, u8 } from '#core';
import { _MAX_NAMESIZE, EVT_QMDB, EVT_RELOGIN } from '#game';
import { GROUP_LOTTERY_MAX_ATTR_NUM, MsgQOLM, s_group_lottery, type s_group_lottery_item } from '#late';

/** A group lottery's present round, and how many take part. */
export class GroupLotteryInfo extends MsgRecord({ u8Type: u8, u8Round: u8, u32CurNum: u32 }) {}

/** The round that the player has joined, with a bit for each stage whose gift he has taken. */
export class UserGroupLotteryData extends MsgRecord({ u8Type: u8, u8Round: u8, u8RecvFlag: u8 }) {}

/** The player who has won the grand prize of a round. */
export class GrandWinner extends MsgRecord({ index: u8, name: str(_MAX_NAMESIZE) }) {}

/** The draw that all players of a server share: the more join a round, the more stages pay. */
export class QmdbMgr {
    static get Ins(): QmdbMgr {
        return Ins(QmdbMgr);
    }

    private rounds = new Map<number, GroupLotteryInfo>();
    private own = new Map<number, UserGroupLotteryData>();
    private readonly winners = new Map<number, string>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.rounds.clear();
            this.own.clear();
            this.winners.clear();
        });
    }

    // What the server tells

    parseInfoList(infos: GroupLotteryInfo[]): void {
        this.rounds = new Map(infos.map(it => [it.u8Type, it]));
        Observer.dispatchEvent(EVT_QMDB);
    }
    parseDataList(data: UserGroupLotteryData[]): void {
        this.own = new Map(data.map(it => [it.u8Type, it]));
        Observer.dispatchEvent(EVT_QMDB);
    }
    addGrandUser({ index, name }: GrandWinner): void {
        if (!name) return;
        this.winners.set(index, name);
        Observer.dispatchEvent(EVT_QMDB);
    }
    getSzName(index: number): string {
        return this.winners.get(index) ?? '';
    }

    // The round

    infoQuery(type: number): GroupLotteryInfo | undefined {
        return this.rounds.get(type);
    }
    getInfoRound(type: number): number {
        return this.infoQuery(type)?.u8Round ?? 0;
    }
    getAttNum(type: number): number {
        return this.infoQuery(type)?.u32CurNum ?? 0;
    }
    rowOf(type: number): s_group_lottery_item | undefined {
        return s_group_lottery.Ins.query(this.getInfoRound(type));
    }

    // The player's part

    dataQuery(type: number): UserGroupLotteryData | undefined {
        return this.own.get(type);
    }
    getDataRound(type: number): number {
        return this.dataQuery(type)?.u8Round ?? 0;
    }
    getRecvFlag(type: number): number {
        return this.dataQuery(type)?.u8RecvFlag ?? 0;
    }
    getHasBuy(type: number): boolean {
        return !!this.dataQuery(type);
    }
    /** The player has joined the present round, or none yet. */
    isCurRound(type: number): boolean {
        return !this.getHasBuy(type) || this.getDataRound(type) === this.getInfoRound(type);
    }
    hasJoined(type: number): boolean {
        return this.getHasBuy(type) && this.isCurRound(type);
    }
    hasTaken(type: number, stage: number): boolean {
        return this.hasJoined(type) && !!(this.getRecvFlag(type) & (1 << stage));
    }
    canTake(type: number, stage: number): boolean {
        return this.hasJoined(type) && !this.hasTaken(type, stage) && this.isEoughtPeo(type, stage);
    }
    /** A stage's gift waits. */
    get canTakeAny(): boolean {
        return [...this.rounds.keys()].some(type =>
            Array.from({ length: GROUP_LOTTERY_MAX_ATTR_NUM }, (_, i) => i + 1).some(stage => this.canTake(type, stage)),
        );
    }

    // Stages, from 1: each begins where the one before is full

    private needs(type: number): number[] {
        const row = this.rowOf(type);
        return row ? [row.Need_num1, row.Need_num2, row.Need_num3] : [];
    }

    /** The stage that is being filled, the last one once all are full; nothing without a round. */
    whichStage(type: number, joined: number): number | undefined {
        const needs = this.needs(type);
        if (!needs.length) return undefined;
        const stage = needs.findIndex(need => joined < need) + 1;
        return stage || needs.length;
    }
    getCurRank(type: number): number | undefined {
        return this.whichStage(type, this.getAttNum(type));
    }

    /** What each bar shows when it is full. */
    setAndGetValMax(type: number): number {
        const [first = 0, second = 0, third = 0] = this.needs(type);
        return first * (second - first) * (third - second);
    }
    /** What each player adds to the bar of a stage. */
    getSpeed(type: number, stage: number): number {
        const needs = this.needs(type),
            length = needs[stage - 1] - (needs[stage - 2] ?? 0);
        return length ? this.setAndGetValMax(type) / length : 0;
    }
    getPrgVal(type: number, stage: number): number {
        const joined = this.getAttNum(type) - (this.needs(type)[stage - 2] ?? 0);
        return Math.max(0, Math.min(this.getSpeed(type, stage) * joined, this.setAndGetValMax(type)));
    }
    isEoughtPeo(type: number, stage: number): boolean {
        const need = this.needs(type)[stage - 1];
        return !!need && need <= this.getAttNum(type);
    }

    // Requests

    sendLotteryReq(type: number): void {
        MsgQOLM.ParticipateGroupLotteryReq(type).send();
    }
    sendPhaseGiftReq(stage: number): void {
        MsgQOLM.RecvGroupLotteryPhaseGiftReq(stage).send();
    }
    sendQueryGLGrandUserReq(type: number): void {
        MsgQOLM.QueryGLGrandUserReq(type).send();
    }
}
