import { Image, ItemRenderer, type DisplayObject } from '#engine';
import { IconInfoMgr, ITEM, s_item_type, VQComAttrMgr, WND } from '#game';
import type { Play } from './Play';
import { isShown, shownIn, textOf, textsIn } from './screen';

export const PREMIUM: number[] = [ITEM.premiumMoney, ITEM.giftMoney];
/** A price stands so near to its button. */
const NEAR = 200;
/** A number so near behind a currency's picture is its price. */
const BESIDE = 50;

/** How much the player has of everything. */
export function purse(): Map<number, number> {
    const items = VQComAttrMgr.Ins;
    return new Map([...items.heldTypes(), ...Object.values(ITEM)].map(type => [type, items.QueryAmount(type)]));
}

export function spent(before: Map<number, number>): string {
    const now = purse();
    return [...before]
        .filter(([type, count]) => (now.get(type) ?? 0) < count)
        .map(([type, count]) => `${s_item_type.Ins.QueryName(type)} ${count - (now.get(type) ?? 0)}`)
        .join(', ');
}

/** A ticket or material, which may pay in place of premium money. */
export const isTicket = (type: number): boolean =>
    type > ITEM.exp && !PREMIUM.includes(type) && s_item_type.Ins.Query(type)?.is_unstackable === false;

export const otherMeans = (): number[] => VQComAttrMgr.Ins.heldTypes().filter(isTicket);

/** What the player reads: texts, and the numbers behind pictures. */
interface Read {
    texts: string[];
    prices: { picture: unknown; text: string }[];
}

/** What stands on a control, in its row and beside it; all of a question. */
function readAt(window: DisplayObject, control?: DisplayObject): Read {
    let row: DisplayObject | null | undefined = control;
    while (row && !(row instanceof ItemRenderer)) row = row.parent;
    const from = control?.localToGlobal(-NEAR, -NEAR),
        to = control?.localToGlobal(control.width + NEAR, control.height + NEAR),
        isNear = (it: DisplayObject) => {
            const { x, y } = it.localToGlobal(it.width / 2, it.height / 2);
            return !from || !to || (x > from.x && x < to.x && y > from.y && y < to.y);
        },
        near = shownIn(window).filter(isNear),
        labels = near.filter(textOf),
        isBehind = (label: DisplayObject, picture: DisplayObject) => {
            const end = picture.localToGlobal(picture.width, picture.height / 2),
                { x, y } = label.globalToLocal(end.x, end.y);
            return x > -BESIDE && x < label.width / 2 && y > 0 && y < label.height;
        };
    return {
        texts: [...textsIn(row ?? control ?? window), ...labels.map(textOf)],
        prices: near.flatMap(it =>
            it instanceof Image && it.source
                ? labels.filter(label => isBehind(label, it)).map(label => ({ picture: it.source, text: textOf(label) }))
                : [],
        ),
    };
}

const numbersIn = (texts: string[]) => new Set(texts.flatMap(text => text.match(/\d+/g) ?? []).map(Number));

const productsOf = (numbers: Set<number>) => new Set([...numbers, 1].flatMap(a => [...numbers].map(b => a * b)));

/**
 * Begins before a tap. The function that it returns tells what was taken for another price than stood there: for premium money on the
 * control, beside it or in its question, for all else behind its picture.
 */
export function watchPrice(p: Play, id: number, control: DisplayObject): () => string {
    const before = purse(),
        { texts, prices } = isShown(control) ? readAt(p.part(id), control) : { texts: [], prices: [] },
        onControl = numbersIn(texts);
    let mayBeSilenced = false;
    return () => {
        const question = p.question();
        if (question) {
            mayBeSilenced ||= question === WND.confirmWithCheckBox;
            const asked = readAt(p.part(question));
            texts.push(...asked.texts);
            prices.push(...asked.prices);
        }
        const now = purse(),
            takenOf = (type: number) => before.get(type)! - (now.get(type) ?? 0),
            numbers = numbersIn(texts),
            each = PREMIUM.map(takenOf),
            premium = each.reduce((sum, taken) => sum + taken),
            // One kind makes up for what the other lacks, and what is bought may bring some of it back.
            isNamedBy = (told: Set<number>) =>
                premium <= 0 || [premium, ...each].some(taken => taken > 0 && [0, ...numbers].some(returned => told.has(taken + returned))),
            price = `${premium} ${s_item_type.Ins.QueryName(ITEM.premiumMoney)}`,
            faults = isNamedBy(numbers) ? [] : [`${price}, a price that stands nowhere`];
        // On the control the price of one piece may stand beside their number.
        if (!faults.length && mayBeSilenced && !isNamedBy(productsOf(onControl)))
            faults.push(`${price}, a price that stands only in a question which may be switched off`);
        for (const [type, had] of before) {
            const taken = takenOf(type),
                picture = IconInfoMgr.Ins.QueryItem(type),
                isPrice = (text: string) => /\d/.test(text) && !/[x萬億]/.test(text) && !numbersIn([text]).has(had),
                told = prices.filter(it => it.picture === picture && isPrice(it.text)).map(it => it.text);
            // Premium money pays for what is missing, and coins also come from the stage's own fights.
            if (taken > 0 && taken < had && type !== ITEM.money && !PREMIUM.includes(type) && told.length && !numbersIn(told).has(taken))
                faults.push(`${taken} ${s_item_type.Ins.QueryName(type)}, beside whose picture stands ${told.join(' and ')}`);
        }
        return faults.join(' and ');
    };
}
