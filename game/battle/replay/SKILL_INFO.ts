import { CacheClear, CacheNew } from '#core';
import {
    BattleEventMgr,
    HIT_RESULT,
    ROLE_POS_INFO_X,
    RoleMgr,
    TARGET_INFO,
    type MapRoleBase,
    type SkillRunInfo,
    type TURN_INFO,
} from '#game';

/** Holds the turns of fighters who enter the battle. */
export interface INewRoleTurnInfo {
    readonly newRoleTurns: TURN_INFO[];
}

/** What `AddTarget` found. */
export const TARGET_WAS = { new: 0, known: 1, alreadyHit: 2 } as const;

/** One cast of one skill: who casts it, whom it hits, and what becomes of everybody. Pooled. */
export class SKILL_INFO implements INewRoleTurnInfo {
    skillID = 0;
    readonly caster = new ROLE_POS_INFO_X();
    readonly targets: TARGET_INFO[] = [];
    /** Fighters who have results without being hit. */
    readonly utargets: TARGET_INFO[] = [];
    readonly runData: SkillRunInfo[] = [];
    /** These fighters enter when the show ends. */
    readonly newRoleTurns: TURN_INFO[] = [];
    /** Made only to hold results that came outside any skill. */
    isShell = false;
    /** Its targets belong to another record. */
    isCopy = false;

    _onDelete(): void {
        this.Clear();
    }

    // Building

    SetCaster(camp: number, pos: number): void {
        this.caster.setTo(camp, pos);
    }

    CheckShell(skillId: number): void {
        if (!this.isShell || !skillId) return;
        this.skillID = skillId;
        this.isShell = false;
    }

    /** Returns a `TARGET_WAS`; a fighter who is already hit needs another record. */
    AddTarget(camp: number, pos: number, result: number): number {
        this.caster.OnActiveFlag(HIT_RESULT.plain);
        const known = this.GetTarget(camp, pos, true);
        if (known && result && known.flag && known.isAddedSet) return TARGET_WAS.alreadyHit;
        const target = known ?? this.NewTarget(camp, pos, result);
        target.isAddedSet = true;
        target.OnActiveFlag(result);
        return known ? TARGET_WAS.known : TARGET_WAS.new;
    }

    /** @param promote makes a target of a fighter who wasn't hit so far */
    GetTarget(camp: number, pos: number, promote = false): TARGET_INFO | undefined {
        const isHim = (it: TARGET_INFO) => it.equalTo(camp, pos),
            found = promote ? moveLast(this.utargets, this.targets, camp, pos) : this.utargets.findLast(isHim);
        return found ?? this.targets.findLast(isHim);
    }

    NewTarget(camp: number, pos: number, result: number): TARGET_INFO {
        const target = CacheNew(TARGET_INFO);
        target.setTo(camp, pos);
        (result ? this.targets : this.utargets).push(target);
        return target;
    }

    AddAttr(camp: number, pos: number, attr: number, value: number, change: number): void {
        this.fighter(camp, pos).AddAttr(attr, value, change);
    }

    AddBuff(camp: number, pos: number, op: number, buffId: number): void {
        this.fighter(camp, pos).AddBuff(op, buffId);
    }

    AddSkillEffect(camp: number, pos: number, effectId: number): void {
        this.fighter(camp, pos).AddSkillEffect(effectId);
    }

    /** Only the caster's counters are shown. */
    AddBuffCount(camp: number, pos: number, buffId: number, counter: number): void {
        if (this.caster.equalTo(camp, pos)) this.caster.AddBuffCount(buffId, counter);
    }

    mergeFrom(other: SKILL_INFO): void {
        this.utargets.push(...other.utargets.splice(0));
        this.targets.push(...other.targets.splice(0));
        this.runData.push(...other.runData.splice(0));
    }

    /** The show is to hit the guards in place of those whom they protect. */
    OnEnding(): void {
        for (const run of this.runData) {
            moveLast(this.utargets, this.targets, run.sCamp, run.sPos);
            moveLast(this.targets, this.utargets, run.tCamp, run.tPos);
        }
    }

    // Playing

    isValid(): boolean {
        const hasResults = (it: TARGET_INFO) => it.isValid();
        return this.skillID !== 0 && (this.caster.isValid() || this.targets.some(hasResults) || this.utargets.some(hasResults));
    }

    HasSpShow(): boolean {
        return this.newRoleTurns.length > 0 || this.runData.length > 0;
    }

    /** Applies everything at once, for a record that has no show. */
    ActAll(role: MapRoleBase | null): void {
        if (role) this.caster.ActPreAttr(role, 100, 0, 0);
        for (const target of this.targets) {
            target.ActPreAttr(null, 100, 0, 0);
            target.ActPostAttr(null, null, 100, 0, 0);
        }
        for (const other of this.utargets) other.ActPreAttr(null, 100, 0, 0);
        this.ActOthers(role);
    }

    /** Applies what the hit brings to the caster and to those who aren't hit. */
    ActOthers(role: MapRoleBase | null): void {
        if (role) this.caster.ActPostAttr(role, null, 100, 0, 0);
        for (const other of this.utargets) other.ActPostAttr(null, role, 100, 0, 1);
    }

    /** Returns whether the caster's return to his place is handled, which it never is. */
    OnShowEnd(): boolean {
        BattleEventMgr.Ins.CheckNewRole(this.newRoleTurns);
        return false;
    }

    /** Sends the guards home. */
    CheckRunBack(): void {
        for (const run of this.runData) RoleMgr.Ins.GetRole(run.sCamp, run.sPos)?.SkillMgr.CastRunBack();
    }

    Clear(): void {
        if (this.isCopy) this.targets.length = this.utargets.length = 0;
        this.skillID = 0;
        this.isShell = this.isCopy = false;
        this.caster.Clear();
        CacheClear(this.targets);
        CacheClear(this.utargets);
        CacheClear(this.runData);
        CacheClear(this.newRoleTurns);
    }

    private fighter(camp: number, pos: number): ROLE_POS_INFO_X {
        if (this.caster.equalTo(camp, pos)) return this.caster;
        let entry = this.GetTarget(camp, pos);
        if (!entry) {
            entry = this.NewTarget(camp, pos, HIT_RESULT.none);
            entry.flag = this.caster.flag;
        }
        return entry;
    }
}

/** Moves a fighter's last entry to the end of another list. */
function moveLast(from: TARGET_INFO[], to: TARGET_INFO[], camp: number, pos: number): TARGET_INFO | undefined {
    const at = from.findLastIndex(it => it.equalTo(camp, pos));
    if (at < 0) return undefined;
    const [entry] = from.splice(at, 1);
    to.push(entry);
    return entry;
}
