import { getTimer } from '#engine';
import { EFFECT_POS, Observer, UIEffect } from '#core';
import {
    CARD_ATTR,
    CardInfo,
    CHOICE,
    EVT_GOD_STAR_STOPPED,
    EVT_ITEMS,
    FLAG,
    GetEffectVal,
    GOD_MER_SUB_LEV,
    GodMerMgr,
    hasSoulDot,
    ITEM,
    MainCommon,
    maxSoulLevel,
    MsgML,
    MsgVX,
    OneKeyLevBase,
    partN,
    s_card_soul_attr,
    s_card_soul_cost_new,
    s_effect,
    s_god_mer_star,
    s_god_mer_star_item,
    s_item_type,
    s_skill,
    showAttrRows,
    soulGain,
    ui,
    UserDataMgr,
    VQComAttrMgr,
    WND,
    WndComponentBase,
    WndGetMaterial,
    WndSweepConfirm,
} from '#game';
import type { GodStarPanelSkin } from '#types';
import { TEXT } from '#texts';

const RUN_DELAY_MS = 300;
/** The least time between two sub-stars: those paid with star stones, and others. */
const STONE_STEP_MS = 200,
    STEP_MS = 500;
const LINES = { row: 'attr', name: 'tatt', value: 'val', gain: 'gain' };

const priceOf = (row: s_god_mer_star_item) => row.item_num * (s_item_type.Ins.Query(row.item_type)?.emoney_price ?? 0);
const holdsCost = (row: s_god_mer_star_item) => MainCommon.CheckItemNumEx(row.item_type, row.item_num);

/** The ring of ten sub-stars in the part `stars`: one press lights them one by one, and with all ten lit it raises the star. */
export class GodStarPanel extends WndComponentBase<GodStarPanelSkin> {
    override subskinName = 'stars';
    /** The preview of the next star sends the player to the first tab, and leaves a mark until he raises the star there. */
    clearsStarUpMark = false;
    private card: CardInfo | null = null;
    private isAutoBuy = false;
    /** The run has sent a request: what is lacking now ends it without a word. */
    private isOneKey = false;
    private lastStepTime = 0;
    private readonly oneKey = new OneKeyLevBase(
        RUN_DELAY_MS,
        () => this.onStarUp(),
        () => this.onUp(),
        () => this.onOneKeyLev(),
    );

    get isTimerRunning(): boolean {
        return !!this.oneKey.levTimer?.running;
    }

    private get isReady(): boolean {
        return !!this.card && GodMerMgr.Ins.CanStarUp(this.card.TypeID);
    }

