import {
    GOAL,
    RANK_TYPE,
    ACT_TYPE,
    AddRmbMgr,
    BattleMgr,
    FORM_TYPE,
    GMPkFormationMgr,
    ITEM,
    MsgVX,
    ui,
    VQCardInfoMgr,
    CARD_KIND,
    WND,
} from '#game';
import { getBossLeftAmount, HuntBossMgr, HuntSupplyMgr, RankDataMgr } from '#late';
import { held, type Play, type Plays } from '#play';

/** A Tuesday noon: the hunt is on, and so are its supplies. */
const HUNT_DAY = ['guild 5', 'time 1200'];

/** The highest god mercenary stands beside the hero. */
async function setHunters(p: Play): Promise<void> {
    const [god] = VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.godMercenary);
    MsgVX.SetGmPvpFormation(FORM_TYPE.huntBoss, 7, god.ID).send();
    await p.until(() => GMPkFormationMgr.Ins.getGloryData(FORM_TYPE.huntBoss)?.GetCardByPos(7));
}

export default {
    samples: {
        // Others strike the bosses each minute.
        [WND.huntHall]: { open: () => ui.openFor(WND.huntHall), mayDiffer: ['boss_list'] },
        [WND.huntFormation]: () => ui.openFor(WND.huntFormation, FORM_TYPE.huntBoss),
        [WND.huntAttemptPurchase]: () => ui.openFor(WND.huntAttemptPurchase),
        [WND.huntGuildRank]: () => ui.openFor(WND.huntGuildRank),
        [WND.huntMemberRank]: () => ui.openFor(WND.huntMemberRank),
        [WND.huntAchievements]: () => ui.openFor(WND.huntAchievements),
        [WND.huntBoxes]: () => ui.openFor(WND.huntBoxes),
        [WND.huntSupplies]: () => ui.openFor(WND.huntSupplies),
    },
    ways: {
        'a hunter sets his formation, buys three fights, hunts and claims his goal': {
            commands: [...HUNT_DAY, 'hunts 0', 'item 122 1'],
            play: async p => {
                await p.pauseFights();
                if (p.question()) await p.confirm();
                HuntBossMgr.Ins.openHall();
                await p.shown(WND.huntHall);
                await p.tap((await p.row(WND.huntHall, 'boss_list', 3)).fight.button);
                await p.shown(WND.huntFormation);
                await p.close(WND.huntFormation);
                await setHunters(p);
                await p.tap((await p.row(WND.huntHall, 'boss_list', 3)).fight.button);
                await p.tap(WND.huntAttemptPurchase, 'check');
                await p.tap(WND.huntAttemptPurchase, 'btn_do');
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                BattleMgr.Ins.SkipBattle();
                await p.tap(WND.huntResult, 'award');
                await p.shown(WND.huntHall);
                p.equal(p.openWindows().includes(WND.guild), true, 'The guild behind its hunt');
                p.equal(getBossLeftAmount(ACT_TYPE.areaBoss), 2, 'Fights left');
                p.equal((await p.row(WND.huntHall, 'boss_list')).boss_icon.numChildren, 1, 'Figures before a lair');
                // A player who wants no question about tickets is still asked about money.
                await p.command(`item ${ITEM.huntBossTicket} ${-held(ITEM.huntBossTicket)}`);
                await p.command('hunts 0');
                await p.tap((await p.row(WND.huntHall, 'boss_list', 3)).fight.button);
                await p.shown(WND.huntAttemptPurchase);
                await p.close(WND.huntAttemptPurchase);
                await p.tap(WND.huntHall, 'slbx');
                await p.tap(WND.huntBoxes, 'grjl');
                const score = held(ITEM.huntScore);
                p.equal(score > 0, true, 'A score');
                await p.command('huntpoints 10');
                await p.tap((await p.row(WND.huntAchievements, 'list2', goal => goal.GoalVal === 10)).btn_yes);
                await p.until(() =>
                    ui
                        .GetListData<any>(p.part(WND.huntAchievements, 'list2'))
                        .some(it => it.AchieveType === GOAL.huntPoints && it.IsDone()),
                );
            },
        },
        'the guild is ranked by its points, and its supply is bought by one for all': {
            commands: ['guild 5', 'time 2300', 'day 2', 'time 1200', 'huntpoints 200'],
            play: async p => {
                if (p.question()) await p.confirm();
                ui.openFor(WND.huntGuildRank);
                await p.until(() => RankDataMgr.Ins.getUserTop(RANK_TYPE.guildHunt) > 0);
                await p.close(WND.huntGuildRank);
                ui.openFor(WND.huntSupplies);
                const before = HuntSupplyMgr.Ins.getBuyLog().length;
                await p.tap(WND.huntSupplies, 'g2.get');
                await p.until(() => HuntSupplyMgr.Ins.getBuyLog().length === before + 1);
                await p.reads('已購買', WND.huntSupplies);
                await p.confirm();
                await p.wait(1000);
                // An order that was begun before the first was paid.
                AddRmbMgr.Ins.PrepareToBuy2(161);
                await p.reads('這件商品已售完');
                p.equal(HuntSupplyMgr.Ins.getBuyLog().length, before + 1, 'Purchases');
                // The supplies are on sale until Friday.
                await p.command('day');
                await p.gone(WND.huntSupplies);
            },
        },
    },
} satisfies Plays;
