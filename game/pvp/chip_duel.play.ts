/*
 * Plays the chip duel through its windows and compares what they show with `ChipPKMgr` and the
 * player's amounts. Commands set the clock and the battle power, which decides who wins, and send
 * the player away so that rivals can strike. One way spends the fights, reloads and goes on from
 * the state left behind; the other follows the chips through a win, a loss and a retake. Results
 * arrive with a delay, so most checks first wait for the state that they need.
 */
import { ATTR, CHIP_PK_CFG, Flag, FLAG, ITEM, MINUTE_MS, ui, VQComAttrMgr, WND } from '#game';
import { CHIP_DOT, CHIP_LOG, ChipPKMgr } from '#late';
import type { Play, Plays } from '#play';

const mgr = () => ChipPKMgr.Ins;
/**
 * Counts the type that is selected now, so two readings can be compared only while the selection
 * stays the same.
 */
const chips = () => VQComAttrMgr.Ins.QueryAmount(mgr().selectedCardType);

/**
 * Takes the award if the result shows one and leaves by exit otherwise, so it gets through a win
 * and a defeat alike.
 */
async function finishBattle(p: Play): Promise<void> {
    await p.shown(WND.battleResult, '', 180);
    await p.picture('result');
    await p.tap(WND.battleResult, p.isShown(WND.battleResult, 'award') ? 'award' : 'exit');
}

/** The window asks each minute what was lost. */
const looksAgain = (p: Play) => p.wait(MINUTE_MS, 1000);

export default {
    samples: {
        [WND.chipDuelChoice]: () => ui.openFor(WND.chipDuelChoice, mgr().selectedCardType, () => {}),
        [WND.chipDuelPeek]: () => ui.openFor(WND.chipDuelPeek),
        // Beaten rivals strike back meanwhile.
        [WND.chipDuel]: { mayDiffer: ['pk_log_btn_flag'] },
        [WND.chipDuelLog]: { mayBeEmpty: true, mayDiffer: ['else_log_flag'] },
    },
    ways: {
        'fights come back into the open window, and lost chips wait also for who logs in in the hours of rest': {
            role: 'veteran',
            play: async p => {
                await p.pauseFights();
                await p.command('time 0425', `attr ${ATTR.battlePower} 9000000`);
                ui.openFor(WND.chipDuel);
                await p.until(() => mgr().hasMatched());
                await p.wait(2000);
                await p.tap(WND.chipDuel, 'onekey');
                await p.until(() => mgr().leftFightTimes === 0);
                await p.command('away 5');
                await looksAgain(p);
                await p.until(() => mgr().canRetakeAny());
                // Power falls from 9000000 to 100, so that the duels after the reload are lost.
                await p.command(`attr ${ATTR.battlePower} 100`, 'time 0530');
            },
            // Relies on the clock that `play` left at 0530: the fights used up at 0425 still read
            // 0/5, and at 0730 one is back, 1/5.
            afterReload: async p => {
                await p.pauseFights();
                ui.openFor(WND.chipDuel);
                await p.tap(WND.chipDuel, 'onekey');
                await p.reads('為休整時間');
                await p.tap(WND.chipDuel, 'qiangduo');
                await p.reads('0/5', WND.chipDuelPeek);
                await p.command('time 0730', `attr ${ATTR.battlePower} 100`);
                await p.reads('1/5', WND.chipDuelPeek);
                await p.until(() => mgr().canRetakeAny());
                await p.close(WND.chipDuelPeek);
                await p.tap(WND.chipDuel, 'onekey');
                await p.reads('爭奪全部落敗');
                // A lost duel shows ways to get stronger, not an empty award.
                await p.tap(WND.chipDuel, 'qiangduo');
                await p.tap(WND.chipDuelPeek, 'd1.bth_lq');
                await p.tap(WND.confirmWithCheckBox, 'Btn_Yes');
                // Taps exit by name, because `finishBattle` would also accept an award.
                await p.tap(WND.battleResult, 'exit');
                await p.shown(WND.chipDuel);
            },
        },

        'a chip is chosen, won from a rival, lost again and taken back': {
            role: 'veteran',
            play: async p => {
                await p.pauseFights();
                // Wins every fight
                await p.command(`attr ${ATTR.battlePower} 9000000`);
                ui.openFor(WND.chipDuel);
                await p.until(() => mgr().hasMatched());
                const first = mgr().selectedCardType;
                await p.tap(WND.chipDuel, 'change');
                await p.tap((await p.row(WND.chipDuelChoice, 'list', 0)).g_2.qd);
                // `hasMatched` may still hold for the old type, so the change is awaited too. Row
                // 0 must therefore offer another type than `first`, or this wait can't end.
                await p.until(() => mgr().selectedCardType !== first && mgr().hasMatched());
                await p.wait(700);
                await p.picture('search');
                await p.wait(1500);
                await p.tap(WND.chipDuel, 'my_buzhen1');
                await p.shown(WND.chipDuelFormation);
                await p.close(WND.chipDuelFormation);
                // Read after the change of type, since `chips` follows the selection.
                const before = chips(),
                    free = mgr().leftFightTimes;
                await p.tap(WND.chipDuel, 'qiangduo');
                // The name reads 尋找中 until a rival is found, and the picture should show the
                // rival.
                await p.until(() => p.part(WND.chipDuelPeek, 'else_name').text !== '尋找中');
                await p.picture('peek');
                await p.tap(WND.chipDuelPeek, 'd1.bth_lq');
                await finishBattle(p);
                await p.shown(WND.chipDuel);
                await p.until(() => chips() > before);
                p.equal(mgr().leftFightTimes, free - 1);

                const won = chips();
                await p.command('away 1');
                await looksAgain(p);
                await p.until(() => chips() < won && mgr().canRetakeAny());
                await p.tap(WND.chipDuel, 'pk_log_btn');
                await p.reads('發起了爭奪', WND.chipDuelLog);
                await p.tap(WND.chipDuelLog, 'else_log');
                await p.picture('lost');
                await p.tap((await p.row(WND.chipDuelLog, 'list1', 0)).get);
                await finishBattle(p);
                // The retake must restore exactly what was lost: say from 12 down to 11 and back
                // to 12.
                await p.until(() => chips() === won && !mgr().canRetakeAny());
                p.equal(mgr().getLogs(CHIP_LOG.defences).length, 1);
                await p.shown(WND.chipDuelLog);
                await p.close(WND.chipDuelLog);

                const money = VQComAttrMgr.Ins.QueryAmount(ITEM.giftMoney),
                    rival = mgr().pkInfo.matchedUID;
                await p.tap(WND.chipDuel, 'reflash');
                // The price is compared only once the new rival is in, so a refresh that is still
                // under way can't spoil the sum.
                await p.until(() => mgr().pkInfo.matchedUID !== rival);
                p.equal(VQComAttrMgr.Ins.QueryAmount(ITEM.giftMoney), money - CHIP_PK_CFG.refresh_cost[1]);
                await p.wait(2000);
                // Power is still 9000000, so the remaining fights are won together and end in an
                // award window instead of the message of defeat.
                await p.tap(WND.chipDuel, 'onekey');
                await p.shown(WND.drawResult);
                p.equal(mgr().leftFightTimes, 0);
                await p.until(() => !Flag.Get(FLAG.chipPK, CHIP_DOT.fight));
            },
        },
    },
} satisfies Plays;
