import { UIMgr, WND_EVT } from '#core';
import {
    ATTR,
    ChatInfoMgr,
    IDLE_TIP_TIMER,
    ITEM,
    MsgVX2,
    OFFLINE_AWARD,
    OfflineGiftMgr,
    ownAttr,
    s_offline_map,
    SoundMgr,
    ui,
    WND,
} from '#game';
import { ActivityMgr } from '#late';
import { held, type Plays } from '#play';

const money = () => held(ITEM.money);
const hourlyMoney = () => s_offline_map.Ins.getCurrItem()!.money;

export default {
    samples: {
        [WND.offlineReport]() {
            const report = { offlineTime: 3725, money: 12400, exp: 86000, privilege_money: 6200, privilege_exp: 43000 };
            ChatInfoMgr.Ins.setOfflineInfo(MsgVX2.OfflineReport.of(report));
            UIMgr.Ins.OpenWindow(WND.offlineReport);
        },
        [WND.offlineAward]() {
            const offline = OfflineGiftMgr.Ins;
            offline.setUseGiftItem(931, 1);
            offline.setCurrAwardsInfo({
                [ITEM.exp]: 86000,
                [ITEM.money]: 12400,
                [ITEM.petRankItem]: 88,
                [ITEM.godPill]: 176,
                [ITEM.enhanceStone]: 32,
                90003001: 5,
            });
            offline.openOffline(OFFLINE_AWARD.giftItem);
        },
        [WND.offlineIncomeRise]: () => ui.openFor(WND.offlineIncomeRise),
        [WND.worldExperience]() {
            ActivityMgr.Ins.WLev = 132;
            ui.openFor(WND.worldExperience);
        },
    },
    ways: {
        'the chest is claimed once, and its items appear one by one': async p => {
            await p.pauseFights();
            const before = money();
            await p.tap(WND.chatBar, 'an_dh');
            const last = await p.row(WND.offlineAward, 'list', 5);
            p.equal(last.g_item1.visible, false, 'Whether a late item shows at once');
            await p.until(() => last.g_item1.visible);
            await p.wait(1500);
            await p.picture('claimed');
            p.equal(((money() - before) / hourlyMoney()).toFixed(1), '1.9', "An hour with the veteran's bonuses");
            await p.tap(WND.offlineAward, 'change');
            await p.tap(WND.chatBar, 'an_dh');
            await p.reads('寶箱還是空的');
            MsgVX2.AskGetOfflineGift().send();
            await p.reads('領取失敗');
        },
        'two hourglasses give their hours and all their equipment, and the bar runs through the levels': {
            role: 'novice',
            commands: ['guide', 'item 931 3'],
            async play(p) {
                await p.tap(WND.chatBar, 'btBag');
                await p.tap(WND.bag, 'box');
                await p.tap((await p.row(WND.bag, 'list', cell => cell.dInfo?.TypeID === 931)).p);
                await p.tap(WND.itemTip, 'btnCheck');
                await p.tap(WND.itemBatchUse, 'stepper.sub1');
                await p.whileSlow(async () => {
                    await p.tap(WND.itemBatchUse, 'sure');
                    // Not used as long as the first two await their answer.
                    ui.openFor(WND.itemBatchUse, 931);
                    await p.tap(WND.itemBatchUse, 'sure');
                    await p.close(WND.itemBatchUse);
                });
                await p.reads('16小時', WND.offlineAward);
                p.equal(OfflineGiftMgr.Ins.getCurrAwards().at(-1)?.item_data, 10, 'Pieces of the last kind');
                await p.reads('等級 2', WND.offlineAward);
                await p.reads(`等級 ${ownAttr(ATTR.level)}`, WND.offlineAward, 20);
                const isHeard = () => SoundMgr.Ins['playingEffectTime'].has('shengji_mp3');
                p.equal(isHeard(), false, 'The sound of the new level before its banner');
                await p.close(WND.offlineAward);
                await p.shown(WND.levelUp);
                p.equal(isHeard(), true, 'The sound with the banner');
            },
        },
        'a login after an absence reports the income, which is paid once': {
            play: p => p.command('absent 120'),
            async afterReload(p) {
                await p.pauseFights();
                await p.reads('2小時0分', WND.offlineReport);
                const before = money();
                await p.tap(WND.offlineReport, 'rbt1');
                await p.wait(300);
                await p.picture('coins');
                MsgVX2.AskGetOfflineIncome().send();
                await p.wait(300);
                p.equal(money() - before, 3 * hourlyMoney() * 1.2, "Two hours, the half that the privilege adds, and the VIP card's fifth");
            },
        },
        'the income is paid though its report was closed before it had come': {
            signedOut: true,
            commands: ['absent 120'],
            async play(p) {
                let closed = 0;
                UIMgr.Ins.AddListener(WND_EVT.opening, ({ data }) => {
                    if (data === WND.offlineReport) void Promise.resolve().then(() => UIMgr.Ins.CloseWindow(WND.offlineReport) && closed++);
                });
                await p.logIn();
                await p.until(() => closed);
                await p.wait(300);
                const before = money();
                MsgVX2.AskGetOfflineIncome().send();
                await p.wait(300);
                p.equal([UIMgr.Ins.IsWndOpn(WND.offlineReport), money() - before], [false, 0], 'What was still to be claimed');
            },
        },
        'what the privilege adds to the income waits until the player has it': {
            role: 'novice',
            commands: ['guide', 'level 50'],
            play: p => p.command('absent 120'),
            async afterReload(p) {
                await p.pauseFights();
                await p.tap(WND.offlineReport, 'rbt2');
                await p.shown(WND.vipLevels);
                UIMgr.Ins.CloseAllWindow();
                await p.command(`attr ${ATTR.vipLevel} 3`);
                await p.pauseFights();
                const before = money();
                await p.tap(WND.activityPanel, 'yksy');
                await p.picture('withheld');
                await p.tap(WND.experienceBall, 'buy');
                await p.shown(WND.experienceBall, 'got');
                p.equal(money() - before >= hourlyMoney(), true, 'Half of two hours');
                await p.gone(WND.activityPanel, 'yksy');
            },
        },
        'five minutes without a touch bring a tip, but not to who writes, until the player declines it': async p => {
            await p.pauseFights();
            await p.tap(WND.chatBar, 'chat.my_list');
            await p.tap(WND.fullChat, 'username');
            await p.wait(IDLE_TIP_TIMER + 5000, 1000);
            p.equal(p.isShown(WND.idleTip), false, 'A tip over his line');
            await p.close(WND.fullChat);
            await p.tap(WND.topBar, 'rect');
            await p.wait(IDLE_TIP_TIMER - 5000, 1000);
            p.equal(p.isShown(WND.idleTip), false, 'An early tip');
            await p.tap(WND.idleTip, 'check');
            await p.tap(WND.idleTip, 'tip1.join');
            await p.gone(WND.vipHub);
            await p.shown(WND.biography);
            await p.wait(IDLE_TIP_TIMER + 5000, 1000);
            p.equal(p.isShown(WND.idleTip), false, 'A declined tip');
        },
    },
} satisfies Plays;
