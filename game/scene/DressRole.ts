import { BASE_KIND, CARD_KIND, TITLE_KIND, type MapRoleBase } from '#game';

/** Looks that a player wears, as most records hold them. */
export interface TrainCardLook {
    nFashionTypeId: number;
    nWingTypeId: number;
    u8WingRank: number;
    nGodWeaponTypeId: number;
    uGodWeaponRank: number;
    nMagWeaponTypeId: number;
    u8MagWeaponRank: number;
    nRideTypeId: number;
    u8RideRank: number;
    nTitleTypeId: number;
    nGloryTypeId: number;
    nGloryTimeLimit: number;
}

/** The card that is worn of a kind. */
export interface WornLook {
    readonly typeId: number;
    readonly rankLev: number;
}

/** Returns what somebody wears, by `CARD_KIND`. */
export type WornLooks = (kind: number) => WornLook | null | undefined;

const NOTHING: WornLook = { typeId: 0, rankLev: 0 };

/**
 * Dresses a role from head to foot; what the looks don't name is taken off.
 * @param haloLimit when the head ring ends, in seconds of the server
 */
export function DressRole(role: MapRoleBase, looks: WornLooks, haloLimit = 0): void {
    const worn = (kind: number) => looks(kind) ?? NOTHING,
        card = (kind: number) => [worn(kind).typeId, worn(kind).rankLev] as const;
    role.SetDress(...card(CARD_KIND.dress), false);
    role.SetWing(...card(CARD_KIND.wing), false);
    role.SetWeapon(...card(CARD_KIND.weapon), false);
    role.SetMount(...card(CARD_KIND.mount));
    role.SetTalisman(...card(CARD_KIND.talisman));
    role.SetBaseImg(BASE_KIND.beast, worn(CARD_KIND.beast).rankLev);
    const lineage = worn(CARD_KIND.lineage).rankLev,
        honor = worn(CARD_KIND.title).typeId;
    if (lineage && !honor) role.SetTitle(TITLE_KIND.lineage, lineage);
    else role.SetHonor(honor);
    role.SetHalosTitle(worn(CARD_KIND.headRing).typeId, haloLimit);
}

/** The looks in a record of another player. */
export function looksOf(it: TrainCardLook, withTitle = true, withHalo = true): WornLooks {
    const worn: Record<number, WornLook> = {
        [CARD_KIND.dress]: { typeId: it.nFashionTypeId, rankLev: 1 },
        [CARD_KIND.wing]: { typeId: it.nWingTypeId, rankLev: it.u8WingRank },
        [CARD_KIND.weapon]: { typeId: it.nGodWeaponTypeId, rankLev: it.uGodWeaponRank },
        [CARD_KIND.talisman]: { typeId: it.nMagWeaponTypeId, rankLev: it.u8MagWeaponRank },
        [CARD_KIND.mount]: { typeId: it.nRideTypeId, rankLev: it.u8RideRank },
        [CARD_KIND.title]: { typeId: withTitle ? it.nTitleTypeId : 0, rankLev: 1 },
        [CARD_KIND.headRing]: { typeId: withHalo ? it.nGloryTypeId : 0, rankLev: 1 },
    };
    return kind => worn[kind];
}
