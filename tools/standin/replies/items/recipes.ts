import {
    ATTR,
    COMPOSE_TAB,
    EQUIP_WITH_EXTRA_ATTR_LEV_REQ,
    EQUIP_WITH_EXTRA_ATTR_QUA_REQ,
    GAIN,
    GetForgeEquipPointByVal,
    ITEM,
    ITEM_ATTR,
    ITEM_CREATE_ITEM_MAX,
    jewelKind,
    MsgH5,
    MsgML2,
    MsgQOLM,
    roleEquipRow,
    s_item_create,
    s_item_type,
} from '#game';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { extraAttrsOf } from '../../game/equipment';
import { atLogin } from '../../game/hooks';
import { canPay, grant, itemOf, multiplied, onNewInstance, pay, takeItems, type Amount } from '../../game/items';
import { attr } from '../../game/role';
import type { Item } from '../../store';

/** The materials and money for making a recipe so many times; null when the role may not make it. */
function costsOf(c: Connection, id: number, count: number): Amount[] | null {
    const recipe = s_item_create.Ins.Query(id);
    if (!recipe || !count || attr(c, ATTR.level) < recipe.lev_req) return null;
    const materials = Array.from({ length: ITEM_CREATE_ITEM_MAX }, (_, slot): Amount => [recipe.GetType(slot), recipe.GetNum(slot)]);
    return multiplied([...materials, [ITEM.money, recipe.money]], count);
}

/** The item that is being made. */
let product = 0;

// Good equipment gets the extra attributes that its recipe names, and a score of how well they were rolled.
onNewInstance((c, item) => {
    const recipe = item.type === product ? s_item_create.Ins.Query(product) : undefined,
        row = roleEquipRow(item.type);
    if (!recipe || !row || row.lev_req < EQUIP_WITH_EXTRA_ATTR_LEV_REQ || row.quality < EQUIP_WITH_EXTRA_ATTR_QUA_REQ) return;
    const { random_type, random_num, random_min, random_max, random_unit } = recipe,
        steps = Math.floor((random_max - random_min) / random_unit) + 1,
        values = Array.from({ length: random_num }, () => random_min + random_unit * Math.floor(c.random() * steps)),
        points = values.map(value => GetForgeEquipPointByVal(value, random_min, random_max));
    item.attrs = { ...item.attrs, [ITEM_ATTR.point]: Math.round(points.reduce((sum, it) => sum + it, 0) / random_num) };
    for (const [slot, value] of values.entries()) {
        item.attrs[ITEM_ATTR.firstExtraEffect + slot] = random_type;
        item.attrs[ITEM_ATTR.firstExtraValue + slot] = value;
    }
});

/** Such pieces bear the name of their maker, who alone can hold them. */
function tellMaker(c: Connection, items: readonly Item[]): void {
    for (const item of items) if (extraAttrsOf(item).length) c.send(MsgQOLM, 63, item.uid, c.role.name);
}
atLogin(c => tellMaker(c, c.role.items));

function answer(c: Connection, id: number, count: number, isPaid: boolean): void {
    // The compose window shows its products by itself.
    const isShown = Object.values<number>(COMPOSE_TAB).includes(s_item_create.Ins.Query(id)?.create_type ?? 0);
    if (isPaid) {
        if (jewelKind(id)) did(c, 'jewelsComposed', count);
        if (roleEquipRow(id)) did(c, 'equipmentComposed', count);
        product = id;
        tellMaker(c, grant(c, [[id, count]], isShown ? GAIN.silent : GAIN.awardWindow));
        product = 0;
    }
    c.send(MsgH5, 171, 0, 0, Number(isPaid));
}

on(MsgH5.CreateItemCreateReq, (c, id, count) => {
    const costs = costsOf(c, id, count),
        done = !!costs && pay(c, costs);
    answer(c, id, count, done);
});

on(MsgML2.CreateItemFromUnstackableReq, (c, id, uids) => {
    const costs = costsOf(c, id, 1) ?? [],
        isPiece = ([type]: Amount) => !!s_item_type.Ins.Query(type)?.is_unstackable,
        wanted = costs.filter(isPiece).map(([type]) => type),
        others = costs.filter(cost => !isPiece(cost)),
        fits = uids.length > 0 && String(wanted) === String(uids.map(uid => itemOf(c, uid)?.type));
    answer(
        c,
        id,
        1,
        fits &&
            canPay(c, others) &&
            !!takeItems(
                c,
                uids.map(uid => [uid, 1]),
            ) &&
            pay(c, others),
    );
});

// What one recipe makes is used first by those after it, so that only the last products are granted.
on(MsgH5.OneKeyCreateClientSimulateResult, (c, recipes) => {
    const balance = new Map<number, number>(),
        add = (type: number, count: number) => balance.set(type, (balance.get(type) ?? 0) + count),
        signed = (sign: number) => [...balance].map(([type, count]): Amount => [type, Math.max(0, sign * count)]);
    for (const { recipe, times } of recipes) {
        const costs = costsOf(c, recipe, times);
        for (const [type, count] of costs ?? []) add(type, -count);
        if (!costs || !canPay(c, signed(-1))) return c.send(MsgH5, 231, 0);
        add(recipe, times);
    }
    pay(c, signed(-1));
    for (const { recipe, times } of recipes) if (jewelKind(recipe)) did(c, 'jewelsComposed', times);
    grant(c, signed(1), GAIN.awardWindow);
    c.send(MsgH5, 231, 1);
});
