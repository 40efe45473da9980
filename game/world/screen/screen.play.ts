import type { Plays } from '#play';
import { UIMgr } from '#core';
import { ATTR, BattleMgr, VQActivityMapMgr, VQComAttrMgr, WND, WndBattleChatEx, WndUIBottom } from '#game';

const nextBoss = () => VQActivityMapMgr.Ins.GetCurMapId(BattleMgr.Ins.normal_map_type);
const stage = () => VQComAttrMgr.Ins.Query(ATTR.mainMap, 0, 1);

export default {
    samples: {
        // Its buttons open windows over which it stands.
        [WND.currencyBar]: { open: p => p.tap(WND.topBar, 'add_gift'), spare: true },
        [WND.autoFightMarker]: { open: () => WndUIBottom.Ins.ShowEffect(), mayBeEmpty: true },
        [WND.stageBossPanel]: { spare: ['Auto_fight'] },
    },
    ways: {
        'over the exchanges the slim bar stands in place of the top bar': async p => {
            await p.tap(WND.topBar, 'add_money');
            await p.shown(WND.currencyConversion);
            await p.shown(WND.currencyBar);
            await p.gone(WND.topBar);
            await p.picture('exchange');
            await p.tap(WND.currencyBar, 'add_gift');
            await p.shown(WND.giftMoneyExchange);
            await p.gone(WND.currencyConversion);
            await p.close(WND.giftMoneyExchange);
            await p.shown(WND.topBar);
            await p.gone(WND.currencyBar);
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
        'a win calls the boss; beaten, it leaves the way to the next stage, which wants a level': {
            role: 'novice',
            async play(p) {
                const first = stage();
                await p.shown(WND.autoFightMarker, 'fight');
                await p.reads('首領出現倒數', WND.stageBossPanel);
                await p.picture('waiting');
                await p.reads('首領已出現', WND.stageBossPanel, 90);
                await p.picture('ready');
                await p.until(() => BattleMgr.Ins.ReqBattleBoss(nextBoss(), BattleMgr.Ins.normal_map_type));
                await p.shown(WND.stageBossPanel, 'go', 120);
                await p.until(() => !BattleMgr.Ins.IsInBattle(), 60);
                UIMgr.Ins.CloseAllWindow();
                await p.tap(WND.stageBossPanel, 'go');
                await p.reads('才能前往下一關');
                await p.command('level 6');
                await p.shown(WND.stageBossPanel, 'go_next_map_g');
                await p.wait(3000);
                UIMgr.Ins.CloseAllWindow();
                await p.picture('beaten');
                await p.tap(WND.stageBossPanel, 'go');
                await p.until(() => stage() === first + 1 || p.isShown(WND.mapDetail), 60);
            },
        },
        'the automatic challenge beats boss after boss, until it is switched off': async p => {
            const first = nextBoss();
            await p.tap(WND.stageBossPanel, 'Auto_fight');
            await p.until(() => nextBoss() >= first + 2, 240);
            UIMgr.Ins.CloseAllWindow();
            await p.tap(WND.stageBossPanel, 'Auto_fight');
            p.equal([WndBattleChatEx.Ins.autoBoss, p.part(WND.stageBossPanel, 'Auto_fight').selected], [false, false], 'The switch');
        },
    },
} satisfies Plays;
