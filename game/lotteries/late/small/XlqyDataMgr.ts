import { Ins } from '#core';
import { BsnsSerInfoMgr, GOAL, XLQY_END_TIME, getLeftTime2HHMM } from '#game';

/** The two series of five activities, each with its first lottery type, ranking and achievement type. */
const SERIES = [
    { activity: 721, lottery: 11, ranking: 151, goals: GOAL.treasureDraws },
    { activity: 731, lottery: 21, ranking: 161, goals: GOAL.treasureDraws + 10 },
];
const IN_SERIES = 5;

/** The treasure draw: which of its ten activities runs decides the lottery, its ranking and its goals. */
export class XlqyDataMgr {
    static get Ins(): XlqyDataMgr {
        return Ins(XlqyDataMgr);
    }

    /** The first activity that is announced. */
    private get running(): number | undefined {
        return SERIES.flatMap(({ activity }) => Array.from({ length: IN_SERIES }, (_, i) => activity + i)).find(type =>
            BsnsSerInfoMgr.Ins.IsValid(type),
        );
    }

    private mapped(value: number | undefined, from: 'activity' | 'lottery' | 'ranking', to: 'lottery' | 'ranking' | 'goals'): number {
        const series = SERIES.find(it => value !== undefined && value >= it[from] && value < it[from] + IN_SERIES);
        return series ? series[to] + value! - series[from] : 0;
    }

    /** 0 while none runs. */
    GetCurLotteryType(): number {
        return this.mapped(this.running, 'activity', 'lottery');
    }
    GetXlqyTreasureRank(lotteryType: number): number {
        return this.mapped(lotteryType, 'lottery', 'ranking');
    }
    /** The achievement type of a lottery's goals. */
    GetXlqyTreasureAhieve(lotteryType: number): number {
        return this.mapped(lotteryType, 'lottery', 'goals');
    }
    isXlqyTop(rankType: number): boolean {
        return this.mapped(rankType, 'ranking', 'lottery') > 0;
    }

    IsValid(): boolean {
        const type = this.running;
        return type !== undefined && BsnsSerInfoMgr.Ins.GetLeftTime(type) > 0;
    }

    /** Seconds until the day's end of the draw. */
    getLftTime(): number {
        return Math.max(0, getLeftTime2HHMM(XLQY_END_TIME));
    }
}
