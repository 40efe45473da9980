import { getTimer, type DisplayObject } from '#engine';
import { Ins, Observer, UIMgr, type WND_REG } from '#core';
import {
    ATTR,
    CARD_ATTR,
    CARD_KIND,
    CARD_POINT_TOP,
    CardInfo,
    CardRankMgr,
    EVT_CARD_EXTRA_STAR,
    EVT_GM_CARD,
    EVT_GM_EQUIP,
    EVT_ITEMS,
    Flag,
    FLAG,
    GM_UP_COST_ITEM,
    GM_UP_COST_ITEM1,
    GM_UP_COST_ITEM2,
    GMUpFlag,
    GOD_DOT,
    GOD_LEVEL_BUTTONS,
    GodHead,
    godLevelStep,
    GodMerMgr,
    GodSkillPage,
    GodStarPanel,
    hasSoulDot,
    MainCommon,
    maxSoulLevel,
    MsgVX,
    rankCeiling,
    s_card_soul_cost_new,
    s_card_star_cost,
    s_rank_cost,
    showAttrRows,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndGodMerMain,
    WndPetTblBase,
} from '#game';
import type { GodInfoSkin, GodLevelButtonSkin } from '#types';
import { TEXT } from '#texts';

/** The panels of a god mercenary's first tab. */
export const GOD_VIEW = { skills: 0, level: 1, stars: 2 } as const;

/** The first tab of a god mercenary, owned or not: its activation, or its skills, level and stars. */
export class WndGMUp extends WndPetTblBase<GodInfoSkin> {
    static get Ins(): WndGMUp {
        return Ins(WndGMUp);
    }
    static wnd: WND_REG = { id: WND.godMercenaryInfo, skin: 'GodInfoSkin' };

    override cType: number = CARD_KIND.godMercenary;
    override topType: number = CARD_POINT_TOP.godMercenaries;
    /** The player has bought the item of the skill boxes since the window opened. */
    BuyGMDrug = false;
    protected _view: number = GOD_VIEW.skills;
    private hasPlayedGMSound = false;

    override get ComponentClses() {
        return [GodHead, GodStarPanel, GodSkillPage];
    }

    private get head(): GodHead {
        return this.getComponent(GodHead)!;
    }

    private get stars(): GodStarPanel {
        return this.getComponent(GodStarPanel)!;
    }

    get view(): number {
        return this._view;
    }

    set view(view: number) {
        this._view = view;
        this.stars.doFails();
        this.updPage();
    }

    OpenFor(cardType: number): void {
        this.cacheType = cardType;
        UIMgr.Ins.CheckOpen((this.constructor as typeof WndGMUp).wnd.id, WndGodMerMain.Ins.SubObj);
    }

    /** Shows the panel that holds the control to which the guide points. */
    checkGoUpGuideSwitch(control: DisplayObject | null | undefined): void {
        const skin = this.curSkin;
        if (!skin || !control) return;
        const view = [skin.skills, skin.rank_up_g, skin.star_up_g].findIndex(panel => panel.contains(control));
        if (view >= 0 && view !== this.view) this.view = view;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.head.starAttr = CARD_ATTR.starLevel;
        this.stars.clearsStarUpMark = true;
        this.AddRbtEvt('go_skill', () => (this.view = ui.GetSelectionVal(this.curSkin?.go_skill)));
        this.AddEvt('starup', () => ui.openFor(WND.soulRankUp, this.cacheType));
        this.AddEvt('star_up', () => ui.openFor(WND.starLevelUp, this.cacheType));
        this.AddEvt('res', this.onStartReborn);
        this.AddEvt('bt_jntj', () => ui.openFor(WND.skillHandbook, undefined, this.cacheType));
        this.AddEvt('recruit', () => ui.openFor(WND.recruit));
        this.AddEvt('break_item', MainCommon.ShowItemTip);
        this.AddEvt('get1', () => MainCommon.ItemUnEnoughTips(GM_UP_COST_ITEM1));
    }

