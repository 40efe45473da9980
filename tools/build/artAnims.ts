import type { Anim, Frame } from '../../resource/art/anims';
import { encode, pack, render } from './artPack';

/** The frame space is 1200 by 1200, and its middle is the object's place. */
const MIDDLE = 600;

/** Draws an animation: its frame set, and the sheet that holds every different frame once. */
export async function buildAnim(name: string, { origin, clips }: Anim): Promise<{ set: string; sheet: Buffer }> {
    const drawn = new Map<string, { frame: Frame; region: string }>();
    for (const { frames } of Object.values(clips))
        for (const frame of frames) if (!drawn.has(frame.svg)) drawn.set(frame.svg, { frame, region: `s${drawn.size}` });
    const parts = await Promise.all([...drawn.keys()].map(svg => render({ name, svg })));
    const { places, sheets } = pack(parts);
    if (sheets.length > 1) throw new Error(`Animation ${name} needs more than one sheet: draw it smaller or with fewer frames`);
    const order = [...drawn.keys()];
    const res = Object.fromEntries(
        order.map((svg, i) => [drawn.get(svg)!.region, { x: places[i].x, y: places[i].y, w: parts[i].w, h: parts[i].h }]),
    );
    const place = ({ svg, scale = 1, n }: Frame) => {
        const part = parts[order.indexOf(svg)];
        return {
            r: drawn.get(svg)!.region,
            x: MIDDLE - Math.round(origin[0] * scale) + part.x,
            y: MIDDLE - Math.round(origin[1] * scale) + part.y,
            ...(n && n > 1 ? { n } : {}),
        };
    };
    const set = {
        res,
        clips: Object.fromEntries(Object.entries(clips).map(([action, { rate, frames }]) => [action, { rate, frames: frames.map(place) }])),
    };
    return { set: JSON.stringify(set), sheet: await encode(sheets[0]) };
}
