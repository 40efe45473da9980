import { UIMgr } from '#core';
import { ACT_TYPE, BATTLE_STEP, BattleMgr, CHANNEL, GOAL, NAV_PAGE, ROLE_ATTR, RoleMgr, ui, VQComStr, WND } from '#game';
import { followChatLink, MissionTeamMgr, MsgML, WndFamilyMain, WndWorldTeam } from '#late';
import { tapOn, type Play, type Plays } from '#play';
import { TEXT } from '#texts';

const TEAM_COPIES = 2,
    EQUIPMENT = 6,
    SENIOR = 7;

const members = () => [0, 1, 2].filter(seat => MissionTeamMgr.Ins.GetMemInfoAt(seat)?.isOcp).length;

async function finishBattle(p: Play): Promise<void> {
    const { BattleMgr } = p.game;
    await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
    await p.wait(1500);
    await p.picture('battle');
    BattleMgr.Ins.SkipBattle();
    await p.reads('戰利品', WND.battleResult, 20);
    await p.picture('result');
    p.equal(p.isShown(WND.redEquipmentTip), false, 'A won piece of red equipment over the result');
    await p.gone(WND.battleResult, '', 20);
}

async function openCopies(p: Play, tab = TEAM_COPIES): Promise<void> {
    await p.tap(WND.bottomBar, 'btCity');
    await p.tap(WND.mainCity, 'team');
    await p.tap(WND.teamHub, `bt${tab}`);
}

/** Opens a room on a map, or leaves the last one: the fight of an older room would close what is opened. */
function enterRoom(map: number): void {
    // The older room is forgotten at once: else its page, as it closes, would leave the new one.
    MissionTeamMgr.Ins.OnLeaveRoom();
    (map ? MsgML.createBuildCoop(map) : MsgML.leaveCoop()).send();
}

function openHub(tab: number, map = 0): void {
    enterRoom(map);
    WndWorldTeam.Ins.tab = tab;
    UIMgr.Ins.OpenWindow(WND.teamHub);
}

function openMarriageCopy(map = 0): void {
    enterRoom(map);
    ui.openFor(WND.navigation, NAV_PAGE.marriage, 3);
}

