import type { Outfit, Pose } from './figures';

/** A movement: poses in order, each for `n` frames, `rate` frames a second. */
export interface Move {
    rate: number;
    poses: (Pose & { n?: number })[];
}

const wave = (t: number) => Math.sin(t * 2 * Math.PI);
const REST: Pose = { bob: 0, lean: 0, near: [9, -8], far: [-9, -8], arm: [18, -10], arm2: [-16, -28], weapon: 150, sway: 3, nod: 0, face: 'calm' };

/** Quiet breathing; every third breath comes with another face. */
function stand(look: Partial<Pose> = {}, third: Pose['face'] = 'blink'): Move {
    const breath = [0, 1, 2, 3].map((i): Pose => {
        const t = (1 - Math.cos(i / 4 * 2 * Math.PI)) / 2;
        return { ...REST, bob: t * 1.6, arm: [18 + t * 3, -10 + t * 4], arm2: [-16 - t * 3, -28 - t * 3], weapon: 150 + t * 3, sway: 3
            + wave(i / 4) * 3, nod: t * .8, ...look };
    });
    const other = { ...breath[1], face: third };
    return { rate: 6, poses: [...breath, ...breath, breath[0], other, breath[2], breath[3]] };
}

/** One foot of a runner: back along the ground, then forward through the air. */
const foot = (t: number): [number, number] => [-19 * Math.cos(t * 2 * Math.PI), -8 - Math.max(0, -wave(t)) * 13];

const run: Move = {
    rate: 14,
    poses: Array.from({ length: 8 }, (_, i) => {
        const t = i / 8, swing = Math.cos(t * 2 * Math.PI);
        return { ...REST, bob: 2 + 2.6 * Math.cos(t * 4 * Math.PI), lean: -10, near: foot(t), far: foot(t + .5),
            arm: [58 + swing * 8, 76 + swing * 10], arm2: [-24 - swing * 34, -78 - swing * 22], weapon: 104 + wave(t * 2) * 5, sway: 15
            + wave(t * 2 + .2) * 5, nod: 5 + wave(t * 2) * 2, face: 'fierce' };
    }),
};

const LUNGE: Partial<Pose> = { near: [15, -8], far: [-21, -8], bob: -4, face: 'fierce' };

/** A blow lands 250 ms after its start, whatever the weapon. */
function attack(weapon: Outfit['weapon']): Move {
    const rest = { ...REST, ...LUNGE };
    if (weapon === 'bow') {
        const aim: Pose = { ...rest, bob: -1, near: [13, -8], far: [-13, -8], arm: [-66, -112], arm2: [-86, -92], lean: 5, sway: 0 };
        return { rate: 12, poses: [{ ...aim, arm2: [-50, -70], lean: 2 }, { ...aim, arm: [-30, -118] }, { ...aim, arm: [6, -122], lean: 8, nod: -3 },
            { ...aim, arm: [56, 20], lean: -3, sway: 12 }, { ...aim, arm: [50, 10], lean: -2, sway: 7 }, { ...REST, arm2: [-40, -56] }] };
    }
    const wind: Pose = { ...rest, bob: -2, lean: 11, near: [14, -8], far: [-9, -8], arm: [128, 160], arm2: [-50, -80], weapon: 150, sway: -6, nod: -4 };
    if (weapon === 'staff') {
        return { rate: 12, poses: [{ ...wind, lean: 4, weapon: 170 }, { ...wind, weapon: 185 }, { ...wind, weapon: 190, bob: 2 },
            { ...rest, lean: -12, arm: [-80, -86], arm2: [40, 20], weapon: -112, sway: 16, sweep: .9 },
            { ...rest, lean: -12, arm: [-78, -84], arm2: [42, 22], weapon: -108, sway: 12, sweep: .45 },
            { ...rest, lean: -6, arm: [-40, -50], weapon: -150, sway: 7 }, { ...REST, weapon: 170 }] };
    }
    return {
        rate: 12,
        poses: [{ ...wind, lean: 6, weapon: 130 }, wind, { ...wind, lean: 14, weapon: 158 },
            { ...rest, x: -8, lean: -18, arm: [-74, -80], arm2: [50, 30], weapon: -88, sway: 18, sweep: 1 },
                { ...rest, x: -9, lean: -20, arm: [-52, -58], arm2: [54, 34], weapon: -58, sway: 14, sweep: .55 },
            { ...rest, x: -6, lean: -14, arm: [-40, -44], arm2: [40, 20], weapon: -50, sway: 8, sweep: .15 },
                { ...REST, lean: -5, arm: [14, -16], weapon: 146, sway: 5 }],
    };
}

const HIT: Pose = { ...REST, near: [14, -8], far: [-4, -10], lean: 14, arm: [70, 40], arm2: [-80, -110], weapon: 80, sway: -14, nod: 10, face: 'hurt' };
const hurt: Move = { rate: 12, poses: [{ ...HIT, x: 5 }, { ...HIT, x: 9, lean: 18 }, { ...HIT, x: 5, lean: 9, sway: -4 },
    { ...HIT, x: 2, lean: 4, sway: 2, face: 'blink' }] };

const FALL: Pose = { ...HIT, near: [6, -10], far: [-8, -13], arm: [150, 165], arm2: [-120, -140], weapon: 172, lean: 0, face: 'out' };
const die: Move = {
    rate: 12,
    poses: [{ ...HIT, x: 4, n: 2 }, { ...FALL, turn: 26, x: -4, y: -4, face: 'hurt' }, { ...FALL, turn: 58, x: -28, y: -15 },
        { ...FALL, turn: 86, x: -54, y: -13 },
        { ...FALL, turn: 80, x: -54, y: -20, near: [8, -14] }, { ...FALL, turn: 86, x: -54, y: -13, nod: 3, arm2: [-70, -60], sway: 0, n: 8 }],
};

/** All movements of a figure. "show" is for windows. */
export const moves = (weapon: Outfit['weapon']): Record<'stand' | 'run' | 'atk' | 'hurt' | 'die' | 'show', Move> =>
    ({ stand: stand(), run, atk: attack(weapon), hurt, die, show: stand({ weapon: weapon === 'axe' ? 132 : 158, arm: [24, -4] }, 'smile') });
