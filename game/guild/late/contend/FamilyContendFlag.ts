import { Ins } from '#core';
import {
    ACT_TYPE,
    ATTR,
    EVT_CONTEND_BOXES,
    EVT_CONTEND_CHANGED,
    EVT_CONTEND_FORTS,
    EVT_CONTEND_LADDER,
    EVT_CONTEND_PAIR,
    EVT_GUILD_INFO,
    EVT_GUILD_LEFT,
    EVT_GUILD_MEMBERS,
    FLAG,
    FlagBase,
    MainCommon,
    MINUTE_MS,
    s_activity_instance,
    s_vip_2,
    VIP_RIGHT,
    type FlagTriggers,
} from '#game';
import { FamilyContendMgr, isContendWeek } from '#late';

export const CONTEND_DOT = { stage: 0, forts: 1, box: 2, sweep: 3 } as const;

/** Something can be done in the guild contend. */
export class FamilyContendFlag extends FlagBase {
    static get Ins(): FamilyContendFlag {
        return Ins(FamilyContendFlag);
    }

    override flagID = FLAG.familyContend;
    /** The player has looked at the forts. */
    private hasSeenForts = false;

    protected override triggers(): FlagTriggers {
        return {
            every: MINUTE_MS,
            attrs: [ATTR.level, ATTR.vipLevel, ATTR.contendBoxRight],
            events: [
                ...[EVT_CONTEND_PAIR, EVT_CONTEND_FORTS, EVT_CONTEND_BOXES, EVT_CONTEND_CHANGED, EVT_CONTEND_LADDER],
                ...[EVT_GUILD_INFO, EVT_GUILD_LEFT, EVT_GUILD_MEMBERS],
            ],
        };
    }

    protected override forgetRole(): void {
        this.hasSeenForts = false;
    }

    updLoginFlag(): void {
        this.hasSeenForts = true;
        this.OnNotifyToUpdate();
    }

    override UpdateOp(): void {
        this.Reset();
        const mgr = FamilyContendMgr.Ins,
            hours = s_activity_instance.Ins;
        if (!mgr.canEnterMain()) return;
        this.Set(mgr.canGetAnyAwardBox() && mgr.getAwardBoxes().length > 0, CONTEND_DOT.box);
        if (!mgr.hasRival || !isContendWeek()) return;
        const canClimb = hours.isInTime(ACT_TYPE.contendLadder) && !mgr.hasMax();
        this.Set(canClimb, CONTEND_DOT.stage);
        this.Set(canClimb && mgr.hasPhaseMax() && MainCommon.CheckVipLev(s_vip_2.Ins.GetMinVip(VIP_RIGHT.contendSweep)), CONTEND_DOT.sweep);
        const canTakeFort = hours.isInTime(ACT_TYPE.contendFort) && mgr.hasOpenFort && !mgr.getFortBySelf();
        this.Set(canTakeFort && !this.hasSeenForts, CONTEND_DOT.forts);
    }
}
