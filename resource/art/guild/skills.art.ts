// Icons of the guild's skills, by slot, and of the one of its race; the boxes of its hall.
import { tile } from '../battle/skillIcons.art';
import { iconsOf, shape } from '../icons';
import { blade, eye, wind } from '../motifs';
import { at, type Tone } from '../pen';
import type { Art } from '../recipes';

/**
 * The place in the list is the slot: the blade becomes icon 1, the orb icon 8. A row put in
 * between would renumber those after it.
 */
const SKILLS: [Tone, string][] = [
    ['red', at(0, 0, blade('white'), 1.15, 45)],
    ['blue', shape('shield', 'blue')],
    ['green', shape('heart')],
    ['violet', eye('blue')],
    ['jade', at(0, 4, wind('white'))],
    ['orange', shape('bolt')],
    ['brown', shape('armor', 'blue')],
    ['dark', shape('orb', 'violet')],
];
/**
 * Nothing is drawn for the boxes; names are crossed with pictures drawn elsewhere. Tone and state
 * both count from 1, so box2_3_png leads to lucky_box_violet_open_png.
 */
const BOXES = ['blue', 'violet', 'red'],
    STATES = ['shut', 'lit', 'open'];

export default {
    singles: () =>
        iconsOf('skill', { ...Object.fromEntries(SKILLS.map(([tone, body], i) => [i + 1, tile(tone, body)])), 7600: tile('gold', shape('swords')) }),
    aliases: Object.fromEntries(
        BOXES.flatMap((tone, i) => STATES.map((state, k) => [`box${i + 1}_${k + 1}_png`, `lucky_box_${tone}_${state}_png`])),
    ),
    animAliases: { ui_baoxiang: 'cell_gold' },
} satisfies Art;
