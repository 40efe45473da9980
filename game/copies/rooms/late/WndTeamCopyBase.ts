import { UIEffect, Observer, UIMgr, type ObserverEvent, type UISkinBase } from '#core';
import type { TouchEvent } from '#engine';
import {
    ACT_TYPE,
    ATTR,
    BaseItemRenderer,
    CommonItemTbl,
    EVT_ACTIVITY_MAPS,
    EVT_ACTIVITY_SWITCH,
    EVT_ROOM,
    ITEM,
    MainCommon,
    OpenSubWnd,
    ownAttr,
    RoleInfoMgr,
    rowLayout,
    s_gift,
    s_map,
    s_map_ele,
    ui,
    VQActivityMapMgr,
    VQAttrObserver,
    WND,
    WndBase,
    type AwardRecord,
    type s_map_item,
} from '#game';
import { CheckTeamCopyLevOK, MissionTeamMgr, WndFamilyMain } from '#late';
import type { TeamBossTblSkin, TeamCopySkin } from '#types';
import { TEXT } from '#texts';

const SELECTED = 'xuanzhong_12sx';
const CURRENCIES: readonly number[] = [ITEM.exp, ITEM.money, ITEM.guildContribution];

export const isOpenToTeam = (map: s_map_item): boolean => CheckTeamCopyLevOK(map, ownAttr(ATTR.level));

/** The bosses of a team copy, above the rooms of the chosen one or the player's own room. */
export abstract class WndTeamCopyBase<S extends TeamCopySkin = TeamCopySkin> extends WndBase<S> {
    activityType = 0;
    /** A map to choose once. */
    protected targetMapId = 0;
    /** The room whose boss was marked last, by its map. */
    private followedRoom = 0;
    currentIndex = 0;
    protected mapDatas: s_map_item[] = [];
    protected roomsWnd: number = WND.teamCopyRooms;
    protected roomWnd: number = WND.teamCopyRoom;

    OpenIn(type: number, parent?: UISkinBase | null): void {
        Observer.dispatchEvent(EVT_ACTIVITY_SWITCH, type);
        this.activityType = type;
        OpenSubWnd(this.wndId, parent);
    }

    /** The player has one room, and one page of rooms: as another one opens, this one closes, with the window around it. */
    private onSwitch({ data }: ObserverEvent<typeof EVT_ACTIVITY_SWITCH>): void {
        if (!data || data === this.activityType) return;
        if (this.activityType === ACT_TYPE.guildCopy) WndFamilyMain.Ins.showCopy(false);
        else UIMgr.Ins.CloseWindow(this.activityType === ACT_TYPE.marriageCopy ? WND.navigation : WND.teamHub);
    }

    /** Where the player's own room fights, 0 without a room of this copy. */
    protected get roomMap(): number {
        return MissionTeamMgr.Ins.roomMapOf(this.activityType);
    }

    GetCurActType(): number {
        return this.activityType;
    }

    /** The list opens on this map next time. */
    SetDstMapID(map: number): void {
        this.targetMapId = map;
    }

    /** The maps to list, and which of them to choose. */
    protected fillMaps(): void {
        this.mapDatas = s_map.Ins.mapsOf(this.activityType);
        const stop = this.mapDatas.findIndex(map => map.id === this.targetMapId || !isOpenToTeam(map));
        if (stop < 0) this.currentIndex = this.mapDatas.length - 1;
        else this.currentIndex = this.mapDatas[stop].id === this.targetMapId ? stop : Math.max(0, stop - 1);
    }

