import { ITEM, TreasureBoxMgr, ui, WND } from '#game';
import { WndTreasureBox } from '#late';
import { held, hold, type Plays } from '#play';

const [SLEEPING, GILDED] = [8006, 8008];

export default {
    samples: {
        [WND.treasureBox]: async p => {
            const isSlotFree = !TreasureBoxMgr.Ins.IsOpen(1);
            await hold(p, SLEEPING, isSlotFree ? 3 : 2);
            await hold(p, GILDED, 2);
            WndTreasureBox.Ins.show();
            if (isSlotFree) await p.tap((await p.row(WND.treasureBox, 'list')).bt);
        },
    },
    ways: {
        'a box waits for its hour, and money opens another at once': async p => {
            await p.pauseFights();
            await p.command(`item ${SLEEPING} 2`);
            ui.openFor(WND.relationsHub);
            await p.lit(WND.relationsHub, 'bao_xiang_flag');
            await p.tap(WND.relationsHub, 'bt_bao_xiang');
            await p.tap((await p.row(WND.treasureBox, 'list')).bt);
            await p.until(() => TreasureBoxMgr.Ins.IsOpen(1));
            await p.picture('waits');
            const money = held(ITEM.premiumMoney);
            await p.tap(WND.treasureBox, 'slot1.bt');
            await p.confirm();
            await p.until(() => !TreasureBoxMgr.Ins.IsOpen(1));
            p.equal(money - held(ITEM.premiumMoney), 100, 'The price of an hour');
            await p.tap((await p.row(WND.treasureBox, 'list')).bt);
            await p.until(() => TreasureBoxMgr.Ins.IsOpen(1));
            await p.command('away 61');
            await p.until(() => TreasureBoxMgr.Ins.CanGet(1));
            await p.lit(WND.treasureBox, 'slot1.flag');
            await p.tap(WND.treasureBox, 'slot1.bt');
            await p.until(() => !TreasureBoxMgr.Ins.IsOpen(1));
            p.equal(held(SLEEPING), 0);
            await p.tap(WND.treasureBox, 'slot2.bt');
            await p.shown(WND.petCard);
        },
    },
} satisfies Plays;
