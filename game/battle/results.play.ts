import type { Play, Plays } from '#play';
import { resources } from '#engine';
import { CacheMgr, MapMgr, Observer, RhythmMgr, SceneMgr, UIMgr } from '#core';
import {
    ACT_TYPE,
    AMDynInfoMgr,
    ATTR,
    AttrFlyWndMgr,
    AutoExpBattle,
    awardSlots,
    BATTLE_STEP,
    BATTLE_TYPE,
    BattleEventMgr,
    BattleInfoMgr,
    BattleMgr,
    BattleSpeakMgr,
    DieBoxObj,
    ElementCooldownMgr,
    ITEM,
    MapLotteryObj,
    MapMonsMgr,
    ownAttr,
    PICK_STATE,
    MapUIShow,
    MultiBattleInfoMgr,
    PlayerMainMgr,
    ROLE_ATTR,
    RoleMgr,
    s_activity_instance,
    s_gift,
    s_map,
    TOP_TYPE,
    ui,
    VQActivityMapMgr,
    VQAttrObserver,
    WND,
    WndArenaRes,
    WndBattleChatEx,
    WndGodBattleSpeak,
    WndSkinBattleSpeak,
    type Gains,
} from '#game';
import { Wnd_world_boss_hp, WndBtlRecord } from '#late';

const battle = () => BattleMgr.Ins;
const nextBoss = () => VQActivityMapMgr.Ins.GetCurMapId(battle().normal_map_type);
const round = () => BattleEventMgr.Ins.GetCurRound();
const isReplaying = () => battle().CheckBattleStep(BATTLE_STEP.replay);
const giftMoney = (map: number) => s_gift.Ins.QueryIncludeNum(s_map.Ins.Query(map)!.boss_gift, ITEM.money);
/** Commands for the last boss, whom nobody can beat, with the wins that lead to him. */
const TOO_STRONG = ['boss 200079', `attr ${ATTR.winsTowardBoss} 3`];

async function challenge(p: Play): Promise<void> {
    await p.until(() => battle().bossFightFlag, 90);
    await p.tap(WND.stageBossPanel, 'fight');
    await p.tap(WND.stageBoss, 'fight');
    await p.until(() => battle().InUIBtlStatus());
}

/** Holds the showcase at its first round. */
async function onField(p: Play): Promise<void> {
    battle().QuitBattle();
    await p.pauseFights();
    await p.command('battle show');
    await p.until(() => round() === 1 && battle().InUIBtlStatus());
}

async function toResult(p: Play): Promise<void> {
    await onField(p);
    battle().SkipBattle();
    await p.shown(WND.battleResult);
}

/** What must not grow with the number of battles. */
function holdings(): Record<string, number> {
    const listeners = (bus: any) => [...(bus.dispatcher._bins?.values() ?? [])].flat().length;
    return {
        objects: MapMgr.Ins.objectCount,
        updaters: RhythmMgr.Ins['arrData'].flat().filter(Boolean).length,
        listeners: listeners(Observer) + listeners(VQAttrObserver),
        // The main screen's shortcuts come and go by the clock.
        resources: [...resources['values'].keys()].filter(name => !name.startsWith('entry_')).length,
        pooled: CacheMgr.pooledCount,
    };
}

const fleeting = (open: (p: Play) => unknown) => ({ open, mayBeEmpty: true });

