import { CacheClear, CacheDelete, CacheNew } from '#core';
import {
    CAST,
    HIT_RESULT,
    ROLE_POS_INFO,
    ROLE_STATUS,
    RoleMgr,
    SKILL_INFO,
    SkillRunInfo,
    SkillRunMgr,
    TARGET_WAS,
    type BattleReportPosInfo,
    type CastResult,
    type INewRoleTurnInfo,
} from '#game';

/** One fighter's turn, cut into skill records. Pooled. A record is the turn's until it is cast. */
export class TURN_INFO implements INewRoleTurnInfo {
    /** The round that begins with this turn, or -1. */
    round = -1;
    readonly turnOwner = new ROLE_POS_INFO();
    readonly skillData: SKILL_INFO[] = [];
    /** Index of the next record to cast. */
    csIdx = 0;
    /** Fighters who enter before anything is cast. */
    readonly newRoleTurns: TURN_INFO[] = [];
    /** In the turn of an entering fighter: who he is. */
    newRoleInfo: BattleReportPosInfo | null = null;
    /** Records whose skill hasn't ended; the last takes the results that come. */
    private readonly skillDataStack: SKILL_INFO[] = [];

    _onDelete(): void {
        for (let i = this.csIdx; i < this.skillData.length; i++) CacheDelete(this.skillData[i]);
        this.skillData.length = this.skillDataStack.length = this.csIdx = 0;
        CacheClear(this.newRoleTurns);
        this.round = -1;
        this.turnOwner.Clear();
        this.newRoleInfo = null;
    }

    // Building

    /** The record that takes results now; outside any skill that is a shell. */
    get openSkill(): SKILL_INFO {
        let record = this.skillDataStack.at(-1);
        if (!record) (record = this.NewSkillData(0)).isShell = true;
        return record;
    }

    NewSkillData(skillId: number): SKILL_INFO {
        const record = CacheNew(SKILL_INFO);
        record.skillID = skillId;
        record.SetCaster(this.turnOwner.eCamp, this.turnOwner.nPos);
        this.skillData.push(record);
        this.skillDataStack.push(record);
        return record;
    }

    /** A fighter who is hit twice by a skill gets a second cast of it. */
    AddTarget(skillId: number, camp: number, pos: number, result: number): void {
        if (this.recordOf(skillId).AddTarget(camp, pos, result) === TARGET_WAS.alreadyHit)
            this.NewSkillData(skillId).AddTarget(camp, pos, result);
    }

    AddNoTarget(skillId: number, result: number): void {
        this.recordOf(skillId).caster.OnActiveFlag(result);
    }

    BegNewSkillEvent(skillId: number, camp: number, pos: number): void {
        const record = this.openSkill.isShell ? this.openSkill : this.NewSkillData(skillId);
        record.CheckShell(skillId);
        record.SetCaster(camp, pos);
        if (RoleMgr.Ins.isFakePos(pos)) record.caster.OnActiveFlag(HIT_RESULT.plain);
    }

    EndNewSkillEvent(skillId: number, camp: number, pos: number): void {
        const at = this.skillDataStack.findLastIndex(it => it.skillID === skillId && it.caster.equalTo(camp, pos));
        if (at >= 0) this.skillDataStack.splice(at, 1);
    }

    /** A guard (s) takes the blow that was meant for another (t). */
    SetRunPos(sCamp: number, sPos: number, tCamp: number, tPos: number): void {
        const record = this.openSkill;
        record.runData.push(Object.assign(CacheNew(SkillRunInfo), { sCamp, sPos, tCamp, tPos }));
        record.AddTarget(sCamp, sPos, record.GetTarget(tCamp, tPos)?.atkType ?? HIT_RESULT.none);
    }

    /** Returns the turn that takes the entering fighter's own results. */
    AddNewRole(fighter: BattleReportPosInfo): TURN_INFO {
        const turn = CacheNew(TURN_INFO),
            record = this.openSkill;
        turn.turnOwner.setTo(fighter.eUserCamp, fighter.u8UserPos);
        turn.newRoleInfo = fighter;
        turn.BegNewSkillEvent(0, fighter.eUserCamp, fighter.u8UserPos);
        (record.isShell ? this : record).newRoleTurns.push(turn);
        return turn;
    }

    /** Results behind the last skill show with that skill. */
    OnCreateDone(): void {
        const records = this.skillData,
            last = records.at(-1);
        if (last?.isShell) records.at(-2)?.mergeFrom(last);
        for (const record of records) record.OnEnding();
    }

    // Playing

    IsAllSkillCast(): boolean {
        return this.csIdx >= this.skillData.length;
    }

    CastNextSkill(): CastResult {
        if (this.IsAllSkillCast()) return CAST.started;
        const record = this.skillData[this.csIdx++],
            next: SKILL_INFO | undefined = this.skillData[this.csIdx],
            { eCamp, nPos } = record.caster,
            role = RoleMgr.Ins.GetRole(eCamp, nPos, false) ?? null,
            castsAgain = !!next?.caster.equalTo(eCamp, nPos),
            isCountered = !castsAgain && !!next?.targets[0]?.equalTo(eCamp, nPos);
        role?.SetStatus(ROLE_STATUS.castsAgain, castsAgain || isCountered);

        const result = SkillRunMgr.Ins.CheckCastSkill(record, role);
        if (result !== CAST.started) return result;
        if (!castsAgain) return CAST.wait;
        if (!this.turnOwner.equalTo(eCamp, nPos)) return CAST.waitForOther;
        return next.HasSpShow() ? CAST.wait : CAST.started;
    }

    private recordOf(skillId: number): SKILL_INFO {
        const record = this.openSkill;
        return record.skillID === skillId ? record : this.NewSkillData(skillId);
    }
}
