/*
 * Cuts, silences or slows the line to the server while the game fights, buys, changes maps or
 * opens windows, then checks that nothing is left waiting and that the numbers are right. One
 * helper loses a step together with the whole connection; the other swallows a single message
 * while the connection stands. The scenarios then wait for game state to show that play went on.
 * Several put their own function in place of a method of a shared manager, so it must be in place
 * before the step that sends or receives.
 */
import { player, setTimeout } from '#engine';
import { NetMgr, Observer, UIMgr, type Ask, type InBuffer } from '#core';
import {
    askToBuy,
    ATTR,
    BattleMgr,
    EVT_BATTLE_LOST,
    EVT_RECONNECTED,
    GOD_TAB,
    GodMerMgr,
    ITEM,
    MSG_TYPE,
    MsgDeqMgr,
    MultiBattleInfoMgr,
    ownAttr,
    s_map,
    SHOP,
    TRANSITION,
    ui,
    UserDataMgr,
    VQShopMgr,
    WND,
} from '#game';
import { MsgML, MsgVX } from '#late';
import { held, type Play, type Plays } from '#play';

const GOD = 24000001;
/** Feeds the spirit. */
/** A value that the server keeps for the player. */
const SETTING = 65000;
/**
 * The key in sessionStorage, which outlasts a reload of the page, so that afterReload can read
 * what play wrote.
 */
const NOTED = 'numbers before the reload';

/**
 * Looked up anew at each call, so a count read after a reconnection comes from the entry that the
 * shop holds by then.
 */
const good = () => VQShopMgr.Ins.GetShopArr(SHOP.premium)[0];
/**
 * Compared as a whole across the reload and stored as JSON in between, so the order must stay the
 * same and each value must survive JSON.
 */
const numbers = () => [
    held(ITEM.premiumMoney),
    good().hasByeNum,
    held(ITEM.godStarStone),
    GodMerMgr.Ins.GetSubStarLev(GOD),
    held(ATTR.mainMap),
    UserDataMgr.Ins.GetData(SETTING),
];

/** The request of this step never arrives, or its answer; the player then asks for a new connection. */
async function loseRequest(p: Play, step: () => unknown, arrives = false): Promise<void> {
    // The silence has to begin before the step, or its request could still be answered. With
    // arrives set, the server gets the request and only its answer is lost.
    await p.silenceServer(arrives);
    await step();
    await p.wait(1500);
    await p.dropConnection();
    await p.tap(WND.connectionLost, 'Btn_Yes');
    await p.gone(WND.connectionLost);
    // By now the game has had eight seconds on the new connection. The sign closes only when
    // WndNetWait awaits nothing more, so a request that was forgotten in its set makes the next
    // line fail.
    await p.wait(8000);
    await p.gone(WND.networkWait);
}

/** Loses the first request of that kind, while the connection stands, until the game has asked again by itself. */
async function loseOne(p: Play, { type, op }: Pick<Ask<never>, 'type' | 'op'>, begin?: () => unknown): Promise<void> {
    // Kept both for passing on the other messages and for putting back at the end. It is taken off
    // its object, so it needs NetMgr handed to it as this.
    const send = NetMgr.SendMsgToServer;
    let asked = 0;
    NetMgr.SendMsgToServer = out => {
        // An outgoing message carries its type as a 16-bit number, low byte first, at byte 2, and
        // its op at byte 4.
        const isIt = new DataView(out.buffer.buffer).getUint16(2, true) === type && out.buffer[4] === op;
        // The first match finds asked at 0, raises it to 1 and returns true without sending. The
        // second finds 1, raises it to 2 and is sent, like every later one. Other messages don't
        // touch the count, because isIt is tested first.
        return (isIt && !asked++) || send.call(NetMgr, out);
    };
    // Runs once the replacement is in place, so that its request is the one that gets lost.
    // Without it, the game must send such a request of its own accord.
    await begin?.();
    // More than 1 means that a second request of this kind has been sent on; only then may the
    // real method come back.
    await p.until(() => asked > 1, 90, `request ${type}/${op} once more`);
    NetMgr.SendMsgToServer = send;
}

const fightsBoss = () => BattleMgr.Ins.CheckInUnNorBattle();
/**
 * The type of an incoming packet, low byte first, counted from where the packet starts in its
 * buffer: the bytes 5 and 1 give 5 + 256 = 261.
 */
