import { beastMoves, fox, slime } from './beasts';
import { CREATURES } from './creatures';
import { effects } from './effects';
import { figure, type Outfit } from './figures';
import { moves } from './moves';
import { canvas } from './pen';
import { PEOPLE } from './people';

export interface Frame {
    svg: string;
    scale?: number;
    /** How much finer it is drawn than shown; coarser below 1. */
    finer?: number;
    /** How many frames it stays. */
    n?: number;
}

/** Frames of one animation. `origin` is the point of the unscaled canvas that sits on the object's place. */
export interface Anim {
    origin: [number, number];
    /** Clips of one `sheet` load together; its name is added to that of the file. */
    clips: Record<string, { rate: number; frames: Frame[]; sheet?: string }>;
    /** How it is laid over what lies below. */
    blend?: 'add';
}

const ROOM = [130, 150, 130, 40];
/** Windows show figures larger than the map does. */
const SHOW = 2;
/** How much finer than it is shown a movement is drawn: windows stretch the large pose further, and fights are seen from afar. */
const FINER: Record<string, number | undefined> = { show: 1.4, atk: 0.85, hurt: 0.85, die: 0.85, dash: 0.85 };
/** A fighter runs home in a fifth of a second, and needs no more of a stride. */
const DASH_POSES = 4;

/**
 * A figure that only stands about, walks or shows in a window loads little. The player's side of a fight faces up, its foes down,
 * and hardly anybody ever fights on both.
 */
function sheetOf(action: string): string {
    if (action === 'd_stand') return '';
    if (action === 'd_show') return 'show';
    if (action === 'u_stand') return 'back';
    if (action.endsWith('_run')) return 'moves';
    return action.startsWith('u_') ? 'fights_up' : 'fights';
}

const frame = (body: string, room: number[], scale: number, move: string, n?: number): Frame =>
    ({ svg: canvas(body, room, scale * (FINER[move] ?? 1)), scale, n, finer: FINER[move] });

/** Every movement from the front and from behind. */
function mover<P extends { n?: number }>(
    moves: Record<string, { rate: number; poses: P[] }>, size: number, room: number[], draw: (pose: P, up: boolean) => string,
): Anim {
    const clips: Anim['clips'] = {}, dash = { rate: moves.run.rate, poses: moves.run.poses.slice(0, DASH_POSES) };
    for (const [move, { rate, poses }] of Object.entries({ ...moves, dash })) {
        const scale = move === 'show' ? SHOW : size;
        for (const up of move === 'show' ? [false] : [false, true]) {
            const action = `${up ? 'u' : 'd'}_${move}`;
            clips[action] = { rate, frames: poses.map(p => frame(draw(p, up), room, scale, move, p.n)), sheet: sheetOf(action) };
        }
    }
    return { origin: [room[0], room[1]], clips };
}

export function person(look: Outfit & { size?: number }): Anim {
    return mover(moves(look.weapon), look.size ?? 1, ROOM, (pose, up) => figure(look, pose, up));
}

/** Beasts, by the name of the look. */
export const BEASTS: typeof CREATURES = {
    ...CREATURES,
    fox: { draw: (p, up) => fox('#ff9d3c', '#fff6ea', p, up), hops: false },
    snow_fox: { draw: (p, up) => fox('#dfeafa', '#8fc4f0', p, up), hops: false },
    wolf: { draw: (p, up) => fox('#7d84a6', '#e4e8f4', p, up), hops: false, size: 1.25 },
    slime_blue: { draw: (p, up) => slime('blue', p, up), hops: true },
    slime_pink: { draw: (p, up) => slime('pink', p, up), hops: true },
    slime_gold: { draw: (p, up) => slime('gold', p, up), hops: true, size: 1.3 },
};

function beast(name: string): Anim {
    const { draw, hops, size = 1 } = BEASTS[name];
    return mover(beastMoves(hops), size, [120, 130, 100, 70], draw);
}

/** Runs along the bar of the loading window. */
function runner(): Anim {
    const { origin, clips } = beast('fox');
    return { origin, clips: { pig_run: clips.d_run } };
}

/** Every animation by its name, drawn when asked for. */
export function anims(): Record<string, () => Anim> {
    return {
        ...Object.fromEntries(Object.keys(PEOPLE).map(name => [name, () => person(PEOPLE[name])])),
        ...Object.fromEntries(Object.keys(BEASTS).map(name => [name, () => beast(name)])),
        ...effects(),
        pig_run: runner,
    };
}
