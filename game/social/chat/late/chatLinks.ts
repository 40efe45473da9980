import { Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    ActOpFunc,
    BattleMgr,
    CARD_KIND,
    CfgOpFunc,
    EVT_ACTIVITY_SWITCH,
    GUILD_OPEN_LEV,
    JUMP,
    MainCommon,
    openRoomsOf,
    s_map,
    SYSTEM,
    TEAM_COPY_PAGES,
    TEAM_TAB,
    ui,
    VQActivityMapMgr,
    VQGuildMgr,
    WND,
    GO_TYPE,
} from '#game';
import {
    BossHelpMgr,
    canFightTeamMap,
    ExpTeamMgr,
    FmlBattleMgr,
    isMe,
    MissionTeamMgr,
    MsgGuild,
    MsgML,
    MsgML2,
    openPlayer,
    WndFamilyBattleTeamJoin,
    WndWorldTeam,
} from '#late';
import { TEXT } from '#texts';

/** Where the growth of each kind of looks is found. */
const GROWTH: Record<number, number> = {
    [CARD_KIND.wing]: JUMP.wing,
    [CARD_KIND.mount]: JUMP.mount,
    [CARD_KIND.weapon]: JUMP.godWeapon,
    [CARD_KIND.talisman]: JUMP.talisman,
    [CARD_KIND.beast]: JUMP.beast,
    [CARD_KIND.lineage]: JUMP.lineage,
    [CARD_KIND.ring]: JUMP.weddingRing,
};
/** Tabs of the team hub. Some open later than the first map on them. */
const TEAM_TABS: Record<number, number | undefined> = {
    [ACT_TYPE.teamCopy]: TEAM_TAB.team,
    [ACT_TYPE.seniorTeamCopy]: TEAM_TAB.senior,
    [ACT_TYPE.festivalCopy]: TEAM_TAB.equipment,
};
const SHOWN_BY_OTHERS = 2;

/** An activity's page leaves the room of another one. By then that may be the called room, so the old one is left first, with its page. */
function leaveOtherRoom(activity: number): void {
    if (MissionTeamMgr.Ins.getCurEType() !== activity) MissionTeamMgr.Ins.OnLeaveRoom();
    Observer.dispatchEvent(EVT_ACTIVITY_SWITCH, activity);
}

const jump = (id: number) => () => void CfgOpFunc(id);

