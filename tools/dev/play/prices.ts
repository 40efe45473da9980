import { ItemRenderer, type DisplayObject } from '#engine';
import { ITEM, s_item_type, VQComAttrMgr } from '#game';
import type { Play } from './Play';
import { isShown, shownIn, textOf, textsIn } from './screen';

const MONEY = [ITEM.premiumMoney, ITEM.giftMoney];
/** A price stands so near to its button. */
const NEAR = 200;

const held = () => MONEY.map(type => VQComAttrMgr.Ins.QueryAmount(type));

/** What the player reads on a control, in its row and beside it. */
function textsAt(control: DisplayObject, window: DisplayObject): string[] {
    let row: DisplayObject | null = control;
    while (row && !(row instanceof ItemRenderer)) row = row.parent;
    const from = control.localToGlobal(-NEAR, -NEAR),
        to = control.localToGlobal(control.width + NEAR, control.height + NEAR),
        isNear = (it: DisplayObject) => {
            const { x, y } = it.localToGlobal(it.width / 2, it.height / 2);
            return x > from.x && x < to.x && y > from.y && y < to.y;
        };
    return [
        ...textsIn(row ?? control),
        ...shownIn(window)
            .filter(it => textOf(it) && isNear(it))
            .map(textOf),
    ];
}

/** Begins before a tap. The function that it returns tells what premium money was taken that neither the control nor a question named. */
export function watchPrice(p: Play, id: number, control: DisplayObject): () => string {
    const before = held(),
        read = isShown(control) ? textsAt(control, p.part(id)) : [];
    return () => {
        const question = p.question();
        if (question) read.push(...textsIn(p.part(question)));
        const now = held(),
            numbers = new Set(read.flatMap(text => text.match(/\d+/g) ?? []).map(Number));
        return MONEY.flatMap((type, i) => {
            const taken = before[i] - now[i],
                // What is bought may bring some of it back.
                isNamed = [0, ...numbers].some(returned => numbers.has(taken + returned));
            return taken > 0 && !isNamed ? `${taken} ${s_item_type.Ins.QueryName(type)}` : [];
        }).join(' and ');
    };
}
