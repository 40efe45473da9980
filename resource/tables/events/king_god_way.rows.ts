// The king god's way: a shop of chips for its points, and five ladders along the towers, each with its packages.
import { ITEM } from '../../../game/constants/itemTypes';
import { emptyTables, giftRows, range, salePackage, shopGood, type Amount } from '../rows';
import { itemName } from '../base/s_item_type.rows';
const FIRST_PACKAGE = 26101;

/** Type of the ladder, of its tower, and the floors of its groups. */
const LADDERS: [task: number, tower: number, floors: number[][], name: string][] = [
    [2, 60, [range(1, 8).map(i => 250 + 50 * i), range(1, 8).map(i => 650 + 40 * i), range(1, 8).map(i => 970 + 40 * i)], '眾神之路'],
    ...[62, 63, 64].map((tower, i): [number, number, number[][], string] => [
        3 + i,
        tower,
        [range(1, 6).map(n => 15 * n), range(1, 6).map(n => 90 + 20 * n), range(1, 6).map(n => 210 + 18 * n)],
        `${'火水木'[i]}之試煉`,
    ]),
    [6, 88, [range(1, 6).map(n => 10 * n), range(1, 6).map(n => 60 + 12 * n), range(1, 6).map(n => 132 + 12 * n)], '遠征之路'],
];

const rows = emptyTables('s_group_task', 's_gift', 's_rmbpackage_lev', 's_shop');
let lastGift = 7274000;

function gift(...items: Amount[]): number {
    const id = ++lastGift;
    rows.s_gift.push(...giftRows(id, ...items));
    return id;
}

LADDERS.forEach(([task, tower, groups, name], ladder) =>
    groups.forEach((floors, group) => {
        const pkg = FIRST_PACKAGE + 10 * ladder + group,
            worth = group + 1;
        rows.s_rmbpackage_lev.push(salePackage(pkg, 999 + 1000 * group, `${name}進階${worth}`));
        const bonus = gift([ITEM.kingGodWayPoints, 200 * worth], [ITEM.godKingSpar, 20 * worth], [ITEM.godPill, 500 * worth]);
        floors.forEach((floor, i) =>
            rows.s_group_task.push({
                id: 1000 * task + 100 * worth + i + 1,
                task_type: task,
                group: worth,
                group_order: i + 1,
                mapId: 100000 * tower - 1 + floor,
                normal_giftId: gift(
                    [ITEM.kingGodWayPoints, 20 * worth + 5 * i],
                    [ITEM.godPill, 50 * (i + 1) * worth],
                    [ITEM.money, 30000 * (i + 1)],
                ),
                recharge_Lev: pkg,
                recharge_giftId: gift(
                    [ITEM.kingGodWayPoints, 60 * worth + 10 * i],
                    [ITEM.premiumMoney, 50 * worth],
                    [ITEM.callItem, i + 1],
                ),
                allRecharge_giftId: bonus,
            }),
        );
    }),
);

// Chips of the gods; the later ones are meant for those who are further up.
const CHIPS: [chip: number, price: number, floor: number][] = [
    [60501, 60, 250],
    [60502, 60, 250],
    [60503, 60, 300],
    [60504, 60, 300],
    [60505, 90, 400],
    [60506, 90, 500],
    [60507, 90, 700],
    [60508, 150, 900],
];
CHIPS.forEach(([chip, price, floor], i) =>
    rows.s_shop.push(shopGood(245001 + i, itemName(chip), gift([chip, 5]), 20, [[ITEM.kingGodWayPoints, price]], { unlockInsTime: floor })),
);
[
    ['召喚令', 1103, 80],
    [itemName(ITEM.godKingSpar), gift([ITEM.godKingSpar, 5]), 40],
    ['金幣寶箱', 1104, 15],
].forEach(([name, it, price], i) =>
    rows.s_shop.push(shopGood(245101 + i, name as string, it as number, 10, [[ITEM.kingGodWayPoints, price as number]])),
);

export default rows;
