import { BattleMgr, CfgOpFunc, ITEM, JUMP, ui, WND } from '#game';
import { CART, DartInfoMgr, ESCORT } from '#late';
import { held, type Play, type Plays } from '#play';

const mgr = () => DartInfoMgr.Ins;
const OPEN = ['level 70', 'time 1210'];

async function openEscort(p: Play): Promise<void> {
    await p.pauseFights();
    if (p.question()) await p.close(WND.confirm);
    CfgOpFunc(JUMP.escort);
    await p.shown(WND.escort);
}

export default {
    samples: {
        [WND.escort]: { open: () => CfgOpFunc(JUMP.escort) },
        [WND.escortCartChoice]: () => ui.openFor(WND.escortCartChoice),
        [WND.escortStartConfirm]: () => ui.openFor(WND.escortStartConfirm),
        [WND.escortRobList]: async p => {
            await p.command('time 1210');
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
                p.equal([mgr().getDartState(), mgr().getAmountInfo().leftDartAmont], [ESCORT.idle, 2], 'What is left');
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
    },
} satisfies Plays;
