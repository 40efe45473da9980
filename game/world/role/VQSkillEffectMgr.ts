/*
 * Looks up an effect by id and hangs it on the owner, sized and placed by its table row; without
 * an owner or a row nothing happens.
 */
import { SkillEffectMgr, type MapRoleBase } from '#game';

/** Shows the effects that a battle report names for a role. */
export class VQSkillEffectMgr {
    private roleOwner: MapRoleBase | null = null;

    SetOwner(role: MapRoleBase | null): void {
        this.roleOwner = role;
    }

    AddEffect(effectId: number): void {
        const role = this.roleOwner,
            row = SkillEffectMgr.Ins.QueryItem(effectId);
        if (!role || !row) return;
        // A width of 80 with oX 0.5 and offX 10 gives x = 50.
        const x = role.GetRelRoleW() * row.oX + row.offX,
            y = role.GetRelRoleH() * row.oY + row.offY;
        role.EffectMgr.AddEffect(row.main_tag, x, y, row.sX, row.sY, 0, !row.isBack, row.PTimes, true, true, row.sub_tag);
    }
}
