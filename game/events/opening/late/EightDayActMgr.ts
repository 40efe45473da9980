import { Ins } from '#core';
import {
    BsnsSerInfoMgr,
    bus_list_ser,
    GetActIdByDay,
    MainCommon,
    RANK_TYPE,
    s_achieve_op,
    s_map,
    SerTimeMgr,
    tToptenzParticipationAwardCondition,
    VQComStr,
    type bus_list_ser_item,
    ui,
} from '#game';
import { RankDataMgr } from '#late';
import { TEXT } from '#texts';

/** The ranking of each of the first days: its id among the activities is its rank type as a negative number. */
export class EightDayActMgr {
    static get Ins(): EightDayActMgr {
        return Ins(EightDayActMgr);
    }

    static atLogin(): void {
        EightDayActMgr.Ins.initActInfo();
    }

    /** The ranking of each day, from the first on. */
    topActTypes: number[] = [];

    initActInfo(): void {
        this.topActTypes = [];
        for (let day = 1, type = GetActIdByDay(day); type; type = GetActIdByDay(++day)) this.topActTypes.push(type);
    }

    /** Today's ranking, 0 for none. */
    QueryTopActType(): number {
        return GetActIdByDay(BsnsSerInfoMgr.Ins.OpenDay);
    }

    QueryTopActItems(): bus_list_ser_item[] {
        const row = bus_list_ser.Ins.Query(this.QueryTopActType());
        return row ? [row] : [];
    }

    /** Seconds until today's ranking ends; 0 for any other. */
    GetLeftTimeOfAct(id: number): number {
        return id === this.QueryTopActType() ? SerTimeMgr.Ins.getLeftTimeToday() : 0;
    }

    // Texts of a ranking

    private rowOf(rankType: number): bus_list_ser_item | undefined {
        return bus_list_ser.Ins.Query(-rankType);
    }

    private valueText(rankType: number, value: number): string {
        // The farthest stage is a map.
        return rankType === RANK_TYPE.stages ? s_map.Ins.QueryName(value) : MainCommon.CostFormate(value);
    }

    /** Names what it takes to earn the award for taking part. */
    private withCondition(rankType: number, text: string | undefined): string {
        if (!text) return '';
        return VQComStr.Format(text, this.valueText(rankType, tToptenzParticipationAwardCondition[rankType] ?? 0));
    }

    QueryTopActRankTitle(_rankType: number): string {
        return ui.text(TEXT.openingRanking);
    }
    QueryTopActRankSubtitle(rankType: number): string {
        return this.rowOf(rankType)?.rank_subtitle ?? '';
    }
    QueryTopActRankDesc1(rankType: number): string {
        return this.rowOf(rankType)?.rank_desc1 ?? '';
    }
    QueryTopActRankDesc2(rankType: number): string {
        return this.withCondition(rankType, this.rowOf(rankType)?.rank_desc2);
    }
    QueryTopActRankDesc3(rankType: number): string {
        return this.withCondition(rankType, this.rowOf(rankType)?.rank_desc3);
    }
    QueryTopActRankDesc4(rankType: number): string {
        return this.rowOf(rankType)?.rank_desc4 ?? '';
    }
    QueryTopActRankDesc5(rankType: number, value: number): string | number {
        return RankDataMgr.Ins.getRankByType(rankType) ? this.valueText(rankType, value) : value;
    }

    QueryAchieveGoType(id: number) {
        return s_achieve_op.Ins.Query(id);
    }
}
