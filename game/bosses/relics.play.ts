import { player, type CheckBox } from '#engine';
import { TapMeaning } from '#core';
import {
    ACT_TYPE,
    BattleMgr,
    CIRCLE_RULE,
    GOD_RELIC_OPEN_LEV,
    ITEM,
    PlayerMainMgr,
    s_circleboss_rule,
    SpMapMgr,
    ui,
    VQActivityMapMgr,
    WND,
} from '#game';
import { BattleChgMapMgr, GodRelicMgr } from '#late';
import { held, type Plays } from '#play';

const run = () => VQActivityMapMgr.Ins.GetActivityItem(ACT_TYPE.circleBoss)!;

export default {
    samples: {
        [WND.godRelic]: { open: () => ui.openFor(WND.godRelic), spare: ['fight'] },
        [WND.timedActivityHub]: () => ui.openFor(WND.timedActivityHub),
        [WND.godRelicExchange]: () => ui.openFor(WND.godRelicExchange),
        [WND.godRelicDetail]: () => ui.openFor(WND.godRelicDetail),
        [WND.circleBossAwards]: () => ui.openFor(WND.circleBossAwards),
        [WND.circleBossBar]: { open: () => ui.openFor(WND.circleBossBar, ACT_TYPE.circleBoss), spare: ['leave'] },
    },
    ways: {
        'the hero runs up to the relic’s boss, fights on by himself, and exchanges what it leaves': async p => {
            await p.pauseFights();
            p.equal(run().RemainAmount, 3, 'Challenges');
            await p.tap(WND.activityPanel, 'map');
            await p.tap(WND.worldMap, 'rb7');
            await p.picture('relic');
            await p.tap(WND.godRelic, 'bt_auto_fight');
            await p.tap(WND.godRelic, 'dh');
            await p.wait(8000);
            p.equal(p.isShown(WND.godRelicExchange), true, 'Whether the exchange stays open');
            await p.close(WND.godRelicExchange);
            for (const beaten of [1, 2]) {
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 30, 'the battle');
                const { worldX: x, worldY: y } = PlayerMainMgr.Ins.hero;
                p.equal([x, y], [1424, 720], 'Where the hero has run');
                if (beaten === 1) await p.picture('fight');
                // A player who looks during the fight sees that the mode goes on.
                ui.openFor(WND.godRelic);
                await p.shown(WND.godRelic);
                p.equal(p.part<CheckBox>(WND.godRelic, 'bt_auto_fight').selected, true, 'The tick');
                await p.close(WND.godRelic);
                BattleMgr.Ins.SkipBattle();
                await p.shown(WND.battleResult, '', 20);
                await p.gone(WND.battleResult, '', 20);
                await p.shown(WND.godRelic);
                p.equal(run().nAmount, beaten, 'Circles');
                // With a shade, a tap on the chat would close it and end its fights.
                await p.tap(WND.chatBar, 'chat.self_chat');
                p.equal(p.isShown(WND.godRelic), true, 'Whether the relic stays open');
                await p.close(WND.privateChat);
            }
            await p.tap(WND.godRelic, 'bt_auto_fight');
            await p.tap(WND.godRelic, 'bt_one_key');
            await p.until(() => run().RemainAmount === 2);
            await p.wait(1000);
            if (p.isShown(WND.drawResult)) await p.close(WND.drawResult);
            await p.lit(WND.godRelic, 'dh_flag');
            const before = held(ITEM.relicMaterial);
            await p.tap(WND.godRelic, 'dh');
            await p.picture('exchange');
            await p.tap(WND.godRelicExchange, 'get');
            await p.until(() => held(ITEM.relicMaterial) < before);
            p.equal(GodRelicMgr.Ins.convertAmount, 2, 'The next exchange');
            await p.close(WND.godRelicExchange);
            await p.close(WND.godRelic);
            await p.tap(WND.circleBossBar, 'leave');
            await p.until(() => SpMapMgr.Ins.isInActivityMap(ACT_TYPE.stage));
            await p.until(() => !BattleChgMapMgr.Ins['monsRole'], 5, 'the end of the boss');
        },
        'what the bars open beside the relic stands in front of it': async p => {
            await p.pauseFights();
            ui.openFor(WND.godRelic);
            for (const [bar, part, wnd] of [
                [WND.topBar, 'game_setting', WND.playerInfo],
                [WND.topBar, 'rank_total', WND.totalRank],
                [WND.chatBar, 'chat.my_list', WND.fullChat],
            ] as const) {
                await p.tap(bar, part);
                await p.tap(wnd, 'close');
                await p.gone(wnd);
            }
            p.equal(p.isShown(WND.godRelic), true, 'Whether the relic stays open');
        },
        'a page that is opened during the relic’s fight stays in front, and the next fight waits for it': async p => {
            await p.pauseFights();
            ui.openFor(WND.godRelic);
            await p.tap(WND.godRelic, 'bt_auto_fight');
            await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 30, 'the battle');
            await p.tap(WND.bottomBar, 'btRole');
            BattleMgr.Ins.SkipBattle();
            await p.shown(WND.godRelic, '', 20);
            await p.wait(8000);
            await p.tap(WND.role, 'close');
            await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 30, 'the next battle');
        },
        'after a fight the relic takes the place of the bosses that the player looks at on the world map': async p => {
            await p.pauseFights();
            ui.openFor(WND.godRelic);
            await p.tap(WND.godRelic, 'fight');
            await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 30, 'the battle');
            await p.visit('BOSS');
            await p.shown(WND.worldBossBoard);
            BattleMgr.Ins.SkipBattle();
            await p.shown(WND.godRelic, '', 20);
            await p.gone(WND.worldBossBoard);
            await p.tap(WND.worldMap, 'rb5');
            await p.shown(WND.worldBossBoard);
            p.equal(p.isShown(WND.godRelic), false, 'The relic');
        },
        'in the wide layout the boss’s bar leads to the relic in front of an open tab': {
            web: true,
            play: async p => {
                await p.pauseFights();
                ui.openFor(WND.circleBossBar, ACT_TYPE.circleBoss);
                await p.tap(WND.bottomBar, 'btRole');
                await p.tap(WND.circleBossBar, 'mapfamily');
                await p.tap(WND.godRelic, 'close');
            },
        },
        'a fight that is won after midnight leaves the new day’s run as it is': {
            commands: ['time 2359'],
            play: async p => {
                await p.pauseFights();
                const yesterday = run().nPhase;
                ui.openFor(WND.godRelic);
                await p.tap(WND.godRelic, 'fight');
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 30, 'the battle');
                await p.command('day');
                const today = await p.until(() => run().nPhase !== yesterday && run().nPhase);
                BattleMgr.Ins.SkipBattle();
                await p.shown(WND.battleResult, '', 20);
                await p.gone(WND.battleResult, '', 20);
                p.equal([run().nPhase, run().nAmount], [today, 0], 'The boss that is due, and the circles');
            },
        },
        'at midnight the open windows show the new day’s kind': {
            commands: ['time 2359'],
            play: async p => {
                const today = () => p.row(WND.godRelicDetail, 'list', kind => kind === GodRelicMgr.Ins.getopenType());
                ui.openFor(WND.godRelicDetail);
                const { text } = (await today()).when,
                    kind = GodRelicMgr.Ins.getopenType();
                await p.command('day');
                await p.until(() => GodRelicMgr.Ins.getopenType() !== kind);
                await p.wait(100);
                p.equal((await today()).when.text, text, 'When the kind is open');
                await p.close(WND.godRelicDetail);
                await p.command('day');
                ui.openFor(WND.godRelicDetail);
                p.equal((await today()).when.text, text, 'The same in a list that was closed at midnight');
            },
        },
        'after a lost fight the relic’s boss can be fought again': {
            role: 'novice',
            commands: [`level ${GOD_RELIC_OPEN_LEV}`],
            play: async p => {
                await p.pauseFights();
                ui.openFor(WND.godRelic);
                for (const fight of ['first', 'second']) {
                    await p.tap(WND.godRelic, 'fight');
                    const { x, y } = TapMeaning.Ins['burst']!;
                    // A hasty finger taps on while the hero runs.
                    for (let n = 0; n < 6; n++) {
                        player.touch.begin(x, y, 0);
                        player.touch.end(x, y, 0);
                        await p.wait(250);
                    }
                    await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 30, `the ${fight} battle`);
                    BattleMgr.Ins.SkipBattle();
                    await p.tap(WND.battleResult, 'exit');
                    await p.shown(WND.godRelic);
                    p.equal(run().nAmount, 0, 'Circles');
                }
            },
        },
        'a challenge that is bought after the last run begins another one': async p => {
            await p.pauseFights();
            ui.openFor(WND.godRelic);
            while (!run().IsPhaseMax) {
                const { RemainAmount } = run();
                await p.tap(WND.godRelic, 'bt_one_key');
                await p.until(() => run().RemainAmount < RemainAmount);
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                await p.wait(1000);
            }
            await p.tap(WND.godRelic, 'add');
            await p.tap(WND.buyAttempts, 'btn_do');
            await p.until(() => !run().IsPhaseMax);
            await p.tap(WND.godRelic, 'fight');
            await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 30, 'the battle');
        },
        'the city’s hub of timed activities leads to the relic and to the personal bosses': async p => {
            await p.pauseFights();
            await p.tap(WND.bottomBar, 'btCity');
            await p.tap(WND.mainCity, 'act');
            await p.picture('hub');
            await p.tap((await p.row(WND.timedActivityHub, 'list')).bt1);
            // Both are frames without a shade between them.
            await p.gone(WND.timedActivityHub);
            await p.tap(WND.godRelic, 'close');
            await p.tap(WND.mainCity, 'act');
            await p.tap((await p.row(WND.timedActivityHub, 'list', 1)).bt1);
            await p.shown(WND.bossHall);
        },
        'a new player of the relic’s level has a run of his own': {
            role: 'novice',
            play: async p => {
                const kindShown = () => s_circleboss_rule.Ins.GetBegDataByMap(run().nPhase)?.[CIRCLE_RULE.group];
                p.equal([kindShown(), run().RemainAmount], [GodRelicMgr.Ins.getopenType(), 0], 'What is open, though not to him');
                await p.command(`level ${GOD_RELIC_OPEN_LEV}`);
                ui.openFor(WND.godRelic);
                await p.until(() => run().RemainAmount === 3);
                p.equal(kindShown(), GodRelicMgr.Ins.getopenType(), 'The kind of the run');
            },
        },
    },
} satisfies Plays;
