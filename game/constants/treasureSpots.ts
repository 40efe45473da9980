/** Where something can lie on the treasure map. Its ground is open and paved there. */
export const TREASURE_SPOTS: [number, number][] = [
    [1926, 1822],
    [2980, 1968],
    [2796, 2468],
    [2582, 816],
    [1576, 946],
    [866, 674],
    [1264, 696],
    [988, 1468],
    [662, 2332],
    [1156, 2330],
    [760, 2478],
    [1754, 1238],
    [2494, 1788],
    [2164, 2160],
    [762, 890],
];
