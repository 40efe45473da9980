import { FORGE_PLACES, s_equip_compose } from '#game';

/** So many pieces of a star are taken from the bag. */
export interface CreationStep {
    star: number;
    num: number;
}

export interface EquipCreateInfo {
    /** The stars that are composed in full. */
    steps: CreationStep[];
    /** The star at which the money ends, with all the pieces that it still pays for. */
    cut?: CreationStep;
    money: number;
}

/**
 * Composes star by star up to `topStar`. What one star makes is used at the next, before the pieces in the bag.
 * @param stars of the pieces in the bag, one entry for each
 */
export function getRealComArr(stars: readonly number[], topStar: number, budget = Infinity): EquipCreateInfo {
    const steps: CreationStep[] = [];
    let money = 0,
        carried = 0;
    for (let star = 1; star <= topStar; star++) {
        const price = s_equip_compose.Ins.Query(star)?.costNum;
        if (price === undefined) break;
        const times = Math.floor((carried + stars.filter(it => it === star).length) / FORGE_PLACES),
            affordable = Math.floor((budget - money) / price),
            num = times * FORGE_PLACES - carried;
        if (times > affordable) return { steps, cut: { star, num: affordable * FORGE_PLACES }, money: money + affordable * price };
        if (num > 0) steps.push({ star, num });
        money += times * price;
        carried = times;
    }
    return { steps, money };
}
