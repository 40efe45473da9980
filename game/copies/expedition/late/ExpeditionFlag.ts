import { Ins } from '#core';
import { ACT_TYPE, EVT_ACHIEVE_PROGRESS, EVT_EXPEDITION, EVT_TOWER_PROGRESS, FLAG, FlagBase, SendaiMgr, type FlagTriggers } from '#game';
import { SendaiTowerMgr, TOWER_GOALS, VQExpeditionMgr } from '#late';

/** The expedition: a floor's gift waits (1), or it hasn't been visited yet (2). */
export class ExpeditionFlag extends FlagBase {
    static get Ins(): ExpeditionFlag {
        return Ins(ExpeditionFlag);
    }

    override flagID = FLAG.expedition;
    private isClick = false;

    protected override triggers(): FlagTriggers {
        return {
            events: [EVT_ACHIEVE_PROGRESS, EVT_EXPEDITION, EVT_TOWER_PROGRESS],
            achievements: [TOWER_GOALS[ACT_TYPE.expedition][1]],
        };
    }

    protected override forgetRole(): void {
        this.isClick = false;
    }

    setClick(): void {
        this.isClick = true;
        this.Notify();
    }

    override UpdateOp(): void {
        this.Reset();
        if (!SendaiMgr.Ins.IsOpenExpedition()) return;
        this.Set(!this.isClick && (VQExpeditionMgr.Ins.GetUserInfo()?.nCurGiftMap ?? 0) < 1, 2);
        this.Set(SendaiTowerMgr.Ins.isCanGet(ACT_TYPE.expedition), 1);
    }
}
