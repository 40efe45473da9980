import { UIMgr } from '#core';
import {
    ATTR,
    BattleMgr,
    DynFlag,
    GOD_RELIC_TIMEOUT,
    MapMonsMgr,
    MapMonsMgrBase,
    MapPlayerMgr,
    MONSTER_KIND,
    ownAttr,
    PlayerMainMgr,
    ROLE_ATTR,
    RUN_FOR,
    s_map,
    SpMapMgr,
    TRANSITION,
    ui,
    WND,
    WndWorldMapTransitionFstTime,
    WORLD_MAP_TAB,
} from '#game';
import { BattleChgMapMgr } from '#late';
import { onStage, type Plays } from '#play';

const stage = () => BattleMgr.Ins.curMapData?.id;
const others = () => PlayerMainMgr.Ins.teamSet.length - 1;
const mapOf = (id: number) => s_map.Ins.Query(id)!;

export default {
    samples: {
        [WND.mapTransition]: () => ui.openFor(WND.mapTransition, stage()!, TRANSITION.ordinary, true),
        [WND.firstMapTransition]: () => ui.openFor(WND.firstMapTransition, stage()!, TRANSITION.first, true),
        [WND.mapDetail]: () => ui.openFor(WND.mapDetail, mapOf(100014)),
    },
    ways: {
        'three other teams walk, and a tap behind the pond leads the hero around it': {
            role: 'novice',
            commands: ['guide'],
            async play(p) {
                const { hero, teamSet } = PlayerMainMgr.Ins;
                await p.until(() => stage() === 100001 || BattleMgr.Ins.TryEnterMap(mapOf(100001)), 60);
                await p.until(() => others() === 3);
                await p.pauseFights();
                const placeOf = () => teamSet.slice(1).map(it => Math.round(it.hero.worldX + it.hero.worldY)),
                    first = placeOf();
                await p.until(() => placeOf().every((place, i) => place !== first[i]), 30);
                PlayerMainMgr.Ins.SetHeroPos(512, 900);
                await p.wait(100);
                await p.tapAt(...onStage({ worldX: 512, worldY: 640 }));
                await p.until(() => {
                    p.equal(Math.abs(hero.worldX - 512) < 90 && Math.abs(hero.worldY - 768) < 90, false, 'Being in the pond');
                    return hero.worldY < 650;
                });
            },
        },
        'a player of the ranking is met once, however often its details come; a setting hides the others': async p => {
            await p.until(() => others() === 3);
            const random = Math.random;
            Math.random = () => 0;
            MapPlayerMgr.Ins.OnEnterMap(mapOf(100008));
            Math.random = random;
            await p.until(() => others() === 3);
            await p.wait(200);
            MapPlayerMgr.Ins.OnDetailRankUpd();
            p.equal(others(), 3, 'The number of other teams');
            await p.reads('一劍霜寒', undefined, 30);
            for (const teams of [0, 3]) {
                await p.tap(WND.topBar, 'spd');
                await p.tap(WND.gameSettings, 'hide_others');
                await p.tap(WND.gameSettings, 'sure');
                await p.until(() => others() === teams);
            }
        },
        'behind a beaten boss the button leads to the next stage, whose income is compared': {
            role: 'novice',
            commands: ['guide', 'boss 200002', `attr ${ATTR.mainMap} 100001`],
            async play(p) {
                await p.until(() => stage() === 100001 || BattleMgr.Ins.TryEnterMap(mapOf(100001)), 60);
                await p.until(() => stage() === 100001);
                await p.pauseFights();
                await p.reads(/需要等級.*\/6/, WND.stageBossPanel);
                await p.command('level 6');
                await p.wait(1000);
                UIMgr.Ins.CloseAllWindow();
                await p.tap(WND.stageBossPanel, 'go');
                await p.reads('第一章', WND.mapTransition);
                await p.shown(WND.offlineIncomeRise);
                p.equal(stage(), 100002, 'The stage');
                await p.reads('4秒後', WND.offlineIncomeRise);
                await p.gone(WND.offlineIncomeRise, '', 5);
                PlayerMainMgr.Ins.StopAtkDB();
                await p.wait(2000);
                await p.picture('autumn');
            },
            afterReload: async p => p.equal(stage(), 100002, 'The stage'),
        },
        'the first transition turns its pages and waits for the rest of the game': {
            role: 'new',
            async play(p) {
                await p.passIntro();
                await p.command('guide');
                const tips = WndWorldMapTransitionFstTime.Ins,
                    goal = 100001;
                await p.until(() => BattleMgr.Ins.TryEnterMap(mapOf(goal), false, TRANSITION.first), 60);
                await p.tap(WND.firstMapTransition, 'prev');
                p.equal(tips.curPageIndex, 4, 'The page before the first');
                for (const page of [2, 3, 4, 5]) await p.tap(WND.firstMapTransition, `page${page}`).then(() => p.picture(`tip${page}`));
                await p.gone(WND.firstMapTransition);
                p.equal([DynFlag.hasSubCodeLoaded, DynFlag.isAllCfgLoaded], [true, true], 'What has loaded');
                p.equal(stage(), goal, 'The map');
            },
        },
        'the rest of the game comes, too, when the first transition is closed before it has come': {
            signedOut: true,
            async play(p) {
                DynFlag.needSubCfg = true;
                await p.tap(WND.accountSignIn, 'tbSignUp');
                await p.type(WND.accountSignIn, 'acc', 'erin');
                for (const field of ['password1', 'password2']) await p.type(WND.accountSignIn, field, 'secret1');
                await p.tap(WND.accountSignIn, 'btnSignup');
                await p.enter();
                await p.shown(WND.gameIntro, 'goNext', 20);
                await p.tap(WND.gameIntro, 'goNext');
                await p.until(() => DynFlag.IsLoginEnd && stage());
                p.withholdFiles(4);
                await p.until(() => BattleMgr.Ins.TryEnterMap(mapOf(100001), false, TRANSITION.first));
                // Two seconds after the login the game asks for its rest.
                await p.wait(3000);
                UIMgr.Ins.CloseWindow(WND.firstMapTransition);
                await p.until(() => DynFlag.hasSubCodeLoaded && DynFlag.isAllCfgLoaded, 60);
            },
        },
        'who is further on another device plays on the last stage that this page knows, and keeps his own': {
            signedOut: true,
            commands: ['level 80', 'boss 200079'],
            async play(p) {
                const maps = s_map.Ins,
                    { parseItem } = maps;
                maps.parseItem = row => row[0] === 100016 || parseItem.call(maps, row);
                await p.logIn();
                p.equal(stage(), 100015, 'The stage');
                await p.pauseFights();
                await p.visit('bt_baozang');
                await p.shown(WND.treasureMap, '', 60);
                await p.tap(WND.treasureMap, 'leave');
                await p.until(() => stage() === 100015, 20);
            },
            async afterReload(p) {
                await p.logIn();
                p.equal(stage(), 100016, 'The stage');
            },
        },
        'the world map marks this stage, previews a later one and enters an open one': {
            commands: ['boss 200040', `attr ${ATTR.mainMap} 100012`],
            async play(p) {
                await p.pauseFights();
                await p.tap(WND.activityPanel, 'map');
                await p.shown(WND.worldMap, 'stage12.role');
                await p.picture('world');
                await p.tap(WND.worldMap, 'stage14.g');
                await p.reads('霜華嶺', WND.mapDetail);
                await p.tap(WND.mapDetail, 'fight');
                await p.tap(WND.worldMap, 'stage13.map_l');
                await p.shown(WND.offlineIncomeRise);
                p.equal([stage(), p.isShown(WND.worldMap)], [100013, false]);
                await p.close(WND.offlineIncomeRise);
                const team = PlayerMainMgr.Ins,
                    gate = await p.until(() => team.gatePos);
                team.SetHeroPos(gate.x + 60, gate.y + 200);
                await p.wait(600);
                await p.picture('winter');
                await p.tapAt(...onStage({ worldX: gate.x + 40, worldY: gate.y + 60 }));
                await p.until(() => BattleMgr.Ins.txmIndex === 1, 20);
            },
        },
        'a second tap on the way to the next stage changes nothing': {
            commands: ['boss 200040', `attr ${ATTR.mainMap} 100012`],
            async play(p) {
                await p.pauseFights();
                // The cover is still on its way.
                p.withholdFiles(3);
                for (let taps = 0; taps < 2; taps++) await p.tap(WND.stageBossPanel, 'go');
                await p.shown(WND.offlineIncomeRise);
                p.equal([stage(), p.isShown(WND.mapDetail)], [100013, false]);
            },
        },
        'the bosses of the areas are listed on the world map': async p => {
            ui.openFor(WND.worldMap, WORLD_MAP_TAB.areaBosses);
            await p.row(WND.worldMap, 'areas');
            await p.picture('areas');
        },
        'a trip leads to a boss and back to where the hero stood': async p => {
            await p.pauseFights();
            const { hero } = PlayerMainMgr.Ins,
                trips = BattleChgMapMgr.Ins;
            PlayerMainMgr.Ins.SetHeroPos(700, 1300);
            trips.ChgMap(mapOf(200023));
            p.equal([stage(), PlayerMainMgr.Ins.runDstType], [200023, RUN_FOR.bossMap]);
            await p.wait(500);
            await p.picture('arena');
            p.equal(others(), 0, 'The number of other teams');
            // The hero has reached the boss, but leaves before the fight.
            await p.until(() => PlayerMainMgr.Ins.runDstType !== RUN_FOR.bossMap, 20);
            trips.BackToMap();
            p.equal([stage(), hero.worldX, hero.worldY], [ownAttr(ATTR.mainMap), 700, 1300]);
            await p.wait(GOD_RELIC_TIMEOUT + 500);
            p.equal(BattleMgr.Ins.CheckInUnNorBattle(), false, 'A battle');
        },
        'monsters stand on the map and take taps': async p => {
            await p.pauseFights();
            const bosses = MapMonsMgr.Ins;
            for (const { nID } of bosses.GetAllMonsInfo()) bosses.DelMonsInfo(nID);
            for (const id of [1, 2]) bosses.AddMonsInfo(id, 200001, 1);
            const boss = await p.until(() => bosses.GetMonsByID(1));
            p.equal([SpMapMgr.Ins.HitTest(...onStage(boss, 40)), bosses.GetFstMons()?.mSvrId], [true, 1]);
            bosses.DelMonsInfo(1);
            p.equal([bosses.GetMonsByID(1), bosses.GetFstMons()?.mSvrId], [null, 2]);

            let hp = 2;
            const monsters = new (class extends MapMonsMgrBase {
                override bossState() {
                    return { mapId: 200001, hp, isGiftTaken: false };
                }
                override OnUpdMonsInfo(): void {
                    this.MONS_MAP[MONSTER_KIND.guildTask] = mapOf(200001);
                    this.UpdTaskPosByType(MONSTER_KIND.guildTask);
                }
            })();
            monsters.OnEnterMap();
            p.equal(monsters.GetFstMons(MONSTER_KIND.guildTask)?.AttrMgr.GetVal(ROLE_ATTR.mapId), 200001);
            for (let n = 0; n < 30; n++) {
                monsters.OnUpdMonsInfo();
                p.equal(!monsters.GetFstMons(MONSTER_KIND.guildTask)?.AttrMgr.GetVal(ROLE_ATTR.slot), false, "Stands in the boss's place");
            }
            const figures = [2, 1, 0, 0].map(left => {
                hp = left;
                monsters.UpdBossModel();
                return monsters['bossModel'];
            });
            p.equal(
                [figures[0] === figures[1], figures[1] === figures[2], figures[2] === figures[3]],
                [true, false, true],
                'The same boss',
            );
            monsters.SetkAuto(MONSTER_KIND.guildTask, true);
            await p.until(() => PlayerMainMgr.Ins.runDstType === RUN_FOR.guildTask);
            monsters.stopAuto(MONSTER_KIND.guildTask);
            p.equal(PlayerMainMgr.Ins.runDstType, RUN_FOR.nothing, 'What he runs for once that is over');
            monsters.OnOutMap();
        },
    },
} satisfies Plays;
