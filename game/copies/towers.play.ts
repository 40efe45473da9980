import { NetMgr, UIMgr } from '#core';
import {
    ACT_TYPE,
    BattleEventMgr,
    BattleMgr,
    ELEMENT_TOWERS,
    GMPkFormationMgr,
    HOUR_SECONDS,
    SENDAI_OPN_LEV,
    SendaiMgr,
    SerTimeMgr,
    ui,
    USER_DATA,
    UserDataMgr,
    WND,
} from '#game';
import { MailMgr, MsgMail, SendaiSeasonMgr, SendaiTowerMgr } from '#late';
import { payRisingPrice, type Play, type Plays } from '#play';

const TRIAL = ACT_TYPE.godTrial,
    WOOD = 64;
/** A battle would lead back to the tower, over the next windows. */
const FIGHTS = ['bt_fight', 'bt_auto_fight'];

async function openTrial(p: Play): Promise<void> {
    await p.tap(WND.bottomBar, 'btCity');
    await p.tap(WND.mainCity, 'bt_dagong');
}

const seasonAward = () => SendaiSeasonMgr.Ins.getOwnAward().map(it => [it.itemtype, it.item_data]);

/** What the mail of the last hour holds. */
async function mailedAward(p: Play): Promise<number[][]> {
    MsgMail.CreateQuery().send();
    const mail = await p.until(() => MailMgr.Ins.GetAllMailData().find(it => SerTimeMgr.Ins.NowRelSec - it.i64Time < HOUR_SECONDS));
    return mail.Extra.map(it => [it.u32ItemMainType, it.nNum]);
}

async function skipBattle(p: Play): Promise<void> {
    await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
    await p.wait(1500);
    await p.picture('battle');
    BattleMgr.Ins.SkipBattle();
}

