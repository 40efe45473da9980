import { CacheDelete } from '#core';
import {
    SkillEventMgr,
    type MapRoleBase,
    type ROLE_POS_INFO_X,
    type ShowStep,
    type SKILL_INFO,
    type TARGET_INFO,
    type VQRoleSkillMgr,
    type VQSkillEvtBase,
} from '#game';

const SKILL_END_INDEX = -1;
const NO_STEPS: readonly ShowStep[] = [];

/** One cast: a show that plays on a role, and the skill record whose results it applies. Pooled; it owns the record. */
export class SC_Data {
    private static ID = 1;

    idCast = 0;
    /** What was cast: a skill type or a show id. */
    skillType = 0;
    /** Among waiting casts the smaller goes first. */
    priority = 0;
    /** How many events that hit have begun. */
    hitStatus = 0;
    private showData = NO_STEPS;
    private _data: SKILL_INFO | null = null;
    private passtime = 0;
    /** The next step to begin. */
    private preIndex = SKILL_END_INDEX;
    private blockRef = 0;
    private beInterrupted = false;
    private readonly playingEvt: VQSkillEvtBase[] = [];

    get targets(): TARGET_INFO[] | undefined {
        return this._data?.targets;
    }
    /** Those who have results without being hit. */
    get others(): readonly TARGET_INFO[] | undefined {
        return this._data?.utargets;
    }
    get selfData(): ROLE_POS_INFO_X | undefined {
        return this._data?.caster;
    }
    /** A show that belongs to no skill of the report. */
    get isLocSkill(): boolean {
        return !this._data;
    }
    get skillID(): number {
        return this._data?.skillID ?? 0;
    }

    _onDelete(): void {
        this.Clear();
    }

    Reset(key: number, record: SKILL_INFO | null, showData: readonly ShowStep[]): void {
        this.idCast = SC_Data.ID++;
        this.skillType = key;
        this._data = record;
        this.showData = showData;
        this.passtime = this.preIndex = this.blockRef = this.hitStatus = this.priority = 0;
        this.beInterrupted = false;
    }

    UpdateHitStatus(): void {
        this.hitStatus++;
    }

    /** While an event blocks, the time of the show stands still. */
    IsBlocked(): boolean {
        return this.blockRef > 0;
    }
    GBlock(): void {
        this.blockRef++;
    }
    DBlock(): void {
        this.blockRef--;
    }

    IsWillShowEnd(): boolean {
        return this.preIndex >= this.showData.length && !this.playingEvt.length;
    }
    IsShowEnd(): boolean {
        return this.preIndex === SKILL_END_INDEX;
    }
    IsEmptySkill(): boolean {
        return !this.showData.length;
    }

    Interrupt(): void {
        this.beInterrupted = true;
    }

    /** One frame, in which at most one step begins. */
    Process(dt: number, manager: VQRoleSkillMgr): void {
        if (this.beInterrupted) this.SimpleEndShow();
        else {
            if (!this.IsBlocked()) {
                this.passtime += dt;
                const step = this.showData[this.preIndex];
                if (step && step[0] <= this.passtime) this.beginStep(step, manager);
            }
            this.updateEvents(dt);
        }
        if (this.IsWillShowEnd()) manager.OnSkillEvtEnd(this.idCast);
    }

    ActPreAttr(role: MapRoleBase): void {
        const record = this._data;
        if (!record) return;
        record.caster.ActPreAttr(role, 100, 0, 0);
        for (const target of record.targets) target.ActPreAttr(null, 100, 0, 0);
        for (const other of record.utargets) other.ActPreAttr(null, 100, 0, 0);
    }

    ActPostAttr(role: MapRoleBase): void {
        const record = this._data;
        if (!record) return;
        record.caster.ActPostAttr(role, null, 100, 0, 0);
        for (const target of record.targets) target.ActPostAttr(null, role, 100, 0, 0);
        for (const other of record.utargets) other.ActPostAttr(null, role, 100, 0, 0);
    }

    /** The results of those who aren't hit come with the first hit. */
    TryActOthers(role: MapRoleBase): void {
        if (this.hitStatus === 1) this._data?.ActOthers(role);
    }

    /** Returns whether the caster's return to his place is handled. */
    EndShow(): boolean {
        const record = this._data;
        let handled = false;
        this.preIndex = SKILL_END_INDEX;
        if (record && !record.isCopy) {
            handled = record.OnShowEnd();
            record.CheckRunBack();
        }
        this.Clear();
        return handled;
    }

    /** Cuts the show short. */
    SimpleEndShow(): void {
        this.preIndex = this.showData.length;
        this.ClearEvtShow();
    }

    /** Events that are cut short apply nothing more. */
    ClearEvtShow(): void {
        this.hitStatus = this.blockRef = 0;
        while (this.playingEvt.length) release(this.playingEvt.pop()!);
    }

    Clear(): void {
        this.ClearEvtShow();
        CacheDelete(this._data);
        this._data = null;
        this.showData = NO_STEPS;
        this.preIndex = SKILL_END_INDEX;
    }

    private beginStep(step: ShowStep, manager: VQRoleSkillMgr): void {
        this.preIndex++;
        for (let i = 1; i < step.length && !this.IsShowEnd(); i++) {
            const row = SkillEventMgr.Ins.Query(step[i]),
                event = row && manager.CreateEvt(this, row);
            if (!event) continue;
            if (!event.Beg() || event.IsEnd() || this.IsShowEnd()) {
                release(event);
                continue;
            }
            this.playingEvt.push(event);
            if (!event.IsBlocked()) continue;
            this.passtime = step[0];
            this.GBlock();
        }
    }

    private updateEvents(dt: number): void {
        const playing = this.playingEvt;
        for (let i = 0; i < playing.length; i++) {
            const event = playing[i];
            if (!event.IsEnd()) event.OnUpdate(dt);
            // what an event does may release the role, and this cast with it
            if (playing[i] !== event || !event.IsEnd()) continue;
            playing.splice(i--, 1);
            if (event.IsBlocked()) this.DBlock();
            release(event);
        }
    }
}

function release(event: VQSkillEvtBase): void {
    event.Release();
    CacheDelete(event);
}
