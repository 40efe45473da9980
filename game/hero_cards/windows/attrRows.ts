import { GetEffectVal, pointsOf, s_effect, ui, type AttrObj } from '#game';

/** What the numbered parts of attribute lines begin with: `{ row: 'attr', name: 'equip_type', value: 'equip_now' }`. */
export interface AttrRowNames {
    /** Holds a line, and leaves the layout without one. */
    row?: string;
    name?: string;
    value: string;
    /** What the attribute will be, and what it will gain. */
    next?: string;
    gain?: string;
}

/** One line for each attribute, by ascending id; the lines that are left over are hidden. Without `next` nothing is shown to come. */
export function showAttrRows(skin: object | null | undefined, names: AttrRowNames, attrs: AttrObj, next?: AttrObj | null): void {
    const types = Object.keys({ ...attrs, ...next })
        .map(Number)
        .filter(type => s_effect.Ins.QueryDesc(type));
    const part = (prefix: string | undefined, n: number) => (prefix ? ui.getCtrl(skin, prefix + n) : undefined);
    for (let n = 1; part(names.value, n); n++) {
        const type = types[n - 1],
            now = pointsOf(attrs[type]),
            then = pointsOf(next?.[type]),
            write = (prefix: string | undefined, points: number, shows: unknown) =>
                ui.SetText(part(prefix, n), type && shows ? `+${GetEffectVal(type, points)}` : '');
        ui.showInLayout(part(names.row, n), !!type);
        ui.SetText(part(names.name, n), type ? s_effect.Ins.QueryDesc(type) : '');
        write(names.value, now, true);
        write(names.next, then, next);
        write(names.gain, then - now, then > now);
    }
}
