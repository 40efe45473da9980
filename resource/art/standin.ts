import { shape } from './icons';
import { at, dot, path, rect, stroke, svg, TONE, type Tone } from './pen';

const TONES = ['red', 'orange', 'gold', 'green', 'jade', 'blue', 'violet', 'pink'] as Tone[];
const THINGS = ['gem', 'potion', 'scroll', 'orb', 'shard', 'stone', 'book', 'box', 'star', 'feather', 'key', 'flower'];
const SLOTS = ['sword', 'helmet', 'armor', 'belt', 'boots', 'necklace', 'ring', 'ring', 'shield', 'wing'];

const disc = (tone: Tone, body: string) => ({ svg: svg(80, 80, dot(40, 40, 37, '#2b1a3a') + dot(40, 40, 34, 'url(#goldRim)') + dot(40, 40, 29, `url(#t-${tone})`) + at(40, 40, body, .62)) });

/** A plain picture for a name that nobody has drawn yet: the kind of thing gives the shape, the name the colour. */
export function standin(name: string): { svg: string; grid?: string } {
    const sum = [...name].reduce((n, c) => (n * 31 + c.charCodeAt(0)) >>> 0, 7);
    const tone = TONES[sum % TONES.length], thing = THINGS[(sum >>> 4) % THINGS.length], [light, main, deep] = TONE[tone];
    const number = Number(/(\d+)_(?:png|jpg)$/.exec(name)?.[1] ?? 0);
    const thingOf = (body: string) => ({ svg: svg(80, 80, at(40, 40, body)) });
    if (name.endsWith('_jpg')) {
        const colors = `<stop offset='0' stop-color='#1d2447'/><stop offset='1' stop-color='${deep}'/>`;
        return { svg: svg(180, 320, `<defs><linearGradient id='b' x1='0' y1='0' x2='0' y2='1'>${colors}</linearGradient></defs>${rect(0, 0, 180, 320, 0, 'url(#b)')}`
            + path('M0 250 Q40 200 80 240 Q120 190 180 236 V320 H0Z', main, "opacity='.25'") + path('M0 282 Q60 244 110 280 Q150 258 180 274 V320 H0Z', '#1d2447', "opacity='.5'")) };
    }
    if (name.startsWith('wd012_')) return thingOf(`<g opacity='.45'>${shape(SLOTS[number % SLOTS.length], 'dark')}</g>`);
    if (/^(show_)?item_|^package_/.test(name)) return thingOf(shape(thing, tone));
    if (/skill/.test(name)) return disc(tone, shape(['swords', 'star', 'orb', 'feather', 'flower', 'shield'][sum % 6], 'gold'));
    if (/^(card|head)_/.test(name)) return thingOf(shape('hero', tone));
    if (name.startsWith('emoji_')) {
        const smile = path(`M-10 -8 V-2 M10 -8 V-2 M-12 8 Q0 ${2 + sum % 20} 12 8`, 'none', stroke('#5a2f0c', 4));
        return thingOf(dot(0, 0, 30, 'url(#btnGold)', stroke('#7a4410', 3)) + smile);
    }
    if (/^(jingjie|xuetong|xianzhen|shouling|ach|title|ib|is)_/.test(name)) return disc(tone, shape('star', 'gold'));
    // A quiet panel or plate of the family, with a touch of the name's colour.
    if (/bg/.test(name)) {
        return { grid: '18,18,28,28', svg: svg(64, 64, rect(1, 1, 62, 62, 12, '#b08a50') + rect(2.5, 2.5, 59, 59, 10.5, 'url(#row)') + rect(5, 5, 54, 54, 8, 'none', stroke(main, 2, .45))) };
    }
    return { grid: '30,14,28,12', svg: svg(88, 40, rect(1, 1, 86, 38, 12, '#5a2f0c') + rect(2.5, 2.5, 83, 35, 10.5, 'url(#goldRim)') + rect(5, 5, 78, 30, 8, 'url(#head)')
        + path('M16 13 L23 20 L16 27 L9 20Z', `url(#t-${tone})`, stroke(light, 1.2))) };
}
