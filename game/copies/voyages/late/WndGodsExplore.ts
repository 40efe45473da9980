import { Ins, Observer, UIMgr } from '#core';
import {
    askToPay,
    BaseItemRenderer,
    CheckClickDT,
    CHOICE,
    DEPTH,
    EVT_VOYAGE_INFO,
    EVT_VOYAGES,
    FLAG,
    Flag,
    GOD_EXPLORE_EXP_NUM,
    GOD_EXPLORE_REFRESH_FREE_MAX,
    GOD_EXPLORE_REFRESH_NUM,
    GOD_EXPLORE_SPEED_ITEM,
    ITEM,
    MainCommon,
    partN,
    s_gift,
    s_item_type,
    ui,
    VOYAGE_DOT,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    WndSweepConfirm,
} from '#game';
import { GodExploreMgr, MsgVX3, s_voyage_lev, VOYAGE_STATE, voyageExp, type VoyaInfo } from '#late';
import type { VoyagesSkin, VoyageTaskSkin } from '#types';
import { TEXT } from '#texts';

const TAB = { tasks: 1, level: 2 };
const REFRESH = { free: 0, item: 1, money: 2 };
const MARKS = 3;
const STR_RULES = [TEXT.voyageRulesTitle, TEXT.voyageRules];

const held = (item: number) => VQComAttrMgr.Ins.QueryAmount(item);

/** The voyages: tasks to send gods on, and the level that they bring. */
export class WndGodsExplore extends WndBase<VoyagesSkin> {
    static get Ins(): WndGodsExplore {
        return Ins(WndGodsExplore);
    }
    static wnd = { id: WND.exploration, skin: 'VoyagesSkin', zVal: DEPTH.trialTower, need_black: true };

    private _mainType = TAB.tasks;
    private sortType = 0;

    get mainType(): number {
        return this._mainType;
    }
    set mainType(tab: number) {
        this._mainType = tab;
        this.showTab();
    }

