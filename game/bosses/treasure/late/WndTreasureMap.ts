import { Event } from '#engine';
import { Ins, Observer, SIZE_RULE } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BattleMgr,
    CheckClickDT,
    DEPTH,
    ENABLE_TREASURE_MAP_ACH,
    ENABLE_TREASURE_MAP_RUN,
    enterTreasureMap,
    EVT_TEMP_BAG,
    EVT_TREASURE_BOXES,
    EVT_TREASURE_MAP_AWARD,
    EVT_TREASURE_TASK,
    Flag,
    FLAG,
    GOAL_CATEGORY,
    ITEM,
    MainCommon,
    MONSTER_KIND,
    MsgML,
    MsgVX2 as TaskRequests,
    ownAttr,
    partN,
    PlayerMainMgr,
    PRICE_LIST,
    RUN_FOR,
    s_achieve,
    s_gift,
    s_item_create,
    s_map,
    s_sacrifice_price,
    s_task,
    TASK_TYPE,
    TaskMgr,
    TaskObserver,
    TMBoxMgr,
    TREASURE_DOT,
    TREASURE_MAP_ONE_KEY_VIP,
    treasureGround,
    TreasureMapMgr,
    ui,
    VQAchCateObserver,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
} from '#game';
import { AuspiciousBoxMgr, ChatBar, goalLink, MsgVX, TREASURE_MAPS } from '#late';
import type { TreasureMapSkin } from '#types';
import { TEXT } from '#texts';

const TICK_MS = 500,
    CLICK_MS = 500;
const BOXES: readonly number[] = [MONSTER_KIND.box, MONSTER_KIND.luckyBox];
const GUARD_ITEMS = 3,
    PIECES = 5;
const PANEL = { task: 0, maps: 1, chat: 2 } as const;
/** Heights above the lower edge: over the folded chat, and over the unfolded one. */
const LOWER = { rest: 204, chat: 584 };

const guardMap = () => s_map.Ins.QueryByLev(ACT_TYPE.treasureTask, ownAttr(ATTR.level));
const rareMap = () => s_item_create.Ins.Query(ITEM.rareTreasureMap);

/** Where the treasure task stands. */
function taskState() {
    const task = s_task.Ins.QueryByCO(TASK_TYPE.treasure, 1, 1),
        goal = task && s_achieve.Ins.QueryForTask(task.ach_id1, task.ach_val1),
        isReached = !!goal?.CanGet();
    // Unless its goal pays, the task is over as soon as it is reached.
    const isOver = isReached && !ENABLE_TREASURE_MAP_ACH;
    const isTaken = isOver || TaskMgr.Ins.ThsHasGot(TASK_TYPE.treasure),
        isDone = isTaken && (isReached || !!goal?.IsDone());
    return { task, goal, canGet: !isTaken && isReached, isDone };
}

/** What lies over the treasure map: the maps at hand, the lucky boxes, and the task to beat their guards. */
export class WndTreasureMap extends WndBase<TreasureMapSkin> {
    static get Ins(): WndTreasureMap {
        return Ins(WndTreasureMap);
    }
    static wnd = { id: WND.treasureMap, skin: 'TreasureMapSkin', zVal: DEPTH.activities, stays: true, adapter: SIZE_RULE.stage };

    /** The map or the kind of box in use. */
    UseType: number = ITEM.treasureMap;
    private readonly open = [false, false, false];

