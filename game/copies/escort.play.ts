import { ATTR, BattleMgr, CfgOpFunc, ITEM, JUMP, ui, WND } from '#game';
import { CART, DartInfoMgr, ESCORT } from '#late';
import { held, type Play, type Plays } from '#play';

const mgr = () => DartInfoMgr.Ins;
const OPEN = ['level 70', 'time 1210'];

const [ALICE, BOB] = ['雲間<b>人', '山中過客'];

async function openEscort(p: Play): Promise<void> {
    await p.pauseFights();
    if (p.question()) await p.close(WND.confirm);
    p.game.CfgOpFunc(JUMP.escort);
    await p.shown(WND.escort);
}

const cartOf = (p: Play) => p.game.ui.callInsFn('DartInfoMgr', 'getDartInfo')!;

/** Sends a cart with more than two stops. */
async function sendCart(p: Play): Promise<void> {
    const refreshes = () => p.game.ui.callInsFn('DartInfoMgr', 'getAmountInfo')!.leftFreeRefreshAmount;
    await openEscort(p);
    await p.tap(WND.escort, 'qwyb');
    while (cartOf(p).qua < 2) {
        const left = refreshes();
        await p.tap(WND.escortCartChoice, 'sxpz');
        await p.until(() => refreshes() < left);
        // The button rests between two taps.
        await p.wait(1000);
    }
    await p.tap(WND.escortCartChoice, 'yunbiao');
    if (!cartOf(p).is_qua_max) await p.tap(WND.escortStartConfirm, 'yes');
    await p.shown(WND.escort, 'G2');
}

