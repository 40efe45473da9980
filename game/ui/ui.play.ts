import type { Plays } from '#play';
import { FULL_EFFECT, ui, WND, WndConfirm, WndTurnMgr } from '#game';
import { TEXT } from '#texts';

const RULES = [TEXT.beastRulesTitle, TEXT.beastRules] as const;

export default {
    samples: {
        [WND.confirm]: () => ui.openFor(WND.confirm, '確定離開公會？'),
        [WND.confirmWithCheckBox]: () => ui.openFor(WND.confirmWithCheckBox, '確定花費 100 元寶？', 1, () => {}),
        [WND.rules]: () => ui.openFor(WND.rules, ...RULES),
        [WND.shopRules]: () => ui.openFor(WND.shopRules, ...RULES),
        [WND.godMercenaryRules]: () => ui.openFor(WND.godMercenaryRules, ...RULES),
        [WND.petRules]: () => ui.openFor(WND.petRules, ...RULES),
        [WND.description]: () => ui.openFor(WND.description, '開啟後可獲得一件隨機裝備。'),
        [WND.drawRules]: () => ui.openFor(WND.drawRules, 1),
        [WND.amuletSkillLock]: () => ui.openFor(WND.amuletSkillLock, '護符升至 15 星後開啟'),
        [WND.countdown]: { open: () => ui.openFor(WND.countdown, 9000), mayBeEmpty: true },
        [WND.fullScreenEffect]: { open: () => ui.openFor(WND.fullScreenEffect, FULL_EFFECT.wedding), mayBeEmpty: true },
        [WND.blackMask]: { open: () => ui.openFor(WND.rules, ...RULES), mayBeEmpty: true },
    },
    ways: {
        'what opens without a tap comes one after the other, once the player is back on the map': {
            role: 'novice',
            commands: ['level 20'],
            async play(p) {
                ui.openFor(WND.bag);
                WndTurnMgr.Ins.add(() => ui.openFor(WND.newVersionOffer));
                WndTurnMgr.Ins.add(() => WndConfirm.Ins.openFor('次'));
                await p.wait(5000);
                p.equal(
                    [WND.newVersionOffer, WND.confirm].map(id => p.isShown(id)),
                    [false, false],
                    'Over the bag',
                );
                await p.tap(WND.bag, 'close');
                await p.shown(WND.newVersionOffer);
                await p.wait(5000);
                p.equal(p.isShown(WND.confirm), false, 'Two at once');
                await p.tap(WND.newVersionOffer, 'close');
                await p.confirm();
            },
        },
    },
} satisfies Plays;
