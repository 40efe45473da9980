import { Observer, UIMgr } from '#core';
import type { Play, Plays } from '#play';
import { AUCTION, AUCTION_MENU, BattleMgr, EVT_GUILD_BATTLE_OWN, Flag, FLAG, ITEM, openGuild, s_gift, ui, VQComAttrMgr, WND } from '#game';
import { DOOR_MAP, FBHPInfoMgr, FmlBattleMgr, GUILD_SIDE, MissionTeamMgr, s_guild_battle } from '#late';

/** One bit for each node. */
const ALL_NODES = 65534;

const held = (type: number) => VQComAttrMgr.Ins.QueryAmount(type);
const members = () => [0, 1, 2].filter(seat => MissionTeamMgr.Ins.GetMemInfoAt(seat)?.isOcp).length;

/** The weekend's battle has just begun. */
async function openBets(p: Play): Promise<void> {
    await p.command('guildwar bet');
    ui.openFor(WND.guildBattleBetting);
}

/** Opens a map of doors over the battle's page, which follows what other members break. */
const fromHub = (doors: number) => () => {
    UIMgr.Ins.OpenWindow(WND.guildBattle);
    UIMgr.Ins.OpenWindow(doors);
};

async function fightFor(p: Play, city: 'city1' | 'city2', map: number): Promise<void> {
    const battle = FmlBattleMgr.Ins;
    await p.pauseFights();
    openGuild();
    await p.tap(WND.guild, 'Family_battle');
    if (battle.CanBet) await p.tap(WND.guildBattleBetting, 'fight');
    await p.until(() => battle.HasArmy > 0 && battle.GuildName);
    await p.tap(WND.guildBattle, city);
    const doors = map === DOOR_MAP.monsters ? WND.guildBattlePveDoors : WND.guildBattlePvpDoors;
    await p.picture('doors');
    await p.tap(doors, 'doors.door2');
    await p.tap(WND.guildBattleRooms, 'create');
    // With two real players the first seats wait for them.
    await p.until(() => members() === 3, 20);
    await p.picture('room');
    await p.tap(WND.guildBattleRoom, 'fight');
    await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
    await p.wait(1500);
    BattleMgr.Ins.SkipBattle();
    await p.shown(WND.battleResult, '', 20);
    await p.gone(WND.battleResult, '', 20);
    await p.shown(WND.guildBattleDoor);
    await p.until(() => s_guild_battle.Ins.IsBroke(map, 2, 1));
    p.equal([battle.FightTimes, battle.MyScore > 0], [2, true], 'Fights left, points');
    await p.picture('broken');
}

