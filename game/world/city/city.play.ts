import type { Plays } from '#play';
import { WND } from '#game';

export default {
    ways: {
        'the city shows its locks, opens a menu and the bag, and the map tab leads back': {
            role: 'novice',
            async play(p) {
                await p.tap(WND.bottomBar, 'btCity');
                await p.shown(WND.mainCity, 'recruit.lock');
                await p.picture('city');
                await p.tap(WND.mainCity, 'recruit');
                p.equal(p.isShown(WND.recruit), false, 'A locked building');
                await p.tap(WND.mainCity, 'shop');
                await p.shown(WND.mainCity, 'g_shop');
                await p.picture('shops');
                await p.tapAt(20, 300);
                await p.gone(WND.mainCity, 'g_shop');
                await p.tap(WND.mainCity, 'btBag');
                await p.shown(WND.bag);
                await p.close(WND.bag);
                await p.tap(WND.bottomBar, 'btBattle');
                await p.gone(WND.mainCity);
            },
        },
    },
} satisfies Plays;
