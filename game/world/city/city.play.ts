import type { Plays } from '#play';
import { UIMgr, WND_INFO } from '#core';
import { cityEntries, ui, WND, type Entry } from '#game';

/** The building that opens each menu. */
const MENUS = { g_shop: 'shop', g_com: 'compose', pvpg: 'btArena' };
/** Offers that nobody has paid for: their dots end with the first look. */
const LOOKED_AT = ['scfl', 'czzl'];

export default {
    ways: {
        'each open building, menu item and icon leads to its window': async p => {
            await p.pauseFights();
            for (const [name, { wnd, shows, opens }] of Object.entries<Entry<any>>(cityEntries(() => {}))) {
                if (!wnd || !WND_INFO[wnd] || Object.values(MENUS).includes(name)) continue;
                if (shows?.() === false || opens?.check(false) === false) continue;
                await p.tap(WND.bottomBar, 'btCity');
                await p.shown(WND.mainCity);
                const menu = Object.entries(MENUS).find(([id]) => p.part(WND.mainCity, id).contains(p.part(WND.mainCity, name)));
                if (menu) await p.tap(WND.mainCity, menu[1]);
                // While the server war is closed, the arena opens without its menu.
                const isClosed = menu && !p.part(WND.mainCity, menu[0]).visible;
                if (!p.isShown(wnd) && !isClosed) await p.tap(WND.mainCity, name);
                if (!isClosed) await p.shown(wnd);
                if (LOOKED_AT.includes(name)) {
                    await p.close(wnd);
                    await p.dark(WND.mainCity, `${name}.flag`);
                }
                UIMgr.Ins.CloseAllWindow();
                if (wnd === WND.recruit) await p.tap(WND.auctionSellPrompt, 'close');
            }
        },
        'the city shows its locks, opens a menu and the bag, and the map tab leads back': {
            role: 'novice',
            commands: ['level 20'],
            async play(p) {
                await p.tap(WND.bottomBar, 'btCity');
                await p.shown(WND.mainCity, 'recruit.lock');
                const [view, ranking] = ['scro_g', 'rank_total'].map(part => p.part(WND.mainCity, part));
                p.equal([ranking.flag.visible, ui.flagPosInScroller(view, ranking)], [true, 0], 'The only red dot is in sight');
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
