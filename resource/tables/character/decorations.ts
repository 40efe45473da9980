const THEMES = [
    { name: '赤焰', tone: 'red', shape: 'flower' },
    { name: '翠羽', tone: 'jade', shape: 'feather' },
    { name: '星夜', tone: 'violet', shape: 'star' },
] as const;
const TYPES = [
    ['頭像框', '環繞在頭像四周。'],
    ['徽章', '別在頭像的一角。'],
    ['名牌', '襯在地圖上的名字後面。'],
];

/** Three of each decoration type; their item types are 2006001 to 2008003. */
export const decorations = TYPES.flatMap(([typeName, desc], i) =>
    THEMES.map((theme, n) => ({ ...theme, item: 2006001 + 1000 * i + n, type: i + 1, name: theme.name + typeName, desc })),
);
