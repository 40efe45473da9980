import { VQUserCardInfoMgr, type MapRoleBase } from '#game';

const WING = 4,
    MOUNT = 5,
    WEAPON = 6,
    TALISMAN = 7,
    TITLE = 8,
    DRESS = 9;

/** Dresses a role in the looks that the player wears. */
export function SetLocRolePart(role: MapRoleBase, refresh = false): void {
    const worn = VQUserCardInfoMgr.Ins,
        rank = (mainType: number) => worn.Query(mainType)?.rankLev ?? 1;
    role.SetDress(worn.GetCardId(DRESS), 1, refresh);
    role.SetWing(worn.GetCardId(WING), rank(WING), refresh);
    role.SetWeapon(worn.GetCardId(WEAPON), rank(WEAPON), refresh);
    role.SetTalisman(worn.GetCardId(TALISMAN), rank(TALISMAN));
    role.SetMount(worn.GetCardId(MOUNT), rank(MOUNT));
    role.SetHonor(worn.GetCardId(TITLE));
}
