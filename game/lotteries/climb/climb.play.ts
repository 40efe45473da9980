import { UIMgr } from '#core';
import {
    ACT_TYPE,
    BattleMgr,
    CfgOpFunc,
    CLIMB,
    CLIMB_BOSS,
    DxtMapMonsMgr,
    DxtMgr,
    DxtPlayerMgr,
    FSB_OPEN_WEEK,
    ITEM,
    openGuild,
    PlayerMainMgr,
    RANK_TYPE,
    RUN_FOR,
    s_map,
    SerTimeMgr,
    ui,
    WND,
    type MapPlayerBase,
    JUMP,
} from '#game';
import { BattleChgMapMgr, RankDataMgr, WndDengXianWealfare, WndDxtResult } from '#late';
import type { DengxianRoleInfo } from '#types';
import { held, onStage, type Play, type Plays } from '#play';

const PET_CHIPS = 83000066;
const JUMP_TO = { [CLIMB.first]: JUMP.firstClimb, [CLIMB.second]: JUMP.secondClimb };
const FIRST_FLOOR = 6800000,
    SECOND_RUN = 6800100;
/** Saturday, when only the first run opens, and a Sunday. */
const EVENING = ['day 10', 'time 2101'];

const enter = async (p: Play, run: 1 | 2 = CLIMB.first) => {
    await p.until(() => DxtMgr.Ins.isShown(run));
    CfgOpFunc(JUMP_TO[run]);
    await p.until(() => BattleMgr.Ins.curMapData?.id === (run === CLIMB.first ? FIRST_FLOOR : SECOND_RUN), 30);
};

/** Taps a figure, and the button that then stands over it. */
async function challenge(p: Play, role: MapPlayerBase) {
    PlayerMainMgr.Ins.SetHeroPos(role.worldX - 60, role.worldY + 90);
    await p.wait(1000);
    // The idle chest is full by now, and says so.
    if (UIMgr.Ins.IsWndVisible(WND.confirm)) await p.confirm();
    await p.tapAt(...onStage(role, 40));
    await p.wait(300);
    await p.picture('asked');
    const { fightCtr } = role as unknown as { fightCtr: { parts: DengxianRoleInfo } },
        { btn_fight: button } = await p.until(() => fightCtr?.parts),
        { x, y } = button.localToGlobal(button.width / 2, button.height / 2);
    await p.tapAt(x, y);
}

const sample = (id: number, open?: () => unknown) => async (p: Play) => {
    await p.command('day 10');
    await p.command('time 2101');
    await enter(p);
    if (open) open();
    else ui.openFor(id);
};

