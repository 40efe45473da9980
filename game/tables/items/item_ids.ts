import { isBetween, ITEM } from '#game';

// The kind of an item, from its type id.

export function IsEquipItem(type: number): boolean {
    return isBetween(type, ITEM.firstEquip, 109999999);
}

export function IsGEquipItem(type: number): boolean {
    return isBetween(type, ITEM.firstGodEquip, 110999998);
}

export function IsRebornEqpItem(type: number): boolean {
    return isBetween(type, ITEM.firstRebornEquip, 111999998);
}

export function IsRebornGEqpItem(type: number): boolean {
    return isBetween(type, ITEM.firstRebornGodEquip, 149999998);
}

export function IsBabyItem(type: number): boolean {
    return isBetween(type, ITEM.firstBabyPet, 3399);
}

/** Pieces of which a card or its look is put together. */
export function IsChip(type: number): boolean {
    return IsSkinChip(type) || IsGmChip(type) || IsPetChip(type);
}

export function IsSkinChip(type: number): boolean {
    return isBetween(type, ITEM.firstSkinChip, 3009998);
}

export function IsGmChip(type: number): boolean {
    return isBetween(type, ITEM.firstGodMercenaryChip, 60898);
}

export function IsPetChip(type: number): boolean {
    return isBetween(type, ITEM.firstPetChip, 12002998);
}

export function IsPetEquipBox(type: number): boolean {
    return isBetween(type, ITEM.firstPetEquipBox, 70900018);
}

export const IsPetEqpBox = IsPetEquipBox;

export function IsWildItem(type: number): boolean {
    return isBetween(type, ITEM.firstWildPet, 3199);
}

export function IsRareBabyItem(type: number): boolean {
    return isBetween(type, ITEM.firstRareBabyPet, 3399);
}

export function IsPetPkgItem(type: number): boolean {
    return IsWildItem(type) || IsBabyItem(type);
}

export function IsPetSkillBookItem(type: number): boolean {
    return isBetween(type, ITEM.firstPetSkillBook, 62999999);
}

export function IsAmuletItem(type: number): boolean {
    return isBetween(type, ITEM.firstAmulet, 120000099);
}

export function IsRedChipItem(type: number): boolean {
    return isBetween(type, ITEM.firstRedChip, 489);
}

export function IsActivationCard(type: number): boolean {
    return isBetween(type, ITEM.firstActivationCard, 60499);
}

export function IsFragment(type: number): boolean {
    return isBetween(type, ITEM.firstGodMercenaryChip, 61000);
}

/** Timed boxes. */
export function IsTM(type: number): boolean {
    return isBetween(type, ITEM.firstTmItem, 40200);
}

/** What is given to the guild. */
export function IsGuildItem(type: number): boolean {
    return isBetween(type, ITEM.firstGuildItem, 159);
}

export function IsBeginnerPkg(type: number): boolean {
    return isBetween(type, ITEM.firstBeginnerPackage, 73000999);
}
