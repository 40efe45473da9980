import { Ins } from '#core';
import {
    AttrList,
    CARD_KIND,
    DEPTH,
    GetStarUpByQua,
    GOD_TAB,
    GOD_VIEW,
    MainCommon,
    maxSoulLevel,
    MsgML,
    PET_NEW_MODE_LEV,
    PET_SKILL_CLEAR_LEV,
    rankCeiling,
    s_card,
    s_card_soul_attr,
    s_card_soul_cost,
    s_rank_cost,
    showCardStage,
    soulLevelsOf,
    ui,
    UserDataMgr,
    VQCardInfoMgr,
    WND,
    WndGMUp,
    type CardInfo,
} from '#game';
import { showSoulStep, showUnlock, WndCardPopup, WndStarUp } from '#late';
import type { SoulPreviewSkin } from '#types';
import { TEXT } from '#texts';

/** The next soul level of a card, above the list of all. Its button leads to the card's page. */
export class WndSoulPreviewBase extends WndCardPopup<SoulPreviewSkin> {
    get CurCardInfo(): CardInfo | null {
        return this.cardInfo;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('go', () => {
            this.SimpleClose();
            if (this.CurCardInfo) this.goOn(this.CurCardInfo);
        });
        ui.InitList(this.curSkin?.list1, [], AttrList);
    }

    protected show(skin: SoulPreviewSkin, card: CardInfo): void {
        const top = this.topOf(card);
        showCardStage(skin.stand, card);
        showSoulStep(skin.step, card, card.soulLevel < top ? 'next' : 'top');
        ui.SetListData(skin.list1, s_card_soul_attr.Ins.queryBy(card.TypeID, 1) ? soulLevelsOf(card, top) : [], card.TypeID);
    }

    protected topOf(card: CardInfo): number {
        return maxSoulLevel(card);
    }

    protected goOn(card: CardInfo): void {
        if (card.mainType === CARD_KIND.godMercenary) ui.openFor(WND.godMercenaryMain, GOD_TAB.stars, card.TypeID);
        else if (card.mainType === CARD_KIND.mercenary) ui.openFor(WND.petStars, card.TypeID);
    }
}

/** Also tells what the level unlocks, and raises a pet's at once. */
export class WndGMStarUp extends WndSoulPreviewBase {
    static get Ins(): WndGMStarUp {
        return Ins(WndGMStarUp);
    }
    static wnd = { id: WND.soulLevelPreview, skin: 'SoulPreviewSkin', zVal: DEPTH.cardPage, need_black: true };

    OpenFor(cardType: number): void {
        this.open(VQCardInfoMgr.Ins.GetCardInfoByTypeId(cardType));
    }

    protected override show(skin: SoulPreviewSkin, card: CardInfo): void {
        super.show(skin, card);
        const price = this.priceOf(card),
            unlocks = WndStarUp.Ins.GetStarUnLock(card, true),
            isPet = card.mainType === CARD_KIND.mercenary,
            ceiling = (soul: number) => s_rank_cost.Ins.getMaxRankBySoul(card.mainType, soul),
            passes = (rank: number) => isPet && ceiling(card.soulLevel) < rank && rank <= ceiling(card.soulLevel + 1);
        ui.ShowCtrl(skin.cost_g, !!price);
        if (price) MainCommon.showCost(skin.cost_item, skin.neednum, ...price);
        ui.SetBtnText(skin.go, ui.text(isPet ? TEXT.starUpPet : TEXT.goToStarUp));
        ui.showInLayout(skin.title2, passes(PET_SKILL_CLEAR_LEV));
        ui.showInLayout(skin.title3, passes(PET_NEW_MODE_LEV));
        // What is unlocked takes the room of the figure.
        ui.showInLayout(skin.stand, !unlocks.length);
        ui.showInLayout(skin.unlock_g, unlocks.length > 0);
        [skin.skill3, skin.skill4].forEach((part, i) => showUnlock(part, unlocks[i]));
    }

    protected override topOf(card: CardInfo): number {
        return card.mainType === CARD_KIND.mercenary
            ? Math.min(maxSoulLevel(card), GetStarUpByQua(card.mainType, s_card.Ins.QueryQua(card.TypeID)))
            : maxSoulLevel(card);
    }

    protected override goOn(card: CardInfo): void {
        const price = this.priceOf(card);
        if (card.mainType === CARD_KIND.godMercenary) {
            UserDataMgr.Ins.SetData(card.GetStarUpDIY(), 1);
            // At its ceiling the card's level panel has the way to the star.
            WndGMUp.Ins.view = card.rank < rankCeiling(card) ? GOD_VIEW.stars : GOD_VIEW.level;
            ui.openFor(WND.godMercenaryMain, GOD_TAB.info, card.TypeID);
        } else if (price && MainCommon.requireItems(...price)) MsgML.CreateMerCardSoulRankUpReq(card.ID).send();
    }

    /** What a pet pays for its next soul level. */
    private priceOf({ mainType, TypeID, soulLevel }: CardInfo): [item: number, count: number] | null {
        const row = mainType === CARD_KIND.mercenary && s_card_soul_cost.Ins.Query(mainType, soulLevel, s_card.Ins.QuerySubType(TypeID)),
            chip = s_card.Ins.GetBreakCostType(TypeID);
        return row && chip ? [chip, row.card_chip] : null;
    }
}

export class WndStarUnenoughTip extends WndSoulPreviewBase {
    static get Ins(): WndStarUnenoughTip {
        return Ins(WndStarUnenoughTip);
    }
    static wnd = { id: WND.soulLevelShortPreview, skin: 'SoulPreviewSkin', zVal: DEPTH.cardPage, need_black: true, noEntrance: true };

    OpenFor(cardType: number): void {
        this.open(VQCardInfoMgr.Ins.GetCardInfoByTypeId(cardType));
    }
}

export class WndUpStarSkillTips extends WndSoulPreviewBase {
    static get Ins(): WndUpStarSkillTips {
        return Ins(WndUpStarSkillTips);
    }
    static wnd = { id: WND.nextStarTip, skin: 'SoulPreviewSkin', zVal: DEPTH.cardPage, need_black: true };

    OpenFor(card: CardInfo | null | undefined): void {
        this.open(card);
    }

    protected override goOn(card: CardInfo): void {
        if (card.mainType === CARD_KIND.mercenary) UserDataMgr.Ins.SetData(card.GetStarUpDIY(), 1);
        super.goOn(card);
    }
}
