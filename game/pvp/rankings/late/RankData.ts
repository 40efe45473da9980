import type { RankDataInfo } from '#late';

/** No list is longer; a place beyond would make the page fill the gap. */
const MOST_PLACES = 10000;

/** One rank list, as far as it was asked for. */
export class RankData {
    /** By place, from 0; pages arrive one by one and leave holes. */
    private entries: (RankDataInfo | undefined)[] = [];
    /** The player's own place from 1, 0 for none. */
    private myTopNum = 0;
    private myTopValue = 0;
    /** Length of the server's list. */
    private mTotalNum = 0;
    /** When the header came, in ms of the server's clock. */
    private recordTime = 0;
    /** In lists of a past period: the player took part. */
    private bIsParticipate = false;

    AddRankData(info: RankDataInfo | null | undefined): void {
        if (info && info.pos > 0 && info.pos <= MOST_PLACES) this.entries[info.pos - 1] = info;
    }

    ClearRankData(): void {
        this.entries = [];
    }

    /** @param index place from 0 */
    GetRankInfoByPos(index: number): RankDataInfo | undefined {
        return this.entries[index];
    }

    GetAllRankData(): (RankDataInfo | undefined)[] {
        return this.entries;
    }

    getTopThree(): (RankDataInfo | undefined)[] {
        return [0, 1, 2].map(i => this.entries[i]);
    }

    GetRankData(id: number): RankDataInfo | undefined {
        return this.entries.find(it => it?.id === id);
    }

    GetRankInfoByExtVal(extVal: number): RankDataInfo | undefined {
        return this.entries.find(it => it?.extVal === extVal);
    }

    GetUserTop(): number {
        return this.myTopNum;
    }
    SetUserTop(place: number): void {
        this.myTopNum = place;
    }
    GetUserValue(): number {
        return this.myTopValue;
    }
    SetUserValue(value: number): void {
        this.myTopValue = value;
    }
    GetTotalNum(): number {
        return this.mTotalNum;
    }
    SetTotalNum(total: number): void {
        this.mTotalNum = total;
    }
    GetRecordTime(): number {
        return this.recordTime;
    }
    SetRecordTime(time: number): void {
        if (time) this.recordTime = time;
    }
    GetIsParticipate(): boolean {
        return this.bIsParticipate;
    }
    SetIsParticipate(tookPart: boolean): void {
        this.bIsParticipate = tookPart;
    }
}