export default {
    samples: {
        [WND.guildBattle]: { mayBeEmpty: true },
        [WND.guildBattlePveDoors]: fromHub(WND.guildBattlePveDoors),
        [WND.guildBattlePvpDoors]: fromHub(WND.guildBattlePvpDoors),
        [WND.guildBattleRank]: { mayBeEmpty: true, quiet: ['own'] },
        // Outside of a battle there is no team to leave.
        [WND.guildBattleRoom]: { quiet: ['step_out'] },
        [WND.guildBattleOwnDoors]: { mayBeEmpty: true },
        // The first node is chosen already.
        [WND.guildBattleDoor]: { open: () => ui.openFor(WND.guildBattleDoor, DOOR_MAP.players, 1), quiet: ['node1'] },
        [WND.guildBattleRooms]: () => ui.openFor(WND.guildBattleDoor, DOOR_MAP.monsters, 3),
        [WND.guildBattleOwnDoor]: () => ui.openFor(WND.guildBattleOwnDoor, 1),
        [WND.guildBattleBetting]: openBets,
        [WND.guildBattleBracket]: async p => {
            await p.command('guildwar bet', 'away 181');
            ui.openFor(WND.guildBattleBracket);
        },
        [WND.guildBattleBet]: async p => {
            await openBets(p);
            await p.tap((await p.row(WND.guildBattleBetting, 'list')).state2_1);
        },
        [WND.guildBattleMatch]: async p => {
            await p.command('guildwar bet', 'away 181');
            FmlBattleMgr.Ins.AskWeekInfo();
            await p.until(() => FmlBattleMgr.Ins.GetWinPos(1, 1));
            ui.openFor(WND.guildBattleMatch, 1, 1);
        },
        [WND.guildBattleBetLog]: { mayBeEmpty: true },
    },
    ways: {
        'three members break a node that monsters hold, and come back to its door; the guild auctions the spoils': async p => {
            await fightFor(p, 'city2', DOOR_MAP.monsters);
            UIMgr.Ins.CloseAllWindow();
            ui.openFor(WND.auction, AUCTION.guild);
            await p.tap(WND.auction, `bt_a${AUCTION_MENU.guildBattle}`);
            await p.row(WND.auction, 'list');
            await p.picture('spoils');
        },
        'three members beat those who hold a node for the other guild': p => fightFor(p, 'city1', DOOR_MAP.players),
        'what one guild takes the other loses, in its open window, and the award has a dot': {
            second: { role: 'veteran' },
            async play(p) {
                const bob = await p.secondPlayer();
                bob.game.openGuild();
                await bob.tap(WND.guild, 'Family_battle');
                await fightFor(p, 'city1', DOOR_MAP.players);
                await bob.reads('爭鋒之門·二遭到進攻', WND.guildBattle);
                UIMgr.Ins.CloseAllWindow();
                openGuild();
                await p.lit(WND.guild, 'Family_battle.flag');
            },
        },
        'the gate to the rival opens and shuts with the battle': {
            commands: ['time 0959'],
            async play(p) {
                const battle = FmlBattleMgr.Ins;
                openGuild();
                await p.tap(WND.guild, 'Family_battle');
                await p.until(() => battle.HasArmy > 0);
                await p.until(() => battle.InFightTime, 70);
                await p.wait(1500);
                await p.tap(WND.guildBattle, 'city1');
                await p.close(WND.guildBattlePvpDoors);
                await p.command('time 2059');
                await p.until(() => !battle.InFightTime, 70);
                await p.wait(1500);
                await p.tap(WND.guildBattle, 'city1');
                await p.reads('目前未開放');
            },
        },
        'a team whose node falls to others is told so, and can gather before another': {
            commands: ['time 1345'],
            async play(p) {
                await p.pauseFights();
                openGuild();
                await p.tap(WND.guild, 'Family_battle');
                await p.until(() => FmlBattleMgr.Ins.HasArmy > 0);
                await p.tap(WND.guildBattle, 'city1');
                await p.tap(WND.guildBattlePvpDoors, 'doors.door1');
                await p.tap(WND.guildBattleRooms, 'create');
                await p.shown(WND.guildBattleRoom);
                await p.tap(WND.guildBattleDoor, 'node4');
                await p.reads('離開隊伍後才能選擇其他據點');
                await p.reads('這處據點已被攻破', undefined, 150);
                await p.picture('fallen');
                await p.tap(WND.guildBattleRooms, 'create');
                await p.shown(WND.guildBattleRoom);
                await p.command('time 2105');
                await p.until(() => Flag.Get(FLAG.fbhpInfo, 1), 10, 'the mark of hurt beasts');
            },
        },
        'at the weekend a node pays what its door shows then': {
            commands: ['guildwar bet', 'away 65'],
            async play(p) {
                const before = held(ITEM.premiumMoney),
                    [first] = s_gift.Ins.QueryImm(s_guild_battle.Ins.GetGiftId(DOOR_MAP.players, 2)!);
                await fightFor(p, 'city1', DOOR_MAP.players);
                p.equal([first.itemtype, held(ITEM.premiumMoney) - before], [ITEM.premiumMoney, first.item_data]);
            },
        },
        'a beast is hurt when the rival breaks a node, and healed in the evening': {
            commands: [`item ${ITEM.giftMoney} 5000`, 'away 1'],
            async play(p) {
                const health = () => FBHPInfoMgr.Ins.GetFBHPInfo(1)!.u32Hp;
                openGuild();
                await p.tap(WND.guild, 'Family_battle');
                await p.until(() => FmlBattleMgr.Ins.HasArmy > 0);
                await p.tap(WND.guildBattle, 'city3');
                await p.picture('doors');
                await p.tap(WND.guildBattleOwnDoors, 'doors.door1');
                await p.tap(WND.guildBattleOwnDoor, 'treat1');
                await p.reads('可治療神獸');
                p.equal(Flag.GetAll(FLAG.fbhpInfo), 0, 'Dot by day');
                await p.command('time 2105');
                await p.until(() => Flag.Get(FLAG.fbhpInfo, 1));
                // The window asks every 3 s how hurt the beasts are.
                await p.wait(3500);
                const before = health(),
                    money = held(ITEM.giftMoney);
                await p.tap(WND.guildBattleOwnDoor, 'treat1');
                await p.until(() => health() === before + 20);
                p.equal(money - held(ITEM.giftMoney), 1000, 'Price');
                await p.picture('healed');
                await p.close(WND.guildBattleOwnDoor);
                await p.row(WND.guildBattleOwnDoors, 'list');
                // Behind the ruin of the last gate two beasts wait, too.
                FmlBattleMgr.Ins.GetGBInfo(GUILD_SIDE.own)!.breakFlag = ALL_NODES;
                Observer.dispatchEvent(EVT_GUILD_BATTLE_OWN);
                await p.tap(WND.guildBattleOwnDoors, 'doors.door4_state');
                await p.reads('北門', WND.guildBattleOwnDoor);
            },
        },
        'a bet on the stronger guild pays twice, and the last stage has a champion': {
            commands: [`item ${ITEM.giftMoney} 500`, 'guildwar bet'],
            async play(p) {
                const money = held(ITEM.giftMoney);
                ui.openFor(WND.guildBattleBetting);
                await p.tap((await p.row(WND.guildBattleBetting, 'list')).state2_1);
                await p.picture('bet');
                await p.tap(WND.guildBattleBet, 'sure');
                await p.until(() => FmlBattleMgr.Ins.bets.length);
                p.equal(money - held(ITEM.giftMoney), 500, 'Stake');
                await p.picture('stage');
                await p.command('away 181');
                await p.tap(WND.guildBattleBetting, 'record');
                await p.until(() => FmlBattleMgr.Ins.bets[0].state === 1);
                await p.close(WND.guildBattleBetLog);
                await p.close(WND.guildBattleBetting);
                await p.command('away 600');
                ui.openFor(WND.guildBattleBetting);
                await p.until(() => FmlBattleMgr.Ins.bets[0]?.state === 1);
                await p.until(() => FmlBattleMgr.Ins.TopThree[3]);
                await p.picture('champion');
            },
        },
    },
} satisfies Plays;
