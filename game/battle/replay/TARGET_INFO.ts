import { HIT_RESULT, MapUIShow, ROLE_POS_INFO_X, RoleMgr, type MapRoleBase } from '#game';

/** From this advantage of elements on, the stronger banner shows. */
const STRONG_RESTRAINT = 10;

/** A fighter of a skill record other than its caster. Given no role, he looks up his own. */
export class TARGET_INFO extends ROLE_POS_INFO_X {
    _onDelete(): void {
        this.Clear();
    }

    GetMapRole(inBattleOnly = false): MapRoleBase | null {
        return RoleMgr.Ins.GetRole(this.eCamp, this.nPos, inBattleOnly) ?? null;
    }

    get IsMissed(): boolean {
        return this.atkType === HIT_RESULT.dodge;
    }

    override ActPreAttr(role: MapRoleBase | null, rate: number, showKind: number, hitNumber: number): void {
        role ??= this.GetMapRole();
        if (role) super.ActPreAttr(role, rate, showKind, hitNumber);
    }

    override ActPostAttr(
        role: MapRoleBase | null,
        attacker: MapRoleBase | null,
        rate: number,
        showKind: number,
        hitNumber: number,
    ): number | undefined {
        role ??= this.GetMapRole();
        if (!role) return undefined;
        const restraint = attacker?.CalcEleRes(role) ?? 0;
        if (restraint > 0) MapUIShow.Pop(restraint >= STRONG_RESTRAINT);
        role.UpdLastAtker(attacker);
        return super.ActPostAttr(role, attacker, rate, showKind, hitNumber);
    }
}
