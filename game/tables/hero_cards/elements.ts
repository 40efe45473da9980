import { ANY_SUPER_ELEMENT, PET_DARK_ELE, PET_LIGHT_ELE, VQComStr } from '#game';
import { TEXT } from '#texts';

/** Mercenaries of light and darkness lift the buffs of the common elements. */
export function isCommonPetEle(ele: number): boolean {
    return ele !== PET_LIGHT_ELE && ele !== PET_DARK_ELE;
}

export function isCommonGmEle(ele: number): boolean {
    return ele >= 1 && ele <= 3;
}

/** Super elements of god mercenaries. */
export function isSuperGmEle(ele: number): boolean {
    return ele > ANY_SUPER_ELEMENT;
}

/** The name of a god mercenary's element: "火", or in full "火系". */
export function getGMELEDesc(ele: number, inFull = false): string {
    const name = VQComStr.Ins.Get(TEXT.elementNone + ele);
    return inFull ? VQComStr.Ins.Format(TEXT.elementInFull, name) : name;
}

/** The name of what a god mercenary is good for on the field: 1 to 3. */
export function getGMPOSDesc(position: number): string {
    return VQComStr.Ins.Get(TEXT.positionAllRound + position);
}