export default {
    samples: {
        [WND.climbingBar]: { open: sample(WND.climbingBar, () => {}), spare: true },
        [WND.secondClimbingBar]: {
            spare: true,
            open: async p => {
                await p.command('day 10');
                await p.wait(600);
                // The second run opens on some days of the week.
                while (!FSB_OPEN_WEEK.includes(SerTimeMgr.Ins.ServerDate.getDay())) {
                    await p.command('day 1');
                    await p.wait(600);
                }
                await p.command('time 2101');
                await enter(p, CLIMB.second);
            },
        },
        [WND.climbingResult]: sample(WND.climbingResult, () => {
            WndDxtResult.Ins.setScore(20);
            // Without this the window tells how the last idle fight ended.
            BattleMgr.Ins.SetWinFlag(true);
            ui.openFor(WND.climbingResult);
        }),
        [WND.climbingOver]: sample(WND.climbingOver),
        [WND.climbingFloorAwards]: () => WndDengXianWealfare.Ins.OpenFor(FIRST_FLOOR + 3),
    },
    ways: {
        'a climber beats a boss and rises, by hand and by himself, and goes home when the run closes': {
            commands: EVENING,
            play: async p => {
                const badges = held(ITEM.climbShopCurrency),
                    bosses = DxtMapMonsMgr.Ins,
                    floor = () => BattleMgr.Ins.curMapData?.id;
                await p.tap(WND.chatBar, 'chat.expand');
                await enter(p);
                await p.reads('勝利升一層');
                await p.picture('first floor');
                // The column at the left makes room for the chat.
                await p.gone(WND.climbingBar, 'side_g');
                await p.tap(WND.chatBar, 'chat.expand');
                await p.shown(WND.climbingBar, 'side_g');
                p.equal(DxtMgr.Ins.bestPlayerID > 0, true, 'Somebody leads');
                await p.until(() => DxtPlayerMgr.Ins.getPlayMolel().length === 6);
                await p.wait(1500);
                await p.picture('floor');
                const [, free] = [...(bosses as unknown as { deqMons: Map<number, MapPlayerBase> }).deqMons].find(
                    ([id]) => bosses.getBossStatus(id) === CLIMB_BOSS.free,
                )!;
                await challenge(p, free);
                await p.shown(WND.climbingResult, 'winG', 30);
                await p.picture('won');
                await p.until(() => floor() === FIRST_FLOOR + 1, 20);
                p.equal(held(ITEM.climbShopCurrency) > badges, true, 'Badges won');
                await p.reads('第2層', WND.climbingBar);
                await p.gone(WND.climbingResult);
                CfgOpFunc(JUMP_TO[CLIMB.first]);
                BattleChgMapMgr.Ins.ChgMap(s_map.Ins.Query(200023)!);
                await p.wait(1000);
                p.equal(floor(), FIRST_FLOOR + 1, 'The floor after another entry');
                await p.tap(WND.climbingBar, 'Auto_fight');
                await p.tap(WND.climbingBar, 'floor');
                await p.reads('+20分', WND.climbingFloorAwards);
                await p.until(() => floor() === FIRST_FLOOR + 2, 60);
                await p.reads('+40分', WND.climbingFloorAwards);
                await p.close(WND.climbingFloorAwards);
                p.equal(p.part(WND.climbingBar, 'Auto_fight').selected, true, 'Still by himself');
                await p.tap(WND.climbingBar, 'Auto_fight');
                await p.tap(WND.climbingBar, 'RankBtn');
                await p.reads('積分：30', WND.eventRank);
                await p.wait(500);
                await p.picture('ranking');
                await p.tap(WND.eventRank, 'bt4');
                await p.wait(500);
                p.equal(Number.isInteger(RankDataMgr.Ins.getRankByType(RANK_TYPE.climbWeek)?.GetUserTop()), true, 'Place of the week');
                await p.picture('week awards');
                await p.close(WND.eventRank);
                await p.tap(WND.climbingBar, 'ach_round_g');
                await p.reads('累積60分', WND.climbingBar);
                await p.tap(WND.climbingBar, 'ach_round_g');
                await p.shown(WND.climbingGifts);
                await p.wait(500);
                await p.picture('goals');
                await p.close(WND.climbingGifts);
                await p.tap(WND.climbingBar, 'floor');
                await p.command('time 2115');
                await p.shown(WND.climbingOver, 'uname', 20);
                await p.until(() => !DxtMgr.Ins.curmapId, 20);
                await p.gone(WND.climbingFloorAwards);
                await p.wait(500);
                await p.picture('over');
                await p.tap(WND.climbingOver, 'close');
                await p.gone(WND.climbingBar);
            },
        },
        'who sleeps on a floor until the next day is led home': {
            commands: EVENING,
            play: async p => {
                await enter(p);
                await p.command('away 240');
                await p.shown(WND.climbingOver, '', 20);
                await p.until(() => BattleMgr.Ins.isNormalMap, 20);
                p.equal(DxtMgr.Ins.curmapId, 0, 'The floor in the morning');
            },
        },
        'who goes elsewhere before the floor has come can still enter': {
            commands: [...EVENING, 'guild 5'],
            play: async p => {
                const land = () => BattleMgr.Ins.mapType === ACT_TYPE.guildMap,
                    goToLand = async () => {
                        openGuild();
                        await p.tap(WND.guild, 'Family_map');
                        await p.until(land, 20, 'the land');
                    };
                await p.pauseFights();
                await goToLand();
                await p.until(() => BattleMgr.Ins.BackToNorMap(), 20);
                await p.until(() => BattleMgr.Ins.isNormalMap && !BattleMgr.Ins.getEnteringMap(), 20);
                p.withholdFiles(10);
                CfgOpFunc(JUMP_TO[CLIMB.first]);
                await p.until(() => DxtMgr.Ins.curmapId);
                await goToLand();
                await p.wait(10_000);
                await enter(p);
            },
        },
        'badges buy the chips of a whole pet, once a day': {
            commands: [`item ${ITEM.climbShopCurrency} 3000`],
            play: async p => {
                ui.openFor(WND.climbingStore);
                await p.tap(WND.climbingStore, 'bt_get');
                await p.shown(WND.climbingStore, 'sellout');
                await p.tap(WND.climbingStore, 'bt_get');
                await p.reads('已達購買上限');
                p.equal([held(ITEM.climbShopCurrency), held(PET_CHIPS)], [1800, 60], 'Badges, chips');
            },
        },
        'a player of the floor is run after and challenged; leaving asks first': {
            commands: ['day 14', 'time 2101'],
            play: async p => {
                // One run leads straight into the other.
                await enter(p);
                await p.shown(WND.climbingBar, 'leave');
                await enter(p, CLIMB.second);
                await p.shown(WND.secondClimbingBar, 'leave');
                await p.until(() => DxtPlayerMgr.Ins.getPlayMolel().length > 0);
                // A player who has left can't be fought, and the hero is free again.
                PlayerMainMgr.Ins.DoActImm(RUN_FOR.climbingPlayer, SECOND_RUN, 1);
                await p.until(() => !PlayerMainMgr.Ins.runDstType, 5, 'the refusal');
                await p.reads('對方已離開本層');
                p.equal(DxtMgr.Ins.CoolingIntervale, 0, 'The pause after a refusal');
                const [[, role]] = DxtPlayerMgr.Ins.getPlayMolel();
                role.SetAutoAct(false);
                role.CmdMgr.StopRun?.();
                await challenge(p, role);
                await p.until(() => BattleMgr.Ins.IsInBattle(), 20);
                await p.shown(WND.climbingResult, undefined, 40);
                await p.gone(WND.climbingResult);
                await p.tap(WND.secondClimbingBar, 'leave');
                await p.shown(WND.confirm);
                await p.confirm();
                await p.until(() => BattleMgr.Ins.isNormalMap, 20);
                p.equal(DxtMgr.Ins.curmapId, 0, 'The floor afterwards');
            },
        },
    },
} satisfies Plays;
