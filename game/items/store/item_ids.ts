/** The kind of an item, from its type id. */

export function IsEquipItem(type: number): boolean {
    return type >= 90000000 && type < 110000000;
}

export function IsGEquipItem(type: number): boolean {
    return type >= 110000000 && type < 110999999;
}

export function IsRebornEqpItem(type: number): boolean {
    return type >= 111000000 && type < 111999999;
}

export function IsRebornGEqpItem(type: number): boolean {
    return type >= 140000000 && type < 149999999;
}

export function IsBabyItem(type: number): boolean {
    return type >= 3200 && type <= 3399;
}

/** Pieces of which a card or its look is put together. */
export function IsChip(type: number): boolean {
    return IsSkinChip(type) || IsGmChip(type) || IsPetChip(type);
}

export function IsSkinChip(type: number): boolean {
    return type >= 3000000 && type < 3009999;
}

export function IsGmChip(type: number): boolean {
    return type >= 60500 && type < 60899;
}

export function IsPetChip(type: number): boolean {
    return type >= 12002000 && type < 12002999;
}

export function IsPetEquipBox(type: number): boolean {
    return type >= 70900001 && type <= 70900018;
}

export const IsPetEqpBox = IsPetEquipBox;

export function IsWildItem(type: number): boolean {
    return type >= 3000 && type <= 3199;
}

export function IsRareBabyItem(type: number): boolean {
    return type >= 3300 && type <= 3399;
}

export function IsPetPkgItem(type: number): boolean {
    return IsWildItem(type) || IsBabyItem(type);
}

export function IsPetSkillBookItem(type: number): boolean {
    return type >= 62000001 && type <= 62999999;
}

export function IsAmuletItem(type: number): boolean {
    return type >= 120000000 && type <= 120000099;
}

export function IsRedChipItem(type: number): boolean {
    return type >= 480 && type <= 489;
}

export function IsActivationCard(type: number): boolean {
    return type >= 60000 && type <= 60499;
}

export function IsFragment(type: number): boolean {
    return type >= 60500 && type <= 61000;
}

/** Timed boxes. */
export function IsTM(type: number): boolean {
    return type >= 40000 && type <= 40200;
}

/** What is given to the guild. */
export function IsGuildItem(type: number): boolean {
    return type >= 150 && type <= 159;
}

export function IsBeginnerPkg(type: number): boolean {
    return type >= 73000000 && type <= 73000999;
}
