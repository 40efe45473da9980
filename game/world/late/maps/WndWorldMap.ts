import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BattleMgr,
    CHAPTER_MAP_BEG,
    clockText,
    CommonItemTbl,
    ENABLE_PET_CATCH,
    EVT_ACTIVITY_MAPS,
    EVT_BOSS_BUYS,
    EVT_WORLD_BOSSES,
    FLAG,
    GetJobByLookID,
    GoNewMapFlag,
    MAINCITY_MAPID,
    MainCommon,
    MAX_STAGES,
    partN,
    PET_CATCH_INFO,
    rowLayout,
    s_card,
    s_gift,
    s_map,
    s_offline_map,
    TaskMgr,
    TRANSITION,
    ui,
    VQActivityMapMgr,
    VQAttrObserver,
    ownAttr,
    WND,
    WndBase,
    WORLD_MAP_TAB,
    type ActivityMapData,
    type s_map_item,
    SHOP,
} from '#game';
import {
    AreaBossTbl,
    areasWithBosses,
    BossInfoMgr,
    getBossLeftAmount,
    MsgML,
    MsgQOLM,
    recoveryLeft,
    WndBossFightMain,
    WndGodRelic,
} from '#late';
import type { WorldMapSkin, WorldStageSkin } from '#types';
import { TEXT } from '#texts';

/** The views of bosses: each has its tab once its window is there. All but the first show in that window. */
const BOSS_VIEWS: Record<number, { wnd: number; type: number } | undefined> = {
    [WORLD_MAP_TAB.areaBosses]: { wnd: WND.areaBossDetail, type: ACT_TYPE.areaBoss },
    [WORLD_MAP_TAB.worldBoss]: { wnd: WND.worldBossBoard, type: ACT_TYPE.worldBoss },
    [WORLD_MAP_TAB.circleBoss]: { wnd: WND.godRelic, type: ACT_TYPE.circleBoss },
    [WORLD_MAP_TAB.circleBoss2]: { wnd: WND.secondCircleBoss, type: ACT_TYPE.circleBoss2 },
};
/** What `WndCBuyNum` calls the fights it sells. */
const BUY = { areaBoss: 3, worldBoss: 6 };
const AREA_BOSS_RULES = [TEXT.areaBossRulesTitle, TEXT.areaBossRules] as const,
    WORLD_BOSS_RULES = [TEXT.worldBossRulesTitle, TEXT.worldBossRules] as const;
const SELECTION = 'ditu_xz';

/** The road through the stages, with what the current one yields; and the tabs of the bosses. */
export class WndWorldMap extends WndBase<WorldMapSkin> {
    static get Ins(): WndWorldMap {
        return Ins(WndWorldMap);
    }
    static wnd = { id: WND.worldMap, skin: 'WorldMapSkin', need_black: true };

    private wType: number = WORLD_MAP_TAB.stages;
    /** The view that shows; 0 before the first. */
    private shown = 0;

    /** The stage that counts as the current one while the player is in the town. */
    get beforeid(): number {
        return ownAttr(ATTR.mainMap);
    }

    /** The entries on the road, each with the id of its map. */
    private get stages(): [entry: WorldStageSkin, mapId: number][] {
        return Array.from(
            { length: MAX_STAGES },
            (_, i) => [partN(this.curSkin, 'stage', i + 1), CHAPTER_MAP_BEG + i] as [WorldStageSkin, number],
        ).filter(([entry]) => entry);
    }

    openFor(view: number = WORLD_MAP_TAB.stages): void {
        this.wType = view;
        UIMgr.Ins.OpenWindow(WND.worldMap);
    }

    isShowing(view: number): boolean {
        return this.shown === view;
    }

    GetAttMapData(type: number): ActivityMapData | null {
        return VQActivityMapMgr.Ins.GetAttMapData(type);
    }

