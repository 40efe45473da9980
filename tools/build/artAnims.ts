import type { Anim, Frame } from '../../resource/art/anims';
import { encode, pack, render } from './artPack';

/** The frame space is 1200 by 1200, and its middle is the object's place. */
const MIDDLE = 600;

/** What the name of an action's sheet ends with. */
export function sheetOf({ clips }: Anim, action: string): string {
    const { sheet } = clips[action];
    return sheet ? `_${sheet}` : '';
}

/** Draws an animation: one frame set, and by the ending of their names the sheets, which hold every different frame once. */
export async function buildAnim(name: string, anim: Anim): Promise<{ set: string; sheets: Map<string, Buffer> }> {
    const { origin } = anim,
        actions = Object.keys(anim.clips);
    const res: Record<string, object> = {},
        // In their own order: the first clip plays when no action is named.
        clips: Record<string, object> = Object.fromEntries(actions.map(action => [action, {}])),
        files = new Map<string, Buffer>();
    const endings = new Set(actions.map(action => sheetOf(anim, action)));
    for (const ending of endings) {
        const own = actions.filter(action => sheetOf(anim, action) === ending),
            drawings = [...new Set(own.flatMap(action => anim.clips[action].frames.map(frame => frame.svg)))];
        const parts = await Promise.all(drawings.map(svg => render({ name, svg })));
        const { places, sheets } = pack(parts);
        if (sheets.length > 1) throw new Error(`Animation ${name} needs more than one sheet: draw it smaller or with fewer frames`);
        const first = Object.keys(res).length;
        const finer = new Map(own.flatMap(action => anim.clips[action].frames.map(frame => [frame.svg, frame.finer ?? 1])));
        parts.forEach(({ w, h }, i) => {
            const by = finer.get(drawings[i])!;
            res[`s${first + i}`] = { x: places[i].x, y: places[i].y, w, h, ...(by === 1 ? {} : { finer: by }) };
        });
        const place = ({ svg, scale = 1, finer = 1, n }: Frame) => {
            const i = drawings.indexOf(svg);
            return {
                r: `s${first + i}`,
                x: MIDDLE - Math.round(origin[0] * scale) + Math.round(parts[i].x / finer),
                y: MIDDLE - Math.round(origin[1] * scale) + Math.round(parts[i].y / finer),
                ...(n && n > 1 ? { n } : {}),
            };
        };
        for (const action of own) clips[action] = { rate: anim.clips[action].rate, frames: anim.clips[action].frames.map(place) };
        files.set(ending, await encode(sheets[0], 'moving'));
    }
    return { set: JSON.stringify({ res, clips }), sheets: files };
}
