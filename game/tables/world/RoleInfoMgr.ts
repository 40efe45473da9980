import { Ins } from '#core';
import { _SD, RowOf, TableOf, type Dic, type Row } from '#game';

/** How a role looks. Scales are those of the figure facing up (U) and down (D), and beside them in windows (UI). */
export class role_info_item extends RowOf({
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
    isBoss: _SD(12, 0),
    /** Height and scales of a figure that may ride; 0 keeps those on foot. */
    ridingHeight: _SD(13, 0),
    ridingScale: _SD(14, 0),
    /** Factor for a body made of bones. */
    dbScale: _SD(15, 1),
}) {
    /** Room that the figure takes on the map, with a mount and without. */
    get boxRole(): { w: number; h: number } {
        return { w: this.width, h: this.ridingHeight || this.height };
    }
    get boxRole0(): { w: number; h: number } {
        return { w: this.width, h: this.height };
    }

    scaleFor(up: boolean, isOnUI: boolean, isRiding: boolean, isSkeleton: boolean): number {
        const scale = isOnUI ? (up ? this.scaleUIU : this.scaleUID) : (isRiding && this.ridingScale) || (up ? this.scaleU : this.scaleD);
        return (scale || 1) * (isSkeleton ? this.dbScale : 1);
    }
}

/** How roles look and what they are called: heroes, monsters, bosses and persons on the map. */
export class RoleInfoMgr extends TableOf(role_info_item) {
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
    Query(roleId: number, flags = 0, star = 0): role_info_item | undefined {
        const looks = this.dicData[roleId];
        return this.fresh(looks?.[flags * 10 + star] ?? looks?.[star] ?? looks?.[flags * 10] ?? looks?.[0]);
    }

    /** A pet or mercenary of another player, whose flag says that it shows its second model. */
    QueryEx(cardType: number, flag: number, star = 0): role_info_item | undefined {
        return this.Query(cardType, flag ? 1 : 0, star);
    }
}
