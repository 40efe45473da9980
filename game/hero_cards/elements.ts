/** Mercenaries of light (4) and darkness (5) lift the buffs of the common elements. */
export function isCommonPetEle(ele: number): boolean {
    return ele !== 4 && ele !== 5;
}

export function isCommonGmEle(ele: number): boolean {
    return ele >= 1 && ele <= 3;
}

/** Super elements of god mercenaries; 100 stands for any of them and is none itself. */
export function isSuperGmEle(ele: number): boolean {
    return ele > 100;
}
