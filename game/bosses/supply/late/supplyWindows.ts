import { Ins, Observer, UIMgr, type UISkinBase } from '#core';
import {
    ACT_TYPE,
    BattleMgr,
    EVT_COPY_PROGRESS,
    EVT_SUPPLY_RECORDS,
    dateText,
    MainCommon,
    OpenSubWnd,
    partN,
    s_gift,
    s_map,
    ui,
    VQActInsMapMgr,
    VQServerIpMgr,
    WND,
    WndBase,
} from '#game';
import { isOpenToTeam, MsgML2, type TeamBossTbl, WndTeamBoss_Tbl, WndTeamCopyBase, WndTeamJoin, WndTeamShow } from '#late';
import type { SupplyCopySkin, SupplyMapTblSkin, SupplyRecordSkin, SupplyRoomsSkin } from '#types';
import { TEXT } from '#texts';

const TYPE = ACT_TYPE.supplyCopy;
const CHEST = 0;
const CHEST_LOOK = { shut: 'bg83_png', taken: 'bg83_1_png' };
const RECORDS = [1, 2, 3, 4, 5] as const;
const FASTEST = 3;

const stateOf = (map: number) => VQActInsMapMgr.Ins.GetActInsMapData(TYPE, map);
const mapsOf = (chapter: number) => s_map.Ins.GetSubCArr(TYPE, chapter);

/** The supply copy: the maps of a chapter, and the rooms of the chosen one. */
export class WndSupFight extends WndTeamCopyBase<SupplyCopySkin> {
    static get Ins(): WndSupFight {
        return Ins(WndSupFight);
    }
    static wnd = { id: WND.supplyCopy, skin: 'SupplyCopySkin' };

    protected override roomsWnd = WND.supplyCopyRooms;
    protected override roomWnd = WND.supplyCopyRoom;
    private cid = 1;

    override OpenIn(chapter: number, parent?: UISkinBase | null): void {
        this.cid = chapter;
        super.OpenIn(TYPE, parent);
    }

    OpenFast(map: number, parent: UISkinBase | null): void {
        this.SetDstMapID(map);
        super.OpenIn(TYPE, parent);
    }

    protected override rowClass(): new () => TeamBossTbl {
        return MapTbl;
    }

    protected override fillMaps(): void {
        this.cid = s_map.Ins.Query(this.targetMapId)?.chapter ?? this.cid;
        const maps = mapsOf(this.cid),
            chosen = this.targetMapId || s_map.Ins.FirstFight(TYPE, this.cid);
        this.mapDatas = maps.map(id => s_map.Ins.Query(id)!);
        this.currentIndex = Math.max(0, maps.indexOf(chosen ?? 0));
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('chapter_left', () => this.turnTo(this.cid - 1));
        this.AddEvt('chapter_right', () => this.turnTo(this.cid + 1));
        this.AddEvt('record_view', () => ui.openFor(WND.supplyCopyRecords, this.mapDatas[this.currentIndex].id));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_COPY_PROGRESS, this.OnUpdateUI);
    }

    private turnTo(chapter: number): void {
        const [first] = mapsOf(chapter);
        if (!first) return;
        if (!s_map.Ins.CheckFight(first)) return void ui.refuse(TEXT.passEarlierStageFirst);
        this.cid = chapter;
        this.showMaps();
        this.OnUpdateUI();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            maps = mapsOf(this.cid);
        ui.SetStr(skin?.chapter_name, maps[0]);
        ui.ShowCtrl(skin?.chapter_left, mapsOf(this.cid - 1).length > 0);
        ui.ShowCtrl(skin?.chapter_right, mapsOf(this.cid + 1).length > 0);
    }

    override UpdateCount(): void {
        const maps = mapsOf(this.cid),
            left = maps.filter(id => stateOf(id)?.u8DailyFight !== 1).length;
        ui.SetText(this.curSkin?.times, `${left}/${maps.length}`);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        for (const id of [WND.supplyCopyRecords, WND.rewardChest]) UIMgr.Ins.CloseWindow(id);
    }
}

/** A supply map. When its fight of the day is done, its chest can be opened. */
class MapTbl extends WndTeamBoss_Tbl {
    static override skin = 'SupplyMapTblSkin';

    private get ownParts(): SupplyMapTblSkin {
        return this.parts as SupplyMapTblSkin;
    }

    override OnCreateTbl(): void {
        super.OnCreateTbl();
        this.AddEvtObj(this.ownParts.box, () => {
            if (stateOf(this.data.id)?.u8DailyAward) ui.refuse(TEXT.awardAlreadyClaimed);
            else ui.openFor(WND.rewardChest, this.data.id, CHEST);
        });
    }