export default {
    samples: {
        // Rooms fill and begin their fights by themselves.
        [WND.teamHub]: { open: () => openHub(TEAM_COPIES), mayDiffer: true },
        [WND.teamCopy]: { open: () => openHub(TEAM_COPIES), mayDiffer: true },
        [WND.teamCopyRooms]: { open: () => openHub(TEAM_COPIES), mayDiffer: true },
        [WND.equipmentTeamCopy]: { open: () => openHub(EQUIPMENT), mayDiffer: true },
        [WND.equipmentTeamCopyRooms]: { open: () => openHub(EQUIPMENT), mayDiffer: true },
        [WND.seniorTeamCopy]: { open: () => openHub(SENIOR), mayDiffer: true },
        [WND.teamInvitationGift]: () => ui.openFor(WND.teamInvitationGift, GOAL.teamGift),
        [WND.teamInvitationGiftPreview]: () => ui.openFor(WND.teamInvitationGiftPreview, GOAL.teamGift, 900001001),
        [WND.marriageCopy]: { open: () => openMarriageCopy(), mayDiffer: true },
        [WND.teamCopyRoom]: { open: () => openHub(TEAM_COPIES, 1100001), mayDiffer: true },
        [WND.equipmentTeamCopyRoom]: { open: () => openHub(EQUIPMENT, 3300001), mayDiffer: true },
        [WND.marriageCopyRoom]: { open: () => openMarriageCopy(6100001), mayDiffer: true },
    },
    ways: {
        'an invitation in the chat opens the rooms of its map': async p => {
            for (const [map, page, hub] of [
                [1100001, WND.teamCopy, WND.teamHub],
                [3300001, WND.equipmentTeamCopy, WND.teamHub],
                [1600001, WND.teamCopy, WND.guildNavigation],
            ] as const) {
                ui.openFor(WND.fullChat, CHANNEL.all);
                await p.shown(WND.fullChat);
                followChatLink(`joinCoop_1_${map}`);
                await p.shown(page);
                // The chat would stay open in front of some pages.
                await p.gone(WND.fullChat);
                await p.close(hub);
            }
        },
        'the copies of hub, guild and couple take the place of each other, each with its rooms': {
            commands: ['day 3'],
            async play(p) {
                const openHub = () => ui.openFor(WND.teamHub, SENIOR),
                    openGuildCopy = () => WndFamilyMain.Ins.onCopy();
                for (const [open, page] of [
                    [openHub, WND.seniorTeamCopy],
                    [openGuildCopy, WND.teamCopy],
                    [openHub, WND.seniorTeamCopy],
                    [openMarriageCopy, WND.marriageCopy],
                    [openHub, WND.seniorTeamCopy],
                ] as const) {
                    open();
                    await p.shown(page);
                    await p.wait(500);
                    await p.until(() => p.canTap(p.part(WND.teamCopyRooms, 'create')), 2, 'the rooms');
                    const copies = [WND.seniorTeamCopy, WND.teamCopy, WND.marriageCopy].filter(id => p.isShown(id));
                    p.equal(copies, [page], 'The copies');
                }
            },
        },
        'who waits in a room and follows a call to another copy sits in the called room': {
            commands: ['expteam'],
            async play(p) {
                await p.pauseFights();
                for (const [map, page] of [
                    [1100001, WND.teamHub],
                    [2100001, WND.teamHub],
                    [8700000, WND.eliteCopy],
                ] as const) {
                    await openCopies(p, EQUIPMENT);
                    await p.tap(WND.equipmentTeamCopyRooms, 'create');
                    await p.close(WND.teamHub);
                    const called = () => MissionTeamMgr.Ins.GetTotalRooms(map)?.find(room => room.curNum < room.getMaxNum());
                    MsgML.createCoopList(map).send();
                    await p.until(called);
                    followChatLink(`joinCoop_${called()!.id}_${map}`);
                    await p.wait(1000);
                    p.equal(MissionTeamMgr.Ins.MyRoomMapID(), map);
                    if (map === 1100001) {
                        followChatLink(`joinCoop_${called()!.id + 1000}_${map}`);
                        await p.reads(VQComStr.Ins.Get(TEXT.leaveOwnTeamFirst));
                    }
                    await p.close(page);
                }
            },
        },
        'the buff of three jobs outlasts what the team fights on the stage meanwhile': async p => {
            MissionTeamMgr.Ins.setCurTeamBuff(true);
            await p.until(() => BattleMgr.Ins.IsInBattle(), 60, 'a fight');
            await p.until(() => !BattleMgr.Ins.IsInBattle(), 60, 'its end');
            p.equal(MissionTeamMgr.Ins.getCurTeamBuff(), true);
        },
        'a team copy is joined by itself, and its captain starts': async p => {
            await p.pauseFights();
            await openCopies(p);
            await p.shown(WND.teamCopyRooms);
            await p.picture('rooms');
            await p.shown(WND.teamCopyRoom);
            await p.picture('room');
            await finishBattle(p);
            await p.shown(WND.teamCopyRooms);
            p.equal(MissionTeamMgr.Ins.GetLeftTimes(11), 4, 'Battles left');
        },
        'who looks at his own page during the fight is not taken to the next one': async p => {
            await p.pauseFights();
            await openCopies(p);
            await p.shown(WND.teamCopyRoom);
            await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
            await p.tap(WND.bottomBar, 'btRole');
            await finishBattle(p);
            await p.shown(WND.teamCopyRooms);
            p.equal(p.part(WND.teamCopyRooms, 'auto_time').selected, false, 'The automatic join');
        },
        'a full team waits while its captain changes his own': async p => {
            await p.pauseFights();
            await openCopies(p);
            await p.tap(WND.teamCopyRooms, 'create');
            await p.tap(WND.teamCopyRoom, 'auto_fight');
            await p.tap(WND.teamCopyRoom, 'change_team');
            await p.until(() => members() === 3, 20);
            await p.wait(8000);
            p.equal(p.isShown(WND.formation), true, 'Whether the formation stays open');
            await p.close(WND.formation);
            await finishBattle(p);
        },
        'each room is fought on its own map, also long after the last one': async p => {
            await p.pauseFights();
            await openCopies(p);
            await p.tap(WND.teamCopyRooms, 'auto_time');
            for (const n of [0, 1, 2]) {
                const row = await p.row(WND.teamCopy, 'copy_list', n);
                await p.tap(row);
                await p.tap(WND.teamCopyRooms, 'create');
                await p.until(() => members() === 3, 20);
                await p.tap(WND.teamCopyRoom, 'fight');
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                p.equal(BattleMgr.Ins.GetCurActMapData()?.id, row.data.id, 'The map');
                await finishBattle(p);
                await p.shown(WND.teamCopyRooms);
                await p.wait(40000, 500);
            }
        },
        'a captain waits for two players, removes one and starts; the room goes on': async p => {
            await p.pauseFights();
            await openCopies(p, EQUIPMENT);
            await p.tap(WND.equipmentTeamCopyRooms, 'create');
            await p.until(() => members() === 3);
            await p.picture('full room');
            await p.wait(1000);
            // The other member moves up under the second tap.
            await tapOn(p, p.part(WND.equipmentTeamCopyRoom, 'user2.del'), 2, 300);
            p.equal(members(), 2, 'Members');
            await p.until(() => members() === 3);
            await p.tap(WND.equipmentTeamCopyRoom, 'fight');
            await finishBattle(p);
            await p.shown(WND.equipmentTeamCopyRoom);
            await p.close(WND.teamHub);
            await p.tap(WND.chatBar, 'teamBtn');
            await p.tap(WND.equipmentTeamCopyRoom, 'step_out');
            await p.shown(WND.equipmentTeamCopyRooms);
            await p.close(WND.teamHub);
            await p.gone(WND.chatBar, 'teamBtn');
        },
        'a full team fights on by itself, also when its battles are skipped at once, until its captain retreats or the day has none left': {
            commands: [`fought ${ACT_TYPE.festivalCopy} 28`],
            async play(p) {
                await p.pauseFights();
                await openCopies(p, EQUIPMENT);
                await p.tap(WND.equipmentTeamCopyRooms, 'create');
                await p.tap(WND.equipmentTeamCopyRoom, 'auto_fight');
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                await p.wait(1500);
                await p.tap(WND.battleInfo, 'Quit');
                await p.confirm();
                await p.wait(6000);
                p.equal(BattleMgr.Ins.CheckInUnNorBattle(), false, 'A battle after a retreat');
                await p.tap(WND.chatBar, 'teamBtn');
                await p.tap(WND.equipmentTeamCopyRoom, 'auto_fight');
                for (const left of [1, 0]) {
                    await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                    BattleMgr.Ins.SkipBattle();
                    await p.shown(WND.battleResult);
                    await p.gone(WND.battleResult);
                    p.equal(MissionTeamMgr.Ins.GetLeftTimes(ACT_TYPE.festivalCopy), left, 'Battles left');
                }
                await p.wait(6000);
                await p.shown(WND.equipmentTeamCopyRoom);
                p.equal(p.part(WND.equipmentTeamCopyRoom, 'auto_fight').selected, false, 'The automatic start');
            },
        },
        "a member sees his battles to their end, and has time to leave the captain's room between them": async p => {
            await p.pauseFights();
            await openCopies(p, EQUIPMENT);
            await p.tap(WND.equipmentTeamCopyRooms, 'fast_join');
            const total = MissionTeamMgr.Ins.GetLeftTimes(ACT_TYPE.festivalCopy);
            for (const fights of [1, 2]) {
                await p.shown(WND.battleResult, '', 120);
                await p.gone(WND.battleResult);
                await p.shown(WND.equipmentTeamCopyRoom, 'step_out');
                p.equal(MissionTeamMgr.Ins.GetLeftTimes(ACT_TYPE.festivalCopy), total - fights, 'Battles left');
            }
            await p.wait(4000);
            await p.tap(WND.equipmentTeamCopyRoom, 'step_out');
            await p.shown(WND.equipmentTeamCopyRooms);
        },
        'without battles left no dot shines, nothing is joined by itself, and the buttons tell why': async p => {
            await p.pauseFights();
            await openCopies(p);
            await p.lit(WND.teamHub, 'bt2.flag');
            await p.command('fought 11 5');
            await p.dark(WND.teamHub, 'bt2.flag');
            await p.wait(5000);
            p.equal([MissionTeamMgr.Ins.MyRoomID(), p.part(WND.teamCopy, 'times').text], [0, '0/5']);
            for (const button of [p.part(WND.teamCopyRooms, 'create'), (await p.row(WND.teamCopyRooms, 'team_list', 0)).join]) {
                await p.tap(button as never);
                await p.reads('今天的挑戰次數已用完');
                await p.wait(3000);
            }
        },
        'members of a guild fight its copy together': async p => {
            await p.pauseFights();
            ui.openFor(WND.navigation, NAV_PAGE.guild, 1);
            await p.tap(WND.guild, 'FamilyBattle');
            await p.tap(WND.teamCopyRooms, 'fast_join');
            await p.reads('目前沒有可加入的隊伍');
            await p.tap(WND.teamCopyRooms, 'create');
            await p.until(() => members() === 3);
            await p.picture('guild copy');
            await p.tap(WND.teamCopyRoom, 'fight');
            await finishBattle(p);
            await p.shown(WND.teamCopyRooms);
            p.equal(MissionTeamMgr.Ins.GetLeftTimes(16), 4, 'Battles left');
            await p.close(WND.guild);
            p.equal(p.openWindows().includes(WND.teamCopyRooms), false, 'Rooms that join by themselves, without the guild');
        },
        'a boss of the guide is fought by three, without a tap': async p => {
            await p.pauseFights();
            for (const isHasty of [false, true]) {
                ui.openFor(WND.guideTeamFight, 3200001);
                if (isHasty) UIMgr.Ins.CloseWindow(WND.guideTeamFight);
                await p.until(() => MissionTeamMgr.Ins.MyRoomID());
                if (!isHasty) await p.close(WND.guideTeamFight);
                await p.until(() => !MissionTeamMgr.Ins.MyRoomID(), 5, 'the end of the room');
            }
            ui.openFor(WND.guideTeamFight, 3200001);
            await p.until(() => members() === 3);
            await finishBattle(p);
            p.equal(MissionTeamMgr.Ins.MyRoomID(), 0);
        },
        'two players fight in one room, and both win': {
            second: { role: 'veteran' },
            play: async p => {
                const bob = await p.secondPlayer();
                await p.pauseFights();
                await bob.pauseFights();
                await openCopies(p);
                await p.tap(WND.teamCopyRooms, 'create');
                await p.shown(WND.teamCopyRoom);
                await openCopies(bob);
                await bob.tap(WND.teamCopyRooms, 'auto_time');
                const name = MissionTeamMgr.Ins.GetMemInfoAt(0)!.name;
                await bob.tap((await bob.row(WND.teamCopyRooms, 'team_list', ({ room }) => room.captainName === name)).join);
                await bob.shown(WND.teamCopyRoom);
                await bob.picture('second');
                await p.tap(WND.teamCopyRoom, 'fight');
                await p.until(() => BattleMgr.Ins.CheckBattleStep(BATTLE_STEP.replay), 20);
                const names = RoleMgr.Ins.getDicCamp()[1].map(role => role?.AttrMgr.GetAttr<string>(ROLE_ATTR.name, ''));
                p.equal(names.includes(`${name}\n的眾神`), true, `Whose god mercenary it is, among ${names.join()}`);
                await finishBattle(p);
                await finishBattle(bob);
                await bob.shown(WND.teamCopyRooms);
                p.equal(bob.part(WND.teamCopyRooms, 'auto_time').selected, false, 'The automatic join that he has switched off');
            },
        },
    },
} satisfies Plays;