    protected rowClass(): new () => TeamBossTbl {
        return WndTeamBoss_Tbl;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.copy_list, [], this.rowClass(), rowLayout());
        this.curSkin?.copy_list.addListEvt('change', this.onChoice, this);
        ui.InitList(this.curSkin?.drop_items, [], WndTeamBoss_DG_Tbl, rowLayout());
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACTIVITY_SWITCH, this.onSwitch);
        for (const event of [EVT_ROOM, EVT_ACTIVITY_MAPS]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.level, this.onLevel);
        this.followedRoom = 0;
        this.showMaps();
    }

    /** A new level may open a boss. */
    protected onLevel(): void {
        this.OnUpdateUI();
    }

    protected showMaps(): void {
        const list = this.curSkin?.copy_list;
        this.fillMaps();
        this.targetMapId = 0;
        ui.SetListData(list, this.mapDatas, this.activityType, this.currentIndex);
        ui.SetListSelectIndex(list, this.currentIndex);
    }

    /** Marks the boss of the player's own room when he gets one, and when that moves on. */
    private followRoom(): void {
        const { roomMap, followedRoom } = this;
        this.followedRoom = roomMap;
        if (!roomMap || roomMap === followedRoom || roomMap === this.mapDatas[this.currentIndex]?.id) return;
        this.SetDstMapID(roomMap);
        this.showMaps();
        this.curSkin?.copy_list.scrollTo(this.currentIndex);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (!this.curSkin) return;
        this.followRoom();
        ui.RefreshVisibleListData(this.curSkin.copy_list);
        this.OnSelect(this.mapDatas[this.currentIndex]);
        this.UpdateCount();
        this.OnUpdMainInfo();
    }

    /** Shows the rooms of a map, or the player's room. */
    OnSelect(map: s_map_item | undefined): void {
        const { curSkin: skin, roomMap: room } = this;
        if (!skin || !map) return;
        this.OnUpdateGift(map);
        ui.SetText(skin.mapName, room ? s_map.Ins.QueryName(room) : map.name);
        UIMgr.Ins.CloseWindow(room ? this.roomsWnd : this.roomWnd);
        if (room) UIMgr.Ins.CheckOpen(this.roomWnd, skin.subWndG);
        else ui.openFor(this.roomsWnd, map.id, skin);
    }

    /** What the map's battles may bring. */
    protected OnUpdateGift(map: s_map_item): void {
        const gift = s_gift.Ins.QueryImm(map.per_min_money || map.boss_gift) ?? [];
        ui.SetListData(
            this.curSkin?.drop_items,
            gift.filter(it => !CURRENCIES.includes(it.itemtype)),
            map.id,
        );
    }

    UpdateCount(): void {
        const rooms = MissionTeamMgr.Ins;
        ui.SetText(this.curSkin?.times, `${rooms.GetLeftTimes(this.activityType)}/${rooms.GetTotalTimes(this.activityType)}`);
    }

    protected OnUpdMainInfo(): void {
        const isOfGuild = this.activityType === ACT_TYPE.guildCopy;
        ui.ShowCtrl(this.curSkin?.hide, this.activityType === ACT_TYPE.teamCopy);
        ui.SetStr(this.curSkin?.title, isOfGuild ? TEXT.guildCopyFightsLeft : TEXT.teamCopyFightsLeft);
    }

    private onChoice(): void {
        this.currentIndex = this.curSkin?.copy_list.getSelectIndex() ?? 0;
        this.OnSelect(this.mapDatas[this.currentIndex]);
        // A player who sits in a room can look at other bosses, but fights the room's own.
        const room = this.roomMap;
        if (room && room !== this.mapDatas[this.currentIndex]?.id) ui.refuse(TEXT.teamKeepsItsBoss, s_map.Ins.QueryName(room));
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        UIMgr.Ins.CloseWindow(this.roomsWnd);
        UIMgr.Ins.CloseWindow(this.roomWnd);
    }
}

/** One boss: first its reward for the first win, then what each further win brings. */
export abstract class TeamBossTbl extends BaseItemRenderer<TeamBossTblSkin, s_map_item> {
    static skin = 'TeamBossTblSkin';

    /** Shows what a boss brings after the first win. */
    protected abstract showNextGift(map: s_map_item): void;

    override OnCreateTbl(): void {
        for (const item of ['item1', 'item2', 'item3'] as const) this.AddEvt(item, (e: TouchEvent) => MainCommon.ShowItemTip(e));
    }

    override OnDataChg(): void {
        const { parts, data: map } = this,
            isOpen = isOpenToTeam(map),
            isOfGuild = map.activity_type === ACT_TYPE.guildCopy;
        ui.SetText(parts.bossName, map.ownName);
        if (RoleInfoMgr.Ins.Query(map.boss_show_id)) MainCommon.SetMerBody(parts.body, map.boss_show_id);
        ui.ShowCtrl(parts.open_chapter, isOpen);
        ui.ShowCtrl(parts.unopen_chapter, !isOpen);
        ui.SetStr(parts.open_condition, isOfGuild ? TEXT.opensAtGuildLevel : TEXT.mapNeedsTeamLevel, map.needlev);
        this.showElements(map);
        const isFirst = !(VQActivityMapMgr.Ins.GetActivityData(map.activity_type, map.id)?.nBattledTimes ?? 0);
        ui.SetImg(parts.giftTips, isFirst ? 'q8wd002_png' : 'q8wd002_1_png');
        if (isFirst) this.showItems(s_gift.Ins.QueryImm(map.boss_show_gift));
        else this.showNextGift(map);
    }

    protected showItems(items: readonly AwardRecord[] | null | undefined): void {
        MainCommon.ShowGift(items, 3, 'item', this.parts);
    }

    protected showElements(map: s_map_item): void {
        const row = s_map_ele.Ins.Query(map.id);
        MainCommon.ShowEle(this.parts, 0, row?.eleType1 ?? 0, row?.eleVal1 ?? 0);
        MainCommon.ShowEle(this.parts, 1, row?.eleType2 ?? 0, row?.eleVal2 ?? 0);
    }

    override OnSelectedChange(isSelected: boolean): void {
        const { choosed, frame } = this.parts;
        UIEffect.DelSeqAni(choosed, SELECTED);
        if (isSelected) UIEffect.AddEffectFront(choosed, SELECTED);
        ui.SetImg(frame, isSelected ? 'row_on_png' : 'row_png');
    }
}

/** A boss of the normal copy or the guild's: further wins show the currencies that they bring. */
export class WndTeamBoss_Tbl extends TeamBossTbl {
    protected override showNextGift(map: s_map_item): void {
        const gift = s_gift.Ins.QueryImm(map.per_min_money) ?? [];
        this.showItems(gift.filter(it => CURRENCIES.includes(it.itemtype)).slice(0, 2));
    }
}

/** An item that a boss may drop. */
export class WndTeamBoss_DG_Tbl extends CommonItemTbl {}
