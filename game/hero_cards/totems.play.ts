import { ATTR, CARD_ATTR, ownAttr, totemCard, ui, WND } from '#game';
import type { Play, Plays } from '#play';

const onTab = (tab: number) => () => ui.openFor(WND.godMercenaryHub, tab);
const power = () => ownAttr(ATTR.battlePower);

async function openStars(p: Play): Promise<void> {
    onTab(2)();
    await p.tap(WND.elementTotems, 'element_jj');
}

export default {
    samples: {
        [WND.elementTotems]: onTab(2),
        [WND.kingTotems]: { open: onTab(3), quiet: ['bt1'] },
        [WND.totemLevel]: onTab(2),
        [WND.totemStarUp]: openStars,
        [WND.totemStarPreview]: () => ui.openFor(WND.totemStarPreview, 1),
        [WND.totemDetail]: () => ui.openFor(WND.totemDetail, 101),
    },
    ways: {
        'totems of both families gain a level and a star': {
            role: 'novice',
            commands: [
                'level 90',
                'card 27000002 4',
                'card 27000105 4',
                'item 101 100000',
                ...[0, 1, 2, 3].map(n => `item ${100000 + n} 30`),
            ],
            play: async p => {
                await p.pauseFights();
                await p.tap(WND.bottomBar, 'btMercenary');
                for (const [tab, wnd, button, type] of [
                    ['bt2', WND.elementTotems, 'bt2', 2],
                    ['bt3', WND.kingTotems, 'bt5', 105],
                ] as const) {
                    await p.tap(WND.godMercenaryHub, tab);
                    await p.tap(wnd, button);
                    await p.tap(wnd, 'element_jj');
                    await p.reads('圖騰達到5級後可升星');
                    await p.tap(wnd, 'element_zn');
                    await p.tap(WND.totemLevel, 'lev_up');
                    await p.until(() => totemCard(type)?.rank === 5);
                    const before = power();
                    await p.tap(wnd, 'element_jj');
                    await p.tap(WND.totemStarUp, 'jj');
                    await p.until(() => totemCard(type)?.soulLevel === 1 && power() > before);
                    await p.until(() => Number(p.part(wnd, 'power').text) === totemCard(type)!.GetAttr(CARD_ATTR.power));
                    await p.tap(WND.totemStarUp, 'look');
                    await p.reads('生命加成：10%', WND.totemStarPreview);
                    await p.close(WND.totemStarPreview);
                    await p.tap(wnd, 'totem');
                    await p.reads(/（20%）/, WND.totemDetail);
                    await p.close(WND.totemDetail);
                }
            },
        },
    },
} satisfies Plays;
