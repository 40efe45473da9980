import { coloured } from '#engine';
import { GetEffectVal, s_effect, type AttrObj } from '#game';

const VALUE_COLOR = 0x1fff1a;

/** Special attributes as one line. */
export function GetSpecAttrDesc(attrs: AttrObj): string {
    return Object.entries(attrs)
        .map(
            ([type, value]) =>
                `${s_effect.Ins.QueryDesc(Number(type))}:${coloured(VALUE_COLOR, GetEffectVal(Number(type), Number(value)))}`,
        )
        .join(', ');
}
