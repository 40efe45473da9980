/*
 * Scripts for playing through the guild race: `samples` tells how to bring up each window, and
 * `ways` plays whole stories and checks what comes of them. Samples that need a race under way go
 * through `evening`, which moves the game's day and clock until a rival and the forts of both
 * sides are known; `attacked` builds on it to find a fort with a fight on record. Steps within a
 * way depend on their order, since each works with the windows and the state that the one before
 * has left.
 */
import type { Play, Plays } from '#play';
import { NetMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    AUCTION,
    AUCTION_MENU,
    AuctionMgr,
    BsnsSerInfoMgr,
    FLAG,
    Flag,
    openGuild,
    s_activity_instance,
    ui,
    WND,
    type BaseList,
} from '#game';
import { FamilyRaceMgr, MsgVXBranch, RACE_DOT, s_auction_gift } from '#late';

/**
 * A function, so the manager is looked up at each use and not while the module loads.
 */
const race = () => FamilyRaceMgr.Ins;
/**
 * Sets the player's battle power so high that the attacks played here are won.
 */
const STRONG = `attr ${ATTR.battlePower} 90000000`;
/** The first day of the race is a Tuesday. */
const RACE_DAY = 21;

/** Goes to an evening with a race, with all that its windows ask for. */
async function evening(p: Play): Promise<void> {
    // Goes forward one day at a time and never back: from day 20 it takes one step, and on a later
    // day none.
    while (BsnsSerInfoMgr.Ins.OpenDay < RACE_DAY) await p.command('day');
    // The clock is left alone while a race is on, so a story that has set its own time keeps it.
    if (!s_activity_instance.Ins.isInTime(ACT_TYPE.guildRace)) await p.command('time 2010');
    // The idle chest has filled meanwhile, and says so.
    await p.wait(5000);
    // The question may not have come, so it is closed only if it is there.
    if (p.question()) await p.close(WND.confirm);
    // The rival has to be known before the forts are asked for, and both sides must have arrived
    // before a window is opened on them.
    await p.until(() => race().hasRival);
    race().checkFortList();
    await p.until(() => race().getFortInfoList(true).infos.length && race().getFortInfoList(false).infos.length);
}

/** The rival's fort that somebody has attacked. */
async function attacked(p: Play): Promise<number> {
    await evening(p);
    const first = () => race().getFortRecordInfos(false)?.[0];
    // The first round asks at once; each later one first lets 20 pass with `away`, so that others
    // have time to attack. That makes four requests at most, and the wait after the loop covers a
    // late answer.
    for (let tries = 0; !first() && tries < 4; tries++) {
        if (tries) await p.command('away 20');
        MsgVXBranch.AskQueryMsbGuildPkNodeRecordList(0).send();
        await p.wait(1000);
    }
    // `until` hands back the record that it has waited for, so the fort is read from it directly.
    return (await p.until(first)).fortID;
}

/**
 * Returns the sample's function without running anything; the window is opened only once the
 * evening is ready.
 */
const opens = (open: () => unknown) => async (p: Play) => {
    await evening(p);
    open();
};

