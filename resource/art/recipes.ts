import { anims } from './anims';
import { badges } from './badges';
import { cover } from './cover';
import { fonts } from './fonts';
import { iconAliases, icons } from './icons';
import { map } from './land';
import { marks } from './marks';
import { places } from './places';
import { cards, empty, heads } from './portraits';
import { back } from './scenery';
import { skeletons } from './skeletons';
import { sounds } from './sounds';
import { standin } from './standin';
import { page, roles, startup } from './startup';
import { ui } from './ui';

/** Drawings made by code: many variants of few shapes. Each group becomes one sheet. */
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
    } as Record<string, () => Record<string, string>>,
    /** Second names of drawn pictures. */
    aliases: iconAliases,
    anims,
    fonts,
    skeletons,
    sounds,
    standin,
};
