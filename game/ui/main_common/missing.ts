/** Tells the player what is missing, or how to get it. */
export function ItemUnEnoughTips(_type: number, _need = 1): void {
}
