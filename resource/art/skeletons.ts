import type { SkeletonData } from '../../dep_libs/engine/anim/Skeleton';
import { path, stroke, svg } from './pen';

/** Figures of rigid parts on bones: their pictures, and how the bones move at 30 frames a second. */
export interface Puppet {
    pictures: Record<string, string>;
    skeleton: SkeletonData;
}

const ACTIONS = ['d_stand', 'd_run', 'd_atk', 'd_hurt', 'd_die', 'd_show', 'u_stand', 'u_run', 'u_atk', 'u_hurt', 'u_die'];

/** Stands for whoever is still on the way. */
function question(): Puppet {
    const mark = 'M11 21 Q13 7 25 7 Q39 8 38 22 Q37 31 28 36 Q25 39 25 45';
    const anim = {
        f: 60,
        bones: { 1: { sx: [[0, 1], [30, .9], [60, 1]], sy: [[0, 1], [30, .9], [60, 1]] },
            2: { y: [[0, -14], [15, -17.5], [30, -21], [45, -17.5], [60, -14]], r: [[0, -2], [30, 2], [60, -2]] },
            3: { r: [[0, 8], [30, -8], [60, 8]], y: [[0, -40], [30, -43], [60, -40]] } },
        slots: { 3: { a: [[0, 0], [10, 1], [25, 0], [60, 0]] } },
    } as SkeletonData['armatures'][string]['anims'][string];
    return {
        pictures: {
            shadow: svg(56, 18, `<ellipse cx='28' cy='9' rx='26' ry='7.5' fill='#10261a' opacity='.32'/>`),
            ghost: svg(70, 92, path('M5 46 Q3 4 35 3 Q67 4 65 46 Q67 74 61 84 Q54 78 48 85 Q41 78 35 85 Q29 78 22 85 Q16 78 9 84 Q3 74 5 46Z',
                '#cfd6f4', `${stroke('#5d6289', 3)} fill-opacity='.86'`) + path('M15 34 Q17 15 31 13', 'none', stroke('#ffffff', 5, .85))),
            mark: svg(50, 70, path(mark, 'none', stroke('#5d6289', 12)) + path(mark, 'none', stroke('#ffffff', 6))
                + `<circle cx='25' cy='58' r='6.5' fill='#fff' ${stroke('#5d6289', 3)}/>`),
            spark: svg(26, 26, path('M13 1 Q13 13 25 13 Q13 13 13 25 Q13 13 1 13 Q13 13 13 1Z', '#ffffff')),
        },
        skeleton: {
            rate: 30,
            armatures: {
                armatureName: {
                    bones: [{ n: 'root' }, { n: 'shadow', p: 0 }, { n: 'ghost', p: 0, y: -14 }, { n: 'mark', p: 2, y: -40 },
                        { n: 'spark', p: 2, x: 26, y: -74 }],
                    slots: [{ n: 'shadow', b: 1, d: ['shadow'], px: .5, py: .5 }, { n: 'ghost', b: 2, d: ['ghost'], px: .5, py: 1 },
                        { n: 'mark', b: 3, d: ['mark'], px: .5, py: .5 }, { n: 'spark', b: 4, d: ['spark'], px: .5, py: .5, m: 'add' }],
                    anims: Object.fromEntries(ACTIONS.map(a => [a, anim])),
                },
            },
        },
    };
}

export const skeletons: Record<string, () => Puppet> = { wenhao_db: question };