    override OnDataChg(): void {
        const { ownParts: parts, data: map } = this,
            state = stateOf(map.id),
            isCleared = state?.u8FirstAward === 1,
            isFought = state?.u8DailyFight === 1,
            isOpen = s_map.Ins.CheckFight(map.id);
        ui.SetText(parts.bossName, map.ownName);
        MainCommon.SetMerBody(parts.body, map.boss_show_id);
        ui.ShowCtrl(parts.open_chapter, isOpen);
        ui.ShowCtrl(parts.unopen_chapter, !isOpen);
        ui.SetStr(parts.open_condition, TEXT.passEarlierStageFirst);
        // A player whose level is too low for an open map still sees what it pays.
        ui.ShowCtrl(parts.need_power, isOpen && !isOpenToTeam(map));
        ui.SetStr(parts.need_power, TEXT.mapNeedsTeamLevel, map.needlev);
        ui.ShowCtrl(parts.state, isFought);
        ui.ShowCtrl(parts.box, isCleared && isFought);
        ui.SetImg(parts.box, state?.u8DailyAward ? CHEST_LOOK.taken : CHEST_LOOK.shut);
        this.showElements(map);
        ui.SetImg(parts.giftTips, isCleared ? 'q8wd002_1_png' : 'q8wd002_png');
        if (isCleared) this.showNextGift(map);
        else this.showItems(s_gift.Ins.QueryImm(map.boss_show_gift));
    }
}

/** The rooms of a supply map. One that was cleared before is swept instead, once a day. */
export class WndSupFAsk extends WndTeamJoin<SupplyRoomsSkin> {
    static get Ins(): WndSupFAsk {
        return Ins(WndSupFAsk);
    }
    static wnd = { id: WND.supplyCopyRooms, skin: 'SupplyRoomsSkin' };

    private isFirstRefresh = false;

    override OpenFor(map: number, parent: UISkinBase | null): void {
        // A failed join asks for the open list again.
        if (map !== this.idMap || !this.IsSkinShow()) this.isFirstRefresh = true;
        super.OpenFor(map, parent);
        OpenSubWnd(WND.supplyCopyRooms, parent);
    }

    override CheckCanFight(map: number): boolean {
        if (s_map.Ins.CheckFight(map)) return super.CheckCanFight(map);
        return ui.refuse(TEXT.passEarlierStageFirst);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('swap', this.onSweep);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_COPY_PROGRESS, this.OnUpdateUI);
    }

    private get chapter(): number {
        return s_map.Ins.Query(this.idMap)?.chapter ?? 0;
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            canSweep = VQActInsMapMgr.Ins.CanSwapSupMap(this.idMap);
        if (this.isFirstRefresh) this.StopTickForTmp();
        this.isFirstRefresh = false;
        ui.ShowCtrl(skin?.team_page, !canSweep);
        ui.ShowCtrl(skin?.swap_page, canSweep);
        ui.SetBtnText(
            skin?.swap,
            ui.text(VQActInsMapMgr.Ins.HasPass(TYPE, this.chapter) ? TEXT.sweepSupplyChapter : TEXT.sweepSupplyPoint),
        );
    }

    /** A chapter that was cleared as a whole is swept at once. */
    private onSweep(): void {
        if (!VQActInsMapMgr.Ins.HasPass(TYPE, this.chapter)) return void BattleMgr.Ins.ReqSwapBattle(this.idMap, 1);
        const maps = mapsOf(this.chapter).filter(id => VQActInsMapMgr.Ins.CanSwapSupMap(id));
        if (maps.length) BattleMgr.Ins.ReqSwapSupBattle(maps);
    }
}

/** The player's room in the supply copy. */
export class WndSupRoom extends WndTeamShow {
    static get Ins(): WndSupRoom {
        return Ins(WndSupRoom);
    }
    static wnd = { id: WND.supplyCopyRoom, skin: 'RoomSkin' };
}

/** The first player on a supply map, the last, and the fastest. */
export class WndSupRecord extends WndBase<SupplyRecordSkin> {
    static get Ins(): WndSupRecord {
        return Ins(WndSupRecord);
    }
    static wnd = { id: WND.supplyCopyRecords, skin: 'SupplyRecordSkin', zVal: WND.teamHub - 1, need_black: true };

    private map = 0;

    OpenFor(map: number): void {
        this.map = map;
        UIMgr.Ins.OpenWindow(WND.supplyCopyRecords);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SUPPLY_RECORDS, this.OnUpdateUI);
        MsgML2.QueryMapRecord(this.map).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            records = VQActInsMapMgr.Ins.GetRecord(this.map);
        if (!skin) return;
        ui.SetText(skin.mapName, s_map.Ins.QueryName(this.map));
        for (const n of RECORDS) {
            const record = records[n - 1],
                row = partN(skin, 'record', n)!;
            ui.showInLayout(row, !!record?.time);
            if (!record?.time) continue;
            const names = record.nameStr.filter(Boolean).join(','),
                rounds = n >= FASTEST ? ui.text(TEXT.supplyRoundsTaken, record.round) : '';
            ui.SetStr(row.title, n === 1 ? TEXT.supplyFirstTeam : n < FASTEST ? TEXT.supplyLatestTeam : TEXT.supplyFastestTeam);
            ui.SetText(row.service, VQServerIpMgr.Ins.Get_s_serverip(record.svr)?.region_D ?? `S${record.svr}`);
            ui.SetText(row.user, names + rounds);
            ui.SetText(row.time, dateText(record.time).replace(/\b0(?=\d)/g, ''));
        }
        const isEmpty = !records.some(it => it?.time);
        ui.ShowCtrl(skin.record_page, !isEmpty);
        this.showNone(skin.over_page, isEmpty);
    }
}
