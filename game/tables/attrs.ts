import { coloured } from '#engine';
import { GetColorByQua, GetEffectVal, IsRateDisplayed, s_battle_power, s_effect, type Dic, type VQDataBase } from '#game';

/** Attributes by their type; those shown as rates may be texts like "2.5%". */
export type AttrObj = Dic<number | string>;

type Pair = [type: number, value: number];

/**
 * The attributes that stand in a row as type and value side by side, without the empty ones: so many, or all that follow.
 * @param first column of the first type
 */
export function attrPairs<C extends string>(
    { data, places }: VQDataBase & { places: Record<C, number> },
    first: C,
    count = Infinity,
): Pair[] {
    const pairs: Pair[] = [];
    for (let i = 0, col: number = places[first]; i < count && col < data.length; i++, col += 2)
        if (data[col] && data[col + 1]) pairs.push([data[col], data[col + 1]]);
    return pairs;
}

/** Adds attributes up, as numbers. */
export function sumAttrs(pairs: Pair[], into: AttrObj = {}): AttrObj {
    for (const [type, value] of pairs) s_battle_power.Ins.AddAttrToObj(into, type, value);
    return into;
}

/** Adds attributes up as the player sees them: rates as percentages. */
export function showAttrs(pairs: Pair[]): AttrObj {
    const attrs: AttrObj = {};
    for (const [type, value] of pairs) s_battle_power.Ins.AddAttrToObj(attrs, type, IsRateDisplayed(type) ? `${value / 100}%` : value);
    return attrs;
}

export function attrsPower(pairs: Pair[]): number {
    return pairs.reduce((sum, [type, value]) => sum + s_battle_power.Ins.GetAttrPower(type, value), 0);
}

/** One line for each attribute that has a name. */
export function attrLines(attrs: AttrObj): string {
    return Object.entries(attrs)
        .map(([type, value]) => [s_effect.Ins.QueryDesc(Number(type)), value])
        .filter(([name]) => name)
        .map(([name, value]) => `${name}:+${value}`)
        .join('\n');
}

/** An attribute in the colour of its quality. */
export const attrLine = (effect: number, value: number, quality: number) =>
    coloured(GetColorByQua(quality), `${s_effect.Ins.QueryDesc(effect)}:${GetEffectVal(effect, value)}`);
