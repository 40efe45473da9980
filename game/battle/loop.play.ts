import { cardOf, type Play, type Plays } from '#play';
import { player } from '#engine';
import { MapMgr, type VQAnimation } from '#core';
import {
    ACT_TYPE,
    ATTR,
    AutoExpBattle,
    BATTLE_STEP,
    BattleEventMgr,
    BattleMgr,
    ComPKMgr,
    HERO_SLOT,
    ITEM,
    MultiBattleInfoMgr,
    ownAttr,
    PlayerMainMgr,
    ROLE_ATTR,
    ROLE_LAYER,
    RoleMgr,
    type MapRoleBase,
    s_gift,
    VQActivityMapMgr,
    WND,
    WndBattleChatEx,
    s_map,
} from '#game';
import { MsgML, MsgML2 } from '#late';

const STAR_RING = 22000002;
const battle = () => BattleMgr.Ins;
const nextBoss = () => VQActivityMapMgr.Ins.GetCurMapId(battle().normal_map_type);
const isReplaying = () => battle().CheckBattleStep(BATTLE_STEP.replay);

async function beginBoss(p: Play): Promise<void> {
    await p.until(() => battle().bossFightFlag, 90);
    await p.tap(WND.stageBossPanel, 'fight');
    await p.tap(WND.stageBoss, 'fight');
    await p.until(() => isReplaying() && battle().InUIBtlStatus());
}

/** Until the result has closed by itself. */
const battleOver = (p: Play) => p.until(() => !battle().IsInBattle(), 120);

