import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

/** A job in the guild with its rights. */
export class s_guild_job_item extends RowOf({
    id: 0,
    name: '',
    chg_leader: false,
    del_guild: false,
    set_job2: false,
    up_guild: false,
    set_announce: false,
    del_member: false,
    add_member: false,
    world_add: false,
    rename: false,
    set_call: false,
    gb_levup: false,
    inspire_power: false,
    /** Wage factor in ten-thousandths. */
    position_bonus: 0,
}) {}

/** A job without a row has no rights. */
export class s_guild_job extends TableOf(s_guild_job_item) {
    static get Ins(): s_guild_job {
        return Ins(s_guild_job);
    }

    GetJobName(job: number): string {
        return this.job(job)?.name ?? '';
    }
    GetPositionBonus(job: number): number {
        return this.job(job)?.position_bonus ?? 0;
    }

    canChgLeader(job: number): boolean {
        return !!this.job(job)?.chg_leader;
    }
    canDelGuild(job: number): boolean {
        return !!this.job(job)?.del_guild;
    }
    canChangeJob(job: number): boolean {
        return !!this.job(job)?.set_job2;
    }
    canUpGuild(job: number): boolean {
        return !!this.job(job)?.up_guild;
    }
    canSetAnno(job: number): boolean {
        return !!this.job(job)?.set_announce;
    }
    canDelMem(job: number): boolean {
        return !!this.job(job)?.del_member;
    }
    canAddMem(job: number): boolean {
        return !!this.job(job)?.add_member;
    }
    canWorldAdd(job: number): boolean {
        return !!this.job(job)?.world_add;
    }
    canRename(job: number): boolean {
        return !!this.job(job)?.rename;
    }
    canSetCall(job: number): boolean {
        return !!this.job(job)?.set_call;
    }
    canGBLevUp(job: number): boolean {
        return !!this.job(job)?.gb_levup;
    }
    canInspireSSJS(job: number): boolean {
        return !!this.job(job)?.inspire_power;
    }

    private job(job: number): s_guild_job_item | undefined {
        return this.at(job);
    }
}
