import { anims, type Anim } from './anims';
import { icons } from './icons';
import { map } from './land';
import { marks } from './marks';
import { cards, empty, heads } from './portraits';
import { back } from './scenery';
import { standin } from './standin';
import { ui } from './ui';

/** Drawings made by code: many variants of few shapes. Each group becomes one sheet. */
export const recipes: { pictures: Record<string, () => Record<string, string>>; anims: () => Record<string, () => Anim>; standin: (name: string) => string } = {
    pictures: { ui: () => ({ ...ui(), empty_png: empty() }), marks, icons, heads, cards, map, back },
    anims,
    standin,
};