export default {
    samples: {
        // Others go on fighting.
        [WND.guildRace]: { open: opens(() => ui.openFor(WND.guildRace)), mayDiffer: ['name1', 'name2', 'name3'] },
        [WND.guildRaceForts]: opens(() => ui.openFor(WND.guildRaceForts, false)),
        [WND.guildRaceLog]: { open: opens(() => ui.openFor(WND.guildRaceLog, true)), mayDiffer: ['list'] },
        [WND.guildRaceFort]: opens(() => ui.openFor(WND.guildRaceFort, false, 2)),
        // The fort is awaited while the arguments are being worked out, so the window opens after
        // the evening is set up.
        [WND.guildRaceFortLog]: async p => ui.openFor(WND.guildRaceFortLog, false, await attacked(p)),
        [WND.guildRaceAttackDetail]: async p => {
            const fort = await attacked(p);
            // The fights of this one fort are asked for first, because the window needs the id of
            // a record among them.
            race().checkBattleRecordLog(false, fort);
            const { nRecordId } = await p.until(() => race().getFortRecordInfos(false, fort)?.[0]);
            ui.openFor(WND.guildRaceAttackDetail, false, fort, nRecordId);
        },
        [WND.guildRaceBoxes]: { open: () => ui.openFor(WND.guildRaceBoxes), mayBeEmpty: true },
        [WND.guildRaceSkillTip]: () => ui.openFor(WND.guildRaceSkillTip),
        [WND.guildRaceRankHub]: () => ui.openFor(WND.guildRaceRankHub, 1),
        [WND.guildRacePointRank]: opens(() => ui.openFor(WND.guildRaceRankHub, 1)),
        [WND.guildRaceRankAwards]: () => ui.openFor(WND.guildRaceRankHub, 2),
        [WND.guildRaceAuctionGifts]: () => ui.openFor(WND.guildRaceRankHub, 3),
        [WND.guildRacePeek]: opens(() => ui.openFor(WND.guildRacePeek, 2, 0, true)),
        // Opened by hand it shows the last fight, and whatever came last as its award.
        [WND.guildRaceResult]: {
            mayBeEmpty: true,
            spare: true,
            mayDiffer: ['award', 'award_list1', 'cs', 'score', 'team1', 'team2', 'team3'],
        },
    },
    ways: {
        'a member takes the stars of a fort, looks at the fights, and opens a box at night': {
            commands: ['day 20', 'time 2001'],
            async play(p) {
                await p.pauseFights();
                // The idle chest is full.
                await p.confirm();
                await p.command(STRONG);
                openGuild();
                await p.tap(WND.guild, 'btn_right0');
                await p.tap(WND.guild, 'rb2');
                // The window can be open before the rival's forts have arrived, and the picture
                // should show their names.
                await p.until(() => race().getFortInfo(false, 3)?.getUserName());
                await p.picture('race');
                await p.tap(WND.guildRace, 'judian3');
                await p.picture('fort');
                await p.tap(WND.guildRaceFort, 'jd_fight3');
                await p.picture('teams');
                await p.tap(WND.guildRacePeek, 'bt2');
                await p.shown(WND.guildRaceResult, '', 400);
                await p.picture('result');
                await p.tap(WND.guildRaceResult, 'award');
                // The ruin of the fort tells that the attack has been counted; the number of
                // attacks left is checked only after that.
                await p.until(() => race().getFortInfo(false, 3)!.isRuin);
                p.equal(race().leftFightTimes, 1, 'Attacks left');
                await p.tap(WND.guildRace, 'judian3');
                await p.shown(WND.guildRaceFort, 'fx_fight');
                await p.tap(WND.guildRaceFort, 'look');
                // A record with three stars is chosen because the rounds read below must say three
                // wins and no defeat.
                const row = await p.row(WND.guildRaceFortLog, 'list', it => it.nStar === 3);
                await p.picture('records');
                await p.tap(row.detail);
                await p.reads('3勝0負', WND.guildRaceAttackDetail);
                await p.picture('rounds');
                await p.close(WND.guildRaceAttackDetail);
                await p.tap(row.vcd);
                await p.shown(WND.guildRaceResult, '', 400);
                // A replay uses the same result window as a real attack, but must list no items.
                p.equal(p.part<BaseList>(WND.guildRaceResult, 'award_list1').GetDataLen(), 0, 'Items that a replay pays');
                await p.tap(WND.guildRaceResult, 'award');
                // Others attack meanwhile.
                await p.command('away 30', 'away 30');
                await p.tap(WND.guildRace, 'zd');
                await p.tap(WND.guildRace, 'rz');
                await p.reads('進攻了', WND.guildRaceLog);
                await p.close(WND.guildRaceLog);

                // The boxes are opened at night, so the clock goes past ten, and the dot tells
                // when one is ready.
                await p.command('time 2201');
                await p.until(() => Flag.Get(FLAG.familyRace, RACE_DOT.box));
                await p.tap(WND.guildRace, 'bx');
                await p.tap((await p.row(WND.guildRaceBoxes, 'list', it => !it.isGot)).item2);
                // Two waits are needed: the first sees the request go out, the second sees it
                // answered. The second alone could pass before the request had begun.
                await p.until(() => race().isReqAward);
                await p.until(() => !race().isReqAward);
                await p.picture('boxes');
                // Opening one box must leave no other to claim.
                p.equal(race().canGetAnyAwardBox(), false, 'Another box');
                await p.close(WND.guildRaceBoxes);
                ui.openFor(WND.guildRaceRankHub, 3);
                await p.picture('promised lots');
                await p.close(WND.guildRaceRankHub);
                ui.openFor(WND.auction, AUCTION.guild);
                await p.tap(WND.auction, `bt_a${AUCTION_MENU.guildRace}`);
                await p.picture('lots');
                const lots = AuctionMgr.Ins.GetAuctionById(AUCTION.guild, AUCTION_MENU.guildRace);
                // The order of the lots does not matter, so both lists are sorted; a lot that is
                // missing or there twice still makes them differ.
                p.equal(lots.map(it => it.giftId).sort(), s_auction_gift.Ins.GetTypeGift().flat().sort(), 'Lots for the guild');
            },
        },

        'the open window still names the own guild after midnight': {
            commands: ['day 20', 'time 2001'],
            async play(p) {
                await evening(p);
                ui.openFor(WND.guildRace);
                await p.shown(WND.guildRace);
                // The label and its text are taken before midnight, so that the same label can be
                // compared afterwards in the window that has stayed open.
                const { name_1: own } = p.part(WND.guildRace),
                    name = await p.until(() => own.text);
                await p.command('day');
                // The rival disappears when the new day has arrived, and the second after it gives
                // the window time to redraw.
                await p.until(() => !race().hasRival);
                await p.wait(1000);
                p.equal(own.text, name, 'The own guild');
            },
        },
        'an attack pays, also when the replay that was asked for before has never come': async p => {
            const attackedFort = await attacked(p),
                { SendMsgToServer } = NetMgr;
            await p.pauseFights();
            await p.command(STRONG);
            ui.openFor(WND.guildRaceFortLog, false, attackedFort);
            const row = await p.row(WND.guildRaceFortLog, 'list');
            // For the length of one tap, messages are swallowed and reported as sent, so the
            // replay counts as asked for but is never answered. The real function is put back
            // before the attack, which needs the server.
            NetMgr.SendMsgToServer = () => true;
            await p.tap(row.vcd);
            NetMgr.SendMsgToServer = SendMsgToServer;
            await p.close(WND.guildRaceFortLog);
            // A fort with three stars left still has all that an attack can take.
            const { fortID } = race()
                .getFortInfoList(false)
                .infos.find(it => it.leftStarNum === 3)!;
            ui.openFor(WND.guildRaceFort, false, fortID);
            await p.tap(WND.guildRaceFort, 'jd_fight3');
            await p.tap(WND.guildRacePeek, 'bt2');
            await p.shown(WND.guildRaceResult, '', 400);
            // The items must be listed although a replay is still awaited; taken for that replay,
            // the result would show none.
            p.equal(p.part<BaseList>(WND.guildRaceResult, 'award_list1').GetDataLen() > 0, true, 'Items that the attack pays');
        },
    },
} satisfies Plays;
