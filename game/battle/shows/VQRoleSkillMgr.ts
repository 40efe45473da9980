import { CacheClear, CacheDelete, CacheNew } from '#core';
import {
    HIT_EVENTS,
    LAUNCH_EVENTS,
    MOVE_EVENTS,
    s_look_show,
    s_skill,
    s_skill_roar,
    SC_Data,
    SkillInfoMgr,
    SkillShowMgr,
    STAGE_EVENTS,
    VQRoleRebornMgr,
    type MapRoleBase,
    type ShowStep,
    type SKILL_INFO,
    type SkillEventRow,
    type TARGET_INFO,
    type VQSkillEvtBase,
} from '#game';

/** Priorities of casts: one of the first never waits; fixed shows wait ahead of skills. */
const AT_ONCE = 0;
const FIXED = 1;
const SKILL = 2;

/** Plays the shows of one role: its skills, and the fixed shows of running home, being hit, dying and coming back. */
export class VQRoleSkillMgr {
    static readonly DEF_SKILL_SHOW = 1;
    static readonly DEF_RUNBACK_SKILL = 3;
    static readonly DEF_DIE_SKILL = 5;
    static readonly DEF_OUT_SKILL = 6;
    static readonly DEF_KICKOFF_SKILL = 7;
    static readonly DEF_BACKUP_RUN = 11;
    static readonly DEF_REBORN_SKILL = 12;
    static readonly DEF_BE_HIT = 16;
    static readonly DEF_DRESSED_DIE_SKILL = 17;

    private roleOwner: MapRoleBase | null = null;
    /** The role's own shows, by category less one. */
    private skillMap: readonly number[] | undefined;
    /** Running casts, the oldest first. */
    private readonly deqCastInfo: SC_Data[] = [];
    /** Waiting casts, by priority. */
    private readonly deqSkillCache: SC_Data[] = [];
    /** By skill type and by show id alike. */
    private readonly dicSkillData = new Map<number, readonly ShowStep[]>();

    SetOwner(role: MapRoleBase | null): void {
        this.Clear();
        this.roleOwner = role;
        if (role?.BaseInfo) this.SetSkillMap(s_look_show.Ins.Query(role.BaseInfo.look)?.shows);
    }

    hasRoleOwner(): boolean {
        return !!this.roleOwner;
    }

    SetSkillMap(shows: readonly number[] | undefined): void {
        this.skillMap = shows;
    }

    get IsCastSkill(): boolean {
        return this.deqCastInfo.length + this.deqSkillCache.length > 0;
    }

    GetTargets(): TARGET_INFO[] | undefined {
        return this.deqCastInfo[0]?.targets;
    }

    CastSkill(record: SKILL_INFO, priority = SKILL): boolean {
        return this.CastSkillEx(s_skill.getSkillType(record.skillID), record, priority);
    }

    /**
     * Starts a show or lets it wait. The record is the show's from now on, unless false is returned.
     * @param key a skill type, or with `direct` a show id
     */
    CastSkillEx(key: number, record: SKILL_INFO | null, priority = SKILL, direct = false): boolean {
        const show = this.roleOwner && this.showOf(key, direct);
        if (!show?.length) return false;
        const cast = CacheNew(SC_Data),
            waiting = this.deqSkillCache;
        cast.Reset(key, record, show);
        if (priority !== AT_ONCE && (this.IsCastSkill || waitsForRebirth(cast))) {
            cast.priority = priority;
            waiting.splice(waiting.findLastIndex(it => it.priority <= priority) + 1, 0, cast);
        } else this.CastSkillAtom(cast);
        return true;
    }