    openFor(): void {
        UIMgr.Ins.OpenWindow(WND.exploration);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], GodsExporeTbl);
        this.AddRbtEvt('tx0', () => (this.mainType = ui.GetSelectionVal(this.curSkin?.tx0)));
        this.AddEvt('bth_sx', this.onRefresh);
        this.AddEvt('fast', this.onCollectAll);
        this.AddEvt('all', () => {
            this.sortType = 1 - this.sortType;
            this.showTab();
        });
        this.AddEvt('lev_up0', this.onLevelUp);
        this.AddEvt('yhtq', () => ui.openFor(WND.explorationPrivileges));
        this.AddEvt('preview0', () => ui.openFor(WND.explorationAwards));
        this.AddEvt('rule', () => ui.openFor(WND.rules, ui.text(STR_RULES[0]), ui.text(STR_RULES[1])));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_VOYAGES, this.OnUpdateUI);
        this.listen(Observer, EVT_VOYAGE_INFO, this.OnUpdateUI);
        this.listen(VQAttrObserver, ITEM.voyageRefreshItem, this.updRefreshBtn);
        this.listen(VQAttrObserver, ITEM.voyagePoints, this.showTab);
        const lit = (...keys: number[]) => keys.some(key => Flag.Get(FLAG.godsExplore, key));
        this.bindDot(this.curSkin?.tx_red0, FLAG.godsExplore, () => lit(VOYAGE_DOT.tasks, VOYAGE_DOT.privilege));
        this.bindDot(this.curSkin?.lev_red0, FLAG.godsExplore, () => lit(VOYAGE_DOT.levelUp));
        this.bindDot(this.curSkin?.award_flag, FLAG.godsExplore, () => lit(VOYAGE_DOT.privilege));
        // Goes on when the last voyage has ended, which then shows its award.
        this.every(1000, () => GodExploreMgr.Ins.isAnybodyAway && this.showTasks());
        this._mainType = TAB.tasks;
        MsgVX3.UserVoyageInfoReq().send();
        MsgVX3.QueryUserVoyageInfoListReq().send();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.sortType = 0;
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showTab();
        this.updRefreshBtn();
    }

    private showTasks(): void {
        if (this.mainType !== TAB.tasks) return;
        ui.SetListData(this.curSkin?.list, [...GodExploreMgr.Ins.getVoyaReceInfoArr(this.sortType)], this.sortType);
        ui.toggleAbleShow(this.curSkin?.fast, this.finished.length > 0, TEXT.noGoalAwardToClaim);
    }

    private get finished() {
        return GodExploreMgr.Ins.getVoyaReceInfoArr(this.sortType).filter(task => task.getState() === VOYAGE_STATE.finished);
    }

    private showTab(): void {
        const { curSkin: skin, mainType } = this,
            voyages = GodExploreMgr.Ins;
        if (!skin) return;
        ui.ShowCtrl(skin.tanxian, mainType === TAB.tasks);
        ui.ShowCtrl(skin.level, mainType === TAB.level);
        ui.SetSelectionVal(skin.tx0, mainType);
        ui.SetSelected(skin.all, this.sortType === 1);
        this.showTasks();
        const { points, maxPoints } = voyages;
        ui.SetPrgCustomText(skin.pro, Math.min(points, maxPoints), maxPoints, ui.text(TEXT.amountOfNeeded, points, maxPoints));

        const { nExpLev, nExp } = voyages.getVoyaInfo(),
            next = s_voyage_lev.Ins.Query(nExpLev + 1),
            need = next?.exp_need ?? 0,
            gift = next?.gift_id ?? 0;
        ui.SetStr(skin.lev1, next ? TEXT.nextVoyageLevel : TEXT.voyageLevelFull, next?.lev ?? nExpLev);
        ui.ShowCtrl(skin.next_g, !!next);
        ui.showInLayout(skin.lev_up0, !!next);
        ui.SetPrgCustomText(skin.pro0, Math.min(nExp, need), need, ui.text(TEXT.amountOfNeeded, nExp, need));
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(gift), skin, 'item', '', 0);
        const title = s_voyage_lev.Ins.QueryTitleItem(nExpLev);
        ui.ShowCtrl(skin.title_g, !!title);
        ui.SetStr(skin.day0, TEXT.voyageLevelBringsTitle, title?.lev ?? 0);
        MainCommon.SetTitleAni(skin.pic, title?.title_id ?? 0);
        ui.ShowCtrl(skin.lev_up_flag, voyages.canLevUp());
        ui.toggleAbleShow(skin.lev_up0, voyages.canLevUp(), TEXT.voyageExpMissing);
    }

    // New offers

    /** How the next offers are paid. */
    private get payment(): number {
        if (GodExploreMgr.Ins.getVoyaInfo().nDailyFreeCnt < GOD_EXPLORE_REFRESH_FREE_MAX) return REFRESH.free;
        return held(ITEM.voyageRefreshItem) >= GOD_EXPLORE_REFRESH_NUM ? REFRESH.item : REFRESH.money;
    }

    private updRefreshBtn(): void {
        const { curSkin: skin, payment } = this,
            voyages = GodExploreMgr.Ins;
        ui.toggleAbleShow(skin?.bth_sx, voyages.hasOffers, TEXT.noVoyagesToRefresh);
        ui.showInLayout(skin?.cost_item1, payment !== REFRESH.free);
        ui.showInLayout(skin?.activity, payment === REFRESH.money && voyages.isCheapWeek);
        if (payment === REFRESH.free)
            return ui.SetStr(skin?.cost_num1, TEXT.freeVoyageRefreshes, GOD_EXPLORE_REFRESH_FREE_MAX - voyages.getVoyaInfo().nDailyFreeCnt);
        MainCommon.SetItemImage(skin?.cost_item1, payment === REFRESH.item ? ITEM.voyageRefreshItem : ITEM.premiumMoney);
        const cost =
            payment === REFRESH.item
                ? ui.text(TEXT.amountOfNeeded, held(ITEM.voyageRefreshItem), GOD_EXPLORE_REFRESH_NUM)
                : voyages.refreshPrice;
        ui.SetText(skin?.cost_num1, cost);
    }

    private onRefresh(): void {
        if (GodExploreMgr.Ins.getIsRemind())
            WndSweepConfirm.Ins.askOrAct(ui.text(TEXT.askRefreshRareVoyages), CHOICE.remindVoyages, () => this.refreshTasks());
        else this.refreshTasks();
    }

    private refreshTasks(): void {
        const { payment } = this,
            send = () => MsgVX3.UserVoyageInfoRefreshReq(payment).send(),
            question = () =>
                this.payment === payment && GodExploreMgr.Ins.hasOffers
                    ? ui.text(TEXT.askPayVoyageRefresh, GodExploreMgr.Ins.refreshPrice)
                    : '';
        if (payment !== REFRESH.money) send();
        else if (MainCommon.requireItems(ITEM.premiumMoney, GodExploreMgr.Ins.refreshPrice))
            askToPay(question, send, CHOICE.refreshVoyages);
    }

    private onCollectAll(): void {
        if (!CheckClickDT(this, 500, 'fast')) return;
        for (const task of this.finished) MsgVX3.UserVoyageCompleteTaskReq(task).send();
    }

    private onLevelUp(): void {
        MsgVX3.UserVoyageLevelUpReq(GodExploreMgr.Ins.getVoyaInfo()).send();
    }
}

