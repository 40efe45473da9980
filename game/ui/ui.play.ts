import { player } from '#engine';
import { UIMgr } from '#core';
import { held, type Plays } from '#play';
import { CfgOpFunc, CHANNEL, CHOICE, FULL_EFFECT, ITEM, JUMP, NAV_PAGE, ui, WND, WndConfirm, WndTurnMgr } from '#game';
import { TEXT } from '#texts';

const RULES = [TEXT.beastRulesTitle, TEXT.beastRules] as const;

export default {
    samples: {
        [WND.confirm]: () => ui.openFor(WND.confirm, '確定離開公會？'),
        [WND.confirmWithCheckBox]: () => ui.openFor(WND.confirmWithCheckBox, '確定花費 100 元寶？', CHOICE.bid, () => {}),
        [WND.rules]: () => ui.openFor(WND.rules, ...RULES),
        [WND.shopRules]: () => ui.openFor(WND.shopRules, ...RULES),
        [WND.godMercenaryRules]: () => ui.openFor(WND.godMercenaryRules, ...RULES),
        [WND.petRules]: () => ui.openFor(WND.petRules, ...RULES),
        [WND.description]: () => ui.openFor(WND.description, '開啟後可獲得一件隨機裝備。'),
        [WND.drawRules]: () => ui.openFor(WND.drawRules, 1),
        [WND.amuletSkillLock]: () => ui.openFor(WND.amuletSkillLock, '護符升至 15 星後開啟'),
        [WND.countdown]: { open: () => ui.openFor(WND.countdown, 9000), mayBeEmpty: true },
        [WND.fullScreenEffect]: { open: () => ui.openFor(WND.fullScreenEffect, FULL_EFFECT.wedding), mayBeEmpty: true, quiet: ['close'] },
        [WND.navigation]: () => ui.openFor(WND.navigation, NAV_PAGE.treasures, 1),
        // The pages of this frame aren't built, so there is nowhere to go back to.
        [WND.drugNavigation]: { quiet: ['pop1', 'pop2'] },
        // It is asked for beside a boss that is there.
        [WND.askBossHelp]: { quiet: ['btn_all', 'btn_guild'] },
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
                await p.tap(WND.chatBar, 'chat.expand');
                await p.tap(WND.chatBar, 'chat.username');
                await p.wait(5000);
                p.equal(p.isShown(WND.newVersionOffer), false, 'Over what the player types');
                await p.tap(WND.chatBar, 'chat.expand');
                await p.shown(WND.newVersionOffer);
                await p.wait(5000);
                p.equal(p.isShown(WND.confirm), false, 'Two at once');
                await p.tap(WND.newVersionOffer, 'close');
                await p.confirm();
            },
        },
        'who taps on while the wedding still loads sees it, and ends it by a tap': async p => {
            await p.pauseFights();
            await p.tap(WND.bottomBar, 'btRole');
            await p.shown(WND.role);
            UIMgr.Ins.CloseAllWindow();
            p.withholdFiles(2);
            ui.openFor(WND.fullScreenEffect, FULL_EFFECT.wedding);
            await p.shown(WND.fullScreenEffect);
            await p.tap(WND.bottomBar, 'btRole');
            await p.shown(WND.role, '', 1);
            await p.wait(2500);
            await p.tap(WND.fullScreenEffect, 'close');
            await p.gone(WND.fullScreenEffect, '', 1);
        },
        'on a phone, the tap that puts the keyboard away leaves the pop-up open': async p => {
            Object.defineProperty(navigator, 'userAgent', { value: 'Android', configurable: true });
            ui.openFor(WND.fullChat, CHANNEL.all);
            await p.tap(WND.fullChat, 'username');
            await p.tapAt(360, 20);
            // The keyboard leaves in real time.
            while (player.isTyping) await p.wait(33);
            p.equal(p.isShown(WND.fullChat), true, 'Whether it is open');
            await p.tapAt(360, 20);
            await p.gone(WND.fullChat);
            Reflect.deleteProperty(navigator, 'userAgent');
        },
        'who lacks something is led to where it is to be had': {
            role: 'novice',
            commands: ['level 25', `item ${ITEM.premiumMoney} 500`],
            async play(p) {
                await p.pauseFights();
                await p.tap(WND.topBar, 'game_setting');
                await p.tap(WND.playerInfo, 'change_pro');
                await p.confirm();
                await p.tap(await p.row(WND.allShops, 'list', good => good.idItemType === ITEM.jobChangeItem));
                await p.tap(WND.buyQuantity, 'buy');
                await p.until(() => held(ITEM.jobChangeItem) === 1);
                await p.close(WND.allShops);
                await p.tap(WND.playerInfo, 'change_pro');
                await p.tap(WND.createRole, 'race2');
                await p.tap(WND.createRole, 'found');
                await p.gone(WND.createRole);

                CfgOpFunc(JUMP.friends);
                await p.tap(WND.friends, 'friend_shop');
                await p.tap(await p.row(WND.shop, 'list'));
                await p.tap(WND.buyQuantity, 'buy');
                await p.confirm();
                await p.tap(WND.friends, 'bt4');
                await p.close(WND.friends);

                ui.openFor(WND.itemSources, ITEM.serverWarPoints);
                await p.reads('跨服戰', WND.itemSources);
                await p.tap((await p.row(WND.itemSources, 'list')).go);
                await p.reads('70級');
                const tooEarly = { [JUMP.arena]: 58, [JUMP.trialTower]: 56, [JUMP.chipDuel]: 50, [JUMP.petDungeon]: 70 };
                for (const [jump, level] of Object.entries(tooEarly)) {
                    const place = CfgOpFunc(Number(jump));
                    await p.reads(`${level}級`);
                    p.equal(p.isShown(place), false, `Window ${place}, which opens at level ${level}`);
                }
                CfgOpFunc(JUMP.minePrivilege);
                await p.reads('100級');
            },
        },
    },
} satisfies Plays;