export default {
    samples: {
        [WND.battleResult]: { open: toResult, spare: true },
        [WND.mineBattleResult]: { open: () => (battle().SetWinFlag(false), ui.openFor(WND.mineBattleResult)), spare: ['exit'] },
        [WND.battleRecord]: { open: () => WndBtlRecord.Ins.OpenWindow(1), mayBeEmpty: true },
        [WND.stageBoss]: { spare: ['fight'], mayDiffer: ['progress2'] },
        [WND.battleControls]: onField,
        [WND.battleInfo]: onField,
        [WND.elementSkillCooldowns]: onField,
        [WND.elementSkillBanner]: fleeting(async p => {
            await onField(p);
            WndGodBattleSpeak.Ins.recvEvent({ data: { skillId: 2207003, bAtker: false } });
        }),
        [WND.skinSkillBanner]: fleeting(async p => {
            await onField(p);
            WndSkinBattleSpeak.Ins.recvEvent({ data: { skillId: 2224001, bAtker: false } });
        }),
        [WND.worldBossHealth]: async p => {
            await onField(p);
            Wnd_world_boss_hp.Ins.SetRankType(400001);
            ui.openFor(WND.worldBossHealth);
        },
        [WND.waveBanner]: () => ui.openFor(WND.waveBanner, 2),
        [WND.seriesBanner]: () => ui.openFor(WND.seriesBanner, 3),
        [WND.activityBossBanner]: () => ui.openFor(WND.activityBossBanner, 1),
    },
    ways: {
        'the first boss is announced, speaks and pays; the level shows after the result': {
            role: 'novice',
            play: async p => {
                await p.until(() => battle().bossFightFlag, 90);
                await p.pauseFights();
                await p.tap(WND.stageBossPanel, 'fight');
                await p.shown(WND.stageBoss);
                await p.wait(500);
                await p.picture('boss window');
                await p.tap(WND.stageBoss, 'fight');
                await p.shown(WND.stageBossBanner);
                p.equal([BattleSpeakMgr.Ins.triggered, p.isShown(WND.stageBossPanel, 'bossG')], [true, false], 'Speech and challenge');
                await p.wait(600);
                await p.picture('boss banner');
                await p.until(() => round() === 1);
                await p.reads('1', WND.battleInfo);
                await p.wait(500);
                await p.picture('first round');
                const level = ownAttr(ATTR.level);
                await p.shown(WND.battleResult, 'item1', 120);
                await p.wait(1000);
                p.equal([ownAttr(ATTR.level) > level, p.isShown(WND.levelUp)], [true, false], 'Level and its banner');
                p.equal(AttrFlyWndMgr.Ins.numChildren, 0, 'Attribute toasts over the award');
                await p.picture('victory');
                await p.gone(WND.battleResult, '', 2.2);
                await p.shown(WND.levelUp);
                await p.wait(500);
                p.equal(AttrFlyWndMgr.Ins.numChildren > 0, true, 'Attribute toasts after the award');
                await p.picture('level');
                await p.shown(WND.stageBossPanel, 'bossG');
                p.equal([nextBoss(), battle().CanAutoRun()], [200002, true], 'Afterwards');
            },
        },

        'a boss that is too strong rages; the result stays until a link is tapped': {
            commands: TOO_STRONG,
            play: async p => {
                // Often the team falls before the rage round.
                for (let tries = 0; tries < 30; tries++) {
                    await challenge(p);
                    if (BattleInfoMgr.Ins.GetLastRoundNO() >= s_activity_instance.Ins.getRageRound(ACT_TYPE.stageBoss)) break;
                    battle().QuitBattle();
                }
                await p.tap(WND.battleInfo, 'Quit');
                await p.shown(WND.confirm);
                await p.shown(WND.battleInfo, 'image', 120);
                await p.shown(WND.rageBanner, '', 60);
                await p.wait(500);
                await p.picture('rage');
                await p.shown(WND.battleResult, 'no_award_chapter', 240);
                p.equal(p.question(), undefined, 'The question whether to quit the battle that is over');
                await p.wait(20000, 200);
                await p.picture('defeat');
                await p.tap((await p.row(WND.battleResult, 'award_list1')).img);
                await p.gone(WND.battleResult);
                await p.until(isReplaying);
                p.equal([nextBoss(), battle().isStageFight], [200079, true], 'Afterwards');
            },
        },

        'each link of a lost battle leads to its feature': async p => {
            await p.pauseFights();
            const follow = async (link: () => Promise<unknown>, target: number) => {
                battle().SetWinFlag(false);
                ui.openFor(WND.battleResult);
                await link();
                await p.shown(target);
                p.equal(p.isShown(WND.battleResult), false, 'The result');
                UIMgr.Ins.CloseAllWindow();
            };
            battle()['m_bHasAward'] = false;
            for (const [list, index, target] of [
                ['award_list1', 0, WND.petHub],
                ['award_list1', 1, WND.role],
                ['award_list2', 0, WND.role],
                ['award_list2', 1, WND.navigation],
            ] as const)
                await follow(async () => p.tap((await p.row(WND.battleResult, list, index)).img), target);
            for (const [part, target] of [
                ['pet', WND.petTraining],
                ['equip', WND.equipmentWorkshop],
                ['ach_chapter', WND.biography],
                ['hcps', WND.welfareHall],
            ] as const)
                await follow(() => p.tap(WND.battleResult, part), target);
        },

        'a link of a battle that was lost in the arena leads to its feature, not back to the arena': async p => {
            await onField(p);
            battle().SetBattleType(BATTLE_TYPE.player, TOP_TYPE.arena);
            battle().SetWinFlag(false);
            battle()['m_bHasAward'] = false;
            battle().SkipBattle();
            await p.tap((await p.row(WND.battleResult, 'award_list1', 1)).img);
            await p.shown(WND.role);
            p.equal(p.isShown(WND.pvpHub), false, 'The arena');
        },

        'each speed comes with its level, shortens the same battle, and stays': {
            role: 'novice',
            play: async p => {
                const frames: number[] = [];
                for (const rate of [1, 2, 3]) {
                    await p.command(`level ${[19, 20, 40][rate - 1]}`);
                    await onField(p);
                    p.equal([p.isShown(WND.battleControls, 'bth_js'), battle().canSpdRate(3)], [rate > 1, rate > 2], 'The speeds on offer');
                    if (rate > 1) await p.tap(WND.battleControls, 'bth_js');
                    await p.until(() => battle().getSpdRate() === rate && round() === 2, 60);
                    let count = 0;
                    await p.until(() => count++ && round() === 3, 60);
                    frames.push(count);
                    battle().QuitBattle();
                }
                p.equal(
                    frames.map(it => Math.round(frames[0] / it)),
                    [1, 2, 3],
                    `The speeds (frames: ${frames})`,
                );
            },
            afterReload: async p => p.equal([battle().getSpdRate(), RhythmMgr.SPD_STD], [3, 3], 'The speed'),
        },

        'quitting asks and pays nothing; skipping is refused in the first round, and then pays the whole award': {
            // A boss who outlasts the first round.
            commands: ['boss 200055', `attr ${ATTR.winsTowardBoss} 3`],
            play: async p => {
                const boss = nextBoss();
                await p.until(() => battle().bossFightFlag && isReplaying(), 60);
                await challenge(p);
                PlayerMainMgr.Ins.StopAtkDB();
                const money = ownAttr(ITEM.money);
                await p.tap(WND.battleInfo, 'Quit');
                await p.confirm();
                await p.wait(500);
                p.equal(
                    [nextBoss(), ownAttr(ITEM.money), battle().IsInBattle(), p.isShown(WND.battleResult)],
                    [boss, money, false, false],
                    'After quitting',
                );

                await challenge(p);
                await p.tap(WND.battleControls, 'skipBtl');
                p.equal([round(), isReplaying()], [1, true], 'Skipping in the first round');
                await p.until(() => round() === 2, 60);
                await p.picture('second round');
                await p.tap(WND.battleControls, 'skipBtl');
                await p.shown(WND.battleResult, 'award');
                await p.until(() => nextBoss() === boss + 1 && !battle().IsInBattle(), 30);
                p.equal(ownAttr(ITEM.money), money + giftMoney(boss), 'The money');
            },
        },

        'a result stands in front of the shop that was opened during the battle': async p => {
            await onField(p);
            await p.tap(WND.topBar, 'add_emoney');
            battle().SkipBattle();
            await p.tap(WND.battleResult, 'award');
            await p.gone(WND.battleResult);
            await p.tap(WND.recharge, 'close');
        },

        'the showcase brings both banners, the cool-downs and a second wave': async p => {
            await onField(p);
            p.equal([p.isShown(WND.stageBossPanel, 'bossG'), p.isShown(WND.chatBar, 'btBag')], [false, false], 'The panels');
            const cooldowns = () => ElementCooldownMgr.Ins.skills[1].find(it => it.num === 2)!;
            p.equal(cooldowns().cd, 2, 'The cool-down in the first round');
            const [, water, wood] = p.part(WND.elementSkillCooldowns, 'g1').children;
            // The side's only water card is a pet.
            await p.tap(water);
            await p.reads('這一方沒有水系神將出戰');
            await p.tap(wood);
            await p.shown(WND.elementBuffTip);
            UIMgr.Ins.CloseWindow(WND.elementBuffTip);
            const fighter = (camp: number, slot: number) => RoleMgr.Ins.GetRole(camp, slot, false)!,
                [guard, archer, lion] = [fighter(1, 2), fighter(1, 3), fighter(2, 3)],
                health = () => archer.AttrMgr.GetVal(ROLE_ATTR.hp);
            await p.until(() => guard.AttrMgr.GetVal(ROLE_ATTR.shield) === 200, 30, 'the shield');
            await p.until(() => !guard.isInBornPos && lion.SkillMgr.IsCastSkill, 30, 'the guard');
            await p.until(() => fighter(2, 7).AttrMgr.GetVal(ROLE_ATTR.hp) === 850, 30, 'the counter');
            await p.until(() => archer.IsDead, 30, 'the death');
            await p.until(() => !archer.IsDead && health() === 500, 30, 'the revival');
            await p.until(() => health() === 600, 30, 'the heal');
            await p.shown(WND.elementSkillBanner, 'info_g1', 90);
            await p.wait(400);
            p.equal(cooldowns().cd, 4, 'The cool-down after the cast');
            await p.picture('element skill');
            await p.shown(WND.skinSkillBanner, 'c1', 30);
            await p.wait(400);
            await p.picture('look skill');
            MapUIShow.Pop(true);
            await p.wait(300);
            await p.picture('restraint');
            const random = Math.random;
            Math.random = () => 0;
            await p.until(() => lion['isKickedOff'], 60, 'the kick-off, which chance decides');
            Math.random = random;
            await p.reads('第2波', WND.waveBanner, 60);
            p.equal(
                SceneMgr.Ins.MapLayer_Ground_F.children.some(it => it instanceof MapUIShow),
                false,
                'The restraint banner',
            );
            await p.wait(400);
            p.equal(ElementCooldownMgr.Ins.skills[2], [], 'Element skills of the second foes');
            await p.picture('second wave');
            await p.shown(WND.battleResult, 'award', 60);
            await p.tap(WND.battleResult, 'award');
            await p.shown(WND.chatBar, 'btBag');
        },

        'a series has one result, after its last battle': async p => {
            await p.pauseFights();
            await p.command('battle series');
            for (const index of [0, 1, 2]) {
                await p.until(() => MultiBattleInfoMgr.Ins.CurRound === index && round() === 1, 60);
                p.equal(
                    [p.isShown(WND.battleResult), p.isShown(WND.battleInfo), p.isShown(WND.battleControls)],
                    [false, true, true],
                    `In battle ${index}`,
                );
                battle().SkipBattle();
            }
            await p.reads('1000', WND.battleResult);
            await p.gone(WND.battleResult);
            p.equal(battle().IsInBattle(), false, 'The battle');
        },

        'a win that brings nothing shows no loot': async p => {
            await p.pauseFights();
            await p.command(`gift ${s_map.Ins.Query(nextBoss())!.boss_gift}`);
            await p.shown(WND.drawResult);
            await p.close(WND.drawResult);
            // The server may then tell of no gains at all.
            Object.assign(AMDynInfoMgr.Ins, { LockGroup() {}, UNLockGroup() {} });
            await toResult(p);
            await p.wait(1000);
            await p.picture('nothing won');
            p.equal([battle().isWin, p.isShown(WND.battleResult, 'item1')], [true, false], 'The win and its loot');
        },

        'the arena shows its ranks, and an award fills at most twelve slots in its order': async p => {
            const slots = (gains: Gains) => awardSlots(gains).map(it => [it.itemId, it.itemNum]),
                piece = 90001001;
            p.equal(slots({ [piece]: 2, [ITEM.money]: 5, [ITEM.exp]: 7, [ITEM.giftMoney]: 0, 987654: 1 }), [
                [ITEM.exp, 7],
                [ITEM.money, 5],
                [piece, 1],
                [piece, 1],
            ]);
            p.equal(slots({ [piece]: 13 }).length, 12);
            await onField(p);
            battle().SetBattleType(BATTLE_TYPE.player, TOP_TYPE.arena);
            WndArenaRes.Ins.OnCachePKResult({ 1: 12, 2: 37, 5: 4, 8: 50 });
            battle().SkipBattle();
            await p.reads('37', WND.battleResult);
            await p.wait(600);
            await p.picture('arena');
        },

        'the automatic fight passes its results without a tap, and can be switched off in a battle': async p => {
            const boss = nextBoss();
            await p.tap(WND.stageBossPanel, 'Auto_fight');
            await p.shown(WND.battleResult, 'award', 180);
            await p.until(() => nextBoss() === boss + 1 && battle().InUIBtlStatus(), 120);
            await p.tap(WND.stageBossPanel, 'Auto_fight');
            p.equal(WndBattleChatEx.Ins.autoBoss, false, 'The automatic fight');
        },

        'the automatic challenge ends the training, and can be switched off whatever level the next boss needs': async p => {
            const tapSwitch = () => p.tap(WND.stageBossPanel, 'Auto_fight');
            await p.pauseFights();
            WndBattleChatEx.Ins.IsAutoExp = true;
            AutoExpBattle.Ins.BegToLsn();
            await tapSwitch();
            p.equal([WndBattleChatEx.Ins.autoBoss, WndBattleChatEx.Ins.IsAutoExp], [true, false], 'The challenge and the training');
            await p.command('level 20');
            await p.wait(1000);
            await tapSwitch();
            p.equal(WndBattleChatEx.Ins.autoBoss, false, 'The challenge');
        },

        'the final challenge needs its privilege, and passes all bosses of the stage': {
            commands: ['boss 200011', `attr ${ATTR.winsTowardBoss} 3`],
            play: async p => {
                await p.pauseFights();
                battle().ReqBattleBoss(200019, ACT_TYPE.stageBoss);
                await p.wait(500);
                p.equal(battle().InUIBtlStatus(), false, 'Without the privilege');
                await p.tap(WND.stageBossPanel, 'finalBtn');
                await p.reads('至尊月卡', WND.confirm);
                await p.confirm();
                await p.reads('終極挑戰', WND.firstPrivilegeCard);
                UIMgr.Ins.CloseAllWindow();
                await p.command('privilege 12');
                battle().ReqBattleBoss(200019, ACT_TYPE.stageBoss);
                await p.until(() => round() === 1 && battle().InUIBtlStatus());
                battle().SkipBattle();
                await p.shown(WND.battleResult, 'award');
                await p.wait(1000);
                await p.picture('final challenge');
                p.equal(nextBoss(), 200020, 'The next boss');
            },
        },

        'a prize flies into its slot, and a box waits in the middle of the screen until it is faded out': async p => {
            await p.pauseFights();
            MapLotteryObj.DST_LAYER = SceneMgr.Ins.MapLayer_Ground_F;
            MapLotteryObj.DST_PTS_OBJ = { GetWinShowPos: () => ({ x: 500, y: 300 }) };
            const prize = CacheMgr.New(MapLotteryObj),
                box = CacheMgr.New(DieBoxObj);
            prize.Create(360, 640, 7);
            prize.Load();
            prize.PopTo();
            box.CreateWhen(PlayerMainMgr.Ins.hero);
            await p.wait(1100);
            p.equal(
                [prize.CurState, Math.round(prize.worldX), Math.round(prize.worldY), box.isEnd],
                [PICK_STATE.fading, 500, 300, true],
                'On arrival',
            );
            box.FadeOut();
            await p.wait(400);
            p.equal([prize.CurState, box.CurState], [PICK_STATE.released, PICK_STATE.released], 'Afterwards');
        },

        'the automatic experience fight ends when another battle is asked for': async p => {
            await p.until(() => battle().bossFightFlag, 90);
            WndBattleChatEx.Ins.IsAutoExp = true;
            AutoExpBattle.Ins.BegToLsn();
            WndBattleChatEx.Ins.showStopExpBattle();
            for (const seconds of [3, 1]) await p.reads(`${seconds}秒後自動挑戰`, WND.stageBossPanel, 30);
            await p.picture('countdown');
            for (const { nID } of MapMonsMgr.Ins.GetAllMonsInfo()) MapMonsMgr.Ins.DelMonsInfo(nID);
            await p.reads(/^自動挑戰$/, WND.stageBossPanel);
            await p.until(() => battle().CheckBattleStep(BATTLE_STEP.replay), 30, 'a stage fight while there is nothing to hunt');
            p.equal(AutoExpBattle.Ins.IsLsning(), true, 'The mode');
            await p.picture('nothing to hunt');
            await challenge(p);
            p.equal([AutoExpBattle.Ins.IsLsning(), WndBattleChatEx.Ins.IsAutoExp], [false, false], 'The mode in a boss fight');
        },

        'after 200 battles, skipped, quit or replaced, no more is held than after the first ones': async p => {
            async function fight(count: number): Promise<Record<string, number>> {
                for (let i = 0; i < count; i++) {
                    await p.command(i % 2 ? 'battle show' : 'battle mirror');
                    await p.wait(200 + 500 * (i % 10), 100);
                    if (i % 3 === 0) battle().SkipBattle();
                    if (i % 3 === 1) battle().QuitBattle();
                    await p.wait(400, 100);
                }
                battle().QuitBattle();
                // Unused pictures are freed after half a minute.
                await p.wait(70000, 500);
                return holdings();
            }
            await p.pauseFights();
            battle().setSpdRate(3);
            const first = await fight(30),
                last = await fight(170);
            // A pool is as large as the busiest moment so far, and other players on the map come and go with their pictures.
            const spare: Record<string, number> = { pooled: 1.25, resources: 1.02 },
                grown = Object.keys(first).filter(it => last[it] > first[it] * (spare[it] ?? 1));
            p.equal(grown, [], `What has grown from ${JSON.stringify(first)} to ${JSON.stringify(last)}`);
        },
    },
} satisfies Plays;
