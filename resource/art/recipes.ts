import { anims, type Anim } from './anims';
import { badges } from './badges';
import { cover } from './cover';
import { fonts } from './fonts';
import { iconAliases, icons } from './icons';
import features from './index';
import { map } from './land';
import { marks } from './marks';
import { places } from './places';
import { cards, empty, heads } from './portraits';
import { back } from './scenery';
import { skeletons, type Puppet } from './skeletons';
import { sounds } from './sounds';
import { standin } from './standin';
import { page, roles, startup } from './startup';
import { ui } from './ui';

/** What a file `<feature>/<name>.art.ts` exports as its default. */
export interface Art {
    /** Pictures by name (`chest_png`), which share one sheet. */
    sheet?: () => Record<string, string>;
    /** Pictures that are each a file of its own: large ones, and icons, of which a screen shows a few out of many. */
    singles?: () => Record<string, string>;
    /** The middle of each picture that stretches, as "x,y,width,height". */
    grids?: Record<string, string>;
    /** Second names of drawn pictures. */
    aliases?: Record<string, string>;
    anims?: () => Record<string, () => Anim>;
    /** Animations of some seconds, made of a few moving pictures: see `show`. */
    shows?: Record<string, () => Puppet>;
    /** Second names of drawn animations. */
    animAliases?: Record<string, string>;
}

const arts = Object.entries(features as Record<string, Art>).map(([path, art]) => ({ ...art, name: path.replace(/^resource\/art\/|\.art\.ts$/g, '').replaceAll('/', '_') }));
const joined = <T>(part: (art: Art) => Record<string, T> | undefined): Record<string, T> => Object.assign({}, ...arts.map(part));

/** Drawings made by code: many variants of few shapes. Each group becomes a sheet, unless the build names it as one of single pictures. */
export const recipes = {
    pictures: {
        ui: () => ({ ...ui(), empty_png: empty() }),
        marks,
        badges,
        icons,
        heads,
        cards,
        map,
        places,
        back: () => ({ ...back(), start_jpg: cover(960, 1440), start_web_jpg: cover(2276, 1280) }),
        startup,
        roles,
        page,
        ...Object.fromEntries(arts.flatMap(({ name, sheet }) => (sheet ? [[name, sheet]] : []))),
        ...Object.fromEntries(arts.flatMap(({ name, singles }) => (singles ? [[`${name}_singles`, singles]] : []))),
    } as Record<string, () => Record<string, string>>,
    /** Second names of drawn pictures. */
    aliases: () => ({ ...iconAliases(), ...joined(art => art.aliases) }),
    grids: joined(art => art.grids),
    anims: () => ({ ...anims(), ...joined(art => art.anims?.()) }),
    animAliases: joined(art => art.animAliases),
    fonts,
    skeletons: { ...skeletons, ...joined(art => art.shows) },
    sounds,
    standin,
};
