import { UIMgr } from '#core';
import {
    Flag,
    FLAG,
    GMPkFormationMgr,
    MsgVXBranch,
    TROOP,
    TRUP_TYPE2FORM_TYPES,
    ui,
    UIFlyWndMgr,
    VQCardInfoMgr,
    VQTrupFormationMgr,
    WND,
} from '#game';
import { TroopDraftMgr, TROOP_OVERVIEW, WndMsbPkUnitsAdj } from '#late';
import type { Play, Plays } from '#play';

const TYPES = TRUP_TYPE2FORM_TYPES[TROOP.serverWar]!;
const GODS = [24000001, 24000002, 24000003, 24000004, 24000005];
const PETS = [3000054, 3000058];
/** A simulated player of the other server. */
const RIVAL = 900002030;

const params = () => VQTrupFormationMgr.Ins.getParamInfo(TROOP.serverWar)!;
const team = (type: number) => GMPkFormationMgr.Ins.getGloryData(type)?.gmArr ?? [];

async function save(p: Play): Promise<void> {
    // A toast that still shows isn't shown once more.
    await p.until(() => !UIFlyWndMgr.Ins.numChildren);
    await p.tap(WND.multiTeamSetup, 'bt_btl');
    await p.reads('陣容已儲存');
}

export default {
    samples: {
        [WND.multiTeamSetup]: () => ui.openFor(WND.multiTeamSetup, TROOP_OVERVIEW, TROOP.serverWar),
        [WND.multiTeamOverview]: () => ui.openFor(WND.multiTeamSetup, TROOP_OVERVIEW, TROOP.godTrial),
        [WND.multiTeamEditor]: () => ui.openFor(WND.multiTeamSetup, 2, TROOP.serverWar),
        [WND.multiTeamPeek]: () => ui.openFor(WND.multiTeamPeek, 0, RIVAL, 2),
        // The window shows what the last battle has won.
        [WND.multiTeamResult]: {
            mayBeEmpty: true,
            open: () => UIMgr.Ins.OpenWindow(WND.multiTeamResult),
            mayDiffer: ['award_list1', 'award'],
        },
    },
    ways: {
        'three teams are arranged: a card changes its team, two teams their order, and another one hides': {
            role: 'veteran',
            play: async p => {
                await p.pauseFights();
                // The records come only after the first change.
                await p.whileSlow(async () => {
                    ui.openFor(WND.multiTeamSetup, TROOP_OVERVIEW, TROOP.serverWar);
                    await p.tap(WND.multiTeamOverview, 'change0');
                });
                await p.until(() => params() && TYPES.every(type => team(type).length));
                await p.wait(500);
                await p.picture('overview');
                const [second, first] = TYPES,
                    [moved] = team(first);
                await p.tap(WND.multiTeamSetup, 'bt2');
                await p.picture('editor');
                const isMoved = (it: { cardInfo: { ID: number } }) => it.cardInfo.ID === moved;
                await p.tap(await p.row(WND.multiTeamEditor, 'gm_component.list1', isMoved));
                await p.tap(WND.multiTeamSetup, 'bt3');
                await p.tap(await p.row(WND.multiTeamEditor, 'gm_component.list1', it => team(second)[0] === it.cardInfo.ID));
                await p.tap(await p.row(WND.multiTeamEditor, 'gm_component.list1', isMoved));
                await p.tap(WND.multiTeamSetup, 'bt1');
                await p.tap(WND.multiTeamOverview, 'team3.unshow_bt');
                await save(p);
                await p.until(() => team(second).includes(moved) && !team(first).includes(moved));
                p.equal([params().OrderMap[1], params().GetHiddenInfo(TYPES[2])], [first, true]);
                await p.picture('saved');
                p.equal(TroopDraftMgr.Ins.of(TROOP.serverWar).hidden, TYPES[2]);
            },
            afterReload: async p => {
                const isStored = (...orders: number[]) => p.equal([params().orders, params().hides], [orders, [0, 0, 1]]);
                await p.pauseFights();
                await p.whileSlow(async () => {
                    ui.openFor(WND.multiTeamSetup, TROOP_OVERVIEW, TROOP.serverWar);
                    await p.tap(WND.multiTeamSetup, 'bt2');
                });
                await p.until(() => params() && TYPES.every(type => team(type).length));
                await p.wait(500);
                await save(p);
                isStored(2, 1, 3);
                // A save whose answer was lost is made once more.
                for (const [tab, ...orders] of [['bt2', 3, 1, 2] as const, ['bt1', 2, 1, 3] as const]) {
                    await p.tap(WND.multiTeamSetup, 'bt1');
                    await p.tap(WND.multiTeamOverview, 'change1');
                    await p.tap(WND.multiTeamSetup, tab);
                    await p.silenceServer();
                    await p.tap(WND.multiTeamSetup, 'bt_btl');
                    await p.dropConnection();
                    await p.tap(WND.connectionLost, 'Btn_Yes');
                    await p.gone(WND.connectionLost);
                    await p.wait(1000);
                    await save(p);
                    isStored(...orders);
                }
            },
        },

        'a tab leads to the right team when the order comes late, also over a window that shows it': async p => {
            await p.pauseFights();
            await p.whileSlow(async () => {
                MsgVXBranch.AskSetTrupFightOrder(TROOP.serverWar, 213).send();
                ui.openFor(WND.multiTeamPeek, 0, RIVAL, 2);
                await p.tap(WND.multiTeamPeek, 'bt1');
                await p.tap(WND.multiTeamSetup, 'bt2');
            });
            await p.until(() => WndMsbPkUnitsAdj.Ins.formType === TYPES[1]);
        },

        'a team whose pet takes the last place asks for no more gods': {
            role: 'novice',
            commands: ['level 62', ...GODS.map(god => `card ${god}`), 'card 3000054'],
            play: async p => {
                const [type] = TYPES,
                    isLit = () => !!Flag.Get(FLAG.gmBattle, type),
                    lineup = () => TroopDraftMgr.Ins.of(TROOP.serverWar).lineupOf(type)!;
                await p.pauseFights();
                ui.openFor(WND.multiTeamSetup, 2, TROOP.serverWar);
                await p.tap(WND.multiTeamEditor, 'bth_cw');
                await p.tap(await p.row(WND.multiTeamEditor, 'pet_component.list1'));
                await p.tap(WND.multiTeamEditor, 'bth_zs');
                await p.until(isLit);
                while (lineup().nextFree)
                    await p.tap(await p.row(WND.multiTeamEditor, 'gm_component.list1', it => !lineup().has(it.cardInfo)));
                await save(p);
                await p.until(() => team(type).length > 1 && !isLit());
                p.equal(lineup().placed.length < GODS.length, true, 'A god is left');
                // The pets of the next team follow without another tap.
                await p.tap(WND.multiTeamEditor, 'bth_cw');
                await p.tap(WND.multiTeamSetup, 'bt3');
                await p.shown(WND.multiTeamEditor, 'pet_component');
            },
        },

        'teams that are saved one after the other all keep their gods': {
            role: 'novice',
            commands: ['level 80', ...GODS.map(god => `card ${god}`)],
            play: async p => {
                await p.pauseFights();
                ui.openFor(WND.multiTeamSetup, TROOP_OVERVIEW, TROOP.serverWar);
                for (const [tab, gods] of [
                    ['bt2', GODS.slice(0, 2)],
                    ['bt3', GODS.slice(2, 4)],
                ] as const) {
                    await p.tap(WND.multiTeamSetup, tab);
                    for (const god of gods)
                        await p.tap(await p.row(WND.multiTeamEditor, 'gm_component.list1', it => it.cardInfo.TypeID === god));
                    await save(p);
                    await p.wait(1000);
                    await p.picture(tab);
                }
                const counts = () => TYPES.map(type => GMPkFormationMgr.Ins.getGloryData(type)?.getInBattleGMNum());
                p.equal(counts(), [2, 2, 0]);
            },
        },

        'a team shows the gods and pets of a save that is answered only after it has opened again': {
            role: 'novice',
            commands: ['level 110', ...GODS.map(god => `card ${god}`), `card ${PETS[1]}`],
            play: async p => {
                const [type] = TYPES,
                    stored = () => GMPkFormationMgr.Ins.getGloryData(type),
                    placed = () => (stored()?.gmArr ?? []).map(uid => VQCardInfoMgr.Ins.GetCardInfoById(uid)?.TypeID),
                    open = () => ui.openFor(WND.multiTeamSetup, 2, TROOP.serverWar),
                    choose = async (n: number) => {
                        for (const [tab, list, card] of [
                            ['bth_zs', 'gm_component.list1', GODS[n]],
                            ['bth_cw', 'pet_component.list1', PETS[n]],
                        ] as const) {
                            await p.tap(WND.multiTeamEditor, tab);
                            await p.tap(await p.row(WND.multiTeamEditor, list, it => it.cardInfo.TypeID === card));
                        }
                    };
                await p.pauseFights();
                open();
                await p.until(stored);
                await choose(0);
                await p.whileSlow(async () => {
                    await p.tap(WND.multiTeamSetup, 'bt_btl');
                    await p.close(WND.multiTeamSetup);
                    open();
                    // The player still sees the old team, so this choice doesn't count.
                    await choose(1);
                    await p.tap(WND.multiTeamSetup, 'bt_btl');
                    await p.reads('陣容載入中');
                });
                await p.until(() => placed().length === 2);
                await p.wait(1000);
                await save(p);
                await p.wait(1000);
                p.equal(placed().sort(), [GODS[0], PETS[0]].sort());
            },
        },

        'the towers of the trial lead to their teams': async p => {
            await p.pauseFights();
            ui.openFor(WND.trialTower);
            await p.tap(WND.trialTower, 'wdzr');
            await p.shown(WND.multiTeamOverview, 'team1');
            p.equal(p.isShown(WND.multiTeamOverview, 'team2'), false);
            await p.tap(WND.multiTeamSetup, 'bt2');
            await p.shown(WND.multiTeamEditor);
        },
    },
} satisfies Plays;