/** @param later what happens while the list stands open */
async function rob(p: Play, name: string, later?: () => Promise<unknown>): Promise<void> {
    await p.tap(WND.escort, 'bt_jiebiao0');
    await later?.();
    await p.tap((await p.row(WND.escortRobList, 'jiebiaolist', cart => cart.pName === name)).fight);
    await p.until(() => p.game.BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
    await p.wait(1000);
    p.game.BattleMgr.Ins.SkipBattle();
    await p.shown(WND.battleResult, '', 20);
    await p.picture(`result of ${p.account}`);
    await p.close(WND.battleResult);
    await p.shown(WND.escortRobList);
}

export default {
    samples: {
        [WND.escort]: { open: () => CfgOpFunc(JUMP.escort) },
        [WND.escortCartChoice]: () => ui.openFor(WND.escortCartChoice),
        [WND.escortStartConfirm]: () => ui.openFor(WND.escortStartConfirm),
        [WND.escortRobList]: async p => {
            // Each day has other carts.
            if (!mgr().isInTime()) {
                await p.command('time 1210');
                // Dots follow the clock every 20 seconds.
                await p.wait(20000, 500);
            }
            CfgOpFunc(JUMP.escortRob);
        },
        [WND.escortLog]: () => ui.openFor(WND.escortLog),
    },
    ways: {
        'a better cart is drawn and sent on its way; after the last stop it brings double money': {
            commands: OPEN,
            play: async p => {
                await openEscort(p);
                await p.picture('idle');
                await p.tap(WND.escort, 'qwyb');
                await p.tap(WND.escortCartChoice, 'sxpz');
                await p.until(() => mgr().getDartInfo().state === CART.refreshed);
                await p.picture('carts');
                await p.tap(WND.escortCartChoice, 'yunbiao');
                if (!mgr().getDartInfo().is_qua_max) {
                    await p.picture('question');
                    await p.tap(WND.escortStartConfirm, 'yes');
                }
                await p.until(() => mgr().getDartState() === ESCORT.moving);
                await p.wait(1500);
                await p.picture('on the road');
                await p.command('away 12');
                await p.until(() => mgr().canGetAward());
                const { money } = mgr().getDartInfo(),
                    before = held(ITEM.money);
                await p.lit(WND.escort, 'qwyb_flag');
                await p.tap(WND.escort, 'qwyb');
                await p.until(() => held(ITEM.money) > before);
                p.equal(held(ITEM.money) - before, 2 * money, 'The cart at noon');
                p.equal([mgr().getDartState(), mgr().getAmountInfo().leftDartAmont], [ESCORT.idle, 4], 'What is left');
            },
        },
        'one finish a day is free, the next is asked for; a cart goes on and can be collected when the hours have ended': {
            commands: ['level 70', 'time 1358'],
            play: async p => {
                await sendCart(p);
                await p.tap(WND.escort, 'zjwc');
                await p.until(() => mgr().canGetAward());
                const cart = p.part(WND.escort, 'player_g'),
                    { x } = cart;
                await p.wait(1000);
                p.equal(cart.x, x, 'Where the cart has arrived');
                await p.tap(WND.escort, 'qwyb');
                await p.until(() => !mgr().canGetAward());
                await p.gone(WND.drawResult, '', 20);
                await sendCart(p);
                await p.command('time 1400');
                await p.wait(1000);
                await p.picture('after the hours');
                const [money, premium, cost] = [held(ITEM.money), held(ITEM.premiumMoney), mgr().oneKeyCost];
                await p.tap(WND.escort, 'zjwc');
                await p.reads(`${cost}元寶`, WND.confirm);
                await p.picture('question');
                await p.confirm();
                await p.until(() => mgr().canGetAward());
                p.equal(premium - held(ITEM.premiumMoney), cost, 'The price');
                await p.tap(WND.escort, 'qwyb');
                await p.until(() => held(ITEM.money) > money);
            },
        },
        'a cart is robbed': {
            commands: OPEN,
            play: async p => {
                await openEscort(p);
                await p.tap(WND.escort, 'bt_jiebiao0');
                const row = await p.row(WND.escortRobList, 'jiebiaolist'),
                    before = held(ITEM.money);
                await p.picture('prey');
                await p.tap(row.fight);
                await p.until(() => mgr().getAmountInfo().leftRobAmount === 9);
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                await p.wait(1000);
                BattleMgr.Ins.SkipBattle();
                await p.until(() => held(ITEM.money) > before, 20, 'the loot');
                await p.picture('result');
            },
        },
        'two players meet on the road: what one takes the other loses, and the weaker is driven off': {
            commands: OPEN,
            second: { role: 'novice', commands: ['level 70'] },
            play: async p => {
                const bob = await p.secondPlayer();
                for (const player of [bob, p]) await sendCart(player);
                await p.until(() => mgr().getDartDummyInfos()[0].idPlayer === bob.game.ownAttr(ATTR.id), 5, 'his cart on the road');
                const [load, before] = [cartOf(bob).money, held(ITEM.money)];
                // The other player's cart passes a stop while the list stands open.
                await rob(p, BOB, async () => {
                    await p.command('away 1');
                    await p.until(() => mgr().getDartInfo().circleNum === 1);
                });
                // The other player hears of the robbery at his cart's next stop.
                await p.command('away 1');
                await bob.reads('被劫1次', WND.escort);
                const lost = load - cartOf(bob).money;
                p.equal([held(ITEM.money) - before, lost > 0], [lost, true], 'The loot');
                p.equal(
                    mgr()
                        .getRobInfos()
                        .some(it => it.pName === BOB),
                    false,
                    'His cart may be robbed again',
                );
                await bob.picture('robbed');

                await rob(bob, ALICE);
                for (const [player, line] of [
                    [bob, `被${ALICE}打劫`],
                    [p, `${BOB}打劫你的`],
                ] as const) {
                    await player.close(WND.escortRobList);
                    await openEscort(player);
                    await player.tap(WND.escort, 'bt_jiebiao1');
                    await player.reads(line, WND.escortLog);
                    await player.picture(`log of ${player.account}`);
                }
                p.equal(cartOf(p).robbedAmount, 0, 'Robberies of the stronger');
            },
        },
    },
} satisfies Plays;
