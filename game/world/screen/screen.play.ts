import type { Plays } from '#play';
import { WND } from '#game';

export default {
    ways: {
        'the city opens, its menu closes, and the map tab leads back': async p => {
            await p.tap(WND.bottomBar, 'btCity');
            await p.tap(WND.mainCity, 'shop');
            await p.shown(WND.mainCity, 'g_shop');
            await p.picture('shops');
            await p.tapAt(20, 700);
            await p.gone(WND.mainCity, 'g_shop');
            await p.tap(WND.bottomBar, 'btBattle');
            await p.gone(WND.mainCity);
        },
    },
} satisfies Plays;
