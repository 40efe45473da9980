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
