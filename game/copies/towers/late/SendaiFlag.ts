import { Ins } from '#core';
import {
    ACT_TYPE,
    ATTR,
    DailyActRecordMgr,
    ELEMENT_TOWERS,
    EVT_ACHIEVE_PROGRESS,
    EVT_COPY_SWEPT,
    EVT_PK_FORMATION,
    EVT_SERVER_DAY,
    EVT_TOWER_PROGRESS,
    FLAG,
    FlagBase,
    PRICE_LIST,
    TOWER_TYPES,
    type FlagTriggers,
    GMPkFormationMgr,
    MainCommon,
    s_sacrifice_price,
    SENDAI_OPN_LEV,
    SendaiMgr,
    VQActivityMapMgr,
} from '#game';
import { SendaiTowerMgr, TOWER_GOALS } from '#late';

/** What waits in the god trial, by tower. */
export const TRIAL_DOT = { gift: 1, emptyFormation: 2, notVisited: 3, freeSweep: 4 } as const;

export class SendaiFlag extends FlagBase {
    static get Ins(): SendaiFlag {
        return Ins(SendaiFlag);
    }

    override flagID = FLAG.sendai;

    protected override triggers(): FlagTriggers {
        return {
            events: [EVT_ACHIEVE_PROGRESS, EVT_PK_FORMATION, EVT_SERVER_DAY, EVT_COPY_SWEPT, EVT_TOWER_PROGRESS],
            attrs: [ATTR.level],
            achievements: TOWER_TYPES.map(type => TOWER_GOALS[type][1]),
        };
    }

    /** The player opens a tower: that is today's visit. */
    onLoginFlag(type: number): void {
        DailyActRecordMgr.Ins.setActMap(type);
        this.Notify();
    }

    override UpdateOp(): void {
        this.Reset();
        if (!MainCommon.CheckOpen(SENDAI_OPN_LEV)) return;
        const towers = SendaiTowerMgr.Ins;
        for (const type of TOWER_TYPES) {
            const isOpen = (type === ACT_TYPE.godTrial || SendaiMgr.Ins.IsOpenElement()) && towers.isOpenToday(type),
                formation = ELEMENT_TOWERS[type]?.formation;
            this.Set(isOpen && towers.isCanGet(type), TRIAL_DOT.gift, type);
            if (GMPkFormationMgr.Ins.getGloryData(formation)) this.Set(towers.isFormationEmpty(formation), TRIAL_DOT.emptyFormation, type);
            this.Set(isOpen && !DailyActRecordMgr.Ins.getActMap(type), TRIAL_DOT.notVisited, type);
        }
        const record = VQActivityMapMgr.Ins.GetActivityItem(ACT_TYPE.godTrial),
            sweep = record && s_sacrifice_price.Ins.Query(PRICE_LIST.godTrialSweep, record.BuyAmount);
        this.Set(
            sweep?.emoney_price === 0 && towers.OpenSweep(ACT_TYPE.godTrial) && towers.sweepsLeft() > 0,
            TRIAL_DOT.freeSweep,
            ACT_TYPE.godTrial,
        );
    }
}
