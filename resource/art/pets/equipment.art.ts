import { sparkle } from '../effects';
import { shape } from '../icons';
import { at, C, dot, oval, path, rect, stroke, svg, TONE, type Tone } from '../pen';
import type { Art } from '../recipes';

const BOX_TONES: Tone[] = ['violet', 'jade', 'gold'];
const ELEMENT_TONES: Tone[] = ['red', 'blue', 'green', 'gold', 'dark'];
const line = (width = 3) => stroke(C.line, width);
const fill = (tone: Tone) => `url(#t-${tone})`;
const each = (count: number, draw: (i: number) => string) => Array.from({ length: count }, (_, i) => draw(i)).join('');

const paw = (color: string) => oval(0, 5, 9, 7, color) + [[-11, -3], [-4.5, -10], [4.5, -10], [11, -3]].map(([x, y]) => oval(x, y, 3.6, 4.6, color)).join('');

function box(tone: Tone, isOpen: boolean): string {
    const lid = isOpen
        ? path('M24 66 L30 20 Q70 4 110 20 L116 66Z', TONE[tone][2], line(4)) + oval(70, 62, 46, 22, C.gold1, "filter='url(#glow)'") + at(70, 48, shape('bell', tone), 0.75)
            + sparkle(30, 34, 10, '#ffffff') + sparkle(112, 26, 8, C.gold1)
        : path('M16 72 V58 Q16 26 48 26 H92 Q124 26 124 58 V72Z', fill(tone), line(4)) + path('M38 28 V72 M102 28 V72', 'none', stroke(C.gold2, 8))
            + path('M52 38 H88', 'none', stroke('#ffffff', 4, 0.6));
    return svg(140, 140, oval(70, 126, 58, 9, C.line, "opacity='.3'") + lid + rect(16, 70, 108, 54, 9, fill(tone), line(4))
        + path('M38 72 V122 M102 72 V122', 'none', stroke(C.gold2, 8)) + rect(13, 66, 114, 11, 5, 'url(#gold)', line())
        + dot(70, 86, 21, 'url(#gold)', line()) + at(70, 87, paw(TONE[tone][2])));
}

const disc = (tone: Tone) => oval(0, 6, 54, 18, TONE[tone][2], line(2)) + oval(0, 0, 54, 18, fill(tone), line(2)) + oval(0, 0, 42, 12.5, 'none', `${stroke(TONE[tone][0], 2.5)} stroke-dasharray='7 5'`);

const bond = (tone: Tone, isLit: boolean) => svg(88, 88, dot(44, 44, 40, isLit ? 'url(#gold)' : C.slate2, line()) + dot(44, 44, 32, isLit ? fill(tone) : C.slate3, line(2))
    + at(44, 46, paw(isLit ? '#ffffff' : C.slate1), 1.5));

/** A scene in a golden frame, 652 wide. */
const scene = (height: number, body: string) => svg(652, height, `<clipPath id='edge'>${rect(0, 0, 652, height, 18, '#000')}</clipPath><g clip-path='url(#edge)'>`
    + rect(0, 0, 652, height, 0, 'url(#night)') + body + '</g>' + rect(1.5, 1.5, 649, height - 3, 17, 'none', stroke(C.gold2, 3)));
const stars = (height: number) => each(28, i => sparkle((i * 137 + 40) % 652, (i * 53 + 12) % height, 2 + (i % 3), i % 3 ? '#8f84d0' : C.gold1));
const lanterns = () => [40, 612].map(x => path(`M${x} 0 V40`, 'none', stroke(C.gold3, 3)) + dot(x, 66, 40, C.gold2, "opacity='.25' filter='url(#blur10)'") + at(x, 66, shape('lantern'), 0.8)).join('');

const shelves = () => scene(560, stars(560) + [200, 470].map(y => rect(0, y, 652, 30, 0, 'url(#wood)', line())).join(''));

const forge = () => scene(470, stars(330) + lanterns() + rect(0, 290, 652, 180, 0, '#140f30', "opacity='.7'") + path('M0 290 H652', 'none', stroke(C.gold3, 2))
    + dot(326, 116, 100, '#f68a1f', "opacity='.4' filter='url(#blur10)'") + dot(326, 116, 92, 'none', `${stroke(C.gold2, 4, 0.6)} stroke-dasharray='4 12'`) + at(326, 232, shape('anvil'), 2));

const meadow = () => scene(510, stars(130) + dot(560, 84, 30, C.gold1, "filter='url(#glow)'")
    + path('M0 170 Q90 90 200 150 Q320 84 440 146 Q560 104 652 160 V200 H0Z', '#1f3f56') + rect(0, 168, 652, 342, 0, '#1d5a56')
    + oval(326, 200, 130, 40, C.jade1, "opacity='.35' filter='url(#blur10)'") + oval(326, 372, 318, 60, C.jade3)
    + each(22, i => at((i * 149 + 20) % 652, 190 + ((i * 67) % 110), path('M-6 0 L-8 -10 M0 0 V-14 M6 0 L9 -10', 'none', stroke(C.jade2, 2.5))))
    + rect(0, 438, 652, 72, 0, '#140f30', "opacity='.8'"));

export default {
    sheet: () => Object.fromEntries([
        ...BOX_TONES.flatMap((tone, i) => [[`pet_box_${i + 1}_png`, box(tone, false)], [`pet_box_${i + 1}_open_png`, box(tone, true)]]),
        ...ELEMENT_TONES.map((tone, i) => [`pet_ground_${i + 1}_png`, svg(120, 52, at(60, 23, disc(tone)))]),
        ...(['jade', 'violet', 'orange'] as const).flatMap((tone, i) => [[`pet_bond_${i + 1}_png`, bond(tone, true)], [`pet_bond_${i + 1}_off_png`, bond(tone, false)]]),
        ['pet_box_stand_png', svg(180, 76, at(90, 33, disc('white'), 1.55))],
        ['pet_box_hourglass_png', svg(40, 48, path('M8 6 H32 Q32 18 22 24 Q32 30 32 42 H8 Q8 30 18 24 Q8 18 8 6Z', fill('blue'), line(2.5))
            + path('M11 41 L20 30 L29 41Z', C.gold1) + rect(4, 2, 32, 6, 3, 'url(#gold)', line(2)) + rect(4, 40, 32, 6, 3, 'url(#gold)', line(2)))],
    ]),
    singles: () => ({ pet_shelves_png: shelves(), pet_forge_png: forge(), pet_meadow_png: meadow() }),
} satisfies Art;