    override OnInit(): void {
        super.OnInit();
        this.BuyGMDrug = this.hasPlayedGMSound = false;
        for (const event of [EVT_GM_CARD, EVT_GM_EQUIP, EVT_CARD_EXTRA_STAR]) this.listen(Observer, event, this.updPage);
        this.listen(Observer, EVT_ITEMS, this.updStarUpCost);
        for (const item of [GM_UP_COST_ITEM, GM_UP_COST_ITEM1, GM_UP_COST_ITEM2, ATTR.level])
            this.listen(VQAttrObserver, item, this.setUpCost);
        for (const id of [FLAG.gmUp, FLAG.gmStar, FLAG.gmHufu]) this.listenFlag(id, this.updateViewFlag);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (!this.hasPlayedGMSound) this.head.playSound();
        this.hasPlayedGMSound = true;
    }

    /** The totals, the battle state and the list are the main window's. */
    override updPage(): void {
        const skin = this.curSkin,
            card = this.getCurCardInfo();
        if (!skin || !card) return;
        const isOwned = !!card.ID,
            view = isOwned ? this.view : GOD_VIEW.skills;
        this.head.show(card);
        this.updShowGroup();
        this.updBtn();
        ui.SetSelectionVal(skin.go_skill, view);
        for (const tab of [skin.go_up, skin.go_star, skin.detail]) ui.showInLayout(tab, isOwned);
        ui.showInLayout(skin.recruit, !isOwned);
        ui.showInLayout(skin.res, card.soulLevel >= 1 && isOwned);
        ui.ShowCtrl(skin.skills, view === GOD_VIEW.skills);
        ui.ShowCtrl(skin.rank_up_g, view === GOD_VIEW.level);
        ui.ShowCtrl(skin.star_up_g, view === GOD_VIEW.stars);
        skin.skills.bottom = isOwned ? 0 : skin.class_unactivate.height;
        if (view === GOD_VIEW.skills) this.getComponent(GodSkillPage)!.show(card);
        this.stars.show(view === GOD_VIEW.stars ? card : null);
        this.updStarUpCost();
        this.updateViewFlag();
    }

    override updSkill(): void {
        this.updPage();
    }

    override updBtn(): void {
        this.onRankFlag();
    }

    override updTotal(): void {}

    override updBtlState(): void {
        this.setUpCost();
    }

    private updateViewFlag(): void {
        const type = this.cacheType;
        ui.ShowCtrl(this.curSkin?.go_skill.flag, !!Flag.Get(FLAG.gmHufu, type));
        ui.ShowCtrl(this.curSkin?.go_up.flag, GMUpFlag.Ins.GetUpFlag(type) || hasSoulDot(type));
        ui.ShowCtrl(
            this.curSkin?.go_star.flag,
            Object.values(GOD_DOT).some(place => GMUpFlag.Ins.GetStarUpFlag(place, type)),
        );
        ui.ShowCtrl(this.curSkin?.starup_red, hasSoulDot(type));
    }

    private updStarUpCost(): void {
        const skin = this.curSkin,
            card = this.getCardInfo();
        if (!skin || !card) return;
        const star = card.GetAttr(CARD_ATTR.starLevel),
            row = s_card_star_cost.Ins.QueryByStar(card.TypeID, star),
            isTop = s_card_star_cost.Ins.isMaxLev(card.TypeID, star);
        ui.SetStr(skin.star_level, isTop ? TEXT.godPromotionFull : TEXT.godPromotion, star);
        ui.ShowCtrl(skin.buy_g, !isTop && !!row?.costItem);
        if (!row?.costItem) return;
        const held = VQComAttrMgr.Ins.QueryAmount(row.costItem);
        MainCommon.SetItemImage(skin.cost_item, row.costItem);
        ui.SetPrgCustomText(skin.sx_pro, Math.min(held, row.costNum), row.costNum, `${held}/${row.costNum}`);
        ui.ShowCtrl(skin.buy_flag, held >= row.costNum);
    }

    // The level

    override updRank(): void {
        const skin = this.curSkin,
            card = this.getCardInfo();
        if (!skin || !card) return;
        const ceiling = rankCeiling(card),
            isTop = card.rank >= s_rank_cost.Ins.getMaxRankBySoul(card.mainType, maxSoulLevel(card)),
            isBlocked = !isTop && card.rank >= ceiling;
        ui.SetText(skin.ad0, `${card.rank}/${ceiling}`);
        ui.ShowCtrl(skin.over_page, isTop);
        ui.ShowCtrl(skin.get1, !isTop);
        ui.ShowCtrl(skin.up_hide, !isTop && !isBlocked);
        ui.ShowCtrl(skin.rank_max_g, isBlocked);
        showAttrRows(skin, { row: 'attr', name: 'attr_name', value: 'attr_val' }, GodMerMgr.Ins.GetCardAttr(card.TypeID));
        if (isBlocked) this.updBreakInfo(skin, card);
        this.setUpCost();
        if (!isTop) return super.updRank();
        const lastExp = s_rank_cost.Ins.Query(card.mainType, card.rank - 1)?.rank_exp ?? 1;
        ui.fillBarWithCount(skin.pro, lastExp, lastExp);
    }

