import type { MapRoleBase, SKILL_INFO, TARGET_INFO } from '#game';

/** Plays the shows of a role. @stub battle */
export class VQRoleSkillMgr {
    static readonly DEF_RUNBACK_SKILL = 3;
    static readonly DEF_DIE_SKILL: number = 5;
    static readonly DEF_OUT_SKILL = 6;
    static readonly DEF_KICKOFF_SKILL = 7;
    static readonly DEF_REBORN_SKILL = 12;
    static readonly DEF_DRESSED_DIE_SKILL = 17;
    readonly IsCastSkill: boolean = false;
    SetOwner(_role: MapRoleBase | null): void {}
    GetTargets(): TARGET_INFO[] | undefined {
        return undefined;
    }
    CastSkill(_record: SKILL_INFO): boolean {
        return false;
    }
    CastSkillEx(_key: number, _record: SKILL_INFO | null, _priority: number, _direct: boolean): boolean {
        return false;
    }
    CastRunBack(): void {}
    CastBeHit(): void {}
    CastReborn(): boolean {
        return false;
    }
    CastOutBattle(): boolean {
        return false;
    }
    CastDie(_kickOff: boolean): boolean {
        return false;
    }
    OnUpdate(_dt: number): void {}
    StopAllSkill(): void {}
}
