import { GOD_MER_ELE_ANI, PET_DARK_ELE, PET_LIGHT_ELE } from '#game';

/** The element that each common one beats if both have the same number of pets. */
const BEATS: Record<number, number> = { 1: 2, 2: 3, 3: 1 };
/** The element that leads when all three have the same number of pets. */
const LEVEL_LEADER = 2;

/** The elements of the placed pets in the order of their badges: light, dark, then the common ones. Those in an alliance have an effect. */
export function petAlliance(elements: readonly number[]): { element: number; effect?: string }[] {
    const all = (element: number) => elements.filter(it => it === element),
        common = [1, 2, 3]
            .map(all)
            .filter(group => group.length)
            .sort((a, b) => b.length - a.length),
        level = common.filter(group => group.length === common[0].length),
        leader =
            level.length === 3 ? LEVEL_LEADER : level.length === 2 && BEATS[level[1][0]] === level[0][0] ? level[1][0] : common[0]?.[0],
        ofLeader = all(leader).length > 1 ? GOD_MER_ELE_ANI[leader] : undefined,
        ofDark = elements.includes(PET_DARK_ELE) ? GOD_MER_ELE_ANI[PET_LIGHT_ELE] : undefined;
    return [
        ...all(PET_LIGHT_ELE).map(element => ({ element, effect: ofDark ?? ofLeader })),
        ...all(PET_DARK_ELE).map(element => ({ element, effect: ofDark })),
        ...all(leader).map(element => ({ element, effect: ofLeader })),
        ...common
            .flat()
            .filter(element => element !== leader)
            .map(element => ({ element })),
    ];
}
