import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    clockText,
    eliteStage,
    EVT_ACTIVITY_SWITCH,
    EVT_ELITE_COPY_PROGRESS,
    EVT_EXP_TEAM,
    EVT_EXP_TEAM_TOP,
    EVT_ROOM,
    EVT_SERVER_DAY,
    ExpTeamToptenzMgr,
    FLAG,
    Flag,
    GOAL,
    GOAL_CATEGORY,
    MainCommon,
    OK_ONLY,
    partN,
    s_achieve,
    s_gift,
    s_map,
    SerTimeMgr,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
    WndConfirm,
} from '#game';
import {
    chapterStart,
    eliteChapterOf,
    EliteCopyFlag,
    eliteFightsLeft,
    FLOORS_PER_CHAPTER,
    hasJoinedElite,
    isEliteFloor,
    isFloorReached,
    levelOfFloor,
    MissionTeamMgr,
    nextEliteFloor,
} from '#late';
import type { EliteCopySkin } from '#types';
import { TEXT } from '#texts';

const MARK = 'ui_zd01';

/** A tower of bosses that an experience team climbs together. */
export class WndEliteCopy extends WndBase<EliteCopySkin> {
    static get Ins(): WndEliteCopy {
        return Ins(WndEliteCopy);
    }
    static wnd = { id: WND.eliteCopy, skin: 'EliteCopySkin', need_black: true };

    private mapId = 0;
    /** A floor to show in place of the next one. */
    private otherMapId = 0;
    /** The floors whose rooms can be listed: those of the chapter up to the next one. */
    private mapArr: number[] = [];
    private isAllCompete = false;
    private isLevEnough = true;
    private isOpen = true;
    /** The open rooms stand in place of the player's own team. */
    private showsRooms = false;

    get mapState(): boolean {
        return this.isAllCompete;
    }

    OpenFor(map: number): void {
        this.otherMapId = map;
        this.showsRooms = false;
        EliteCopyFlag.Ins.setClick();
        UIMgr.Ins.OpenWindow(WND.eliteCopy);
    }

    override SimpleClose(): void {
        UIMgr.Ins.CloseWindow(WND.eliteCopy);
        UIMgr.Ins.OpenWindow(WND.eliteCopyEntrance);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.isOpen = true;
        this.AddEvt('bth_sc1', () => ui.openFor(WND.eliteCopyRewards, this.mapId));
        this.AddEvt('rule', () => ui.openFor(WND.rules, ui.text(TEXT.eliteCopyRulesTitle), ui.text(TEXT.eliteCopyRules)));
        this.AddEvt('rank_top_g', () => ui.openFor(WND.eliteTeamRank));
        this.AddClickCTEvt('image', this.fold);
        this.AddEvt('rooms', this.onRooms);
    }

    override OnInit(): void {
        super.OnInit();
        const teams = ExpTeamToptenzMgr.Ins;
        teams.ask();
        this.listen(Observer, EVT_EXP_TEAM_TOP, this.showRank);
        this.listen(Observer, EVT_EXP_TEAM, () => teams.ask());
        this.listen(Observer, EVT_ROOM, () => {
            if (MissionTeamMgr.Ins.MyRoomID()) this.showsRooms = false;
            this.openDetail();
        });
        this.listen(Observer, EVT_ELITE_COPY_PROGRESS, () => {
            WndConfirm.Ins.openFor(ui.text(TEXT.newEliteFloorReached), OK_ONLY);
            this.refresh();
            teams.ask();
        });
        this.listen(VQAttrObserver, ATTR.level, this.refresh);
        this.listen(Observer, EVT_SERVER_DAY, this.showFights);
        this.listen(VQAttrObserver, ATTR.eliteFights, this.showFights);
        Observer.dispatchEvent(EVT_ACTIVITY_SWITCH, ACT_TYPE.eliteCopy);
        MissionTeamMgr.Ins.eliteCopyState = false;
        this.bindDot(this.curSkin?.flag, FLAG.eliteCopy, () => Flag.Get(FLAG.eliteCopy, 1));
        this.every(1000, this.showTime);
        this.InitData();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (!this.curSkin) return;
        this.showFloor();
        this.openDetail();
        this.showFights();
        this.showTime();
        this.showRank();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.mapArr = [];
        for (const id of [WND.eliteCopyFloor, WND.eliteCopyRooms]) UIMgr.Ins.CloseWindow(id);
        MissionTeamMgr.Ins.curEliteCopyMapId = 0;
        MissionTeamMgr.Ins.OnLeaveRoom();
    }