export default {
    samples: {
        [WND.trialHub]: () => ui.openFor(WND.trialHub),
        [WND.trialTower]: { open: () => ui.openFor(WND.trialTower), spare: FIGHTS },
        [WND.elementTower]: { open: () => ui.openFor(WND.elementTower, WOOD), spare: FIGHTS },
        [WND.elementTowerFormation]: () => ui.openFor(WND.elementTowerFormation, WOOD),
        [WND.floorGifts]: () => ui.openFor(WND.floorGifts, TRIAL),
        [WND.elementTowerGifts]: () => ui.openFor(WND.elementTowerGifts, WOOD),
        [WND.trialTierPreview]: () => ui.openFor(WND.trialTierPreview, true),
        [WND.trialPositionBuffs]: () => ui.openFor(WND.trialPositionBuffs, 20),
        [WND.trialBossLadder]: { open: () => ui.openFor(WND.trialBossLadder), spare: FIGHTS },
        [WND.trialResult]: {
            mayBeEmpty: true,
            open: () => UIMgr.Ins.OpenWindow(WND.trialResult),
            mayDiffer: ['cs', 'award_list1', 'award'],
        },
    },
    ways: {
        'floors of the main tower are fought by hand and then by themselves, their gifts are claimed, and a sweep is free': async p => {
            await p.pauseFights();
            await openTrial(p);
            await p.picture('hub');
            await p.tap(WND.trialHub, 'g_60');
            await p.shown(WND.trialTower);
            await p.picture('tower');
            await p.tap(WND.trialTower, 'foot.bt_fight');
            await skipBattle(p);
            await p.shown(WND.trialTower, '', 20);
            p.equal(SendaiMgr.Ins.GetCurFloor(TRIAL), 802, 'Floor');
            await p.tap(WND.trialTower, 'vcd');
            await p.until(() => BattleMgr.Ins.InUIBtlStatus() && BattleEventMgr.Ins.GetCurRound() === 1, 20, 'the replay');
            p.equal(BattleMgr.Ins.canSkipBattle(), true, 'Whether a replay can be skipped at once');
            await skipBattle(p);
            await p.shown(WND.trialTower, '', 20);
            p.equal([SendaiMgr.Ins.GetCurFloor(TRIAL), SendaiMgr.Ins.isBattleReplay], [802, false], 'After the replay');
            await p.lit(WND.trialTower, 'foot.award_flag');
            await p.tap(WND.trialTower, 'foot.js_g2');
            await p.picture('gifts');
            await p.tap(WND.floorGifts, 'btn_get');
            await p.until(() => !SendaiTowerMgr.Ins.isCanGet(TRIAL), 20, 'all gifts');
            await p.tap(WND.floorGifts, 'close');
            await p.dark(WND.trialTower, 'foot.award_flag');
            await p.lit(WND.trialTower, 'sdan.flag');
            await p.tap(WND.trialTower, 'sdan');
            await p.picture('sweep');
            await p.tap(WND.trialSweep, 'saodang');
            await p.until(() => SendaiTowerMgr.Ins.sweepsLeft() === 9);
            await payRisingPrice(p, WND.trialSweep, 'saodang', 'zs_no');
            await p.tap(WND.trialSweep, 'close');
            await p.dark(WND.trialTower, 'sdan.flag');
            const { SendMsgToServer } = NetMgr;
            NetMgr.SendMsgToServer = () => true;
            await p.tap(WND.trialTower, 'vcd');
            NetMgr.SendMsgToServer = SendMsgToServer;
            await p.tap(WND.trialTower, 'foot.bt_fight');
            // A replay hides this button. One that never came must not hide it in the next fight.
            await p.shown(WND.battleControls, 'bth_js');
            await skipBattle(p);
            await p.shown(WND.trialTower, '', 20);
            await p.tap(WND.trialTower, 'foot.bt_auto_fight');
            for (const floor of [804, 805]) {
                await skipBattle(p);
                await p.until(() => SendaiMgr.Ins.GetCurFloor(TRIAL) === floor, 20, `floor ${floor}`);
            }
        },
        'what is opened during an automatic fight stays open, and once it is closed the next floor is fought': async p => {
            await p.pauseFights();
            ui.openFor(WND.trialTower);
            await p.tap(WND.trialTower, 'foot.bt_auto_fight');
            await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
            await p.tap(WND.bottomBar, 'btRole');
            await skipBattle(p);
            await p.wait(8000);
            p.equal(p.isShown(WND.trialTower), false, 'The tower in front of his page');
            await p.tap(WND.role, 'close');
            await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the next battle');
            await p.wait(1500);
            ui.openFor(WND.trialTower);
            await p.wait(6000);
            p.equal(p.isShown(WND.trialTower), true, 'The tower that he looks at meanwhile');
        },
        'who has placed no god is told so, and led to the formation': {
            role: 'novice',
            commands: ['guide', 'level 56'],
            async play(p) {
                await p.pauseFights();
                await openTrial(p);
                await p.tap(WND.trialTower, 'foot.bt_fight');
                await p.shown(WND.multiTeamSetup);
                await p.reads('每隊至少要有一位神將');
                await p.picture('no god');
            },
        },
        'from floor 1201 on two teams fight, and the result shows both': {
            commands: ['floor 60 1201'],
            play: async p => {
                await p.pauseFights();
                await openTrial(p);
                await p.tap(WND.trialHub, 'g_60');
                await p.shown(WND.guidePrompt);
                UserDataMgr.Ins.SetData(USER_DATA.twoTeamsPrompt, 1);
                UIMgr.Ins.CloseWindow(WND.guidePrompt);
                await p.picture('two teams');
                await p.tap(WND.trialTower, 'foot.bt_fight');
                await skipBattle(p);
                await p.wait(500);
                await skipBattle(p);
                await p.shown(WND.trialResult, '', 20);
                await p.picture('result');
                await p.gone(WND.trialResult, '', 20);
                await p.shown(WND.trialTower);
                p.equal(SendaiMgr.Ins.GetCurFloor(TRIAL), 1202, 'Floor');
                // A friend has beaten the next floor.
                await p.command('floor 60 1203');
                await p.tap(WND.trialTower, 'vcd');
                await skipBattle(p);
                await p.wait(500);
                await skipBattle(p);
                await p.reads('第1201層', WND.trialResult);
                await p.gone(WND.trialResult, '', 20);
                await p.tap(WND.trialTower, 'vcd');
                await p.tap(WND.battleInfo, 'Quit');
                await p.until(() => !BattleMgr.Ins.IsInBattle(), 5, 'the end of the replay');
                ui.openFor(WND.trialTower);
                await p.whileSlow(async () => {
                    await p.tap(WND.trialTower, 'foot.bt_fight');
                    await p.tap(WND.trialTower, 'vcd');
                });
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                p.equal(BattleMgr.Ins.isReplay, false, 'A replay in place of the fight');
                BattleMgr.Ins.QuitBattle();
                ui.openFor(WND.trialTower);
                await p.tap(WND.trialTower, 'foot.bt_auto_fight');
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                BattleMgr.Ins.QuitBattle();
                ui.openFor(WND.trialTower);
                await p.shown(WND.trialTower);
                p.equal(p.part(WND.trialTower, 'foot.bt_auto_fight').selected, false, 'The automatic fight after a retreat');
                await p.command('item 90001001 400');
                await p.tap(WND.trialTower, 'foot.bt_auto_fight');
                await p.until(() => p.question());
                await p.confirm(false);
                await p.wait(5000);
                p.equal(p.question(), undefined, 'Another question about the full bag');
            },
        },
        'an element tower opens on its days, and takes gods of its element only': async p => {
            await p.pauseFights();
            await openTrial(p);
            await p.tap(WND.trialHub, 'g_62');
            await p.wait(500);
            p.equal(p.isShown(WND.elementTower), false, 'The closed tower');
            await p.tap(WND.trialHub, 'g_64');
            await p.picture('wood');
            // Without a team the automatic fights begin with the formation, and end if it is left empty.
            await p.tap(WND.elementTower, 'foot.bt_auto_fight');
            await p.shown(WND.elementTowerFormation);
            await p.close(WND.elementTowerFormation);
            await p.wait(5000);
            p.equal(p.isShown(WND.elementTowerFormation), false, 'The formation again');
            await p.tap(WND.elementTower, 'foot.bt_auto_fight');
            await p.shown(WND.elementTowerFormation);
            await p.reads('請至少派一位神將上陣');
            await p.tap((await p.row(WND.elementTowerFormation, 'gm_component.list1')) as never);
            await p.picture('formation');
            await p.tap(WND.elementTowerFormation, 'bt_btl');
            await p.wait(500);
            await p.tap(WND.elementTowerFormation, 'close');
            await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
            await p.tap(WND.topBar, 'spd');
            await skipBattle(p);
            await p.shown(WND.battleResult, '', 20);
            await p.gone(WND.battleResult, '', 20);
            // What was opened during the fight stays in front.
            await p.tap(WND.gameSettings, 'close');
            await p.shown(WND.elementTower, '', 20);
        },
        'a pet that joins a tower’s team before the last one’s save is answered doesn’t take its place': async p => {
            const pets = () => GMPkFormationMgr.Ins.getGloryData(ELEMENT_TOWERS[WOOD].formation)?.getAllPets().filter(Boolean).length,
                add = async (row: number) => {
                    await p.tap(WND.elementTowerFormation, 'bth_cw');
                    await p.tap(await p.row(WND.elementTowerFormation, 'pet_component.list1', row));
                    await p.tap(WND.elementTowerFormation, 'bt_btl');
                };
            await p.pauseFights();
            ui.openFor(WND.elementTower, WOOD);
            await p.tap(WND.elementTower, 'bpos');
            await p.tap(await p.row(WND.elementTowerFormation, 'gm_component.list1'));
            await p.tap(WND.elementTowerFormation, 'bt_btl');
            await p.reads('陣容已儲存');
            await p.wait(500);
            await p.whileSlow(async () => {
                await add(0);
                await p.tap(WND.elementTowerFormation, 'close');
                await p.tap(WND.elementTower, 'bpos');
                await add(1);
                await p.reads('陣容載入中');
            });
            await p.until(pets);
            await p.wait(500);
            await add(1);
            await p.until(() => pets() === 2);
        },
        'who reaches the level of the trial sees the time of its season': {
            role: 'novice',
            commands: ['guide', 'day 10', `level ${SENDAI_OPN_LEV - 1}`],
            play: async p => {
                await p.command(`level ${SENDAI_OPN_LEV}`);
                await p.until(() => p.part(WND.activityPanel, 'slcbG.left_time').text);
            },
        },
        'a season is signed up for by opening the tower, and shows its awards and tiers': {
            commands: ['day 10'],
            play: async p => {
                await p.pauseFights();
                // The chest of the idle time is full.
                await p.shown(WND.confirm);
                UIMgr.Ins.CloseWindow(WND.confirm);
                await openTrial(p);
                await p.tap(WND.trialHub, 'g_60');
                await p.until(() => SendaiSeasonMgr.Ins.HasSignUp());
                await p.picture('signed up');
                await p.tap(WND.trialTower, 'bt_rank');
                await p.picture('season');
                await p.tap(WND.trialSeasonRank, 'bth_dwyl');
                await p.picture('tiers');
                await p.tap(WND.trialTierPreview, 'close');
                // The last day of the season, a minute before its end
                await p.command('day 5', 'time 1959');
                await p.until(() => SendaiSeasonMgr.Ins.isRanked());
                const award = seasonAward();
                await p.command('away 1');
                p.equal(await mailedAward(p), award, 'The award');
            },
            // Until the season is over its last standing shows.
            afterReload: async p => p.equal(await mailedAward(p), seasonAward(), 'The award for the standing'),
        },
    },
} satisfies Plays;
