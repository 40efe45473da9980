import { BUFF_OP, DIGITAL, HIT_RESULT, ROLE_ATTR, type MapRoleBase } from '#game';

/** Health lost by sharing a friend's damage, in two kinds. */
const SHARED_HP = [6, 7];

/** The results of one fighter before or after a skill hits, in the order of the report. */
export class BTL_ROLE_DATA {
    readonly attrType: number[] = [];
    readonly attrVal: number[] = [];
    readonly attrChg: number[] = [];
    readonly buff: number[] = [];
    readonly buffOp: number[] = [];
    readonly buffId: number[] = [];
    readonly buffCont: number[] = [];
    readonly skillEffect: number[] = [];
    /** Percent of the changes that have been applied. */
    currRate = 0;

    /** Each change of health shows a number of its own; other changes add up. */
    AddAttr(attr: number, value: number, change: number): void {
        const at = attr === ROLE_ATTR.hp ? -1 : this.attrType.indexOf(attr);
        if (at >= 0) {
            this.attrVal[at] = Math.min(this.attrVal[at], value);
            this.attrChg[at] += change;
            return;
        }
        this.attrType.push(attr);
        this.attrVal.push(value);
        this.attrChg.push(change);
    }

    AddBuff(op: number, buffId: number): void {
        this.buff.push(buffId);
        this.buffOp.push(op);
    }

    AddBuffCount(buffId: number, counter: number): void {
        this.buffId.push(buffId);
        this.buffCont.push(counter);
    }

    AddEffect(effectId: number): void {
        this.skillEffect.push(effectId);
    }

    get IsBenefit(): boolean {
        return this.attrChg[0] > 0;
    }

    isValid(): boolean {
        return this.attrType.length + this.buff.length + this.buffId.length + this.skillEffect.length > 0;
    }

    /**
     * Applies a share of the results. Values take their final amount at once; only the numbers shown follow the share.
     * @param rate percent
     * @param hitNumber counts the hits of a show from 1; buffs and dodges come with the first
     */
    ActData(role: MapRoleBase, rate: number, showKind: number, result: number, hitNumber: number): void {
        if (this.currRate > 100) return;
        this.currRate += rate;
        const dodged = result === HIT_RESULT.dodge;
        if (dodged && hitNumber === 1) role.OnBeHit(0, result, showKind);

        let revivesChanged = false,
            hpChanged = false;
        for (let i = 0; i < this.attrType.length; i++) {
            const attr = this.attrType[i],
                value = this.attrVal[i],
                change = this.attrChg[i],
                amount = Math.ceil((-change * rate) / 100) || 0;
            if (attr === ROLE_ATTR.hp || SHARED_HP.includes(attr)) {
                if (dodged) continue;
                role.OnBeHit(amount, result, attr === ROLE_ATTR.hp ? showKind : DIGITAL.shared, '', attr);
                role.SetHP(value);
                hpChanged = true;
            } else if (attr === ROLE_ATTR.sharedHP) {
                if (!dodged) role.OnBeHit(amount, result, showKind, '', attr);
                role.SetHP(value);
                hpChanged = true;
            } else if (attr === ROLE_ATTR.shield) {
                if (change < 0) role.OnBeHit(amount, result, DIGITAL.shield, '', attr);
                role.setShield(value, change);
            } else if (attr === ROLE_ATTR.mp) role.SetMP(value);
            else {
                role.AttrMgr.SetAttr(attr, value);
                revivesChanged ||= attr === ROLE_ATTR.revives;
            }
        }

        if (hitNumber <= 1) this.actBuffs(role);
        for (let i = 0; i < this.buffId.length; i++) role.BuffMgr.addBuffIdCount(this.buffId[i], this.buffCont[i]);
        if (revivesChanged && !hpChanged && role.IsDead) role.RebornOnOthersTurn();
    }

    Clear(): void {
        this.attrType.length = this.attrVal.length = this.attrChg.length = 0;
        this.buff.length = this.buffOp.length = this.buffId.length = this.buffCont.length = 0;
        this.skillEffect.length = 0;
        this.currRate = 0;
    }

    private actBuffs(role: MapRoleBase): void {
        this.buff.forEach((id, i) => {
            const op = this.buffOp[i];
            if (op === BUFF_OP.add) role.BuffMgr.AddBuff(id);
            else if (op === BUFF_OP.remove) role.BuffMgr.DelBuff(id);
            else if (op === BUFF_OP.update) role.BuffMgr.Update(id);
        });
        for (const id of this.skillEffect) role.SkillEffectMgr.AddEffect(id);
    }
}
