import type { Plays } from '#play';
import { UIMgr, WND_INFO } from '#core';
import {
    accountIcons,
    activityIcons,
    ATTR,
    BattleMgr,
    CfgOpFunc,
    ChargeActMgr,
    ITEM,
    JUMP,
    ownAttr,
    rechargeIcons,
    ui,
    VQActivityMapMgr,
    WND,
    WndBattleChatEx,
    WndUIBottom,
    type Entry,
} from '#game';

const nextBoss = () => VQActivityMapMgr.Ins.GetCurMapId(BattleMgr.Ins.normal_map_type);
const stage = () => ownAttr(ATTR.mainMap);

const LEADS = [
    [WND.bottomBar, 'btRole', WND.role],
    [WND.bottomBar, 'btPets', WND.petTraining],
    [WND.bottomBar, 'btMercenary', WND.godMercenaryHub],
    [WND.bottomBar, 'btForge', WND.equipmentWorkshop],
    [WND.bottomBar, 'btZz', WND.jobHub],
    [WND.topBar, 'game_setting', WND.playerInfo],
    [WND.topBar, 'spd', WND.gameSettings],
    [WND.chatBar, 'btBag', WND.bag],
    [WND.chatBar, 'bt_recruit', WND.recruit],
    [WND.chatBar, 'change', WND.jobHub],
    [WND.chatBar, 'zxjl_bt', WND.onlineRewards],
    [WND.chatBar, 'bt_richang', WND.dailyActivity],
] as const;

