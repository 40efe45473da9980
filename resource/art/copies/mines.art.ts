// The hall in front of the mines, and the marks of one's own.
import { times } from '../effects';
import { ribbon } from '../labels';
import { at, n, path, stroke, TONE, type Tone } from '../pen';
import type { Art } from '../recipes';
import { aura, dice, sky } from '../scenery';
import { crag } from '../world/buildings';
import { framed } from '../world/vistas';

const VEINS: Tone[] = ['blue', 'violet', 'jade', 'red', 'gold'];
/**
 * The glow stands outside the scaled group, so its radius takes the size by hand: 60 becomes 36 at
 * size .6. The three shards share one path; turn 0 counts as false and gives the upright one full
 * scale, the leaning ones .7.
 */
const crystal = (x: number, y: number, tone: Tone, size: number) => aura(x, y - 20, 60 * size, TONE[tone][1], .5) + at(x, y, [-24, 0, 24].map(turn => at(0, 0, path('M-9 0 L-11 -34 L0 -52 L11 -34 L9 0Z', `url(#t-${tone})`, stroke('#2b1a3a', 2)), turn ? .7 : 1, turn)).join(''), n(size));

/** 660 by 1140. */
function hall(): string {
    const roll = dice(41);
    // Six crags 140 apart start at -20 and end at 680, so even shifted by 20 they overlap both
    // sides of the 660 width.
    const ridge = (y: number, fill: string, light: string, size: number) => times(6, i => at(n(-20 + i * 140 + roll(-20, 20)), y, crag(fill, light), n(size + roll(-.15, .15))));
    // Ridges go from far to near, each painted over the last. Crystals come on top, from y 300 to
    // 300 + 14 * 58 = 1112.
    return framed(660, 1140, sky(660, 1140, '#1d1a44', '#3b2f6c', '#6a4a86') + ridge(330, '#2c2559', '#3d3474', 1.7) + ridge(640, '#3a3069', '#50438a', 1.6) + ridge(950, '#4a3b78', '#65549c', 1.5) + ridge(1210, '#5a4786', '#7a66ae', 1.5)
        + times(15, i => crystal(n(roll(20, 640)), n(300 + i * 58), VEINS[i % VEINS.length], roll(.6, 1.1))));
}

export default {
    singles: () => ({ mine_hall_png: hall() }),
    sheet: () => ({ mine_own_png: ribbon('我的', 'green'), mine_ready_png: ribbon('可領取', 'red') }),
} satisfies Art;
