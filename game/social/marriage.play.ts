import type { Component } from '#engine';
import { ATTR, CARD_KIND, CfgOpFunc, CHANNEL, CHAT_COST_NUM, ChatInfoMgr, ITEM, JUMP, NAV_PAGE, ui, VQCardInfoMgr, WND } from '#game';
import { MarriageMgr, MsgQOLM, WndUserOther } from '#late';
import { cardOf, held, type Play, type Plays } from '#play';

/** The bride has about the veteran's level, and is there in the morning. */
const BRIDE = 900001045;
/** The wedding ring. */
const RING = 26000001;
const COUPLE = [
    'level 60',
    `item ${ITEM.giftMoney} 900`,
    `item ${ITEM.jobChangeItem} 1`,
    ...[4, 5, 6, 7].map(kind => `card ${kind}000001 12`),
    'card 3000054 60',
    'card 24000001 40',
];
/** Job and sex, as a job change takes them. */
const SWORDSWOMAN = 2;
const info = () => MarriageMgr.Ins.getInfo();

async function marry(p: Play): Promise<void> {
    await p.command('propose');
    await p.until(() => p.isShown(WND.activityPanel, 'bt_marry_apply'));
}

export default {
    samples: {
        [WND.marriageApplications]: async p => {
            await marry(p);
            ui.openFor(WND.marriageApplications);
        },
        [WND.marriagePackages]: () => void CfgOpFunc(JUMP.marriagePackages),
        // The spouse's experience comes by the minute.
        [WND.couple]: { open: () => ui.openFor(WND.navigation, NAV_PAGE.marriage, 1), mayDiffer: ['recv_exp', 'bt_recv', 'recv_flag'] },
        [WND.coupleTransferProgress]: () => ui.openFor(WND.coupleTransferProgress, 1),
        [WND.coupleTransferPurchase]: () => ui.openFor(WND.coupleTransferPurchase, 1),
        [WND.weddingRing]: () => void CfgOpFunc(JUMP.weddingRing),
    },
    ways: {
        'a wedding is bought, another player says yes, and the couple helps each other until they part': async p => {
            await p.pauseFights();
            WndUserOther.Ins.OpnByUid(BRIDE);
            await p.tap(WND.otherPlayer, 'bt_marriage');
            await p.confirm();
            await p.shown(WND.marriagePackages);
            await p.picture('packages');
            await p.tap(WND.marriagePackages, 'package2.bt');
            await p.confirm();
            await p.until(() => info().ringLev === 2);
            await p.until(() => VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.ring).length);
            await p.shown(WND.drawResult);
            await p.close(WND.drawResult);
            await p.picture('back to her');
            await p.tap(WND.otherPlayer, 'bt_marriage');
            await p.shown(WND.fullScreenEffect);
            p.equal(info().idMate, BRIDE, 'The bride');
            await p.until(() => !p.isShown(WND.fullScreenEffect), 20);
            await p.close(WND.otherPlayer);
            void CfgOpFunc(JUMP.marriage);
            await p.lit(WND.couple, 'transfer_flag');
            await p.picture('couple');
            const coins = held(ITEM.shop213Currency);
            await p.tap(WND.couple, 'bt_transfer');
            await p.shown(WND.coupleTransferProgress);
            p.equal(held(ITEM.shop213Currency) - coins, 20, 'What the giver earns');
            await p.wait(2000);
            await p.picture('transfer');
            await p.wait(3500);
            await p.dark(WND.couple, 'transfer_flag');
            const money = held(ITEM.premiumMoney);
            await p.tap(WND.couple, 'bt_transfer');
            await p.picture('one more');
            await p.tap(WND.coupleTransferPurchase, 'bt_buy');
            await p.until(() => held(ITEM.premiumMoney) === money - 50);
            await p.wait(61000, 1000);
            await p.lit(WND.couple, 'recv_flag');
            await p.tap(WND.couple, 'bt_recv');
            await p.until(() => !info().recvTransferCount);
            await p.wait(5500);
            await p.close(WND.navigation);
            ui.openFor(WND.fullChat, CHANNEL.couple);
            const chatItems = held(ITEM.chatItem);
            await p.type(WND.fullChat, 'username', '今天也要一起升級');
            await p.tap(WND.fullChat, 'send');
            await p.until(() => ChatInfoMgr.Ins.getLines(CHANNEL.couple).length === 2);
            p.equal(chatItems - held(ITEM.chatItem), CHAT_COST_NUM, 'The price of a line');
            await p.close(WND.fullChat);
            ui.openFor(WND.playerInfo);
            await p.tap(WND.playerInfo, 'bt_marriage');
            ui.openFor(WND.coupleTransferPurchase, 1);
            await p.shown(WND.coupleTransferPurchase);
            await p.confirm();
            await p.until(() => !MarriageMgr.Ins.isMarried());
            await p.gone(WND.coupleTransferPurchase);
        },
        'the ring grows by what a couple earns, and outlasts a second wedding': {
            role: 'novice',
            commands: ['guide', 'level 60', 'time 1200', `item ${ITEM.giftMoney} 9000`],
            play: async p => {
                const ring = () => cardOf(RING)?.rank ?? 0,
                    wed = async () => {
                        await p.shown(WND.drawResult);
                        await p.close(WND.drawResult);
                        await p.tap(WND.couple, 'bt_brd');
                        await p.close(WND.navigation);
                        await p.shown(WND.activityPanel, 'bt_marry_apply', 61);
                        // The idle chest is full.
                        if (p.question()) await p.confirm();
                        await p.tap(WND.activityPanel, 'bt_marry_apply');
                        await p.tap((await p.row(WND.marriageApplications, 'list')).bt_confirm);
                        await p.until(() => MarriageMgr.Ins.isMarried());
                        await p.until(() => !p.isShown(WND.fullScreenEffect), 20);
                    };
                await p.pauseFights();
                // A player without a ring is led to the weddings.
                void CfgOpFunc(JUMP.weddingRing);
                await p.tap(WND.marriagePackages, 'package3.bt');
                await p.confirm();
                await wed();
                void CfgOpFunc(JUMP.weddingRing);
                await p.picture('ring');
                // The run fills the rank, and one more tap leaves it.
                await p.tap(WND.weddingRing, 'one_up');
                await p.shown(WND.weddingRing, 'filled', 30);
                await p.tap(WND.weddingRing, 'class_up');
                await p.until(() => ring() === 2);
                await p.picture('grown');
                await p.close(WND.navigation);
                ui.openFor(WND.playerInfo);
                await p.tap(WND.playerInfo, 'bt_marriage');
                await p.confirm();
                await p.until(() => !MarriageMgr.Ins.isMarried());
                await p.close(WND.playerInfo);
                await p.command('day 4', 'time 1200');
                void CfgOpFunc(JUMP.marriage);
                await p.tap(WND.couple, 'bt_rebuy');
                await p.confirm();
                await p.picture('another wedding');
                await p.tap(WND.marriagePackages, 'package2.bt');
                await wed();
                p.equal(ring(), 2, 'The rank of the ring');
            },
        },
        'two real players earn as a couple what their shop and the ring cost': {
            role: 'novice',
            commands: COUPLE,
            second: { role: 'novice', commands: COUPLE },
            play: async p => {
                const bob = await p.secondPlayer(),
                    both = [p, bob],
                    coins = () => held(ITEM.shop213Currency);
                for (const player of both) await player.pauseFights();
                bob.game.MsgQOLM.ConvertJobReq(SWORDSWOMAN, '歸人').send();
                MsgQOLM.BuyMarriagePackageReq(3).send();
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                MsgQOLM.SendMarrigeApplyReq(bob.game.ownAttr(ATTR.id)).send();
                void CfgOpFunc(JUMP.marriagePackages);
                await bob.tap(WND.activityPanel, 'bt_marry_apply');
                await bob.tap((await bob.row(WND.marriageApplications, 'list')).bt_confirm);
                for (const player of both) await player.shown(WND.fullScreenEffect);
                for (const player of both) await player.gone(WND.fullScreenEffect, '', 20);
                p.equal(p.part<Component>(WND.marriagePackages, 'package1.bt').enabled, false, 'Whether who is married can buy a wedding');
                await p.close(WND.navigation);
                p.equal(bob.game.VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.ring).length, 1, 'The rings of the one who was asked');
                for (const player of both) {
                    await player.visit('friend');
                    await player.tap(WND.relationsHub, 'bt_marriage');
                }
                await p.tap(WND.couple, 'bt_transfer');
                await p.gone(WND.coupleTransferProgress);
                await bob.tap(WND.couple, 'bt_recv');
                await bob.gone(WND.coupleTransferProgress);
                // Each of the two joins just any room, and finds the other there.
                for (const earned of [35, 50]) {
                    for (const player of both) {
                        if (!player.isShown(WND.marriageCopy)) await player.tap(WND.navigation, 'rbt3');
                        if (earned > 35) await player.tap(WND.teamCopyRooms, 'fast_join');
                        await player.shown(WND.marriageCopyRoom);
                    }
                    await p.reads('歸人', WND.marriageCopyRoom);
                    await p.picture('room');
                    for (const player of both) {
                        await player.until(() => player.game.BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                        await player.wait(1500);
                        player.game.BattleMgr.Ins.SkipBattle();
                    }
                    for (const player of both) await player.shown(WND.marriageCopy, '', 40);
                    p.equal(coins(), earned, 'What he has earned');
                }
                // The shop lies over the page, and opens as often as its tab is tapped.
                for (let times = 0; times < 2; times++) {
                    await p.tap(WND.navigation, 'rbt2');
                    await p.reads('50', WND.loveShop);
                    await p.close(WND.loveShop);
                }
                await p.picture('couple');
            },
        },
        'a proposal waits for its answer, which is given on the main screen': {
            play: async p => {
                await p.pauseFights();
                MsgQOLM.AgreeMarrigeReq(BRIDE).send();
                await marry(p);
                p.equal(MarriageMgr.Ins.isMarried(), false, 'Married without a proposal');
            },
            afterReload: async p => {
                await p.tap(WND.activityPanel, 'bt_marry_apply');
                await p.picture('proposal');
                await p.tap((await p.row(WND.marriageApplications, 'list')).bt_confirm);
                await p.until(() => MarriageMgr.Ins.isMarried());
                await p.gone(WND.activityPanel, 'bt_marry_apply');
                await p.until(() => !p.isShown(WND.fullScreenEffect), 20);
                // The spouse parts while the player writes: his next line isn't for all to read.
                ui.openFor(WND.fullChat, CHANNEL.couple);
                await p.shown(WND.fullChat);
                MsgQOLM.DivorceReq().send();
                await p.until(() => ui.GetSelectionVal(p.part(WND.fullChat, 'chat1')) === CHANNEL.all);
            },
        },
    },
} satisfies Plays;
