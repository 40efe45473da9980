import { Ins } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BsnsSerInfoMgr,
    FLAG,
    FlagBase,
    MainCommon,
    s_achieve,
    SVR_BOSS_OPEN_LEV,
    VQActivityMapMgr,
    type FlagTriggers,
} from '#game';

const GIFT = 115010,
    GIFT_KEY = 2;

/** The daily gift of a new server's bosses waits. */
export class EDBossFlag extends FlagBase {
    static get Ins(): EDBossFlag {
        return Ins(EDBossFlag);
    }

    override flagID = FLAG.edBoss;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], achievements: [GIFT] };
    }

    override UpdateOp(): void {
        this.Reset();
        const isOn = MainCommon.CheckTeamLev(SVR_BOSS_OPEN_LEV) && !BsnsSerInfoMgr.Ins.isOverEDay;
        if (!isOn || VQActivityMapMgr.Ins.GetActivityItem(ACT_TYPE.activityBoss)?.IsPhaseMax) return;
        this.Set(!!s_achieve.Ins.QueryItemByAchieveType(GIFT)?.CanGet(), GIFT_KEY);
    }
}