export default {
    ways: {
        'the team fights by itself, beats the boss and moves on': {
            role: 'novice',
            play: async p => {
                const money = ownAttr(ITEM.money);
                await p.until(isReplaying);
                await p.wait(700);
                await p.picture('stage fight');
                await p.until(() => ownAttr(ATTR.winsTowardBoss) === 1, 30);
                p.equal(
                    [ownAttr(ITEM.money) > money, ownAttr(ATTR.level) > 1, battle().IsInBattle()],
                    [true, true, false],
                    'After a stage fight',
                );

                await beginBoss(p);
                await p.wait(2500);
                await p.picture('boss fight');
                await battleOver(p);
                p.equal([nextBoss(), ownAttr(ATTR.winsTowardBoss), battle().bossFightFlag], [200002, 0, false], 'After the boss');

                await p.until(() => ownAttr(ATTR.level) >= 6, 240);
                const next = s_map.Ins.Query(VQActivityMapMgr.Ins.getCanGoNextMapId())!;
                await p.until(() => battle().canEnterMap(next));
                battle().TryEnterMap(next);
                await p.until(() => battle().curMapData?.id === 100002 && battle().bossFightFlag);
                await p.until(isReplaying);
            },
            afterReload: async p => p.equal([battle().curMapData?.id, nextBoss()], [100002, 200002], 'Map and boss'),
        },

        'the team fights under the names that it has on the map, also a renamed pet, and with its halo': async p => {
            const { hero, heroTeam } = PlayerMainMgr.Ins,
                nameOf = (role?: MapRoleBase) => role?.AttrMgr.GetAttr<string>(ROLE_ATTR.name, '');
            await p.pauseFights();
            MsgML.CreatePetRenameReq(heroTeam.pet.AttrMgr.GetVal(ROLE_ATTR.key), '小金').send();
            await p.until(() => nameOf(heroTeam.pet) === '小金');
            const hasHalo = (role?: MapRoleBase) =>
                !!role?.Layer[ROLE_LAYER.backEffects].children.some(it => (it as VQAnimation).tag === 'halo_starlight');
            await p.command(`card ${STAR_RING}`);
            MsgML2.AskHeadRingOn(cardOf(STAR_RING).ID).send();
            await p.until(() => hasHalo(hero));
            await p.command('battle mirror');
            await p.until(isReplaying);
            p.equal(hasHalo(RoleMgr.Ins.getDicCamp()[1][HERO_SLOT]), true, 'The halo in the battle');
            const names = RoleMgr.Ins.getDicCamp()[1].map(nameOf);
            p.equal([names[HERO_SLOT], names.includes('小金')], [nameOf(hero), true], 'The names in the battle');
            await p.wait(1000);
            await p.picture('own team');
        },

        'the automatic fight beats boss after boss': async p => {
            const boss = nextBoss();
            await p.tap(WND.stageBossPanel, 'Auto_fight');
            await p.until(() => isReplaying() && battle().InUIBtlStatus(), 60);
            await p.wait(2500);
            await p.picture('auto boss');
            await p.tap(WND.bottomBar, 'btRole');
            await p.wait(6000);
            p.equal(p.isShown(WND.role), true, 'Whether a window stays open meanwhile');
            await p.close(WND.role);
            await p.until(() => nextBoss() === boss + 1, 240);
            await p.tap(WND.bottomBar, 'btCity');
            await p.until(() => battle().bossFightFlag, 240);
            await p.wait(10000);
            p.equal(p.isShown(WND.mainCity), true, 'Whether he may stay in the city');
            await p.close(WND.mainCity);
            await p.until(() => nextBoss() === boss + 2, 240);
        },

        'on the next stage the automatic fight goes on, by whichever way the player comes, and so does the training': {
            commands: ['boss 200029', `attr ${ATTR.winsTowardBoss} 3`],
            play: async p => {
                const panel = WndBattleChatEx.Ins,
                    enter = async (stage: number, notify: boolean) => {
                        battle().TryEnterMap(s_map.Ins.Query(stage)!, notify);
                        await p.until(() => battle().curMapData?.id === stage && battle().CanRun());
                    };
                await p.tap(WND.stageBossPanel, 'Auto_fight');
                await p.until(() => nextBoss() === 200030, 120);
                await battleOver(p);
                await enter(100012, true);
                await p.until(() => panel.autoBoss && battle().InUIBtlStatus(), 60);
                await battleOver(p);
                panel.IsAutoExp = true;
                AutoExpBattle.Ins.BegToLsn();
                await p.command('boss 200040');
                await enter(100013, false);
                p.equal([panel.autoBoss, panel.IsAutoExp], [false, true], 'The challenge and the training');
            },
        },

        'a boss that is too strong pays nothing, and ends the automatic fight': {
            commands: ['boss 200079', `attr ${ATTR.winsTowardBoss} 3`],
            play: async p => {
                const money = ownAttr(ITEM.money);
                await p.tap(WND.stageBossPanel, 'Auto_fight');
                await p.until(() => battle().InUIBtlStatus());
                p.equal([battle().isWin, battle().hasAward], [false, false], 'Win and award');
                await p.tap(WND.chatBar, 'chat.my_list');
                await p.tap(WND.fullChat, 'username');
                await p.shown(WND.battleResult, '', 120);
                // Nobody is there to close it.
                await p.picture('defeat');
                await p.gone(WND.battleResult, '', 8);
                p.equal([p.isShown(WND.fullChat), player.isTyping], [true, true], 'Whether he may write on');
                await p.close(WND.fullChat);
                await p.until(isReplaying);
                p.equal([nextBoss(), ownAttr(ITEM.money), WndBattleChatEx.Ins.autoBoss], [200079, money, false], 'Afterwards');
            },
        },

        'the gate of a stage with two variants leads to the other, where the fights go on': {
            commands: ['boss 200003'],
            play: async p => {
                await p.until(() => PlayerMainMgr.Ins.trySwitchMap(), 30);
                await p.until(() => battle().txmIndex === 1 && battle().CanRun());
                await p.until(isReplaying);
                p.equal(battle().curMapData?.id, 100003, 'The map');
            },
        },

        'a stage that is not reached yet is refused, and the team fights on where it is': {
            role: 'novice',
            commands: ['level 30'],
            play: async p => {
                battle().TryEnterMap(s_map.Ins.Query(100003)!);
                await p.reads('暫時無法進入');
                await p.until(isReplaying);
                p.equal(battle().curMapData?.id, 100001, 'The map');
            },
        },

        'a boss takes the place of a stage fight; quitting pays nothing, skipping pays once, also over a cut connection': {
            // A boss who outlasts the first round.
            commands: ['boss 200055', `attr ${ATTR.winsTowardBoss} 3`],
            play: async p => {
                const boss = nextBoss();
                await p.until(() => battle().bossFightFlag && isReplaying(), 60);
                await beginBoss(p);
                let money = ownAttr(ITEM.money);
                battle().QuitBattle();
                await p.wait(500);
                p.equal([nextBoss(), ownAttr(ITEM.money), battle().IsInBattle()], [boss, money, false], 'After quitting');

                await beginBoss(p);
                money = ownAttr(ITEM.money);
                p.equal(battle().canSkipBattle(), false, 'Skipping at once');
                await p.until(() => battle().canSkipBattle(), 60);
                await p.silenceServer();
                await p.tap(WND.battleControls, 'skipBtl');
                await p.until(() => battle().CheckBattleStep(BATTLE_STEP.result));
                await p.dropConnection();
                await p.until(() => p.isShown(WND.connectionLost) || nextBoss() > boss, 30);
                if (p.isShown(WND.connectionLost)) await p.tap(WND.connectionLost, 'Btn_Yes');
                await p.until(() => nextBoss() === boss + 1, 30);
                await battleOver(p);
                p.equal(ownAttr(ITEM.money), money + s_gift.Ins.QueryIncludeNum(s_map.Ins.Query(boss)!.boss_gift, ITEM.money), 'The money');
                await p.until(isReplaying);
                p.equal([nextBoss(), battle().GetAttMapType()], [boss + 1, ACT_TYPE.stage], 'Afterwards');
            },
        },

        'a tap for a boss counts also while a stage fight is being asked for': {
            commands: ['boss 200055', `attr ${ATTR.winsTowardBoss} 3`],
            play: async p => {
                await p.until(() => battle().bossFightFlag, 60);
                await p.pauseFights();
                await p.tap(WND.stageBossPanel, 'fight');
                await p.shown(WND.stageBoss, 'fight');
                await p.wait(500);
                const button = p.part(WND.stageBoss, 'fight'),
                    { x, y } = button.localToGlobal(button.width / 2, button.height / 2);
                battle().ReqBattle();
                await p.tapAt(x, y);
                await p.until(() => isReplaying() && battle().InUIBtlStatus());
            },
        },

        'after another battle the countdown to the boss begins anew': async p => {
            const left = battle().getBossFightLeftTime();
            await p.command('battle mirror');
            await p.until(isReplaying);
            await p.wait(4000);
            battle().QuitBattle();
            p.equal(battle().getBossFightLeftTime() >= left, true);
        },

        'a fight without a show does not cut off the battle that runs': async p => {
            await p.pauseFights();
            await p.command('battle mirror');
            await p.until(isReplaying);
            await p.visit('btArena');
            await p.until(() => ComPKMgr.Ins.GetCurRank());
            await p.tap(WND.arena, 'user_5.PKBtn');
            await p.reads('戰鬥進行中');
            p.equal([isReplaying(), ComPKMgr.Ins.GetFightTimes()], [true, 0], 'The battle, and fights in the arena');
        },

        'a series plays three battles at the chosen speed and pays after the last': async p => {
            const series = MultiBattleInfoMgr.Ins;
            PlayerMainMgr.Ins.StopAtkDB();
            battle().setSpdRate(3);
            const money = ownAttr(ITEM.money);
            await p.command('battle series');
            for (const round of [0, 1, 2]) {
                await p.until(() => series.CurRound === round && BattleEventMgr.Ins.GetCurRound() === 2, 60);
                p.equal([ownAttr(ITEM.money), series.IsEnd, battle().getSpdRate()], [money, round === 2, 3], `In battle ${round}`);
                if (!round) await p.picture('series');
                battle().SkipBattle();
            }
            await battleOver(p);
            await p.wait(100);
            p.equal([ownAttr(ITEM.money), series.IsMulty], [money + 1000, false], 'After the series');
        },

        'battles that are skipped, quit or replaced leave nothing on the map': async p => {
            const settle = async () => {
                battle().QuitBattle();
                await p.wait(5000, 100);
                return MapMgr.Ins.objectCount;
            };
            PlayerMainMgr.Ins.StopAtkDB();
            const before = await settle();
            for (let i = 0; i < 18; i++) {
                await p.command(i % 2 ? 'battle show' : 'battle mirror');
                await p.wait(100 + 450 * i, 50);
                if (i % 3 === 0) battle().SkipBattle();
                if (i % 3 === 1) battle().QuitBattle();
                await p.wait(300);
            }
            p.equal(await settle(), before, 'Objects on the map');
        },
    },
} satisfies Plays;
