import { ATTR, GAIN, GetGEqpExtAttrC, IsGEquipItem, ITEM, s_equip, s_item_type, s_user_rank } from '#game';
import { command } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { atLogin, forVeteran, ORDER } from '../../game/hooks';
import { fillUp, grant, onNewInstance, pay, sendItems, type Amount } from '../../game/items';
import { attr, setAttr } from '../../game/role';

const VETERAN = { level: 120, vipLevel: 12, isFirstRechargeFlag: 1, bagCapacity: 200 };
const run = (first: number, length: number, count: number) => Array.from({ length }, (_, i): Amount => [first + i, count]);

const GOD_SWORD = ITEM.firstGodEquip + 1001;

/** What a veteran holds at least. Features add what only they need. */
const VETERAN_STOCK: Amount[] = [
    [ITEM.money, 500_000_000],
    [ITEM.premiumMoney, 1_000_000],
    [ITEM.giftMoney, 1_000_000],
    [ITEM.recruitTicket, 100],
    [ITEM.chatItem, 50],
    ...run(ITEM.wingRankItem, 13, 2000),
    ...run(ITEM.enhanceStone, 2, 5000),
    ...run(ITEM.firstUsableItem + 1, 5, 20),
    ...run(ITEM.firstGodMercenaryChip + 1, 4, 30),
    ...run(ITEM.firstEquip + 1001, 10, 1),
    ...run(ITEM.firstEquip + 2001, 10, 1),
    ...run(ITEM.firstEquip + 3001, 4, 1),
    ...run(GOD_SWORD, 3, 1),
];

/** Sets the level, and the lowest rank that leaves room above it. */
function setLevel(c: Connection, level: number): void {
    let rank = attr(c, ATTR.roleRank);
    while (rank < s_user_rank.Ins.GetMaxRank() && (s_user_rank.Ins.Query(rank)?.lev_limit ?? 0) <= level) rank++;
    setAttr(c, ATTR.roleRank, rank);
    setAttr(c, ATTR.level, level);
}

atLogin(sendItems, ORDER.items);

/** Life, attack and defence: the better the roll, the more of it. */
const GOD_EFFECTS = [1, 2, 3];

onNewInstance((c, item) => {
    const row = IsGEquipItem(item.type) && s_equip.Ins.Query(item.type);
    if (!row) return;
    item.godAttrs = Array.from({ length: GetGEqpExtAttrC(row.quality, row.star) }, (_, i) => {
        const quality = 2 + Math.floor(5 * c.random());
        return { id: i + 1, star: 1, quality, eType: GOD_EFFECTS[i % GOD_EFFECTS.length], val: 100 * quality };
    });
});

forVeteran(c => {
    setLevel(c, Math.max(VETERAN.level, attr(c, ATTR.level)));
    for (const name of ['vipLevel', 'isFirstRechargeFlag', 'bagCapacity'] as const)
        setAttr(c, ATTR[name], Math.max(VETERAN[name], attr(c, ATTR[name])));
    fillUp(
        c,
        VETERAN_STOCK.filter(([type]) => s_item_type.Ins.Query(type)),
    );
}, ORDER.items);

// A negative count takes items away.
command('item <type> [count]', (c, type, count = 1) => (count < 0 ? pay(c, [[type, -count]]) : grant(c, [[type, count]], GAIN.toasts)));
command('gift <id>', (c, giftId) => grant(c, giftId, GAIN.awardWindow));
command('level <level>', setLevel);
