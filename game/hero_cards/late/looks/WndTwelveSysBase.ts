import { Ins, Observer, UIMgr, type WND_REG } from '#core';
import {
    beadBonus,
    beadBonusName,
    beadLevel,
    bookTitle,
    BsnsSerInfoMgr,
    CARD_ATTR,
    CARD_KIND,
    CardRankMgr,
    EVT_ACHIEVE_GOT,
    EVT_ACHIEVE_PROGRESS,
    EVT_CARD_RANK_STEP,
    EVT_CARD_SKILL_UP,
    EVT_CARD_TRAINING,
    EVT_CARD_TYPE_DATA,
    EVT_ITEMS,
    EVT_LOOK_APPLIED,
    EVT_SOUL_BEAD,
    FLAG,
    Flag,
    GetEffectVal,
    GOAL_CATEGORY,
    hasLinePageDot,
    isMainLookKind,
    ITEM,
    LINE_PAGE_FLAGS,
    lineCard,
    lineName,
    MainCommon,
    partN,
    RANK_STATE,
    RankAchFlag,
    s_achieve,
    s_card,
    s_effect,
    s_rank_cost,
    s_rank_cost_attr,
    s_skill,
    showAttrRows,
    showLookStage,
    TrainCardDrugMgr,
    TRAINING,
    ui,
    UIFlyWndMgr,
    WND,
    WndNavMgr,
    WndOneKeyRankBase,
    WndRoleInfo,
} from '#game';
import type { GrowthLineSkin } from '#types';
import { TEXT } from '#texts';

const TABS = [CARD_KIND.wing, CARD_KIND.mount, CARD_KIND.weapon, CARD_KIND.talisman];
const SKILLS = [1, 2] as const;
/** On a stage higher than this the look grows. */
const STAGE_HEIGHT = 430;
const LARGEST_LOOK = 1.25;

/** The page of a growth line: its look, its rank, and the ways to its bead, pills, looks and rewards. */
export class WndTwelveSysBase extends WndOneKeyRankBase<GrowthLineSkin> {
    static get Ins(): WndTwelveSysBase {
        return Ins(WndTwelveSysBase);
    }
    static wnd: WND_REG = { id: WND.growthLine, skin: 'GrowthLineSkin' };

    heroType: number = CARD_KIND.mount;

    private get cardType(): number {
        return s_card.Ins.QuerySkinSelf(this.heroType)?.id ?? 0;
    }

    openFor(mainType: number): void {
        this.doFails();
        this.heroType = mainType;
        UIMgr.Ins.OpenWindow((this.constructor as typeof WndTwelveSysBase).wnd.id, null, mainType);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('one_up', () => this.preRankUpBtn(true));
        this.AddEvt('class_up', () => this.preRankUpBtn(false));
        this.AddClickCTEvt('bt_drug', () => ui.openFor(WND.trainingDrugTip, this.cardType));
        this.AddClickCTEvt('bead', () => ui.openFor(WND.soulBeadTip, this.cardType));
        this.AddClickCTEvt('tujian', () => ui.openFor(WND.appearanceBook, this.heroType));
        this.AddClickCTEvt('rank_ach', () => ui.openFor(WND.growthRankRewards, this.heroType));
        this.AddClickCTEvt('rank_gift', () => ui.openFor(WND.rankGift, this.heroType));
        this.AddClickCTEvt('detail', () => ui.openFor(WND.growthAttributes, this.heroType));
        for (const n of SKILLS)
            this.AddClickCTEvt(`skill${n}`, () => ui.openFor(WND.growthSkillTip, this.skillAt(n), this.heroType, true, n));
        this.AddRbtEvt('rb5', this.OnChangeTab);
    }

    override OnInit(): void {
        super.OnInit();
        this.fitToRoom(this.fitLook);
        this.listen(Observer, EVT_CARD_TRAINING, this.updBase);
        this.listen(Observer, EVT_SOUL_BEAD, this.updBase);
        this.listen(Observer, EVT_CARD_SKILL_UP, this.updBase);
        for (const event of [EVT_LOOK_APPLIED, EVT_CARD_TYPE_DATA]) this.listen(Observer, event, this.updShowModel);
        this.listen(Observer, EVT_CARD_RANK_STEP, this.onPreRankRet);
        for (const event of [EVT_ACHIEVE_PROGRESS, EVT_ACHIEVE_GOT]) this.listen(Observer, event, this.updAllFlag);
        this.listen(Observer, EVT_ITEMS, () => {
            this.updCost();
            this.onRankFlag();
        });
        for (const flag of LINE_PAGE_FLAGS) this.listenFlag(flag, this.updAllFlag);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.rmvRankEff();
        this.idCard = lineCard(this.heroType)?.ID ?? 0;
        this.updBase();
        this.updShowModel();
        this.updRank();
        this.updBtn();
        this.updAllFlag();
    }

