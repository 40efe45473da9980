import { UIMgr } from '#core';
import { ATTR, BattleMgr, HALL_TAB, hasUseOfReset, ITEM, SHOP, shopResetsLeft, ui, WND } from '#game';
import { MINE_ACT_TYPE, MineMgr, MsgVX4, s_mine_battle } from '#late';
import { held, payRisingPrice, type Play, type Plays } from '#play';

/** The 25th day, on which the mines open. */
const OPEN = ['day 24'];
const FIGHTS = ['bt_btl', 'bt_qx', 'fs_qx', 'bt_zl'];

const own = () => MineMgr.Ins.getMyMineID();
const mineAt = (pos: number) => MineMgr.Ins.getMineInfo(s_mine_battle.getMineID(1, pos));
const POSITIONS = [1, 2, 3, 4, 5, 6, 7, 8, 9];

/** The card of a mine in the first area that nobody holds. */
const freeCard = () => `ks${POSITIONS.find(pos => !mineAt(pos))}`;
/** The cards of the rivals' mines, the weakest first. */
function rivalCards(): string[] {
    const rivals = POSITIONS.filter(pos => mineAt(pos) && !mineAt(pos)!.isFamilyMine);
    return rivals.sort((a, b) => mineAt(a)!.nBattlePower - mineAt(b)!.nBattlePower).map(pos => `ks${pos}`);
}

async function openMines(p: Play): Promise<void> {
    await p.pauseFights();
    if (p.question()) await p.close(WND.confirm);
    await p.tap(WND.bottomBar, 'btCity');
    await p.tap(WND.mainCity, 'gmkm');
    await p.until(() => MineMgr.Ins.getMineInfo(101));
}

/** Skips the battles of a fight, and leaves its result. */
async function finishFight(p: Play): Promise<void> {
    for (let n = 0; n < 3; n++) {
        await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
        await p.wait(1000);
        BattleMgr.Ins.SkipBattle();
        await p.wait(500);
    }
    await p.shown(WND.mineResult, '', 20);
    await p.picture('result');
    await p.tap(WND.mineResult, 'award');
    await p.shown(WND.mineDetail);
}

export default {
    samples: {
        [WND.minePrivilege]: async p => {
            await p.command('merge 0');
            ui.openFor(WND.welfareHall, HALL_TAB.minePrivilege);
        },
        [WND.mineMap]: {
            open: async p => {
                await p.command('merge 0');
                ui.openFor(WND.mineMap);
            },
            quiet: ['bg'],
        },
        [WND.mineDetail]: { open: () => ui.openFor(WND.mineDetail, 102, MINE_ACT_TYPE.occupy), spare: FIGHTS },
        [WND.mineLogs]: () => ui.openFor(WND.mineLogs),
        [WND.mineRank]: () => ui.openFor(WND.mineRank),
        [WND.mineShop]: () => ui.openFor(WND.mineShop),
        [WND.mineResult]: {
            mayBeEmpty: true,
            open: () => (MineMgr.Ins.setOnBattle(0, MINE_ACT_TYPE.rob), UIMgr.Ins.OpenWindow(WND.mineResult)),
            // These are the awards of the last battle.
            mayDiffer: ['award_list1'],
        },
    },
    ways: {
        'a free mine is occupied from its guard, and yields after an hour; what it yields is spent': {
            commands: OPEN,
            play: async p => {
                await openMines(p);
                await p.picture('map');
                await p.tap(WND.mineMap, `${freeCard()}.k`);
                await p.picture('guard');
                await p.tap(WND.mineDetail, 'bt_zl');
                await finishFight(p);
                p.equal(s_mine_battle.getAreaID(own()), 1, 'The area of the own mine');
                await p.picture('own');
                // The end of the cool-down costs much, and nobody fights for his own mine.
                const money = held(ITEM.premiumMoney);
                MsgVX4.askMineBattleCleanCdReq(MINE_ACT_TYPE.occupy, own()).send();
                await p.reads('目前無法這麼做');
                p.equal(held(ITEM.premiumMoney), money, 'Money');
                const before = held(ITEM.mineCurrency);
                await p.command('away 61');
                await p.lit(WND.mineDetail, 'sq_flag');
                await p.tap(WND.mineDetail, 'bt_sq');
                await p.until(() => held(ITEM.mineCurrency) > before);
                await p.dark(WND.mineDetail, 'sq_flag');
                const collected = held(ITEM.mineCurrency);
                await payRisingPrice(p, WND.mineDetail, 'bt_js', 'js_item_num');
                await p.until(() => held(ITEM.mineCurrency) > collected);
                await p.tap(WND.mineDetail, 'close');
                await p.tap(WND.mineMap, 'kssd');
                // A refresh brings back what was bought, and nothing else.
                await p.command(`attr ${ATTR.vipLevel} 1`);
                await p.dark(WND.mineShop, 'play_flag');
                await p.tap(await p.row(WND.mineShop, 'list'));
                await p.tap(WND.buyQuantity, 'buy');
                await p.lit(WND.mineShop, 'play_flag');
                await p.picture('shop');
                await p.tap(WND.mineShop, 'get_new');
                await p.until(() => !hasUseOfReset(SHOP.mine));
                p.equal(shopResetsLeft(SHOP.mine), 0, 'Refreshes that are left');
                await p.tap(WND.mineShop, 'close');
                await p.tap(WND.mineMap, 'ghzl');
                await p.tap(WND.mineLogs, 'log3');
                await p.picture('log');
                await p.tap(await p.row(WND.mineLogs, 'list').then(row => row.go));
                await p.tap(WND.mineMap, 'bt_rank');
                await p.picture('ranking');
                await p.tap(WND.mineRank, 'pm2');
                await p.picture('awards');
            },
        },
        'a rival is robbed, and then driven out of his mine': {
            // By then each holder has mined for more than an hour.
            commands: ['level 170', ...OPEN, 'away 70'],
            play: async p => {
                await openMines(p);
                const cards = rivalCards(),
                    [card] = cards;
                // Only the mine that was tapped last shows what can be done.
                for (const it of [...cards, card]) {
                    await p.tap(WND.mineMap, `${it}.k`);
                    await p.wait(300);
                    p.equal(
                        cards.filter(other => p.part(WND.mineMap, `${other}.group`).alpha),
                        [it],
                        'The cards with buttons',
                    );
                }
                await p.picture('choice');
                await p.tap(WND.mineMap, `${card}.qd`);
                await p.picture('rob');
                await p.tap(WND.mineDetail, 'bt_btl');
                await p.tap(WND.confirmWithCheckBox, 'Btn_Yes');
                await finishFight(p);
                p.equal([MineMgr.Ins.getRobTimes(), held(ITEM.mineCurrency) > 0], [1, true], 'Robberies and their gain');
                await p.tap(WND.mineDetail, 'close');
                await p.tap(WND.mineMap, `${card}.k`);
                await p.tap(WND.mineMap, `${card}.qx`);
                await p.tap(WND.mineDetail, 'bt_qx');
                await finishFight(p);
                p.equal(p.isShown(WND.mineDetail, 'empty'), true, 'The free mine');
                await p.picture('free again');
                await p.tap(WND.mineDetail, 'close');
                await p.tap(WND.mineMap, 'ghzl');
                await p.tap(WND.mineLogs, 'log4');
                await p.row(WND.mineLogs, 'list', log => log.u8AtkType === MINE_ACT_TYPE.expel);
            },
        },
    },
} satisfies Plays;
