/*
 * Plays the pet activities in the running game: the pet challenge, the pet call with its light
 * pets, the pet park, the pet dungeon and the beasts. `samples` says how to bring up single
 * windows and which of their parts may differ or stay quiet. `ways` holds whole courses that tap
 * through the windows and compare texts, purses and server data with what is expected. Their steps
 * build on each other, since purses, attempts and beaten passes carry over to the next step. The
 * helpers on top open an activity, take an award and finish a page of the pet call.
 */
import { UIMgr } from '#core';
import {
    ACT_TYPE,
    AchieveMgr,
    ATTR,
    BattleMgr,
    COPY_TAB,
    FORM_TYPE,
    GeneralLotteryMgr,
    GMPkFormationMgr,
    GOAL,
    ITEM,
    LightPetDayGiftMgr,
    PET_PARK_LOTTERY,
    PetCallMgr,
    PlayerMainMgr,
    RUN_FOR,
    s_pet_call,
    SHOP,
    ui,
    VQActInsMapMgr,
    VQActivityMapMgr,
    VQShopMgr,
    WND,
} from '#game';
import { GOOD_LIMIT, MissionTeamMgr, MsgML, s_shop_limit } from '#late';
import { held, type Play, type Plays } from '#play';

const FIRST_PASS = 800000;
const PHOENIX = 3000001,
    WOLF_PIECE = 83000051;

/**
 * Passes count from 1, so pass 4 has the id 800003. There is no data for a pass that has not been
 * beaten yet.
 */
const pass = (n: number) => VQActInsMapMgr.Ins.GetActInsMapData(ACT_TYPE.petChallenge, FIRST_PASS + n - 1);
/**
 * A running total over free, ticket and paid draws alike.
 */
const draws = () => GeneralLotteryMgr.Ins.GetTotalNum(PET_PARK_LOTTERY);

/** @param tab part of the hub that leads there */
async function enter(p: Play, entry: string, wnd: number, tab = ''): Promise<void> {
    await p.pauseFights();
    // A question left open from before would otherwise take the answer meant for a later one.
    if (p.isShown(WND.confirm)) await p.close(WND.confirm);
    await p.visit(entry);
    // Some entries lead to a hub with several activities, where the tab must be chosen; the others
    // open the window directly.
    if (tab) await p.tap(WND.activityMapHub, tab);
    await p.shown(wnd);
}

async function takeAward(p: Play): Promise<void> {
    // The result may come after an animation, hence the longer wait. It is closed so that the next
    // taps reach the window below.
    await p.shown(WND.drawResult, '', 30);
    await p.close(WND.drawResult);
}

async function finishPage(p: Play, page: number): Promise<void> {
    const call = PetCallMgr.Ins;
    await p.tap(WND.petAwakening, `bt${page}`);
    // The order is read anew in each turn, because a call moves it on. A page that is already
    // finished is just opened.
    while (!call.isFinished(page)) {
        const { itemId, itemCount } = s_pet_call.Ins.getOrderItem(page, call.getOrder(page))!;
        await p.wait(600);
        await p.tap(WND.petAwakening, 'btn_buy');
        // The arrival of the item shows that the server has carried out the call; without this
        // wait the next turn could read the old order.
        await p.until(() => held(itemId) >= itemCount);
    }
}

