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
