import { held, type Plays } from '#play';
import { ATTR, CARD_KIND, MerFetterMgr, MsgVX2, s_mer_fate, ui, WND } from '#game';

/** A fetter of the god mercenaries 24000001 and 24000002, and one of two that the role lacks. */
const [FETTER, OTHER] = [101, 103];
const level = (relation = FETTER) => MerFetterMgr.Ins.getCardRelativeLev(relation);
const power = () => held(ATTR.battlePower);

export default {
    samples: {
        [WND.fetters]: () => ui.openFor(WND.fetters),
        [WND.fetterAttributes]: () => ui.openFor(WND.fetterAttributes),
        [WND.fetterUpgrade]: () => ui.openFor(WND.fetterUpgrade, CARD_KIND.godMercenary, 1, FETTER),
        [WND.fetterDetail]: () => ui.openFor(WND.fetterDetail, CARD_KIND.godMercenary, 1, FETTER, 2),
    },
    ways: {
        'a fetter is activated, waits for stars, and is raised to its top': {
            role: 'novice',
            commands: ['level 43', 'card 24000001', 'card 24000002'],
            play: async p => {
                await p.pauseFights();
                await p.gone(WND.positionOpenedNotice);
                await p.openGod();
                await p.tap(WND.godMercenaryMain, 'button_fate');
                const row = (relation: number) => p.row(WND.fetters, 'fate_list', it => it.relative_type === relation),
                    before = power();
                await p.tap((await row(OTHER)).bth_up);
                MsgVX2.CardRelativeNewUpGradeReq(OTHER).send();
                // A payment waits for the answer to the one before.
                await p.wait(200);
                await p.tap((await row(FETTER)).bth_up);
                await p.reads('羈絆已啟用');
                p.equal(
                    [level(), level(OTHER), power() - before],
                    [1, 0, s_mer_fate.Ins.GetMerFateRlativeDic(CARD_KIND.godMercenary, FETTER)!.power],
                );

                await p.wait(200);
                await p.tap((await row(FETTER)).bth_up);
                await p.tap(WND.fetterUpgrade, 'bth_up');
                await p.reads('星級總和不足');
                await p.command('card 24000001 245', 'card 24000002 245');
                for (const next of [2, 3, 4, 5]) {
                    await p.tap(WND.fetterUpgrade, 'bth_up');
                    await p.until(() => level() === next);
                    await p.wait(100);
                }
                await p.gone(WND.fetterUpgrade);
                await p.picture('top');
                await p.tap((await row(FETTER)).bth_yl);
                await p.tap(WND.fetterDetail, 'close');
                await p.tap(WND.fetters, 'bth_xq');
                await p.reads('+3200', WND.fetterAttributes);
                for (const id of [WND.fetterAttributes, WND.fetters]) await p.close(id);
                await p.tap(WND.godMercenaryMain, 'button_addtion');
                await p.reads('3200', WND.collectionBonus);
            },
            afterReload: async p => p.equal(level(), 5),
        },
    },
} satisfies Plays;