export default {
    samples: {
        [WND.petDungeonRooms]: () => {
            // The hub shows the rooms or the player's own room, depending on whether he is in a
            // team. This sample leaves the team, and the next one founds one.
            MsgML.leaveCoop().send();
            ui.openFor(WND.petDungeonHub);
        },
        [WND.petDungeonRoom]: {
            open() {
                MsgML.createBuildCoop(9500001).send();
                ui.openFor(WND.petDungeonHub);
            },
            // The captain's countdowns end when the page is loaded anew.
            mayDiffer: ['auto_time', 'auto_fight'],
        },
        [WND.activityMapHub]: () => ui.openFor(WND.activityMapHub),
        [WND.petChallenge]: {
            // The second argument chooses the hub's tab, which spares a tap.
            open: () => ui.openFor(WND.activityMapHub, COPY_TAB.petChallenge),
            spare: ['auto_fight'],
            // Chosen already, so a tap changes nothing.
            quiet: ['copy_pet_0'],
        },
        [WND.petChallengeFormation]: () => ui.openFor(WND.petChallengeFormation),
        // Shows the battle that runs.
        [WND.petChallengeStars]: { mayDiffer: ['title', 'map_drop'] },
        // Other players draw, too.
        [WND.petPark]: { quiet: ['body'], mayDiffer: ['record'] },
        [WND.petAwakening]: {},
        [WND.lightPetAwakening]: {},
        [WND.lightPetLocked]: {},
        [WND.lightPetDailyGift]: {},
        [WND.lightPetShopFrame]: {},
        [WND.petDungeonHub]: {},
        [WND.petDungeonShop]: {},
        [WND.petDungeon]: () => ui.openFor(WND.petDungeonHub),
        [WND.petDungeonLog]: () => ui.openFor(WND.petDungeonHub, 2),
        // The same offer as in the way of the pet park below: ten draws for 5600 of premium money.
        [WND.petParkPurchase]: () => ui.openFor(WND.petParkPurchase, 5600, 10),
        [WND.petPreview]: () => ui.openFor(WND.petPreview, 3000003),
        [WND.godBeasts]: () => ui.openFor(WND.godBeasts),
        [WND.holyBeasts]: () => ui.openFor(WND.holyBeasts),
        // The shop is a part of the frame, so opening the frame brings it up.
        [WND.lightPetShop]: () => UIMgr.Ins.OpenWindow(WND.lightPetShopFrame),
        async [WND.petCatch](p) {
            // The window shows the pet named in this attribute, so it has to be set before the
            // window opens.
            await p.command(`attr ${ATTR.caughtPet} ${WOLF_PIECE}`);
            UIMgr.Ins.OpenWindow(WND.petCatch);
        },
        [WND.petCatchAward]: () => ui.openFor(WND.petCatchAward, WOLF_PIECE),
    },
    ways: {
        'the pet challenge is fought, claimed and swept': {
            async play(p) {
                await enter(p, 'copy', WND.petChallenge, 'bt3');
                // The next chapter stays shut until this one has yielded enough stars, and the
                // page says so.
                await p.tap(WND.petChallenge, 'button_right');
                await p.reads('在本章獲得星星後');
                // No formation has been saved yet, so the fight is refused and the page asks for
                // at least one general.
                await p.tap(WND.petChallenge, 'fight');
                await p.reads('請至少派一位神將上陣');
                for (const row of [0, 1, 2]) await p.tap(await p.row(WND.petChallengeFormation, 'gm_component.list1', row));
                // Turns from the generals to the pets, whose list is a different component.
                await p.tap(WND.petChallengeFormation, 'bth_cw');
                await p.tap(await p.row(WND.petChallengeFormation, 'pet_component.list1'));
                await p.picture('pets of the formation');
                await p.tap(WND.petChallengeFormation, 'bt_btl');
                // The formation must have come back from the server before a fight can use it.
                await p.until(() => GMPkFormationMgr.Ins.getGloryData(FORM_TYPE.petChallenge)?.GetCardByPos(3));
                await p.close(WND.petChallengeFormation);
                // Buttons count from 0, so this is the second pass, which is refused while the
                // first is not beaten.
                await p.tap(WND.petChallenge, 'copy_pet_1');
                await p.wait(800);
                await p.tap(WND.petChallenge, 'fight');
                await p.reads('請先通關前一關');
                await p.tap(WND.petChallenge, 'copy_pet_0');
                await p.wait(800);
                await p.tap(WND.petChallenge, 'fight');
                await p.shown(WND.petChallengeStars);
                await p.wait(2000);
                await p.picture('battle');
                // Three stars are the full result, and the page then moves on to pass 2 without a
                // tap.
                await p.until(() => pass(1)?.u32Point === 3, 120);
                await p.reads('第2關', WND.petChallenge, 30);

                // The run waits in silence while the hero is on his way.
                PlayerMainMgr.Ins.SetHeroPos(200, 300);
                // A far target, so that the hero is still running when the text is read after four
                // seconds.
                PlayerMainMgr.Ins.RunToFor(1500, 1300, RUN_FOR.gate);
                await p.tap(WND.petChallenge, 'auto_fight');
                await p.wait(4000);
                // The countdown still stands at 3 after 4 seconds, which shows that it does not
                // run down while the hero is moving.
                await p.reads('3秒後挑戰', WND.petChallenge);
                PlayerMainMgr.Ins.StopRun();
                // An open formation holds the automatic run back too: 8 seconds are more than the
                // countdown needs, yet no battle may start.
                await p.tap(WND.petChallenge, 'bpos');
                await p.wait(8000);
                p.equal(BattleMgr.Ins.CheckInUnNorBattle(), false, 'A battle over the formation');
                await p.close(WND.petChallengeFormation);
                // With the window closed the run goes on by itself through passes 2 and 3.
                await p.until(() => pass(3), 240);
                await p.reads('第4關', WND.petChallenge, 30);
                // The second tap switches the run off. Five seconds later there must be neither a
                // battle nor a result for pass 4.
                await p.tap(WND.petChallenge, 'auto_fight');
                await p.wait(5000);
                p.equal([!!pass(4), BattleMgr.Ins.CheckInUnNorBattle()], [false, false]);
                await p.picture('three passes');
                await p.tap(WND.petChallenge, 'award1');
                await p.tap(WND.packagePreview, 'buy');
                // The chapter's first award asks for six stars, which the three passes have
                // brought.
                await p.until(() => AchieveMgr.Ins.IsDone(GOAL.petChapterStars, 6));
                // A new day makes the daily awards of the beaten passes open again for the part
                // after the reload.
                await p.command('day');
            },
            async afterReload(p) {
                await enter(p, 'copy', WND.petChallenge, 'bt3');
                // Pass 3 has kept its three stars, and its award of the new day is not taken yet.
                p.equal([pass(3)?.u32Point, pass(3)?.u8DailyAward], [3, 0]);
                const purse = () => [held(ITEM.petCallItem), held(ITEM.money)],
                    [bells, money] = purse();
                await p.tap(WND.petChallenge, 'swap');
                await takeAward(p);
                // Sweeping the three beaten passes brings 6 bells and 6000 money together, and
                // pass 4 stays the next to fight.
                p.equal(purse(), [bells + 6, money + 6000]);
                await p.reads('第4關', WND.petChallenge);
            },
        },

        'the pet call leads to the light pets': {
            commands: [`item ${ITEM.petCallItem} 1000`],
            async play(p) {
                await enter(p, 'pet_wake_up', WND.petAwakening);
                await p.tap(WND.petAwakening, 'bt4');
                await p.reads('全部12隻');
                // Pets wake in order, so a later one names the 13th as the one to wake first.
                await p.tap(WND.petAwakening, 'pet_g2');
                await p.reads('請先喚醒第13位');
                // Before the four pages are done this button opens the locked window instead of
                // the light pets.
                await p.tap(WND.petAwakening, 'gcdt');
                await p.tap(WND.lightPetLocked, 'close2');
                // The refused taps must not have called anything on page 4.
                p.equal(PetCallMgr.Ins.getOrder(4), 0);
                // The light pets open after page 4; page 5 is left for the end of this way.
                for (const page of [1, 2, 3, 4]) await finishPage(p, page);
                await p.lit(WND.petAwakening, 'gcdt.flag');
                await p.tap(WND.petAwakening, 'gcdt');
                // The card comes while the window is open, which must then show the pet as awake
                // without being opened again.
                await p.command('card 3000030');
                await p.reads('已喚醒', WND.lightPetAwakening);
                await p.tap(WND.lightPetAwakening, 'btn_left');
                await p.tap(WND.lightPetAwakening, 'btn_buy');
                // The purchase gives the item that wakes the first light pet, and the text further
                // down confirms the waking.
                await p.until(() => held(ITEM.firstPetActivationItem) === 1);
                await p.wait(1300);
                await p.picture('a light pet wakes');
                await p.reads('已喚醒', WND.lightPetAwakening);

                // Counted after the calls, so that the difference of 50 is the price in the shop
                // alone.
                const bells = held(ITEM.petCallItem);
                await p.tap(WND.lightPetAwakening, 'shop_btn');
                await p.tap((await p.row(WND.lightPetShop, 'reward_list')).onekey);
                await p.until(() => held(ITEM.petCallItem) === bells - 50);
                await p.close(WND.lightPetShopFrame);
                await p.tap(WND.lightPetAwakening, 'day_gift_btn');
                await p.reads('$4.99 購買');
                await p.tap(WND.lightPetDailyGift, 'buy_btn');
                await p.confirm();
                // After the payment the same button no longer buys but claims, so its text is
                // awaited before the second tap.
                await p.reads('領取', WND.lightPetDailyGift);
                await p.wait(1000);
                await p.tap(WND.lightPetDailyGift, 'buy_btn');
                await takeAward(p);
                p.equal(LightPetDayGiftMgr.Ins.getRemainNum(), 0);
                await p.close(WND.lightPetDailyGift);
                await p.close(WND.lightPetAwakening);
                // Closing the light pets has uncovered the window of the pet call, where the last
                // page can be finished.
                await finishPage(p, 5);
                await p.close(WND.petAwakening);
                // With all five pages done the entry skips the pet call and opens the light pets
                // at once.
                await p.tap(WND.mainCity, 'pet_wake_up');
                await p.shown(WND.lightPetAwakening);
            },
        },

        'the pet park draws for free, for a ticket and for money': async p => {
            await enter(p, 'pet_park', WND.petPark);
            const purse = () => [held(ITEM.lotteryTreasureCostItem), held(ITEM.premiumMoney)],
                [tickets, money] = purse();
            // The first draw is free and the second costs one ticket; neither may touch the
            // premium money.
            for (const spent of [0, 1]) {
                await p.wait(600);
                await p.tap(WND.petPark, 'l_one');
                await takeAward(p);
                p.equal(purse(), [tickets - spent, money]);
            }
            // Too few tickets for ten draws, so the offer to pay with money comes up.
            await p.tap(WND.petPark, 'l_ten');
            await p.tap(WND.petParkPurchase, 'btnbuy');
            // One free draw, one for a ticket and the ten just bought make 12.
            await p.until(() => draws() === 12);
            await p.wait(4000);
            await p.picture('ten draws');
            await takeAward(p);
            // The ten draws are paid with money alone, and the tickets that are left stay.
            p.equal(purse(), [tickets - 1, money - 5600]);
            // Takes the rest away: `tickets - 1` are held, and adding `1 - tickets` makes 0.
            await p.command(`item ${ITEM.lotteryTreasureCostItem} ${1 - tickets}`);
            await p.tap(WND.petPark, 'l_one');
            await p.shown(WND.petParkPurchase);
            // The next day brings a free search.
            await p.command('day');
            // The offer was opened before the day changed. Its button must now use the free draw,
            // so the purse below shows no further cost.
            await p.tap(WND.petParkPurchase, 'btnbuy');
            await p.gone(WND.petParkPurchase);
            p.equal(purse(), [0, money - 5600]);
            await p.tap(WND.petPark, 'pet1.body');
            await p.tap(WND.petPark, 'pet1.look');
            await p.reads('朱焰雀', WND.petPreview);
            await p.close(WND.petPreview);
            // The pieces of a pet are an item whose id is the prefix plus the pet's id, added as
            // numbers.
            const pieces = held(ITEM.merChipPrefix + PHOENIX);
            await p.tap(WND.petPark, 'shop');
            await p.tap(await p.row(WND.shop, 'list'));
            await p.tap(WND.buyQuantity, 'buy');
            await p.until(() => held(ITEM.merChipPrefix + PHOENIX) === pieces + 10);
        },

        'the pet dungeon sells an attempt and goods, and shows its log': {
            commands: ['dungeon 0'],
            async play(p) {
                // The way starts without attempts, which is why the button to buy one is there.
                await enter(p, 'gcfb', WND.petDungeon);
                await p.tap(WND.petDungeon, 'add');
                await p.confirm();
                // With the bought attempt in hand the button goes away.
                await p.gone(WND.petDungeon, 'add');
                // A room asks anew before it sells one, and the automatic join buys none.
                await p.command('dungeon 0');
                const money = held(ITEM.premiumMoney);
                await p.tap(WND.petDungeonRooms, 'auto_time');
                // Time enough for the automatic join to act, if it wrongly bought an attempt.
                await p.wait(4000);
                await p.tap(WND.petDungeonRooms, 'create');
                // Says no to the purchase, so the money must be the same as before.
                await p.confirm(false);
                p.equal(held(ITEM.premiumMoney), money, 'Money');
                await p.tap(WND.petDungeon, 'add');
                await p.confirm();
                // The bought attempt stays beside the new day's three.
                await p.command('day');
                // One bought attempt and the three of the new day make 4.
                await p.until(() => VQActivityMapMgr.Ins.GetActivityItem(ACT_TYPE.petDungeon)?.RemainAmount === 4);
                await p.lit(WND.petDungeonHub, 'bt1.flag');
                // With attempts left the room opens without a question.
                await p.tap(WND.petDungeonRooms, 'create');
                // Waits for others to fill the room before the fight starts.
                await p.until(() => MissionTeamMgr.Ins.GetMemInfoAt(2)?.isOcp);
                await p.picture('pet dungeon room');
                await p.tap(WND.petDungeonRoom, 'fight');
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                BattleMgr.Ins.SkipBattle();
                await p.shown(WND.battleResult, '', 20);
                // The page of the dungeon comes back by itself once the result has been shown.
                await p.shown(WND.petDungeon, '', 20);
                p.equal(VQActivityMapMgr.Ins.GetActivityItem(ACT_TYPE.petDungeon)?.nAmount, 1);
                await p.tap(WND.petDungeon, 'xybx_g');
                // Picks a good without a limit, so that no condition can refuse the purchase.
                await p.tap(await p.row(WND.petDungeonShop, 'list', good => !good.limit));
                await p.tap(WND.buyQuantity, 'buy');
                await p.until(() => held(ITEM.petDungeonCurrency) === 1020);
                await p.close(WND.petDungeonShop);
                await p.tap(WND.petDungeonHub, 'bt2');
                await p.reads('聽雨客', WND.petDungeonLog);
            },
        },

        'the pet dungeon is swept ten times, and keeps its free attempts': {
            commands: ['dungeon 0 10'],
            async play(p) {
                await enter(p, 'gcfb', WND.petDungeon);
                // The yes to one sweep is none to ten.
                for (const [button, badges] of [
                    ['onekey', 1050],
                    ['tenkey', 1550],
                ] as const) {
                    await p.tap(WND.petDungeonRooms, button);
                    await p.confirm();
                    await takeAward(p);
                    // The ten sweeps add 500 to the 1050 badges held after the single one.
                    p.equal(held(ITEM.petDungeonCurrency), badges);
                }
                // Without free attempts the quick join is hidden. The command below gives one, and
                // the flag and the button come back.
                await p.gone(WND.petDungeonRooms, 'fast_join');
                await p.command('dungeon 1 10');
                await p.lit(WND.petDungeonRooms, 'fight_flag');
                await p.tap(WND.petDungeonRooms, 'fast_join');
                await p.shown(WND.petDungeonRoom);
            },
        },

        'a god beast is called again after a question, a holy beast only once': async p => {
            await enter(p, 'pet_park', WND.petPark);
            await p.tap(WND.petPark, 'godBeasts');
            // The first call asks nothing, while the second below needs a yes.
            await p.tap(WND.godBeasts, 'bt_get');
            await takeAward(p);
            await p.wait(500);
            await p.tap(WND.godBeasts, 'bt_get');
            await p.confirm();
            await takeAward(p);
            // The pieces of both calls together.
            p.equal(held(83000024), 100);
            await p.close(WND.godBeasts);

            await p.tap(WND.petPark, 'holyBeasts');
            await p.tap(WND.holyBeasts, 'bt_get');
            await takeAward(p);
            const feathers = held(ITEM.holyBeastCostItem);
            // Leaves no feathers, so the answer below must speak of the earlier call and not of a
            // missing price.
            await p.command(`item ${ITEM.holyBeastCostItem} ${-feathers}`);
            await p.tap(WND.holyBeasts, 'bt_get');
            await p.reads('已經召喚過了');
            await p.picture('holy beast');
            // Gives back what was taken, so that a lack of feathers cannot hide the limit tested
            // next.
            await p.command(`item ${ITEM.holyBeastCostItem} ${feathers}`);
            await p.close(WND.holyBeasts);

            // A map that is reached but not beaten keeps the button, which tells what is missing.
            const boss = VQActivityMapMgr.Ins.GetCurMapId(ACT_TYPE.stageBoss);
            // Replaces the limits on the shared object, so goods of other shops get them as well.
            // Nothing here puts them back, so purchases have to come earlier.
            Object.assign(s_shop_limit.Ins, { GetLimitType: () => GOOD_LIMIT.mapPassed2, GetLimit1: () => boss });
            // Makes the beast count as not yet called; otherwise the earlier call would be named
            // as the reason instead of the map.
            VQShopMgr.Ins.GetShopArr(SHOP.holyBeasts)[0].hasByeNum = 0;
            await p.wait(500);
            // The window is opened again to be built with the changed limit.
            await p.tap(WND.petPark, 'holyBeasts');
            await p.tap(WND.holyBeasts, 'bt_get');
            await p.reads('後才能召喚');
        },
    },
} satisfies Plays;
