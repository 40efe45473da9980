import { at, C, dot, path, rect, stroke, svg } from '../pen';
import type { Art } from '../recipes';
import { lights, outburst, show } from '../shows';

const mirrored = (body: string) => body + at(0, 0, body, '-1 1');
const spark = (x: number, y: number, scale: number) => at(x, y, path('M0 -12 Q1 -1 12 0 Q1 1 0 12 Q-1 1 -12 0 Q-1 -1 0 -12Z', '#fff6cf'), scale);

/** Light from behind the ribbon. */
function glory(): string {
    const ray = (i: number) => at(0, 0, path(`M0 0 L${i % 2 ? -21 : -30} -300 H${i % 2 ? 21 : 30}Z`, 'url(#shine)'), i % 2 ? .77 : 1, i * 18 - 90);
    return svg(640, 310, `<radialGradient id='shine' gradientUnits='userSpaceOnUse' cx='0' cy='0' r='290'><stop stop-color='${C.gold1}' stop-opacity='.95'/><stop offset='1' stop-color='${C.gold2}' stop-opacity='0'/></radialGradient>`
        + at(320, 300, Array.from({ length: 11 }, (_, i) => ray(i)).join('') + spark(-190, -150, 1.2) + spark(170, -180, 1.5) + spark(-90, -220, .8) + spark(240, -90, .9) + spark(70, -240, .7)));
}

function ribbon(): string {
    const feather = (i: number) => at(120, -22, path('M0 0 Q40 -34 118 -14 Q74 18 0 0Z', 'url(#gold)', stroke(C.gold3, 2.5)), 1 - i * .12, -8 - i * 17);
    const tail = path('M170 -14 H288 L262 22 L288 58 H170Z', 'url(#t-red)', stroke(C.red3, 3)) + path('M170 58 L214 36 H170Z', C.red3);
    return svg(600, 190, at(300, 122, mirrored([2, 1, 0].map(feather).join('') + tail)
        + path('M-52 -46 L-62 -96 L-28 -74 L0 -110 L28 -74 L62 -96 L52 -46Z', 'url(#gold)', stroke(C.gold3, 3)) + dot(0, -70, 9, 'url(#t-jade)', stroke(C.jade3, 2))
        + path('M-214 -36 Q0 -64 214 -36 V40 Q0 16 -214 40Z', 'url(#red)', `${stroke(C.red3, 3)} filter='url(#low)'`)
        + path('M-212 -27 Q0 -55 212 -27 M-212 31 Q0 7 212 31', 'none', stroke(C.gold1, 2.5))));
}

/** The unrolled scroll on which the prizes lie. */
function scroll(): string {
    const rod = (x: number) => rect(x + 6, 2, 14, 196, 7, 'url(#goldDeep)', stroke(C.line, 3)) + rect(x, 16, 26, 168, 8, '#a9382c', stroke(C.line, 3)) + rect(x + 5, 22, 5, 156, 2.5, C.red1, "opacity='.7'");
    return svg(200, 200, rect(20, 22, 160, 156, 0, C.paper1, stroke(C.gold3, 3)) + path('M20 32 H180 M20 168 H180', 'none', stroke(C.gold2, 4)) + rod(2) + rod(172));
}

const shard = (d: string) => svg(44, 40, at(22, 20, path(d, 'url(#gold)', stroke(C.gold3, 3)) + path('M-8 -6 Q0 -11 8 -7', 'none', stroke('#ffffff', 3, .8))));

/** The shell flies apart, and what was in it shines. */
const cracked = () => show(1, { ...lights('gold'), shard: shard('M-18 -8 L-6 -17 L14 -13 L18 6 L4 0 L-4 14 L-12 4Z'), chip: shard('M-10 -10 L12 -6 L4 12Z') }, outburst(0, 130, ['shard', 'star', 'chip', 'star'], 14, 60));

export default {
    shows: { zajindan: cracked },
    singles: () => ({ award_glory_png: glory(), award_ribbon_png: ribbon(), award_scroll_png: scroll() }),
    grids: { award_scroll_png: '60,60,80,80' },
} satisfies Art;
