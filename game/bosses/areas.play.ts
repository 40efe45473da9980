import { UIMgr } from '#core';
import { AchieveMgr, ACT_TYPE, BattleMgr, CfgOpFunc, COPY_TAB, GOAL, ITEM, JUMP, ownAttr, ATTR, RANK_TYPE, s_map, ui, WND } from '#game';
import { BossInfoMgr, getBossLeftAmount, HuntBossMgr, openDamageRank } from '#late';
import { held, hold, type Play, type Plays } from '#play';

const TYPE = ACT_TYPE.areaBoss;
/** A boss in the middle of the list, and the highest. */
const BOSS = 600005,
    HIGHEST = 600012;
const REVIVAL_TICKET = 12;

/** Sees the fight and its result through. */
async function finishHunt(p: Play): Promise<void> {
    await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
    await p.wait(1500);
    BattleMgr.Ins.SkipBattle();
    await p.shown(WND.huntResult, 'award', 20);
    await p.wait(800);
    await p.picture('result');
    await p.tap(WND.huntResult, 'award');
}

async function openAreas(p: Play): Promise<void> {
    ui.openFor(WND.worldMap);
    await p.tap(WND.worldMap, 'rb2');
}

export default {
    samples: {
        [WND.bossHall]: () => ui.openFor(WND.activityMapHub, COPY_TAB.personalBoss),
        [WND.areaBossDetail]: () => ui.openFor(WND.areaBossDetail, TYPE, BOSS),
        [WND.bossKillers]: () => ui.openFor(WND.bossKillers, BOSS),
        [WND.bossReminders]: () => ui.openFor(WND.bossReminders, TYPE),
        [WND.bossDamageRank]: { open: () => openDamageRank(BOSS), mayBeEmpty: true, mayDiffer: ['list', 'none'] },
        // Gains of the time away may raise the player's level.
        [WND.progressRank]: { open: () => ui.openFor(WND.progressRank, RANK_TYPE.level), mayDiffer: ['myrank', 'my_copy'] },
        [WND.huntResult]: {
            open: async p => {
                await p.pauseFights();
                await p.command('hunts 5');
                await p.command(`bosshealth ${BOSS} 100`);
                await p.until(() => getBossLeftAmount(TYPE) > 0);
                HuntBossMgr.Ins.startFight(s_map.Ins.Query(BOSS)!, false, () => {});
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                BattleMgr.Ins.SkipBattle();
                await p.shown(WND.huntResult, 'award', 20);
            },
            spare: true,
        },
        [WND.worldMapPrompt]: () => ui.openFor(WND.worldMapPrompt),
        [WND.bossWinAwards]: { open: () => ui.openFor(WND.bossWinAwards), mayBeEmpty: true },
        [WND.bossTip]: () => ui.openFor(WND.bossTip, BOSS),
        [WND.buyAttempts]: () => ui.openFor(WND.buyAttempts, 6),
        [WND.buyPeopleBossAttempts]: () => ui.openFor(WND.buyPeopleBossAttempts, TYPE),
    },
    ways: {
        'an area boss is fought for its damage, and the result leads back to it': async p => {
            await p.pauseFights();
            await openAreas(p);
            await p.picture('areas');
            await p.tap((await p.row(WND.worldMap, 'areas', maps => maps.some((it: any) => it.id === HIGHEST))).area_boss_g2);
            await p.shown(WND.areaBossDetail);
            await p.picture('detail');
            const fights = getBossLeftAmount(TYPE),
                beaten = AchieveMgr.Ins.GetTotalVal(GOAL.bossWins);
            await p.tap(WND.areaBossDetail, 'bt_fight');
            await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
            await p.command(`level ${ownAttr(ATTR.level) + 1}`);
            await finishHunt(p);
            await p.shown(WND.areaBossDetail);
            p.equal(getBossLeftAmount(TYPE), fights - 1, 'Fights left');
            p.equal(AchieveMgr.Ins.GetTotalVal(GOAL.bossWins), beaten + 1, 'Bosses beaten');
            await p.until(() => (BossInfoMgr.Ins.getBossInfo(HIGHEST)?.nCurHpPer ?? 100) < 100);
            await p.tap(WND.areaBossDetail, 'bt_rank');
            await p.row(WND.bossDamageRank, 'list', entry => entry.id === ownAttr(ATTR.id));
            await p.picture('damage');
            for (const id of [WND.bossDamageRank, WND.areaBossDetail, WND.worldMap]) await p.close(id);
            await p.shown(WND.levelUp);
            await p.close(WND.levelUp);
            // A later jump to the boss hall doesn't lead back to that boss.
            CfgOpFunc(JUMP.bossHall);
            await p.shown(WND.worldMap, 'areas');
            p.equal(p.isShown(WND.areaBossDetail), false, 'The boss of the last fight');
            // Until the new ranking comes, a result doesn't show the one from before its fight.
            await p.whileSlow(async () => {
                UIMgr.Ins.OpenWindow(WND.huntResult);
                await p.shown(WND.huntResult, 'award');
                p.equal([p.part(WND.huntResult, 'pm').text, p.part(WND.huntResult, 'title').text], ['', '']);
            });
            await p.reads('第', WND.huntResult);
        },
        'a dead boss shows who beat it, and comes back for a ticket': {
            commands: [`item ${REVIVAL_TICKET} 1`, `bosshealth ${BOSS} 0`],
            play: async p => {
                await p.pauseFights();
                ui.openFor(WND.areaBossDetail, TYPE, BOSS);
                await p.until(() => BossInfoMgr.Ins.getBossInfo(BOSS)?.isDead());
                await p.tap(WND.areaBossDetail, 'bt_rank');
                await p.shown(WND.bossKillers);
                await p.picture('killers');
                await p.close(WND.bossKillers);
                await p.tap(WND.areaBossDetail, 'bt_fight');
                await finishHunt(p);
                p.equal(held(REVIVAL_TICKET), 0, 'Tickets');
                p.equal(HuntBossMgr.Ins.begHuntBossHP, 0, 'Damage before');
            },
        },
        'nobody pays for a boss that has come back by itself meanwhile': {
            commands: [`bosshealth ${BOSS} 0`, `attr ${ATTR.bossRebirths} 99`],
            play: async p => {
                await p.pauseFights();
                await hold(p, REVIVAL_TICKET, 0);
                ui.openFor(WND.areaBossDetail, TYPE, BOSS);
                await p.until(() => BossInfoMgr.Ins.getBossInfo(BOSS)?.isDead());
                // A new day brings new revivals.
                await p.tap(WND.areaBossDetail, 'bt_fight');
                await p.reads('今日次數已用完');
                await p.command(`attr ${ATTR.bossRebirths} 0`);
                await p.tap(WND.areaBossDetail, 'bt_fight');
                await p.reads('花費3000元寶');
                await p.command('away 15');
                await p.until(() => !BossInfoMgr.Ins.getBossInfo(BOSS)?.isDead());
                await p.confirm();
                await p.wait(1000);
                p.equal(BattleMgr.Ins.CheckInUnNorBattle(), false, 'A fight');
            },
        },
        'who comes too late for a boss is told so': {
            commands: [`bosshealth ${BOSS} 0`],
            play: async p => {
                await p.pauseFights();
                HuntBossMgr.Ins.startFight(s_map.Ins.Query(BOSS)!, false, () => {});
                await p.reads('首領已被擊敗');
            },
        },
        'who may buy no fights is told which VIP level may': {
            role: 'novice',
            commands: ['level 90', 'hunts 0', 'item 122 1'],
            play: async p => {
                await p.pauseFights();
                ui.openFor(WND.buyPeopleBossAttempts, TYPE);
                await p.tap(WND.buyPeopleBossAttempts, 'btn_do');
                await p.wait(500);
                p.equal(held(ITEM.huntBossTicket), 1, 'Tickets');
                await p.command(`attr ${ATTR.vipLevel} 1`);
                await p.tap(WND.buyPeopleBossAttempts, 'btn_do');
                await p.until(() => getBossLeftAmount(TYPE) === 3);
            },
        },
        'without a fight three are bought': {
            commands: ['item 122 1', 'hunts 0'],
            play: async p => {
                await p.pauseFights();
                ui.openFor(WND.areaBossDetail, TYPE, BOSS);
                await p.tap(WND.areaBossDetail, 'bt_fight');
                await p.tap(WND.buyAttempts, 'btn_do');
                await p.until(() => getBossLeftAmount(TYPE) === 3);
                p.equal(held(ITEM.huntBossTicket), 0, 'Tickets');
            },
        },
        'a personal boss is fought from its row, and the lower ones are swept': async p => {
            await p.pauseFights();
            ui.openFor(WND.activityMapHub, COPY_TAB.personalBoss);
            const row = await p.row(WND.bossHall, 'boss_list', map => map.id === 400011);
            await p.picture('hall');
            const scrolled = () => ui.getScrollY(ui.GetListScroll(p.part(WND.bossHall, 'boss_list'))),
                place = scrolled();
            await p.tap(row.fight.button);
            await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
            BattleMgr.Ins.SkipBattle();
            await p.gone(WND.battleResult, '', 30);
            await p.shown(WND.bossHall, 'bt_one_key', 20);
            p.equal(scrolled(), place, 'The place in the list');
            await p.tap(WND.bossHall, 'bt_one_key');
            await p.gone(WND.bossHall, 'bt_one_key');
        },
        'a newcomer whose gods are young beats the first personal boss': {
            role: 'novice',
            commands: ['level 50'],
            play: async p => {
                await p.pauseFights();
                // The power that a player has after half an hour.
                await p.command(`attr ${ATTR.battlePower} 50000`);
                ui.openFor(WND.activityMapHub, COPY_TAB.personalBoss);
                await p.tap((await p.row(WND.bossHall, 'boss_list', map => map.id === 400001)).fight.button);
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                BattleMgr.Ins.SkipBattle();
                await p.shown(WND.battleResult, 'award', 20);
            },
        },
        'a level gained in the open hall opens the next personal bosses': {
            role: 'novice',
            commands: ['level 52'],
            play: async p => {
                ui.openFor(WND.activityMapHub, COPY_TAB.personalBoss);
                await p.row(WND.bossHall, 'boss_list', map => map.id === 400002);
                await p.command('level 66');
                await p.shown(WND.bossHall, 'bt_one_key');
                await p.row(WND.bossHall, 'boss_list', map => map.id === 400004);
            },
        },
        'the jump without a fight leads to the areas': async p => {
            CfgOpFunc(JUMP.bossHall);
            await p.shown(WND.worldMap, 'areas');
        },
    },
} satisfies Plays;
