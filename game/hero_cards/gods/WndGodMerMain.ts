import { Event, HorizontalLayout, type Group } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    BtlPosMgr,
    CARD_KIND,
    CardCell,
    CardInfo,
    CfgOpFunc,
    DEPTH,
    ENABLE_POSITION_SKILL,
    EVT_CARD_GAINED,
    EVT_FORMATION,
    EVT_GM_CARD,
    EVT_GM_EQUIP,
    EVT_POS_BUFF,
    Flag,
    FLAG,
    GMUpFlag,
    GOD_DOT,
    GOD_TAB,
    GodMerMgr,
    hasArtifactDot,
    hasFreeGodPosition,
    hasGrowthDot,
    hasOwnArtifactDot,
    hasPieceDot,
    hasSoulDot,
    JUMP,
    MainCommon,
    MsgML,
    OPEN_LEV_POSITION_SKILL,
    openGodRules,
    s_card,
    s_gm_pos_buff_new,
    s_sys_open_limit,
    showGodTotals,
    SYSTEM,
    ui,
    VQAttrObserver,
    VQCardInfoMgr,
    WND,
    WndBase,
    type CardCellMarks,
    type Row,
} from '#game';
import type { GodMainSkin } from '#types';
import { TEXT } from '#texts';

/** Which card the window chooses, in place of a given one. */
export const GOD_TARGET = { none: 0, owned: 1, resting: 2, placed: 3 } as const;

const PAGES: Record<number, number> = {
    [GOD_TAB.info]: WND.godMercenaryInfo,
    [GOD_TAB.stars]: WND.godMercenaryStars,
    [GOD_TAB.level]: WND.godMercenaryLevelUp,
    [GOD_TAB.equipment]: WND.godMercenaryEquipment,
    [GOD_TAB.artifact]: WND.godMercenaryGear,
};
/** The second filter lists this quality and better ones. */
const HIGH_QUALITY = 6;

const cardOf = (typeId: number) => VQCardInfoMgr.Ins.GetCardInfoByTypeId(typeId);

/** The red dot of a card on a tab. */
function hasTabDot(tab: number, typeId: number): boolean {
    const up = GMUpFlag.Ins;
    if (tab === GOD_TAB.info) return up.GetCardFlag(typeId) || hasSoulDot(typeId);
    if (tab === GOD_TAB.stars) return hasSoulDot(typeId);
    if (tab === GOD_TAB.level) return up.GetBattleFlag(typeId) || (GodMerMgr.Ins.IsInBattle(typeId) && up.GetCardFlag(typeId));
    return tab === GOD_TAB.equipment ? hasPieceDot(typeId) : hasArtifactDot(typeId);
}

/** The workplace for one god mercenary: a list of all of them above five tabs, each a window of its own. */
export class WndGodMerMain extends WndBase<GodMainSkin> {
    static get Ins(): WndGodMerMain {
        return Ins(WndGodMerMain);
    }
    static wnd = { id: WND.godMercenaryMain, skin: 'GodMainSkin', zVal: DEPTH.hub, need_black: true, not_close: true };

    private tab: number = GOD_TAB.info;
    private cardType = 0;
    /** The card that the page below shows. */
    private shownType = 0;
    private specialTarget: number = GOD_TARGET.none;
    private isAllType = true;
    private listData: Row[] = [];

    OpenFor(tab: number, cardType = 0, specialTarget: number = GOD_TARGET.none): void {
        const windows = UIMgr.Ins;
        this.tab = tab;
        this.specialTarget = specialTarget;
        this.cardType = cardType;
        if (!cardType) this.SetSelectedCard();
        // The window that leads here from elsewhere would cover it.
        if (!windows.IsWndVisible(WND.godMercenaryHub) && !windows.IsWndVisible(WND.godMercenaryMain)) windows.CloseAllWindow();
        windows.OpenWindow(WND.godMercenaryMain);
    }

    get SubObj(): Group | undefined {
        return this.curSkin?.subWndG;
    }

    set CardType(typeId: number) {
        this.cardType = typeId;
        this.showSubWnd();
        this.refreshVisibleListData();
        this.scrollToCard();
        this.showArrows();
    }

    IsSelected(typeId: number): boolean {
        return typeId === this.cardType;
    }

    getTab(): number {
        return this.tab;
    }

    queryListData(): Row[] {
        return this.listData;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const { list } = this.curSkin!;
        ui.InitList(
            list,
            [],
            GodItemTbl,
            Object.assign(new HorizontalLayout(), { gap: 22, paddingLeft: 6, paddingRight: 6, paddingTop: 6 }),
        );
        this.AddRbtEvt('rbt1', this.onTab);
        this.AddRbtEvt('bt_type1', this.onFilter);
        this.AddEvt('left_move', () => ui.ScrollList(list, -1));
        this.AddEvt('right_move', () => ui.ScrollList(list, 1));
        this.AddEvtObj(ui.GetListScroll(list), this.showArrows, this, Event.CHANGE);
        this.AddClickCTEvt('inbattle', this.BattleOrRest);
        this.AddEvt('battle', () => CfgOpFunc(JUMP.godFormation));
        this.AddEvt('rule', this.onRule);
        this.AddEvt('button_addtion', () => ui.openFor(WND.collectionBonus, CARD_KIND.godMercenary));
        this.AddEvt('button_fate', this.onFetters);
        this.AddEvt('bt_pos_skill', () => ui.openFor(WND.positionBuffs));
    }