    private get nextSubStar(): s_god_mer_star_item | undefined {
        return this.card ? s_god_mer_star.Ins.Query(this.card.TypeID, this.card.GetAttr(CARD_ATTR.godStar) + 1) : undefined;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('buy', this.onUp);
        this.AddEvt('auto_buy', this.onAutoBuy);
        this.AddEvt('toget_g', this.onToGet);
        this.AddEvt('star_up_look', () => this.card && ui.openFor(WND.soulLevelPreview, this.card.TypeID));
        this.AddEvt('skill_old1', MainCommon.OnSkillTip);
        this.AddEvt('skill_up1', MainCommon.OnSkillTip);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_GOD_STAR_STOPPED, this.doFails);
        this.listen(Observer, EVT_ITEMS, this.showStar);
        this.listenFlag(FLAG.gmStar, this.updBtn);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.doFails();
        this.isAutoBuy = false;
    }

    /** A run ends when another card is shown. */
    show(card: CardInfo | null): void {
        if (card !== this.card) this.doFails();
        this.card = card;
        this.showStar();
    }

    /** Ends a run. */
    doFails(): void {
        this.oneKey.doFails();
        this.isOneKey = false;
        this.updBtn();
    }

    // What the panel shows

    private showStar(): void {
        const { curSkin: skin, card } = this;
        if (!skin || !card) return;
        const gods = GodMerMgr.Ins,
            isMax = gods.IsStarMax(card.TypeID),
            isReady = !isMax && this.isReady,
            star = card.soulLevel,
            lit = isMax ? GOD_MER_SUB_LEV : gods.GetSubStarLev(card.TypeID);
        ui.ShowCtrl(skin.over_page1, isMax);
        ui.ShowCtrl(skin.growth_g, !isMax);
        ui.ShowCtrl(skin.star_up_look, star < maxSoulLevel(card));
        ui.ShowCtrl(skin.skill_up_big, isReady);
        ui.ShowCtrl(skin.star_up_small, !isReady);
        ui.SetText(skin.star_num, star);
        ui.SetText(skin.sub_num, `${lit}/${GOD_MER_SUB_LEV}`);
        for (let n = 1; n <= GOD_MER_SUB_LEV; n++) ui.SetImg(partN(skin, 'p', n), n <= lit ? 'wld_bgp216_2_png' : 'wld_bgp216_1_png');
        if (isReady) this.showNextStar(skin, card, star);
        else this.showNextSubStar(skin, card);
        this.updAutoBuy();
        this.updBtn();
    }

    private showNextSubStar(skin: GodStarPanelSkin, card: CardInfo): void {
        const next = this.nextSubStar;
        ui.SetStr(skin.heading, TEXT.nextGodStar);
        showAttrRows(skin, LINES, s_god_mer_star.Ins.Query(card.TypeID, card.GetAttr(CARD_ATTR.godStar))?.descObj ?? {}, next?.descObj);
        ui.ShowCtrl(skin.use_item, !!next);
        if (next) MainCommon.showCost(skin.item, skin.have_need, next.item_type, next.item_num);
    }

    private showNextStar(skin: GodStarPanelSkin, card: CardInfo, star: number): void {
        const { TypeID } = card,
            attrs = s_card_soul_attr.Ins,
            skill = card.GetAttr(CARD_ATTR.mainSkill),
            rises = star < maxSoulLevel(card) && s_skill.Ins.IsEffectSkill(skill + 1),
            cost = s_card_soul_cost_new.Ins.QueryBySoul(TypeID, star);
        ui.SetStr(skin.heading, TEXT.attributesAfterStarUp);
        for (const [cell, id] of [
            [skin.skill_old1, skill],
            [skin.skill_up1, skill + +rises],
        ] as const) {
            MainCommon.showCardSkill(cell, id, CARD_ATTR.mainSkill);
            MainCommon.SetSkillEffect(cell, id);
            cell.mainType = card.mainType;
        }
        for (const part of [skin.skill_up1, skin.open_skill_to_img0]) ui.showInLayout(part, rises);
        showAttrRows(skin, LINES, attrs.QueryObj(TypeID, star), attrs.QueryObj(TypeID, star + 1));
        ui.ShowCtrl(skin.use_item, !!cost?.costItem && !!cost.costNum);
        if (cost) MainCommon.showCost(skin.item, skin.have_need, cost.costItem, cost.costNum);
        ui.SetStr(skin.pow1, TEXT.powerGainOfStep, soulGain(card));
        const special = attrs.queryBy(TypeID, star);
        ui.SetText(
            skin.attname,
            special?.attr_val9
                ? `${ui.text(TEXT.petAttributeNow, s_effect.Ins.QueryDesc(special.attr_type9))} +${GetEffectVal(special.attr_type9, special.attr_val9)}`
                : '',
        );
    }

    private updBtn(): void {
        const { curSkin: skin, card, isReady } = this;
        if (!skin || !card) return;
        ui.SetBtnText(skin.buy, ui.text(isReady ? TEXT.starUpGod : this.isTimerRunning ? TEXT.stopRepeating : TEXT.oneKeyLightStars));
        // The star can be had without the sub-stars: the preview leads there.
        ui.ShowCtrl(skin.flag, !this.isOneKey && hasSoulDot(card.TypeID));
        if (isReady && s_card_soul_cost_new.Ins.CanUp(card, true)) UIEffect.AddEffectFront(skin.buy_ani, 'ui_jihuo');
        else UIEffect.DelSeqAni(skin.buy_ani);
    }

    /** Only star stones can be bought. */
    private updAutoBuy(): void {
        const canBuy = !this.isReady && this.nextSubStar?.item_type === ITEM.godStarStone;
        ui.ShowCtrl(this.curSkin?.auto_buy, canBuy);
        ui.ShowCtrl(this.curSkin?.toget_g, !canBuy);
        ui.SetSelected(this.curSkin?.auto_buy, this.isAutoBuy);
        ui.SetStr(this.curSkin?.stone_price, TEXT.godStarStonePrice, s_item_type.Ins.PriceText(ITEM.godStarStone));
        ui.ShowCtrl(this.curSkin?.stone_price, canBuy);
    }

    // The run

    private onAutoBuy(): void {
        this.doFails();
        this.isAutoBuy = !this.isAutoBuy;
    }

    private onToGet(): void {
        if (this.isReady) ui.openFor(WND.recruit);
        else if (this.nextSubStar) MainCommon.ItemUnEnoughTips(this.nextSubStar.item_type);
    }

    private onUp(): void {
        if (this.isTimerRunning) this.doFails();
        else if (this.isReady) this.raiseStar();
        else this.showPrompt();
    }

    private showPrompt(): void {
        const row = this.nextSubStar,
            confirm = WndSweepConfirm.Ins;
        if (!row) return;
        if (row.item_type !== ITEM.godStarStone || !this.isAutoBuy || !confirm.needCheck(CHOICE.autoBuyGodStones)) return this.doOneKey();
        confirm.openFor(ui.text(TEXT.askBuyGodStarStones, priceOf(row)), CHOICE.autoBuyGodStones, () => {
            if (holdsCost(row) || MainCommon.requireItems(ITEM.giftMoney, priceOf(row))) this.doOneKey();
            else this.stopBuying();
        });
    }

    private doOneKey(): void {
        // The question may be answered after the window has closed.
        if (!this._isShow) return;
        this.oneKey.setUnlimitCount();
        this.oneKey.startTimer();
        this.updBtn();
    }

    private onOneKeyLev(): void {
        if (!this.oneKey.isInInterval() && !this.oneKey.isLeving) this.onStarUp();
    }

    private onStarUp(): void {
        const { card, nextSubStar: row } = this;
        if (!card || !row || this.isReady || GodMerMgr.Ins.IsStarMax(card.TypeID)) return this.doFails();
        const isStone = row.item_type === ITEM.godStarStone;
        if (getTimer() - this.lastStepTime < (isStone ? STONE_STEP_MS : STEP_MS)) return;
        if (card.rank < row.rank_lev) {
            ui.refuse(TEXT.godLevelShortForStar);
            return this.doFails();
        }
        if (!holdsCost(row) && !this.buysCost(row)) return this.stopBuying();
        const holder = partN(this.curSkin, 'ani', GodMerMgr.Ins.GetSubStarLev(card.TypeID) + 1);
        UIEffect.DelSeqAni(holder);
        UIEffect.AddEffectFront(holder, 'ui_SX', EFFECT_POS.center, 1);
        this.lastStepTime = getTimer();
        this.isOneKey = true;
        MsgVX.AskGMStarUp(card.ID, 1, isStone && this.isAutoBuy).send();
        this.oneKey.isLeving = true;
    }

    /** Whether the lacking material is bought. If not, the first step of a run shows where to get it. */
    private buysCost(row: s_god_mer_star_item): boolean {
        const item = row.item_type,
            missing = row.item_num - VQComAttrMgr.Ins.QueryAmount(item);
        if (item === ITEM.godStarStone && this.isAutoBuy)
            return MainCommon.CheckItemNumWithTip(ITEM.giftMoney, priceOf(row), !this.isOneKey);
        if (this.isOneKey) return false;
        if (item === ITEM.godStarStone) ui.openFor(WND.quickBuy, item, missing, WndGetMaterial.Ins.IsCanBuyBy102(item, missing));
        else MainCommon.ItemUnEnoughTips(item, row.item_num);
        return false;
    }

    private stopBuying(): void {
        this.isAutoBuy = false;
        this.updAutoBuy();
        this.doFails();
    }

    private raiseStar(): void {
        const card = this.card!;
        if (!s_card_soul_cost_new.Ins.CanUp(card, true, true)) return;
        if (this.clearsStarUpMark) UserDataMgr.Ins.SetData(card.GetStarUpDIY(), 0);
        MsgML.CreateMerCardSoulRankUpReq(card.ID).send();
    }
}