/** Name, grade, marks and award of a task, in its row and before a dispatch. */
export function showVoyage(skin: Pick<VoyageTaskSkin, 'quality' | 'l0' | 'l1' | 'l2' | 'item'>, task: VoyaInfo): void {
    const { row } = task;
    if (!row) return;
    ui.SetImg(skin.quality, `voyage_island_${row.quality}_png`);
    for (let n = 0; n < MARKS; n++) ui.showInLayout(partN(skin, 'l', n), n < row.quality_show);
    const award = s_gift.Ins.QueryImm(row.gift_id).at(-1);
    if (award) MainCommon.SetItemById(skin.item, award.itemtype, award.item_data);
}

class GodsExporeTbl extends BaseItemRenderer<VoyageTaskSkin, VoyaInfo> {
    static skin = 'VoyageTaskSkin';

    override OnCreateTbl(): void {
        this.AddEvt('bth_jq', this.onDispatch);
        this.AddEvt('bth_js', this.onSpeedUp);
        this.AddEvt('bth_lq', () => MsgVX3.UserVoyageCompleteTaskReq(this.data).send());
        this.AddEvt('item', MainCommon.ShowItemTip);
    }

    override OnDataChg(): void {
        const { parts, data: task } = this,
            row = task?.row,
            state = task?.getState();
        if (!row) return;
        showVoyage(parts, task);
        ui.SetText(parts.title1, row.name);
        ui.ShowCtrl(parts.score, GodExploreMgr.Ins.isCheapWeek);
        ui.SetStr(parts.score, TEXT.voyageExpGain, voyageExp(row, GodExploreMgr.Ins.getVoyaInfo().nPrivilegeLev));
        ui.ShowCtrl(parts.js_g, state === VOYAGE_STATE.exploring);
        ui.ShowCtrl(parts.bth_js, state === VOYAGE_STATE.exploring);
        ui.ShowCtrl(parts.bth_jq, state === VOYAGE_STATE.offered);
        ui.ShowCtrl(parts.cost_g, state === VOYAGE_STATE.offered);
        ui.ShowCtrl(parts.bth_lq, state === VOYAGE_STATE.finished);
        ui.ShowCtrl(parts.flag, state === VOYAGE_STATE.finished);
        MainCommon.SetItemImage(parts.cost_item1, ITEM.voyagePoints);
        ui.SetText(parts.cost_num1, GOD_EXPLORE_EXP_NUM);
        if (state !== VOYAGE_STATE.exploring) return;
        ui.SetPrgCustomText(parts.pro, row.run_time - task.left, row.run_time, MainCommon.GetGapByNowTime(task.nEndTime));
        const isFree = !task.paidSeconds,
            hasItem = held(GOD_EXPLORE_SPEED_ITEM) >= 1;
        ui.SetBtnText(parts.bth_js, ui.text(isFree ? TEXT.finishVoyageNow : TEXT.speedUpVoyage));
        ui.ShowCtrl(parts.cost_item, !isFree);
        ui.ShowCtrl(parts.cost_num, !isFree);
        MainCommon.SetItemImage(parts.cost_item, hasItem ? GOD_EXPLORE_SPEED_ITEM : ITEM.premiumMoney);
        ui.SetText(parts.cost_num, hasItem ? ui.text(TEXT.amountOfNeeded, held(GOD_EXPLORE_SPEED_ITEM), 1) : task.price);
    }

    private onDispatch(): void {
        if (GodExploreMgr.Ins.points >= GOD_EXPLORE_EXP_NUM) ui.openFor(WND.explorationDispatch, this.data);
        else if (held(ITEM.idleGainItem)) ui.openFor(WND.itemTip, true, ITEM.idleGainItem);
        else MainCommon.ItemUnEnoughTips(ITEM.voyagePoints, GOD_EXPLORE_EXP_NUM);
    }

    private onSpeedUp(): void {
        const task = this.data,
            usesItem = held(GOD_EXPLORE_SPEED_ITEM) >= 1,
            item = usesItem ? GOD_EXPLORE_SPEED_ITEM : ITEM.premiumMoney,
            count = usesItem ? 1 : task.price;
        if (!task.paidSeconds) return void MsgVX3.UserVoyageSpeedReq(true, task).send();
        if (!MainCommon.requireItems(item, count)) return;
        askToPay(
            () => (task.paidSeconds ? ui.text(TEXT.askPayVoyageFinish, usesItem ? 1 : task.price, s_item_type.Ins.QueryName(item)) : ''),
            () => MsgVX3.UserVoyageSpeedReq(usesItem, task).send(),
        );
    }
}