    override OnInit(): void {
        super.OnInit();
        this.isAllType = true;
        for (const id of [FLAG.gm, FLAG.gmStar, FLAG.gmUp, FLAG.gmSuit, FLAG.gmGodEquip, FLAG.gmSoulEquip, FLAG.gmHufu, FLAG.btlPosAct])
            this.listenFlag(id, this.onCardChanged);
        for (const event of [EVT_GM_CARD, EVT_GM_EQUIP]) this.listen(Observer, event, this.onCardChanged);
        for (const event of [EVT_CARD_GAINED, EVT_FORMATION]) this.listen(Observer, event, this.onOrderChanged);
        this.listen(Observer, EVT_POS_BUFF, this.updatePosSkill);
        this.listen(VQAttrObserver, ATTR.level, this.showOpened);
        this.bindDot(this.curSkin?.button_fate.flag, FLAG.gmMer);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        this.RefreshList();
        this.cardType = this.popSpecialTarget() || this.cardType || (this.listData[0]?.[0] ?? 0);
        ui.SetSelectionVal(skin.bt_type1, this.isAllType ? 1 : 2);
        this.showOpened();
        // A mere refresh leaves list and page where they are.
        if (this.shownType === this.cardType && UIMgr.Ins.IsWndOpn(PAGES[this.tab])) this.onCardChanged();
        else this.CardType = this.cardType;
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.shownType = 0;
        this.closeSub();
    }

    RefreshList(): void {
        ui.SetListData(this.curSkin?.list, this.getListData(), Number(this.isAllType));
    }

    /** Shows an arrow at each end of the list that hides cards. */
    private showArrows(): void {
        const view = ui.GetListScroll(this.curSkin?.list)?.viewport;
        if (!view) return;
        ui.ShowCtrl(this.curSkin?.left_move, view.scrollH > 0);
        ui.ShowCtrl(this.curSkin?.right_move, view.scrollH < view.contentWidth - view.width);
    }

    refreshVisibleListData(): void {
        ui.RefreshVisibleListData(this.curSkin?.list);
    }

    /** Only the first tab shows cards that aren't owned. */
    showSubWnd(): void {
        if (!this.curSkin) return;
        if (this.tab !== GOD_TAB.info && !cardOf(this.cardType)) {
            ui.refuse(TEXT.activateGodFirst);
            this.tab = GOD_TAB.info;
        }
        this.closeSub(this.tab);
        ui.openFor(PAGES[this.tab], this.cardType);
        this.shownType = this.cardType;
        ui.SetSelectionVal(this.curSkin.rbt1, this.tab);
        this.OnUpdateBattleState();
    }

    closeSub(keptTab = 0): void {
        for (const wnd of Object.values(PAGES)) if (wnd !== PAGES[keptTab]) UIMgr.Ins.CloseWindow(wnd);
    }

    BattleOrRest(): void {
        const card = cardOf(this.cardType),
            type = s_card.Ins.Query(this.cardType);
        if (!card || !type) ui.refuse(TEXT.activateFirst);
        else if (GodMerMgr.Ins.IsInBattle(type.id)) MsgML.CreatSET_CARDPOS(0, card.ID).send();
        else if (MainCommon.CheckOpen(type.pet_battle_lev_req)) this.openPositions();
        else ui.refuse(TEXT.cardFightsFromTeamLevel, type.pet_battle_lev_req, type.name);
    }

    OnUpdateBattleState(): void {
        const skin = this.curSkin,
            type = this.cardType;
        if (!skin) return;
        const isInBattle = GodMerMgr.Ins.IsInBattle(type);
        ui.ShowCtrl(skin.battle_g, !!cardOf(type) && this.tab === GOD_TAB.info);
        ui.SetBtnText(skin.inbattle, ui.text(isInBattle ? TEXT.sendToRest : TEXT.sendToFight));
        ui.ShowCtrl(skin.mer_battle_red, GMUpFlag.Ins.GetBattleFlag(type));
        ui.ShowCtrl(skin.rbt1.flag, hasGrowthDot(type) || GMUpFlag.Ins.GetBattleFlag(type));
        ui.ShowCtrl(skin.rbt2.flag, hasSoulDot(type));
        ui.ShowCtrl(skin.rbt3.flag, GMUpFlag.Ins.GetUpFlag(type));
        ui.ShowCtrl(skin.rbt4.flag, hasPieceDot(type));
        ui.ShowCtrl(skin.rbt5.flag, hasOwnArtifactDot(type) || hasArtifactDot(type));
        this.updatePosSkill();
        this.UpdBattleInfo();
    }

