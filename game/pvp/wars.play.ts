import { UIMgr } from '#core';
import {
    ATTR,
    BattleMgr,
    BsnsSerInfoMgr,
    Flag,
    FLAG,
    IDLE_TIP_TIMER,
    ITEM,
    OPEN_DAY_SERVER_WAR,
    ownAttr,
    RANK_TYPE,
    ui,
    WAR_TAB,
    WND,
} from '#game';
import { KFBattleMgr, RankDataMgr, ServerWarDataMgr, WeekKFBattleMgr, WeekKFBattleRankMgr, WeekKFBattleReqMgr } from '#late';
import { held, tapOn, type Play, type Plays } from '#play';
import type { RankPageSkin } from '#types';

const war = () => ServerWarDataMgr.Ins.GetInfo();
const place = () => WeekKFBattleRankMgr.Ins.GetMyPos();
/** Where the pages of the weekly ranking that are known name the player. */
const shownPlaces = () => RankDataMgr.Ins.GetRankDate(RANK_TYPE.weekWar2).flatMap(it => (it?.id === ownAttr(ATTR.id) ? it.pos : []));
/** Wins every fight. */
const STRONG = `attr ${ATTR.battlePower} 90000000`;

/** Pauses the fights of the stage, and closes what is in the way. */
async function begin(p: Play): Promise<void> {
    await p.pauseFights();
    // The chest of the idle time is full, which opens a question.
    await p.shown(WND.confirm);
    UIMgr.Ins.CloseWindow(WND.confirm);
    await p.command(STRONG);
}

/** Watches the three battles, or skips them. */
async function finishBattles(p: Play): Promise<void> {
    await p.until(
        () => {
            if (BattleMgr.Ins.CheckInUnNorBattle()) BattleMgr.Ins.SkipBattle();
            return p.isShown(WND.multiTeamResult);
        },
        60,
        'the result',
    );
    await p.wait(300);
}

/** Opens one of the wars while it runs. */
async function openHub(p: Play, tab: number): Promise<void> {
    const isOpen = tab === 1 ? KFBattleMgr.Ins.Iskfzopen() : WeekKFBattleMgr.Ins.IsWKFZOpened();
    if (!isOpen || BsnsSerInfoMgr.Ins.OpenDay <= OPEN_DAY_SERVER_WAR) {
        await p.command(`war ${tab}`);
        // The chest of the idle time may be full.
        await p.wait(1000);
        UIMgr.Ins.CloseWindow(WND.confirm);
    }
    ui.openFor(WND.serverWarHub, tab);
    await p.until(() => war().idUser);
    await p.wait(500);
    UIMgr.Ins.CloseWindow(WND.serverWarReady);
}

