import { Ins } from '#core';
import { RowOf, TableOf, type Dic, type Row } from '#game';

/** How a role looks. Scales are those of the figure facing up (U) and down (D), and beside them in windows (UI). */
export class RoleInfo extends RowOf({
    id: 0,
    /** Look for its flags × 10 + that of its star; 0 serves all that have none. */
    variant: 0,
    name: '',
    /** Name of the body's animations. */
    look: '',
    weaponID: 0,
    mountID: 0,
    width: 0,
    height: 0,
    scaleU: 1,
    scaleD: 1,
    scaleUIU: 1,
    scaleUID: 1,
}) {
    /** Room that the figure takes. */
    get boxRole(): { w: number; h: number } {
        return { w: this.width, h: this.height };
    }

    // The same for bodies made of bones.
    get dbScaleU(): number {
        return this.scaleU;
    }
    get dbScaleD(): number {
        return this.scaleD;
    }
    get dbScaleUIU(): number {
        return this.scaleUIU;
    }
    get dbScaleUID(): number {
        return this.scaleUID;
    }
}

/** How roles look and what they are called: heroes, monsters, bosses and persons on the map. */
export class RoleInfoMgr extends TableOf(RoleInfo) {
    static get Ins(): RoleInfoMgr {
        return Ins(RoleInfoMgr);
    }
    static cfgName = 'role_info';

    /** Role, variant. */
    override dicData: Dic<Dic<Row>> = {};

    override parseItem(row: Row): void {
        const { id, variant } = this.look(row);
        (this.dicData[id] ??= {})[variant] = row;
    }

    /** @param flags look of a changed card @param star variant that its star gives */
    Query(roleId: number, flags = 0, star = 0): RoleInfo | undefined {
        const looks = this.dicData[roleId];
        return this.fresh(looks?.[flags * 10 + star] ?? looks?.[star] ?? looks?.[flags * 10] ?? looks?.[0]);
    }
}