    private updBreakInfo(skin: GodInfoSkin, card: CardInfo): void {
        const cost = s_card_soul_cost_new.Ins.QueryBySoul(card.TypeID, card.soulLevel);
        ui.SetStr(skin.break_desc, TEXT.levelLimitAfterStarUp, s_rank_cost.Ins.getMaxRankBySoul(card.mainType, card.soulLevel + 1));
        if (!cost) return;
        MainCommon.SetItemById(skin.break_item, cost.costItem);
        MainCommon.SetItemNum(skin.break_num, cost.costItem, cost.costNum);
    }

    private setUpCost(): void {
        const skin = this.curSkin,
            card = this.getCardInfo(),
            row = this.getCostItem();
        if (!skin || !card || !row) return;
        const isDue = row.soul_lev_req <= card.soulLevel && MainCommon.CheckOpen(row.lev_req) && GodMerMgr.Ins.IsInBattle(card.TypeID);
        GOD_LEVEL_BUTTONS.forEach(({ item, exp, ranks: most }, i) => {
            const button: GodLevelButtonSkin = ui.getCtrl(skin, `g${i + 1}`),
                ranks = most && Math.max(1, Math.min(most, rankCeiling(card) - card.rank)),
                held = VQComAttrMgr.Ins.QueryAmount(item),
                price = ranks ? CardRankMgr.Ins.QueryNeedCostItemForRankGM(card.TypeID, ranks) : 1;
            MainCommon.SetItemById(button.item_icon, item);
            ui.SetItemSkinTextByFlag(
                button.item_icon.num,
                ranks ? MainCommon.CostFormate(price) : `x${MainCommon.CostFormate(held)}`,
                held >= price,
            );
            ui.ShowCtrl(button.item_icon.num, true);
            MainCommon.SetItemName(button.item_name, item);
            ui.SetStr(button.exp, exp ? TEXT.expGain : TEXT.raiseGodByLevels, exp ?? ranks);
            ui.ShowCtrl(button.item_flag, isDue && held >= price);
        });
    }

    override onUp(button: number): void {
        const card = this.getCardInfo(),
            row = this.getCostItem();
        if (!card || !row) return;
        if (row.soul_lev_req > card.soulLevel) return void ui.refuse(TEXT.levelLimitStarUpFirst);
        if (card.rank >= rankCeiling(card) || !MainCommon.requireLevel(row.lev_req)) return;
        const { item } = GOD_LEVEL_BUTTONS[button - 1],
            { count, ranks, exp } = godLevelStep(card, button, this.upSpd, VQComAttrMgr.Ins.QueryAmount(item));
        if (!count || !MainCommon.CheckItemNumEx(item, count)) {
            MainCommon.ItemUnEnoughTips(item);
            return this.doUpFails();
        }
        if (!(ranks ? MsgVX.AskGmUpEx(card.ID, ranks) : MsgVX.AskGmUp(card.ID, item, count)).send()) return;
        this.willChgExp = exp;
        this.lstLevTime = getTimer();
        this.isLving = true;
    }
}

/** The level-up panel as a tab of its own. */
export class WndGMLevelUp extends WndGMUp {
    static override get Ins(): WndGMLevelUp {
        return Ins(WndGMLevelUp);
    }
    static override wnd = { ...WndGMUp.wnd, id: WND.godMercenaryLevelUp };

    protected override _view: number = GOD_VIEW.level;

    override updPage(): void {
        super.updPage();
        for (const tab of [this.curSkin?.go_skill, this.curSkin?.go_star]) ui.showInLayout(tab, false);
    }

    override OnCreateWindow(): void {
        // Both windows wear one skin, whose tabs would be one group.
        const skin = this.curSkin!;
        for (const tab of [skin.go_skill, skin.go_up, skin.go_star]) ui.SetRbtGroup(tab, 'godLevelTab');
        super.OnCreateWindow();
    }
}