    UpdBattleInfo(): void {
        showGodTotals(this.curSkin?.totals);
    }

    private getListData(): Row[] {
        const cards = s_card.Ins;
        return (this.listData = cards
            .QueryByType(CARD_KIND.godMercenary)
            .filter(([typeId]) => this.isAllType || cards.QueryQua(typeId) >= HIGH_QUALITY)
            .sort(cards.SortGmCard));
    }

    /** Chooses the first card that can be activated or placed. */
    private SetSelectedCard(): void {
        const isDue = ([typeId]: Row) =>
            cardOf(typeId)
                ? !GodMerMgr.Ins.IsInBattle(typeId) && hasFreeGodPosition()
                : MainCommon.CheckItemNumEx(s_card.Ins.QueryActiveItem(typeId), 1);
        // A later tab would turn a card down that isn't owned.
        this.cardType = this.getListData().find(row => isDue(row) && (this.tab === GOD_TAB.info || cardOf(row[0])))?.[0] ?? 0;
        if (!this.cardType && this.tab !== GOD_TAB.info) this.specialTarget ||= GOD_TARGET.owned;
    }

    /** The card that was asked for by its state, once; 0 for none. */
    private popSpecialTarget(): number {
        const target = this.specialTarget;
        this.specialTarget = GOD_TARGET.none;
        const fits = (card: CardInfo | null) =>
            card && (target === GOD_TARGET.owned || BtlPosMgr.Ins.isInBtl(card) === (target === GOD_TARGET.placed));
        return target && (this.listData.find(([typeId]) => fits(cardOf(typeId)))?.[0] ?? 0);
    }

    /** Keeps a neighbour in sight on the left. */
    private scrollToCard(): void {
        const index = this.listData.findIndex(([typeId]) => this.IsSelected(typeId));
        if (index >= 0) ui.ScrollListTo(this.curSkin?.list, Math.max(0, index - 1));
    }

    private onCardChanged(): void {
        this.refreshVisibleListData();
        this.OnUpdateBattleState();
    }

    /** The list goes along with the chosen card, unless the player is looking at others. */
    private onOrderChanged(): void {
        let isInSight = false;
        ui.CallVisibleListItem<GodItemTbl>(this.curSkin?.list, function () {
            isInSight ||= this.visible && WndGodMerMain.Ins.IsSelected(this.cardType);
        });
        this.RefreshList();
        if (isInSight) this.scrollToCard();
        this.OnUpdateBattleState();
    }

    /** What the team's level opens. */
    private showOpened(): void {
        ui.showInLayout(this.curSkin?.rbt4, s_sys_open_limit.Ins.checkPreview(SYSTEM.godEquipment));
        this.updatePosSkill();
    }

    private updatePosSkill(): void {
        const button = this.curSkin?.bt_pos_skill;
        ui.showInLayout(button, !!ENABLE_POSITION_SKILL && MainCommon.CheckOpen(OPEN_LEV_POSITION_SKILL));
        ui.SetImgByFlag2(button?.iconDisplay, !!s_gm_pos_buff_new.Ins.getFirstActiveItem());
    }

    private onTab(): void {
        const { rbt1 } = this.curSkin!;
        let tab = ui.GetSelectionVal(rbt1);
        if (tab === GOD_TAB.equipment && !MainCommon.requireSystem(SYSTEM.godEquipment)) tab = GOD_TAB.info;
        this.tab = tab;
        this.showSubWnd();
        this.refreshVisibleListData();
    }

    private onFilter(): void {
        this.isAllType = !!this.curSkin?.bt_type1.selected;
        this.RefreshList();
    }

    private openPositions(): void {
        const card = cardOf(this.cardType);
        if (card) ui.openFor(WND.formationQuickPlace, card);
    }

    private onRule(): void {
        if (this.tab === GOD_TAB.equipment) ui.openFor(WND.rules, ui.text(TEXT.godEquipmentRulesTitle), ui.text(TEXT.godEquipmentRules));
        else openGodRules();
    }

    private onFetters(): void {
        if (MainCommon.requireSystem(SYSTEM.fetters)) ui.openFor(WND.fetters, CARD_KIND.godMercenary);
    }
}

class GodItemTbl extends CardCell<Row> {
    get cardType(): number {
        return this.data[0];
    }

    override get marks(): CardCellMarks {
        const main = WndGodMerMain.Ins,
            type = this.cardType;
        return {
            selected: main.IsSelected(type),
            starUp: main.getTab() === GOD_TAB.info && !!Flag.Get(FLAG.gmStar, GOD_DOT.resting, type),
            dot: hasTabDot(main.getTab(), type),
        };
    }

    OnChange(): void {
        WndGodMerMain.Ins.CardType = this.cardType;
    }
}
