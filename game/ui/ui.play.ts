import type { Plays } from '#play';
import { FULL_EFFECT, ui, WND } from '#game';

const RULES = [39000091, 39000092] as const;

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
} satisfies Plays;