const typeOf = ({ dataBuff, baseOffset }: InBuffer) => dataBuff[baseOffset + 2] + dataBuff[baseOffset + 3] * 256;

/**
 * Each key says what must hold. Its value is either the play itself or an object that adds
 * commands, a role or a part to run after a reload.
 */
export default {
    ways: {
        'whatever repeats by itself goes on after a request that is never answered': {
            commands: [`item ${ITEM.spiritDew} 58`],
            // Seven requests are swallowed in turn, each from another activity, and after each the
            // activity itself must be seen to go on, not just the request to be repeated.
            play: async p => {
                const wins = ownAttr(ATTR.winsTowardBoss);
                // Nothing is tapped here: the fights on the stage ask for their next battle by
                // themselves.
                await loseOne(p, MsgML.Create_BattleReq);
                await p.until(() => ownAttr(ATTR.winsTowardBoss) > wins, 60, 'the next win on the stage');

                // The boss must be ready and the present battle over before the fights are paused.
                // loseOne knows a request by type and op only, so one from an ordinary fight would
                // be taken for that of the tap.
                await p.until(() => BattleMgr.Ins.bossFightFlag, 90);
                await p.until(() => !BattleMgr.Ins.IsInBattle(), 30);
                await p.pauseFights();
                await loseOne(p, MsgML.Create_BattleReq, () => p.tap(WND.stageBossPanel, 'Auto_fight'));
                await p.until(fightsBoss);
                await loseOne(p, MsgML.CreateBattleAwardReq, () => BattleMgr.Ins.SkipBattle());
                await p.shown(WND.battleResult, 'award', 20);
                await p.gone(WND.battleResult, '', 20);
                await p.tap(WND.stageBossPanel, 'Auto_fight');

                ui.openFor(WND.trialTower);
                await loseOne(p, MsgML.Create_BattleReq, () => p.tap(WND.trialTower, 'foot.bt_auto_fight'));
                await p.until(fightsBoss);
                // Leaves the tower's battle, as fightsBoss could otherwise still be true because
                // of it when the relic's battle is awaited at the end.
                BattleMgr.Ins.QuitBattle();

                ui.openFor(WND.spirit);
                const dew = held(ITEM.spiritDew);
                await loseOne(p, MsgVX.AskSoulUp, () => p.tap(WND.spirit, 'one_up'));
                // One feeding too few shows nothing, so the run has to use up more than 20: of 58
                // dew, at most 37 may be left.
                await p.until(() => held(ITEM.spiritDew) < dew - 20, 30, 'a fed spirit');
                await p.close(WND.spirit);

                // The stage with the next lower id serves as the destination, so the player
                // mustn't stand on the first one.
                const stage = BattleMgr.Ins.curMapData!.id,
                    elsewhere = s_map.Ins.Query(stage - 1)!;
                await loseOne(p, MsgML.Create_EnterMap, () => BattleMgr.Ins.TryEnterMap(elsewhere, false, TRANSITION.ordinary));
                await p.gone(WND.mapTransition, '', 20);
                p.equal(BattleMgr.Ins.curMapData?.id, elsewhere.id, 'The stage');

                ui.openFor(WND.godRelic);
                await loseOne(p, MsgML.Create_BattleReq, () => p.tap(WND.godRelic, 'bt_auto_fight'));
                await p.until(fightsBoss);
            },
        },
        'a connection lost in a purchase, a one-key run and a map transition leaves nothing waiting, and the numbers agree': {
            role: 'novice',
            commands: [
                'level 30',
                `card ${GOD} 21`,
                'item 60501 200',
                `item ${ITEM.godStarStone} 100`,
                'boss 200002',
                `attr ${ATTR.mainMap} 100001`,
            ],
            play: async p => {
                await p.pauseFights();
                UIMgr.Ins.CloseAllWindow();
                askToBuy(good());
                await loseRequest(p, () => p.tap(WND.buyQuantity, 'buy'));
                // Read after the reconnection, so whatever became of the lost purchase is already
                // in it, and the second purchase must add exactly one.
                const bought = good().hasByeNum;
                askToBuy(good());
                await p.tap(WND.buyQuantity, 'buy');
                await p.until(() => good().hasByeNum === bought + 1);

                ui.openFor(WND.godMercenaryMain, GOD_TAB.stars, GOD);
                await loseRequest(p, () => p.tap(WND.godMercenaryStars, 'stars.buy'));
                // The run has gone on by itself, or the button starts it again.
                if (GodMerMgr.Ins.GetSubStarLev(GOD) < 10) await p.tap(WND.godMercenaryStars, 'stars.buy');
                await p.until(() => GodMerMgr.Ins.GetSubStarLev(GOD) === 10);

                UIMgr.Ins.CloseAllWindow();
                // Two requests fall into the same silence, the setting and the map, and both must
                // have taken effect once the connection is back.
                await loseRequest(p, () => {
                    UserDataMgr.Ins.SetData(SETTING, 1);
                    BattleMgr.Ins.TryEnterMap(s_map.Ins.Query(100002)!, false, TRANSITION.ordinary);
                });
                await p.gone(WND.mapTransition);
                p.equal(BattleMgr.Ins.curMapData?.id, 100002, 'The stage');
                // Noted last, when all three losses have been made good.
                sessionStorage.setItem(NOTED, JSON.stringify(numbers()));
            },
            // The reload wipes what the game held in memory, so these numbers were received anew.
            // If they equal the noted ones, the game hadn't drifted from the server before.
            afterReload: async p => {
                await p.wait(1000);
                p.equal(numbers(), JSON.parse(sessionStorage.getItem(NOTED)!), "The server's numbers");
            },
        },
        'without its files a window can be left, the player reads why he waits, and it comes at the second try': async p => {
            await p.pauseFights();
            p.withholdFiles(10);
            await p.tap(WND.bottomBar, 'btCity');
            await p.shown(WND.networkWait);
            // Shows that the sign is up because of a window's files and not because of the server.
            p.equal(UIMgr.Ins.awaitsSkin(), true, 'Waiting');
            // What lies under the sign's text must belong to another touch layer than the sign, or
            // the player couldn't use the game while he waits.
            const under = player.touch.layerOf(p.under(p.part(WND.networkWait, 'text')));
            p.equal(under === p.part(WND.networkWait), false, 'That the sign takes the taps on what lies behind it');
            await p.wait(15000);
            await p.gone(WND.networkWait);
            await p.shown(WND.mainCity);
            UIMgr.Ins.CloseWindow(WND.mainCity);
            p.withholdFiles(10);
            ui.openFor(WND.arenaRank);
            await p.wait(1000);
            // A player who taps again still waits for the window.
            await p.tapAt(player.stage.stageWidth / 2, 1);
            // The files have been late for little more than a second here, less than the sign's
            // usual three; a tap in vain can bring it at once through tellFilesAreLate.
            await p.shown(WND.networkWait);
            // This tap gives the window up: the mask and the sign must both go, though the files
            // haven't been asked to come any sooner.
            await p.tapAt(player.stage.stageWidth / 2, 1);
            await p.gone(WND.blackMask);
            await p.gone(WND.networkWait);
            await p.wait(10000);
            ui.openFor(WND.arenaRank);
            await p.row(WND.arenaRank, 'list');
        },
        'windows that were opened while the connection was lost fill once it is back': async p => {
            await p.pauseFights();
            UIMgr.Ins.CloseAllWindow();
            // The window opens while the server is silent, so its list can fill only from an
            // answer that comes after the reconnection.
            await loseRequest(p, () => ui.openFor(WND.gloryRank, 1));
            await p.row(WND.gloryRank, 'list');
            await p.close(WND.gloryRank);
            await loseRequest(p, () => ui.openFor(WND.arenaRank));
            await p.row(WND.arenaRank, 'list');
        },
        'a finger that was down as the connection was lost leads elsewhere, and the game connects again': async p => {
            await p.pauseFights();
            UIMgr.Ins.CloseAllWindow();
            // The middle of the button in stage coordinates, taken while nothing covers it: a
            // button of 60 by 40 is touched at its own 30, 20.
            const button = p.part(WND.topBar, 'add_emoney'),
                { x, y } = button.localToGlobal(button.width / 2, button.height / 2);
            await p.silenceServer();
            // Any request will do; it only has to stay unanswered so that the game notices the
            // silence.
            UserDataMgr.Ins.SetData(SETTING, 1);
            await p.shown(WND.networkWait);
            // The finger goes down before the window about the lost connection appears and is
            // lifted after it, so press and release meet different things.
            player.touch.begin(x, y, 0);
            await p.shown(WND.connectionLost);
            player.touch.end(x, y, 0);
            await p.gone(WND.connectionLost);
            await p.dropConnection();
            await p.gone(WND.networkWait);
            const stones = held(ITEM.godStarStone);
            // A change that the server makes now can be seen only if the new connection carries
            // packets again.
            await p.command(`item ${ITEM.godStarStone} 7`);
            await p.until(() => held(ITEM.godStarStone) === stones + 7);
        },
        'what was bought while the answers got lost comes after the reconnection, and is paid once': {
            play: async p => {
                await p.pauseFights();
                UIMgr.Ins.CloseAllWindow();
                // Count, currency and balance are taken before the purchase, as the checks below
                // compare against them.
                const { hasByeNum: bought, usCellType: money, unCellPrice: price } = good(),
                    before = held(money);
                askToBuy(good());
                await loseRequest(p, () => p.tap(WND.buyQuantity, 'buy'), true);
                await p.until(() => good().hasByeNum === bought + 1);
                // Paid twice, the difference would be double: with a price of 50, it would be 100
                // instead of 50.
                p.equal(before - held(money), price, 'The price');
                // Later changes arrive, too.
                const stones = held(ITEM.godStarStone);
                await p.command(`item ${ITEM.godStarStone} 7`);
                await p.until(() => held(ITEM.godStarStone) === stones + 7);
            },
        },
        'a battle whose report comes a second after the reconnection is not asked for again': async p => {
            const { Take } = MsgDeqMgr.Ins,
                report: InBuffer[] = [];
            let isGivenUp = false;
            const deliver = () => {
                // Must come before the loop. Otherwise each packet would be pushed onto the very
                // list that is being walked, and the loop would never end.
                MsgDeqMgr.Ins.Take = Take;
                for (const packet of report) MsgDeqMgr.Ins.Take(packet);
            };
            await p.until(() => BattleMgr.Ins.bossFightFlag, 90);
            await p.pauseFights();
            Observer.addEventListener(EVT_BATTLE_LOST, () => (isGivenUp = true));
            // Both listeners are added before the connection is lost, so neither event can be
            // missed.
            Observer.addEventListener(EVT_RECONNECTED, () => setTimeout(deliver, null, 1000));
            // Packets of type ML are kept back in the order of their arrival, while the others go
            // straight through, so the rest of the game runs on.
            MsgDeqMgr.Ins.Take = packet => (typeOf(packet) === MSG_TYPE.ML ? report.push(packet) : Take.call(MsgDeqMgr.Ins, packet));
            await loseRequest(p, () => p.tap(WND.stageBossPanel, 'Auto_fight'), true);
            // The eight seconds in loseRequest outlast the one second of delay, so the report has
            // been delivered by now.
            p.equal([fightsBoss(), isGivenUp], [true, false], 'The battle, and whether it was given up');
        },
        'a series that is asked for right after a reconnection is played, however slowly it comes': async p => {
            const { Take } = MsgDeqMgr.Ins;
            let delay = 0;
            await p.pauseFights();
            Observer.addEventListener(EVT_RECONNECTED, () => {
                // Each packet waits 100 ms longer than the one before, the third one 300 ms, so
                // they come ever later but keep their order.
                MsgDeqMgr.Ins.Take = packet => {
                    // Pings are echoed ahead of what was asked for earlier.
                    if (typeOf(packet) === MSG_TYPE.DBThread) Take.call(MsgDeqMgr.Ins, packet);
                    else setTimeout(() => Take.call(MsgDeqMgr.Ins, packet), null, (delay += 100));
                };
                BattleMgr.Ins.SetReqState(true, true);
                // Not awaited, since the answer itself comes through the slowed Take while
                // loseRequest goes on.
                void p.command('battle series');
            });
            askToBuy(good());
            // The purchase serves only to lose the connection; the series is asked for by the
            // listener above.
            await loseRequest(p, () => p.tap(WND.buyQuantity, 'buy'));
            p.equal([fightsBoss(), MultiBattleInfoMgr.Ins.IsMulty], [true, true], 'The battle and its series');
        },
    },
} satisfies Plays;