    CastRunBack(): boolean {
        return this.castFixed(VQRoleSkillMgr.DEF_RUNBACK_SKILL);
    }
    CastBeHit(): boolean {
        return this.castFixed(VQRoleSkillMgr.DEF_BE_HIT);
    }
    CastReborn(): boolean {
        return this.castFixed(VQRoleSkillMgr.DEF_REBORN_SKILL);
    }
    CastBackUpRun(): boolean {
        return this.castFixed(VQRoleSkillMgr.DEF_BACKUP_RUN);
    }
    CastOutBattle(): boolean {
        return this.castFixed(VQRoleSkillMgr.DEF_OUT_SKILL);
    }
    CastDie(kickOff = false): boolean {
        if (kickOff) return this.castFixed(VQRoleSkillMgr.DEF_KICKOFF_SKILL);
        return this.castFixed(this.roleOwner?.hasExtraDress ? VQRoleSkillMgr.DEF_DRESSED_DIE_SKILL : VQRoleSkillMgr.DEF_DIE_SKILL);
    }

    OnUpdate(dt: number): void {
        const running = this.deqCastInfo,
            waiting = this.deqSkillCache;
        if (running.length) for (let i = running.length - 1; i >= 0; i--) running[i]?.Process(dt, this);
        else if (waiting.length && !waitsForRebirth(waiting[0])) this.CastSkillAtom(waiting.shift()!);
    }

    OnSkillEvtEnd(idCast: number): boolean {
        const at = this.deqCastInfo.findIndex(it => it.idCast === idCast);
        if (at >= 0) this.finish(this.deqCastInfo.splice(at, 1)[0]);
        return at >= 0;
    }

    /** Ends every cast at once, with all its results. What it has in flight goes with it. */
    StopAllSkill(): void {
        for (const list of [this.deqCastInfo, this.deqSkillCache]) {
            for (const cast of list.splice(0).reverse()) {
                const role = this.roleOwner;
                if (role) {
                    cast.ActPreAttr(role);
                    cast.ActPostAttr(role);
                }
                cast.Interrupt();
                cast.SimpleEndShow();
                this.finish(cast);
            }
        }
        // the role has answered these ends with further shows
        this.dropCasts();
    }

    /** Drops every cast without telling the role. */
    Clear(): void {
        this.dropCasts();
        this.dicSkillData.clear();
        this.skillMap = undefined;
    }

    CreateEvt(cast: SC_Data, row: SkillEventRow): VQSkillEvtBase | undefined {
        const kind = row[1],
            type = HIT_EVENTS[kind] ?? LAUNCH_EVENTS[kind] ?? MOVE_EVENTS[kind] ?? STAGE_EVENTS[kind];
        if (!type || !this.roleOwner) return undefined;
        const event = CacheNew(type);
        event.Reset(cast, this.roleOwner, row);
        return event;
    }

    private castFixed(showId: number): boolean {
        return this.CastSkillEx(showId, null, FIXED, true);
    }

    private showOf(key: number, direct: boolean): readonly ShowStep[] | undefined {
        let show = this.dicSkillData.get(key);
        if (show) return show;
        const skills = SkillInfoMgr.Ins;
        show = SkillShowMgr.Ins.Query(direct ? key : this.skillMap?.[skills.GetSSCate(key) - 1] || skills.Query(key));
        if (show) this.dicSkillData.set(key, show);
        return show;
    }

    private CastSkillAtom(cast: SC_Data): void {
        const role = this.roleOwner!,
            roar = s_skill_roar.Ins.Query(cast.skillType);
        if (roar) role.SpeakSkill(roar);
        this.deqCastInfo.push(cast);
        cast.ActPreAttr(role);
    }

    private finish(cast: SC_Data): void {
        const handled = !cast.IsShowEnd() && cast.EndShow();
        this.roleOwner?.OnSkillEnd(cast.skillType, handled);
        CacheDelete(cast);
    }

    private dropCasts(): void {
        CacheClear(this.deqCastInfo);
        CacheClear(this.deqSkillCache);
    }
}

/** Skills wait while anybody comes back to life; fixed shows don't. */
function waitsForRebirth(cast: SC_Data): boolean {
    return !cast.isLocSkill && VQRoleRebornMgr.Ins.IsAnyReborning;
}