export default {
    samples: {
        [WND.serverWarHub]: p => openHub(p, 1),
        // Automatic challenges go on by themselves.
        [WND.serverWar]: { open: p => openHub(p, 1), mayDiffer: ['fought'] },
        [WND.serverWarReady]: () => ui.openFor(WND.serverWarReady, 0),
        [WND.serverWarRank]: { open: () => ui.openFor(WND.serverWarRank, RANK_TYPE.serverWar2), quiet: ['own'] },
        [WND.serverWarRewards]: () => ui.openFor(WND.serverWarRewards, RANK_TYPE.serverWar2),
        [WND.weeklyWar]: p => openHub(p, 2),
        [WND.weeklyWarRank]: { open: () => ui.openFor(WND.weeklyWarRank, RANK_TYPE.weekWar2), quiet: ['own'] },
        [WND.weeklyWarRewards]: async p => {
            await openHub(p, 2);
            ui.openFor(WND.weeklyWarRewards, RANK_TYPE.weekWar2);
        },
        [WND.weeklyWarLog]: { mayBeEmpty: true },
        [WND.rewardChest]: () => ui.openFor(WND.rewardChest, 0, 1),
    },
    ways: {
        'the strongest of a checkpoint is beaten by three teams for three stars, and the ranking knows it': {
            role: 'veteran',
            commands: ['war 1'],
            play: async p => {
                await begin(p);
                await p.tap(WND.bottomBar, 'btCity');
                await p.tap(WND.mainCity, 'btArena');
                await p.tap(WND.mainCity, 'ppvp');
                await p.shown(WND.serverWarReady);
                await p.wait(500);
                await p.picture('ready');
                await p.tap(WND.serverWarReady, 'user_3.PKBtn');
                await p.until(() => p.part(WND.multiTeamPeek, 'else_name').text !== '守衛');
                await p.picture('teams');
                const points = held(ITEM.serverWarPoints);
                await p.tap(WND.multiTeamPeek, 'bt2');
                await p.until(() => BattleMgr.Ins.InUIBtlStatus());
                await p.tap(WND.topBar, 'bt_pos_skill');
                await p.shown(WND.positionBuffs);
                await p.wait(300);
                await p.picture('buffs of the team');
                await p.close(WND.positionBuffs);
                await finishBattles(p);
                await p.picture('result');
                await p.gone(WND.multiTeamResult);
                await p.until(() => war().nPhase === 1 && war().ArrPosPoint[0] === 3 && held(ITEM.serverWarPoints) > points);
                await p.shown(WND.serverWarReady);
                await p.close(WND.serverWarReady);
                await p.picture('ladder');
                await p.tap(WND.serverWar, 'auto_time');
                ui.openFor(WND.formation);
                await p.wait(20000);
                p.equal(p.isShown(WND.formation), true, 'Whether his formation stays open');
                await p.close(WND.formation);
                await finishBattles(p);
                await p.until(() => war().nPhase === 2);
                await p.gone(WND.multiTeamResult);
                await p.shown(WND.serverWarReady);
                await p.close(WND.serverWarReady);
                await p.tap(WND.serverWar, 'auto_time');
                await p.tap(WND.serverWar, 'RankBtn');
                const page = () => p.part<RankPageSkin>(WND.serverWarRank, 'page');
                await p.until(() => page().rank_list.GetDataLen() === 4);
                await p.wait(500);
                await p.picture('ranking');
                await p.tap(WND.serverWarRank, 'senior');
                await p.until(() => page().rank_list.GetDataLen() === 4);
                await p.tap(WND.serverWarRank, 'reward');
                await p.shown(WND.serverWarRewards);
                await p.picture('rewards');
            },
        },

        'no tip for idle players covers the fights that go on by themselves': {
            role: 'veteran',
            commands: ['war 1'],
            play: async p => {
                await begin(p);
                await openHub(p, WAR_TAB.war);
                await p.tap(WND.serverWar, 'auto_time');
                await p.wait(IDLE_TIP_TIMER + 5000, 500);
                p.equal([war().nPhase > 1, p.isShown(WND.idleTip)], [true, false], 'Won checkpoints, and a tip');
            },
        },

        'checkpoints are fought one after the other without a show, their gifts taken, and the ladder begins anew': {
            role: 'veteran',
            commands: ['level 150', 'war 1'],
            play: async p => {
                await begin(p);
                ui.openFor(WND.serverWarHub, WAR_TAB.war);
                await p.until(() => Flag.Get(FLAG.serWar));
                await p.tap(WND.serverWarReady, 'auto_time');
                ui.openFor(WND.formation);
                await p.wait(8000);
                p.equal([p.isShown(WND.formation), war().nPhase], [true, 0], 'His formation and the checkpoint');
                await p.close(WND.formation);
                await p.until(() => war().nPhase === 10, 180, 'the end of the ladder');
                await p.until(() => war().nAward_Phase === 10 && !ServerWarDataMgr.Ins.HasCanGetReward(), 30);
                p.equal(war().nStar_Total, 30);
                await p.until(() => !Flag.Get(FLAG.serWar));
                await p.shown(WND.serverWar, '', 20);
                await p.wait(500);
                await p.picture('finished');
                await p.tap(WND.serverWar, 'reset');
                await p.confirm();
                await p.until(() => war().nPhase === 0 && war().nResetNum === 1);
            },
            afterReload: async p => {
                await p.until(() => war().idUser);
                p.equal([war().nPhase, war().nStar_Total, war().nTimes_Total], [0, 30, 10]);
            },
        },

        'at the weekend a higher place is won, the guard falls without a show, and fights are bought': {
            role: 'veteran',
            commands: ['war 2'],
            play: async p => {
                await begin(p);
                ui.openFor(WND.serverWarHub, WAR_TAB.weekly);
                await p.until(() => place() && WeekKFBattleMgr.Ins.HasTarget());
                await p.wait(800);
                await p.picture('weekly');
                p.equal(!!Flag.Get(FLAG.weekKFBattle), true);
                const before = place();
                await p.tap(WND.weeklyWar, 'RankBtn');
                await p.tap(WND.weeklyWarRank, 'page.own');
                await p.until(() => shownPlaces().includes(before));
                await p.tap(WND.weeklyWarRank, 'senior');
                await p.close(WND.weeklyWarRank);
                await p.tap(WND.weeklyWar, 'user_1.PKBtn');
                await p.tap(WND.multiTeamPeek, 'bt2');
                await finishBattles(p);
                await p.gone(WND.multiTeamResult);
                await p.until(() => place() < before);
                await p.tap(WND.weeklyWar, 'pk_log_btn');
                await p.reads('挑戰了', WND.weeklyWarLog);
                await p.close(WND.weeklyWarLog);
                await p.tap(WND.weeklyWar, 'reward');
                await p.reads(`第${place()}名`, WND.weeklyWarRewards);
                await p.close(WND.weeklyWarRewards);
                await p.tap(WND.weeklyWar, 'RankBtn');
                await p.until(() => p.part(WND.weeklyWarRank, 'page.rank_list').GetDataLen() === 4);
                await p.wait(500);
                await p.picture('weekly ranking');
                await p.tap(WND.weeklyWarRank, 'page.own');
                await p.until(() => shownPlaces().length);
                p.equal(shownPlaces(), [place()], 'His places in the ranking');
                await p.tap(WND.weeklyWarRank, 'reward');
                await p.shown(WND.weeklyWarRewards);
                await p.close(WND.weeklyWarRewards);
                await p.close(WND.weeklyWarRank);
                for (let left = 4; left > 0; left--) {
                    await tapOn(p, p.part(WND.weeklyWar, 'user_5.PKBtn'), 2, 200);
                    await p.wait(1000);
                    p.equal(WeekKFBattleMgr.Ins.GetLeftCount(), left - 1, 'Fights left after a double tap');
                }
                await p.until(() => !Flag.Get(FLAG.weekKFBattle));
                await p.tap(WND.weeklyWar, 'FuncBtn');
                await p.confirm();
                await p.until(() => WeekKFBattleMgr.Ins.GetLeftCount() === 1 && WeekKFBattleMgr.Ins.GetBuyedCount() === 1);
            },
        },

        'a place that was lost with the connection is asked for again, and is no missing one meanwhile': {
            role: 'veteran',
            commands: ['war 2'],
            play: async p => {
                await begin(p);
                const service = WeekKFBattleReqMgr.Ins,
                    own = () => p.part(WND.weeklyWarRewards, 'myrank').text;
                service.UpdTargetInfos = () => false;
                await p.silenceServer();
                ui.openFor(WND.serverWarHub, WAR_TAB.weekly);
                await p.tap(WND.weeklyWar, 'reward');
                await p.wait(500);
                p.equal([p.part(WND.weeklyWar, 'MyCurPos').text, own()], ['', ''], 'His place before it is known');
                Reflect.deleteProperty(service, 'UpdTargetInfos');
                await p.dropConnection();
                await p.tap(WND.connectionLost, 'Btn_Yes');
                await p.until(() => place() && own().includes(`第${place()}名`));
            },
        },

        'who is beaten at the weekend learns his new place, and meets others': {
            role: 'veteran',
            commands: ['war 2'],
            second: { role: 'veteran' },
            play: async p => {
                await begin(p);
                ui.openFor(WND.serverWarHub, WAR_TAB.weekly);
                await p.until(place);
                const bob = await p.secondPlayer(),
                    { Ins: fights } = bob.game.BattleMgr,
                    before = place();
                await bob.pauseFights();
                await bob.command(STRONG);
                await p.command(`attr ${ATTR.battlePower} 1`);
                fights.ReqWeekSerWarBattle(0, ownAttr(ATTR.id), before - 1);
                await p.until(() => place() === before + 1);
                await p.reads(`第${place()}名`, WND.weeklyWar);
            },
        },
    },
} satisfies Plays;
