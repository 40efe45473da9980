import { BattleMgr, CfgOpFunc, ITEM, JUMP, ui, WND } from '#game';
import { BossDigMgr, BossFightMgr, getBossLeftAmount, sendFightPurchase } from '#late';
import { held, type Plays } from '#play';

const TYPE = 53;
/** In the fourth round, from half past eleven on. */
const BOSS = 5300033;
const ROUND_4 = 'time 1131';

export default {
    samples: {
        [WND.worldBossBoard]: { open: () => CfgOpFunc(JUMP.worldBoss), quiet: ['bg'] },
        [WND.worldBossDetail]: () => ui.openFor(WND.worldBossDetail, BOSS),
        [WND.bossDig]: () => ui.openFor(WND.bossDig, BOSS),
    },
    ways: {
        'a world boss is fought in its round, and the result leads back to it': {
            commands: [ROUND_4, `bosshealth ${BOSS} 100`],
            play: async p => {
                await p.pauseFights();
                await p.confirm();
                await p.visit('BOSS');
                await p.shown(WND.worldBossBoard);
                await p.picture('board');
                await p.tap(WND.worldBossBoard, 'mj4.bg');
                await p.shown(WND.worldBossDetail, 'bt_fight');
                await p.picture('detail');
                const fights = getBossLeftAmount(TYPE);
                await p.tap(WND.worldBossDetail, 'bt_fight');
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                await p.wait(1500);
                await p.picture('battle');
                BattleMgr.Ins.SkipBattle();
                await p.gone(WND.battleResult, '', 30);
                await p.shown(WND.worldBossDetail);
                await p.until(() => getBossLeftAmount(TYPE) === fights - 1, 5, 'one fight less');
                await p.tap(WND.worldBossDetail, 'bt_rank');
                await p.shown(WND.bossDamageRank);
                // The player leads the ranking when the boss's time is over.
                await p.command('time 1141');
                await p.wait(60000, 500);
                ui.openFor(WND.mail);
                await p.reads('首領首位獎勵', WND.mail);
            },
        },
        'the open window follows the last minute of a fight, and dots lead to the round where the player may dig': {
            commands: ['time 1139', `bosshealth ${BOSS} 50`],
            play: async p => {
                await p.confirm();
                await p.visit('BOSS');
                await p.tap(WND.worldBossBoard, 'mj4.bg');
                await p.reads('秒', WND.worldBossDetail);
                await p.wait(60000, 500);
                await p.reads('100%', WND.worldBossDetail);
                await p.reads('傷害排行', WND.worldBossDetail);
                await p.close(WND.worldBossDetail);
                await p.command(`bosshealth ${BOSS} 0`);
                await p.tap(WND.worldBossBoard, 'bt_right');
                await p.lit(WND.worldBossBoard, 'left_flag');
            },
        },
        'where a boss has fallen the player digs once': {
            commands: [ROUND_4, `bosshealth ${BOSS} 0`],
            play: async p => {
                await p.confirm();
                CfgOpFunc(JUMP.worldBoss);
                await p.until(() => BossFightMgr.Ins.getFightInfo(BOSS).is_dead);
                await p.tap(WND.worldBossBoard, 'mj4.wb1');
                const money = held(ITEM.premiumMoney);
                await p.shown(WND.bossDig);
                await p.command(`bosshealth ${BOSS} 100`);
                await p.tap(WND.bossDig, 'Btn_Yes');
                await p.reads('首領已再次現身');
                await p.command(`bosshealth ${BOSS} 0`);
                await p.tap(WND.worldBossBoard, 'mj4.wb1');
                await p.tap(WND.bossDig, 'Btn_Yes');
                await p.until(() => !BossDigMgr.Ins.canDig(BOSS));
                p.equal(held(ITEM.premiumMoney), money - 50, 'Money');
            },
        },
        'fights that were paid outlast midnight, each day anew': async p => {
            const left = () => getBossLeftAmount(TYPE),
                before = left();
            sendFightPurchase(TYPE);
            await p.until(() => left() > before);
            const withPaid = left();
            for (const day of ['first', 'second']) {
                await p.command('day');
                await p.wait(1000);
                p.equal(left(), withPaid, `Fights of the ${day} day`);
            }
        },
    },
} satisfies Plays;