    get IsOpen(): readonly boolean[] {
        return this.open;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.AddEvt('leave', () => BattleMgr.Ins.BackToNorMap());
        this.AddEvt('bzsd', () => ui.openFor(WND.treasureMapShop));
        this.AddEvt('hc', () => ui.openFor(WND.treasureMapCompose));
        this.AddEvt('bbx', () => ui.openFor(WND.temporaryBox));
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.treasureLandRulesTitle, TEXT.treasureLandRules));
        this.AddEvt('gl', () => ui.openFor(WND.rules, TEXT.treasureListTitle, TEXT.treasureList));
        this.AddClickCTEvt('open_chapter', () => this.onPlay(PANEL.task));
        this.AddClickCTEvt('btBag', () => this.onPlay(PANEL.maps));
        this.AddEvt('pro', () => skin.auto_page.visible && this.setAuto(true));
        this.AddEvt('auto', () => this.setAuto(skin.auto.selected), this, Event.CHANGE);
        this.AddClickCTEvt('award', () => MsgML.createGetTaskReward(TASK_TYPE.treasure, 1, 1).send());
        this.AddEvt('Reset', this.onReset);
        this.AddClickCTEvt('onekey', this.oneKeyTreasureMap);
        for (const [i, type] of [...TREASURE_MAPS, ...BOXES].entries()) {
            const row = partN(skin, 'item', i + 1)!;
            this.AddEvtObj(row.item, e => MainCommon.ShowItemTip(e));
            this.AddEvtObj(row.use, () => this.onUse(type));
        }
        for (let n = 1; n <= GUARD_ITEMS; n++) this.AddEvtObj(partN(skin, 'drop', n), e => MainCommon.ShowItemTip(e));
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin;
        for (const type of [...TREASURE_MAPS, ...BOXES]) this.listen(VQAttrObserver, type, this.updItems);
        for (let slot = 0; slot < PIECES; slot++) {
            const piece = rareMap()?.GetType(slot);
            if (piece) this.listen(VQAttrObserver, piece, this.updateComposePiece);
        }
        this.listen(Observer, EVT_TREASURE_BOXES, this.updItems);
        this.listen(Observer, EVT_TEMP_BAG, this.updateTMBox);
        this.listen(Observer, EVT_TREASURE_MAP_AWARD, this.retGet);
        this.listen(Observer, EVT_TREASURE_TASK, this.updTask);
        this.listen(TaskObserver, TASK_TYPE.treasure, this.updTask);
        this.listen(VQAchCateObserver, GOAL_CATEGORY.treasureMap, this.updTask);
        this.listen(VQAttrObserver, ITEM.taskResetTicket, this.updTask);
        const dot =
            (...keys: number[]) =>
            () =>
                Flag.Get(FLAG.treasureTask, ...keys);
        this.bindDot(skin?.treasure_flag, FLAG.treasureTask, dot(TREASURE_DOT.task));
        for (const [i, type] of TREASURE_MAPS.entries())
            this.bindDot(partN(skin, 'item', i + 1)?.flag, FLAG.treasureTask, dot(TREASURE_DOT.map, type));
        this.bindDot(skin?.shop_flag, FLAG.treasureTask, dot(TREASURE_DOT.freeRefresh));
        this.bindDot(skin?.hc_flag, FLAG.treasureTask, dot(TREASURE_DOT.compose));
        this.every(TICK_MS, this.showPoint);
        this.open.fill(false);
        for (const panel of Object.values(PANEL)) this.onPlay(panel);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        TMBoxMgr.Ins.itemType = 0;
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetText(this.curSkin?.map_name, treasureGround()?.name ?? '');
        this.showPoint();
        this.updItems();
        this.updTask();
        this.updateComposePiece();
        this.updateTMBox();
        this.SetBattle();
    }

    /** A battle has begun or ended. */
    SetBattle(): void {
        this.setCurState(BattleMgr.Ins.InUIBtlStatus() ? 'battle' : 'all');
    }

    private showPoint(): void {
        const { hero } = PlayerMainMgr.Ins;
        if (hero) ui.SetText(this.curSkin?.map_coor, `(${Math.trunc(hero.worldX)},${Math.trunc(hero.worldY)})`);
    }

    /** Folds or unfolds a panel; the one at the lower edge follows the chat. */
    onPlay(panel: number): void {
        const skin = this.curSkin,
            isOpen = (this.open[panel] = panel === PANEL.chat ? !ChatBar.Ins.isUnfolded() : !this.open[panel]);
        if (!skin) return;
        if (panel === PANEL.task) ui.ShowCtrl(skin.task_g, isOpen);
        else if (panel === PANEL.maps) ui.ShowCtrl(skin.bag_g, isOpen);
        else skin.lower.bottom = isOpen ? LOWER.rest : LOWER.chat;
    }

    // Maps and boxes

    private updItems(): void {
        const skin = this.curSkin,
            boxes = AuspiciousBoxMgr.Ins.getItems;
        for (const [i, type] of [...TREASURE_MAPS, ...BOXES].entries()) {
            const row = partN(skin, 'item', i + 1),
                isBox = BOXES.includes(type),
                count = isBox ? (boxes[type] ?? 0) : VQComAttrMgr.Ins.QueryAmount(type);
            if (!row) continue;
            MainCommon.SetItemById(row.item, type);
            // The boxes on the map are counted, not the keys that the player holds.
            if (isBox) ui.SetImg(row.item.item, type === ITEM.luckyBoxKeyA ? 'lucky_box_red_lit_png' : 'lucky_box_blue_lit_png');
            ui.SetText(row.num, count);
            ui.toggleAbleShow(row.use, count > 0 || this.canCompose(type), () => this.onUse(type));
            ui.SetBtnText(row.use, ui.text(isBox ? TEXT.goToLuckyBox : TEXT.useItem));
        }
    }

    isValidItem(type: number): boolean {
        return TREASURE_MAPS.includes(type);
    }

    canCompose(type: number): boolean {
        return type === ITEM.rareTreasureMap;
    }

    /** A box was tapped on the map. */
    setUseType(kind: number): void {
        this.UseType = kind;
    }

    /** Uses a map, or runs to a box. @param type of the item, or of the box */
    onUse(type: number): void {
        if (!TREASURE_MAPS.includes(type)) {
            this.UseType = type;
            TMBoxMgr.Ins.itemType = 0;
            if (!AuspiciousBoxMgr.Ins.getItems[type]) return void ui.refuse(TEXT.luckyBoxesAllOpened);
            TreasureMapMgr.Ins.RunToFor();
            return this.setAuto(false);
        }
        if (!VQComAttrMgr.Ins.HasItem(type))
            return this.canCompose(type) ? ui.openFor(WND.treasureMapCompose) : MainCommon.ItemUnEnoughTips(type);
        this.UseType = TMBoxMgr.Ins.itemType = type;
        // Outside the map nobody would see what it brings.
        if (BattleMgr.Ins.GetCurMapData()?.activity_type !== ACT_TYPE.treasureMap) return enterTreasureMap();
        this.setAuto(false);
        PlayerMainMgr.Ins.StopRun();
        if (ENABLE_TREASURE_MAP_RUN) this.runForTM();
        else MsgVX.UseTMItem(type).send();
    }

    private runForTM(): void {
        const { x, y } = TreasureMapMgr.Ins.getRandBoxPos();
        PlayerMainMgr.Ins.RunToFor(x, y, RUN_FOR.dig);
    }

    /** What a map has brought was shown: the next of its kind follows. */
    onSelectItem(): void {
        const { itemType } = TMBoxMgr.Ins;
        if (itemType && VQComAttrMgr.Ins.HasItem(itemType)) this.onUse(itemType);
    }

    /** The award of a map is known: it is drawn, or taken at once. */
    private retGet(): void {
        if (ui.IsSelected(this.curSkin?.auto1)) MsgVX.GetTMAward().sendReliably();
        else ui.openFor(WND.treasureMapDraw);
    }

    private updateComposePiece(): void {
        const skin = this.curSkin,
            recipe = rareMap();
        if (!skin || !recipe) return;
        const pieces = Array.from({ length: PIECES }, (_, slot) => slot).filter(slot => recipe.GetNum(slot)),
            ready = pieces.filter(slot => VQComAttrMgr.Ins.QueryAmount(recipe.GetType(slot)) >= recipe.GetNum(slot));
        ui.SetText(skin.pieces, `${ready.length}/${pieces.length}`);
    }

    private updateTMBox(): void {
        const finds = TMBoxMgr.Ins.GetTempBackpackInfoNum();
        ui.ShowCtrl(this.curSkin?.bbx_flag, finds > 0);
        ui.SetText(this.curSkin?.finds, finds || '');
    }

    // The task

    private updTask(): void {
        const skin = this.curSkin,
            { task, goal, canGet, isDone } = taskState();
        if (!skin) return;
        ui.ShowCtrl(skin.task_g, !!task && this.open[PANEL.task]);
        if (!task) return;
        const drops = s_gift.Ins.QueryImm(guardMap()?.boss_show_gift ?? 0);
        for (let n = 1; n <= GUARD_ITEMS; n++) {
            const cell = partN(skin, 'drop', n),
                it = drops[n - 1];
            ui.ShowCtrl(cell, !!it);
            if (it) MainCommon.SetItemById(cell, it.itemtype, it.item_data);
        }
        const isRunning = !canGet && !isDone;
        if (!isRunning) TreasureMapMgr.Ins.stopAuto(MONSTER_KIND.treasure);
        ui.ShowCtrl(skin.auto_page, isRunning && !!goal);
        ui.ShowCtrl(skin.onekey, isRunning && !!goal);
        ui.toggleAbleShow(skin.onekey, MainCommon.CheckVipLev(TREASURE_MAP_ONE_KEY_VIP), () => this.oneKeyTreasureMap());
        ui.ShowCtrl(skin.award, canGet);
        ui.ShowCtrl(skin.Reset_g, isDone);
        ui.SetTextFlow(skin.pro, goal ? goalLink(goal) : task.gift_title);
        ui.SetSelected(skin.auto, TreasureMapMgr.Ins.CheckAuto(MONSTER_KIND.treasure));
        this.showReset();
    }

    private get resets() {
        const used = TaskMgr.Ins.GetResetCount(TASK_TYPE.treasure),
            most = s_sacrifice_price.Ins.getMaxCount(PRICE_LIST.treasureReset) ?? 0;
        return { used, most, price: s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.treasureReset, used) };
    }

    private showReset(): void {
        const skin = this.curSkin!,
            { used, most, price } = this.resets,
            hasTicket = VQComAttrMgr.Ins.HasItem(ITEM.taskResetTicket);
        ui.toggleAbleShow(skin.Reset, used < most, most > 0 ? TEXT.noResetsLeftToday : TEXT.resetUnavailable);
        ui.ShowCtrl(skin.max_G, used >= most);
        ui.ShowCtrl(skin.cost_G, price > 0 && used < most);
        ui.ShowCtrl(skin.free_G, !price);
        ui.SetImgEx(skin.cost_img, hasTicket ? ITEM.taskResetTicket : ITEM.premiumMoney);
        ui.SetText(skin.cost, hasTicket ? 1 : price);
        ui.SetStr(skin.cost_num, TEXT.treasureTaskResetsLeft, most - used);
    }

    private onReset(): void {
        if (!CheckClickDT(this.curSkin!.Reset, CLICK_MS)) return;
        if (this.resets.price) ui.openFor(WND.treasureTaskReset);
        else TaskRequests.CreateResetTask(0).send();
    }

    /** Whether the guard may be fought now. */
    CheckTask(_type: number): boolean {
        const { canGet, isDone } = taskState();
        if (canGet || isDone) ui.refuse(canGet ? TEXT.taskDoneClaimAward : TEXT.treasureTaskDoneResetFirst);
        return !canGet && !isDone;
    }

    /** The hero goes for the guard by himself. */
    setAuto(isOn: boolean): void {
        if (isOn) TreasureMapMgr.Ins.SetkAuto(MONSTER_KIND.treasure, true);
        else TreasureMapMgr.Ins.stopAuto(MONSTER_KIND.treasure);
        ui.SetSelected(this.curSkin?.auto, isOn);
    }

    /** Sweeps what is left of the task. */
    private oneKeyTreasureMap(): void {
        const map = guardMap(),
            { goal } = taskState();
        if (!MainCommon.CheckVipLev(TREASURE_MAP_ONE_KEY_VIP)) return void ui.refuse(TEXT.treasureFinishNeedsVip, TREASURE_MAP_ONE_KEY_VIP);
        if (map && goal) BattleMgr.Ins.ReqSwapBattle(map.id, goal.GoalVal - goal.NewFormatPrg());
    }
}