    private refresh(): void {
        this.InitData();
        this.showFloor();
        this.openDetail();
        this.showFights();
        this.showTime();
    }

    private InitData(): void {
        const floor = nextEliteFloor(),
            start = chapterStart(floor);
        this.mapArr = [];
        for (let map = floor; map > start; map--) if (isFloorReached(map)) this.mapArr.push(map);
        this.mapArr.push(start);
        this.isAllCompete = !isEliteFloor(floor);
        this.mapId = this.isAllCompete ? floor - 1 : floor;
        this.isLevEnough = this.isAllCompete || isFloorReached(floor);
    }

    private showFloor(): void {
        const { curSkin: skin, mapId, otherMapId, isAllCompete } = this,
            shown = otherMapId || mapId,
            chapter = eliteChapterOf(shown),
            map = s_map.Ins.Query(shown);
        if (!skin) return;
        if (chapter && map) {
            ui.SetText(skin.fb_name, chapter.copy_name);
            ui.SetText(skin.boss, chapter.boss_name);
            ui.SetStr(skin.extra, TEXT.stageNumber, eliteStage(shown));
            MainCommon.SetBossBody(skin.heroModel, map.boss_show_id);
        }
        const goal = s_achieve.Ins.QuerySomeAch(GOAL_CATEGORY.eliteCopies, GOAL.eliteFloors, mapId);
        MainCommon.ShowGift(goal ? s_gift.Ins.QueryImm(goal.GiftID) : [], 2, 'equip', skin);
        ui.ShowCtrl(skin.ytg, isAllCompete);
        ui.ShowCtrl(skin.lock, !this.isLevEnough);
        ui.SetStr(skin.lock_txt, TEXT.stageBossFightNeedsLevel, levelOfFloor(mapId) ?? 0);
        const isEarlier = otherMapId > 0 && chapterStart(otherMapId) < chapterStart(mapId),
            current = otherMapId
                ? (otherMapId % FLOORS_PER_CHAPTER) + 1
                : isAllCompete
                  ? FLOORS_PER_CHAPTER + 1
                  : (mapId % FLOORS_PER_CHAPTER) + 1;
        const passed = isEarlier || isAllCompete ? FLOORS_PER_CHAPTER : mapId % FLOORS_PER_CHAPTER;
        for (let n = 1; n <= FLOORS_PER_CHAPTER; n++) {
            const effect = partN(skin, 'effect', n);
            ui.ShowCtrl(partN(skin, 'black', n), n <= passed);
            UIEffect.DelSeqAni(effect);
            if (n === current) UIEffect.AddEffectFront(effect, MARK);
        }
    }

    private openDetail(): void {
        const { showsRooms, curSkin: skin } = this,
            floor = this.isAllCompete ? this.mapId + 1 : this.mapId;
        UIMgr.Ins.CloseWindow(showsRooms ? WND.eliteCopyFloor : WND.eliteCopyRooms);
        if (showsRooms) ui.openFor(WND.eliteCopyRooms, floor, this.mapArr, skin);
        else ui.openFor(WND.eliteCopyFloor, floor, skin);
        // After the last floor there are no rooms to join.
        ui.ShowCtrl(skin?.rooms, !this.isAllCompete || showsRooms || hasJoinedElite());
        ui.SetBtnText(
            skin?.rooms,
            ui.text(hasJoinedElite() ? TEXT.leaveEliteRoom : showsRooms ? TEXT.backToOwnTeam : TEXT.otherEliteRooms),
        );
    }

    onRooms(): void {
        if (hasJoinedElite()) return MissionTeamMgr.Ins.ReqLeave();
        this.showsRooms = !this.showsRooms;
        this.openDetail();
    }

    private showFights(): void {
        ui.SetText(this.curSkin?.num, eliteFightsLeft());
    }

    private showTime(): void {
        ui.SetText(this.curSkin?.time, clockText(SerTimeMgr.Ins.GetTodayMaxTS() - 60 - SerTimeMgr.Ins.NowRelSec));
    }

    private showRank(): void {
        MainCommon.SetEilteRankTop(this.curSkin?.rank_top_g);
    }

    /** Folds the team's place away, or out again. */
    private fold(): void {
        // The other movement may still run, and would hide the place at its end.
        this.curSkin?.[this.isOpen ? 'oped2' : 'oped1'].stop();
        this.curSkin?.[this.isOpen ? 'oped1' : 'oped2'].play(0);
        this.isOpen = !this.isOpen;
    }
}
