import type { MapRoleBase } from '#game';

/** A target of a skill. @stub battle */
export interface TARGET_INFO {
    readonly IsMissed: boolean;
    readonly IsBenefit: boolean;
    GetMapRole(): MapRoleBase | null;
    ActPostAttr(role: MapRoleBase, attacker: MapRoleBase | null, rate: number, kind: number, hit: number): number | undefined;
}
