import { ATTR, COMPOSE_TAB, GAIN, ITEM, ITEM_CREATE_ITEM_MAX, MsgH5, MsgML2, s_item_create, s_item_type } from '#game';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { canPay, grant, itemOf, multiplied, pay, takeItems, type Amount } from '../../game/items';
import { attr } from '../../game/role';

/** The materials and money for making a recipe so many times; null when the role may not make it. */
function costsOf(c: Connection, id: number, count: number): Amount[] | null {
    const recipe = s_item_create.Ins.Query(id);
    if (!recipe || !count || attr(c, ATTR.level) < recipe.lev_req) return null;
    const materials = Array.from({ length: ITEM_CREATE_ITEM_MAX }, (_, slot): Amount => [recipe.GetType(slot), recipe.GetNum(slot)]);
    return multiplied([...materials, [ITEM.money, recipe.money]], count);
}

function answer(c: Connection, id: number, count: number, isPaid: boolean): void {
    // The compose window shows its products by itself.
    const isShown = Object.values<number>(COMPOSE_TAB).includes(s_item_create.Ins.Query(id)?.create_type ?? 0);
    if (isPaid) grant(c, [[id, count]], isShown ? GAIN.silent : GAIN.awardWindow);
    c.send(MsgH5, 171, id, count, Number(isPaid));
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
    grant(c, signed(1), GAIN.awardWindow);
    c.send(MsgH5, 231, 1);
});
