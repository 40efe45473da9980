// The events that shows are made of, each as its kind and parameters. Times are in ms, distances in points.

export type ShowEvent = [kind: number, ...params: unknown[]];

const LAYER = { back: -1, ground: 0, front: 1 };
/** Where an effect shows: how far up the figure (0 to 1), how large, and in which layer. */
interface Look {
    height?: number;
    scale?: number;
    layer?: keyof typeof LAYER;
    turned?: boolean;
}

// Moving the caster

export const runTo = (distance: number): ShowEvent => [1, distance];
export const leap = (distance: number, arc = 40, speed = 1.3): ShowEvent => [19, distance, 0.5, arc, speed];
export const blinkTo = (distance: number): ShowEvent => [21, distance];
/** To a point of the design stage, for each camp. */
export const leapToPoint = (ms: number, rise: number, own: number[], foe: number[]): ShowEvent => [39, ms, 0.5, -rise, ...own, ...foe];
export const runHome: ShowEvent = [12];
export const runIn: ShowEvent = [20];
export const flyOff = (speed: number): ShowEvent => [14, speed];
export const trail = (effect: string, ms: number, gap: number): ShowEvent => [18, effect, ms, gap];

// What the caster does and looks like

/** A blow lands 250 ms after "atk" begins. */
export const act = (action: 'atk' | 'hurt' | 'die', waits = true): ShowEvent => [2, action, +waits];
export const fade = (from: number, to: number, ms: number): ShowEvent => [11, from, to, ms];
export const spin = (degrees: number, ms: number): ShowEvent => [13, 0, degrees, ms, 1];
export const resize = (from: number, to: number, ms: number): ShowEvent => [15, from, to, ms];
/** Lights the figure up in a colour that dies away. */
export const flash = (color: number, ms: number): ShowEvent => [26, 0.7, 0, ms, 0, color];
export const grey = (from: number, to: number, ms: number): ShowEvent => [28, from, to, ms];
/** The size that a buff gives. */
export const swell = (from: number, to: number, ms: number): ShowEvent => [31, from, to, ms];

// Hitting. A share is the percent of the results that a hit shows; those of one show add up to 100.

export const hit = (share: number, spark = '', scale = 1): ShowEvent => [3, share, 1, spark, 1, scale, 0.5, 1, 0];
export const hitInTurn = (share: number, gap: number, spark = ''): ShowEvent => [22, share, 1, spark, 1, 1, 0.5, 1, 0, gap, 0];
export const knock = (distance: number): ShowEvent => [5, distance, 60, 120, 100];
export const knockInTurn = (distance: number, gap: number): ShowEvent => [23, distance, 60, 120, 100, gap, 0];
export const shoot = (share: number, arrow: string, speed: number, gap = 0, scale = 1): ShowEvent => [
    7,
    share,
    arrow,
    scale,
    0.45,
    speed,
    -20,
    -10,
    20,
    10,
    0,
    0,
    0,
    0,
    gap,
    0,
    0,
];
export const lob = (share: number, orb: string, speed: number, arc: number, scale = 1): ShowEvent => [
    16,
    share,
    orb,
    scale,
    0.6,
    speed,
    arc,
    0.5,
];
/** Each clone plays a show against one target. */
export const clones = (show: number, gap: number): ShowEvent => [17, 1, 0.5, show, gap];

// Effects

const effect = (name: string, onTargets: boolean, { height = 0, scale = 1, layer = 'front', turned }: Look): ShowEvent => [
    6,
    name,
    1,
    +onTargets,
    scale,
    +!!turned,
    LAYER[layer],
    height,
];
export const onCaster = (name: string, look: Look = {}) => effect(name, false, look);
export const onTargets = (name: string, look: Look = {}) => effect(name, true, look);
export const onTargetsInTurn = (name: string, gap: number, scale = 1): ShowEvent => [24, name, 1, scale, 0, 1, 0, 0, 0, 0, 0, 0, gap, 0];
/** In the middle of all whom the skill concerns. */
export const onField = (name: string, scale: number, layer: keyof typeof LAYER, loops = 1): ShowEvent => [
    4,
    name,
    scale,
    LAYER[layer],
    loops,
];
/** Another figure acts beside the caster. */
export const companion = (look: string, action: string, x: number, y: number, scale = 1): ShowEvent => [32, look, action, x, y, scale];
export const fromSky = (name: string, ms: number, scale = 1): ShowEvent => [10, name, scale, ms];
export const shake = (strength: number, ms: number): ShowEvent => [8, 0, strength, 120, ms];
export const sound = (name: string): ShowEvent => [25, `${name}_mp3`];
/** A row of `s_card_superskillshow`. */
export const banner = (id: number): ShowEvent => [9, id];
export const elementNotice: ShowEvent = [29];
export const skinNotice: ShowEvent = [30];
