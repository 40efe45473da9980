import { CacheDelete, Ins } from '#core';
import {
    BattleFunc,
    CAST,
    ROLE_STATUS,
    RoleMgr,
    type CastResult,
    type IRunToCB,
    type MapRoleBase,
    type SKILL_INFO,
    type SkillRunInfo,
} from '#game';

/** Distance along the field between a guard and the fighter whom he protects, by that fighter's camp. */
const GUARD_DISTANCE: Record<number, number> = { 1: -70, 2: 60 };

/** Casts the records of the replay, each when its guards have run to their places. It owns the records that it is given. */
export class SkillRunMgr implements IRunToCB {
    static get Ins(): SkillRunMgr {
        return Ins(SkillRunMgr);
    }

    /** The record that waits for its guards, and its caster. */
    private data: SKILL_INFO | null = null;
    private role: MapRoleBase | null = null;
    /** Guards on their way. */
    private count = 0;

    Reset(): void {
        CacheDelete(this.data);
        this.data = this.role = null;
        this.count = 0;
    }

    CheckCastSkill(record: SKILL_INFO, role: MapRoleBase | null): CastResult {
        this.Reset();
        // a guard who gets a second run reports the end of his first at once
        for (const run of record.runData) if (this.CheckRunPos(run)) this.count++;
        if (this.count <= 0) return this.CastSkill(record, role);
        this.data = record;
        this.role = role;
        return CAST.wait;
    }

    CastSkill(record: SKILL_INFO, role: MapRoleBase | null): CastResult {
        const isSpecial = record.HasSpShow(),
            canCast = !!role && (role.IsInBattle || role.CheckStatus(ROLE_STATUS.reviving));
        if (canCast && record.isValid() && role.CastSkill(record)) return isSpecial ? CAST.wait : CAST.started;
        record.ActAll(role);
        record.OnShowEnd();
        CacheDelete(record);
        return isSpecial ? CAST.wait : CAST.applied;
    }

    onRunToEnd(): void {
        const { data, role } = this;
        if (--this.count > 0 || !data) return;
        this.data = null;
        this.Reset();
        this.CastSkill(data, role);
    }

    private CheckRunPos(run: SkillRunInfo): boolean {
        const guard = RoleMgr.Ins.GetRole(run.sCamp, run.sPos),
            friend = RoleMgr.Ins.GetRole(run.tCamp, run.tPos);
        if (!guard || !friend || guard === friend) return false;
        const distance = GUARD_DISTANCE[run.tCamp],
            x = friend.worldX + distance * BattleFunc.DIR_DIS_XR,
            y = friend.worldY + distance * BattleFunc.DIR_DIS_YR;
        return guard.CmdMgr.RunTo(x, y, this, false, false, 0, friend.ROLE_DIR);
    }
}
