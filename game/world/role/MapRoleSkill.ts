import { MapRoleBase } from '#game';

/** Called when the show of a copy is over. */
export interface ISkillEndCB {
    onSkillEnd(role: MapRoleSkill, skillType: number, handled: boolean): void;
}

/** A copy of a caster, which strikes once and goes. */
export class MapRoleSkill extends MapRoleBase {
    private cbObj: ISkillEndCB | null = null;

    SetParam(cbObj: ISkillEndCB | null, alpha: number): void {
        this.cbObj = cbObj;
        this.alpha = alpha;
    }

    override BaseLoader(): void {
        super.BaseLoader(false);
        this.Scale = this.dmgReRole?.Scale ?? this.Scale;
    }

    override OnSkillEnd(skillType: number, handled: boolean): void {
        this.cbObj?.onSkillEnd(this, skillType, handled);
    }

    override Release(): void {
        this.cbObj = null;
        super.Release();
    }
}