    override updRank(): void {
        const skin = this.curSkin,
            card = this.getCardInfo();
        if (!skin || !card) return;
        const { mainType, TypeID, rank } = card,
            isFull = rank >= s_rank_cost.Ins.GetMaxRank(mainType),
            row = s_rank_cost_attr.Ins.Query(mainType, TypeID, rank);
        ui.ShowCtrl(skin.up_g, !isFull);
        ui.ShowCtrl(skin.full_page, isFull);
        ui.SetText(skin.bj3, row?.attr4 ? `${s_effect.Ins.QueryDesc(row.attr4)}+${GetEffectVal(row.attr4, row.attr4_num)}` : '');
        showAttrRows(
            skin,
            { name: 'attr_name', value: 'attr_now', next: 'attr_next' },
            s_card.Ins.GetMerRankAttrObj(card),
            isFull ? null : s_rank_cost_attr.Ins.GetBaseAttrObj(mainType, TypeID, rank + 1),
        );
        const isFilled = !s_card.Ins.GetNextRankNum(card, false);
        ui.ShowCtrl(skin.cost_g, !isFilled);
        ui.ShowCtrl(skin.filled, isFilled);
        if (!isFull && !isFilled) return super.updRank();
        const pips = CardRankMgr.Ins.getHighRankCount(mainType),
            perPip = Math.floor((s_rank_cost.Ins.Query(mainType, isFull ? rank - 1 : rank)?.rank_exp ?? 0) / pips);
        ui.fillBarWithCount(skin.pro, perPip, perPip);
        for (let n = 1; n <= pips; n++) ui.SetImg(partN(skin, 'high_rank', n), MainCommon.STAR_ON);
    }

    override updCost(): void {
        const row = this.getCostItem();
        if (!row) return;
        MainCommon.showCost(this.curSkin?.item_icon, this.curSkin?.item_cost_num, row.item_type_req, row.item_num_req);
        ui.SetTextByFlag(this.curSkin?.money, MainCommon.CostFormate(row.money_req), MainCommon.CheckItemNumEx(ITEM.money, row.money_req));
    }

    override updBtn(): void {
        super.updBtn();
        ui.SetEnable(this.curSkin?.class_up, !this.isTimerRunning);
        ui.SetBtnText(this.curSkin?.one_up, ui.text(this.isTimerRunning ? TEXT.stopOneKey : TEXT.oneKeyRankUp));
    }

    override onRankFlag(): void {
        const isLit = !this.isTimerRunning && CardRankMgr.Ins.canLev(this.idCard);
        ui.ShowCtrl(this.curSkin?.class_up_flag, isLit);
        ui.ShowCtrl(this.curSkin?.one_up_flag, isLit);
    }

