import { ATTR, CAT_MAX_NUM, GetCatCost, ITEM, ownAttr, ui, WND } from '#game';
import { held, type Plays } from '#play';

export default {
    samples: { [WND.luckyCat]: {} },
    ways: {
        'the cat pays back more than it takes, and the next draw is dearer': {
            async play(p) {
                const money = held(ITEM.premiumMoney);
                ui.openFor(WND.luckyCat);
                await p.wait(600);
                await p.tap(WND.luckyCat, 'get');
                await p.wait(900);
                await p.picture('light');
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                p.equal(held(ITEM.premiumMoney) > money, true, 'Whether the money has grown');
                p.equal(ownAttr(ATTR.catDraws), 1, 'Draws');
                await p.reads(String(GetCatCost(1)), WND.luckyCat);
                await p.reads('剩餘次數：9', WND.luckyCat);
                await p.close(WND.luckyCat);

                await p.command(`attr ${ATTR.catDraws} ${CAT_MAX_NUM}`);
                await p.tap(WND.activityPanel, 'g_FortuneCat');
                await p.tap(WND.luckyCat, 'daily');
                await p.close(WND.drawResult);
                await p.close(WND.luckyCat);
                await p.gone(WND.activityPanel, 'g_FortuneCat');
            },
        },
    },
} satisfies Plays;
