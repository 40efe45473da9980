import { GetEffectVal, s_effect, type AttrObj } from '#game';

/** Special attributes as one line. */
export function GetSpecAttrDesc(attrs: AttrObj): string {
    return Object.entries(attrs)
        .map(
            ([type, value]) =>
                `${s_effect.Ins.QueryDesc(Number(type))}:<font color=2096922>${GetEffectVal(Number(type), Number(value))}</font>`,
        )
        .join(', ');
}