    override onRankRet(critical: boolean): void {
        this.updRank();
        this.updBase();
        this.onRankFlag();
        this.isLeving = false;
        if (!this.getCardInfo()?.GetAttr(CARD_ATTR.rankSteps)) this.updShowModel();
        if (critical) UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.criticalProgressDoubled);
    }

    onRankLevUp(): void {
        this.updBtn();
    }

    private OnChangeTab(): void {
        const kind = ui.GetSelectionVal(this.curSkin?.rb5);
        if (!MainCommon.CheckOpenLevWithTips(s_card.Ins.GetActivateLev(kind), true))
            return ui.SetSelectionVal(this.curSkin?.rb5, this.heroType);
        this.heroType = kind;
        WndNavMgr.Ins.followLine(kind);
        WndRoleInfo.Ins.followLine(kind);
        this.doFails();
        this.OnUpdateUI();
    }

    private preRankUpBtn(oneKey: boolean): void {
        const row = this.getCostItem();
        if (!row) return;
        if (this.isTimerRunning) return this.doFails();
        const state = CardRankMgr.Ins.getRankState(this.idCard),
            isFilled = !s_card.Ins.GetNextRankNum(this.getCardInfo(), false);
        // Only a step that nothing else forbids sends the player for materials.
        if (state === RANK_STATE.noItems) return MainCommon.ItemUnEnoughTips(row.item_type_req, row.item_num_req);
        // A run says nothing of what it lacks, so one that can't begin is a single step.
        this.isOneKey = oneKey && !isFilled && state === RANK_STATE.ready;
        if (this.isOneKey) this.onOneKey();
        else this.onBtnRankUp();
    }

    private updBase(): void {
        const skin = this.curSkin,
            kind = this.heroType,
            card = this.getCardInfo(),
            bead = card ? beadLevel(kind) : 0;
        if (!skin) return;
        ui.ShowCtrl(skin.tabs, isMainLookKind(kind));
        ui.ShowCtrl(skin.line_title, !isMainLookKind(kind));
        ui.SetSelectionVal(skin.rb5, kind);
        ui.SetBtnText(skin.tujian, bookTitle(kind));
        ui.showInLayout(skin.tujian, s_card.Ins.QuerySkinItem(kind).length > 0);
        ui.SetText(skin.rank_title, lineName(kind));
        ui.SetText(skin.rank_lev, s_card.Ins.GetRankDesc(kind, card?.rank ?? 0));
        ui.SetText(skin.drug_lev, TrainCardDrugMgr.Ins.getTrainCardInfoEx(TRAINING.pills, this.idCard)?.curNum ?? 0);
        ui.SetText(skin.bead_lev, bead);
        ui.SetText(skin.bj_name, beadBonusName(kind));
        ui.SetText(skin.bj2, `+${beadBonus(kind, bead)}%`);
        ui.SetText(skin.stage.battlePower, Math.floor(s_card.Ins.GetTwPower(card)));
        for (const n of SKILLS) {
            const skill = this.skillAt(n),
                button = skin[`skill${n}`];
            ui.showInLayout(skin[`skill_g${n}`], skill > 0);
            if (!skill) continue;
            ui.SetBtnImg(button, MainCommon.getSkillRes(skill));
            ui.SetBtnText(button, s_skill.Ins.QueryName(s_skill.Ins.GetEffectSkillId(skill)));
            ui.SetText(skin[`skill_lev${n}`], s_skill.getSkillLev(skill));
        }
    }

    /** At level 0 while it isn't learned; 0 when the line has none there. */
    private skillAt(n: number): number {
        return this.getCardInfo()?.GetAttr(CARD_ATTR.mainSkill + n, 0) ?? 0;
    }

    private fitLook(): void {
        const { feet, height } = this.curSkin!.stage;
        feet.scaleX = feet.scaleY = Math.max(1, Math.min(LARGEST_LOOK, height / STAGE_HEIGHT));
    }

    private updShowModel(): void {
        if (this.curSkin) showLookStage(this.curSkin.stage, this.heroType);
    }

    private updAllFlag(): void {
        const skin = this.curSkin,
            kind = this.heroType;
        if (!skin) return;
        this.onRankFlag();
        ui.showInLayout(skin.rank_ach, !s_achieve.Ins.isAllGetBySub(GOAL_CATEGORY.ranks, s_achieve.Ins.trans2Ach(kind, true)));
        ui.ShowCtrl(skin.rank_ach.flag, RankAchFlag.Ins.GetFlagByHtype(kind));
        ui.showInLayout(skin.rank_gift, BsnsSerInfoMgr.Ins.IsValid(BsnsSerInfoMgr.Ins.trans2Act(kind, true)));
        ui.ShowCtrl(skin.rank_gift.flag, !!Flag.Get(FLAG.rankGift, kind));
        ui.ShowCtrl(skin.bt_drug.flag, !!Flag.Get(FLAG.trainCardDrug, kind));
        ui.ShowCtrl(skin.tujian.flag, !!Flag.Get(FLAG.cardSkin, kind) || !!Flag.Get(FLAG.trainCardSkinAvt, kind));
        ui.ShowCtrl(skin.bead.flag, !!Flag.Get(FLAG.cardBead, kind));
        for (const n of SKILLS) ui.ShowCtrl(skin[`skill${n}`].flag, !!Flag.Get(FLAG.cardSkill, kind, n));
        for (const tab of TABS) ui.ShowCtrl(partN(skin, 'rb', tab)?.flag, hasLinePageDot(tab));
    }
}
