import { GAIN, MsgVX2, s_equip_compose, type s_equip_compose_item } from '#game';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { canPay, giftOf, grant, held, itemOf, pay, plainestFirst, spare, takeItems, type Amount } from '../../game/items';
import { pick } from '../../game/random';

const fits = (recipe: s_equip_compose_item, type: number) => recipe.begId <= type && type <= recipe.endId;

/** Each composition brings one of the pieces in the recipe's gift. */
function roll(c: Connection, recipe: s_equip_compose_item, count: number): Amount[] {
    if (count) did(c, 'equipmentComposed', count);
    return Array.from({ length: count }, () => pick(c.random, giftOf(recipe.giftId)));
}

on(MsgVX2.UserEquipComposeReq, (c, uids) => {
    const types = uids.map(uid => itemOf(c, uid)?.type ?? 0),
        recipe = s_equip_compose.Ins.QueryByPiece(types[0] ?? 0);
    if (!recipe || uids.length !== recipe.needNum || !types.every(type => fits(recipe, type))) return c.send(MsgVX2, 98, false);
    const price: Amount[] = [[recipe.costItem, recipe.costNum]],
        orders = uids.map(uid => [uid, 1] as const);
    if (!canPay(c, price) || !takeItems(c, orders)) return c.send(MsgVX2, 98, false);
    pay(c, price);
    grant(c, roll(c, recipe, 1), GAIN.awardWindow);
    c.send(MsgVX2, 98, true);
});

// A plan is carried out as far as pieces and money reach. What one star makes is used first at the next.
on(MsgVX2.AskEquipOneKeyCompose, (c, top, _wholeSteps, cutStar, _cutSteps, steps) => {
    const left: Amount[] = [];
    let made: Amount[] = [];
    for (let star = 1; star <= Math.max(top, cutStar); star++) {
        const recipe = s_equip_compose.Ins.Query(star);
        if (!recipe) break;
        const asked = steps.reduce((sum, step) => (step.star === star ? sum + step.num : sum), 0),
            own = c.role.items
                .filter(item => fits(recipe, item.type))
                .sort(plainestFirst)
                .flatMap(item => Array.from({ length: spare(item) }, () => [item.uid, 1] as const))
                .slice(0, asked),
            count = Math.floor(Math.min((made.length + own.length) / recipe.needNum, held(c, recipe.costItem) / recipe.costNum)),
            carried = made.splice(0, count * recipe.needNum);
        takeItems(c, own.slice(0, count * recipe.needNum - carried.length));
        pay(c, [[recipe.costItem, count * recipe.costNum]]);
        left.push(...made);
        made = roll(c, recipe, count);
    }
    const pieces = [...left, ...made];
    if (pieces.length) grant(c, pieces, GAIN.awardWindow);
    c.send(MsgVX2, 98, !!pieces.length);
});
