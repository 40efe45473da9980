import { BTL_ROLE_DATA, ROLE_ATTR, ROLE_POS_INFO, type MapRoleBase } from '#game';

/** One fighter in a skill record. Results that come before he is activated are applied when the show begins, the others by its hits. */
export class ROLE_POS_INFO_X extends ROLE_POS_INFO {
    /** 1 once activated. */
    flag = 0;
    /** See `HIT_RESULT`. */
    atkType = 0;
    isAddedSet = false;
    readonly preData = new BTL_ROLE_DATA();
    readonly postData = new BTL_ROLE_DATA();

    private get phase(): BTL_ROLE_DATA {
        return this.flag ? this.postData : this.preData;
    }

    OnActiveFlag(result: number): void {
        this.flag = 1;
        this.atkType = result;
    }

    /** Revives must be known before the blow that kills. */
    AddAttr(attr: number, value: number, change: number): void {
        (attr === ROLE_ATTR.revives ? this.preData : this.phase).AddAttr(attr, value, change);
    }

    AddBuff(op: number, buffId: number): void {
        this.phase.AddBuff(op, buffId);
    }

    AddBuffCount(buffId: number, counter: number): void {
        this.phase.AddBuffCount(buffId, counter);
    }

    AddSkillEffect(effectId: number): void {
        this.phase.AddEffect(effectId);
    }

    /** Applies what came before the show. @param rate percent of each change */
    ActPreAttr(role: MapRoleBase, rate: number, showKind: number, hitNumber: number): void {
        this.preData.ActData(role, rate, showKind, this.atkType, hitNumber);
    }

    /** Applies what the hits bring, or a part of it. */
    ActPostAttr(role: MapRoleBase, _attacker: MapRoleBase | null, rate: number, showKind: number, hitNumber: number): number | undefined {
        this.postData.ActData(role, rate, showKind, this.atkType, hitNumber);
        return this.atkType;
    }

    get IsBenefit(): boolean {
        return this.postData.IsBenefit;
    }

    isValid(): boolean {
        return this.preData.isValid() || this.postData.isValid();
    }

    override Clear(): void {
        super.Clear();
        this.preData.Clear();
        this.postData.Clear();
        this.atkType = this.flag = 0;
        this.isAddedSet = false;
    }
}