/** What the links in chat lines do. A link names its action and numbers: "event:bossFight_53_1001". */
export const CHAT_LINKS: Record<string, (...numbers: number[]) => void> = {
    /** Joins a room of three, and opens where it is shown. */
    joinCoop(room, mapId) {
        const map = s_map.Ins.Query(mapId),
            activity = map?.activity_type;
        if (!room || !map || !canFightTeamMap(mapId)) return;
        const tab = TEAM_TABS[activity!];
        if (tab && !WndWorldTeam.Ins.mayOpen(tab)) return;
        if (activity === ACT_TYPE.supplyCopy && !s_map.Ins.CheckFight(mapId)) return ui.refuse(TEXT.passEarlierStageFirst);
        if (activity === ACT_TYPE.eliteCopy && !ExpTeamMgr.Ins.hasTeam()) return ui.refuse(TEXT.joinExpTeamFirst);
        leaveOtherRoom(map.activity_type);
        const own = MissionTeamMgr.Ins.MyRoomID();
        if (own && own !== room && activity !== ACT_TYPE.supplyCopy) ui.refuse(TEXT.leaveOwnTeamFirst);
        else if (own !== room) MsgML.createJoinCoop(room).send();
        const page = TEAM_COPY_PAGES[activity!];
        if (page) ui.callWndFn(page, 'SetDstMapID', mapId);
        // Some rooms would open behind the chat.
        UIMgr.Ins.CloseWindow(WND.fullChat);
        openRoomsOf(mapId);
    },
    /** Joins a room before a door of the guild battle. */
    joinFmlBt(room, mapId) {
        if (!WndFamilyBattleTeamJoin.Ins.CheckCanFight(mapId)) return;
        leaveOtherRoom(ACT_TYPE.guildBattle);
        if (room !== MissionTeamMgr.Ins.MyRoomID()) MsgML.createJoinCoop(room).send();
        FmlBattleMgr.Ins.openDoorOf(mapId);
    },
    /** Helps with another player's boss. */
    joinBossR(player, mapId) {
        if (!player || !s_map.Ins.Query(mapId)) return;
        if (!VQActivityMapMgr.Ins.isFighted(mapId)) return ui.refuse(TEXT.reachBossBeforeHelping);
        if (!BossHelpMgr.Ins.CanToHelp(mapId)) return ui.refuse(TEXT.bossHelpsOfDayUsed);
        if (!BossHelpMgr.Ins.CheckCanFight(mapId)) return;
        BattleMgr.Ins.ReqHelpBattle(mapId, player);
    },
    rankUp: kind => void CfgOpFunc(GROWTH[kind] ?? 0),
    addrmb: () => MainCommon.onAddLuckyKey(),
    fight(mapId) {
        if (s_map.Ins.Query(mapId)?.activity_type === ACT_TYPE.areaBoss) CfgOpFunc(JUMP.bossHall);
    },
    guildAdd(guild) {
        if (!MainCommon.CheckTeamLev(GUILD_OPEN_LEV)) return ui.refuse(TEXT.guildOpensAtLevel, GUILD_OPEN_LEV);
        if (VQGuildMgr.Ins.GetMyGuildId()) return ui.refuse(TEXT.alreadyInGuild);
        if (VQGuildMgr.Ins.CheckJoinCD(true)) MsgGuild.CreateJoin(guild).send();
    },
    masterSeek: player => void (isMe(player) || openPlayer(player)),
    mateSeek: player => void (isMe(player) || openPlayer(player)),
    showOffPet(owner, card, kind, first, second) {
        MsgML2.GetPetCardSkilShownReq(owner, card, kind, first, second).send();
        ui.openFor(WND.cardShowOff, card, kind, owner, SHOWN_BY_OTHERS);
    },
    treasure: () => ActOpFunc(GO_TYPE.treasureWheel),
    bossFight(activity, mapId) {
        const map = mapId ? s_map.Ins.Query(mapId) : undefined;
        if (map && !map.can_fight) {
            if (!MainCommon.CheckTeamLev(map.needlev)) return ui.refuse(TEXT.bossNeedsLevel, map.needlev);
            if (activity === ACT_TYPE.areaBoss) ui.refuse(TEXT.opensOnArrival, map.remind_area_desc);
        }
        if (activity === ACT_TYPE.worldBoss) CfgOpFunc(JUMP.worldBoss);
        else if (activity === ACT_TYPE.areaBoss) CfgOpFunc(JUMP.bossHall);
    },
    robDart: () => void (MainCommon.requireSystem(SYSTEM.escortRob) && CfgOpFunc(JUMP.escortRob)),
    goldenForge: jump(JUMP.goldenForge),
    goldenBoss: jump(JUMP.godRelic),
    xlqy: (lottery = 0) => ui.openFor(WND.treasureDraw, lottery),
    cat: jump(JUMP.luckyCat),
    gmstarup: jump(JUMP.godMercenaryStars),
    petstarup: jump(JUMP.petStars),
    joinExpTeam: (invitation = 0) => ExpTeamMgr.Ins.reqAcceptGlobalInvite(invitation),
};

/** Follows a link of a chat line: the name of its action and numbers, joined by "_". */
export function followChatLink(link: string): void {
    const [action, ...numbers] = link.split('_');
    if (Object.hasOwn(CHAT_LINKS, action!)) CHAT_LINKS[action!]!(...numbers.map(Number));
}
