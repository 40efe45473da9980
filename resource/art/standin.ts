import { shape } from './icons';
import { at, path, rect, stroke, svg, TONE, type Tone } from './pen';

const TONES = ['red', 'orange', 'gold', 'green', 'jade', 'blue', 'violet', 'pink'] as Tone[];
const THINGS = ['gem', 'potion', 'scroll', 'orb', 'shard', 'stone', 'book', 'box', 'star', 'feather', 'key', 'flower'];
const SLOTS = ['sword', 'helmet', 'armor', 'belt', 'boots', 'necklace', 'ring', 'ring', 'shield', 'wing'];

const disc = (tone: Tone, body: string) => svg(80, 80,
    `<circle cx='40' cy='40' r='37' fill='#2b1a3a'/><circle cx='40' cy='40' r='34' fill='url(#goldRim)'/><circle cx='40' cy='40' r='29' fill='url(#t-${tone})'/>${at(40, 40, body, .62)}`);

/** A plain picture for a name that nobody has drawn yet: the kind of thing gives the shape, the name the colour. */
export function standin(name: string): string {
    const sum = [...name].reduce((n, c) => (n * 31 + c.charCodeAt(0)) >>> 0, 7);
    const tone = TONES[sum % TONES.length], thing = THINGS[(sum >>> 4) % THINGS.length], [light, main, deep] = TONE[tone];
    const number = Number(/(\d+)_(?:png|jpg)$/.exec(name)?.[1] ?? 0);
    if (/_jpg$/.test(name)) {
        return svg(180, 320, `<defs><linearGradient id='b' x1='0' y1='0' x2='0' y2='1'><stop offset='0' stop-color='#1d2447'/><stop offset='.6' stop-color='${deep}'/><stop offset='1' stop-color='${main}'/></linearGradient></defs>${rect(0, 0, 180, 320, 0, 'url(#b)')}`
            + path('M0 250 Q40 200 80 240 Q120 190 180 236 V320 H0Z', deep, "opacity='.6'")
            + path('M0 282 Q60 244 110 280 Q150 258 180 274 V320 H0Z', '#1d2447', "opacity='.5'"));
    }
    if (/^wd012_/.test(name)) return svg(80, 80, `<g opacity='.45'>${at(40, 40, shape(SLOTS[number % SLOTS.length], 'dark'))}</g>`);
    if (/^(show_)?item_|^package_/.test(name)) return svg(80, 80, at(40, 40, shape(thing, tone)));
    if (/skill/.test(name)) return disc(tone, shape(['swords', 'star', 'orb', 'feather', 'flower', 'shield'][sum % 6], 'gold'));
    if (/^(card|head)_/.test(name)) return svg(80, 80, at(40, 42, shape('hero', tone)));
    if (/^emoji_/.test(name)) return svg(64, 64, `<circle cx='32' cy='32' r='28' fill='url(#btnGold)' ${stroke('#7a4410', 3)}/>`
        + path(`M22 24 V30 M42 24 V30 M20 40 Q32 ${34 + sum % 20} 44 40`, 'none', stroke('#5a2f0c', 4)));
    if (/^(jingjie|xuetong|xianzhen|shouling|ach|title|ib|is)_/.test(name)) return disc(tone, shape('star', 'gold'));
    if (/bg/.test(name)) return svg(96, 96, rect(1, 1, 94, 94, 14, deep) + rect(3, 3, 90, 90, 12, light)
        + rect(6, 6, 84, 84, 9, `url(#t-${tone})`, "opacity='.55'"));
    return svg(88, 40, rect(1, 1, 86, 38, 12, deep) + rect(3, 3, 82, 34, 10, `url(#t-${tone})`) + path('M16 9 H72', 'none', stroke('#ffffff', 2.5, .6)));
}
