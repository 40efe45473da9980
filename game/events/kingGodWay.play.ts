import { ITEM, ui, WND } from '#game';
import { held, type Plays } from '#play';

const page = (tab: number) => () => ui.openFor(WND.kingGodWayHub, tab);

export default {
    samples: {
        [WND.kingGodWayHub]: page(1),
        [WND.kingGodWayShop]: page(1),
        [WND.kingGodWayExpedition]: page(2),
        [WND.kingGodWayElementTower1]: page(3),
        [WND.kingGodWayElementTower2]: page(4),
        [WND.kingGodWayElementTower3]: page(5),
        [WND.kingGodWayMainTower]: page(6),
        [WND.kingGodWayMainTowerRecharge]: () => ui.openFor(WND.kingGodWayMainTowerRecharge),
        [WND.kingGodWayElementTower1Recharge]: () => ui.openFor(WND.kingGodWayElementTower1Recharge),
        [WND.kingGodWayElementTower2Recharge]: () => ui.openFor(WND.kingGodWayElementTower2Recharge),
        [WND.kingGodWayElementTower3Recharge]: () => ui.openFor(WND.kingGodWayElementTower3Recharge),
        [WND.kingGodWayExpeditionRecharge]: () => ui.openFor(WND.kingGodWayExpeditionRecharge),
    },
    ways: {
        'floors of the trial earn points, which buy chips of gods': {
            async play(p) {
                await p.command('pay 1');
                await p.visit('shop');
                await p.tap(WND.mainCity, 'swzl_btn');
                await p.shown(WND.kingGodWayShop);
                page(6)();
                await p.tap((await p.row(WND.kingGodWayMainTower, 'page.award_list')).get);
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                await p.tap(WND.kingGodWayMainTower, 'rmb_lev');
                await p.tap(WND.kingGodWayMainTowerRecharge, 'bt_buy');
                await p.gone(WND.kingGodWayMainTowerRecharge);
                await p.confirm();
                await p.wait(600);
                await p.tap((await p.row(WND.kingGodWayMainTower, 'page.award_list')).get);
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                await p.picture('ladder');

                const points = held(ITEM.kingGodWayPoints);
                p.equal(points > 60, true, 'Whether there are points');
                page(1)();
                await p.wait(600);
                await p.tap((await p.row(WND.kingGodWayShop, 'award_list')).buy);
                await p.tap(WND.buyQuantity, 'buy');
                await p.until(() => held(ITEM.kingGodWayPoints) < points);
                await p.picture('shop');
            },
        },
    },
} satisfies Plays;