export default {
    samples: {
        // The bar's buttons open windows over which it stands.
        [WND.currencyBar]: { open: p => p.tap(WND.topBar, 'add_gift'), spare: true },
        [WND.autoFightMarker]: { open: () => WndUIBottom.Ins.ShowEffect(), mayBeEmpty: true, mayDiffer: ['fight'] },
        // The team's next win may call the boss.
        [WND.stageBossPanel]: { spare: ['Auto_fight'], mayDiffer: ['bossG', 'finalBtn'] },
        // The taps fold and unfold, choose a channel, look at offers and lead to another map.
        // The team goes on fighting, and rises.
        [WND.topBar]: { mayDiffer: ['jrxd_g', 'lev'] },
        [WND.chatBar]: { mayDiffer: ['panelG', 'car1', 'shortcutsG'] },
        [WND.activityPanel]: { mayDiffer: ['map_coor', 'more', 'offers', 'tasks'] },
    },
    ways: {
        'each tab, shortcut and icon opens its window': async p => {
            await p.pauseFights();
            await p.command(`attr ${ITEM.exp} 2000000000`);
            await p.reads('100%', WND.bottomBar);
            p.equal(p.part(WND.topBar, 'rect').iconDisplay.source, 'vip_12_png', 'The badge');
            await p.picture('screen');
            for (const [part, wnd] of [['rect', WND.vipHub] as const, ['add_emoney', WND.recharge] as const]) {
                await p.tap(WND.topBar, part);
                await (WND_INFO[wnd] ? p.shown(wnd) : p.reads('尚未開啟'));
                UIMgr.Ins.CloseAllWindow();
                await p.wait(4000, 200);
            }
            const icons = Object.entries<Entry<any>>({ ...activityIcons(), ...rechargeIcons(), ...accountIcons() })
                // One offers the gods' next place by a question.
                .flatMap(([name, { wnd }]) => (wnd && p.isShown(WND.activityPanel, name) ? [[WND.activityPanel, name, wnd] as const] : []));
            for (const [bar, part, wnd] of [...LEADS, ...icons]) {
                // Another icon leads to the same window, which dismisses the banner.
                if (part === 'g_sc_img0') ChargeActMgr.Ins.resetClick();
                await p.tap(bar, part);
                await p.shown(wnd);
                const isFull = wnd === WND.role || wnd === WND.petTraining;
                await p.shown(isFull ? WND.currencyBar : WND.topBar);
                UIMgr.Ins.CloseAllWindow();
                if (wnd === WND.recruit) await p.tap(WND.auctionSellPrompt, 'close');
            }
        },
        'over the exchanges the slim bar stands in place of the top bar': async p => {
            await p.tap(WND.topBar, 'add_money');
            await p.shown(WND.currencyConversion);
            await p.shown(WND.currencyBar);
            await p.gone(WND.topBar);
            await p.picture('exchange');
            await p.tap(WND.currencyBar, 'add_gift');
            await p.shown(WND.giftMoneyExchange);
            await p.gone(WND.currencyConversion);
            for (const [button, exchange] of [
                ['add_money', WND.currencyConversion] as const,
                ['add_gift', WND.giftMoneyExchange] as const,
            ]) {
                await p.tap(WND.currencyBar, 'add_emoney');
                await p.shown(WND.recharge);
                await p.tap(WND.currencyBar, button);
                await p.shown(exchange);
                await p.gone(WND.recharge);
            }
            await p.close(WND.giftMoneyExchange);
            await p.shown(WND.topBar);
            await p.gone(WND.currencyBar);
            // Over the pets it lies behind the god mercenary's window that a jump opens there.
            await p.tap(WND.bottomBar, 'btMercenary');
            for (const jump of [JUMP.petHub, JUMP.godMercenaries]) await p.shown(CfgOpFunc(jump));
            ui.openFor(WND.giftMoneyExchange);
            await p.close(WND.giftMoneyExchange);
            p.equal(p.canTap(p.part(WND.currencyBar, 'add_gift')), false, 'The bar over the window');
        },
        'a locked tab tells its level and springs back': {
            role: 'novice',
            async play(p) {
                await p.tap(WND.bottomBar, 'btPets');
                await p.reads('需要達到36級');
                p.equal(p.part(WND.bottomBar, 'btBattle').selected, true, 'The map tab');
                await p.tap(WND.bottomBar, 'btCity');
                await p.shown(WND.mainCity);
                await p.tap(WND.bottomBar, 'btMercenary');
                p.equal(p.part(WND.bottomBar, 'btCity').selected, true, 'The city tab');
            },
        },
        'the city that a fight leads back to opens behind a tab’s window, which keeps its tab lit': async p => {
            await p.tap(WND.bottomBar, 'btCity');
            await p.shown(WND.mainCity);
            await p.tap(WND.bottomBar, 'btRole');
            await p.shown(WND.role);
            UIMgr.Ins.OpenWindow(WND.mainCity);
            await p.shown(WND.mainCity);
            p.equal(p.part(WND.bottomBar, 'btRole').selected, true, 'The role’s tab');
        },
        'a win calls the boss; beaten, it leaves the way to the next stage, which wants a level': {
            role: 'novice',
            async play(p) {
                const first = stage();
                await p.shown(WND.autoFightMarker, 'fight');
                await p.reads('首領出現倒數', WND.stageBossPanel);
                await p.picture('waiting');
                await p.reads('首領已出現', WND.stageBossPanel, 90);
                await p.picture('ready');
                await p.tap(WND.stageBossPanel, 'fight');
                await p.tap(WND.stageBoss, 'fight');
                await p.shown(WND.battleResult, '', 120);
                await p.gone(WND.battleResult);
                UIMgr.Ins.CloseAllWindow();
                await p.tap(WND.stageBossPanel, 'go');
                await p.reads('才能前往下一關');
                await p.command('level 6');
                await p.shown(WND.stageBossPanel, 'go_next_map_g');
                await p.wait(3000);
                UIMgr.Ins.CloseAllWindow();
                await p.picture('beaten');
                await p.tap(WND.stageBossPanel, 'go');
                await p.shown(WND.offlineIncomeRise, '', 60);
                p.equal(stage(), first + 1, 'The stage');
            },
        },
        'the automatic challenge beats boss after boss, until it is switched off or the bag is full': async p => {
            const first = nextBoss();
            await p.tap(WND.stageBossPanel, 'Auto_fight');
            for (const [button, buffs] of [
                ['bt_pos_skill', WND.positionBuffs],
                ['bt_pos_skill1', WND.petPositionBuffs],
            ] as const) {
                await p.shown(WND.topBar, button, 120);
                await p.tap(WND.topBar, button);
                await p.shown(buffs);
                await p.close(buffs);
            }
            await p.until(() => nextBoss() >= first + 2, 240);
            UIMgr.Ins.CloseAllWindow();
            await p.tap(WND.stageBossPanel, 'Auto_fight');
            p.equal([WndBattleChatEx.Ins.autoBoss, p.part(WND.stageBossPanel, 'Auto_fight').selected], [false, false], 'The switch');
            await p.command(`attr ${ATTR.bagCapacity} 20`);
            await p.until(() => !BattleMgr.Ins.IsInBattle(), 60);
            await p.tap(WND.stageBossPanel, 'Auto_fight');
            await p.until(() => p.question(), 120);
            p.equal(WndBattleChatEx.Ins.autoBoss, false, 'The switch with a full bag');
        },
    },
} satisfies Plays;