    beginEnterMap(map: s_map_item): void {
        const battle = BattleMgr.Ins;
        if (!battle.getEnteringMap() && !battle.TryEnterMap(map, true, TRANSITION.ordinary)) ui.errorTip(ui.text(TEXT.battleRunning));
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const [entry, id] of this.stages) {
            const withMap = (act: (map: s_map_item) => void) => () => act(s_map.Ins.Query(id)!);
            this.AddEvtObj(
                entry.map_l,
                withMap(map => this.beginEnterMap(map)),
            );
            this.AddEvtObj(
                entry.g,
                withMap(map => ui.openFor(WND.mapDetail, map)),
            );
        }
        this.AddRbtEvt('rb1', this.onChangeTbl);
        this.AddEvt('rule', () => {
            const [title, text] = this.wType === WORLD_MAP_TAB.worldBoss ? WORLD_BOSS_RULES : AREA_BOSS_RULES;
            ui.openFor(WND.rules, title, text);
        });
        ui.InitList(this.curSkin?.drops, [], CommonItemTbl, rowLayout());
        ui.InitList(this.curSkin?.areas, [], AreaBossTbl);
        this.AddEvt('bt_area_shop', () => ui.openFor(WND.shop, SHOP.areaBoss));
        this.AddEvt('bt_buy', () => ui.openFor(WND.buyAttempts, this.wType === WORLD_MAP_TAB.worldBoss ? BUY.worldBoss : BUY.areaBoss));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_WORLD_BOSSES, EVT_ACTIVITY_MAPS, EVT_BOSS_BUYS]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        this.bindDot(this.curSkin?.rb2.flag, FLAG.bossPeople);
        this.bindDot(this.curSkin?.rb5.flag, FLAG.newWorldBoss);
        this.bindDot(this.curSkin?.rb7.flag, FLAG.circleBoss);
        this.every(1000, () => (this.showRecovery(), this.askForReturned()));
        MsgQOLM.querySecretBossCountReq(ACT_TYPE.worldBoss).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        // A jump may lead to another view of the open map.
        if (this.wType !== this.shown) this.initShowCtrl();
        const views = Object.entries(BOSS_VIEWS);
        for (const [view, boss] of views) ui.showInLayout(partN(skin, 'rb', Number(view)), ui.isBuilt(boss!.wnd));
        ui.ShowCtrl(
            skin.tabs,
            views.some(([, boss]) => ui.isBuilt(boss!.wnd)),
        );
        if (this.wType === WORLD_MAP_TAB.stages) {
            this.updWorldMapInfo();
            this.updateOfflineGiftProfit(skin);
        } else if (this.wType === WORLD_MAP_TAB.areaBosses) {
            this.askOnce(() => MsgML.CreateQueryWorldBossInfoReq().send(), 'bosses');
            ui.SetListData(skin.areas, areasWithBosses());
        }
        const left = getBossLeftAmount(this.fightsShown);
        ui.ShowCtrl(skin.fightsG, this.fightsShown > 0);
        ui.SetStr(skin.attempts, TEXT.fightsLeftToday, left);
        ui.ShowCtrl(skin.bt_buy, !left);
        ui.ShowCtrl(skin.bt_area_shop, this.wType === WORLD_MAP_TAB.areaBosses);
        this.showRecovery();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.wType = WORLD_MAP_TAB.stages;
        this.shown = 0;
        this.closeInner();
    }

    /** The activity type whose fights are counted below the view, 0 for none. */
    private get fightsShown(): number {
        return this.wType === WORLD_MAP_TAB.areaBosses || this.wType === WORLD_MAP_TAB.worldBoss ? BOSS_VIEWS[this.wType]!.type : 0;
    }

    private showRecovery(): void {
        const ofAreas = this.wType === WORLD_MAP_TAB.areaBosses,
            left = ofAreas ? recoveryLeft() : 0;
        if (ofAreas) ui.RefreshList(this.curSkin?.areas);
        ui.SetText(this.curSkin?.recovery, left ? ui.text(TEXT.nextBossFightIn, clockText(left)) : '');
    }

    /** Asks about bosses whose time has run out: only the server can say how they are. */
    private askForReturned(): void {
        if (this.wType !== WORLD_MAP_TAB.areaBosses) return;
        const back = (BossInfoMgr.Ins.getBossInfos(ACT_TYPE.areaBoss) ?? []).filter(it => it.isDead() && !it.getLeftTime());
        if (back.length) MsgML.CreateQueryWorldBossInfoReq(back.map(it => it.nMapId)).send();
    }

    /** The windows of bosses would take the map along if they were closed as usual. */
    private closeInner(kept = 0): void {
        if (kept !== WND.godRelic) WndGodRelic.Ins.closeEx();
        if (kept !== WND.worldBossBoard) WndBossFightMain.Ins.closeEx();
    }

    private onChangeTbl(): void {
        this.wType = ui.GetSelectionVal(this.curSkin?.rb1);
        this.OnUpdateUI();
    }

    private initShowCtrl(): void {
        const skin = this.curSkin,
            boss = BOSS_VIEWS[this.wType];
        if (!skin) return;
        this.shown = this.wType;
        ui.SetSelectionVal(skin.rb1, this.wType);
        ui.ShowCtrl(skin.stageG, this.wType === WORLD_MAP_TAB.stages);
        ui.ShowCtrl(skin.areas, this.wType === WORLD_MAP_TAB.areaBosses);
        this.closeInner(boss?.wnd);
        if (this.wType === WORLD_MAP_TAB.stages) this.FocusMapPos(skin);
        else if (boss && this.wType !== WORLD_MAP_TAB.areaBosses) ui.openFor(boss.wnd, boss.type);
    }

    private get currentId(): number {
        const id = BattleMgr.Ins.getNorMapId();
        return id === MAINCITY_MAPID ? this.beforeid : id;
    }

    private isEnterable(id: number): boolean {
        const map = s_map.Ins.Query(id),
            nextBoss = this.GetAttMapData(ACT_TYPE.stageBoss)?.i64PhaseMax ?? 0;
        return !!map && id > this.currentId && nextBoss >= map.need_boss_id && map.needlev <= ownAttr(ATTR.level);
    }

    /** Scrolls to the furthest stage that the player is on or may enter. */
    private FocusMapPos({ road }: WorldMapSkin): void {
        const [entry] = this.stages.findLast(([, id]) => id === this.currentId || this.isEnterable(id)) ?? this.stages[0];
        road.validateNow();
        const { y, height } = entry as WorldStageSkin & { y: number; height: number };
        ui.SetScrollY(road, Math.max(0, Math.min(y + (height - road.height) / 2, road.viewport!.contentHeight - road.height)));
    }

    private updWorldMapInfo(): void {
        const here = this.currentId,
            isGuided = TaskMgr.Ins.GetMapChapter(here) > 0;
        for (const [entry, id] of this.stages) {
            const map = s_map.Ins.Query(id),
                isOpen = this.isEnterable(id),
                isLocked = !isOpen && (isGuided || id > here);
            ui.SetText(entry.map_name, map?.name ?? '');
            ui.SetImg(entry.plate, isLocked ? 'bg65_png' : 'bg65_1_png');
            ui.ShowCtrl(entry.lock, isLocked);
            // A player with the level is kept from the stage by the boss before it.
            if (MainCommon.CheckOpen(map?.needlev)) ui.SetStr(entry.level, TEXT.mapLockedByBoss);
            else ui.SetStr(entry.level, TEXT.mapLevel, map?.needlev ?? 0);
            ui.ShowCtrl(entry.role, id === here);
            ui.SetImg(entry.role, `bg117_${GetJobByLookID(ownAttr(ATTR.look)).modelTag}_png`);
            ui.ShowCtrl(entry.map_Flag, !isGuided && BattleMgr.Ins.HasChapterDone(id));
            ui.ShowCtrl(entry.map_l, isOpen);
            UIEffect.DelSeqAni(entry.next);
            if (isOpen || id === here) UIEffect.AddEffectFront(entry.next, SELECTION);
            this.updCatch(entry, id);
        }
    }

    /** The pets that wait on a stage show until the player may go there. */
    private updCatch(entry: WorldStageSkin, id: number): void {
        const isNear = MainCommon.checkMapId(id) || (id === this.currentId + 1 && GoNewMapFlag.Ins.FlagCacheX);
        [entry.pet1, entry.pet2].forEach((slot, i) => {
            const pet = isNear || !ENABLE_PET_CATCH ? undefined : PET_CATCH_INFO[id]?.[i];
            ui.ShowCtrl(slot, !!pet);
            if (!pet) return;
            ui.SetImg(slot.quality, MainCommon.frameOf(s_card.Ins.Query(pet)?.quality ?? 1));
            ui.SetImg(slot.item, MainCommon.getPetIconByTypeId(pet));
        });
    }

    private updateOfflineGiftProfit(skin: WorldMapSkin): void {
        const income = s_offline_map.Ins.getCurrItem();
        ui.SetText(skin.chapter_name, income?.chapter_name ?? '');
        for (const key of ['money', 'exp', 'exp_crystal', 'pet_stone'] as const)
            ui.SetStr(skin[key], TEXT.perHour, MainCommon.MoneyFormate(income?.[key] ?? 0));
        ui.SetListData(skin.drops, [...s_gift.Ins.QueryImm(income?.pkg ?? 0)]);
    }
}
